/*
 * Creates the press record on first use and trims the settled vows in it.
 */
import type { Media, PressState } from "../records.ts";

export function ensurePress(career: Media): PressState {
  career.press ??= { vows: [], nextId: 1, fans: 0 };
  return career.press;
}

const settledVowsKept = 30;

/** At the start of a season. */
export function prunePress({ press }: Media): void {
  if (!press) return;
  // New vows are put in front, so with 34 settled the four given earliest are dropped.
  const settled = press.vows.filter(({ state }) => state !== "open").slice(0, settledVowsKept);
  press.vows = press.vows.filter((vow) => vow.state === "open" || settled.includes(vow));
}
