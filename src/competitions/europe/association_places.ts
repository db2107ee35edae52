import { competitionName } from "../../i18n/competitions.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { EuropeanCupId } from "../records.ts";

/** Where a place leads. In the first cup `ch` and `path` are the champions' way and that of the others. */
export type SlotId =
  `ucl.${"lp" | "ch" | "path"}` | `uel.${"lp" | "po" | "q3" | "q2" | "q1"}` | `uecl.${"po" | "q"}`;

export interface AssociationSlot {
  to: SlotId;
  /** meant for the winner of the domestic cup */
  cup: boolean;
}

/** Slots by rank, the best first; a star marks the cup winner's. The extra place of a good season comes before the bar. */
const slotTable: readonly [lastRank: number, slots: string][] = [
  [4, "ucl.lp ucl.lp ucl.lp ucl.lp | uel.lp uel.lp* uecl.po"],
  [5, "ucl.lp ucl.lp ucl.lp ucl.path | uel.lp uel.lp* uecl.po"],
  [6, "ucl.lp ucl.lp ucl.path | uel.lp* uel.q2 uecl.q"],
  [7, "ucl.lp ucl.path | uel.lp* uel.q2 uecl.q"],
  [10, "ucl.lp ucl.path | uel.po* uel.q2 uecl.q"],
  [12, "ucl.ch ucl.path | uel.po* uel.q2 uecl.q"],
  [14, "ucl.ch ucl.path | uel.q3* uecl.q uecl.q"],
  [15, "ucl.ch | uel.q3* uecl.q uecl.q"],
  [20, "ucl.ch | uel.q2* uecl.q uecl.q"],
  [32, "ucl.ch | uel.q1* uecl.q uecl.q"],
  [49, "ucl.ch | uecl.q* uecl.q uecl.q"],
  [Infinity, "ucl.ch | uecl.q* uecl.q"],
];

export function associationSlots(rank: number, hasExtraPlace = false): AssociationSlot[] {
  const slots = slotTable.find(([last]) => rank <= last)![1];
  return slots
    .replace("|", hasExtraPlace ? "ucl.lp" : "")
    .split(/\s+/)
    .map((slot) => ({ to: slot.replace("*", "") as SlotId, cup: slot.endsWith("*") }));
}

export interface EuropeanPlace {
  cup: EuropeanCupId;
  /** stored in Turkish: league phase or qualifying */
  stage: "lig aşaması" | "eleme";
}

/** What the clubs of a country play for, the champion first. A country without a rank has no places. */
export function placesOfAssociation(rank: number | undefined): EuropeanPlace[] {
  if (rank === undefined) return [];
  return associationSlots(rank).map(({ to }) => {
    const [cup, round] = to.split(".") as [EuropeanCupId, string];
    return { cup, stage: round === "lp" ? "lig aşaması" : "eleme" };
  });
}

export function europeanPlaceLabel({ cup, stage }: EuropeanPlace): DualTextMarker {
  const english = stage === "eleme" ? "qualifying" : "league phase";
  return `${competitionName(cup)} · ${dualText(stage, english)}`;
}
