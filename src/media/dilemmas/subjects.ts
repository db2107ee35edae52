import type { Career } from "../../career/career.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { getMyLeagueClubs } from "../../career/pyramid/tiers.ts";
import { getCaptainId } from "../../career/squad/line_up.ts";
import { findPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import { getChairman } from "../../club/board/chairman.ts";
import { listU19Players } from "../../club/u19.ts";
import type { TextValues } from "../../i18n/translate_with.ts";
import { rateMainRole } from "../../model/ability.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { isDerby } from "../../world_data/derbies.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import type { DilemmaEvent } from "./events.ts";

export interface DilemmaSubject {
  player?: PlayerId;
  rival?: ClubId;
}

/** Whom an event of that kind would be about now; undefined: there is nobody. */
export function findDilemmaSubject(career: Career, need: DilemmaEvent["need"]): DilemmaSubject | undefined {
  if (need === "none") return {};
  if (need === "rival") {
    const rival = findRival(career);
    return rival === undefined ? undefined : { rival };
  }
  const player =
    need === "captain"
      ? getCaptainId(career)
      : best(career, need === "star" ? getOwnSquad(career) : listWaitingTalents(career));
  return player === undefined ? undefined : { player };
}

function findRival(career: Career): ClubId | undefined {
  const { club } = career;
  const foe = getMyLeagueClubs(career).find((other) => isDerby(club, other));
  return foe ?? getMyLeagueTable(career).find((row) => row.club !== club)?.club;
}

const gamesOfRegular = 5;

/** A youngster who already plays with the first team needn't knock at its door. */
const listWaitingTalents = (career: Career): CareerPlayer[] =>
  listU19Players(career).filter(({ id }) => (career.status[id]?.apps ?? 0) < gamesOfRegular);

function best({ season }: Career, players: readonly CareerPlayer[]): PlayerId | undefined {
  const rated = players.map((player) => ({ id: player.id, rating: rateMainRole(player, season) }));
  return rated.sort((a, b) => b.rating - a.rating)[0]?.id;
}

/** What the texts name. */
export function dilemmaTextContext(career: Career, { player, rival }: DilemmaSubject): TextValues {
  const { world, club, manager } = career;
  const name = player === undefined ? undefined : findPlayer(world, player)?.player.name;
  return {
    chair: getChairman(career, club).name,
    club: getClubName(club),
    manager,
    ...(name !== undefined && { player: name }),
    ...(rival !== undefined && { rival: getClubName(rival) }),
  };
}
