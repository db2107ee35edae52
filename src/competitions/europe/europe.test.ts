/*
 * Plays whole European seasons, on made-up clubs and on the shipped entries, and checks the draws,
 * the qualifying places, the results and the coefficients. The helpers build entry lists from 53
 * synthetic countries and carry a season through the calendar: draw an event, play its fixtures,
 * close it. The season object is changed in place and its next counter says which event is due, so
 * a test can stop halfway, look, and go on. Other tests hand small inputs straight to the draw,
 * the place rules or the result recording, where the answer can be worked out by hand.
 */
import { expect, test } from "vitest";
import { SeededRandom } from "../../model/random.ts";
import { europeanCalendar, europeanCupIds, europeanEventIndex } from "../calendar/european_calendar.ts";
import { countryOfForeignClubId, mustStayApart } from "../club_countries.ts";
import type {
  EuropeanCupId,
  EuropeanEntryLists,
  EuropeanTie,
  EuropeSeason,
  LeaguePhase,
} from "../records.ts";
import { tieScoreText } from "../score_texts.ts";
import { associationSlots, placesOfAssociation } from "./association_places.ts";
import { closeEuropeanEvent } from "./close_event.ts";
import { drawEuropeanEvent, drawSeededTies } from "./draws.ts";
import { europeanEntries, qualifiedFromCountry } from "./entries.ts";
import { europeanEntryLists, europeanTitleHolders } from "./first_season.ts";
import { leaguePhaseTable } from "./phase_table.ts";
import {
  euroFixtureScore,
  europeanFixturesForEvent,
  newEuropeSeason,
  playEuropeanGame,
  recordEuropeanResult,
} from "./season.ts";
import { europeanClubIds, europeanStatusOfClub, leaguePhaseOpponents } from "./standing.ts";

/**
 * Two letters are enough for the codes: country 30 takes letters 1 and 4, hence xbe, and the last
 * one, 52, is xca.
 */
const letters = "abcdefghijklmnopqrstuvwxyz";
/** 53 countries of ten clubs, the best first. */
const countries = Array.from({ length: 53 }, (_, i) => `x${letters[Math.floor(i / 26)]}${letters[i % 26]}`);
/**
 * The ids have a fixed shape, as in xaa.c0: the helpers cut the country from the first three
 * characters and the place, counted from 0, from position 5.
 */
const tableOf = (country: string): string[] => Array.from({ length: 10 }, (_, i) => `${country}.c${i}`);
/**
 * One point less for every eight countries or three league places, so xaa.c3 and xai.c0 are level
 * at 14. Values run from 15 down to 5.5.
 */
const strength = (club: string): number =>
  15 - countries.indexOf(club.slice(0, 3)) / 8 - Number(club.slice(5)) / 3;

function entriesWith(holders: Partial<Record<EuropeanCupId, string>>, cupPlace = 3): EuropeanEntryLists {
  const [first = "", second = ""] = countries;
  return europeanEntries({
    order: countries,
    table: tableOf,
    // cupPlace counts from 0: the default 3 makes the fourth club of each league its cup winner.
    cup: (country) => tableOf(country)[cupPlace],
    eps: [first, second],
    holders,
    coef: strength,
  });
}

/**
 * The event numbered until is not played. A later call goes on from season.next, but its random
 * numbers start again from the season's seed.
 */
function playSeason(season: EuropeSeason, until = europeanCalendar.length): void {
  const rng = new SeededRandom(season.seed);
  for (; season.next < until; season.next++) {
    // The draw comes first because the fixtures are read from the drawn ties; closing waits until
    // each fixture of the event has been played.
    drawEuropeanEvent(season, season.next, strength);
    for (const fixture of europeanFixturesForEvent(season, season.next)) {
      playEuropeanGame(season, fixture, strength, rng);
    }
    closeEuropeanEvent(season, season.next, strength);
  }
}

function checkPhase(phase: LeaguePhase): void {
  const clubs = phase.pots.flat();
  expect(new Set(clubs).size).toBe(36);
  for (const club of clubs) {
    const opponents = leaguePhaseOpponents(phase, club);
    // This fixes the order of the returned list too: by pot, the home game before the away game.
    expect(opponents.map(({ pot, home }) => `${pot}${home ? "h" : "a"}`).join()).toBe(
      "0h,0a,1h,1a,2h,2a,3h,3a",
    );
    // Meeting one club twice would fill the pots correctly and still leave only seven different
    // opponents here.
    expect(new Set(opponents.map((opponent) => opponent.club)).size).toBe(8);
    const grounds = [...opponents].sort((a, b) => a.day - b.day).map(({ home }) => (home ? "h" : "a"));
    expect(grounds.join("")).not.toMatch(/hhh|aaa/);
    const country = countryOfForeignClubId(club);
    // Comparing with an empty list, not a boolean, makes a failure print the opponents that should
    // have been kept apart.
    expect(opponents.filter((other) => mustStayApart(country, countryOfForeignClubId(other.club)))).toEqual(
      [],
    );
  }
}

test("European seasons follow one another, each with 36 clubs in every league phase", () => {
  const [first = "", second = "", third = ""] = countries.map((country) => `${country}.c1`);
  let holders: Record<EuropeanCupId, string> = { ucl: first, uel: second, uecl: third };
  for (let year = 2027; year < 2031; year++) {
    // The remainders are 4, 5, 6 and 0, so the cup winner's place varies, and in 2030 each
    // champion has won the cup as well.
    const entries = entriesWith(holders, year % 7);
    const direct = europeanCupIds.map((cup) => entries[cup].filter(({ round }) => round === "lp").length);
    // With 36 clubs in each league phase, this leaves 7, 23 and 36 places to be filled through
    // qualifying.
    expect(direct).toEqual([29, 13, 0]);
    const season = newEuropeSeason(year, year * 7919, entries, holders);
    const entrants = europeanClubIds(season);
    playSeason(season);
    for (const cup of europeanCupIds) {
      const { phase, rounds, winner } = season.comps[cup];
      checkPhase(phase!);
      expect(europeanStatusOfClub(season, winner!)).toMatchObject({
        cup,
        stage: "final",
        out: false,
        champion: true,
      });
      // Rounds without a path are skipped, so clubs of one country may meet there.
      for (const { path, ties } of rounds) {
        for (const { home, away } of path ? ties : []) expect(home.slice(0, 3)).not.toBe(away.slice(0, 3));
      }
    }
    // No club may vanish or appear while the season is played, even when it moves from one cup to
    // another.
    expect(europeanClubIds(season).sort()).toEqual(entrants.sort());
    // The winners defend their titles in the next year's entries, wherever their league place
    // would have put them.
    holders = {
      ucl: season.comps.ucl.winner!,
      uel: season.comps.uel.winner!,
      uecl: season.comps.uecl.winner!,
    };
  }
});

test("the same seed plays the same season, from the shipped entries too", () => {
  const play = (): string => {
    const season = newEuropeSeason(2026, 99, europeanEntryLists, europeanTitleHolders);
    playSeason(season);
    return JSON.stringify(season);
  };
  expect(europeanCupIds.map((cup) => europeanEntryLists[cup].length)).toEqual([81, 45, 111]);
  // Both runs read the same shared entry lists, so a season must not alter them. The text
  // comparison covers the whole season, not just its winners.
  expect(play()).toBe(play());
});

test("who loses on the way to the first cup goes on in the second, and places decide the knock-out draw", () => {
  const season = newEuropeSeason(2027, 5, entriesWith({}), { ucl: "", uel: "", uecl: "" });
  // Stops before poa, so the loser's new cup is already known although no league phase game has
  // been played.
  playSeason(season, europeanEventIndex("poa"));
  const lost = season.comps.ucl.rounds.find(({ stage, path }) => stage === "q3" && path === "lp")!.ties[0]!;
  const loser = lost.winner === lost.home ? lost.away : lost.home;
  expect(europeanStatusOfClub(season, loser)).toEqual({
    cup: "uel",
    stage: "lp",
    out: false,
    champion: false,
  });

  playSeason(season, europeanEventIndex("qfa"));
  const { phase, rounds } = season.comps.ucl;
  const table = leaguePhaseTable(phase!, strength).map((row) => row.club);
  // Gives places counted from 1, home club first; a club absent from the table would show as 0.
  const placesIn = (stage: string): number[][] =>
    rounds
      .find((round) => round.stage === stage)!
      .ties.map((tie) => [tie.home, tie.away].map((club) => table.indexOf(club) + 1));
  for (const [lower, upper] of placesIn("kpo") as [number, number][]) {
    // Neighbouring places are drawn as pairs: 9 and 10 meet 23 and 24, which gives 32, 33 or 34,
    // and so on inwards to 15 and 16 against 17 and 18.
    expect([32, 33, 34]).toContain(lower + upper);
  }
  expect(placesIn("r16").map(([, upper]) => upper)).toEqual([1, 2, 3, 4, 5, 6, 7, 8]);
  // The first two ties belong to places 1 and 2, whose opponents come out of the play-offs among
  // places 15 to 18.
  for (const [lower] of placesIn("r16").slice(0, 2) as [number][]) expect([15, 16, 17, 18]).toContain(lower);
  expect(europeanStatusOfClub(season, table[30]!)).toMatchObject({ stage: "lp", out: true });
});

test("a second leg is turned, and penalties count as a draw in the coefficients", () => {
  const season = newEuropeSeason(2027, 5, { ucl: [], uel: [], uecl: [] }, { ucl: "", uel: "", uecl: "" });
  const tie: EuropeanTie = { home: "eng.a", away: "ita.b" };
  season.comps.ucl.rounds.push({ stage: "r16", ties: [tie] });
  const [first, second] = [europeanEventIndex("r16a"), europeanEventIndex("r16b")];
  // The second leg has no fixture until the first has a score.
  expect(europeanFixturesForEvent(season, second)).toEqual([]);
  recordEuropeanResult(season, europeanFixturesForEvent(season, first)[0]!, { score: [2, 1] });
  const [fixture] = europeanFixturesForEvent(season, second);
  // The first leg's 2-1 is shown as 1-2, from the side of the club now at home.
  expect(fixture).toMatchObject({ home: "ita.b", away: "eng.a", first: [1, 2], played: false });
  recordEuropeanResult(season, fixture!, { score: [1, 0], extra: true, pens: [2, 4] });
  // The second leg is stored as it was played, with ita.b first: 2-2 over both legs, then 4-2 on
  // penalties for eng.a. Only the text below turns it round to the tie's own home club.
  expect(tie).toMatchObject({ b: [1, 0], pens: [2, 4], winner: "eng.a" });
  expect([euroFixtureScore(fixture!), tieScoreText(tie)]).toEqual([
    [1, 0],
    "2-1, 0-1 (toplam 2-2, pen. 4-2)",
  ]);
  expect(tieScoreText({ a: [2, 1], extra: true })).toBe("2-1 (uzt.)");
  // Each club won one leg, worth 2 points; the shoot-out adds nothing. Closing the event then
  // gives eng.a one more for going through.
  expect(season.pts).toEqual({ "eng.a": 2, "ita.b": 2 });
  expect(closeEuropeanEvent(season, second, strength).ucl).toEqual(["ita.b"]);
  expect(season.pts["eng.a"]).toBe(3);
});

test("of an odd number the best club has no opponent in qualifying", () => {
  const clubs = ["rus.c0", "ukr.c1", "ita.c2", "ita.c3", "blr.c4"];
  const coefficient = (club: string): number => 9 - Number(club.slice(5));
  for (let seed = 1; seed < 30; seed++) {
    const { ties, bye } = drawSeededTies(clubs, coefficient, new SeededRandom(seed));
    expect(bye).toBe("rus.c0");
    // Without rus.c0 the stronger half is ukr.c1 and ita.c2. The latter cannot meet ita.c3, so
    // just one draw is possible; sorting hides who is at home.
    expect(ties.map(({ home, away }) => [home, away].sort().join("-")).sort()).toEqual([
      ...["blr.c4-ita.c2", "ita.c3-ukr.c1"],
    ]);
  }
});

test("places follow from the rank of the country, cup and holders included", () => {
  expect(placesOfAssociation(9).map(({ cup, stage }) => `${cup} ${stage}`)).toEqual([
    ...["ucl lig aşaması", "ucl eleme", "uel eleme", "uel eleme", "uecl eleme"],
  ]);
  expect([1, 15, 40, 53].map((rank) => placesOfAssociation(rank).length)).toEqual([7, 4, 4, 3]);
  expect(placesOfAssociation(undefined)).toEqual([]);
  expect(associationSlots(5, true).filter(({ to }) => to === "ucl.lp")).toHaveLength(4);

  // Each hole skips a country, so ninth is index 8, xai.
  const [best = "", , , , , , , , ninth = ""] = countries;
  const rightOf = (lists: EuropeanEntryLists, club: string) =>
    europeanCupIds.flatMap((cup) =>
      lists[cup].filter(({ id }) => id === club).map(({ round, via }) => `${cup} ${round} ${via}`),
    );
  // its cup winner is third, so the place after him goes to the fourth
  const plain = entriesWith({}, 2);
  // c2 uses its cup right instead of a league place, c3 and c4 follow by position, and c5 has no
  // right at all.
  expect([0, 1, 2, 3, 4, 5].map((i) => rightOf(plain, `${ninth}.c${i}`)[0])).toEqual([
    ...["ucl lp 1st", "ucl q3 2nd", "uel po CW", "uel q2 4th", "uecl q2 5th", undefined],
  ]);
  const held = entriesWith({ ucl: `${best}.c0`, uel: `${ninth}.c7`, uecl: `${ninth}.c8` }, 2);
  expect(rightOf(held, `${ninth}.c7`)).toEqual(["ucl lp EL"]);
  expect(rightOf(held, `${ninth}.c8`)).toEqual(["uel lp CON"]);
  // The holders' places do not enlarge the league phase.
  expect(held.ucl.filter(({ round }) => round === "lp")).toHaveLength(29);

  // The cup winner takes one of the two places, so b drops out; an excluded country gets none.
  expect(qualifiedFromCountry("ita", ["a", "b", "c"], "c", 2)).toEqual(["a", "c"]);
  expect(qualifiedFromCountry("rus", ["a", "b", "c"], "c", 2)).toEqual([]);
});
