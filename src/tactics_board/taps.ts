import { redrawAs } from "../markup/redraw.ts";
import { boardAsShown } from "./board.ts";
import { isDisabled } from "./drag.ts";
import { orderActions, orderSlider } from "./orders.ts";
import { scrollToPart } from "./places.ts";
import { closeCard, playerActions } from "./player_taps.ts";
import { type BoardPhase, tacticsScreenState as state } from "./screen_state.ts";
import { type SliderKey, sliderTexts, sliderWording } from "./sliders.ts";
import type { TacticsActions, TacticsView } from "./view.ts";

/** Every control names what it does in a data attribute. */
export function listenToTaps(view: TacticsView): void {
  const { root } = view;
  const screen = root.firstElementChild as HTMLElement;
  const actions = { ...playerActions(view), ...keyActions(view), ...orderActions(view) };
  screen.onclick = ({ target }) => {
    const element = target as Element;
    if (element.matches(".sheet") || element.closest("[data-pclose]")) {
      closeCard(view);
      return;
    }
    const control = element.closest<HTMLElement>("button, .marker");
    // the card's own controls belong to whoever made it
    if (!control || (control.closest("[role=dialog]") && control.dataset.act !== "swap")) return;
    if (isDisabled(control) && !control.dataset.res) return;
    for (const [name, value] of Object.entries(control.dataset)) actions[name]?.(value!);
  };
  screen.onkeydown = ({ key }) => {
    if (key === "Escape" && state.cardPlayerId !== null) closeCard(view);
  };
  screen.oninput = ({ target }) => {
    const input = target as HTMLInputElement;
    if (input.dataset.slider) previewSlider(view, input, input.dataset.slider as SliderKey);
  };
  // a finger that only scrolls across a slider has moved it first
  screen.onpointercancel = ({ target }) => {
    const input = target as HTMLInputElement;
    if (!input.dataset.slider) return;
    const slider = input.dataset.slider as SliderKey;
    input.value = String(Math.round(100 * view.engine.teams[view.options.team].tactics[slider]));
    previewSlider(view, input, slider);
  };
  screen.onchange = ({ target }) => {
    const input = target as HTMLInputElement;
    const { slider, toggle } = input.dataset;
    if (slider) orderSlider(view, slider as SliderKey, Number(input.value) / 100);
    else if (toggle) switchToggle(view, toggle, input.checked);
  };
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
      state.selectedOutPlayerId = state.cardPlayerId;
      closeCard(view);
    },
  };
  return {
    act: (name) => keys[name]?.(""),
    phase: (phase) => {
      state.boardPhase = phase as BoardPhase;
      redraw();
      scrollToPart(root, `.orders-${phase}`);
    },
  };
}

function switchToggle({ engine, options }: TacticsView, name: string, on: boolean): void {
  const { squad, team } = options;
  if (name === "subs") engine.ai.subs[team] = on;
  else if (name === "cup") squad?.cup?.setOwn(on);
  else squad?.setAuto(on);
}

/** While a slider is held, board and wording show what it would do. */
function previewSlider(view: TacticsView, input: HTMLInputElement, slider: SliderKey): void {
  const { root, engine, options } = view;
  const value = Number(input.value) / 100;
  const { low, high } = sliderTexts(slider);
  const label = input.parentElement!;
  label.style.setProperty("--value", `${input.value}%`);
  label.querySelector("output")!.textContent = sliderWording(value, low, high);
  const tactics = { ...engine.teams[options.team].tactics, [slider]: value };
  redrawAs(root.querySelector(".tactics-board")!, boardAsShown(view, tactics));
}
