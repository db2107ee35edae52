import type { Career } from "../../career/career.ts";
import { getMyLeagueClubs } from "../../career/pyramid/tiers.ts";
import { freeAgentClubId, getCountryOfClub } from "../../career/whereabouts.ts";
import { getPotentialRangeFactor } from "../../club/manager/coach_card.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { abilityOfLevel, rateMainRole } from "../../model/ability.ts";
import { hashNoise } from "../../model/hashes.ts";
import type { ClubId, CountryId, PlayerId } from "../../model/ids.ts";
import { scoutAbilityRange } from "../../model/potential.ts";
import { findSimPlace } from "../../world_data/living_world/people_abroad.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import type { LivingClub, SimPlayer } from "../../world_data/records.ts";
import type { ScoutReport } from "../records.ts";
import { getCountryKnowledge } from "./country_knowledge.ts";
import { ceilToFive, floorToFive, highestAbility, reportedPotential } from "./reported_potential.ts";
import { findLatestReport } from "./reports.ts";

/** What the club knows of a player. Ability and potential are ratings from 1 to 200. */
export interface AbilityEstimate {
  /** ours; of our country; judged by a scout; hardly known */
  level: "own" | "near" | "report" | "fog";
  /** as one figure */
  ca: number;
  /** equal when it is known */
  caLo: number;
  caHi: number;
  paLo: number;
  paHi: number;
  /** by how much each attribute may be wrong */
  half: number;
  /** who says so */
  who: string;
  /** how little is known, 0 to 1 */
  fog: number;
  report?: ScoutReport;
}

/** A player as he is; ability and potential from 1 to 200. */
interface AbilityInput {
  id: PlayerId;
  ca: number;
  pa: number;
  age: number;
  club: ClubId;
}

type Range = [low: number, high: number];

/** Potential is judged within these many points. */
const marginOfOwn = 10;
const marginInLeague = 18;
const marginElsewhere = 28;

/** All that the club knows of a player, whoever asks and wherever he plays. */
export function estimateAbilityOfPlayer(career: Career, player: CareerPlayer, club: ClubId): AbilityEstimate {
  const input = knownAbilityInput(career, player, club);
  if (club === freeAgentClubId || career.world.clubs[club]) return estimateNearPlayer(career, input);
  const report = findLatestReport(career, player.id);
  return report ? estimateByReport(career, input, report) : estimateInFog(career, input);
}

/** The same for the many players abroad, asked at one moment. */
export function judgeAbroad(career: Career): (player: SimPlayer, at: LivingClub) => AbilityEstimate {
  const reported = new Set(career.scouting?.reports.map(({ player }) => player));
  const known = new Map<CountryId, number>();
  return (player, { id: club, country }) => {
    const input = abilityAbroad(career, player, club);
    const report = reported.has(player.lid) ? findLatestReport(career, player.lid) : undefined;
    if (report) return estimateByReport(career, input, report);
    const knowledge = known.get(country) ?? getCountryKnowledge(career, country);
    known.set(country, knowledge);
    return estimateInFog(career, input, knowledge);
  };
}

function knownAbilityInput(career: Career, player: CareerPlayer, club: ClubId): AbilityInput {
  const { season } = career;
  const abroad = findSimPlace(player.id)?.player;
  if (abroad) return abilityAbroad(career, abroad, club);
  const ca = rateMainRole(player, season);
  return { id: player.id, ca, pa: Math.max(ca, player.pa), age: ageIn(season, player), club };
}

/** Whoever plays abroad is known by his level: that needs no attributes. */
function abilityAbroad({ season }: Career, player: SimPlayer, club: ClubId): AbilityInput {
  const ca = abilityOfLevel(player.ovr);
  const pa = Math.max(ca, abilityOfLevel(player.pot));
  return { id: player.lid, ca, pa, age: ageIn(season, player), club };
}

function estimateNearPlayer(career: Career, { id, ca, pa, age, club }: AbilityInput): AbilityEstimate {
  const { seed, coach, league } = career;
  const isOwn = club === career.club;
  const isClose = league.includes(club) || getMyLeagueClubs(career).includes(club);
  const width = isOwn ? marginOfOwn : isClose ? marginInLeague : marginElsewhere;
  // whoever has stopped growing won't reach it any more
  const reach = age >= 27 ? ca : pa;
  const [paLo, paHi] = scoutAbilityRange(id, ca, reach, age, seed, width, getPotentialRangeFactor(coach));
  return {
    level: isOwn ? "own" : "near",
    ...exactly(ca),
    paLo,
    paHi,
    half: 0,
    who: isOwn ? translate("yardımcı antrenör", "assistant manager") : translate("gözlemci", "scout"),
    fog: 0,
  };
}

const exactly = (ca: number): Pick<AbilityEstimate, "ca" | "caLo" | "caHi"> => ({ ca, caLo: ca, caHi: ca });

/** We go by the scout's word, right or wrong. */
function estimateByReport(career: Career, { age }: AbilityInput, report: ScoutReport): AbilityEstimate {
  const [paLo, paHi] = reportedPotential(career, report, age);
  return {
    level: "report",
    ...exactly(report.ca),
    paLo,
    paHi,
    half: 0,
    who: translateWith("{scout} raporu", "{scout}'s report", { scout: report.by }),
    fog: 0.1,
    report,
  };
}

/** Below this knowledge nobody at the club can judge a country's players. */
const leastKnown = 35;

function estimateInFog(
  career: Career,
  { id, ca, pa, age, club }: AbilityInput,
  knowledge = getCountryKnowledge(career, getCountryOfClub(career, club)),
): AbilityEstimate {
  const { seed, coach } = career;
  const factor = getPotentialRangeFactor(coach);
  const fog = 1 - knowledge / 100;
  const [caLo, caHi] = abilityInFog(id, ca, seed, 25 * fog * factor);
  const isGrown = age >= 27 || (pa - ca < 3 && age >= 24);
  const [paLo, reach] = isGrown
    ? [caLo, caHi]
    : scoutAbilityRange(id, caLo, pa, age, seed, 18 + 22 * fog, factor);
  return {
    level: "fog",
    ca: Math.round((caLo + caHi) / 2),
    caLo,
    caHi,
    paLo,
    paHi: Math.max(reach, caHi),
    half: Math.round(4 * fog * factor),
    who:
      knowledge < leastKnown
        ? translate("az tanınan ülke", "unknown country")
        : translate("uzaktan bilgi", "distant knowledge"),
    fog,
  };
}

/** Around the truth, which is always in it. */
function abilityInFog(id: PlayerId, ca: number, seed: number, spread: number): Range {
  if (spread < 2.5) return [Math.round(ca), Math.round(ca)];
  const centre = ca + (hashNoise(seed, id, 41, 7) - 0.5) * spread;
  const low = Math.max(1, Math.min(floorToFive(ca), floorToFive(centre - spread)));
  const high = Math.max(ceilToFive(ca), ceilToFive(centre + spread), low + 5);
  return [low, Math.min(highestAbility, high)];
}

/** Between which values an attribute is shown; the true one is always among them. `key` tells the attributes apart. */
export function attributeRange(
  { seed }: Pick<Career, "seed">,
  { half }: AbilityEstimate,
  id: PlayerId,
  key: number,
  value: number,
): [low: number, high: number] {
  const truth = Math.round(value);
  if (half === 0) return [truth, truth];
  const shift = Math.round((hashNoise(seed, id, 600 + key, 3) - 0.5) * half);
  const low = Math.max(1, truth - half + shift);
  const high = Math.min(20, low + 2 * half);
  if (truth > high) return [Math.max(1, truth - 2 * half), truth];
  return [Math.min(low, truth), high];
}
