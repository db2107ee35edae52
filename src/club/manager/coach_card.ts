/*
 * Holds the names and notes of the coach's skills and turns a card into the factors that training,
 * recovery, morale and scouting are multiplied or shifted by. Each factor goes through effectOf,
 * which centres a skill on 10, so a skill of 10 and a missing card both leave the usual value. The
 * functions only read the card. The favourite club's bonus stands apart, as it depends on no
 * skill.
 */
import type { TrainingFocus } from "../../career/squad/records.ts";
import { makeDualTextObject } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import type { ClubId } from "../../model/ids.ts";
import { isDerby } from "../../world_data/derbies.ts";
import type { CoachCard, CoachDeeds, CoachSkill } from "./records.ts";

/**
 * The order of the keys counts: coachSkillIds takes its order from here.
 */
export const coachSkillNames = makeDualTextObject<CoachSkill>(
  {
    hucum: "Hücum antrenmanı",
    savunma: "Savunma antrenmanı",
    kondisyon: "Kondisyon",
    kaleci: "Kaleci antrenmanı",
    genc: "Gençlerle çalışma",
    motivasyon: "Motivasyon",
    insan: "İnsan yönetimi",
    goz: "Yetenek gözü",
  },
  {
    hucum: "Attacking coaching",
    savunma: "Defensive coaching",
    kondisyon: "Fitness",
    kaleci: "Goalkeeping",
    genc: "Working with youngsters",
    motivasyon: "Motivating",
    insan: "Man management",
    goz: "Judging potential",
  },
);

export const coachSkillNotes = makeDualTextObject<CoachSkill>(
  {
    hucum: "Hücum antrenmanında pas, top sürme, bitiricilik daha hızlı gelişir.",
    savunma: "Savunma antrenmanında top kapma, markaj, yer tutma daha hızlı gelişir.",
    kondisyon: "Fizik antrenmanı verimli; oyuncular daha iyi toparlanır, daha az sakatlanır.",
    kaleci: "Kaleciler daha hızlı gelişir.",
    genc: "21 yaş ve altındakiler daha hızlı gelişir.",
    motivasyon: "Takım konuşmaların daha çok etkiler; ters giden söz daha az zarar verir.",
    insan: "İyi moral daha uzun sürer, kötü moral daha çabuk geçer.",
    goz: "Oyuncuların potansiyelini daha dar aralıkla tahmin edersin.",
  },
  {
    hucum: "Passing, dribbling and finishing improve faster in attacking sessions.",
    savunma: "Tackling, marking and positioning improve faster in defensive sessions.",
    kondisyon: "Physical training pays off; players recover better and get injured less.",
    kaleci: "Goalkeepers develop faster.",
    genc: "Players aged 21 and under develop faster.",
    motivasyon: "Your team talks hit harder; a talk that backfires does less harm.",
    insan: "Good morale lasts longer, bad morale fades faster.",
    goz: "You estimate players' potential within a narrower range.",
  },
);

/** Wherever skills are equal, the first of them comes first. */
export const coachSkillIds = Object.keys(coachSkillNames) as readonly CoachSkill[];

/**
 * A function and not a constant, so that each caller gets a `weeks` object of its own to fill.
 */
export const createCoachDeeds = (): CoachDeeds => ({ weeks: {}, youth: 0, up: 0, down: 0, signed: 0 });

/* What the skills do. A manager without a card changes nothing. */

/** -0.9 to 1; 10 is what everybody can do. */
const coachSkillScale = (skill: number): number => (skill - 10) / 10;

const effectOf = (card: CoachCard | undefined, skill: CoachSkill): number =>
  card ? coachSkillScale(card.skills[skill]) : 0;

/** How fast a player improves under a kind of training. */
export function coachGrowthFactor(
  card: CoachCard | undefined,
  training: TrainingFocus,
  isKeeper: boolean,
  age: number,
): number {
  // A goalkeeper learns from the goalkeeping skill alone, whatever the team trains.
  const taught = isKeeper ? (["kaleci"] as const) : taughtBy[training];
  // The mean of the skills that count. Balanced training with 20, 10 and 10 gives a third, hence a
  // factor of 1.05. Rest has no skills, and `|| 1` keeps its empty sum from becoming 0 / 0.
  const teaching = taught.reduce((sum, skill) => sum + effectOf(card, skill), 0) / (taught.length || 1);
  // The youth part multiplies and includes age 21, so two skills of 20 together give 1.3225.
  return (1 + 0.15 * teaching) * (age <= 21 ? 1 + 0.15 * effectOf(card, "genc") : 1);
}

const taughtBy: Readonly<Record<TrainingFocus, readonly CoachSkill[]>> = {
  hucum: ["hucum"],
  savunma: ["savunma"],
  fizik: ["kondisyon"],
  dengeli: ["hucum", "savunma", "kondisyon"],
  dinlenme: [],
};

/**
 * 0.8 at skill 20 and 1.18 at skill 1: a better coach slows the decline.
 */
export const coachDeclineFactor = (card?: CoachCard): number => 1 - 0.2 * effectOf(card, "kondisyon");

export const coachInjuryFactor = (card?: CoachCard): number => 1 - 0.2 * effectOf(card, "kondisyon");

/** The share of missing condition that comes back in a week. */
export function coachRecoveryRate(card: CoachCard | undefined, rate: number): number {
  // Works on the part that the rate leaves open: 0.6 becomes 0.7 at skill 20 and 0.51 at skill 1.
  // The limits hold only with a card; without one the rate comes back untouched.
  return card ? clamp(rate + (1 - rate) * 0.25 * effectOf(card, "kondisyon"), 0.5, 0.97) : rate;
}

/**
 * From 0.775 at skill 1 to 1.25 at skill 20.
 */
export const getTeamTalkFactor = (card?: CoachCard): number => 1 + 0.25 * effectOf(card, "motivasyon");

/** How far players listen to him: -0.9 to 1. */
export const manManagementFactor = (card?: CoachCard): number => effectOf(card, "insan");

/** What is left of a mood after a week. */
export function moraleKeepFactor(card: CoachCard | undefined, morale: number): number {
  // The sign turns with the mood, so that the skill helps both ways. A poor man manager with skill
  // 1 keeps 0.805 of a good mood but 0.922 of a bad one. Zero counts as good.
  return 0.85 + (morale >= 0 ? 0.05 : -0.08) * effectOf(card, "insan");
}

/**
 * Less is better here: 0.7 at skill 20, 1.27 at skill 1.
 */
export const getPotentialRangeFactor = (card?: CoachCard): number => 1 - 0.3 * effectOf(card, "goz");

/** How the board of a club likes his favourite one. */
export function computeFavouriteClubBonus(card: CoachCard | undefined, club: ClubId): number {
  // No favourite means no bonus. His own club is tested before the rivalry, which costs 4.
  if (!card?.fav) return 0;
  if (card.fav === club) return 6;
  return isDerby(card.fav, club) ? -4 : 0;
}
