/*
 * Writes the board's two letters to a manager in trouble, a plain warning and a last chance. Both
 * put a message into the inbox under the same kind, and neither decides anything: when to send
 * them, and what follows, is up to the caller.
 */
import type { Career } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText, markMoney } from "../../i18n/markers.ts";
import type { Week } from "../../model/ids.ts";
import { compensationNow } from "../manager/contract.ts";

/** The board will wait for so many weeks, only because a dismissal costs money. */
export function sendLastChance(career: Career, week: Week, weeks: number): void {
  // Worked out for the week of the letter, then marked as money so that both languages share one
  // value.
  const values = { compensation: markMoney(compensationNow(career, week)) };
  // The text knows two delays. Exactly 2 gives the sentence with two weeks and any other number
  // the one with one week, so a longer delay needs its own wording.
  pushInbox(career, week, "yonetim", dualText("Son şans", "Last chance"), [
    dualText(
      "Hocam, yönetim kurulu görevden almayı konuştu.",
      "Boss, the board has discussed dismissing you.",
    ),
    weeks === 2
      ? dualWith(
          "Sözleşmendeki tazminat ({compensation}) yüzünden iki hafta daha bekleyeceğiz. Sonuç almamız şart.",
          "Because of the compensation in your contract ({compensation}) we will wait two more weeks. We need results.",
          values,
        )
      : dualWith(
          "Sözleşmendeki tazminat ({compensation}) yüzünden bir hafta daha bekleyeceğiz. Sonuç almamız şart.",
          "Because of the compensation in your contract ({compensation}) we will wait one more week. We need results.",
          values,
        ),
  ]);
}

/**
 * Names no sum and no deadline, so it needs nothing but the week.
 */
export function sendWarning(career: Career, week: Week): void {
  pushInbox(career, week, "yonetim", dualText("Yönetimden uyarı", "A warning from the board"), [
    dualText(
      "Hocam, son haftalardaki sonuçlar yönetim kurulunda konuşuldu.",
      "Boss, recent results were discussed at board level.",
    ),
    dualText(
      "Güvenimiz azaldı. Önümüzdeki maçlarda toparlanmamız şart.",
      "Our confidence has dropped. We must recover in the coming games.",
    ),
  ]);
}
