/*
 * Checks the season's honours and the interest of clubs in a manager. The first test builds one
 * table of figures and changes it step by step, so each expectation rests on the seasons set
 * before it, and the order of the lines matters. The second uses fixed seeds, so its draws can be
 * repeated.
 */
import { expect, test } from "vitest";
import { SeededRandom } from "../../model/random.ts";
import { drawClubsByInterest, jobInterest } from "./job_interest.ts";
import { homeWorld } from "./people_fixture.ts";
import { newPlayerStatus } from "./player_status.ts";
import type { PlayerStatus } from "./records.ts";
import { leagueSeasonAwards } from "./season_honours.ts";
import { clubReputation } from "./values.ts";

test("honours go to the best who played enough, and nobody fills two places of the eleven", () => {
  const world = homeWorld();
  const clubs = ["besiktas", "corum"];
  const statuses: Record<string, PlayerStatus> = {};
  // The sum is games times rating, so the average comes out as the rating given here.
  const season = (id: number, apps: number, rating: number, assists = 0) => {
    statuses[id] = { ...newPlayerStatus(), apps, rsum: apps * rating, assists };
  };
  const awards = () => leagueSeasonAwards(world, statuses, [], 2026, clubs);
  expect(awards()).toEqual({ list: [], xi: [] });

  const { players } = world.clubs["besiktas"]!;
  // Eleven games miss each minimum (12, 15 and 20), and without assists or goals no honour is left
  // to give.
  for (const { id } of players) season(id, 11, 7);
  expect(awards()).toEqual({ list: [], xi: [] });
  for (const { id } of players) season(id, 30, 7);
  const [keeper, rare, boy, giver, wide] = [
    players[0]!,
    players[4]!,
    players[14]!,
    players[15]!,
    players[7]!,
  ];
  boy.born = 2006;
  season(keeper.id, 34, 7.2);
  // With 16 games he may enter the eleven but not win the keeper's honour, which needs 20. His 7.5
  // beats the keeper's 7.2, yet the honoured man must get the place.
  const deputy = players.find(({ id, roles }) => roles[0] === "GK" && id !== keeper.id)!;
  season(deputy.id, 16, 7.5);
  season(rare.id, 5, 9);
  // Twelve games are just enough for the young player's honour, but too few for the main one,
  // where his 8 would beat the 7.8 of `wide`.
  season(boy.id, 12, 8);
  season(giver.id, 30, 6, 9);
  season(wide.id, 31, 7.8, 9);
  // These scorers belong to no squad, so the club must come from the goal entries.
  const goals = [3, 3].map((min) => ({ club: "corum", player: "19000", name: "Free Man", min }));
  // level with him
  goals.push(...goals.map((goal) => ({ ...goal, player: "19001", name: "Other Man" })));
  const { list, xi } = leagueSeasonAwards(world, statuses, [{ goals }], 2026, clubs);
  expect(list.map(({ id, player, club }) => [id, player, club])).toEqual([
    ["golkrali", 19000, "corum"],
    ["golkrali", 19001, "corum"],
    ["oyuncu", wide.id, "besiktas"],
    ["genc", boy.id, "besiktas"],
    ["asist", giver.id, "besiktas"],
    ["kaleci", keeper.id, "besiktas"],
  ]);
  expect(new Set(xi.map(({ player }) => player)).size).toBe(xi.length);
  expect(xi.length).toBeGreaterThan(8);
  expect(xi[0]).toMatchObject({ role: "GK", player: keeper.id, rating: 7.2 });

  // the better winger is picked first, whichever place that is for
  const [left, right] = players.filter(({ roles }) => roles[0] !== "GK").slice(-2);
  Object.assign(left!, { roles: ["AML"] });
  Object.assign(right!, { roles: ["AMR"] });
  season(left!.id, 30, 8.5);
  season(right!.id, 30, 9);
  // Both wingers fit either wing: the 9 is taken first, for the AML place, and the 8.5 gets AMR,
  // so the two must be exchanged afterwards.
  const wings = new Map(awards().xi.map(({ role, player }) => [role, player]));
  expect([wings.get("AML"), wings.get("AMR")]).toEqual([left!.id, right!.id]);
});

test("clubs ask for managers of their own size", () => {
  // Interest does not fade out at the upper end: it is still 0.56 at 38 and gone at 39.
  expect([39, 38, 27, 0].map((reputation) => jobInterest(30, reputation))).toEqual([0, 0.56, 1, 0.05]);
  expect(jobInterest(60, 29)).toBe(0);
  const clubs = ["galatasaray", "samsunspor", "goztepe", "corum", "kayserispor", "igdir"];
  const reputation = clubReputation("goztepe");
  const draw = (options: { max: number; only?: boolean }, seed = 1) =>
    drawClubsByInterest(clubs, "corum", reputation, new SeededRandom(seed), {
      keen: new Set(["igdir", "galatasaray"]),
      ...options,
    });
  // The maximum exceeds the six clubs, so whoever is absent was left out for another reason. Being
  // keen does not help galatasaray, and corum is the club passed as his own.
  const drawn = draw({ max: 9 });
  expect(drawn).not.toContain("galatasaray");
  expect(drawn).not.toContain("corum");
  expect(new Set(drawn).size).toBe(drawn.length);
  expect(draw({ max: 9, only: true })).toEqual(["igdir"]);
  const outgrown = drawClubsByInterest(clubs, undefined, 200, new SeededRandom(1), {
    keen: new Set(),
    max: 2,
  });
  expect(outgrown).toEqual(["galatasaray", "goztepe"]);
});
