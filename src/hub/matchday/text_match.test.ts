/*
 * Plays a text match frame by frame and compares it with the same match run in one go, then checks
 * how scorers are written. The commentary banks are loaded before a match begins.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { loadCommentaryBanks } from "../../commentary/banks/index.ts";
import { beginTextMatch, goalsTold, playTextFrame, scorersTold, textMatchResult } from "./text_match.ts";

test("a match in slices is the match of its seed, and no goal is on the board before it has been told", async () => {
  await loadCommentaryBanks();
  const career = madeCareer();
  const [match, whole] = [beginTextMatch(career), beginTextMatch(career)];
  const boards: number[] = [];
  for (let time = 0; ; time += 1000 / 60) {
    // Clears the reading pause, so the next line need not wait until the last one has been read.
    match.readUntil = 0;
    const line = playTextFrame(match, time);
    if (line === false) break;
    if (line?.kind === "goal") boards.push(goalsTold(match).length);
    const ahead = match.engine.events.filter(({ type }) => type === "goal").length;
    // The engine has scored a goal that is still untold, and the board must not show it yet.
    if (ahead > boards.length) expect(goalsTold(match)).toHaveLength(boards.length);
  }
  whole.engine.run();
  expect(boards.length).toBeGreaterThan(0);
  expect(boards).toEqual(boards.map((_, i) => i + 1));
  expect(textMatchResult(match)).toEqual(textMatchResult(whole));
});

test("scorers stand under the side that got the goal, own goals with their mark", async () => {
  await loadCommentaryBanks();
  const match = beginTextMatch(madeCareer());
  const [home, away] = match.engine.teams.map(({ players }) => players[9]!);
  Object.assign(home!, { name: "Ali Veli", short: "Veli" });
  Object.assign(away!, { name: "Can Oyun", short: "Oyun" });
  // Times are in seconds: 700 falls in minute 12, 900 in minute 16, and 2800 in the second minute
  // after 45. The own goal counts for team 0 but names the away player through other.
  const goals = [
    { t: 700, type: "goal", team: 0, player: home!.id },
    { t: 900, type: "goal", team: 0, other: away!.id, detail: "own" },
    { t: 2800, type: "goal", team: 0, player: home!.id },
  ] as const;
  expect(scorersTold(match, goals, 0, "o.g.")).toEqual(["Veli 12', 45+2'", "Oyun (o.g.) 16'"]);
  expect(scorersTold(match, goals, 1, "o.g.")).toEqual([]);
  // With two players called Veli in the team, the short name is no longer enough and the full one
  // is expected.
  Object.assign(match.engine.teams[0].players[3]!, { name: "Cem Veli", short: "Veli" });
  expect(scorersTold(match, goals.slice(0, 1), 0, "o.g.")).toEqual(["Ali Veli 12'"]);
});
