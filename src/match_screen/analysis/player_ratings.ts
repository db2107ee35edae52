/*
 * Turns the ratings of a match up to a moment into two tables, one for each side.
 * `playerRatingsTable` gets the rows once, picks the best of them when the match is over, and has
 * every row written with its figures, grade and tags. Everything is returned as a string; nothing
 * on the page is touched.
 */
import { minuteLabel } from "../../engine/match_clock.ts";
import type { MatchState, TeamNumber } from "../../engine/match_state.ts";
import { bestRated, type PlayerRatingRow, playerMatchRatings } from "../../engine/statistics.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { positionAbbreviation } from "../../i18n/position_labels.ts";
import { translate } from "../../i18n/translate.ts";
import { iconImage } from "../../markup/icons.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { teamDisplayColour } from "../panels/display_colour.ts";

/** Both sides' players, the best first. */
export function playerRatingsTable(engine: MatchState, time: number): string {
  const rows = playerMatchRatings(engine, time);
  // Both must hold: the match has ended and the playback has reached its end. Before that the mark
  // would give away what is still to be seen.
  const best = engine.finished && time >= engine.t ? bestRated(rows) : undefined;
  const table = (team: TeamNumber) => {
    const { club = "", name } = engine.teams[team];
    // The filter makes a new array, so sorting leaves `rows` as it was for the second table. The
    // best is recognised as the same object, not by his rating.
    const players = rows
      .filter((row) => row.team === team)
      .sort((a, b) => b.rating - a.rating)
      .map((row) => ratingRow(engine, row, time, row === best));
    return (
      `<table><caption class="name"><i class="mark" style="--fill:${teamDisplayColour(engine, team)}"></i>` +
      `${clubNameMarkup(club, name)}</caption>${players.join("")}</table>`
    );
  };
  return `<div class="ratings">${table(0)}${table(1)}</div>`;
}

function ratingRow(engine: MatchState, row: PlayerRatingRow, time: number, best: boolean): string {
  const { number, name, role, rating, passes, passesOk, shots, tackles, interceptions } = row;
  const figures = [
    positionAbbreviation(role),
    `${translate("pas", "passes")} ${passesOk}/${passes}`,
    `${translate("şut", "shots")} ${shots}`,
    `${translate("top kazanma", "won back")} ${tackles + interceptions}`,
  ];
  // The limits belong to the upper grade: exactly 7.5 is "hi", 6.6 "ok" and 6 "mid".
  const grade = rating >= 7.5 ? "hi" : rating >= 6.6 ? "ok" : rating >= 6 ? "mid" : "lo";
  return (
    `<tr><td class="num">${number}</td><td><b>${escapeHtml(name)}</b>${playerTags(row, best)}` +
    `${substitutionTags(engine, row.id, time)}<small>${figures.join(" · ")}</small></td>` +
    `<td><span class="rating ${grade}">${formatNumber(rating, 1)}</span></td></tr>`
  );
}

function playerTags({ goals, assists, saves, red, yellow }: PlayerRatingRow, best: boolean): string {
  // None gives no tag, one the bare word, two "2× goal".
  const times = (count: number, word: string) =>
    count > 0 ? tag(count > 1 ? `${count}× ${word}` : word) : "";
  const saved = saves === 1 ? translate("kurtarış", "save") : translate("kurtarış", "saves");
  return (
    times(goals, translate("gol", "goal")) +
    times(assists, translate("asist", "assist")) +
    (saves > 0 ? tag(`${saves} ${saved}`) : "") +
    (red ? iconImage("red") : yellow > 0 ? iconImage("yellow") : "") +
    (best ? `<i class="told best">${translate("maçın oyuncusu", "player of the match")}</i>` : "")
  );
}

/** When he came on and went off. */
function substitutionTags(engine: MatchState, playerId: number, time: number): string {
  const stay = engine.appeared.find(({ def }) => def.id === playerId);
  if (!stay) return "";
  // Without a time of leaving he stays on to the end.
  const { on, off = Infinity } = stay;
  // Starters have 0 and get no tag. Coming on is not compared with the moment, so a substitute's
  // row must not appear before he does; going off is compared.
  return (
    (on > 0 ? tag(`${minuteLabel(engine, on)} ${translate("girdi", "on")}`) : "") +
    (off <= time && off < Infinity ? tag(`${minuteLabel(engine, off)} ${translate("çıktı", "off")}`) : "")
  );
}

/**
 * The text goes in as markup; the callers pass numbers and translated words, no names.
 */
const tag = (text: string): string => `<i class="told">${text}</i>`;
