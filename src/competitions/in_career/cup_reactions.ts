/*
 * Turns a decided cup tie into its consequences for the manager: the board's mood moves, a letter
 * from the board or the press is written, and a trophy is added where one was won.
 * `reactToCupResult` sends the tie down one of three paths: super cup won, round won or round
 * lost. The tie must already carry its result, since the winner, the score text and the size of
 * the board's reaction are all read from it. A super cup defeat, or a semi-final won there, passes
 * without a reaction here.
 */
import type { Career } from "../../career/career.ts";
import { computeCupCalendar } from "../../career/cups/cup_calendar.ts";
import { getCupName, getSuperCupName } from "../../career/cups/own_games.ts";
import { getClubLeagueName } from "../../career/pyramid/league_names.ts";
import { getClubTier } from "../../career/pyramid/tiers.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText, markMoney } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import { cupPrizeMoney } from "../cups/cup_money.ts";
import { cupCalendarOf, cupStageOfEvent, nextCupRound } from "../cups/cup_rounds.ts";
import { cupScoreText } from "../cups/domestic_cup.ts";
import { cupRoundInPhrases } from "../cups/round_names.ts";
import type { CupRoundKey, CupTie } from "../records.ts";
import { tieScoreText } from "../score_texts.ts";
import { cupDateText } from "./cup_letters.ts";
import type { CupGame } from "./cup_match.ts";
import { cupPrize } from "./cup_money.ts";
import { moveBoard, writeAfterGame, writeLostFinal } from "./own_cup_game.ts";
import { addTrophy } from "./trophies.ts";

/** What the board and the press make of a tie that is decided, and the trophy that it may have won. */
export function reactToCupResult(career: Career, { ev, tie }: CupGame): void {
  // After the first of two legs there is no winner yet, so the reaction waits for the second.
  if (!tie.winner) return;
  const stage = cupStageOfEvent(ev);
  const isWon = tie.winner === career.club;
  if (!stage) {
    if (isWon && ev === "sfinal") celebrateSuperCup(career, tie);
  } else if (isWon) goOn(career, stage, tie);
  else goOut(career, stage, tie);
}

/** Of two legs the total too, or the loser can look like the winner. */
const scoreOf = ({ score: a, second: b, extra, pens }: CupTie) => tieScoreText({ a, b, extra, pens });

const valuesOf = (career: Career, tie: CupTie) => ({
  score: `${getClubName(tie.home)} ${tie.second ? scoreOf(tie) : cupScoreText(tie)} ${getClubName(tie.away)}`,
  club: getClubName(career.club),
  cup: getCupName(career),
  superCup: getSuperCupName(career),
});

function goOut(career: Career, stage: CupRoundKey, tie: CupTie): void {
  const winner = tie.winner!;
  const values = valuesOf(career, tie);
  const title = dualText("Kupaya veda", "Out of the cup");
  // Positive when the winner plays in a lower league than the manager's club, since tier numbers
  // grow downwards.
  const tiersBelow = getClubTier(career, winner) - getClubTier(career, career.club);
  // Losing to a club one tier below costs 5.5, two tiers below 8. This stands before the check for
  // the final, so that an upset there costs the same; defeat by an equal or higher club costs
  // nothing.
  if (tiersBelow > 0) moveBoard(career, -3 - 2.5 * tiersBelow);
  if (stage === "final") {
    writeLostFinal(career, values);
    return;
  }
  // An expected or even defeat is the press's story; from here on, an upset is told by the board
  // instead.
  if (tiersBelow <= 0) {
    const text = dualWith(
      "{score}. {club} {cup:dat} {in} veda etti.",
      "{score}. {club} are out of the {cup} {in}.",
      { ...values, in: cupRoundInPhrases[stage] },
    );
    writeAfterGame(career, "basin", title, text);
    return;
  }
  writeAfterGame(
    career,
    "yonetim",
    title,
    dualWith(
      "{score}. {winner} gibi bir {league} takımına elenmek taraftarı da bizi de üzdü.",
      "{score}. Going out to {winner} of the {league} hurt the fans and us.",
      { ...values, winner: getClubName(winner), league: getClubLeagueName(career, winner) },
    ),
    dualText(
      "Kupada sürpriz olur, ama bu sonuç yönetim kurulunda konuşuldu.",
      "The cup has its upsets, but this result was discussed by the board.",
    ),
  );
}

const boardsJoy: Partial<Record<CupRoundKey, number>> = { qf: 2, sf: 3, final: 8 };

function goOn(career: Career, stage: CupRoundKey, tie: CupTie): void {
  // Rounds without an entry of their own earn 1 if the next round of this cup is the
  // quarter-final, and 0 if they come earlier. It is worked out from the cup's format because the
  // round before the quarter-final need not be the same in each cup.
  const joy = boardsJoy[stage] ?? (nextCupRound(career.cup, stage) === "qf" ? 1 : 0);
  if (joy) moveBoard(career, joy);
  if (stage === "sf") announceFinal(career, tie);
  if (stage === "final") celebrateCup(career, tie);
}

function announceFinal(career: Career, tie: CupTie): void {
  // Relies on the calendar holding a final for any cup whose semi-final can be won.
  const final = computeCupCalendar(career).find(({ ev }) => ev === "final")!;
  writeAfterGame(
    career,
    "basin",
    dualText("Finaldeyiz", "Into the final"),
    dualWith(
      "{score}. {club} {cup} finalinde! Final {date}, tarafsız sahada.",
      "{score}. {club} are in the {cup} final! The final is on {date}, at a neutral venue.",
      { ...valuesOf(career, tie), date: cupDateText(final.day) },
    ),
  );
}

function celebrateCup(career: Career, tie: CupTie): void {
  addTrophy(career, "kupa");
  // Computed just as `bookCupMoney` computes the winner's prize, so the letter names the sum that
  // was booked. Change both together.
  const values = { ...valuesOf(career, tie), prize: markMoney(cupPrize(career, cupPrizeMoney.final)) };
  // The promise of a super cup next season is made just where the cup's calendar has one.
  const hasSuperCup = cupCalendarOf(career.cup).some(({ ev }) => ev === "sfinal");
  writeAfterGame(
    career,
    "yonetim",
    dualText("Kupa bizim!", "The cup is ours!"),
    dualWith(
      "{score}. {cup} müzemizde! Yönetim kurulu adına tebrik ederim hocam.",
      "{score}. The {cup} is in our museum! Congratulations on behalf of the board, boss.",
      values,
    ),
    hasSuperCup
      ? dualWith(
          "Ödül: {prize}. Gelecek sezon {superCup:loc} oynayacağız.",
          "Prize: {prize}. Next season we play in the {superCup}.",
          values,
        )
      : dualWith("Ödül: {prize}.", "Prize: {prize}.", values),
  );
}

/**
 * Reached for a won "sfinal" alone. The board gains 3, as much as for a won semi-final of the cup
 * and less than the 8 for winning it.
 */
function celebrateSuperCup(career: Career, tie: CupTie): void {
  addTrophy(career, "super");
  moveBoard(career, 3);
  writeAfterGame(
    career,
    "yonetim",
    dualWith("{superCup} bizim", "The {superCup} is ours", valuesOf(career, tie)),
    dualWith(
      "{score}. {superCup} müzemizde. Tebrikler hocam; şimdi ligde de aynı kararlılık.",
      "{score}. The {superCup} is in our museum. Congratulations, boss; now the same resolve in the league.",
      valuesOf(career, tie),
    ),
  );
}
