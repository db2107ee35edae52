/*
 * Shows one week of a league abroad: the games with their scorers, and keys that step to the weeks
 * on either side. renderForeignResults settles which week is meant, and the heading, the keys and
 * the list all follow from that one number. Scorers are stored as ids, so their names are looked
 * up while the markup is built.
 */
import { formatWeek } from "../../i18n/labels.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { PlayerId } from "../../model/ids.ts";
import { findSimPlace } from "../../world_data/living_world/people_abroad.ts";
import { surnameOf } from "../../world_data/people/newcomers.ts";
import type { AbroadGame } from "../../world_data/records.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { linkTo } from "../frame/links.ts";
import { nameLink } from "../profiles/links.ts";
import { renderWhere, type ShownLeague } from "./foreign_where.ts";
import { nameOrShortForm, placeInLights, renderStanding } from "./ranking_pieces.ts";

/** A week of a league abroad; the last one played if none is asked for. */
export function renderForeignResults(shown: ShownLeague, asked: number): string {
  const { played, games = [], clubs, id } = shown.league;
  if (!played) {
    return `<div class="panel empty"><p>${translate("Sezon başlamadı.", "The season hasn't started.")}</p></div>`;
  }
  // A request outside the weeks played falls back to the latest. With 12 played, asking for 5
  // shows 5, while 0 and 13 both show 12.
  const week = asked >= 1 && asked <= played ? asked : played;
  // A week may have been played without its games being kept, so an empty result gets a text of
  // its own.
  const ofWeek = games.filter(({ r }) => r === week);
  const none = translate(
    "Bu haftanın maç kaydı yok (lig o hafta oynanabilir değildi).",
    "No match record for this week (the league wasn't playable then).",
  );
  const list = ofWeek.length
    ? ofWeek.map((game) => renderGame(game, clubs)).join("")
    : `<p class="caption">${none}</p>`;
  const ours = `${placeInLights(week)}${weekKeys(week, played)}${renderWhere(shown)}`;
  // The week is part of the last argument, so it differs from one week to the next within the same
  // league.
  return renderStanding(ours, list, formatWeek(week), `${id}:${week}`);
}

function weekKeys(week: number, last: number): string {
  // A key whose target lies outside 1 to last is disabled: in week 1 the one leading back, in the
  // last week the one leading on.
  const key = (to: number, label: string, sign: string): string =>
    `<button type="button" class="key" aria-label="${label}" data-wwk="${to}"${to < 1 || to > last ? " disabled" : ""}>${sign}</button>`;
  return `<div class="stepper">${key(week - 1, translate("Önceki hafta", "Previous week"), "‹")}<output>${formatWeek(week)}</output>${key(week + 1, translate("Sonraki hafta", "Next week"), "›")}</div>`;
}

function renderGame({ h, a, s, g = [] }: AbroadGame, clubs: readonly string[]): string {
  // h and a are positions in the league's list of clubs, not ids, so that list must keep its order
  // for as long as the games are stored.
  const [home, away] = [clubs[h]!, clubs[a]!];
  const side = (club: string, lead: number): string => {
    const name = nameOrShortForm(club);
    return linkTo("pc", club, `club${lead > 0 ? " won" : ""}`, knownClubCrest("crest", club) + name);
  };
  // Both halves are written as soon as anyone scored, even if one is empty, so the home scorers
  // stay first and the away scorers second.
  const scorers = g.length ? `<small>${scorersOf(g, 0)}</small><small>${scorersOf(g, 1)}</small>` : "";
  return `<div class="row fixture">${side(home, s[0] - s[1])}<b>${joinScore(...s)}</b>${side(away, s[1] - s[0])}${scorers}</div>`;
}

/** "Lockyer 6', 47' · Dalby 63'" */
function scorersOf(goals: NonNullable<AbroadGame["g"]>, side: 0 | 1): string {
  // A Map keeps the order in which keys were first set, so players appear by their first goal
  // listed, and later goals join that entry.
  const minutes = new Map<PlayerId, string[]>();
  for (const [scorer, minute, of] of goals) {
    if (of === side) minutes.set(scorer, [...(minutes.get(scorer) ?? []), `${minute}'`]);
  }
  return [...minutes].map(([id, times]) => `${surname(id)} ${times.join(", ")}`).join(" · ");
}

function surname(id: PlayerId): string {
  // A player who can't be found, or has no name, becomes a question mark, and the minutes of the
  // goals are still shown.
  const name = findSimPlace(id)?.player.name;
  return name ? nameLink("p", id, escapeHtml(surnameOf(name))) : "?";
}
