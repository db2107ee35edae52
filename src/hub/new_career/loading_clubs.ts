/*
 * Sends for the clubs of the career's country in the background and gives the text shown
 * meanwhile. Both halves meet in sentFor: the fetch writes it, and the markup reads it to choose
 * between the waiting line and the retry key.
 */
import { translate } from "../../i18n/translate.ts";
import { loadCountry } from "../../world_data/world_store.ts";
import type { HubPort } from "../page.ts";
import { isCountryLoaded } from "./country_leagues.ts";
import type { NewCareer } from "./new_career.ts";

/** Sends for the clubs of the chosen country; the page shows them when they come. */
export function fetchClubs(career: NewCareer, go: HubPort): void {
  const { country, sentFor } = career;
  // A failed request stays in sentFor too, so redraws don't repeat it.
  if (isCountryLoaded(country) || sentFor?.country === country) return;
  const request: NewCareer["sentFor"] = { country };
  career.sentFor = request;
  void loadCountry(country).then((file) => {
    if (!file) request.missing = true;
    // Another choice or a retry meanwhile replaces or deletes the record, and a late answer then
    // mustn't redraw.
    if (career.sentFor === request) go.redraw();
  });
}

export const clubsOnTheirWay = (
  { country, sentFor }: NewCareer,
  text = translate("Kulüpler geliyor…", "Loading clubs…"),
): string =>
  sentFor?.country === country && sentFor.missing
    ? `<div class="empty"><p>${translate("Bu ülkenin kulüpleri yüklenemedi.", "This country's clubs couldn't be loaded.")}</p><button type="button" class="key small" data-retry>${translate("Yeniden dene", "Try again")}</button></div>`
    : `<p class="loading" role="status">${text}</p>`;
