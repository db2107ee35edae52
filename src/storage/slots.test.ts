/*
 * Runs the save slots against a fake localStorage kept in a Map, so that a test can plant texts on
 * the device and look at what lies there afterwards. A test fills the map first, then hands the
 * keys to initStorage, and only then calls the slot functions.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { worldsOfCareers } from "./live_career.ts";
import { initStorage, writeStoredLater } from "./persistence.ts";
import { addSaveSlot, careerKey, listSaveSlots, recoverSlots, slotKey, slotsKey } from "./slots.ts";

const device = new Map<string, string>();
const store = {
  getItem: (key: string) => device.get(key) ?? null,
  setItem: (key: string, text: string) => device.set(key, text),
  removeItem: (key: string) => device.delete(key),
};
// its keys can be listed, as a browser's can
vi.stubGlobal(
  "localStorage",
  new Proxy(store, {
    // A Proxy may report keys that its target lacks only as configurable, and Object.keys passes
    // over what is not enumerable; both flags are needed for listing.
    ownKeys: () => [...device.keys()],
    getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
  }),
);

beforeEach(() => device.clear());

// The first three give no array or fail to parse. In the last, three elements have no text as id
// and drop out; the time "x" becomes 0, so "a" comes after "b" with its 5.
test.each([
  ["no list", "{}", []],
  ["broken text", "[{", []],
  ["nothing", "null", []],
  [
    "foreign elements and cards of any shape",
    JSON.stringify([
      null,
      7,
      { at: 5 },
      { id: "a", at: "x", clubName: { x: 1 } },
      { id: "b", at: 5, manager: "Ada" },
    ]),
    ["b", "a"],
  ],
])("a stored list with %s still lists what can be read", async (_, text, ids) => {
  device.set(slotsKey, text);
  await initStorage([slotsKey]);
  const cards = listSaveSlots();
  expect(cards.map(({ id }) => id)).toEqual(ids);
  for (const { manager, clubName, at } of cards) {
    expect([typeof manager, typeof clubName, typeof at]).toEqual(["string", "string", "number"]);
  }
});

const career = (manager: string, more: object = {}) =>
  JSON.stringify({
    ...more,
    format: "marvane-career/1",
    manager,
    club: "x",
    season: 2026,
    round: 1,
    world: { clubs: {} },
  });

test("careers put away at the same moment get places of their own", async () => {
  device.set(careerKey, career("Ada"));
  device.set(slotsKey, "[]");
  await initStorage([careerKey, slotsKey]);
  vi.spyOn(Date, "now").mockReturnValue(1.8e12);
  // 0.5 gives floor(1296 * 0.5) = 648, "i0" to base 36. The second career draws the same and finds
  // it taken, so it draws again: 0.7 gives 907, "p7".
  vi.spyOn(Math, "random").mockReturnValueOnce(0.5).mockReturnValueOnce(0.5).mockReturnValueOnce(0.7);
  expect(await addSaveSlot()).toBe(true);
  const card = { manager: "Bora", club: "x", clubName: "x", season: 2026, round: 1 };
  writeStoredLater(
    careerKey,
    () => career("Bora"),
    () => card,
  );
  expect(await addSaveSlot()).toBe(true);
  // Both cards bear the same time; the sort is stable, so the card put in front stays in front.
  expect(listSaveSlots().map(({ id, manager }) => [manager, device.get(slotKey(id))])).toEqual([
    ["Bora", career("Bora")],
    ["Ada", career("Ada")],
  ]);
  expect(device.has(careerKey)).toBe(false);
});

test("careers whose list was damaged are found again", async () => {
  device.set(slotsKey, "[{");
  // The first eight digits give the time back; the "k" stands where the random digits would.
  device.set(slotKey(`${(1.7e12).toString(36)}k`), career("Ada"));
  await initStorage([slotsKey]);
  // The second call finds each career listed and has nothing to mend.
  expect([await recoverSlots(), await recoverSlots()]).toEqual([true, false]);
  expect(listSaveSlots()).toMatchObject([{ manager: "Ada", season: 2026, at: 1.7e12 }]);
});

test("the world that a career was made in is known wherever the career lies", async () => {
  device.set(careerKey, career("Ada", { madeOf: { set: "birds@1" } }));
  // No list is stored here, so this career can be known only from its own key.
  device.set(slotKey(`${(1.6e12).toString(36)}k`), career("Bora", { madeOf: { set: "fish@1" } }));
  await initStorage([careerKey, slotsKey]);
  expect(await worldsOfCareers()).toEqual(["birds@1", "fish@1"]);
  await addSaveSlot();
  expect((await worldsOfCareers())?.sort()).toEqual(["birds@1", "fish@1"]);
});
