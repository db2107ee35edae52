/*
 * Connects the press room to the hub: opening it stores a new conference in the hub state, the
 * actions move that conference on, and rendering draws whatever it finds there. Opening has to
 * come first, because the others read the stored conference without checking for it. The career is
 * touched at two points only, after the last answer or on leaving before that; until then the
 * answers live in the hub state alone.
 */
import "./press_room.css";
import type { Career } from "../../career/career.ts";
import { translate } from "../../i18n/translate.ts";
import { applyPressAnswers, listPressQuestions } from "../../media/press/conference.ts";
import { getPressRoomTitle } from "../../media/press/question_texts.ts";
import type { Action, HubPage, Outcome } from "../page.ts";
import type { HubState } from "../state.ts";
import { newPressConference, type PressConference, renderPressConference } from "./press_conference.ts";

const place = "press";
const conferenceIn = ({ own }: HubState): PressConference => own.get(place) as PressConference;

/** For the card of the next match: what the press wants to talk about. */
export function pressConferenceStrip(career: Career): { press?: string } {
  const [first] = listPressQuestions(career);
  return first ? { press: getPressRoomTitle(first) } : {};
}

export const openPressRoom: Action = (career, _, { hub }) => {
  const questions = listPressQuestions(career);
  // With no questions the room does not open, so a stored conference has at least one; the title
  // in `render` relies on that.
  if (questions.length === 0) return undefined;
  hub.own.set(place, newPressConference(questions));
  return { open: { screen: "press" } };
};

/** Questions before a match, cue cards to answer them, and what tomorrow's paper makes of it. */
export const pressPage: HubPage = {
  render(career, hub) {
    const conference = conferenceIn(hub);
    return `<section class="screen press-room">
      <header><button type="button" class="key bare" data-pback aria-label="${translate("Geri", "Back")}">‹</button><h1>${translate("Basın salonu", "Press room")}</h1><p class="soft cut">${getPressRoomTitle(conference.qs[0]!)}</p></header>
      ${renderPressConference(career, conference)}
    </section>`;
  },
  actions: {
    pa(career, value, { hub }) {
      const conference = conferenceIn(hub);
      // A second tap on the card in hand says it, while a tap on another card only swaps it. The
      // value arrives as text, so "1" has to become 1 before the comparison.
      if (conference.pick === Number(value)) return say(career, conference);
      conference.pick = Number(value);
      return undefined;
    },
    psay: (career, _, { hub }) => say(career, conferenceIn(hub)),
    pskip: (career, _, { hub }) => leave(career, conferenceIn(hub)),
    pdone: toOffice,
    // the press waits for whoever has said nothing yet
    pback(career, _, { hub }) {
      const conference = conferenceIn(hub);
      // After the end the answers have already been applied, so going back only opens the office;
      // leaving once more would apply them twice.
      return conference.said.length > 0 && !conference.end ? leave(career, conference) : toOffice();
    },
  },
};

function say(career: Career, conference: PressConference): Outcome | void {
  const { qs, said, pick } = conference;
  const q = qs[said.length];
  // Does nothing when every question has been answered or no card is in hand.
  if (!q || pick === undefined) return undefined;
  said.push({ q, a: q.answers[pick]! });
  // The pick is a place among the answers of the question just answered and would mark a card of
  // the next one.
  delete conference.pick;
  if (said.length < qs.length) return undefined;
  conference.end = applyPressAnswers(career, qs, said);
  return { changed: true };
}

/** What he has said until now counts; his assistant does the rest. */
function leave(career: Career, { qs, said }: PressConference): Outcome {
  // `said` may be empty or shorter than `qs`, which goes along in full. A card still in hand is
  // not counted.
  applyPressAnswers(career, qs, said);
  return { changed: true, ...toOffice() };
}

function toOffice(): Outcome {
  return { open: { tab: "home" } };
}
