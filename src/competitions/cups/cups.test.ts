/*
 * Plays whole domestic cups with fixed random seeds and checks calendars, pairings, two-leg scores
 * and super cup line-ups on small inputs. Made-up clubs are called c0, c1 and so on, with the
 * number as their rank, so an expected order can be read from the names. `playCup` takes a cup
 * through its calendar and checks that each event is done before the next, whose ties may need its
 * winners.
 */
import { expect, test } from "vitest";
import { SeededRandom } from "../../model/random.ts";
import type { CupEventCode, DomesticCup, SuperCup } from "../records.ts";
import { buildCountryCup, buildCupCalendar } from "./country_cup.ts";
import { cupCalendarOf, cupEntryRound, cupFinalResult, isCupEventDone } from "./cup_rounds.ts";
import {
  cupScoreText,
  cupTiesForEvent,
  pairCupRound,
  playCupTie,
  recordCupTieResult,
} from "./domestic_cup.ts";
import { newDomesticCup, newSuperCup, turkishCupSeedOrder } from "./first_season.ts";
import { buildNextDomesticCup } from "./next_turkish_cup.ts";
import { newSuperCupOfFormat } from "./super_cup.ts";

const clubsOf = (count: number): string[] => Array.from({ length: count }, (_, i) => `c${i}`);

/** Plays every event in order; gives the number of ties of each. */
function playCup(cup: DomesticCup, superCup?: SuperCup): Partial<Record<CupEventCode, number>> {
  const counts: Partial<Record<CupEventCode, number>> = {};
  const rng = new SeededRandom(6);
  for (const { ev } of cupCalendarOf(cup)) {
    const ties = cupTiesForEvent(cup, superCup, ev, rng);
    // All clubs have the same strength, so no outcome rests on their rank.
    for (const tie of ties) playCupTie(tie, ev, () => 12, rng, cup);
    expect(isCupEventDone(cup, superCup, ev)).toBe(true);
    counts[ev] = ties.length;
  }
  return counts;
}

test("the first Turkish cup and super cup are played to their finals", () => {
  const cup = newDomesticCup();
  const superCup = newSuperCup();
  // Each count follows from the one before plus the newcomers: 36 winners and 18 new clubs make
  // 54, so 27 ties in r4; 27 and 5 make 32, so 16 in r5.
  expect(playCup(cup, superCup)).toEqual({
    ...{ r3: 36, r4: 27, r5: 16, ssf: 2, sfinal: 1, r16: 8, qf: 4, sf1: 2, sf2: 2, final: 1 },
  });
  expect(cupFinalResult(cup)!.winner).not.toBe(cupFinalResult(cup)!.runnerUp);
  expect(superCup.final!.winner).toBeDefined();
  // In a new cup r3 has not been played, so r4 has no ties to give.
  expect(cupTiesForEvent(newDomesticCup(), undefined, "r4", new SeededRandom(1))).toEqual([]);
});

test("the holder and the best of the league enter the next Turkish cup last", () => {
  const league = turkishCupSeedOrder.slice(0, 18);
  const lower = turkishCupSeedOrder.slice(18, 38);
  const [risen, fallen] = [lower.slice(0, 3), league.slice(-3)];
  // Three clubs change places each way: the risen stand last in the league, the fallen first in
  // the lower one.
  const next = { league: [...league.slice(0, 15), ...risen], lower: [...fallen, ...lower.slice(3)] };
  const build = (holder: string): DomesticCup =>
    buildNextDomesticCup(2027, holder, next, { league, lower }, risen, fallen);

  const cup = build(league[2]!);
  // The holder, third in the league, moves to the front and the others keep their order.
  expect(cup.entry.r5).toEqual([league[2], league[0], league[1], league[3], league[4]]);
  // 4 league clubs, 3 risen and 11 lower ones make 18; with 5 in r5 and 72 in r3 that is 95, and
  // the set shows that no club enters twice.
  expect(cup.entry.r4).toEqual([...league.slice(5, 9), ...risen, ...lower.slice(3, 14)]);
  expect(cup.entry.r3).toHaveLength(72);
  expect(new Set(Object.values(cup.entry).flat()).size).toBe(95);

  // A holder from the promoted clubs enters in r5, yet r4 must still come to 18 clubs.
  const promotedHolder = build(risen[0]!);
  expect(promotedHolder.entry.r4).toHaveLength(18);
  expect(promotedHolder.entry.r4).toContain(league[8]);
  playCup(promotedHolder);
  expect(cupEntryRound(promotedHolder, risen[0]!)).toBe("r5");
});

/** Clubs that enter in each round, with the country's present number of clubs. */
test.each<[string, number, Partial<Record<CupEventCode, number>>]>([
  ["eng", 164, { q: 64, r1: 48, r3: 44 }],
  ["esp", 41, { r4: 18, r5: 23 }],
  ["ita", 40, { r4: 32, r16: 8 }],
  ["ger", 36, { r1: 8, r2: 28 }],
  ["sco", 22, { r4: 12, r5: 10 }],
  ["nor", 32, { r5: 32 }],
  ["and", 10, { r16: 4, qf: 6 }],
  ["eng", 150, { r2: 44, r3: 106 }],
])("the cup of %s with %i clubs comes down to two", (country, count, expected) => {
  const clubs = clubsOf(count);
  const tierOf = (club: string): number => {
    const place = clubs.indexOf(club);
    // Place 10 gives 0 + 2 - 1 = 1, place 30 gives tier 2, place 50 tier 3 and place 120 tier 6.
    return [44, 68, 92, 116, 164].findIndex((last) => place < last) + 2 - Number(place < 20);
  };
  // The weakest club is the own one, to show that it still gets in: of 164 English clubs, 72 in
  // tiers 5 and 6 compete for 64 places in q, and it takes the last.
  const own = clubs.at(-1)!;
  const cup = buildCountryCup(2027, country, clubs, tierOf, 38, "c7", own);
  const entering = Object.fromEntries(Object.entries(cup.entry).map(([stage, list]) => [stage, list.length]));
  // With 150 English clubs only 58 are left for those 64 places, so the split by strength steps
  // in: r3 has 128 places, 22 clubs too many mean 44 play in r2, and 106 wait.
  expect(entering).toEqual(expected);
  expect(cup.seed[0]).toBe("c7");
  expect(cupEntryRound(cup, own)).toBe(Object.keys(expected)[0]);
  playCup(cup);
  expect(cupFinalResult(cup)).toBeDefined();
  const after = cupCalendarOf(cup).map((event) => event.after);
  // Sorts a copy, as sorting in place would compare the array with itself.
  expect(after).toEqual([...after].sort((a, b) => a - b));
});

test("a cup's events are spread over the league season", () => {
  const entry = { r1: clubsOf(64) };
  const sequence = ["r1", "r2", "r16", "qf", "sf", "final"] as const;
  const calendar = (twoLeg: boolean, kind?: "one" | "four", rounds = 34): string =>
    buildCupCalendar(entry, rounds, twoLeg, kind, sequence)
      .map(({ ev, after }) => `${ev} ${after}`)
      .join(", ");
  // Five events run from 12 % to 85 % in steps of 18.25 %: r2 falls at 34 * 0.3025 = 10.3, rounded
  // to 10.
  expect(calendar(false)).toBe("r1 4, r2 10, r16 16, qf 23, sf 29, final 34");
  expect(calendar(true, "one")).toBe("sfinal 0, r1 4, r2 9, r16 14, qf 19, sf1 24, sf2 29, final 34");
  // Half of 38 is 19, and the first event from there on is the qf at 25, which the four-club super
  // cup joins.
  expect(calendar(false, "four", 38)).toContain("qf 25, ssf 25, sfinal 25");
});

test("seeds are kept apart unless the draw is open", () => {
  const clubs = clubsOf(32);
  const isSeed = (club: string): boolean => clubs.indexOf(club) < 16;
  // The entrants come weakest first, so a seeded draw has to go by the second list and not by
  // their order.
  const mixed = (open: boolean): boolean =>
    pairCupRound([...clubs].reverse(), clubs, new SeededRandom(8), open).every(
      ({ home, away }) => isSeed(home) !== isSeed(away),
    );
  // That the open draw mixes the halves up rests on the fixed seed; another could happen to keep
  // them apart.
  expect([mixed(false), mixed(true)]).toEqual([true, false]);
});

test("two legs are added up, each seen from its own home side", () => {
  const tie = { home: "a", away: "b" };
  recordCupTieResult(tie, "sf1", { score: [2, 1], goals: [] });
  expect(tie).not.toHaveProperty("winner");
  // Now b is at home, so its 1-0 makes the total 2-2, and the penalties, also seen from b, decide
  // 4-3.
  recordCupTieResult(tie, "sf2", { score: [1, 0], extra: true, pens: [4, 3] });
  expect(tie).toMatchObject({ second: [1, 0], pens: [4, 3], winner: "b" });
  expect(cupScoreText(tie)).toBe("2-1, 1-0 (pen. 4-3)");
});

test("a super cup never sets a club against itself", () => {
  const table = clubsOf(6);
  const spain = buildCountryCup(2027, "esp", table, () => 1, 38);
  const italy = buildCountryCup(2027, "ita", table, () => 1, 38);
  const pairs = (cup: DomesticCup, winner: string, runnerUp: string): string[] => {
    const { semis, final } = newSuperCupOfFormat(cup, 2027, table, winner, runnerUp)!;
    return [...semis, ...(final ? [final] : [])].map(({ home, away }) => `${home}-${away}`);
  };
  // The league's first meets the cup's runner-up, and the cup winner meets the league's second.
  expect(pairs(spain, "c4", "c5")).toEqual(["c0-c5", "c4-c1"]);
  // Here the cup finalists are also the league's top two, so c2 and c3 fill the places.
  expect(pairs(spain, "c0", "c1")).toEqual(["c2-c1", "c0-c3"]);
  // A club that won both meets the league's second, not the beaten cup finalist.
  expect([pairs(italy, "c3", "c5"), pairs(italy, "c0", "c5")]).toEqual([["c0-c3"], ["c0-c1"]]);
  // Brazil is not among the super cup countries, so its calendar has no such event.
  expect(
    newSuperCupOfFormat(
      buildCountryCup(2027, "bra", table, () => 1, 38),
      2027,
      table,
      "c0",
      "c1",
    ),
  ).toBeUndefined();
});
