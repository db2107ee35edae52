/*
 * Gives every player of one squad a cheap release clause, runs three weeks and looks at who left.
 * A callback sets up what should hold the buyers back.
 */
import { expect, test } from "vitest";
import type { Career } from "../career/career.ts";
import { madeCareer } from "../career/testing/made_career.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { playerMarketValue } from "../world_data/people/values.ts";
import type { TransferMove } from "./records.ts";
import { triggerReleaseClauses } from "./release_clauses.ts";

/** Who goes in the first window when everybody may leave for little more than he is worth. */
function leavers(moves: (career: Career) => TransferMove[]): TransferMove[] {
  const career = madeCareer("rizespor");
  const { contracts, season, transfers } = career;
  for (const player of getOwnSquad(career)) {
    // A ratio of 1.5 lies below 1.8, the band with the highest weekly chance, 0.3.
    contracts[player.id]!.clause = 1.5 * playerMarketValue(player, season);
  }
  // Called once the clauses are set, so a callback that alters the squad leaves them as they were.
  // The moves it returns are cut off again from the result.
  const before = moves(career);
  transfers.moves = [...before];
  for (const week of [1, 2, 3]) triggerReleaseClauses(career, week);
  return transfers.moves.slice(before.length);
}

test("a release clause is no way to sell on at once", () => {
  const deal = { player: 0, name: "", from: "serbest", fee: 0, round: 1 };
  // The control: without earlier moves somebody does leave, so the empty list below comes from the
  // moves alone.
  expect(leavers(() => [])).not.toEqual([]);
  expect(
    leavers((career) => getOwnSquad(career).map(({ id }) => ({ ...deal, player: id, to: career.club }))),
  ).toEqual([]);
});

test("nobody pays for a man who is far beneath his club", () => {
  const minnows = leavers((career) => {
    for (const player of getOwnSquad(career)) player.ovr = 5;
    return [];
  });
  expect(minnows).toEqual([]);
});
