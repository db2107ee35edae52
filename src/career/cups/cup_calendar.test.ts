/*
 * Checks the days of the domestic cup and the super cup and what depends on them: the name of a
 * cup run, the next game, today's date and the recent results. Most tests use a small hand-made
 * Turkish career in round 17 and change its cups step by step, so the order of their lines
 * matters. The last one creates a whole career from a small served world.
 */
import { afterEach, expect, test, vi } from "vitest";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { newDomesticCup, newSuperCup } from "../../competitions/cups/first_season.ts";
import type { CupTie } from "../../competitions/records.ts";
import { secondTierClubs, topTierClubs } from "../../model/club_registry.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { clearWorldCaches, loadCountry, loadWorldIndex } from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import { activateCareer } from "../flow/activate_career.ts";
import { createCareer } from "../flow/create_career.ts";
import { careerMatchdayKey, getNextEventDay, getNextMatchContext } from "../next_game.ts";
import { listRecentResults } from "../pyramid/form.ts";
import { computeCupCalendar } from "./cup_calendar.ts";
import { describeCupRun } from "./cup_run.ts";

// Runs after failed tests too, so that stubbed globals and cached world data do not reach the next
// one.
afterEach(() => {
  activateCareer();
  vi.unstubAllGlobals();
  clearWorldCaches();
});

/**
 * Holds only the fields that these tests need; the cast hides the rest from the type checker. Code
 * that begins to read another field finds it undefined here.
 */
function turkishSeason(season = 2026): Career {
  return {
    season,
    round: 17,
    club: "galatasaray",
    league: topTierClubs.map(({ id }) => id),
    lower: secondTierClubs.map(({ id }) => id),
    fixtures: [{ round: 17, home: "samsunspor", away: "galatasaray" }],
    results: [{ round: 16, home: "galatasaray", away: "goztepe", score: [1, 0], goals: [] }],
    world: {},
    cup: newDomesticCup(season),
    superCup: newSuperCup(season),
  } as unknown as Career;
}

test("the cup's rounds stand between the league's, whatever the year", () => {
  const dates = computeCupCalendar(turkishSeason()).map(
    ({ ev, day, after }) => `${ev} ${formatDay(day, "en", true, false)} ${after}`,
  );
  // Each line gives the event, its day and the league rounds before it: r3 on 28 October follows
  // nine rounds.
  expect(dates).toEqual([
    "r3 Wed 28 Oct 9",
    "r4 Wed 2 Dec 13",
    "r5 Wed 16 Dec 15",
    "ssf Wed 6 Jan 16",
    "sfinal Sat 9 Jan 16",
    "r16 Wed 13 Jan 16",
    "qf Wed 10 Feb 20",
    "sf1 Wed 3 Mar 23",
    "sf2 Wed 21 Apr 29",
    "final Sat 29 May 34",
  ]);
  // Twenty more seasons, 2027 to 2046, because the same dates fall on other weekdays each year.
  for (let season = 2027; season < 2047; season++) {
    const career = turkishSeason(season);
    const events = computeCupCalendar(career);
    // slice(1) drops the first event, so index i points to the one before. A gap of 3 means two
    // free days between.
    const gaps = events.slice(1).map(({ day }, i) => day - events[i]!.day);
    expect(Math.min(...gaps), String(season)).toBeGreaterThanOrEqual(3);
    // "ss" catches ssf but not sfinal, which is named separately; sf1 and sf2 stay in.
    const rounds = events.filter(({ ev }) => !ev.startsWith("ss") && ev !== "sfinal").map(({ ev }) => ev);
    expect(rounds, String(season)).toEqual(["r3", "r4", "r5", "r16", "qf", "sf1", "sf2", "final"]);
  }
});

test("a club's cup run is named by the round it has reached", () => {
  const career = turkishSeason();
  // The winner counts as having reached the next round although it is not drawn yet; the loser
  // stays at the round that put it out.
  const tie = { home: "galatasaray", away: "goztepe", winner: "galatasaray" } as CupTie;
  career.cup.rounds = [{ stage: "r16", ties: [tie] }];
  expect(["galatasaray", "goztepe"].map((club) => describeCupRun(career, club))).toEqual([
    "Çeyrek final",
    "Son 16",
  ]);
});

test("a pending cup tie comes before the league's game; one that is missing does not stand in its way", () => {
  const career = turkishSeason();
  expect(careerMatchdayKey(career)).toBe("2026:17:lig17");
  // Naming the next event changes nothing while the final has no clubs; the key switches once they
  // are set.
  career.cupNext = "sfinal";
  expect(careerMatchdayKey(career)).toBe("2026:17:lig17");
  career.superCup!.final = { home: "trabzonspor", away: "galatasaray" };
  expect(careerMatchdayKey(career)).toBe("2026:17:sfinal");
  expect(getNextMatchContext(career)).toEqual({
    opp: "trabzonspor",
    home: false,
    comp: "kupa",
    big: expect.stringContaining(" finali"),
  });
  expect(formatDay(getNextEventDay(career), "en")).toBe("9 Jan 2027");
  // With a score the tie moves to the recent results. Its week is 16 because sixteen league rounds
  // come before 9 January.
  Object.assign(career.superCup!.final, { score: [0, 2], winner: "galatasaray" });
  expect(listRecentResults(career).map(({ comp, when }) => [comp, Math.floor(when)])).toEqual([
    ["super", 16],
    ["league", 16],
  ]);
});

test("in a week without a league game, today is the day after the cup tie that was played on its Saturday", async () => {
  serveSmallWorld();
  await loadWorldIndex();
  const career = createCareer("eng.2-b", "A", buildNationWorld(3, (await loadCountry("eng"))!), 3);
  const third = computeCupCalendar(career).find(({ ev }) => ev === "r3")!;
  // The cup day lies between round `after` and the next one, so this is the week that follows it.
  // Emptying both fixture lists leaves that week without a league game.
  career.round = third.after + 1;
  career.fixtures = [];
  career.lowerFixtures = [];
  const tie: CupTie = { home: "eng.2-b", away: "eng.1-c" };
  career.cup.rounds = [{ stage: "r3", ties: [tie] }];
  expect(getNextEventDay(career)).toBe(third.day);
  // The score alone makes the tie a past one, and today moves on by a day.
  tie.score = [1, 0];
  expect(getNextEventDay(career)).toBe(third.day + 1);
});
