/*
 * Plays out a whole play-off in one call, from league table to winner, and words the stage names
 * for display. The bracket takes its entrants from the table and sends each pairing through one of
 * the two tie helpers, which look up both strengths, have the match simulated and add stage and
 * clubs to the result. All draws come from the generator handed in, so the order of the ties is
 * part of the result.
 */
import { translate } from "../../i18n/translate.ts";
import type { ClubId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { PlayoffStage, PlayoffTie } from "../records.ts";
import { playSingleLegTie, playTwoLegTie } from "./knockout_ties.ts";
import type { PlayoffRules } from "./tier_rules.ts";

export type StrengthOf = (club: ClubId) => number;

export interface PlayoffOutcome {
  ties: PlayoffTie[];
  winner?: ClubId;
}

/**
 * Counted back from the end: the index is the number of rounds still to come, and anything earlier
 * than a quarter-final keeps that name.
 */
const stages: readonly PlayoffStage[] = ["Final", "Yarı final", "Çeyrek final"];

/** A stored stage in the reader's language. */
export function playoffStageLabel(stage: PlayoffStage): string {
  const english = {
    Final: "Final",
    "Yarı final": "Semi-final",
    "Çeyrek final": "Quarter-final",
    Baraj: "Promotion/relegation play-off",
  };
  return translate(stage, english[stage]);
}

/** "Play-off · Semi-final" */
export const playoffLine = ({ stage }: Pick<PlayoffTie, "stage">): string =>
  stage === "Baraj"
    ? playoffStageLabel(stage)
    : `${translate("Play-off", "Play-off")} · ${playoffStageLabel(stage)}`;

/** The best of each round meets the worst, and the better-placed has the last or only match at home. */
export function playoffBracket(
  table: readonly { club: ClubId }[],
  rules: PlayoffRules,
  strengthOf: StrengthOf,
  rng: SeededRandom,
): PlayoffOutcome {
  const entrants = table.slice(rules.from - 1, rules.to).map((row) => row.club);
  // At least one entrant has to play. With places 3 to 7 and a table of three, one club is left:
  // no bye, no round, and it wins without a match.
  const byes = Math.max(0, Math.min(rules.byes, entrants.length - 1));
  let waiting = entrants.slice(0, byes);
  let playing = entrants.slice(byes);
  const rounds = countRounds(playing.length, byes);
  const ties: PlayoffTie[] = [];
  for (let r = 0; r < rounds; r++) {
    if (playing.length <= waiting.length) {
      playing = [...waiting, ...playing];
      waiting = [];
    }
    // Winners arrive in the order of their ties, so the table order is restored before best and
    // worst are paired.
    playing.sort((a, b) => entrants.indexOf(a) - entrants.indexOf(b));
    const isFinal = r === rounds - 1;
    const legs = (isFinal ? rules.finalLegs : rules.legs?.[r]) ?? 1;
    const stage = stages[Math.min(rounds - 1 - r, stages.length - 1)]!;
    // With an odd number the best-placed goes through without a match.
    const through = playing.length % 2 ? [playing.shift()!] : [];
    while (playing.length) {
      const better = playing.shift()!;
      const worse = playing.pop()!;
      // A two-legged tie names the host of the first leg first, hence the worse club; a single
      // match names the better one.
      const tie =
        legs === 2
          ? twoLegTie(stage, worse, better, strengthOf, rng)
          : singleTie(stage, better, worse, strengthOf, rng, isFinal && !rules.finalHome);
      ties.push(tie);
      through.push(tie.winner);
    }
    playing = through;
  }
  return { ties, winner: playing[0] };
}

/**
 * Has to join and halve just as the bracket does, or stages and legs would shift. Four playing and
 * one waiting: 4 to 2, 2 to 1, then 1 + 1 to 1, three rounds.
 */
function countRounds(playing: number, waiting: number): number {
  let rounds = 0;
  while (playing + waiting > 1) {
    if (playing <= waiting) {
      playing += waiting;
      waiting = 0;
    }
    playing = Math.ceil(playing / 2);
    rounds++;
  }
  return rounds;
}

export function singleTie(
  stage: PlayoffStage,
  home: ClubId,
  away: ClubId,
  strengthOf: StrengthOf,
  rng: SeededRandom,
  neutral = false,
): PlayoffTie {
  const tie = playSingleLegTie(home, away, strengthOf(home), strengthOf(away), rng, neutral);
  return { stage, home, away, ...tie };
}

export function twoLegTie(
  stage: PlayoffStage,
  home: ClubId,
  away: ClubId,
  strengthOf: StrengthOf,
  rng: SeededRandom,
): PlayoffTie {
  return { stage, home, away, ...playTwoLegTie(home, away, strengthOf(home), strengthOf(away), rng) };
}
