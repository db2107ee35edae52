/*
 * Tests the choice of a match side on a shared fixture world whose attributes are nudged once,
 * before any test runs. Most tests take the automatic side as a baseline, then change statuses,
 * locks or a stored line-up and compare ids. In those ids the first eleven follow the formation's
 * slots and the rest are the bench.
 */
import { expect, test } from "vitest";
import { attributeNames } from "../../model/attributes.ts";
import { pickBestXi } from "../../model/lineup.ts";
import { SeededRandom } from "../../model/random.ts";
import { type AttackingFormation, balancedSliders, type Tactics } from "../../model/tactics.ts";
import { pickLineup } from "./line_up.ts";
import { homeWorld } from "./people_fixture.ts";
import { newPlayerStatus } from "./player_status.ts";
import type { PlayerStatus } from "./records.ts";
import { roleRating } from "./role_ratings.ts";

const world = homeWorld();
// as after some weeks of training: no two men are worth the same
const random = new SeededRandom(3);
// This alters the shared world in place, so it has to come before the first pick; the fixed seed
// repeats the same additions in each run.
for (const squad of Object.values(world.clubs)) {
  for (const { attrs } of squad.players) for (const name of attributeNames) attrs[name] += random.next() / 2;
}
const club = "goztepe";
const { players } = world.clubs[club]!;
const tactics = (formation: AttackingFormation): Tactics => ({ formation, ...balancedSliders });
const ids = (side: { players: { id: number }[] }): number[] => side.players.map(({ id }) => id);
const statuses = (change: Record<number, Partial<PlayerStatus>>): Record<string, PlayerStatus> =>
  Object.fromEntries(players.map(({ id }) => [id, { ...newPlayerStatus(), ...change[id] }]));

test.each(["4-4-2", "4-3-3", "4-2-3-1", "3-5-2"] as const)(
  "in a %s every club fields the men that the general pick chooses",
  (formation) => {
    for (const squad of Object.values(world.clubs)) {
      const { xi, bench } = pickBestXi(squad.players, formation, undefined, roleRating);
      const picked = ids(pickLineup(world, squad.id, tactics(formation)));
      // The eleven are compared as sets, since the two pickers may put the same men in different
      // slots; the bench must match in order too.
      expect(new Set(picked.slice(0, 11))).toEqual(new Set(xi.map(({ id }) => id)));
      expect(picked.slice(11)).toEqual(bench.map(({ id }) => id));
    }
  },
);

test("the injured, the banned, the locked and the youth team stay out while eleven others are left", () => {
  // Slot 0 holds the goalkeeper, so these four are outfield starters, and each is then ruled out
  // in a different way.
  const [best, second, third, fourth] = ids(pickLineup(world, club, tactics("4-4-2"))).slice(1);
  const options = {
    status: statuses({ [best!]: { inj: { name: "darbe", weeks: 1 } }, [second!]: { ban: 1 } }),
    locks: { [third!]: "out" as const },
    u19: new Set([fourth!]),
  };
  const picked = ids(pickLineup(world, club, tactics("4-4-2"), undefined, options));
  expect(picked).toHaveLength(18);
  for (const id of [best, second, third, fourth]) expect(picked).not.toContain(id);

  // Once bans leave fewer than eleven fit men, the pool falls back to everyone not locked out.
  // That lets banned and youth players in again, but third stays out.
  const hurt = Object.fromEntries(players.slice(0, 16).map(({ id }) => [id, { ban: 2 }]));
  const few = ids(
    pickLineup(world, club, tactics("4-4-2"), undefined, { ...options, status: statuses(hurt) }),
  );
  expect(few).toHaveLength(18);
  expect(few).not.toContain(third);
});

test("tired men make way, goalkeepers do not; a locked man starts; rotation rests who has played most", () => {
  const pick = (options: Parameters<typeof pickLineup>[4]): number[] =>
    ids(pickLineup(world, club, tactics("4-4-2"), undefined, options)).slice(0, 11);
  const usual = pick({});
  const [keeper, back] = usual;
  // Both are equally tired, so the different outcome comes from the position alone.
  const tired = pick({ status: statuses({ [keeper!]: { cond: 0.4 }, [back!]: { cond: 0.4 } }) });
  expect(tired[0]).toBe(keeper);
  expect(tired).not.toContain(back);
  const reserve = players.find(({ id, pos }) => pos === "FW" && !usual.includes(id))!.id;
  expect(pick({ locks: { [reserve]: "xi" } })).toContain(reserve);
  const minutes = Object.fromEntries(usual.map((id) => [id, { mins: 900 }]));
  expect(pick({ status: statuses(minutes), rotate: true })).not.toEqual(usual);
});

test("a stored line-up is kept, its gaps are filled, and its captain leads", () => {
  const auto = ids(pickLineup(world, club, tactics("4-4-2")));
  // Reversing the ten outfield men gives an order unlike the automatic one, so a line-up that was
  // ignored would show.
  const turned = [auto[0]!, ...auto.slice(1, 11).reverse()];
  const gone = 99999;
  const xi = turned.map((id, slot) => (slot === 3 ? gone : id));
  const lineup = { xi, bench: [auto[17]!, gone, auto[11]!] };
  const side = pickLineup(world, club, tactics("4-4-2"), undefined, { lineup, captain: gone });
  const picked = ids(side);
  // Only slot 3, where the unknown id stood, may differ; the other ten must keep their stored
  // places.
  expect(picked.slice(0, 11).filter((id, slot) => id !== turned[slot])).toHaveLength(1);
  // The unknown id leaves no hole on the bench: the two real ones move together in their stored
  // order, and others follow up to 18.
  expect(picked.slice(11, 13)).toEqual([auto[17], auto[11]]);
  expect(new Set(picked).size).toBe(18);

  const oldest = Math.min(
    ...players.filter(({ id }) => picked.slice(0, 11).includes(id)).map(({ born }) => born!),
  );
  // Birth years are compared and not ids, because among men of the same year the rating decides.
  expect(players.find(({ id }) => id === side.captain)?.born).toBe(oldest);
  expect(pickLineup(world, club, tactics("4-4-2")).captain).toBeUndefined();
});
