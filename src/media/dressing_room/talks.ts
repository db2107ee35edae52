import { type Career, getSeasonSeed, isUnemployed } from "../../career/career.ts";
import { changeMorale } from "../../career/squad/morale.ts";
import { currentWeekKey, lastWeekKey, weeksBetween } from "../../career/week_keys.ts";
import { findLoan, findOwnPlayer } from "../../career/whereabouts.ts";
import { manManagementFactor } from "../../club/manager/coach_card.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import type { PlayerId, WeekKey } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import {
  isLoanListed,
  isTransferListed,
  putOnTransferList,
  toggleLoanList,
  toggleTransferList,
} from "../../transfers/lists.ts";
import { nextBids, windowEndWeekKey } from "../../transfers/windows.ts";
import { isContractExpiring } from "../../world_data/people/contracts.ts";
import { withdrawKeepVow } from "../press/vows.ts";
import { ensurePeople } from "./people.ts";
import { findOpenPromise, settlePromise } from "./promises.ts";
import {
  computeTalkReply,
  type TalkAnswer,
  type TalkReply,
  type TalkTopic,
  talkTopicAnswers,
} from "./replies.ts";
import { buildTalkView } from "./talk_view.ts";
import { dualTalkText, takeTalkWording } from "./texts.ts";

/** What there is to talk about with one of ours. */
export interface PlayerTalk {
  topic: TalkTopic;
  /** not again so soon */
  ok: boolean;
  answers: readonly TalkAnswer[];
}

const weeksBetweenTalks = 2;

export function getPlayerTalkTopic(career: Career, id: PlayerId): PlayerTalk | undefined {
  if (isUnemployed(career) || !findOwnPlayer(career, id)) return undefined;
  const { ask, out, met } = ensurePeople(career).minds[id] ?? {};
  const topic = ask?.kind ?? (out ? "leave" : "chat");
  const isRested =
    met === undefined || weeksBetween(career, met, currentWeekKey(career)) >= weeksBetweenTalks;
  return { topic, ok: ask !== undefined || isRested, answers: answersFor(career, id, topic) };
}

/**
 * Whom we have borrowed we cannot lend, and who has not played, or is injured, has earned neither praise nor blame of
 * late. For whom no club can bid before his contract ends there is no offer to wait for. Nor is anyone promised what he
 * has been promised, or games when a single one is left, or listed twice.
 */
function answersFor(career: Career, id: PlayerId, topic: TalkTopic): readonly TalkAnswer[] {
  const { contracts, people, season, status } = career;
  const answers: readonly TalkAnswer[] = talkTopicAnswers[topic];
  if (topic === "leave" && nextBids(career) === "never" && isContractExpiring(contracts, id, season)) {
    return ["stay"];
  }
  if (topic === "leave") {
    const isPromised = findOpenPromise(people, id, "leave");
    return answers.filter(
      (answer) => !(answer === "fair" && isPromised) && !(answer === "list" && isTransferListed(career, id)),
    );
  }
  if (topic === "chat" && (status[id]?.inj || !status[id]?.form.length)) return ["how"];
  const canBeLent = !findLoan(career, id) && nextBids(career) !== "never";
  const hasGamesLeft = currentWeekKey(career) < lastWeekKey(career);
  return answers.filter(
    (answer) => !(answer === "loan" && !canBeLent) && !(answer === "promise" && !hasGamesLeft),
  );
}

/** With the wording of what he says. */
export type SpokenReply = TalkReply & { which: number };

/** Says it to him. The same words in the same week always meet the same mood. */
export function answerPlayerTalk(
  career: Career,
  id: PlayerId,
  answer: TalkAnswer,
): SpokenReply | { refused: DualTextMarker } {
  const talk = getPlayerTalkTopic(career, id);
  if (!talk) return { refused: dualTalkText("refused.gone") };
  if (!talk.ok) return { refused: dualTalkText("refused.soon") };
  if (!talk.answers.includes(answer)) return { refused: dualTalkText("refused.answer") };
  const key = currentWeekKey(career);
  const seed = getSeasonSeed(career) ^ Math.imul(id, 2654435761) ^ Math.imul(key, 2246822507);
  const reply = computeTalkReply(
    ensurePeople(career),
    talk.topic,
    answer,
    buildTalkView(career, findOwnPlayer(career, id)!),
    {
      key,
      seasonEnd: lastWeekKey(career),
      // in a window's last week nobody bids any more
      windowEnd: windowEndWeekKey(career, career.round + 1),
      people: manManagementFactor(career.coach),
      rnd: new SeededRandom(seed >>> 0).next(),
    },
  );
  changeMorale(career, id, reply.morale);
  // whoever is promised games here is no longer offered to others
  const isForLoan = isLoanListed(career, id);
  if (isForLoan ? reply.word?.kind === "minutes" : reply.loan) toggleLoanList(career, id);
  if (reply.list) {
    putOnTransferList(career, id);
    withdrawKeepVow(career, id);
  }
  if (answer === "stay" && !reply.out) forgetExit(career, id, key);
  for (const letter of career.inbox) {
    if (letter.meet === id) letter.verdict ??= reply.mood === "down" ? "rejected" : "accepted";
  }
  return { ...reply, which: takeTalkWording(career, reply.say) };
}

/** He stays: nobody waits for an offer any more. */
function forgetExit(career: Career, id: PlayerId, key: WeekKey): void {
  const people = ensurePeople(career);
  const promise = findOpenPromise(people, id, "leave");
  if (promise) settlePromise(people, promise, "lapsed", key);
  if (isTransferListed(career, id)) toggleTransferList(career, id);
}
