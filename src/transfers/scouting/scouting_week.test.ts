/*
 * Exercises scouting as a whole by playing weeks on a made career and checking what ends up in its
 * reports, inbox and country knowledge. Most tests load a small served world first and then steer
 * the outcome by overwriting scouts, brief or reputation. `playWeeks` moves `career.round` along
 * with the weeks, so the age of reports and letters is real. Several expected numbers follow
 * directly from the formulas in the weekly run.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Career } from "../../career/career.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { findPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../world_data/living_world/current.ts";
import { simClubSquad } from "../../world_data/living_world/people_abroad.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { welcomePlayer } from "../arrivals.ts";
import { takeSimPlayer } from "../crossings.ts";
import type { Scout } from "../records.ts";
import { getCountryKnowledge } from "./country_knowledge.ts";
import { type AbilityEstimate, estimateAbilityOfPlayer } from "./estimate.ts";
import {
  assignScoutWatch,
  dismissScout,
  ensureScouting,
  hireScout,
  rolloverScouting,
  setScoutJob,
  weeksToReport,
} from "./network.ts";
import { autoReadOldReports, countUnreadReports, findLatestReport } from "./reports.ts";
import { runScoutingWeek } from "./scouting_week.ts";

beforeEach(serveSmallWorld);
afterEach(() => {
  // The simulated world is shared module state, so it is cleared to keep one test's world out of
  // the next.
  setSimWorld(undefined);
  vi.unstubAllGlobals();
});

async function careerInWorld(): Promise<Career> {
  const career = madeCareer();
  await worldReady(career);
  // A large budget keeps money from limiting which players the scouts can propose.
  career.fin.transferBudget = 500;
  return career;
}

const scoutsOf = (career: Career): Scout[] => career.scouting!.scouts;

function playWeeks(career: Career, weeks: number): void {
  // The week is run with the current round and the round is raised afterwards, so after the loop
  // `career.round` is the first week not yet played.
  for (let i = 0; i < weeks; i++) runScoutingWeek(career, career.round++);
}

test("scouts write about wanted players, nobody twice a year, and one letter in four weeks tells of the best", async () => {
  const career = await careerInWorld();
  const own = new Set(getOwnSquad(career).map(({ id }) => id));
  // The brief narrows the search to defenders of at most 24, which the role and birth checks below
  // rely on.
  Object.assign(career.scouting!.brief, { line: "DF", age: 24 });
  playWeeks(career, 20);
  const { reports } = career.scouting!;
  expect(reports.length).toBeGreaterThan(15);
  // Twenty weeks lie within one year, so no player may appear in two reports.
  expect(new Set(reports.map(({ player }) => player)).size).toBe(reports.length);
  for (const { player, role, born, country, proven } of reports) {
    expect(own.has(player)).toBe(false);
    expect(["DL", "DC", "DR"]).toContain(role);
    expect(2026 - born).toBeLessThanOrEqual(24);
    // Reports on players of the home country are proven in the week they are filed; those from
    // abroad stay open.
    expect(proven?.how).toBe(country === "tur" ? "home" : undefined);
  }
  const letters = career.inbox.filter(({ from }) => from === "gozlemci").map(({ round }) => round);
  expect(letters.length).toBeGreaterThan(1);
  // `slice(1)` shifts the list by one, so `letters[i]` is the letter just before `round`.
  for (const [i, round] of letters.slice(1).entries()) expect(round - letters[i]!).toBeGreaterThanOrEqual(4);
  expect(countUnreadReports(career)).toBe(reports.length);
  autoReadOldReports(career);
  // The six-round limit is counted from the round after the last played week, the same value that
  // `autoReadOldReports` sees.
  expect(countUnreadReports(career)).toBe(reports.filter(({ round }) => career.round - round <= 6).length);
});

test("a country becomes known while a scout is there, and is forgotten down to what everybody hears", async () => {
  const career = await careerInWorld();
  const [scout, ...others] = scoutsOf(career);
  // One scout is left so that the gain in knowledge can be worked out exactly.
  for (const { id } of others) dismissScout(career, id);
  // Skills of 10 and 10 give 2 + 20 / 10 = 4 points a week, without the bonus for a scout's own
  // country.
  Object.assign(scout!, { ca: 10, pa: 10, nat: "TUR" });
  setScoutJob(career, scout!.id, { kind: "country", country: "ksa" });
  playWeeks(career, 5);
  expect(getCountryKnowledge(career, "ksa")).toBe(15 + 5 * 4);
  scout!.nat = "KSA";
  playWeeks(career, 1);
  // A scout from the country gains half as much again: 4 * 1.5 = 6, from 35 to 41.
  expect(getCountryKnowledge(career, "ksa")).toBe(41);
  setScoutJob(career, scout!.id);
  playWeeks(career, 10);
  // Ten weeks without a scout there cost 0.4 each: 41 - 4 = 37.
  expect(getCountryKnowledge(career, "ksa")).toBe(37);
  playWeeks(career, 90);
  // Ninety more weeks would take off 36 and leave 1, but knowledge stops at the base of 15.
  expect(getCountryKnowledge(career, "ksa")).toBe(15);
});

test("a stranger lies in fog until a scout has seen him; signed, he shows how right the scout was", async () => {
  const career = await careerInWorld();
  // Without jobs the scouts discover nobody by themselves, so the watch set below is the one
  // source of reports.
  for (const scout of scoutsOf(career)) delete scout.job;
  const club = "ksa.1-a";
  const player = simClubSquad(club)!.players.find(({ born }) => born! >= 2003)!;
  const before = estimateAbilityOfPlayer(career, player, club);
  expect(before).toMatchObject({ level: "fog", half: 3, fog: 0.85 });
  expect(before.caLo).toBeLessThan(before.caHi);
  // Asking twice must give the same fog, or the shown range would flicker from one view to the
  // next.
  expect(estimateAbilityOfPlayer(career, player, club)).toEqual(before);
  // Across clubs of several leagues and countries, neither end of the potential range may fall
  // below the matching end of the ability range.
  for (const other of ["ksa.1-a", "ksa.1-b", "eng.1-a", "eng.2-a", "aut.1-a", "bra.1-a"]) {
    for (const stranger of simClubSquad(other)!.players) {
      const { caLo, caHi, paLo, paHi } = estimateAbilityOfPlayer(career, stranger, other);
      expect(paLo >= caLo && paHi >= caHi, stranger.name).toBe(true);
    }
  }

  const scout = assignScoutWatch(career, player.id)!;
  // Asking again for a player already under watch returns the same scout and does not tie up a
  // second one.
  expect(assignScoutWatch(career, player.id)).toBe(scout);
  playWeeks(career, 2);
  // Two weeks are too short for a verdict; the third ends the watch and files the report.
  expect(findLatestReport(career, player.id)).toBeUndefined();
  playWeeks(career, 1);
  const report = findLatestReport(career, player.id)!;
  expect(scout.watch).toBeUndefined();
  const seen = estimateAbilityOfPlayer(career, player, club);
  expect(seen).toMatchObject({ level: "report", ca: report.ca, half: 0, report });
  dismissScout(career, scout.id);
  const doubted = estimateAbilityOfPlayer(career, player, club);
  // Once the scout has gone, the range for potential may widen but must not become narrower.
  expect(doubted.paHi - doubted.paLo).toBeGreaterThanOrEqual(seen.paHi - seen.paLo);

  const letters = career.inbox.length;
  const ours = takeSimPlayer(career, player.id, career.club)!;
  // Lowering the recorded truth by 10 acts as if the player had improved since the report. That
  // forces the letter to show both today's ability and the one at writing.
  report.ca0 -= 10;
  welcomePlayer(career, ours.id);
  expect(career.inbox.at(-1)!.body[1]).toContain(`${report.ca0 + 10} (rapor yazıldığında ${report.ca0})`);
  // The error is measured against the lowered `ca0`, which shows that the ability of today plays
  // no part in it.
  expect(report).toMatchObject({ player: ours.id, proven: { how: "signed", ca: report.ca - report.ca0 } });
  // A single proof is below the three needed, so no second letter about the scout follows.
  expect(career.inbox).toHaveLength(letters + 1);
  expect(career.inbox.at(-1)!.from).toBe("yardimci");
  expect(estimateAbilityOfPlayer(career, ours, career.club).level).toBe("own");
});

test("nobody is expected to get better at an age when nobody does", async () => {
  const career = await careerInWorld();
  const veterans = getOwnSquad(career).filter(({ born }) => born! <= career.season - 28);
  // A potential far above their ability would show in the estimate if age were ignored; from 28 on
  // the upper end must equal the present ability.
  for (const player of veterans) player.pa = 180;
  expect(veterans.length).toBeGreaterThan(3);
  for (const player of veterans) {
    const { ca, paHi } = estimateAbilityOfPlayer(career, player, career.club);
    expect(paHi, player.name).toBe(Math.round(ca!));
  }
});

test("a scout's error changes nothing about a player at home", async () => {
  const career = await careerInWorld();
  playWeeks(career, 20);
  const atHome = career.scouting!.reports.filter(({ country }) => country === "tur");
  expect(atHome.length).toBeGreaterThan(3);
  // The estimates are computed anew at each call, so the same function serves with the reports and
  // without them.
  const estimates = (): AbilityEstimate[] =>
    atHome.map((report) => {
      const { player, club } = findPlayer(career.world, report.player)!;
      return estimateAbilityOfPlayer(career, player, club);
    });
  const known = estimates();
  // The first set has to be taken before this line. Equal results then show that reports have no
  // influence on players at home.
  career.scouting!.reports = [];
  expect(known).toEqual(estimates());
});

test("after three comparisons the assistant knows a scout's leaning, and says so once", async () => {
  const career = await careerInWorld();
  const [scout] = scoutsOf(career);
  // He works in the home country, so each of his reports is proven as soon as it is filed.
  expect(scout!.job).toEqual({ kind: "country", country: "tur" });
  const told = (): number =>
    career.inbox.filter(({ title }) => title.includes(scout!.name) && title.includes("hakkında")).length;
  // A scout files at most one report a week, so going week by week stops at exactly two, one short
  // of the three proofs.
  while (career.scouting!.reports.filter((report) => report.scout === scout!.id).length < 2)
    playWeeks(career, 1);
  expect([scout!.known, told()]).toEqual([undefined, 0]);
  // Progress is at least 0.3 a week, so twelve weeks bring 3.6 or more. That is several further
  // reports, and the count of one letter shows that the news is not repeated.
  playWeeks(career, 12);
  expect([scout!.known, told()]).toEqual([true, 1]);
});

test("scouts are hired into free places by managers they have heard of", () => {
  const career = madeCareer();
  const { scouting } = career;
  const [first, , , , , last] = scouting!.pool;
  // The best possible candidate is used with a reputation of 69, one short of what hiring him
  // takes.
  Object.assign(last!, { ca: 20, pa: 20 });
  career.rep = 69;
  // `hireScout` returns a text when it refuses and undefined when it succeeds. The full network is
  // reported first, and the refusal over reputation shows once a place is free.
  expect(hireScout(career, last!.id)).toContain("Ağda yer yok");
  dismissScout(career, scoutsOf(career)[0]!.id);
  expect(hireScout(career, last!.id)).toContain(last!.name);
  career.rep = 70;
  expect(hireScout(career, last!.id)).toBeUndefined();
  expect(scoutsOf(career).at(-1)).toMatchObject({ id: last!.id, prog: 0 });
  expect(hireScout(career, last!.id)).toBeDefined();
  expect(scouting!.pool).toContain(first);
});

test("a new season brings other scouts and keeps of old reports what was filed", async () => {
  const career = await careerInWorld();
  playWeeks(career, 12);
  const { reports, pool, slots } = career.scouting!;
  // Without proofs, `keep` is the one mark that sets the filed report apart from the others.
  for (const report of reports) delete report.proven;
  // Reports are stored newest first, so the last one is the oldest.
  const filed = reports.at(-1)!;
  filed.keep = true;
  career.season++;
  rolloverScouting(career);
  expect(career.scouting!.reports).toHaveLength(reports.length);
  career.season++;
  rolloverScouting(career);
  expect(career.scouting!.reports).toEqual([filed]);
  expect(filed.notes).toHaveLength(1);
  // The report still exists, but it is two seasons old and `findLatestReport` accepts a difference
  // of one at most.
  expect(findLatestReport(career, filed.player)).toBeUndefined();
  expect(career.scouting!.slots).toBe(slots);
  expect(career.scouting!.pool.map(({ id }) => id)).not.toContain(pool[0]!.id);
});

test("a report takes longer over the winter and the summer", () => {
  const career = madeCareer();
  // The same request is made at three points of the season, so the differences come from the
  // calendar alone.
  const told = [1, 16, 34].map((round) => {
    career.round = round;
    return weeksToReport(career, { player: 1, since: career.season * 100 + round });
  });
  expect(told).toEqual([2, 5, 12]);
});

test("a careful scout's reports are too low and a dreamer's too high, though they choose whom to write about", () => {
  const errorOf = (taste: Scout["taste"]): number => {
    // Four seeds are pooled so that the average shows the taste and not the luck of one career.
    const errors = [1, 2, 3, 4].flatMap((seed) => {
      const career = madeCareer("goztepe", seed);
      ensureScouting(career);
      const { scouts, reports } = career.scouting!;
      for (const scout of scouts)
        Object.assign(scout, { taste, ca: 8, pa: 8, job: { kind: "country", country: "tur" } });
      // The week is passed in directly and `career.round` stays as it is, since just the errors of
      // the reports matter here.
      for (let week = 1; week < 20; week++) runScoutingWeek(career, week);
      return reports.map(({ ca, ca0 }) => ca - ca0);
    });
    return errors.reduce((sum, error) => sum + error, 0) / errors.length;
  };
  expect(errorOf("temkinli")).toBeLessThan(-2);
  expect(errorOf("iyimser")).toBeGreaterThan(2);
  // The upper bound matters because scouts pick players they rate highly, which could inflate an
  // optimist's errors far beyond his leaning.
  expect(errorOf("iyimser")).toBeLessThan(10);
});
