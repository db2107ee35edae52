import type { Career } from "../../career/career.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { getMyLeagueClubs } from "../../career/pyramid/tiers.ts";
import { getCaptainId } from "../../career/squad/line_up.ts";
import { findLoan, findPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import { getChairman } from "../../club/board/chairman.ts";
import { listU19Players } from "../../club/u19.ts";
import type { TextValues } from "../../i18n/translate_with.ts";
import { rateMainRole } from "../../model/ability.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { isDerby } from "../../world_data/derbies.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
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
  const candidates = candidatesFor[need](career).filter(({ id }) => isAround(career, id));
  const player = best(career, candidates);
  return player === undefined ? undefined : { player };
}

/** The injured are not in training, and whoever is borrowed belongs elsewhere. */
const isAround = (career: Career, id: PlayerId): boolean => !career.status[id]?.inj && !findLoan(career, id);

/** Nobody misses a captain who never plays, nor one who is banned anyway. */
function listCaptain(career: Career): CareerPlayer[] {
  const captain = getCaptainId(career);
  const squad = getOwnSquad(career);
  const hasPlayed = ({ id }: CareerPlayer): boolean => !!career.status[id]?.apps;
  if (captain !== undefined && career.status[captain]?.ban) return [];
  return squad.filter((player) => player.id === captain && (hasPlayed(player) || !squad.some(hasPlayed)));
}

/** Weeks after which a family can say that it doesn't like the place. */
const weeksToSettle = 5;
const youngestWithFamily = 23;

/** Bought this season or last. */
function listNewcomers(career: Career): CareerPlayer[] {
  const { club, season, round, transfers, xfers = [] } = career;
  const moves = [
    ...xfers.filter((move) => move.season === season - 1),
    ...transfers.moves.filter((move) => round - move.round > weeksToSettle),
  ];
  const came = new Set(moves.flatMap(({ to, player, loan }) => (to === club && !loan ? player : [])));
  return getOwnSquad(career).filter(
    (player) =>
      came.has(player.id) &&
      ageIn(season, player) >= youngestWithFamily &&
      !career.people?.minds[player.id]?.family,
  );
}

function findRival(career: Career): ClubId | undefined {
  const { club } = career;
  const foe = getMyLeagueClubs(career).find((other) => isDerby(club, other));
  return foe ?? getMyLeagueTable(career).find((row) => row.club !== club)?.club;
}

const gamesOfRegular = 5;

/** A youngster who already plays with the first team needn't knock at its door, and what follows is told of no keeper. */
const listWaitingTalents = (career: Career): CareerPlayer[] =>
  listU19Players(career).filter(
    ({ id, roles }) => roles[0] !== "GK" && (career.status[id]?.apps ?? 0) < gamesOfRegular,
  );

const candidatesFor = { captain: listCaptain, star: listNewcomers, young: listWaitingTalents };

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
