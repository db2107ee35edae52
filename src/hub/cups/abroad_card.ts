/*
 * Builds the next match card for games in the European and continental cups. The next game of the
 * career only points to an evening, so describeAbroadGame first looks up the full game of that
 * evening, and the title, venue, leg text and both sides are taken from it. The lookups assume
 * that the career really holds the cup in question and that the club plays that evening; they
 * throw or return nothing usable otherwise, so isAbroad should be asked first.
 */
import type { Career } from "../../career/career.ts";
import type { NextGame } from "../../career/next_game.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getClubLeagueName } from "../../career/pyramid/league_names.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { countryOfForeignClubId } from "../../competitions/club_countries.ts";
import { isContinentalCup } from "../../competitions/cups/continental_configs.ts";
import { continentalGroupTable } from "../../competitions/cups/continental_tables.ts";
import { leaguePhaseTable } from "../../competitions/europe/phase_table.ts";
import { clubCountryName } from "../../competitions/in_career/europe_letters.ts";
import { buildTeamForEurope } from "../../competitions/in_career/europe_match.ts";
import type { EuropeanCupId } from "../../competitions/records.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { ClubId } from "../../model/ids.ts";
import type { GameCard, NextMatchSide } from "../home/match_card.ts";
import { venueName } from "../home/match_sides.ts";
import { cardSide } from "../home/next_match.ts";
import { type AbroadGame, continentalEvening, europeanEvening, gameTitle } from "./abroad_game.ts";
import { secondLegText } from "./cup_card.ts";

type GameAbroad = Extract<NextGame, { kind: "avrupa" | "kita" }>;

/**
 * Narrows the type too, so callers may pass the game on to describeAbroadGame without a cast.
 */
export const isAbroad = (game: NextGame | undefined): game is GameAbroad =>
  game?.kind === "avrupa" || game?.kind === "kita";

/** The manager's next game outside the country, in the words of the screens. */
export function describeAbroadGame(career: Career, game: GameAbroad): AbroadGame {
  const evening =
    game.kind === "avrupa"
      ? europeanEvening(career.euro!, game.event)
      : continentalEvening(career, ownCup(career, game.match.id), game.match.step);
  // The evening lists the games of other clubs as well, and ours is picked out.
  return evening.find((other) => isOurs(career, other))!;
}

const ownCup = ({ abroad }: Career, id: string) => abroad!.conti!.find((cup) => cup.id === id)!;

export function abroadNextMatchCard(career: Career, next: GameAbroad): GameCard {
  const game = describeAbroadGame(career, next);
  const venue = venueName(game.neutral ? null : game.home === career.club);
  // For a first leg the title is made without the leg, since legText names it on the same card.
  // The game is copied for this, so legText still sees the leg.
  return {
    comp: game.leg === 1 ? gameTitle({ ...game, leg: undefined }) : gameTitle(game),
    place: `${venue} · ${formatDay(game.day, currentLanguage(), true, false)}`,
    derby: false,
    cup: { kind: game.cup, season: game.season },
    leg: legText(career, game),
    home: sideOf(career, game.home),
    away: sideOf(career, game.away),
  };
}

function legText(career: Career, game: AbroadGame): string {
  const { matchday, leg, isFinal, tie } = game;
  // The order of the tests matters: matchdays come first, then the final, then the legs. Only a
  // second leg is left for the last line, which needs the tie and the score of its first game. On
  // matchday 1 the length of the phase is told in place of a rank.
  if (matchday) return matchday > 1 ? rankText(career, game) : firstOfAll(game);
  if (isFinal) return translate("Tek maç · final", "One-off final");
  if (leg === 1) return translate("İki maçın ilki", "First of two legs");
  if (!leg) return translate("Tek maç", "One game");
  return secondLegText(tie!.home, tie!.away, tie!.score!);
}

const firstOfAll = (game: AbroadGame): string =>
  isContinentalCup(game.cup)
    ? translate("Altı maçın ilki", "First of six games")
    : translate("Sekiz maçın ilki", "First of eight games");

function rankText(career: Career, game: AbroadGame): string {
  const { club, euro } = career;
  if (isContinentalCup(game.cup)) {
    const group = ownCup(career, game.cup).groups.find(({ clubs }) => clubs.includes(club))!;
    // The index counts from 0, so the third row gives rank 3; a club missing from the table would
    // give 0.
    const rank = continentalGroupTable(group).findIndex((row) => row.club === club) + 1;
    return translateWith("Grupta {rank}.", "{rank:th} in the group", { rank });
  }
  // The cast holds because the continental cups have returned above. The phase must exist by now,
  // which legText ensures by asking for a rank only from matchday 2 on.
  const { phase } = euro!.comps[game.cup as EuropeanCupId];
  const rank = leaguePhaseTable(phase!).findIndex((row) => row.club === club) + 1;
  return translateWith("Lig aşamasında {rank}.", "{rank:th} in the league phase", { rank });
}

/**
 * The note is written after the spread, so it replaces one that cardSide may have set.
 */
const sideOf = (career: Career, club: ClubId): NextMatchSide => ({
  ...cardSide(career, club, buildTeamForEurope(career, club)),
  note: leagueOrCountry(career, club),
});

/** What tells most of a club: its league at home, its country abroad. */
export const leagueOrCountry = (career: Career, club: ClubId): string =>
  countryOfForeignClubId(club) === getCareerCountry(career)
    ? getClubLeagueName(career, club)
    : resolveDualText(clubCountryName(club));
