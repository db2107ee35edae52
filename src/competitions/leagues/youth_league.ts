/*
 * Runs a league of under-19 sides from a table and shares a side's goals among its players. A
 * round's fixtures are worked out anew from the season and the clubs in the table, then each match
 * gets a random score and is added to both clubs' rows in place. The caller supplies the round
 * number, the strengths and the generator, whose state moves on with each match.
 */
import type { U19Row, U19Squad } from "../../club/records.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { PositionCode } from "../../model/positions.ts";
import { SeededRandom } from "../../model/random.ts";
import { compareIds } from "../club_order.ts";
import type { Fixture, Score } from "../records.ts";
import { shuffleInPlace } from "../shuffle.ts";
import { multiLegRoundRobin } from "./fixtures.ts";
import { samplePoisson } from "./quick_scores.ts";

/* The league of the clubs' under-19 sides. A side's strength goes from 0 to 1. */

export const newYouthLeague = (season: number, clubs: readonly ClubId[], ids: PlayerId[] = []): U19Squad => ({
  season,
  ids,
  table: clubs.map((club) => ({ club, p: 0, w: 0, d: 0, l: 0, gf: 0, ga: 0 })),
  stats: {},
});

export const miniTablePoints = ({ w, d }: Pick<U19Row, "w" | "d">): number => 3 * w + d;

/**
 * Sorts a copy by points, goal difference, then goals scored; rows still level keep their given
 * order.
 */
export function sortMiniTable(rows: readonly U19Row[]): U19Row[] {
  return [...rows].sort(
    (a, b) => miniTablePoints(b) - miniTablePoints(a) || b.gf - b.ga - (a.gf - a.ga) || b.gf - a.gf,
  );
}

const mostGoals = 9;

const poissonGoals = (rate: number, random: SeededRandom): number =>
  Math.min(mostGoals, samplePoisson(rate, random));

export function scoreYouthMatch(home: number, away: number, random: SeededRandom): Score {
  // Strengths 1 and 0.2 give a lead of 1.28: the home rate is 2.98, and the away rate of 0.27 is
  // lifted to 0.3. The floor leaves even the weakest side a chance of a goal.
  const lead = 1.6 * (home - away);
  const goals = poissonGoals(Math.max(0.3, 1.7 + lead), random);
  return [goals, poissonGoals(Math.max(0.3, 1.55 - lead), random)];
}

/** Plays a round and tells how our side has done; nothing when it had no match. */
export function playYouthLeagueWeek(
  league: U19Squad,
  round: number,
  club: ClubId,
  strengthOf: (club: ClubId) => number,
  random: SeededRandom,
): U19Squad["last"] {
  // The map holds the table's own row objects, so adding a match through it updates the league.
  const rows = new Map(league.table.map((row) => [row.club, row]));
  let own: U19Squad["last"];
  for (const { home, away } of fixturesOfRound(league, round)) {
    const [ours, theirs] = scoreYouthMatch(strengthOf(home), strengthOf(away), random);
    addMatch(rows.get(home)!, ours, theirs);
    addMatch(rows.get(away)!, theirs, ours);
    if (home === club) own = { vs: away, home: true, g: [ours, theirs] };
    else if (away === club) own = { vs: home, home: false, g: [theirs, ours] };
  }
  // In a week without a match, the last result stays as it was.
  if (own) league.last = own;
  return own;
}

/** When all have met at both grounds, they begin again. */
function fixturesOfRound({ table, season }: U19Squad, round: number): Fixture[] {
  // Sorting makes the fixtures independent of the table's order. With the season as seed, each
  // call rebuilds the same list, so rounds fit together from week to week.
  const clubs = table.map(({ club }) => club).sort(compareIds);
  const fixtures = multiLegRoundRobin(clubs, new SeededRandom(season));
  // An odd number of clubs needs one more round per leg, as one rests: five clubs and six both
  // take 10. Round 11 then maps back to round 1.
  const rounds = 2 * (clubs.length - 1 + (clubs.length % 2));
  return fixtures.filter((fixture) => fixture.round === ((round - 1) % rounds) + 1);
}

function addMatch(row: U19Row, scored: number, conceded: number): void {
  row.p++;
  row.gf += scored;
  row.ga += conceded;
  row[scored > conceded ? "w" : scored === conceded ? "d" : "l"]++;
}

export interface YouthAppearance {
  id: PlayerId;
  mins: number;
  goals: number;
}

/** Eleven of them, and whose goals they were. */
export function youthScorers(
  players: readonly { id: PlayerId; role: PositionCode }[],
  goals: number,
  random: SeededRandom,
): YouthAppearance[] {
  // Shuffles a copy, so the caller's list keeps its order; a squad of fewer than eleven plays
  // whole.
  const eleven = shuffleInPlace([...players], random).slice(0, 11);
  const lines = eleven.map(({ id }) => ({ id, mins: 80 + Math.floor(random.next() * 11), goals: 0 }));
  const weights = eleven.map(({ role }) => youthGoalWeight(role));
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  for (let goal = 0; total > 0 && goal < goals; goal++) {
    let left = random.next() * total;
    // Walks down the weights until the draw is used up. With weights 5, 3 and 0.6, a draw of 6
    // leaves 1, then -2, so the second player scores. The weight check keeps a draw of exactly 0
    // from going to a goalkeeper.
    const scorer = lines.find((_, i) => (left -= weights[i]!) <= 0 && weights[i]! > 0);
    if (scorer) scorer.goals++;
  }
  return lines;
}

/** Of an ordinary eleven. */
const goalWeightOfTeam = 19;

/** How many of the side's goals fall to these players; boys from the academy fill its other places. */
export const youthGoalShare = (roles: readonly PositionCode[]): number =>
  Math.min(1, roles.reduce((sum, role) => sum + youthGoalWeight(role), 0) / goalWeightOfTeam);

/**
 * Only the proportions matter when scorers are drawn, but youthGoalShare divides the sum by the
 * fixed team weight: two strikers and one "AM" role make 13 of 19, about 0.68.
 */
function youthGoalWeight(role: PositionCode): number {
  if (role === "GK") return 0;
  if (role === "ST") return 5;
  if (role.startsWith("AM")) return 3;
  return role.startsWith("M") ? 1.6 : 0.6;
}
