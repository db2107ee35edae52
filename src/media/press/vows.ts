import { type Career, isUnemployed } from "../../career/career.ts";
import { getLatestWeek } from "../../career/pyramid/tier_weeks.ts";
import { currentWeekKey, makeWeekKey } from "../../career/week_keys.ts";
import { findOwnPlayer } from "../../career/whereabouts.ts";
import { takeWording } from "../../career/wordings.ts";
import type { ClubId, PlayerId, WeekKey } from "../../model/ids.ts";
import { applyEffectBundle, type EffectBundle } from "../effects.ts";
import { addPressNews } from "../news/items.ts";
import type { PressVow, PressVowKind, PromiseState } from "../records.ts";
import { managerName } from "./context.ts";
import type { NewPressVow } from "./records.ts";
import { ensurePress } from "./state.ts";
import { type TieTurn, writeVowOutcome } from "./vow_texts.ts";

/** The same promise, if he has given it already and it still counts. */
export function findOpenVow({ press }: Pick<Career, "press">, vow: NewPressVow): PressVow | undefined {
  return press?.vows.find(
    ({ state, kind, opp, player }) =>
      state === "open" && kind === vow.kind && opp === vow.opp && player === vow.player,
  );
}

export function addPressVow(career: Career, vow: NewPressVow): PressVow {
  const open = findOpenVow(career, vow);
  if (open) {
    // the strongest words are remembered
    if (vow.topic === "top") Object.assign(open, { topic: vow.topic, at: currentWeekKey(career) });
    return open;
  }
  const press = ensurePress(career);
  const made: PressVow = { ...vow, id: press.nextId++, at: currentWeekKey(career), state: "open" };
  press.vows.unshift(made);
  return made;
}

/** Of the round just played. */
const lastWeek = ({ season, round }: Pick<Career, "season" | "round">): WeekKey =>
  makeWeekKey(season, Math.max(1, round - 1));

/** Gives each open vow that is meant the state that it ends in, and tells the world of those kept and broken. */
function settle(career: Career, judge: (vow: PressVow) => PromiseState, turn?: TieTurn): void {
  for (const vow of career.press?.vows.filter(({ state }) => state === "open") ?? []) {
    vow.state = judge(vow);
    if (vow.state === "open") continue;
    // a cup game comes before the week that it was talked about in
    vow.end = Math.max(vow.at, lastWeek(career));
    if (vow.state !== "lapsed") announce(career, vow, turn);
  }
}

const outcomeEffects: Readonly<Record<PressVowKind, Readonly<Record<"kept" | "broken", EffectBundle>>>> = {
  win: { kept: { team: 0.02, board: 1, fans: 2 }, broken: { team: -0.03, board: -1, fans: -3 } },
  keep: { kept: { team: 0.03, board: 1, fans: 2 }, broken: { team: -0.02, board: -1, fans: -4 } },
  title: { kept: { team: 0.03, board: 3, fans: 4 }, broken: { team: -0.02, board: -2, fans: -4 } },
  sign: { kept: { team: 0.03, board: 1, fans: 2 }, broken: { team: -0.02, board: -1, fans: -3 } },
};

function announce(career: Career, vow: PressVow, turn?: TieTurn): void {
  const manager = managerName(career);
  const isToldAnew = vow.kind === "win" && !turn && takeWording(career, `vow.${vow.state}`, [0, 1]) === 1;
  applyEffectBundle(career, outcomeEffects[vow.kind][vow.state as "kept" | "broken"]);
  addPressNews(
    career,
    getLatestWeek(career),
    writeVowOutcome(vow, manager, "headline", turn, isToldAnew),
    [writeVowOutcome(vow, manager, "sub", turn, isToldAnew)],
    vow.kind === "title" && vow.state === "kept" ? 3 : 2,
  );
}

/**
 * After every match of the manager's club: 1 for a win, -1 for a defeat. A tie that it decides may have gone the other way;
 * whoever promised a win has kept his word with either.
 */
export function answerForResult(
  career: Career,
  opponent: ClubId,
  ofMatch: number,
  ofTie: number = ofMatch,
): void {
  if (isUnemployed(career)) return;
  const judge = ({ kind, opp }: PressVow): PromiseState => {
    if (kind !== "win" || opp !== opponent) return "open";
    return ofMatch > 0 || ofTie > 0 ? "kept" : "broken";
  };
  const turn = ofMatch > 0 && ofTie < 0 ? "out" : ofMatch <= 0 && ofTie > 0 ? "through" : undefined;
  settle(career, judge, turn);
}

/** Weeks after which a match that was never played is forgotten. */
const weeksOfGrace = 2;

/** What was promised until now. The title is judged only when somebody has won it. */
function settleDueVows(career: Career, isChampion?: boolean): void {
  const week = lastWeek(career);
  settle(career, ({ kind, due, at, player }) => {
    if (due > week) return "open";
    if (kind === "win") return due < week - weeksOfGrace ? "lapsed" : "open";
    if (kind === "sign") return hasSignedSince(career, at) ? "kept" : "broken";
    // his contract may have ended: nobody sold him
    if (kind === "keep") return findOwnPlayer(career, player!) ? "kept" : "lapsed";
    return isChampion === undefined ? "open" : isChampion ? "kept" : "broken";
  });
}

function hasSignedSince({ transfers, season, club }: Career, week: WeekKey): boolean {
  return transfers.moves.some(
    ({ from, to, round }) => to === club && from !== club && makeWeekKey(season, round) >= week,
  );
}

/** Once a week, after the results. Every mood of the stands fades. */
export function settleWeeklyVows(career: Career): void {
  const { press } = career;
  if (!press || isUnemployed(career)) return;
  settleDueVows(career);
  press.fans = Math.round(press.fans * 90) / 100;
}

/** Whose contract has run out in the summer can't stay any more. */
export function forgetVowsOfGone(career: Career): void {
  settle(career, ({ kind, player }) =>
    kind === "keep" && player !== undefined && !findOwnPlayer(career, player) ? "lapsed" : "open",
  );
}

export function settleVowsOfSeason(career: Career, isChampion: boolean): void {
  if (!isUnemployed(career)) settleDueVows(career, isChampion);
}

/** He would let him go after all: nobody holds him to what he said before. */
export function withdrawKeepVow(career: Career, id: PlayerId): void {
  settle(career, ({ kind, player }) => (kind === "keep" && player === id ? "lapsed" : "open"));
}

/** One of ours goes, for good or on loan. */
export function breakKeepVows(career: Career, id: PlayerId): void {
  settle(career, ({ kind, player }) => (kind === "keep" && player === id ? "broken" : "open"));
}
