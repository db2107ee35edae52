/*
 * Shows the weeks running by and drives them with a timer. startFastForward puts a run into the
 * hub's own map, and the live handler takes it from there, so it has to be called before the
 * screen opens. Each timer tick plays one matchday through the hub port's conduct and then either
 * redraws the counter and the result rows or ends the run. The stop key only sets a flag on that
 * shared run, which the next tick reads.
 */
import "./listening.css";
import type { Career } from "../../career/career.ts";
import type { RecentResult } from "../../career/cups/recent_games.ts";
import { listRecentResults, orientScore, resultOf } from "../../career/pyramid/form.ts";
import { getMyLeagueRounds } from "../../career/pyramid/tiers.ts";
import { formatWeek, venueLetter } from "../../i18n/labels.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { redrawAs } from "../../markup/redraw.ts";
import { after, cancelTimer, now } from "../../platform/page.ts";
import { drawLedText } from "../../stadium/led/led.ts";
import { colours } from "../../styles/colours.ts";
import { clubLabel } from "../frame/crests.ts";
import { formMarkup } from "../frame/form_letters.ts";
import { screenHeader } from "../frame/screen_header.ts";
import { thisWeekNumber } from "../frame/week_label.ts";
import type { HubPage, HubPort, Outcome } from "../page.ts";
import { goTo, type HubState } from "../state.ts";
import {
  beginFastForward,
  type FastForwardRun,
  fastForwardNote,
  fastForwardStep,
  myLeagueStanding,
  stoppedByHand,
} from "./fast_forward.ts";
import { onAirTag } from "./on_air.ts";
import type { StopReason } from "./stop_reasons.ts";

const place = "fast forward";
const runOf = ({ own }: HubState): FastForwardRun => own.get(place) as FastForwardRun;

/** Milliseconds: the screen is seen before the first matchday, every week is, and the key is heard between them. */
const firstPause = 60;
/**
 * Least wait between two matchdays, even when one took longer than its share, so that the browser
 * gets a turn to paint and to handle the key.
 */
const shortestPause = 16;
/**
 * Milliseconds from the start of one matchday to the start of the next. A step that took 30 is
 * followed by a wait of 50, one that took 100 by the shortest pause of 16.
 */
const matchday = 80;

const resultRows = 5;

export function startFastForward(career: Career, { hub }: HubPort): Outcome {
  delete hub.note;
  hub.own.set(place, beginFastForward(career));
  return { open: { screen: "fast" } };
}

/** The weeks run; the board counts them. */
export const fastForwardPage: HubPage = {
  render: (career) => `<div class="screen listening">${screenHeader(
    translate("Hızlı ilerleme", "Fast forward"),
    onAirTag(translate("Haftalar geçiyor", "Weeks passing")),
  )}
    <div class="weeks">${counterMarkup(career)}<ol class="panel">${listGames(career).map(gameRow).join("") || firstRow()}</ol></div>
  </div>`,
  actions: {
    halt: (_, __, { hub }) => {
      // Nothing is interrupted here: the flag is read at the start of the next step, which then
      // plays no further matchday.
      runOf(hub).halt = true;
    },
  },
  live: run,
};

function counterMarkup(career: Career): string {
  const rounds = getMyLeagueRounds(career);
  const week = formatWeek(thisWeekNumber(career));
  const { pos, pts, played } = myLeagueStanding(career);
  const standing =
    played > 0
      ? translateWith(
          "Ligde <b>{pos}.</b> · <b>{pts}</b> puan · {played} maç",
          "League: <b>{pos:th}</b> · <b>{pts}</b> {pts:pt|pts} · {played} {played:game|games}",
          { pos, pts, played },
        )
      : translate("Lig henüz başlamadı", "The league hasn't started yet");
  // Share of the league's rounds that the club has played, not of the weeks gone by: 17 of 34
  // gives 50.
  const share = Math.round((100 * played) / rounds);
  return `<div class="counter">
    <div class="led"><canvas data-week="${week}" role="img" aria-label="${week}"></canvas></div>
    <div class="progress" role="progressbar" aria-valuenow="${share}" style="--value:${share}%"><b>${standing}</b></div>
    <p class="small soft">${translate(
      "İlk 11'ine teklif, sözleşme, iş teklifi, kura, transfer dönemi, derbi ve büyük maçlarda durur.",
      "Stops for bids on your first XI, contracts, job offers, draws, transfer windows, derbies and big matches.",
    )}</p>
    <button type="button" class="key gold" data-halt>${translate("Dur", "Stop")}</button>
  </div>`;
}

interface Game extends RecentResult {
  club: string;
}

const listGames = (career: Career): Game[] =>
  listRecentResults(career, career.club, resultRows).map((game) => ({ ...game, club: career.club }));

/**
 * Ties a drawn row to its game, so that showWeek can tell from the markup which results are
 * already on the board.
 */
const keyOf = ({ home, away, score }: Game): string => `${home}-${away}-${score.join(":")}`;

function gameRow(game: Game): string {
  const { club, home, away, neutral } = game;
  const opponent = home === club ? away : home;
  return `<li class="row" data-game="${keyOf(game)}"><span class="club grow">${clubLabel(opponent)}</span><span class="small soft">${venueLetter(neutral ? null : home === club)}</span><b class="num">${joinScore(...orientScore(game.score, home === club))}</b>${formMarkup([resultOf(club, game)])}</li>`;
}

const firstRow = (): string =>
  `<li class="row">${translate("İlk maç günü oynanıyor…", "First matchday under way…")}</li>`;

/** A matchday at a time, so that the key is heard between two of them. */
function run(root: HTMLElement, go: HubPort): () => void {
  const fast = runOf(go.hub);
  const canvas = root.querySelector<HTMLCanvasElement>(".weeks canvas")!;
  drawWeek(canvas);
  const step = () => {
    const start = now();
    // Set inside conduct but called after it has returned, so that saving and leaving the screen
    // happen outside the step.
    let stop: (() => void) | undefined;
    const isSound = go.conduct(
      (career) => {
        const reason = fast.halt ? stoppedByHand() : fastForwardStep(career, fast);
        if (reason) stop = () => stopFastForward(career, fast, reason, go);
        else showWeek(root, career);
      },
      { often: true },
    );
    // A stop goes ahead whatever conduct returned. Without one, a false result sets no new timer
    // and the weeks stand still.
    if (stop) stop();
    else if (isSound) timer = after(Math.max(shortestPause, matchday - (now() - start)), step);
  };
  // Every step overwrites this handle with its successor's, so the returned cleanup cancels the
  // one that is pending.
  let timer = after(firstPause, step);
  return () => cancelTimer(timer);
}

function showWeek(root: HTMLElement, career: Career): void {
  redrawAs(root.querySelector(".counter")!, counterMarkup(career));
  drawWeek(root.querySelector(".weeks canvas")!);
  const list = root.querySelector(".weeks > ol")!;
  const newest = list.querySelector<HTMLElement>("[data-game]")?.dataset["game"];
  const games = listGames(career);
  // The results are read as newest first. If the top row's game is now at index 1, only the game
  // at index 0 is new; if it is no longer listed, all of them are.
  const known = games.findIndex((game) => keyOf(game) === newest);
  const fresh = known < 0 ? games : games.slice(0, known);
  if (fresh.length === 0) return;
  // A list without a keyed row holds just the placeholder for the first matchday, which has to go
  // before real rows come in.
  if (!newest) list.replaceChildren();
  list.insertAdjacentHTML("afterbegin", fresh.map(gameRow).join(""));
  // The oldest rows drop off the bottom: five on the board and one new leave five again.
  while (list.children.length > games.length) list.lastElementChild!.remove();
}

/** As large as the board allows. */
function drawWeek(canvas: HTMLCanvasElement): void {
  const week = canvas.dataset["week"]!;
  const room = canvas.parentElement!.clientWidth - 24;
  // The smaller of two limits wins. A window 500 high allows 9, but ten characters in a room of
  // 310 allow 5, so 5 is used.
  drawLedText(canvas, week, Math.min(innerHeight * 0.018, room / (6.2 * week.length)), colours.led);
}

function stopFastForward(career: Career, fast: FastForwardRun, reason: StopReason, go: HubPort): void {
  go.save();
  go.hub.own.delete(place);
  const { at, letter } = reason;
  // Compared with undefined, so that a letter numbered 0 would still be opened.
  goTo(go.hub, { tab: at === "inbox" ? "inbox" : "home", ...(letter !== undefined && { open: letter }) });
  // At the season's end no note is left.
  if (at !== "end") go.hub.note = fastForwardNote(career, fast, reason.text);
  go.open({});
}
