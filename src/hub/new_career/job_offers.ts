/*
 * Works out what clubs put before a new manager: which of them can be chosen, their terms, their
 * goal, their style and their strength. Clubs come from the leagues of the career's country, and
 * the country's split is passed on so that goals and offers abroad are reckoned within the right
 * league. Talks are kept in the career, one for each club, so an offer stays the same between
 * renders.
 */
import { pickJobOfferClubs } from "../../career/pyramid/job_offer_clubs.ts";
import { computeBoardSeasonGoal } from "../../career/pyramid/start_targets.ts";
import { makeJobOffer } from "../../club/manager/chair_stance.ts";
import { newContractTalk } from "../../club/manager/contract_talks.ts";
import type { ContractTalk, ManagerTerms } from "../../club/manager/records.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { starsSvg } from "../../markup/stars.ts";
import { abilityOfLevel, abilityStars, averageAbility } from "../../model/ability.ts";
import { type BuiltInClub, findClub } from "../../model/club_registry.ts";
import { deriveAttributes, worldDataYear } from "../../model/derive_attributes.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { pickBestXi } from "../../model/lineup.ts";
import type { Player } from "../../model/player.ts";
import { mainRole } from "../../model/positions.ts";
import type { AttackingFormation, TacticPresetKey } from "../../model/tactics.ts";
import { findSquad } from "../../world_data/packs/pack_store.ts";
import {
  clubPlayStyle,
  defaultTacticsForStyle,
  foreignClubStyle,
} from "../../world_data/people/play_styles.ts";
import { countryLeagues, pickCountrySplit, pickLeague } from "./country_leagues.ts";
import { computeStartReputation } from "./manager_file.ts";
import type { NewCareer } from "./new_career.ts";

/** Clubs that give a newcomer a chance: where there are many leagues, not those of the first. */
export function clubsOfferingJobs({ country, file, seed }: NewCareer): BuiltInClub[] {
  const leagues = countryLeagues(country);
  // With a league below the second tier, tiers 2 and 3 make the main list and deeper ones the
  // other. A country with tiers 1 and 2 only has tier 1 in the main list and tier 2 in the other.
  const first = leagues.some(({ tier }) => tier > 2) ? [2, 3] : [1];
  const ids = (isWanted: (tier: number) => boolean) =>
    leagues.filter(({ tier }) => isWanted(tier)).flatMap(({ clubs }) => clubs.map(({ id }) => id));
  // The seed from the career goes in with the reputation. Ids without a known club are dropped, so
  // fewer clubs may come back than were picked.
  return pickJobOfferClubs(
    ids((tier) => first.includes(tier)),
    computeStartReputation(file),
    seed,
    3,
    ids((tier) => tier > first.at(-1)!),
  ).flatMap((id) => findClub(id) ?? []);
}

/** Those among which the manager chooses. */
export const clubsToPick = (career: NewCareer): BuiltInClub[] =>
  career.mode === "zero" ? clubsOfferingJobs(career) : (pickLeague(career)?.clubs ?? []);

/** With the chairman of a club; it begins with his offer. */
export function pickJobTalk({ talks, country, file, seed }: NewCareer, club: ClubId): ContractTalk {
  const known = talks.get(club);
  if (known) return known;
  // Reckoned only when the talk is first opened. A later change to the manager's file doesn't
  // touch an offer already in `talks`; the entry has to be removed for that.
  const chair = makeJobOffer(club, seed, pickCountrySplit(country), computeStartReputation(file));
  const talk = newContractTalk(club, "job", chair);
  talks.set(club, talk);
  return talk;
}

/** What he would sign: as agreed, else as offered. */
export const termsOnPaper = (career: NewCareer, club: ClubId): ManagerTerms =>
  career.agreed.get(club) ?? pickJobTalk(career, club).chair.offer;

/** What the board expects, for the middle of a line. */
export function goalText(country: CountryId, club: ClubId, ambition = 0): string {
  // The text starts in lower case where the language wants it, so a caller that puts it first must
  // capitalise it, as the contract does.
  return resolveDualText(computeBoardSeasonGoal(club, ambition, pickCountrySplit(country)).text);
}

export interface PlayingStyle {
  style: TacticPresetKey;
  formation: AttackingFormation;
}

export function clubStyle(country: CountryId, club: ClubId): PlayingStyle {
  const pyramid = pickCountrySplit(country);
  // At home, and before a country is loaded, there is no split; the defaults then leave all lists
  // empty and the club's own style is used.
  const { league = [], lower = [], deep = [] } = pyramid ?? {};
  // The style abroad depends on the rivals in the same league, so the first group that contains
  // the club is looked up.
  const rivals = [league, lower, ...deep.map(({ clubs }) => clubs)].find((clubs) => clubs.includes(club));
  const style = rivals ? foreignClubStyle(club, rivals) : clubPlayStyle(club);
  return { style, formation: defaultTacticsForStyle(style).formation };
}

/** How good its best eleven is. */
export function clubStarsForPick({ id, level }: BuiltInClub, formation: AttackingFormation): string {
  const players = findSquad(id)?.players ?? [];
  // Fewer than eleven players can't fill a side, so the club's level stands in: 10 players give
  // the level, 11 are rated.
  const ability = players.length < 11 ? abilityOfLevel(level) : abilityOfXi(players, formation);
  return starsSvg(abilityStars(ability));
}

function abilityOfXi(players: readonly Omit<Player, "id">[], formation: AttackingFormation): number {
  // Players are rated in their main role, not in the place the formation gives them, with
  // attributes as of the year of the data.
  return averageAbility(
    pickBestXi(players, formation).xi.map((player) => ({
      attrs: deriveAttributes(player, worldDataYear),
      role: mainRole(player),
    })),
  );
}
