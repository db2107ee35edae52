/*
 * Starts and ends the scenes around the play: the walkout with its title card and line-ups, the
 * walk out for the second half, and the full-time scene with its card. A scene begins by setting
 * match.matchInterlude, whose kind and time decide what is drawn and whose pageShown says that its
 * card has been dealt with. The start of the walkout also stores in match.walk.to the frame the
 * players walk to, and the end takes the officials' places from it. Markup goes onto the overlay
 * in pieces through match.pageWork, so that no single frame carries all the work.
 */
import { hasExtraTime, minuteLabel } from "../../engine/match_clock.ts";
import type { TeamNumber } from "../../engine/match_state.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubCrestMarkup } from "../../markup/crest_drawing.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { clubNameMarkup, escapeHtml, safeColour, sideNameMarkup } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import { now, windowHeight } from "../../platform/page.ts";
import { drawLedText } from "../../stadium/led/led.ts";
import { setBoardFlash } from "../../stadium/look.ts";
import { colours } from "../../styles/colours.ts";
import { renderFullTimeCard } from "../dressing_room/full_time.ts";
import { renderLineupBoard } from "../dressing_room/lineup_board.ts";
import { hadShootout } from "../dressing_room/verdicts.ts";
import { canSkipWalkout, walkoutTiming } from "../dressing_room/walkout.ts";
import { showBandLine } from "../panels/band.ts";
import { showCaption } from "../panels/captions.ts";
import { updateShootoutBoard } from "../panels/scoreboard.ts";
import { leaveBridge } from "../playback/bridges.ts";
import { snapshotFrame } from "../playback/snapshots.ts";
import { setTacticsKeyMode } from "../rail.ts";
import { flashBoards } from "../reached_events.ts";
import type { MatchInterlude, MatchRun, MatchScreen } from "../state.ts";
import { clearScene, fitNotes, showScene, writeInTurn } from "./scene_overlay.ts";

/** Seconds for which the title card stays in a walkout without a tifo. */
export const titleCardHold = 1.95;

export function clearInterlude(screen: MatchScreen): void {
  screen.match.matchInterlude = null;
  clearScene(screen);
}

// ---- The walkout ----

export function startWalkoutScene(screen: MatchScreen): void {
  const { match, standsCrowd } = screen;
  match.walk.to = snapshotFrame(match.engine, 0);
  // With pageShown false, runInterludeScene lays out the title card on the first frame it draws.
  match.matchInterlude = { kind: "pre", t: 0, talk: null, talkResult: null, pageShown: false };
  // The timing is in seconds and the clock in milliseconds, hence the factor. Side 0 gets a time
  // five seconds later than side 1.
  standsCrowd.light(0, now() + 1000 * (walkoutTiming.end + 14));
  standsCrowd.light(1, now() + 1000 * (walkoutTiming.end + 9));
  if (match.matchAtmosphere.label) {
    // Starts one second in and lasts one second less than the time to the whistle, so it ends with
    // the whistle.
    flashBoards(match, "pre", 0, now() + 1000, 1000 * (walkoutTiming.whistle - 1));
  }
}

/** The title card waits here until its time comes. */
export function layOutTitleCard(screen: MatchScreen, interlude: MatchInterlude): void {
  const { match } = screen;
  const { refereeName } = match;
  // Set at once, so that the next frame goes on to the line-ups and does not lay out the card
  // again.
  interlude.pageShown = true;
  showScene(screen, titleCardMarkup(match), "pre");
  showBandLine(screen, { t: 0, min: "", text: walkoutLine(refereeName), kind: "info", weight: 0 });
}

/** A tap ends it on the next frame. */
export function skipWalkout({ match }: MatchScreen): void {
  const { matchInterlude } = match;
  if (matchInterlude?.kind !== "pre" || !canSkipWalkout(matchInterlude.t)) return;
  // Only moves the clock; runInterludeScene then ends the walkout in the usual way. The maximum
  // keeps a time that is already past the end from going back.
  matchInterlude.t = Math.max(matchInterlude.t, walkoutTiming.end);
}

export function endWalkout(screen: MatchScreen): void {
  const { match } = screen;
  match.scenesDone.walkout = true;
  setBoardFlash(null);
  // The officials take over the places they have walked to, so that they do not jump when play
  // begins.
  if (match.walk.to) match.officials.now = match.walk.to.officials;
  clearInterlude(screen);
  // nobody walks out any more
  showBandLine(screen, null);
  match.officials.movedAt = 0;
}

/** They follow the title card, and are laid out apart from it: 22 names take a slow phone long. */
export function layOutLineups({ match, page }: MatchScreen): void {
  // Appended to the scene, because the title card is still there and must not be replaced.
  page.scene.insertAdjacentHTML("beforeend", renderLineupBoard(match.engine, match.refereeName));
  writeInTurn(match, ...page.scene.querySelectorAll<HTMLElement>(".lineups > article"));
  // Comes after both articles have been made visible, since names in hidden contents have no width
  // to measure. Names marked as long are left out.
  match.pageWork.push(() => fitTextToWidth(page.scene.querySelectorAll(".lineups .plate b:not(.long)"), 12));
}

function titleCardMarkup(match: MatchRun): string {
  const { matchAtmosphere, engine } = match;
  const { label, night, tifo } = matchAtmosphere;
  // An ordinary match has no card, but its scene is still opened, and the line-ups are added to it
  // later.
  if (!label) return "";
  const side = (team: TeamNumber) => {
    const { name, club = "", color, color2 } = engine.teams[team];
    // A missing first colour falls back on the club's own, a missing second one on the first: an
    // empty list gives the club colour twice.
    const [first = color, second = first] = match.teamColours[team];
    const style = `--c:${safeColour(first)};--c2:${safeColour(second)}`;
    const crest = clubCrestMarkup("mc-crest", club, color, color2);
    return `<span class="mc-side ${team === 0 ? "home" : "away"}" style="${style}">${crest}<b>${clubNameMarkup(club, name)}</b></span>`;
  };
  return `<div class="mc-card${night ? " night" : ""}${tifo ? " low" : ""}">
    <hr><b class="mc-k">${escapeHtml(label.title)}</b><span class="mc-s">${escapeHtml(label.sub)}</span>
    <p>${side(0)}<i>—</i>${side(1)}</p><hr></div>`;
}

const walkoutLine = (referee: string): string =>
  translateWith("Takımlar sahaya çıkıyor. Hakem {referee}.", "The teams walk out. Referee: {referee}.", {
    referee,
  });

// ---- The way back out ----

export function endSecondHalfWalk(screen: MatchScreen): void {
  const { match } = screen;
  // The officials' places are taken over before the stoppage is left, so that they go on from
  // where the walk has brought them.
  if (match.walk.to) match.officials.now = match.walk.to.officials;
  if (match.activeStoppage) leaveBridge(match, match.activeStoppage);
  clearInterlude(screen);
  match.officials.movedAt = match.playbackTime;
}

// ---- The end ----

/** Of a tie whoever goes through, whatever this match was; null after a draw. */
export function winnerOf({ engine }: Pick<MatchRun, "engine">): TeamNumber | null {
  const { score, winner } = engine;
  // Compared with null because team 0 is a valid winner and would fail a plain truth test.
  if (winner !== null) return winner;
  const lead = score[0] - score[1];
  return lead > 0 ? 0 : lead < 0 ? 1 : null;
}

export function startPostMatchScene(screen: MatchScreen): void {
  const { match, standsCrowd, page } = screen;
  const { neutral, matchAtmosphere } = match;
  match.matchInterlude = { kind: "post", t: 0, talk: null, talkResult: null, pageShown: false };
  setTacticsKeyMode(screen, true);
  const winner = winnerOf(match);
  if (winner !== null) {
    standsCrowd.light(winner, now() + 9000);
    standsCrowd.goal(winner, now());
    // A win for side 0, or for either side on neutral ground, brings the boards and perhaps
    // confetti. After a 1:2 elsewhere the away crowd still cheers, but the home crowd is hushed.
    if (winner === 0 || neutral) {
      flashBoards(match, "goal", winner, now(), 8000);
      if (matchAtmosphere.confetti) standsCrowd.confetti(winner, page.pitch.width, page.pitch.height);
    } else standsCrowd.hush(0, now());
  }
  showCaption(screen, "ft", {
    title: translate("Maç sonu", "Full time"),
    sub: resultLine(match),
    colour: colours.led,
  });
}

function resultLine({ engine }: MatchRun): string {
  const { score, pens, teams } = engine;
  const name = (side: TeamNumber) => sideNameMarkup(teams[side]);
  // The shoot-out is asked about first, because a match can have had extra time as well; only one
  // addition is shown, and only the shoot-out brings its own score.
  const after = hadShootout(engine)
    ? ` · ${translate("pen.", "pen.||shoot-out")} ${joinScore(...pens)}`
    : hasExtraTime(engine)
      ? ` · ${translate("uzt.", "a.e.t.")}`
      : "";
  return `${name(0)} ${joinScore(...score)} ${name(1)}${after}`;
}

/** The making of the card, the result and the assistant's notes each have a frame: together they would stop the crowd. */
export function showFullTimeCard(screen: MatchScreen): void {
  const { match } = screen;
  const { engine, myTeam, matchInterlude, careerMatchContext } = match;
  if (!matchInterlude) return;
  // Set before anything is queued: the scene's clock stays past the moment for the card, and each
  // further frame would otherwise make it again.
  matchInterlude.pageShown = true;
  updateShootoutBoard(screen);
  showCaption(screen, "", null);
  const fates = careerMatchContext?.story.fates?.[myTeam];
  const card = renderFullTimeCard(engine, myTeam, minuteLabel, fates);
  // The markup is made in this frame and put on the page in a later one.
  match.pageWork.push(() => layDownCard(screen, card));
}

function layDownCard(screen: MatchScreen, card: string): void {
  const { match, page } = screen;
  showScene(screen, card, "post");
  const { scene } = page;
  const onward = scene.querySelector(".ft-new");
  if (onward && match.careerMatchContext) {
    // the career waits for the result: there is one way on
    onward.textContent = translate("Devam", "Continue");
    scene.querySelector(".ft-menu")?.remove();
  }
  const clip = scene.querySelector<HTMLElement>(".ft-clip")!;
  const leds = scene.querySelector<HTMLCanvasElement>(".ft-led");
  // The size handed over follows the window: a height of 900 gives 8.1, while 200 would give 1.8
  // and is raised to 2.4.
  if (leds)
    drawLedText(
      leds,
      joinScore(match.engine.score[0], match.engine.score[1]),
      clamp(windowHeight() * 0.009, 2.4, 14),
      colours.led,
    );
  writeInTurn(match, clip);
  // The notes are fitted after the clipboard has been made visible, since hidden contents cannot
  // be measured.
  match.pageWork.push(() => fitNotes(clip, clip.querySelector("ul")));
}
