/*
 * Describes a club's character as a way of playing plus two shares, for youth and for stars, and
 * judges seasons against it. A club starts from a default made of its style, level and a hash of
 * its id. reviewCulture compares a season's metrics with that character and yields remarks and a
 * score, while driftCulture works out the character for the next season. The functions are pure:
 * they return new objects, and the caller has to store the result.
 */
import { makeTranslatedObject } from "../../i18n/translate.ts";
import { clamp } from "../../model/clamp.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import type { TacticPresetKey, Tactics } from "../../model/tactics.ts";
import type { ClubCulture, CulturePlay, IdentityMetrics } from "../records.ts";

/* What a club stands for: its way of playing, its faith in youth and its taste for stars. */

export const culturePlayLabels = makeTranslatedObject<CulturePlay>(
  { attack: "Hücum futbolu", balance: "Dengeli oyun", counter: "Kontra ve sağlam savunma" },
  { attack: "Attacking football", balance: "Balanced play", counter: "Counter-attack and a solid defence" },
);

/** What a side has played, whether its defence held or not. */
export const playedLabels = makeTranslatedObject<CulturePlay>(
  { attack: "Hücum futbolu", balance: "Dengeli oyun", counter: "Kontra" },
  { attack: "Attacking football", balance: "Balanced play", counter: "Counter-attack" },
);

/** 0 to 1, in hundredths. */
const toShare = (value: number): number => clamp(Math.round(100 * value) / 100, 0, 1);

export function defaultClubCulture(
  club: ClubId,
  style: TacticPresetKey,
  level: number,
  isBig: boolean,
): ClubCulture {
  const hash = hashString(`kultur:${club}`);
  // The noise comes from the id, so a club gets the same default each time. A remainder of 700
  // gives (0.7 - 0.5) * 0.5 = 0.1; for a non-negative hash the range is -0.25 to just under 0.25.
  const youthNoise = ((hash % 1000) / 1000 - 0.5) * 0.5;
  // Shifted by ten bits so that this noise does not simply repeat the one for youth.
  const starsNoise = (((hash >>> 10) % 1000) / 1000 - 0.5) * 0.4;
  const play = cultureFromStyle(style);
  // Big clubs ignore the level. For others at level 12, before noise, youth is 0.55 - 0.16 = 0.39
  // and stars 0.25 + 0.24 = 0.49.
  return isBig
    ? { play, youth: toShare(0.3 + 0.3 * youthNoise), stars: 0.8 }
    : {
        play,
        youth: toShare(0.55 - 0.08 * (level - 10) + youthNoise),
        stars: toShare(0.25 + 0.12 * (level - 10) + starsNoise),
      };
}

const playOfStyle: Readonly<Record<TacticPresetKey, CulturePlay>> = {
  "Tiki-taka": "attack",
  Gegenpress: "attack",
  "Kanat oyunu": "attack",
  Kontra: "counter",
  Otobüs: "counter",
};

/**
 * A style outside the table counts as balance.
 */
const cultureFromStyle = (style: TacticPresetKey): CulturePlay => playOfStyle[style] ?? "balance";

export function cultureFromTactics({ mentality, pressing }: Tactics): CulturePlay {
  // Attack needs both values: mentality 0.7 with pressing 0.3 is still balance. Counter depends on
  // mentality alone.
  if (mentality >= 0.55 && pressing >= 0.45) return "attack";
  return mentality <= 0.35 ? "counter" : "balance";
}

/**
 * Between 0.3 and 0.55 a club trusts neither youth nor experience, and between 0.35 and 0.6 it
 * neither buys nor sells stars; such clubs get no remarks on these matters.
 */
export const trustsYouth = ({ youth }: ClubCulture): boolean => youth >= 0.55;
export const trustsExperience = ({ youth }: ClubCulture): boolean => youth <= 0.3;
export const buysStars = ({ stars }: ClubCulture): boolean => stars >= 0.6;
export const sellsStars = ({ stars }: ClubCulture): boolean => stars <= 0.35;

/** What people say of a season; the words belong to the letter. */
export type IdentityRemark =
  | "playedYouth"
  | "forgotYouth"
  | "tooYoung"
  | "boughtStar"
  | "lostStar"
  | "soldWell"
  | "overspent"
  | "ownStyle"
  | "otherStyle";

/**
 * The sign also sorts a remark into good or bad, so a weight of 0 would drop it from both lists.
 */
const remarkWeights: Readonly<Record<IdentityRemark, number>> = {
  playedYouth: 0.4,
  forgotYouth: -0.45,
  tooYoung: -0.2,
  boughtStar: 0.3,
  lostStar: -0.35,
  soldWell: 0.2,
  overspent: -0.2,
  ownStyle: 0.25,
  otherStyle: -0.25,
};

export interface IdentityReview {
  /** -1 to 1 */
  score: number;
  good: IdentityRemark[];
  bad: IdentityRemark[];
}

/** How a season fits the club. */
export function reviewCulture(culture: ClubCulture, metrics: IdentityMetrics): IdentityReview {
  const { youthShare, starsIn, starsOut, met } = metrics;
  // One element means the season matched the club. Only attack against counter is a clash; balance
  // beside either of them passes without remark.
  const plays = new Set([metrics.play, culture.play]);
  const applies: Readonly<Record<IdentityRemark, boolean>> = {
    playedYouth: trustsYouth(culture) && youthShare >= 0.3,
    forgotYouth: trustsYouth(culture) && youthShare < 0.12,
    tooYoung: trustsExperience(culture) && youthShare >= 0.45 && !met,
    boughtStar: buysStars(culture) && starsIn > 0,
    lostStar: buysStars(culture) && starsIn === 0 && starsOut > 0,
    soldWell: sellsStars(culture) && starsOut > 0,
    overspent: sellsStars(culture) && starsIn > 1,
    ownStyle: plays.size === 1,
    otherStyle: plays.has("attack") && plays.has("counter"),
  };
  const remarks = (Object.keys(applies) as IdentityRemark[]).filter((remark) => applies[remark]);
  const sum = remarks.reduce((total, remark) => total + remarkWeights[remark], 0);
  // The clamp matters at the lower end: forgotYouth, lostStar and otherStyle add up to -1.05.
  return {
    score: clamp(Math.round(100 * sum) / 100, -1, 1),
    good: remarks.filter((remark) => remarkWeights[remark] > 0),
    bad: remarks.filter((remark) => remarkWeights[remark] < 0),
  };
}

export interface CultureDrift {
  culture: ClubCulture;
  /**
   * Holds what is worth telling; the culture can shift without an entry here.
   */
  changed: ("stars" | "youth" | "play")[];
}

/** Seasons in a row after which a club is no longer what it was. */
const seasonsOfStrain = 2;

/** What a season has made of a club. The big ones never change. */
export function driftCulture(culture: ClubCulture, metrics: IdentityMetrics): CultureDrift {
  // Big clubs are held back by driftClubIdentity before it calls this; nothing here tests for
  // them.
  const { grew, met, youthShare } = metrics;
  const next = { ...culture };
  // Copied with defaults, so the increments below do not touch the culture that was passed in.
  const strain = { youth: 0, play: 0, ...culture.strain };
  const changed: CultureDrift["changed"] = [];
  if (grew) {
    next.stars = toShare(culture.stars + 0.12 * grew);
    // News only when the limit is crossed: growth from 0.5 to 0.62 passes 0.6, the next step to
    // 0.74 is silent.
    const isSo = grew > 0 ? buysStars : sellsStars;
    if (isSo(next) && !isSo(culture)) changed.push("stars");
  }

  // Faith in youth rises after a single successful season, but falls only after repeated neglect.
  if (met && youthShare >= 0.3 && culture.youth < 0.85) {
    next.youth = toShare(culture.youth + 0.08);
    changed.push("youth");
  } else if (youthShare >= 0.1 || culture.youth <= 0.2) {
    strain.youth = 0;
  } else if (++strain.youth >= seasonsOfStrain) {
    strain.youth = 0;
    next.youth = toShare(culture.youth - 0.08);
    changed.push("youth");
  }

  // A foreign style counts only if it met the target. The club takes over the style of the latest
  // season, so attack followed by balance turns a counter club to balance.
  if (metrics.play === culture.play || !met) {
    strain.play = 0;
  } else if (++strain.play >= seasonsOfStrain) {
    strain.play = 0;
    next.play = metrics.play;
    changed.push("play");
  }
  // The strain travels inside the culture; if the caller did not keep it, no run of seasons could
  // be counted.
  return { culture: { ...next, strain }, changed };
}
