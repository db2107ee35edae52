/*
 * Ends a season abroad and sets up the next. Closing reads the final tables and returns an
 * outcome: the top table, the cup winner, the leading scorers and who changes tier. Starting
 * applies that outcome to copies of the club lists, first the exchange between the top league and
 * the second tier, then the moves between the other tiers, and only then resets the leagues and
 * creates the new cup. Closing must come first, because starting wipes the rows and stats.
 */
import { countryLeagueFormat } from "../../competitions/leagues/formats.ts";
import { balanceTwoGroups } from "../../competitions/leagues/group_balance.ts";
import type { StrengthOf } from "../../competitions/leagues/play_offs.ts";
import {
  promotionRelegation,
  promotionWithBarrage,
  promotionWithPlayoff,
} from "../../competitions/leagues/promotion.ts";
import { getTierRules, tierCount } from "../../competitions/leagues/tier_rules.ts";
import { seededRandomFor } from "../../competitions/purpose_seeds.ts";
import type { StandingsRow } from "../../competitions/records.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Abroad, AbroadCountry, AbroadLeague, AbroadSeasonOutcome } from "../records.ts";
import { findCountry, findWorldClub } from "../world_queries.ts";
import { homeCountry } from "../world_store.ts";
import { countryReserveTeams, createAbroadCup } from "./country_cup.ts";
import { newSeasonOf } from "./league_record.ts";
import { foreignLeagueTable } from "./league_table.ts";
import { foreignTopScorers, type SquadLookup } from "./scorers.ts";
import { foreignCountrySeed } from "./seeds.ts";
import { foreignClubStrength } from "./strength.ts";

type Movement = Pick<AbroadSeasonOutcome, "up" | "down" | "moves">;

export function closeAbroadCountrySeason(
  country: AbroadCountry,
  abroad: Abroad,
  squadOf: SquadLookup,
): AbroadSeasonOutcome {
  const top = topLeagueOf(country);
  const table = top ? foreignLeagueTable(top).map(({ club }) => club) : [];
  // Moves are taken out so that the outcome carries them only when there are some, like the cup
  // winner and the scorers.
  const { moves, ...movement } = decideMovement(country, abroad, table);
  const winner = country.cup.final?.winner;
  const scorers = country.detail && top ? nameScorers(top, squadOf) : [];
  return {
    table,
    ...(winner && { cup: winner }),
    ...movement,
    ...(moves?.length && { moves }),
    ...(scorers.length && { top: scorers }),
  };
}

const topLeagueOf = ({ leagues }: AbroadCountry): AbroadLeague | undefined =>
  leagues.find(({ tier }) => tier === 1);

function nameScorers(league: AbroadLeague, squadOf: SquadLookup): NonNullable<AbroadSeasonOutcome["top"]> {
  // The name comes from the squad of the club he last scored or assisted for. Whoever is no longer
  // found there is left out without a replacement, so fewer than ten may remain.
  return foreignTopScorers(league, 10).flatMap(({ lid, club, goals }) => {
    const player = squadOf(club)?.find((other) => other.lid === lid);
    return player ? [[lid, player.name, club, goals]] : [];
  });
}

function decideMovement(country: AbroadCountry, abroad: Abroad, table: readonly ClubId[]): Movement {
  const { id, leagues, year = abroad.season } = country;
  const seed = foreignCountrySeed(abroad, country);
  const reserves = countryReserveTeams(id);
  const strengthOf: StrengthOf = (club) => foreignClubStrength(club, abroad.season);
  const randomFor = (purpose: string) => seededRandomFor(seed, year, purpose);
  // The function is hoisted and may be called here, but it can use only the constants above this
  // line; those below are not yet initialised and reading them would throw.
  if (tierCount(id) > 2) return moveThroughTiers();

  const second = leagues.filter(({ tier }) => tier === 2).map(foreignLeagueTable);
  const [only] = second;
  const topRules = getTierRules(id, 1);
  const secondRules = getTierRules(id, 2);
  if (!only) return { up: [], down: [] };
  if (id === homeCountry) {
    return { up: promotionWithPlayoff(only, strengthOf, seed, year).promoted, down: table.slice(-3) };
  }
  if (second.length === 1 && topRules && secondRules) {
    const random = randomFor(`${id}-2`);
    const rules = [topRules, secondRules] as const;
    const { promoted, relegated } = promotionWithBarrage(table, only, ...rules, strengthOf, random, reserves);
    return { up: promoted, down: relegated };
  }
  // A single second-tier league sends up as many as the country's format says, several send up one
  // each: with two leagues, two clubs rise and the last two of the top table go down.
  const places = second.length === 1 ? countryLeagueFormat(id, table.length, only.length).up : 1;
  const up = second.flatMap((rows) => firstTeams(rows).slice(0, places));
  // The check is needed because slice(-0) returns the whole table, which would send every club
  // down.
  return { up, down: up.length ? table.slice(-up.length) : [] };

  function firstTeams(rows: readonly StandingsRow[]): ClubId[] {
    // Reserve teams are passed over, so the place falls to the next club in the table.
    return rows.map(({ club }) => club).filter((club) => !reserves.has(club));
  }

  /** Clubs go up and down between all tiers that have rules. */
  function moveThroughTiers(): Movement {
    // Exchanges with the top league go into up and down, the other changes into moves as a club
    // and its target tier. Counting from the table's length keeps down empty when no club is to
    // go.
    const movement: Required<Movement> = {
      up: [],
      down: table.slice(table.length - (getTierRules(id, 1)?.down ?? 0)),
      moves: [],
    };
    const lowest = Math.max(...leagues.map(({ tier }) => tier));
    for (const league of leagues) {
      // The top league is skipped, as its relegated clubs are already in down.
      const rules = league.tier > 1 ? getTierRules(id, league.tier) : undefined;
      if (!rules) continue;
      const rows = foreignLeagueTable(league);
      const outcome = promotionRelegation(rows, rules, strengthOf, randomFor(league.id), reserves);
      // A club rising from tier 3 is noted as a move to tier 2, while one rising from tier 2 joins
      // up.
      if (league.tier === 2) movement.up.push(...outcome.promoted);
      else for (const club of outcome.promoted) movement.moves.push([club, league.tier - 1]);
      // Below the lowest tier there is nowhere to go, so its relegated clubs stay.
      if (league.tier === lowest) continue;
      for (const club of outcome.relegated) movement.moves.push([club, league.tier + 1]);
    }
    return movement;
  }
}

/** Without an outcome every club stays where it is. */
export function startAbroadCountrySeason(country: AbroadCountry, outcome?: AbroadSeasonOutcome): void {
  const { id, leagues } = country;
  // The lists are copied, so the leagues keep their old clubs until all changes are worked out.
  // The new arrays also make the cached schedule of each league stale, even when no club has
  // moved.
  const clubs = new Map(leagues.map((league) => [league, [...league.clubs]]));
  if (outcome) {
    exchangeWithTop(leagues, clubs, outcome);
    moveBetweenTiers(country, clubs, outcome.moves ?? []);
  }
  for (const league of leagues) {
    Object.assign(league, newSeasonOf(clubs.get(league)!));
    delete league.split;
    if (country.detail) league.games = [];
  }
  delete country.stats;
  // Comes last, since the cup is made from leagues that must already hold their new clubs.
  country.cup = createAbroadCup(id, leagues);
}

type ClubLists = Map<AbroadLeague, ClubId[]>;

/** Who goes down takes the place of who came up. */
function exchangeWithTop(leagues: readonly AbroadLeague[], lists: ClubLists, { up, down }: Movement): void {
  const top = leagues.find(({ tier }) => tier === 1);
  // If nobody comes up, nobody goes down either, and the top league keeps its clubs.
  if (!top || !up.length) return;
  lists.set(top, [...lists.get(top)!.filter((club) => !down.includes(club)), ...up]);
  // Clubs are paired by position: with up [A, B] and down [X, Y], X joins the league that A left
  // and Y the one that B left, so second-tier leagues keep their sizes.
  for (const [i, club] of up.entries()) {
    const from = leagues.find((league) => league.tier === 2 && lists.get(league)!.includes(club));
    if (!from) continue;
    const list = lists.get(from)!;
    list.splice(list.indexOf(club), 1);
    if (down[i]) list.push(down[i]);
  }
}

function moveBetweenTiers(
  { id, leagues }: AbroadCountry,
  lists: ClubLists,
  moves: NonNullable<Movement["moves"]>,
): void {
  // All movers leave their old lists before any is placed, so group sizes are compared without
  // clubs that are about to go.
  const moving = new Set(moves.map(([club]) => club));
  for (const [league, clubs] of lists) {
    lists.set(
      league,
      clubs.filter((club) => !moving.has(club)),
    );
  }
  for (const tier of new Set(moves.map(([, target]) => target))) {
    const incoming = moves.filter(([, target]) => target === tier).map(([club]) => club);
    const groups = leagues.filter((league) => league.tier === tier);
    const regionOf = (league: AbroadLeague): string | undefined =>
      findCountry(id)?.leagues.find((other) => other.id === league.id)?.group;
    const north = groups.find((league) => regionOf(league) === "North");
    const south = groups.find((league) => regionOf(league) === "South");
    // Two groups marked North and South are balanced by the clubs' geo value, which may be
    // undefined; in other cases location plays no part.
    if (north && south && groups.length === 2) {
      const northness = (club: ClubId): number | undefined => findWorldClub(club)?.ref.geo;
      const balanced = balanceTwoGroups([lists.get(north)!, lists.get(south)!], incoming, northness);
      lists.set(north, balanced[0]).set(south, balanced[1]);
    } else {
      // The smallest group is sought anew for each club. Three clubs coming into groups of 18 and
      // 17 go to the second, the first and the second, which makes 19 each.
      for (const club of incoming) smallest(groups.map((league) => lists.get(league)!))?.push(club);
    }
  }
}

/**
 * The earlier list wins a tie, and no lists give undefined.
 */
function smallest(lists: readonly ClubId[][]): ClubId[] | undefined {
  return lists.reduce<ClubId[] | undefined>(
    (best, list) => (best && best.length <= list.length ? best : list),
    undefined,
  );
}
