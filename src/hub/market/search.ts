/*
 * Finds the players for the market list, at home and abroad, and returns them as rows of one
 * shape. Home rows are remembered unfiltered and then sifted here, while the query abroad receives
 * line, country and price limit itself. Both sets are then sorted together and cut to one length.
 * Prices, ages and ratings are taken for the current season.
 */
import type { Career } from "../../career/career.ts";
import { rememberedFrom } from "../../career/session.ts";
import { freeAgentClubId } from "../../career/whereabouts.ts";
import { rateMainRole } from "../../model/ability.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId, Money } from "../../model/ids.ts";
import type { AnyPlayer } from "../../profiles/search_index.ts";
import { firstOf } from "../../profiles/search_text.ts";
import { type AbilityEstimate, judgeAbroad } from "../../transfers/scouting/estimate.ts";
import { findSimPlayers } from "../../world_data/living_world/market_abroad.ts";
import { lineOf } from "../../world_data/people/lines.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn, playerMarketValue } from "../../world_data/people/values.ts";
import { squadPositionRank } from "../squad/player_tables.ts";
import { makeSortComparator, type SortState } from "../squad/sorting.ts";
import type { MarketColumn, MarketFilter } from "./view.ts";

export interface MarketRow {
  player: AnyPlayer;
  club: ClubId;
  value: Money;
  /** as far as the club knows */
  ability: number;
  /** of who plays abroad, what it thinks of him */
  seen?: AbilityEstimate;
}

/** The direction of a column that is chosen anew. */
export const marketSortDirections: Readonly<Record<MarketColumn, SortState["direction"]>> = {
  name: 1,
  club: 1,
  pos: 1,
  age: 1,
  ovr: -1,
  value: -1,
};

const longestList = 60;

/** Players whom the club could approach. */
export function searchMarketPlayers(career: Career, filter: MarketFilter): MarketRow[] {
  const { line, fits, scope, sort } = filter;
  const { club, fin } = career;
  const most = fits ? fin.transferBudget : Infinity;
  // Our own players never appear. The budget is held against the market value alone, and a value
  // equal to the budget still passes.
  const isWanted = (row: MarketRow): boolean =>
    row.club !== club &&
    row.value <= most &&
    (line === "all" || (line === "free" ? row.club === freeAgentClubId : lineOf(row.player) === line));
  // Filtering makes a new array, so the push below cannot add foreign players to the remembered
  // home list. Free agents belong to the home rows and vanish with them under "europe".
  const found = scope === "europe" ? [] : playersAtHome(career).filter(isWanted);
  if (scope !== "home" && line !== "free") found.push(...playersAbroad(career, filter, most));
  const compare = makeSortComparator<MarketRow>(sortValues(career)[sort.key], sort.direction);
  // Equal sort values fall back on the dearer player first, whichever direction the column has.
  return firstOf(found, longestList, (a, b) => compare(a, b) || b.value - a.value);
}

/** Everybody of the career's country, worked out once a week and after each move. */
function playersAtHome(career: Career): MarketRow[] {
  const { world, season, round, transfers } = career;
  // The remembered rows depend on these values. The filter is left out on purpose: the rows hold
  // everybody, so changing a filter needs no new valuation.
  const sources = [season, round, transfers.moves.length, world.free.length];
  return rememberedFrom(career, "players on the market", sources, () => {
    const row = (player: CareerPlayer, club: ClubId): MarketRow => ({
      player,
      club,
      value: playerMarketValue(player, season),
      ability: rateMainRole(player, season),
    });
    return [
      ...Object.values(world.clubs).flatMap(({ id, players }) => players.map((player) => row(player, id))),
      ...world.free.map((player) => row(player, freeAgentClubId)),
    ];
  });
}

/** The dearest, or the youngest where those come first: of the others there are too many. */
function playersAbroad(career: Career, filter: MarketFilter, max: Money): MarketRow[] {
  const { line, scope, country, sort } = filter;
  const { season } = career;
  const isYoungestFirst = sort.key === "age" && sort.direction === 1;
  // In these two orders the query's first 60 are already the right ones. For any other order it
  // supplies up to 240 of the dearest, and the sort then picks from those, so a cheap player may
  // be missing from a list sorted by name.
  const isInOrder = isYoungestFirst || (sort.key === "value" && sort.direction === -1);
  const judge = judgeAbroad(career);
  // A country counts only under "europe"; one left over from an earlier choice is ignored in other
  // scopes, and "" becomes undefined, meaning no restriction.
  const found = findSimPlayers({
    country: (scope === "europe" && country) || undefined,
    line: line === "all" || line === "free" ? undefined : line,
    max,
    sort: isYoungestFirst ? "age" : "value",
    limit: (isInOrder ? 1 : 4) * longestList,
  });
  return found.map(({ player, club }) => {
    // The estimate is kept on the row, so sorting by ability and the stars drawn later rest on the
    // same judgement.
    const seen = judge(player, club);
    return { player, club: club.id, value: playerMarketValue(player, season), ability: seen.ca, seen };
  });
}

/** Sorts behind every name. */
const last = "\uffff";

/**
 * Positions are compared by squad rank rather than by their label. Free agents get the highest
 * string as club, which puts them last in ascending order and first in descending.
 */
const sortValues = ({ season }: Career): Record<MarketColumn, (row: MarketRow) => number | string> => ({
  name: ({ player }) => player.name,
  club: ({ club }) => (club === freeAgentClubId ? last : getClubName(club)),
  pos: ({ player }) => squadPositionRank(player.roles[0]!),
  age: ({ player }) => ageIn(season, player),
  ovr: ({ ability }) => ability,
  value: ({ value }) => value,
});
