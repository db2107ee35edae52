import { clamp } from "../../src/model/clamp.ts";
import type { SeededRandom } from "../../src/model/random.ts";
import {
  depthLevelOffsets,
  giveShirtNumbers,
  lineOfRole,
  roleHeights,
  type SquadSlot,
  squadTemplate,
} from "../../src/world_data/squad_template.ts";
import type { CountryPlayer } from "../../src/world_data/world_files.ts";
import { type Person, SquadNames } from "./people.ts";

const season = 2026;

/** What the best eleven are above their club's level: computer clubs line up by position and lose as much. */
const bestElevenAboveLevel = 0.2;

/** The man that the usual 25 lack. */
const lastMen: readonly SquadSlot[] = [
  { role: "DC", alsoPlays: ["DR"], depth: 2 },
  { role: "AML", alsoPlays: ["AMR"], depth: 2 },
  { role: "AMR", alsoPlays: ["AML"], depth: 2 },
  { role: "ST", alsoPlays: [], depth: 2 },
];

/** oldest age that counts as young */
const youthAge = 20;

export interface SquadPlan {
  level: number;
  isReserveSide: boolean;
  drawNation: (who: { isYoung: boolean; isKeeper: boolean }) => string;
  /** what players of the nation are above the others */
  aboveOthers: (nation: string) => number;
}

export function drawSquad(
  plan: SquadPlan,
  nameOne: (nation: string, squad: SquadNames) => Person,
  random: SeededRandom,
): CountryPlayer[] {
  const squad = new SquadNames();
  const slots = [...squadTemplate, random.pick(lastMen)!];
  const strengths: number[] = [];
  const players = slots.map(({ role, alsoPlays, depth }): CountryPlayer => {
    const age = drawAge(depth, plan.isReserveSide, random);
    const nat = plan.drawNation({ isYoung: age <= youthAge, isKeeper: role === "GK" });
    const { name, short } = nameOne(nat, squad);
    strengths.push(depthLevelOffsets[depth] + plan.aboveOthers(nat) + random.gauss() * 0.6);
    return {
      name,
      short,
      no: 0,
      pos: lineOfRole[role],
      roles: [role, ...alsoPlays],
      nat,
      born: season - age,
      height: clamp(Math.round(roleHeights[role] + random.gauss() * 4), 160, 206),
      ovr: 0,
    };
  });
  setStrengths(players, strengths, plan.level);
  giveShirtNumbers(players);
  return players;
}

/** The first choices are in their best years, the third choices boys; a reserve side has nobody over 22. */
function drawAge(depth: SquadSlot["depth"], isReserveSide: boolean, random: SeededRandom): number {
  if (depth === 2) return 17 + Math.floor(random.next() * 4);
  if (isReserveSide) return 18 + Math.floor(random.next() * 5);
  const [mean, spread] = depth === 0 ? [27.6, 3.6] : [25.4, 4];
  return clamp(Math.round(mean + random.gauss() * spread), 18, 37);
}

/** Moves the whole squad until its best eleven fit the club's level. */
function setStrengths(players: CountryPlayer[], strengths: readonly number[], level: number): void {
  let shift = level;
  for (let round = 0; round < 4; round++) {
    players.forEach((player, i) => {
      player.ovr = clamp(Math.round((strengths[i]! + shift) * 10) / 10, 3.5, 18);
    });
    shift += level + bestElevenAboveLevel - bestElevenMean(players);
  }
}

/** The best goalkeeper and the ten best others. */
export function bestElevenMean(players: readonly Pick<CountryPlayer, "pos" | "ovr">[]): number {
  const best = (isKeeper: boolean, count: number) =>
    players
      .filter((player) => (player.pos === "GK") === isKeeper)
      .map((player) => player.ovr)
      .sort((a, b) => b - a)
      .slice(0, count);
  return [...best(true, 1), ...best(false, 10)].reduce((sum, ovr) => sum + ovr, 0) / 11;
}
