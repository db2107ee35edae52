/*
 * Checks how a season is closed: who moves between the leagues, what the history says, whether the
 * board keeps the manager and which letters reach him. `endedAt` arranges the final table by hand
 * and closes the season at once, while `playedToTheEnd` leaves the last round open and advances by
 * weeks, so letters sent on the way are covered too. Play-off results depend on the seed, so a
 * seed for going up and one for staying down are searched for once and shared by the tests that
 * need both.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { getChairman } from "../../club/board/chairman.ts";
import { addBoardBonus, newBoard, updateBoardAfterRound } from "../../club/board/confidence.ts";
import { openClubElection } from "../../club/board/elections.ts";
import { advanceEuropeanRounds } from "../../competitions/in_career/europe_rounds.ts";
import type { ClubId } from "../../model/ids.ts";
import { syncForeignLeagues } from "../../world_data/in_career/foreign_weeks.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../world_data/living_world/current.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import {
  clearWorldCaches,
  homeCountry,
  loadCountry,
  loadWorldIndex,
  loadWorldNames,
} from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import { getLeagueRounds } from "../pyramid/league_format.ts";
import { endLeagues, madeCareer } from "../testing/made_career.ts";
import { activateCareer } from "./activate_career.ts";
import { advanceWeek } from "./advance_week.ts";
import { closeSeasonIfDone } from "./close_season.ts";
import { restoreCareer } from "./restore_career.ts";
import { sendSeasonOverLetter } from "./week_letters.ts";

/** A season in which the manager's club came in at the place. */
function endedAt(
  place: number,
  club: ClubId,
  prepare: (career: Career) => void = () => undefined,
  seed?: number,
): Career {
  // The order of the league array serves as the final table. `prepare` runs after the leagues have
  // ended and before the season closes, so its changes to goal, deal or board are what the closing
  // reads.
  const career = madeCareer(club, seed);
  const league = career.league.includes(club) ? career.league : career.lower;
  // The club is taken out first and then put in at its place, so place 4 becomes index 3. It has
  // to be in one of the two leagues: for an absent club `indexOf` gives -1, and the last club
  // would be cut out.
  league.splice(league.indexOf(club), 1);
  league.splice(place - 1, 0, club);
  endLeagues(career);
  prepare(career);
  closeSeasonIfDone(career);
  return career;
}

const titles = ({ inbox }: Career): string[] => inbox.map(({ title }) => title);

test("a season ends once, after the last game, and moves clubs between the leagues", () => {
  const career = madeCareer();
  closeSeasonIfDone(career);
  expect(career.close).toBeUndefined();
  endLeagues(career);
  // The leagues are done, yet a final still to come must keep the season open.
  career.cupNext = "final";
  closeSeasonIfDone(career);
  expect(career.close).toBeUndefined();
  delete career.cupNext;
  closeSeasonIfDone(career);
  const { relegated, lower } = career.close!;
  expect(relegated).toEqual(career.league.slice(-3));
  expect(lower.promoted.slice(0, 2)).toEqual(career.lower.slice(0, 2));
  // The first two go up directly; the third place belongs to the winner of the last play-off.
  expect(lower.promoted[2]).toBe(lower.playoff.at(-1)!.winner);
  // A deep copy, so that a repeated closing shows up even if it changes nested data.
  const after = structuredClone(career);
  closeSeasonIfDone(career);
  expect(career).toEqual(after);
});

test("a season that was over when it was saved ends as it would have then", async () => {
  serveSmallWorld();
  // Registered before the loading starts, so the shared world and the globals are reset even when
  // the test fails.
  onTestFinished(() => {
    vi.unstubAllGlobals();
    setSimWorld(undefined);
    clearWorldCaches();
    activateCareer();
  });
  await Promise.all([loadWorldIndex(), loadWorldNames(), loadCountry(homeCountry)]);
  const career = madeCareer();
  await worldReady(career);
  endLeagues(career);
  syncForeignLeagues(career);
  advanceEuropeanRounds(career, true);
  // A pending game would keep the season from closing.
  for (const game of ["cupNext", "euroNext", "contiNext"] as const) delete career[game];
  career.world.people.foreigners = {};
  // Saved as text before the closing, so nothing done to the first career afterwards can reach the
  // second.
  const saved = JSON.stringify(career);
  closeSeasonIfDone(career);

  // The simulated world is shared state; clearing it makes the restored career do without the one
  // left by the first.
  setSimWorld(undefined);
  const restored = restoreCareer(JSON.parse(saved));
  await worldReady(restored);
  closeSeasonIfDone(restored);
  expect(restored.close).toBeDefined();
  // The restored career has been through JSON once already. Sending both through it keeps
  // differences that come from the format alone out of the comparison.
  expect(JSON.parse(JSON.stringify(restored))).toEqual(JSON.parse(JSON.stringify(career)));
});

test("a champion is praised, and greater clubs call", () => {
  const career = endedAt(1, "corum");
  expect(career.history).toMatchObject([{ season: 2026, pos: 1, champion: true, verdict: "met" }]);
  expect(career.rep).toBeGreaterThan(madeCareer("corum").rep);
});

test("who goes up hears from his board", () => {
  const career = endedAt(1, "mardin");
  expect(career.history).toMatchObject([{ champion: true, promoted: true, tier: 2 }]);
  expect(titles(career).at(-1)).toMatch(/ çıktık!$/);
});

test("who goes down stays or leaves with the board's confidence", () => {
  const kept = endedAt(18, "corum", (career) => addBoardBonus(career, 30));
  expect(titles(kept)).toContain("Küme düştük");
  expect(kept.sacked).toBeUndefined();
  const lost = endedAt(18, "galatasaray", (career) => addBoardBonus(career, -40));
  // `sacked` holds the round of the dismissal, not a flag, which is why a manager who stays has
  // `undefined` here.
  expect(lost.sacked).toBe(34);
  expect(lost.history).toMatchObject([{ sacked: true, relegated: true }]);
  expect(lost.jobs!.length).toBeGreaterThan(0);
});

test("with a final to come the league is over, not the season", () => {
  const career = madeCareer();
  endLeagues(career);
  sendSeasonOverLetter(career, 34);
  const final = { home: career.club, away: "goztepe" };
  // Now the club has a super cup final ahead, so the same call must announce the end of the league
  // instead of the season.
  Object.assign(career, { cupNext: "sfinal", superCup: { semis: [], final } });
  sendSeasonOverLetter(career, 34);
  expect(titles(career).slice(-2)).toEqual(["Sezon bitti", "Lig bitti"]);
});

test("the place that was asked for is no success when the club goes down from it", () => {
  const career = endedAt(18, "corum", (prepared) => {
    // Finishing 18th meets a target of 18, so the verdict can only be missed because of the
    // relegation. The bonus keeps him in his job, as in the test above.
    prepared.goal.target = 18;
    addBoardBonus(prepared, 30);
  });
  expect(career.history).toMatchObject([{ relegated: true, verdict: "missed" }]);
  sendSeasonOverLetter(career, 34);
  expect(career.inbox.at(-1)!.body.join()).toContain("tutturamadık");
});

test("a contract that ends is renewed by a board that trusts him, else he goes", () => {
  // Takes the bonus first and returns the function that `endedAt` calls. The deal runs out in
  // 2026, the season being closed.
  const withDeal = (bonus: number) => (career: Career) => {
    career.deal!.until = 2026;
    addBoardBonus(career, bonus);
  };
  const trusted = endedAt(2, "corum", withDeal(20));
  expect(trusted.jobs![0]).toEqual({ club: "corum", round: 34, renew: true });
  expect(trusted.sacked).toBeUndefined();
  const distrusted = endedAt(2, "corum", withDeal(-30));
  // A contract that runs out also sets `sacked`; `expired` is what tells it from an ordinary
  // dismissal.
  expect([distrusted.sacked, distrusted.expired, distrusted.deal]).toEqual([34, true, undefined]);
  expect(distrusted.jobs!.some(({ renew }) => renew)).toBe(false);
});

test("nobody keeps faith in a manager who went down and leaves the same day", () => {
  // Table, target and confidence are the same in both runs, and the end of the contract alone
  // differs: 2026 runs out on the day, 2027 goes on.
  const wentDown = (until: number): string => {
    const career = endedAt(18, "corum", (prepared) => {
      prepared.deal!.until = until;
      prepared.goal.target = 3;
      addBoardBonus(prepared, 10);
    });
    expect([titles(career).includes("Küme düştük"), career.expired]).toEqual([
      true,
      until === 2026 || undefined,
    ]);
    return career.inbox.flatMap(({ body }) => body).join();
  };
  expect(wentDown(2026)).not.toContain("güvenmeye devam");
  expect(wentDown(2027)).toContain("güvenmeye devam");
});

const isPromoted = ({ close, club }: Career): boolean => close!.lower.promoted.includes(club);

/** The fourth of the second tier is in the play-offs: with the first seed he goes up, with the other he does not. */
const playoffSeeds = [true, false].map((goesUp) =>
  Array.from({ length: 60 }, (_, i) => i + 1).find(
    (seed) => isPromoted(endedAt(4, "bodrum", undefined, seed)) === goesUp,
  ),
);

/**
 * Keeps the order of the seeds: the career that goes up comes first, the one that stays second.
 * The tests below rely on that when they take the results apart.
 */
const playedOff = (prepare?: (career: Career) => void): Career[] =>
  playoffSeeds.map((seed) => endedAt(4, "bodrum", prepare, seed));

test("the play-offs decide who goes up, and the book knows who came close", () => {
  const [lucky, unlucky] = playedOff().map(({ history }) => history[0]);
  expect(lucky).toMatchObject({ pos: 4, promoted: true, verdict: "met" });
  expect(unlucky).toMatchObject({ pos: 4, playoff: true });
});

/** Of a second-tier club that was asked for the title, from the last week on. */
function playedToTheEnd(place: number, seed?: number): Career {
  const career = madeCareer("bodrum", seed);
  const others = career.lower.filter((club) => club !== career.club);
  // For place 2 this puts one club ahead of his and the others behind.
  career.lower = [...others.slice(0, place - 1), career.club, ...others.slice(place - 1)];
  career.goal.target = 1;
  endLeagues(career);
  career.round = getLeagueRounds(career);
  // `endLeagues` has filled in the whole season, so the final round is taken out again to be
  // played. A round has half as many games as the league has clubs: 18 clubs lose 9 results.
  career.results.length -= career.league.length / 2;
  career.lowerResults.length -= career.lower.length / 2;
  // Cup games or play-offs may still follow the league, so the number of weeks is left open.
  while (!career.close) advanceWeek(career);
  return career;
}

test("a second place that leads up is no failure, whatever was asked", () => {
  const career = playedToTheEnd(2);
  expect(career.history).toMatchObject([{ pos: 2, promoted: true }]);
  // here the cup's games come after the league's
  const { body } = career.inbox.find(({ title }) => title === "Lig bitti")!;
  // Anchored at both ends: the letter starts with the second place and closes with the promotion,
  // although the title was asked for.
  expect(body.join(" ")).toMatch(/^Ligi 2\. sırada bitirdik\. .*üst lige çıkıyoruz!$/);
});

test("a club in the play-offs hears how its season went once they are over, and no reproach when it goes up", () => {
  for (const seed of playoffSeeds) {
    const career = playedToTheEnd(4, seed);
    // Catches both kinds of title, so a letter sent too early, or one of each kind, would make the
    // list too long.
    const heard = titles(career).filter((title) => /^Sezon bitti$| çıktık!$/.test(title));
    expect(heard).toEqual([isPromoted(career) ? expect.stringContaining("çıktık") : "Sezon bitti"]);
    const { body } = career.inbox.find(({ title }) => title === heard[0])!;
    expect(body.join(" ")).toMatch(/Play-off · \S.* \d-\d/);
  }
});

test("a new chairman keeps the manager who has just gone up, from whichever place", () => {
  const careers = playedOff((career) => {
    career.goal.target = 1;
    career.history.push({ season: 2025, club: career.club } as never);
    // The chairman's term ends with this season, which makes room for an election.
    Object.assign(getChairman(career, career.club), { until: career.season, terms: 3 });
    openClubElection(career, 28);
    // Whoever wins wants another coach, so the outcome does not hang on the vote.
    for (const candidate of career.election!.candidates) candidate.coach = "change";
  });
  // Going up saves the first manager, while the second falls to the new chairman.
  expect(careers.map(({ sacked }) => sacked !== undefined)).toEqual([false, true]);
});

test("the board is as pleased with a promotion by the play-offs as if it had asked for no more", () => {
  // Fourth place misses a target of 1 and meets a target of 4.
  const confidences = [1, 4].map((target) => {
    const [career] = playedOff((prepared) => {
      prepared.goal.target = target;
      prepared.board = { ...newBoard(), bonus: -30 };
      // Confidence is worked out against the target before the play-offs count, so the closing has
      // to make up the difference.
      updateBoardAfterRound(prepared, getLeagueRounds(prepared));
    });
    return career!.board.conf;
  });
  expect(confidences[0]).toBeCloseTo(confidences[1]!, 6);
});
