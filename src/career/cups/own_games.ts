import { continentalFixtureOf, contiStepCount } from "../../competitions/cups/continental_cup.ts";
import {
  cupFormatCountry,
  cupStageOfEvent,
  findCupRound,
  isTieDecided,
} from "../../competitions/cups/cup_rounds.ts";
import { europeanFixturesForEvent } from "../../competitions/europe/season.ts";
import type {
  ContinentalFixture,
  CupEventCode,
  CupTie,
  EuropeanFixture,
  EuropeSeason,
} from "../../competitions/records.ts";
import { nationalCupName, superCupName } from "../../i18n/competitions.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import type { Career } from "../career.ts";
import { isOurs } from "../pyramid/tier_weeks.ts";

export const getCupName = ({ cup }: Pick<Career, "cup">): DualTextMarker =>
  nationalCupName(cupFormatCountry(cup));
export const getSuperCupName = ({ cup }: Pick<Career, "cup">): DualTextMarker =>
  superCupName(cupFormatCountry(cup));

/** Those drawn so far for an event of the cup or the super cup. */
export function cupStageTies(
  { cup, superCup }: Pick<Career, "cup" | "superCup">,
  ev: CupEventCode,
): CupTie[] {
  if (ev === "ssf") return superCup?.semis ?? [];
  if (ev === "sfinal") return superCup?.final ? [superCup.final] : [];
  return findCupRound(cup, cupStageOfEvent(ev))?.ties ?? [];
}

/** The tie that the manager's club still has to play in an event. */
export function findOwnCupTie(
  career: Career,
  ev: CupEventCode,
  ties: readonly CupTie[] = cupStageTies(career, ev),
): CupTie | undefined {
  return ties.find((tie) => isOurs(career, tie) && !isTieDecided(tie, ev));
}

/** The game that it still has to play at an event of the European calendar. */
export function findOwnEuroGame(career: Career, event = career.euroNext): EuropeanFixture | undefined {
  if (!career.euro || event === undefined) return undefined;
  return europeanFixturesForEvent(career.euro, event).find((game) => isOurs(career, game) && !game.played);
}

/** Its game in another continent's cup that is due. */
export function getCurrentContinentalMatch({
  abroad,
  contiNext,
  club,
}: Career): ContinentalFixture | undefined {
  const cup = abroad?.conti?.find(({ id }) => id === contiNext);
  return cup && cup.st < contiStepCount(cup) ? continentalFixtureOf(cup, cup.st, club) : undefined;
}

/** Europe's year of that season, as a rule the career's own. In some countries it ends before the league's. */
export function getSeasonEuro(career: Career, season = career.season): EuropeSeason | undefined {
  return [career.euro, career.euroPrev].find((europe) => europe?.season === season);
}
