import { existsSync, readdirSync } from "node:fs";
import { join } from "node:path";
import { countryCodeNames } from "../../src/i18n/country_tables.ts";
import { type Complain, readLines, sourceFolder } from "./tables.ts";

/** A nation's names, the frequent ones first. */
export interface NationNames {
  given: string[];
  surnames: string[];
  /** given names of an older generation, for coaches and chairmen; where there are none, they bear the others */
  elders: string[];
}

const givenPattern = /^\p{Lu}[\p{Ll}\p{M}]+(-\p{Lu}[\p{Ll}\p{M}]+)?$/u;
const surnamePattern = /^\p{L}[\p{L}\p{M}' -]*\p{Ll}$/u;

export function readNames(complain: Complain): Map<string, NationNames> {
  const nations = readdirSync(join(sourceFolder, "names"))
    .map((file) => file.replace(".txt", ""))
    .filter((name) => /^[A-Z]{3}$/.test(name))
    .sort();
  return new Map(
    nations.map((nation) => {
      if (!countryCodeNames[nation]) complain(`world/names/${nation}.txt`, "no country has this code");
      return [nation, readList(nation, complain)];
    }),
  );
}

/** Words behind "given", "surnames" and "elders"; an underscore is a blank inside a surname. */
function readList(name: string, complain: Complain): NationNames {
  const lists = { given: new Set<string>(), surnames: new Set<string>(), elders: new Set<string>() };
  for (const { place, text } of readLines(`names/${name}.txt`)) {
    const [kind = "", ...words] = text.split(" ");
    if (kind === "include") {
      for (const other of words) {
        if (!existsSync(join(sourceFolder, `names/${other}.txt`))) {
          complain(place, `there is no list "${other}"`);
          continue;
        }
        const included = readList(other, complain);
        for (const key of ["given", "surnames", "elders"] as const) {
          for (const word of included[key]) lists[key].add(word);
        }
      }
    } else if (kind === "given" || kind === "surnames" || kind === "elders") {
      const pattern = kind === "surnames" ? surnamePattern : givenPattern;
      for (const word of words) {
        const written = word.replaceAll("_", " ");
        if (!pattern.test(written)) complain(place, `"${written}" can't stand among the ${kind}`);
        else if (lists[kind].has(written)) complain(place, `"${written}" is there twice`);
        lists[kind].add(written);
      }
    } else {
      complain(place, "a line begins with include, given, surnames or elders");
    }
  }
  return { given: [...lists.given], surnames: [...lists.surnames], elders: [...lists.elders] };
}
