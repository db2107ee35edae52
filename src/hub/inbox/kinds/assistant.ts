import type { Career } from "../../../career/career.ts";
import type { InboxMessage } from "../../../career/records.ts";
import { coachSkillNames } from "../../../club/manager/coach_card.ts";
import type { SkillRise } from "../../../club/manager/records.ts";
import { translate } from "../../../i18n/translate.ts";
import { escapeHtml } from "../../../markup/markup.ts";
import { coachingKey, type LetterKind, letterText } from "../letter_kind.ts";
import { senderName } from "../senders.ts";

/** From the man at the manager's side; at the season's end with the manager's own report. */
export const assistantLetter: LetterKind = {
  isOf: ({ from }) => from === "yardimci",
  look(career, letter) {
    const report = letter.tag === "coaching" && coachingReport(career, letter);
    return {
      name: senderName(letter),
      role: translate("Teknik ekip", "Coaching staff"),
      signature: translate("Yardımcı antrenörün", "Your assistant"),
      byHand: true,
      ...(report && { text: report, keys: coachingKey() }),
    };
  },
};

/** His lines about the skills that rose, as they stand on the coaching card. */
function coachingReport(career: Career, letter: InboxMessage): string {
  const { last } = career.coach ?? {};
  if (!last?.ups.length || last.season !== career.season) return "";
  const [greeting, ...rest] = letter.body;
  const end = rest.slice(last.ups.length);
  return `${letterText(career, { ...letter, body: [greeting!] })}<ul class="enclosed ups">${last.ups.map(riseRow).join("")}</ul>${letterText(career, { ...letter, body: end })}`;
}

/** Every coach has them; what lies above he has learnt. */
const freeSkill = 7;

const riseRow = ({ skill, from, to, why }: SkillRise): string =>
  `<li><b>${escapeHtml(coachSkillNames[skill])}</b><span class="num">${from} → <b>${to}</b></span><i class="pips" style="--value:${to};--base:${freeSkill}"></i><small>${escapeHtml(why)}</small></li>`;
