/*
 * Runs a talk between the manager and one of his players, from calling him in to the answer and
 * perhaps a new contract. openPlayerMeeting puts the meeting into the hub's state, and the page
 * and its actions rely on finding it there, so it has to come first. Storing a reply turns the
 * same page from a choice into a result: the answers are disabled, and his reaction and its
 * consequences appear. The opening, his state of mind on arrival and the reply are kept in the
 * meeting, while trust, squad status and contract terms are read from the career at each drawing.
 */
import "./meeting.css";
import type { Career } from "../../career/career.ts";
import { currentWeekKey, lastWeekKey } from "../../career/week_keys.ts";
import { findOwnPlayer } from "../../career/whereabouts.ts";
import { midSentence } from "../../i18n/labels.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { formatMoney } from "../../i18n/money.ts";
import { formatPercent } from "../../i18n/numbers.ts";
import { positionAbbreviation } from "../../i18n/position_labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import { openTalk, type TalkOpening } from "../../media/dressing_room/openings.ts";
import { ensurePeople } from "../../media/dressing_room/people.ts";
import { describePlayerPromise } from "../../media/dressing_room/promises.ts";
import {
  newContractDue,
  promisedGames,
  type TalkAnswer,
  type TalkReply,
  type TalkTopic,
} from "../../media/dressing_room/replies.ts";
import {
  expectedPlayShare,
  getPlayerSquadStatus,
  shownSquadStatus,
} from "../../media/dressing_room/talk_view.ts";
import { answerPlayerTalk, getPlayerTalkTopic, type SpokenReply } from "../../media/dressing_room/talks.ts";
import { talkText } from "../../media/dressing_room/texts.ts";
import type { PlayerMind } from "../../media/records.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { PlayerId } from "../../model/ids.ts";
import { professionalismLabel } from "../../model/professionalism.ts";
import { renewalDemand } from "../../transfers/expiring_contracts.ts";
import { renewContractAtAsking } from "../../transfers/player_contracts.ts";
import { squadRoleLabels } from "../../transfers/squad_roles.ts";
import { nextBids } from "../../transfers/windows.ts";
import { contractOf } from "../../world_data/in_career/foreign_clubs.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { contractEnd } from "../frame/contract_end.ts";
import { fact } from "../frame/facts.ts";
import { ageText } from "../frame/people.ts";
import type { Action, HubPage } from "../page.ts";
import { type HubState, ownState } from "../state.ts";
import { appearanceDots, moodIn, moodMark, trustDial, trustWords } from "./moods.ts";
import { playersDeadlineText } from "./promise_book.ts";

/**
 * One talk as the office page needs it. The two optional fields start unset, and calling somebody
 * in replaces the whole object, so nothing said to the last player carries over.
 */
interface Meeting {
  id: PlayerId;
  topic: TalkTopic;
  /** what the manager can say */
  answers: readonly TalkAnswer[];
  /** how he felt as he came in, and what he said */
  mind: PlayerMind | undefined;
  opening: TalkOpening;
  /** what the manager has said, and what came of it */
  reply?: { answer: TalkAnswer; res: SpokenReply };
  /** his contract was extended here */
  renewed?: true;
}

/**
 * The meeting sits inside a holder object kept under its own key, so it can be replaced while
 * every caller still reaches it through the same holder. Before the first call the holder is
 * empty.
 */
const room = (hub: HubState): { meeting?: Meeting } => ownState(hub, "meeting", () => ({}));

/** Calls one of ours into the office. */
export const openPlayerMeeting: Action = (career, value, { hub }) => {
  const id = Number(value);
  // Without a topic there is nothing to talk about: no meeting is stored, no screen opens and his
  // letters stay as they were.
  const talk = getPlayerTalkTopic(career, id);
  if (!talk) return undefined;
  // A copy, so that it still tells how he came in if the answer alters the live record.
  // renderReply compares against it to see whether his wish to leave is new. A player without a
  // record gives undefined.
  const mind = structuredClone(ensurePeople(career).minds[id]);
  const { topic, answers } = talk;
  const before = room(hub).meeting;
  // called in again before he had an answer, he repeats himself
  const isSame = before?.id === id && before.topic === topic && !before.reply;
  // Another player, another topic or a talk already answered asks openTalk for a new opening.
  // Otherwise only the opening is carried over; the answers and his mind are still the ones just
  // fetched.
  const opening = isSame ? before.opening : openTalk(career, id, topic);
  room(hub).meeting = { id, topic, answers, mind, opening };
  // Every letter that asks for a meeting with him counts as read, wherever the manager called him
  // in from.
  for (const letter of career.inbox) if (letter.meet === id) letter.read = true;
  return { changed: true, open: { screen: "meet" } };
};

/** The manager's office: a player, and what to say to him. */
export const meetingPage: HubPage = {
  render: (career, hub) => renderManagersOffice(career, room(hub).meeting!),
  actions: {
    reply(career, answer, { hub }) {
      const meeting = room(hub).meeting!;
      // Stops a second answer before it reaches the career, so one talk can't have its effects
      // twice.
      if (meeting.reply) return undefined;
      const res = answerPlayerTalk(career, meeting.id, answer as TalkAnswer);
      // A refusal is handed back before the reply is stored, so the talk stays open and another
      // answer can still be given.
      if ("refused" in res) return res;
      meeting.reply = { answer: answer as TalkAnswer, res };
      return { changed: true };
    },
    "meet-renew"(career, id, { hub }) {
      renewContractAtAsking(career, Number(id));
      // From here on the key for extending is gone, the promise is shown as kept without its
      // deadline, and a note mentions the renewal.
      room(hub).meeting!.renewed = true;
      return { changed: true };
    },
    // whatever lies behind the office is on show again
    "meet-done": () => ({ open: { screen: "hub" } }),
  },
};

function renderManagersOffice(career: Career, meeting: Meeting): string {
  const { id, topic } = meeting;
  const player = findOwnPlayer(career, id);
  const back = `<button type="button" class="key bare" data-meet-done aria-label="${translate("Geri", "Back")}">‹</button>`;
  const title = player ? `${playerNameMarkup(player)} · ${talkText(`topic.${topic}`)}` : "";
  // He may have left the club, or his topic may have lapsed, since the meeting was stored; then
  // the office is shown without him. This check also lets renderNotebook take a topic for granted.
  const inside =
    player && getPlayerTalkTopic(career, id)
      ? `<div class="room">${renderChair(career, player, meeting)}${renderTable(career, player, meeting)}</div>`
      : `<p class="empty">${talkText("office.gone")}</p>`;
  return `<div class="screen talk"><header>${back}<h1>${translate("Hocanın odası", "Manager's office")}</h1><p class="soft cut">${title}</p></header>${inside}</div>`;
}

/** Who sits there. */
function renderChair(career: Career, player: CareerPlayer, { mind }: Meeting): string {
  const { id, no, roles, prof } = player;
  const status = shownSquadStatus(career, player);
  const trust = Math.round(ensurePeople(career).trust);
  const about = [
    ...roles.slice(0, 2).map((role) => positionAbbreviation(role)),
    ageText(ageIn(career.season, player)),
  ];
  // His own view of his place can differ from the status shown. The expected share follows his own
  // view, and his role is named beside it only where the two differ, so the same label doesn't
  // appear twice.
  const own = getPlayerSquadStatus(career, player);
  const values = { share: formatPercent(expectedPlayShare[own]), role: midSentence(squadRoleLabels[own]) };
  const share =
    own === status
      ? translateWith("beklediği oynama payı ~{share}", "expects to play ~{share}", values)
      : translateWith("kendi gözünde {role} · ~{share}", "in his own eyes {role} · ~{share}", values);
  // A missing shirt number, or 0, leaves the shirt blank. Mood is read from the live record and so
  // can move with the answer, while the recent games come from the copy made as he walked in.
  return `<aside class="chair scroll" tabindex="0" aria-label="${escapeHtml(player.name)}">
    <i class="shirt">${no || ""}</i><div><h2>${playerNameMarkup(player)}</h2><span class="soft">${about.join(" · ")}</span></div>
    <dl class="facts lines">
      ${fact(translate("Kadrodaki yeri", "Squad status"), `${escapeHtml(squadRoleLabels[status])}<small>${share}</small>`)}
      ${fact(translate("Mutluluk", "Happiness"), moodMark(moodIn(ensurePeople(career), id), mind))}
      ${fact(translate("Son maçlar", "Recent games"), appearanceDots(mind))}
      ${fact(translate("Karakter", "Character"), escapeHtml(professionalismLabel(prof)))}
      ${contractFact(career, id)}
    </dl>
    <p class="word">${trustDial(trust)}<b>${trust}</b><span><b>${translate("Sözüne güven", "Trust in your word")}</b><small>${trustWords(trust)}</small></span></p>
  </aside>`;
}

/** What he earns, so that a new contract can be judged. */
function contractFact(career: Career, id: PlayerId): string {
  const contract = contractOf(career, id);
  // A player without a contract gets no row at all, as the empty string adds nothing to the list.
  if (!contract) return "";
  const { wage, until } = contract;
  return fact(
    translate("Sözleşme", "Contract"),
    `${formatMoney(wage)}/${translate("yıl", "yr||of a wage")}`,
    contractEnd(career, until),
  );
}

function renderTable(career: Career, player: CareerPlayer, meeting: Meeting): string {
  const { topic, reply } = meeting;
  const { text, which, club = "" } = meeting.opening;
  const name = playerNameMarkup(player);
  const opening = escapeHtml(talkText(text, { club: getClubName(club) }, which));
  const first = reply
    ? `<p class="asked soft">${opening}</p>`
    : `<p class="says"><span class="label"><b>${name}</b> · ${talkText(`topic.${topic}`)}</span>${opening}</p>`;
  // Before an answer the only way out here is to cancel. That leaves the meeting stored without a
  // reply, so calling him in again on the same topic brings the same opening.
  return `<div class="table">${first}${renderNotebook(career, player, meeting)}<div class="end">${reply ? renderReply(career, player, meeting, reply.res) : doneKey("key", translate("Vazgeç", "Cancel"))}</div></div>`;
}

const doneKey = (look: string, text: string): string =>
  `<button type="button" class="${look}" data-meet-done>${text}</button>`;

function renderNotebook(career: Career, player: CareerPlayer, meeting: Meeting): string {
  const { reply, renewed } = meeting;
  const title = translate("Ne diyeceğim?", "What do I say?");
  // Once he has been answered, another talk may not be allowed yet. The reply therefore counts
  // first; otherwise the list with the chosen answer could give way to the line saying it is too
  // soon.
  const isOpen = reply !== undefined || getPlayerTalkTopic(career, player.id)!.ok;
  const answers = meeting.answers.map((answer, i) => {
    const isSaid = reply?.answer === answer;
    // The terms he wants belong only to the answer that promises a contract. After a renewal they
    // are left out, since the demand would then be worked out for a player already extended.
    const wish = answer === "talk" && !renewed ? contractWish(career, player.id) : [];
    const note = [answerNote(career, player, answer), ...wish].join(" · ");
    return `<li${isVow(answer) ? ' class="vow"' : ""}><button type="button" value="${i + 1}"${isSaid ? ' class="on"' : ""} data-reply="${answer}"${reply ? " disabled" : ""}><span class="hand">${talkText(`say.${answer}`)}</span><small>${note}</small></button></li>`;
  });
  return `<section class="notebook card paper scroll" tabindex="0" aria-label="${title}">
    <header class="ruled"><h2 class="heading">${title}</h2><small>${escapeHtml(career.manager)} · ${translate("not defteri", "notebook")}</small></header>
    ${isOpen ? `<ol>${answers.join("")}</ol>` : `<p class="hand">${talkText("office.soon")}</p>`}
    ${reply ? renderWord(career, reply.res, renewed) : ""}
  </section>`;
}

/** Answers that bind him. */
const isVow = (answer: TalkAnswer): boolean => ["promise", "talk", "later", "fair"].includes(answer);

function answerNote(career: Career, player: CareerPlayer, answer: TalkAnswer): string {
  // Both kinds of promise are measured from the current week and the last week of the season, so
  // the notes change as the season runs out.
  const weeks = { key: currentWeekKey(career), seasonEnd: lastWeekKey(career) };
  if (answer === "talk") {
    const due = newContractDue(weeks);
    const contract = resolveDualText(describePlayerPromise({ kind: "contract" }));
    return talkText("note.promise", {
      promise: `${contract} · ${playersDeadlineText(career, { kind: "contract", due })}`,
    });
  }
  // Every answer except "talk" is given the promise of games to fill into its note. Its size
  // follows from the status he sees himself in, not from the one shown for him.
  const games = promisedGames(getPlayerSquadStatus(career, player), weeks);
  return talkText(`note.${answer}`, { promise: describePlayerPromise({ kind: "minutes", ...games }) });
}

/** What the manager lets himself in for. */
function contractWish(career: Career, id: PlayerId): string[] {
  // A demand beyond the wage budget only adds a warning here and leaves the answer open to choose;
  // it is renewKey that blocks the signing itself.
  const { wage, until, fits } = renewalDemand(career, id);
  const wish = talkText("note.talk.wish", { wage: formatMoney(wage), until: contractEnd(career, until) });
  return fits ? [wish] : [wish, talkText("note.talk.short")];
}

function renderWord(career: Career, { word, mood }: TalkReply, isKept = false): string {
  const stamp = `<b class="stamp ${mood}">${talkText(`office.mood.${mood}`)}</b>`;
  // An answer without a promise still gets the stamp with his mood, but there is nothing to write
  // down beside it.
  if (!word)
    return `<footer><div><span class="label">${talkText("office.word.no")}</span></div>${stamp}</footer>`;
  const promise = resolveDualText(describePlayerPromise(word));
  const deadline = playersDeadlineText(career, word);
  // A promise fulfilled on the spot no longer needs its deadline, so only the promise itself
  // remains.
  const [label, text] = isKept
    ? [translate("Tutuldu", "Kept"), promise]
    : [talkText("office.word.yes"), `${promise} · ${deadline}`];
  return `<footer><div><span class="label">${label}</span><span class="hand">${escapeHtml(text)}</span></div>${stamp}</footer>`;
}

/** What he says to it, what that means, and the way out. */
function renderReply(
  career: Career,
  player: CareerPlayer,
  { renewed, mind }: Meeting,
  res: SpokenReply,
): string {
  const trust = Math.round(ensurePeople(career).trust);
  const bids = nextBids(career);
  // Doubt needs an explicit false, as a reply that says nothing about belief mustn't count as
  // disbelief. The note on leaving is held back if he was put on the list, which has its own note,
  // or if he already wanted out on arrival. Whatever doesn't apply is falsy and gets dropped at
  // the end.
  const notes = [
    res.believed === false && talkText("office.note.doubted", { trust }),
    res.loan && talkText(`office.note.loan.${bids}`),
    res.list && talkText(bids === "never" ? "office.note.list.never" : "office.note.list"),
    res.out &&
      !res.list &&
      !mind?.out &&
      talkText(bids === "never" ? "office.note.out.never" : "office.note.out"),
    renewed && talkText("office.note.renewed"),
  ].flatMap((note) => note || []);
  const said = `<div><p class="says"><span class="label"><b>${playerNameMarkup(player)}</b></span>${talkText(res.say, {}, res.which)}</p>${notes.map((note) => `<p class="note small">${note}</p>`).join("")}</div>`;
  const leave = translate("Odadan çık", "Leave the room");
  // Leaving is the gold key when nothing is left to do. While a renewal is on offer, that key
  // takes the gold and leaving becomes the plain one.
  if (!res.renew || renewed) return `${said}<div class="keys">${doneKey("key gold", leave)}</div>`;
  return `${said}<div class="keys">${renewKey(career, player.id)}${doneKey("key", leave)}</div>`;
}

function renewKey(career: Career, id: PlayerId): string {
  // The terms are worked out again at each drawing, so the key follows the present budget. If they
  // don't fit, it is disabled and gives the reason in place of the terms.
  const { wage, until, fits } = renewalDemand(career, id);
  const terms = translateWith("{wage}/yıl, {until}", "{wage}/yr, {until}", {
    wage: formatMoney(wage),
    until: contractEnd(career, until),
  });
  const note = fits ? terms : translate("Maaş bütçesi yetmiyor", "Not enough wage budget");
  return `<button type="button" class="key gold lines" data-meet-renew="${id}"${fits ? "" : " disabled"}><b>${translate("Sözleşmesini uzat", "Extend his contract")}</b><small>${note}</small></button>`;
}
