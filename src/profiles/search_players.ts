/*
 * Answers a search of the player database and gets the slow part of it ready beforehand. Names and
 * clubs are marked first, squads outside the league are cleared, and the remaining filters are
 * read from the index's columns; what passes is ordered and cut to the limit. Ability and
 * potential come from an opinion remembered for each index, which fills itself as it is asked.
 * Preparing files the players abroad and then fills the opinions in slices, so that later searches
 * mostly read finished numbers.
 */
import type { Career } from "../career/career.ts";
import { getClubTier } from "../career/pyramid/tiers.ts";
import { rememberedFrom } from "../career/session.ts";
import { freeAgentClubId } from "../career/whereabouts.ts";
import { getPotentialRangeFactor } from "../club/manager/coach_card.ts";
import { compareNames } from "../competitions/leagues/name_order.ts";
import { translate } from "../i18n/translate.ts";
import { getClubName } from "../model/club_registry.ts";
import type { ClubId, Money } from "../model/ids.ts";
import {
  type AbilityEstimate,
  estimateAbilityOfPlayer,
  judgeAbroad,
} from "../transfers/scouting/estimate.ts";
import { findSimPlayers } from "../world_data/living_world/market_abroad.ts";
import { inSteps, runGeneratorSliced } from "../world_data/living_world/slices.ts";
import { isContractExpiring } from "../world_data/people/contracts.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import type { SimPlayer } from "../world_data/records.ts";
import { type DatabaseFilter, defaultDatabaseFilter, type Found } from "./search_filter.ts";
import {
  type AnyPlayer,
  eachSquad,
  filePlayersAbroad,
  markNamed,
  type PlayerIndex,
  playersAbroad,
  playersAtHome,
} from "./search_index.ts";
import { firstOf, foldedName, foldSearchText } from "./search_text.ts";

/** A player whom the search has found. */
export interface PlayerSearchRow {
  player: AnyPlayer;
  club: ClubId;
  age: number;
  value: Money;
  seen: AbilityEstimate;
}

/** A place in the list of players at home or abroad. */
interface Entry {
  index: PlayerIndex;
  i: number;
  opinion: Opinion;
}

/** The players who pass, the first of them in the order asked for. */
export function searchPlayers(career: Career, filter: DatabaseFilter): Found<PlayerSearchRow> {
  const text = foldSearchText(filter.q.trim());
  const found: Entry[] = [];
  for (const index of population(filter, career)) {
    // An empty text marks everybody. Otherwise a player is also marked when the name of his club
    // contains the text.
    const marks = markNamed(index, text, (club) => foldedClub(club).includes(text));
    // The league is decided once for a whole squad, whose players stand together from `from` up to
    // but not including `to`.
    for (const { club, from, to } of eachSquad(index.squads)) {
      if (!isInLeague(career, filter, club)) marks.fill(0, from, to);
    }
    const opinion = opinionOf(career, index);
    const passes = playerTest(career, filter, index, opinion);
    for (let i = 0; i < marks.length; i++) if (marks[i] && passes(i)) found.push({ index, i, opinion });
  }
  // The full estimate is made for the rows shown, not for everyone found, because `see` works it
  // out anew at every call.
  const rows = firstOf(found, filter.limit, orders[filter.sort]).map(({ index, i, opinion }) => ({
    player: index.players[i]!,
    club: index.squads[i]!.club,
    age: index.ages[i]!,
    value: index.values[i]!,
    seen: opinion.see(i),
  }));
  return { rows, total: found.length };
}

/**
 * Free agents have a word in place of a club name, and the Turkish "serbest" finds them in either
 * language.
 */
const foldedClub = (club: ClubId): string =>
  foldedName(club === freeAgentClubId ? `serbest ${translate("Serbest", "Free agent")}` : getClubName(club));

/** Nobody keeps the contracts of clubs abroad. */
function population({ league, ending }: DatabaseFilter, career: Career): PlayerIndex[] {
  // Players abroad are looked at for "" and "abroad" only. Until they have been filed their index
  // is undefined and drops out below, so the search covers those at home.
  const abroad = ending || !["", "abroad"].includes(league) ? undefined : playersAbroad();
  // With `ending` set the players at home are searched whatever the league, even for "abroad".
  const home = league === "abroad" && !ending ? undefined : playersAtHome(career);
  return [home, abroad].filter((index) => index !== undefined);
}

function isInLeague(career: Career, { league, ending }: DatabaseFilter, club: ClubId): boolean {
  // Free agents have no contract to run out, so `ending` excludes them; otherwise they pass for ""
  // and "free", but not for a tier or "abroad".
  if (club === freeAgentClubId) return !ending && (league === "" || league === "free");
  // For "abroad" the choice of index has already done the work.
  if (league === "" || league === "abroad") return true;
  // A squad that belongs to a club never passes for "free". What is left is "1", "2" or "deep",
  // and "deep" takes tier 3 but not tier 2.
  return league !== "free" && isOfTier(getClubTier(career, club), league);
}

const isOfTier = (tier: number, league: "1" | "2" | "deep"): boolean =>
  league === "deep" ? tier > 2 : tier === Number(league);

/**
 * Both ends count: 21 is still "u21", 22 and 29 are "mid", 30 is "old".
 */
const bands = { u21: [0, 21], mid: [22, 29], old: [30, Infinity] } as const;

function playerTest(
  career: Career,
  filter: DatabaseFilter,
  index: PlayerIndex,
  { potential }: Opinion,
): (i: number) => boolean {
  const { pos, age, nat, ending, pot, foot } = filter;
  const { lines, ages, nations, feet, players } = index;
  const { season, world, contracts } = career;
  const [youngest, oldest] = age ? bands[age] : [0, Infinity];
  const ownNation = world.nation?.nat ?? "TUR";
  return (i) => {
    if ((pos && lines[i] !== pos) || (foot && feet[i] !== foot)) return false;
    if (ages[i]! < youngest || ages[i]! > oldest) return false;
    // A player without a recorded nation counts as one of the career's own: "tr" keeps him and
    // "foreign" drops him.
    if (nat && (!nations[i] || nations[i] === ownNation) !== (nat === "tr")) return false;
    // The cast holds because `ending` keeps the index of players abroad out of the search.
    if (ending && !isContractExpiring(contracts, (players[i] as CareerPlayer).id, season)) return false;
    // Potential comes last since it may need an estimate, which the cheaper tests above can spare.
    // It compares the middle of the range: 140 to 160 gives 150 and passes "150".
    return !pot || potential(i) >= Number(pot);
  };
}

const ability = ({ opinion, i }: Entry): number => opinion.ability(i);
const value = ({ index, i }: Entry): Money => index.values[i]!;
const age = ({ index, i }: Entry): number => index.ages[i]!;
const nameKeyOf = ({ index, i }: Entry): number => index.nameKeys[i]!;
const nameOf = ({ index, i }: Entry): string => index.players[i]!.name;

const orders: Readonly<Record<DatabaseFilter["sort"], (a: Entry, b: Entry) => number>> = {
  // Players of equal ability are ordered by value, the dearer first.
  ovr: (a, b) => ability(b) - ability(a) || value(b) - value(a),
  value: (a, b) => value(b) - value(a),
  age: (a, b) => age(a) - age(b),
  // The numeric keys settle most of the order cheaply; the full names are compared only when the
  // keys are equal.
  name: (a, b) => nameKeyOf(a) - nameKeyOf(b) || compareNames(nameOf(a), nameOf(b)),
};

/** What our club thinks of the players in a list, worked out for those about whom it is asked. */
interface Opinion {
  see(i: number): AbilityEstimate;
  ability(i: number): number;
  /** the middle of what it thinks possible */
  potential(i: number): number;
  /** it has begun to think of everybody, before anybody asks */
  isFormed?: true;
}

/** After a week, a report or a lesson in judging it thinks again. */
function opinionOf(career: Career, index: PlayerIndex): Opinion {
  const { season, round, club, scouting, coach } = career;
  const sources = [index, season, round, club, scouting?.reports.length, getPotentialRangeFactor(coach)];
  // One squad is enough to tell the lists apart, because an index holds either home squads or
  // living clubs, not both.
  const name = `opinion of players ${index.squads[0]?.living ? "abroad" : "at home"}`;
  return rememberedFrom(career, name, sources, () => formOpinion(career, index));
}

/** All that can be done before somebody searches, a little at a time. True when the players abroad had still to be filed. */
export async function prepareSearch(career: Career): Promise<boolean> {
  // This must be finished first, or the opinions formed below would find no index abroad.
  const isNew = await filePlayersAbroad();
  // the transfer market puts everybody in order, too
  if (isNew) findSimPlayers({ sort: "value", limit: 1 });
  // Not awaited: the caller gets its answer while the opinions are still being formed.
  void formOpinions(career);
  return isNew;
}

async function formOpinions(career: Career): Promise<void> {
  const indexes = [playersAtHome(career), playersAbroad()].filter((index) => index !== undefined);
  const unformed = indexes.filter((index) => !opinionOf(career, index).isFormed);
  if (unformed.length === 0) return;
  for (const index of unformed) {
    // Asked for again because slices of an earlier index may have let the career move on; this
    // gets the opinion that holds now.
    const opinion = opinionOf(career, index);
    // Set before the work starts, so that a second call in the meantime does not begin the same
    // work again.
    opinion.isFormed = true;
    const steps = inSteps(eachSquad(index.squads), ({ from, to }) => {
      // The result is dropped; the call is made to fill the stored ability and potential.
      for (let i = from; i < to; i++) opinion.ability(i);
    });
    await runGeneratorSliced(steps);
  }
  // the first one takes longest
  searchPlayers(career, defaultDatabaseFilter);
}

function formOpinion(career: Career, { players, squads }: PlayerIndex): Opinion {
  // Both arrays start at zero, which `read` takes to mean "not yet worked out".
  const abilities = new Float64Array(players.length);
  const potentials = new Float64Array(players.length);
  const seeAbroad = judgeAbroad(career);
  const see = (i: number): AbilityEstimate => {
    const { club, living } = squads[i]!;
    return living
      ? seeAbroad(players[i] as SimPlayer, living)
      : estimateAbilityOfPlayer(career, players[i] as CareerPlayer, club);
  };
  const read = (from: Float64Array, i: number): number => {
    if (!from[i]) {
      // One estimate fills both columns, so asking for potential after ability costs nothing more.
      const { ca, paLo, paHi } = see(i);
      abilities[i] = ca;
      potentials[i] = (paLo + paHi) / 2;
    }
    return from[i]!;
  };
  return { see, ability: (i) => read(abilities, i), potential: (i) => read(potentials, i) };
}
