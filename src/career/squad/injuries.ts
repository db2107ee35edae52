/*
 * Rolls random injuries, pairs their stored names with English wording, and looks up the stamina
 * and age of a player. An injury holds only its Turkish name and a number of weeks, so that name
 * links the weighted table it is drawn from to the table of texts shown later.
 */
import { type DualTextMarker, makeDualTextObject } from "../../i18n/markers.ts";
import type { PlayerId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { PlayerStatus } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import type { Career } from "../career.ts";
import { findPlayer } from "../whereabouts.ts";
import { weightedPick } from "./match_lines.ts";

/** In which an injury heals before the next season. */
export const summerWeeks = 8;

export type Injury = NonNullable<PlayerStatus["inj"]>;

interface InjuryKind {
  name: InjuryName;
  weight: number;
  /** rounds missed, at least and at most */
  weeks: readonly [number, number];
}

/** As they are stored. */
type InjuryName = keyof typeof injuryNames;

/**
 * The keys are what an injury stores: rename one, and injuries already stored under the old key
 * are shown as raw text.
 */
const injuryNames = makeDualTextObject(
  {
    "kas zorlanması": "kas zorlanması",
    darbe: "darbe",
    "ayak bileği burkulması": "ayak bileği burkulması",
    "arka adale sakatlığı": "arka adale sakatlığı",
    "kasık sakatlığı": "kasık sakatlığı",
    "diz bağı sakatlığı": "diz bağı sakatlığı",
  },
  {
    "kas zorlanması": "muscle strain",
    darbe: "knock",
    "ayak bileği burkulması": "sprained ankle",
    "arka adale sakatlığı": "hamstring injury",
    "kasık sakatlığı": "groin injury",
    "diz bağı sakatlığı": "knee ligament injury",
  },
);

const injuryKinds: readonly InjuryKind[] = [
  { name: "kas zorlanması", weight: 0.3, weeks: [1, 1] },
  { name: "darbe", weight: 0.16, weeks: [1, 2] },
  { name: "ayak bileği burkulması", weight: 0.2, weeks: [2, 4] },
  { name: "arka adale sakatlığı", weight: 0.2, weeks: [3, 6] },
  { name: "kasık sakatlığı", weight: 0.08, weeks: [4, 7] },
  { name: "diz bağı sakatlığı", weight: 0.06, weeks: [8, 16] },
];

/** In the middle of a sentence. */
export function injuryName(stored: string): DualTextMarker {
  // An unknown name comes back unchanged. The own-key check keeps inherited names such as
  // "toString" from counting as a match.
  return Object.hasOwn(injuryNames, stored) ? injuryNames[stored as InjuryName] : stored;
}

/**
 * Takes two draws, first for the kind and then for the weeks, so a given seed repeats the same
 * injury only in this order.
 */
export function drawInjury(random: SeededRandom): Injury {
  const { name, weeks } = weightedPick(injuryKinds, ({ weight }) => weight, random)!;
  const [least, most] = weeks;
  // The +1 makes the longest absence possible: for 3 to 6 weeks a draw of 0.5 gives 3 + floor(0.5
  // * 4) = 5, and one of 0.99 gives 6.
  return { name, weeks: least + Math.floor(random.next() * (most - least + 1)) };
}

/** What decides how well a player stands up to a match. */
export interface FitnessInfo {
  /** 1 to 20 */
  stamina: number;
  age: number;
}

export function getPlayerFitnessInfo(
  { world, season }: Pick<Career, "world" | "season">,
  id: PlayerId,
): FitnessInfo | undefined {
  const player = findPlayer(world, id)?.player;
  return player && { stamina: player.attrs.stamina, age: ageIn(season, player) };
}
