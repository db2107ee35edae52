/*
 * Plans a match outside a career from a seed and two clubs. Clubs are settled first, then their
 * kits, since these depend on each other, then the teams, and last the names that occur on both
 * sides. Styles, opponent and new names each draw from a generator of their own, derived from the
 * seed, so that leaving out one draw does not shift the others.
 */
import type { KnockoutOptions } from "../engine/match_state.ts";
import { type BuiltInClub, findClub, topTierClubs } from "../model/club_registry.ts";
import { type Kit, pickHighlightColours, resolveKitClash } from "../model/kits.ts";
import type { MatchTeam } from "../model/match_team.ts";
import { SeededRandom } from "../model/random.ts";
import { avoidNamesOf, randomTeam } from "../model/random_team.ts";
import { buildMatchTeam } from "../model/squad_team.ts";
import { type TacticPresetKey, tacticPresetKeys, tacticPresets } from "../model/tactics.ts";
import { areTownRivals, isDerby, registerCountryDerbies } from "../world_data/derbies.ts";
import { findSquad } from "../world_data/packs/pack_store.ts";
import { countryOfClubId, leagueClubsOf } from "../world_data/world_queries.ts";
import { loadedCountry } from "../world_data/world_store.ts";
import type { MatchStory } from "./handlers.ts";
import type { MatchPlan } from "./state.ts";

/**
 * Clubs set by the caller; they go before those in the address.
 */
export interface QuickMatchClubs {
  home: BuiltInClub;
  away: BuiltInClub;
}

/** Level of sides whose players are made up. */
const fictionalLevel = 12;

/**
 * A whole number from 0 to 999999999.
 */
const randomMatchSeed = (): number => Math.floor(Math.random() * 1e9);

/**
 * A match outside any career. Clubs that are not given come from the page's address, else it is the user's club
 * against one of its league. The same seed and clubs give the same match.
 */
export function planQuickMatch(
  preferredHomeClub: () => BuiltInClub,
  address: URLSearchParams,
  seed = randomMatchSeed(),
  clubs?: QuickMatchClubs,
): MatchPlan {
  const random = new SeededRandom(seed);
  const homeStyle = random.pick(tacticPresetKeys)!;
  // Draws from what the home side left, so the two styles always differ.
  const awayStyle = random.pick(tacticPresetKeys.filter((key) => key !== homeStyle))!;
  const home = clubs?.home ?? findClub(address.get("ev")) ?? preferredHomeClub();
  const away = clubs?.away ?? findClub(address.get("dep")) ?? pickOpponent(home, seed);

  const kits = resolveKitClash(home.colors, away.colors);
  const [homeKeeper, awayKeeper] = pickHighlightColours(kits.home[0], kits.away[0]);
  // Seed 1234567 gives the home side 567 and the away side 568, so two invented sides are not made
  // from the same number.
  const side = seed % 1000;
  const homeTeam = clubTeam(home, side, homeStyle, kits.home);
  const awayTeam = clubTeam(away, side + 1, awayStyle, kits.away);
  const renames = new SeededRandom(seed + 5555);
  // The players passed second are the ones renamed, in place. A side with a squad is never passed
  // second, so its names stand; between two invented sides the away side gives way first.
  if (!findSquad(away.id)) avoidNamesOf(homeTeam.players, awayTeam.players, renames);
  if (!findSquad(home.id)) avoidNamesOf(awayTeam.players, homeTeam.players, renames);
  return {
    home: { ...homeTeam, keeper: homeKeeper },
    away: { ...awayTeam, keeper: awayKeeper },
    seed,
    myTeam: 0,
    careerMatchContext: null,
    knockout: knockoutOf(address),
  };
}

/**
 * Picks from the clubs of the home side's league that are known here. If none is left, or the
 * league is unknown, it picks among the top clubs. The home club itself is left out in both cases.
 */
function pickOpponent(home: BuiltInClub, seed: number): BuiltInClub {
  const others = (clubs: readonly BuiltInClub[]) => clubs.filter(({ id }) => id !== home.id);
  const league = others((leagueClubsOf(home.id) ?? []).flatMap(({ id }) => findClub(id) ?? []));
  return new SeededRandom(seed + 4242).pick(league.length > 0 ? league : others(topTierClubs))!;
}

/** A country's derbies are known once its file is there. */
export function rivalryOf(club: string, other: string): Pick<MatchStory, "derby" | "townDerby"> {
  // Derbies must be registered before they are asked for below; a country that is not loaded is
  // passed over.
  for (const id of [club, other]) {
    const country = loadedCountry(countryOfClubId(id) ?? "");
    if (country) registerCountryDerbies(country);
  }
  return { derby: isDerby(club, other), townDerby: areTownRivals(club, other) };
}

/**
 * Uses the club's squad when there is one and makes up players otherwise, with the same tactics
 * and kit either way.
 */
function clubTeam(
  { id, name, short }: BuiltInClub,
  side: number,
  style: TacticPresetKey,
  kit: Kit,
): MatchTeam {
  const tactics = tacticPresets[style];
  // Copies the players and numbers them by their place in the squad, leaving the stored ones
  // unchanged.
  const squad = findSquad(id)?.players.map((player, index) => ({ ...player, id: index }));
  const team = squad
    ? buildMatchTeam(squad, side, name, tactics.formation, tactics, kit)
    : randomTeam(side, name, fictionalLevel, tactics.formation, tactics, kit);
  return { ...team, short, club: id };
}

/** A cup tie by request of the address. */
function knockoutOf(address: URLSearchParams): KnockoutOptions | null {
  // The word alone, without a value, is enough for a cup tie; only the value "final" makes it the
  // final.
  const cup = address.get("kupa");
  return cup === null ? null : { final: cup === "final" };
}
