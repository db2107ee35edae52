import { beforeEach, expect, test, vi } from "vitest";
import { initStorage } from "./persistence.ts";
import { addSaveSlot, listSaveSlots, recoverSlots, slotsKey } from "./slots.ts";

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
    ownKeys: () => [...device.keys()],
    getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
  }),
);

beforeEach(() => device.clear());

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

test("careers put away at the same moment get places of their own", async () => {
  device.set(slotsKey, "[]");
  await initStorage([slotsKey]);
  vi.spyOn(Date, "now").mockReturnValue(1.8e12);
  vi.spyOn(Math, "random").mockReturnValueOnce(0.5).mockReturnValueOnce(0.5).mockReturnValueOnce(0.7);
  const card = { manager: "", club: "x", clubName: "x", season: 2026, round: 1 };
  await Promise.all([addSaveSlot("one", card), addSaveSlot("two", card)]);
  const slots = [...device].filter(([key]) => key.startsWith("marvane.slot."));
  expect(slots.map(([, text]) => text)).toEqual(["one", "two"]);
  expect(listSaveSlots()).toHaveLength(2);
});

test("careers whose list was damaged are found again", async () => {
  device.set(slotsKey, "[]");
  await initStorage([slotsKey]);
  const card = { manager: "Ada", club: "x", clubName: "x", season: 2026, round: 1 };
  await addSaveSlot(JSON.stringify(card), card);
  const { at } = listSaveSlots()[0]!;
  device.set(slotsKey, "[{");
  await initStorage([slotsKey]);
  await recoverSlots();
  expect(listSaveSlots()).toMatchObject([{ ...card, at }]);
});
