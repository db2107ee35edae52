import { clamp } from "../../src/model/clamp.ts";
import { pow } from "../../src/model/exact_math.ts";
import type { SeededRandom } from "../../src/model/random.ts";
import { type Complain, readTable } from "./tables.ts";

/** From where a country's clubs have their players. */
export interface Origins {
  /** per cent of home players in the top league; more below */
  home: number;
  foreigners: { nation: string; share: number }[];
}

const moreAtHomePerTier = 10;
const mostAtHome = 95;

/** Who is found at the best clubs of the world; whoever stands in neither list is found at the small ones. */
const greatNations = new Set("ARG BEL BRA CRO ENG ESP FRA GER ITA NED POR".split(" "));
const goodNations = new Set(
  (
    "ALG AUT CIV CMR COL CZE DEN ECU EGY GHA GRE HUN JPN KOR MAR MEX MLI NGA NOR POL SCO SEN SRB SUI SVK SVN SWE TUR " +
    "UKR URU USA WAL"
  ).split(" "),
);

export function readOrigins(complain: Complain): Map<string, Origins> {
  const columns = ["country", "home", "nations"] as const;
  const rows = readTable("foreigners.tsv", columns, complain).map(({ place, cells }): [string, Origins] => {
    const foreigners = cells.nations.split(" ").map((word) => {
      const [, nation = "", share] = /^([A-Z]{3}):([1-9]\d*)$/.exec(word) ?? [];
      if (!nation) complain(place, `"${word}" is no nation and share, such as "FRA:6"`);
      return { nation, share: Number(share) };
    });
    return [cells.country, { home: Number(cells.home), foreigners }];
  });
  return new Map(rows);
}

export function isHomePlayer({ home }: Origins, tier: number, random: SeededRandom): boolean {
  return random.chance(Math.min(mostAtHome, home + moreAtHomePerTier * (tier - 1)) / 100);
}

export function drawForeignNation({ foreigners }: Origins, clubLevel: number, random: SeededRandom): string {
  const pull = pow(3, clamp((clubLevel - 11) / 4, -1, 1));
  const shares = foreigners.map(({ nation, share }) =>
    greatNations.has(nation) ? share * pull : goodNations.has(nation) ? share : share / pull,
  );
  let rest = random.next() * shares.reduce((sum, share) => sum + share, 0);
  const place = shares.findIndex((share) => (rest -= share) < 0);
  return foreigners.at(place)!.nation;
}
