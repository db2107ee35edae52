/*
 * Writes a long table body a dozen rows at a time and adds the rest while its list is scrolled.
 * The render step leaves the row writers and the count shown in `state.long`; the follow step
 * picks up that object once the markup is in the page, so it has to run again after a new render.
 * A later render of the same list starts with as many rows as had already come.
 */
import type { HubState } from "../state.ts";
import { type LongRows, type WorldState, worldState } from "./world_state.ts";

/** More than a phone has room for. */
const atOnce = 12;

/** The first rows and ours, which is always in sight. The others come as the list is scrolled. */
export function renderLongRows<T>(
  state: WorldState,
  of: string,
  entries: readonly T[],
  isOurs: (entry: T) => boolean,
  writeRow: (entry: T) => string,
): string {
  const own = entries.findIndex(isOurs);
  const rows = entries.map((entry) => () => writeRow(entry));
  const shown = state.long?.of === of ? state.long.shown : atOnce;
  state.long = { of, rows, own, shown };
  // While its turn is far off, our row is put last: with 12 shown and ours at index 30, rows 0 to
  // 11 and then 30 are written. If ours is missing (-1) or among those shown, the second call
  // writes nothing.
  const html = write(rows, 0, shown) + write(rows, Math.max(own, shown), own + 1);
  return `<tbody data-long="${of}">${html}</tbody>`;
}

const write = (rows: LongRows["rows"], from: number, to: number): string =>
  rows
    .slice(from, Math.max(from, to))
    .map((row) => row())
    .join("");

/** `came` gets the rows that have come. */
export function followLongRows(
  root: HTMLElement,
  hub: HubState,
  came: (rows: readonly Element[]) => void,
): () => void {
  const body = root.querySelector("tbody[data-long]");
  const { long } = worldState(hub);
  const list = body?.closest(".scroll");
  if (!body || !long || !list) return () => undefined;

  const fill = (screensAhead: number): void => {
    const { shown } = long;
    while (
      long.shown < long.rows.length &&
      list.scrollHeight - list.scrollTop < (1 + screensAhead) * list.clientHeight
    ) {
      addRows(body, long);
    }
    // The first `shown` children were there before. Our row, if it stood last, lies behind them
    // and is handed over too.
    if (long.shown > shown) came([...body.children].slice(shown));
  };
  fill(0.1);
  const end = new AbortController();
  list.addEventListener("scroll", () => fill(1.5), { passive: true, signal: end.signal });
  return () => end.abort();
}

/**
 * With ours at index 30 and 24 shown, rows 24 to 29 go in before it and 31 to 35 after it, so the
 * order holds and ours is not written twice. The count may pass the end of the list; slicing then
 * stops at the last row.
 */
function addRows(body: Element, long: LongRows): void {
  const { rows, own, shown } = long;
  const next = shown + atOnce;
  // ours stands last until its turn has come
  if (own >= shown)
    body.lastElementChild!.insertAdjacentHTML("beforebegin", write(rows, shown, Math.min(own, next)));
  body.insertAdjacentHTML("beforeend", write(rows, Math.max(own + 1, shown), next));
  long.shown = next;
}
