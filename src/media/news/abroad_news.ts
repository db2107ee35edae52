/*
 * Turns the top leagues of followed foreign countries into two kinds of story: who leads while the
 * title is open, and who has won once the rounds are used up. Both posting functions take their
 * rows from `listFollowedLeagues` and compare them with this season's earlier items, matched by
 * the country in `w`. The news list is thus the only memory of what has been told.
 */
import type { Career } from "../../career/career.ts";
import type { StandingsRow } from "../../competitions/records.ts";
import type { CountryId, Week } from "../../model/ids.ts";
import { foreignLeagueTable } from "../../world_data/foreign_leagues/league_table.ts";
import { foreignLeagueRoundCount } from "../../world_data/foreign_leagues/schedule.ts";
import { followedCountries } from "./following.ts";
import { addNewsItem, newsOfSeason } from "./items.ts";

interface FollowedLeague {
  country: CountryId;
  first: StandingsRow;
  second: StandingsRow;
  /** rounds */
  played: number;
  isOver: boolean;
  /** nobody can catch the leaders any more */
  isDecided: boolean;
}

function listFollowedLeagues(career: Career): FollowedLeague[] {
  const followed = followedCountries(career);
  return (career.abroad?.countries ?? []).flatMap(({ id, leagues }) => {
    const top = leagues.find(({ tier }) => tier === 1);
    if (!top || !followed.includes(id)) return [];
    const [first, second] = foreignLeagueTable(top);
    const { played } = top;
    if (!first || !second) return [];
    const left = foreignLeagueRoundCount(top) - played;
    // Strictly more than three points for each round left: with two to play, a lead of 7 decides
    // it, but with 6 the second can still draw level.
    const isDecided = first.pts - second.pts > 3 * left;
    return [{ country: id, first, second, played, isOver: left <= 0, isDecided }];
  });
}

const weeksBetween = 4;
/**
 * Has to stay a multiple of `weeksBetween`, because other rounds return before the reminder is
 * looked at; 10 would remind only every 20 rounds.
 */
const weeksOfReminder = 12;
const leastRounds = 3;

/** Who leads the leagues that the reader follows: when it is somebody else, and now and then. */
export function postAbroadNews(career: Career, round: Week): void {
  if (round % weeksBetween !== 0) return;
  for (const { country, first, second, played, isOver, isDecided } of listFollowedLeagues(career)) {
    const last = newsOfSeason(career, "abroad")
      .filter(({ w }) => w === country)
      .at(-1);
    // Compares with the leader last reported, not last week's. A change in round 5 is told in
    // round 8, and one undone by then is never told.
    const isNews = !last || last.clubs[0] !== first.club || round % weeksOfReminder === 0;
    if (played < leastRounds || isOver || isDecided || !isNews) continue;
    addNewsItem(career, round, {
      k: "abroad",
      scope: "world",
      hot: 1,
      clubs: [first.club, second.club],
      n: [first.pts, second.pts, played],
      w: country,
    });
  }
}

/** Each league's as soon as it has ended, whenever in the manager's season that is. */
export function postForeignChampions(career: Career, round: Week): void {
  const told = newsOfSeason(career, "abroad-champ");
  for (const { country, first, second, isOver } of listFollowedLeagues(career)) {
    if (!isOver || told.some(({ w }) => w === country)) continue;
    // The second number is the margin here, not the runner-up's points as in the "abroad" item: 80
    // against 74 gives [80, 6].
    addNewsItem(career, round, {
      k: "abroad-champ",
      scope: "world",
      hot: 2,
      clubs: [first.club, second.club],
      n: [first.pts, first.pts - second.pts],
      w: country,
    });
  }
}
