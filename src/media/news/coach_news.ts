import { type Career, isUnemployed } from "../../career/career.ts";
import { getLeaguePosition, getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { findGroupOfClub, getMyLeagueClubs, getMyLeagueResults } from "../../career/pyramid/tiers.ts";
import type { HotSeat } from "../../club/manager/coach_changes.ts";
import type { CoachNewsEntry } from "../../club/manager/records.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { addNewsItem, hasRecentNews, newsOfSeason } from "./items.ts";
import { topFourClubs } from "./scopes.ts";
import { resultStreaks } from "./table_news.ts";

const bigClubs = ({ league, lower }: Career): ReadonlySet<ClubId> => topFourClubs([...league, ...lower]);

/**
 * Who went and who came, a story a club; what has been told, this season or at the end of the last, is left out. A place
 * is named in our league only: readers would look for it in that table.
 */
export function postCoachNews(career: Career, round: Week, entries: readonly CoachNewsEntry[]): void {
  const big = bigClubs(career);
  const stories = (career.news ?? []).filter(({ k }) => k === "coach");
  const isTold = ({ club, out, in: next }: CoachNewsEntry): boolean =>
    stories.some(({ clubs, who }) => clubs[0] === club && (out ? who?.[0] === out : who?.[1] === next));
  const fresh = entries.filter((entry) => !isTold(entry));
  const ours = getMyLeagueClubs(career);
  fresh.forEach((entry, i) => {
    const { club, out, why, pos } = entry;
    const isBig = big.has(club);
    const change = { k: "coach" as const, scope: "league" as const, clubs: [club], w: why };
    if (out !== undefined) {
      const n = pos && ours.includes(club) ? [pos] : [];
      const next = fresh.slice(i).find((other) => other.club === club && other.in !== undefined)?.in ?? "";
      addNewsItem(career, round, { ...change, hot: isBig ? 3 : 2, n, who: [out, next] });
    } else if (!fresh.slice(0, i).some((other) => other.club === club && other.out !== undefined)) {
      addNewsItem(career, round, { ...change, hot: isBig ? 2 : 1, who: ["", entry.in ?? ""] });
    }
  });
}

/** The manager himself has lost his job, or given it up. A successor found in the same week stands in the same story. */
export function postOwnExit(career: Career, round: Week, successor = ""): void {
  const { club, manager, quit, expired } = career;
  if (!isUnemployed(career)) return;
  const told = newsOfSeason(career, "coach").find(
    ({ clubs, who }) => clubs[0] === club && who?.[0] === manager,
  );
  if (told) {
    if (successor && told.round === round) told.who = [manager, successor];
    return;
  }
  const place = getMyLeagueResults(career).length > 0 && getLeaguePosition(career);
  addNewsItem(career, round, {
    k: "coach",
    scope: "mine",
    hot: 3,
    clubs: [club],
    ...(place && { n: [place] }),
    w: quit || expired ? "left" : "sacked",
    who: [manager, successor],
  });
}

/** The manager has a new club; `from` is the one that he has left for it. */
export function postOwnArrival(career: Career, round: Week, from?: ClubId): void {
  const { club, manager, world, season, coachNews = [] } = career;
  if (from !== undefined) {
    const who = [manager, world.coaches[from]?.name ?? ""];
    addNewsItem(career, round, { k: "coach", scope: "league", hot: 2, clubs: [from], w: "left", who });
  }
  const isPredecessor = (entry: CoachNewsEntry): boolean =>
    entry.club === club && entry.season === season && entry.round === round && entry.out !== undefined;
  const who = [coachNews.filter(isPredecessor).at(-1)?.out ?? "", manager];
  addNewsItem(career, round, { k: "coach", scope: "mine", hot: 3, clubs: [club], w: "appointed", who });
}

/** Nobody speaks of another man on the day of a win. */
const hasJustWon = (career: Career, club: ClubId): boolean =>
  resultStreaks(findGroupOfClub(career, club)?.results ?? [], club).wins > 0;

const leastChance = 0.05;
const weeksBetween = 5;

/** The coach who may be the next to go, while there are games left to save him. */
export function postHotSeatNews(career: Career, round: Week, hotSeats: readonly HotSeat[]): void {
  const { coaches } = career.world;
  const seat = [...hotSeats]
    .sort((a, b) => b.p - a.p)
    .find(
      ({ club, p }) =>
        p >= leastChance &&
        coaches[club] !== undefined &&
        !coaches[club].interim &&
        !hasJustWon(career, club) &&
        !hasRecentNews(career, "hotseat", club, round, weeksBetween),
    );
  if (!seat) return;
  const { club, p } = seat;
  addNewsItem(career, round, {
    k: "hotseat",
    scope: "league",
    hot: p >= 0.08 ? 2 : 1,
    clubs: [club],
    n: [getMyLeagueTable(career).findIndex((row) => row.club === club) + 1],
    who: [coaches[club]!.name],
  });
}
