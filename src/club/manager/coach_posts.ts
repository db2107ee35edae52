import { type Career, getSeasonSeed } from "../../career/career.ts";
import { getRoundDay } from "../../career/pyramid/dates.ts";
import { getMyLeagueClubs } from "../../career/pyramid/tiers.ts";
import { yearOfDay } from "../../competitions/calendar/days.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import {
  coachReputation,
  pickReplacementCoach,
  topCoachesByReputation,
} from "../../world_data/people/coach_standing.ts";
import { generateCoach, replaceClubCoach } from "../../world_data/people/coaches.ts";
import { yearSpan } from "../../world_data/people/past_careers.ts";
import type { CoachRecord, PastStint } from "../../world_data/people/records.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import type { CoachNewsEntry } from "./records.ts";
import { clampReputation } from "./reputation.ts";

/* Who leads the other clubs' teams. */

const longestCoachNews = 80;

/** Summers in a deep pyramid bring more: what concerns the manager's league is kept the longest. */
function logCoachChange(career: Career, entry: CoachNewsEntry): void {
  const entries = [...(career.coachNews ?? []), entry];
  if (entries.length > longestCoachNews) {
    const rivals = getMyLeagueClubs(career);
    const least = entries.findIndex(({ club }) => !rivals.includes(club));
    entries.splice(Math.max(0, least), 1);
  }
  career.coachNews = entries;
}

/** A free coach whom the club can get, or somebody new. Week 0 is the summer. */
export function appointCoach(career: Career, club: ClubId, week: Week, random: SeededRandom): CoachRecord {
  const { world, season, coachNews = [] } = career;
  const reputation = clubReputation(club);
  // whoever has lost his job this very week isn't presented elsewhere on the same day
  const gone = new Set(
    coachNews.flatMap((entry) => {
      const isToday = entry.season === season && entry.round === week;
      return isToday || (entry.club === club && entry.season >= season - 1) ? entry.out : [];
    }),
  );
  const candidates = world.freeCoaches.filter(({ name }) => !gone.has(name));
  const found = pickReplacementCoach(candidates, reputation, random.next());
  if (found) world.freeCoaches = world.freeCoaches.filter((coach) => coach !== found);
  const coach = found ? beginStint(career, found, club, week) : newCoach(career, club, week, random);
  world.coaches[club] = { ...coach, since: season, at: week };
  logCoachChange(career, { round: week, season, club, in: coach.name, why: "appointed" });
  return world.coaches[club];
}

/** Where few names are common he might else be called as the one who has just gone. */
const mostNamesakes = 20;

function newCoach(career: Career, club: ClubId, week: Week, random: SeededRandom): CoachRecord {
  const { world, season, coachNews = [] } = career;
  const players = Object.values(world.clubs).flatMap((squad) => squad.players);
  const known = new Set(
    [...Object.values(world.coaches), ...world.freeCoaches, ...players].map(({ name }) => name),
  );
  const variant = 101 + coachNews.length + Math.floor(1000 * random.next());
  const rep = clampReputation(clubReputation(club) - 4 + 8 * random.next());
  const candidates = Array.from({ length: mostNamesakes }, (_, i) => variant + 1100 * i);
  const make = (which: number): CoachRecord => generateCoach(findClub(club)!, season, which, world);
  const coach = make(candidates.find((which) => !known.has(make(which).name)) ?? variant);
  // the years since the career began have been told otherwise
  const first = Math.min(season, ...career.archive.done);
  const others = [...Object.values(world.coaches), ...world.freeCoaches].flatMap(
    (other) => other.career ?? [],
  );
  const isTold = ({ y, c }: PastStint): boolean =>
    others.some(
      (row) => row.c === c && row.y.slice(0, 4) < y.slice(5) && y.slice(0, 4) < (row.y.slice(5) || "9"),
    );
  const past = coach.career!.slice(0, -1).filter((row) => Number(row.y.slice(5)) <= first && !isTold(row));
  return { ...beginStint(career, { ...coach, career: past }, club, week), rep };
}

/** Who led a club abroad when the manager was last in its country. */
export function lastKnownCoach({ swaps = [] }: Pick<Career, "swaps">, club: ClubId): CoachRecord | undefined {
  return swaps.flatMap(({ coaches }) => coaches?.[club] ?? []).at(-1);
}

/** He goes, with what is left of his name, to where other clubs can find him. Nobody follows him yet. */
export function releaseCoach(
  career: Career,
  club: ClubId,
  week: Week,
  why: "sacked" | "left",
  pos?: number,
): void {
  const { world, season } = career;
  const coach = world.coaches[club]!;
  const reputation = coachReputation(coach, clubReputation(club));
  const rep = Math.max(5, reputation - (why === "sacked" ? 5 : 0));
  poolCoaches(career, [{ ...endStint(career, coach, week), rep }]);
  delete world.coaches[club];
  logCoachChange(career, { round: week, season, club, out: coach.name, why, ...(pos && { pos }) });
}

/** Whoever has led the team so far looks for another. */
export function makeWayForManager(career: Career, club: ClubId, week: Week): void {
  const { world } = career;
  const coach = world.coaches[club];
  if (coach) world.coaches[club] = endStint(career, coach, week);
  replaceClubCoach(world, undefined, club);
}

export function poolCoaches({ world }: Pick<Career, "world">, coaches: readonly CoachRecord[]): void {
  world.freeCoaches = topCoachesByReputation([...world.freeCoaches, ...coaches]);
}

/** The assistant, until the club has its new coach. */
export function installInterim({ world, season }: Career, club: ClubId, week: Week): void {
  const assistant = generateCoach(findClub(club)!, season, 7 + week, world);
  // he has led no team before
  const career = assistant.career!.slice(-1);
  world.coaches[club] = { ...assistant, career, interim: true, since: season, at: week };
}

export function replaceInterim(career: Career, club: ClubId, week: Week, random: SeededRandom): void {
  if (career.world.coaches[club]?.interim) appointCoach(career, club, week, random);
}

/** One generator for each occasion. */
export function coachRandom(career: Career, salt: number): SeededRandom {
  return new SeededRandom((getSeasonSeed(career) ^ salt) >>> 0);
}

/* What he has behind him; the last row is open while he has a club. */

function beginStint(career: Career, coach: CoachRecord, club: ClubId, week: Week): CoachRecord {
  const row = { y: yearSpan(yearOf(career, week)), c: findClub(club)!.name };
  return { ...coach, career: [...(coach.career ?? []), row] };
}

function endStint(career: Career, { since: _, at: __, ...coach }: CoachRecord, week: Week): CoachRecord {
  const rows = coach.career ?? [];
  const last = rows.at(-1);
  if (!last?.y.endsWith("–")) return coach;
  const from = last.y.slice(0, -1);
  const to = yearOf(career, week);
  const row = { ...last, y: from === String(to) ? from : yearSpan(Number(from), to) };
  return { ...coach, career: [...rows.slice(0, -1), row] };
}

const yearOf = (career: Career, week: Week): number => yearOfDay(getRoundDay(career, week));
