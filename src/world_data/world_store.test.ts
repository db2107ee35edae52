/*
 * Checks how the store reads, keeps and swaps worlds, and what the queries and the club registry
 * then answer. Shipped files come from `served` through a fake `fetch` that notes each path, so a
 * test can change, break or remove a file and count the readings. Packs bring their own `read` and
 * leave no trace in `fetched`. The store keeps its state between tests, which is why the shipped
 * world is reopened and the caches are emptied after each one.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setLanguage } from "../i18n/language.ts";
import { resolveDualText } from "../i18n/markers.ts";
import { findClub, registerClubs } from "../model/club_registry.ts";
import { worldLookup } from "../model/world_lookup.ts";
import {
  clubSquadData,
  connectWorldLookup,
  findWorldClub,
  leagueClubsOf,
  namesLanguageOfCountry,
  registerLeagueClubLists,
  worldClubFile,
  worldCountryName,
  worldLeagueName,
} from "./world_queries.ts";
import {
  clearWorldCaches,
  currentWorldSet,
  getWorldIndex,
  isWorldLost,
  loadCoaches,
  loadCountry,
  loadedCoaches,
  loadedCountry,
  loadedWorldNames,
  loadWorldIndex,
  loadWorldNames,
  openWorld,
} from "./world_store.ts";

/**
 * Has no city, so a test can tell where the registry takes one from. "Shipped" gives the short
 * name "SHI".
 */
const club = (id: string, name: string) => ({
  id,
  name,
  short: name.slice(0, 3).toUpperCase(),
  colors: ["#112233", "#ffffff"],
  level: 9,
  squad: "generated",
});

const bosnia = { id: "bih", name: "Bosna-Hersek", en: "Bosnia and Herzegovina" };
/**
 * The third name does not begin with the country's, and the language test expects it unchanged in
 * every language.
 */
const leagues = [
  { id: "bih1", name: "Bosna-Hersek Ligi", tier: 1 },
  { id: "bih2r", name: "Bosna-Hersek 2. Ligi (Sırp Cumhuriyeti)", tier: 2, group: "RS" },
  { id: "bih3", name: "Zirve Grubu", tier: 3 },
];

/** Files as a server or a pack gives them: new objects at every reading. */
const makeIndex = (name: string) => ({
  format: "marvane-world-index/1",
  season: "2026-27",
  version: "2026-07-01",
  countries: [
    {
      ...bosnia,
      leagues: leagues.map((league, i) => ({
        ...league,
        clubs: i
          ? []
          : [
              club("bih.first", name),
              club("ita.lazio", "Override"),
              club("bih.other", "Other"),
              club("besiktas", "Impostor"),
            ],
      })),
    },
  ],
});
/**
 * The clubs carry no level or name here: what the registry shows of these after loading must come
 * from the index.
 */
const makeCountry = () => ({
  format: "marvane-world/1",
  ...bosnia,
  leagues: leagues.map((league) => ({ ...league, clubs: [] })),
  clubs: { "bih.first": { city: "Sarajevo", players: [] }, "ita.lazio": { city: "Milan", players: [] } },
});

/**
 * Makers instead of objects: each reading gets a fresh copy, and a maker that throws does so while
 * the body is being parsed.
 */
let served: Record<string, () => unknown>;
const fetched: string[] = [];

beforeEach(() => {
  served = { index: () => makeIndex("Shipped"), bih: makeCountry };
  fetched.length = 0;
  vi.stubGlobal("document", { documentElement: {} });
  vi.stubGlobal("fetch", async (path: string) => {
    fetched.push(path);
    const make = served[path.replace(/^world\/(.*)\.json$/, "$1")];
    return { ok: Boolean(make), json: async () => make?.() };
  });
});

afterEach(() => {
  vi.unstubAllGlobals();
  setLanguage("tr");
  openWorld();
  clearWorldCaches();
});

test("two loads at once read a file once, and what fails is tried again", async () => {
  // Neither call has its answer when the other starts, so both must wait for the same reading.
  const [first, second] = await Promise.all([loadWorldIndex(), loadWorldIndex()]);
  expect(first).toBe(getWorldIndex());
  expect(second).toBe(first);
  expect(fetched).toEqual(["world/index.json"]);

  // Three failures in turn: no file, a format of another number, and a body that does not parse.
  // Each must give undefined without being remembered, or the last load could not succeed.
  served = {};
  expect(await loadCountry("bih")).toBeUndefined();
  served = { bih: () => ({ ...makeCountry(), format: "marvane-world/2" }) };
  expect(await loadCountry("bih")).toBeUndefined();
  served = {
    bih: () => {
      throw new SyntaxError("half a file");
    },
  };
  expect(await loadCountry("bih")).toBeUndefined();
  served = {
    bih: makeCountry,
    coaches: () => ({ format: "marvane-coaches/1", coaches: [["bih.first", "A B", "BIH"]] }),
  };
  expect(await loadCountry("bih")).toBe(loadedCountry("bih"));
  expect(await loadCoaches()).toEqual([["bih.first", "A B", "BIH"]]);
});

test("world clubs enter the registry, and built-in clubs stay as they are", async () => {
  // Stands for a club that a career has registered before the world is read.
  registerClubs([
    { id: "bih.first", name: "Old", short: "OLD", city: "Zenica", colors: ["#000000", "#ffffff"], level: 3 },
  ]);
  await loadWorldIndex();
  // a career's own record keeps all but its name
  expect(findClub("bih.first")).toMatchObject({ name: "Shipped", short: "SHI", city: "Zenica", level: 3 });
  // The country's file brings the city, and level 9 from the index now replaces the career's 3.
  await loadCountry("bih");
  expect(findClub("bih.first")).toMatchObject({ name: "Shipped", city: "Sarajevo", level: 9 });
  // Built-in clubs keep their own data against both index and file: neither "Override" nor Milan
  // gets through. "bih.other" is not in the file's clubs, so the country's name serves as its
  // city.
  expect(findClub("ita.lazio")?.city).toBe("Rome");
  expect(findClub("bih.other")?.city).toBe("Bosna-Hersek");
  expect(findClub("besiktas")).toMatchObject({ name: "Dolmabahçe SK", short: "DOL", city: "İstanbul" });
  expect(worldClubFile("bih.first")?.city).toBe("Sarajevo");
});

test("league and country names follow the language", async () => {
  const named: string[][] = [];
  for (const language of ["tr", "en", "de"] as const) {
    setLanguage(language);
    // Emptied after the change of language, so that the names are made anew from the files in each
    // round.
    clearWorldCaches();
    const index = await loadWorldIndex();
    await loadCountry("bih");
    const names = leagues.map(({ id }) => worldLeagueName("bih", id)!);
    // The file holds the raw Turkish names, yet must end up with the same ones as the index.
    expect(loadedCountry("bih")?.leagues.map((league) => league.name)).toEqual(names);
    named.push([worldCountryName(index!.countries[0]!), ...names].map((name) => resolveDualText(name)));
  }
  expect(named).toEqual([
    ["Bosna-Hersek", "Bosna-Hersek Ligi", "Bosna-Hersek 2. Ligi (Sırp Cumhuriyeti)", "Zirve Grubu"],
    [
      "Bosnia and Herzegovina",
      "Bosnia and Herzegovina League",
      "Bosnia and Herzegovina League 2 Republika Srpska",
      "Zirve Grubu",
    ],
    [
      "Bosnien und Herzegowina",
      "1. Liga Bosnien und Herzegowina",
      "2. Liga Bosnien und Herzegowina Republika Srpska",
      "Zirve Grubu",
    ],
  ]);
  expect(worldLeagueName("bih", "")).toBeUndefined();
});

const packWorld = (set: string, files: Record<string, unknown>) => ({
  set,
  pack: "p",
  version: "1",
  // A name that the pack lacks gives undefined, which is how the tests below make a pack lose its
  // files.
  read: async (name: string) => files[name],
});

test("a pack's world takes the place of the shipped one, whatever was being read", async () => {
  served["coaches"] = () => ({ format: "marvane-coaches/1", coaches: [] });
  const packed = packWorld("p@1", { index: makeIndex("Packed") });
  // Both readings of the shipped world are still under way when the pack opens. What they bring
  // must not land in the pack's place: the coaches stay unloaded and the index is the pack's.
  const before = loadWorldIndex();
  const coachesBefore = loadCoaches();
  expect(openWorld(packed)).toBe(true);
  // The same `set` is already open, so nothing changes, and the empty files of this second object
  // are not used.
  expect(openWorld(packWorld("p@1", {}))).toBe(false);
  const after = loadWorldIndex();
  await Promise.all([before, coachesBefore]);
  expect(loadedCoaches()).toBeUndefined();
  expect(getWorldIndex()).toBe(await after);
  expect(worldLeagueName("bih", "bih1")).toBe("Bosna-Hersek Ligi");
  expect(findClub("bih.first")?.name).toBe("Packed");
  expect(namesLanguageOfCountry("aze")).toBe("az");

  openWorld();
  // The shipped index was never kept, since the pack came before its reading ended; it has to be
  // loaded now.
  expect(getWorldIndex()).toBeUndefined();
  await loadWorldIndex();
  expect(findClub("bih.first")?.name).toBe("Shipped");
  // the way back and forth takes no reading
  openWorld(packed);
  // No load is awaited after reopening: the pack's index must be the very same object, and the
  // registry must have its club names back at once.
  expect([getWorldIndex(), findClub("bih.first")?.name]).toEqual([await after, "Packed"]);
});

test("a pack whose files are gone leaves its place to the shipped world", async () => {
  openWorld(packWorld("p@2", {}));
  // The one country is the shipped index's: the load itself falls back, and the caller gets a
  // usable world without asking again.
  expect((await loadWorldIndex())?.countries).toHaveLength(1);
  expect([currentWorldSet(), isWorldLost("p@2")]).toEqual(["world", true]);
  expect(findClub("bih.first")?.name).toBe("Shipped");
});

test("squads of the built-in clubs and the nations' names come with the game, whatever world is on", async () => {
  const squad = { coach: { name: "A B", nat: "TUR" }, players: [{ name: "C D" }] };
  served["tur"] = () => ({ ...makeCountry(), id: "tur", clubs: { besiktas: squad } });
  served["names"] = () => ({ format: "marvane-names/1", nations: { TUR: [] } });
  openWorld(packWorld("p@3", {}));
  expect(clubSquadData("besiktas")).toBeUndefined();
  // Both go through `fetch` although a pack is open. Its missing index does no harm here, as
  // nobody asks for it.
  await Promise.all([loadCountry("tur"), loadWorldNames()]);
  openWorld();
  expect(clubSquadData("besiktas")).toEqual(squad);
  expect(loadedWorldNames()).toEqual({ TUR: [] });
  // Just two readings: going back to the shipped world must keep the squad and the names already
  // loaded.
  expect(fetched).toEqual(["world/tur.json", "world/names.json"]);
});

test("the club model finds a club's league in the index, else in a career's lists", async () => {
  connectWorldLookup();
  await loadWorldIndex();
  expect(worldLookup.findWorldClub("bih.first")?.ref.short).toBe("SHI");
  // The index holds no country "eng", so the club's league can only come from the registered
  // lists.
  expect(findWorldClub("eng.first")).toBeUndefined();
  expect(leagueClubsOf("bih.first")).toHaveLength(4);
  const other = club("eng.second", "Second") as never;
  // The empty list is skipped, and the second copy counts as known by its length and first id.
  // Registered lists are not cleared between tests.
  registerLeagueClubLists([[], [other], [other]]);
  // Only id and colours are kept of a registered club.
  expect(leagueClubsOf("eng.second")).toEqual([{ id: "eng.second", colors: ["#112233", "#ffffff"] }]);
});
