/*
 * Checks how a squad becomes a side, from the bottom up: the assignment solver, the picking of
 * eleven men and a bench, then the finished match team. The squads are written as strings of
 * roles, and a player's id is his place in the string, so the tests can point at a man by index.
 */
import { describe, expect, test } from "vitest";
import { solveAssignment } from "./assignment.ts";
import { pickBestXi } from "./lineup.ts";
import type { Player } from "./player.ts";
import type { PositionCode, PositionGroup } from "./positions.ts";
import { SeededRandom } from "./random.ts";
import { buildMatchTeam } from "./squad_team.ts";

const groups: Partial<Record<PositionCode, PositionGroup>> = { GK: "GK", ST: "FW", AML: "FW", AMR: "FW" };

/**
 * All get the same rating, so that roles decide unless a test changes a man's ovr.
 */
function squadOf(roles: string, ovr = 12): Player[] {
  return roles.split(" ").map((role, id) => ({
    id,
    name: `Oyuncu ${id}`,
    pos: groups[role as PositionCode] ?? (role.startsWith("D") ? "DF" : "MF"),
    roles: [role as PositionCode],
    ovr,
  }));
}
/**
 * In the order of the 4-4-2 rows, so man i fits slot i.
 */
const eleven = "GK DL DC DC DR ML MC MC MR ST ST";

describe("solveAssignment", () => {
  test("finds the least sum", () => {
    const random = new SeededRandom(11);
    // Tries each free column for each row; the bits of used mark the columns already taken, and
    // Infinity rules those out.
    const least = (costs: number[][], row = 0, used = 0): number =>
      row === costs.length
        ? 0
        : Math.min(
            ...costs[row]!.map((cost, j) =>
              used & (1 << j) ? Infinity : cost + least(costs, row + 1, used | (1 << j)),
            ),
          );
    for (let n = 0; n < 60; n++) {
      const costs = Array.from({ length: 5 }, () =>
        Array.from({ length: 7 }, () => Math.floor(random.range(-9, 9))),
      );
      const columns = solveAssignment(costs);
      expect(new Set(columns).size).toBe(5);
      // Compares sums and not columns, as several assignments may share the least sum.
      expect(columns.reduce((sum, j, i) => sum + costs[i]![j]!, 0)).toBe(least(costs));
    }
  });

  test("the first of equal columns wins; too few end in an error, not in an endless search", () => {
    expect(
      solveAssignment([
        [1, 1, 1],
        [1, 1, 1],
      ]),
    ).toEqual([0, 1]);
    expect(() => solveAssignment([[1], [1]])).toThrow(RangeError);
    // No comparison with NaN is true, so the second column cannot be chosen and one column is left
    // for two rows.
    expect(() =>
      solveAssignment([
        [1, Number.NaN],
        [1, Number.NaN],
      ]),
    ).toThrow(RangeError);
  });
});

describe("pickBestXi", () => {
  test("puts men where they belong and one substitute on the bench for each group", () => {
    // The spare men stand before the eleven, so a pick by squad order alone would fail. Of 19 men
    // 18 are used: the third keeper stays out.
    const squad = squadOf(`ST GK AML GK MC DR ${eleven} DC ST`);
    squad[0]!.ovr = 14;
    const { xi, bench } = pickBestXi(squad, "4-4-2");
    expect(xi.map((player) => player.roles![0]).join(" ")).toBe(eleven);
    expect(xi).toContain(squad[0]);
    // The three keepers are equal, and the first in the squad plays.
    expect(xi[0]).toBe(squad[1]);
    expect(bench.map((player) => player.roles![0])).toEqual(["GK", "DC", "DR", "MC", "ST", "AML", "ST"]);
    expect(new Set([...xi, ...bench]).size).toBe(18);
  });

  test("eleven men: all play, the bench is empty, the worst keeper keeps goal", () => {
    const squad = squadOf(eleven, 18);
    squad[0]!.ovr = 1;
    // This formation wants a third DC and a DM, which the squad lacks, so men must play out of
    // position.
    const { xi, bench } = pickBestXi(squad, "3-5-2");
    expect([new Set(xi).size, bench.length, xi[0]]).toEqual([11, 0, squad[0]]);
  });

  test("ten men are an error; a man without a rating plays only when he must", () => {
    expect(() => pickBestXi(squadOf(eleven).slice(1), "4-4-2")).toThrow(RangeError);
    const squad = squadOf(`${eleven} ST`);
    squad[9]!.ovr = Number.NaN;
    expect(pickBestXi(squad, "4-4-2").xi).not.toContain(squad[9]);
    // Without the twelfth man there is no other choice.
    expect(pickBestXi(squad.slice(0, 11), "4-4-2").xi).toContain(squad[9]);
  });

  test("a bonus and a value of the caller's own decide", () => {
    const squad = squadOf(`${eleven} ST`);
    // The third striker is level with the other two and comes last; the bonus of 5 lifts him past
    // them.
    const forced = pickBestXi(squad, "4-4-2", (player) => (player === squad[11] ? 5 : 0));
    expect(forced.xi).toContain(squad[11]);
    const swapped = pickBestXi(squad, "4-4-2", undefined, (player, position) =>
      player === squad[1] && position === "ST" ? 20 : 10,
    );
    // Slot 9 is the first ST of a 4-4-2: the left back goes there because the caller's value, not
    // his role, counts.
    expect(swapped.xi.indexOf(squad[1]!)).toBe(9);
  });
});

test("buildMatchTeam: numbers, ids, roles and feet", () => {
  const squad = squadOf(`${eleven} GK DC ST`).map((player, i) => ({
    ...player,
    no: [1, 9, 9, 3, 0][i] ?? 20 + i,
  }));
  squad[1]!.short = "";
  Object.assign(squad[2]!, { foot: "B", weak: 17, nat: "GHA" });
  const team = buildMatchTeam(squad, 7, "ılgaz", "4-4-2", { tempo: 0.9 }, ["#111111", "#eeeeee"]);
  expect(team).toMatchObject({ short: "ILG", color: "#111111", color2: "#eeeeee" });
  expect(team.tactics).toEqual({
    formation: "4-4-2",
    mentality: 0.5,
    pressing: 0.5,
    line: 0.5,
    width: 0.5,
    tempo: 0.9,
    directness: 0.4,
  });
  // The second 9 is taken and 0 is no shirt number, so these men get the lowest free ones, 2 and
  // 4. The sixth keeps his own 20 + 5.
  expect(team.players.map((player) => player.number).slice(0, 6)).toEqual([1, 9, 2, 3, 4, 25]);
  // The 7 passed in gives 7 x 100 + i, running on through the bench.
  expect(team.players.map((player) => player.id)).toEqual(team.players.map((_, i) => 700 + i));
  expect(team.players[1]!.short).toBe("");
  expect(team.players[2]).toMatchObject({ foot: "B", weakFoot: 17, nat: "GHA", role: "DC" });
  expect(team.players[13]!.role).toBe("ST");
});
