import type { Career } from "../../career/career.ts";
import { getNextEventDay } from "../../career/next_game.ts";
import type { PlayoffFixture } from "../../career/pyramid/own_playoffs.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { buildPlayoffMatchSetup, type PlayoffMatch } from "../../competitions/in_career/playoff_games.ts";
import { playoffStageLabel } from "../../competitions/leagues/play_offs.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { findClub } from "../../model/club_registry.ts";
import { isDerby } from "../../world_data/derbies.ts";
import type { NextMatchCard } from "../home/match_card.ts";
import { unavailablePlayersText } from "../home/next_match.ts";
import { openMatch } from "../open_match.ts";
import { cupSide } from "./cup_card.ts";

/** "Play-off · Semi-final" */
export const playoffLine = ({ stage }: Pick<PlayoffFixture, "stage">): string =>
  stage === "Baraj"
    ? playoffStageLabel(stage)
    : `${translate("Play-off", "Play-off")} · ${playoffStageLabel(stage)}`;

/** The card of the manager's next game for promotion. */
export function playoffNextMatchCard(career: Career, game: PlayoffMatch): NextMatchCard {
  const { match, home, away } = game;
  const setup = buildPlayoffMatchSetup(career, game);
  const venue = match.neutral
    ? translate("Tarafsız saha", "Neutral venue")
    : home === career.club
      ? translate("İç saha", "Home")
      : translate("Deplasman", "Away");
  return {
    comp: playoffLine(match),
    place: `${venue} · ${formatDay(getNextEventDay(career), currentLanguage(), true, false)}`,
    derby: isDerby(home, away),
    leg: legText(match),
    home: cupSide(career, setup.home),
    away: cupSide(career, setup.away),
    me: career.club,
    missing: unavailablePlayersText(career),
    resume: openMatch() !== null,
  };
}

function legText({ leg, home, away, first }: PlayoffFixture): string {
  if (leg === 1) return translate("İki maçın ilki", "First of two legs");
  if (!first) return translate("Tek maç", "One-off tie");
  // the first leg was played the other way round
  const [host, guest] = [away, home].map((club) => findClub(club)?.short ?? club);
  return translateWith("Rövanş · ilk maç {home} {score} {away}", "2nd leg · 1st leg {home} {score} {away}", {
    home: host!,
    away: guest!,
    score: `${first[1]}-${first[0]}`,
  });
}
