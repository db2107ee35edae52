import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { setSingleYearSeasons } from "../../i18n/labels.ts";
import { applyLevelOverrides } from "../../model/club_registry.ts";
import type { ByClub } from "../../model/ids.ts";
import { setExtraSeats } from "../../world_data/people/club_finances.ts";
import { registerNation } from "../../world_data/people/nation.ts";
import type { Career } from "../career.ts";
import { getCareerCountry } from "../pyramid/league_format.ts";

/** Sets what the whole page shares to the state of this career; without one, to that of the world's files. */
export function activateCareer(
  career?: Pick<Career, "world"> & Partial<Pick<Career, "levels" | "levelBase" | "works">>,
): void {
  registerNation(career?.world.nation);
  applyLevelOverrides(career?.levels, career?.levelBase);
  setExtraSeats(builtSeats(career?.works));
  setSingleYearSeasons(career ? calendarYearLeague(getCareerCountry(career)) : false);
}

function builtSeats(works: Career["works"] = {}): ByClub<number> {
  return Object.fromEntries(Object.entries(works).map(([club, { seats = 0 }]) => [club, seats]));
}
