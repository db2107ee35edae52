import type { Money } from "../../model/ids.ts";
import { squadWageBill } from "../../world_data/people/contracts.ts";
import type { Career } from "../career.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { round3 } from "./accounts.ts";

/** What the manager's club pays a year: its players, its staff, and its part of the wages of whom it has lent out. */
export function wageBill(career: Career): Money {
  const { contracts, club, loans = [] } = career;
  let bill = squadWageBill(contracts, getOwnSquad(career)) + staffWages(career);
  for (const { from, player, share } of loans) {
    if (from === club) bill += (contracts[player]?.wage ?? 0) * (1 - share);
  }
  return round3(bill);
}

export const staffWages = ({ club, staff = [], staffClub }: Career): Money =>
  staffClub === club ? staff.reduce((sum, { wage }) => sum + wage, 0) : 0;
