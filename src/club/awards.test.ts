/*
 * Tests the counting of votes, the score behind it and the manager's own vote with forty made-up
 * candidates. They have no goals or assists, so the estimates by position and level are used
 * unless a test sets figures. Most expected numbers follow directly from the point tables, so they
 * must change together with those.
 */
import { expect, test } from "vitest";
import type { Career } from "../career/career.ts";
import { type AwardCandidate, awardScore, buildSeasonAwards, candidateAwardScore } from "./award_votes.ts";
import { listPlayerAwards } from "./awards.ts";
import { castAwardVote } from "./ballot.ts";
import type { AwardEntry } from "./records.ts";

const lines = ["GK", "DF", "MF", "FW"] as const;
/**
 * Levels fall from 17 for w0 to 13.1 for w39, positions repeat every four and ages run from 18 to
 * 29, so each line and the young prize have enough men.
 */
const candidates = Array.from({ length: 40 }, (_, i): AwardCandidate => {
  const pos = lines[i % 4]!;
  return {
    key: `w${i}`,
    name: `Player ${i}`,
    club: "corum",
    country: i % 2 ? "esp" : "ita",
    nat: "ESP",
    pos,
    age: 18 + (i % 12),
    ovr: 17 - i / 10,
    team: 10,
    weight: 1,
  };
});
const jury = ["esp", "ita", "ger", "fra", "eng"];

test("the same votes are cast at every count, and the manager's three count among them", () => {
  const awards = buildSeasonAwards(2026, candidates, jury, 5, []);
  expect(buildSeasonAwards(2026, candidates, jury, 5, [])).toEqual(awards);
  const pointsOf = (list: AwardEntry[], key?: string): number =>
    list.reduce((sum, { pts, key: of }) => sum + (key === undefined || key === of ? pts : 0), 0);
  expect(awards).toMatchObject({ voters: 5 });
  expect(awards.player).toHaveLength(10);
  // A juror gives 6 + 4 + 3 + 2 + 1 = 16 points. The sum may be lower, as men outside the ten
  // listed can get votes too.
  expect(pointsOf(awards.player)).toBeLessThanOrEqual(5 * 16);
  expect(awards.young.every(({ age }) => age <= 21)).toBe(true);
  expect(awards.xi.map(({ pos }) => pos).join("")).toBe("GKDFDFDFDFMFMFMFFWFWFW");
  const [winner] = awards.player;
  // The key w39 lies outside the twenty who are judged and "nobody" does not exist. Both are
  // passed over without an error, yet stay in the recorded picks.
  const withVote = buildSeasonAwards(2026, candidates, jury, 5, [winner!.key, "w39", "nobody"]);
  expect(withVote).toMatchObject({ voters: 6, ballot: [winner!.key, "w39", "nobody"] });
  expect(pointsOf(withVote.player, winner!.key)).toBe(winner!.pts + 6);
  expect(withVote.player[0]!.firsts).toBe((winner!.firsts ?? 0) + 1);
  expect(pointsOf(withVote.player, "w39")).toBe(0);
  // nobody wins whom the manager could not vote for
  const ballot = candidates.slice(5, 15).map(({ key }) => key);
  // Ten men were offered and ten are returned, so even those without a point appear. Both sides
  // are sorted because the order is up to the jury.
  const { player } = buildSeasonAwards(2026, candidates, jury, 5, ["w9"], ballot);
  expect(player.map(({ key }) => key).sort()).toEqual([...ballot].sort());
  // The prize for best player comes before young and xi within a season, so it must be the first.
  expect(listPlayerAwards({ worldAwards: [awards] }, winner!.key)[0]).toEqual({
    season: 2026,
    what: "player",
  });
});

test("goals, clean defences and cups speak for a player", () => {
  // Fifth place and the cup give 1 + 4, halved by the weight to 2.5, and the semi-final adds 10.
  expect(awardScore(5, true, { cup: "ucl", stage: "sf", champion: false }, 0.5)).toBe(12.5);
  const score = (changes: Partial<AwardCandidate>) =>
    candidateAwardScore({ ...candidates[3]!, ovr: 14, ...changes });
  // Ten more goals by a forward at 0.9 each and weight 1 make 9.
  expect(score({ apps: 30, goals: 20, assists: 0 }) - score({ apps: 30, goals: 10, assists: 0 })).toBeCloseTo(
    9,
    9,
  );
  expect(score({ apps: 9, rating: 8 })).toBe(score({ apps: 9 }));
  expect(score({ apps: 10, rating: 7.9 })).toBeGreaterThan(score({ apps: 10 }));
  // A goalkeeper has no output, so what remains is his club's 10 points times 1.25.
  expect(score({ pos: "GK" }) - score({ pos: "GK", team: 0 })).toBe(12.5);
});

test("he may vote for three on the list until the votes are counted", () => {
  const list = candidates.slice(0, 5).map(({ ovr: _, team: __, weight: ___, ...entry }) => ({
    ...entry,
    pts: 0,
  }));
  const career = { season: 2026, worldVote: { season: 2026, list, picks: [] } } as unknown as Career;
  // The second w1 is a repeat, w20 is not among the five listed, and w4 comes when three are
  // already chosen.
  for (const key of ["w1", "w1", "w20", "w0", "w3", "w4"]) castAwardVote(career, key);
  expect(career.worldVote!.picks).toEqual(["w1", "w0", "w3"]);
  castAwardVote(career);
  castAwardVote(career, "w4");
  // Awards of the same season close the vote, so the w2 that follows changes nothing.
  career.worldAwards = [buildSeasonAwards(2026, candidates, jury, 1, ["w4"])];
  castAwardVote(career, "w2");
  expect(career.worldVote!.picks).toEqual(["w4"]);
});
