import { crossesFromPlay } from "../engine/advice.ts";
import { eventIndexAfter } from "../engine/match_clock.ts";
import type { MatchEvent, Pair, TeamMatchStats, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import { menShortAt } from "../engine/queries.ts";
import { bestRated, playerMatchRatings } from "../engine/statistics.ts";
import { midSentence } from "../i18n/labels.ts";
import { percentShare } from "../i18n/numbers.ts";
import { roleDepth } from "../model/positions.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  countEvents,
  isLastHalf,
  isOnPitch,
  isPending,
  margin,
  minuteAt,
  minutesLeft,
  shotsBetween,
  sideValues,
  statsAtTime,
  type TopicSubject,
  teamName,
  tieMargin,
} from "./composer_state.ts";
import { isRunIn } from "./occasion_lines.ts";
import { isSentForward, namedStyle } from "./tactic_lines.ts";
import type { TemplateValues } from "./templates.ts";

/** Something the pundit could talk about now. */
export interface PunditTopic {
  topic: TopicSubject;
  /** names what he says of it */
  key: string;
  /** he says what he looks at, and nobody can agree or disagree with that */
  isWatching?: true;
  bank: BankLeaf;
  v: TemplateValues;
}

export function punditTopics(c: Composer, t: number): PunditTopic[] {
  const isOver = isNearlyOver(c, t);
  return [
    // at the end nobody asks how the whole match was played
    ...(isOver ? [] : statisticTopics(c, t)),
    ...playerTopics(c, t),
    ...cardTopics(c, t),
    ...(isOver ? [] : tacticTopics(c, t)),
    ...stateTopics(c, t),
  ];
}

/** Seconds after which something has stopped. */
const lately = 900;

const hasJust = (c: Composer, t: number, test: (event: MatchEvent) => boolean): boolean =>
  countEvents(c, t, (e) => e.t > t - lately && test(e)) > 0;

/** The same count a few minutes later is no news. */
const hasLatelyTold = (c: Composer, t: number, key: string): boolean =>
  t - (c.topicLastUsed.get(key) ?? -lately) < lately;

/** Too late for plans and advice to come to anything; with two goals between the sides that is sooner. */
function isNearlyOver(c: Composer, t: number): boolean {
  return isLastHalf(c, t) && minutesLeft(c, t) <= (Math.abs(tieMargin(c, 0)) > 1 ? 10 : 5);
}

/** Of two counts of shots or crosses: more than a few could change. */
export const isFarMore = (most: number, least: number): boolean => most - least >= Math.max(3, least / 3);

/** Expected goals of a shot from which a side has made a chance. */
const realChance = 0.15;

function statisticTopics(c: Composer, t: number): PunditTopic[] {
  const minute = minuteAt(c, t);
  const stats = statsAtTime(c, t);
  const topics: PunditTopic[] = [];

  /** The side ahead in a figure, with both values; home when they are equal. */
  const leader = (figure: (side: TeamMatchStats, team: TeamNumber) => number) => {
    const [home, away] = [figure(stats[0], 0), figure(stats[1], 1)];
    const team: TeamNumber = home >= away ? 0 : 1;
    return { team, most: Math.max(home, away), least: Math.min(home, away), sides: sideValues(c, team) };
  };
  // to the second, while the statistics are up to ten old
  const logged = (type: MatchEvent["type"]) => (_: TeamMatchStats, team: TeamNumber) =>
    countEvents(c, t, (e) => e.type === type && e.team === team);
  const hasJustHad = (type: MatchEvent["type"], team: TeamNumber) =>
    hasJust(c, t, (e) => e.type === type && e.team === team);
  // a side that is a man short has an excuse
  const withDry = (bank: BankLeaf, dry: BankLeaf, team: TeamNumber) =>
    c.score[team] === 0 && menShortAt(c.engine, team, t) <= 0 ? [...bank, ...dry] : bank;

  const ball = leader((side) => side.possession);
  const pct = percentShare(ball.most, ball.least);
  if (minute > 12 && pct >= 55 && !isPressed(c, t, ball.team) && !hasLatelyTold(c, t, "POSS")) {
    const { POSS, POSS_ALONE, POSS_CONTROL, POSS_PLAN, DRY } = c.banks.pundit;
    const lead = tieMargin(c, ball.team);
    const areOutshot = isFarMore(stats[otherTeam(ball.team)].shots, stats[ball.team].shots);
    const told = [
      ...POSS,
      ...(pct >= 64 ? POSS_ALONE : []),
      // whoever still needs a goal late on doesn't have it as he likes, nor does he who could lose a narrow lead
      ...(lead >= 0 && minute < 60 + 15 * lead && !areOutshot ? POSS_CONTROL : []),
      ...(lead <= 0 && c.tactics[otherTeam(ball.team)].mentality < 0.5 ? POSS_PLAN : []),
    ];
    const hasChance = ({ type, team, detail, xg = 0 }: MatchEvent) =>
      team === ball.team &&
      ((type === "shot" && xg > realChance) || (type === "miss" && detail === "woodwork"));
    const bank = countEvents(c, t, hasChance) > 0 ? told : withDry(told, DRY.poss, ball.team);
    topics.push({ topic: "poss", key: "POSS", bank, v: { ...ball.sides, pct } });
  }

  const shots = leader((side) => side.shots);
  const shotCounts = { ...shots.sides, n: shots.most, m: shots.least };
  const shotsSince = (from: number, team = shots.team) =>
    countEvents(c, t, (e) => e.type === "shot" && e.team === team && e.t > from);
  // nobody sees a side pushing that has long stopped, or is being pushed back
  const hasStopped =
    (shotsSince(t - 900) === 0 && shotsSince(0) > 0) ||
    shotsSince(t - 600) < shotsSince(t - 600, otherTeam(shots.team));
  if (shots.most >= 4 && shots.most > shots.least && !hasStopped && !hasLatelyTold(c, t, "SHOTS")) {
    const { DRY, SHOTS, SHOTS_CLEAR, SHOTS_CLOSE, SHOTS_NONE } = c.banks.pundit;
    const isGoalless = c.score[0] + c.score[1] === 0;
    const dry = isGoalless ? [...DRY.shots, ...DRY.shotsAll] : DRY.shots;
    // "hardly anything in it" is not for a match that is decided, nor for one in which he expects a goal
    const isTight = Math.abs(tieMargin(c, 0)) <= 1 && !(c.prediction && isPending(c.prediction, t));
    const close = shots.most - shots.least > 1 ? SHOTS : isTight ? SHOTS_CLOSE : [];
    const told = isFarMore(shots.most, shots.least) ? SHOTS_CLEAR : close;
    const bank = shots.least === 0 ? SHOTS_NONE : withDry(told, dry, shots.team);
    topics.push({ topic: "shots", key: "SHOTS", bank, v: shotCounts });
  }
  const { onTarget } = stats[shots.team];
  const good = onTarget >= 0.5 * shots.most;
  // every third shot is usual; nobody finds fault with those of a side that has scored twice
  const poor =
    onTarget <= 0.2 * shots.most &&
    c.score[shots.team] < 2 &&
    3 * unluckyShots(c, t, shots.team) < shots.most;
  if (shots.most >= 5 && (good || poor)) {
    const { ON_TARGET, ON_TARGET_GOOD, ON_TARGET_SAVED } = c.banks.pundit;
    const isSaved = stats[otherTeam(shots.team)].saves > 1;
    const bank = good ? [...ON_TARGET_GOOD, ...(isSaved ? ON_TARGET_SAVED : [])] : ON_TARGET;
    topics.push({ topic: "target", key: "ON_TARGET", bank, v: { ...shotCounts, m: onTarget } });
  }

  const penalties = penaltyXg(c, t);
  const xg = leader((side, team) => side.xg - penalties[team]);
  // the sheet and the assistant count penalties: what they say must not be the opposite
  const isAgreed = stats[xg.team].xg - stats[otherTeam(xg.team)].xg >= 0.3;
  const chancesOf = (team: TeamNumber) => countEvents(c, t, (e) => isChanceFromPlay(e) && e.team === team);
  // one shot doesn't make "the chances", nor do a few good ones against all the others
  const hadChances = chancesOf(xg.team) > Math.max(1, chancesOf(otherTeam(xg.team)));
  const isOutshot = stats[xg.team].shots < 0.7 * stats[otherTeam(xg.team)].shots;
  const isBetter = xg.most - xg.least > 0.6 && isAgreed && hadChances && !isOutshot;
  if (isBetter && !isFeared(c, t, otherTeam(xg.team))) {
    // in a second leg the leader of the day can still be behind
    const ahead = margin(c, xg.team) > 0 && tieMargin(c, xg.team) > 0;
    const wasteful = margin(c, xg.team) <= 0 && xg.most - c.score[xg.team] >= 1;
    const { XG, XG_DRY, XG_FAIR, XG_FAR, XG_FAR_AHEAD, XG_MORE, XG_UNDER } = c.banks.pundit;
    const far = margin(c, xg.team) > 0 ? [...XG_FAR, ...XG_FAR_AHEAD] : XG_FAR;
    const scored = countEvents(c, t, (e) => e.type === "goal" && e.team === xg.team && e.t > t - 900);
    const isWasting = scored === 0 && shotsSince(t - 900, xg.team) > 0;
    const wasted = [...(isWasting ? XG_UNDER : []), ...(c.score[xg.team] === 0 ? XG_DRY : XG_MORE)];
    const bank = [
      ...XG,
      ...(shootsFromAfar(c, otherTeam(xg.team), t) && !shootsFromAfar(c, xg.team, t) ? far : []),
      ...(ahead ? XG_FAIR : wasteful ? wasted : []),
    ];
    topics.push({ topic: "xg", key: "XG", bank, v: xg.sides });
  }

  const accuracy = leader((side) => side.passesOk / (side.passes || 1));
  const passed = stats[0].passes > 40 && stats[1].passes > 40;
  const passLead = tieMargin(c, accuracy.team);
  // two goals behind it is no quality, and who is ahead is in no hurry
  if (minute > 20 && passed && accuracy.most - accuracy.least > 0.1 && passLead > -2) {
    const { PASS_ACC, PASS_KEEP } = c.banks.pundit;
    const rates = { pct: Math.round(100 * accuracy.most), m: Math.round(100 * accuracy.least) };
    topics.push({
      topic: "pass",
      key: "PASS_ACC",
      bank: ball.team === accuracy.team && passLead >= 0 ? [...PASS_ACC, ...PASS_KEEP] : PASS_ACC,
      v: { ...accuracy.sides, ...rates },
    });
  }

  const crosses = leader((side) => side.crosses);
  // whoever takes many corners doesn't use the wings for it
  const isFromWings = 2 * crossesFromPlay(c.engine, crosses.team, -1, t) > crosses.most;
  const keepsCrossing = crossesFromPlay(c.engine, crosses.team, t - lately, t) > 2;
  // a side that is far ahead needs no advice
  if (
    crosses.most >= 8 &&
    isFarMore(crosses.most, crosses.least) &&
    isFromWings &&
    keepsCrossing &&
    tieMargin(c, crosses.team) <= 1
  ) {
    const bank = withDry(c.banks.pundit.CROSSES, c.banks.pundit.DRY.cross, crosses.team);
    topics.push({ topic: "cross", key: "CROSSES", bank, v: { ...crosses.sides, n: crosses.most } });
  }

  const corners = leader(logged("corner"));
  // a set piece could settle it
  const isOpen = Math.abs(tieMargin(c, 0)) <= 1 && hasJustHad("corner", corners.team);
  if (isOpen && corners.most >= 4 && corners.most > corners.least) {
    const { CORNERS, DRY } = c.banks.pundit;
    const told = isFarMore(corners.most, corners.least) ? CORNERS : [];
    const bank = withDry(told, DRY.corner, corners.team);
    const v = { tm: corners.sides.tm, n: corners.most, m: corners.least };
    topics.push({ topic: "corner", key: "CORNERS", bank, v });
  }

  const bySide = (test: (event: MatchEvent) => boolean) =>
    ([0, 1] as const).map((side) => countEvents(c, t, (e) => e.team === side && test(e)));
  const won = bySide(({ type, ok }) => type === "tackle" && ok === true);
  const cutOut = bySide(({ type }) => type === "interception");
  const winner: TeamNumber = won[0]! >= won[1]! ? 0 : 1;
  // as the table of the players counts them
  const all = (side: TeamNumber) => won[side]! + cutOut[side]!;
  const isAhead = won[winner]! > won[otherTeam(winner)]! && all(winner) > all(otherTeam(winner));
  if (won[winner]! >= 10 && isAhead) {
    const { DEFENCE, DEFENCE_CLEAR, DEFENCE_PRESS, DEFENCE_TIGHT } = c.banks.pundit;
    // a shot in ten minutes
    const isShutOut =
      c.score[otherTeam(winner)] === 0 && stats[otherTeam(winner)].shots <= Math.min(6, minute / 10);
    // a side that has to come forward is not known for its defending
    const isTight =
      minute >= 15 && isShutOut && tieMargin(c, winner) >= 0 && !isFeared(c, t, otherTeam(winner));
    const more = all(winner) - all(otherTeam(winner));
    // of some hundred, nobody sees a few more
    const isClear = won[winner]! - won[otherTeam(winner)]! >= 4 && more >= 10;
    // a hundred balls say nothing without those of the others
    const v = { ...sideValues(c, winner), n: isClear ? more : "" };
    const bank = [
      ...DEFENCE,
      ...(isClear ? DEFENCE_CLEAR : []),
      ...(c.tactics[winner].pressing >= 0.5 ? DEFENCE_PRESS : []),
      ...(isTight ? DEFENCE_TIGHT : []),
    ];
    topics.push({ topic: "tactic", key: "DEFENCE", bank, v });
  }

  const offsides = leader(logged("offside"));
  if (offsides.most >= 3 && hasJustHad("offside", offsides.team)) {
    const v = { ...offsides.sides, n: offsides.most };
    topics.push({ topic: "tactic", key: "OFFSIDES", bank: c.banks.pundit.OFFSIDES, v });
  }
  return topics;
}

/** Whether he has said that the side will score. */
const isFeared = ({ prediction }: Composer, t: number, team: TeamNumber): boolean =>
  prediction?.team === team && isPending(prediction, t);

/** Seconds by which it is judged which side attacks. */
const lastMinutes = 300;

/** Whether the others have the upper hand at the moment, whatever the whole match's sums say. */
function isPressed(c: Composer, t: number, team: TeamNumber): boolean {
  const others = otherTeam(team);
  const attacks = (side: TeamNumber) =>
    countEvents(
      c,
      t,
      (e) => e.team === side && e.t > t - lastMinutes && (e.type === "shot" || e.type === "corner"),
    );
  return isFeared(c, t, others) || attacks(others) > attacks(team);
}

/** Of each side: a penalty is no chance that it has made. */
export function penaltyXg({ engine: { events } }: Composer, t: number): Pair<number> {
  const sums: Pair<number> = [0, 0];
  for (const { type, team, detail, xg = 0 } of events.slice(0, eventIndexAfter(events, t))) {
    if (type === "shot" && detail === "penalty") sums[team] += xg;
  }
  return sums;
}

const isChanceFromPlay = ({ type, detail, xg = 0 }: MatchEvent): boolean =>
  type === "shot" && detail !== "penalty" && xg > realChance;

/** Blocked, or against the woodwork: not on target, but no bad shots either. */
const unluckyShots = (c: Composer, t: number, team: TeamNumber): number =>
  countEvents(
    c,
    t,
    (e) => e.team === team && (e.type === "block" || (e.type === "miss" && e.detail === "woodwork")),
  );

function shootsFromAfar(c: Composer, team: TeamNumber, t: number): boolean {
  const shots = (test: (shot: MatchEvent) => boolean) =>
    countEvents(c, t, (e) => e.type === "shot" && e.team === team && test(e));
  const fromAfar = shots(({ detail }) => detail === "long");
  return fromAfar >= 3 && fromAfar > shots(({ detail }) => detail !== "long");
}

interface PlayerCounts {
  id: number;
  pass: number;
  passOk: number;
  shots: number;
  /** shots he set up */
  key: number;
  /** of these, from a corner or a free kick */
  placed: number;
  /** tackles won and passes cut out */
  won: number;
  fouls: number;
  fouled: number;
  saves: number;
}

/** In the order in which the events first name the players. */
function countPlayerEvents(c: Composer, t: number): PlayerCounts[] {
  const players = new Map<number, PlayerCounts>();
  const of = (id: number): PlayerCounts => {
    let counts = players.get(id);
    if (!counts) {
      counts = { id, pass: 0, passOk: 0, shots: 0, key: 0, placed: 0, won: 0, fouls: 0, fouled: 0, saves: 0 };
      players.set(id, counts);
    }
    return counts;
  };
  const { events } = c.engine;
  const end = eventIndexAfter(events, t);
  for (let i = 0; i < end; i++) countEvent(events[i]!, of);
  return [...players.values()];
}

function countEvent(
  { type, player, other, assist, ok, ctx }: MatchEvent,
  of: (id: number) => PlayerCounts,
): void {
  if (player === undefined) return;
  const counts = of(player);
  switch (type) {
    case "pass":
    case "cross":
      counts.pass++;
      if (ok) counts.passOk++;
      break;
    case "shot":
      counts.shots++;
      if (assist !== undefined) of(assist).key++;
      if (assist !== undefined && (ctx === "corner" || ctx === "setpiece")) of(assist).placed++;
      break;
    case "tackle":
      if (ok) counts.won++;
      break;
    case "interception":
      counts.won++;
      break;
    case "foul":
      counts.fouls++;
      if (other !== undefined) of(other).fouled++;
      break;
    case "save":
      counts.saves++;
      break;
  }
}

/** Goals after which nobody praises a keeper, however much he has saved, nor a man whose side is as many behind. */
export const badDay = 3;

/** Only men who are still on the pitch are talked about. */
function playerTopics(c: Composer, t: number): PunditTopic[] {
  const minute = minuteAt(c, t);
  const topics: PunditTopic[] = [];
  const everybody = countPlayerEvents(c, t);
  const players = everybody.filter(({ id }) => isOnPitch(c, id, t));
  const most = (figure: (player: PlayerCounts) => number, least: number) => {
    let best: PlayerCounts | undefined;
    for (const player of players) {
      if (figure(player) >= least && (!best || figure(player) > figure(best))) best = player;
    }
    return best;
  };
  const teamOf = (id: number) => c.engine.appeared.find(({ def }) => def.id === id)?.team ?? 0;
  const isBeaten = ({ id }: PlayerCounts) => tieMargin(c, teamOf(id)) <= -badDay;
  const { pundit } = c.banks;
  // for what is advice
  const hasTime = !isNearlyOver(c, t);
  const add = (
    topic: TopicSubject,
    key: "PASSER" | "CREATOR" | "SHOOTER" | "TACKLER" | "FOULED" | "FOULER" | "BUSY_GK",
    player: PlayerCounts | undefined,
    values: (player: PlayerCounts) => TemplateValues,
    more: BankLeaf = [],
  ) => {
    if (!player || hasLatelyTold(c, t, key)) return;
    const v = { who: commentaryPlayerName(c, player.id), ...values(player) };
    topics.push({ topic, key, bank: [...pundit[key], ...more], v });
  };

  if (minute >= 25) {
    // nobody is the best of the day after a better one has gone off
    const star = bestRated(playerMatchRatings(c.engine, t));
    // at the end the result counts as well, and the commentator names him soon
    // nor after a few minutes
    const isThere = star && isOnPitch(c, star.id, t) && isOnPitch(c, star.id, t - lately);
    if (hasTime && isThere && star.rating >= 7.4 && !hasBlundered(c, star.id, t)) {
      const isSought = players.some(({ id, pass }) => id === star.id && pass >= 30);
      topics.push({
        topic: "star",
        key: "STAR",
        bank: isSought ? [...pundit.STAR, ...pundit.STAR_SOUGHT] : pundit.STAR,
        v: { who: commentaryPlayerName(c, star.id) },
      });
    }
  }
  const isAccurate = ({ pass, passOk }: PlayerCounts) => pass >= 30 && passOk / pass >= 0.86;
  const passer = most((player) => (isAccurate(player) && !isBeaten(player) ? player.passOk : 0), 26);
  const role = c.engine.appeared.find(({ def }) => def.id === passer?.id)?.role;
  const runsGame =
    role && roleDepth[role] > roleDepth.DC && everybody.every(({ pass }) => pass <= (passer?.pass ?? 0));
  const passes = ({ pass, passOk }: PlayerCounts) => ({ n: pass, m: passOk });
  add("player", "PASSER", hasTime ? passer : undefined, passes, runsGame ? pundit.PASSER_MOST : []);
  // whoever takes the corners need not see the game well
  const creator = most(({ key, placed }) => (2 * placed < key ? key : 0), 3);
  add("player", "CREATOR", hasTime ? creator : undefined, ({ key }) => ({ n: key }));
  const hasJustShot = (id: number) => hasJust(c, t, (e) => e.type === "shot" && e.player === id);
  add(
    "player",
    "SHOOTER",
    most(({ id, shots }) => (hasJustShot(id) ? shots : 0), 4),
    ({ shots }) => ({ n: shots }),
  );
  const winner = most((player) => (isBeaten(player) ? 0 : player.won), 6);
  const isUnseen = winner && !c.goalsOf.has(winner.id);
  add(
    "player",
    "TACKLER",
    hasTime ? winner : undefined,
    ({ won }) => ({ n: won }),
    isUnseen ? pundit.TACKLER_UNSEEN : [],
  );
  // it is often the same two who meet
  const canTellFouls = hasTime && !["FOULED", "FOULER"].some((key) => hasLatelyTold(c, t, key));
  const fouled = most(
    (player) => (hasJust(c, t, (e) => e.type === "foul" && e.other === player.id) ? player.fouled : 0),
    3,
  );
  add("player", "FOULED", canTellFouls ? fouled : undefined, (player) => ({ n: player.fouled }));

  const booked = new Set(bookings(c, t).map(({ player }) => player));
  const fouler = most(
    ({ id, fouls }) =>
      booked.has(id) || !hasJust(c, t, (e) => e.type === "foul" && e.player === id) ? 0 : fouls,
    3,
  );
  add("cards", "FOULER", canTellFouls ? fouler : undefined, ({ fouls }) => ({ n: fouls }));
  const keeper = most(({ saves }) => saves, 4);
  const hasHeldOut = keeper && c.score[otherTeam(teamOf(keeper.id))] < badDay;
  const isBusy = hasHeldOut && hasJust(c, t, (e) => e.type === "save" && e.player === keeper.id);
  add("gk", "BUSY_GK", isBusy ? keeper : undefined, ({ saves }) => ({ n: saves }));

  if (minute >= 55) {
    const quiet = c.engine.appeared.find(({ def, role, on }) => {
      if (role !== "ST" || on !== 0 || !isOnPitch(c, def.id, t)) return false;
      const counts = players.find(({ id }) => id === def.id);
      return !counts || (counts.shots === 0 && counts.pass <= 10);
    });
    if (quiet) {
      const v = { who: commentaryPlayerName(c, quiet.def.id), opp: teamName(c, otherTeam(quiet.team)) };
      topics.push({ topic: "player", key: "QUIET", bank: pundit.QUIET, v });
    }
  }
  return topics;
}

/** An own goal, or a penalty missed and not made up for. */
const hasBlundered = (c: Composer, id: number, t: number): boolean =>
  countEvents(c, t, (e) => e.type === "goal" && e.detail === "own" && e.other === id) > 0 ||
  (!c.goalsOf.has(id) &&
    countEvents(c, t, (e) => e.type === "shot" && e.detail === "penalty" && e.player === id) > 0);

function bookings(c: Composer, t: number): MatchEvent[] {
  const { events } = c.engine;
  return events.slice(0, eventIndexAfter(events, t)).filter(({ type }) => type === "yellow");
}

/** From so many on a referee shows them freely; before this minute a card is an early one. */
const manyCards = 3;
const earlyCard = 25;

function cardTopics(c: Composer, t: number): PunditTopic[] {
  const yellows = bookings(c, t);
  const last = yellows.at(-1);
  if (!last) return [];
  // his card is for the time that is left
  const hasTime = !isNearlyOver(c, t);
  const isWarned = hasTime && last.player !== undefined && isOnPitch(c, last.player, t);
  if (!isWarned && yellows.length < manyCards) return [];
  const hasTold = hasLatelyTold(c, t, "CARDS");
  // he comes back to it for a new one
  if (hasTold && last.t < c.topicLastUsed.get("CARDS")!) return [];
  const isFresh = t - last.t < lately;
  const v = {
    who: isWarned ? commentaryPlayerName(c, last.player) : "",
    tm: teamName(c, last.team),
    // nobody counts to two, nor what he saw long ago, nor again and again
    n: yellows.length >= manyCards && isFresh && !hasTold ? yellows.length : "",
  };
  const { CARDS, CARDS_DUEL, CARDS_EARLY, CARDS_FIRST, CARDS_FLANK, CARDS_FULL, CARDS_MANY } = c.banks.pundit;
  const role = c.engine.appeared.find(({ def }) => def.id === last.player)?.role;
  const isOpen = Math.abs(tieMargin(c, 0)) <= 2;
  const bookedMen = (side: TeamNumber) =>
    yellows.filter(({ team, player }) => team === side && player !== undefined && isOnPitch(c, player, t))
      .length;
  const isAtRisk =
    hasTime &&
    isOpen &&
    countEvents(c, t, (e) => e.type === "red") === 0 &&
    bookedMen(last.team) >= Math.max(2, bookedMen(otherTeam(last.team)));
  const isAlone = yellows.length < manyCards;
  const early = [...CARDS_EARLY, ...(isAlone ? [] : CARDS_MANY)];
  const bank = [
    ...CARDS,
    // nobody runs at a centre-forward, nor all day when most of it is over, nor at one of many
    ...(isWarned && isAlone && role && /^[DM]/.test(role) && minuteAt(c, t) < 60 ? CARDS_DUEL : []),
    ...(isWarned && role && /[LR]$/.test(role) ? CARDS_FLANK : []),
    ...(isFresh && minuteAt(c, t) < 60 ? early : []),
    ...(isFresh && minuteAt(c, last.t) < earlyCard ? CARDS_FIRST : []),
    ...(isAtRisk ? CARDS_FULL : []),
  ];
  return [{ topic: "cards", key: "CARDS", bank, v }];
}

const isFullSide = (c: Composer, team: TeamNumber, t: number): boolean =>
  countEvents(c, t, (e) => e.type === "red" && e.team === team) === 0;

/** Told to attack, from this mentality on. */
const attacking = 0.6;

function tacticTopics(c: Composer, t: number): PunditTopic[] {
  const team = chance(c, 0.5) ? 0 : 1;
  const tactics = c.tactics[team];
  const others = c.tactics[otherTeam(team)];
  const style = namedStyle(tactics);
  const { TACTIC, TACTIC_BACKS, TACTIC_DIFFER, TACTIC_EARLY } = c.banks.pundit;
  const { TACTIC_PLAN, TACTIC_PRESS, TACTIC_SHAPE } = c.banks.pundit;
  const differs = tactics.formation !== others.formation && style !== namedStyle(others);
  // it takes time to see which one works, and then it has been seen
  const isOpen = minuteAt(c, t) < 60 && Math.abs(tieMargin(c, 0)) < 2;
  const bank = [
    ...TACTIC,
    ...(tactics.formation.startsWith("4") && tactics.mentality >= attacking ? TACTIC_BACKS : []),
    ...(differs && isOpen ? TACTIC_DIFFER : []),
    // where both play it, it is no question for one of them
    ...(minuteAt(c, t) < 60 && tactics.formation !== others.formation ? TACTIC_EARLY : []),
    // the line-ups have told what both do
    ...(style && style !== namedStyle(others) ? TACTIC_PLAN : []),
    ...(tactics.pressing >= 0.5 ? TACTIC_PRESS : []),
    ...(isFullSide(c, team, t) && tieMargin(c, team) >= 0 ? TACTIC_SHAPE : []),
  ];
  const v = { ...sideValues(c, team), f: tactics.formation, st: midSentence(style) };
  return [{ topic: "tactic", key: "TACTIC", isWatching: true, bank, v }];
}

/** Shots of a side that has not risked much. */
const fewShots = 4;

/** Seconds by which a match is judged to be quiet. */
const aSpell = 600;

function stateTopics(c: Composer, t: number): PunditTopic[] {
  const { STATE } = c.banks.pundit;
  const minute = minuteAt(c, t);
  const state = (key: keyof typeof STATE, v: TemplateValues = {}, more: BankLeaf = []): PunditTopic => ({
    topic: "state",
    key: `STATE.${key}`,
    bank: [...STATE[key], ...more],
    v,
  });
  const isUndecided = countEvents(c, t, ({ type }) => type === "goal" || type === "red") === 0;
  if (minute < 15 && isUndecided) return [{ ...state("early"), isWatching: true }];
  const lead = tieMargin(c, 0);
  const isAtTheEnd = isLastHalf(c, t) && minutesLeft(c, t) <= 0;
  // nobody speaks of the next goal when it changes nothing
  if (Math.abs(lead) > (isAtTheEnd ? 1 : 2)) {
    const more = c.context.cup || isRunIn(c) ? [] : STATE.overSoon;
    return minute > 78 ? [{ ...state("over", {}, more), isWatching: true }] : [];
  }
  if (minute > 78) return [state("late")];
  if (lead === 0) {
    const [home, away] = shotsBetween(c, t - aSpell, t);
    const isQuiet = home + away <= 1;
    const isCareful = isUndecided && isQuiet && statsAtTime(c, t).every(({ shots }) => shots <= fewShots);
    return [state(isCareful ? "careful" : "level")];
  }
  const leader = { tm: teamName(c, lead > 0 ? 0 : 1) };
  // nobody can agree with a question
  const ahead: PunditTopic = chance(c, 0.2)
    ? { ...state("leadNext", leader), isWatching: true }
    : state("lead", leader);
  const behind = lead > 0 ? 1 : 0;
  // nobody asks for what they have just been told to do
  return isSentForward(c, behind, t) ? [ahead] : [ahead, state("trail", { tm: teamName(c, behind) })];
}
