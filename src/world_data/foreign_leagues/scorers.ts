/*
 * Picks an eleven for each side of a game abroad and draws its goals, assists and appearances. A
 * squad is turned once into a regular eleven and a bench, which are cached; each game then swaps
 * in some deputies and draws scorers by weight. The outcome goes into the game's goal list and the
 * country's stats, and the top scorers are later counted from those goal lists alone. All draws of
 * a game share one random stream, so their order decides the result.
 */
import { exp } from "../../model/exact_math.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { PositionCode, PositionGroup } from "../../model/positions.ts";
import type { SeededRandom } from "../../model/random.ts";
import { worldMemo } from "../living_world/current.ts";
import { compareSimPlayers } from "../living_world/player_pool.ts";
import type { AbroadCountry, AbroadGame, AbroadGoal, AbroadLeague, SimPlayer } from "../records.ts";

/** Which eleven a club abroad fields, and who of it scores. */

/** A club's players abroad, once they are known. */
export type SquadLookup = (club: ClubId) => readonly SimPlayer[] | undefined;

interface Footballer {
  lid: PlayerId;
  pos: PositionGroup;
  /** chances against those of the others in his eleven */
  scoring: number;
  assisting: number;
}

interface Lineup {
  eleven: Footballer[];
  bench: Footballer[];
}

const formation: readonly (readonly [PositionGroup, number])[] = [
  ["GK", 1],
  ["DF", 4],
  ["MF", 4],
  ["FW", 2],
];

const scorerWeights: Readonly<Record<PositionCode, number>> = {
  GK: 0,
  DC: 0.12,
  DL: 0.08,
  DR: 0.08,
  DM: 0.14,
  MC: 0.24,
  ML: 0.32,
  MR: 0.32,
  AMC: 0.5,
  AML: 0.55,
  AMR: 0.55,
  ST: 0.7,
};

const assistWeights: Readonly<Record<PositionCode, number>> = {
  GK: 0.02,
  DC: 0.1,
  DL: 0.38,
  DR: 0.38,
  DM: 0.25,
  MC: 0.5,
  ML: 0.6,
  MR: 0.6,
  AMC: 0.85,
  AML: 0.75,
  AMR: 0.75,
  ST: 0.45,
};

/**
 * Keyed by the squad array itself, not its contents: a squad changed in place keeps its old lineup
 * unless its club is among those in "came", whose entries are dropped.
 */
const lineups = worldMemo(
  () => new Map<readonly SimPlayer[], Lineup>(),
  (known, { came }) => {
    for (const { club } of came) known.delete(club.players);
  },
);

function abroadLineup(players: readonly SimPlayer[]): Lineup {
  let lineup = lineups().get(players);
  if (!lineup) {
    lineup = pickLineup(players);
    lineups().set(players, lineup);
  }
  return lineup;
}

function pickLineup(players: readonly SimPlayer[]): Lineup {
  // Only the first role counts for the weights. Rating acts exponentially: ten points more
  // multiply the scoring chance by exp(1.2), about 3.3, and the assist chance by exp(1), about
  // 2.7.
  const sorted = [...players].sort(compareSimPlayers).map(({ lid, pos, roles, ovr }): Footballer => {
    const role = roles[0]!;
    return {
      lid,
      pos,
      scoring: scorerWeights[role] * exp(0.12 * ovr),
      assisting: assistWeights[role] * exp(0.1 * ovr),
    };
  });
  const eleven = formation.flatMap(([line, count]) =>
    sorted.filter(({ pos }) => pos === line).slice(0, count),
  );
  // A squad short in one line is filled up with the next outfield players in sorted order, but not
  // with a second goalkeeper. A small squad may still give fewer than eleven.
  for (const player of sorted) {
    if (eleven.length < 11 && player.pos !== "GK" && !eleven.includes(player)) eleven.push(player);
  }
  return { eleven, bench: sorted.filter((player) => !eleven.includes(player)) };
}

/** Some of the regulars are hurt, tired or banned. */
function rotateAbroadLineup({ eleven, bench }: Lineup, random: SeededRandom): Footballer[] {
  // Deputies already on the pitch, so that two absent defenders are not both replaced by the same
  // man.
  const used: Footballer[] = [];
  return eleven.map((player) => {
    // One number is drawn per regular whether or not a deputy exists. Ten outfield players at 0.13
    // give about 1.3 absences a game; without a free deputy of his line the regular plays after
    // all.
    if (random.next() >= (player.pos === "GK" ? 0.04 : 0.13)) return player;
    const deputy = bench.find((other) => other.pos === player.pos && !used.includes(other));
    if (deputy) used.push(deputy);
    return deputy ?? player;
  });
}

const assistChance = 0.68;

/** Writes down a game's goals, and who played, where both squads are known. */
export function addScorers(
  country: AbroadCountry,
  game: AbroadGame,
  squads: readonly [home?: readonly SimPlayer[], away?: readonly SimPlayer[]],
  random: SeededRandom,
): void {
  const [home, away] = squads;
  if (!home?.length || !away?.length) return;
  const [ours, theirs] = [home, away].map((squad) => rotateAbroadLineup(abroadLineup(squad), random));
  const goals = [
    ...drawSideGoals(ours!, game.s[0], 0, random),
    ...drawSideGoals(theirs!, game.s[1], 1, random),
  ].sort((a, b) => a[1] - b[1]);
  if (goals.length) game.g = goals;
  country.stats ??= {};
  const { stats } = country;
  // Every player fielded gets his entry (games, goals, assists) here first; the loop below relies
  // on it, since scorers and assisters come from these elevens.
  for (const eleven of [ours!, theirs!]) for (const { lid } of eleven) (stats[lid] ??= [0, 0, 0])[0]++;
  for (const [scorer, , , assist] of goals) {
    stats[scorer]![1]++;
    if (assist) stats[assist]![2]++;
  }
}

function drawSideGoals(
  eleven: readonly Footballer[],
  goals: number,
  side: 0 | 1,
  random: SeededRandom,
): AbroadGoal[] {
  const drawn: AbroadGoal[] = [];
  for (let goal = 0; goal < goals; goal++) {
    const scorer = pickWeighted(eleven, "scoring", random);
    // The goal still counts in the score, it just has no entry in the list.
    if (!scorer) continue;
    const assist =
      random.next() < assistChance ? pickWeighted(eleven, "assisting", random, scorer) : undefined;
    // Minutes run from 1 to 90, and 0 in the last place means no assist.
    drawn.push([scorer.lid, 1 + Math.floor(90 * random.next()), side, assist?.lid ?? 0]);
  }
  return drawn;
}

/** Where nobody has a chance, nothing is drawn. */
function pickWeighted(
  eleven: readonly Footballer[],
  chance: "scoring" | "assisting",
  random: SeededRandom,
  excluded?: Footballer,
): Footballer | undefined {
  let total = 0;
  for (const player of eleven) if (player !== excluded) total += player[chance];
  if (total <= 0) return undefined;
  // With weights 2, 3 and 5 a draw of 0.4 gives 4: the first player leaves 2, the second -1, so
  // the second is picked. If rounding leaves a rest at the end, the last candidate is taken.
  let left = random.next() * total;
  let last: Footballer | undefined;
  for (const player of eleven) {
    // Without skipping zero weights, a draw of exactly 0 could pick a player who has no chance.
    if (player === excluded || player[chance] === 0) continue;
    last = player;
    left -= player[chance];
    if (left <= 0) break;
  }
  return last;
}

export interface ForeignScorer {
  lid: PlayerId;
  /** for which he scored last */
  club: ClubId;
  goals: number;
  assists: number;
}

export function foreignTopScorers({ clubs, games = [] }: AbroadLeague, count = 20): ForeignScorer[] {
  const rows = new Map<PlayerId, ForeignScorer>();
  const rowOf = (lid: PlayerId, club: ClubId): ForeignScorer => {
    const row = rows.get(lid) ?? { lid, club, goals: 0, assists: 0 };
    // Games are read in stored order, so a later goal or assist for another club overwrites the
    // earlier one.
    row.club = club;
    rows.set(lid, row);
    return row;
  };
  for (const { h, a, g = [] } of games) {
    for (const [scorer, , side, assist] of g) {
      const club = clubs[side === 0 ? h : a]!;
      rowOf(scorer, club).goals++;
      if (assist) rowOf(assist, club).assists++;
    }
  }
  return [...rows.values()]
    .filter(({ goals }) => goals > 0)
    .sort((a, b) => b.goals - a.goals || b.assists - a.assists || a.lid - b.lid)
    .slice(0, count);
}
