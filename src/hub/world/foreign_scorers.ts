/*
 * Renders the top scorers of a league abroad as a table, with the leading player's portrait and
 * goals beside it. The ranked rows carry ids only, so renderForeignScorers first joins each with
 * its player and then builds both the table and the portrait from the joined list. Its first entry
 * is therefore also the player on show.
 */
import { translate } from "../../i18n/translate.ts";
import { clubShortLabel } from "../../markup/crest_drawing.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import { findClub, getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { type ForeignScorer, foreignTopScorers } from "../../world_data/foreign_leagues/scorers.ts";
import { findSimPlace } from "../../world_data/living_world/people_abroad.ts";
import { ageIn } from "../../world_data/people/values.ts";
import type { SimPlayer } from "../../world_data/records.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { linkTo, rowLink } from "../frame/links.ts";
import { renderWhere, type ShownLeague } from "./foreign_where.ts";
import { placeInLights, renderStanding } from "./ranking_pieces.ts";

/**
 * The most rows asked for; the table can turn out shorter, as players who can't be found are
 * dropped.
 */
const listLength = 25;

interface KnownScorer extends ForeignScorer {
  player: SimPlayer;
}

export function renderForeignScorers(shown: ShownLeague): string {
  const { league, country } = shown;
  // flatMap joins and filters in one step: an empty array removes the row. Places are numbered
  // afterwards, so they have no gaps: if the second of three rows is dropped, the third is shown
  // as 2.
  const scorers = foreignTopScorers(league, listLength).flatMap((row): KnownScorer[] => {
    const player = findSimPlace(row.lid)?.player;
    return player ? [{ ...row, player }] : [];
  });
  const [best] = scorers;
  // Also reached when there are scorers but none of them could be found.
  if (!best) return `<div class="panel empty"><p>${translate("Henüz gol yok.", "No goals yet.")}</p></div>`;
  const rows = scorers.map(({ lid, club, goals, assists, player }, i) => {
    // Appearances are the first number of the player's stats, which may be missing. A dash then
    // stands for unknown, while a real 0 is kept, because ?? replaces only null and undefined.
    const apps = country.stats?.[lid]?.[0] ?? "–";
    return `<tr${rowLink("pp", lid)}><td><b class="place">${i + 1}</b></td><td class="wide"><span class="cut name">${playerNameMarkup(player)}</span></td><td class="team">${clubCell(club)}</td><td class="num">${apps}</td><td class="num soft">${assists}</td><td class="num points">${goals}</td></tr>`;
  });
  const head = (turkish: string, english: string, look = "num"): string =>
    `<th class="${look}">${translate(turkish, english)}</th>`;
  const table = `<table class="table">
    <thead><tr><th>#</th>${head("Oyuncu", "Player", "wide")}${head("Kulüp", "Club", "")}${head("Maç", "Apps")}${head("Asist", "Ast")}${head("Gol", "Gls")}</tr></thead>
    <tbody>${rows.join("")}</tbody>
  </table>`;
  return renderStanding(
    renderBest(shown.career.season, best) + renderWhere(shown),
    table,
    translate("Golcüler", "Scorers"),
    league.id,
  );
}

/**
 * Shows the short label to keep the column narrow, with the full name in the title.
 */
const clubCell = (club: ClubId): string =>
  `<span class="club">${knownClubCrest("crest", club)}<span title="${escapeHtml(getClubName(club))}">${escapeHtml(clubShortLabel(club))}</span></span>`;

/** Whoever leads, and his tally in lights. */
function renderBest(season: number, { lid, club, goals, player }: KnownScorer): string {
  // The portrait depends on the club's colours and on the age in the given season; a club that
  // isn't found simply passes no colours.
  const face = `<i class="face">${drawFacePortrait(lid, findClub(club)?.colors, ageIn(season, player))}</i>`;
  const who = linkTo("pp", lid, "who", `<b>${playerNameMarkup(player)}</b>${clubCell(club)}`);
  return `<div class="boot">${face}${placeInLights(goals)}</div>${who}`;
}
