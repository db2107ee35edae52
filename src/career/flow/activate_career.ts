import { applyStadiumSeats } from "../../club/works.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { setSingleYearSeasons } from "../../i18n/labels.ts";
import { applyLevelOverrides } from "../../model/club_registry.ts";
import { registerNation } from "../../world_data/people/nation.ts";
import type { Career } from "../career.ts";
import { getCareerCountry } from "../pyramid/league_format.ts";

/** Sets what the whole page shares to the state of this career; without one, to that of the world's files. */
export function activateCareer(
  career?: Pick<Career, "world"> & Partial<Pick<Career, "levels" | "levelBase" | "works">>,
): void {
  registerNation(career?.world.nation);
  applyLevelOverrides(career?.levels, career?.levelBase);
  applyStadiumSeats(career ?? {});
  setSingleYearSeasons(career ? calendarYearLeague(getCareerCountry(career)) : false);
}
