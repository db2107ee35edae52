/*
 * Checks roleMisfit with a table of players, positions and expected costs, from the main position
 * up to a swap between goal and field.
 */
import { expect, test } from "vitest";
import { type PositionCode, type Positioned, roleMisfit } from "./positions.ts";

test("playing a man out of position costs more the farther he is from home", () => {
  // With no roles listed, the forward gets his group's defaults ST, AML and AMR, so AMR costs him
  // just 0.3.
  const forward: Positioned = { pos: "FW", roles: [] };
  const cases: [Positioned, PositionCode, number][] = [
    [forward, "ST", 0],
    [forward, "AMR", 0.3],
    [forward, "DC", 3.1],
    [{ pos: "DF", roles: ["DR"] }, "DL", 1.7],
    [{ pos: "MF", roles: ["MC"] }, "AMC", 1],
    [{ pos: "FW", roles: ["ST"] }, "ML", 2.7],
    [{ pos: "FW", roles: ["ST"] }, "GK", 30],
    [{ pos: "GK" }, "ST", 30],
    [{ pos: "GK", roles: ["GK", "ST"] }, "ST", 0.3],
  ];
  // The costs are sums of decimal fractions, which floating point doesn't hold exactly, hence the
  // closeness check.
  for (const [player, position, cost] of cases) expect(roleMisfit(player, position)).toBeCloseTo(cost, 12);
});
