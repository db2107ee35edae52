import { pastSeasonLabel } from "../../i18n/labels.ts";
import type { ClubId } from "../../model/ids.ts";
import { countryOfForeignClubId } from "../club_countries.ts";
import { calendarYearLeague } from "./country_calendars.ts";

/** A past season as the country calls it in which the club plays. */
export const seasonNameAt = (club: ClubId, season: number): string =>
  pastSeasonLabel(season, calendarYearLeague(countryOfForeignClubId(club)));
