/*
 * Checks that worlds are generated, changed and repaired consistently. Most cases build their
 * world with homeWorld, change it directly and look at what the functions make of it. Exact ids
 * and numbers are compared where the same seed must lead to the same world. Where chance plays a
 * part, a case goes through several seeds or hundreds of players, so that a bound has to hold for
 * more than one lucky draw.
 */
import { expect, test } from "vitest";
import { builtInClubs, findClub } from "../../model/club_registry.ts";
import { SeededRandom } from "../../model/random.ts";
import { replaceClubCoach } from "./coaches.ts";
import { fallbackPeople } from "./newcomers.ts";
import { countryFile, countryPlayers, homeWorld } from "./people_fixture.ts";
import { findPlayer, freeAgentClubId, movePlayerToClub, releasePlayer } from "./player_places.ts";
import { generateReinforcement, generateYouthPlayer } from "./players.ts";
import type { World } from "./records.ts";
import { copyPackSquad, type DataPlayer, type SquadData } from "./squads.ts";
import { playerMarketValue } from "./values.ts";
import { generateFreeAgents, generateWorld, newFreeAgent } from "./world.ts";
import { completeLoadedWorld } from "./world_repair.ts";

/**
 * For worlds in which no club has a pack.
 */
const noPack = () => undefined;

test("one seed makes one world, which a save holds whole and in which everybody is somebody", () => {
  const world = homeWorld(5);
  expect(homeWorld(5)).toEqual(world);
  expect(homeWorld(6)).not.toEqual(world);
  // A Map, a Date or NaN anywhere in the world would not survive the trip through JSON and would
  // fail here.
  expect(JSON.parse(JSON.stringify(world))).toEqual(world);
  expect(Object.keys(world.clubs)).toHaveLength(38);

  const all = [...Object.values(world.clubs).flatMap(({ players }) => players), ...world.free];
  // 980 different ids: 25 men at each of 38 clubs and 30 free agents. A missing man lowers the
  // count just as a shared id does.
  expect(new Set(all.map(({ id }) => id)).size).toBe(38 * 25 + 30);
  // Ties one id to its place, since handing ids out in another order would still leave them all
  // different.
  expect(world.clubs["galatasaray"]!.players[3]!.id).toBe(203);
  // a veteran between clubs has played somewhere, too
  for (const { born, career } of world.free) expect(career![0]!.y < "2026").toBe(born! < 2008);
  for (const { players } of Object.values(world.clubs)) {
    expect(new Set(players.map(({ no }) => no)).size).toBe(25);
    // The dash at the end marks a stint that still runs, so everybody's last one must be at his
    // present club or at least open.
    expect(
      players.every(({ career, pa, ovr }) => career!.at(-1)!.y.endsWith("–") && pa >= 1 && ovr >= 4),
    ).toBe(true);
  }
});

test("a squad's data are taken over: a pack's before the country file's, and nothing but what a player has", () => {
  const file = countryFile([{ tier: 1, clubs: [{ name: "x", level: 10 }] }]);
  // Every built-in club gets eleven men from the country file, so whatever differs at besiktas
  // must come from the pack.
  for (const { id } of builtInClubs)
    file.clubs[id] = { ...file.clubs["geo.x"]!, players: countryPlayers(11) };
  file.clubs["goztepe"]!.coach = { name: "Old Hand", nat: "GEO" };
  // He carries freeFrom, which a pack may not set, and he is listed twice with number 9 to force a
  // clash.
  const stranger = { ...countryPlayers(12)[0]!, no: 9, freeFrom: 2020, career: [{ y: "2020–", c: "Away" }] };
  const squad: SquadData = {
    players: [stranger, { ...stranger, name: "Real Captain" }, ...countryPlayers(12)],
    captain: "Real Captain",
    coach: { name: "Real Coach" },
  };
  const world = generateWorld(1, file, (id) =>
    id === "besiktas" ? { pack: { id: "p", title: "Pack" }, squad } : undefined,
  );
  expect(world.source).toEqual({ id: "p", title: "Pack" });
  const { players, captain } = world.clubs["besiktas"]!;
  // The first keeps his 9, his double gets a free number.
  expect(players.slice(0, 2).map(({ no }) => no)).toEqual([9, 26]);
  expect(captain).toBe(players[1]!.id);
  expect(players[0]).not.toHaveProperty("freeFrom");
  expect(players[0]!.career).toEqual(stranger.career);
  // He brought no career, and none is made up for him, not even an empty key.
  expect(players[2]).not.toHaveProperty("career");
  expect(world.coaches["besiktas"]).toEqual({ name: "Real Coach" });

  expect(world.clubs["goztepe"]!.players.map(({ name }) => name)).toEqual(
    countryPlayers(11).map(({ name }) => name),
  );
  // The file's coach is marked as fictional and given a year of birth, whereas the pack's coach
  // above stays exactly as he was written.
  expect(world.coaches["goztepe"]).toMatchObject({ name: "Old Hand", nat: "GEO", fictional: true });
  expect(world.coaches["goztepe"]!.born).toBeLessThan(1990);

  const crowd: DataPlayer[] = Array.from({ length: 120 }, () => stranger);
  expect(copyPackSquad(crowd, 100)).toHaveLength(99);
});

test("players are found wherever they went, and free agents too", () => {
  const world = homeWorld();
  const [first, second] = world.clubs["besiktas"]!.players;
  expect(findPlayer(world, second!.id)).toEqual({ player: second, club: "besiktas" });
  // Noted before the move: afterwards the list would hold the newcomer's own number as well.
  const worn = world.clubs["corum"]!.players.map(({ no }) => no);
  movePlayerToClub(world, first!.id, "corum");
  expect(findPlayer(world, first!.id)?.club).toBe("corum");
  expect(worn).not.toContain(first!.no);
  releasePlayer(world, second!.id, 2027);
  // The player is changed in place, so the reference taken at the start shows it. Number 0 means
  // that he wears none.
  expect(second).toMatchObject({ no: 0, freeFrom: 2027 });
  expect(findPlayer(world, second!.id)?.club).toBe(freeAgentClubId);
  // changed behind its back, as the new season does
  world.free = world.free.filter(({ id }) => id !== second!.id);
  world.clubs["corum"]!.players = world.clubs["corum"]!.players.filter(({ id }) => id !== first!.id);
  world.clubs["goztepe"]!.players.push(first!);
  // A place remembered from the earlier calls would be wrong by now: the first has gone on from
  // corum, and the second is nowhere.
  expect(findPlayer(world, first!.id)?.club).toBe("goztepe");
  expect(findPlayer(world, second!.id)).toBeUndefined();
  movePlayerToClub(world, 19000, "goztepe");
  expect(findPlayer(world, 19000)?.club).toBe("goztepe");
});

test("nobody's past names the same club twice in a row", () => {
  const { coaches } = homeWorld(7);
  for (const { career = [], playing = [] } of Object.values(coaches)) {
    for (const stints of [career, playing]) {
      // The last stint is compared with undefined, which always passes.
      for (const [i, { c }] of stints.entries()) expect(c).not.toBe(stints[i + 1]?.c);
    }
  }
});

test("no club had two coaches in one year, and some have been where they are for a while", () => {
  const years = new Set<string>();
  const since = new Set<string>();
  let twice = 0;
  for (const { career = [] } of Object.values(homeWorld(7).coaches)) {
    since.add(career.at(-1)!.y);
    for (const { y, c } of career) {
      // The final year is not counted, so one coach may leave in the year in which the next
      // arrives: "2019–2022" covers 2019, 2020 and 2021. An open stint runs through 2026.
      const end = y.endsWith("–") ? 2027 : Number(y.slice(5));
      for (let year = Number(y.slice(0, 4)); year < end; year++) {
        const place = `${c} ${year}`;
        if (years.has(place)) twice++;
        years.add(place);
      }
    }
  }
  expect(twice).toBe(0);
  // If all had been appointed together, there would be a single entry.
  expect(since.size).toBeGreaterThan(2);
});

test("a coach who leaves is free for others, a caretaker is not", () => {
  const world = homeWorld();
  const [old, caretaker] = [world.coaches["besiktas"]!, world.coaches["corum"]!];
  // The third argument is the club whose coach goes, the second the one that gets a new man; here
  // nobody gets one.
  replaceClubCoach(world, undefined, "besiktas");
  expect(world.freeCoaches).toEqual([old]);
  caretaker.interim = true;
  // The very same object comes back from the free list, not a copy. The caretaker who makes way at
  // corum doesn't enter that list.
  expect(replaceClubCoach(world, "besiktas", "corum")).toBe(old);
  expect(world).toMatchObject({ freeCoaches: [], coaches: { besiktas: old } });
  expect(world.coaches["corum"]).toBeUndefined();
  // Nobody is free at this point, so a new man has to be made up, and his career must already end
  // at corum.
  const stranger = replaceClubCoach(world, "corum", "goztepe")!;
  expect(stranger.career!.at(-1)!.c).toBe(findClub("corum")!.name);
  expect(world.freeCoaches).toHaveLength(1);
});

test("youth players are worse than their club, promise more, and wear a number from 30", () => {
  const world = homeWorld();
  const random = new SeededRandom(11);
  // The boys are not added to the squad, so all 300 are drawn against the same one.
  const boys = Array.from({ length: 300 }, () => generateYouthPlayer(world, "corum", 2027, random));
  const { level } = findClub("corum")!;
  for (const { ovr, pa, born, no } of boys) {
    expect(ovr).toBeLessThanOrEqual(level - 1 + 0.05);
    expect(pa).toBeLessThanOrEqual(195);
    // In 2027 they are 18 or 17 years old.
    expect([2009, 2010]).toContain(born);
    expect(no).toBeGreaterThanOrEqual(30);
  }
  expect(new Set(boys.map(({ id }) => id)).size).toBe(300);
  // One id for each boy, counted from 20000.
  expect(world.nextId).toBe(20300);
});

test("a saved world gets back what it lacks, once", () => {
  const whole = homeWorld();
  const world = structuredClone(whole) as World;
  // Four gaps of different kinds: a whole club, one player's career, all coaches and the sources
  // of names.
  delete world.clubs["corum"];
  delete world.clubs["goztepe"]!.players[0]!.career;
  delete (world as Partial<World>).coaches;
  delete (world as Partial<World>).people;
  // Only rebuilt clubs are reported, not the career that was filled in.
  expect(completeLoadedWorld(world, noPack, "besiktas", undefined)).toEqual(["corum"]);
  expect(world.clubs["goztepe"]).toEqual(whole.clubs["goztepe"]);
  // The rebuilt squad takes fresh ids from the world's counter instead of its former ones.
  expect(world.clubs["corum"]!.players[0]!.id).toBe(20000);
  // Besiktas is the manager's club and so gets no coach back; the others must return under the
  // same names and in the same order.
  const { besiktas: ownCoach, ...others } = whole.coaches;
  expect(ownCoach).toBeDefined();
  const namesOf = (coaches: World["coaches"]) => Object.entries(coaches).map(([id, { name }]) => [id, name]);
  expect(namesOf(world.coaches)).toEqual(namesOf(others));
  // A second run must find nothing to do, or a save would change a little with every loading.
  const repaired = structuredClone(world);
  expect(completeLoadedWorld(world, noPack, "besiktas", undefined)).toEqual([]);
  expect(world).toEqual(repaired);
});

test("nobody without a club is worth a fee, in rich countries either", () => {
  const markets = [undefined, { avg: 14.7, scale: 6.253, top: 16.9 }];
  for (const market of markets) {
    const world = {
      people: fallbackPeople,
      ...(market && { nation: { market } as NonNullable<World["nation"]> }),
    };
    const agents = [1, 2, 3].flatMap((seed) => generateFreeAgents(seed, 2026, world));
    const dearest = Math.max(...agents.map((agent) => playerMarketValue(agent, 2026)));
    // The bound grows with the market's money: 1.6 at home, about 10 where the scale is 6.253.
    expect(dearest).toBeLessThan(1.6 * (market?.scale ?? 1));
  }
});

test("nobody joins a squad that has a man of his name", () => {
  const world = homeWorld();
  // Just two names are possible, and the next lines give one of them to a man in the squad.
  world.people = {
    origins: [{ nat: "TUR", share: 1, names: [{ first: ["Ali", "Can"], last: ["Ak"], share: 1 }] }],
  };
  const squad = world.clubs["besiktas"]!;
  squad.players[0]!.name = "Ali Ak";
  // Twelve draws in all: were both names equally likely and the rule missing, this would pass once
  // in 4096 times.
  for (let seed = 1; seed <= 6; seed++) {
    const random = new SeededRandom(seed);
    expect(generateReinforcement(world, squad, "MC", 12, 25, 2026, random).name).toBe("Can Ak");
    expect(generateYouthPlayer(world, "besiktas", 2026, random).name).toBe("Can Ak");
  }
});

test("nobody without a club bears the name of another player", () => {
  for (let seed = 1; seed <= 4; seed++) {
    const world = homeWorld(seed);
    // One more is added later, since newFreeAgent has to avoid the names in use just as the first
    // generation does.
    world.free.push(newFreeAgent(world, 2026, new SeededRandom(seed)));
    const names = Object.values(world.clubs).flatMap(({ players }) => players.map(({ name }) => name));
    for (const { name } of world.free) names.push(name);
    // A name with different first and last positions occurs twice, be it at a club or among the
    // free agents themselves.
    expect(world.free.filter(({ name }) => names.indexOf(name) < names.lastIndexOf(name))).toEqual([]);
  }
});

test("a computer club keeps the foreigners it began with, by the same draws; the manager's own boys are the country's", () => {
  const world = homeWorld();
  const [names] = world.people.origins[0]!.names;
  world.people = {
    origins: [
      { nat: "TUR", share: 0.9, names: [names!] },
      { nat: "SEN", share: 0.1, names: [names!] },
    ],
    foreigners: { corum: 0.4, besiktas: 0.4 },
  };
  // Without a coach besiktas counts as the manager's club, while corum keeps its own and is run by
  // the computer.
  delete world.coaches["besiktas"];
  const foreignersOf = (club: string): { share: number; next: number } => {
    const squad = world.clubs[club]!;
    // Everybody starts as a native, so the share of foreigners has to grow from nothing.
    for (const player of squad.players) player.nat = "TUR";
    const random = new SeededRandom(5);
    for (let i = 0; i < 60; i++) squad.players.push(generateYouthPlayer(world, club, 2027, random, "MC"));
    const foreign = squad.players.filter(({ nat }) => nat === "SEN");
    return { share: foreign.length / squad.players.length, next: random.next() };
  };
  const [computer, own] = [foreignersOf("corum"), foreignersOf("besiktas")];
  // Within 0.05: of 85 men, the 25 old ones and 60 boys, 30 to 38 must be foreign. That takes at
  // least half of the boys, so the draw has to make up for the squad's shortage.
  expect(computer.share).toBeCloseTo(0.4, 1);
  expect(own.share).toBeLessThan(0.2);
  // Both clubs must use up equally many draws, or the manager's choice of club would shift
  // everything drawn afterwards.
  expect(computer.next).toBe(own.next);
});
