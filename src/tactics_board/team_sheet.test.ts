/*
 * Checks the team sheet's markup as plain strings, without a page to draw on. Every call of the
 * sheet looks at the engine anew, in English, so a test changes the engine, the options or the
 * selection and simply asks for the sheet again. The selection lives in state shared by the whole
 * module, hence the reset before each test.
 */
import { beforeEach, expect, test } from "vitest";
import { evenMatch } from "../engine/match_fixture.ts";
import { withLanguage } from "../i18n/language.ts";
import type { TacticsScreenOptions } from "./options.ts";
import { resetTacticsScreenState, tacticsScreenState as state } from "./screen_state.ts";
import { abbreviatedPlayerName, teamSheetMarkup } from "./team_sheet.ts";
import { lookAtTactics } from "./view.ts";

beforeEach(resetTacticsScreenState);

function playing() {
  const engine = evenMatch();
  engine.step();
  // the opening kick-off is taken, no dead ball is near
  engine.setup = null;
  const options: TacticsScreenOptions = {
    team: 0,
    prematch: false,
    playbackTime: 0,
    onStart: () => {},
    onClose: () => {},
  };
  // An empty object does for the root: the view only carries it along and the sheet never reads
  // it. The options are read at each call, so a test may move the playback time afterwards.
  const sheet = () =>
    withLanguage("en", () => teamSheetMarkup(lookAtTactics({} as HTMLElement, engine, options, () => {})));
  return {
    engine,
    sheet,
    options,
    ids: engine.players.slice(0, 11).map(({ def }) => def.id),
    bench: engine.bench[0],
  };
}

/** The substitutes as the sheet lists them: id, and whether he can be tapped. */
const substitutes = (sheet: string) =>
  [...sheet.matchAll(/data-in="(\d+)"( aria-disabled)?/g)].map(([, id, off]) => `${id}${off ? " off" : ""}`);

test("substitutes can be tapped once a player is chosen, who suits his place first", () => {
  const { sheet, ids, bench } = playing();
  expect(substitutes(sheet()).every((row) => row.endsWith("off"))).toBe(true);
  state.selectedOutPlayerId = ids[9]!;
  const striker = bench.find(({ role }) => role === "ST")!;
  // Once a starter is selected the bench is sorted by how well each substitute suits his place, so
  // the striker leads for the one and the goalkeeper for the other.
  expect(substitutes(sheet())[0]).toBe(String(striker.id));
  expect(sheet()).toContain(`class="man fit" data-in="${striker.id}"`);
  state.selectedOutPlayerId = ids[0]!;
  expect(substitutes(sheet())[0]).toBe(String(bench.find(({ role }) => role === "GK")!.id));
});

test("five substitutions are all there are, until extra time brings one more", () => {
  const { engine, sheet, options, ids } = playing();
  // Four made and one asked for use up the five: 5 - 4 - 1 = 0. A pending request counts before it
  // is carried out.
  engine.subsMade[0] = 4;
  engine.requestSub(0, ids[5]!, engine.bench[0][1]!.id);
  state.selectedOutPlayerId = ids[6]!;
  expect(sheet()).toContain("0 subs left");
  expect(sheet()).toContain("made at the next stoppage");
  expect(substitutes(sheet()).every((row) => row.endsWith("off"))).toBe(true);

  engine.half = 3;
  // The allowance follows the clock on the screen. Extra time begins at 5600, so at playback time
  // 0 nothing changes; at 5600 it is 6 - 4 - 1 = 1.
  engine.events.push({ ...engine.events[0]!, type: "extratime", t: 5600 });
  expect(sheet(), "the engine is ahead of the screen").toContain("0 subs left");
  options.playbackTime = 5600;
  expect(sheet()).toContain("1 sub left");
  expect(substitutes(sheet()).some((row) => !row.endsWith("off"))).toBe(true);
});

test("the user is told when the side has no stoppage left to change players", () => {
  const { engine, sheet, ids } = playing();
  state.selectedOutPlayerId = ids[6]!;
  engine.t = 2000;
  // All three stoppages lie before the present time of 2000.
  engine.subWindows[0].push(600, 1200, 1800);
  expect(sheet()).toContain("until the next break");
  engine.half = 2;
  engine.half2Start = 1998;
  expect(sheet()).not.toContain("stoppages");
  engine.t = 4000;
  expect(sheet()).toContain("any further change");
});

test("a selection of a player who has left the pitch is forgotten", () => {
  const { engine, sheet } = playing();
  state.selectedOutPlayerId = engine.players[5]!.def.id;
  // Only the flag is set here. The next drawing no longer finds him among the starters and clears
  // the selection.
  engine.players[5]!.off = true;
  sheet();
  expect(state.selectedOutPlayerId).toBeNull();
});

test("names are shortened by the first name", () => {
  const short = (name: string, short?: string) => abbreviatedPlayerName({ name, short });
  expect(short("Şükrü Can Demir")).toBe("Ş. Demir");
  expect(short("Ronaldinho")).toBe("Ronaldinho");
  expect(short("Van Dyk Jr", "Van Dyk")).toBe("Van Dyk");
});
