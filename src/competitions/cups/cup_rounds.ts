/*
 * Answers questions about a domestic cup from its calendar, entries and rounds, and changes none
 * of them. Calendars speak of events and rounds of stages: the two legs of a semi-final are two
 * events of one stage, and super cup events have no stage, so lookups translate between the two. A
 * cup without a stored format falls back to the Turkish calendar and country and to semi-finals
 * over two legs.
 */
import type { ClubId, CountryId } from "../../model/ids.ts";
import type {
  CupEvent,
  CupEventCode,
  CupRound,
  CupRoundKey,
  CupTie,
  DomesticCup,
  SuperCup,
} from "../records.ts";

/**
 * Positions in this list also serve to compare rounds, so the order must run from first to last
 * even though a cup may use only some of them.
 */
export const cupRoundOrder: readonly CupRoundKey[] = [
  ...(["q", "r1", "r2", "r3", "r4", "r5"] as const),
  ...(["r16", "qf", "sf", "final"] as const),
];

/**
 * Events with the same `after` keep the order of the list, so at 16 the super cup's semi-finals
 * come before its final.
 */
const turkishCupCalendar: readonly CupEvent[] = [
  { ev: "r3", after: 9 },
  { ev: "r4", after: 13 },
  { ev: "r5", after: 15 },
  { ev: "ssf", after: 16 },
  { ev: "sfinal", after: 16 },
  { ev: "r16", after: 16 },
  { ev: "qf", after: 20 },
  { ev: "sf1", after: 23 },
  { ev: "sf2", after: 29 },
  { ev: "final", after: 34 },
];

export const cupCalendarOf = (cup: DomesticCup): readonly CupEvent[] => cup.fmt?.cal ?? turkishCupCalendar;

export const cupFormatCountry = (cup: DomesticCup): CountryId => cup.fmt?.country ?? "tur";

export const hasTwoLegSemis = (cup: DomesticCup): boolean => cup.fmt?.twoLeg ?? true;

/** The cup's round that an event belongs to; the super cup has none. */
export function cupStageOfEvent(ev: CupEventCode): CupRoundKey | undefined {
  if (ev === "sf1" || ev === "sf2") return "sf";
  return ev === "ssf" || ev === "sfinal" ? undefined : ev;
}

/**
 * `secondLeg` counts only for semi-finals over two legs.
 */
export function cupEventOfStage(cup: DomesticCup, stage: CupRoundKey, secondLeg = false): CupEventCode {
  if (stage !== "sf" || !hasTwoLegSemis(cup)) return stage;
  return secondLeg ? "sf2" : "sf1";
}

export function findCupRound(cup: DomesticCup, stage: CupRoundKey | undefined): CupRound | undefined {
  return cup.rounds.find((round) => round.stage === stage);
}

/** In the order of their ties. */
export function cupRoundWinners(round: CupRound | undefined): ClubId[] {
  // Undecided ties are left out, so the list can be shorter than the ties.
  return round?.ties.flatMap(({ winner }) => winner ?? []) ?? [];
}

/** The rounds that this cup has, first to last. */
export function cupStages(cup: DomesticCup): CupRoundKey[] {
  // The set merges sf1 and sf2 and may hold undefined for the super cup, which the filter then
  // drops.
  const stages = new Set(cupCalendarOf(cup).map(({ ev }) => cupStageOfEvent(ev)));
  return cupRoundOrder.filter((stage) => stages.has(stage));
}

export function nextCupRound(cup: DomesticCup, stage: CupRoundKey): CupRoundKey | undefined {
  // Rounds that the cup lacks are passed over: with r1, r2, r16 the one after r2 is r16.
  return cupStages(cup).find((later) => cupRoundOrder.indexOf(later) > cupRoundOrder.indexOf(stage));
}

export function previousCupRound(cup: DomesticCup, stage: CupRoundKey): CupRoundKey | undefined {
  // `cupStages` returns a new array, so reversing it in place alters nothing shared.
  return cupStages(cup)
    .reverse()
    .find((earlier) => cupRoundOrder.indexOf(earlier) < cupRoundOrder.indexOf(stage));
}

/** The round in which a club joins. */
export function cupEntryRound(cup: DomesticCup, club: ClubId): CupRoundKey | undefined {
  return cupRoundOrder.find((stage) => cup.entry[stage]?.includes(club));
}

export const hasNeutralSemiFinals = (country: CountryId): boolean => ["eng", "sco", "por"].includes(country);

export function isNeutralCupVenue(ev: CupEventCode, cup: DomesticCup): boolean {
  // Only single semi-finals can be neutral; sf1 and sf2 fall through to false.
  if (ev === "sf") return hasNeutralSemiFinals(cupFormatCountry(cup));
  return ev === "final" || ev === "ssf" || ev === "sfinal";
}

/** A first leg is done once it has a score. */
export function isTieDecided(tie: CupTie, ev: CupEventCode): boolean {
  return (ev === "sf1" ? tie.score : tie.winner) !== undefined;
}

export function isCupEventDone(cup: DomesticCup, superCup: SuperCup | undefined, ev: CupEventCode): boolean {
  // A missing super cup counts as done, so that its events do not hold up the calendar.
  if (ev === "ssf") return !superCup || superCup.semis.every((tie) => isTieDecided(tie, ev));
  if (ev === "sfinal") return !superCup || superCup.final?.winner !== undefined;
  // A round that is not drawn yet is not done.
  return findCupRound(cup, cupStageOfEvent(ev))?.ties.every((tie) => isTieDecided(tie, ev)) ?? false;
}

/** Once it has a winner. */
export function cupFinalResult(
  cup: DomesticCup,
): { winner: ClubId; runnerUp: ClubId; tie: CupTie } | undefined {
  const tie = findCupRound(cup, "final")?.ties[0];
  if (!tie?.winner) return undefined;
  return { winner: tie.winner, runnerUp: tie.winner === tie.home ? tie.away : tie.home, tie };
}
