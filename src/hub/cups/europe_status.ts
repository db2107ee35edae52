/*
 * Puts a club's standing in Europe into one line of text. The status found for the club decides
 * the wording: winners and knocked-out clubs are settled first, then the league phase is read from
 * its table, and what remains is a knockout or qualifying stage described by its tie and next
 * date. The longer line puts the cup's name before the shorter one, and both take their dates from
 * the calendar by way of the stage.
 */
import type { Career } from "../../career/career.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { europeanCalendar, europeanEventDay } from "../../competitions/calendar/european_calendar.ts";
import { leaguePhaseTable } from "../../competitions/europe/phase_table.ts";
import { roundsOfStage } from "../../competitions/europe/season.ts";
import { euroPathLabel, europeanStageNames } from "../../competitions/europe/stage_names.ts";
import { europeanStageInPhrases } from "../../competitions/europe/stage_phrases.ts";
import { europeanStatusOfClub } from "../../competitions/europe/standing.ts";
import type {
  EuropeanClubStatus,
  EuropeanKnockoutStage,
  EuropeanStage,
  EuropeanTie,
  EuropeSeason,
} from "../../competitions/records.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { capitalised } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";

/** Where the manager's club stands in Europe; in `here`, another cup than that goes by its name. */
export function euroStatusLine(career: Career, here?: string): string {
  const { euro, club } = career;
  // A career without a European season ends up in the same sentence as a club that isn't in any
  // cup.
  const status = euro && europeanStatusOfClub(euro, club);
  if (!status) return translate("Bu sezon Avrupa'da yokuz", "We're not in Europe this season");
  const cup = competitionName(status.cup);
  // This wording already names the cup, so it returns before `here` can matter.
  if (status.champion) return translateWith("{cup} şampiyonu", "{cup} winners", { cup });
  const text = capitalised(describeStatus(career, euro, status));
  return status.cup === here ? text : `${cup} · ${text}`;
}

/** The same without the cup's name. */
export function describeStatus(career: Career, euro: EuropeSeason, status: EuropeanClubStatus): string {
  const { cup, stage, path, out, champion } = status;
  if (champion) return translate("Şampiyon", "Winners");
  // Must come before the tie is looked at: below, a tie with a winner is read as one that we won.
  if (out) {
    return stage === "final"
      ? translate("Final kaybedildi", "Final lost")
      : translateWith("{in} elendi", "knocked out {in}", { in: europeanStageInPhrases[stage] });
  }
  const { phase } = euro.comps[cup];
  if (stage === "lp") {
    if (!phase) return europeanStageNames.lp;
    const table = leaguePhaseTable(phase);
    // The club has to be in this table. If it weren't, findIndex would give -1, rank would be 0
    // and there would be no row to destructure.
    const rank = table.findIndex((row) => row.club === career.club) + 1;
    const { p: played } = table[rank - 1]!;
    // With no games played a rank says nothing yet, so the date of the first game is shown
    // instead.
    return played
      ? translateWith(
          "lig aşamasında {rank}. · {played} maç",
          "{rank:th} in the league phase · {played} played",
          { rank, played },
        )
      : translateWith("lig aşaması · ilk maç {date}", "league phase · first game {date}", {
          date: euroDate(euro, "lp"),
        });
  }
  const label = euroPathLabel(path);
  const way = label && ` (${label})`;
  const tie = findTie(euro, status, career.club);
  if (tie?.winner) {
    // the next round is drawn on its first evening
    const next = stageAfter[stage as keyof typeof stageAfter];
    return translateWith("{stage} · kura bekleniyor", "{stage} · awaiting the draw", {
      stage: europeanStageNames[next],
    });
  }
  // Once the tie has its `a`, the line turns to the second leg and its date. Without a tie, or
  // with `a` unset, it announces the first.
  const isSecond = tie?.a !== undefined;
  const date = euroDate(euro, stage, isSecond ? 2 : 1);
  const which = isSecond ? translate("rövanş", "2nd leg") : translate("ilk maç", "1st leg");
  const opponent = tie ? `: ${getClubName(tie.home === career.club ? tie.away : tie.home)}` : "";
  // Before the draw there is no tie, so the opponent is left out but the date stays. The final is
  // a single game and gets no leg word.
  return `${europeanStageNames[stage]}${way}${opponent} · ${stage === "final" ? "" : `${which} `}${date}`;
}

const stageAfter = { kpo: "r16", r16: "qf", qf: "sf", sf: "final" } as const satisfies Partial<
  Record<EuropeanKnockoutStage, EuropeanStage>
>;

function findTie(
  { comps }: EuropeSeason,
  { cup, stage }: EuropeanClubStatus,
  club: ClubId,
): EuropeanTie | undefined {
  // A stage can consist of several rounds, so their ties are pooled before the club is looked for
  // on either side.
  const ties = roundsOfStage(comps[cup], stage).flatMap((round) => round.ties);
  return ties.find(({ home, away }) => home === club || away === club);
}

/** Of a stage's first evening, or of its second leg. */
export function euroDate(
  { season }: EuropeSeason,
  stage: EuropeanStage,
  leg: 1 | 2 = 1,
  withWeekday = false,
): string {
  // The second leg is taken to be the calendar entry right after the stage's first: if that is
  // entry 5, leg 1 reads 5 and leg 2 reads 6.
  const first = europeanCalendar.findIndex((event) => event.stage === stage);
  return formatDay(europeanEventDay(season, first + leg - 1), currentLanguage(), withWeekday);
}
