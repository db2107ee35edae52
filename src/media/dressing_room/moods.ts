import { clamp } from "../../model/clamp.ts";
import type { PlayerId, WeekKey } from "../../model/ids.ts";
import type { SquadRole } from "../../world_data/people/records.ts";
import type { PeopleState, PlayerMind, PlayerPromise, PlayerWish } from "../records.ts";
import { changeHappiness, changeTrust, getPlayerMind, toThousandths } from "./people.ts";
import { findOpenPromise, judgeStarts, settlePromise } from "./promises.ts";
import { expectedPlayShare, meanOf, type TalkView } from "./talk_view.ts";

/** One of ours and his week. */
export interface PlayerWeek extends TalkView {
  /** could have played, or did */
  fit: boolean;
  /** on the pitch */
  mins: number;
  /** seasons that his contract still runs */
  left: number;
  /** his wage beside what men of his ability earn here */
  wage: number;
  /** now: he may have been carried off in the match that he played */
  isInjured?: boolean;
  /** clubs may bid for him, as was agreed */
  isUpForLoan?: boolean;
  isUpForSale?: boolean;
}

export interface PeopleWeekInput {
  /** that was played */
  key: WeekKey;
  /** 1, 0 or -1; none without a match */
  result?: number;
  /** the whole squad */
  players: readonly PlayerWeek[];
  /** the season's last: nobody asks for what the summer settles anyway */
  isLast?: boolean;
}

export interface PeopleWeekReport {
  /** a new wish: one a week at most */
  ask?: { id: PlayerId; kind: PlayerWish };
  /** whose wish has waited in vain */
  ignored: PlayerId[];
  settled: PlayerPromise[];
  /** change of each one's morale */
  morale: Map<PlayerId, number>;
  /** who has come to want to leave */
  out: PlayerId[];
}

const matchesRemembered = 8;

/** Minutes of all who could have played; a promise of games counts them too. */
export function updateMindAppearances(
  state: PeopleState,
  players: readonly Pick<PlayerWeek, "id" | "fit" | "mins">[],
): void {
  for (const { id, fit, mins } of players) {
    if (!fit) continue;
    const score = mins >= 45 ? 1 : mins > 0 ? 0.5 : 0;
    const mind = getPlayerMind(state, id);
    mind.apps = [score, ...mind.apps].slice(0, matchesRemembered);
    const promise = findOpenPromise(state, id, "minutes");
    if (!promise) continue;
    promise.games = (promise.games ?? 0) + 1;
    if (score === 1) promise.played = (promise.played ?? 0) + 1;
  }
}

/** What a week does to the dressing room. */
export function updatePeopleWeek(state: PeopleState, week: PeopleWeekInput): PeopleWeekReport {
  const { key, result, players } = week;
  const report: PeopleWeekReport = { ignored: [], settled: [], morale: new Map(), out: [] };
  if (result !== undefined) updateMindAppearances(state, players);
  for (const player of players) {
    const mind = getPlayerMind(state, player.id);
    feelWeek(mind, player, result);
    report.morale.set(player.id, toThousandths(0.03 * mind.happy - (mind.out ? 0.01 : 0)));
  }
  judgePromises(state, week, report);
  changeTrust(state, (60 - state.trust) * 0.01);
  for (const { id } of players) loseHope(getPlayerMind(state, id), id, key, report);
  const ask = week.isLast ? undefined : pickWish(state, week);
  if (ask) {
    getPlayerMind(state, ask.id).ask = { kind: ask.kind, at: key };
    report.ask = ask;
  }
  return report;
}

const isRegular = (role: SquadRole): boolean => role === "yildiz" || role === "ilk11";

function feelWeek(mind: PlayerMind, { role, prof, fit, wage }: PlayerWeek, result?: number): void {
  let { happy } = mind;
  if (result !== undefined) {
    if (fit && mind.apps.length >= 3) {
      const expected = expectedPlayShare[role];
      // a professional bears the bench better, and a boy has time
      const sensitivity = (1 + (10 - prof) * 0.04) * (role === "genc" ? 0.6 : 1);
      happy += 0.05 * sensitivity * clamp((meanOf(mind.apps) - expected) / Math.max(expected, 0.3), -1, 1);
    }
    happy += 0.012 * result;
  }
  if (wage < 0.6 && isRegular(role)) happy -= 0.01;
  happy *= 0.98;
  if (mind.out) happy = Math.min(happy, -0.2);
  mind.happy = toThousandths(clamp(happy, -1, 1));
}

function judgePromises(
  state: PeopleState,
  { key, players }: PeopleWeekInput,
  report: PeopleWeekReport,
): void {
  const ours = new Map(players.map((player) => [player.id, player]));
  for (const promise of state.words.filter((word) => word.state === "open")) {
    const player = ours.get(promise.player);
    const verdict = player ? verdictOn(promise, key) : "lapsed";
    if (!verdict) continue;
    const mind = state.minds[promise.player];
    const wantedOut = mind?.out;
    settlePromise(state, promise, verdict, key);
    if (!player || verdict === "lapsed") continue;
    // he goes back to his club anyway
    if (player.isBorrowed) delete mind!.out;
    else if (mind!.out && !wantedOut) report.out.push(player.id);
    const change = report.morale.get(player.id)! + (verdict === "kept" ? 0.1 : -0.3);
    report.morale.set(player.id, toThousandths(change));
    report.settled.push(promise);
  }
}

function verdictOn(promise: PlayerPromise, key: WeekKey): "kept" | "broken" | "lapsed" | undefined {
  const { kind, due, need = 3, of = 6, games = 0, played = 0 } = promise;
  const isDue = key > due;
  if (kind === "minutes") {
    if (played >= need) return "kept";
    if (games >= of) return "broken";
    return isDue ? judgeStarts(promise) : undefined;
  }
  if (!isDue) return undefined;
  return kind === "contract" ? "broken" : "lapsed";
}

const weeksOfPatience = 3;

function loseHope(mind: PlayerMind, id: PlayerId, key: WeekKey, report: PeopleWeekReport): void {
  const { ask } = mind;
  if (!ask || key - ask.at < weeksOfPatience) return;
  report.ignored.push(id);
  changeHappiness(mind, -0.12);
  if (ask.kind === "leave" && !mind.out) {
    mind.out = true;
    report.out.push(id);
  }
  mind.cool = key + 6;
  delete mind.ask;
}

const rankOfRole: Readonly<Record<SquadRole, number>> = {
  yildiz: 4,
  ilk11: 3,
  rotasyon: 2,
  genc: 1,
  yedek: 0,
};

/** The most pressing one: to leave before games, games before money. */
function pickWish(state: PeopleState, { key, players }: PeopleWeekInput): PeopleWeekReport["ask"] {
  const wishes = players.flatMap((player) => {
    const mind = getPlayerMind(state, player.id);
    if (mind.ask || mind.out || key < (mind.cool ?? 0)) return [];
    const kind = wishOf(state, mind, player, key);
    return kind ? [{ id: player.id, kind, priority: urgency[kind] + rankOfRole[player.role] }] : [];
  });
  const [first] = wishes.sort((a, b) => b.priority - a.priority || a.id - b.id);
  return first && { id: first.id, kind: first.kind };
}

const urgency: Readonly<Record<PlayerWish, number>> = { leave: 30, minutes: 20, contract: 10 };

/** Week keys of one year are less than this apart. */
const yearOfKeys = 100;

function wishOf(
  state: PeopleState,
  mind: PlayerMind,
  player: PlayerWeek,
  key: WeekKey,
): PlayerWish | undefined {
  const { id, role, prof, fit, age, form, left, wage, isBorrowed, isUpForLoan, isUpForSale } = player;
  const { happy, apps, signed = 0 } = mind;
  const has = (kind: PlayerWish): boolean => findOpenPromise(state, id, kind) !== undefined;
  // he waits for his move
  if (has("leave") || (happy < -0.6 && isUpForSale)) return undefined;
  if (happy < -0.6 && !isBorrowed) return "leave";
  if (!fit || player.isInjured) return undefined;
  // who has just played may have won his place, and waits for the next game before he asks
  const hasPlace = apps[0] === 1;
  const hasPlayedLittle = apps.length >= 5 && meanOf(apps) < expectedPlayShare[role] - 0.25;
  const isLeftOut = !isUpForLoan && !hasPlace && hasPlayedLittle;
  const hasHadEnough = happy < -0.2 - 0.015 * (prof - 10);
  if (role !== "genc" && role !== "yedek" && isLeftOut && hasHadEnough && !has("minutes")) return "minutes";
  const deservesMore = (left <= 1 && form >= 7) || (wage < 0.55 && left >= 1);
  const mayAsk = !isBorrowed && !isUpForSale && isRegular(role) && age <= 32 && happy > -0.5;
  const hasNewOne = key - signed < yearOfKeys;
  return mayAsk && deservesMore && !hasNewOne && !has("contract") ? "contract" : undefined;
}
