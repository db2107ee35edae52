/*
 * Builds the panels of promoted and relegated clubs for one league. The caller's row function
 * draws each club, while the note beside it is worked out here from the final table and the
 * play-off.
 */
import type { Career } from "../../career/career.ts";
import { getLeagueName } from "../../career/pyramid/league_names.ts";
import type { DeepLeagueOutcome } from "../../career/records.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { ClubId } from "../../model/ids.ts";
import { renderHubPanel } from "../frame/panel.ts";

/** Who went up and who went down in a league; the caller draws a club with what is to be said of it. */
export function renderTierMovementLists(
  career: Career,
  { tier, id, table, playoff, promoted, relegated }: DeepLeagueOutcome,
  row: (club: ClubId, note: string) => string,
): string {
  const league = getLeagueName(career, tier, id);
  // Places count from 1; a club that is not in the table gets 0.
  const placeOf = (club: ClubId) => table.findIndex((line) => line.club === club) + 1;
  // Without a play-off final this is undefined and matches no club, so the notes rest on the table
  // alone.
  const winner = playoff.find(({ stage }) => stage === "Final")?.winner;
  const rise = (club: ClubId) => {
    // Asked before the place: a club that came fifth and won the final is noted for the play-off,
    // not for fifth place.
    if (club === winner) return translate("play-off'u kazandı", "won the play-off");
    const place = placeOf(club);
    return place === 1 ? translate("şampiyon", "champions") : placeText(place);
  };
  // A list without clubs gives an empty string, so no panel with a bare title appears.
  const panel = (title: string, clubs: readonly ClubId[], note: (club: ClubId) => string) =>
    clubs.length > 0
      ? renderHubPanel(`${league} · ${title}`, clubs.map((club) => row(club, note(club))).join(""))
      : "";
  return (
    panel(translate("yükselenler", "promoted"), promoted, rise) +
    panel(translate("düşenler", "relegated"), relegated, (club) => placeText(placeOf(club)))
  );
}

export const placeText = (place: number): string => translateWith("{place}. sıra", "{place:th}", { place });
