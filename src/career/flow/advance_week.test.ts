/*
 * Plays whole weeks and seasons on made careers and checks what they leave behind: results,
 * tables, bans, letters and the manager's job. Most tests steer a career with given scores or by
 * writing straight into its state, advance it, and then look at the letters of the week just
 * played. The titles they look for are the Turkish texts that the career stores, so rewording a
 * letter means changing them here too.
 */
import { expect, test } from "vitest";
import { newBoard } from "../../club/board/confidence.ts";
import { sackManager } from "../../club/manager/dismissal.ts";
import { postInjuryNews } from "../../media/news/player_news.ts";
import type { ClubId } from "../../model/ids.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { countryFile } from "../../world_data/people/people_fixture.ts";
import type { Career } from "../career.ts";
import { getMyLeagueTable } from "../pyramid/tables.ts";
import { findNextLeagueFixture } from "../pyramid/tier_weeks.ts";
import { getMyLeagueResults } from "../pyramid/tiers.ts";
import type { Absence } from "../squad/aftermath.ts";
import { madeCareer } from "../testing/made_career.ts";
import { playUntil } from "../testing/play_until.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { advanceWeek } from "./advance_week.ts";
import { createCareer } from "./create_career.ts";
import { prepareOwnMatch } from "./own_match.ts";
import { ownerOfNextMatch, recordOwnResult } from "./own_results.ts";

/**
 * A finished week has already raised `career.round`, so the default looks one round back, at the
 * week just played. The default is worked out anew at each call.
 */
const titles = (career: Career, round = career.round - 1) =>
  career.inbox.filter((letter) => letter.round === round).map(({ title }) => title);

const isOurs = ({ home, away }: { home: ClubId; away: ClubId }, club: ClubId) =>
  home === club || away === club;

// The expected numbers follow from a double round of matches: 18 clubs play 34 rounds of 9 games,
// and 20 clubs play 38 rounds of 10.
test("a season plays every match once, the same one from the same seed", () => {
  const seasons = [madeCareer(), madeCareer()].map((career) => {
    // The loop waits for `close` and counts no weeks, because a week with two league games takes
    // two calls.
    while (!career.close) advanceWeek(career);
    return career;
  });
  const [career, again] = seasons as [Career, Career];
  // Comparing the text covers the whole state, even the order of keys and list entries, so a
  // single extra random draw can make this fail.
  expect(JSON.stringify(again)).toBe(JSON.stringify(career));
  expect(career.results).toHaveLength(34 * 9);
  expect(career.lowerResults).toHaveLength(38 * 10);
  expect(new Set(getMyLeagueTable(career).map(({ p }) => p))).toEqual(new Set([34]));
  expect(career.close).toBeDefined();
  // what happened in the manager's matches is known although he saw none
  const own = career.results.filter((result) => isOurs(result, career.club));
  for (const { goals, score } of own) expect(goals).toHaveLength(score[0] + score[1]);
  // Goals are counted once from the results and once from the players' own records; the two are
  // written by different steps and must agree.
  const scored = own.flatMap(({ goals }) => goals).filter(({ club }) => club === career.club).length;
  const credited = getOwnSquad(career).reduce((sum, { id }) => sum + career.status[id]!.goals, 0);
  expect(credited).toBe(scored);

  // Once the season is closed a further call must leave the career exactly as it was.
  const over = JSON.stringify(career);
  advanceWeek(career);
  expect(JSON.stringify(career)).toBe(over);
});

// Four weeks have brought 40 results in the second tier. The first call plays round 5 and leaves
// the week at 5; the second plays round 6 and turns it. The top league's results must not grow in
// the first call.
test("the second tier plays the first of two rounds on its own", () => {
  const career = madeCareer("boluspor");
  playUntil(career, () => career.round === 5);
  const [midweek] = [findNextLeagueFixture(career)!];
  const results = career.results.length;
  advanceWeek(career);
  expect(career).toMatchObject({ round: 5, results: { length: results }, lowerResults: { length: 50 } });
  expect(findNextLeagueFixture(career)!.round).toBe(midweek.round + 1);
  advanceWeek(career);
  expect(career).toMatchObject({ round: 6, lowerResults: { length: 60 } });
  for (const { p } of getMyLeagueTable(career)) expect(p).toBe(6);
});

// The second tier has only 4 clubs against 8 in the first, so it has weeks without a round while
// the calendar goes on. That is also why an absence of 4 games is announced as more than 7 weeks.
test("bans and injuries wait while the league has no round", () => {
  const clubs = (tier: number, count: number) =>
    Array.from({ length: count }, (_, i) => ({ name: `t${tier}x${i}`, level: 10 - tier }));
  const file = countryFile([
    { tier: 1, clubs: clubs(1, 8) },
    { tier: 2, clubs: clubs(2, 4) },
  ]);
  const career = createCareer("geo.t2x0", "", buildNationWorld(1, file), 1);
  postInjuryNews(career, 1, [{ id: getOwnSquad(career)[0]!.id, why: "injury", games: 4 } as Absence]);
  expect(career.news!.at(-1)!.n![0], "weeks out in the paper").toBeGreaterThan(7);
  const isIdle = () => findNextLeagueFixture(career) === undefined;
  // At least one week is played first, so that the pause found lies within the season.
  playUntil(career, () => career.round > 1 && isIdle());
  // These are the status objects themselves, not copies. The later expectations read them again
  // after weeks have passed and rely on their being changed in place.
  const [banned, hurt] = getOwnSquad(career).map(({ id }) => career.status[id]!);
  Object.assign(banned!, { ban: 1 });
  Object.assign(hurt!, { inj: { name: "darbe", weeks: 1 } });
  playUntil(career, () => !isIdle());
  expect([banned!.ban, hurt!.inj?.weeks]).toEqual([1, 1]);
  advanceWeek(career);
  expect([banned!.ban, hurt!.inj]).toEqual([0, undefined]);
});

// The owner is taken before the match is recorded. A second attempt with the same owner returns
// undefined and must not touch the next match, so the round stays at 2.
test("a result is written for the match it belongs to, or not at all", () => {
  const career = madeCareer();
  const owner = ownerOfNextMatch(career);
  const { home, away } = findNextLeagueFixture(career)!;
  const goals = [{ club: home, player: "1", name: "A", min: 3 }];
  const outcome = { score: [1, 0] as [number, number], goals, lines: [] };
  expect(recordOwnResult(career, owner, outcome)).toMatchObject({ round: 1 });
  expect(getMyLeagueResults(career)[0]).toEqual({ round: 1, home, away, score: [1, 0], goals });
  expect(recordOwnResult(career, owner, outcome)).toBeUndefined();
  expect(career.round).toBe(2);
});

/** Plays weeks with given results, from the manager's side. */
function play(career: Career, ...leads: number[]): void {
  // The score is written home side first, so the lead has to be turned for away games. A lead of
  // -1 gives 0-1 at home and 1-0 away, a defeat both times; 0 gives a goalless draw. Each lead
  // uses one call and needs a league fixture to be waiting.
  for (const lead of leads) {
    const isHome = findNextLeagueFixture(career)!.home === career.club;
    const score: [number, number] = lead > 0 === isHome ? [Math.abs(lead), 0] : [0, Math.abs(lead)];
    advanceWeek(career, { score, goals: [], lines: [] });
  }
}

// The third defeat in a row brings the letter, and the fourth must not bring it again.
test("letters come when there is something to say, and once", () => {
  const career = madeCareer();
  play(career, -1, -1);
  expect(titles(career)).not.toContain("Son üç lig maçı");
  play(career, -1);
  expect(titles(career)).toContain("Son üç lig maçı");
  play(career, -1);
  expect(titles(career)).not.toContain("Son üç lig maçı");

  const winner = madeCareer();
  for (let week = 1; week <= 17; week++) play(winner, 9);
  expect(winner.inbox.filter(({ tag }) => tag === "top").length).toBeLessThanOrEqual(1);
  expect(titles(winner)).toContain("Devre arası değerlendirmesi");
});

test("a board that has lost patience does not write that it trusts the manager", () => {
  const letterFrom = (bonus: number): string => {
    const career = madeCareer();
    career.board.bonus = bonus;
    play(career, -1, -1, -1);
    return career.inbox.find(({ title }) => title === "Son üç lig maçı")!.body.join(" ");
  };
  expect(letterFrom(20)).toMatch(/Sana güveniyoruz/);
  expect(letterFrom(0)).not.toMatch(/Sana güveniyoruz/);
});

// The 31 wins and 3 defeats fill all 34 rounds, so the last three results would call for the
// letter if the league were not over.
test("after the last round the board asks for no better results", () => {
  const career = madeCareer();
  play(career, ...Array.from({ length: 31 }, () => 1), -1, -1, -1);
  expect(titles(career), "the cup final is still to come").toContain("Lig bitti");
  expect(titles(career)).not.toContain("Son üç lig maçı");
});

// Four defeats in a row lie behind the first check, but only two of them fall in the new stint;
// the fifth makes three.
test("a newcomer hears of three defeats once they are his own", () => {
  const career = madeCareer();
  play(career, -1, -1);
  career.stintFrom = career.round;
  career.board = newBoard();
  play(career, -1, -1);
  expect(titles(career)).not.toContain("Son üç lig maçı");
  play(career, -1);
  expect(titles(career)).toContain("Son üç lig maçı");
});

test("the board expects less of a side that lacks its best men", () => {
  const career = madeCareer();
  const fixture = findNextLeagueFixture(career)!;
  const { expected } = prepareOwnMatch(career, fixture);
  // The squad is copied first because `sort` works in place and would reorder the career's own
  // list.
  const best = [...getOwnSquad(career)].sort((a, b) => b.ovr - a.ovr).slice(0, 8);
  for (const { id } of best) career.status[id]!.ban = 1;
  expect(prepareOwnMatch(career, fixture).expected).toBeLessThan(expected - 0.1);
});

// A very low confidence and no contract make the third defeat cost him his job in that same week.
// The board decides before the table letters are due.
test("who has just lost his job hears no more of the table", () => {
  const career = madeCareer();
  play(career, -1, -1);
  career.board = { ...career.board, cum: -500, recent: [] };
  delete career.deal;
  play(career, -1);
  expect(career.sacked).toBe(3);
  expect(titles(career)).not.toContain("Son üç lig maçı");
});

test("a dismissed manager hears no more from his old club, and is not dismissed again", () => {
  const career = madeCareer("corum");
  career.round = 8;
  sackManager(career, 7, "conf");
  // A deep copy is needed: a reference to `history` would change together with the career and the
  // comparison would prove nothing.
  const { rep, history } = structuredClone(career);
  const letters = career.inbox.length;
  playUntil(
    career,
    () => career.round === 18,
    () => {
      // The confidence is pushed down again before each week, so every one of them would give
      // cause for a second dismissal.
      career.board.bonus = -200;
      advanceWeek(career);
    },
  );
  expect(career).toMatchObject({ rep, history });
  expect(career.inbox.slice(letters).filter(({ from }) => !["basin", "kulup", "tff"].includes(from))).toEqual(
    [],
  );
});
