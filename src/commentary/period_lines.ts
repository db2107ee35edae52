import { hasExtraTime, matchPeriod, periodEndMinutes } from "../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { playerMatchRatings } from "../engine/statistics.ts";
import { lowerCase } from "../i18n/labels.ts";
import { currentLanguage } from "../i18n/language.ts";
import { formatNumber, joinScore, percentShare } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import {
  aggregateScore,
  type Composer,
  chance,
  commentaryPlayerName,
  isSecondLeg,
  margin,
  minuteAt,
  scoreText,
  sideValues,
  statsAtTime,
  teamName,
  tieMargin,
} from "./composer_state.ts";
import { fillSlots, joinSentences, sentenceCase } from "./sentences.ts";
import { namedStyle } from "./tactic_lines.ts";

/** The first kick-off of a period. */
export function periodStartLine(c: Composer, { t, team }: MatchEvent): string {
  const { picker, lists } = c;
  const { S } = c.banks;
  const tm = teamName(c, team);
  switch (matchPeriod(c.engine, t)) {
    case 1: {
      const names = { home: teamName(c, 0), away: teamName(c, 1) };
      const opening =
        c.context.derby && chance(c, 0.7)
          ? picker.pick("ko-derby", S.KICKOFF_DERBY, names)
          : picker.pick("ko1", S.KICKOFF1, names);
      return joinSentences(opening, lineUpSentence(c));
    }
    case 2:
      return picker.pick("ko2", S.KICKOFF2, { tm });
    case 3:
      return picker.pick("et1", lists.extraTimeFirst, { tm });
    case 4:
      return picker.pick("et2", lists.extraTimeSecond, { tm });
  }
}

function lineUpSentence(c: Composer): string {
  return fillSlots(
    translate(
      "{home} {homePlan}, {away} {awayPlan} sahada",
      "{home} line up in {homePlan}, {away} in {awayPlan}",
    ),
    {
      home: teamName(c, 0),
      homePlan: describePlan(c, 0),
      away: teamName(c, 1),
      awayPlan: describePlan(c, 1),
    },
  );
}

function describePlan(c: Composer, team: TeamNumber): string {
  const { formation, dshape } = c.tactics[team];
  const style = namedStyle(c.tactics[team]);
  const values = {
    f: formation,
    d: dshape ?? "",
    style: currentLanguage() === "tr" ? lowerCase(style) : style,
  };
  if (dshape && dshape !== formation) {
    return fillSlots(
      style
        ? translate("{f} (savunmada {d}) ve {style} anlayışıyla", "a {f}, {d} without the ball ({style})")
        : translate("{f} (savunmada {d}) dizilişiyle", "a {f}, {d} without the ball"),
      values,
    );
  }
  return fillSlots(
    style
      ? translate("{f} ve {style} anlayışıyla", "a {f} ({style})")
      : translate("{f} dizilişiyle", "a {f}"),
    values,
  );
}

/** Play goes on after a goal; told now and then, unless the next whistle may be the last. */
export function restartLine(c: Composer, { t, team }: MatchEvent): string {
  const inStoppageTime = minuteAt(c, t) >= periodEndMinutes[c.period - 1]!;
  if (t - c.lastGoalAt >= 150 || inStoppageTime || !chance(c, 0.4)) return "";
  const lead = margin(c, team);
  // In a second leg the score of the day may say the opposite of the tie.
  if (Math.sign(lead) !== Math.sign(tieMargin(c, team))) return "";
  const key = lead < 0 ? "behind" : lead > 0 ? "calm" : "level";
  return c.picker.pick(`rs-${key}`, c.banks.G.RESTART[key], { tm: teamName(c, team), sc: scoreText(c) });
}

export function halfTimeLine(c: Composer, { t }: MatchEvent): string {
  const [home, away] = statsAtTime(c, t);
  const lead = margin(c, 0);
  const key = lead !== 0 ? "lead" : c.score[0] === 0 ? "level0" : "level";
  const verdict = c.picker.pick(`ht-${key}`, c.banks.B.HT[key], { tm: teamName(c, lead > 0 ? 0 : 1) });
  return fillSlots(
    translate(
      "İlk yarı sona erdi: {score}. {verdict} Topa sahip olma %{homeBall}-%{awayBall}, şut {homeShots}-{awayShots}.",
      "Half-time: {score}. {verdict} Possession {homeBall}%-{awayBall}%, shots {homeShots}-{awayShots}.",
    ),
    {
      score: scoreText(c),
      verdict: sentenceCase(verdict),
      homeBall: percentShare(home.possession, away.possession),
      awayBall: percentShare(away.possession, home.possession),
      homeShots: home.shots,
      awayShots: away.shots,
    },
  );
}

/** The pundit on the first half, from the view of the side that made more of it. */
export function halfTimeAnalysis(c: Composer, { t }: MatchEvent): string {
  const [home, away] = statsAtTime(c, t).map(({ xg, shots }) => xg + 0.05 * shots) as [number, number];
  return c.picker.pick("y-half", c.banks.A.HALF, sideValues(c, home >= away ? 0 : 1));
}

/** The pundit again, when the second half is a few passes old. */
export function secondHalfRemark(c: Composer, { team }: MatchEvent): string {
  return c.picker.maybe(0.6, "y-2nd", c.banks.A.SECOND_HALF, sideValues(c, team));
}

export function extraTimeLine(c: Composer): string {
  if (!isSecondLeg(c)) return c.picker.pick("et", c.lists.extraTime, { sc: scoreText(c) });
  return fillSlots(
    translate(
      "Normal süre bitti: {score}. Toplam skor {aggregate}, eşitlik! Eşleşme uzatmalara gidiyor.",
      "Normal time is up: {score}. {aggregate} on aggregate, all square! The tie goes to extra time.",
    ),
    { score: scoreText(c), aggregate: joinScore(...aggregateScore(c)) },
  );
}

export function extraTimeBreakLine(c: Composer): string {
  const [home, away] = aggregateScore(c);
  const score = isSecondLeg(c)
    ? fillSlots(translate("{score}, toplamda {aggregate}", "{score}, {aggregate} on aggregate"), {
        score: scoreText(c),
        aggregate: joinScore(home, away),
      })
    : scoreText(c);
  if (home === away) {
    return fillSlots(
      translate(
        "Uzatmaların ilk yarısı bitti, eşitlik sürüyor: {score}. Takımlar hemen yer değiştiriyor.",
        "Half-time in extra time, still level: {score}. The teams change ends straight away.",
      ),
      { score },
    );
  }
  return fillSlots(
    c.engine.knockout?.final
      ? translate(
          "Uzatmaların ilk yarısı bitti: {score}. {leader} kupaya 15 dakika uzakta.",
          "Half-time in extra time: {score}. {leader} are 15 minutes from the cup.",
        )
      : translate(
          "Uzatmaların ilk yarısı bitti: {score}. {leader} turu geçmeye 15 dakika uzakta.",
          "Half-time in extra time: {score}. {leader} are 15 minutes from going through.",
        ),
    { score, leader: teamName(c, home > away ? 0 : 1) },
  );
}

/** A kick of the shoot-out. */
export function shootoutKickLine(c: Composer, { team, player, other, ok, detail }: MatchEvent): string {
  if (ok) c.pens[team]++;
  const { lists } = c;
  const [key, list] = ok
    ? ["so-goal", lists.kickGoal]
    : detail === "save"
      ? ["so-save", lists.kickSaved]
      : detail === "post"
        ? ["so-post", lists.kickPost]
        : ["so-miss", lists.kickMissed];
  const kick = c.picker.pick(key as string, list as readonly string[], {
    who: commentaryPlayerName(c, player),
    gk: commentaryPlayerName(c, other),
  });
  const tally = fillSlots(translate("Seri: {home} {pens} {away}.", "Shoot-out: {home} {pens} {away}."), {
    home: teamName(c, 0),
    pens: joinScore(...c.pens),
    away: teamName(c, 1),
  });
  return `${kick} ${tally}`;
}

export function fullTimeLine(c: Composer): string {
  const { knockout, winner } = c.engine;
  if (knockout && winner !== null) {
    return `${knockoutOpener(c)} ${knockoutResult(c, winner, knockout.final)} ${bestPlayerSentence(c)}`;
  }
  const leader = c.score[0] > c.score[1] ? 0 : 1;
  const { key, team } = verdictKey(c, leader);
  const verdict = c.picker.pick(`ft-${key}`, c.banks.B.FT[key], { tm: teamName(c, team) });
  const opener = c.picker.pick("ft-open", c.lists.fullTime);
  const isFirstLeg = c.context.euro === "first" || c.context.conti === "first";
  const ahead = isFirstLeg
    ? ` ${translate("Turu rövanş belirleyecek.", "The second leg will decide it.")}`
    : "";
  return `${opener} ${scoreText(c)}. ${sentenceCase(verdict)}${ahead} ${bestPlayerSentence(c)}`;
}

type FullTimeKey = "draw0" | "draw" | "drawLate" | "thriller" | "win" | "big" | "comeback" | "late" | "derby";

function verdictKey(c: Composer, leader: TeamNumber): { key: FullTimeKey; team: TeamNumber } {
  const goals = c.engine.events.filter((e) => e.type === "goal");
  const isLate = (goal: MatchEvent | undefined) => goal !== undefined && minuteAt(c, goal.t) >= 85;
  const lead = Math.abs(margin(c, 0));
  if (lead === 0) {
    const last = goals.at(-1);
    if (!last) return { key: "draw0", team: leader };
    if (isLate(last)) return { key: "drawLate", team: last.team };
    return { key: goals.length >= 6 ? "thriller" : "draw", team: leader };
  }
  if (lead === 1 && goals.length >= 6) return { key: "thriller", team: leader };
  if (c.context.derby && chance(c, 0.5)) return { key: "derby", team: leader };
  if (c.trailed[leader]) return { key: "comeback", team: leader };
  const wonLate = lead === 1 && isLate(goals.filter(({ team }) => team === leader).at(-1));
  return { key: wonLate ? "late" : lead >= 3 ? "big" : "win", team: leader };
}

function knockoutOpener(c: Composer): string {
  if (c.shootoutAt < Infinity) return translate("Ve bitti!", "It's all over!");
  return hasExtraTime(c.engine)
    ? translate("Uzatmalar da bitti!", "Extra time is over too!")
    : translate("Hakem son düdüğü çaldı!", "The referee blows the final whistle!");
}

function knockoutResult(c: Composer, winner: TeamNumber, final: boolean): string {
  const verb = final ? translate("kupayı kazandı", "win the cup") : translate("turu geçti", "go through");
  const values = {
    W: teamName(c, winner),
    verb,
    score: scoreText(c),
    aggregate: joinScore(...aggregateScore(c)),
    pens: joinScore(...c.pens),
  };
  if (c.shootoutAt < Infinity) {
    return fillSlots(
      translate(
        "{W} penaltılarla {verb}! {score}, seri penaltılar {pens}.",
        "{W} {verb} on penalties! {score}, {pens} in the shoot-out.",
      ),
      values,
    );
  }
  return fillSlots(
    isSecondLeg(c)
      ? translate(
          "{score}. Toplam skor {aggregate}: {W} {verb}!",
          "{score}. {aggregate} on aggregate: {W} {verb}!",
        )
      : translate("{score}. {W} {verb}!", "{score}. {W} {verb}!"),
    values,
  );
}

function bestPlayerSentence(c: Composer): string {
  const rows = playerMatchRatings(c.engine);
  const best = rows.reduce((leader, row) => (row.rating > leader.rating ? row : leader), rows[0]!);
  return fillSlots(translate("Maçın oyuncusu: {who} ({rating}).", "Player of the match: {who} ({rating})."), {
    who: best.name,
    rating: formatNumber(best.rating, 1),
  });
}
