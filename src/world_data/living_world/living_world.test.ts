/*
 * Plays a small living world through whole seasons and checks what has to hold after each of them.
 * The country files are loaded once, and every test builds its own world from them, always with
 * the same arguments. Two tests look at the rules of squads, transfers and levels over many years.
 * The last one lives through purchases, sales and a change of country step by step, then replays
 * the same crossings on a new world and expects equal clubs and free agents.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import type { WorldSwap } from "../../club/manager/records.ts";
import type { ByPlayer } from "../../model/ids.ts";
import type { GivenPlayer } from "../../transfers/records.ts";
import type { SimPlayer, SimWorld } from "../records.ts";
import { serveSmallWorld } from "../testing/small_world.ts";
import type { WorldCountryFile } from "../world_files.ts";
import { getWorldIndex, loadCountry, loadWorldIndex, loadWorldNames } from "../world_store.ts";
import { buildSimWorld } from "./build.ts";
import { advanceSimTo, applySimChanges } from "./crossings.ts";
import { simulateSeason } from "./season.ts";
import { runGenerator, runGeneratorSliced } from "./slices.ts";

let files: WorldCountryFile[];

// The small world has to be served before anything is loaded, and the index has to be there before
// its countries can be listed.
beforeAll(async () => {
  serveSmallWorld();
  await Promise.all([loadWorldIndex(), loadWorldNames()]);
  const loaded = await Promise.all(getWorldIndex()!.countries.map(({ id }) => loadCountry(id)));
  files = loaded as WorldCountryFile[];
});
afterAll(() => vi.unstubAllGlobals());

/**
 * Equal arguments on each call: the last test needs two worlds that start out the same.
 */
const newWorld = (): SimWorld => runGenerator(buildSimWorld(files, 11, "tur", "key"));

/**
 * Duplicates are kept, so that somebody in two places shows up as more ids than distinct ids.
 */
const playersOf = (world: SimWorld): SimPlayer[] => [
  ...[...world.clubs.values()].flatMap(({ players }) => players),
  ...world.free,
];

test("for fifteen years every club keeps a squad that can play, and everybody is in one place", () => {
  const world = newWorld();
  const europe = new Set([...world.clubs.values()].filter(({ market }) => !market).map(({ id }) => id));
  expect([
    ...new Set([...world.clubs.values()].map(({ country, market }) => `${country} ${market}`)),
  ]).toEqual([
    ...["aut", "bih", "eng", "smr", "swe"].map((id) => `${id} undefined`),
    ...["arg sell", "bra sell", "jpn sell", "kor sell", "ksa buy"],
  ]);
  // Faults are gathered instead of thrown, so one failed run names them all with their seasons.
  const wrong: string[] = [];
  for (let year = 0; year < 15; year++) {
    const { moves } = runGenerator(simulateSeason(world));
    const ids = playersOf(world).map(({ lid }) => lid);
    if (new Set(ids).size !== ids.length) wrong.push(`${world.season}: somebody is there twice`);
    for (const { id, level, start, players } of world.clubs.values()) {
      // The same minimums as in season.ts. Up to 33 players are allowed, one above its ceiling,
      // because fillSquad still adds to a full squad where a line is too short.
      const inLine = (line: string): number => players.filter(({ pos }) => pos === line).length;
      const isShort = inLine("GK") < 3 || inLine("DF") < 8 || inLine("MF") < 8 || inLine("FW") < 4;
      const numbers = new Set(players.map(({ no }) => no));
      if (isShort || players.length > 33) wrong.push(`${world.season}: the squad of ${id}`);
      if (numbers.size !== players.length || numbers.has(0)) wrong.push(`${world.season}: shirts of ${id}`);
      // The bounds of moveLevel: a start of 13 allows 10 to 17, a start of 6 allows 5 to 10.
      if (level < Math.max(5, start - 3) || level > start + 4) wrong.push(`${world.season}: level of ${id}`);
      if (players.some(({ born }) => world.season - born > 38))
        wrong.push(`${world.season}: an old man at ${id}`);
    }
    // Those under 30 from Europe are in the fresh pools, which takeBest never opens to a club
    // whose market is "sell".
    for (const { name, age, from, to } of moves) {
      if (europe.has(from) && age < 30 && world.clubs.get(to)!.market === "sell")
        wrong.push(`${name} to ${to}`);
    }
  }
  expect(wrong).toEqual([]);
});

test("a club keeps the stars that nobody else can buy", () => {
  const world = newWorld();
  const star = world.clubs.get("eng.1-a")!.players[5]!;
  // Set again each year, since developSimPlayer changes his strength and he ages. Levels end at
  // 17.8, so buyers look no higher than 18.2, below his 19.
  for (let year = 0; year < 8; year++) {
    // too good for every club, and so on the market again and again
    Object.assign(star, { ovr: 19, pot: 19, born: world.season - 23 });
    runGenerator(simulateSeason(world));
    // Found by reference: a season hands on the player objects themselves.
    const clubs = [...world.clubs.values()].filter(({ players }) => players.includes(star));
    expect(
      clubs.map(({ id }) => id),
      String(world.season),
    ).toEqual(["eng.1-a"]);
  }
});

test("made anew after a restart, with all that the career took and gave, it is the same world", async () => {
  const kept = newWorld();
  const [club, other] = ["eng.1-a", "aut.1-b"].map((id) => kept.clubs.get(id)!);
  const crossings = {
    taken: {} as ByPlayer<number>,
    given: {} as ByPlayer<GivenPlayer>,
    swaps: [] as WorldSwap[],
  };
  // The same order as in advanceSimTo: first the season, then the crossings due in it. Entries
  // applied before are skipped, as the world remembers their keys.
  const live = (): void => {
    runGenerator(simulateSeason(kept));
    applySimChanges(kept, crossings);
  };
  live();
  // in the middle of a season one is bought and another sold abroad, who comes back a year later
  crossings.taken[club!.players[3]!.lid] = 2027;
  applySimChanges(kept, crossings);
  // A copy under a new id, so the original can stay at the club without anybody being there twice.
  const sold = { ...other!.players[5]!, lid: 5_000_000, name: "Satılan Oyuncu" };
  crossings.given[5_000_000] = { club: other!.id, season: 2027, p: sold };
  applySimChanges(kept, crossings);
  expect(other!.players.at(-1)).toMatchObject({ lid: 5_000_000, name: "Satılan Oyuncu" });
  live();
  // Giving and taking have separate keys, so his earlier arrival does not hide this departure.
  crossings.taken[5_000_000] = 2028;
  applySimChanges(kept, crossings);
  expect(playersOf(kept).filter(({ lid }) => lid === 5_000_000)).toEqual([]);
  // the manager moves to San Marino; his old country begins to live here
  crossings.swaps.push({
    season: 2028,
    out: [...kept.clubs.keys()].filter((id) => id.startsWith("smr.")),
    country: "tur",
    people: kept.people.get("aut")!,
    clubs: [
      { id: "galatasaray", level: 13, start: 13, ordinal: 900, players: [{ ...sold, lid: 7_000_000 }] },
    ],
  });
  applySimChanges(kept, crossings);
  expect([kept.clubs.has("smr.1-a"), kept.clubs.get("galatasaray")!.players.length]).toEqual([false, 1]);
  live();
  // One player came with the club; the line minimums of 3, 8, 8 and 4 bring it to at least 23.
  expect(kept.clubs.get("galatasaray")!.players.length).toBeGreaterThan(22);

  // Run in slices, unlike the kept world, so the way the steps are grouped must not matter either.
  const anew = await runGeneratorSliced(advanceSimTo(newWorld(), kept.season, crossings), 1);
  expect(anew.clubs).toEqual(kept.clubs);
  expect(anew.free).toEqual(kept.free);
});
