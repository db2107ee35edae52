import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { rememberedFrom } from "../../career/session.ts";
import { getCountryOfClub } from "../../career/whereabouts.ts";
import { rateMainRole } from "../../model/ability.ts";
import type { Attributes } from "../../model/attributes.ts";
import { hashNoise } from "../../model/hashes.ts";
import type { ClubId, CountryId, Money, PlayerId, WeekKey } from "../../model/ids.ts";
import type { PositionCode, PositionGroup } from "../../model/positions.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { currentForeignSim } from "../../world_data/in_career/world_in_step.ts";
import { getSimWorld, type SimPlace, worldMemo } from "../../world_data/living_world/current.ts";
import { lineOf } from "../../world_data/people/lines.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn, playerMarketValue } from "../../world_data/people/values.ts";
import type { SimPlayer } from "../../world_data/records.ts";
import type { Scout, ScoutBrief, ScoutJob } from "../records.ts";

/** A player as a scout finds him. */
export interface ScoutCandidate {
  id: PlayerId;
  name: string;
  club: ClubId;
  country: CountryId;
  role: PositionCode;
  born: number;
  age: number;
  attrs: Attributes;
  /** as they are, 1 to 200 */
  ca: number;
  pa: number;
  value: Money;
}

/** Nothing for one of ours, or when nobody has the id any more. */
export function makeScoutCandidate(career: Career, id: PlayerId): ScoutCandidate | undefined {
  const place = findAnyPlayer(career, id);
  if (!place || place.club === career.club) return undefined;
  const { season } = career;
  const { player, club } = place;
  const { name, roles, attrs } = player;
  const age = ageIn(season, player);
  const ca = rateMainRole(player, season);
  return {
    id,
    name,
    club,
    country: getCountryOfClub(career, club),
    role: roles[0]!,
    born: season - age,
    age,
    attrs,
    ca,
    pa: Math.max(ca, player.pa),
    value: playerMarketValue(player, season),
  };
}

/** What everybody can read about a player. */
interface KnownPlayer {
  id: PlayerId;
  value: Money;
  age: number;
  line: PositionGroup;
}

const byValue = (a: KnownPlayer, b: KnownPlayer): number => b.value - a.value || a.id - b.id;

function readAbout(id: PlayerId, player: CareerPlayer | SimPlayer, season: number): KnownPlayer {
  return { id, value: playerMarketValue(player, season), age: ageIn(season, player), line: lineOf(player) };
}

const oldestTalent = 20;

/** What a player may be worth whom scouts bring without another order: a little more than there is to spend. */
export const mostByBudget = ({ fin }: Pick<Career, "fin">): Money => 1.25 * Math.max(fin.transferBudget, 0.5);

/**
 * Those whom the scout may look at and whom the manager would want, without the players of our own and those of whom he
 * has read.
 */
export function listWanted(
  career: Career,
  job: ScoutJob,
  { line, age, fee }: ScoutBrief,
  read: ReadonlySet<PlayerId>,
): KnownPlayer[] {
  const highest = fee ? 1.25 * fee : mostByBudget(career);
  const oldest = Math.min(age || Infinity, job.kind === "youth" ? oldestTalent : Infinity);
  const lent = new Set(career.loans?.map(({ player }) => player));
  const isHome = job.kind === "youth" || job.country === getCareerCountry(career);
  const isWanted = (player: KnownPlayer): boolean =>
    player.age <= oldest &&
    (!line || player.line === line) &&
    player.value <= highest &&
    !lent.has(player.id) &&
    // nobody can be watched from his bed
    !career.status[player.id]?.inj &&
    !read.has(player.id);
  return [
    ...(isHome ? playersAtHome(career).filter(isWanted) : []),
    ...playersAbroad(career, job).filter(isWanted),
  ];
}

/** Several scouts ask for them in a week. */
function playersAtHome(career: Career): readonly KnownPlayer[] {
  const { world, club, season, round } = career;
  return rememberedFrom(career, "players scouted at home", [club, season, round], () => {
    const squads = Object.values(world.clubs).flatMap(({ id, players }) => (id === club ? [] : players));
    return [...squads, ...world.free].map((player) => readAbout(player.id, player, season)).sort(byValue);
  });
}

const listsAbroad = worldMemo(
  () => new Map<CountryId | "youth", readonly KnownPlayer[]>(),
  (lists, { came, went }) => {
    const { season } = getSimWorld()!;
    const gone = new Set(went.map(({ player }) => player.lid));
    for (const [key, list] of lists) {
      const isIn = ({ player, club }: SimPlace): boolean =>
        key === "youth" ? ageIn(season, player) <= oldestTalent : club.country === key;
      const coming = came.filter((place) => isIn(place) && !gone.has(place.player.lid));
      if (coming.length === 0 && !went.some(isIn)) continue;
      const staying = list.filter(({ id }) => !gone.has(id));
      const added = coming.map(({ player }) => readAbout(player.lid, player, season));
      lists.set(key, [...staying, ...added].sort(byValue));
    }
  },
);

/** A country's, or all the world's talents. They are worth the same all season. */
function playersAbroad(career: Career, job: ScoutJob): readonly KnownPlayer[] {
  const world = currentForeignSim(career);
  if (!world) return [];
  const key = job.kind === "youth" ? job.kind : job.country;
  const known = listsAbroad().get(key);
  if (known) return known;
  const { season, clubs } = world;
  const list = [...clubs.values()]
    .filter(({ country }) => job.kind === "youth" || country === job.country)
    .flatMap(({ players }) => players)
    .filter((player) => job.kind !== "youth" || ageIn(season, player) <= oldestTalent)
    .map((player) => readAbout(player.lid, player, season))
    .sort(byValue);
  listsAbroad().set(key, list);
  return list;
}

const mostValuable = 24;
const unknown = 8;

/** Whom he watches this week: the most valuable, and a few whom nobody talks about. */
export function shortlist(players: KnownPlayer[], { id }: Scout, seed: number, week: WeekKey): PlayerId[] {
  // two lists in order, one after the other: quickly sorted
  const rest = players.sort(byValue);
  const list = rest.splice(0, mostValuable);
  for (let i = 0; i < unknown && rest.length > 0; i++) {
    list.push(...rest.splice(Math.floor(hashNoise(seed, id, week, 300 + i) * rest.length), 1));
  }
  return list.map((player) => player.id);
}
