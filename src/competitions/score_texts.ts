import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import type { EuropeanTie, Score } from "./records.ts";

/** "pens 4-3", "aet", or nothing after ninety minutes. */
export function endingText(extra?: boolean, pens?: Readonly<Score> | null): DualTextMarker {
  if (pens) return `${dualText("pen.", "pens")} ${pens.join("-")}`;
  return extra ? dualText("uzt.", "aet") : "";
}

/** "2-1, 0-1 (pens 4-3)", each leg's home side first; nothing before the first match. */
export function legsText(
  first: Readonly<Score> | undefined,
  second: Readonly<Score> | undefined,
  extra?: boolean,
  pens?: Readonly<Score>,
): DualTextMarker {
  if (!first) return "";
  const ending = endingText(extra, pens);
  return first.join("-") + (second ? `, ${second.join("-")}` : "") + (ending && ` (${ending})`);
}

type TieScore = Pick<EuropeanTie, "a" | "b" | "extra" | "pens">;

/** "2-1, 0-1 (agg. 2-2, pens 4-3)", a single match "1-1 (pens 4-3)": all from the side of who was at home first. */
export function tieScoreText({ a, b, extra, pens }: TieScore): DualTextMarker {
  if (!a) return "";
  if (!b) return legsText(a, undefined, extra, pens);
  const total = `${dualText("toplam", "agg.")} ${a[0] + b[1]}-${a[1] + b[0]}`;
  const ending = endingText(extra, pens && [pens[1], pens[0]]);
  return `${a.join("-")}, ${b[1]}-${b[0]} (${[total, ending].filter(Boolean).join(", ")})`;
}
