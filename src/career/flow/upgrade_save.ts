import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { countryOfForeignClubId } from "../../competitions/club_countries.ts";
import type { CountryId } from "../../model/ids.ts";
import { type Tactics, tacticPresetKeys, tacticPresets } from "../../model/tactics.ts";
import { wageBudgetShare } from "../../world_data/people/first_contracts.ts";
import { homeCountry } from "../../world_data/world_store.ts";
import { repairArchive } from "../archive.ts";
import type { Career } from "../career.ts";

/** As it was stored: nothing of it has been checked. */
type StoredCareer = Partial<Career>;

/**
 * How the form of a career has changed, oldest first: each step makes of a save what the next form would have been. It
 * is needed where a field gets another name, place or meaning; one that is only new is added by `completeCareer`. After
 * a new step, `node tools/past_save.mjs` keeps a career of its form for the tests.
 */
const upgrades: readonly ((save: StoredCareer) => void)[] = [addDefensiveShape, openMarket, countOwnPast];

/** Of the careers that are written now. */
export const saveRevision = upgrades.length;

/** Comes before the checks, which drop what is no longer known. */
export function upgradeSave(save: Record<string, unknown>): void {
  const { rev } = save;
  const steps = upgrades.slice(Number.isInteger(rev) ? Math.max(0, rev as number) : 0);
  for (const step of steps) {
    try {
      step(save);
    } catch {
      // over something unsound, which the checks will take out
    }
  }
  save["rev"] = saveRevision;
}

/** The first careers had none; whoever played by a preset gets its own. */
function addDefensiveShape({ tactics }: StoredCareer): void {
  if (!tactics || tactics.dshape) return;
  const preset = tacticPresetKeys
    .map((key) => tacticPresets[key])
    .find((candidate) => {
      const { dshape, ...rest } = candidate;
      return (
        dshape && Object.entries(rest).every(([name, value]) => tactics[name as keyof Tactics] === value)
      );
    });
  if (preset) tactics.dshape = preset.dshape;
}

/** Before there was a market, squads cost all of the clubs' wage budgets, and nothing was kept of the leagues abroad. */
function openMarket(save: StoredCareer): void {
  const { contracts, transfers, archive } = save;
  if (contracts && !transfers) {
    for (const contract of Object.values(contracts)) {
      contract.wage = Math.round(contract.wage * wageBudgetShare * 100) / 100;
    }
  }
  if (archive) repairArchive(save as Career);
}

/** Whoever had moved between countries of different calendars kept the numbers of the old one for his own seasons. */
function countOwnPast({
  world,
  swaps = [],
  history = [],
  trophies = [],
  natJob,
  natPast = [],
}: StoredCareer) {
  const aheadIn = (country: CountryId): number => Number(calendarYearLeague(country));
  const ahead = aheadIn(world?.nation?.id ?? homeCountry);
  if (!ahead) {
    for (const entry of [...history, ...trophies])
      entry.season += aheadIn(countryOfForeignClubId(entry.club));
  }
  // one move may have taken two swaps
  const moves = swaps.filter(({ country }, i) => country !== swaps[i - 1]?.country);
  const renumbered = (season: number): number => {
    const move = moves.find((later) => later.season >= season);
    return move ? season + aheadIn(move.country) - ahead : season;
  };
  for (const job of natJob ? [...natPast, natJob] : natPast) {
    job.since = renumbered(job.since);
    if (job.until !== undefined) job.until = renumbered(job.until);
  }
}
