import { type Career, getSeasonSeed, isUnemployed } from "../../career/career.ts";
import { getLowerLeagueTable, getTopLeagueTable } from "../../career/pyramid/tables.ts";
import { SeededRandom } from "../../model/random.ts";
import { drawClubsByInterest } from "../../world_data/people/job_interest.ts";
import { clubsUnderPressure, jobMarketClubs } from "./job_market.ts";
import type { JobOffer } from "./records.ts";

/** Who asks for a manager that lost or left his job during the season: two clubs in trouble, or at least one. */
export function pickJobOffersAfterExit(career: Career): JobOffer[] {
  const { round, club: own, rep, world } = career;
  const random = new SeededRandom((getSeasonSeed(career) ^ Math.imul(round, 0x27d4eb2d)) >>> 0);
  const drawn = drawClubsByInterest(jobMarketClubs(career), own, rep, random, {
    keen: clubsUnderPressure(career),
    max: 2,
    only: true,
  });
  const last = [getLowerLeagueTable(career), getTopLeagueTable(career)]
    .flatMap((table) => table.slice(-3))
    .find(({ club }) => club !== own && world.clubs[club]?.players.length);
  const clubs = drawn.length || !last ? drawn : [last.club];
  return clubs.map((club) => ({ club, round: round - 1 }));
}

/** After the season he stays where he is; his own board's offer wants another answer. */
export function clearJobOffers(career: Career): void {
  if (isUnemployed(career) || career.jobs?.some(({ renew }) => renew)) return;
  delete career.jobs;
  delete career.offices;
}
