/*
 * Writes what is said where a match starts, pauses and ends: kick-offs, half-time and the pundit's
 * view of it, extra time, the shoot-out and full time. Figures come from the engine and the
 * composer, wording from the banks through the picker. At full time one function settles which
 * story the goals tell, a second widens the bank for that story, and the closing words on the
 * season are drawn first so that the verdict can avoid repeating them. The shoot-out count lives
 * on the composer and is raised as each kick is told, so kicks have to be told once and in order.
 */
import { eventIndexAfter, hasExtraTime, matchPeriod } from "../engine/match_clock.ts";
import type { MatchEvent, Pair, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import { menShortAt } from "../engine/queries.ts";
import { bestRated, playerMatchRatings } from "../engine/statistics.ts";
import { lowerCase } from "../i18n/labels.ts";
import { currentLanguage } from "../i18n/language.ts";
import { formatNumber, joinScore, percentShare } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import {
  aggregateScore,
  type Composer,
  chance,
  commentaryPlayerName,
  isFirstLeg,
  isSecondLeg,
  margin,
  markTopic,
  minuteAt,
  scoreText,
  scoreWithAggregate,
  shotsUntil,
  sideValues,
  statsAtTime,
  teamName,
  tieMargin,
} from "./composer_state.ts";
import { closingLine, openingLines } from "./occasion_lines.ts";
import { isFarMore, penaltyXg } from "./pundit_topics.ts";
import { joinSentences, sentenceCase } from "./sentences.ts";
import { namedStyle } from "./tactic_lines.ts";
import { tidyCommentaryLine, withoutEcho } from "./templates.ts";

/** The first kick-off of a period. */
export function periodStartLine(c: Composer, { t, team }: MatchEvent): string {
  const { picker } = c;
  const { incidents } = c.banks;
  const tm = teamName(c, team);
  switch (matchPeriod(c.engine, t)) {
    case 1:
      return joinSentences(
        picker.pick(openingLines(c), { home: teamName(c, 0), away: teamName(c, 1) }),
        lineUpSentence(c),
      );
    case 2:
      return picker.pick(c.banks.stoppages.KICKOFF2, { tm });
    case 3:
      return picker.pick(incidents.extraTimeFirst, { tm });
    case 4:
      return picker.pick(incidents.extraTimeSecond, { tm });
  }
}

function lineUpSentence(c: Composer): string {
  // The finished descriptions are compared, not the tactics, so two sides share one sentence just
  // when a listener would hear the same words twice.
  const [homePlan, awayPlan] = [describePlan(c, 0), describePlan(c, 1)];
  if (homePlan === awayPlan) {
    return translateWith("İki takım da {plan} sahada", "Both sides line up in {plan}", { plan: homePlan });
  }
  return translateWith(
    "{home} {homePlan}, {away} {awayPlan} sahada",
    "{home} line up in {homePlan}, {away} in {awayPlan}",
    { home: teamName(c, 0), homePlan, away: teamName(c, 1), awayPlan },
  );
}

function describePlan(c: Composer, team: TeamNumber): string {
  const { formation, dshape } = c.tactics[team];
  const style = namedStyle(c.tactics[team]);
  const values = {
    f: formation,
    d: dshape ?? "",
    style: ["tr", "it"].includes(currentLanguage()) ? lowerCase(style) : style,
  };
  // A defensive shape equal to the formation is left out, as is an empty style, which makes four
  // patterns in all.
  if (dshape && dshape !== formation) {
    return style
      ? translateWith(
          "{f} (savunmada {d}) ve {style} anlayışıyla",
          "a {f}, {d} without the ball ({style})",
          values,
        )
      : translateWith("{f} (savunmada {d}) dizilişiyle", "a {f}, {d} without the ball", values);
  }
  return style
    ? translateWith("{f} ve {style} anlayışıyla", "a {f} ({style})", values)
    : translateWith("{f} dizilişiyle", "a {f}", values);
}

/** Play goes on after a goal; told now and then. */
export function restartLine(c: Composer, { t, team }: MatchEvent): string {
  // Both conditions are needed: less than 150 seconds since the last goal, and then a 0.4 chance.
  // The mood below follows the tie, not only the day's score.
  if (t - c.lastGoalAt >= 150 || !chance(c, 0.4)) return "";
  const lead = tieMargin(c, team);
  const key = lead < 0 ? "behind" : lead > 0 ? "calm" : "level";
  // the score has the whole names
  return c.picker.pick(c.banks.goals.RESTART[key], { tm: c.clubs[team].short, sc: scoreWithAggregate(c) });
}

/** Goals at the break from which it is more than a lead. */
const farAhead = 3;

export function halfTimeLine(c: Composer, { t }: MatchEvent): string {
  const [home, away] = statsAtTime(c, t);
  const [homeShots, awayShots] = shotsUntil(c, t);
  const lead = margin(c, 0);
  // 3-0 is "big", 2-1 "lead", 0-0 "level0" and 1-1 "level". Testing one side's goals is enough for
  // "level0", since the score is known to be level by then.
  const key =
    Math.abs(lead) >= farAhead ? "big" : lead !== 0 ? "lead" : c.score[0] === 0 ? "level0" : "level";
  // Drawn before it is known whether it will be used. A side 1-0 up today but behind in the tie
  // has margins of opposite sign, and then the summary goes out without the verdict.
  const verdict = c.picker.pick(c.banks.booth.HT[key], { tm: teamName(c, lead > 0 ? 0 : 1) });
  // the day's leader need not be happy with the tie
  const isWhole = Math.sign(lead) === Math.sign(tieMargin(c, 0));
  // The summary gives possession and shots itself, so both are marked as topics already touched
  // on.
  markTopic(c, t, "poss", "POSS");
  markTopic(c, t, "shots", "SHOTS");
  const summary = translateWith(
    "İlk yarı sona erdi: {score}. {verdict} Topa sahip olma %{homeBall}-%{awayBall}, şut {homeShots}-{awayShots}.",
    "Half-time: {score}. {verdict} Possession {homeBall}%-{awayBall}%, shots {homeShots}-{awayShots}.",
    {
      score: scoreWithAggregate(c),
      verdict: isWhole ? sentenceCase(verdict) : "",
      homeBall: percentShare(home.possession, away.possession),
      awayBall: percentShare(away.possession, home.possession),
      homeShots,
      awayShots,
    },
  );
  return tidyCommentaryLine(summary);
}

/** Chances made, in expected goals: under this difference nobody was better. */
const evenHalf = 0.25;
/** From this one on there may have been only one side. */
const unevenHalf = 1.2;

function isEvenMatch(c: Composer, t: number): boolean {
  const [home, away] = statsAtTime(c, t);
  // Strictly less than 10 points from half: 41-59 is still equal, 40-60 is not.
  const hadEqualBall = Math.abs(percentShare(home.possession, away.possession) - 50) < 10;
  return hadEqualBall && menShortAt(c.engine, 0, t) === 0;
}

/** Who made more of the half, if anybody. */
function betterSide(home: number, away: number): TeamNumber | undefined {
  // A difference of exactly 0.25 is enough to name a side. Past this line the two values can't be
  // equal.
  if (Math.abs(home - away) < evenHalf) return undefined;
  return home >= away ? 0 : 1;
}

/** Seconds in which all shots of a side are one chance. */
const scramble = 5;

/** Expected goals of each side's shots in a scramble beyond those of the best one. */
function scrambleXg({ engine: { events } }: Composer, t: number): Pair<number> {
  // Shots worth 0.3, 0.1 and 0.4 by one side at seconds 100, 103 and 106 give a surplus of 0.1 +
  // 0.3 = 0.4. Taken from their sum of 0.8, that leaves 0.4, the best shot alone.
  const surplus: Pair<number> = [0, 0];
  const last: [MatchEvent?, MatchEvent?] = [];
  for (const shot of events.slice(0, eventIndexAfter(events, t))) {
    if (shot.type !== "shot") continue;
    const { team, xg = 0 } = shot;
    const before = last[team];
    // The gap is measured from the side's previous shot, not from the first of the scramble, so a
    // scramble can last longer than five seconds in all.
    const isAgain = before !== undefined && shot.t - before.t < scramble;
    if (isAgain) surplus[team] += Math.min(before.xg ?? 0, xg);
    // The later time is kept together with the best value so far. It goes into a copy, because the
    // event itself belongs to the engine's list.
    last[team] = isAgain ? { ...shot, xg: Math.max(before.xg ?? 0, xg) } : shot;
  }
  return surplus;
}

/** The pundit on the first half, from the view of the side that made more of it. */
export function halfTimeAnalysis(c: Composer, { t }: MatchEvent): string {
  const again = scrambleXg(c, t);
  const stats = statsAtTime(c, t);
  // Each shot adds a little of its own, so that pressure without clear chances counts too: 0.6
  // expected goals with a surplus of 0.1 and six shots come to 0.6 - 0.1 + 0.3 = 0.8.
  const [home, away] = stats.map(({ xg, shots }, team) => xg - again[team]! + 0.05 * shots) as Pair<number>;
  const penalties = penaltyXg(c, t);
  const { HALF, HALF_ANSWER, HALF_EVEN, HALF_FAR, HALF_OPENS, HALF_SCORE } = c.banks.pundit;
  const { HALF_TAKEN, HALF_TAKEN_EVEN } = c.banks.pundit;
  const today = margin(c, 0);
  const lead = tieMargin(c, 0);
  const shots = shotsUntil(c, t);
  const better = betterSide(home, away);
  // where only a penalty makes the difference, the play says something else than the figures
  if (better !== betterSide(home - penalties[0], away - penalties[1])) {
    // Said only while the tie is within two goals either way; beyond that the pundit stays silent.
    return Math.abs(lead) <= 2 ? c.picker.pick(HALF_OPENS) : "";
  }
  if (better === undefined) {
    // Chances may be equal while shots are not. A wide gap in shots rules out both the talk of a
    // taken chance and the talk of an even half.
    const isFar = isFarMore(Math.max(...shots), Math.min(...shots));
    if (today !== 0 && !isFar) {
      const bank = isEvenMatch(c, t) ? [...HALF_TAKEN, ...HALF_TAKEN_EVEN] : HALF_TAKEN;
      // Nobody was better here, so the words go to the side that leads on the day.
      return c.picker.pick(bank, sideValues(c, today > 0 ? 0 : 1));
    }
    if (lead === 0 && isEvenMatch(c, t) && !isFar) return c.picker.pick(HALF_EVEN);
    return Math.abs(lead) <= 2 ? c.picker.pick(HALF_OPENS) : "";
  }
  const others = otherTeam(better);
  // Being alone on the pitch takes both measures: 1.9 against 0.6 with ten shots to five passes,
  // with ten to six it does not. A two-goal lead on the day must come on top before HALF_FAR is
  // used.
  const wasAlone = Math.abs(home - away) >= unevenHalf && shots[better] >= 2 * shots[others];
  if (wasAlone && margin(c, better) >= 2) return c.picker.pick(HALF_FAR, sideValues(c, better));
  // a good chance or two don't make up for the rest of the half
  const wasOnTop = shots[better] >= shots[others] || stats[better].possession >= stats[others].possession;
  // who had less of all the rest needs more than a single chance
  const wasDangerous = wasOnTop || Math.abs(home - away) >= 2 * evenHalf;
  // The lists that apply are pooled for a single draw. A side better by 0.3 with fewer shots and
  // less of the ball is neither on top nor dangerous, which leaves HALF_OPENS alone, and that only
  // in a close tie.
  const bank = [
    ...(wasOnTop ? HALF : []),
    ...(wasOnTop && margin(c, better) <= 0 ? HALF_SCORE : []),
    ...(wasDangerous && tieMargin(c, better) >= 0 ? HALF_ANSWER : []),
    ...(Math.abs(lead) <= 2 ? HALF_OPENS : []),
  ];
  return c.picker.pick(bank, sideValues(c, better));
}

/** The pundit again, when the second half is a few passes old. */
export function secondHalfRemark(c: Composer, { team }: MatchEvent): string {
  return c.picker.maybe(0.6, c.banks.pundit.SECOND_HALF, sideValues(c, team));
}

export function extraTimeLine(c: Composer): string {
  if (!isSecondLeg(c)) return c.picker.pick(c.banks.incidents.extraTime, { sc: scoreText(c) });
  return translateWith(
    "Normal süre bitti: {score}. Toplam skor {aggregate}, eşitlik! Eşleşme uzatmalara gidiyor.",
    "Normal time is up: {score}. {aggregate} on aggregate, all square! The tie goes to extra time.",
    { score: scoreText(c), aggregate: joinScore(...aggregateScore(c)) },
  );
}

export function extraTimeBreakLine(c: Composer): string {
  const [home, away] = aggregateScore(c);
  const score = scoreWithAggregate(c);
  // The aggregate decides what is level, so a second leg can stand at 2-1 here and still be told
  // as all square.
  if (home === away) {
    return translateWith(
      "Uzatmaların ilk yarısı bitti, eşitlik sürüyor: {score}. Takımlar hemen yer değiştiriyor.",
      "Half-time in extra time, still level: {score}. The teams change ends straight away.",
      { score },
    );
  }
  return c.engine.knockout?.final
    ? translateWith(
        "Uzatmaların ilk yarısı bitti: {score}. {leader} kupaya 15 dakika uzakta.",
        "Half-time in extra time: {score}. {leader} are 15 minutes from the cup.",
        { score, leader: teamName(c, home > away ? 0 : 1) },
      )
    : translateWith(
        "Uzatmaların ilk yarısı bitti: {score}. {leader} turu geçmeye 15 dakika uzakta.",
        "Half-time in extra time: {score}. {leader} are 15 minutes from going through.",
        { score, leader: teamName(c, home > away ? 0 : 1) },
      );
}

/** A kick of the shoot-out. */
export function shootoutKickLine(c: Composer, { team, player, other, ok, detail }: MatchEvent): string {
  // The count goes up before the tally is put together, so the tally includes this kick.
  // stakesOfKick reads the same count, and must therefore come after this call.
  if (ok) c.pens[team]++;
  const { incidents } = c.banks;
  // Any detail other than "save" or "post" on a kick that failed is told as a miss.
  const list = ok
    ? incidents.kickGoal
    : detail === "save"
      ? incidents.kickSaved
      : detail === "post"
        ? incidents.kickPost
        : incidents.kickMissed;
  const kick = c.picker.pick(list, {
    who: commentaryPlayerName(c, player),
    gk: commentaryPlayerName(c, other),
  });
  const tally = translateWith("Seri: {home} {pens} {away}.", "Shoot-out: {home} {pens} {away}.", {
    home: teamName(c, 0),
    pens: joinScore(...c.pens),
    away: teamName(c, 1),
  });
  return `${kick} ${tally}`;
}

/** Whether the next kick can end it, one way or the other; empty when the last one has, or nothing hangs on it. */
export function stakesOfKick(c: Composer, { t }: MatchEvent, next: TeamNumber): string {
  const { events, finished } = c.engine;
  const kicks = events.filter(({ type }) => type === "pen");
  if (finished && kicks.at(-1)!.t <= t) return "";
  // The engine may already hold later kicks, so only those up to the moment being told are
  // counted.
  const taken = (team: TeamNumber) => kicks.filter((kick) => kick.t <= t && kick.team === team).length;
  const others = otherTeam(next);
  // Five rounds, or as many as sudden death has reached. With six taken by the others and five by
  // this side, it is six.
  const rounds = Math.max(5, taken(others), taken(next) + 1);
  const tm = teamName(c, next);
  // Scoring wins if the others can't catch up even with all their kicks left. With 4 from 4
  // against 3 from 5 the next goal makes 5, and 5 > 3 + 0.
  if (c.pens[next] + 1 > c.pens[others] + rounds - taken(others)) {
    return c.picker.pick(c.banks.incidents.toWin, { tm });
  }
  // Missing loses if the kicks left after this one can't reach the others. With 3 from 4 against 4
  // from 5: 3 + 5 - 4 - 1 = 3, less than 4.
  const isLost = c.pens[next] + rounds - taken(next) - 1 < c.pens[others];
  return isLost ? c.picker.pick(c.banks.incidents.mustScore, { tm }) : "";
}

export function fullTimeLine(c: Composer): string {
  const { knockout, winner } = c.engine;
  if (knockout && winner !== null) {
    const [opener, result] = knockout.final
      ? [c.picker.pick(c.banks.incidents.cupWon, { tm: teamName(c, winner) }), finalScore(c)]
      : [knockoutOpener(c), knockoutResult(c, winner)];
    return joinSentences(opener, result, lateTwist(c), bestPlayerSentence(c));
  }
  const opener = c.picker.pick(c.banks.incidents.fullTime);
  const closing = closingLine(c);
  // Asked once, with key and names taken from the same answer: verdictOf leaves a derby to chance,
  // so a second call could tell another story.
  const { key, ...values } = verdictOf(c);
  // who has won is said in the closing words too
  const isSaid = closing !== "" && plainVerdicts.has(key);
  // The closing words are drawn before this, since the verdict's lines are filtered against them.
  // A plain draw or win is dropped altogether when there are closing words.
  const verdict = isSaid ? "" : c.picker.pick(withoutEcho(verdictsOf(c, key), closing), values);
  return joinSentences(opener, scoreText(c), verdict, closing, bestPlayerSentence(c));
}

function verdictsOf(c: Composer, key: FullTimeKey): BankLeaf {
  const { FT, FT_POINT } = c.banks.booth;
  if ((key === "drawLate" || key === "drawBack") && !isFirstLeg(c)) return [...FT[key], ...FT_POINT[key]];
  if (key === "comeback" && wasFarBack(c)) return [...FT.comeback, ...FT.farBack];
  if (key === "big" && wasFarBetter(c)) return [...FT.big, ...FT.farBetter];
  return key === "derby" && c.context.townDerby ? [...FT.derby, ...FT.townDerby] : FT[key];
}

/** Expected goals more than the others from which a winner was far better, unless he had fewer shots. */
const farMore = 0.8;

function wasFarBetter({ engine: { score, stats } }: Composer): boolean {
  const [winner, loser] = score[0] > score[1] ? stats : [stats[1], stats[0]];
  // With 2.2 expected goals to 1.3, nine shots each will do, but eight against nine will not.
  return winner.xg - loser.xg >= farMore && !(winner.shots < loser.shots);
}

function wasFarBack(c: Composer): boolean {
  const goals = c.engine.events.filter((e) => e.type === "goal");
  const winner = margin(c, 0) > 0 ? 0 : 1;
  // Looks at the score after the first so many goals. Called with a goal's own index, it gives the
  // score just before that goal.
  const wasBehind = (count: number) => {
    const own = goals.slice(0, count).filter(({ team }) => team === winner).length;
    return own < count - own;
  };
  const isLate = ({ t }: MatchEvent) => matchPeriod(c.engine, t) > 1;
  // Two goals down at any time, or still behind when a goal fell after the break. A side that went
  // 0-1 down and levelled before half-time doesn't qualify.
  return deepestDeficits(goals)[winner] >= farBehind || goals.some((goal, i) => isLate(goal) && wasBehind(i));
}

/** A tie that was won in one match, and only near its end. */
function lateTwist(c: Composer): string {
  if (isSecondLeg(c) || hasExtraTime(c.engine)) return "";
  // The late story can lose out to another verdict, such as a derby or a comeback from two down;
  // then no twist is told.
  const { key, ...values } = verdictOf(c);
  return key === "late" ? c.picker.pick(c.banks.booth.FT.late, values) : "";
}

type FullTimeKey = keyof Composer["banks"]["booth"]["FT"];

const plainVerdicts: ReadonlySet<FullTimeKey> = new Set(["draw0", "draw", "win"]);

/** Goals behind from which it is a story of its own that a side came back. */
const farBehind = 2;

function verdictOf(c: Composer): { key: FullTimeKey; tm: string; n?: number } {
  const goals = c.engine.events.filter((e) => e.type === "goal");
  const last = goals.at(-1);
  const isLate = last !== undefined && minuteAt(c, last.t) >= 85;
  const lead = Math.abs(margin(c, 0));
  const deficits = deepestDeficits(goals);
  const told = (key: FullTimeKey, team: TeamNumber, n?: number) => ({
    key,
    tm: teamName(c, team),
    ...(n && { n }),
  });
  if (!last) return told("draw0", 0);
  if (lead === 0) {
    // When both sides were equally far behind, side 0 is taken as the chaser.
    const chaser = deficits[0] >= deficits[1] ? 0 : 1;
    const n = deficits[chaser];
    // From 0-2 to 2-2 in minute 70 is a comeback, but in minute 88 the late goal is the better
    // story. Three goals made up outweigh even that.
    if (n > farBehind || (n === farBehind && !isLate)) return told("drawBack", chaser, n);
    if (isLate) return told("drawLate", last.team);
    return told(goals.length >= 6 ? "thriller" : "draw", 0);
  }
  const winner = margin(c, 0) > 0 ? 0 : 1;
  const isWonLate = lead === 1 && last.team === winner && isLate;
  if (deficits[winner] >= farBehind) return told("comeback", winner);
  // A lead of one means an odd number of goals, so in practice this starts at seven, such as 4-3.
  // A winner in the last minutes is held back for "late".
  if (lead === 1 && goals.length >= 6 && !isWonLate) return told("thriller", winner);
  if (c.context.derby && chance(c, 0.5)) return told("derby", winner);
  if (lead >= 3) return told("big", winner);
  // Reached only by a lead of one or two, so a side that was a goal down and then won by three is
  // told as "big".
  if (c.trailed[winner]) return told("comeback", winner);
  return told(isWonLate ? "late" : "win", winner);
}

/** The most goals by which each side was behind on the day. */
export function deepestDeficits(goals: readonly MatchEvent[]): Pair<number> {
  // Goals have to come in the order they fell. For sides 0, 1, 1, 1, 0 the lead runs 1, 0, -1, -2,
  // -1, which gives [2, 1].
  const deepest: Pair<number> = [0, 0];
  let lead = 0;
  for (const { team } of goals) {
    lead += team === 0 ? 1 : -1;
    deepest[0] = Math.max(deepest[0], -lead);
    deepest[1] = Math.max(deepest[1], lead);
  }
  return deepest;
}

function knockoutOpener(c: Composer): string {
  // shootoutAt stays at Infinity when there was no shoot-out. This test comes first because a
  // match with penalties may have had extra time as well.
  if (c.shootoutAt < Infinity) return translate("Ve bitti!", "It's all over!");
  return hasExtraTime(c.engine)
    ? translate("Uzatmalar da bitti!", "Extra time is over too!")
    : translate("Hakem son düdüğü çaldı!", "The referee blows the final whistle!");
}

function finalScore(c: Composer): string {
  const score = scoreText(c);
  if (c.shootoutAt === Infinity) return score;
  return translateWith("{score}, seri penaltılar {pens}.", "{score}, {pens} in the shoot-out.", {
    score,
    pens: joinScore(...c.pens),
  });
}

function knockoutResult(c: Composer, winner: TeamNumber): string {
  if (c.context.semi) {
    const score = c.shootoutAt < Infinity ? finalScore(c) : scoreWithAggregate(c);
    return joinSentences(score, c.picker.pick(c.banks.booth.END.toFinal, { tm: teamName(c, winner) }));
  }
  const values = {
    W: teamName(c, winner),
    score: scoreText(c),
    aggregate: joinScore(...aggregateScore(c)),
    pens: joinScore(...c.pens),
  };
  // Penalties are tested before the second leg, so a tie settled by them is told with the day's
  // score and the kicks, without the aggregate.
  if (c.shootoutAt < Infinity) {
    return translateWith(
      "{W} penaltılarla turu geçti! {score}, seri penaltılar {pens}.",
      "{W} go through on penalties! {score}, {pens} in the shoot-out.",
      values,
    );
  }
  return isSecondLeg(c)
    ? translateWith(
        "{score}. Toplam skor {aggregate}: {W} turu geçti!",
        "{score}. {aggregate} on aggregate: {W} go through!",
        values,
      )
    : translateWith("{score}. {W} turu geçti!", "{score}. {W} go through!", values);
}

/** Minute before which a man who has gone off has not played enough of the match to be its best. */
const longEnough = 60;

function bestPlayerSentence(c: Composer): string {
  const best = bestRated(playerMatchRatings(c.engine))!;
  const off = c.engine.appeared.find(({ def }) => def.id === best.id)?.off;
  // If the best man went off before minute 60 the sentence is dropped; the next best is not named
  // in his place.
  if (off !== undefined && minuteAt(c, off) < longEnough) return "";
  return translateWith("Maçın oyuncusu: {who} ({rating}).", "Player of the match: {who} ({rating}).", {
    who: best.name,
    rating: formatNumber(best.rating, 1),
  });
}
