import type { ClubId, CountryId, PlayerId } from "../model/ids.ts";
import type { LoanDeal } from "../transfers/records.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { squadCountry } from "../world_data/world_queries.ts";
import type { Career } from "./career.ts";
import { getCareerCountry } from "./pyramid/league_format.ts";

export { findPlayer, freeAgentClubId } from "../world_data/people/player_places.ts";

type OwnClub = Pick<Career, "world" | "club">;

/** The players of the manager's club, the youth team's among them. */
export function getOwnSquad({ world, club }: OwnClub): CareerPlayer[] {
  return world.clubs[club]?.players ?? [];
}

export function findOwnPlayer(career: OwnClub, id: PlayerId): CareerPlayer | undefined {
  return getOwnSquad(career).find((player) => player.id === id);
}

/** Of a club in the career's own country, or abroad. */
export function getCountryOfClub({ world }: Pick<Career, "world">, club: ClubId): CountryId {
  return (!world.clubs[club] && squadCountry(club)) || getCareerCountry({ world });
}

/** On which a player is, with us or with another club. */
export function findLoan({ loans }: Pick<Career, "loans">, id: PlayerId): LoanDeal | undefined {
  return loans?.find(({ player }) => player === id);
}

/** Those of whom the manager's club has lent out. */
export function loansLentOut({ loans = [], club }: Pick<Career, "loans" | "club">): LoanDeal[] {
  return loans.filter(({ from }) => from === club);
}

export const loanedPlayerIds = ({ loans = [] }: Pick<Career, "loans">): Set<PlayerId> =>
  new Set(loans.map(({ player }) => player));
