import type { DualTextMarker } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import type { PlayerId, WeekKey } from "../../model/ids.ts";
import type { PeopleState, PlayerPromise, PlayerWish } from "../records.ts";
import { changeHappiness, changeTrust, getPlayerMind } from "./people.ts";
import { dualTalkText } from "./texts.ts";

/** How much a promise matters. */
const weights: Readonly<Record<PlayerWish, number>> = { minutes: 1, contract: 1.2, leave: 1.4 };

export const findOpenPromise = (
  people: Pick<PeopleState, "words"> | undefined,
  player: PlayerId,
  kind: PlayerWish,
): PlayerPromise | undefined =>
  people?.words.find(
    (promise) => promise.state === "open" && promise.player === player && promise.kind === kind,
  );

/** A word given to him was not kept; of any kind if none is named. Whoever has signed since waits for no contract. */
export function hasBrokenWord({ words, minds }: PeopleState, player: PlayerId, kind?: PlayerWish): boolean {
  const signed = minds[player]?.signed ?? 0;
  return words.some(
    (word) =>
      word.state === "broken" &&
      word.player === player &&
      (!kind || word.kind === kind) &&
      !(word.kind === "contract" && (word.end ?? word.due) < signed),
  );
}

/** Takes the place of an older one of its kind. */
export function makePromise(state: PeopleState, promise: Omit<PlayerPromise, "id" | "state">): PlayerPromise {
  const older = findOpenPromise(state, promise.player, promise.kind);
  if (older) older.state = "lapsed";
  // who is to go waits for no contract
  const contract = promise.kind === "leave" && findOpenPromise(state, promise.player, "contract");
  if (contract) contract.state = "lapsed";
  const made: PlayerPromise = { id: state.nextId++, ...promise, state: "open" };
  state.words = [made, ...state.words];
  return made;
}

/** What a promise that lapses was about does not matter any more. */
export function settlePromise(
  state: PeopleState,
  promise: PlayerPromise,
  verdict: "kept" | "broken" | "lapsed",
  key: WeekKey,
): void {
  Object.assign(promise, { state: verdict, end: key });
  if (verdict === "lapsed") return;
  const weight = weights[promise.kind];
  const mind = getPlayerMind(state, promise.player);
  if (verdict === "kept") {
    changeTrust(state, 4 * weight);
    changeHappiness(mind, 0.25);
  } else {
    changeTrust(state, -10 * weight);
    changeHappiness(mind, -0.45);
    // however happy he was, he isn't now
    mind.happy = Math.min(mind.happy, 0);
    if (mind.happy < -0.5) mind.out = true;
  }
}

const fewestGamesToJudge = 3;

/** Time is up before all the games were played that he could have started: the same share of those that there were will do. */
export function judgeStarts({
  need = 3,
  of = 6,
  games = 0,
  played = 0,
}: PlayerPromise): "kept" | "broken" | "lapsed" {
  if (games < fewestGamesToJudge) return "lapsed";
  return played / games >= need / of ? "kept" : "broken";
}

/** "start at least 3 of the next 6 games" */
export function describePlayerPromise({
  kind,
  need = 3,
  of = 6,
}: Pick<PlayerPromise, "kind" | "need" | "of">): DualTextMarker {
  return dualTalkText(`promise.${kind}`, { need, of, starts: need + turkishEndings[clamp(need, 1, 6) - 1]! });
}

/** "in three of them", for one to six */
const turkishEndings = ["'inde", "'sinde", "'ünde", "'ünde", "'inde", "'sında"];

/** "You kept your word to …" */
export const vowBookLine = ({ kind, state, name: player }: PlayerPromise): DualTextMarker =>
  dualTalkText(`${state === "kept" ? "kept" : "broken"}.${kind}`, { player });
