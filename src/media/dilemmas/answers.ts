/*
 * Turns a dilemma letter into its choices and carries out the one picked. Answering looks the
 * letter up again, rebuilds its choices and takes the pick as an index into them, so listing and
 * answering must keep the same order. The effect is applied first, then the pick is stored on the
 * letter, and a matching follow-up is queued in the career's echoes. Effects can also be applied
 * without a letter, given a subject.
 */
import type { Career } from "../../career/career.ts";
import { isInboxItemActionable } from "../../career/inbox.ts";
import { addFinanceEntry } from "../../career/money/accounts.ts";
import type { InboxMessage } from "../../career/records.ts";
import { changeReputation } from "../../club/manager/reputation.ts";
import { removeFromU19 } from "../../club/u19.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import { clubMoneyScale } from "../../world_data/people/club_finances.ts";
import { ensurePeople, getPlayerMind } from "../dressing_room/people.ts";
import { applyEffectBundle } from "../effects.ts";
import { answerLetters, type DilemmaEffect, findDilemmaEvent } from "./events.ts";
import { dilemmaFollowUps } from "./follow_ups.ts";
import { type DilemmaSubject, dilemmaTextContext } from "./subjects.ts";
import { dilemmaText, storyKey } from "./texts.ts";

export interface DilemmaChoice {
  label: DualTextMarker;
  /** what comes of it */
  out: DualTextMarker;
  fx: DilemmaEffect;
}

/** None for a letter of an event that the game does not know. */
export function listDilemmaChoices(career: Career, { dilemma }: InboxMessage): DilemmaChoice[] {
  const event = dilemma && findDilemmaEvent(dilemma.id);
  if (!event) return [];
  const context = dilemmaTextContext(career, dilemma);
  // The index ties a choice to its answer letter and later to the pick. The label is looked up
  // under the event's id, the outcome under the story key.
  return event.choices.map((fx, i) => ({
    label: dilemmaText(`${event.id}.${answerLetters[i]}.label`, context),
    out: dilemmaText(`${storyKey(dilemma)}.${answerLetters[i]}.out`, context),
    fx,
  }));
}

/** False: nothing has changed. */
export function answerDilemma(career: Career, letterId: number, pick: number): boolean {
  const { inbox, round, season } = career;
  const letter = inbox.find(({ id }) => id === letterId);
  // A missing letter, one without a dilemma, one that is not actionable and an index out of range
  // all end here, before anything is written.
  const choice =
    letter?.dilemma && isInboxItemActionable(career, letter) && listDilemmaChoices(career, letter)[pick];
  if (!choice) return false;
  const { id, player, rival } = letter.dilemma!;
  // Absent people are left out as keys rather than set to undefined, and the echo below copies the
  // same shape.
  const subject: DilemmaSubject = {
    ...(player !== undefined && { player }),
    ...(rival !== undefined && { rival }),
  };
  applyDilemmaEffect(career, choice.fx, subject);
  letter.dilemma!.pick = pick;
  letter.read = true;
  if (id === "family" && player !== undefined) getPlayerMind(ensurePeople(career), player).family = true;
  const later = dilemmaFollowUps.find((plan) => plan.id === id && plan.pick === pick);
  if (later) {
    // An answer in round 12 with an after of 3 falls due in round 15; the season is stored beside
    // it.
    career.echoes = [...(career.echoes ?? []), { id, pick, ...subject, due: round + later.after, season }];
  }
  return true;
}

export function applyDilemmaEffect(career: Career, fx: DilemmaEffect, { player }: DilemmaSubject): void {
  // The effect's player part is renamed mood because the subject's player id already has that
  // name. What is not picked out here goes on in the bundle.
  const { player: mood, media, rep, cash, bench, promote, ...bundle } = fx;
  applyEffectBundle(career, {
    ...bundle,
    ...(mood && player !== undefined && { player: { id: player, ...mood } }),
  });
  // Rounded, then limited: 9.8 plus 0.5 gives 10.3 and is stored as 10.
  if (media) career.media = clamp(toHundredths((career.media ?? 0) + media), -10, 10);
  if (rep) changeReputation(career, rep);
  if (cash) {
    const text = dilemmaText(cash > 0 ? "cash.income" : "cash.expense");
    addFinanceEntry(career, career.round, text, cash * clubMoneyScale(career.club), "diger");
  }
  const status = bench && player !== undefined ? career.status[player] : undefined;
  // Only a ban of exactly 0 is raised to 1, so a player already banned keeps his ban and gets no
  // leave mark.
  if (status?.ban === 0) Object.assign(status, { ban: 1, ...(bench === "leave" && { leave: true }) });
  if (promote && player !== undefined) removeFromU19(career, player);
}

/**
 * Halves round upwards: 0.125 becomes 0.13, but -0.125 becomes -0.12.
 */
export const toHundredths = (value: number): number => Math.round(value * 100) / 100;
