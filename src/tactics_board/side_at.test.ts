/*
 * Runs an even match ahead to a second booking, an injury and two changes, then checks what sideAt
 * tells of team 0 before and after them. At 1000 the old eleven must still stand; at 1020 the
 * result must equal the engine's own state.
 */
import { expect, test } from "vitest";
import { card, injure } from "../engine/challenges.ts";
import { evenMatch } from "../engine/match_fixture.ts";
import { applyPendingSubs } from "../engine/substitutions.ts";
import { sideAt } from "./side_at.ts";

test("a side is shown without what the screen has not come to yet", () => {
  const m = evenMatch();
  const [, , , , offender, victim, , tired] = m.players;
  m.t = 600;
  card(m, offender!, false);
  // The second yellow sends him off, which is why ten players are left at 1020.
  m.t = 1010;
  card(m, offender!, false);
  injure(m, victim!);
  tired!.stamina = 0.8;
  m.requestSub(0, tired!.def.id, 113);
  applyPendingSubs(m);
  m.t = 1036;

  // The lowest stamina on the pitch stands in for the injured player's, hence 0.6 for him below,
  // while the tired one keeps his own 0.8.
  m.players[8]!.stamina = 0.6;
  const before = sideAt(m, 0, 1000);
  expect(before.players.map(({ def }) => def.id)).toEqual([
    100, 101, 102, 103, 104, 105, 106, 107, 108, 109, 110,
  ]);
  expect(before.players[4]).toMatchObject({ yellow: 1, off: false });
  expect([5, 7].map((place) => before.players[place]!.stamina)).toEqual([0.6, 0.8]);
  expect(before.bench.map(({ id }) => id)).toEqual([111, 112, 113, 114, 115, 116, 117]);
  // the change that was asked for can be told, the one for the injured player cannot
  expect([...before.pending]).toEqual([[107, 113]]);
  expect(before.subsMade).toBe(0);

  const after = sideAt(m, 0, 1020);
  expect(after.players.map(({ def }) => def.id)).toEqual(m.active[0].map(({ def }) => def.id));
  expect(after.players).toHaveLength(10);
  expect(after.bench).toEqual(m.bench[0]);
  expect([after.pending.size, after.subsMade]).toEqual([0, 2]);
});
