import { expect, test } from "vitest";
import type { PositionCode } from "../model/positions.ts";
import { positionSimilarity, swapLineupPlayers } from "./lineup.ts";

test("the best stand-ins come first, and a keeper stands in for nobody else", () => {
  const bench: PositionCode[] = ["GK", "DC", "DL", "DM", "MC", "MR", "AML", "ST"];
  const orderFor = (position: PositionCode) =>
    [...bench].sort((a, b) => positionSimilarity(b, position) - positionSimilarity(a, position)).join(" ");
  expect(orderFor("MC")).toBe("MC MR DM AML DC ST DL GK");
  // All field players tie at -100 for a keeper, and since sorting is stable they keep the order of
  // the bench list.
  expect(orderFor("GK")).toBe("GK DC DL DM MC MR AML ST");
});

test("two players swap places wherever they stand", () => {
  const eleven = [0, 1, 2];
  const bench = [3, 4];
  // swapLineupPlayers returns new lists, so each case below starts from the same eleven and bench.
  const swap = (a: number, b: number) => swapLineupPlayers(eleven, bench, a, b);
  expect(swap(0, 2)).toEqual({ xi: [2, 1, 0], bench: [3, 4] });
  expect(swap(4, 1)).toEqual({ xi: [0, 4, 2], bench: [3, 1] });
  // 9 and 8 are in neither list
  expect(swap(1, 9)).toEqual({ xi: [0, 9, 2], bench: [3, 4] });
  expect(swap(9, 3)).toEqual({ xi: [0, 1, 2], bench: [9, 4] });
  expect(swap(8, 9)).toBeNull();
});
