/*
 * Renders our games as rows that link to the opponent, each seen from our side: opponent, venue
 * and score are turned according to whether we are at home.
 */
import type { Career } from "../../career/career.ts";
import { orientScore, resultOf } from "../../career/pyramid/form.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { venueLetter } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clubLabel } from "../frame/crests.ts";
import { resultLook } from "../frame/form_letters.ts";
import { linkTo } from "../frame/links.ts";
import { leagueOrCountry } from "./abroad_card.ts";
import type { AbroadGame } from "./abroad_game.ts";

/** Our evenings in a league phase or a continental cup; the next one is lit. */
export function renderOwnGames(career: Career, games: readonly AbroadGame[]): string {
  // Takes the first unplayed game in the order given, so the caller has to pass the games by date.
  // Once all are played this is undefined and no row is lit.
  const next = games.find(({ played }) => !played);
  return games.map((game) => gameRow(career, game, game === next)).join("");
}

function gameRow(career: Career, game: AbroadGame, isNext: boolean): string {
  const { home, away, score, played, neutral, day } = game;
  const isHome = home === career.club;
  const opponent = isHome ? away : home;
  // The score is turned to put our goals first, so an away game stored as 1 and 2 reads as our 2
  // against 1.
  const goals = played
    ? `<b class="score ${resultLook[resultOf(career.club, game)]}">${joinScore(...orientScore(score, isHome))}</b>`
    : '<b class="score soft">–</b>';
  // On neutral ground the venue letter is asked for with null, whichever side we are listed on.
  const inner = `<b class="num">${markOf(game)}</b><small>${escapeHtml(formatDay(day, currentLanguage(), false, false))}</small><span class="club grow">${clubLabel(opponent)}<small>${escapeHtml(leagueOrCountry(career, opponent))}</small></span><span class="soft num">${venueLetter(neutral ? null : isHome)}</span>${goals}`;
  return linkTo("pc", opponent, `row${isNext ? " on" : ""}`, inner);
}

/** Its matchday, or the letter of its round. */
const markOf = ({ matchday, stage }: AbroadGame): string => String(matchday ?? escapeHtml(stage.charAt(0)));
