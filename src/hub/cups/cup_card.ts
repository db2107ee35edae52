import type { Career } from "../../career/career.ts";
import { getCupName, getSuperCupName } from "../../career/cups/own_games.ts";
import { getNextEventDay } from "../../career/next_game.ts";
import { getRecentForm } from "../../career/pyramid/form.ts";
import { getClubLeagueName } from "../../career/pyramid/league_names.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { cupStageOfEvent } from "../../competitions/cups/cup_rounds.ts";
import { cupStageLabel } from "../../competitions/cups/round_names.ts";
import { buildCupMatchSetup, type CupGame } from "../../competitions/in_career/cup_match.ts";
import type { CupEventCode } from "../../competitions/records.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { starsSvg } from "../../markup/stars.ts";
import { abilityStars, averageAbility } from "../../model/ability.ts";
import { findClub } from "../../model/club_registry.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { isDerby } from "../../world_data/derbies.ts";
import type { NextMatchCard, NextMatchSide } from "../home/match_card.ts";
import { clubChip } from "../home/match_sides.ts";
import { unavailablePlayersText } from "../home/next_match.ts";
import { openMatch } from "../open_match.ts";

/** "Federation Cup · Quarter-final" */
export function cupMatchLine(career: Career, ev: CupEventCode): string {
  const name = cupStageOfEvent(ev) ? getCupName(career) : getSuperCupName(career);
  return `${name} · ${cupStageLabel(ev)}`;
}

/** The card of the manager's next game in one of the domestic cups. */
export function cupNextMatchCard(career: Career, game: CupGame): NextMatchCard {
  const { ev, home, away } = game;
  const setup = buildCupMatchSetup(career, game);
  const venue = setup.neutral
    ? translate("Tarafsız saha", "Neutral venue")
    : home === career.club
      ? translate("İç saha", "Home")
      : translate("Deplasman", "Away");
  return {
    comp: cupMatchLine(career, ev),
    place: `${venue} · ${formatDay(getNextEventDay(career), currentLanguage(), true, false)}`,
    derby: isDerby(home, away),
    cup: { kind: cupStageOfEvent(ev) ? "kupa" : "super", season: seasonLabel(career.season) },
    leg: legText(game),
    home: cupSide(career, setup.home),
    away: cupSide(career, setup.away),
    me: career.club,
    missing: unavailablePlayersText(career),
    resume: openMatch() !== null,
  };
}

function legText({ ev, tie }: CupGame): string {
  if (ev === "sf1") return translate("İki maçın ilki", "First of two legs");
  if (ev !== "sf2") return translate("Tek maç", "One-off tie");
  const [home, away] = [tie.home, tie.away].map((club) => findClub(club)?.short ?? club);
  return translateWith("Rövanş · ilk maç {home} {score} {away}", "2nd leg · 1st leg {home} {score} {away}", {
    home: home!,
    away: away!,
    score: tie.score!.join("-"),
  });
}

export function cupSide(career: Career, { club, players }: MatchTeam): NextMatchSide {
  const id = club!;
  return {
    ...clubChip(id),
    note: getClubLeagueName(career, id, true),
    stars: starsSvg(abilityStars(averageAbility(players.slice(0, 11)))),
    form: getRecentForm(career, 5, id).reverse(),
  };
}
