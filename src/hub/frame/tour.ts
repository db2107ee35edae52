/*
 * Runs a guided tour over the hub: a ring around one element at a time, with a note beside it that
 * explains it. `continueGuidedTour` is called after redraws and opens, keeps or closes the tour
 * according to the career and the place. While a step is open, `followTarget` measures its target
 * in every frame and moves ring and note along. The module holds one layer and one pending frame,
 * so a step is closed before the next is shown. Only finishing or skipping marks the career as
 * guided.
 */
import "./tour.css";
import type { Career } from "../../career/career.ts";
import { type TextPair, textPair, translate } from "../../i18n/translate.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { clamp } from "../../model/clamp.ts";
import { windowEnlargement } from "../../platform/device.ts";
import { cancelFrame, requestFrame } from "../../platform/page.ts";
import { type HubState, ownState } from "../state.ts";

/**
 * The selector is looked up within the hub's root, and a step whose target is not visible there is
 * passed over.
 */
interface TourStep {
  /** what the assistant points at */
  sel: string;
  title: TextPair;
  body: TextPair;
}

/**
 * The tour follows this order. The note's counter uses the position in the whole list, so the
 * numbers jump where a step is passed over.
 */
const guideSteps: readonly TourStep[] = [
  {
    sel: ".hb-card footer:has(.hb-go)",
    title: textPair("Maç günü", "Match day"),
    body: textPair(
      "Sıradaki maç burada. “Maça çık” ile maçı izlersin; “Sonucu gör” ile radyodan dinler, vakit kazanırsın.",
      "Your next match lives here. “Play match” to watch it; “See result” to follow it on the radio and save time.",
    ),
  },
  {
    sel: ".hb-cont",
    title: textPair("Haftayı ilerlet", "Move the week on"),
    body: textPair(
      "Devam haftayı ilerletir. Karar bekleyen bir mektup ya da maç varsa önce onu önüne getiririm.",
      "Continue moves the week on. If a letter or a match needs you, I'll put it in front of you first.",
    ),
  },
  {
    sel: '.hb-menu [data-nav="inbox"]',
    title: textPair("Gelen kutusu", "Inbox"),
    body: textPair(
      "Yönetim, oyuncular, basın buraya yazar. Cevap bekleyenler hep en üstte.",
      "The board, players and press write here. Anything awaiting your answer sits on top.",
    ),
  },
  {
    sel: '.hb-menu [data-nav="squad"]',
    title: textPair("Kadro", "Squad"),
    body: textPair(
      "Kondisyon, moral, form, sözleşme. Bir oyuncuya dokun: kartı açılır, bireysel antrenmanını da oradan verirsin.",
      "Condition, morale, form, contracts. Tap a player to open his card; you set his individual training there too.",
    ),
  },
  {
    sel: '.hb-menu [data-nav="tactics"]',
    title: textPair("Taktik", "Tactics"),
    body: textPair(
      "Diziliş, oyun anlayışı, ilk 11 ve duran top atıcıları. Maçtan önce bir göz at; maç içinde de değiştirebilirsin.",
      "Shape, style, starting XI and set-piece takers. Check it before kick-off; you can change it during the match too.",
    ),
  },
  {
    sel: '.hb-menu [data-nav="room"]',
    title: textPair("Soyunma odası", "Dressing room"),
    body: textPair(
      "Oyuncularını odana çağır, verdiğin sözleri takip et. Antrenör ekibini de buradan kurarsın: iyi ekip gençleri büyütür.",
      "Call players into your office and keep track of your promises. You build your coaching staff here too: good coaches grow young players.",
    ),
  },
  {
    sel: ".hb-find",
    title: textPair("Her şeyi bul", "Find anything"),
    body: textPair(
      "Dünyadaki her oyuncu, kulüp, hoca ve lig burada. Yazmaya başla yeter. Kolay gelsin hocam!",
      "Every player, club, coach and league in the world is here. Just start typing. Good luck, boss!",
    ),
  },
];

/** His face belongs to this number. */
const assistant = 14;

/** Pixels between the ring and what it goes around, between ring and note, and from the window's edge. */
const ringGap = 2;
const noteGap = 14;
const edge = 12;
/**
 * Before the window's enlargement is applied; a narrow window makes the note smaller still.
 */
const widestNote = 300;

/**
 * Null while no step is open, which is also how a redraw tells whether there is anything to start.
 */
let layer: HTMLElement | null = null;
let frame = 0;

/** After each redraw: on the first day the assistant walks the manager around, from where he left off. */
export function continueGuidedTour(root: HTMLElement, career: Career, hub: HubState, save: () => void): void {
  const { tab, profiles } = hub.place;
  // Leaving the home tab or opening a profile only takes the layer away. The career stays
  // unguided, so the tour resumes on return.
  if (career.guided || tab !== "home" || profiles.length > 0) {
    closeGuidedTour();
    return;
  }
  // An open step survives redraws, as `followTarget` looks its target up afresh. A root without
  // boxes is not laid out, so nothing could be pointed at yet.
  if (layer || root.getClientRects().length === 0) return;
  const state = ownState(hub, "tour", () => ({ step: 0 }));
  const finish = () => {
    closeGuidedTour();
    career.guided = true;
    save();
  };
  // Moves to the first visible step at or after `from`, or ends the tour if there is none. The
  // step is stored before it is drawn, so that an interrupted tour can pick it up again.
  const show = (from: number) => {
    closeGuidedTour();
    const step = findVisibleTourStep(root, from);
    if (step < 0) {
      finish();
      return;
    }
    state.step = step;
    // Looks ahead for visible targets rather than at the list's end: if the search field is
    // hidden, the step before it already gets the closing key.
    const isLast = findVisibleTourStep(root, step + 1) < 0;
    showStep(root, step, isLast, finish, () => show(step + 1));
  };
  show(state.step);
}

export function closeGuidedTour(): void {
  // The pending frame must go with the layer, since `followTarget` would otherwise run on and
  // place a layer that is null.
  cancelFrame(frame);
  layer?.remove();
  layer = null;
}

/** The first step, at this one or after it, whose target can be seen; else -1. */
export function findVisibleTourStep(root: HTMLElement, first: number): number {
  return guideSteps.findIndex(({ sel }, i) => i >= first && isVisible(root.querySelector(sel)));
}

/**
 * An element that is not displayed has no client rects. One that is merely scrolled out of view
 * still has them and counts as visible.
 */
const isVisible = (element: Element | null): boolean => (element?.getClientRects().length ?? 0) > 0;

function showStep(
  root: HTMLElement,
  index: number,
  isLast: boolean,
  skip: () => void,
  next: () => void,
): void {
  const { sel, title, body } = guideSteps[index]!;
  const heading = translate(...title);
  layer = document.createElement("div");
  layer.className = "tour";
  layer.innerHTML = `<i class="ring"></i>
    <div class="note card paper" role="dialog" aria-label="${heading}">
      <i class="face">${drawFacePortrait(assistant, ["#2b3330", "#f1f3ec"])}</i>
      <p class="small soft">${translate("Yardımcı antrenör", "Assistant manager")} · ${index + 1}/${guideSteps.length}</p>
      <h2>${heading}</h2>
      <p>${translate(...body)}</p>
      <div class="answers">
        <button type="button" class="key small bare">${translate("Rehberi kapat", "Skip the tour")}</button>
        <button type="button" class="key gold">${isLast ? translate("Başlayalım", "Let's go") : translate("İleri", "Next")}</button>
      </div>
    </div>`;
  // Relies on the order in the markup above: first the key that skips, then the one that goes on.
  const [close, on] = layer.querySelectorAll("button");
  close!.onclick = skip;
  on!.onclick = next;
  document.body.append(layer);
  // Brings a target outside the scrolled area into view before it is measured. The focus below
  // must not scroll, or it could undo this.
  root.querySelector(sel)!.scrollIntoView({ block: "nearest" });
  followTarget(root, sel);
  on!.focus({ preventScroll: true });
}

/** The hub may scroll or change under the layer. */
function followTarget(root: HTMLElement, sel: string): void {
  const target = root.querySelector(sel);
  // The target has vanished: the tour closes without being marked as done, and a later redraw can
  // open it again.
  if (!isVisible(target)) {
    closeGuidedTour();
    return;
  }
  placeAround(layer!, target!.getBoundingClientRect());
  frame = requestFrame(() => followTarget(root, sel));
}

function placeAround(tour: HTMLElement, target: DOMRect): void {
  // Ring and note are the first two children, in the order of the markup in `showStep`.
  const [ring, note] = tour.children as unknown as [HTMLElement, HTMLElement];
  const box = {
    left: target.left - ringGap,
    top: target.top - ringGap,
    right: target.right + ringGap,
    bottom: target.bottom + ringGap,
  };
  // `inset` counts right and bottom from the window's far edges, hence the subtractions.
  ring.style.inset = `${box.top}px ${innerWidth - box.right}px ${innerHeight - box.bottom}px ${box.left}px`;
  const width = Math.min(widestNote * windowEnlargement(), innerWidth - 2 * edge);
  // Read before the width below is set, so a change of width shows in the height one frame later.
  const height = note.offsetHeight;
  const { left, top } = placeOfNote(box, width, height, innerWidth, innerHeight);
  note.style.cssText = `left:${left}px;top:${top}px;width:${width}px`;
}

/** To the right of the ring; where there is no room, under it, and else above it. */
export function placeOfNote(
  ring: Pick<DOMRect, "left" | "top" | "right" | "bottom">,
  width: number,
  height: number,
  windowWidth: number,
  windowHeight: number,
): { left: number; top: number } {
  // In a window of 844 by 390, a ring from 10 to 150 puts a note 300 wide at 164, ending at 464,
  // well before the limit of 832.
  let left = ring.right + noteGap;
  let { top } = ring;
  if (left + width > windowWidth - edge) {
    // Centred on the ring but kept inside the window: a ring from 716 to 838 gives 627, which is
    // pulled back to 532.
    left = clamp((ring.left + ring.right - width) / 2, edge, windowWidth - width - edge);
    top = ring.bottom + noteGap;
    if (top + height > windowHeight - edge) top = ring.top - noteGap - height;
  }
  // A last hold on the height: a note 160 high beside a ring at 340 moves up to 218, so that it
  // ends 12 above the bottom of a window 390 high.
  return { left, top: clamp(top, edge, windowHeight - height - edge) };
}
