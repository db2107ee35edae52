/*
 * Drives a career from its creation through whole seasons without a player at the controls.
 * newCareer loads the world and builds the career, playSeason repeats market, office and match
 * week until the season closes, and goOn settles contracts and opens the next season. They have to
 * be called in that order, and all work on the same career object. The other tools' functions are
 * passed on from here, so that a script can load everything from one place.
 */
import { type Career, isUnemployed } from "../../src/career/career.ts";
import { activateCareer } from "../../src/career/flow/activate_career.ts";
import { advanceWeek } from "../../src/career/flow/advance_week.ts";
import { createCareer } from "../../src/career/flow/create_career.ts";
import { startNewSeason } from "../../src/career/flow/new_season.ts";
import { takeJob } from "../../src/career/flow/take_job.ts";
import { getOwnSquad } from "../../src/career/whereabouts.ts";
import { openContractTalk, signContractTalk } from "../../src/club/manager/contract_talks.ts";
import type { ClubId } from "../../src/model/ids.ts";
import { listExpiringPlayers, renewalDemand } from "../../src/transfers/expiring_contracts.ts";
import { renewContractAtAsking } from "../../src/transfers/player_contracts.ts";
import { worldReady } from "../../src/world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../src/world_data/living_world/current.ts";
import { buildNationWorld } from "../../src/world_data/people/nation.ts";
import { ageIn } from "../../src/world_data/people/values.ts";
import { generateWorld } from "../../src/world_data/people/world.ts";
import { countryOfClubId } from "../../src/world_data/world_queries.ts";
import {
  homeCountry,
  loadCountry,
  loadWorldIndex,
  loadWorldNames,
} from "../../src/world_data/world_store.ts";
import { goToOffice } from "./club_office.ts";
import { noteOpeningBalance } from "./rules.ts";
import { goToMarket } from "./trading_manager.ts";

export { figures, marketFigures } from "./figures.ts";
export { brokenRules, differences } from "./rules.ts";
export { packBags, reopen, wanderOn } from "./wandering_manager.ts";
export { remakeWorld } from "./world_rules.ts";

/** Of any country whose files the world has. */
export async function newCareer(club: ClubId, seed: number): Promise<Career> {
  await Promise.all([loadWorldIndex(), loadWorldNames()]);
  activateCareer();
  // the one before may have had the same seed
  setSimWorld(undefined);
  const country = countryOfClubId(club) ?? homeCountry;
  const file = await loadCountry(country);
  const isHome = country === homeCountry;
  // The home country has its own generator; any other is built from its country file, which
  // therefore has to exist.
  const world = isHome ? generateWorld(seed, file, () => undefined) : buildNationWorld(seed, file!);
  // Months count from 0, so 7 is August.
  const career = createCareer(club, "", world, seed, new Date(Date.UTC(2026, 7, 1)));
  await worldReady(career);
  return career;
}

/** Plays to the season's end without anyone watching. Tells how long each matchday took. */
export function playSeason(career: Career, clock: () => number = () => 0): number[] {
  const times: number[] = [];
  while (!career.close) {
    goToMarket(career);
    goToOffice(career);
    // The clock starts after the manager's decisions, so only the week itself is measured.
    const start = clock();
    advanceWeek(career);
    times.push(clock() - start);
    // After the season's end the search for work is left to goOn.
    if (!career.close) findWork(career);
  }
  return times;
}

/** Nobody stays without a club for long. */
function findWork(career: Career): void {
  if (!isUnemployed(career)) return;
  const { jobs = [] } = career;
  // Offers without a country are preferred; otherwise the first one is taken.
  const offer = jobs.find(({ country }) => !country) ?? jobs[0];
  if (!offer || !takeJob(career, offer.club)) throw new Error("nobody wants the manager");
  // Has to follow takeJob, because it notes the finances and the club that the career holds at
  // this moment. The check of the books starts from that note.
  noteOpeningBalance(career);
}

/** What a sensible manager decides on the season's last pages. Then the next one begins. */
export function goOn(career: Career): void {
  // A job comes first, since the contract talk below is held with the current club.
  findWork(career);
  const talk = openContractTalk(career, career.club, "renew");
  if (talk) signContractTalk(career, career.club, "renew", talk.chair.offer);
  // Renewals have to be made while the old season still stands.
  keepPlayers(career);
  startNewSeason(career);
}

function keepPlayers(career: Career): void {
  const squad = [...getOwnSquad(career)].sort((a, b) => b.ovr - a.ovr);
  // The three best goalkeepers are added separately, so one who ranks 25th in the squad still
  // counts as useful.
  const useful = new Set([
    ...squad.slice(0, 22),
    ...squad.filter(({ roles }) => roles[0] === "GK").slice(0, 3),
  ]);
  for (const player of listExpiringPlayers(career)) {
    const age = ageIn(career.season + 1, player);
    // Age is that of the coming season. Up to 23 everybody is wanted, from 24 to 34 only the
    // useful, and from 35 nobody.
    const isWanted = age <= 23 || (age <= 34 && useful.has(player));
    if (isWanted && renewalDemand(career, player.id).fits) renewContractAtAsking(career, player.id);
  }
}
