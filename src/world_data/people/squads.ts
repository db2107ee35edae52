/*
 * Makes club squads, from a club's data where there are any, otherwise from a template and random
 * draws. Both ways yield drafts, which buildClubSquad completes before it looks up the captain. A
 * squad that joins a career takes its ids from the world and its salt from the running random
 * source. A squad for a single match gets a fixed block of ids and a seed made of club and season,
 * so the same input gives the same men again.
 */
import { clamp } from "../../model/clamp.ts";
import { type BuiltInClub, builtInClubs, findClub } from "../../model/club_registry.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { Player } from "../../model/player.ts";
import { playerRoles } from "../../model/positions.ts";
import { SeededRandom } from "../../model/random.ts";
import type { TacticPresetKey } from "../../model/tactics.ts";
import { depthLevelOffsets, giveShirtNumbers, squadTemplate } from "../squad_template.ts";
import { clubSquadData } from "../world_queries.ts";
import { distinctSurnames, fallbackPeople } from "./newcomers.ts";
import { clubPlayStyle } from "./play_styles.ts";
import {
  completePlayer,
  draftPlayer,
  drawSalt,
  freeShirtNumber,
  nextPlayerId,
  type PlayerDraft,
} from "./players.ts";
import type { ClubSquad, CoachRecord, World, WorldPeople } from "./records.ts";

/** A player as country files and packs bring him. */
export type DataPlayer = Omit<Player, "id"> &
  Partial<Pick<PlayerDraft, "career" | "intl" | "full" | "place" | "pot">>;

export interface SquadData {
  players: readonly DataPlayer[];
  /** his name */
  captain?: string;
  coach?: CoachRecord;
}

/** Ids of squads made for a single match. */
export const generatedSquadIdBase: PlayerId = 900_000;
const foreignSquadIdBase: PlayerId = 940_000;

/** The first of a row of ids, or where each comes from. */
type Ids = PlayerId | (() => PlayerId);

/** Turns a club's data into its squad; a club without any gets invented players. */
export function buildClubSquad(
  club: BuiltInClub,
  data: SquadData | undefined,
  ids: Ids,
  season: number,
  random: SeededRandom,
  salt: number,
  style = clubPlayStyle(club.id),
  people = fallbackPeople,
): ClubSquad {
  // The random source moves on only when players are invented; copied ones leave it where it was.
  const drafts = data ? copyPackSquad(data.players, ids) : generateSquad(club, ids, season, random, people);
  const players = drafts.map((draft) => completePlayer(draft, season, salt, club.level));
  // Data know no ids, so the captain is found by name, the first if two share it. Without a match
  // the key is left out altogether.
  const captain = data?.captain && players.find(({ name }) => name === data.captain)?.id;
  return { id: club.id, style, players, ...(captain && { captain }) };
}

export function generateSquad(
  club: { level: number },
  ids: Ids,
  season: number,
  random: SeededRandom,
  people: WorldPeople,
): PlayerDraft[] {
  // The order of draws within the loop is part of the result: age, then level, then whatever
  // draftPlayer takes. Swapping them changes every squad that comes from a given seed.
  const nextId = counter(ids);
  const isTaken = distinctSurnames();
  const players = squadTemplate.map(({ role, alsoPlays, depth }) => {
    const age = depth === 0 ? 23 + Math.floor(random.next() * 9) : 19 + Math.floor(random.next() * 15);
    // Kept within 4 to 19 whatever the draw: at club level 10, an offset of 0 and a gauss of 1
    // make 10.7.
    const level = clamp(club.level + depthLevelOffsets[depth] + random.gauss() * 0.7, 4, 19);
    return draftPlayer({ people }, nextId(), [role, ...alsoPlays], level, age, season, random, isTaken);
  });
  giveShirtNumbers(players);
  return players;
}

const longestSquad = 99;

/** Takes over what a squad's data may say, and nothing else that they carry. */
export function copyPackSquad(data: readonly DataPlayer[], ids: Ids): PlayerDraft[] {
  const nextId = counter(ids);
  const worn = new Set<number>();
  const players = data.slice(0, longestSquad).map((player): PlayerDraft => {
    // 0 stands for no number yet. The first to bring a number keeps it, a later man with the same
    // one waits for a free one.
    const no = player.no && !worn.has(player.no) ? player.no : 0;
    if (no) worn.add(no);
    const draft: PlayerDraft = {
      id: nextId(),
      name: player.name,
      no,
      pos: player.pos,
      roles: [...playerRoles(player)],
      ovr: player.ovr,
    };
    // Cloned, so that changes to a career's player never reach the data he came from. Absent
    // fields stay absent instead of becoming undefined keys.
    for (const field of carriedFields) {
      if (player[field] !== undefined) Object.assign(draft, { [field]: structuredClone(player[field]) });
    }
    return draft;
  });
  // Only after all drafts exist: a number handed out earlier might be one that a later man brings.
  // Each number given counts as worn for the next.
  for (const player of players) player.no ||= freeShirtNumber(players);
  return players;
}

const carriedFields = [
  "short",
  "nat",
  "born",
  "height",
  "attrs",
  "foot",
  "weak",
  "pa",
  "pot",
  "career",
  "intl",
  "full",
  "place",
] as const;

const mostInSquad = 30;
const goalkeepersKept = 3;

/** The best of a long squad, in its own order. */
export function trimSquadTo30<T extends Pick<Player, "pos" | "ovr">>(players: readonly T[]): readonly T[] {
  if (players.length <= mostInSquad) return players;
  const byStrength = [...players].sort((a, b) => b.ovr - a.ovr);
  // At most three goalkeepers, and the others fill up to 30: of 5 and 30 remain 3 and 27.
  const goalkeepers = byStrength.filter(({ pos }) => pos === "GK").slice(0, goalkeepersKept);
  const others = byStrength.filter(({ pos }) => pos !== "GK").slice(0, mostInSquad - goalkeepers.length);
  const kept = new Set([...goalkeepers, ...others]);
  return players.filter((player) => kept.has(player));
}

/** A squad's data describe it for a few summers; then its men would be too old. */
function builtInSquadData(clubId: ClubId, season: number): SquadData | undefined {
  // The second year after the data's own still counts; from the third on, undefined makes
  // buildClubSquad invent the players.
  return season - worldDataYear <= 2 ? clubSquadData(clubId) : undefined;
}

/** A built-in club from below that joins a running career. */
export function generateClubSquad(
  world: World,
  clubId: ClubId,
  season: number,
  random: SeededRandom,
): ClubSquad {
  const salt = drawSalt(random);
  // The undefined style lets the default apply, the club's own. The id must belong to a known
  // club.
  return buildClubSquad(
    findClub(clubId)!,
    builtInSquadData(clubId, season),
    () => nextPlayerId(world),
    season,
    random,
    salt,
    undefined,
    world.people,
  );
}

/** For one match of a built-in club that plays below the career's leagues. */
export function generateForeignSquad(club: BuiltInClub, season: number, people?: WorldPeople): ClubSquad {
  // Blocks lie 40 apart: the first club starts at 900000, the second at 900040. Up to 1000 clubs
  // fit below the ids for foreign squads.
  const firstId = generatedSquadIdBase + builtInClubs.findIndex(({ id }) => id === club.id) * matchSquadIds;
  return matchSquad(club, builtInSquadData(club.id, season), firstId, season, undefined, people);
}

/** For one match of a club from abroad. */
export function squadForClub(
  club: BuiltInClub,
  data: SquadData | undefined,
  season: number,
  style: TacticPresetKey,
): ClubSquad {
  return matchSquad(
    club,
    data,
    foreignSquadIdBase + (hashString(club.id) % 1500) * matchSquadIds,
    season,
    style,
  );
}

/**
 * Must stay above the 36 players that matchSquad lets through, or neighbouring blocks would
 * overlap.
 */
const matchSquadIds = 40;

function matchSquad(
  club: BuiltInClub,
  data: SquadData | undefined,
  firstId: PlayerId,
  season: number,
  style?: TacticPresetKey,
  people?: WorldPeople,
): ClubSquad {
  const salt = hashString(club.id);
  // Another season gives another seed; Math.imul keeps the product within 32 bits.
  const random = new SeededRandom(salt ^ Math.imul(season, 0x9e3779b1));
  const short = data && { ...data, players: data.players.slice(0, 36) };
  return buildClubSquad(club, short, firstId, season, random, salt, style, people);
}

function counter(ids: Ids): () => PlayerId {
  if (typeof ids === "function") return ids;
  let id = ids;
  return () => id++;
}
