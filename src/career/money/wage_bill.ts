import type { Money } from "../../model/ids.ts";
import { squadWageBill } from "../../world_data/people/contracts.ts";
import type { Career } from "../career.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { round3 } from "./accounts.ts";

/** What the manager's club pays a year: its players, its staff, and its part of the wages of whom it has lent out. */
export function wageBill(career: Career): Money {
  const { contracts, club, staff = [], staffClub, loans = [] } = career;
  let bill = squadWageBill(contracts, getOwnSquad(career));
  if (staffClub === club) for (const { wage } of staff) bill += wage;
  for (const { from, player, share } of loans) {
    if (from === club) bill += (contracts[player]?.wage ?? 0) * (1 - share);
  }
  return round3(bill);
}
