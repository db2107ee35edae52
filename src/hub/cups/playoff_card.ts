/*
 * Builds the card data for the manager's next play-off game: the line for the tie, venue and day,
 * whether it is a derby, a note on the leg, and both sides. The two sides come from the match
 * setup, while venue and derby are read from the game itself.
 */
import type { Career } from "../../career/career.ts";
import { getNextEventDay } from "../../career/next_game.ts";
import type { PlayoffFixture } from "../../career/pyramid/own_playoffs.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { buildPlayoffMatchSetup, type PlayoffMatch } from "../../competitions/in_career/playoff_games.ts";
import { playoffLine } from "../../competitions/leagues/play_offs.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import { isDerby } from "../../world_data/derbies.ts";
import type { GameCard } from "../home/match_card.ts";
import { venueName } from "../home/match_sides.ts";
import { cupSide, secondLegText } from "./cup_card.ts";

/** The card of the manager's next game for promotion. */
export function playoffNextMatchCard(career: Career, game: PlayoffMatch): GameCard {
  const { match, home, away } = game;
  const setup = buildPlayoffMatchSetup(career, game);
  // Null stands for neutral ground; otherwise the flag says whether the manager's club is at home.
  const venue = venueName(match.neutral ? null : home === career.club);
  return {
    comp: playoffLine(match),
    place: `${venue} · ${formatDay(getNextEventDay(career), currentLanguage(), true, false)}`,
    derby: isDerby(home, away),
    leg: legText(match),
    home: cupSide(career, setup.home),
    away: cupSide(career, setup.away),
  };
}

function legText({ leg, home, away, first }: PlayoffFixture): string {
  if (leg === 1) return translate("İki maçın ilki", "First of two legs");
  // Without a first-leg score it is a single game. With one, [1, 2] goes on as [2, 1] while the
  // clubs swap too, so each count stays with its club.
  if (!first) return translate("Tek maç", "One-off tie");
  // the first leg was played the other way round
  return secondLegText(away, home, [first[1], first[0]]);
}
