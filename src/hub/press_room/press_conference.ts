/*
 * Holds the state of a press conference and draws the room from it. The number of answers in
 * `said` is at the same time the place of the question being asked, so progress is kept nowhere
 * else. A card in `pick` turns the blank page into a draft, and `end` replaces the whole room with
 * the closing page. Rendering changes none of this: the buttons only carry data attributes, whose
 * names are those of the press page's actions.
 */
import type { Career } from "../../career/career.ts";
import { quoted } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { answerText, toneLabel } from "../../media/press/answer_texts.ts";
import { type PressOutcome, writeFrontPage } from "../../media/press/conference.ts";
import { questionText } from "../../media/press/question_texts.ts";
import type { GivenAnswer, PressAnswer, PressQuestion } from "../../media/press/records.ts";
import { outletName, outletOf, pressMicrophones, reporterName } from "../../media/press/reporters.ts";
import { vowText } from "../../media/press/vow_texts.ts";
import type { PressVow, PressVowKind } from "../../media/records.ts";
import { hasPage } from "../known_pages.ts";
import { renderAnswerEffects } from "./answer_effects.ts";
import { renderBlankPage, renderFrontPage } from "./front_page.ts";

/** Lives as long as the manager is in the room. */
export interface PressConference {
  /**
   * The order must stay as it is while he is in the room, because `said.length` points into this
   * list.
   */
  qs: readonly PressQuestion[];
  /** the question after them is being asked */
  said: GivenAnswer[];
  /** place of the answer that he holds in his hand */
  pick?: number;
  /** once every question has its answer */
  end?: PressOutcome;
}

/**
 * Each conference needs an array of its own for `said`, as answers are pushed into it in place.
 */
export const newPressConference = (qs: readonly PressQuestion[]): PressConference => ({ qs, said: [] });

export function renderPressConference(career: Career, conference: PressConference): string {
  const { qs, said, pick, end } = conference;
  // This has to come before the question is looked up: with three of three questions answered,
  // `said.length` is 3 and `qs[3]` does not exist.
  if (end) return renderEnd(career, end);
  const q = qs[said.length]!;
  // Compared with undefined because 0 is a valid pick, the first card.
  const a = pick === undefined ? undefined : q.answers[pick];
  // The pick shows in three places at once: the draft on the left, the marked card and the button
  // to say it. Without a pick that button is missing, so there is nothing to confirm.
  return `<div class="pr-room">
    <div class="pr-left">${a ? renderDraft(career, { q, a }) : renderBlankPage()}</div>
    <div class="pr-desk">
      <div class="question">
        <p>${renderStep(said.length, qs.length)}<b>${escapeHtml(reporterName(q))}</b> ${escapeHtml(outletName(q))}</p>
        <h2>${escapeHtml(questionText(q))}</h2>
      </div>
      <ol class="pr-cards scroll" data-question="${said.length}">${q.answers.map((answer, i) => renderCard(q, answer, i, i === pick)).join("")}</ol>
      <div class="edge">
        ${renderMicrophones(q)}
        <button type="button" class="key" data-pskip>${translate("Yardımcımı gönder", "Send my assistant")}</button>
        ${a ? `<button type="button" class="key gold" data-psay>${translate("Bunu söyle", "Say this")}</button>` : ""}
      </div>
    </div>
  </div>`;
}

/** The headline as if the conference ended with this answer. */
function renderDraft(career: Career, given: GivenAnswer): string {
  // The page is written from this one answer alone, so what he said to earlier questions does not
  // appear in the draft. The effects below it are likewise those of this answer and not a running
  // total.
  return (
    renderFrontPage(career, writeFrontPage(career, [given]), true) + renderAnswerEffects(career, given.a)
  );
}

function renderStep(answered: number, count: number): string {
  // A single question needs no progress display.
  if (count === 1) return "";
  // With one of three questions answered, the dots are one filled, one current and one empty, and
  // the label reads 2/3, because `answered` counts from zero and the label from one.
  const dots = Array.from({ length: count }, (_, i) =>
    i < answered ? '<i class="on"></i>' : i === answered ? '<i class="now"></i>' : "<i></i>",
  );
  return `<span class="step">${translate("Soru", "Question")} ${answered + 1}/${count} ${dots.join("")}</span>`;
}

/**
 * `place` is the index in `q.answers`. It travels through `data-pa` as text and is turned back
 * into a number by the `pa` action, so the cards must be drawn in the order of the answers.
 */
function renderCard(q: PressQuestion, answer: PressAnswer, place: number, isOn: boolean): string {
  const look = `card paper${isOn ? " on" : ""}${answer.vow ? " vow" : ""}`;
  const stamp = answer.vow ? `<b class="vowed">${translate("Söz", "Vow")}</b>` : "";
  return `<li class="${look}"><button type="button" data-pa="${place}" aria-pressed="${isOn}"><i>${toneLabel(answer)}</i>${stamp}<span class="hand">${escapeHtml(answerText(q, answer, "say"))}</span></button></li>`;
}

function renderMicrophones(question: PressQuestion): string {
  const outlet = outletOf(question);
  // `outletOf` gives a place in this same list, so comparing indexes finds the microphone of the
  // outlet that asks. The colours and the place go to the stylesheet as custom properties.
  const all = pressMicrophones().map(
    ({ letters, colours: [back, front] }, i) =>
      `<i class="pr-mic${i === outlet ? " live" : ""}" style="--mb:${back};--mf:${front};--mi:${i}">${letters}</i>`,
  );
  // Hidden from screen readers because the outlet's name already stands as text above the
  // question.
  return `<div class="pr-mics" aria-hidden="true">${all.join("")}</div>`;
}

function renderEnd(career: Career, { page, vows }: PressOutcome): string {
  const note = translate(
    "Manşet Haberler'de. Cevaplarının etkisi takıma, taraftara ve yönetime işledi.",
    "The headline is in News. Your answers have reached the squad, the fans and the board.",
  );
  // The page is taken for granted here: `end` is set only after the last question has been
  // answered, so there is at least one answer to report.
  return `<div class="pr-room done">
    <div class="pr-left">${renderFrontPage(career, page!)}</div>
    <div class="pr-desk">
      <h2>${translate("Toplantı bitti", "Press conference over")}</h2>
      <p class="soft">${note}</p>
      ${vows.length > 0 ? renderVows(vows) : `<p class="soft">${translate("Kamuoyuna bir söz vermedin.", "You made no public vow.")}</p>`}
      <button type="button" class="key gold" data-pdone>${translate("Salondan çık", "Leave the room")}</button>
    </div>
  </div>`;
}

/**
 * Typed as a record over the vow kinds, so a new kind does not compile until it has its text here.
 * Turkish comes first in each pair, because the pair is spread straight into `translate`.
 */
const judgements: Readonly<Record<PressVowKind, readonly [turkish: string, english: string]>> = {
  win: ["maçın sonunda bakılacak", "judged at full time"],
  keep: ["transfer döneminin sonunda bakılacak", "judged when the window shuts"],
  title: ["sezonun sonunda bakılacak", "judged at season's end"],
  sign: ["transfer döneminin sonunda bakılacak", "judged when the window shuts"],
};

function renderVows(vows: readonly PressVow[]): string {
  const rows = vows.map(
    (vow) =>
      `<li><span class="hand">${escapeHtml(quoted(vowText(vow)))}</span><span class="small soft">${translate(...judgements[vow.kind])}</span></li>`,
  );
  // The hint where to find the promises is shown only if the `room` page is known, so that it does
  // not point to a place he cannot open.
  const book = translate("Soyunma odası → Söz defteri'nde.", "In Dressing room → Promises.");
  return `<section class="pr-vows card paper scroll" tabindex="0" aria-label="${translate("Kamuoyuna verdiğin sözler", "Vows made in public")}">
    <h3 class="heading">${translate("Kamuoyuna verdiğin sözler", "Vows made in public")}</h3>
    <ul>${rows.join("")}</ul>
    ${hasPage("room") ? `<p class="small soft">${book}</p>` : ""}
  </section>`;
}
