/*
 * Takes a draft career from signature to running game. signManagerContract locks the draft, starts
 * loading the names and lets the page play the signing; begin then builds the career, keeps the
 * manager file and hands over to the hub. makeCareer turns draft and club into a world and a
 * career without waiting for anything, so the clubs of a country other than the home one must be
 * loaded before it runs.
 */
import type { Career } from "../../career/career.ts";
import { createCareer } from "../../career/flow/create_career.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { translate } from "../../i18n/translate.ts";
import { showToast } from "../../markup/toast.ts";
import type { ClubId } from "../../model/ids.ts";
import { after } from "../../platform/page.ts";
import { findPackSquad } from "../../world_data/packs/pack_store.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { generateWorld } from "../../world_data/people/world.ts";
import { homeCountry, loadedCountry, loadWorldNames } from "../../world_data/world_store.ts";
import type { HubPort } from "../page.ts";
import { getPlayableCountries } from "./country_leagues.ts";
import { termsOnPaper } from "./job_offers.ts";
import { draftToCoach } from "./manager_file.ts";
import { keepManagerFile, type NewCareer } from "./new_career.ts";

/** Milliseconds from the first stroke of the pen until he sits in his office. */
const signingTime = 1750;

/** As it stands on the contract, else in his file. */
export const signedName = ({ signature = "", file }: NewCareer): string =>
  signature.trim() || file.name.trim();

/** The page shows the signature and the stamp; then the world is made and the career begins. */
export function signManagerContract(career: NewCareer, club: ClubId, go: HubPort): void {
  // A second press during the wait ends here, so one contract can't start two careers.
  if (career.isSigned) return;
  career.isSigned = true;
  // Loading starts before the timer, so both run at once: 1750 ms is the shortest wait, and a slow
  // load lengthens it.
  const names = loadWorldNames();
  after(signingTime, async () => {
    if (await names) begin(career, club, go);
    else {
      // Without this the check at the top would swallow the next attempt to sign.
      delete career.isSigned;
      go.redraw();
      showToast(translate("Dünya yüklenemedi; yeniden dene.", "The world couldn't be loaded; try again."));
    }
  });
}

function begin(draft: NewCareer, club: ClubId, go: HubPort): void {
  const career = makeCareer(draft, club);
  keepManagerFile({ ...draft.file, name: signedName(draft) });
  // An empty inbox leaves welcome undefined, and the hub gets an empty place.
  const [welcome] = career.inbox;
  go.begin(career, welcome ? { tab: "inbox", open: welcome.id } : {});
}

export function makeCareer(draft: NewCareer, club: ClubId): Career {
  const { file, country, seed, talks, mode } = draft;
  const clubs = loadedCountry(country);
  const world =
    country === homeCountry
      ? generateWorld(seed, clubs, findPackSquad)
      : buildNationWorld(seed, clubs!, findPackSquad);
  const terms = termsOnPaper(draft, club);
  // the day on which the clubs come back to work
  const { season } = world;
  // Months count from 0. Season 2025 gives 1 January 2026 for a calendar-year league, else 1 July
  // 2025.
  const firstDay = new Date(
    calendarYearLeague(country) ? Date.UTC(season + 1, 0, 1) : Date.UTC(season, 6, 1),
  );
  const hasWalkedOut = talks.get(club)?.end === "walked";
  return createCareer(club, signedName(draft), world, seed, firstDay, terms, hasWalkedOut, {
    past: file.past,
    mode,
    nat: file.nat,
    level: file.level,
    playable: getPlayableCountries(draft),
    coach: draftToCoach(file),
  });
}
