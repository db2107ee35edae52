/*
 * Checks the role tables for consistency, the automatic choice of a role, and what happens to
 * fixed roles when the formation changes.
 */
import { expect, test } from "vitest";
import { withLanguage } from "../i18n/language.ts";
import type { Attributes } from "../model/attributes.ts";
import { formationSlots } from "../model/formations.ts";
import { evenAttributes } from "./match_fixture.ts";
import {
  autoRole,
  explicitSlotRole,
  positionRoles,
  remapSlotRoles,
  roleFit,
  roleLibrary,
} from "./role_library.ts";

test("every role can be played somewhere, and its weights are a whole", () => {
  const playable = new Set(Object.values(positionRoles).flat());
  for (const role of Object.values(roleLibrary)) {
    expect(playable.has(role.id), role.id).toBe(true);
    // `roleFit` divides by the sum of the weights, so this could still pass with weights that do
    // not add up to 1; the next check catches those.
    expect(roleFit(evenAttributes, role.id)).toBeCloseTo(11);
    expect(Object.values(role.fit).reduce((sum, weight) => sum + weight, 0)).toBeCloseTo(1);
  }
  expect(playable.size).toBe(26);
  expect(withLanguage("en", () => roleLibrary.tm.name)).toBe("Target man");
  expect(withLanguage("tr", () => roleLibrary.tm.tag)).toBe("HF");
});

test("a player gets the role that suits him and his side", () => {
  const striker = { ...evenAttributes, heading: 17, strength: 17, jumping: 16 };
  expect(autoRole(evenAttributes, "DR")).toBe("fb");
  expect(autoRole(evenAttributes, "ML", "Kanat oyunu")).toBe("wm");
  // The winger scores 11.75 + 2 - 1.2 = 12.55 against 11 + 1.4 = 12.4 for the default `wm`; with
  // dribbling at 11 he reached only 11.8.
  expect(autoRole({ ...evenAttributes, dribbling: 14 }, "ML", "Kanat oyunu")).toBe("winger");
  expect(autoRole(striker, "ST")).toBe("tm");
  // Missing attributes make every score NaN, which beats nothing, so the position's first role
  // stands.
  expect(autoRole({} as Attributes, "ST")).toBe("cf");
});

test("fixed roles follow their player's kind of slot to another formation", () => {
  const [from, to] = [formationSlots("4-4-2"), formationSlots("4-3-3")];
  const roles = from.map(() => null as string | null);
  roles[4] = "wb";
  roles[7] = "ap";
  // This one is missing from `expected`: no slot of the new formation takes it over.
  roles[8] = "winger";
  roles[10] = "poach";
  const expected = to.map(() => null as string | null);
  expected[4] = "wb";
  expected[6] = "ap";
  expected[9] = "poach";
  expect(remapSlotRoles(roles, from, to)).toEqual(expected);
  expect(
    remapSlotRoles(
      from.map(() => null),
      from,
      to,
    ),
  ).toBeUndefined();
  // A winger is not among the roles of a centre-back, so the fixed role is ignored.
  const tactics = { formation: "4-4-2" as const, roles: [null, null, "winger"] };
  expect(
    explicitSlotRole(
      { ...tactics, mentality: 0, pressing: 0, line: 0, width: 0, tempo: 0, directness: 0 },
      2,
      "DC",
    ),
  ).toBeNull();
});
