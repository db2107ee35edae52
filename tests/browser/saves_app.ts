import {
  archiveCareer,
  buildCareerBackupPayload,
  careerKey,
  liveCareerCopy,
  restoreCareerFromBackup,
} from "../../src/storage/live_career.ts";
import {
  flushPendingWrites,
  initStorage,
  readStored,
  readStoredAsync,
  writeStoredLater,
} from "../../src/storage/persistence.ts";
import {
  deleteSaveSlot,
  listSaveSlots,
  recoverSlots,
  restoreSaveSlot,
  slotKey,
  slotsKey,
} from "../../src/storage/slots.ts";
import { storedCareer } from "./stored_career.ts";

// The game's memory alone on a page, with faults that strike at a chosen call of the device's storage.

export interface Fault {
  /**
   * fail: this call fails. full: from this call on nothing more can be written. blind: nothing more can be read from the
   * database. lost: the app is killed as the call is made, with all that is under way. landed: the app is killed as
   * soon as the call has taken effect.
   */
  kind: "fail" | "full" | "blind" | "lost" | "landed";
  call: number;
}

/** Managers stand for their careers. */
export interface Reachable {
  live: string | null;
  saved: (string | null)[];
}

const managerOf = (text: string | null): string | null => (text ? JSON.parse(text).manager : null);

// ---- What a player does ----

const operations = {
  /** A career too large for the settings, after the phone cut the database off while the app rested. */
  save() {
    for (const connection of connections) connection.close();
    writeStoredLater(careerKey, () => storedCareer("Ada, later") + (alone ? "" : ballast));
    flushPendingWrites();
    return settled();
  },
  /** A backup has what was done last, also when that was not written yet. */
  async backUp() {
    writeStoredLater(careerKey, () => storedCareer("Ada, later"));
    return buildCareerBackupPayload()?.manager === "Ada, later" && settled();
  },
  /** and the new career is saved at once */
  async begin() {
    if (!(await archiveCareer())) return false;
    writeStoredLater(careerKey, () => storedCareer("Eda"));
    flushPendingWrites();
    return settled();
  },
  restore: (id = "b") => restoreSaveSlot(id, careerKey, liveCareerCopy()),
  remove: () => deleteSaveSlot("b"),
  load: async () => (await restoreCareerFromBackup(storedCareer("Eda"))) === null,
};

export type Operation = keyof typeof operations;

let refused = false;

/** More than the settings can hold. */
const ballast = " ".repeat(6e6);

/** Whether all that was under way is stored. */
async function settled(): Promise<boolean> {
  do await new Promise((resolve) => setTimeout(resolve, 5));
  while (underWay.size + opening > 0);
  return !refused;
}

async function start(): Promise<void> {
  await initStorage([careerKey, slotsKey], () => {
    refused = true;
  });
  await recoverSlots();
}

/**
 * Where the careers lie at the start, with Ada playing and Bora and Cem resting: in the database; where the first
 * versions kept them; with Ada's newest state outside, because the database had refused it; or all among the settings
 * of a device that has no database.
 */
export type Before = "database" | "settings" | "refused" | "alone";

let alone = false;

async function prepare(before: Before): Promise<void> {
  const card = { manager: "", club: "trabzonspor", clubName: "x", season: 2026, round: 14 };
  const cards = [
    { id: "b", ...card, at: 2 },
    { id: "c", ...card, at: 1 },
  ];
  const main = { [careerKey]: storedCareer("Ada"), [slotsKey]: JSON.stringify(cards) };
  const slots = { [slotKey("b")]: storedCareer("Bora"), [slotKey("c")]: storedCareer("Cem") };
  const stored = {
    database: [{ ...main, ...slots }, {}],
    settings: [slots, main],
    alone: [{}, { ...main, ...slots }],
    refused: [
      { ...main, ...slots, [careerKey]: storedCareer("Old Ada") },
      { [`marvane.newer.${careerKey}`]: storedCareer("Ada") },
    ],
  }[before];

  localStorage.clear();
  if (before === "database" || before === "refused") localStorage.setItem("marvane.database", "1");
  for (const [key, text] of Object.entries(stored[1]!)) localStorage.setItem(key, text);
  if (before === "alone") return;
  const database = await new Promise<IDBDatabase>((resolve) => {
    const request = indexedDB.open("marvane-save", 1);
    request.onupgradeneeded = () => request.result.createObjectStore("saves");
    request.onsuccess = () => resolve(request.result);
  });
  await new Promise<void>((resolve) => {
    const transaction = database.transaction("saves", "readwrite");
    const store = transaction.objectStore("saves");
    store.clear();
    for (const [key, text] of Object.entries(stored[0]!)) store.put(text, key);
    transaction.oncomplete = () => resolve();
  });
  database.close();
}

// ---- Faults ----

let fault: Fault | null = null;
let calls = 0;
let dead = false;
let die: () => void;
const death = new Promise<"killed">((resolve) => {
  die = () => {
    dead = true;
    for (const transaction of underWay) stop(transaction);
    resolve("killed");
  };
});
const underWay = new Set<IDBTransaction>();
let opening = 0;
const connections: IDBDatabase[] = [];

function stop(transaction: IDBTransaction): void {
  try {
    transaction.abort();
  } catch {
    // already over
  }
}

const refusal = () => new DOMException("made up by the test", "QuotaExceededError");

/** Whether this call is to fail; may kill the app. */
function strikes(use: "read" | "write" | "other"): boolean {
  if (dead) throw refusal();
  calls++;
  if (!fault || calls < fault.call) return false;
  if (fault.kind === "full") return use === "write";
  if (fault.kind === "blind") return use === "read";
  if (calls > fault.call) return false;
  if (fault.kind === "lost") die();
  return fault.kind !== "landed";
}

const killsWhenLanded = () => fault?.kind === "landed" && calls === fault.call;

function wrap<T extends object>(
  prototype: T,
  name: keyof T,
  around: (call: () => unknown, self: never) => unknown,
) {
  const original = prototype[name] as (...args: unknown[]) => unknown;
  prototype[name] = function (this: never, ...args: unknown[]) {
    return around(() => original.apply(this, args), this);
  } as never;
}

function installFaults(): void {
  for (const name of ["get", "put", "delete", "getAllKeys"] as const) {
    wrap(IDBObjectStore.prototype, name, (call, { transaction }: IDBObjectStore) => {
      const fails = strikes(name === "put" ? "write" : name === "delete" ? "other" : "read");
      underWay.add(transaction);
      if (killsWhenLanded()) transaction.addEventListener("complete", die);
      for (const end of ["complete", "abort"]) {
        transaction.addEventListener(end, () => underWay.delete(transaction));
      }
      const request = call();
      // A full disk is noticed when the transaction is to be completed
      if (fails || dead) stop(transaction);
      return request;
    });
  }
  wrap(IDBFactory.prototype, "open", (call) => {
    if (strikes("read")) throw refusal();
    const request = call() as IDBOpenDBRequest;
    opening++;
    request.addEventListener("success", () => {
      opening--;
      connections.push(request.result);
    });
    return request;
  });
  // Reading a setting changes nothing, and is tried twice
  for (const name of ["setItem", "removeItem"] as const) {
    wrap(Storage.prototype, name, (call) => {
      if (strikes(name === "setItem" ? "write" : "other")) throw refusal();
      const result = call();
      if (killsWhenLanded()) die();
      return result;
    });
  }
}

// ---- What the test calls ----

export interface Played {
  result: boolean | "killed";
  /** calls of the storage, and how many of them before the player did anything */
  calls: number;
  callsAtStart: number;
}

/** Without a fault it tells how many calls there are to strike at. */
export async function play(operation: Operation, planned: Fault | null, before: Before): Promise<Played> {
  await prepare(before);
  installFaults();
  fault = planned;
  let callsAtStart = 0;
  const done = openWindow(before).then(() => {
    callsAtStart = calls;
    return operations[operation]();
  });
  const result = await Promise.race([done, death]);
  return { result, calls, callsAtStart };
}

export async function openWindow(before: Before): Promise<void> {
  alone = before === "alone";
  if (alone) {
    IDBFactory.prototype.open = () => {
      throw refusal();
    };
  }
  await start();
}

export async function look(before: Before): Promise<Reachable> {
  await openWindow(before);
  const texts = listSaveSlots().map(({ id }) => readStoredAsync(slotKey(id)));
  return { live: managerOf(readStored(careerKey)), saved: (await Promise.all(texts)).map(managerOf) };
}

export { operations, prepare };

/** The player does something and is gone. */
export async function changeAndReload(): Promise<void> {
  await prepare("database");
  await start();
  writeStoredLater(careerKey, () => storedCareer("Ada, later") + ballast);
  location.reload();
}
