/*
 * Judges a finished match from one side's point of view, in short verdicts by the assistant and in
 * one line on the fans. Each verdict function tests the engine's final score, statistics and
 * events, and returns a text or null. The results are put in a fixed order of weight, and the
 * first few are kept. The line on the fans instead goes through a series of cases, of which the
 * first that fits wins: a decided tie, the outcome of the league, then goals, chances and
 * strength. The code reads the engine and changes nothing in it.
 */
import type { LeagueFates } from "../../commentary/composer_state.ts";
import { deepestDeficits } from "../../commentary/period_lines.ts";
import { badDay } from "../../commentary/pundit_topics.ts";
import { shootoutStartTime } from "../../engine/match_clock.ts";
import type { MatchEvent, MatchState, TeamNumber } from "../../engine/match_state.ts";
import { otherTeam } from "../../engine/pitch.ts";
import { firstLegLead, menShortAt } from "../../engine/queries.ts";
import { formatNumber, formatPercent, joinScore, percentShare } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { type MatchPlayerDef, shortName } from "../../model/match_team.ts";
import { favouriteGap } from "./talk_effects.ts";
import { strengthLeadAtKickOff } from "./talks.ts";
import {
  chancesLines,
  hadTheBall,
  keeperStoodOut,
  lackedTheBall,
  oneSentOff,
  ourLateGoal,
  severalSentOff,
  shootoutLines,
  theirLateGoal,
} from "./verdict_texts.ts";

/** The clipboard has room for so many. */
const mostVerdicts = 3;
/** Seconds before the end from which a goal is late. */
const lateGoalTime = 360;

/** What the assistant makes of a finished match, the weightiest first. */
export function postMatchVerdicts(engine: MatchState, team: TeamNumber): string[] {
  // The order of the calls is the ranking, as nothing is sorted later. Nulls must go before the
  // cut, or they would take up places. chancesVerdict returns a line in every case, so the list is
  // never empty.
  return [
    shootoutVerdict(engine, team),
    chancesVerdict(engine, team),
    sendingOffVerdict(engine, team),
    lateGoalVerdict(engine, team),
    possessionVerdict(engine, team),
    keeperVerdict(engine, team),
  ]
    .filter((line) => line !== null)
    .slice(0, mostVerdicts);
}

/** Goals and expected goals ahead in this match alone. */
export function matchMargins({ score, stats }: MatchState, team: TeamNumber): { goals: number; xg: number } {
  // Positive numbers favour the team asked about. A first leg and the kicks of a shoot-out aren't
  // added here.
  const other = otherTeam(team);
  return { goals: score[team] - score[other], xg: stats[team].xg - stats[other].xg };
}

/**
 * A start time of Infinity means that there was no shoot-out.
 */
export const hadShootout = (engine: MatchState): boolean => shootoutStartTime(engine) < Infinity;

/**
 * Finds the keeper still on at the end, not one who was replaced or sent off. Without such a
 * player the result is undefined, which the callers must handle.
 */
const keeperOf = ({ players }: MatchState, team: TeamNumber): MatchPlayerDef | undefined =>
  players.find((player) => player.team === team && player.keeper && !player.off)?.def;

function shootoutVerdict(engine: MatchState, team: TeamNumber): string | null {
  // Has to come first, as the comparison of kicks below is meaningful only after a shoot-out.
  if (!hadShootout(engine)) return null;
  const other = otherTeam(team);
  // as the card above has it
  const score = joinScore(...engine.pens);
  // With a loss out of the way, the rest can speak of a win.
  if (engine.pens[team] < engine.pens[other]) return shootoutLines.lottery(score);
  const keeper = keeperOf(engine, team);
  // Kicks are recorded under the side that took them, so our saves are found among the opponents'
  // kicks. Misses without a save don't count.
  const saves = engine.events.filter(
    (event) => event.type === "pen" && event.team === other && event.detail === "save",
  ).length;
  // Covers both a missing keeper and a win without saves, so the lines below have a name and at
  // least one save.
  if (!keeper || saves === 0) return shootoutLines.keptNerve(score);
  const name = shortName(keeper);
  return saves === 1 ? shootoutLines.oneSave(name, score) : shootoutLines.heroKeeper(name, saves, score);
}

/** Goals ahead with which it has not been hard, nor decided by details. */
const farAhead = 3;
/** Goals ahead from which nobody is content with a draw. */
const safeLead = 2;

function chancesVerdict(engine: MatchState, team: TeamNumber): string {
  const { goals, xg } = matchMargins(engine, team);
  const { stats, knockout, winner } = engine;
  // the evening went to the one, the tie to the other
  const isTurned = winner !== null && Boolean(knockout?.first) && (winner === team) !== goals > 0;
  // Returns a function from chancesLines instead of a text, so the expected goals are formatted in
  // one place for all branches. Draws are dealt with first, which lets the later tests read a goal
  // difference that isn't positive as a defeat.
  const line = () => {
    if (goals === 0) {
      // For draws, chances count as even up to 0.4 either way, a little wider than the 0.3 used
      // for wins and defeats.
      if (xg >= 0.4) return chancesLines.drawnBetter;
      if (xg > -0.4) return chancesLines.drawnEven;
      // Reached only for a draw with clearly worse chances. The opponents' deepest deficit is the
      // largest lead we had: after 2-0 and then 2-2 it is 2, and the win was thrown away. That
      // must be asked first, or we would be content with the point.
      const goalsOfMatch = engine.events.filter(({ type }) => type === "goal");
      if (deepestDeficits(goalsOfMatch)[otherTeam(team)] >= safeLead) return chancesLines.drawnThrownAway;
      return knockout ? chancesLines.drawnFlattered : chancesLines.drawnPoint;
    }
    // Clearly better chances decide the line by themselves, so a defeat is put down to finishing
    // however many goals it was lost by.
    if (xg >= 0.3) return goals > 0 ? chancesLines.wonDeserved : chancesLines.lostFinishing;
    // Must precede the two lines below, as they speak of winning or losing. After a 2-0 first leg,
    // a 0-1 with even chances loses the match but wins the tie, so the neutral line is used.
    if (xg > -0.3 && isTurned) return chancesLines.drawnEven;
    // With chances at -0.1, a 0-3 gets this line, while a 0-1 goes on to the one about details.
    if (xg > -0.3 && goals <= -farAhead) return chancesLines.lostClearly;
    if (xg > -0.3) return goals > 0 ? chancesLines.wonEven : chancesLines.lostEven;
    // What remains is -0.3 or below: the opponents had the better chances, and a win was lucky.
    return goals > 0 ? chancesLines.wonLucky : chancesLines.lostWorse;
  };
  // with a word joiner, which keeps both on one line
  return line()([team, otherTeam(team)].map((side) => formatNumber(stats[side]!.xg, 1)).join("–\u2060"));
}

/**
 * Speaks up only from 58 percent or down to 42, so a fairly even share gives no verdict. The
 * division by 100 is there because formatPercent is given a fraction.
 */
function possessionVerdict({ stats }: MatchState, team: TeamNumber): string | null {
  const percent = percentShare(stats[team].possession, stats[otherTeam(team)].possession);
  if (percent >= 58) return hadTheBall(formatPercent(percent / 100));
  return percent <= 42 ? lackedTheBall(formatPercent(percent / 100)) : null;
}

function keeperVerdict(engine: MatchState, team: TeamNumber): string | null {
  const keeper = keeperOf(engine, team);
  // The statistics count the saves of the whole side, while the verdict names one man. Saves
  // recorded for others are therefore taken off: 6 for the side with 2 by a replaced keeper leaves
  // 4, just enough to be mentioned.
  const isOfAnother = ({ type, team: side, player }: MatchEvent) =>
    type === "save" && side === team && player !== keeper?.id;
  const saves = engine.stats[team].saves - engine.events.filter(isOfAnother).length;
  // A keeper who conceded badDay goals or more isn't praised, however many saves he made.
  const isBeaten = engine.score[otherTeam(team)] >= badDay;
  return keeper && saves >= 4 && !isBeaten ? keeperStoodOut(shortName(keeper), saves) : null;
}

/** Seconds with fewer men than the opponents before which nobody feels it. */
const shortBriefly = 600;
/**
 * Three conditions keep this quiet: no red card, a win by three or more, or too little time with
 * fewer men. The wording then depends on the number of our cards, not on the time.
 */
function sendingOffVerdict(engine: MatchState, team: TeamNumber): string | null {
  const { reds } = engine.stats[team];
  const wasEasy = matchMargins(engine, team).goals >= farAhead;
  if (reds === 0 || wasEasy || secondsShort(engine, team) < shortBriefly) return null;
  return reds > 1 ? severalSentOff(reds) : oneSentOff();
}

/**
 * Cuts the match at the red cards of both sides and adds up the stretches that began with us short
 * of men. The opponents' cards are needed as limits, since one of theirs can make the numbers even
 * again. The last stretch runs to the end: with t at 5400 and our only red at 3000, that is 2400
 * seconds.
 */
function secondsShort(engine: MatchState, team: TeamNumber): number {
  const times = engine.events.filter(({ type }) => type === "red").map(({ t }) => t);
  return times.reduce((sum, t, i) => {
    const isShort = menShortAt(engine, team, t) > 0;
    return sum + (isShort ? (times[i + 1] ?? engine.t) - t : 0);
  }, 0);
}

/** The last one of the match, if it came late. */
function lateGoal({ events, t }: MatchState): MatchEvent | undefined {
  // Relies on the events being in order of time. Only the final goal is looked at, so an earlier
  // late one is passed over in favour of it.
  const last = events.filter(({ type }) => type === "goal").at(-1);
  // The limit itself still counts: in a match that ends at 5400, a goal at 5040 is late and one at
  // 5039 isn't.
  return last && last.t >= t - lateGoalTime ? last : undefined;
}

function lateGoalVerdict(engine: MatchState, team: TeamNumber): string | null {
  // what counts after a second leg is the tie
  const lead = matchMargins(engine, team).goals + firstLegLead(engine, team);
  const last = lateGoal(engine);
  // With a final lead of two or more either way, the last goal didn't decide anything. At 1, 0 or
  // -1 it did matter, and the text follows the lead.
  if (!last || Math.abs(lead) > 1) return null;
  return last.team === team ? ourLateGoal(lead) : theirLateGoal(lead);
}

/** One line on the fans; those of the user's side, who are there at home and away. */
export function standsMoodLine(engine: MatchState, team: TeamNumber, fates: LeagueFates = {}): string {
  const { winner, knockout } = engine;
  // Winning a final deserves the cup line even without a first leg or a shoot-out.
  const isCupWon = winner === team && knockout?.final;
  // Here the tie outweighs the score of the evening, which may even point the other way. Other cup
  // matches go on to the lines about goals and chances, among them a final lost without a
  // shoot-out.
  if (winner !== null && knockout && (hadShootout(engine) || knockout.first || isCupWon)) {
    return tieLine(winner === team, knockout.final);
  }
  const { goals, xg } = matchMargins(engine, team);
  // Picks the fate that belongs to the actual result: "G" for a win, "M" for a defeat, "B" for a
  // draw. With no fates passed in the lookup gives undefined, which fateLine turns into an empty
  // text.
  const settled = fateLine(fates[goals > 0 ? "G" : goals < 0 ? "M" : "B"]);
  if (settled) return settled;
  // The largest wins come first, so from three goals on the quality of the chances isn't asked
  // about.
  if (goals >= 3) {
    return translate(
      "Taraftarımız ayakta; oyuncular alkışlarla çıkıyor.",
      "Our fans are on their feet; the players leave to applause.",
    );
  }
  if (goals > 0) {
    // A narrower win with chances worse by more than 0.5 is enjoyed with reservations.
    return xg < -0.5
      ? translate(
          "Taraftar galibiyete seviniyor ama oyunu beğenmedi.",
          "The fans enjoy the win, but not the football.",
        )
      : ovation();
  }
  if (goals === 0) {
    // Asked before the chances: if the match's last goal was ours and came late, a draw feels like
    // a win.
    if (lateGoal(engine)?.team === team) return ovation();
    if (xg > 0.5) {
      return translate("Taraftardan buruk bir alkış var.", "The fans applaud, but it's bittersweet.");
    }
    // Boos need both poor chances and a side that wasn't a clear outsider at kick-off. Starters
    // are compared, so substitutions don't change what was expected.
    return xg < -0.5 && strengthLeadAtKickOff(engine, team) > -favouriteGap
      ? translate("Taraftardan ıslık sesleri geliyor.", "There are boos from our fans.")
      : translate("Taraftarın yarısı memnun, yarısı değil.", "Half our fans are pleased, half aren't.");
  }
  // Heavy defeats are dealt with before chances and strength, so neither excuses a loss by three
  // or more.
  if (goals <= -3) {
    return translate("Islıklar dinmiyor; taraftar öfkeli.", "Loud boos all round: our fans are angry.");
  }
  // Either reason is enough for applause: the better chances, or having been the clear outsider.
  // This limit includes the gap itself, while the draw above requires more than it for boos, so a
  // side exactly at the gap counts as the outsider in both.
  return xg > 0.5 || strengthLeadAtKickOff(engine, team) <= -favouriteGap
    ? translate(
        "Taraftar yenilgiye üzgün ama emeği alkışlıyor.",
        "The fans are sad to lose, but applaud the effort.",
      )
    : translate(
        "Taraftarımızdan yalnız ıslık sesi geliyor.",
        "Our fans have gone quiet, apart from the boos.",
      );
}

const ovation = (): string =>
  translate("Taraftar oyuncuları ayakta alkışlıyor.", "The fans give the players a standing ovation.");

/** What the match has settled in the league outweighs the match. */
function fateLine(fate: LeagueFates[keyof LeagueFates]): string {
  // An undefined fate ends in the default. Its empty text is falsy, by which the caller knows to
  // go on with the match itself.
  switch (fate) {
    case "champion":
      return translate("Taraftarımız şampiyonluğu kutluyor!", "Our fans are celebrating the title!");
    case "up":
      return translate("Taraftarımız üst lige çıkmayı kutluyor!", "Our fans are celebrating promotion!");
    case "safe":
      return translate(
        "Taraftarımız rahat bir nefes aldı: ligde kaldık!",
        "Relief in our end: we're staying up!",
      );
    case "down":
      return translate("Tribünümüzde gözyaşı var: küme düştük.", "Tears in our end: we're down.");
    default:
      return "";
  }
}

/**
 * Goes by who won the tie, not the match. A final is asked about first, as its winner takes the
 * cup and doesn't go through to another round.
 */
function tieLine(won: boolean, final: boolean): string {
  if (final) {
    return won
      ? translate(
          "Taraftar kupayı havai fişeklerle kutluyor!",
          "The fans are celebrating the cup with fireworks!",
        )
      : translate(
          "Tribünümüz sessiz, yine de oyuncuları alkışlıyorlar.",
          "Our end is quiet, but the fans applaud the players anyway.",
        );
  }
  return won
    ? translate("Taraftarımız ayakta: turu geçtik!", "Our fans are on their feet: we're through!")
    : translate("Tribünümüzde hüzün var: elendik.", "Long faces in our end: we're out.");
}
