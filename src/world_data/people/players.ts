import { rateAbility } from "../../model/ability.ts";
import type { Attributes } from "../../model/attributes.ts";
import { clamp } from "../../model/clamp.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import { deriveAttributes } from "../../model/derive_attributes.ts";
import { pow } from "../../model/exact_math.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { mainRole, type PositionCode } from "../../model/positions.ts";
import { drawPotential, potentialRange } from "../../model/potential.ts";
import { professionalism } from "../../model/professionalism.ts";
import type { SeededRandom } from "../../model/random.ts";
import { lineOfRole, roleHeights } from "../squad_template.ts";
import { drawPerson, newcomersFor, surnameOf } from "./newcomers.ts";
import type { CareerPlayer, ClubSquad, World } from "./records.ts";
import { ageIn, marketValueFor } from "./values.ts";

/** A player whose abilities are still to be worked out. */
export type PlayerDraft = Omit<CareerPlayer, "attrs" | "pa" | "prof"> & {
  attrs?: Partial<Attributes>;
  pa?: number;
  prof?: number;
  /** potential as data give it, on the scale of `ovr` */
  pot?: number;
};

/** Works out what the draft lacks. The salt sets one career's potentials apart from another's. */
export function completePlayer(
  draft: PlayerDraft,
  season: number,
  salt: number,
  clubLevel = 0,
): CareerPlayer {
  // begun with a field of its own, a copy is read faster than one that begins with another record
  const { id, pot, ...known } = draft;
  const attrs = draftAttributes(draft, season);
  const prof = draft.prof ?? professionalism(draft.name);
  const ability = rateAbility(attrs, mainRole(draft));
  return { id, ...known, attrs, pa: draft.pa ?? potential(), prof };

  function potential(): number {
    if (pot !== undefined) return Math.round(Math.min(200, ability + Math.max(0, pot - draft.ovr) * 13));
    const range = potentialRange(ability, ageIn(season, draft), {
      caps: draft.intl?.a ?? 0,
      level: clubLevel,
    });
    return Math.max(Math.round(ability), drawPotential(range, `${draft.name}:${draft.born ?? ""}`, salt));
  }
}

/** A copy made at one go is read far faster than a record that grew name by name. */
function draftAttributes(draft: PlayerDraft, season: number): Attributes {
  return { ...deriveAttributes(draft, season) };
}

/** Somebody of a position, strength and age, with a name of the world's people. */
export function draftPlayer(
  world: Pick<World, "people">,
  id: PlayerId,
  [role, ...alsoPlays]: readonly [PositionCode, ...PositionCode[]],
  ovr: number,
  age: number,
  season: number,
  random: SeededRandom,
  isTaken?: (name: string) => boolean,
): PlayerDraft {
  const { name, nat } = drawPerson(world.people, random, isTaken);
  const surname = surnameOf(name);
  return {
    id,
    name,
    // else his last word is enough
    ...(surname.includes(" ") && { short: surname }),
    nat,
    no: 0,
    pos: lineOfRole[role],
    roles: [role, ...alsoPlays],
    born: season - age,
    height: Math.round(roleHeights[role] + random.gauss() * 4),
    ovr: Math.round(ovr * 10) / 10,
  };
}

const turkishMarketAverage = 11.9;

/** Whoever is worth more has a club, in units of the country's money. */
export const mostWorthOfFreeAgent = 1.5;

export function generateFreeAgent(
  world: Pick<World, "people" | "nation">,
  id: PlayerId,
  role: PositionCode,
  season: number,
  random: SeededRandom,
  isTaken?: (name: string) => boolean,
  average = world.nation?.market.avg ?? turkishMarketAverage,
): CareerPlayer {
  const young = random.chance(0.3);
  const age = young ? 18 + Math.floor(random.next() * 4) : 27 + Math.floor(random.next() * 8);
  const level = average - (young ? 2.3 : 1.1) + random.gauss() * 1.1;
  const most = mostWorthOfFreeAgent * (world.nation?.market.scale ?? 1);
  const drawn = clamp(level, average - 5.9, average - 0.6);
  let ovr = drawn;
  while (marketValueFor(ovr, season - age, season) > most) ovr -= 0.1;
  // not all of them at the limit
  ovr -= (drawn - ovr) / 2;
  const draft = draftPlayer(world, id, [role], ovr, age, season, random, isTaken);
  return completePlayer(draft, season, drawSalt(random));
}

/** A new man for a computer club; the caller puts him into the squad. */
export function generateReinforcement(
  world: World,
  squad: ClubSquad,
  role: PositionCode,
  ovr: number,
  age: number,
  season: number,
  random: SeededRandom,
): CareerPlayer {
  const id = nextPlayerId(world);
  const people = newcomersFor(world, squad);
  // he is in the papers from his first day: nobody else in the country has his name
  const known = Object.values(world.clubs).flatMap(({ players }) => players);
  const draft = draftPlayer(
    { people },
    id,
    [role],
    ovr,
    age,
    season,
    random,
    isNameIn([...known, ...squad.players]),
  );
  return completePlayer(draft, season, drawSalt(random));
}

function isNameIn(squad: readonly CareerPlayer[]): (name: string) => boolean {
  const names = new Set(squad.map((player) => player.name));
  return (name) => names.has(name);
}

export const youthRoles = [
  "GK",
  "DC",
  "DC",
  "DL",
  "DR",
  "DM",
  "MC",
  "MC",
  "AMC",
  "AML",
  "AMR",
  "ST",
  "ST",
] as const;

/** A boy from a club's own youth; the caller puts him into the squad. */
export function generateYouthPlayer(
  world: World,
  clubId: ClubId,
  season: number,
  random: SeededRandom,
  role: PositionCode = random.pick(youthRoles)!,
): CareerPlayer {
  const level = clubLevelOrDefault(clubId);
  const squad = world.clubs[clubId];
  const players = squad?.players ?? [];
  const age = random.chance(0.45) ? 18 : 17;
  const ovr = clamp(level - 3.4 + random.gauss() * 0.8, Math.min(6, level - 4), level - 1);
  const promise = random.next();
  const wonderkid = random.chance(0.04);
  const id = nextPlayerId(world);
  const people = squad ? newcomersFor(world, squad) : world.people;
  const draft = draftPlayer({ people }, id, [role], ovr, age, season, random, isNameIn(players));
  const attrs = draftAttributes(draft, season);
  const ability = rateAbility(attrs, role);
  const reach = 18 + (22 + 7 * Math.max(0, level - 10)) * pow(promise, 2.2) + (wonderkid ? 25 : 0);
  return {
    ...draft,
    no: freeShirtNumber(players, 30),
    attrs,
    pa: Math.round(Math.min(195, ability + reach)),
    prof: professionalism(draft.name),
  };
}

export function drawSalt(random: SeededRandom): number {
  return Math.floor(random.next() * 2 ** 31);
}

const worn = new Uint8Array(100);

/** For somebody who joins a squad: a goalkeeper doesn't get the centre-forward's. */
export const freeNumberFor = (player: Pick<CareerPlayer, "pos">, squad: readonly { no: number }[]): number =>
  freeShirtNumber(squad, player.pos === "GK" ? 12 : 2);

/** The lowest number from the given one up to 98 that nobody wears, else 99. */
export function freeShirtNumber(squad: readonly { no: number }[], from = 2): number {
  worn.fill(0);
  for (const { no } of squad) worn[no] = 1;
  let no = from;
  while (no < 99 && worn[no]) no++;
  return no;
}

export const firstGeneratedId: PlayerId = 20000;

export function nextPlayerId(world: Pick<World, "nextId">): PlayerId {
  const id = world.nextId;
  world.nextId = id + 1;
  return id;
}
