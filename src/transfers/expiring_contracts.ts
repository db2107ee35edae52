import type { Career } from "../career/career.ts";
import { findLoan, findPlayer, getOwnSquad, loansLentOut } from "../career/whereabouts.ts";
import type { Money, PlayerId } from "../model/ids.ts";
import { isContractExpiring, renewalTerms } from "../world_data/people/contracts.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";

/** Those who belong to the club, wherever they play. */
export function listOwnedPlayers(career: Career): CareerPlayer[] {
  const here = getOwnSquad(career).filter(({ id }) => findLoan(career, id)?.to !== career.club);
  const away = loansLentOut(career).flatMap(({ player }) => findPlayer(career.world, player)?.player ?? []);
  return [...here, ...away];
}

export function listExpiringPlayers(career: Career): CareerPlayer[] {
  return listOwnedPlayers(career).filter(({ id }) => isExpiring(career, id));
}

const isExpiring = ({ contracts, season }: Career, id: PlayerId): boolean =>
  isContractExpiring(contracts, id, season);

/** A year's wages of everybody whose contract outlives the season. */
export function nextSeasonWages(career: Career): Money {
  return listOwnedPlayers(career)
    .filter(({ id }) => !isExpiring(career, id))
    .reduce((sum, { id }) => sum + (career.contracts[id]?.wage ?? 0), 0);
}

export interface RenewalDemand {
  /** a year */
  wage: Money;
  years: number;
  /** whether next season's wage budget has room for it */
  fits: boolean;
}

/** What a player whose contract ends with the season asks for to stay. */
export function renewalDemand(career: Career, id: PlayerId, others = nextSeasonWages(career)): RenewalDemand {
  const { world, contracts, season, fin } = career;
  const terms = renewalTerms(world, contracts, id, season);
  return { ...terms, fits: others + terms.wage <= fin.wageBudget };
}
