/*
 * Checks what a seed, a pair of clubs and the page's address make of a quick match, and how a
 * career's choice about substitutions reaches the engine. The squads of clubs come from a map that
 * the tests fill, so each test decides whether a side is invented or known. Plans are compared
 * directly or handed to the match preparation to look at the engine that results.
 */
import { expect, test, vi } from "vitest";
import { topTierClubs } from "../model/club_registry.ts";
import { colourDistance } from "../model/colours.ts";
import type { MatchTeam } from "../model/match_team.ts";
import type { Player } from "../model/player.ts";
import { randomTeam } from "../model/random_team.ts";
import type { CareerMatchContext } from "./handlers.ts";
import { prepareMatch } from "./match_start.ts";
import { planQuickMatch } from "./quick_match.ts";
import { newTestMatch, testPorts } from "./testing/match_fixture.ts";

/**
 * Vitest moves the mock above the imports, so the map it reads has to be created just as early.
 */
const squads = vi.hoisted(() => new Map<string, Player[]>());
vi.mock("../world_data/world_queries.ts", async (importOriginal) => ({
  ...(await importOriginal<object>()),
  // A club that is not in the map has no squad; the rest of the module stays real.
  clubSquadData: (id: string) => (squads.has(id) ? { players: squads.get(id) } : undefined),
}));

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

test("who replaces his tired players himself does so in every match", () => {
  const plan = planQuickMatch(testPorts.preferredHomeClub, new URLSearchParams(), 4);
  // Holds just the parts of a career context that this test needs, hence the cast further down.
  const career = (substitutes: boolean) => ({ assistant: { substitutes, allow() {} }, story: {} });
  const allowed = (substitutes: boolean) => {
    const careerMatchContext = career(substitutes) as unknown as CareerMatchContext;
    return prepareMatch(testPorts, { ...plan, careerMatchContext }).engine;
  };
  expect(allowed(true).ai.subs).toEqual([true, true]);
  // Only side 0, the user's, loses its automatic changes; the opponent keeps them.
  expect(allowed(false).ai.subs).toEqual([false, true]);
  // a match that is played again learns it from its orders
  expect(allowed(false).orders).toEqual([{ t: 0, team: 0, assistant: false }]);
});

test("nobody has a namesake on the other side: an invented man gives way, by his name alone", () => {
  const names = ({ players }: MatchTeam) => players.map(({ name }) => name);
  const nameless = ({ players }: MatchTeam) => players.map((player) => ({ ...player, name: "" }));
  const [one, other] = topTierClubs;
  for (let seed = 0; seed < 100; seed++) {
    const plan = () =>
      planQuickMatch(testPorts.preferredHomeClub, new URLSearchParams(), seed, { home: one!, away: other! });
    // The pass before left a squad for the away club, which would no longer be invented.
    squads.clear();
    const invented = plan();
    // All 36 names of the two sides together must differ.
    expect(new Set([...names(invented.home), ...names(invented.away)]).size).toBe(36);
    // Below seed 1000 the away side is made from seed + 1. With the names blanked it must equal a
    // team made directly from that number, so giving way to a namesake changed nothing else.
    expect(nameless(invented.away)).toEqual(
      nameless(randomTeam(seed + 1, "", 12, invented.away.tactics.formation)),
    );

    // The away club now gets a squad with exactly the names that the invented home side had, so
    // that every one of them clashes.
    const squad = invented.home.players.map(
      ({ name, role }, id): Player => ({ id, name, pos: role === "GK" ? "GK" : "MF", ovr: 12 }),
    );
    squads.set(other!.id, squad);
    const known = plan();
    // The known names stay, whatever order the team puts them in, and the invented side has to
    // give up all of its own.
    expect(names(known.away).sort()).toEqual(names(invented.home).sort());
    expect(names(known.home).filter((name) => names(known.away).includes(name))).toEqual([]);
  }
});

test("the address names clubs and makes a cup tie", () => {
  // Leaves out the first club, which is the fallback, so that a named club cannot be mistaken for
  // it.
  const [, first, second] = topTierClubs;
  const plan = (address: string) =>
    planQuickMatch(testPorts.preferredHomeClub, new URLSearchParams(address), 7);
  const named = plan(`ev=${first!.id}&dep=${second!.id}&kupa=final`);
  expect([named.home.club, named.away.club, named.knockout]).toEqual([
    first!.id,
    second!.id,
    { final: true },
  ]);
  // An id that no club has falls back to the preferred home club.
  expect(plan("ev=nobody&kupa").home.club).toBe(topTierClubs[0]!.id);
  const match = prepareMatch(testPorts, named);
  expect([match.matchAtmosphere.confetti, match.engine.knockout?.final]).toEqual([true, true]);
  // Outside a career both sides change players by themselves, but only the opponent changes its
  // own tactics.
  expect(match.engine.ai).toEqual({ tactics: [false, true], subs: [true, true] });
});
