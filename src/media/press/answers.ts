/*
 * Holds, for each press topic, the answers a manager can choose from and the effects that come
 * with them. planAnswers looks up the topic, runs its function on the context and drops title
 * promises that are not on offer. Most entries are fixed numbers; wantaway, broken and target read
 * the context. Nothing is applied or stored here: the result is a plan, and its vow is a bare kind
 * that still needs terms such as a due week.
 */
import type { EffectBundle } from "../effects.ts";
import type { PressTopic, PressVowKind } from "../records.ts";
import type { PressContext } from "./context.ts";
import type { PressTone } from "./records.ts";

/** What the manager can say, and what it does. */
export interface PlannedAnswer {
  tone: PressTone;
  fx: EffectBundle;
  vow?: PressVowKind;
}

/**
 * Leaves out player because that part of the bundle is filled in by about(), which knows the id.
 */
type Extra = Omit<EffectBundle, "player"> & { vow?: PressVowKind };

/** Morale of the squad, points with the board, mood of the fans. */
function answer(
  tone: PressTone,
  team: number,
  board: number,
  fans: number,
  { vow, ...more }: Extra = {},
): PlannedAnswer {
  // Spreading an undefined vow adds nothing, so an answer without a promise has no vow key at all.
  return { tone, fx: { team, board, fans, ...more }, ...(vow && { vow }) };
}

/** The same, and what the man they ask about feels: morale, happiness. */
function about(
  player: { id: number } | undefined,
  [morale, happy]: readonly [number, number],
  planned: PlannedAnswer,
): PlannedAnswer {
  // Copies instead of changing the plan; without a player the plan comes back as it was, with its
  // squad, board and fan effects.
  return player ? { ...planned, fx: { ...planned.fx, player: { id: player.id, morale, happy } } } : planned;
}

const win = { vow: "win" } as const;
const title = { vow: "title" } as const;

const answers: Readonly<Record<PressTopic, (context: PressContext) => PlannedAnswer[]>> = {
  derbywin: () => [
    answer("praise", 0.04, 0.5, 2),
    answer("spark", 0.03, -0.5, 3),
    answer("humble", 0.02, 1, 0),
  ],
  derbyloss: () => [
    answer("shield", 0.04, -0.5, 0),
    answer("blame", -0.06, 0.5, 1),
    answer("ref", 0.01, -1, 2),
    answer("dodge", 0, 0, -1),
  ],
  rout: () => [
    answer("praise", 0.04, 0.5, 1),
    answer("humble", 0.02, 1, 0),
    answer("title", 0.03, 0, 3, title),
  ],
  thrash: () => [answer("shield", 0.04, -0.5, 0), answer("blame", -0.06, 0.5, 0), answer("ref", 0.01, -1, 1)],
  upset: () => [
    answer("shield", 0.03, -0.3, 0),
    answer("blame", -0.04, 0.5, 0),
    answer("dodge", 0, -0.3, -1),
  ],
  derby: () => [
    answer("calm", 0.02, 0, 0),
    answer("bold", 0.05, 0.3, 2, win),
    answer("spark", 0.03, -0.5, 3, { rival: 0.06 }),
    answer("dodge", 0, 0, -1),
  ],
  big: () => [answer("bold", 0.05, 0.3, 2, win), answer("humble", 0.03, 0.3, 0), answer("calm", 0.02, 0, -1)],
  streak: () => [
    answer("shield", 0.04, -0.3, 0),
    answer("bold", 0.04, 0.3, 1, win),
    answer("calm", 0.01, 0, -1),
  ],
  fav: () => [answer("humble", 0.03, 0.3, 0), answer("bold", -0.02, 0, 1, win), answer("dodge", 0.01, 0, 0)],
  under: () => [
    answer("humble", 0.04, 0.3, 0),
    answer("bold", 0.03, 0, 2, win),
    answer("calm", 0.02, 0.3, 0),
  ],
  routine: () => [answer("calm", 0.02, 0, 0), answer("bold", 0.03, 0, 1, win), answer("dodge", 0, 0, -1)],
  // The tone "open" does more than pick a text: applyPressAnswers looks for it to withdraw an
  // earlier promise to keep this player.
  wantaway: ({ wantaway }) => [
    about(wantaway, [-0.05, -0.1], answer("keep", 0.01, 0.3, 2, { vow: "keep" })),
    about(wantaway, [0.05, 0.1], answer("open", 0, 0, -1)),
    about(wantaway, [0.02, 0], answer("dodge", 0, 0, 0)),
  ],
  // The dodge is not wrapped in about(), so it costs one point of trust but leaves the player's
  // morale and happiness alone.
  broken: ({ broken }) => [
    about(broken, [0.05, 0.12], answer("admit", 0.02, -0.3, 0, { trust: 2 })),
    about(broken, [-0.05, -0.12], answer("deny", -0.03, 0.3, 0, { trust: -3 })),
    answer("dodge", 0, 0, 0, { trust: -1 }),
  ],
  window: () => [
    answer("promise", 0.01, 0, 2, { vow: "sign" }),
    answer("calm", 0.03, 0.3, -1),
    answer("dodge", 0, -0.5, 0),
  ],
  // Talk of the title pleases the board only when the goal is near it: goal 2 gives 0.5, goal 3
  // gives -0.5. Goal 1 also swaps the tone "goal" for "summit".
  target: ({ goal }) => [
    answer("title", 0.03, goal <= 2 ? 0.5 : -0.5, 3, title),
    answer(goal === 1 ? "summit" : "goal", 0.02, 1, 0),
    answer("humble", 0.01, 0, -1),
  ],
  top: () => [
    answer("title", 0.03, 0.3, 3, title),
    answer("humble", 0.02, 0.3, 0),
    answer("praise", 0.04, 0, 1, { trust: 1 }),
  ],
  behind: () => [
    answer("shield", 0.04, 0.3, 1),
    answer("calm", 0.01, -0.5, -1),
    answer("blame", -0.05, 0.5, 1, { trust: -2 }),
  ],
  ahead: () => [
    answer("bold", 0.03, -0.3, 3),
    answer("humble", 0.02, 0.5, -1),
    answer("praise", 0.04, 0, 1, { trust: 1 }),
  ],
  table: () => [answer("calm", 0.02, 0.3, 0), answer("bold", 0.03, 0, 2), answer("dodge", 0.01, 0, 0)],
};

/** Once the title is decided, nobody can promise it, nor whoever has promised it already after each win. */
export function planAnswers(topic: PressTopic, context: PressContext): PlannedAnswer[] {
  const { titleOpen, titlePromised } = context;
  // An earlier title promise blocks a new one after a rout only; target and top still offer it
  // while the title is open. The filter goes by vow, not tone, and leaves two answers in each of
  // these three topics.
  const canPromise = titleOpen && !(topic === "rout" && titlePromised);
  return answers[topic](context).filter(({ vow }) => vow !== "title" || canPromise);
}
