import { type Attributes, attributeNames } from "./attributes.ts";

/*
 * Attributes as a list of numbers, in the order of `attributeNames`. Careers rate and train thousands of players a
 * week, and a loop over the names takes ten times as long.
 */

const values = new Float64Array(attributeNames.length);

/** Good until the next call. What is missing is not a number. */
export function readAttributes(from: Readonly<Partial<Attributes>>): Float64Array {
  values[0] = from.passing!;
  values[1] = from.crossing!;
  values[2] = from.dribbling!;
  values[3] = from.finishing!;
  values[4] = from.longShots!;
  values[5] = from.firstTouch!;
  values[6] = from.technique!;
  values[7] = from.heading!;
  values[8] = from.tackling!;
  values[9] = from.marking!;
  values[10] = from.decisions!;
  values[11] = from.vision!;
  values[12] = from.composure!;
  values[13] = from.anticipation!;
  values[14] = from.positioning!;
  values[15] = from.offBall!;
  values[16] = from.workRate!;
  values[17] = from.aggression!;
  values[18] = from.pace!;
  values[19] = from.acceleration!;
  values[20] = from.stamina!;
  values[21] = from.strength!;
  values[22] = from.jumping!;
  values[23] = from.agility!;
  values[24] = from.reflexes!;
  values[25] = from.handling!;
  values[26] = from.oneOnOnes!;
  values[27] = from.aerial!;
  values[28] = from.kicking!;
  return values;
}

export function writeAttributes(into: Attributes, from: Float64Array): void {
  into.passing = from[0]!;
  into.crossing = from[1]!;
  into.dribbling = from[2]!;
  into.finishing = from[3]!;
  into.longShots = from[4]!;
  into.firstTouch = from[5]!;
  into.technique = from[6]!;
  into.heading = from[7]!;
  into.tackling = from[8]!;
  into.marking = from[9]!;
  into.decisions = from[10]!;
  into.vision = from[11]!;
  into.composure = from[12]!;
  into.anticipation = from[13]!;
  into.positioning = from[14]!;
  into.offBall = from[15]!;
  into.workRate = from[16]!;
  into.aggression = from[17]!;
  into.pace = from[18]!;
  into.acceleration = from[19]!;
  into.stamina = from[20]!;
  into.strength = from[21]!;
  into.jumping = from[22]!;
  into.agility = from[23]!;
  into.reflexes = from[24]!;
  into.handling = from[25]!;
  into.oneOnOnes = from[26]!;
  into.aerial = from[27]!;
  into.kicking = from[28]!;
}
