/*
 * Runs the catalogue, the pack updates and the preview reader against a stubbed network and
 * stubbed settings. Each test fills the served answers by file name, and the stub notes every
 * address asked for, so a test can also prove that something was not fetched. Installed packs are
 * removed before each test, but the catalogue module keeps its cached list from one test to the
 * next.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { countryPlayers } from "../people/people_fixture.ts";
import { removePack, setPackEnabled } from "./activation.ts";
import { cachedCatalogue, isCatalogueReachable, refreshCatalogue } from "./catalogue.ts";
import { downloadPack, updateInstalledPacks } from "./pack_download.ts";
import { importPack } from "./pack_import.ts";
import { installedPacks } from "./pack_store.ts";
import { readPreview } from "./preview.ts";

const address = "https://mods.example/list/catalogue.json";
let served: Record<string, unknown>;
let asked: string[];

beforeEach(() => {
  const settings = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => settings.get(key) ?? null,
    setItem: (key: string, text: string) => void settings.set(key, text),
    removeItem: (key: string) => settings.delete(key),
  });
  served = {};
  asked = [];
  vi.stubGlobal("fetch", async (url: string) => {
    asked.push(url);
    // Files beside the catalogue are found by their bare name; an address elsewhere keeps its full
    // form and finds nothing unless served under it.
    const found = served[url.replace("https://mods.example/list/", "")];
    if (found instanceof Error) throw found;
    // A file that isn't served is undefined, for which JSON.stringify gives undefined too, so the
    // body falls back to plain text with status 404.
    return new Response(JSON.stringify(found) ?? "gone", { status: found === undefined ? 404 : 200 });
  });
  for (const { pack } of installedPacks()) removePack(pack.id);
});

const entry = (id: string, more: object = {}) => ({
  id,
  file: `${id}.json`,
  title: id,
  author: "Ada",
  summary: "Birds",
  version: "1",
  ...more,
});
const catalogue = (...packs: unknown[]) => ({ format: "marvane-catalog/1", packs });
const pack = (id: string, version: string) => ({
  format: "marvane-pack/1",
  id,
  title: id,
  author: "Ada",
  version,
  clubs: {},
});

test("of a catalogue only what is sound and can safely be fetched is listed, and it lasts while it can't be reached", async () => {
  // One entry is good. The others fall out for a repeated id, a title of 81 characters where 80
  // are allowed, an unencrypted address whose origin differs by its scheme, a script address, an
  // address that can't be parsed, and a value that is no record.
  served["catalogue.json"] = catalogue(
    entry("birds", { preview: "../birds.json", en: { title: 5, notice: "Free" } }),
    entry("birds", { title: "again" }),
    entry("long", { title: "a".repeat(81) }),
    entry("open", { file: "http://mods.example/open.json" }),
    entry("script", { file: "javascript:alert(1)" }),
    entry("nowhere", { file: "https://" }),
    7,
  );
  expect(await refreshCatalogue(address)).toBe(true);
  // The second answer gives the same text as the cached list, so nothing counts as changed.
  expect(await refreshCatalogue(address)).toBe(false);
  const listed = [
    entry("birds", {
      file: "https://mods.example/list/birds.json",
      preview: "https://mods.example/birds.json",
      en: { notice: "Free" },
    }),
  ];
  expect(cachedCatalogue()).toEqual(listed);
  // No answer, a bare string and an unknown format each leave the cached list as it was.
  for (const answer of [
    new TypeError("offline"),
    "half a f",
    { ...catalogue(), format: "marvane-catalog/2" },
  ]) {
    served["catalogue.json"] = answer;
    expect(await refreshCatalogue(address)).toBe(false);
    expect(cachedCatalogue()).toEqual(listed);
  }
  served = { "catalogue.json": new TypeError("offline") };
  await refreshCatalogue(address);
  expect(isCatalogueReachable()).toBe(false);
  // A 404 is an answer: the catalogue counts as reachable and its list becomes empty, unlike the
  // failed request before it.
  served = {};
  expect([await refreshCatalogue(address), isCatalogueReachable(), cachedCatalogue()]).toEqual([
    true,
    true,
    [],
  ]);
});

test("installed packs follow the catalogue, if the file is what it promises", async () => {
  for (const id of ["same", "off", "liar", "thief", "broken", "gone"]) await importPack(pack(id, "1"));
  setPackEnabled("off", false);
  // Only "off" gets a file that matches its entry. "liar" brings version 3 instead of 2, "thief"
  // carries another pack's id, and "broken" has a club without players. "gone" isn't listed and
  // stays installed.
  served = {
    "catalogue.json": catalogue(
      ...[
        entry("same"),
        ...["off", "liar", "thief", "broken", "new"].map((id) => entry(id, { version: "2" })),
      ],
    ),
    "off.json": pack("off", "2"),
    "liar.json": pack("liar", "3"),
    "thief.json": pack("same", "2"),
    "broken.json": { ...pack("broken", "2"), clubs: { besiktas: {} } },
    "new.json": pack("new", "2"),
  };
  expect(await updateInstalledPacks(address)).toBe(true);
  // The update keeps both the place in the list and the switch: "off" has version 2 but is still
  // off.
  expect(installedPacks().map(({ pack: { id, version }, on }) => `${id} ${version} ${on}`)).toEqual([
    "same 1 true",
    "off 2 false",
    "liar 1 true",
    "thief 1 true",
    "broken 1 true",
    "gone 1 true",
  ]);
  // An unchanged version and a pack that isn't installed cause no download.
  expect(asked.some((url) => /same|new/.test(url))).toBe(false);
  await expect(downloadPack({ ...entry("thief"), file: `${address}/../thief.json` })).rejects.toThrow();
});

test("a pack that is removed while its new version comes stays removed", async () => {
  await importPack(pack("birds", "1"));
  served = {
    "catalogue.json": catalogue(entry("birds", { version: "2" })),
    "birds.json": pack("birds", "2"),
  };
  const fetched = fetch;
  vi.stubGlobal("fetch", async (url: string) => {
    // The removal falls between the request for the new version and its answer, so the finished
    // download must not install the pack again.
    if (url.endsWith("birds.json")) removePack("birds");
    return fetched(url);
  });
  await updateInstalledPacks(address);
  expect(installedPacks()).toEqual([]);
});

test("no preview can lock the screen that shows it", () => {
  const players = countryPlayers(12);
  const shown = readPreview({
    clubs: { besiktas: { players }, goztepe: { players: [5] }, trabzonspor: null },
    names: { clubs: 7 },
    sources: 5,
    notice: ["a"],
    version: {},
  });
  expect(shown).toMatchObject({ version: "", clubs: { besiktas: { players: expect.any(Array) } } });
  // toMatchObject lets extra fields pass, so the keys are compared on their own to show that the
  // malformed names, sources and notice are gone.
  expect(Object.keys(shown!)).toEqual(["version", "clubs"]);
  expect([readPreview(null), readPreview({ clubs: [] })]).toEqual([undefined, undefined]);
});
