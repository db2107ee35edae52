/*
 * Tries the database shelf on a store in memory whose writes wait in a queue until the test lets
 * them land or fail. A write changes the stored values only when it lands, so the tests can stop
 * at any moment between a save and its outcome. Opening a second shelf on the same store stands
 * for starting the app again. Checked are the text that survives, the number of changes in a
 * write, and what remains stored.
 */
import { expect, test } from "vitest";
import { SeededRandom } from "../model/random.ts";
import type { Change, Key, ObjectStore, Written } from "../platform/object_db.ts";
import { openDatabaseShelf } from "./database_shelf.ts";

/** A database whose writes are done at once or later, in their order, or never. */
function fakeStore() {
  // Holds only what has landed. Reads answer from here at once, so they don't see writes still
  // waiting.
  const values = new Map<string, unknown>();
  const steps: { changes: readonly Change[]; answer: (outcome: Written) => void }[] = [];
  // Padding makes the order of texts the order of numbers: 000002 comes before 000010, while plain
  // "10" would sort before "2". getGroup relies on this.
  const name = (key: Key) =>
    typeof key === "string" ? key : `[${key[0]}]${String(key[1]).padStart(6, "0")}`;
  const group = (of: string) => [...values.keys()].filter((key) => key.startsWith(`[${of}]`)).sort();
  const store: ObjectStore = {
    get: async (key) => ({ ok: true, value: values.get(key) }),
    getGroup: async (of) => ({ ok: true, value: group(of).map((key) => values.get(key)) }),
    keys: async (prefix) => [...values.keys()].filter((key) => key.startsWith(prefix)),
    write: (changes) => new Promise((answer) => steps.push({ changes, answer })),
  };
  // Carries out the single removals of a write and skips its puts and group removals.
  const remove = (changes: readonly Change[]) => {
    for (const change of changes) if ("remove" in change) values.delete(name(change.remove));
  };
  /** The oldest write that is under way is done, or comes to nothing. */
  const settle = async (lands: boolean) => {
    const { changes, answer } = steps.shift()!;
    // A write lands whole or not at all: when refused, the loop has nothing to go over.
    for (const change of lands ? changes : []) {
      if ("put" in change) values.set(name(change.at), change.put);
      else if ("remove" in change) values.delete(name(change.remove));
      else if ("removeGroup" in change) for (const key of group(change.removeGroup)) values.delete(key);
    }
    // Has no effect on a write that was already answered "unknown", because a promise settles
    // once; its values may still have landed.
    answer(lands ? "done" : "refused");
    // Gives the shelf time to react to the answer before the test goes on.
    await turn();
  };
  return { store, values, steps, settle, remove };
}

async function openShelf({ store, steps, settle }: ReturnType<typeof fakeStore>) {
  // Not awaited yet: opening may write, and would then wait for an answer that only the loop below
  // gives.
  const opening = openDatabaseShelf(store);
  await turn();
  while (steps.length > 0) await settle(true);
  return (await opening)!;
}

/**
 * A timer fires only after the waiting promise callbacks have run, so one turn lets a chain of
 * them finish.
 */
const turn = () => new Promise((resolve) => setTimeout(resolve));

const card = { manager: "Ada", club: "x", clubName: "X", season: 2026, round: 1 };

test("whichever of several writes come to nothing, the text of the last one that landed is whole", async () => {
  // A fixed seed makes a failing run come back the same way.
  const random = new SeededRandom(7);
  for (let run = 0; run < 60; run++) {
    const device = fakeStore();
    const shelf = await openShelf(device);
    // What a reading must find at the end; stays null if no write of this run landed.
    let landed: string | null = null;
    // The full texts in the order of their saves, taken off together with the device's writes, so
    // both queues have to keep step.
    const underWay: string[] = [];
    let pieces = Array.from({ length: 6 }, (_, i) => `piece ${i};`);
    for (let step = 0; step < 30; step++) {
      if (random.next() < 0.6) {
        const at = Math.floor(random.next() * pieces.length);
        // Copied, since the old list was handed to save and must not change under it.
        pieces = [...pieces];
        // Changed, taken back to what it was, moved, added, gone
        const [gone] = pieces.splice(at, 1);
        // Kind 3 puts nothing back, so the piece is gone, unless it was the last one: then the
        // line for kind 2 fills the list again.
        const kind = Math.floor(random.next() * 4);
        if (kind === 0) pieces.splice(at, 0, `piece ${at}${random.next() < 0.5 ? "" : `, ${step}`};`);
        if (kind === 1) pieces.unshift(gone!);
        if (kind === 2 || pieces.length === 0) pieces.splice(at, 0, gone!, `ş${step};`);
        underWay.push(pieces.join(""));
        void shelf.save("career", { pieces, card });
      } else if (device.steps.length > 0) {
        // The layer gives up waiting; what the device does then is another matter
        if (random.next() < 0.2) device.steps[0]!.answer("unknown");
        // Leaves the write in the queue, perhaps already answered "unknown", so that more saves
        // can pile up behind it.
        if (random.next() < 0.3) continue;
        const lands = random.next() < 0.6;
        const text = underWay.shift()!;
        if (lands) landed = text;
        await device.settle(lands);
      }
    }
    // What is still under way dies with the app, but for the removals in Safari
    for (const { changes } of device.steps.splice(0)) device.remove(changes);
    // A new shelf knows nothing of the old one's memory and has only the stored values to go by.
    const found = await (await openShelf(device)).read("career");
    // A failed reading gives false here, which matches neither a text nor null.
    expect(found.ok && (found.value?.join("") ?? null)).toBe(landed);
  }
});

test("after a change only what it touched is written", async () => {
  const device = fakeStore();
  const pieces = Array.from({ length: 500 }, (_, i) => `${i}`.repeat(1000));
  const first = (await openShelf(device)).save("career", { pieces, card });
  await device.settle(true);
  await first;
  // Opened again, so that the saving below builds on what was read from the store, not on the
  // first saving.
  const shelf = await openShelf(device);
  await shelf.read("career");
  const changed = pieces.map((piece, i) => (i === 300 ? "changed" : piece));
  // The new first piece moves all 500 others by one place, yet only two texts are new; three
  // changes leave room for just one more.
  void shelf.save("career", { pieces: ["new", ...changed], card });
  expect(device.steps[0]!.changes).toHaveLength(3);
});

test("careers change places without their text, and what is replaced leaves nothing behind", async () => {
  const device = fakeStore();
  const shelf = await openShelf(device);
  const done = async (changes: Parameters<typeof shelf.change>[0]) => {
    // Awaiting here would hang, as the answer comes only from settle below.
    const outcome = shelf.change(changes);
    await turn();
    // Read before settle, which takes the write off the queue.
    const { length } = device.steps[0]!.changes;
    await device.settle(true);
    expect(await outcome).toBe("done");
    return length;
  };
  const read = async (key: string) => {
    const found = await shelf.read(key);
    return found.ok && (found.value?.join("") ?? null);
  };
  const career = (text: string) => ({ pieces: Array(40).fill(text), card });
  await done([
    { to: "live", parcel: career("a") },
    { to: "slot", parcel: career("b") },
  ]);
  // The first move empties "live" and the second fills it, in one write. Three changes for two
  // careers of 40 pieces show that no piece is written again.
  expect(
    await done([
      { from: "live", to: "new slot" },
      { from: "slot", to: "live" },
    ]),
  ).toBe(3);
  expect(await Promise.all(["live", "slot", "new slot"].map(read))).toEqual([
    "b".repeat(40),
    null,
    "a".repeat(40),
  ]);
  await done([{ to: "live", parcel: { pieces: ["c"], card } }, { remove: "new slot" }]);
  // Two careers of 40 pieces are gone; one career with a single piece takes up three values.
  expect(device.values.size).toBe(3);
});
