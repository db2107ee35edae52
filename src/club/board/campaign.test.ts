/*
 * Checks the election of a chairman on 200 seeds rather than one, since who stands and who wins is
 * drawn at random. The fixtures describe an ordinary case, and a test overrides just the fields it
 * is about. The first tests look at the lists that assemblies draws up; the last one runs votes on
 * a fixed list of two and follows the result into the next term.
 */
import { expect, test } from "vitest";
import type { Chairman, ChairmanElection } from "../records.ts";
import { backingBonus, electionCandidates, electionResult, runElection } from "./campaign.ts";
import type { SeasonRating } from "./season_ratings.ts";

const chairman: Chairman = {
  name: "Metin Önder",
  since: 2024,
  until: 2026,
  trait: "populist",
  vows: [{ vow: "star", kept: true }, { vow: "title" }],
  terms: 1,
};
const usual: SeasonRating = {
  verdict: "close",
  champion: false,
  balance: 3,
  fill: 0.7,
  conf: 55,
  fresh: false,
};
const seeds = Array.from({ length: 200 }, (_, i) => i);

/** At 200 assemblies. */
function assemblies(rating: Partial<SeasonRating> = {}, leader: Partial<Chairman> = {}) {
  return seeds.map((seed) =>
    electionCandidates(
      "corum",
      2026,
      seed,
      { ...chairman, ...leader },
      { ...usual, ...rating },
      (random) => `Aday ${"ABCDEFGHIJ"[Math.floor(random.next() * 10)]}`,
    ),
  );
}

test("who stands differs in temperament and promises, and only a bad season calls for change", () => {
  for (const rating of [{}, { verdict: "far", balance: -2 }, { verdict: "missed", fill: 0.95 }] as const) {
    const isBad = "verdict" in rating;
    for (const candidates of assemblies(rating)) {
      expect(candidates.length).toBeGreaterThanOrEqual(2);
      expect(new Set(candidates.map(({ trait }) => trait)).size).toBe(candidates.length);
      expect(new Set(candidates.map(({ vows }) => String([...vows].sort()))).size).toBe(candidates.length);
      const [first, ...others] = candidates.filter(({ incumbent }) => !incumbent);
      const promisesChange = ({ vows }: typeof first & object) =>
        vows.includes("coach") || vows.includes("title");
      // The first challenger after a bad season promises a new coach or the title, and no later
      // one may. The incumbent is filtered out above because his own vows may hold the title.
      if (isBad) {
        expect(promisesChange(first!)).toBe(true);
        expect(first!.coach).toBe("change");
        expect(others.some(promisesChange)).toBe(false);
      }
      for (const { vows } of candidates) {
        expect(vows).toHaveLength(2);
        if (!isBad) expect(vows).not.toContain("coach");
        expect(vows.includes("debt")).toBe("balance" in rating);
      }
    }
  }
});

test("after three terms, or a disaster with a broken word, a chairman does not stand again", () => {
  const standing = (list: ReturnType<typeof assemblies>) =>
    list.filter((candidates) => candidates.some(({ incumbent }) => incumbent)).length;
  const broken = { vows: [{ vow: "star", broken: true }] } as const;
  // A chairman who may stand does so with a chance of 0.85, about 170 of 200, so 150 leaves room
  // for luck.
  expect(standing(assemblies())).toBeGreaterThan(150);
  expect(standing(assemblies({}, { terms: 3 }))).toBe(0);
  expect(standing(assemblies({ verdict: "far" }, { vows: [...broken.vows] }))).toBe(0);
  // A far season alone does not bar him; the broken vow is needed too.
  expect(standing(assemblies({ verdict: "far" }))).toBeGreaterThan(150);
  // Trust of 10 would have everybody call for a change, were the manager not fresh.
  expect(assemblies({ fresh: true, conf: 10 }).flat()).toSatisfy((list: ReturnType<typeof assemblies>[0]) =>
    list.every(({ coach }) => coach === "keep"),
  );
});

test("nobody promises an academy where there is no better one", () => {
  const promised = (hasBestAcademy: boolean): boolean =>
    assemblies({ hasBestAcademy })
      .flat()
      .some(({ vows }) => vows.includes("academy"));
  expect([promised(false), promised(true)]).toEqual([true, false]);
});

test("a title keeps a chairman in office, and the manager's word counts a little", () => {
  const election: ChairmanElection = {
    club: "corum",
    season: 2026,
    candidates: [
      { name: "Metin Önder", trait: "populist", vows: ["star", "title"], coach: "keep", incumbent: true },
      { name: "Ali Kuru", trait: "prudent", vows: ["title", "academy"], coach: "change" },
    ],
  };
  const wins = (rating: Partial<SeasonRating>, backed?: number): number =>
    seeds.filter((seed) => {
      const run = { ...election, ...(backed !== undefined && { backed }) };
      return runElection(run, chairman, { ...usual, ...rating }, seed).winner === 0;
    }).length;
  // His appeal is 1 + 0.9 + 0.18 + 0.1 = 2.18, at least 1.74 after the draw, while the rival's 0.6
  // reaches 0.72 at most.
  expect(wins({ champion: true, verdict: "met" })).toBe(200);
  expect(wins({ verdict: "far" })).toBeLessThan(20);
  expect(wins({}, 1)).toBeLessThan(wins({}));
  for (const seed of seeds) {
    const { votes, winner } = runElection(election, chairman, usual, seed);
    // Shares are hundredths held as floats, so rounding brings back the whole per cents before
    // they are added.
    const [ours = 0, theirs = 0] = votes.map((share) => Math.round(100 * share));
    expect(ours + theirs).toBe(100);
    expect(ours > theirs).toBe(winner === 0);
  }
  // Candidate 0 wins here, so the three cases are no backing, the winner and the loser.
  expect(
    [undefined, 0, 1].map((backed) => backingBonus({ ...election, backed, winner: 0 } as never)),
  ).toEqual([0, 8, -12]);
  const [again, successor] = election.candidates.map((one) => electionResult(one, 2026, chairman));
  expect(again).toMatchObject({ since: 2024, from: 2027, until: 2029, terms: 2 });
  expect(successor).toMatchObject({ since: 2027, terms: 1, vows: [{ vow: "title" }, { vow: "academy" }] });
});
