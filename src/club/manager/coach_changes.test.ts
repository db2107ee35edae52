/*
 * Plays out how coaches lose and find posts: offers that wait for the manager and lapse, sackings
 * after bad results, retirements, the summer changes and the news about them. The tests work on
 * made careers and write coaches, results or free coaches straight into them before calling the
 * function under test. Where chance decides, they go through many seeds, so that one lucky draw
 * proves nothing.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { closeSeasonIfDone } from "../../career/flow/close_season.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { SeededRandom } from "../../model/random.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import {
  retireOldCoaches,
  runSeasonEndCoachChanges,
  runWeeklyCoachChanges,
  sackAiCoach,
} from "./coach_changes.ts";
import { appointCoach } from "./coach_posts.ts";
import { declineJobOffer } from "./job_offers.ts";
import { summarizePlayingCareer } from "./retired_coaches.ts";

/** A club that wants the manager has lost its coach in week 9. */
function wantedIn(club: string): Career {
  const career = madeCareer("mardin");
  Object.assign(career, { round: 10, rep: 60 });
  // Not each sacking leads to an offer, so seeds are tried until one does. The old coach is put
  // back for each try, because the try before has replaced him.
  for (let seed = 1; !career.jobs; seed++) {
    career.world.coaches[club] = { name: "Eski Hoca", rep: 50 };
    sackAiCoach(career, club, 9, new SeededRandom(seed), 17);
  }
  return career;
}

test("a club that wants the manager waits two weeks for him under a caretaker", () => {
  const career = wantedIn("konyaspor");
  const { coaches, freeCoaches } = career.world;
  // The offer of week 9 holds for two more weeks, hence 11.
  expect(career.jobs).toEqual([{ club: "konyaspor", round: 9, until: 11 }]);
  expect(career.inbox.at(-1)).toMatchObject({ from: "kulup", job: "konyaspor", round: 9 });
  expect(coaches["konyaspor"]).toMatchObject({ interim: true, at: 9 });
  // The sacking costs him 5 points of reputation. The last entry is read because failed seeds may
  // have left others of the same name.
  expect(freeCoaches.at(-1)).toMatchObject({ name: "Eski Hoca", rep: 45 });

  // Week 11 is the last one in which the offer stands. In week 12 it lapses, the letter is marked
  // and the caretaker makes way for a proper coach.
  runWeeklyCoachChanges(career, 11);
  expect(career.jobs).toHaveLength(1);
  runWeeklyCoachChanges(career, 12);
  expect(career.jobs).toBeUndefined();
  expect(career.inbox.find(({ job }) => job)!.verdict).toBe("expired");
  expect(coaches["konyaspor"]!.interim).toBeUndefined();
  expect(coaches["konyaspor"]!.name).not.toBe("Eski Hoca");
});

test("nobody is dismissed on the day of a win, nor while his team doesn't lose", () => {
  const countSacked = (scores: readonly (readonly [number, number])[]): number => {
    let sacked = 0;
    // A bad run only makes a sacking possible, so twelve careers are tried and the sackings added
    // up.
    for (let seed = 1; seed <= 12; seed++) {
      const career = madeCareer("mardin", seed);
      // In each made round the first and the last club meet all those between them. The last gets
      // the given score every time, while the first wins 1–0 except in one match, which keeps the
      // last at the bottom.
      const [first, ...others] = career.league;
      // the last of the table has won nothing for long
      career.results = scores.flatMap((score, i) =>
        others.slice(0, -1).flatMap((away, k) => [
          { round: i + 1, home: first!, away, score: k ? [1, 0] : [...score], goals: [] },
          { round: i + 1, home: others.at(-1)!, away, score: [...score], goals: [] },
        ]),
      ) as Career["results"];
      career.round = 20;
      runWeeklyCoachChanges(career, 19);
      // Only the bottom club's news counts; other clubs may change coaches in the same week.
      sacked +=
        career.coachNews?.filter(({ club, why }) => club === others.at(-1) && why === "sacked").length ?? 0;
    }
    return sacked;
  };
  expect(
    countSacked([
      [0, 1],
      [0, 2],
      [0, 1],
    ]),
  ).toBeGreaterThan(0);
  // The same two defeats, but a win at the end: that alone must save him in all twelve careers.
  expect(
    countSacked([
      [0, 1],
      [0, 2],
      [2, 1],
    ]),
  ).toBe(0);
  // Without a win but without a defeat too, he must also stay.
  expect(
    countSacked([
      [0, 0],
      [0, 0],
      [1, 1],
    ]),
  ).toBe(0);
});

test("no thanks ends the offer and its talk, and the club finds somebody at once", () => {
  const career = wantedIn("konyaspor");
  // A talk about the job is already open; only the club and the kind are needed, hence the cast.
  career.offices = [{ club: "konyaspor", kind: "job" } as NonNullable<Career["offices"]>[number]];
  declineJobOffer(career, "konyaspor");
  // Both lists held one entry and must vanish altogether rather than stay behind empty.
  expect([career.jobs, career.offices]).toEqual([undefined, undefined]);
  expect(career.inbox.at(-1)!.verdict).toBe("rejected");
  expect(career.world.coaches["konyaspor"]).toMatchObject({ since: 2026, at: 9 });
});

test("a coach takes his years along, and nobody calls back whom he has just sent away", () => {
  const career = madeCareer();
  const { world } = career;
  const random = new SeededRandom(1);
  world.coaches["konyaspor"] = { name: "Tek Aday", rep: 40, career: [{ y: "2024–", c: "Meramspor" }] };
  // Emptied so that the sacked coach is the first in the list, and later the only candidate.
  world.freeCoaches = [];
  sackAiCoach(career, "konyaspor", 20, random);
  // The open stay is closed with 2027, as week 20 of the 2026 season falls in the new year.
  expect(world.freeCoaches[0]!.career).toEqual([{ y: "2024–2027", c: "Meramspor" }]);
  // A week later he is the only free coach, and the club still has to take somebody else.
  expect(appointCoach(career, "konyaspor", 21, random).name).not.toBe("Tek Aday");
  // He is old enough to retire, so he must leave his club without turning up among the free
  // coaches.
  world.coaches["rizespor"] = { name: "Yaşlı Hoca", born: 1950 };
  retireOldCoaches(career);
  expect(world.coaches["rizespor"]!.name).not.toBe("Yaşlı Hoca");
  expect(world.freeCoaches.map(({ name }) => name)).not.toContain("Yaşlı Hoca");
});

test("nobody is sacked and presented elsewhere in one week", () => {
  const career = madeCareer();
  const { world } = career;
  const random = new SeededRandom(1);
  const rep = clubReputation("rizespor");
  world.freeCoaches = [];
  // A reputation just above the club's makes him a fitting candidate for the second post, so only
  // the week can keep him from it.
  world.coaches["konyaspor"] = { name: "Tek Aday", rep: rep + 5 };
  sackAiCoach(career, "konyaspor", 20, random);
  sackAiCoach(career, "rizespor", 20, random);
  expect(world.coaches["rizespor"]!.name).not.toBe("Tek Aday");
  // With everybody else gone and a week passed, the same club does take him. This shows that the
  // check above failed him for the timing and not for his quality.
  world.freeCoaches = world.freeCoaches.filter(({ name }) => name === "Tek Aday");
  expect(appointCoach(career, "rizespor", 21, random).name).toBe("Tek Aday");
});

test("whoever has won a title or promotion keeps his job", () => {
  const career = madeCareer("mardin");
  // The leagues must be finished before the season can close, and `close` is what names the
  // promoted clubs.
  endLeagues(career);
  closeSeasonIfDone(career);
  const winners = [career.league[0]!, ...career.close!.lower.promoted];
  const names = (): string[] => winners.map((club) => career.world.coaches[club]!.name);
  const before = names();
  // A hundred seeds on the same career, since a single quiet summer would show nothing. Other
  // clubs may change coaches meanwhile; only the winners are compared.
  for (let i = 0; i < 100; i++, career.seed++) runSeasonEndCoachChanges(career, 34, new Set());
  expect(names()).toEqual(before);
});

test("a summer full of changes elsewhere does not hide those of the manager's league", () => {
  const career = madeCareer("goztepe");
  const random = new SeededRandom(1);
  // The oldest news of all, and so the first to go if the list were simply cut at its end.
  sackAiCoach(career, "konyaspor", 34, random);
  // Sixty changes in the lower leagues overfill the list, which stops at 80. Both entries about
  // the club of his own league must survive.
  for (let i = 0; i < 60; i++) sackAiCoach(career, career.lower[i % career.lower.length]!, 34, random);
  expect(career.coachNews).toHaveLength(80);
  expect(career.coachNews!.filter(({ club }) => club === "konyaspor")).toHaveLength(2);
});

test("a retired player's stays are joined, from before the career into it", () => {
  // One archived season with 10 games and 1 goal, so the sums below are easy to follow.
  const season = (s: number, c: string) => ({ s, c, a: 10, g: 1, as: 0, r: 680 });
  const player = {
    id: 7,
    career: [
      { y: "2019–2022", c: "Florya SK", a: 50, g: 2 },
      { y: "2022–", c: "nowhere", a: 80, g: 4 },
    ],
  } as CareerPlayer;
  // The open stay from 2022 has 80 games and 4 goals. Two archived seasons at the same club make
  // it 100 and 6 and close it in 2028; the season abroad starts an entry of its own, and the
  // finished first stay comes through unchanged.
  const archive = { p: { 7: [season(2026, "nowhere"), season(2027, "nowhere"), season(2028, "abroad")] } };
  expect(summarizePlayingCareer({ archive: { ...archive, c: {}, done: [] } }, player)).toEqual([
    player.career![0],
    { y: "2022–2028", c: "nowhere", a: 100, g: 6 },
    { y: "2028", c: "abroad", a: 10, g: 1 },
  ]);
});
