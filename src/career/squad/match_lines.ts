import type { MatchResult } from "../../competitions/records.ts";
import { clamp } from "../../model/clamp.ts";
import { exp } from "../../model/exact_math.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { MatchPlayerDef, MatchTeam } from "../../model/match_team.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { Career } from "../career.ts";
import { findPlayer } from "../whereabouts.ts";

/** What a player did in a match, and how he went into it. */
export interface PlayerMatchLine {
  id: PlayerId;
  mins: number;
  /** one decimal */
  rating: number;
  goals: number;
  assists: number;
  yellow: number;
  red: boolean;
  /** condition at kick-off */
  cond: number;
  /** absent where nobody watched */
  hurt?: boolean;
}

/** A player who takes part, while his line is being written. */
export interface LineInProgress {
  line: PlayerMatchLine;
  player: MatchPlayerDef;
}

const startingEleven = 11;
const mostSubstitutions = 3;

/** The lines of one side in a match that nobody watched. The outcome is 1 for a win, -1 for a defeat. */
export function quickMatchPlayerLines(
  { players }: Pick<MatchTeam, "players">,
  scorers: readonly PlayerId[],
  outcome: number,
  random: SeededRandom,
): PlayerMatchLine[] {
  const starters = players.slice(0, startingEleven).map((player) => newLine(player, 90));
  const side = [...starters, ...substitute(starters, players.slice(startingEleven), random)];
  playOn(side, starters, scorers, 1, random);
  for (const { line } of side) {
    const deeds = 0.8 * line.goals + 0.4 * line.assists - (line.red ? 1 : 0);
    const rating = clamp(6.6 + 0.25 * outcome + deeds + 0.45 * random.gauss(), 4.5, 9.8);
    line.rating = Math.round(rating * 10) / 10;
  }
  return side.map(({ line }) => line);
}

function newLine(player: MatchPlayerDef, mins: number): LineInProgress {
  const { id, condition = 1 } = player;
  return {
    line: { id, mins, rating: 0, goals: 0, assists: 0, yellow: 0, red: false, cond: condition },
    player,
  };
}

function substitute(
  starters: readonly LineInProgress[],
  bench: readonly MatchPlayerDef[],
  random: SeededRandom,
): LineInProgress[] {
  const tiring = starters.filter(({ player }) => player.role !== "GK");
  const waiting = bench.filter(({ role }) => role !== "GK");
  const comeOn: LineInProgress[] = [];
  for (let left = Math.min(mostSubstitutions, waiting.length); left > 0 && tiring.length > 0; left--) {
    const [off] = tiring.splice(Math.floor(random.next() * tiring.length), 1);
    off!.line.mins = 60 + Math.floor(random.next() * 21);
    const [on] = waiting.splice(Math.floor(random.next() * waiting.length), 1);
    comeOn.push(newLine(on!, 90 - off!.line.mins));
  }
  return comeOn;
}

/** Who comes on for tired men in the second half of a match that ends in that minute. */
export function bringOnSubstitutes(
  tiring: readonly LineInProgress[],
  bench: readonly MatchPlayerDef[],
  end: number,
  random: SeededRandom,
): PlayerMatchLine[] {
  return substitute(tiring, bench, random).map(({ line }) => ({
    ...line,
    mins: line.mins + end - 90,
    rating: Math.round(66 + 3 * random.gauss()) / 10,
  }));
}

/** Goals, assists and cards of a part of a match, 1 for a whole one. */
export function playOn(
  side: readonly LineInProgress[],
  assistants: readonly LineInProgress[],
  scorers: readonly PlayerId[],
  share: number,
  random: SeededRandom,
): void {
  for (const scorer of scorers) {
    const line = side.find(({ player }) => player.id === scorer)?.line;
    if (line) line.goals++;
    if (random.next() >= 0.7) continue;
    const others = assistants.filter(({ player }) => player.id !== scorer && player.role !== "GK");
    const assistant = weightedPick(others, ({ player }) => passingSkill(player), random);
    if (assistant) assistant.line.assists++;
  }
  for (let cards = poissonCount(2 * share, random); cards > 0; cards--) {
    const booked = weightedPick(side, yellowCardWeight, random)!.line;
    booked.yellow++;
    if (booked.yellow > 1) booked.red = true;
  }
  if (random.next() < 0.05 * share) {
    weightedPick(side, ({ player }) => cardWeights[player.role], random)!.line.red = true;
  }
}

const passingSkill = ({ attrs }: MatchPlayerDef): number => (attrs.passing + attrs.vision) ** 2;

const cardWeights: Readonly<Record<PositionCode, number>> = {
  GK: 0.2,
  DC: 1.4,
  DL: 1.2,
  DR: 1.2,
  DM: 1.5,
  MC: 1,
  ML: 0.9,
  MR: 0.9,
  AMC: 0.7,
  AML: 0.7,
  AMR: 0.7,
  ST: 0.8,
};

/** Whoever has been booked goes into the next tackle with care. */
function yellowCardWeight({ line, player }: LineInProgress): number {
  const care = line.yellow > 0 ? 0.2 : 1;
  return (care * cardWeights[player.role] * (player.attrs.aggression / 10) * line.mins) / 90;
}

/** Takes one draw. */
export function weightedPick<T>(
  list: readonly T[],
  weightOf: (element: T) => number,
  random: SeededRandom,
): T | undefined {
  const weights = list.map(weightOf);
  let left = random.next() * weights.reduce((sum, weight) => sum + weight, 0);
  const place = weights.findIndex((weight) => (left -= weight) <= 0);
  return place < 0 ? list.at(-1) : list[place];
}

/** From 0 to 12; takes one draw. */
export function poissonCount(mean: number, random: SeededRandom): number {
  const draw = random.next();
  let probability = exp(-mean);
  let cumulative = probability;
  let count = 0;
  while (draw > cumulative && count < 12) {
    probability *= mean / ++count;
    cumulative += probability;
  }
  return count;
}

/** How the club of each player fared: 1, 0 or -1. */
export function mapPlayerOutcomes(
  { world }: Pick<Career, "world">,
  results: readonly Pick<MatchResult, "home" | "away" | "score">[],
  lines: readonly PlayerMatchLine[],
): Map<PlayerId, number> {
  const ofClub = new Map<ClubId, number>();
  for (const { home, away, score } of results) {
    const lead = Math.sign(score[0] - score[1]);
    ofClub.set(home, lead);
    ofClub.set(away, -lead);
  }
  return new Map(lines.map(({ id }) => [id, ofClub.get(findPlayer(world, id)?.club ?? "") ?? 0]));
}
