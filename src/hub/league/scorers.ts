/*
 * Builds the two boards of a division, for goals and for assists, and later lights up their
 * leaders' tallies. Both lists are brought to one shape with a common count, so the same code
 * draws either: the first entry becomes a plate and the rest a table. The markup holds only empty
 * canvases with the number as data, so drawTallies has to run once it is in the page.
 */
import type { Career } from "../../career/career.ts";
import type { LeagueTier } from "../../career/pyramid/records.ts";
import { listTopAssists } from "../../career/pyramid/top_assists.ts";
import { findOwnPlayer, findPlayer } from "../../career/whereabouts.ts";
import { topScorers } from "../../competitions/leagues/top_scorers.ts";
import { translate } from "../../i18n/translate.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { drawLedText } from "../../stadium/led/led.ts";
import { colours } from "../../styles/colours.ts";
import { clubOfScorer } from "../../world_data/people/season_honours.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { linkTo, rowLink } from "../frame/links.ts";

const listLength = 12;

/**
 * The common shape of both races: the count is goals on one board and assists on the other.
 */
interface ScorerEntry {
  /** his id as text */
  player: string;
  name: string;
  club: ClubId;
  count: number;
}

/** Two races; whoever leads one stands on top of it, his tally in lights. */
export function renderTopScorers(career: Career, { results, clubs, id }: LeagueTier): string {
  // The club comes from the world as it is now and replaces the one in the row, so a player who
  // has moved appears with his new club.
  const scorers = topScorers(results, listLength).map((row) => ({
    ...row,
    club: clubOfScorer(career.world, row),
    count: row.goals,
  }));
  // Without a single goal neither board is drawn, so the assists need no check here.
  if (scorers.length === 0) {
    const text = translate(
      "Lig henüz başlamadı. İlk golü kim atacak?",
      "The league hasn't started yet. Who'll score the first goal?",
    );
    return `<div class="panel empty"><p>${text}</p></div>`;
  }
  const assists = listTopAssists(career, clubs, listLength).map((row) => ({ ...row, count: row.assists }));
  return `<div class="boards unfolds">
    ${board(career, id, translate("Gol krallığı", "Top scorers"), scorers, translate("Gol", "Goals"))}
    ${board(career, id, translate("Asist krallığı", "Top assists"), assists, translate("Asist", "Assists"))}
  </div>`;
}

function board(
  career: Career,
  division: string,
  title: string,
  entries: readonly ScorerEntry[],
  countHeading: string,
): string {
  const [first] = entries;
  // Only the assists can be empty here, since a list without scorers has already returned; goals
  // without assists are possible.
  const inner = first
    ? leader(career, title, first, countHeading) + renderScorerTable(career, entries, countHeading)
    : `<h2 class="heading">${title}</h2><p class="none soft">${translate("Henüz asist yok.", "No assists yet.")}</p>`;
  return `<section class="panel flush scroll" tabindex="0" aria-label="${title}" data-division="${division}">${inner}</section>`;
}

function leader(
  { season, world }: Career,
  title: string,
  { player, name, club, count }: ScorerEntry,
  countHeading: string,
): string {
  const known = findClub(club);
  // A player who is no longer found gives an empty object instead of an error, so his plate is
  // still drawn.
  const age = ageIn(season, findPlayer(world, Number(player))?.player ?? {});
  const face = `<i class="face">${drawFacePortrait(Number(player), known?.colors, age)}</i>`;
  // Names go through escapeHtml because they end up in markup; an unknown club shows its id in
  // place of a name.
  const text = `${face}<span><small>${title}</small><b>${escapeHtml(name)}</b><small>${escapeHtml(known?.name ?? club)}</small></span>`;
  const kit = known ? kitColourVariables(known.colors) : "";
  // The canvas has no text of its own, so the label on its wrapper tells screen readers the tally.
  return `${linkTo("pp", Number(player), "first plate", text, kit)}
    <div class="led" role="img" aria-label="${count} ${countHeading}"><canvas data-tally="${count}"></canvas></div>`;
}

/** From second place on. */
function renderScorerTable(career: Career, entries: readonly ScorerEntry[], countHeading: string): string {
  // The leader is cut off, so index 0 is second place and the number shown is i + 2. Players with
  // equal counts still get different numbers.
  const rows = entries.slice(1).map(({ player, name, club, count }, i) => {
    // Asks whether he is in our squad now, not for whom he scored, so a player sold since then is
    // not marked.
    const look = findOwnPlayer(career, Number(player)) ? ' class="me"' : "";
    return `<tr${look}${rowLink("pp", Number(player))}><td><b class="place">${i + 2}</b></td><td class="wide"><span class="name">${escapeHtml(name)}</span></td><td class="team"><span class="club">${knownClubCrest("crest", club)}<span>${escapeHtml(findClub(club)?.short ?? club)}</span></span></td><td class="num points">${count}</td></tr>`;
  });
  return `<table class="table">
    <thead><tr><th>#</th><th class="wide">${translate("Oyuncu", "Player")}</th><th class="team">${translate("Kulüp", "Club")}</th><th class="num">${countHeading}</th></tr></thead>
    <tbody>${rows.join("")}</tbody>
  </table>`;
}

/** After every redraw. */
export function drawTallies(root: HTMLElement): void {
  // Picks up both boards' canvases at once; a root without any is left as it is.
  for (const canvas of root.querySelectorAll<HTMLCanvasElement>("canvas[data-tally]")) {
    // The window's width is read at each call, so a resize changes the size of the lights only
    // when this runs again: 5 below 1100 pixels, otherwise 8.
    drawLedText(canvas, canvas.dataset["tally"]!, innerWidth < 1100 ? 5 : 8, colours.led);
  }
}
