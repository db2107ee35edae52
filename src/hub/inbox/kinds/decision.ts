/*
 * Shows a dilemma with its possible answers as keys, and afterwards the same answers with the
 * chosen one marked and what came of it. A tap sends the letter's id and the index of the answer
 * to answerDilemma; the next render then finds `pick` set. That index ties together the choices,
 * their letters and the pick, so the order of the choices has to stay the same between drawing and
 * answering.
 */
import "./decision.css";
import type { Career } from "../../../career/career.ts";
import { isInboxItemActionable } from "../../../career/inbox.ts";
import type { InboxMessage } from "../../../career/records.ts";
import { translate } from "../../../i18n/translate.ts";
import { escapeHtml } from "../../../markup/markup.ts";
import { answerDilemma, listDilemmaChoices } from "../../../media/dilemmas/answers.ts";
import { answerLetters } from "../../../media/dilemmas/events.ts";
import { linkNames } from "../../profiles/links.ts";
import { type LetterKind, letterText } from "../letter_kind.ts";
import { decisionName } from "../senders.ts";

/** Something has happened at the club, whoever writes of it: the answers are cards beside the text. */
export const decisionLetter: LetterKind = {
  // Goes by the dilemma and not by the sender, so it also fits letters that boardLetter, for one,
  // would claim by `from`.
  isOf: ({ dilemma }) => dilemma !== undefined,
  look: (career, letter) => ({
    name: decisionName(),
    role: roleOf(letter),
    signature: translate("Hocanın defteri", "The manager's notebook"),
    text: `<div class="told">${letterText(career, letter)}</div>${renderAnswers(career, letter)}`,
  }),
  actions: {
    dilemma(career, value) {
      // The value joins both numbers: "12:1" is the second answer to letter 12.
      const [letter, pick] = value.split(":").map(Number);
      // When answerDilemma returns false, no change is reported.
      return answerDilemma(career, letter!, pick!) ? { changed: true } : undefined;
    },
  },
};

function roleOf({ from, dilemma }: InboxMessage): string {
  // a secret is in no newspaper
  if (dilemma?.id === "agent") return translate("Telefonla", "By phone");
  // The sender is asked only after the "agent" dilemma is dealt with, which reads "By phone"
  // whoever wrote.
  if (from === "yonetim") return translate("Yönetim kurulu", "The board");
  if (from === "basin") return translate("Basın", "The press");
  return from === "yardimci" ? translate("Teknik ekip", "Coaching staff") : translate("Kulüp", "Club");
}

function renderAnswers(career: Career, letter: InboxMessage): string {
  const choices = listDilemmaChoices(career, letter);
  const { pick } = letter.dilemma!;
  // Used for open and given answers alike, so an answer keeps its letter and label after the
  // decision.
  const face = (i: number): string => `<i>${answerLetters[i]}</i>${escapeHtml(choices[i]!.label)}`;
  // Only an open letter gets buttons; below, the answers are plain paragraphs that cannot be
  // tapped.
  if (isInboxItemActionable(career, letter)) {
    const keys = choices.map(
      (_, i) =>
        `<button type="button" class="key answer" data-dilemma="${letter.id}:${i}">${face(i)}</button>`,
    );
    const hint = translate(
      "Seçimin soyunma odasında, tribünde, yönetimde ve basında iz bırakır.",
      "Your choice leaves a mark in the dressing room, the stands, the boardroom and the press.",
    );
    return `<div class="answers">${keys.join("")}</div><p class="leaves small soft">${hint}</p>`;
  }
  const answers = choices.map((_, i) => `<p class="key answer${i === pick ? " on" : ""}">${face(i)}</p>`);
  // Index 0 is a real pick, hence the test for undefined. A letter that closed without an answer
  // has no outcome and is tagged "Too late".
  const choice = pick === undefined ? undefined : choices[pick];
  const outcome = choice ? `<p class="outcome">${linkNames(career, choice.out, [career.club])}</p>` : "";
  const verdict =
    pick === undefined
      ? `<b class="tag">${translate("Artık çok geç", "Too late")}</b>`
      : `<b class="tag good">${translate("Karar verildi", "Decided")}</b>`;
  return `<div class="answers given">${answers.join("")}${outcome}${verdict}</div>`;
}
