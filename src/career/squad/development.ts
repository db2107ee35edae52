import { rateAbility, roleAbilityWeights } from "../../model/ability.ts";
import { readAttributes, writeAttributes } from "../../model/attribute_values.ts";
import {
  type AttributeName,
  type Attributes,
  attributeNames,
  outfieldAttributeNames,
} from "../../model/attributes.ts";
import { clamp } from "../../model/clamp.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import { roleRelativeAverage } from "../../model/derive_attributes.ts";
import type { ByPlayer, ClubId, PlayerId, Week } from "../../model/ids.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { CareerPlayer, ClubSquad, PlayerStatus, World } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { toFourDecimals } from "./condition.ts";
import type { PlayerMatchLine } from "./match_lines.ts";
import type { PlayerFocus, TrainingFocus } from "./records.ts";
import { focusAttributeGroups } from "./training.ts";

/** What a week of training depends on. */
export interface TrainingWeek {
  season: number;
  lines: readonly Pick<PlayerMatchLine, "id" | "mins">[];
  statuses: ByPlayer<PlayerStatus>;
  /** that the club trains now; `place` is the club's in the world */
  weeksOf(club: ClubId, place: number): number;
  focusOf(club: ClubId): TrainingFocus;
  modifiersOf(club: ClubId, player: CareerPlayer, age: number): DevelopmentModifiers;
  /** factor of a training ground; none where it is as good as the club */
  groundOf(club: ClubId): number | undefined;
  /** of single players */
  focus?: ByPlayer<PlayerFocus> | undefined;
}

/** Factors on what a week adds to a player and on what age takes from his body. */
export interface DevelopmentModifiers {
  grow: number;
  decline: number;
}

/** Of a computer club. */
const weeksBetweenTurns = 4;

/**
 * Computer clubs take turns, and what four weeks do to their players comes at once: a game day then has a quarter of
 * them to change and to save. At the season's end nobody is owed a week.
 */
export function weeksAtOnce(place: number, week: Week, lastWeek: Week): number {
  const since = (week + weeksBetweenTurns - (place % weeksBetweenTurns)) % weeksBetweenTurns;
  return since === 0 || week === lastWeek ? Math.min(week, since || weeksBetweenTurns) : 0;
}

/** Older: the young come nearer to their potential, the old lose. Gives each player's change of `ovr`. */
export function developPlayersWeekly(world: World, week: TrainingWeek): Map<PlayerId, number> {
  const minutes = new Map(week.lines.map(({ id, mins }) => [id, mins]));
  const changes = new Map<PlayerId, number>();
  for (const [place, squad] of Object.values(world.clubs).entries()) {
    const weeks = week.weeksOf(squad.id, place);
    if (!weeks) continue;
    const ground: TrainingGround = {
      club: squad.id,
      weeks,
      focus: week.focusOf(squad.id),
      factor: week.groundOf(squad.id) ?? usualGround(squad.id),
      minutes: squad.players.some(({ id }) => minutes.has(id)) ? minutes : assumedMinutes(squad),
    };
    for (const player of squad.players) {
      const change = developPlayer(player, week, ground);
      if (change) changes.set(player.id, change);
    }
  }
  return changes;
}

const usualGround = (club: ClubId): number => 0.85 + 0.035 * clamp(clubLevelOrDefault(club) - 10, 0, 5);

interface TrainingGround {
  club: ClubId;
  weeks: number;
  focus: TrainingFocus;
  /** of its quality */
  factor: number;
  minutes: ReadonlyMap<PlayerId, number>;
}

/** For a club whose matches nobody has written down. */
function assumedMinutes({ players }: ClubSquad): Map<PlayerId, number> {
  const byAbility = [...players].sort((a, b) => abilityOf(b) - abilityOf(a));
  return new Map(byAbility.map(({ id }, place) => [id, place < 14 ? 70 : 12]));
}

const abilityOf = ({ attrs, roles }: CareerPlayer): number => rateAbility(attrs, roles[0]!);

function developPlayer(player: CareerPlayer, week: TrainingWeek, ground: TrainingGround): number {
  const age = ageIn(week.season, player);
  const rate = age > lastYearOfGrowth ? 0 : growthRates[Math.max(0, age - 17)]!;
  const decline = declineAt(age);
  if (!rate && !decline) return 0;
  const { club, weeks, focus, factor } = ground;
  const injury = rate && week.statuses[player.id]?.inj;
  if (injury) {
    if (injury.weeks >= longInjury) {
      player.pa = Math.max(Math.round(abilityOf(player)), toFourDecimals(player.pa - 0.12 * weeks));
    }
    return 0;
  }
  const { grow, decline: slower } = week.modifiersOf(club, player, age);
  const rest = focus === "dinlenme" ? 0.3 : 1;
  const growth = rate && rate * eagerness(player, ground.minutes.get(player.id) ?? 0) * factor * rest * grow;
  const bodily = (decline?.body ?? 0) * (focus === "fizik" ? 0.6 : 1) * slower;
  if (!growth && !decline) return 0;
  const plan = planFor(player.roles[0]!, focus, week.focus?.[player.id]);
  const change = train(player.attrs, plan, weeks * growth, weeks * bodily, weeks * (decline?.rest ?? 0));
  player.ovr = Math.round((player.ovr + change) * 1000) / 1000;
  return change;
}

/** In rounds. */
const longInjury = 6;

/** How much of his potential is left to him, how much he played, how seriously he takes it. */
function eagerness(player: CareerPlayer, minutes: number): number {
  const gap = clamp((player.pa - abilityOf(player)) / 10, 0, 1);
  return gap * (0.3 + 0.7 * Math.min(1, minutes / 90)) * (0.7 + (0.6 * (player.prof - 1)) / 19);
}

/** Rating points a week, from the age of 17 on. */
const growthRates = [0.62, 0.56, 0.5, 0.43, 0.36, 0.28, 0.2, 0.13, 0.07, 0.03];
const lastYearOfGrowth = 26;

/** What a week takes from each attribute of the body, and from each of the rest. */
function declineAt(age: number): { body: number; rest: number } | undefined {
  if (age <= 29) return undefined;
  return age <= 31 ? { body: -0.015, rest: 0 } : { body: -0.03, rest: -0.006 };
}

interface TrainingPlan {
  /** of the trained attributes among all */
  places: readonly number[];
  /** what one rating point of growth adds to each */
  gains: readonly number[];
  isBodily: readonly boolean[];
  /** what a point of each counts in the player's `ovr` */
  shares: readonly number[];
}

/** By emphasis, then by position. */
const plans = new Map<string, Map<PositionCode, TrainingPlan>>();

function planFor(role: PositionCode, team: TrainingFocus, own?: PlayerFocus): TrainingPlan {
  const personal = own === "kaleci" && role !== "GK" ? undefined : own;
  const emphasis = personal ? personalEmphasis[personal] : team;
  let ofEmphasis = plans.get(emphasis);
  if (!ofEmphasis) plans.set(emphasis, (ofEmphasis = new Map()));
  let plan = ofEmphasis.get(role);
  if (!plan) ofEmphasis.set(role, (plan = makePlan(role, team, personal)));
  return plan;
}

const personalEmphasis = {
  hucum: "own hucum",
  savunma: "own savunma",
  fizik: "own fizik",
  kaleci: "own kaleci",
};

function makePlan(role: PositionCode, team: TrainingFocus, personal?: PlayerFocus): TrainingPlan {
  const names = role === "GK" ? attributeNames : outfieldAttributeNames;
  const group = personal ?? (team === "dengeli" || team === "dinlenme" ? undefined : team);
  const emphasis = (name: AttributeName): number => {
    if (!group) return 1;
    return focusAttributeGroups[group].includes(name) ? (personal ? 2.2 : 2) : 0.5;
  };
  const weights = roleAbilityWeights[role];
  const sum = Object.values(weights).reduce((total, weight) => total + weight, 0);
  const trained = names.reduce((total, name) => total + (weights[name] ?? 0) * emphasis(name), 0);
  const nothing = Object.fromEntries(attributeNames.map((name) => [name, 0])) as Attributes;
  const least = roleRelativeAverage(nothing, role);
  return {
    places: names.map((name) => attributeNames.indexOf(name)),
    gains: names.map(
      (name) => (emphasis(name) * (weights[name] ? 1 : 0.4) * sum) / (pointsPerLevel * trained),
    ),
    isBodily: names.map((name) => focusAttributeGroups.fizik.includes(name)),
    shares: names.map((name) => roleRelativeAverage({ ...nothing, [name]: 1 }, role) - least),
  };
}

/** Rating points in one step of the attributes. */
const pointsPerLevel = 13;

/** Gives the change of the player's level. */
function train(
  attributes: Attributes,
  { places, gains, isBodily, shares }: TrainingPlan,
  growth: number,
  bodily: number,
  rest: number,
): number {
  const values = readAttributes(attributes);
  let level = 0;
  for (let i = 0; i < places.length; i++) {
    const change = growth * gains[i]! + (isBodily[i] ? bodily : rest);
    if (!change) continue;
    const place = places[i]!;
    const before = values[place]!;
    const after = toFourDecimals(clamp(before + change, 1, 20));
    values[place] = after;
    level += (after - before) * shares[i]!;
  }
  writeAttributes(attributes, values);
  return level;
}
