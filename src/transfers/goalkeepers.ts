import { type Career, getSeasonSeed, isUnemployed } from "../career/career.ts";
import { listPyramidClubs } from "../career/pyramid/tiers.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import { clubLevelOrDefault } from "../model/club_registry.ts";
import type { ClubId, Week } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { clubMoneyScale } from "../world_data/people/club_finances.ts";
import { contractYearsForAge, freeAgentWage, wageRoom } from "../world_data/people/contracts.ts";
import { lineOf } from "../world_data/people/lines.ts";
import { freeAgentClubId, movePlayerToClub } from "../world_data/people/player_places.ts";
import { newPlayerStatus } from "../world_data/people/player_status.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { addYouthPlayer } from "../world_data/people/squad_turnover.ts";
import { ageIn } from "../world_data/people/values.ts";
import { playersInOpenTalks } from "./talks.ts";
import { getTransferWindows } from "./windows.ts";

const isGoalkeeper = (player: CareerPlayer): boolean => lineOf(player) === "GK";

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
    const random = new SeededRandom(getSeasonSeed(career) ^ Math.imul(week, 2246822519) ^ world.nextId);
    const boy = addYouthPlayer(world, contracts, squad, season, random, "GK");
    status[boy.id] = newPlayerStatus();
  }
}

/** The best who would come and whom the club can pay. */
function signFreeGoalkeeper(career: Career, club: ClubId, round: Week): boolean {
  const { world, contracts, season, status, transfers } = career;
  const taken = playersInOpenTalks(career);
  const room = wageRoom(world, contracts, club, true);
  const wageOf = (agent: CareerPlayer) =>
    freeAgentWage(agent, season, round, getTransferWindows(career), clubMoneyScale(club));
  const [agent] = world.free
    .filter(isGoalkeeper)
    .filter(({ id, ovr }) => !taken.has(id) && ovr <= clubLevelOrDefault(club) + 2.2)
    .filter((free) => wageOf(free) <= room)
    .sort((a, b) => b.ovr - a.ovr);
  if (!agent) return false;
  const { id: player, name } = agent;
  contracts[player] = { wage: wageOf(agent), until: season + contractYearsForAge(ageIn(season, agent)) };
  movePlayerToClub(world, player, club);
  status[player] ??= newPlayerStatus();
  transfers.moves.push({ player, name, from: freeAgentClubId, to: club, fee: 0, round });
  return true;
}
