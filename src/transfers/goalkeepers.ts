/*
 * Makes sure that clubs in the pyramid have somebody to keep goal. A club without a goalkeeper
 * first tries the free agents it can afford, and if none signs it gets a youth player. Our own
 * club is served only while the manager is unemployed; otherwise the check for the last goalkeeper
 * tells whether one may leave.
 */
import { type Career, getSeasonSeed, isUnemployed } from "../career/career.ts";
import { listPyramidClubs } from "../career/pyramid/tiers.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import type { ClubId, Week } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { findAffordable, signFreeAgent } from "../world_data/people/computer_market.ts";
import { isGoalkeeper } from "../world_data/people/lines.ts";
import { newPlayerStatus } from "../world_data/people/player_status.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { addYouthPlayer } from "../world_data/people/squad_turnover.ts";
import { marketView } from "./market_view.ts";
import { playersInOpenTalks } from "./talks.ts";

/** Whether one of ours has to stay because nobody else keeps goal. */
export const isLastGoalkeeper = ({ world, club }: Career, player: CareerPlayer): boolean =>
  isGoalkeeper(player) &&
  !world.clubs[club]!.players.some((other) => other !== player && isGoalkeeper(other));

export const lastGoalkeeper = (): DualTextMarker =>
  dualText("Başka kalecimiz yok; onu bırakamayız.", "He's the only goalkeeper we have. He stays.");

/** A computer club left without one, by a manager who has gone say, does not wait for a window. */
export function findGoalkeepers(career: Career, week: Week): void {
  const { world, contracts, club: own, season, status } = career;
  for (const club of listPyramidClubs(career)) {
    const squad = world.clubs[club];
    if (!squad || squad.players.some(isGoalkeeper) || (club === own && !isUnemployed(career))) continue;
    if (signFreeGoalkeeper(career, club, week)) continue;
    // The seed depends only on the season, the week and the world's next id, so the same state
    // starts the same draw. Math.imul keeps the product within 32 bits.
    const random = new SeededRandom(getSeasonSeed(career) ^ Math.imul(week, 2246822519) ^ world.nextId);
    const boy = addYouthPlayer(world, contracts, squad, season, random, "GK");
    status[boy.id] = newPlayerStatus();
  }
}

function signFreeGoalkeeper(career: Career, club: ClubId, week: Week): boolean {
  const { world, status, transfers } = career;
  const view = marketView(career, club, week);
  // Free agents in open talks are left out, so that nobody is signed away in the middle of them.
  const taken = playersInOpenTalks(career);
  // The filter makes a new array, so sorting the strongest to the front doesn't reorder the
  // world's own list.
  const agents = world.free
    .filter((agent) => isGoalkeeper(agent) && !taken.has(agent.id))
    .sort((a, b) => b.ovr - a.ovr);
  const agent = findAffordable(view, club, agents, true);
  if (!agent) return false;
  transfers.moves.push(signFreeAgent(view, agent, club));
  // A status he already has is kept.
  status[agent.id] ??= newPlayerStatus();
  return true;
}
