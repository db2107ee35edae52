/*
 * Decides which national tournaments a summer has and plays them out. simulateTournament picks the
 * teams, draws groups from pots, plays them, seeds the survivors and runs a knockout down to the
 * final. Every match goes through playGame, which draws a score from the Elo ratings, reports the
 * result to the rankings and credits the players. A single Played object carries the rankings,
 * random source, squads, games and player tallies through all rounds, so the order of play also
 * fixes the order of the random draws.
 */
import type { Score } from "../../competitions/records.ts";
import { shuffleInPlace } from "../../competitions/shuffle.ts";
import { competitionOverride } from "../../i18n/competitions.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { type TextPair, textPair } from "../../i18n/translate.ts";
import { exp, pow } from "../../model/exact_math.ts";
import type { ByPlayer } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import type {
  KnockoutStage,
  Rankings,
  TournamentGame,
  TournamentId,
  TournamentReach,
  TournamentResult,
} from "../records.ts";
import { goalWeight, type NationalSquadEntry } from "./national_squads.ts";
import { applyNationResult, confederationOf, expectedShare, type NationResult } from "./national_teams.ts";

interface Tournament {
  /** absent: the whole world's */
  conf?: string;
  /**
   * An upper limit, as is the number of groups: a confederation with fewer nations plays with
   * fewer.
   */
  teams: number;
  groups: number;
  /** teams that go on from the groups */
  knockout: number;
  /** players that a team brings */
  squad: number;
  name: TextPair;
}

const championshipOf = (
  conf: string,
  [teams, groups, knockout, squad]: readonly [number, number, number, number],
  name: TextPair,
): Tournament => ({ conf, teams, groups, knockout, squad, name });

export const nationalTournaments: Readonly<Record<TournamentId, Tournament>> = {
  wc: {
    teams: 48,
    groups: 12,
    knockout: 32,
    squad: 26,
    name: textPair("Dünya Şampiyonası", "World Championship"),
  },
  euro: championshipOf("UEFA", [24, 6, 16, 26], textPair("Avrupa Şampiyonası", "European Championship")),
  copa: championshipOf(
    "CONMEBOL",
    [16, 4, 8, 26],
    textPair("Güney Amerika Şampiyonası", "South American Championship"),
  ),
  afcon: championshipOf("CAF", [24, 6, 16, 26], textPair("Afrika Şampiyonası", "African Championship")),
  asia: championshipOf("AFC", [24, 6, 16, 26], textPair("Asya Şampiyonası", "Asian Championship")),
  gold: championshipOf(
    "CONCACAF",
    [16, 4, 8, 23],
    textPair("Kuzey ve Orta Amerika Şampiyonası", "North & Central American Championship"),
  ),
  ofc: championshipOf("OFC", [8, 2, 4, 23], textPair("Okyanusya Şampiyonası", "Oceania Championship")),
};

/** Places that each confederation has for sure at the world championship. */
const worldQuotas: Readonly<Record<string, number>> = {
  UEFA: 16,
  CAF: 9,
  AFC: 8,
  CONMEBOL: 6,
  CONCACAF: 6,
  OFC: 1,
};

export const tournamentName = (id: TournamentId): DualTextMarker =>
  competitionOverride(`t.${id}`) ?? dualText(...nationalTournaments[id].name);

export function tournamentsOfYear(year: number): TournamentId[] {
  const inYear = year % 4;
  if (inYear === 0) return ["euro", "copa", "ofc"];
  // 2026 leaves the same remainder as 2030 but gets no tournament.
  if (inYear === 2) return year >= 2030 ? ["wc"] : [];
  return inYear === 3 ? ["afcon", "gold", "asia"] : ["afcon", "gold"];
}

/** From the group stage to the title. */
export const tournamentStages: readonly TournamentReach[] = ["g", "ko32", "ko16", "qf", "sf", "f", "c"];

/** Whether a national team can play in it at all. */
function isOpenTo(id: TournamentId, code: string): boolean {
  const { conf } = nationalTournaments[id];
  const own = confederationOf(code);
  // A nation whose confederation has no quota stays out, so the quota lookup in
  // qualifyForTournament always finds a number.
  return conf ? own === conf : Object.hasOwn(worldQuotas, own);
}

/** Teams that are strong, and a little lucky. */
export function qualifyForTournament(
  { nations }: Pick<Rankings, "nations">,
  id: TournamentId,
  random: SeededRandom,
): string[] {
  const { conf, teams } = nationalTournaments[id];
  const ranked = Object.entries(nations)
    .filter(([code]) => isOpenTo(id, code))
    .map(([code, { pts }]) => ({ code, conf: confederationOf(code), key: pts + 45 * random.gauss() }))
    .sort((a, b) => b.key - a.key);
  // Rounds an odd field down, so eleven nations would send ten, unless the limit is lower still.
  if (conf) return ranked.slice(0, Math.min(teams, ranked.length - (ranked.length % 2))).map(codeOf);
  const left = { ...worldQuotas };
  // Walks from the best down and uses up one place of the team's confederation each time. The
  // counter falls below zero once the places are gone, which still fails the test. The quotas sum
  // to 46, which leaves two of the 48 places to the best of the rest.
  const direct = ranked.filter((team) => left[team.conf]!-- > 0);
  const others = ranked.filter((team) => !direct.includes(team));
  return [...direct, ...others.slice(0, teams - direct.length)].map(codeOf);
}

const codeOf = ({ code }: { code: string }): string => code;

/**
 * Shared by all games of one tournament; games and apps are filled as play goes on.
 */
interface Played {
  rankings: Rankings;
  random: SeededRandom;
  squads: ReadonlyMap<string, readonly NationalSquadEntry[]>;
  games: TournamentGame[];
  apps: ByPlayer<[apps: number, goals: number]>;
}

interface GroupRow {
  code: string;
  pts: number;
  gd: number;
  gf: number;
}

/** Plays a tournament from its qualification to its final. The rankings feel every match. */
export function simulateTournament(
  rankings: Rankings,
  id: TournamentId,
  year: number,
  squads: ReadonlyMap<string, readonly NationalSquadEntry[]>,
  random: SeededRandom,
): TournamentResult {
  const { groups: mostGroups, knockout, squad } = nationalTournaments[id];
  const teams = qualifyForTournament(rankings, id, random);
  // A nation without known players gets an empty list, so creditPlayers finds an entry for every
  // team.
  const chosen = new Map(teams.map((code) => [code, (squads.get(code) ?? []).slice(0, squad)]));
  const played: Played = { rankings, random, squads: chosen, games: [], apps: {} };
  const groups = drawGroups(rankings, teams, mostGroups, random).map((group, i) =>
    playGroup(played, group, `g${i}`),
  );
  const [champ, second] = playKnockout(played, seedTeams(groups, knockout));
  const boot = bestScorer(played.apps);
  const { games, apps } = played;
  return {
    id,
    year,
    teams,
    groups: groups.map((rows) => rows.map(codeOf)),
    games,
    champ,
    second,
    ...(boot && { boot }),
    apps,
  };
}

/** From pots of equal strength, one team of each to every group. */
function drawGroups(
  { nations }: Rankings,
  teams: readonly string[],
  most: number,
  random: SeededRandom,
): string[][] {
  // Groups need four teams or more on average: ten teams make 10 >> 2 = 2 groups, even where four
  // are planned.
  const count = Math.max(1, Math.min(most, teams.length >> 2));
  const ranked = [...teams].sort((a, b) => nations[b]!.pts - nations[a]!.pts);
  const groups: string[][] = Array.from({ length: count }, () => []);
  for (let pot = 0; pot < ranked.length; pot += count) {
    // The slice is a copy, so shuffling one pot leaves the ranking intact for the next.
    const drawn = shuffleInPlace(ranked.slice(pot, pot + count), random);
    for (const [i, code] of drawn.entries()) groups[i]!.push(code);
  }
  return groups;
}

function playGroup(played: Played, codes: readonly string[], stage: `g${number}`): GroupRow[] {
  const rows = codes.map((code): GroupRow => ({ code, pts: 0, gd: 0, gf: 0 }));
  rows.forEach((a, i) => {
    for (const b of rows.slice(i + 1)) {
      const { g } = playGame(played, stage, a.code, b.code);
      addGame(a, g[0], g[1]);
      addGame(b, g[1], g[0]);
    }
  });
  const { nations } = played.rankings;
  // Elo is read after the group's games and settles only what points, goal difference and goals
  // leave level.
  return rows.sort((a, b) => compareRows(a, b) || nations[b.code]!.elo - nations[a.code]!.elo);
}

function addGame(row: GroupRow, scored: number, conceded: number): void {
  row.pts += scored > conceded ? 3 : scored === conceded ? 1 : 0;
  row.gd += scored - conceded;
  row.gf += scored;
}

const compareRows = (a: GroupRow, b: GroupRow): number => b.pts - a.pts || b.gd - a.gd || b.gf - a.gf;

/** The winners of the groups first, then the seconds and so on: as many as make a whole bracket. */
function seedTeams(groups: readonly GroupRow[][], knockout: number): string[] {
  const deepest = Math.max(...groups.map((rows) => rows.length));
  // Sorted place by place, so no second stands above a winner. With six groups and 16 places, six
  // winners, six seconds and the four best thirds go on. Groups without a team in that place add
  // nothing.
  const seeds = Array.from({ length: deepest }, (_, place) =>
    groups.flatMap((rows) => rows[place] ?? []).sort(compareRows),
  ).flat();
  let size = knockout;
  // Halving keeps the bracket a power of two: six teams for eight places leave four.
  while (size > seeds.length) size /= 2;
  return seeds.slice(0, size).map(codeOf);
}

/** The best against the last, so that the strongest meet late. */
function playKnockout(played: Played, seeds: readonly string[]): [champion: string, runnerUp: string] {
  let teams = seeds;
  for (;;) {
    const stage = stageOf(teams.length);
    const half = teams.length / 2;
    // With eight teams, 1 meets 8, 2 meets 7, 3 meets 6 and 4 meets 5. Winners keep the order of
    // the better half, so 1 and 2 can only meet in the final.
    const games = teams.slice(0, half).map((code, i) => playGame(played, stage, code, teams.at(-1 - i)!));
    teams = games.map(winnerOf);
    if (half === 1) return [teams[0]!, loserOf(games[0]!)];
  }
}

const stageOf = (teams: number): KnockoutStage =>
  teams === 2 ? "f" : teams === 4 ? "sf" : teams === 8 ? "qf" : teams === 16 ? "ko16" : "ko32";

/**
 * Without a shoot-out the goals count. A level game would go to b, so ask only about decided
 * games.
 */
export function winnerOf({ a, b, g, p = g }: TournamentGame): string {
  return p[0] > p[1] ? a : b;
}

const loserOf = (game: TournamentGame): string => (winnerOf(game) === game.a ? game.b : game.a);

/** A shoot-out decides. */
export function resultOf({ a, b, g, p = g }: TournamentGame): NationResult {
  return [a, b, p[0] > p[1] ? 1 : p[0] === p[1] ? 0.5 : 0];
}

function playGame(played: Played, s: TournamentGame["s"], a: string, b: string): TournamentGame {
  const { rankings, random, games } = played;
  const isKnockout = !s.startsWith("g");
  const g = simulateNationScore(rankings, a, b, random);
  const isOpen = isKnockout && g[0] === g[1];
  const game = { s, a, b, g, ...(isOpen && { p: shootOut(rankings, a, b, random) }) };
  // Score and shoot-out are drawn first, from the ratings as they were before this match. A
  // shoot-out counts as a full win.
  applyNationResult(rankings, ...resultOf(game), isKnockout ? 60 : 50, 60);
  creditPlayers(played, a, g[0]);
  creditPlayers(played, b, g[1]);
  games.push(game);
  return game;
}

/** On neutral ground. */
export function simulateNationScore(
  { nations }: Pick<Rankings, "nations">,
  a: string,
  b: string,
  random: SeededRandom,
): Score {
  const lean = (0.42 * (nations[a]!.elo - nations[b]!.elo)) / 400;
  // Equal teams expect 1.25 goals each. A lead of 400 Elo points gives a lean of 0.42, so about
  // 3.29 against 0.48; the limits of 0.25 and 4 hold back wider gaps.
  const rates = [1.25 * pow(10, lean), 1.25 * pow(10, -lean)];
  const [ours, theirs] = rates.map((rate) => drawGoals(Math.min(4, Math.max(0.25, rate)), random));
  return [ours!, theirs!];
}

const mostGoals = 9;

/** A Poisson count from a single draw. */
function drawGoals(rate: number, random: SeededRandom): number {
  let left = random.next();
  let chance = exp(-rate);
  let goals = 0;
  // Takes off the chance of 0, 1, 2 and more goals until the draw is used up. At a rate of 1.25, a
  // draw of 0.5 passes 0.287 for no goal, and the 0.213 left is below 0.358, so one goal is
  // scored. The limit ends the loop in the far tail.
  while (goals < mostGoals && left >= chance) {
    left -= chance;
    goals++;
    chance *= rate / goals;
  }
  return goals;
}

function shootOut({ nations }: Rankings, a: string, b: string, random: SeededRandom): Score {
  // A share of 0.5 gives even odds, and even a share of 1 gives no more than 0.6.
  const isOurs = random.next() < 0.4 + 0.2 * expectedShare(nations[a]!.elo - nations[b]!.elo, 400);
  const lead = 1 + Math.floor(random.next() * 3);
  const won = lead === 3 ? 4 : 5;
  return isOurs ? [won, 5 - lead] : [5 - lead, won];
}

/** For a place in the eleven that a small country cannot fill with players whom the game knows. */
const strangerWeight = 0.09;

function creditPlayers({ squads, random, apps }: Played, code: string, goals: number): void {
  const squad = squads.get(code)!;
  // The first eleven always play, the next seven about every other game, the others not at all.
  const fielded = squad.filter((_, i) => i < 11 || (i < 18 && random.next() < 0.5));
  for (const { id } of fielded) (apps[id] ??= [0, 0])[0]++;
  const weights = fielded.map(({ role }) => (role === "GK" ? 0 : goalWeight(role) + 0.01));
  const strangers = strangerWeight * Math.max(0, 11 - fielded.length);
  const total = weights.reduce((sum, weight) => sum + weight, strangers);
  for (let goal = 0; goal < goals; goal++) {
    // Strangers own the first stretch of the range, so a value below zero is their goal and nobody
    // is credited. With three players fielded they hold 8 * 0.09 = 0.72. What remains runs down
    // the weights until it turns negative; a goalkeeper's 0 can never cause that.
    let left = random.next() * total - strangers;
    if (left < 0) continue;
    const scorer = fielded.find((_, i) => (left -= weights[i]!) < 0);
    if (scorer) apps[scorer.id]![1]++;
  }
}

function bestScorer(apps: Played["apps"]): TournamentResult["boot"] {
  let best: TournamentResult["boot"];
  // in the order of their ids
  for (const [id, [, goals]] of Object.entries(apps)) {
    // Only more goals replace the leader, so on a tie the lowest id stays. Without a goal there is
    // no best scorer.
    if (goals > (best?.[1] ?? 0)) best = [Number(id), goals];
  }
  return best;
}
