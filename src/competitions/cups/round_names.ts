/*
 * Supplies the names of cup rounds in Turkish and English, in separate forms for headings, running
 * text and tight places. Each table joins a Turkish and an English record under the same round
 * keys, and the functions choose an entry by stage, by event or by a stored Turkish name.
 */
import { dualFromFunction } from "../../i18n/dual_builders.ts";
import { midSentence } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText, makeDualTextObject, resolveDualText } from "../../i18n/markers.ts";
import type { CupEventCode, CupRoundKey } from "../records.ts";
import { cupStageOfEvent } from "./cup_rounds.ts";

/**
 * Being a full record, it makes the type check fail when a round key has no text.
 */
type RoundTexts = Readonly<Record<CupRoundKey, DualTextMarker>>;

/**
 * These texts also serve as lookup values in localiseCupRoundName, so rewording one stops names
 * kept in the old wording from being matched.
 */
export const cupRoundNamesTr = {
  q: "Eleme turu",
  r1: "1. tur",
  r2: "2. tur",
  r3: "3. tur",
  r4: "4. tur",
  r5: "5. tur",
  r16: "Son 16",
  qf: "Çeyrek final",
  sf: "Yarı final",
  final: "Final",
} as const satisfies Record<CupRoundKey, string>;

const numberedRounds = { r1: "Round 1", r2: "Round 2", r3: "Round 3", r4: "Round 4", r5: "Round 5" };

const cupRoundNamesEn = {
  q: "Qualifying round",
  ...numberedRounds,
  r16: "Last 16",
  qf: "Quarter-final",
  sf: "Semi-final",
  final: "Final",
};

export const cupRoundNames: RoundTexts = makeDualTextObject(cupRoundNamesTr, cupRoundNamesEn);

/** In the middle of a sentence. */
export const cupRoundInText = (stage: CupRoundKey): DualTextMarker =>
  dualFromFunction(() => midSentence(resolveDualText(cupRoundNames[stage])));

/** For tight places. */
export const cupRoundShortNames: RoundTexts = makeDualTextObject(
  { ...cupRoundNamesTr, q: "Eleme", qf: "Çeyrek", sf: "Yarı" },
  { ...cupRoundNamesEn, q: "Qualifying", qf: "QF", sf: "SF" },
);

/**
 * Whole phrases, because the Turkish ending changes with the word before it ("turda", "16'da",
 * "finalde") and cannot simply be appended to a name.
 */
export const cupRoundInPhrases: RoundTexts = makeDualTextObject(
  {
    q: "eleme turunda",
    r1: "1. turda",
    r2: "2. turda",
    r3: "3. turda",
    r4: "4. turda",
    r5: "5. turda",
    r16: "son 16'da",
    qf: "çeyrek finalde",
    sf: "yarı finalde",
    final: "finalde",
  },
  {
    q: "in the qualifying round",
    r1: "in round 1",
    r2: "in round 2",
    r3: "in round 3",
    r4: "in round 4",
    r5: "in round 5",
    r16: "in the last 16",
    qf: "in the quarter-finals",
    sf: "in the semi-finals",
    final: "in the final",
  },
);

/**
 * Written out for the same reason: "turdan" but "finalden".
 */
export const cupRoundFromPhrases: RoundTexts = makeDualTextObject(
  {
    q: "eleme turundan",
    r1: "1. turdan",
    r2: "2. turdan",
    r3: "3. turdan",
    r4: "4. turdan",
    r5: "5. turdan",
    r16: "son 16'dan",
    qf: "çeyrek finalden",
    sf: "yarı finalden",
    final: "finalden",
  },
  {
    q: "from the qualifying round",
    r1: "from round 1",
    r2: "from round 2",
    r3: "from round 3",
    r4: "from round 4",
    r5: "from round 5",
    r16: "from the last 16",
    qf: "from the quarter-finals",
    sf: "from the semi-finals",
    final: "from the final",
  },
);

/** A round that is kept by its Turkish name, or the cup's winner. */
export function localiseCupRoundName(turkish: string): DualTextMarker {
  // The winner's title is not a round, so the search below would not find it.
  if (turkish === "Şampiyon") return dualText("Şampiyon", "Winners");
  const stages = Object.keys(cupRoundNamesTr) as CupRoundKey[];
  const stage = stages.find((key) => cupRoundNamesTr[key] === turkish);
  // "Son 16" leads to r16 and so to "Last 16"; a text that matches no round comes back unchanged.
  return stage ? cupRoundNames[stage] : turkish;
}

/** The heading of an event, with its leg. */
export function cupStageLabel(ev: CupEventCode): DualTextMarker {
  // Both legs belong to one stage, whose plain name would not tell them apart.
  if (ev === "sf1") return dualText("Yarı final · 1. maç", "Semi-final · 1st leg");
  if (ev === "sf2") return dualText("Yarı final · rövanş", "Semi-final · 2nd leg");
  // Super cup events have no stage of their own and borrow the names of the semi-final and the
  // final.
  return cupRoundNames[cupStageOfEvent(ev) ?? (ev === "ssf" ? "sf" : "final")];
}
