import type { Career } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText } from "../../i18n/markers.ts";
import type { Week } from "../../model/ids.ts";
import { getTransferWindows } from "../../transfers/windows.ts";
import { addBoardBonus } from "./confidence.ts";

/** A season cannot be played with fewer. */
const fewestInSquad = 20;

const trustLost = 25;

/** After each week: a transfer window that closes on a thin squad costs trust, and the board says so a week before. */
export function judgeSquadSize(career: Career, week: Week): void {
  if (getOwnSquad(career).length >= fewestInSquad) return;
  for (const { to } of getTransferWindows(career)) {
    if (week === to - 1) sendThinSquadLetter(career, week);
    // whoever came after the letter has inherited the squad
    if (week === to && career.stintFrom < week) addBoardBonus(career, -trustLost);
  }
}

function sendThinSquadLetter(career: Career, week: Week): void {
  const values = { n: getOwnSquad(career).length, least: fewestInSquad };
  pushInbox(career, week, "yonetim", dualText("Kadro çok dar", "Too few players"), [
    dualWith(
      "Hocam, kadroda yalnızca {n} oyuncu var ve transfer döneminin son haftasındayız.",
      "Boss, the squad has only {n} players, and this is the last week of the transfer window.",
      values,
    ),
    dualWith(
      "Bir sonraki maçtan önce kadroyu en az {least} oyuncuya çıkarmazsan yönetim kurulunun sana güveni ciddi biçimde sarsılır.",
      "Get it up to at least {least} before the next game, or the board will lose much of its trust in you.",
      values,
    ),
  ]);
}
