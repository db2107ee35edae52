/*
 * Plays careers without a user and looks for states that cannot be right. A caller makes a career
 * with newCareer, plays it to its close with playSeason, and may carry it into the next season
 * with goOn; all of them change the same career object. The figures functions sum up its state as
 * one line of text, and brokenRules gathers the complaints of many small checks, which is empty
 * when none has any. The checks share one thing with the playing: the opening balance noted when
 * the manager takes a new job, which the check of the books needs.
 */
import { type Career, isUnemployed } from "../src/career/career.ts";
import { activateCareer } from "../src/career/flow/activate_career.ts";
import { advanceWeek } from "../src/career/flow/advance_week.ts";
import { createCareer } from "../src/career/flow/create_career.ts";
import { startNewSeason } from "../src/career/flow/new_season.ts";
import { restoreCareer } from "../src/career/flow/restore_career.ts";
import { takeJob } from "../src/career/flow/take_job.ts";
import { wageBill } from "../src/career/money/wage_bill.ts";
import { isSeasonOver } from "../src/career/pyramid/league_format.ts";
import { getLeaguePosition, getTopLeagueTable } from "../src/career/pyramid/tables.ts";
import { getMyTier, listLeagueTiers } from "../src/career/pyramid/tiers.ts";
import { getOwnSquad } from "../src/career/whereabouts.ts";
import { openContractTalk, signContractTalk } from "../src/club/manager/contract_talks.ts";
import { topScorers } from "../src/competitions/leagues/top_scorers.ts";
import type { ClubId } from "../src/model/ids.ts";
import { listExpiringPlayers, renewalDemand } from "../src/transfers/expiring_contracts.ts";
import { renewContractAtAsking } from "../src/transfers/player_contracts.ts";
import { findAnyPlayer } from "../src/world_data/in_career/foreign_clubs.ts";
import { worldReady } from "../src/world_data/in_career/world_in_step.ts";
import { clubFinanceProfile } from "../src/world_data/people/club_finances.ts";
import { squadWageBill } from "../src/world_data/people/contracts.ts";
import { buildNationWorld } from "../src/world_data/people/nation.ts";
import type { CoachRecord } from "../src/world_data/people/records.ts";
import { ageIn, playerMarketValue } from "../src/world_data/people/values.ts";
import { generateWorld } from "../src/world_data/people/world.ts";
import { countryOfClubId } from "../src/world_data/world_queries.ts";
import { homeCountry, loadCountry, loadWorldIndex, loadWorldNames } from "../src/world_data/world_store.ts";
import { brokenClub, goToOffice } from "./club_office.ts";
import { goToMarket } from "./trading_manager.ts";
import { brokenWorld } from "./world_rules.ts";

export { packBags, reopen, wanderOn } from "./wandering_manager.ts";
export { remakeWorld } from "./world_rules.ts";

/** Of any country whose files the world has. */
export async function newCareer(club: ClubId, seed: number): Promise<Career> {
  // The index and names are loaded before the club's country is looked up; a club without a known
  // country falls back to homeCountry.
  await Promise.all([loadWorldIndex(), loadWorldNames()]);
  activateCareer();
  const country = countryOfClubId(club) ?? homeCountry;
  const file = await loadCountry(country);
  const isHome = country === homeCountry;
  const world = isHome ? generateWorld(seed, file, () => undefined) : buildNationWorld(seed, file!);
  // The date is fixed, so a run does not depend on the day it is made. Months count from zero, so
  // 7 is August.
  const career = createCareer(club, "", world, seed, new Date(Date.UTC(2026, 7, 1)));
  await worldReady(career);
  return career;
}

/** Plays to the season's end without anyone watching. Tells how long each matchday took. */
export function playSeason(career: Career, clock: () => number = () => 0): number[] {
  const times: number[] = [];
  // Ends when a week sets career.close. A career that is closed already plays nothing and returns
  // an empty list; goOn has to begin the next season first.
  while (!career.close) {
    goToMarket(career);
    goToOffice(career);
    // Only advanceWeek is timed, not the decisions on market and office before it. Without a clock
    // of the caller's, every time is 0.
    const start = clock();
    advanceWeek(career);
    times.push(clock() - start);
    // After the last week the search for work is left to goOn, so the closed season can be looked
    // at as it ended.
    if (!career.close) findWork(career);
  }
  return times;
}

/** What each club had when the manager came in the middle of his career. */
const openingBalances = new WeakMap<Career["fin"], number>();

/** Nobody stays without a club for long. */
function findWork(career: Career): void {
  if (!isUnemployed(career)) return;
  const { jobs = [] } = career;
  // An offer without a country comes first; one that names a country is taken only when there is
  // no other.
  const offer = jobs.find(({ country }) => !country) ?? jobs[0];
  // takeJob is called within the condition and changes the career; when it refuses, the run stops,
  // because the manager would have no club to play on with.
  if (!offer || !takeJob(career, offer.club)) throw new Error("nobody wants the manager");
  // Noted after takeJob, so that club and fin are those of the new job. The key is the fin object
  // itself: a career restored from JSON has another one and finds no entry.
  openingBalances.set(career.fin, clubFinanceProfile(career.club).transfer);
}

/** What a sensible manager decides on the season's last pages. Then the next one begins. */
export function goOn(career: Career): void {
  // Work comes first because the contract talk and the renewals concern career.club, which a new
  // job changes. The renewals have to be done before startNewSeason.
  findWork(career);
  const talk = openContractTalk(career, career.club, "renew");
  // Signs at once at the terms the chair offers, without bargaining; when no talk opens, this step
  // is skipped.
  if (talk) signContractTalk(career, career.club, "renew", talk.chair.offer);
  keepPlayers(career);
  startNewSeason(career);
}

function keepPlayers(career: Career): void {
  // Copied before sorting, so the array from getOwnSquad keeps its order.
  const squad = [...getOwnSquad(career)].sort((a, b) => b.ovr - a.ovr);
  // The 22 strongest and the three strongest goalkeepers; those in both groups count once, so a
  // full squad gives 22 to 25 players.
  const useful = new Set([
    ...squad.slice(0, 22),
    ...squad.filter(({ roles }) => roles[0] === "GK").slice(0, 3),
  ]);
  for (const player of listExpiringPlayers(career)) {
    // The age in the coming season decides: at 23 he is kept whatever his strength, at 24 to 34
    // only if he is useful, at 35 not at all.
    const age = ageIn(career.season + 1, player);
    const isWanted = age <= 23 || (age <= 34 && useful.has(player));
    // The demand is asked for inside the loop, when the renewals before it are already signed, so
    // it is judged on the career as it stands then.
    if (isWanted && renewalDemand(career, player.id).fits) renewContractAtAsking(career, player.id);
  }
}

/** How the season's market went for the manager, and whether it stays sane for everybody. */
export function marketFigures(career: Career): string {
  const { world, contracts, transfers, club, season, fin } = career;
  const { moves } = transfers;
  const feesOf = (list: typeof moves): number => list.reduce((sum, { fee }) => sum + fee, 0);
  const [bought, sold] = [moves.filter(({ to }) => to === club), moves.filter(({ from }) => from === club)];
  const squads = Object.values(world.clubs);
  // Wages as a share of the club's wage budget: 1 is the whole of it, and the line below prints
  // that as 100 %.
  const load = ({ id, players }: (typeof squads)[number]): number =>
    squadWageBill(contracts, players) / clubFinanceProfile(id).wages;
  // The manager's club is left out, as its wages have their own entry. Sorting makes the first,
  // middle and last shares the lowest, median and highest; of 17 clubs the middle one is index 8.
  const loads = squads
    .filter(({ id }) => id !== club)
    .map(load)
    .sort((a, b) => a - b);
  const values = getOwnSquad(career).map((player) => playerMarketValue(player, season));
  const round = (amount: number): string => amount.toFixed(1);
  return [
    `in ${bought.length} for ${round(feesOf(bought))}, out ${sold.length} for ${round(feesOf(sold))}`,
    `squad of ${values.length} worth ${round(values.reduce((sum, value) => sum + value, 0))}`,
    `wages ${round(wageBill(career))} of ${round(fin.wageBudget)}, for transfers ${round(fin.transferBudget)}`,
    `${moves.length} moves in the country`,
    `clubs pay ${round(100 * loads[0]!)}, ${round(100 * loads[loads.length >> 1]!)}, ${round(100 * loads.at(-1)!)} % of their wage budgets`,
  ].join(" · ");
}

/** A line that shows whether it was football, and how the manager fared. */
export function figures(career: Career): string {
  const top = getTopLeagueTable(career);
  const [scorer] = topScorers(career.results, 1);
  const { club, board, fin, rep, close, sacked, expired, jobs = [], season, world } = career;
  const best = Math.max(
    ...Object.values(world.clubs).flatMap(({ players }) => players.map(({ ovr }) => ovr)),
  );
  // An expired contract is named before a dismissal. The variable sacked holds a week number, so
  // it is compared with undefined; a plain truth test would take week 0 for being in office.
  return [
    season,
    `${club.padEnd(12)} ${String(getLeaguePosition(career)).padStart(2)}. in tier ${getMyTier(career)}`,
    `target ${career.goal.target}`,
    `board ${Math.round(board.conf)}`,
    `reputation ${rep}`,
    `${fin.balance.toFixed(1)} million`,
    expired ? "contract ended" : sacked === undefined ? "in office" : `dismissed in week ${sacked}`,
    `offers ${jobs.map((job) => job.club).join(" ") || "none"}`,
    `champion ${top[0]!.pts} points, last ${top.at(-1)!.pts}`,
    `${scorer?.goals} goals for the best scorer`,
    `best player ${best.toFixed(1)}`,
    `${close?.awards.list.length} awards`,
  ].join(" · ");
}

/** Everything in a career that cannot be right. */
export function brokenRules(career: Career): string[] {
  // Works at any time in a season: the checks of games and cups return nothing until there is
  // something to judge, and the world abroad is checked only if the career has one.
  return [
    ...strangeNumbers(career),
    ...misplacedPlayers(career),
    ...oddSquads(career),
    ...madMarket(career),
    ...unplayedGames(career),
    ...unwonCups(career),
    ...falseBooks(career),
    ...emptyPosts(career),
    ...brokenClub(career),
    ...(career.abroad ? brokenWorld(career) : []),
    ...lostInSaving(career),
  ];
}

/**
 * Walks down objects and arrays and names the place, as in "career.fin.balance is NaN". It needs
 * the live career, since JSON turns NaN and Infinity into null, and one without cycles, or the
 * recursion would not end.
 */
function strangeNumbers(value: unknown, path = "career"): string[] {
  if (typeof value === "number") return Number.isFinite(value) ? [] : [`${path} is ${value}`];
  if (typeof value !== "object" || value === null) return [];
  return Object.entries(value).flatMap(([name, part]) => strangeNumbers(part, `${path}.${name}`));
}

function misplacedPlayers({ world, status, contracts }: Career): string[] {
  const places = new Map<number, ClubId>();
  const wrong: string[] = [];
  // Free players are treated as one more club, so that somebody who is both free and in a squad is
  // found as well.
  const squads = [...Object.values(world.clubs), { id: "serbest", players: world.free }];
  for (const { id: club, players } of squads) {
    for (const { id, name } of players) {
      const other = places.get(id);
      if (other) wrong.push(`${name} (${id}) is at ${other} and at ${club}`);
      places.set(id, club);
      // Free players need neither status nor contract; the check for two places has already been
      // made for them.
      if (club === "serbest") continue;
      if (!status[id]) wrong.push(`${name} (${id}, ${club}) has no status`);
      if (!contracts[id]) wrong.push(`${name} (${id}, ${club}) has no contract`);
    }
  }
  return wrong;
}

function oddSquads({ world }: Career): string[] {
  return Object.values(world.clubs).flatMap(({ id, players }) => {
    // The first role decides who counts as a goalkeeper; an outfield player with GK further down
    // his list does not.
    const keepers = players.filter(({ roles }) => roles[0] === "GK").length;
    return [
      ...(players.length < 16 || players.length > 32 ? [`${id} has ${players.length} players`] : []),
      ...(keepers < 2 ? [`${id} has ${keepers} goalkeepers`] : []),
    ];
  });
}

/** Shares of a wage budget: it can shrink overnight, and contracts run on. */
const mostWages = 2.5;

/** No computer club lives far beyond its means, and nobody costs many times what he is worth. */
function madMarket(career: Career): string[] {
  const { world, contracts, club: own, transfers, season } = career;
  // The manager's club is exempt. A share of 2.6 is reported as 260 %, while exactly 2.5 still
  // passes.
  const wages = Object.values(world.clubs).flatMap(({ id, players }) => {
    const share = squadWageBill(contracts, players) / clubFinanceProfile(id).wages;
    return id !== own && share > mostWages
      ? [`${id} pays ${(100 * share).toFixed(0)} % of its wage budget`]
      : [];
  });
  // Loans are passed over, and so are moves of players who can no longer be found or have no
  // value, as there is nothing to compare the fee with.
  const fees = transfers.moves.flatMap(({ player: id, name, fee, loan }) => {
    const player = findAnyPlayer(career, id)?.player;
    // The added 1 leaves room for cheap players: a value of 0.1 allows a fee of 1.6, a value of 2
    // one of 13.
    const value = player && playerMarketValue(player, season);
    // a release clause can be four times a man's value, and he may have lost a third of that since
    return value && !loan && fee > 6 * value + 1 ? [`${name}, worth ${value}, cost ${fee}`] : [];
  });
  return [...wages, ...fees];
}

function unplayedGames(career: Career): string[] {
  // During the season, games without a result are normal, so nothing is checked yet.
  if (!isSeasonOver(career)) return [];
  return listLeagueTiers(career).flatMap(({ id, fixtures, results }) => {
    const played = new Set(results.map(({ home, away, round }) => `${round} ${home} ${away}`));
    // Both counts are needed: with 306 fixtures, 306 results of which one stands twice have the
    // right length, but the set holds only 305.
    return played.size === fixtures.length && results.length === fixtures.length
      ? []
      : [`${id} has ${results.length} results of ${fixtures.length} games`];
  });
}

function unwonCups({ close, cup, superCup }: Career): string[] {
  // Winners are read from the season's close, so before it there is nothing to miss. A super cup
  // is asked for only if one was held.
  if (!close) return [];
  return [
    ...(close.cup ? [] : [`the cup of ${cup.season} has no winner`]),
    ...(superCup && !close.superCup ? [`the super cup of ${cup.season} has no winner`] : []),
  ];
}

/** The balance has to be what it was at the season's start and all that was booked since. */
function falseBooks({ fin, club }: Career): string[] {
  // The start is the last closed season's balance, else the one noted when he took the job, else
  // the club's transfer money by its profile.
  const start = fin.past?.at(-1)?.balance ?? openingBalances.get(fin) ?? clubFinanceProfile(club).transfer;
  const booked = Object.values(fin.year).reduce((sum, amount) => sum + amount, 0);
  const missing = fin.balance - start - booked;
  // From a start of 20 with 5 and -3 booked, the balance has to be 22. The small tolerance absorbs
  // the rounding of sums of fractions.
  return Math.abs(missing) < 0.01 ? [] : [`${missing.toFixed(3)} million are not in the books of ${club}`];
}

/** Every club but the manager's has a coach, and no coach has two clubs; namesakes may. */
function emptyPosts({ world, club: own }: Career): string[] {
  // Equality means a fault in both cases: the manager's own club has a coach in world.coaches, or
  // another club has none there.
  const clubs = Object.keys(world.clubs);
  // Name and birth together tell coaches apart, so a namesake born at another time is not taken
  // for the same man.
  const personOf = ({ name, born }: CoachRecord): string => `${name} (${born})`;
  const busy = new Set(Object.values(world.coaches).map(personOf));
  const idle = world.freeCoaches.map(personOf);
  return [
    ...clubs.flatMap((club) => ((club === own) === club in world.coaches ? [`the coach of ${club}`] : [])),
    ...idle.flatMap((coach) => (busy.has(coach) ? [`${coach} is a coach without a club`] : [])),
  ];
}

/** A career that is saved and loaded has to be the same. */
function lostInSaving(career: Career): string[] {
  const text = JSON.stringify(career);
  const restored = restoreCareer(JSON.parse(text));
  // Both sides go through JSON, so a field that is undefined on one side and absent on the other
  // makes no difference. Restoring works on a parsed copy and cannot change the text compared
  // with.
  return differences(JSON.parse(text), JSON.parse(JSON.stringify(restored)));
}

/**
 * Compares two parsed JSON values down to their leaves and reports the path of each difference,
 * with the loaded value. Where only one side is an object, the whole branch is one difference.
 */
export function differences(saved: unknown, loaded: unknown, path = "career"): string[] {
  if (typeof saved !== "object" || saved === null || typeof loaded !== "object" || loaded === null) {
    return saved === loaded ? [] : [`${path} is ${JSON.stringify(loaded)} after loading`];
  }
  // Names from both sides, so lost and added fields both show: {a: 1, b: 2} loaded as {a: 1} gives
  // "career.b is undefined after loading".
  const names = new Set([...Object.keys(saved), ...Object.keys(loaded)]);
  return [...names].flatMap((name) =>
    differences(
      (saved as Record<string, unknown>)[name],
      (loaded as Record<string, unknown>)[name],
      `${path}.${name}`,
    ),
  );
}
