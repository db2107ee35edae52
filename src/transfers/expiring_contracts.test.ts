/*
 * Checks which contracts count towards next season's wages, with one player lent out, one borrowed
 * and one whose contract is running out. The rest of the squad lose their contracts so that they
 * add nothing to the sum.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import type { StaffMember } from "../club/records.ts";
import { movePlayerToClub } from "../world_data/people/player_places.ts";
import { listExpiringPlayers, nextSeasonWages, renewalDemand } from "./expiring_contracts.ts";

test("next season's wages are those of whoever will be ours then", () => {
  const career = madeCareer();
  const { season, contracts, club, world } = career;
  const [lent, borrowed, leaving, ...others] = getOwnSquad(career).map(({ id }) => id) as number[];
  for (const id of others) delete contracts[id];
  Object.assign(contracts, {
    [lent!]: { wage: 2, until: season + 3 },
    [borrowed!]: { wage: 4, until: season + 3 },
    [leaving!]: { wage: 8, until: season + 1 },
  });
  const loan = { season, round: 1, fee: 0, span: "season", share: 1, option: 0 } as const;
  movePlayerToClub(world, lent!, "galatasaray");
  career.loans = [
    { ...loan, player: lent!, from: club, to: "galatasaray" },
    { ...loan, player: borrowed!, from: "galatasaray", to: club },
  ];
  career.staffClub = club;
  career.staff = [{ wage: 0.5 } as StaffMember];
  // The lent man's 2 and the staff's 0.5 count. The borrowed man's 4 belongs to his own club, and
  // the 8 ends with the season.
  expect(nextSeasonWages(career), "the staff is paid from the same budget").toBe(2.5);
  expect(listExpiringPlayers(career).map(({ id }) => id)).toEqual([leaving]);

  const { wage } = renewalDemand(career, leaving!);
  // His old wage is not in the 2.5, so the new one comes on top in full. Exactly reaching the
  // budget still fits.
  career.fin.wageBudget = 2.5 + wage;
  expect(renewalDemand(career, leaving!).fits).toBe(true);
  career.fin.wageBudget -= 0.01;
  expect(renewalDemand(career, leaving!).fits).toBe(false);
});
