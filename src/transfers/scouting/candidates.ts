import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getCountryOfClub, loansLentOut } from "../../career/whereabouts.ts";
import { rateMainRole } from "../../model/ability.ts";
import type { Attributes } from "../../model/attributes.ts";
import { hashNoise } from "../../model/hashes.ts";
import type { ClubId, CountryId, Money, PlayerId, WeekKey } from "../../model/ids.ts";
import type { PositionCode } from "../../model/positions.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { currentForeignSim } from "../../world_data/in_career/world_in_step.ts";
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
}

const oldestTalent = 20;

/** Those whom the scout may look at and whom the manager would want, without the players of our own. */
export function listWanted(career: Career, job: ScoutJob, brief: ScoutBrief): KnownPlayer[] {
  const { season, fin } = career;
  const cap = 1.25 * (brief.fee || Math.max(fin.transferBudget, 0.5));
  const oldest = Math.min(brief.age || Infinity, job.kind === "youth" ? oldestTalent : Infinity);
  const lent = new Set(loansLentOut(career).map(({ player }) => player));
  const wanted: KnownPlayer[] = [];
  for (const players of squadsFor(career, job)) {
    for (const player of players) {
      if (ageIn(season, player) > oldest || (brief.line && lineOf(player) !== brief.line)) continue;
      const id = "lid" in player ? player.lid : player.id;
      const value = playerMarketValue(player, season);
      if (value <= cap && !lent.has(id)) wanted.push({ id, value });
    }
  }
  return wanted;
}

function* squadsFor(career: Career, job: ScoutJob): Generator<readonly (CareerPlayer | SimPlayer)[]> {
  const { world, club } = career;
  const country = job.kind === "country" ? job.country : undefined;
  if (!country || country === getCareerCountry(career)) {
    for (const squad of Object.values(world.clubs)) if (squad.id !== club) yield squad.players;
    yield world.free;
  }
  for (const living of currentForeignSim(career)?.clubs.values() ?? []) {
    if (!country || living.country === country) yield living.players;
  }
}

const known = 24;
const unknown = 8;

/** Whom he watches this week: the most valuable, and a few whom nobody talks about. */
export function shortlist(players: KnownPlayer[], { id }: Scout, seed: number, week: WeekKey): PlayerId[] {
  const rest = players.sort((a, b) => b.value - a.value || a.id - b.id).map((player) => player.id);
  const list = rest.splice(0, known);
  for (let i = 0; i < unknown && rest.length > 0; i++) {
    list.push(...rest.splice(Math.floor(hashNoise(seed, id, week, 300 + i) * rest.length), 1));
  }
  return list;
}
