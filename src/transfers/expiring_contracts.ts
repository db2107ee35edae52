import type { Career } from "../career/career.ts";
import { staffWages } from "../career/money/wage_bill.ts";
import { findLoan, findPlayer, getOwnSquad, loansLentOut } from "../career/whereabouts.ts";
import { findOpenPromise } from "../media/dressing_room/promises.ts";
import type { Money, PlayerId } from "../model/ids.ts";
import { isContractExpiring, renewalTerms } from "../world_data/people/contracts.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";

/** Those who belong to the club, wherever they play. */
function listOwnedPlayers(career: Career): CareerPlayer[] {
  const here = getOwnSquad(career).filter(({ id }) => findLoan(career, id)?.to !== career.club);
  const away = loansLentOut(career).flatMap(({ player }) => findPlayer(career.world, player)?.player ?? []);
  return [...here, ...away];
}

export function listExpiringPlayers(career: Career): CareerPlayer[] {
  return listOwnedPlayers(career).filter(({ id }) => isExpiring(career, id));
}

/** Whose contracts run on, but who have been promised a new one. */
export const listPromisedContracts = (career: Career): CareerPlayer[] =>
  listOwnedPlayers(career).filter(
    ({ id }) => !isExpiring(career, id) && findOpenPromise(career.people, id, "contract"),
  );

/** Whether there is a reason to talk about a new contract with him now. */
export const canRenewPlayer = (career: Career, id: PlayerId): boolean =>
  isExpiring(career, id) || findOpenPromise(career.people, id, "contract") !== undefined;

const isExpiring = ({ contracts, season }: Career, id: PlayerId): boolean =>
  isContractExpiring(contracts, id, season);

/** Who has signed anew since the season was over. */
export const listExtendedPlayers = (career: Career): CareerPlayer[] =>
  listOwnedPlayers(career).filter(({ id }) => career.close?.renewed.includes(id) && !isExpiring(career, id));

/** A year's wages of the staff and of every player whose contract outlives the season. */
export function nextSeasonWages(career: Career): Money {
  return listOwnedPlayers(career)
    .filter(({ id }) => !isExpiring(career, id))
    .reduce((sum, { id }) => sum + (career.contracts[id]?.wage ?? 0), staffWages(career));
}

/** A season that is over is no year of a new contract. */
export const renewalEnd = ({ season, close }: Pick<Career, "season" | "close">, years: number): number =>
  (close ? season + 1 : season) + years;

export interface RenewalDemand {
  /** a year */
  wage: Money;
  years: number;
  until: number;
  /** whether next season's wage budget has room for it */
  fits: boolean;
}

/** What a player asks for a new contract; `wages` are next season's as things stand. */
export function renewalDemand(career: Career, id: PlayerId, wages = nextSeasonWages(career)): RenewalDemand {
  const { world, contracts, season, fin } = career;
  const terms = renewalTerms(world, contracts, id, season);
  const others = isExpiring(career, id) ? wages : wages - (contracts[id]?.wage ?? 0);
  return { ...terms, until: renewalEnd(career, terms.years), fits: others + terms.wage <= fin.wageBudget };
}
