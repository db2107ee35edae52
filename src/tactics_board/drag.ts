/*
 * Turns a held pointer into a drag that swaps two players. A press starts a timer; when it runs
 * out, pickUp puts a token in the hand, and from then on moves and frames keep the target up to
 * date until release hands both ids to the handler. The listeners and callbacks share the one
 * activeDrag, so there is one drag at a time, and cancelDrag is the one place that clears it away.
 */
import { escapeHtml } from "../markup/markup.ts";
import { enlargementOf } from "../platform/device.ts";
import { native } from "../platform/native.ts";
import { after, cancelFrame, cancelTimer, now, requestFrame, type Timer } from "../platform/page.ts";

/** What a drag needs of the screen that it happens on. */
export interface DragHandler {
  /** players may be dragged now */
  on(): boolean;
  swap(draggedId: number, targetId: number): void;
  label(playerId: number): DragLabel;
}

export interface DragLabel {
  number: number;
  name: string;
  background: string;
  ink: string;
}

export const dragRowSelector = "[data-out], [data-in], [data-res]";

const dragHoldMs = 360;
/** pixels that the finger may stray while it holds */
const dragCancelPx = 9;
const quietMs = 350;
/** from this close to the edge of the team sheet it scrolls by itself */
const edgePx = 40;

interface Drag {
  root: HTMLElement;
  handler: DragHandler;
  pointerId: number;
  playerId: number;
  startX: number;
  startY: number;
  x: number;
  y: number;
  source: HTMLElement | SVGElement;
  target: Element | null;
  timer: Timer | null;
  frame: number;
  /** the player in the hand; null until the hold is over */
  token: HTMLElement | null;
}

/**
 * Null: no drag. While its token is null the hold is still running, and the press may yet turn out
 * to be a tap or a scroll.
 */
let activeDrag: Drag | null = null;
let quietUntil = 0;

/** The click that ends a drag is no tap. */
export const isTapAfterDrag = (): boolean => now() < quietUntil;

/** Lets the user hold a player, in the lists or on the board, and drop him on another. */
export function enableBoardDrag(root: HTMLElement, handlerNow: () => DragHandler): void {
  // The handler is asked for anew at each press and then kept until that drag ends.
  root.addEventListener("pointerdown", (event) => press(root, handlerNow(), event));
  root.addEventListener("pointermove", move);
  root.addEventListener("pointerup", release);
  root.addEventListener("pointercancel", (event) => {
    if (event.pointerId === activeDrag?.pointerId) cancelDrag();
  });
  // Must not be passive, or preventDefault would have no effect and the page would scroll under
  // the token. Before the hold is over, scrolling stays possible.
  root.addEventListener(
    "touchmove",
    (event) => {
      if (activeDrag?.token) event.preventDefault();
    },
    { passive: false },
  );
  root.addEventListener("contextmenu", (event) => {
    // Holds during the wait as well, since a long press can open the menu before the token is
    // there.
    if (activeDrag) event.preventDefault();
  });
}

function press(root: HTMLElement, handler: DragHandler, event: PointerEvent): void {
  const source = (event.target as Element).closest<HTMLElement>(dragRowSelector);
  if (!source) return;
  // A second press on a row ends the drag that was under way, even if it cannot start one itself.
  cancelDrag();
  if (!handler.on() || isDisabled(source) || event.button !== 0) return;
  const { pointerId, clientX: x, clientY: y } = event;
  activeDrag = {
    root,
    handler,
    pointerId,
    playerId: rowPlayerKey(source),
    startX: x,
    startY: y,
    x,
    y,
    source,
    target: null,
    timer: after(dragHoldMs, pickUp),
    frame: 0,
    token: null,
  };
}

function move(event: PointerEvent): void {
  const drag = activeDrag;
  if (event.pointerId !== drag?.pointerId) return;
  drag.x = event.clientX;
  drag.y = event.clientY;
  if (drag.token) {
    event.preventDefault();
    placeToken(drag);
    findTarget(drag);
  } else if (Math.hypot(drag.x - drag.startX, drag.y - drag.startY) > dragCancelPx) {
    // Straying 6 across and 8 down makes 10, more than 9: this is a scroll, not a hold.
    cancelDrag();
  }
}

function release(event: PointerEvent): void {
  const drag = activeDrag;
  if (event.pointerId !== drag?.pointerId) return;
  const { token, target, handler, playerId } = drag;
  // Cleared away before the swap, so that whatever the handler does finds no drag and no marks of
  // one.
  cancelDrag();
  if (!token) return;
  // Set even when there is no target: the click after a drop on nothing is no tap either.
  quietUntil = now() + quietMs;
  if (target) handler.swap(playerId, rowPlayerKey(target));
}

function pickUp(): void {
  const drag = activeDrag;
  if (!drag) return;
  drag.timer = null;
  drag.token = newToken(drag.handler.label(drag.playerId));
  drag.root.append(drag.token);
  placeToken(drag);
  drag.source.classList.add("in-hand");
  drag.root.classList.add("dragging");
  // a mouse may leave the window with the player
  drag.source.setPointerCapture(drag.pointerId);
  native.vibrate(12);
  drag.frame = requestFrame(keepScrolling);
}

/**
 * Runs each frame, because a finger resting at the edge sends no moves. The rows slide beneath it,
 * so the target is looked up again too.
 */
function keepScrolling(): void {
  const drag = activeDrag;
  if (!drag) return;
  const sheet = drag.root.querySelector(".team-sheet .scroll");
  const edges = sheet?.getBoundingClientRect();
  if (sheet && edges && drag.x >= edges.left && drag.x <= edges.right) {
    const below = drag.y - (edges.bottom - edgePx);
    const above = edges.top + edgePx - drag.y;
    if (below > 0) sheet.scrollTop += scrollStep(below);
    else if (above > 0) sheet.scrollTop -= scrollStep(above);
  }
  findTarget(drag);
  drag.frame = requestFrame(keepScrolling);
}

/**
 * Pixels per frame: 6 past the mark gives 5, and from 33 on it stays at 14.
 */
const scrollStep = (past: number): number => Math.min(14, past / 3 + 3);

function findTarget(drag: Drag): void {
  // Looked up by place, since a captured pointer's events name the source as their target. A token
  // lying over this point must not take pointer events, or it would be found instead of the row.
  const found = document.elementFromPoint(drag.x, drag.y)?.closest(dragRowSelector) ?? null;
  const target =
    found && found !== drag.source && drag.root.contains(found) && !isDisabled(found) ? found : null;
  if (target === drag.target) return;
  drag.target?.classList.remove("drop-here");
  target?.classList.add("drop-here");
  drag.target = target;
}

function cancelDrag(): void {
  const drag = activeDrag;
  if (!drag) return;
  activeDrag = null;
  cancelTimer(drag.timer);
  cancelFrame(drag.frame);
  drag.token?.remove();
  drag.source.classList.remove("in-hand");
  drag.target?.classList.remove("drop-here");
  drag.root.classList.remove("dragging");
}

/** The id of the player whom a row or a disc stands for. */
export function rowPlayerKey(element: Element): number {
  const { out, in: bench, res } = (element as HTMLElement).dataset;
  // NaN for an element with none of the three, so pass only what dragRowSelector matches.
  return Number(out ?? bench ?? res);
}

const isDisabled = (element: Element): boolean => element.matches('[aria-disabled="true"], .away');

function newToken({ number, name, background, ink }: DragLabel): HTMLElement {
  const token = document.createElement("div");
  token.className = "drag-token";
  token.style.setProperty("--c", background);
  token.style.setProperty("--ci", ink);
  token.innerHTML = `<b class="num">${number}</b><span class="tape">${escapeHtml(name)}</span>`;
  return token;
}

function placeToken({ root, token, x, y }: Drag): void {
  // The pointer is measured in pixels of the window, the token in those of the enlarged root: 300
  // at an enlargement of 1.5 becomes 200. Call this only once the token exists.
  const zoom = enlargementOf(root);
  token!.style.transform = `translate(${x / zoom}px, ${y / zoom}px)`;
}
