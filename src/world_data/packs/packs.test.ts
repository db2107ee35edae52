/*
 * Takes packs through import, switching off and removal, and looks at what the game then shows:
 * names, squads, worlds and logos. The packs' own modules run as they are; the object store,
 * localStorage, fetch and the list of careers' worlds beneath them are replaced by values in
 * memory that a test can read or set. Builders such as pack, world and crests make a sound file,
 * and a test passes in the parts that should differ. Installed packs last from one test to the
 * next, so beforeEach removes them.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { competitionName } from "../../i18n/competitions.ts";
import { clubProfile } from "../../model/club_profile.ts";
import { findClub } from "../../model/club_registry.ts";
import type { Change, ObjectStore } from "../../platform/object_db.ts";
import { countryPlayers } from "../people/people_fixture.ts";
import {
  currentWorldSet,
  getWorldIndex,
  loadCountry,
  loadWorldIndex,
  openPackWorld,
} from "../world_store.ts";
import { applyActivePacks, removePack, setPackEnabled } from "./activation.ts";
import { clubLogo, hasCrestPicture, importClubLogo } from "./club_logos.ts";
import { crestPackList } from "./crest_packs.ts";
import { importPack, importPackFile } from "./pack_import.ts";
import { findInstalledPack, findPackSquad, installedPacks } from "./pack_store.ts";
import { findCareersWorld, showCareersWorld, showPacksWorld } from "./pack_worlds.ts";

/** What lies in the device's database, and whether it takes more. */
const database = vi.hoisted(() => ({ files: new Map<string, unknown>(), isFull: false }));

// vi.mock is lifted above the imports, so its factory has to rely on what vi.hoisted has already
// made.
vi.mock("../../platform/object_db.ts", () => ({
  openObjectStore: async (): Promise<Partial<ObjectStore>> => ({
    get: async (key) => ({ ok: true, value: database.files.get(key) }),
    keys: async (prefix) => [...database.files.keys()].filter((key) => key.startsWith(prefix)),
    write: async (changes) => {
      // A full device turns down the whole batch before its first change, so no half of it lands
      // in the map.
      if (database.isFull) return "refused";
      for (const change of changes as Extract<Change, { at: unknown } | { remove: unknown }>[]) {
        // The clone parts the stored value from the importer's object: a later change to that
        // object can't pass for something written.
        if ("put" in change) database.files.set(change.at as string, structuredClone(change.put));
        else database.files.delete(change.remove as string);
      }
      return "done";
    },
  }),
}));

/** Worlds of careers on the device. */
const careers = vi.hoisted(() => ({ worlds: [] as string[] }));
// The list is read at the call, so a test may put a new one in place midway. It holds the sets of
// files that careers still need.
vi.mock("../../storage/live_career.ts", () => ({ worldsOfCareers: async () => careers.worlds }));

/**
 * It has no countries, so a club such as nor.a has to come from a pack.
 */
const shipped = { format: "marvane-world-index/1", season: "2026-27", version: "", countries: [] };

beforeEach(() => {
  const settings = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => settings.get(key) ?? null,
    setItem: (key: string, text: string) => void settings.set(key, text),
    removeItem: (key: string) => settings.delete(key),
  });
  // A path with "index" in it gets the shipped index, and other paths get null.
  vi.stubGlobal(
    "fetch",
    async (path: string) => new Response(JSON.stringify(path.includes("index") ? shipped : null)),
  );
  Object.assign(database, { isFull: false });
  careers.worlds = [];
  // Comes after the careers' list is emptied: a world that a career still lists outlives its pack,
  // and its files would be left for the next test.
  for (const { pack } of installedPacks()) removePack(pack.id);
});

/**
 * What is in more comes last and so replaces the sound values, even the format. Two calls without
 * an id of their own both make "birds", and importing the second then counts as a new version of
 * the first.
 */
const pack = (more: object = {}) => ({
  format: "marvane-pack/1",
  id: "birds",
  title: "Birds",
  author: "Ada",
  version: "1",
  clubs: {},
  ...more,
});
/**
 * Drops as many players at the front as it adds at the end, so a refusal is due to the added
 * player and not to a shorter squad.
 */
const squad = (...wrong: object[]) => ({ players: [...countryPlayers(12).slice(wrong.length), ...wrong] });
/**
 * Has just the three fields that a player can't do without, each within its range.
 */
const player = { name: "Ali Veli", pos: "MF", ovr: 12 };

/**
 * The change is made before the index is drawn up, and both share the same leagues. A spoiled
 * league is therefore spoiled in both, and the two files still agree.
 */
function world(word: string, change: (country: ReturnType<typeof countryFile>) => void = () => undefined) {
  const country = countryFile(word);
  change(country);
  const { id, name, leagues } = country;
  const index = { ...shipped, countries: [{ id, name, leagues }] };
  return { worldData: { index, nor: country } };
}

/**
 * The sizes sit on the limits: six clubs are the fewest for a first league, two the fewest for any
 * league. The word goes into the clubs' names, so "Old a" or "New a" tells which version is
 * showing.
 */
const countryFile = (word: string) => ({
  format: "marvane-world/1",
  id: "nor",
  name: "Norveç",
  leagues: [
    {
      id: "nor1",
      name: "Tippeligaen",
      tier: 1,
      clubs: ["a", "b", "c", "d", "e", "f"].map((club) => `nor.${club}`),
    },
    { id: "nor2", name: "Obos", tier: 2, clubs: ["nor.g", "nor.h"] },
  ],
  clubs: Object.fromEntries(
    ["a", "b", "c", "d", "e", "f", "g", "h"].map((club): [string, Record<string, unknown>] => [
      `nor.${club}`,
      { name: `${word} ${club}`, level: 11, ...squad() },
    ]),
  ),
});

/**
 * Text goes in as it is, so that broken JSON can be tried too.
 */
const fileOf = (content: unknown) =>
  new File([typeof content === "string" ? content : JSON.stringify(content)], "pack.json");

const deep = "[".repeat(1e6);
/**
 * In an object literal __proto__ would set the prototype, and JSON.stringify would not write it.
 * So it is put into the finished text, where parsing makes it an ordinary key.
 */
const withProto = (key: string) =>
  JSON.stringify(pack({ [key]: { PROTO: squad() } })).replace("PROTO", "__proto__");

const notAPack = "Bu bir paket dosyası değil";
// Pairs of a file's content and the full sentence that refuses it. Numbers lie just past a limit
// where there is one: 13 players of the needed 14, strength 21 of 20, 601 characters. JSON can't
// write Infinity, so 77777 is swapped for 1e999, which parses to it and is no whole number.
test.each([
  ["", notAPack],
  [JSON.stringify(pack()).slice(0, -9), notAPack],
  ["<!doctype html><p>Not found", notAPack],
  [deep, notAPack],
  ["null", "Geçersiz paket: dosya boş"],
  [pack({ format: "marvane-pack/2" }), "Geçersiz paket: biçim tanınmadı"],
  [pack({ id: "a/b" }), "Geçersiz paket: id eksik"],
  [pack({ id: "crests:a" }), "Geçersiz paket: id eksik"],
  [pack({ title: "\u0001A\u0002B\u0003" }), "Geçersiz paket: title eksik"],
  [pack({ clubs: 5 }), "Geçersiz paket: kulüp yok"],
  [withProto("clubs"), "Geçersiz paket: __proto__: kimlik"],
  [pack({ clubs: { besiktas: {} } }), "Geçersiz paket: besiktas: oyuncu listesi yok"],
  [
    pack({ clubs: { besiktas: { players: squad().players.slice(0, 13) } } }),
    "Geçersiz paket: besiktas: kadro çok kısa",
  ],
  [
    pack({ clubs: { besiktas: { players: Array(30).fill(player) } } }),
    "Geçersiz paket: besiktas: kadro çok kısa",
  ],
  [
    pack({ clubs: { besiktas: squad({ ...player, name: "<img src=x>" }) } }),
    "Geçersiz paket: besiktas: oyuncu adı",
  ],
  [pack({ clubs: { besiktas: squad({ ...player, ovr: 21 }) } }), "Geçersiz paket: besiktas: Ali Veli güç"],
  [
    JSON.stringify(pack({ clubs: { besiktas: squad({ ...player, pa: 77777 }) } })).replace("77777", "1e999"),
    "Geçersiz paket: besiktas: Ali Veli potansiyel",
  ],
  [pack({ clubs: { besiktas: squad({ ...player, no: 7.5 }) } }), "Geçersiz paket: besiktas: Ali Veli numara"],
  [
    pack({ clubs: { besiktas: squad({ ...player, attrs: { pace: 12, speed: 9 } }) } }),
    "Geçersiz paket: besiktas: Ali Veli özellik speed",
  ],
  [pack({ clubs: { besiktas: { ...squad(), captain: 4 } } }), "Geçersiz paket: besiktas: kaptan"],
  [pack({ names: { clubs: { besiktas: { name: " " } } } }), "Geçersiz paket: besiktas: kulüp adı"],
  [pack({ names: { info: { besiktas: { story: "a".repeat(601) } } } }), "Geçersiz paket: besiktas: künye"],
  [pack({ worldData: [] }), "Geçersiz paket: veritabanı dosyaları"],
  [pack({ worldData: { ...world("A").worldData, en: {} } }), "Geçersiz paket: veritabanı: en"],
  [pack({ worldData: { index: world("A").worldData.index } }), "Geçersiz paket: veritabanı: nor eksik"],
  [
    pack(world("A", ({ leagues }) => leagues[1]!.clubs.push("nor.a"))),
    "Geçersiz paket: veritabanı: nor.a: iki kez var",
  ],
  [
    pack(world("A", ({ leagues }) => leagues.push(leagues[0]!))),
    "Geçersiz paket: veritabanı: nor1: iki kez var",
  ],
  [
    pack(world("A", ({ leagues }) => leagues[1]!.clubs.push("nor.z"))),
    "Geçersiz paket: veritabanı: nor.z eksik",
  ],
  [
    pack(world("A", ({ clubs }) => Object.assign(clubs["nor.c"]!, { level: "11" }))),
    "Geçersiz paket: veritabanı: nor.c: güç",
  ],
])(
  "a file that is no sound pack is refused in one sentence and changes nothing (%#)",
  async (content, refusal) => {
    // This sound pack has the same id as most of the wrong ones, so a refused file that replaced
    // it would be noticed.
    await importPack(pack({ names: { clubs: { besiktas: { name: "Kartal" } } } }));
    // Kept as text, so that a later change to the installed packs can't change the snapshot as
    // well.
    const before = [JSON.stringify(installedPacks()), [...database.files.keys()]];
    // An Error as the expectation compares the whole message; a string would be content with a
    // part of it.
    await expect(importPackFile(fileOf(content))).rejects.toThrow(new Error(refusal));
    expect([JSON.stringify(installedPacks()), [...database.files.keys()]]).toEqual(before);
    expect(findClub("besiktas")?.name).toBe("Kartal");
  },
);

test("the later pack names what both name, and a pack that is off or gone leaves no trace", async () => {
  const named = (name: string) => ({
    clubs: { besiktas: { name, short: "" } },
    comps: { tur1: `${name} Ligi` },
  });
  await importPack(pack({ names: { ...named("Kartal"), info: { besiktas: { stadium: "Yuva" } } } }));
  await importPack(pack({ id: "fish", names: named("Hamsi") }));
  // The empty short name counts as none, so the game's own "DOL" stays beside the pack's "Hamsi".
  expect(findClub("besiktas")).toMatchObject({ name: "Hamsi", short: "DOL" });
  setPackEnabled("fish", false);
  expect([findClub("besiktas")?.name, competitionName("tur1")]).toEqual(["Kartal", "Kartal Ligi"]);
  // as after a restart
  applyActivePacks();
  expect(clubProfile("besiktas")?.stadium).toBe("Yuva");
  // The other pack is still installed but off, so with this one gone the game's own names come
  // back.
  removePack("birds");
  expect([findClub("besiktas")?.name, competitionName("tur1")]).toEqual(["Dolmabahçe SK", "Türkiye Ligi"]);
});

test("of a squad only what players have comes in, and the last pack that is on has the club", async () => {
  // Four kinds of excess: pot and freeFrom are no fields of a player, born is no year and has no
  // word for its fault, and the career entry has an x too many. They are left out without a
  // refusal.
  const odd = { ...player, pot: 20, freeFrom: 2030, born: "old", career: [{ y: "2019–", c: "Rize", x: 1 }] };
  await importPack(pack({ clubs: { besiktas: { ...squad(odd), captain: "", president: "Turna Bey" } } }));
  await importPack(pack({ id: "off", clubs: { besiktas: squad() } }));
  // This pack came last and would have the club if it were on.
  setPackEnabled("off", false);
  const found = findPackSquad("besiktas")!;
  expect(found.pack.id).toBe("birds");
  expect(found.squad.players.at(-1)).toEqual({ ...player, career: [{ y: "2019–", c: "Rize" }] });
  // Every plain object inherits "constructor", so a lookup that did not ask for own keys would
  // find something here.
  expect(findPackSquad("constructor")).toBeUndefined();
});

/**
 * What a career has to remember to find its world again: the set of files, the pack's id and its
 * version.
 */
const madeOf = () => {
  const { set, pack: id, version } = openPackWorld()!;
  return { set, pack: id, version };
};

test("a career keeps the world it was made in, whatever becomes of the pack", async () => {
  await importPack(pack(world("Old")));
  await loadWorldIndex();
  await loadCountry("nor");
  expect([findClub("nor.a")?.name, findInstalledPack("birds")?.pack.coverage]).toEqual([
    "Old a",
    { countries: 1, clubs: 8, players: 8 * squad().players.length },
  ]);
  const career = madeOf();
  // From here on a career lists the old set, which is what keeps its files when the pack changes.
  careers.worlds = [career.set];

  await importPack(pack({ ...world("New"), version: "2" }));
  await loadWorldIndex();
  expect([openPackWorld()?.version, findClub("nor.a")?.name]).toEqual(["2", "New a"]);
  removePack("birds");
  expect(currentWorldSet()).toBe("world");
  // The files are cleared away after removePack has returned, hence the wait. An empty map would
  // pass here too; that the old files are really there is shown by the search that follows.
  await vi.waitFor(() =>
    expect([...database.files.keys()].every((key) => key.startsWith(career.set))).toBe(true),
  );

  const found = await findCareersWorld(career);
  expect(found).toMatchObject({ ok: true, world: career });
  if (found.ok) showCareersWorld(found.world);
  await loadWorldIndex();
  expect(findClub("nor.a")?.name).toBe("Old a");
  // a pack that is installed meanwhile changes nothing here
  await importPack(pack({ id: "other", ...world("Other") }));
  // The career's world is still on show, although the pack just installed brings the same country.
  expect(getWorldIndex()?.countries[0]?.leagues[0]?.clubs[0]?.name).toBe("Old a");
  showPacksWorld();
  await loadWorldIndex();
  expect(findClub("nor.a")?.name).toBe("Other a");
  // With no career left to need it, the old set goes as well, and a search for it then reports the
  // world as lost.
  careers.worlds = [];
  removePack("other");
  await vi.waitFor(() => expect(database.files.size).toBe(0));
  expect(await findCareersWorld(career)).toEqual({ ok: true, isLost: true });
});

test("a new version that the device has no room for leaves the old one as it is", async () => {
  await importPack(pack(world("Old")));
  database.isFull = true;
  // The string is a part of the sentence that says the old version stays. It is stored already,
  // and the refused write has not touched it.
  await expect(importPack(pack({ ...world("New"), version: "2" }))).rejects.toThrow("eski sürüm duruyor");
  expect(installedPacks().map((each) => each.pack.version)).toEqual(["1"]);
  await loadWorldIndex();
  expect(findClub("nor.a")?.name).toBe("Old a");
  // a first one lasts as long as the page
  const { persisted } = await importPack(pack({ id: "first", ...world("First") }));
  await loadWorldIndex();
  // With no older version to protect, the import goes through without being stored: persisted is
  // false, yet its world is shown.
  expect([persisted, findClub("nor.a")?.name]).toEqual([false, "First a"]);
});

// ---- Crests ----

function png(width: number, height = width): string {
  // 24 bytes reach just to the end of the height at 20 to 23, so the size can be read although
  // there are no pixels. DataView writes the high byte first, as PNG has it.
  const head = new DataView(new ArrayBuffer(24));
  for (const [at, value] of [
    [0, 0x89504e47],
    [16, width],
    [20, height],
  ] as const)
    head.setUint32(at, value);
  return `data:image/png;base64,${btoa(String.fromCharCode(...new Uint8Array(head.buffer)))}`;
}

/**
 * The blanks around the title are there to be trimmed; the list of packs later shows "Hand-cut".
 */
const crests = (more: object = {}) => ({
  format: "marvane-crests/1",
  id: "hand-cut_1.0",
  title: " Hand-cut ",
  author: "Ada",
  version: "1",
  crests: { besiktas: png(96) },
  ...more,
});

// "AAAA" is three bytes, too few for the head of a picture. In the row with two crests the first
// is sound, and the refusal has to name the second.
test.each([
  [{ id: "Hand-cut" }, "id"],
  [{ title: "   " }, "title"],
  [{ crests: {} }, "crests"],
  [{ crests: { besiktas: "data:image/svg+xml;base64,AAAA" } }, "besiktas"],
  [{ crests: { besiktas: "data:image/png;base64,AAAA" } }, "besiktas"],
  [{ crests: { goztepe: png(96), besiktas: png(20_000) } }, "besiktas"],
  [{ crests: { "../besiktas": png(96) } }, "../besiktas"],
])("a crest pack with a wrong part is refused by the name of that part (%#)", async (more, reason) => {
  await expect(importPackFile(fileOf(crests(more)))).rejects.toThrow(`Arma paketi açılamadı (${reason})`);
  expect(crestPackList()).toEqual([]);
});

test("a drawing that a page would have to work out is no logo", async () => {
  const drawing = new File(["<svg/>"], "x.svg", { type: "image/svg+xml" });
  await expect(importClubLogo("besiktas", drawing)).rejects.toThrow("Görsel açılamadı");
});

test("a club wears its own logo, else that of the latest crest pack", async () => {
  await importPackFile(fileOf(crests()));
  await importPackFile(fileOf(crests({ id: "late", crests: { besiktas: png(50) } })));
  const late = clubLogo("besiktas");
  expect(late).toMatch(/^blob:/);
  // Asking again gives the same address, so the picture is not turned into a new blob at every
  // call.
  expect(clubLogo("besiktas")).toBe(late);
  // Importing the first pack again makes it the latest, so its crest comes back in front. It
  // replaces its earlier self, and the list below has two packs and not three.
  await importPackFile(fileOf(crests()));
  expect(clubLogo("besiktas")).not.toBe(late);
  expect(crestPackList().map(({ title, count }) => [title, count])).toEqual([
    ["Hand-cut", 1],
    ["Hand-cut", 1],
  ]);
  expect([hasCrestPicture("goztepe"), clubLogo("goztepe")]).toEqual([false, null]);
});
