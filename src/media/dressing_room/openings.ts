import type { Career } from "../../career/career.ts";
import { findOwnPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import { rememberWording, takeWording } from "../../career/wordings.ts";
import type { ClubId, PlayerId, Week } from "../../model/ids.ts";
import { newsOfSeason } from "../news/items.ts";
import type { PlayerMind } from "../records.ts";
import { ensurePeople, getPlayerMind, isBenched } from "./people.ts";
import { hasBrokenWord } from "./promises.ts";
import type { TalkTopic } from "./replies.ts";
import { buildTalkView, computeWageRatios } from "./talk_view.ts";
import { type TalkText, takeTalkWording } from "./texts.ts";

/** What he says as he comes in. */
export interface TalkOpening {
  text: TalkText;
  /** its wording */
  which: number;
  /** that he speaks of */
  club?: ClubId;
}

/** Whoever comes next says something else. */
export function openTalk(career: Career, id: PlayerId, topic: TalkTopic): TalkOpening {
  if (topic === "contract") return askForContract(career, id);
  const text = openingOf(topic, getPlayerMind(ensurePeople(career), id));
  return { text, which: takeTalkWording(career, text) };
}

function openingOf(topic: Exclude<TalkTopic, "contract">, mind: PlayerMind): TalkText {
  if (topic === "minutes") return `open.minutes.${isBenched(mind) ? "benched" : "seldom"}`;
  if (topic === "leave") return `open.leave.${mind.ask ? "ask" : "out"}`;
  return "open.chat";
}

/** A reason of his own, or what anybody can say. */
function askForContract(career: Career, id: PlayerId): TalkOpening {
  const people = ensurePeople(career);
  // whoever has asked before, and was let down or told no, needs no reason
  const hasAsked = hasBrokenWord(people, id, "contract") || getPlayerMind(people, id).refused;
  const reasons = hasAsked ? [] : listReasons(career, id);
  const memory = "open.contract.reason";
  const fresh = [...reasons.keys()].filter((place) => reasons[place] && place !== career.said?.[memory]);
  if (fresh.length > 0) return reasons[takeWording(career, memory, fresh)]!;
  rememberWording(career, memory, reasons.length);
  const text = "open.contract";
  return { text, which: takeTalkWording(career, text) };
}

/** Of matches: a single good one is no form. */
const matchesOfForm = 5;

/** For which a story in the paper is talked about. */
const weeksOfRumour = 4;

/** Each in its place, those that he hasn't got left empty. */
function listReasons(career: Career, id: PlayerId): (TalkOpening | undefined)[] {
  const { contracts, season, people, club } = career;
  const squad = getOwnSquad(career);
  const player = findOwnPlayer(career, id)!;
  const { age, form } = buildTalkView(career, player);
  const seasonsLeft = (contracts[id]?.until ?? season + 1) - season;
  const isFresh = (round: Week): boolean => round > career.round - weeksOfRumour;
  const rumour = newsOfSeason(career, "rumour")
    .filter(({ clubs, who, round }) => clubs[0] === club && who?.[0] === player.name && isFresh(round))
    .at(-1);
  const isUnhappy = (people?.minds[id]?.happy ?? 0) < 0;
  const reason = (text: TalkText, isTrue: boolean): TalkOpening | undefined =>
    isTrue ? { text, which: 0 } : undefined;
  return [
    reason("open.contract.wage", computeWageRatios(career, squad)[squad.indexOf(player)]! < 0.55),
    reason("open.contract.age", age >= 29),
    reason("open.contract.form", form >= 7 && (people?.minds[id]?.apps.length ?? 0) >= matchesOfForm),
    reason("open.contract.family", seasonsLeft <= 2),
    rumour && { text: "open.contract.club", which: 0, club: rumour.clubs[1]! },
    reason("open.contract.loyalty", seasonsLeft <= 2 && !isUnhappy),
  ];
}
