/*
 * Checks that faulty tables are refused with the right place and reason. The first test takes four
 * clubs that keep all the rules, spoils one thing at a time and looks at what the three checks
 * report. The second feeds broken text to the table parser and looks at both the rows that remain
 * and the complaints.
 */
import { expect, test } from "vitest";
import { checkCountryClubs } from "./club_rules.ts";
import type { Club } from "./clubs.ts";
import type { CountryPlan } from "./countries.ts";
import { checkClubNames, checkReserveSides } from "./name_rules.ts";
import { parseTable, splitLines } from "./tables.ts";

/**
 * Plan and clubs belong together: makeClubs gives four clubs with levels 7.6, 7.4, 7.2 and 7,
 * whose mean is 29.2 / 4 = 7.3. Changing one side alone would bring complaints before anything is
 * spoilt.
 */
const andorra: CountryPlan = {
  id: "and",
  name: "Andorra",
  en: "Andorra",
  leagues: [
    { id: "and1", name: "Andorra Ligi", tier: 1, clubs: 4, bestLevel: 7.6, meanLevel: 7.3, weakestLevel: 7 },
  ],
};

const colours: [string, string][] = [
  ["#c8102e", "#ffffff"],
  ["#0b3a82", "#ffffff"],
  ["#0b7a3b", "#ffd400"],
  ["#141414", "#f5a800"],
];
/**
 * A function, so that a slip changes clubs of its own. The colour pairs are shared between calls,
 * so a slip must assign a new pair and not write into the old one.
 */
const makeClubs = (): Club[] =>
  ["Casamanya", "Comapedrosa", "Engolasters", "Tristaina"].map((lake, i) => ({
    id: `and.${lake.toLowerCase()}`,
    league: "and1",
    name: `FC ${lake}`,
    short: lake.slice(0, 3).toUpperCase(),
    city: "Encamp",
    colors: colours[i]!,
    level: [7.6, 7.4, 7.2, 7][i]!,
    stadium: `Camp de ${lake}`,
    capacity: 2500,
    founded: 1950 + i,
  }));

function complaintsAbout(change: (clubs: Club[]) => void): string[] {
  const clubs = makeClubs();
  change(clubs);
  const complaints: string[] = [];
  const blame = (id: string, reason: string) => complaints.push(`${id}: ${reason}`);
  // The order of the three checks counts, since the slips below are compared with the beginning of
  // the joined complaints.
  checkCountryClubs(andorra, clubs, blame);
  checkReserveSides(clubs, blame);
  // The second id is the first club's own, which brings a complaint even for unspoilt clubs. The
  // filter below drops that kind of message, so a slip can't be expected to show it.
  checkClubNames(clubs, ["and.santa-coloma", "and.casamanya"], blame);
  // the first club stands in the table of actual clubs under its own id
  return complaints.filter((text) => !text.includes('holds "casamanya"') && !text.includes("an actual club"));
}

test("a table that breaks a rule is refused with the club and the reason", () => {
  // The unspoilt clubs must pass first, or a complaint further down might have nothing to do with
  // its slip.
  expect(complaintsAbout(() => undefined)).toEqual([]);
  // The patterns begin with ^ and have no m flag, so the expected complaint must be the first one
  // left. "FC Casamanya B", for one, must get past checkCountryClubs before checkReserveSides
  // counts 1 reserve side where none is meant.
  const slips: [change: (clubs: Club[]) => void, complaint: RegExp][] = [
    [(clubs) => clubs.pop(), /^and1: 3 clubs where 4/],
    [(clubs) => (clubs[1]!.id = "esp.comapedrosa"), /^esp.comapedrosa: the id must be/],
    [(clubs) => (clubs[1]!.name = "Rock & Snow"), /^and.comapedrosa: the name/],
    [(clubs) => (clubs[1]!.name = "fc CASAMANYA"), /^and.comapedrosa: and.casamanya is called/],
    [(clubs) => (clubs[1]!.name = "Dolmabahçe SK"), /^and.comapedrosa: besiktas is called/],
    [(clubs) => (clubs[1]!.name = "FC Casamanya B"), /^and1: 1 reserve sides/],
    [(clubs) => (clubs[1]!.short = "CAS"), /^and.comapedrosa: "CAS" is there twice/],
    [(clubs) => (clubs[1]!.colors = ["#ffffff", "#eeeeee"]), /^and.comapedrosa: shirt and trim/],
    [(clubs) => (clubs[1]!.level = 7.7), /^and.comapedrosa: level 7.7 is not within/],
    [(clubs) => (clubs[1]!.level = 7.6), /^and.casamanya: the country's four best/],
    [(clubs) => (clubs[1]!.city = "Éncamp"), /^and.comapedrosa: the town "Éncamp" is "Encamp"/],
    [(clubs) => (clubs[1]!.capacity = 90000), /^and.comapedrosa: 90000 seats/],
    [(clubs) => (clubs[1]!.geo = 1), /^and.comapedrosa: geo/],
  ];
  for (const [change, complaint] of slips) expect(complaintsAbout(change).join("\n")).toMatch(complaint);
});

test("a broken line is refused with its file and number", () => {
  const complaints: string[] = [];
  const text = "league\tid\nand1\tand.a\nand1\nand1\t and.b\n";
  const rows = parseTable(splitLines("and.tsv", text), ["league", "id"], (place, reason) =>
    complaints.push(`${place}: ${reason}`),
  );
  // Both broken rows are left out, while the sound one before them stays.
  expect(rows.map((row) => row.cells.id)).toEqual(["and.a"]);
  expect(complaints).toEqual([
    "and.tsv:3: 1 cells where 2 are needed",
    "and.tsv:4: a cell begins or ends with a blank",
  ]);
  parseTable(splitLines("and.tsv", "league name\n"), ["league", "id"], (place) => complaints.push(place));
  expect(complaints.at(-1)).toBe("and.tsv:1");
});
