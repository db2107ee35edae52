/*
 * Checks the board's markup as text, and the run vectors as numbers, on an even match from the
 * fixture. The expected spots follow from the slots of the formations, so a change to the scale of
 * the board or to a formation changes them too.
 */
import { expect, test } from "vitest";
import { evenMatch, evenTeam } from "../engine/match_fixture.ts";
import { balancedSliders } from "../model/tactics.ts";
import { tacticsBoardSvg } from "./board.ts";
import { roleRunVector } from "./runs.ts";

test("the board shows every player at the spot of its phase, with names that fit their tape", () => {
  const team = evenTeam(0);
  team.tactics = { ...balancedSliders, formation: "4-3-3", dshape: "4-1-4-1" };
  // Thirteen letters are one too many and become eleven and a dot; twelve still fit. The third
  // name must come out escaped.
  const names = ["Abcdefghijklm", "Abcdefghijkl", "<b>&", "山田太郎"];
  names.forEach((short, i) => {
    team.players[i]!.short = short;
  });
  const engine = evenMatch({}, team);
  const attacking = tacticsBoardSvg(engine, 0, null, new Map());
  const defending = tacticsBoardSvg(engine, 0, null, new Map(), undefined, "def");

  expect(attacking.match(/class="marker"/g)).toHaveLength(11);
  expect(attacking).toContain(">Abcdefghijk.<");
  expect(attacking).toContain(">Abcdefghijkl<");
  expect(attacking).toContain(">&lt;b&gt;&amp;<");
  // its signs are as wide as two letters each
  expect(attacking).toMatch(/M-7\.3\d* -2\.1H[^>]*><text[^>]*>山田太郎</);
  // the lone striker at depth 58 falls back to 54
  expect(attacking).toContain("translate(34.00px,9.52px)");
  // 105 - (8 + (54 - 4) * 1.62) = 16; depth 58 gave 9.52 in the same way.
  expect(defending).toContain("translate(34.00px,16.00px)");
});

test("who goes off is crossed out beside the number of who comes on", () => {
  const engine = evenMatch();
  const incoming = engine.bench[0][2]!;
  // The key is the id of the player who goes off, the value the id of the one who comes on.
  const board = tacticsBoardSvg(engine, 0, null, new Map([[engine.players[4]!.def.id, incoming.id]]));
  expect(board.match(/class="off"/g)).toHaveLength(1);
  expect(board).toMatch(new RegExp(`class="on"[^>]*>${incoming.number}<`));
});

test("sliders and roles decide who runs, and which way", () => {
  const fullBack = { role: "DL", ax: 24, y: 9 } as const;
  const run = (mentality: number) => roleRunVector("fb", fullBack, { ...balancedSliders, mentality });
  expect(run(0.35)).toBeNull();
  // Negative is up the board, towards the other goal.
  expect(run(0.5)![1]).toBeCloseTo(-9.2);
  // inward: to the right from the left side; a striker in the middle counts as a right-sided one
  expect(roleRunVector("if", { role: "AML", ax: 55, y: 10 }, balancedSliders)).toEqual([12, -13]);
  expect(roleRunVector("poach", { role: "ST", ax: 58, y: 34 }, balancedSliders)).toEqual([2, -15]);
});
