/*
 * Reads the name lists of the nations and the places where a nation's communities are mixed
 * otherwise. readNames takes the files named by three capital letters; readNation parts their
 * lines into communities, and readLists turns these into ordered sets, calling itself for the
 * lists they refer to. readPeoples needs the finished result, since it takes known communities and
 * gives them new shares. Mistakes in the lists are reported through the complain callback while
 * reading goes on.
 */
import { existsSync, readdirSync } from "node:fs";
import { join } from "node:path";
import { countryCodeNames } from "../../src/i18n/country_tables.ts";
import type { CommunityNames } from "../../src/world_data/world_files.ts";
import { type Complain, readLines, readTable, type SourceLine, sourceFolder } from "./tables.ts";

export interface Community extends CommunityNames {
  /** none where a nation has but one */
  name: string;
}

/**
 * Sets keep the order in which words were added, which stands for their frequency, and drop a word
 * that comes again through another list.
 */
interface Lists {
  first: Set<string>;
  last: Set<string>;
  elders: Set<string>;
  clans?: true;
}

/**
 * "clans" fills the same part as "surnames"; what sets it apart is the flag that readLists raises
 * for it.
 */
const partOfKind = { given: "first", surnames: "last", clans: "last", elders: "elders" } as const;
/**
 * "Jean" and "Jean-Pierre" pass; "JEAN", "Jean-pierre" and a single letter don't.
 */
const givenPattern = /^\p{Lu}[\p{Ll}\p{M}]+(-\p{Lu}[\p{Ll}\p{M}]+)?$/u;
/**
 * May begin with a small letter and hold blanks, apostrophes and hyphens, so "de la Cruz" and
 * "O'Neill" pass, but it must end in a small letter.
 */
const surnamePattern = /^\p{L}[\p{L}\p{M}' -]*\p{Ll}$/u;

export function readNames(complain: Complain): Map<string, Community[]> {
  // Files with other names, such as lists shared by several nations, are passed over here and read
  // when a line refers to them. Sorting keeps the order of the map independent of the file system.
  const nations = readdirSync(join(sourceFolder, "names"))
    .map((file) => file.replace(".txt", ""))
    .filter((name) => /^[A-Z]{3}$/.test(name))
    .sort();
  return new Map(
    nations.map((nation) => {
      if (!countryCodeNames[nation]) complain(`world/names/${nation}.txt`, "no country has this code");
      return [nation, readNation(nation, complain)];
    }),
  );
}

/** A line "community <name> <per cent>" begins each people of the nation; without one there is but one. */
function readNation(nation: string, complain: Complain): Community[] {
  const groups: { name: string; share: number; lines: SourceLine[] }[] = [];
  for (const line of readLines(`names/${nation}.txt`)) {
    const [, name, share] = /^community ([a-z]+) (\d+)$/.exec(line.text) ?? [];
    if (name) groups.push({ name, share: Number(share) / 100, lines: [] });
    else if (groups.length) groups.at(-1)!.lines.push(line);
    else groups.push({ name: "", share: 1, lines: [line] });
  }
  // Compared with a tolerance, because 0.7 + 0.2 + 0.1 comes to slightly less than 1 in floating
  // point. A file without lines adds up to 0 and is reported too.
  if (Math.abs(groups.reduce((sum, { share }) => sum + share, 0) - 1) > 1e-9) {
    complain(`world/names/${nation}.txt`, "the communities must add up to 100 per cent");
  }
  return groups.map(({ name, share, lines }) => {
    const { first, last, elders, clans } = readLists(lines, complain);
    if (!first.size || !last.size)
      complain(lines[0]!.place, `${nation} ${name} lacks given names or surnames`);
    return {
      name,
      share,
      first: [...first],
      last: [...last],
      ...(elders.size && { elders: [...elders] }),
      ...(clans && { clans }),
    };
  });
}

/**
 * Words behind "given", "surnames" (or "clans") and "elders", the frequent ones first. An underscore is a blank inside
 * a surname, "@list" takes the same part of another list, and a line "include list" all parts.
 */
function readLists(lines: readonly SourceLine[], complain: Complain): Lists {
  const lists: Lists = { first: new Set(), last: new Set(), elders: new Set() };
  // Holds the words written out in these lines, not those brought in from other lists: a word may
  // stand here and in an included list without complaint. The key has the part in it, so one word
  // can be both a given name and a surname.
  const own = new Set<string>();
  for (const { place, text } of lines) {
    const [kind = "", ...words] = text.split(" ");
    if (kind === "include") {
      for (const other of words) {
        // The parts are copied one by one, and the clans flag is not among them; a list has it
        // from a "clans" line of its own.
        for (const part of ["first", "last", "elders"] as const) addList(other, part, place);
      }
    } else if (kind in partOfKind) {
      const part = partOfKind[kind as keyof typeof partOfKind];
      if (kind === "clans") lists.clans = true;
      for (const word of words) {
        if (word.startsWith("@")) addList(word.slice(1), part, place);
        else addWord(word.replaceAll("_", " "), part, place);
      }
    } else {
      complain(place, "a line begins with community, include, given, surnames, clans or elders");
    }
  }
  return lists;

  function addWord(word: string, part: "first" | "last" | "elders", place: string): void {
    const pattern = part === "last" ? surnamePattern : givenPattern;
    if (!pattern.test(word)) complain(place, `"${word}" can't stand here`);
    const key = `${part} ${word}`;
    if (own.has(key)) complain(place, `"${word}" is there twice`);
    own.add(key);
    lists[part].add(word);
  }

  function addList(name: string, part: "first" | "last" | "elders", place: string): void {
    // Checked first, so that a misspelt name ends in a complaint with its place instead of an
    // exception from reading the file.
    if (!existsSync(join(sourceFolder, `names/${name}.txt`))) {
      complain(place, `there is no list "${name}"`);
      return;
    }
    for (const word of readLists(readLines(`names/${name}.txt`), complain)[part]) lists[part].add(word);
  }
}

/** Where a town, a league or a club has other shares of the communities than its nation. */
export function readPeoples(
  nations: ReadonlyMap<string, readonly Community[]>,
  complain: Complain,
): Map<string, Community[]> {
  const rows = readTable("peoples.tsv", ["country", "where", "communities"], complain);
  return new Map(
    rows.flatMap(({ place, cells }) => {
      const known = nations.get(cells.country.toUpperCase()) ?? [];
      const shares = cells.communities.split(" ").map((word) => {
        const [, name, share] = /^([a-z]+):(\d+)$/.exec(word) ?? [];
        // The nameless community of an undivided nation can't be found here, since the pattern
        // asks for at least one letter.
        const community = known.find((one) => one.name === name);
        if (!community) complain(place, `"${word}" is no community of ${cells.country} with its share`);
        // A copy with its own share; the nation's community keeps the one it had. "north:70
        // south:30" gives 0.7 and 0.3.
        return { ...community!, share: Number(share) / 100 };
      });
      if (Math.abs(shares.reduce((sum, { share }) => sum + share, 0) - 1) > 1e-9) {
        complain(place, "the communities must add up to 100 per cent");
      }
      // One row can serve several places, parted by a comma and a blank, which then share one
      // array. If a place comes twice for a country, the later row wins.
      return cells.where.split(", ").map((where) => [`${cells.country} ${where}`, shares] as const);
    }),
  );
}
