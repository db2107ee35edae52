import { pastSeasonLabel, seasonLabelIn } from "../../i18n/labels.ts";
import type { ClubId } from "../../model/ids.ts";
import { countryOfForeignClubId } from "../club_countries.ts";
import type { ContinentalCupId } from "../records.ts";
import { calendarYearLeague, continentalCalendar } from "./country_calendars.ts";

/** A past season as the country calls it in which the club plays. */
export const seasonNameAt = (club: ClubId, season: number): string =>
  pastSeasonLabel(season, calendarYearLeague(countryOfForeignClubId(club)));

/** Europe's crosses two years, whatever the manager's does. */
export const europeanSeasonName = (season: number): string => seasonLabelIn(season, false);

/** A past season of another continent's cup, or the running one. */
export const continentalSeasonName = (cup: ContinentalCupId, season: number): string =>
  pastSeasonLabel(season, !continentalCalendar(cup).cross);
