/*
 * Holds the choices for training, with their texts in Turkish and English, the numbers behind them
 * and the attributes they favour. The squad has one focus and one load, while a player may have a
 * focus of his own, kept in the career under his id. The tables are keyed by the same ids as the
 * types in records.ts, so a new focus or load needs an entry in each table of its kind. Apart from
 * setPlayerFocus, nothing here changes a career.
 */
import { type DualTextMarker, makeDualTextObject } from "../../i18n/markers.ts";
import type { AttributeName } from "../../model/attributes.ts";
import type { PlayerId } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { findOwnPlayer } from "../whereabouts.ts";
import type { PlayerFocus, TrainingFocus, TrainingLoad } from "./records.ts";

/** What the whole squad can train, in the order in which it is offered. */
export const trainingFocuses: readonly TrainingFocus[] = ["dengeli", "hucum", "savunma", "fizik", "dinlenme"];

export const trainingFocusTitles = makeDualTextObject(
  { dengeli: "Dengeli", hucum: "Hücum", savunma: "Savunma", fizik: "Fizik", dinlenme: "Dinlenme" },
  { dengeli: "Balanced", hucum: "Attacking", savunma: "Defending", fizik: "Physical", dinlenme: "Rest" },
);

/**
 * These promise in words what numbers decide elsewhere: the slow recovery of `fizik` and the fast
 * one of `dinlenme` are the 0.75 and 0.95 in focusRecovery. Text and number have to change
 * together.
 */
export const trainingFocusNotes = makeDualTextObject(
  {
    dengeli: "Her şeyden biraz; kondisyon normal toparlanır.",
    hucum: "Pas, top sürme, bitiricilik ve topsuz koşu daha çok gelişir.",
    savunma: "Top kapma, markaj, kafa ve yer tutma daha çok gelişir.",
    fizik: "Hız, dayanıklılık ve güç gelişir; oyuncular maça biraz yorgun çıkar.",
    dinlenme: "Kondisyon hızlı toparlanır, sakatlık riski düşer; gelişme durur.",
  },
  {
    dengeli: "A bit of everything; condition recovers normally.",
    hucum: "Passing, dribbling, finishing and movement off the ball improve more.",
    savunma: "Tackling, marking, heading and positioning improve more.",
    fizik: "Pace, stamina and strength improve; players start matches a little tired.",
    dinlenme: "Condition recovers fast and injury risk drops; development stops.",
  },
);

/** Share of the missing condition that comes back in a week. */
export const focusRecovery: Readonly<Record<TrainingFocus, number>> = {
  dengeli: 0.85,
  hucum: 0.85,
  savunma: 0.85,
  fizik: 0.75,
  dinlenme: 0.95,
};

/**
 * A factor of 1 leaves the value as it is, which is why `normal` has 1 throughout.
 */
export interface LoadEffect {
  /** factors on development, recovery and the risk of injury */
  grow: number;
  /**
   * Above 1 condition comes back faster: 1.12 for the light load, 0.86 for the heavy one.
   */
  rec: number;
  /**
   * Here more is worse: 1.3 means three tenths more risk, 0.8 a fifth less.
   */
  inj: number;
}

export const trainingLoads: Readonly<Record<TrainingLoad, LoadEffect>> = {
  hafif: { grow: 0.85, rec: 1.12, inj: 0.8 },
  normal: { grow: 1, rec: 1, inj: 1 },
  yogun: { grow: 1.18, rec: 0.86, inj: 1.3 },
};

/**
 * Follows the order in which the table is written, so moving an entry there moves it here too. The
 * cast is needed because Object.keys gives plain strings.
 */
export const trainingLoadIds = Object.keys(trainingLoads) as TrainingLoad[];

export const trainingLoadTitles = makeDualTextObject(
  { hafif: "Hafif", normal: "Normal", yogun: "Yoğun" },
  { hafif: "Light", normal: "Normal", yogun: "Heavy" },
);

/**
 * The directions told here have to agree with the factors in trainingLoads.
 */
export const trainingLoadNotes = makeDualTextObject(
  {
    hafif: "Kısa idmanlar: kondisyon hızlı toplanır, sakatlık azalır, gelişme yavaşlar.",
    normal: "Haftanın olağan yükü.",
    yogun: "Çift idman: oyuncular daha hızlı gelişir ama maça yorgun çıkar, sakatlık riski artar.",
  },
  {
    hafif: "Short sessions: fitness recovers faster and injuries drop, but development slows.",
    normal: "The usual weekly load.",
    yogun: "Double sessions: players develop faster but start matches tired, with more injuries.",
  },
);

/**
 * None of these attributes is in another group, so no focus of the whole squad favours them.
 */
const goalkeeping: readonly AttributeName[] = ["reflexes", "handling", "oneOnOnes", "aerial", "kicking"];

/** What each focus trains more than the rest; `kaleci` is for single players only. */
export const focusAttributeGroups: Readonly<Record<PlayerFocus, readonly AttributeName[]>> = {
  hucum: [
    "passing",
    "crossing",
    "dribbling",
    "finishing",
    "longShots",
    "firstTouch",
    "technique",
    "offBall",
    "vision",
    "composure",
  ],
  savunma: [
    "tackling",
    "marking",
    "heading",
    "positioning",
    "anticipation",
    "decisions",
    "aggression",
    "jumping",
  ],
  fizik: ["pace", "acceleration", "stamina", "strength", "jumping", "agility"],
  kaleci: goalkeeping,
};

/**
 * In the table's order, `kaleci` last. The groups overlap: `jumping` belongs to both `savunma` and
 * `fizik`, so an attribute does not point to a single group.
 */
export const focusGroupIds = Object.keys(focusAttributeGroups) as PlayerFocus[];

const focusGroupNames = makeDualTextObject(
  { hucum: "Hücum", savunma: "Savunma", fizik: "Fizik", kaleci: "Kalecilik" },
  { hucum: "Attacking", savunma: "Defending", fizik: "Physical", kaleci: "Goalkeeping" },
);

/**
 * Takes the groups for single players; `dengeli` and `dinlenme` are squad focuses and have no name
 * here.
 */
export const focusGroupName = (group: PlayerFocus): DualTextMarker => focusGroupNames[group];

/** What one of the manager's own players trains for himself; without a group he trains with the others. */
export function setPlayerFocus(career: Career, id: PlayerId, group?: PlayerFocus): void {
  // An id outside the own squad changes nothing, not even an entry left from earlier.
  if (!findOwnPlayer(career, id)) return;
  // The map is made at the first choice. Clearing a focus without a map does nothing, and a map
  // that loses its last entry stays as an empty object.
  if (group) (career.focus ??= {})[id] = group;
  else delete career.focus?.[id];
}
