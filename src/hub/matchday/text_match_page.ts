/*
 * Shows a match as lines of commentary and drives it with animation frames. startTextMatch puts
 * the match into the hub's own store, renderTextMatch draws the whole screen from there, and
 * listen then plays a slice per frame and redraws only the parts that change. As both read the
 * same stored match, a screen drawn anew goes on from where it was. When nothing is left to tell,
 * or the manager skips, finishTextMatch takes the match out of the store and records the result.
 */
import "./listening.css";
import type { Career } from "../../career/career.ts";
import { recordOwnResult } from "../../career/flow/own_results.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import type { CommentaryLine } from "../../commentary/composer.ts";
import type { TeamNumber } from "../../engine/match_state.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { redrawAs } from "../../markup/redraw.ts";
import { cancelFrame, requestFrame } from "../../platform/page.ts";
import { namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { screenHeader } from "../frame/screen_header.ts";
import { drawHubScoreLeds } from "../home/full_time_card.ts";
import type { HubPage, HubPort, Outcome } from "../page.ts";
import type { HubState } from "../state.ts";
import { onAirTag } from "./on_air.ts";
import { playToResults } from "./results.ts";
import {
  beginTextMatch,
  goalsTold,
  playTextFrame,
  scorersTold,
  shownMinute,
  type TextMatch,
  textMatchResult,
} from "./text_match.ts";

const place = "text match";
/**
 * The cast relies on startTextMatch having run. Once finishTextMatch has deleted the entry, there
 * is no match to get.
 */
const matchOnAir = ({ own }: HubState): TextMatch => own.get(place) as TextMatch;

export function startTextMatch(career: Career, { hub }: HubPort): Outcome {
  // Must be stored before the screen opens, because rendering reads it at once.
  hub.own.set(place, beginTextMatch(career));
  return { open: { screen: "sim" } };
}

/** The next match on the radio. */
export const textMatchPage: HubPage = {
  render: renderTextMatch,
  actions: {
    play: (_, __, { hub }) => {
      // Only sets a mark: the frame loop ends on it, and textMatchResult then has the rest of the
      // match simulated instead of reading the engine as it stands.
      matchOnAir(hub).skipping = true;
    },
  },
  live: listen,
};

function renderTextMatch(career: Career, hub: HubState): string {
  const match = matchOnAir(hub);
  const language = namesLanguageOfCountry(getCareerCountry(career));
  const title = `<span lang="${language}">${escapeHtml(match.title)}</span>`;
  // Both texts finish the button's opening tag themselves, with an attribute, the closing bracket
  // and then the label. They fit only at the end of that tag.
  const skip = match.skipping
    ? `disabled>${translate("Son düdük…", "Final whistle…")}`
    : `data-play="skip">${translate("Sona atla", "Skip to end")}`;
  return `<div class="screen listening">${screenHeader(title, onAirTag(translate("Canlı anlatım", "Live commentary")))}
    <div class="radio">
      ${boardMarkup(match)}
      ${dialMarkup(match)}
      <ol class="feed" aria-live="polite" aria-label="${translate("Anlatım", "Commentary")}">${match.feed.map(lineMarkup).join("")}</ol>
      <i class="speaker"></i>
      <button type="button" class="key skip" ${skip}</button>
    </div>
  </div>`;
}

function boardMarkup(match: TextMatch): string {
  // Score and scorers both come from the goals already told, so the board cannot run ahead of the
  // commentary even though the engine does.
  const goals = goalsTold(match);
  const goalsOf = (side: TeamNumber): number => goals.filter(({ team }) => team === side).length;
  const score = joinScore(goalsOf(0), goalsOf(1));
  const side = (team: TeamNumber) => {
    const { club, name, color, color2 } = match.engine.teams[team];
    const crest = knownClubCrest("crest", club!);
    const scorers = scorersTold(match, goals, team, translate("k.k.", "o.g."));
    const text = `<span><b>${clubNameMarkup(club!, name)}</b><span class="scorers">${escapeHtml(scorers.join(", "))}</span></span>`;
    // The away side is mirrored, with its crest after the text.
    return `<div class="plate${team ? " away" : ""}" style="${kitColourVariables([color, color2])}">${team ? text + crest : crest + text}</div>`;
  };
  const flash = goals.length > 0 ? `<i class="flash" data-part="${score}"></i>` : "";
  return `<div class="duel">${side(0)}<canvas data-score="${score}" role="img" aria-label="${score}"></canvas>${side(1)}${flash}</div>`;
}

/** The needle goes from kick-off to full time. */
function dialMarkup(match: TextMatch): string {
  // A knockout match has room for extra time from the start, so the same minute sits elsewhere on
  // the dial: minute 60 is at 66.67% of 90 but at 50.00% of 120.
  const minutes = match.engine.knockout ? 120 : 90;
  const marks = [0, 45, 90, 105, 120].filter((minute) => minute <= minutes);
  const minute = shownMinute(match);
  const label = translateWith("Dakika {minute}", "Minute {minute}", { minute: Math.floor(minute) });
  const needle = ((100 * minute) / minutes).toFixed(2);
  const scale = marks.map((mark) => `<span style="--at:${(100 * mark) / minutes}%"><b>${mark}'</b></span>`);
  return `<div class="dial" role="img" aria-label="${label}" style="--minutes:${minutes};--needle:${needle}%"><div>${scale.join("")}<i class="needle"></i></div></div>`;
}

const lineMarkup = ({ kind, min, text }: CommentaryLine): string =>
  `<li${kind === "goal" ? ' class="goal"' : ""}><b>${min}</b><span>${escapeHtml(text)}</span></li>`;

/** Plays a slice of the match in every frame and tells what is new. */
function listen(root: HTMLElement, go: HubPort): () => void {
  const match = matchOnAir(go.hub);
  const part = (name: string) => root.querySelector(`.radio > .${name}`)!;
  drawHubScoreLeds(root);
  const tick = (time: number) => {
    // A line has just been told, undefined means nothing new in this frame, and false means the
    // end. While skipping, the expression is itself false, so both ways of ending take the same
    // branch.
    const line = !match.skipping && playTextFrame(match, time);
    if (line === false) {
      finishTextMatch(match, go);
      return;
    }
    // Requested only after the check for the end, so a finished match leaves no frame behind. The
    // new handle replaces the old one, which lets the returned cleanup cancel the frame that is
    // really pending.
    frame = requestFrame(tick);
    redrawAs(part("dial"), dialMarkup(match));
    // Without a new line only the dial moves; feed and board stay untouched.
    if (!line) return;
    const feed = part("feed");
    feed.insertAdjacentHTML("beforeend", lineMarkup(line));
    // playTextFrame has already cut match.feed to its limit of 14. A fifteenth item on the page is
    // therefore one too many, and the oldest goes.
    if (feed.children.length > match.feed.length) feed.firstElementChild!.remove();
    redrawAs(part("duel"), boardMarkup(match));
    // Has to follow the board's markup, since a canvas starts out blank.
    drawHubScoreLeds(root);
  };
  // When the match is being skipped, one frame passes before tick runs. This gives the browser a
  // chance to show the disabled button before the simulation keeps it busy.
  let frame = requestFrame(match.skipping ? () => (frame = requestFrame(tick)) : tick);
  return () => cancelFrame(frame);
}

function finishTextMatch(match: TextMatch, go: HubPort): void {
  // The match leaves the store first; the result below still reaches it through the parameter.
  go.hub.own.delete(place);
  playToResults(go, (career) => recordOwnResult(career, match.owner, textMatchResult(match)));
  go.redraw();
}
