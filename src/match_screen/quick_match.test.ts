import { expect, test } from "vitest";
import { topTierClubs } from "../model/club_registry.ts";
import { colourDistance } from "../model/colours.ts";
import { prepareMatch } from "./match_start.ts";
import { planQuickMatch } from "./quick_match.ts";
import { newTestMatch, testPorts } from "./testing/match_fixture.ts";

test("the same seed gives the same match, with different styles and kits that can be told apart", () => {
  const [a, b] = [newTestMatch(1000), newTestMatch(1000)];
  expect(a.refereeName).toBe(b.refereeName);
  expect(a.engine.teams).toEqual(b.engine.teams);
  const [home, away] = a.engine.teams;
  expect(home.tactics).not.toEqual(away.tactics);
  expect(colourDistance(home.color, away.color)).toBeGreaterThanOrEqual(140);
  // the first player of such a seed has the id 0
  expect(a.engine.who(0)).toBe(home.players[0]);
});

test("the address names clubs and makes a cup tie", () => {
  const [, first, second] = topTierClubs;
  const plan = (address: string) => planQuickMatch(testPorts.world, new URLSearchParams(address), 7);
  const named = plan(`ev=${first!.id}&dep=${second!.id}&kupa=final`);
  expect([named.home.club, named.away.club, named.knockout]).toEqual([
    first!.id,
    second!.id,
    { final: true },
  ]);
  expect(plan("ev=nobody&kupa").home.club).toBe(topTierClubs[0]!.id);
  const match = prepareMatch(testPorts, named);
  expect([match.matchAtmosphere.confetti, match.engine.knockout?.final]).toEqual([true, true]);
  expect(match.engine.ai).toEqual({ tactics: [false, true], subs: [true, true] });
});
