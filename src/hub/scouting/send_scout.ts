/*
 * Assigns a scout to watch one player and turns the result into an Outcome for the page.
 * assignScoutWatch chooses the scout; if it returns none, the user gets a refusal, otherwise a
 * toast with the scout's name and the waiting time.
 */
import type { Career } from "../../career/career.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { showToast } from "../../markup/toast.ts";
import type { PlayerId } from "../../model/ids.ts";
import { assignScoutWatch, weeksToReport } from "../../transfers/scouting/network.ts";
import type { Outcome } from "../page.ts";

/** From a report, or from the player's card. */
export function sendScoutTo(career: Career, player: PlayerId): Outcome {
  const scout = assignScoutWatch(career, player);
  if (!scout) {
    // A missing scouting record and an empty list both end up as "no scouts"; any other failure is
    // told as all of them being busy.
    const refused = career.scouting?.scouts.length
      ? translate(
          "Bütün gözlemcilerin zaten birini izliyor.",
          "All your scouts are already watching someone.",
        )
      : translate("Gözlemcin yok.", "You have no scouts.");
    return { refused };
  }
  // The waiting time can be worked out only after the assignment, because it is read from the
  // watch that is expected on the returned scout.
  showToast(
    translateWith(
      "{scout} oyuncuyu izlemeye gitti; raporu {n} haftada gelir.",
      "{scout} has gone to watch the player; his report arrives in {n} {n:week|weeks}.",
      { scout: scout.name, n: weeksToReport(career, scout.watch!) },
    ),
  );
  return { changed: true };
}
