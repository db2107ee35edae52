import { clamp } from "../../model/clamp.ts";
import type { ByPlayer, PlayerId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import { newPlayerStatus } from "../../world_data/people/player_status.ts";
import type { PlayerStatus } from "../../world_data/people/records.ts";
import { conditionAfterMatch, toFourDecimals } from "./condition.ts";
import { drawInjury, type FitnessInfo } from "./injuries.ts";
import type { PlayerMatchLine } from "./match_lines.ts";
import { focusRecovery } from "./training.ts";

/** Why a player will be missing: an injury, his second yellow card, a straight red one, or one yellow too many. */
export interface Absence {
  id: PlayerId;
  why: "injury" | "second" | "straight" | "yellows";
  /** that he misses */
  games: number;
  /** as it is stored */
  injury?: string;
  comp: "league" | CupKind;
}

/** Europe and the other continents count their bans together. */
export type CupKind = "cup" | "europe" | "continent";

/** How the manager's work changes what football does to his own players. */
export interface InjuryModifiers {
  mine(id: PlayerId): boolean;
  /** factor on the risk */
  injury: number;
  /** share of the morale that is left after a week */
  keep(morale: number): number;
  /** of a new injury */
  weeks(usual: number): number;
}

/** 1, 0 or -1, by how each player's club fared. */
type Outcomes = ReadonlyMap<PlayerId, number>;
type FitnessOf = (id: PlayerId) => FitnessInfo | undefined;

const usualRecovery = (): number => focusRecovery.dengeli;
const usualMoraleKept = 0.85;
export const yellowsForBan = 4;
const formLength = 5;

/**
 * What a league's round, and the week around it, do to all its players. Bans and injuries last for games: those of
 * whoever is idle, as his league has no round, wait.
 */
export function applyLeagueMatchAftermath(
  statuses: ByPlayer<PlayerStatus>,
  lines: readonly PlayerMatchLine[],
  outcomes: Outcomes,
  fitnessOf: FitnessOf,
  random: SeededRandom,
  recoveryOf: (id: PlayerId) => number = usualRecovery,
  care?: InjuryModifiers,
  idle: ReadonlySet<PlayerId> = new Set(),
): Absence[] {
  const newBans = new Map<PlayerStatus, number>();
  const newlyInjured = new Set<PlayerStatus>();
  const absences: Absence[] = [];
  for (const line of lines) {
    const { id, rating } = line;
    const status = (statuses[id] ??= newPlayerStatus());
    const fitness = fitnessOf(id);
    if (line.mins > 0) play(status, line, fitness);
    countForSeason(status, line);
    const ban = leagueBan(status, line, random);
    if (ban) {
      newBans.set(status, ban.games);
      absences.push({ id, ...ban, comp: "league" });
    }
    const injury = sufferInjury(status, line, fitness, random, care);
    if (injury) {
      newlyInjured.add(status);
      absences.push({ id, ...injury, comp: "league" });
    }
    status.morale += 0.12 * (outcomes.get(id) ?? 0) + (rating >= 7.5 ? 0.08 : rating <= 5.8 ? -0.06 : 0);
  }

  for (const key in statuses) {
    const id = Number(key);
    const status = statuses[key]!;
    recover(status, recoveryOf(id));
    if (!idle.has(id)) {
      if (status.ban > 0) status.ban--;
      if (status.leave) delete status.leave;
      if (newBans.size) status.ban += newBans.get(status) ?? 0;
      if (status.inj && !newlyInjured.has(status)) healForAWeek(status);
    }
    const kept = care?.mine(id) ? care.keep(status.morale) : usualMoraleKept;
    status.morale = toFourDecimals(clamp(status.morale * kept, -1, 1));
  }
  return absences;
}

/** What a cup match does to its two squads. */
export function applyCupMatchAftermath(
  statuses: ByPlayer<PlayerStatus>,
  lines: readonly PlayerMatchLine[],
  squadIds: readonly PlayerId[],
  outcomes: Outcomes,
  fitnessOf: FitnessOf,
  random: SeededRandom,
  recoveryOf: (id: PlayerId) => number = usualRecovery,
  comp: CupKind = "cup",
  care?: InjuryModifiers,
  isSummer = false,
): Absence[] {
  const counter = comp === "cup" ? "cupBan" : "euroBan";
  const played = new Set(lines.flatMap(({ id, mins }) => (mins > 0 ? [id] : [])));
  for (const id of squadIds) {
    const status = statuses[id];
    const left = status?.[counter] ?? 0;
    if (left > 0 && !played.has(id)) status![counter] = left - 1;
  }

  const absences: Absence[] = [];
  for (const line of lines) {
    const { id, rating } = line;
    const status = (statuses[id] ??= newPlayerStatus());
    const fitness = fitnessOf(id);
    if (line.mins > 0) {
      play(status, line, fitness);
      const { apps, goals } = status.cups ?? { apps: 0, goals: 0 };
      status.cups = { apps: apps + 1, goals: goals + line.goals };
    }
    if (line.red) {
      const why = line.yellow > 1 ? "second" : "straight";
      const games = why === "second" || random.next() < 0.7 ? 1 : 2;
      status[counter] = (status[counter] ?? 0) + games;
      absences.push({ id, why, games, comp });
    }
    const injury = sufferInjury(status, line, fitness, random, care);
    if (injury) absences.push({ id, ...injury, comp });
    const mood = 0.1 * (outcomes.get(id) ?? 0) + (rating >= 7.5 ? 0.06 : rating <= 5.8 ? -0.05 : 0);
    status.morale = toFourDecimals(clamp(status.morale + mood, -1, 1));
  }
  // before the league begins a week lies between two games, and no league round after which they rest
  for (const id of isSummer ? squadIds : played) {
    const status = statuses[id];
    if (status) recover(status, isSummer ? recoveryOf(id) : recoveryOf(id) / 2);
  }
  return absences;
}

function play(status: PlayerStatus, { mins, rating, cond }: PlayerMatchLine, fitness?: FitnessInfo): void {
  status.form.unshift(rating);
  status.form.splice(formLength);
  status.cond = conditionAfterMatch(cond, mins, fitness?.stamina ?? 12);
}

/** The season's figures are those of the league alone. */
function countForSeason(status: PlayerStatus, line: PlayerMatchLine): void {
  if (line.mins > 0) {
    status.apps++;
    status.mins += line.mins;
    status.rsum = Math.round((status.rsum + line.rating) * 10) / 10;
  }
  status.goals += line.goals;
  status.assists += line.assists;
  status.ycards += line.yellow;
  if (line.red) status.reds++;
}

/** The yellow cards of a match that ended in a red one count no further. */
function leagueBan(
  status: PlayerStatus,
  { red, yellow }: PlayerMatchLine,
  random: SeededRandom,
): Pick<Absence, "why" | "games"> | undefined {
  if (red) {
    if (yellow > 1) return { why: "second", games: 1 };
    return { why: "straight", games: random.next() < 0.6 ? 1 : random.next() < 0.75 ? 2 : 3 };
  }
  status.yellows += yellow;
  if (status.yellows < yellowsForBan) return undefined;
  status.yellows -= yellowsForBan;
  return { why: "yellows", games: 1 };
}

function sufferInjury(
  status: PlayerStatus,
  line: Pick<PlayerMatchLine, "id" | "mins" | "cond"> & { hurt?: boolean | undefined },
  fitness: FitnessInfo | undefined,
  random: SeededRandom,
  care?: InjuryModifiers,
): Pick<Absence, "why" | "games" | "injury"> | undefined {
  const { id, mins, hurt } = line;
  if (status.inj || (mins <= 0 && !hurt)) return undefined;
  if (!hurt) {
    const risk = injuryRisk(line, fitness?.age) * (care?.mine(id) ? care.injury : 1);
    // who was seen to stay unhurt may still feel something on the next day
    if (random.next() >= risk * (hurt === false ? 0.35 : 1)) return undefined;
  }
  status.inj = drawInjury(random);
  if (care?.mine(id)) status.inj.weeks = care.weeks(status.inj.weeks);
  return { why: "injury", games: status.inj.weeks, injury: status.inj.name };
}

function injuryRisk({ mins, cond }: Pick<PlayerMatchLine, "mins" | "cond">, age = 25): number {
  return 0.028 * (mins / 90) * (1 + 1.5 * (1 - cond)) * (age >= 31 ? 1.25 : 1);
}

function recover(status: PlayerStatus, share: number): void {
  status.cond = toFourDecimals(status.cond + (1 - status.cond) * share);
}

function healForAWeek(status: PlayerStatus): void {
  if (!status.inj || --status.inj.weeks > 0) return;
  // deleting a field would make the record slow for good
  status.inj = undefined;
  status.cond = Math.min(0.85, status.cond);
}
