/*
 * Shows the draw of a European league phase in which our club is in the pots. How far it has got
 * is kept in hub.own as a Ceremony, which rendering, the two actions and the running animation
 * share. renderDraw builds the page for the current count, live then lets playCeremony draw the
 * rest and writes each step back, and the last one has the page drawn again with the continue key.
 * Leaving through that key marks the letters as read and drops the state.
 */
import "./draw.css";
import type { Career } from "../../career/career.ts";
import { isInDrawPots, leaguePhaseOpponents } from "../../competitions/europe/standing.ts";
import type { EuropeanCupId, LeaguePhase } from "../../competitions/records.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import type { ClubId } from "../../model/ids.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { continueKey } from "../frame/screen_header.ts";
import type { HubPage, Outcome } from "../page.ts";
import { type HubState, ownState } from "../state.ts";
import { ceremonyOver, playCeremony } from "./draw_ceremony.ts";
import { clubCountryCode, opponentSlip, potLabel } from "./draw_parts.ts";

/**
 * The key of the ceremony in hub.own; openDraw, ceremonyOf and the next action have to agree on
 * it.
 */
const place = "draw";

/** The draw that is on show: opened from its letter, or because nobody has seen it yet. */
interface Ceremony {
  cup: EuropeanCupId;
  /** opponents that have been drawn */
  drawn: number;
}

/**
 * Accepts any string or none, and gives undefined unless that competition has a phase with our
 * club in its pots. This one check decides which letters count and whether a draw can be watched.
 */
const phaseOf = ({ euro, club }: Career, cup: string | undefined): LeaguePhase | undefined => {
  const phase = euro?.comps[cup as EuropeanCupId]?.phase;
  return phase && isInDrawPots(phase, club) ? phase : undefined;
};

/** Whose league phase has been drawn with our club, while its letter is unread. */
export function pendingDrawCup(career: Career): EuropeanCupId | undefined {
  // Takes the first unread letter whose draw can really be shown; one for a draw without our club
  // is passed over.
  const letter = career.inbox.find(({ draw, read }) => draw && !read && phaseOf(career, draw));
  return letter?.draw as EuropeanCupId | undefined;
}

export const canWatchDraw = (career: Career, cup: string): boolean => phaseOf(career, cup) !== undefined;

/** From the letter. */
export function openDraw(hub: HubState, cup: string): Outcome {
  // Replaces a ceremony that is under way, so opening the letter again starts from the first
  // opponent.
  hub.own.set(place, { cup, drawn: 0 });
  return { open: { screen: "draw" } };
}

/**
 * Without a ceremony opened from a letter, it begins with the pending draw, which then has to
 * exist. Later calls must get the same object back, since skip and live write the count into it.
 */
const ceremonyOf = (career: Career, hub: HubState): Ceremony =>
  ownState(hub, place, () => ({ cup: pendingDrawCup(career)!, drawn: 0 }));

/**
 * Has to equal the length of leaguePhaseOpponents: this file takes the draw as over at 8, while
 * playCeremony compares with the list itself.
 */
const opponents = 8;
/** Pixels. */
const smallestName = 12;

/** Eight opponents come out of four pots. */
export const drawPage: HubPage = {
  render: renderDraw,
  actions: {
    skip: (career, _, { hub }) => {
      // With the full count the next rendering shows all slips, the closing text and the continue
      // key, and playCeremony finds nothing left to draw.
      ceremonyOf(career, hub).drawn = opponents;
    },
    next: (career, _, { hub }) => {
      const { cup } = ceremonyOf(career, hub);
      // Each letter about this cup is marked, not just the one opened, or pendingDrawCup would
      // offer the same draw again. The cup is read before the state is deleted below.
      for (const letter of career.inbox) if (letter.draw === cup) letter.read = true;
      hub.own.delete(place);
      return { changed: true, open: { screen: "hub" } };
    },
  },
  live: (root, go, career) => {
    const ceremony = ceremonyOf(career, go.hub);
    const phase = phaseOf(career, ceremony.cup)!;
    fitTextToWidth(root.querySelectorAll<HTMLElement>(".pot .cut"), smallestName);
    return playCeremony(root, phase, career.club, ceremony.drawn, (drawn) => {
      // Kept after each opponent, so a page rendered in between goes on from there and does not
      // start over.
      ceremony.drawn = drawn;
      // Up to the seventh opponent the ceremony changes the page by itself, and a redraw would
      // interrupt it. The last one needs it, because the skip button has to give way to the
      // continue key.
      if (drawn === opponents) go.redraw();
    });
  },
};

function renderDraw(career: Career, hub: HubState): string {
  const { cup, drawn } = ceremonyOf(career, hub);
  const phase = phaseOf(career, cup)!;
  const drawnOpponents = leaguePhaseOpponents(phase, career.club);
  // Only the first drawn opponents are marked as taken, and the slips below use the same count, so
  // pots and slips agree. With drawn at 3, slips 0 to 2 are filled.
  const taken = new Set(drawnOpponents.slice(0, drawn).map(({ club }) => club));
  const pot = phase.pots.findIndex((clubs) => clubs.includes(career.club));
  const isOver = drawn === opponents;
  const title = translateWith("{cup} · lig aşaması kurası", "{cup} · league phase draw", {
    cup: competitionName(cup),
  });
  const ours = `${escapeHtml(potLabel(pot))} · ${clubCountryCode(career.club)}`;
  const key = isOver
    ? continueKey()
    : `<button type="button" class="key" data-skip>${translate("Geç", "Skip")}</button>`;
  // Stands in the page twice: as the board's label, and as data-ticker, from which playCeremony
  // takes its first text.
  const ticker = isOver ? ceremonyOver() : translate("Kura başlıyor", "The draw begins");
  // The slips come in pairs, and the pot's number is put before each even index, so slips 0 and 1
  // share one. This relies on the opponents being listed pot by pot, two from each.
  return `<div class="screen draw">
    <header>${trophySvg(cup)}<h1>${escapeHtml(title)}</h1><span class="label">${seasonLabel(career.season)}</span></header>
    <div class="hall">
      <div class="pots">${phase.pots.map((_, i) => potMarkup(phase, i, career.club, taken)).join("")}</div>
      <div class="table-top">
        <div class="ours plate">${knownClubCrest("crest", career.club)}<span>${clubNameMarkup(career.club)}<small>${ours}</small></span></div>
        <div class="slips">${drawnOpponents.map((opponent, i) => (i % 2 ? "" : `<b>${opponent.pot + 1}</b>`) + opponentSlip(opponent, i < drawn)).join("")}</div>
      </div>
    </div>
    <footer><div class="led" role="status" aria-label="${escapeHtml(ticker)}"><canvas data-ticker="${escapeHtml(ticker)}"></canvas></div>${key}</footer>
  </div>`;
}

function potMarkup({ pots, coef }: LeaguePhase, pot: number, me: ClubId, taken: ReadonlySet<ClubId>): string {
  const rows = pots[pot]!.map((club, i) => {
    // Our own club keeps its look whatever has been drawn; the check for taken clubs comes second.
    const look = club === me ? ' class="us"' : taken.has(club) ? ' class="taken"' : "";
    // The figures are matched to the clubs by position, so coef must have the same order as pots.
    // A missing one leaves the cell empty, while a 0 is shown.
    const points = coef[pot]?.[i];
    // From 100 up the fraction is dropped to save room in the column: 99.5 keeps one digit after
    // the point, 120.5 keeps none.
    const figure = points === undefined ? "" : formatNumber(points, points >= 100 ? 0 : 1);
    return `<p data-pot-club="${escapeHtml(club)}"${look}>${knownClubCrest("crest", club)}<span class="cut">${clubNameMarkup(club)}</span><span>${clubCountryCode(club)}</span><span class="num">${figure}</span></p>`;
  });
  return `<section class="pot"><h2 class="label">${escapeHtml(potLabel(pot))}</h2>${rows.join("")}</section>`;
}
