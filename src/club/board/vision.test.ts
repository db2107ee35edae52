/*
 * Checks how a club's plan is drawn up, settled season by season and replaced once nothing in it
 * is open. The review cases put a hand-written plan on a made career, pass a season's outcome to
 * reviewClubVision and read back the plan, the board's trust or the inbox. Only the outcome's
 * season moves on between reviews; the career's own stays put, and new plans are dated from it.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { Career } from "../../career/career.ts";
import { activateCareer } from "../../career/flow/activate_career.ts";
import { seasonTarget } from "../../career/pyramid/targets.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { loadWorldIndex } from "../../world_data/world_store.ts";
import type { VisionTarget } from "../records.ts";
import { describeVisionTarget, newObjectives, reviewClubVision, type SeasonOutcome } from "./vision.ts";

afterEach(() => activateCareer());

const outcome: SeasonOutcome = {
  season: 2026,
  pos: 9,
  tier: 1,
  promoted: false,
  relegated: false,
  euro: false,
  youthMins: 0,
  balance: 2,
};

test("a plan asks for what the club can hope for", () => {
  // The defaults youth 0 and stars 1 keep the youth and profit targets out of a plan.
  const kinds = (rank: number, tier = 1, youth = 0, stars = 1) =>
    newObjectives(2026, { rank, size: 18, tier, youth, stars })
      .items.map(({ kind, by, n }) => `${kind}${n ?? ""} ${by}`)
      .join(", ");
  expect(kinds(2)).toBe("title 2028, euro 2027");
  expect(kinds(6)).toBe("euro 2028, title 2030");
  expect(kinds(9)).toBe("top9 2028, euro 2030");
  // With 18 clubs the upper half ends at rank 9, so 10 is the first asked to stay up; 0.5 and 0.4
  // are the last values that still bring in youth and profit.
  expect(kinds(10, 1, 0.5, 0.4)).toBe("stay 2027, top9 2030, youth 2028, profit 2029");
  expect(kinds(1, 2)).toBe("promote 2028, top1 2030");
});

test("what the season settles moves the board, and a finished plan is followed by the next", () => {
  const career = madeCareer("corum");
  const target = (kind: VisionTarget["kind"], by: number, n?: number): VisionTarget => ({
    kind,
    by,
    ...(n && { n }),
  });
  career.vision = {
    since: 2025,
    items: [target("top", 2026, 9), target("profit", 2029), target("euro", 2026), target("title", 2028)],
  };
  const { conf } = career.board;
  reviewClubVision(career, outcome);
  expect(career.vision.items).toMatchObject([{ done: 2026 }, { done: 2026 }, { failed: 2026 }, { by: 2028 }]);
  // Two met, profit three years early, and one missed: 5 × 2 − 6 × 1 = 4.
  expect(career.board.conf).toBe(conf + 4);
  expect(career.inbox.at(-1)!.body).toHaveLength(3);
  // First place in the second tier is no title, and the title has until 2028, so nothing is
  // settled and the plan stays.
  reviewClubVision(career, { ...outcome, season: 2027, tier: 2, pos: 1 });
  expect(career.vision.since).toBe(2025);
  reviewClubVision(career, { ...outcome, season: 2028 });
  expect(career.vision.since).toBe(2026);
  expect(career.inbox.at(-1)!.body.length).toBeGreaterThan(3);
});

test("nobody has stayed up in a season that is still to come", () => {
  const career = madeCareer("corum");
  career.vision = { since: 2026, items: [{ kind: "stay", by: 2027 }] };
  reviewClubVision(career, outcome);
  expect(career.vision.items).toEqual([{ kind: "stay", by: 2027 }]);
  // Taken before the next review, which finishes this plan and puts another in its place; the mark
  // is set on the old object.
  const [target] = career.vision.items;
  reviewClubVision(career, { ...outcome, season: 2027 });
  expect(target).toMatchObject({ done: 2027 });

  const lost: VisionTarget = { kind: "stay", by: 2027 };
  career.vision = { since: 2026, items: [lost] };
  // Going down fails the target at once, without waiting for 2027.
  reviewClubVision(career, { ...outcome, relegated: true });
  expect(lost).toMatchObject({ failed: 2026 });
});

test("where nobody goes down, a small club is asked to stay off the bottom", async () => {
  serveSmallWorld();
  await loadWorldIndex();
  const [sanMarino, england] = ["smr", "eng"].map((id) => {
    const { world } = { world: { nation: { id } } } as Career;
    const plan = describeVisionTarget({ world }, { kind: "stay", by: 2026 });
    return [seasonTarget(`${id}.1-g`, 6, [1, 4, 6]).text, plan];
  });
  vi.unstubAllGlobals();
  expect(sanMarino).toEqual(["alt sıralardan uzak durmak", "2026-27 sezonunda alt sıralardan uzak durmak"]);
  expect(england).toEqual(["ligde kalmak", "2026-27 sezonunda ligde kalmak"]);
});

test("who came during the season is not judged by the old plan", () => {
  const career = madeCareer("corum");
  career.vision = { since: 2020, items: [{ kind: "title", by: 2026 }] };
  const { bonus } = career.board;
  reviewClubVision(career, undefined);
  expect(career.vision.since).toBe(2026);
  expect(career.board.bonus).toBe(bonus);
});

test("top of the league below isn't the country's title, once the club has gone up", () => {
  const career = madeCareer("corum");
  career.vision = {
    since: 2025,
    items: [
      { kind: "promote", by: 2027 },
      { kind: "top", n: 1, by: 2029 },
      { kind: "profit", by: 2028 },
    ],
  };
  // Third place leaves the top 1 target open, so it is dropped now that the club is in the first
  // tier. The negative balance keeps profit open; otherwise the plan would be finished and
  // replaced.
  reviewClubVision(career, { ...outcome, tier: 2, pos: 3, promoted: true, balance: -1 });
  expect(career.vision.items.map(({ kind }) => kind)).toEqual(["promote", "profit"]);
});

test("a new plan doesn't ask by the same day for what has just been achieved", () => {
  const career = madeCareer("galatasaray");
  career.vision = { since: 2025, items: [{ kind: "euro", by: 2027 }] };
  // For the two strongest clubs a plan of 2026 asks for Europe by 2027, the deadline just met, so
  // the target moves to 2027 + 1.
  reviewClubVision(career, { ...outcome, euro: true });
  expect(career.vision.items).toContainEqual({ kind: "euro", by: 2028 });
});
