/*
 * Builds the board page as one HTML string and ties its buttons to actions. Its own state is a
 * small record kept in the hub, which holds whether the resignation sheet is open and whom the
 * manager has backed during this visit. Arriving deletes the record and the next read creates an
 * empty one, so each visit begins with the sheet closed and no fresh choice. Actions write to the
 * career or to that record, and the next render shows what came of it.
 */
import "./board_page.css";
import type { Career } from "../../career/career.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
import { boardMoodWord } from "../../club/board/confidence.ts";
import { resignJob } from "../../club/manager/dismissal.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { drawBoardBarometer, moveInstruments } from "../desk/instruments.ts";
import type { HubPage } from "../page.ts";
import { type HubState, ownState } from "../state.ts";
import { askActions, renderBoardAsks } from "./board_asks.ts";
import { clubFacts, contractPaper, hasPlayed } from "./board_papers.ts";
import { renderChairman } from "./chairman_card.ts";
import { elect } from "./election.ts";
import { renderGroundsPlan } from "./grounds_plan.ts";
import { renderIdentityPanel } from "./identity_panel.ts";

interface Boardroom {
  /**
   * While this is true the sheet lies over the page; either answer on the sheet clears it.
   */
  asksToQuit?: boolean;
  /** candidate whom the manager has backed since he came in */
  backed?: number;
}

/**
 * Looked up anew at each use instead of being held, because arriving throws the old record away.
 */
const boardroom = (hub: HubState): Boardroom => ownState(hub, "boardroom", () => ({}));

/** Where the manager stands with those who pay him. */
export const boardPage: HubPage = {
  arrive(_, hub) {
    hub.own.delete("boardroom");
  },
  // The contract paper, which carries the button for resigning, is drawn only while the career has
  // a deal.
  render: (career, hub) => `<div class="boardroom">
    ${wall(career)}
    <div class="papers scroll" tabindex="0" aria-label="${translate("Yönetim", "The board")}"><div>
      ${renderChairman(career, boardroom(hub).backed)}
      ${renderGroundsPlan(career)}
      ${renderBoardAsks(career, hub)}
      ${renderIdentityPanel(career)}
      ${clubFacts(career)}
      ${career.deal ? contractPaper(career, career.deal) : ""}
      <p><button type="button" class="key" data-new-career="ask">${translate("Yeni kariyer", "New career")}</button></p>
    </div></div>
  </div>${boardroom(hub).asksToQuit ? resignationSheet() : ""}`,
  actions: {
    ...askActions,
    // Standing after the spread, this takes precedence over an action of the same name in
    // askActions. The choice comes as text, so "1" becomes 1. It is noted before the election code
    // runs, whatever that returns.
    elect(career, candidate, go) {
      boardroom(go.hub).backed = Number(candidate);
      return elect(career, candidate, go);
    },
    quit: (_, __, { hub }) => {
      boardroom(hub).asksToQuit = true;
    },
    quitno: (_, __, { hub }) => {
      boardroom(hub).asksToQuit = false;
    },
    // The sheet closes before the attempt, so it is gone even when the resignation is refused. A
    // truthy result of resignJob is the refusal to pass on; otherwise the career counts as
    // changed.
    quityes(career, _, { hub }) {
      boardroom(hub).asksToQuit = false;
      const refused = resignJob(career);
      return refused ? { refused } : { changed: true };
    },
  },
  live(root, { hub }) {
    moveInstruments(root, hub);
    return () => undefined;
  },
};

/** The barometer hangs there; its hand moves once a week. */
function wall(career: Career): string {
  const { board, season, round } = career;
  const { conf, prev } = board;
  const confidence = Math.round(conf);
  // Both values are rounded before the subtraction, so that the trend fits the whole numbers
  // shown: 62.6 after 61.4 reads 63 with a trend of 2. Without an earlier value the change is 0
  // and no trend is drawn.
  const change = confidence - Math.round(prev ?? conf);
  const word = boardMoodWord(confidence);
  const name = translateWith(
    "Yönetimin güveni {confidence}: {word}",
    "Board confidence {confidence}: {word}",
    {
      confidence,
      word,
    },
  );
  const trend = change === 0 ? "" : ` <i class="trend ${change > 0 ? "up" : "down"}">${Math.abs(change)}</i>`;
  // The barometer gets the unrounded values. Its key is made of season and round, so it stays the
  // same through repeated renders and changes with the next round.
  return `<section class="wall scroll" tabindex="0" aria-label="${translate("Yönetimin güveni", "The board's confidence")}">
    ${drawBoardBarometer(conf, prev, name, "", `board ${season} ${round}`)}
    <div>
      <h1>${escapeHtml(word)}</h1>
      <p>${translate("Güven", "Confidence")} <b>${confidence}</b>${trend}</p>
      <p>${targetLine(career)}</p>
      <p class="small soft">${howItJudges(career)}</p>
    </div>
  </section>`;
}

function targetLine(career: Career): string {
  const target = `${translate("Hedef", "Target")}: <b>${escapeHtml(career.goal.text)}</b>`;
  // Before the club's first league match its place would mean nothing, so the target stands alone.
  if (!hasPlayed(career)) return target;
  const place = translateWith("şu an <b>{place}.</b>", "currently <b>{place:th}</b>", {
    place: getLeaguePosition(career),
  });
  // The no-break space ties the dot to the target, so that a line breaks after the dot and not
  // before it.
  return `${target}\u00a0· ${place}`;
}

/**
 * A deal with a release of 0 gets the same text as no deal at all, since there is no compensation
 * to mention.
 */
const howItJudges = ({ deal }: Career): string =>
  deal?.release
    ? translate(
        "Beklenenden iyi sonuç güveni artırır, kötüsü azaltır; son beş maç sayılır, derbi iki kat. Sıfırda görevine son verilir (sözleşmendeki tazminat yönetimi biraz bekletir).",
        "Better results than expected raise confidence, worse ones lower it; the last five games count, derbies double. At zero you are sacked (the compensation clause in your contract makes the board wait a little).",
      )
    : translate(
        "Beklenenden iyi sonuç güveni artırır, kötüsü azaltır; son beş maç sayılır, derbi iki kat. Sıfırda görevine son verilir.",
        "Better results than expected raise confidence, worse ones lower it; the last five games count, derbies double. At zero you are sacked.",
      );

/**
 * The backdrop and the cancel button name the same action.
 */
const resignationSheet = (): string => `<div class="sheet" data-quitno><div role="dialog" aria-modal="true">
    <h2 class="heading">${translate("İstifa et", "Resign")}</h2>
    <p>${translate(
      "İstifa edersen tazminat alamazsın, itibarın biraz düşer; iş teklifleri gelene kadar boşta kalırsın.",
      "If you resign you get no compensation and your reputation dips a little; you'll be out of work until offers come in.",
    )}</p>
    <div class="answers">
      <button type="button" class="key" data-quitno>${translate("Vazgeç", "Cancel")}</button>
      <button type="button" class="key danger" data-quityes>${translate("Evet, istifa ediyorum", "Yes, I resign")}</button>
    </div>
  </div></div>`;
