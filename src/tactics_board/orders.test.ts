/*
 * Presses the keys of the orders panel against a real engine and checks the tactics, the logged
 * labels and the screen state that result. Each tap builds a new view and takes its handler from
 * orderActions, as a redrawn screen would.
 */
import { beforeEach, expect, test } from "vitest";
import { evenMatch } from "../engine/match_fixture.ts";
import { orderActions } from "./orders.ts";
import { resetTacticsScreenState, tacticsScreenState as state } from "./screen_state.ts";
import { changeRoutine } from "./set_pieces.ts";
import { lookAtTactics } from "./view.ts";

// The screen state is shared by the whole module, so an open slot or a phase would leak into the
// next test.
beforeEach(resetTacticsScreenState);

/**
 * Finds no element, which scrollToPart accepts by doing nothing.
 */
const page = { querySelector: () => null } as unknown as HTMLElement;

/** A match just kicked off, so that every order is logged; `tap` presses a key as the screen shows it then. */
function screen() {
  const engine = evenMatch();
  engine.step();
  const options = { team: 0, prematch: false, onStart: () => {}, onClose: () => {} } as const;
  const look = () => lookAtTactics(page, engine, options, () => {});
  const tap = (key: string, value: string, dataset = {}) =>
    orderActions(look())[key]!(value, { dataset } as HTMLElement);
  return {
    tactics: engine.teams[0].tactics,
    tap,
    slide: (percent: number) => tap("slider", String(percent), { slider: "tempo" }),
    // The label given to setTactics comes back as the detail of a "tactic" event.
    labels: () => engine.events.flatMap(({ type, detail }) => (type === "tactic" ? [detail] : [])),
  };
}

test("a new formation keeps the shape that it allows and drops any other", () => {
  const { tactics, tap, labels } = screen();
  tap("preset", "Tiki-taka");
  tap("formation", "4-2-3-1");
  // The preset brought the 4-1-4-1 shape, which 4-2-3-1 allows and 3-5-2 does not.
  expect(tactics).toMatchObject({ formation: "4-2-3-1", dshape: "4-1-4-1" });
  tap("formation", "3-5-2");
  expect(tactics).toMatchObject({ formation: "3-5-2", dshape: undefined });
  tap("shape", "5-4-1");
  tap("shape", "same");
  expect(tactics.dshape).toBeUndefined();
  expect(labels()).toEqual([
    "preset:Tiki-taka",
    "formation:4-2-3-1",
    "formation:3-5-2",
    "dshape:5-4-1",
    "dshape:same",
  ]);
  // The last tap was on a shape, and that turns the board to the defensive phase.
  expect(state.boardPhase).toBe("def");
});

test("a fixed role is given for the open slot, and taken back with no list left behind", () => {
  const { tactics, tap, labels } = screen();
  // With no slot open the role key returns early, so this tap is neither stored nor logged.
  tap("role", "poach");
  expect(tactics.roles).toBeUndefined();
  tap("slot", "9");
  tap("role", "poach");
  expect(tactics.roles?.[9]).toBe("poach");
  expect(labels()[0]).toMatch(/^role:poach:./);
  tap("role", "");
  expect(tactics.roles).toBeUndefined();
  expect(labels()[1]).toBe("role:auto");
  // This preset brings another formation, which closes the open slot.
  tap("preset", "Gegenpress");
  expect(state.openRoleSlot).toBeNull();
});

test("a slider that is let go where it was orders nothing", () => {
  const { tactics, slide, labels } = screen();
  // Tempo already stands at 0.5, so only the moves to 0.7 and back to 0.6 are logged.
  slide(50);
  slide(70);
  slide(60);
  expect(tactics.tempo).toBe(0.6);
  expect(labels()).toEqual(["tempo:+", "tempo:-"]);
});

test("a corner key changes one part of the routine and fills in the rest", () => {
  expect(changeRoutine({}, "box:7")).toEqual({ ck: "mix", box: 7, up: 1 });
  expect(changeRoutine({ up: 0 }, "ck:near")).toEqual({ ck: "near", box: 5, up: 0 });
});
