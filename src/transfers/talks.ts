/*
 * Answers questions about transfer and loan talks, and builds texts that name clubs. The talk
 * lists may be absent from a career, which reads as no talks. A talk counts as open while it has
 * no end, and the set of players under negotiation is built on that same test.
 */
import type { Career } from "../career/career.ts";
import { dualFromFunction, dualWith } from "../i18n/dual_builders.ts";
import type { DualTextMarker } from "../i18n/markers.ts";
import { getClubName } from "../model/club_registry.ts";
import type { ClubId, PlayerId } from "../model/ids.ts";
import { simClubCountry } from "../world_data/living_world/people_abroad.ts";
import { findCountry, worldCountryName } from "../world_data/world_queries.ts";
import type { LoanTalk, TransferTalk } from "./records.ts";

type Market = Pick<Career, "transfers">;

/** By the id that he has or had abroad. */
export function findTransferTalk({ transfers }: Market, id: PlayerId): TransferTalk | undefined {
  // Matches either id and takes the first hit, finished talks included; a caller who needs an open
  // one must look at its end.
  return transfers.talks?.find(({ player, to }) => player === id || to === id);
}

export function findLoanTalk({ transfers }: Market, id: PlayerId): LoanTalk | undefined {
  return transfers.loanTalks?.find(({ player, to }) => player === id || to === id);
}

export const openTalks = ({ transfers }: Market): TransferTalk[] =>
  (transfers.talks ?? []).filter(({ end }) => !end);

/**
 * Holds the id under which the talk was begun, not the one in "to".
 */
export const playersInOpenTalks = (career: Market): Set<PlayerId> =>
  new Set(openTalks(career).map(({ player }) => player));

/** Of the selling club's patience. */
export const faxCostTotal = (talk?: Pick<TransferTalk, "faxes">): number =>
  talk?.faxes.reduce((sum, { cost }) => sum + cost, 0) ?? 0;

/** The country only of clubs abroad. */
export function clubNameWithCountry(club: ClubId): DualTextMarker {
  const country = findCountry(simClubCountry(club));
  const name = getClubName(club);
  // The country name is asked for inside the function, when the text is made, rather than fixed
  // here.
  return country ? dualFromFunction(() => `${name} (${worldCountryName(country)})`) : name;
}

/** The first line of what another club's board writes. */
export const boardSalutation = ({ club }: Pick<Career, "club">): DualTextMarker =>
  dualWith("{club} Başkanlığına,", "To the board of {club},", { club: getClubName(club) });
