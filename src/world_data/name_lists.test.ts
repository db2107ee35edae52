/*
 * Draws names from two weighted communities, then derives name lists and youth origins from a
 * small country file. The seeded random repeats the same sequence on each run, which lets the
 * samples be checked by count. The second test adds lists to that same file to show that they take
 * precedence over its players.
 */
import { expect, test } from "vitest";
import { foldedNameHash } from "../model/hashes.ts";
import { SeededRandom } from "../model/random.ts";
import { countryNames, drawElderName, drawFullName, fullNameAt, nationNames } from "./name_lists.ts";
import type { CommunityNames, WorldCountryFile } from "./world_files.ts";
import { drawYouthNation, youthOrigins } from "./youth_origins.ts";

const names: CommunityNames[] = [
  { share: 0.75, first: ["Amar", "Haris"], last: ["Begić", "Delić"], elders: ["Safet"] },
  { share: 0.25, first: ["Ante", "Stipe"], last: ["Bilić", "Zovko"], elders: ["Ivica"] },
];
const draw = (count: number, one: (random: SeededRandom) => string) => {
  const random = new SeededRandom(5);
  return Array.from({ length: count }, () => one(random));
};

test("both names come from one community, and nobody gets a blocked one", () => {
  const drawn = draw(2000, (random) => drawFullName(names, random, [foldedNameHash("ante zovko")]));
  const croats = drawn.filter((name) => /^(Ante|Stipe) (Bilić|Zovko)$/.test(name));
  expect(croats.length / drawn.length).toBeCloseTo(0.25, 1);
  // Two communities with two given names and two surnames make eight full names; the blocked one
  // gives way to "Stipe Zovko", which leaves seven.
  expect(new Set(drawn).size).toBe(7);
  expect(drawn).not.toContain("Ante Zovko");
  expect(fullNameAt(names, 0, 0, 0)).toBe("Amar Begić");
  expect(fullNameAt(names, 0.9999, 0.9999, 0.9999)).toBe("Stipe Zovko");

  const elders = draw(500, (random) => drawElderName(names, random));
  // Cubing the shares turns 0.25 into 0.015625 / 0.4375, about 0.036, so some 18 of 500 are
  // expected.
  expect(elders.filter((name) => name.startsWith("Ivica")).length).toBeLessThan(50);
  expect(elders.every((name) => /^(Safet|Ivica) /.test(name))).toBe(true);
});

const makeFile = (players: [name: string, nat: string, born?: number][]): WorldCountryFile =>
  ({
    id: "bih",
    season: "2026-27",
    clubs: { a: { players: players.map(([name, nat, born]) => ({ name, nat, born })) } },
  }) as unknown as WorldCountryFile;

test("a file without names or youth is read from its players", () => {
  // Fifty compatriots pass the threshold of 40, so foreigners stay out of the country's list; Amar
  // makes it 51.
  const many = Array.from({ length: 50 }, (_, i): [string, string] => [`Edin${i} Hadžić${i}`, "BIH"]);
  const file = makeFile([
    ...many,
    ["Emeka Eze", "NGA", 2008],
    ["Amar Begić", "BIH", 2006],
    ["Old Man", "SRB", 2005],
  ]);
  expect(countryNames(file)[0]!.first).toHaveLength(51);
  expect(nationNames("NGA", file)[0]!.first[0]).toBe("Emeka");
  expect(nationNames("ESP", file)).toEqual(countryNames(file));
  // The fifty without a birth year and the one born in 2005 don't count here, which leaves one boy
  // for each nation.
  expect(youthOrigins(file)).toEqual([
    { nat: "BIH", share: 0.5 },
    { nat: "NGA", share: 0.5 },
  ]);
  expect(youthOrigins(makeFile(many))).toEqual([{ nat: "BIH", share: 1 }]);

  const shipped = { ...file, names, youth: [{ nat: "BIH", share: 1 }] };
  expect(nationNames("BIH", shipped)).toBe(names);
  expect(drawYouthNation(youthOrigins(shipped), new SeededRandom(1))).toBe("BIH");
});
