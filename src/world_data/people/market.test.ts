/*
 * Checks the computer clubs' dealings by running them on whole generated worlds and looking at the
 * squads, contracts and pool of free agents that result. The functions called change the world and
 * the contracts in place, so each test builds its own pair and passes the same two objects to
 * every step. turnOver chains the steps between two seasons, and the two tests that play several
 * seasons repeat it. The others set up one situation, make one kind of move and compare the lists
 * before and after.
 */
import { expect, test } from "vitest";
import { countryCalendar } from "../../competitions/calendar/country_calendars.ts";
import { leagueRoundDays } from "../../competitions/calendar/round_days.ts";
import { seasonTransferWindows } from "../../competitions/calendar/transfer_windows.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { isBigClub } from "../derbies.ts";
import { clubFinanceProfile } from "./club_finances.ts";
import { aiBidForUserPlayer, aiClubTransfers, type MarketWeek, signFreeAgentsAI } from "./computer_market.ts";
import { type Contracts, squadWageBill } from "./contracts.ts";
import { initialContracts } from "./first_contracts.ts";
import { lineOf } from "./lines.ts";
import { buildNationWorld } from "./nation.ts";
import { countryFile, homeWorld } from "./people_fixture.ts";
import type { World } from "./records.ts";
import * as turnover from "./squad_turnover.ts";

const turkey = countryCalendar("tur");
/**
 * Worked out once for 2026 and handed to every week, also to those of later seasons.
 */
const windows = seasonTransferWindows(turkey, 2026, leagueRoundDays(turkey, 2026, 34));
/**
 * Only the season goes into the seed, so the same season gives the same seed in every test; for
 * 2026 it is 14182.
 */
const week = (world: World, ownClub: ClubId, round: number): MarketWeek => ({
  clubs: Object.keys(world.clubs),
  ownClub,
  season: world.season,
  round,
  seasonSeed: world.season * 7,
  windows,
});

/** From one season to the next, in the order of the new season's steps. */
function turnOver(world: World, contracts: Contracts, ownClub: ClubId): void {
  const clubs = Object.keys(world.clubs);
  const random = new SeededRandom(world.season);
  // A contract until 2027 runs out at the end of season 2026, so this step needs the old season's
  // number and has to come before the increment below.
  turnover.renewOrReleaseContracts(world, contracts, ownClub, world.season);
  // No table is played here: the last three clubs in the order of the world's keys stand for the
  // relegated ones.
  turnover.relegatedClubsReleaseStars(world, contracts, clubs.slice(-3), ownClub, world.season);
  world.season++;
  turnover.retirePlayers(world, contracts, world.season, random);
  turnover.addYouthIntake(world, contracts, clubs, world.season, random);
  // Trimmed here after the youth intake, and once more below, because the two steps that
  // strengthen and fill squads come in between and the upper limit has to hold at the end.
  turnover.trimSquads(world, contracts, clubs, ownClub, world.season);
  signFreeAgentsAI(world, contracts, week(world, ownClub, 0), random, true);
  turnover.strengthenWeakSquads(world, contracts, clubs, ownClub, world.season, random);
  turnover.fillShortSquads(world, contracts, clubs, world.season, random);
  turnover.trimSquads(world, contracts, clubs, ownClub, world.season);
  turnover.refreshFreeAgents(world, world.season, random, ownClub);
}

test("for fifteen seasons every computer club keeps a squad that can play and that it can pay", () => {
  const world = homeWorld();
  const contracts = initialContracts(world);
  const own = "goztepe";
  const withoutFullBack: string[] = [];
  for (let season = 0; season < 15; season++) {
    // Both rounds are traded before the turn of the season, so the checks below see the squads
    // after transfers and turnover together.
    for (const round of [4, 21]) aiClubTransfers(world, contracts, week(world, own, round), 8);
    turnOver(world, contracts, own);
    const squads = Object.values(world.clubs).filter(({ id }) => id !== own);
    for (const { id, players } of squads) {
      const where = `${id} in ${world.season}`;
      expect(players.length, where).toBeGreaterThanOrEqual(16);
      expect(players.length, where).toBeLessThanOrEqual(30);
      // At least two goalkeepers, so that one can be missing.
      expect(players.filter((player) => lineOf(player) === "GK").length, where).toBeGreaterThan(1);
      const plays = new Set(players.flatMap(({ roles }) => roles));
      // Collected instead of failing at once: a club may lack a left or right back now and then,
      // but not often.
      if (!plays.has("DL") || !plays.has("DR")) withoutFullBack.push(where);
      // The season has already moved on here. In 2027 a contract has to last until 2028 or longer,
      // otherwise the player should have been renewed or released in the turnover before.
      expect(
        players.every((player) => contracts[player.id]!.until > world.season),
        where,
      ).toBe(true);
      expect(squadWageBill(contracts, players), where).toBeLessThan(1.5 * clubFinanceProfile(id).wages);
    }
    // Club players and free agents together: someone left in two squads, or in a squad and among
    // the free agents, would make the set smaller than the list.
    const ids = [...Object.values(world.clubs).flatMap(({ players }) => players), ...world.free].map(
      ({ id }) => id,
    );
    expect(new Set(ids).size).toBe(ids.length);
    expect(world.free.length).toBeGreaterThanOrEqual(30);
  }
  // Fewer than five cases over all clubs and all fifteen seasons; the same club counts again in
  // each season, and the message names every case.
  expect(withoutFullBack.length, withoutFullBack.join()).toBeLessThan(5);
});

test("small clubs of a rich country pay by their own means", () => {
  const names = "Vake Saburtalo Didube Gldani Isani Mtatsminda Ortachala Avlabari".split(" ");
  // The tier is part of the name because the fixture makes ids from names alone. The same eight
  // names thus give 24 clubs, from "geo.vake-1" to "geo.avlabari-3".
  const league = (tier: number, level: number) => ({
    tier,
    clubs: names.map((name) => ({ name: `${name} ${tier}`, level })),
  });
  const world = buildNationWorld(1, countryFile([league(1, 15), league(2, 11), league(3, 7)]));
  const contracts = initialContracts(world);
  for (let season = 0; season < 6; season++) turnOver(world, contracts, "geo.vake-1");
  // Only the third tier is checked, where the level is 7 against 15 at the top. Wages set by the
  // country's wealth instead of the club's own means would show here first.
  for (const name of names.slice(1)) {
    const id = `geo.${name.toLowerCase()}-3`;
    const bill = squadWageBill(contracts, world.clubs[id]!.players);
    expect(bill, id).toBeLessThan(2 * clubFinanceProfile(id).wages);
  }
});

test("computer clubs trade by the rules of the market", () => {
  const world = homeWorld();
  const contracts = initialContracts(world);
  // Counted before the transfers, since those change the squads themselves.
  const sizes = new Map(Object.values(world.clubs).map(({ id, players }) => [id, players.length]));
  const moves = aiClubTransfers(world, contracts, week(world, "goztepe", 4), 30);
  expect(moves.length).toBeGreaterThan(5);
  for (const { player, from, to, fee } of moves) {
    expect([from, to]).not.toContain("goztepe");
    expect(isBigClub(from) && isBigClub(to)).toBe(false);
    // A player goes to a club of about the same level or a higher one; the seller may be at most
    // 0.3 stronger than the buyer.
    expect(findClub(from)!.level).toBeLessThanOrEqual(findClub(to)!.level + 0.3);
    expect(fee).toBeGreaterThan(0);
    expect(fee).toBeLessThanOrEqual(0.8 * clubFinanceProfile(to).transfer);
    // Looked up in the final squads, so this also fails if a player is sold on a second time
    // within the same call.
    expect(world.clubs[to]!.players.some(({ id }) => id === player)).toBe(true);
    // Each move shifts one player from seller to buyer. The comparison after the loop then finds
    // players who came or went without a move being reported.
    sizes.set(from, sizes.get(from)! - 1);
    sizes.set(to, sizes.get(to)! + 1);
  }
  for (const { id, players } of Object.values(world.clubs)) expect(players).toHaveLength(sizes.get(id)!);
});

test("bids come for the listed first, and from clubs where he would start", () => {
  const world = homeWorld();
  // too old to be worth much, and still good enough to start elsewhere
  const veteran = world.clubs["samsunspor"]!.players[4]!;
  Object.assign(veteran, { born: 1992, ovr: 11.4 });
  const listed = veteran.id;
  // Asks 400 times about the same week and changes only the seed, so the number of bids shows how
  // likely one is. Weeks without a bid drop out of the list.
  const bidsWith = (list: number[]) =>
    Array.from({ length: 400 }, (_, round) =>
      aiBidForUserPlayer(world, { ...week(world, "samsunspor", 1), seasonSeed: round * 7919 }, list),
    ).flatMap((bid) => bid ?? []);
  const unasked = bidsWith([]);
  expect(unasked.length).toBeGreaterThan(20);
  // At most 180 bids in 400 tries, when nobody is listed.
  expect(unasked.length).toBeLessThanOrEqual(0.45 * 400);
  expect(unasked.some(({ player }) => player === listed)).toBe(false);
  // Bids for others may still come while he is listed, so only those for him count.
  const asked = bidsWith([listed]).filter(({ player }) => player === listed);
  expect(asked.length).toBeGreaterThan(100);
  expect(new Set(asked.map(({ club }) => club))).not.toContain("samsunspor");
});

test("at the season's end computer clubs keep the young and the good, the manager's club only whom he renewed", () => {
  const world = homeWorld();
  const contracts = initialContracts(world);
  const [own, other] = [world.clubs["goztepe"]!, world.clubs["corum"]!];
  const ends = (players: { id: number }[]) => {
    for (const { id } of players) contracts[id]!.until = 2027;
  };
  // Weakest first. The filter makes a new array, so sorting it leaves the squad's own order alone.
  const byStrength = other.players.filter(({ pos }) => pos !== "GK").sort((a, b) => a.ovr - b.ovr);
  const [worst, boy, second] = byStrength;
  worst!.born = 1997;
  boy!.born = 2004;
  const best = byStrength.at(-1)!;
  best.born = 1994;
  const keepers = other.players.filter(({ pos }) => pos === "GK");
  // All keepers are old and out of contract, so the two who stay below are kept because the club
  // needs them and not for their age.
  for (const keeper of keepers) keeper.born = 1992;
  ends([worst!, boy!, best, ...keepers]);
  // Everybody gets a long contract first and then four get a short one; the other way round,
  // nobody's would end and the count of four would fail.
  for (const { id } of own.players) contracts[id]!.until = 2030;
  ends(own.players.slice(0, 4));
  const released = turnover.renewOrReleaseContracts(world, contracts, "goztepe", 2026);
  expect(released.filter(({ club }) => club === "goztepe")).toHaveLength(4);
  expect(other.players).toContain(boy);
  expect(other.players).toContain(second);
  expect(other.players).not.toContain(worst);
  expect(other.players).not.toContain(best);
  expect(other.players.filter(({ pos }) => pos === "GK")).toHaveLength(2);
  expect(contracts[worst!.id]).toBeUndefined();
  // The released player is still the same object, now without a shirt number and free from the
  // season after the one that ended.
  expect(worst).toMatchObject({ no: 0, freeFrom: 2027 });
});
