/*
 * Plays or sets up careers and reads the inbox to see which letters of the week arrive, when, and
 * with what words. Some tests go through whole weeks with advanceWeek, others call one sender
 * directly on a career changed by hand. Letters are found by their Turkish titles and phrases, so
 * a change of wording in the senders has to be made here as well.
 */
import { afterEach, expect, test, vi } from "vitest";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { movePlayerToClub } from "../../world_data/people/player_places.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { loadCountry, loadWorldIndex } from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import { getMyLeagueTable } from "../pyramid/tables.ts";
import { findNextLeagueFixture } from "../pyramid/tier_weeks.ts";
import { sendTrainingReport } from "../squad/training_report.ts";
import { madeCareer } from "../testing/made_career.ts";
import { playUntil } from "../testing/play_until.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { advanceWeek } from "./advance_week.ts";
import { createCareer } from "./create_career.ts";
import { sendDerbyWeekMail, sendExpiringContracts, sendTableNews } from "./week_letters.ts";

// Stubbed globals would otherwise outlive their test and reach the next one.
afterEach(() => {
  vi.unstubAllGlobals();
});

/**
 * Two goals for the manager's club, home or away. There must be a league game left.
 */
function win(career: Career): void {
  const fixture = findNextLeagueFixture(career)!;
  advanceWeek(career, { score: fixture.home === career.club ? [2, 0] : [0, 2], goals: [] });
}

// Checked after each win in both directions: the letter may come neither too early nor too late.
// With 3 games left a lead of 9 points is not enough, one of 10 is.
test("the board celebrates the title in the week in which nobody can take it away any more", () => {
  const career = madeCareer();
  const isTold = () => career.inbox.some(({ title }) => title.includes("Şampiyonuz!"));
  playUntil(career, isTold, () => {
    win(career);
    const [first, second] = getMyLeagueTable(career);
    const left = 34 - first!.p;
    // The title has to be won before the last round, or the test would show nothing.
    expect(left).toBeGreaterThan(0);
    expect(isTold()).toBe(first!.pts - second!.pts > 3 * left);
  });
  // One more win after the title must not bring the letter again.
  win(career);
  expect(career.inbox.filter(({ title }) => title.includes("Şampiyonuz!"))).toHaveLength(1);
});

test("the front pages that a letter speaks of are in the paper", () => {
  const career = madeCareer();
  const isOnFrontPage = (week: number): boolean => {
    sendTableNews(career, week, week, 2, 1);
    return career.inbox.at(-1)!.body.join().includes("manşet");
  };
  expect(isOnFrontPage(3), "level on points").toBe(false);
  const fixture = findNextLeagueFixture(career)!;
  // One win in the results is enough to end the tie at the top.
  career.results.push({ ...fixture, score: fixture.home === career.club ? [1, 0] : [0, 1], goals: [] });
  // Week 9 is the first that the pause of six weeks allows after the letter of week 3. Any
  // earlier, the last letter would still be the old one.
  expect(isOnFrontPage(9)).toBe(true);
});

test("it is not derby week while a cup game of the winter break comes first", () => {
  const career = madeCareer("galatasaray");
  // the first after the break
  career.round = 17;
  // Changes the stored fixture in place, so that the sender finds the derby when it looks for the
  // next league game itself.
  Object.assign(findNextLeagueFixture(career)!, { home: "galatasaray", away: "fenerbahce" });
  career.superCup = { season: 2026, semis: [{ home: "galatasaray", away: "corum" }] };
  career.cupNext = "ssf";
  const letters = career.inbox.length;
  sendDerbyWeekMail(career, 16);
  expect(career.inbox).toHaveLength(letters);
  delete career.cupNext;
  sendDerbyWeekMail(career, 16);
  expect(career.inbox.at(-1)!.title).toContain("Derbi haftası");
});

// Winning every week makes the sum before the split known: three points a win. An odd sum is
// rounded down, so 33 would become 16.
test("whose points are halved as the league splits is told so", async () => {
  serveSmallWorld();
  await loadWorldIndex();
  const file = (await loadCountry("aut"))!;
  const [club] = file.leagues[0]!.clubs;
  const career = createCareer(club!, "", buildNationWorld(7, file), 7, new Date(Date.UTC(2026, 7, 1)));
  let before = 0;
  const points = () => getMyLeagueTable(career).find((row) => row.club === club)!.pts;
  playUntil(
    career,
    () => Boolean(career.split),
    () => {
      win(career);
      before += 3;
    },
  );
  const letter = career.inbox.find(({ title }) => title.includes("Şampiyonluk grubundayız"))!;
  expect(letter.body.join()).toContain(`${before} puanımız ${points()} oldu`);
  expect(points()).toBe(Math.floor(before / 2));
});

test("the assistant writes of those who are ours: not of the sold or borrowed, but of whoever is lent out", () => {
  const career = madeCareer();
  const { season, contracts, club, world } = career;
  const [lent, borrowed, sold, ours] = getOwnSquad(career) as [Named, Named, Named, Named];
  // Nobody else's contract may end now, or more names than the two in question could fill the
  // letter.
  for (const { id } of getOwnSquad(career)) contracts[id]!.until = season + 3;
  for (const { id } of [lent, borrowed]) contracts[id]!.until = season;
  const loan = { season, round: 1, fee: 0, span: "season", share: 1, option: 0 } as const;
  career.loans = [
    { ...loan, player: lent.id, from: club, to: "galatasaray" },
    { ...loan, player: borrowed.id, from: "galatasaray", to: club },
  ];
  career.growth = { [sold.id]: 2, [ours.id]: 1 };
  // Both now stand in the other club's squad; only the loan entry tells the lent player from the
  // sold one.
  for (const { id } of [lent, sold]) movePlayerToClub(world, id, "galatasaray");

  const lastLetter = () => career.inbox.at(-1)!.body.join();
  sendExpiringContracts(career, 20);
  expect(lastLetter()).toContain(lent.name);
  expect(lastLetter()).not.toContain(borrowed.name);
  sendTrainingReport(career, 20);
  expect(lastLetter()).toContain(ours.name.split(" ").at(-1));
  expect(lastLetter()).not.toContain(sold.name.split(" ").at(-1));
});

type Named = ReturnType<typeof getOwnSquad>[number];
