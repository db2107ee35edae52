import type { Career } from "../../career/career.ts";
import { takeJob } from "../../career/flow/take_job.ts";
import type { SignedTerms } from "../../club/manager/contract_talks.ts";
import { findOfferAbroad } from "../../club/manager/offers_abroad.ts";
import { countryName } from "../../i18n/countries.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { showToast } from "../../markup/toast.ts";
import type { ClubId } from "../../model/ids.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { loadCountry } from "../../world_data/world_store.ts";
import type { HubPort } from "../page.ts";
import { forgetHistory } from "../state.ts";

/**
 * From now on the career is another club's. To one abroad it takes a moment: the page is drawn again when `arrived` has
 * been called. False: he has not moved, or not yet.
 */
export function moveToClub(
  career: Career,
  club: ClubId,
  go: HubPort,
  arrived: () => void,
  signed?: SignedTerms,
): boolean {
  const abroad = findOfferAbroad(career, club);
  if (abroad) {
    const text = translateWith("{country:dat} taşınıyorsun…", "Moving to {country}…", {
      country: countryName(abroad.country),
    });
    void go
      .wait(text, async () => {
        await Promise.all([loadCountry(abroad.country), worldReady(career)]);
        return move(club, go, signed);
      })
      .then((hasMoved) => {
        if (hasMoved) arrived();
        else
          showToast(translate("Bu ülkenin dosyaları okunamadı.", "This country's files could not be read."));
        go.redraw();
      });
    return false;
  }
  if (!move(club, go, signed)) return false;
  arrived();
  return true;
}

function move(club: ClubId, go: HubPort, signed?: SignedTerms): boolean {
  let hasMoved = false;
  go.conduct((career) => {
    hasMoved = takeJob(career, club, signed);
  });
  // the places before were about other players
  if (hasMoved) forgetHistory(go.hub);
  return hasMoved;
}
