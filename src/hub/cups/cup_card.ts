/*
 * Builds the card for the manager's next domestic cup game, along with the text lines that go with
 * it. The event code decides between the national cup and the super cup, and whether the game is a
 * leg or a single tie. The match setup settles the venue and the two sides.
 */
import type { Career } from "../../career/career.ts";
import { getCupName, getSuperCupName } from "../../career/cups/own_games.ts";
import { getNextEventDay } from "../../career/next_game.ts";
import { getClubLeagueName } from "../../career/pyramid/league_names.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { cupStageOfEvent } from "../../competitions/cups/cup_rounds.ts";
import { cupStageLabel } from "../../competitions/cups/round_names.ts";
import { buildCupMatchSetup, type CupGame } from "../../competitions/in_career/cup_match.ts";
import type { CupEventCode, Score } from "../../competitions/records.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { findClub, getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { isDerby } from "../../world_data/derbies.ts";
import type { GameCard, NextMatchSide } from "../home/match_card.ts";
import { venueName } from "../home/match_sides.ts";
import { cardSide } from "../home/next_match.ts";

/** "Federation Cup · Quarter-final" */
export function cupMatchLine(career: Career, ev: CupEventCode): string {
  // An event without a stage in the cup belongs to the super cup; the card's trophy kind below
  // follows the same test.
  const name = cupStageOfEvent(ev) ? getCupName(career) : getSuperCupName(career);
  return `${name} · ${cupStageLabel(ev)}`;
}

/** The card of the manager's next game in one of the domestic cups. */
export function cupNextMatchCard(career: Career, game: CupGame): GameCard {
  const { ev, home, away } = game;
  const setup = buildCupMatchSetup(career, game);
  // On neutral ground null is passed, so neither side counts as being at home.
  const venue = venueName(setup.neutral ? null : home === career.club);
  return {
    comp: cupMatchLine(career, ev),
    place: `${venue} · ${formatDay(getNextEventDay(career), currentLanguage(), true, false)}`,
    derby: isDerby(home, away),
    cup: { kind: cupStageOfEvent(ev) ? "kupa" : "super", season: seasonLabel(career.season) },
    leg: legText(game),
    home: cupSide(career, setup.home),
    away: cupSide(career, setup.away),
  };
}

/**
 * Only the semi-final has two legs. For the second one the tie must already hold the first leg's
 * score, with the sides in the order of that first game.
 */
function legText({ ev, tie }: CupGame): string {
  if (ev === "sf1") return translate("İki maçın ilki", "First of two legs");
  if (ev !== "sf2") return translate("Tek maç", "One-off tie");
  return secondLegText(tie.home, tie.away, tie.score!);
}

export function secondLegText(firstHost: ClubId, firstGuest: ClubId, score: Readonly<Score>): string {
  // A club without a short code is shown by its id.
  const codes = [firstHost, firstGuest].map((club) => findClub(club)?.short ?? club);
  // If both codes are the same, the line could not tell the clubs apart, so both are given by
  // their full names.
  const [home, away] = codes[0] === codes[1] ? [firstHost, firstGuest].map(getClubName) : codes;
  return translateWith("Rövanş · ilk maç {home} {score} {away}", "2nd leg · 1st leg {home} {score} {away}", {
    home: home!,
    away: away!,
    score: joinScore(...score),
  });
}

/**
 * The club must be set on the team. The league name comes after the spread and so replaces any
 * note from cardSide.
 */
const cupSide = (career: Career, team: MatchTeam): NextMatchSide => ({
  ...cardSide(career, team.club!, team),
  note: getClubLeagueName(career, team.club!, true),
});
