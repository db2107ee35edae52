import type { Career } from "../../career/career.ts";
import { getContinentalMatchDay } from "../../career/cups/event_dates.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { europeanCalendar, europeanEventDay } from "../../competitions/calendar/european_calendar.ts";
import { continentalSeasonName, europeanSeasonName } from "../../competitions/calendar/season_names.ts";
import { contiFixtureScore, continentalFixtures } from "../../competitions/cups/continental_cup.ts";
import { euroFixtureScore, europeanFixturesForEvent } from "../../competitions/europe/season.ts";
import {
  euroPathLabel,
  europeanStageNames,
  euroStageShortLabels,
} from "../../competitions/europe/stage_names.ts";
import { continentalStageText } from "../../competitions/in_career/continental_letters.ts";
import type {
  ContinentalCup,
  ContinentalCupId,
  ContinentalTie,
  CupTie,
  EuropeanCupId,
  EuropeanTie,
  EuropeSeason,
  Score,
} from "../../competitions/records.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { capitalised } from "../../i18n/labels.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { ClubId } from "../../model/ids.ts";

/** A game in Europe or in the cup of another continent, as the screens tell of it. */
export interface AbroadGame {
  cup: EuropeanCupId | ContinentalCupId;
  /** as the cup calls it */
  season: string;
  /** "Quarter-final"; "League phase · matchday 3" */
  stage: string;
  /** "QF" */
  short: string;
  /** through qualifying, where a cup has several ways */
  way?: string;
  leg?: 1 | 2;
  /** of a league phase or a group */
  matchday?: number;
  isFinal: boolean;
  isSemiFinal: boolean;
  day: Day;
  home: ClubId;
  away: ClubId;
  score: Score;
  played: boolean;
  neutral?: true;
  /** decides the tie */
  knockout?: true;
  /** a second leg's first, turned to this home side */
  first?: Score;
  tie?: CupTie;
}

/** All cups keep their ties alike, under other names. */
export const asCupTie = ({ a, b, ...tie }: EuropeanTie | ContinentalTie): CupTie => ({
  ...tie,
  ...(a && { score: a }),
  ...(b && { second: b }),
});

/** A European evening, with all three cups, or the game of one club. */
export function europeanEvening(euro: EuropeSeason, event: number, club?: ClubId): AbroadGame[] {
  const { day: matchday, leg, stage } = europeanCalendar[event]!;
  return europeanFixturesForEvent(euro, event, club).map((fixture) => {
    const { game: _, stage: __, path, tie, ...game } = fixture;
    const way = resolveDualText(euroPathLabel(path));
    return {
      ...game,
      ...(way && { way }),
      season: europeanSeasonName(euro.season),
      stage: matchday
        ? translateWith("Lig aşaması · {n}. maç", "League phase · matchday {n}", { n: matchday })
        : capitalised(europeanStageNames[stage]),
      short: matchday ? matchdayLabel(matchday) : euroStageShortLabels[stage],
      ...(leg && { leg }),
      ...(matchday && { matchday }),
      isFinal: stage === "final",
      isSemiFinal: stage === "sf",
      day: europeanEventDay(euro.season, event),
      score: euroFixtureScore(fixture),
      ...(tie && { tie: asCupTie(tie) }),
    };
  });
}

export function continentalEvening(career: Career, cup: ContinentalCup, step: number): AbroadGame[] {
  return continentalFixtures(cup, step).map((fixture) => {
    const { id, step: _, group, ko, tie, ...game } = fixture;
    return {
      ...game,
      cup: id,
      season: continentalSeasonName(id, cup.year ?? career.season),
      stage: group
        ? translateWith("Grup {letter} · {n}. maç", "Group {letter} · matchday {n}", {
            letter: groupLetter(group.g),
            n: step + 1,
          })
        : capitalised(continentalStageText(ko!.stage)),
      short: ko ? euroStageShortLabels[ko.stage] : matchdayLabel(step + 1),
      ...(ko?.leg && { leg: ko.leg }),
      ...(group && { matchday: step + 1 }),
      isFinal: ko?.stage === "final",
      isSemiFinal: ko?.stage === "sf",
      day: getContinentalMatchDay(career, cup, step),
      score: contiFixtureScore(cup, fixture),
      ...(tie && { tie: asCupTie(tie) }),
    };
  });
}

const matchdayLabel = (n: number): string => translateWith("{n}. maç", "MD {n}", { n });

/** A for the first. */
export const groupLetter = (group: number): string => String.fromCharCode(65 + group);

/** "Quarter-final · 2nd leg" */
export function stageWithLeg({ stage, leg }: Pick<AbroadGame, "stage" | "leg">): string {
  if (!leg) return stage;
  return `${stage} · ${leg === 1 ? translate("ilk maç", "1st leg") : translate("rövanş", "2nd leg")}`;
}

/** "Europe Cup · Quarter-final · 2nd leg"; "Champions Cup · 2nd qualifying round · champions path" */
export function gameTitle({ cup, stage, way, leg }: AbroadGame): string {
  const round = way ? `${stage} · ${way}` : stage;
  return `${competitionName(cup)} · ${stageWithLeg({ stage: round, ...(leg && { leg }) })}`;
}
