/*
 * Draws the rounds of a national cup and writes match results into its ties, with the super cup
 * served through the same entry point. A round is returned if cup.rounds already holds it, and is
 * otherwise built from the winners of the round before and the clubs entering at that stage.
 * Playing a match simulates it and hands the result on to be recorded, which changes the tie
 * object in place. The winner set there is what lets the next round be drawn. In a two-legged
 * semi-final the first leg must be recorded before the second, which reads its score.
 */
import type { DualTextMarker } from "../../i18n/markers.ts";
import type { ClubId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import { simulateTie } from "../leagues/knockout_ties.ts";
import { simulateScore } from "../leagues/quick_scores.ts";
import type { CupEventCode, CupTie, DomesticCup, KnockoutResult, SuperCup } from "../records.ts";
import { legsText } from "../score_texts.ts";
import { shuffleInPlace } from "../shuffle.ts";
import {
  cupRoundWinners,
  cupStageOfEvent,
  findCupRound,
  isNeutralCupVenue,
  previousCupRound,
} from "./cup_rounds.ts";

/** An even number of clubs. Unless the draw is open, the better half meets the other. */
export function pairCupRound(
  clubs: readonly ClubId[],
  seedOrder: readonly ClubId[],
  rng: SeededRandom,
  open = false,
): CupTie[] {
  const places = new Map(seedOrder.map((club, place) => [club, place]));
  // A club missing from the seed order ranks behind those in it.
  const placeOf = (club: ClubId): number => places.get(club) ?? seedOrder.length;
  const ranked = [...clubs].sort((a, b) => placeOf(a) - placeOf(b));
  if (open) {
    shuffleInPlace(ranked, rng);
    return Array.from({ length: ranked.length / 2 }, (_, i) => ({
      home: ranked[2 * i]!,
      away: ranked[2 * i + 1]!,
    }));
  }
  // The halves are shuffled separately, so joining them by index keeps the seeding: of eight
  // clubs, ranks 0 to 3 each meet one of ranks 4 to 7.
  const better = shuffleInPlace(ranked.slice(0, ranked.length / 2), rng);
  const others = shuffleInPlace(ranked.slice(ranked.length / 2), rng);
  return better.map((club, i) =>
    rng.next() < 0.5 ? { home: club, away: others[i]! } : { home: others[i]!, away: club },
  );
}

/** Draws the round when nobody has; no ties as long as it cannot be drawn. Both legs have the same ones. */
export function cupTiesForEvent(
  cup: DomesticCup,
  superCup: SuperCup | undefined,
  ev: CupEventCode,
  rng: SeededRandom,
): CupTie[] {
  const stage = cupStageOfEvent(ev);
  if (!stage) return superCup ? superCupTies(superCup, ev) : [];
  const drawn = findCupRound(cup, stage);
  if (drawn) return drawn.ties;
  const before = previousCupRound(cup, stage);
  const previous = findCupRound(cup, before);
  const winners = cupRoundWinners(previous);
  // The round before must be complete. With fewer winners than ties nothing is stored, so a later
  // call can still draw.
  if (before && (!previous || winners.length < previous.ties.length)) return [];
  const clubs = [...winners, ...(cup.entry[stage] ?? [])];
  if (clubs.length < 2) return [];
  const ties =
    stage === "final"
      ? [{ home: clubs[0]!, away: clubs[1]! }]
      : pairCupRound(clubs, cup.seed, rng, stage === "sf" || cup.fmt?.open);
  // Stored so that later calls, the second leg's included, get these same tie objects.
  cup.rounds.push({ stage, ties });
  return ties;
}

function superCupTies(superCup: SuperCup, ev: CupEventCode): CupTie[] {
  if (ev === "ssf") return superCup.semis;
  const [home, away] = superCup.semis.map((tie) => tie.winner);
  // The final is made once both semi-finals have winners. One that was set from the start, without
  // semi-finals, stays.
  if (!superCup.final && home && away) superCup.final = { home, away };
  return superCup.final ? [superCup.final] : [];
}

/** The home side of the match comes first in score and shoot-out. */
export function recordCupTieResult(tie: CupTie, ev: CupEventCode, result: KnockoutResult): void {
  const { score, extra, pens, goals } = result;
  if (goals) tie.goals = [...(tie.goals ?? []), ...goals];
  if (ev === "sf1") {
    tie.score = score;
    return;
  }
  if (extra) tie.extra = true;
  if (pens) tie.pens = pens;
  const isSecondLeg = ev === "sf2";
  // In the second leg the tie's away club is the host, and `lead` counts from the host's side.
  const [home, away] = isSecondLeg ? [tie.away, tie.home] : [tie.home, tie.away];
  let lead = score[0] - score[1];
  if (isSecondLeg) {
    tie.second = score;
    // First leg 2-1, second leg 1-0 to the new host: 1 + (1 - 2) = 0, so the shoot-out decides.
    if (tie.score) lead += tie.score[1] - tie.score[0];
  } else {
    tie.score = score;
  }
  if (lead === 0 && pens) lead = pens[0] - pens[1];
  tie.winner = lead >= 0 ? home : away;
}

/** Plays the match of the event without anybody watching. */
export function playCupTie(
  tie: CupTie,
  ev: CupEventCode,
  strengthOf: (club: ClubId) => number,
  rng: SeededRandom,
  cup: DomesticCup,
): void {
  const home = strengthOf(tie.home);
  const away = strengthOf(tie.away);
  if (ev === "sf1") {
    recordCupTieResult(tie, ev, { score: simulateScore(home, away, rng) });
  } else if (ev === "sf2") {
    // Turned round, because the first leg's score is stored with the other club first.
    const [ours, theirs] = tie.score ?? [0, 0];
    recordCupTieResult(tie, ev, simulateTie(away, home, rng, { first: [theirs, ours] }));
  } else {
    recordCupTieResult(tie, ev, simulateTie(home, away, rng, { neutral: isNeutralCupVenue(ev, cup) }));
  }
}

/** "2-1, 0-1 (pens 4-3)" */
export const cupScoreText = (tie: CupTie): DualTextMarker =>
  legsText(tie.score, tie.second, tie.extra, tie.pens);
