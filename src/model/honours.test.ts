/*
 * Checks the title tables, the lookups that read them and the club profiles. The table tests walk
 * all rows, so a new row is covered without a new case. The profile tests change state shared by
 * the whole module: pack texts, club names and a club's level. The first two are reset after each
 * test, the level is put back by the test that changes it.
 */
import { afterEach, expect, test } from "vitest";
import { withLanguage } from "../i18n/language.ts";
import { clubProfile, setPackClubInfo } from "./club_profile.ts";
import {
  applyClubRenames,
  builtInClubIds,
  findClub,
  secondTierClubs,
  topTierClubs,
} from "./club_registry.ts";
import { builtInClubInfo, clubHonours, clubTitles, continentalTitles } from "./honours.ts";

afterEach(() => {
  // Called without arguments, both drop what a test has set, so that no pack text or new name
  // reaches the next test.
  setPackClubInfo();
  applyClubRenames();
});

test("domestic titles come from the club's info, else from its honours; continental ones from its honours", () => {
  expect(clubTitles("besiktas")).toEqual({ league: 16, cup: 11, super: 10 });
  // clubHonours has 27 for this club; 26 shows that the club's info goes first.
  expect(clubTitles("galatasaray").league).toBe(26);
  // This club has an info row without titles, and the next one has no info row at all; both fall
  // back to the honours.
  expect(clubTitles("istanbulspor")).toEqual({ league: 1 });
  expect(clubTitles("ankaragucu")).toEqual({ league: 1, cup: 2, super: 1 });
  expect(continentalTitles("galatasaray")).toEqual({ uel: 1, usc: 1 });
  expect([clubTitles("arg.defensa-y-justicia"), continentalTitles("arg.defensa-y-justicia")]).toEqual([
    {},
    { sud: 1 },
  ]);
  // A club without titles, an unknown id and an empty one give empty objects, never undefined.
  for (const id of ["samsunspor", "nobody", ""])
    expect([clubTitles(id), continentalTitles(id)]).toEqual([{}, {}]);
});

test("the tables stand in order and name clubs that exist", () => {
  // A map keeps the order of insertion, so a club that changes tier has to move in the table as
  // well.
  expect([...builtInClubInfo.keys()]).toEqual([...topTierClubs, ...secondTierClubs].map((club) => club.id));
  for (const { rivals = [] } of builtInClubInfo.values()) {
    // A rival need not have an info row himself: "karsiyaka" has none, but must be a known club
    // id.
    for (const rival of rivals) expect(builtInClubIds).toContain(rival);
  }
  const ids = [...clubHonours.keys()];
  // Sorted as a copy, because sort works in place and would otherwise make the comparison pass in
  // any order.
  expect(ids).toEqual([...ids].sort());
  for (const [id, { e = {}, ...domestic }] of clubHonours) {
    const counts = [...Object.values(domestic), ...Object.values(e)];
    // Fails for a row with no counts and for a written 0; the id is passed along to name the row
    // in the message.
    expect(counts.length > 0 && counts.every((count) => Number.isInteger(count) && count > 0), id).toBe(true);
  }
});

test("the honours are complete, and the records are where they belong", () => {
  // Domestic and continental counts can share one object since their keys differ; e is kept beside
  // it to count the clubs that have one.
  const rows = [...clubHonours].map(([id, { e, ...domestic }]) => ({ id, won: { ...domestic, ...e }, e }));
  const columns = [
    ["l", 538, "sco.celtic"],
    ["c", 633, "nir.linfield"],
    ["s", 203, "por.porto"],
    ["ucl", 24, "esp.real-madrid"],
    ["uel", 30, "esp.torre-del-oro"],
    ["uecl", 5, "eng.chelsea"],
    ["cwc", 28, "esp.barcelona"],
    ["usc", 25, "esp.real-madrid"],
    ["lib", 25, "arg.independiente"],
    ["sud", 13, "arg.caminito"],
    ["acl", 14, "ksa.al-hilal"],
  ] as const;
  for (const [column, clubs, best] of columns) {
    // The sort is stable, so among equal counts the first in table order stands as the record
    // holder.
    const winners = rows.filter(({ won }) => won[column]).sort((a, b) => b.won[column]! - a.won[column]!);
    expect([column, winners.length, winners[0]!.id]).toEqual([column, clubs, best]);
  }
  expect([rows.length, rows.filter(({ e }) => e).length]).toEqual([749, 102]);

  const countries = new Map<string, number>();
  for (const { id } of rows) {
    // Ids without a dot are the Turkish clubs, which carry no country prefix.
    const country = id.includes(".") ? id.slice(0, 3) : "tur";
    countries.set(country, (countries.get(country) ?? 0) + 1);
  }
  const sizes = [...countries].sort((a, b) => a[1] - b[1]);
  expect([sizes.length, sizes[0], sizes.at(-1)]).toEqual([62, ["ukr", 3], ["eng", 38]]);
});

test("a profile tells the club's story in Turkish", () => {
  expect(withLanguage("tr", () => clubProfile("besiktas"))).toEqual({
    founded: 1903,
    titles: { league: 16, cup: 11, super: 10 },
    rivals: ["galatasaray", "fenerbahce"],
    stadium: "Dolmabahçe Stadı",
    story:
      "1903'te kuruldu; siyah-beyaz. İstanbul'un kulübü. " +
      "Müzesinde 16 lig şampiyonluğu, 11 Federasyon Kupası, 10 Açılış Kupası var.",
    culture: "Avrupa kupalarına katılmak hedef; taraftar önde basan, hücum eden bir takım ister.",
  });
  expect(clubProfile("samsunspor")?.story).toBe("1965'te kuruldu; kırmızı-beyaz. Samsun'un kulübü.");
  expect(["eyupspor", "genclerbirligi", "gaziantep"].map((id) => clubProfile(id)?.stadium)).toEqual([
    "Alibeyköy Stadı",
    "Ulus Stadı",
    "Antep Stadı",
  ]);
  // The first two have honours but no info row, and that gives no profile.
  expect([clubProfile("ankaragucu"), clubProfile("eng.chelsea"), clubProfile("")]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test("a pack's texts replace the written ones, even when empty; the culture follows the level", () => {
  applyClubRenames({ besiktas: { name: "Kara Kartal" } });
  setPackClubInfo({
    besiktas: { story: "", nickname: "" },
    goztepe: { nickname: "Göz Göz", stadium: "Tepe" },
  });
  expect(clubProfile("besiktas")).toMatchObject({ stadium: "Dolmabahçe Stadı", story: "" });
  // An empty nickname leaves the field out, while an empty story stays as an empty text.
  expect(clubProfile("besiktas")).not.toHaveProperty("nickname");
  expect(clubProfile("goztepe")).toMatchObject({ stadium: "Tepe", nickname: "Göz Göz" });

  const club = findClub("galatasaray")!;
  const { level } = club;
  const before = clubProfile("galatasaray")!.culture;
  club.level = 11.4;
  const after = clubProfile("galatasaray")!.culture;
  // Put back before the comparison, so a failed expectation does not leave the changed level
  // behind for other tests.
  club.level = level;
  expect([before.slice(0, 16), after]).toEqual(["Tribün sabırsız:", clubProfile("kasimpasa")!.culture]);
});
