import { clamp } from "../../src/model/clamp.ts";
import { pow } from "../../src/model/exact_math.ts";
import type { SeededRandom } from "../../src/model/random.ts";
import { type Complain, readTable } from "./tables.ts";

/** From where a country's clubs have their players. */
export interface Origins {
  /** per cent of home players in the top league; more below */
  home: number;
  /** what home players are above the club's level; the foreigners make up for it */
  homeLevel: number;
  foreigners: ForeignShare[];
}

interface ForeignShare {
  nation: string;
  share: number;
  /** how much more often they are found at the best clubs of the world than at middling ones; negative: at small ones */
  pull: number;
  hasLeague: boolean;
}

const moreAtHomePerTier = 10;
const mostAtHome = 95;
/** The richer a club is than its rivals, the more players it has from abroad; per cent a level. */
const fewerAtHomePerLevel = 7;
/** A club's boys are from its town, or from where there is no league for them. */
const moreYoungAtHome = 16;
const youthFromLeagues = 0.2;

/** A line is for a country, or for one of its leagues. */
export function readOrigins(
  nations: ReadonlyMap<string, NationPlan>,
  complain: Complain,
): Map<string, Origins> {
  const columns = ["country", "home", "home_level", "nations"] as const;
  const rows = readTable("foreigners.tsv", columns, complain).map(({ place, cells }): [string, Origins] => {
    const foreigners = cells.nations.split(" ").map((word) => {
      const [, nation = "", share] = /^([A-Z]{3}):([1-9]\d*)$/.exec(word) ?? [];
      if (!nations.has(nation)) complain(place, `"${word}" is no nation and share, such as "FRA:6"`);
      const { pull = 0, yearly = 0 } = nations.get(nation) ?? {};
      return { nation, share: Number(share), pull, hasLeague: !yearly };
    });
    return [cells.country, { home: Number(cells.home), homeLevel: Number(cells.home_level), foreigners }];
  });
  return new Map(rows);
}

export interface NationPlan {
  /** what its eleven best players should be on average, by its place in the world */
  eleven: number;
  pull: number;
  /** newcomers that clubs abroad must bring up each year, so that a nation without a league lives on */
  yearly: number;
}

export function readNations(complain: Complain): Map<string, NationPlan> {
  const rows = readTable("nations.tsv", ["nation", "eleven", "pull", "yearly"], complain);
  return new Map(
    rows.map(({ cells: { nation, eleven, pull, yearly } }) => [
      nation,
      { eleven: Number(eleven), pull: Number(pull), yearly: Number(yearly) },
    ]),
  );
}

/** Who is drawn; a coach is neither. */
export interface Newcomer {
  isYoung?: boolean;
  isKeeper?: boolean;
}

/** From a draw of 0 to below 1. */
export function isHomePlayer(
  { home }: Origins,
  { tier, aboveRivals }: { tier: number; aboveRivals: number },
  { isYoung }: Newcomer,
  draw: number,
): boolean {
  const share =
    home +
    moreAtHomePerTier * (tier - 1) +
    (isYoung ? moreYoungAtHome : 0) -
    fewerAtHomePerLevel * aboveRivals;
  // some leagues admit no foreigners at all
  return draw < (home === 100 ? home : Math.min(mostAtHome, share)) / 100;
}

export function drawForeignNation(
  { foreigners }: Origins,
  clubLevel: number,
  { isYoung, isKeeper }: Newcomer,
  random: SeededRandom,
): string {
  const height = clamp((clubLevel - 11) / 4, -1, 1);
  const shares = foreigners.map(({ share, pull, hasLeague }) => {
    const likely = share * pow(3, height * pull) * (isYoung && hasLeague ? youthFromLeagues : 1);
    // else small nations would have no goalkeeper
    return isKeeper ? Math.sqrt(likely) : likely;
  });
  let rest = random.next() * shares.reduce((sum, share) => sum + share, 0);
  const place = shares.findIndex((share) => (rest -= share) < 0);
  return foreigners.at(place)!.nation;
}
