/*
 * Renders the card of a finished match, with each club's scorers beside the score, and later draws
 * that score on its canvas. The work has two steps: the markup carries the score in a data
 * attribute, and drawHubScoreLeds has to run once that markup is in the page. The scorer lists are
 * built from the goal entries, and own goals are worked out from what the score has beyond them.
 * The attendance text is a separate helper for the manager's home games.
 */
import type { Career } from "../../career/career.ts";
import type { GoalEntry, Score } from "../../competitions/records.ts";
import { formatNumber, joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import type { ClubId } from "../../model/ids.ts";
import { nameAmong } from "../../model/match_team.ts";
import { drawLedText } from "../../stadium/led/led.ts";
import { colours } from "../../styles/colours.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { surnameOf } from "../../world_data/people/newcomers.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { type ClubChip, cardKitVariables, clubChip, fitCardClubNames } from "./match_sides.ts";

export interface FullTimeCardData {
  comp: string;
  /** of the names in it */
  lang?: string;
  note: string;
  /** markup of a line under the card */
  extra?: string;
  game: { home: ClubId; away: ClubId; score: Readonly<Score> };
  /**
   * May be empty even when goals were scored; the card then shows the score without scorers or own
   * goals.
   */
  goals: readonly GoalEntry[];
}

/** Its score stays dark until `drawHubScoreLeds` has drawn it. */
export function renderHubFullTimeCard(
  career: Pick<Career, "world">,
  { comp, lang, note, extra, game, goals }: FullTimeCardData,
): string {
  const [home, away] = [clubChip(game.home), clubChip(game.away)];
  const [homeKit, awayKit] = cardKitVariables(home.colors, away.colors);
  // The same text is what the LEDs draw and what a screen reader hears.
  const text = joinScore(...game.score);
  return `<article class="full-time">
    <p class="label"><span${lang ? ` lang="${lang}"` : ""}>${escapeHtml(comp)}</span><span>${escapeHtml(note)}</span></p>
    <div class="duel">
      <div class="plate" style="${homeKit}">${knownClubCrest("crest hb-bigcrest", home.id)}${sideText(career, home, game.score[0], goals)}</div>
      <canvas data-score="${text}" role="img" aria-label="${text}"></canvas>
      <div class="plate away" style="${awayKit}">${sideText(career, away, game.score[1], goals)}${knownClubCrest("crest hb-bigcrest", away.id)}</div>
    </div>
    ${extra ? `<p class="small soft"><span>${extra}</span></p>` : ""}
  </article>`;
}

function sideText(
  career: Pick<Career, "world">,
  { id, name }: ClubChip,
  score: number,
  goals: readonly GoalEntry[],
): string {
  const told = scorerMinutes(career, goals, id);
  // own goals are not written down: they are what the score has more
  const own = goals.length > 0 ? score - goals.filter(({ club }) => club === id).length : 0;
  // With a score of 3 and one listed goal, two are left over and read "2 o.g."; a single one reads
  // just "o.g.". Without any goal entries the count is 0, so missing details are not taken for own
  // goals.
  if (own > 0) told.push((own > 1 ? `${own} ` : "") + translate("k.k.", "o.g."));
  const scorers = told.map((scorer) => `<small>${scorer}</small>`);
  return `<span><b>${clubNameMarkup(id, name)}</b>${scorers.join("")}</span>`;
}

/** Of the manager's home games. */
export function attendanceText({ club, fin: { crowd } }: Career, home: ClubId, isNeutral = false): string {
  // An undefined crowd gives no text, but a crowd of 0 is still shown.
  if (home !== club || isNeutral || crowd === undefined) return "";
  return `${translate("Seyirci", "Attendance")} <b>${formatNumber(crowd)}</b>`;
}

/** One entry for each of a club's scorers, in the order of their first goals: "Barragán 61', 90+2'". */
export function scorerMinutes(
  career: Pick<Career, "world">,
  goals: readonly GoalEntry[],
  club: ClubId,
): string[] {
  // Keyed by player, so two scorers with the same name stay apart. A Map keeps the order of
  // insertion, which puts the scorers in the order of their first goals as long as the entries
  // come in order of time.
  const scorers = new Map<string, { name: string; minutes: string[] }>();
  const own = goals.filter((goal) => goal.club === club);
  /** As the match itself calls him. */
  const nameOf = (player: string, name: string): string => {
    // A player who can be found is named among his club's whole squad. For one who can't, the name
    // stored with the goal is used, set against the club's other scorers in this match.
    const known = findAnyPlayer(career, Number(player))?.player;
    return known
      ? nameAmong(known, career.world.clubs[club]?.players ?? [])
      : nameAmong(withSurname({ name }), own.map(withSurname));
  };
  for (const { player, name, min = 0, added } of own) {
    // Minute 90 with 2 added reads 90+2'; without added time it is just the minute.
    const minute = added ? `${min}+${added}'` : `${min}'`;
    const scorer = scorers.get(player);
    if (scorer) scorer.minutes.push(minute);
    else scorers.set(player, { name: nameOf(player, name), minutes: [minute] });
  }
  // Names are escaped here, so sideText can put the results straight into its markup.
  return [...scorers.values()].map(({ name, minutes }) => `${escapeHtml(name)} ${minutes.join(", ")}`);
}

const withSurname = ({ name }: { name: string }): { name: string; short: string } => ({
  name,
  short: surnameOf(name),
});

/** After every redraw of a page that shows full-time cards. */
export function drawHubScoreLeds(root: HTMLElement): void {
  // The dot is 1.25% of the window's shorter side, kept between 3.4 and 5.6: a side of 400 gives
  // 5, while 1080 would give 13.5 and is held at 5.6.
  const dot = clamp(Math.min(innerWidth, innerHeight) * 0.0125, 3.4, 5.6);
  for (const canvas of root.querySelectorAll<HTMLCanvasElement>("canvas[data-score]")) {
    const score = canvas.dataset["score"];
    if (score) drawLedText(canvas, score, dot, colours.led);
  }
  // Runs once for the whole page, even when it has no score to draw.
  fitCardClubNames(root);
}
