/*
 * Checks the names of countries, cups, leagues and towns in several languages. Most cases go
 * through `shownIn`, which writes a name and resolves its marks under one language; the functions
 * that take a language themselves are called directly. Name overrides are shared module state, so
 * they are cleared after each test, and translated dictionaries are loaded before the names that
 * need them are asked for.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { cityName } from "./city_names.ts";
import {
  competitionName,
  competitionNameWithSuffix,
  competitionShortName,
  leagueIdOfTier,
  nationalCupName,
  setCompetitionOverrides,
  superCupName,
} from "./competitions.ts";
import { countryName, countryNameIn, nationOfLocaleTag } from "./countries.ts";
import { englishNamesByCountryCode, isoCodeByFifaCode, isoToFifaCodes } from "./country_tables.ts";
import { cupNameIn, leagueNameIn } from "./cup_names.ts";
import { loadDictionary } from "./dictionary/index.ts";
import { type UiLanguage, withLanguage } from "./language.ts";
import { resolveDualText } from "./markers.ts";

/**
 * Writing and resolving both happen inside the callback, so they see the same language.
 */
const shownIn = (language: UiLanguage, write: () => string) =>
  withLanguage(language, () => resolveDualText(write(), language));

beforeEach(() => {
  vi.stubGlobal("document", {});
});
afterEach(() => {
  vi.unstubAllGlobals();
  // Overrides outlast the test that sets them; clearing them here also covers a test that fails
  // halfway.
  setCompetitionOverrides();
});

test("the country tables fit together", () => {
  expect(Object.keys(englishNamesByCountryCode)).toHaveLength(211);
  // The set counts distinct values, so two FIFA codes with the same ISO code would make this fall
  // short of 211.
  expect(new Set(Object.values(isoCodeByFifaCode)).size).toBe(211);
  expect(Object.keys(isoToFifaCodes)).toHaveLength(208);
  // With `fallback: "none"` a region the platform can't name gives `undefined`, so a wrong code
  // turns up by name in the failing list.
  const platform = new Intl.DisplayNames("en", { type: "region", fallback: "none" });
  expect(Object.keys(isoToFifaCodes).filter((region) => !platform.of(region))).toEqual([]);
});

// Codes work in either case, and an unknown one comes back in capitals instead of failing.
test.each<[string, UiLanguage, string]>([
  ["tur", "en", "Türkiye"],
  ["tur", "de", "Türkei"],
  ["ENG", "tr", "İngiltere"],
  ["ENG", "fr", "Angleterre"],
  ["NIR", "de", "Nordirland"],
  ["SPA", "it", "Spagna"],
  ["ngr", "en", "Nigeria"],
  ["xyz", "en", "XYZ"],
])("%s in %s is %s", (code, language, name) => {
  expect(shownIn(language, () => countryName(code))).toBe(name);
});

test("a country nobody knows has no name", () => {
  expect(countryNameIn("XYZ", "de")).toBeUndefined();
  // `countryName` does give "İngiltere" for this code in Turkish; `countryNameIn` does not, so its
  // callers must be ready for `undefined` there as well.
  expect(countryNameIn("ENG", "tr")).toBeUndefined();
});

// Spaces, underscores, letter case and a script part such as "Hant" do not get in the way. A bare
// "en" names no country and suggests none, while "cy" leads to one without a region.
test.each([
  ["de", "GER"],
  ["en-US", "USA"],
  ["zh-Hant-TW", "TPE"],
  [" pt_br ", "BRA"],
  ["cy", "ENG"],
  ["en", undefined],
  ["", undefined],
])("a device set to %s suggests %s", (tag, nation) => {
  expect(nationOfLocaleTag(tag)).toBe(nation);
});

// The article follows the sound, gender and number of the name: "dello Zimbabwe" but
// "dell'Uruguay", "de l'Uruguay" but "du Yémen". The last case is a name without Polish forms,
// which goes into brackets undeclined.
test.each<[UiLanguage, string, string]>([
  ["pt", "Brasil", "Copa do Brasil"],
  ["pt", "Itália", "Copa da Itália"],
  ["pt", "Portugal", "Copa de Portugal"],
  ["pt", "Ilhas Faroé", "Copa das Ilhas Faroé"],
  ["es", "Países Bajos", "Copa de los Países Bajos"],
  ["fr", "Italie", "Coupe d'Italie"],
  ["fr", "Uruguay", "Coupe de l'Uruguay"],
  ["fr", "Japon", "Coupe du Japon"],
  ["fr", "Pays-Bas", "Coupe des Pays-Bas"],
  ["fr", "Malte", "Coupe de Malte"],
  ["fr", "Yémen", "Coupe du Yémen"],
  ["it", "Zimbabwe", "Coppa dello Zimbabwe"],
  ["it", "Stati Uniti", "Coppa degli Stati Uniti"],
  ["it", "Francia", "Coppa di Francia"],
  ["it", "Uruguay", "Coppa dell'Uruguay"],
  ["it", "Giappone", "Coppa del Giappone"],
  ["it", "Yemen", "Coppa dello Yemen"],
  ["de", "Costa Rica", "Costa-Rica-Pokal"],
  ["pl", "Niemcy", "Puchar Niemiec"],
  ["pl", "Narnia", "Puchar krajowy (Narnia)"],
])("in %s the cup of %s is %s", (language, country, name) => {
  expect(cupNameIn(language, country)).toBe(name);
});

test("leagues are named in the manner of each language", async () => {
  // Loaded up front, since the names below are looked up without waiting.
  for (const language of ["pt", "pl", "ja", "de"] as const) await loadDictionary(language, "menu");
  const turkish = (id: string, language: UiLanguage) => shownIn(language, () => competitionName(id)!);
  expect(turkish("tur2", "pt")).toBe("2ª Divisão da Turquia");
  expect(turkish("tur2", "pl")).toBe("II liga turecka");
  // Groups are passed in by their Turkish names and come out translated: "Kuzey" is "Północ" here
  // and "북부" in Korean.
  expect(leagueNameIn("pl", "Anglia", 6, "Kuzey")).toBe("VI liga angielska (Północ)");
  expect(leagueNameIn("pl", "Polska", 2)).toBe("I liga polska");
  expect(turkish("tur2", "ja")).toBe("トルコ2部");
  expect(turkish("tur5", "de")).toBe("Amateurliga Türkei");
  expect(leagueNameIn("ja", "日本", 2, "Güney")).toBe("日本2部（南）");
  expect(leagueNameIn("ko", "한국", 2, "Kuzey")).toBe("한국 2부 북부");
  expect(leagueNameIn("de", "Bosnien", 2, "Sırp Cumhuriyeti")).toBe("2. Liga Bosnien Republika Srpska");
  // Tiers out of range go to the nearest league: 0 to the first, 9 to the fifth.
  expect([leagueIdOfTier(0), leagueIdOfTier(3), leagueIdOfTier(9)]).toEqual(["tur1", "tur3", "tur5"]);
});

test("cups of the own and of other countries", () => {
  // The Turkish cup has a name of its own; the German one below is built from the country's name.
  expect(shownIn("en", () => nationalCupName("tur"))).toBe("Federation Cup");
  expect(shownIn("tr", () => superCupName("tur"))).toBe("Açılış Kupası");
  expect(shownIn("tr", () => nationalCupName("ger"))).toBe("Almanya Kupası");
  expect(shownIn("fr", () => superCupName("ger"))).toBe("Supercoupe d'Allemagne");
  expect(competitionNameWithSuffix("ucl", "dat")).toBe("Şampiyonlar Kupası'na");
});

test("a pack's names hold in every language until they are taken away", () => {
  // An empty name counts as no override, so "ucl" keeps "Champions Cup" below. Short names do not
  // follow the override either: "tur1" stays "Lg 1".
  setCompetitionOverrides({ tur1: "Büyük Lig", "ger.cup": "Kömür Kupası", ucl: "" });
  expect(
    (["tr", "en", "ja"] as const).map((language) => shownIn(language, () => competitionName("tur1"))),
  ).toEqual(["Büyük Lig", "Büyük Lig", "Büyük Lig"]);
  expect(shownIn("en", () => competitionShortName("tur1"))).toBe("Lg 1");
  expect(shownIn("en", () => competitionShortName("trcup"))).toBe("Federation Cup");
  expect(nationalCupName("ger")).toBe("Kömür Kupası");
  expect(shownIn("en", () => competitionName("ucl"))).toBe("Champions Cup");
  setCompetitionOverrides();
  expect(shownIn("en", () => competitionName("tur1"))).toBe("Türkiye League");
  expect(competitionName("nope")).toBeUndefined();
});

test("towns are called as the reader calls them", () => {
  const named = (language: UiLanguage) =>
    ["Cologne", "The Hague", "Augsburg"].map((city) => withLanguage(language, () => cityName(city)));
  // Towns are looked up by their English names; Augsburg comes back as it was given in all three
  // languages.
  expect(named("en")).toEqual(["Cologne", "The Hague", "Augsburg"]);
  expect(named("de")).toEqual(["Köln", "Den Haag", "Augsburg"]);
  expect(named("it")).toEqual(["Colonia", "L'Aia", "Augsburg"]);
});
