/*
 * Keeps the club's staff of scouts: it creates them, offers others for hire, gives them work and
 * tidies up at the turn of the season. All of it lives in `career.scouting`, which ensureScouting
 * fills; until then the other functions find nobody or do nothing. New scouts are drawn from a
 * random source seeded by season, club and purpose, and their ids come from one counter in the
 * state. A hired scout moves from the pool to the staff under the id he had.
 */
import { type Career, getSeasonSeed } from "../../career/career.ts";
import { getNextEventDay } from "../../career/next_game.ts";
import { getRoundDay } from "../../career/pyramid/dates.ts";
import { getCareerCountry, getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { randomPersonName } from "../../club/person_name.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import { findClub } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import type { Scout, ScoutBrief, ScoutingState, ScoutJob } from "../records.ts";
import { topRankedCountries } from "./country_knowledge.ts";
import { scoutTasteIds } from "./judgement.ts";

/**
 * A club that is not found counts as level 11, which gives three slots.
 */
const levelOf = (club: ClubId): number => findClub(club)?.level ?? 11;

const scoutSlotsForLevel = (level: number): number =>
  level >= 15 ? 5 : level >= 13 ? 4 : level >= 11 ? 3 : 2;

/** The scouts whom a manager finds at his club. */
export function ensureScouting(career: Career): void {
  // An existing network is kept as it is, so calling this again is harmless to scouts and reports.
  career.scouting ??= createScoutingState(career);
}

function createScoutingState(career: Career): ScoutingState {
  const level = levelOf(career.club);
  const home = getCareerCountry(career);
  const random = clubRandom(career, "gozlemci");
  const state: ScoutingState = {
    scouts: [],
    know: {},
    reports: [],
    brief: { line: "", age: 0, fee: 0 },
    slots: scoutSlotsForLevel(level),
    pool: [],
    nextId: 1,
  };
  // Home is taken out because it has a job of its own below; a great country would otherwise be
  // covered twice.
  const abroad = topRankedCountries(career).filter((country) => country !== home);
  // The order is a ranking, as the list is cut to the number of slots. With three slots the club
  // watches home, the young, and the first great country abroad.
  const jobs: ScoutJob[] = [
    { kind: "country", country: home },
    { kind: "youth" },
    ...abroad.map((country) => ({ kind: "country" as const, country })),
  ];
  for (const job of jobs.slice(0, state.slots)) {
    // At level 12 the base is 11.3. Staff and pool draw from the same random source, so another
    // draw in between changes all scouts after it.
    state.scouts.push({ ...createScout(career, state, 3.5 + 0.65 * level, random), job });
  }
  state.pool = newScoutPool(career, state, random);
  return state;
}

/**
 * The same season seed, purpose and club give the same sequence again. The shift turns the result
 * of the xor into an unsigned number.
 */
const clubRandom = (career: Career, what: string): SeededRandom =>
  new SeededRandom((getSeasonSeed(career) ^ hashString(`${what}:${career.club}`)) >>> 0);

/** `base` is about how good he is. */
function createScout(career: Career, state: ScoutingState, base: number, random: SeededRandom): Scout {
  const { season } = career;
  // Rolled anew at each call: a scout can be good at ability and poor at potential. Both stay from
  // 3 to 20.
  const skill = (): number => clamp(Math.round(base + 2.6 * random.gauss()), 3, 20);
  // The fields draw from `random` in the order in which they stand, so moving one changes who
  // comes out. His age is from 30 to 62.
  return {
    id: state.nextId++,
    ...randomPersonName(career, random),
    born: season - Math.round(30 + 32 * random.next()),
    ca: skill(),
    pa: skill(),
    taste: random.pick(scoutTasteIds)!,
    prog: 0.6 * random.next(),
    joined: season,
  };
}

const poolSize = 6;

/** The later, the better. */
function newScoutPool(career: Career, state: ScoutingState, random: SeededRandom): Scout[] {
  // The base starts between 6 and 8 for the first and lies between 17 and 19 for the sixth.
  return Array.from({ length: poolSize }, (_, i) =>
    createScout(career, state, 6 + 2.2 * i + 2 * random.next(), random),
  );
}

/** With the new season. The network grows with the club and never shrinks. */
export function rolloverScouting(career: Career): void {
  const { scouting, season, club } = career;
  if (!scouting) return;
  pruneScoutReports(scouting, season);
  // The larger number wins, so a manager who moves to a smaller club or sees his own decline keeps
  // his slots.
  scouting.slots = Math.max(scouting.slots, scoutSlotsForLevel(levelOf(club)));
  // Those not hired are gone. The counter of ids runs on, so newcomers can't share an id with the
  // staff.
  scouting.pool = newScoutPool(career, scouting, clubRandom(career, "gozlemci-havuz"));
}

/** Of what is two seasons old, only filed and proven reports stay, with their first words. */
function pruneScoutReports(state: ScoutingState, season: number): void {
  // In season 2030 the reports of 2029 stay unasked, while those of 2028 must be kept or proven.
  state.reports = state.reports.filter(
    (report) => season - report.season < 2 || report.keep || report.proven,
  );
  // Cuts the list of notes in place after the first entry.
  for (const report of state.reports) if (season - report.season >= 2) report.notes.splice(1);
}

/** Of the manager, 5 to 90: good scouts don't work for just anyone. */
export const getScoutRepRequired = ({ ca, pa }: Scout): number =>
  Math.round(clamp(20 + 5 * ((ca + pa) / 2 - 10), 5, 90));

/** Gives the reason when he does not come. */
export function hireScout(career: Career, id: number): DualTextMarker | undefined {
  const { scouting, rep, season } = career;
  const scout = scouting?.pool.find((other) => other.id === id);
  if (!scouting || !scout) {
    return dualText("Bu gözlemci artık boşta değil.", "This scout is no longer available.");
  }
  if (scouting.scouts.length >= scouting.slots) {
    return dualText(
      "Ağda yer yok: önce bir gözlemciyle yollarını ayır.",
      "The network is full: let a scout go first.",
    );
  }
  // Skills of 14 and 16 average 15 and ask for a reputation of 45.
  if (rep < getScoutRepRequired(scout)) {
    return dualWith(
      "{name} kulübümüze gelmek istemiyor: itibarın yetmiyor.",
      "{name} doesn't want to join us: your reputation isn't high enough.",
      { name: scout.name },
    );
  }
  scouting.pool = scouting.pool.filter((other) => other !== scout);
  // A copy with a fresh start: progress made in the pool does not count. He has no job until
  // setScoutJob gives him one.
  scouting.scouts.push({ ...scout, joined: season, prog: 0 });
  return undefined;
}

type WithScouts = Pick<Career, "scouting">;

export const findScout = ({ scouting }: WithScouts, id: number): Scout | undefined =>
  scouting?.scouts.find((scout) => scout.id === id);

/** His reports stay. */
export function dismissScout({ scouting }: WithScouts, id: number): void {
  if (scouting) scouting.scouts = scouting.scouts.filter((scout) => scout.id !== id);
}

export function setScoutJob(career: WithScouts, id: number, job?: ScoutJob): void {
  const scout = findScout(career, id);
  if (!scout) return;
  // Without a job the key is removed; assignScoutWatch then prefers him. A watch he is on is not
  // touched.
  if (job) scout.job = job;
  else delete scout.job;
}

export function setScoutBrief({ scouting }: WithScouts, change: Partial<ScoutBrief>): void {
  if (scouting) Object.assign(scouting.brief, change);
}

/** Sends somebody to watch him, first of all one without a job. Nobody when all are watching others. */
export function assignScoutWatch(
  { scouting, season, round }: Pick<Career, "scouting" | "season" | "round">,
  player: PlayerId,
): Scout | undefined {
  const scouts = scouting?.scouts ?? [];
  // Asking twice for the same player returns the man already on him, and his starting week stays.
  const watching = scouts.find(({ watch }) => watch?.player === player);
  if (watching) return watching;
  // Idle scouts come first, and among equals the one with the higher sum of skills. The filter has
  // made a new array, so sorting leaves the order of the staff alone.
  const [best] = scouts
    .filter(({ watch }) => !watch)
    .sort((a, b) => Number(!!a.job) - Number(!!b.job) || b.ca + b.pa - (a.ca + a.pa));
  // Season and round in one number: round 7 of 2030 is 203007. His job stays with him during the
  // watch.
  if (best) best.watch = { player, since: season * 100 + round };
  return best;
}

/** League weeks that he is away, beside the one in which he leaves. */
export const weeksOfWatching = 2;

/** Until his report comes: league weeks can be days or a whole winter apart. */
export function weeksToReport(career: Career, { since }: NonNullable<Scout["watch"]>): number {
  const { season, round } = career;
  // A watch begun last season is due in the current round. Otherwise it is due two rounds after
  // the start: begun in round 7 and asked in round 8, it ends in round 9. It is never placed in a
  // round already past.
  const last = since < season * 100 ? round : Math.max(round, (since % 100) + weeksOfWatching);
  // When the due round lies beyond the end of the league, the first round of next season counts,
  // with the whole break in between.
  const day =
    last <= getLeagueRounds(career)
      ? getRoundDay(career, last)
      : getRoundDay({ ...career, season: season + 1 }, 1);
  // Days become whole weeks, and at least one is shown even when the report is due at once.
  return Math.max(1, Math.round((day - getNextEventDay(career)) / 7));
}
