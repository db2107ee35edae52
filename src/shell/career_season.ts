import { calendarYearLeague } from "../competitions/calendar/country_calendars.ts";
import { countryOfForeignClubId } from "../competitions/club_countries.ts";
import { seasonLabelIn } from "../i18n/labels.ts";
import type { CareerCard } from "../storage/career_card.ts";

/** A career's season as its own country names it: the hub may have shown another career last. */
export const careerSeason = ({ club, season }: Pick<CareerCard, "club" | "season">): string =>
  seasonLabelIn(season, calendarYearLeague(countryOfForeignClubId(club)));
