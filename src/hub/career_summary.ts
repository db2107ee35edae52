import { type Career, isUnemployed } from "../career/career.ts";
import { getNextMatchContext } from "../career/next_game.ts";
import { isSeasonOver } from "../career/pyramid/league_format.ts";
import { getMyLeagueName } from "../career/pyramid/league_names.ts";
import { getLeaguePosition, getMyLeagueTable } from "../career/pyramid/tables.ts";
import { dualFromFunction } from "../i18n/dual_builders.ts";
import type { DualTextMarker } from "../i18n/markers.ts";
import { filterNews } from "../media/news/kinds.ts";
import { writeNewsStory } from "../media/news/stories/story.ts";
import { findClub } from "../model/club_registry.ts";
import type { CareerSummary, NextMatch } from "../storage/career_card.ts";
import { starsFromRating } from "../world_data/rankings/coefficients.ts";
import { thisWeekNumber } from "./frame/week_label.ts";
import { computeManagerAge } from "./manager_age.ts";

/** The career as the menu shows it, without opening it. */
export function buildCareerSummary(career: Career): CareerSummary {
  const { club, manager, season, board, rep, madeOf } = career;
  // A club the registry does not know still gets a summary, with its id as name and two neutral
  // colours.
  const ref = findClub(club);
  const table = getMyLeagueTable(career);
  const age = computeManagerAge(career);
  return {
    manager,
    ...(age !== undefined && { age }),
    club,
    clubName: ref?.name ?? club,
    season,
    round: thisWeekNumber(career),
    colors: ref?.colors ?? ["#333333", "#eeeeee"],
    over: isSeasonOver(career),
    sacked: isUnemployed(career),
    league: getMyLeagueName(career),
    pos: table.some(({ p }) => p > 0) ? getLeaguePosition(career) : 0,
    teams: table.length,
    conf: Math.round(board.conf),
    stars: starsFromRating(rep),
    next: nextMatchOf(career),
    headlines: latestCareerHeadlines(career),
    ...(madeOf && { world: madeOf.set }),
  };
}

const mostHeadlines = 3;

/** The paper's first lines, our club's if there are enough, in every language that the menu may have by then. */
function latestCareerHeadlines(career: Career): DualTextMarker[] {
  // With fewer than three stories of our own, the general list takes their place and is not merely
  // added: two of ours give the first three of all. Empty titles are dropped after the cut, so
  // fewer than three may remain.
  const own = filterNews(career, "mine", "all");
  return (own.length < mostHeadlines ? filterNews(career, "all", "all") : own)
    .slice(0, mostHeadlines)
    .map((item) => dualFromFunction(() => writeNewsStory(career, item).title))
    .filter(Boolean);
}

function nextMatchOf(career: Career): NextMatch | null {
  // The next match is not even asked for when the season is over or the manager has no club. An
  // opponent missing from the registry leads to null as well.
  const next = isSeasonOver(career) || isUnemployed(career) ? undefined : getNextMatchContext(career);
  const opponent = next && findClub(next.opp);
  return opponent ? { ...next, oppName: opponent.name, colors: opponent.colors } : null;
}
