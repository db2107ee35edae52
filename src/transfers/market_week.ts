/*
 * Plays one week of the transfer market and changes the career in place: its squads, contracts,
 * statuses, moves, offers and inbox. Rival bids are settled first, then the week takes one of
 * three ways: inside a window new offers reach the manager, in its last week everything open ends
 * and the computer clubs trade, and between windows leftovers are cleared away. The search for
 * goalkeepers comes after all of these, so it sees the squads as the week has left them. Players
 * are kept out of a deal through sets of ids that are built anew for each week.
 */
import { closeStay } from "../career/archive.ts";
import { type Career, getSeasonSeed, isUnemployed } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { getCareerCountry } from "../career/pyramid/league_format.ts";
import { listPyramidClubs } from "../career/pyramid/tiers.ts";
import { getOwnSquad, loanedPlayerIds } from "../career/whereabouts.ts";
import { calendarYearLeague } from "../competitions/calendar/country_calendars.ts";
import { formatDayInWords, monthName } from "../competitions/calendar/day_texts.ts";
import { monthOfDay } from "../competitions/calendar/days.ts";
import { dualFromFunction, dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { onPlayerOfferRefused } from "../media/dressing_room/exits.ts";
import { getClubName } from "../model/club_registry.ts";
import type { PlayerId, Week } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { aiClubTransfers, type MarketWeek, signFreeAgentsAI } from "../world_data/people/computer_market.ts";
import { isContractExpiring } from "../world_data/people/contracts.ts";
import { freeAgentClubId } from "../world_data/people/player_places.ts";
import { newPlayerStatus } from "../world_data/people/player_status.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { offerLoanForOurPlayer, runAiLoans } from "./computer_loans.ts";
import { findGoalkeepers } from "./goalkeepers.ts";
import { hasJustJoined } from "./lists.ts";
import { bidForOurPlayer, offerFromAbroad } from "./offers_for_ours.ts";
import type { TransferMove } from "./records.ts";
import { triggerReleaseClauses } from "./release_clauses.ts";
import { settleRivalBids, spreadTransferRumours } from "./rivals.ts";
import { sellStarsAbroad } from "./stars_abroad.ts";
import { playersInOpenTalks } from "./talks.ts";
import {
  careerWindowAtRound,
  getTransferWindowDays,
  getTransferWindows,
  isWinterPeriod,
  type OpenTransferWindow,
} from "./windows.ts";

/** What happens on the market in a week that has just been played. */
export function runTransferWindowWeek(career: Career, week: Week): void {
  // Has to come before the window can close: `endTalks` throws all talks away, and a rival's bid
  // due this week would vanish without a result.
  settleRivalBids(career, week);
  const window = careerWindowAtRound(career, week);
  if (window) {
    // Also in the closing week, and before `closeWindow` collects the window's moves, so these
    // signings still get into its letter.
    signFreeAgents(career, week);
    // `left` counts the current week too, so 1 means the last one. New offers in that week would
    // expire at once, hence either closing or bringing offers, never both. Without a job the
    // manager gets no offers, but the window closes all the same.
    if (window.left === 1) closeWindow(career, week, window);
    else if (!isUnemployed(career)) bringOffers(career, week);
  } else {
    // An offer that is still open outside a window is ended the same way as at closing. This
    // empties the talks as well, so there is nothing left to forget afterwards.
    if (career.transfers.offers.length) endTalks(career);
    forgetOldTalks(career, week);
  }
  // Runs whether a window is open or not, and after the trading, so a club that lost its
  // goalkeeper this week is dealt with in the same call.
  findGoalkeepers(career, week);
  // The second window is the winter one. If it starts in week 17, the letter goes out in week 16.
  if (week === getTransferWindows(career)[1].from - 1 && !isUnemployed(career)) announceWinter(career, week);
}

const outOfReach = (career: Career): Set<PlayerId> =>
  new Set([...playersInOpenTalks(career), ...loanedPlayerIds(career)]);

/**
 * The clubs that trade here are those of the career's own league, whereas bids for our players
 * draw on the whole pyramid.
 */
function marketWeek(career: Career, round: Week, excluded: ReadonlySet<PlayerId>): MarketWeek {
  const { league: clubs, club: ownClub, season } = career;
  const windows = getTransferWindows(career);
  return { clubs, ownClub, season, round, seasonSeed: getSeasonSeed(career), windows, excluded };
}

function signFreeAgents(career: Career, week: Week): void {
  const { world, contracts, transfers, status } = career;
  // The same season and week give the same signings again. The week is multiplied by a large
  // constant so that neighbouring weeks start from very different seeds; `Math.imul` keeps the
  // product within 32 bits, where a plain multiplication could lose the low ones.
  const random = new SeededRandom(getSeasonSeed(career) ^ Math.imul(week, 1663821227));
  const signings = signFreeAgentsAI(
    world,
    contracts,
    marketWeek(career, week, outOfReach(career)),
    random,
    false,
    2,
  );
  transfers.moves.push(...signings);
  // A player who already has a status keeps it, injury included; only one without any gets a fresh
  // one.
  for (const { player } of signings) status[player] ??= newPlayerStatus();
}

/**
 * A player without a status counts as fit.
 */
const injuredOf = ({ status }: Career, squad: readonly CareerPlayer[]): PlayerId[] =>
  squad.flatMap(({ id }) => (status[id]?.inj ? id : []));

/** While there is still time to answer. */
function bringOffers(career: Career, week: Week): void {
  const squad = getOwnSquad(career);
  // nobody bids for a man on crutches
  const excluded = new Set([...outOfReach(career), ...injuredOf(career, squad)]);
  // A copy, since the loop below adds players who are barred from a sale only. `excluded` must
  // stay as it is for the loan offers.
  const settled = new Set(excluded);
  // nor in winter a fee for who is free in summer
  const isLate = isWinterPeriod(career, week);
  for (const { id } of squad) {
    // In winter a contract that is running out rules out a fee, but in summer the same contract
    // does not.
    const isEnding = isLate && isContractExpiring(career.contracts, id, career.season);
    if (isEnding || hasJustJoined(career, id)) settled.add(id);
  }
  // The order matters: each of these two calls leaves out players with an open offer, so a bid
  // from home keeps a club abroad from asking for the same man in the same week.
  bidForOurPlayer(career, week, settled);
  offerFromAbroad(career, week, settled);
  // Takes the smaller set, so a player who has just joined, or whose contract is ending, can still
  // be wanted on loan.
  offerLoanForOurPlayer(career, week, excluded);
  triggerReleaseClauses(career, week);
  spreadTransferRumours(career, week);
}

/** What nobody has answered or agreed on has come to nothing. */
function endTalks(career: Career): void {
  const { transfers, inbox } = career;
  const open = new Set(transfers.offers.map(({ id }) => id));
  for (const letter of inbox) {
    // Compared with undefined, as an id of 0 would be a real offer. A verdict already given stays.
    if (letter.offer !== undefined && open.has(letter.offer)) letter.verdict ??= "expired";
  }
  // An unanswered bid affects the player as a refusal does, except for loans. It has to happen
  // before the offers are emptied below.
  for (const { player, club, fee, loan } of transfers.offers) {
    if (!loan) onPlayerOfferRefused(career, player, club, fee);
  }
  // Changes the existing object, so callers that hold `transfers` see the empty lists. Moves, sale
  // lists and `nextId` survive. Clearing `refused` also means that a club may start lower again in
  // the next window.
  Object.assign(transfers, { offers: [], refused: [], talks: [], loanTalks: [], walked: {} });
}

function closeWindow(career: Career, week: Week, window: OpenTransferWindow): void {
  const { world, contracts, transfers } = career;
  // Comes first so that no player is still in talks when the clubs trade; that is why the set
  // below needs only moves, loans and injuries.
  endTalks(career);
  // Copied before the trades and loans of this week are recorded. Both are added to the letter
  // separately and would otherwise be listed twice.
  const earlier = transfers.moves.filter(({ round }) => round >= window.from);
  const isWinter = isWinterPeriod(career, week);
  sellStarsAbroad(career, week, isWinter ? 2 : 6);
  const injured = Object.values(world.clubs).flatMap(({ players }) => injuredOf(career, players));
  // Takes in every move on record, not just those of this window, so a player who moved in summer
  // is not traded again in winter.
  const settled = new Set([
    ...transfers.moves.map(({ player }) => player),
    ...loanedPlayerIds(career),
    ...injured,
  ]);
  const traded = aiClubTransfers(world, contracts, marketWeek(career, week, settled), isWinter ? 5 : 8);
  // The player has already changed squads, so his old club must be taken from the move.
  for (const { player, from } of traded) closeStay(career, player, from);
  transfers.moves.push(...traded);
  const lent = runAiLoans(career, week);
  reportWindow(career, week, window, [...earlier, ...traded, ...lent]);
}

/**
 * Only moves to clubs of the country's pyramid are reported: a purchase from abroad is listed, a
 * sale abroad is not. If nothing is left, no letter is sent.
 */
function reportWindow(
  career: Career,
  week: Week,
  { name }: OpenTransferWindow,
  all: readonly TransferMove[],
): void {
  const clubs = new Set(listPyramidClubs(career));
  const moves = all.filter(({ to }) => clubs.has(to));
  if (!moves.length) return;
  pushInbox(career, week, "basin", dualWith("{name} kapandı", "{name} closed", { name }), [
    dualWith(
      "Ülkemizin kulüplerinden son transferler ({n}):",
      "Latest signings by clubs in our country ({n}):",
      {
        n: moves.length,
      },
    ),
    ...moves.map(describeMove),
  ]);
}

function describeMove({ name: player, from, to, fee, loan }: TransferMove): DualTextMarker {
  const values = { player, from: getClubName(from), to: getClubName(to), fee: markMoney(fee) };
  // Asked first, so a loan is described as one whatever its fee or origin.
  if (loan) {
    return dualWith("{player}: {from} → {to} (kiralık)", "{player}: {from} → {to} (loan)", values);
  }
  return from === freeAgentClubId
    ? dualWith(
        "{player}: serbest → {to} (bonservissiz)",
        "{player}: free agent → {to} (free transfer)",
        values,
      )
    : dualWith("{player}: {from} → {to} ({fee})", "{player}: {from} → {to} ({fee})", values);
}

/** Between the windows, for talks with players without a club. */
const weeksOfTalk = 4;

/**
 * A talk exactly four weeks old is already dropped. A career without a list of talks is left
 * without one.
 */
function forgetOldTalks({ transfers }: Career, week: Week): void {
  if (transfers.talks) transfers.talks = transfers.talks.filter(({ round }) => week - round < weeksOfTalk);
}

/** As `monthName` counts them. */
const january = 0;
const july = 6;

function announceWinter(career: Career, week: Week): void {
  // Index 1 is the second window, the same one whose start triggers this letter.
  const [first, last] = getTransferWindowDays(career, 1);
  const dayText = (day: number): DualTextMarker => dualFromFunction(() => formatDayInWords(day));
  const isMidYear = calendarYearLeague(getCareerCountry(career));
  const month = isMidYear ? july : january;
  // `month` is used only if the window opens in that month. One that opens in late December, for
  // example, gets the sentence without a month, as "The January window is open from 28 December"
  // would read wrongly.
  const values = {
    month: dualFromFunction(() => monthName(month)),
    from: dayText(first),
    to: dayText(last),
    budget: markMoney(career.fin.transferBudget),
  };
  const title = isMidYear
    ? dualText("Sezon ortası transfer dönemi açılıyor", "The mid-season window is opening")
    : dualText("Ara transfer dönemi açılıyor", "The winter window is opening");
  // some open it before the year is out
  const opening =
    monthOfDay(first) === month
      ? dualWith(
          "{month} transfer dönemi {from} – {to} arasında açık. Bütçen {budget}.",
          "The {month} window is open from {from} to {to}. Your budget is {budget}.",
          values,
        )
      : dualWith(
          "Transfer dönemi {from} – {to} arasında açık. Bütçen {budget}.",
          "The window is open from {from} to {to}. Your budget is {budget}.",
          values,
        );
  pushInbox(career, week, "yonetim", title, [
    opening,
    dualText(
      "İlk yarının eksiklerini kapatmak için iyi bir fırsat.",
      "A good chance to fix what was missing in the first half of the season.",
    ),
  ]);
}
