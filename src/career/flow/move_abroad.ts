/*
 * Moves a manager's career into another country as one ordered chain of steps over a shared Move
 * record. The career first settles its affairs at home and is packed away with its country. Where
 * the two calendars differ, the clock is then shifted to the end of the new country's season.
 * After that the new country is unpacked, the manager takes over the club, and Europe and the
 * press catch up. Later steps read what earlier ones wrote to the career or to the record, so the
 * order of the list is part of the logic.
 */
import { seatKnownChairmen } from "../../club/board/chairman.ts";
import { appointCoach, coachRandom, makeWayForManager } from "../../club/manager/coach_posts.ts";
import { describeManagerContract } from "../../club/manager/contract.ts";
import { buildJobTalkChair, findContractTalk, type SignedTerms } from "../../club/manager/contract_talks.ts";
import { canTakeJobAbroad, findOfferAbroad } from "../../club/manager/offers_abroad.ts";
import type { ChairStance, WorldSwap } from "../../club/manager/records.ts";
import { adjustRepForCountry } from "../../club/manager/reputation_abroad.ts";
import { completeClubWorks } from "../../club/works.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { euroEntryOrder, finishedEurope } from "../../competitions/in_career/europe_entries.ts";
import { advanceEuropeanRounds } from "../../competitions/in_career/europe_rounds.ts";
import { countryName } from "../../i18n/countries.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText } from "../../i18n/markers.ts";
import { postOwnExit } from "../../media/news/coach_news.ts";
import { leaveNewsBehind } from "../../media/news/items.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { renumberPlayers } from "../../transfers/crossings.ts";
import { endLoans } from "../../transfers/loans.ts";
import { archiveSeasonMoves, newTransfersState } from "../../transfers/state.ts";
import { mostInSquad } from "../../transfers/thin_squads.ts";
import { changeCalendar, playsOtherYear } from "../../world_data/foreign_leagues/calendar_change.ts";
import { projectForeignLeagues } from "../../world_data/foreign_leagues/projection.ts";
import {
  foreignSquadLookup,
  refreshLivingWorld,
  rollForeignCache,
} from "../../world_data/in_career/world_in_step.ts";
import { trimSquads } from "../../world_data/people/squad_turnover.ts";
import type { AbroadSeasonOutcome } from "../../world_data/records.ts";
import { archiveForeignSeason, archivePlayer, renumberSeasons } from "../archive.ts";
import type { Career } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { getCareerCountry, getLeagueRounds } from "../pyramid/league_format.ts";
import { getNextSeasonTier } from "../pyramid/movement.ts";
import { getTopLeagueTable } from "../pyramid/tables.ts";
import { adjustGoalForAmbition, computeClubSeasonTarget, seasonTarget } from "../pyramid/targets.ts";
import { type Arrival, arrival, arrivalAt } from "./arrive_at_club.ts";
import { answerOffers, endStint, leaveClub } from "./change_club.ts";
import { clubsOf, leaguesAround, unpackCountry } from "./enter_country.ts";
import { packCountry } from "./leave_country.ts";
import { runSteps, type Step } from "./steps.ts";

/**
 * What the steps hand on. The fields up to tier are fixed before the first step. The two optional
 * ones are filled on the way: leaveCountry sets swap, and waitForSeasonEnd may replace it and set
 * lastYear, so a step that reads them has to come later.
 */
interface Move extends Arrival {
  /**
   * Kept here because the career itself belongs to the new country once enterCountry has run,
   * while followed countries and the press still need the old one.
   */
  home: CountryId;
  abroad: CountryId;
  /** as the new country sees him */
  reputation: number;
  /** what its board wants, as he read it in the offer, and in which tier */
  chair: ChairStance;
  /**
   * joinClub compares this with the club's tier after the move, to see whether the target read in
   * the offer still fits.
   */
  tier: number;
  /** with the living world, as far as it is known */
  swap?: WorldSwap;
  /** the last season that the new country had ended when he signed, if another has ended since */
  lastYear?: AbroadSeasonOutcome;
}

/**
 * leaveCountry comes before waitForSeasonEnd and enterCountry because both need its swap. joinClub
 * has to follow enterCountry, as it counts the rounds of the new league.
 */
const steps: readonly Step<Move>[] = [
  endStint,
  answerOffers,
  returnLoans,
  findSuccessor,
  leaveClub,
  closeMarket,
  leaveCountry,
  waitForSeasonEnd,
  enterCountry,
  joinClub,
  followEurope,
  tellPress,
];

/** The manager signs in another country: the career goes on there, and his old league lives on without him. */
export function moveCareerAbroad(career: Career, club: ClubId, signed: SignedTerms): boolean {
  // A refusal returns before anything has changed. The assertions on the offer and on the
  // projected leagues below rest on this check.
  if (!canTakeJobAbroad(career, club)) return false;
  const abroad = findOfferAbroad(career, club)!.country;
  const next = projectForeignLeagues(career, abroad, club)!;
  // All of this is read while the career is still at home, since the steps rework what it is read
  // from. The tier is the index plus one: a club in next.league gives 0 + 1 = 1, one in next.lower
  // gives 2, and one in neither gives -1 + 1 = 0, which falls through to 3.
  runSteps(steps, career, {
    ...arrivalAt(career, club, signed),
    home: getCareerCountry(career),
    abroad,
    reputation: adjustRepForCountry(career, abroad),
    chair: findContractTalk(career, club, "job")?.chair ?? buildJobTalkChair(career, club),
    tier: [next.league, next.lower].findIndex((clubs) => clubs.includes(club)) + 1 || 3,
  });
  return true;
}

/** Everybody goes with his own club. What the assistant there writes of it is for the successor. */
function returnLoans(career: Career, { week }: Move): void {
  const letters = career.inbox.length;
  endLoans(career, week, "all");
  // Cuts the inbox back to its former length: with 5 letters before and 7 after, the last two go
  // and the older five stay. This works as long as new letters are added at the end.
  career.inbox.splice(letters);
}

/** Also where he has lost his job just now. */
function findSuccessor(career: Career, { from, week }: Move): void {
  // The post is filled only if it is empty, because the line below needs a coach there whose name
  // the news can give.
  if (!career.world.coaches[from]) appointCoach(career, from, week, coachRandom(career, 0x5be0cd19));
  postOwnExit(career, week, career.world.coaches[from]!.name);
}

/**
 * The season's moves are archived before the transfer state is replaced by an empty one. Only
 * nextId is carried over, so that numbering goes on instead of starting again.
 */
function closeMarket(career: Career): void {
  archiveSeasonMoves(career, career.season);
  career.transfers = { ...newTransfersState(), nextId: career.transfers.nextId };
  leaveNewsBehind(career);
}

/** His old league lives on without him. */
function leaveCountry(career: Career, run: Move): void {
  const { swap, leagues, ids } = packCountry(career);
  run.swap = swap;
  career.abroad!.countries.push(leagues);
  renumberPlayers(career, ids);
}

/**
 * Where the year turns at another time the new country's season is under way; he takes over when it has ended. From a
 * spring-to-autumn league that takes him into the next summer.
 */
function waitForSeasonEnd(career: Career, run: Move): void {
  const abroad = career.abroad!;
  // With equal calendars nothing has to be waited for. lastYear then stays unset, which
  // followEurope and tellPress take as their sign to leave their part out.
  if (!playsOtherYear(abroad, run.abroad)) return;
  const isNextYear = calendarYearLeague(run.home);
  // Only a manager from a calendar-year league moves on a season, say from 2026 to 2027. The first
  // swap is recorded before the number changes. A fresh one for 2027, with the same country and
  // people but no clubs, is left for enterCountry to complete.
  if (isNextYear) {
    const { country, people } = run.swap!;
    exchange(career, run.swap!);
    career.season++;
    run.swap = { season: career.season, out: [], country, people, clubs: [] };
    rollForeignCache(career);
    completeClubWorks(career, career.season);
  }
  // Past seasons are shifted by one in the direction that fits the new calendar: up when coming
  // from a calendar-year league, down when going to one.
  renumberSeasons(career, isNextYear ? 1 : -1);
  run.lastYear = abroad.countries.find(({ id }) => id === run.abroad)!.last!;
  changeCalendar(abroad, run.abroad, career.season, foreignSquadLookup(career));
  archiveForeignSeason(career);
  if (isNextYear) career.archive.done.push(career.season);
}

/** With all its people, and their past. */
function enterCountry(career: Career, { home, abroad: id, to, swap }: Move): void {
  const abroad = career.abroad!;
  const country = abroad.countries.find((other) => other.id === id)!;
  const leagues = leaguesAround(country, to);
  const ids = unpackCountry(career, country, leagues);
  // The clubs now played in the career are listed as out of the living world. The spread copies
  // the swap, so the one in the run keeps its own list.
  exchange(career, { ...swap!, out: clubsOf(leagues).flat() });
  renumberPlayers(career, ids);
  const squads = Object.values(career.world.clubs);
  // Everybody is archived before trimSquads runs, so players who are then cut have their entry as
  // well.
  for (const squad of squads) for (const player of squad.players) archivePlayer(career, player.id, squad.id);
  // A squad of exactly mostInSquad players is left alone; only larger ones are trimmed.
  const crowded = squads.flatMap((squad) => (squad.players.length > mostInSquad ? [squad.id] : []));
  trimSquads(career.world, career.contracts, crowded, "", career.season);
  seatKnownChairmen(career);
  abroad.countries = abroad.countries.filter((other) => other !== country);
  abroad.home = { id, ranked: getTopLeagueTable(career).map(({ club }) => club) };
  career.moved = career.season;
  // The new country leaves the followed list and the old one joins at its end: someone who follows
  // A and B and moves from C to A now follows B and C.
  if (career.follow) career.follow = [...career.follow.filter((other) => other !== id), home];
}

/**
 * Swaps are appended in order and the living world is refreshed at once, so the code after a call
 * sees the exchange. A move records one swap, or two when the season number advances.
 */
function exchange(career: Career, swap: WorldSwap): void {
  career.swaps = [...(career.swaps ?? []), swap];
  refreshLivingWorld(career);
}

/** Europe has played on meanwhile, too. */
function followEurope(career: Career, { lastYear }: Move): void {
  if (!lastYear) return;
  const { close, abroad } = career;
  delete career.euroPrev;
  if (abroad!.cal) {
    career.prevTable = lastYear.table;
    if (lastYear.cup) career.prevCup = lastYear.cup;
  }
  // close is the career's own object, so this clears the old entry order. It is set again only if
  // Europe has finished after the rounds are advanced; otherwise it stays absent, and
  // closeInternationalYear works the order out when the next season starts.
  delete close!.euro;
  advanceEuropeanRounds(career, true);
  if (finishedEurope(career)) close!.euro = euroEntryOrder(career);
}

function joinClub(career: Career, run: Move): void {
  const { to, reputation, terms, chair, tier } = run;
  career.rep = reputation;
  const week = getLeagueRounds(career);
  makeWayForManager(career, to, week);
  // The arrival steps get a copy with the new league's last week and hadJob false. The run itself
  // keeps the true hadJob, which tellPress reads afterwards.
  runSteps(arrival, career, { ...run, week, hadJob: false });
  // a season that has ended there since may have taken the club into another league
  const isAsRead = getNextSeasonTier(career, to) === tier;
  // The chairman's target stands only in the tier it was read for. If he read it for tier 2 and
  // the club will play in tier 1, a new target is computed. The ambition in the signed terms is
  // applied to either.
  const goal = isAsRead
    ? seasonTarget(to, chair.target, chair.ladder, chair.lower)
    : computeClubSeasonTarget(career, to);
  career.goal = adjustGoalForAmbition(goal, terms.ambition, to);
}

/**
 * hadJob chooses between a manager who finished the season with his old club and one who last
 * managed it. The closing sentence about taking over late appears only with lastYear.
 */
function tellPress(career: Career, { from, to, home, abroad, hadJob, lastYear }: Move): void {
  const values = {
    club: getClubName(to),
    old: getClubName(from),
    manager: career.manager,
    home: countryName(home),
    country: countryName(abroad),
    contract: describeManagerContract(career.deal!),
  };
  const title = dualWith(
    "{club} yeni teknik direktörünü {home:abl} buldu",
    "{club} find their new manager in {home}",
    values,
  );
  pushInbox(career, getLeagueRounds(career), "basin", title, [
    hadJob
      ? dualWith(
          "{club}, {old} ile sezonu bitiren {manager} ile anlaştı. {country} futbolu yeni hocasını konuşuyor.",
          "{club} have appointed {manager}, who finished the season with {old}. Football in {country} is talking about the new boss.",
          values,
        )
      : dualWith(
          "{club}, son olarak {old} takımını çalıştıran {manager} ile anlaştı. {country} futbolu yeni hocasını konuşuyor.",
          "{club} have appointed {manager}, who last managed {old}. Football in {country} is talking about the new boss.",
          values,
        ),
    dualWith("Sözleşme: {contract}.", "The contract {contract}.", values),
    ...(lastYear
      ? [
          dualText(
            "Takımın başına, oradaki sezon bitince geçti.",
            "He took over once the season there had ended.",
          ),
        ]
      : []),
  ]);
}
