import { clamp } from "../../model/clamp.ts";
import type { WeekKey } from "../../model/ids.ts";
import type { PeopleState, PlayerMind, PlayerPromise } from "../records.ts";
import { changeHappiness, getPlayerMind } from "./people.ts";
import { hasBrokenWord, makePromise } from "./promises.ts";
import { expectedPlayShare, meanOf, type TalkView } from "./talk_view.ts";
import type { TalkText } from "./texts.ts";

export type TalkTopic = keyof typeof talkTopicAnswers;
export type TalkAnswer = (typeof talkTopicAnswers)[TalkTopic][number];

/** What the manager can say, in the order of his notes. */
export const talkTopicAnswers = {
  minutes: ["promise", "earn", "patience", "loan"],
  contract: ["talk", "later", "refuse"],
  leave: ["fair", "stay", "list"],
  chat: ["praise", "criticize", "how"],
} as const;

export interface TalkContext {
  /** this week */
  key: WeekKey;
  /** the last league round */
  seasonEnd: WeekKey;
  /** the last week in which he can go */
  windowEnd: WeekKey;
  /** how far players listen to the manager, -0.9 to 1 */
  people: number;
  /** 0 to 1 */
  rnd: number;
}

export interface TalkReply {
  say: TalkText;
  /** change of his happiness and of his morale */
  happy: number;
  morale: number;
  mood: "up" | "flat" | "down";
  word?: PlayerPromise;
  /** whether he believed a promise for which there is only the manager's word */
  believed?: boolean;
  /** goes on a list */
  loan?: true;
  list?: true;
  /** his contract can be extended now */
  renew?: true;
  /** wants to leave from now on */
  out?: true;
}

type Promised = Pick<PlayerPromise, "kind" | "due" | "need" | "of" | "games" | "played">;
type Answered = Omit<TalkReply, "word"> & { promises?: Promised };

/** He and the talk, as his answer depends on them. */
interface Listener extends TalkView {
  mind: PlayerMind;
  trust: number;
  /** that he believes a promise */
  belief: number;
  /** a promise has been broken here, or one to him */
  isBurnt: boolean;
  isLetDown: boolean;
  isProfessional: boolean;
  isUnprofessional: boolean;
  talk: TalkContext;
}

const reply = (
  say: TalkText,
  happy: number,
  morale: number,
  mood: TalkReply["mood"],
  more: Partial<Answered> = {},
): Answered => ({ say, happy, morale, mood, ...more });

const weeksForMinutes = 10;
const weeksForContract = 6;

export const newContractDue = ({ key, seasonEnd }: Pick<TalkContext, "key" | "seasonEnd">): WeekKey =>
  Math.min(key + weeksForContract, seasonEnd);

const replies: Readonly<Record<TalkAnswer, (player: Listener) => Answered>> = {
  promise({ belief, isBurnt, isLetDown, role, talk }) {
    const { rnd, key, seasonEnd } = talk;
    const promises: Promised = {
      kind: "minutes",
      due: Math.min(key + weeksForMinutes, seasonEnd),
      ...promisedGames(role, talk),
      games: 0,
      played: 0,
    };
    if (rnd < belief) {
      const say = isLetDown
        ? "reply.believed.again"
        : (`reply.promise.believed.${rnd / belief < 0.5 ? 1 : 2}` as const);
      return reply(say, 0.2, 0.08, "up", { promises, believed: true });
    }
    const say = isLetDown ? "reply.burnt.own" : isBurnt ? "reply.promise.burnt" : "reply.promise.doubted";
    return reply(say, 0.03, 0, "flat", { promises, believed: false });
  },
  earn({ isProfessional, isUnprofessional }) {
    if (isProfessional) return reply("reply.earn.professional", 0.04, 0.06, "up");
    if (isUnprofessional) return reply("reply.earn.unprofessional", -0.12, -0.08, "down");
    return reply("reply.earn.other", -0.03, 0, "flat");
  },
  patience: ({ role }) =>
    role === "yildiz"
      ? reply("reply.patience.star", -0.15, -0.04, "down")
      : reply("reply.patience.other", -0.08, -0.04, "down"),
  loan: ({ age, role }) =>
    age <= 23 || (role !== "yildiz" && role !== "ilk11")
      ? reply("reply.loan.yes", 0.1, 0.04, "up", { loan: true })
      : reply("reply.loan.no", -0.12, -0.06, "down"),
  talk: ({ talk, isLetDown }) =>
    reply(isLetDown ? "reply.believed.again" : "reply.talk", 0.15, 0.05, "up", {
      renew: true,
      promises: { kind: "contract", due: newContractDue(talk) },
    }),
  later({ belief, isBurnt, isLetDown, talk: { rnd, seasonEnd: due } }) {
    const promises: Promised = { kind: "contract", due };
    if (rnd < belief) {
      const say = isLetDown ? "reply.believed.again" : "reply.later.believed";
      return reply(say, 0.05, 0, "flat", { promises, believed: true });
    }
    const say = isLetDown ? "reply.burnt.own" : isBurnt ? "reply.later.burnt" : "reply.later.doubted";
    return reply(say, -0.05, -0.02, "down", { promises, believed: false });
  },
  refuse: ({ form, mind }) =>
    form >= 7.2 && mind.apps.length >= 5
      ? reply("reply.refuse.form", -0.25, -0.06, "down")
      : reply("reply.refuse.other", -0.15, -0.06, "down"),
  fair: ({ talk: { windowEnd: due } }) =>
    reply("reply.fair", 0.15, 0.04, "up", { list: true, promises: { kind: "leave", due } }),
  stay: (player) =>
    player.talk.rnd < stayChance(player)
      ? reply("reply.stay.yes", 0.3, 0.08, "up")
      : reply("reply.stay.no", -0.1, -0.1, "down", { out: true }),
  list: () => reply("reply.list", 0.1, 0, "flat", { list: true, out: true }),
  praise({ form, isProfessional }) {
    if (form >= 7) return reply("reply.praise.form", 0.05, 0.12, "up");
    if (form >= 6.5) return reply("reply.praise.other", 0.02, 0.05, "up");
    return isProfessional
      ? reply("reply.praise.poor.professional", 0, -0.02, "flat")
      : reply("reply.praise.poor.other", 0, 0.04, "flat");
  },
  criticize({ form, isProfessional, isUnprofessional }) {
    if (form >= 7) return reply("reply.criticize.form", -0.12, -0.18, "down");
    if (form >= 6.6) return reply("reply.criticize.other", -0.02, 0, "flat");
    if (isProfessional) return reply("reply.criticize.poor.professional", 0, 0.08, "up");
    if (isUnprofessional) return reply("reply.criticize.poor.unprofessional", -0.1, -0.15, "down");
    return reply("reply.criticize.poor.other", -0.02, -0.03, "flat");
  },
  how({ mind, role }) {
    const { happy, out } = mind;
    const mood = out || happy <= -0.3 ? "down" : happy >= 0.3 ? "up" : "flat";
    return reply(chatLine(mind, role), 0.02, 0, mood);
  },
};

/** Starts in the next games, by his role: fewer where the season ends sooner. */
export function promisedGames(
  role: TalkView["role"],
  { key, seasonEnd }: Pick<TalkContext, "key" | "seasonEnd">,
): { need: number; of: number } {
  const of = clamp(seasonEnd - key + 1, 2, 6);
  return { need: Math.ceil((of * (role === "rotasyon" ? 2 : 3)) / 6), of };
}

/** That a promise is believed, with such trust. */
export const computePromiseBelief = (trust: number): number => clamp(0.15 + (trust / 100) * 0.95, 0.15, 0.95);

function stayChance({ trust, role, prof, mind, talk: { people } }: Listener): number {
  const ties = role === "yildiz" ? 0.1 : 0;
  const despair = mind.happy < -0.8 ? 0.15 : 0;
  return clamp(0.25 + trust / 250 + ties + (prof - 10) * 0.02 + 0.1 * people - despair, 0.05, 0.85);
}

function chatLine({ out, happy, apps }: PlayerMind, role: TalkView["role"]): TalkText {
  if (out) return "chat.out";
  if (happy >= 0.3) return "chat.happy";
  if (apps.length >= 3 && meanOf(apps) < expectedPlayShare[role] - 0.15) return "chat.games";
  // as the list of moods has it, he is unsettled then
  return happy <= -0.15 ? "chat.low" : "chat.other";
}

/** Weeks before he asks for something again. */
const quietWeeks: Partial<Record<TalkAnswer, number>> = { patience: 4, refuse: 10 };

/** What he says to an answer, and what it does to him. */
export function computeTalkReply(
  state: PeopleState,
  topic: TalkTopic,
  answer: TalkAnswer,
  player: TalkView,
  talk: TalkContext,
): TalkReply {
  const { trust, words } = state;
  const { id, name, prof } = player;
  const mind = getPlayerMind(state, id);
  const { promises, ...answered } = replies[answer]({
    ...player,
    mind,
    trust,
    belief: clamp(computePromiseBelief(trust) + 0.1 * talk.people, 0.1, 0.97),
    isBurnt: words.some((word) => word.state === "broken"),
    isLetDown: hasBrokenWord(state, id),
    isProfessional: prof >= 13,
    isUnprofessional: prof <= 8,
    talk,
  });
  const word = promises && makePromise(state, { player: id, name, at: talk.key, ...promises });
  changeHappiness(mind, answered.happy);
  mind.met = talk.key;
  // nobody unpacks his bag to pack it again a week later
  const isTalkedRound = mind.out && answer === "stay" && !answered.out;
  if (mind.ask?.kind === topic || isTalkedRound) {
    mind.cool = talk.key + (quietWeeks[answer] ?? 8);
    delete mind.ask;
  }
  if (answer === "refuse") mind.refused = true;
  if (answered.out) mind.out = true;
  else if (answer === "stay") delete mind.out;
  return { ...answered, ...(word && { word }) };
}
