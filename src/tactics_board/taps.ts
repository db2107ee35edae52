/*
 * Routes taps, drags and slider moves on the tactics panel to the newest view. The listeners are
 * attached once for each panel and read a shared Board record, which every later drawing updates
 * in place. Actions are looked up by name, and act passes on to a second table of keys. They
 * change the shared screen state or call the engine and the options, while a slider preview
 * redraws the board without storing a value.
 */
import { redrawAs } from "../markup/redraw.ts";
import { listenForTaps } from "../markup/taps.ts";
import { boardAsShown } from "./board.ts";
import { enableBoardDrag } from "./drag.ts";
import { orderActions } from "./orders.ts";
import { scrollToPart } from "./places.ts";
import { closeCard, dragHandler, playerActions } from "./player_taps.ts";
import { type BoardPhase, tacticsScreenState as state } from "./screen_state.ts";
import { type SliderKey, sliderTexts, sliderWording } from "./sliders.ts";
import type { TacticsActions, TacticsView } from "./view.ts";

/** What stands on a panel now. */
interface Board {
  view: TacticsView;
  actions: TacticsActions;
}

/**
 * Held weakly, so an entry does not keep a discarded panel alive.
 */
const boards = new WeakMap<HTMLElement, Board>();

/** After every drawing. The panel itself listens, from the first one on. */
export function listenToTaps(view: TacticsView): void {
  const { root } = view;
  // Where two sources share a name, the later one wins.
  const actions = { ...playerActions(view), ...keyActions(view), ...orderActions(view) };
  const known = boards.get(root);
  if (known) {
    // The listeners have closed over this very object; putting a new one into the map would leave
    // them with the first view.
    Object.assign(known, { view, actions });
    return;
  }
  const board: Board = { view, actions };
  boards.set(root, board);
  listenForTaps(
    root,
    (name, value, element) => {
      // a card's other controls belong to whoever made it
      const isInCard =
        element.closest("[role=dialog]") && name !== "pclose" && element.dataset.act !== "swap";
      if (!isInCard) board.actions[name]!(value, element);
    },
    (name) => Object.hasOwn(board.actions, name),
  );
  // The view is looked up when the function is called, so a drag after a redraw does not work on
  // an old one.
  enableBoardDrag(root, () => dragHandler(board.view));
  root.addEventListener("input", ({ target }) => previewSlider(board.view, target as HTMLInputElement));
  // a finger that only scrolls across a slider has moved it first
  root.addEventListener("pointercancel", ({ target }) => {
    // The default value is the one from the markup. Setting a value from code fires no input
    // event, so the preview has to be called by hand to put board and wording back.
    const input = target as HTMLInputElement;
    if (!input.dataset.slider) return;
    input.value = input.defaultValue;
    previewSlider(board.view, input);
  });
}

/** The keys that are neither players nor orders. */
function keyActions(view: TacticsView): TacticsActions {
  const { root, options, redraw } = view;
  const { squad, prematch, back } = options;
  const letGo = () => {
    state.selectedOutPlayerId = null;
    state.pickingTakerKey = null;
  };
  const keys: TacticsActions = {
    go: () => {
      letGo();
      // The state outlasts the closing, so a card left set here would be open again when the
      // screen returns.
      state.cardPlayerId = null;
      if (prematch) options.onStart();
      else options.onClose();
    },
    back: () => {
      letGo();
      back?.run();
    },
    best: () => {
      letGo();
      squad?.best();
    },
    rotate: () => {
      letGo();
      squad?.cup?.rotate();
    },
    swap: () => {
      // The player on the card becomes the first of the two who swap; his id is copied while the
      // card still holds it.
      state.selectedOutPlayerId = state.cardPlayerId;
      closeCard(view);
    },
  };
  return {
    // A key whose name is not in the table does nothing.
    act: (name, key) => keys[name]?.("", key),
    pclose: () => closeCard(view),
    // The value arrives as text, and the empty string means off.
    toggle: (on, { dataset }) => switchToggle(view, dataset.toggle!, on !== ""),
    phase: (phase) => {
      state.boardPhase = phase as BoardPhase;
      // The redraw comes first, so that the scroll looks for its part in the new markup.
      redraw();
      scrollToPart(root, `.orders-${phase}`);
    },
  };
}

function switchToggle({ engine, options }: TacticsView, name: string, on: boolean): void {
  const { squad, team, letAssistant } = options;
  if (name === "subs") {
    engine.letAssistantSubstitute(team, on);
    // The engine is told for this match, and the option, where given, hears of it too.
    letAssistant?.(on);
  } else if (name === "cup") squad?.cup?.setOwn(on);
  else squad?.setAuto(on);
}

/** While a slider is held, board and wording show what it would do. */
function previewSlider(view: TacticsView, input: HTMLInputElement): void {
  const slider = input.dataset.slider as SliderKey | undefined;
  if (!slider) return;
  const { root, engine, options } = view;
  // The input counts in hundredths: 70 becomes 0.7 for the tactics, while the style property takes
  // it as 70%.
  const value = Number(input.value) / 100;
  const { low, high } = sliderTexts(slider);
  const label = input.parentElement!;
  label.style.setProperty("--value", `${input.value}%`);
  label.querySelector("output")!.textContent = sliderWording(value, low, high);
  // The value goes into a copy, so the engine's tactics stay as they are until an order changes
  // them.
  const tactics = { ...engine.teams[options.team].tactics, [slider]: value };
  redrawAs(root.querySelector(".tactics-board")!, boardAsShown(view, tactics));
}
