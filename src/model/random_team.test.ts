/*
 * Checks invented teams and the name pools they draw from: sizes, repeatability, distinct and
 * unbarred names, and the average level. Some checks cover one known seed in detail, others run
 * over 300 seeds to catch rare draws.
 */
import { expect, test } from "vitest";
import { outfieldAttributeNames } from "./attributes.ts";
import { foldedNameHash } from "./hashes.ts";
import {
  firstNamePool,
  isBlockedName,
  surnamePool,
  turkishFirstNamePool,
  turkishSurnamePool,
} from "./name_tables.ts";
import { SeededRandom } from "./random.ts";
import { randomPlayerName, randomTeam } from "./random_team.ts";
import { tacticPresets } from "./tactics.ts";

test("the pools have their sizes and no name twice", () => {
  for (const pool of [firstNamePool, surnamePool, turkishFirstNamePool, turkishSurnamePool]) {
    expect(new Set(pool).size).toBe(40);
  }
  // The second half of each Turkish pool is the first half of the general one, as both are built
  // from the same list.
  expect(turkishFirstNamePool.slice(20)).toEqual(firstNamePool.slice(0, 20));
  expect(turkishSurnamePool.slice(20)).toEqual(surnamePool.slice(0, 20));
});

test("an invented team is complete, and the same for the same seed", () => {
  const team = randomTeam(42, "İstiklal Spor", 12, "4-3-3", tacticPresets["Tiki-taka"]);
  expect(team).toEqual(randomTeam(42, "İstiklal Spor", 12, "4-3-3", tacticPresets["Tiki-taka"]));
  expect(team).toMatchObject({
    short: "İST",
    color: "#c8202f",
    tactics: { formation: "4-3-3", tempo: 0.55 },
  });
  // Shirt numbers run from 1 to 18, and ids start at seed * 100, here 4200. Eleven starters in
  // slot order come first, then the seven substitutes.
  expect(team.players.map((player) => player.number)).toEqual(Array.from({ length: 18 }, (_, i) => i + 1));
  expect(team.players.map((player) => player.id)).toEqual(Array.from({ length: 18 }, (_, i) => 4200 + i));
  expect(team.players.map((player) => player.role).join(" ")).toBe(
    "GK DL DC DC DR DM MC MC AML ST AMR GK DC DR DM MC AML ST",
  );
});

test("over many seeds: names distinct and free, keepers' skills only for keepers, the level as asked", () => {
  // One midfielder per team is averaged over 300 teams, so that the random spread of single
  // players evens out. The closeness check with 0 digits allows a difference below 0.5.
  let sum = 0;
  for (let seed = 0; seed < 300; seed++) {
    const { players } = randomTeam(seed, "X", 12);
    // Pool names are single words, so the second part is the whole surname; 18 different ones mean
    // that no two team-mates share one.
    expect(new Set(players.map((player) => player.name.split(" ")[1])).size).toBe(18);
    for (const { name, role, attrs } of players) {
      expect(isBlockedName(name)).toBe(false);
      if (role !== "GK") expect(attrs.reflexes).toBeLessThanOrEqual(7);
    }
    sum += outfieldAttributeNames.reduce((total, name) => total + players[6]!.attrs[name], 0) / 24;
  }
  // a central midfielder's profile adds 13 points in 24 attributes
  expect(sum / 300).toBeCloseTo(12 + 13 / 24, 0);
});

test("names may be kept from use by surname or by hash", () => {
  // Leaves only the first surname free, so the draw has no choice.
  const taken = new Set(surnamePool.slice(1));
  expect(randomPlayerName(new SeededRandom(3), taken)).toMatch(new RegExp(` ${surnamePool[0]}$`));
  // With all surnames taken, the full pool is used again, and the result is still a first name and
  // a surname.
  expect(randomPlayerName(new SeededRandom(3), new Set(surnamePool))).toMatch(/^\S+ \S+$/);
  expect(isBlockedName("ARDA GÜLER")).toBe(true);
  // The extra list alone bars this name: the next line shows that the built-in hashes don't hold
  // it.
  expect(isBlockedName("Elif Deniz", [foldedNameHash("elif deniz")])).toBe(true);
  expect(isBlockedName("Elif Deniz")).toBe(false);
});
