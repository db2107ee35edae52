/*
 * Puts into one line where our club stands in the national cup, and formats the dates of cup
 * events for other views. cupStatusLine settles the title first, then looks for the last round
 * with a tie of ours, and falls back to the round of entry when there is none. The tie found
 * decides the rest: lost, won with a next round, or still open. The lines are plain text holding
 * club names, so a caller that builds markup has to escape them.
 */
import type { Career } from "../../career/career.ts";
import { computeCupCalendar } from "../../career/cups/cup_calendar.ts";
import { cupWon, describeCupRun } from "../../career/cups/cup_run.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import {
  cupEntryRound,
  cupEventOfStage,
  hasTwoLegSemis,
  isNeutralCupVenue,
  nextCupRound,
} from "../../competitions/cups/cup_rounds.ts";
import {
  cupRoundFromPhrases,
  cupRoundInPhrases,
  cupRoundNames,
} from "../../competitions/cups/round_names.ts";
import type { CupEventCode, CupRoundKey, CupTie } from "../../competitions/records.ts";
import { capitalised } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { getClubName } from "../../model/club_registry.ts";

/** Where the manager's club stands in the national cup; "" once nothing more can be said. */
export function cupStatusLine(career: Career): string {
  const { cup, club } = career;
  // The title is settled before any round is looked at, because the steps below only tell of
  // rounds that are lost, open or still to come.
  if (describeCupRun(career, club) === cupWon) return translate("Şampiyon", "Winners");
  // The last match counts as the current round, which relies on cup.rounds being in the order of
  // play. The filter also ensures that the find in the next line succeeds.
  const last = cup.rounds.filter(({ ties }) => ties.some((tie) => isOurs(career, tie))).at(-1);
  if (last) return statusInRound(career, last.stage, last.ties.find((tie) => isOurs(career, tie))!);
  // Without a tie in any round so far, the club either joins later or not at all. With no rounds
  // drawn, the line can read "5. turdan katılıyor · Çar 16 Ara".
  const entry = cupEntryRound(cup, club);
  if (!entry) return translate("Bu sezon kupada yok", "Not in the cup this season");
  return translateWith("{From} katılıyor · {date}", "Enters {in} · {date}", {
    From: capitalised(cupRoundFromPhrases[entry]),
    in: cupRoundInPhrases[entry],
    date: shortCupDate(career, cupEventOfStage(cup, entry)),
  });
}

function statusInRound(career: Career, stage: CupRoundKey, tie: CupTie): string {
  const { cup, club } = career;
  // No winner covers both a tie that is still to be played and a semi-final between its legs;
  // openTie tells the two apart.
  if (!tie.winner) return openTie(career, stage, tie);
  if (tie.winner !== club) {
    if (stage === "final") return translate("Final kaybedildi", "Final lost");
    // The Turkish text begins with the round and needs the capitalised form, while the English one
    // has it at the end in lower case. Both forms are handed over, and each text takes its own.
    return translateWith("{In} elendi", "Knocked out {in}", {
      In: capitalised(cupRoundInPhrases[stage]),
      in: cupRoundInPhrases[stage],
    });
  }
  const next = nextCupRound(cup, stage);
  if (!next) return "";
  return translateWith("Sıradaki: {round} · {date}", "Next: {round} · {date}", {
    round: cupRoundNames[next],
    date: shortCupDate(career, cupEventOfStage(cup, next)),
  });
}

function openTie(career: Career, stage: CupRoundKey, { home, away, score }: CupTie): string {
  const { cup, club } = career;
  const isHome = home === club;
  const opponent = getClubName(isHome ? away : home);
  // A score without a winner means that the first leg is over, so what comes next is "sf2".
  // Without this branch the line would name the first leg's venue and date again.
  if (stage === "sf" && score && hasTwoLegSemis(cup)) {
    return translateWith(
      "Yarı final rövanşı: {opponent} · {date}",
      "Semi-final 2nd leg: {opponent} · {date}",
      {
        opponent,
        date: shortCupDate(career, "sf2"),
      },
    );
  }
  // Neutral ground is asked about first, since the tie names a home side there too.
  const venue = isNeutralCupVenue(cupEventOfStage(cup, stage), cup)
    ? translate("tarafsız saha", "neutral venue")
    : isHome
      ? translate("iç saha", "home")
      : translate("deplasman", "away");
  const date = shortCupDate(career, cupEventOfStage(cup, stage));
  return `${cupRoundNames[stage]}: ${opponent} · ${venue} · ${date}`;
}

/** Without the year. */
export function shortCupDate(career: Career, event: CupEventCode, withWeekday = true): string {
  // The calendar is computed anew on every call. An event that is not in it gives "", and the
  // callers' texts then simply end without a date.
  const found = computeCupCalendar(career).find(({ ev }) => ev === event);
  return found ? formatDay(found.day, currentLanguage(), withWeekday, false) : "";
}
