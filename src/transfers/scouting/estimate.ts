import type { Career } from "../../career/career.ts";
import { getMyLeagueClubs } from "../../career/pyramid/tiers.ts";
import { getPotentialRangeFactor } from "../../club/manager/coach_card.ts";
import { translate } from "../../i18n/translate.ts";
import { rateMainRole } from "../../model/ability.ts";
import { hashNoise } from "../../model/hashes.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { scoutAbilityRange } from "../../model/potential.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import type { ScoutReport } from "../records.ts";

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

/** Potential is judged within these many points. */
const marginOfOwn = 10;
const marginInLeague = 18;
const marginElsewhere = 28;

/** A player of the career's country, or one without a club. */
export function estimateAbilityOfPlayer(career: Career, player: CareerPlayer, club: ClubId): AbilityEstimate {
  const { season, seed, coach, league } = career;
  const ca = rateMainRole(player, season);
  const isOwn = club === career.club;
  const isClose = league.includes(club) || getMyLeagueClubs(career).includes(club);
  const [paLo, paHi] = scoutAbilityRange(
    player.id,
    ca,
    Math.max(ca, player.pa),
    ageIn(season, player),
    seed,
    isOwn ? marginOfOwn : isClose ? marginInLeague : marginElsewhere,
    getPotentialRangeFactor(coach),
  );
  return {
    level: isOwn ? "own" : "near",
    ca,
    caLo: ca,
    caHi: ca,
    paLo,
    paHi,
    half: 0,
    who: isOwn ? translate("yardımcı antrenör", "assistant manager") : translate("gözlemci", "scout"),
    fog: 0,
  };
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
