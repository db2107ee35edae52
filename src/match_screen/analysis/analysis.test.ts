/*
 * Checks what the report and the statistics bars show at a given moment of a match. The tests
 * write events, substitutions and kit colours by hand into an engine or a plain list, then read
 * the returned sets, colours and markup. No match is played, so each expected number can be worked
 * out from the lines above it.
 */
import { expect, test } from "vitest";
import { MatchEngine } from "../../engine/match_engine.ts";
import type { MatchEvent } from "../../engine/match_state.ts";
import { withLanguage } from "../../i18n/language.ts";
import { randomTeam } from "../../model/random_team.ts";
import { displayColours, teamDisplayColour } from "../panels/display_colour.ts";
import { matchStatsBars } from "../panels/statistics_bars.ts";
import { scoredShots } from "./analysis_maps.ts";
import { playerRatingsTable } from "./player_ratings.ts";

const newMatch = (): MatchEngine => new MatchEngine(randomTeam(1, "Ev", 12), randomTeam(2, "Konuk", 12), 1);

test("a rebound makes one goal of two shots, and none before it is seen", () => {
  const events: MatchEvent[] = [
    { t: 10, type: "shot", team: 0, player: 1 },
    { t: 11, type: "save", team: 1, player: 100, other: 1 },
    { t: 12, type: "shot", team: 0, player: 2 },
    { t: 12.6, type: "goal", team: 0, player: 2 },
  ];
  // The set holds the time of the shot, 12, and not that of the goal, 12.6. The saved shot at 10
  // stays out.
  expect([...scoredShots(events, 60)]).toEqual([12]);
  // At 12.5 the shot has been taken, but its goal at 12.6 is still to come.
  expect([...scoredShots(events, 12.5)]).toEqual([]);
});

test("players are told apart by what they did up to the moment", () => {
  const engine = newMatch();
  const [starter] = engine.appeared;
  // He takes the starter's place at 1500, the same second in which the other goes off, and leaves
  // at 2400 himself.
  const substitute = engine.bench[0][2]!;
  starter!.off = 1500;
  engine.appeared.push({ def: substitute, team: 0, role: "MC", on: 1500, off: 2400, idx: 0 });
  for (const t of [100, 200]) engine.events.push({ t, type: "goal", team: 0, player: starter!.def.id });
  engine.t = 5600;
  const table = (time: number) => withLanguage("en", () => playerRatingsTable(engine, time));
  expect(table(1000)).toMatch(/2× goal/);
  expect(table(1000)).not.toMatch(/on<\/i>|off<\/i>|player of the match/);
  // Second 1500 lies in the 26th minute and 2400 in the 41st. Sorting makes the order of the rows
  // irrelevant.
  expect(
    table(5600)
      .match(/[\d']+ (on|off)(?=<\/i>)/g)
      ?.sort(),
  ).toEqual(["26' off", "26' on", "41' off"]);
  // Infinity lies past the engine's time, so the missing mark can come from `finished` alone.
  expect(table(Infinity)).not.toContain("player of the match");
  engine.finished = true;
  expect(table(Infinity).match(/player of the match/g)).toHaveLength(1);
});

test("a dark kit is light in bars, and an empty row is no lead", () => {
  const engine = newMatch();
  engine.teams[0].color = "#101010";
  engine.teams[0].color2 = "#0a1a3a";
  engine.teams[1].color = "red;background:url(//x)";
  expect(teamDisplayColour(engine, 0)).toBe("#e9ece6");
  const sides = (...kits: [string, string][]) =>
    displayColours({ teams: kits.map(([color, color2]) => ({ color, color2 })) as typeof engine.teams });
  // Navy gives way to the yellow second colour, while the pale away shirt stays.
  expect(sides(["#0a2a6b", "#ffe000"], ["#f4f4f4", "#141414"])).toEqual(["#ffe000", "#f4f4f4"]);
  expect(sides(["#ffffff", "#101010"], ["#0a2a6b", "#d01020"])).toEqual(["#ffffff", "#d01020"]);
  // The away side's black is too dark and its white is taken by the home side, so a third colour
  // steps in.
  expect(sides(["#ffffff", "#101010"], ["#101010", "#ffffff"])).toEqual(["#ffffff", "#f2c94c"]);
  // whoever plays in sky blue keeps it
  expect(sides(["#141414", "#6cabdd"], ["#6cabdd", "#ffffff"])).toEqual(["#e9ece6", "#6cabdd"]);
  engine.stats[0].shots = 3;
  engine.stats[1].shots = 1;
  const bars = matchStatsBars(engine, engine.stats);
  expect(bars).toMatch(/--c0:#e9ece6;--c1:#808080/);
  expect(bars).toMatch(/versus" style="--share:75\.0%"><b>3<\/b><span>Şut/);
  // Shots are the one row with figures, 3 of 4 being 75.0%; the other twelve are empty.
  expect(bars.match(/versus none/g)).toHaveLength(12);
});
