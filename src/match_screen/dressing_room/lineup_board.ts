/*
 * Draws both line-ups for the walkout as one string, a panel for each side, with the referee
 * below. The panels differ only in their side number, which picks the players, the colours and the
 * home or away class. The team name's markup is shared with the full-time card, so a change to it
 * shows in both places.
 */
import "./lineup_board.css";
import type { MatchState, TeamNumber } from "../../engine/match_state.ts";
import { positionAbbreviation } from "../../i18n/position_labels.ts";
import { translate } from "../../i18n/translate.ts";
import { clubCrestMarkup } from "../../markup/crest_drawing.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables, shortNameMarkup } from "../../markup/markup.ts";
import type { MatchTeam } from "../../model/match_team.ts";

/** Both elevens side by side, read in three seconds during the walkout. */
export function renderLineupBoard(engine: MatchState, refereeName: string): string {
  return (
    `<section class="lineups" aria-label="${translate("İlk 11'ler", "Line-ups")}">` +
    `${teamPanel(engine, 0)}${teamPanel(engine, 1)}` +
    `<footer><span>${translate("Hakem", "Referee")} <b>${escapeHtml(refereeName)}</b></span>` +
    `<span>${translate("Geçmek için dokun", "Tap to skip")}</span></footer></section>`
  );
}

function teamPanel({ teams, players }: MatchState, side: TeamNumber): string {
  const team = teams[side];
  // Rows keep the order of engine.players. The position shown is that of the slot he fills in this
  // line-up, not the role in his own definition.
  const rows = players
    .filter((player) => player.team === side)
    .map(
      ({ def, slot }) =>
        `<li><b class="num">${def.number}</b><span class="cut">${shortNameMarkup(def)}</span>` +
        `<small>${positionAbbreviation(slot.role)}</small></li>`,
    );
  return (
    `<article class="${side === 0 ? "home" : "away"}" style="${kitColourVariables([team.color, team.color2])}">` +
    `<header class="plate${side === 0 ? "" : " away"}">${clubCrestMarkup("crest", team.club ?? "", team.color, team.color2)}` +
    `${teamNameMarkup(team)}<small>${team.tactics.formation}</small></header><ol>${rows.join("")}</ol></article>`
  );
}

/** Names from this length on are set smaller, in two lines. */
const longName = 20;

/**
 * The plain name is measured, not its markup, whose tags would make nearly every name long. A name
 * of 19 characters stays as it is, one of 20 gets the class.
 */
export const teamNameMarkup = ({ club = "", name }: MatchTeam): string =>
  `<b class="cut${name.length >= longName ? " long" : ""}">${clubNameMarkup(club, name)}</b>`;
