/*
 * Supplies the same stages in the grammatical forms that sentences need: being in a stage, moving
 * to it, starting from it, and a headline for reaching it. Turkish shows these by case endings
 * that change with the word, as in "finalde", "finale" and "finalden", so whole phrases are stored
 * instead of gluing a suffix to a name. In English the "in" and "from" tables read alike, but
 * their Turkish halves differ, so one can't stand in for the other. In each call the Turkish texts
 * come first and the English ones second.
 */
import { type DualTextMarker, makeDualTextObject } from "../../i18n/markers.ts";
import type { EuropeanStage } from "../records.ts";

/**
 * Keyed by the full stage type, so a stage added there makes the compiler ask for its phrase in
 * the four tables below.
 */
type StagePhrases = Readonly<Record<EuropeanStage, DualTextMarker>>;

/** "went out in the last 16" */
export const europeanStageInPhrases: StagePhrases = makeDualTextObject(
  {
    q1: "1. ön elemede",
    q2: "2. ön elemede",
    q3: "3. ön elemede",
    po: "play-off turunda",
    lp: "lig aşamasında",
    kpo: "eleme play-off'unda",
    r16: "son 16'da",
    qf: "çeyrek finalde",
    sf: "yarı finalde",
    final: "finalde",
  },
  {
    q1: "in the first qualifying round",
    q2: "in the second qualifying round",
    q3: "in the third qualifying round",
    po: "in the play-off round",
    lp: "in the league phase",
    kpo: "in the knockout play-offs",
    r16: "in the last 16",
    qf: "in the quarter-finals",
    sf: "in the semi-finals",
    final: "in the final",
  },
);

/** "advance to the last 16" */
export const europeanStageToPhrases: StagePhrases = makeDualTextObject(
  {
    q1: "1. ön elemeye",
    q2: "2. ön elemeye",
    q3: "3. ön elemeye",
    po: "play-off turuna",
    lp: "lig aşamasına",
    kpo: "eleme play-off'una",
    r16: "son 16'ya",
    qf: "çeyrek finale",
    sf: "yarı finale",
    final: "finale",
  },
  {
    q1: "the first qualifying round",
    q2: "the second qualifying round",
    q3: "the third qualifying round",
    po: "the play-off round",
    lp: "the league phase",
    kpo: "the knockout play-offs",
    r16: "the last 16",
    qf: "the quarter-finals",
    sf: "the semi-finals",
    final: "the final",
  },
);

/** "start in the second qualifying round" */
export const europeanStageFromPhrases: StagePhrases = makeDualTextObject(
  {
    q1: "1. ön elemeden",
    q2: "2. ön elemeden",
    q3: "3. ön elemeden",
    po: "play-off turundan",
    lp: "lig aşamasından",
    kpo: "eleme play-off'undan",
    r16: "son 16'dan",
    qf: "çeyrek finalden",
    sf: "yarı finalden",
    final: "finalden",
  },
  {
    q1: "in the first qualifying round",
    q2: "in the second qualifying round",
    q3: "in the third qualifying round",
    po: "in the play-off round",
    lp: "in the league phase",
    kpo: "in the knockout play-offs",
    r16: "in the last 16",
    qf: "in the quarter-finals",
    sf: "in the semi-finals",
    final: "in the final",
  },
);

/**
 * Complete headlines with a capital letter and no placeholders, so they can serve as a letter's
 * title as they are. The Turkish ones speak as "we", as in "Finaldeyiz"; the English ones start
 * with "Into".
 */
export const europeanStageHeadlines: StagePhrases = makeDualTextObject(
  {
    q1: "1. ön elemedeyiz",
    q2: "2. ön elemedeyiz",
    q3: "3. ön elemedeyiz",
    po: "Play-off turundayız",
    lp: "Lig aşamasındayız",
    kpo: "Eleme play-off'undayız",
    r16: "Son 16'dayız",
    qf: "Çeyrek finaldeyiz",
    sf: "Yarı finaldeyiz",
    final: "Finaldeyiz",
  },
  {
    q1: "Into the first qualifying round",
    q2: "Into the second qualifying round",
    q3: "Into the third qualifying round",
    po: "Into the play-off round",
    lp: "Into the league phase",
    kpo: "Into the knockout play-offs",
    r16: "Into the last 16",
    qf: "Into the quarter-finals",
    sf: "Into the semi-finals",
    final: "Into the final",
  },
);
