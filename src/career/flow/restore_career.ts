import { recordSeasonHistory } from "../../club/manager/history.ts";
import { pickJobOffersAfterExit } from "../../club/manager/job_offers.ts";
import { writeAnew } from "../../i18n/write_anew.ts";
import { builtInClubIds, secondTierClubs, topTierClubs } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Nation } from "../../world_data/people/records.ts";
import type { PackSquadLookup } from "../../world_data/people/world.ts";
import { type Career, isUnemployed } from "../career.ts";
import { getLeagueRounds } from "../pyramid/league_format.ts";
import type { DeepLeague } from "../pyramid/records.ts";
import { boardTargetText } from "../pyramid/targets.ts";
import { activateCareer } from "./activate_career.ts";
import { isSeasonToClose } from "./close_season.ts";
import { completeCareer } from "./complete_career.ts";
import { dropBadFields } from "./field_checks.ts";
import { isRecord } from "./shapes.ts";
import { upgradeSave } from "./upgrade_save.ts";

/**
 * A stored career as the game can go on with it. The page goes by it from here on, so whoever only wants to know
 * whether it can be read calls `activateCareer` with the running one afterwards; also when this throws.
 */
export function restoreCareer(stored: unknown, packSquad: PackSquadLookup = () => undefined): Career {
  const career = checkCareer(stored);
  activateCareer(career);
  // other packs have other people
  completeCareer(career, (club) => {
    const known = packSquad(club);
    return known?.pack.id === career.world.source?.id ? known : undefined;
  });
  speakPresentLanguage(career);
  if (isUnemployed(career) && !career.jobs && !isSeasonToClose(career)) findWork(career);
  return career;
}

/** Letters stay as they came; what is read all season follows a change of language. */
function speakPresentLanguage({ fin, goal, club }: Career): void {
  for (const entry of [...fin.ledger, ...(fin.due ?? [])]) entry.text = writeAnew(entry.text);
  goal.text = boardTargetText(goal.target, goal.ladder, goal.lower, club);
}

function findWork(career: Career): void {
  if (!career.history.length) recordSeasonHistory(career, career.sacked!, { sacked: true });
  career.jobs = pickJobOffersAfterExit(career);
}

/** Takes out of the record what is not sound; throws when too little remains. Touches nothing else. */
export function checkCareer(stored: unknown): Career {
  if (!isRecord(stored) || stored["format"] !== "marvane-career/1") throw new Error("kayıt tanınmadı");
  upgradeSave(stored);
  dropBadFields(stored);
  const career = stored as unknown as Career;
  career.league ??= topTierClubs.map(({ id }) => id);
  career.lower ??= secondTierClubs.map(({ id }) => id);
  if (!isPlayable(career)) throw new Error("kayıt bozuk");
  return career;
}

function isPlayable(career: Career): boolean {
  const {
    world,
    club,
    league,
    lower,
    deep = [],
    fixtures,
    lowerFixtures = [],
    results,
    inbox,
    round,
  } = career;
  if (!world || !fixtures || !results || !inbox || !world.clubs[club]) return false;
  if (world.nation && !hasOwnClubs(world.nation)) return false;
  const known = world.nation ? new Set(world.nation.clubs.map(({ id }) => id)) : builtInClubIds;
  const isKnown = (id: ClubId): boolean => known.has(id);
  return (
    isKnown(club) &&
    [league, lower, ...deep.map(({ clubs }) => clubs)].every((clubs) => clubs.every(isKnown)) &&
    league.every((id) => Boolean(world.clubs[id]?.players.length)) &&
    [{ clubs: league, fixtures }, { clubs: lower, fixtures: lowerFixtures }, ...deep].every(meetEachOther) &&
    round >= 1 &&
    round <= getLeagueRounds(career) + 1
  );
}

/** A guest among a league's fixtures would stop every matchday. */
const meetEachOther = ({ clubs, fixtures }: Pick<DeepLeague, "clubs" | "fixtures">): boolean =>
  fixtures.every(({ home, away }) => clubs.includes(home) && clubs.includes(away));

/** A country can only bring clubs of its own. */
function hasOwnClubs({ id, clubs }: Nation): boolean {
  return clubs.every((club) => club.id.startsWith(`${id}.`));
}
