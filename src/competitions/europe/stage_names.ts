/*
 * Names the stages of the European cups in Turkish and English, in a full and a short form, and
 * joins cup, stage and path into one label. The results are dual-text markers that can be put
 * inside a template string, so a label carries both languages until it is shown.
 */
import { competitionName } from "../../i18n/competitions.ts";
import { type DualTextMarker, dualText, makeDualTextObject } from "../../i18n/markers.ts";
import type { EuropeanCupId, EuropeanPath, EuropeanStage } from "../records.ts";

export const europeanStageNames: Readonly<Record<EuropeanStage, DualTextMarker>> = makeDualTextObject(
  {
    q1: "1. ön eleme",
    q2: "2. ön eleme",
    q3: "3. ön eleme",
    po: "play-off turu",
    lp: "lig aşaması",
    kpo: "eleme play-off'u",
    r16: "son 16",
    qf: "çeyrek final",
    sf: "yarı final",
    final: "final",
  },
  {
    q1: "1st qualifying round",
    q2: "2nd qualifying round",
    q3: "3rd qualifying round",
    po: "play-off round",
    lp: "league phase",
    kpo: "knockout play-off",
    r16: "last 16",
    qf: "quarter-final",
    sf: "semi-final",
    final: "final",
  },
);

/** For tight places. */
export const euroStageShortLabels: Readonly<Record<EuropeanStage, DualTextMarker>> = makeDualTextObject(
  {
    q1: "1. ön el.",
    q2: "2. ön el.",
    q3: "3. ön el.",
    po: "Play-off",
    lp: "Lig aş.",
    kpo: "E. play-off",
    r16: "Son 16",
    qf: "Çeyrek",
    sf: "Yarı",
    final: "Final",
  },
  {
    q1: "QR1",
    q2: "QR2",
    q3: "QR3",
    po: "Play-off",
    lp: "League||phase",
    kpo: "KO play-off",
    r16: "Last 16",
    qf: "QF",
    sf: "SF",
    final: "Final",
  },
);

/** "" where a cup has only one. */
export function euroPathLabel(path: EuropeanPath | undefined): DualTextMarker {
  // "lp" is a path here, not the league phase that the same letters mean as a stage. A missing
  // path or "mp" gives the empty string.
  if (path === "ch") return dualText("şampiyonlar yolu", "champions path");
  return path === "lp" ? dualText("lig yolu", "league path") : "";
}

/** "Champions League · 2nd qualifying round (champions path)" */
export function formatEuroRoundLabel(
  cup: EuropeanCupId,
  stage: EuropeanStage,
  path?: EuropeanPath,
): DualTextMarker {
  const way = euroPathLabel(path);
  // An empty `way` adds nothing, so a label without a path ends after the stage name, with no
  // empty brackets.
  return `${competitionName(cup)} · ${europeanStageNames[stage]}${way && ` (${way})`}`;
}
