/*
 * Checks what follows from the manager's cup games: winner, money, board mood, letters, trophies,
 * bans, press vows and the other clubs' results. Most tests put a single tie into a made career,
 * hand a finished outcome to `applyCupResult` and read the career afterwards. Others let the
 * season run to a real draw, post draw news directly, or build a small country to compare its
 * prizes.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { advanceWeek } from "../../career/flow/advance_week.ts";
import { createCareer } from "../../career/flow/create_career.ts";
import { computeLeaguePrize } from "../../career/money/league_prize.ts";
import type { MatchOutcome } from "../../career/squad/live_result.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { addPressVow } from "../../media/press/vows.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { countryFile } from "../../world_data/people/people_fixture.ts";
import type { CupEventCode, CupTie } from "../records.ts";
import { postCupDrawNews } from "./cup_letters.ts";
import { applyCupResult, autoPlayCupMatch } from "./cup_ties.ts";

const club = "besiktas";

/** Before a tie of the manager's club, as if nothing else of the cup had been drawn. */
function before(ev: CupEventCode, tie: CupTie): Career {
  const career = madeCareer(club);
  // Both legs belong to the one stage "sf". The other codes serve as their own stage; the cast
  // merely satisfies the type and does not turn them into a final.
  const stage = ev === "sf1" || ev === "sf2" ? "sf" : (ev as "final");
  career.cup.rounds = [{ stage, ties: [tie] }];
  career.cupNext = ev;
  // Emptied so that the first letter found later is one that the result itself caused.
  career.inbox = [];
  return career;
}

/**
 * Penalties imply extra time, so giving `pens` sets `extra` too. The score lists the match's hosts
 * first.
 */
const ended = (score: [number, number], pens?: [number, number]): MatchOutcome => ({
  score,
  goals: [],
  lines: [],
  ...(pens && { extra: true, pens }),
});

// In the last row the club lost 0-2 at home and then wins 3-0 away, where the hosts' goals come
// first, hence [0, 3]: 3-2 over both legs. The finals bring in the bare prize, 2.2 or 1, whichever
// side is named first, because no tickets are sold for them.
test.each([
  {
    name: "a final won on penalties",
    career: before("final", { home: "goztepe", away: club }),
    outcome: ended([1, 1], [3, 4]),
    expected: { winner: club, money: 2.2, mood: 1, letter: "Kupa bizim!", cups: ["kupa"] },
  },
  {
    name: "a final lost",
    career: before("final", { home: club, away: "goztepe" }),
    outcome: ended([0, 1]),
    expected: { winner: "goztepe", money: 1, mood: 0, letter: "Finalde kaybettik" },
  },
  {
    name: "a defeat by a club from below",
    career: before("r16", { home: "boluspor", away: club }),
    outcome: ended([1, 0]),
    expected: { winner: "boluspor", mood: -1, letter: "Kupaya veda" },
  },
  {
    name: "a first leg won away",
    career: before("sf1", { home: "goztepe", away: club }),
    outcome: ended([0, 2]),
    expected: { mood: 0 },
  },
  {
    name: "a second leg that turns the tie",
    career: before("sf2", { home: club, away: "goztepe", score: [0, 2] }),
    outcome: ended([0, 3]),
    expected: { winner: club, money: 0.55, mood: 1, letter: "Finaldeyiz" },
  },
])("$name", ({ career, outcome, expected }) => {
  const bonus = career.board.bonus;
  applyCupResult(career, outcome);
  // The defaults make a row fail on anything it does not mention, such as an unexpected letter or
  // payment. `mood` has no default, so each row must give one; its sign is compared, not the size
  // of the change.
  expect({
    winner: career.cup.rounds[0]!.ties[0]!.winner,
    money: career.fin.year.kupa,
    mood: Math.sign(career.board.bonus - bonus),
    letter: career.inbox[0]?.title,
    cups: career.trophies?.map(({ cup }) => cup),
  }).toEqual({ winner: undefined, money: undefined, letter: undefined, cups: undefined, ...expected });
  expect(career.cupNext).toBeUndefined();
});

test("a match that was won is the win that he promised, though the tie is lost", () => {
  const career = before("sf2", { home: club, away: "goztepe", score: [0, 3] });
  const vow = { kind: "win", topic: "fav", due: 202610, opp: "goztepe", oppName: "Göztepe" } as const;
  addPressVow(career, vow);
  // The club wins this leg 1-0 away but goes out 1-3 over both. The vow was about winning, so it
  // is judged by the match and not by the tie.
  applyCupResult(career, ended([0, 1]));
  expect(career.cup.rounds[0]!.ties[0]!.winner).toBe("goztepe");
  expect(career.press!.vows[0]!.state).toBe("kept");
});

test("whoever loses a final to a club from below is not told about rotation", () => {
  // The same defeat by the same lower club, once in an ordinary round and once in the final: the
  // board writes about the first, the press about the second.
  const letters = (["r16", "final"] as const).map((ev) => {
    const career = before(ev, { home: "boluspor", away: club });
    applyCupResult(career, ended([1, 0]));
    return career.inbox[0]!;
  });
  expect(letters.map(({ from }) => from)).toEqual(["yonetim", "basin"]);
});

test("what decided a game in extra time was scored there, also when nobody watched", () => {
  const career = before("final", { home: "goztepe", away: club });
  // Of the 3-2, 2-1 came late, which leaves 1-1 after 90 minutes. No goals are passed in, so the
  // minutes checked below have to be made up by the code under test.
  const goals = applyCupResult(career, { score: [3, 2], goals: [], extra: true, late: [2, 1] });
  const scored = (side: string, from: number, to: number) =>
    goals.filter(({ club: of, min }) => of === side && min >= from && min <= to).length;
  expect([scored("goztepe", 1, 90), scored(club, 1, 90)]).toEqual([1, 1]);
  expect([scored("goztepe", 91, 120), scored(club, 91, 120)]).toEqual([2, 1]);
  expect(goals.map(({ min }) => min)).toEqual(goals.map(({ min }) => min).sort((a, b) => a - b));
});

test("the favourites hear the same advice at no two draws running", () => {
  const career = madeCareer(club);
  const tie: CupTie = { home: "boluspor", away: club };
  // The opponents come from a lower league, so each of the three letters ends with advice. With
  // two wordings to choose from, the first and third may agree, but neighbours may not.
  for (const ev of ["r4", "r5", "r16"] as const) postCupDrawNews(career, ev, [tie], 10, 150);
  const [first, second, third] = career.inbox.slice(-3).map(({ body }) => body.at(-1));
  expect(second).not.toBe(first);
  expect(third).not.toBe(second);
});

test("nobody is banned for a cup game that his club will not play", () => {
  // Losing 0-1 in "r16" ends the club's cup, so a ban would have no game to apply to. After "sf1"
  // the second leg is still to come, and the same red card must be announced.
  const letters = (["r16", "sf1"] as const).map((ev) => {
    const career = before(ev, { home: "goztepe", away: club });
    const { id } = getOwnSquad(career)[0]!;
    const line = {
      id,
      mins: 60,
      rating: 6,
      goals: 0,
      assists: 0,
      yellow: 2,
      red: true,
      cond: 1,
      hurt: false,
    };
    applyCupResult(career, { score: [1, 0], goals: [], lines: [line] });
    return career.inbox.map(({ title }) => title);
  });
  expect(letters[0]).not.toContain("Cezalı oyuncu");
  expect(letters[1]).toContain("Cezalı oyuncu");
});

test("the others' results are the same whatever the manager's club does", () => {
  const career = madeCareer(club);
  while (!career.cupNext) advanceWeek(career);
  const stage = career.cupNext;
  const [won, lost] = [ended([9, 0]), ended([0, 9])].map((outcome) => {
    // Each outcome is applied to its own deep copy, so both start from the very same draw and
    // neither result leaks into the other.
    const copy = structuredClone(career);
    applyCupResult(copy, outcome);
    return copy.cup.rounds
      .find((round) => round.stage === stage)!
      .ties.filter(({ home, away }) => home !== club && away !== club);
  });
  // Without this, an empty list of other ties would pass the two checks that follow.
  expect(won!.length).toBeGreaterThan(3);
  expect(won!.every(({ winner }) => winner)).toBe(true);
  expect(lost).toEqual(won);
});

test("a manager who has left before the final neither wins it nor hears of it", () => {
  const career = before("final", { home: club, away: "boluspor" });
  // The final is due by this round and the manager is already out of work, so the tie must be
  // played like any other club's: it gets a winner, but no trophy and no letter.
  career.round = 35;
  career.sacked = 33;
  autoPlayCupMatch(career);
  expect(career.cup.rounds[0]!.ties[0]!.winner).toBeDefined();
  expect(career).not.toHaveProperty("cupNext");
  expect(career).not.toHaveProperty("trophies");
  expect(career.inbox).toEqual([]);
});

test("a country's cup pays as its league does", () => {
  // Levels fall by 0.1 within a tier and by 1 between tiers: the first runs from 8 to 7.3, the
  // second from 7 to 6.3, so the tiers do not overlap.
  const clubs = (tier: number) =>
    "Vake Saburtalo Didube Gldani Isani Mtatsminda Ortachala Avlabari"
      .split(" ")
      .map((name, i) => ({ name: `${name} ${tier}`, level: 9 - tier - i / 10 }));
  const file = countryFile([1, 2].map((tier) => ({ tier, clubs: clubs(tier) })));
  const career = createCareer("geo.vake-1", "", buildNationWorld(1, file), 1);
  career.cup.rounds = [{ stage: "final", ties: [{ home: career.club, away: "geo.isani-1" }] }];
  career.cupNext = "final";
  applyCupResult(career, ended([1, 0]));
  // Compares the cup prize with the league prize instead of checking a sum, so the country's
  // market scale cancels out. The tolerance leaves room for the rounding of small amounts.
  expect(career.fin.year.kupa! / computeLeaguePrize(career, 1)).toBeCloseTo(2.2 / 14, 2);
});
