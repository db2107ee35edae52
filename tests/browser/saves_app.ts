import {
  archiveCareer,
  buildCareerBackupPayload,
  careerKey,
  liveCareerCopy,
  restoreCareerFromBackup,
} from "../../src/shell/storage/live_career.ts";
import {
  flushPendingWrites,
  initStorage,
  readStored,
  readStoredAsync,
  writeStoredLater,
} from "../../src/shell/storage/persistence.ts";
import {
  deleteSaveSlot,
  listSaveSlots,
  recoverSlots,
  restoreSaveSlot,
  slotKey,
  slotsKey,
} from "../../src/shell/storage/slots.ts";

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

const career = (manager: string): string =>
  JSON.stringify({
    format: "marvane-career/1",
    manager,
    club: "x",
    season: 2026,
    round: 3,
    world: { clubs: {} },
  });

const managerOf = (text: string | null): string | null => (text ? JSON.parse(text).manager : null);

// ---- What a player does ----

const operations = {
  /** A career too large for the settings, after the phone cut the database off while the app rested. */
  save() {
    for (const connection of connections) connection.close();
    writeStoredLater(careerKey, () => career("Ada, later") + ballast);
    flushPendingWrites();
    return settled();
  },
  /** A backup has what was done last, also when that was not written yet. */
  async backUp() {
    writeStoredLater(careerKey, () => career("Ada, later"));
    return buildCareerBackupPayload()?.manager === "Ada, later" && settled();
  },
  /** and the new career is saved at once */
  async begin() {
    if (!(await archiveCareer())) return false;
    writeStoredLater(careerKey, () => career("Eda"));
    flushPendingWrites();
    return settled();
  },
  restore: () => restoreSaveSlot("b", careerKey, liveCareerCopy()),
  remove: () => deleteSaveSlot("b"),
  load: async () => (await restoreCareerFromBackup(career("Eda"))) === null,
};

export type Operation = keyof typeof operations;

let refused = false;

/** More than the settings can hold. */
const ballast = " ".repeat(6e6);

/** Whether all that was under way is stored. */
async function settled(): Promise<boolean> {
  do await new Promise((resolve) => setTimeout(resolve, 5));
  while (underWay.size > 0);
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
 * versions kept them; or with Ada's newest state outside, because the database had refused it.
 */
export type Before = "database" | "settings" | "refused";

async function prepare(before: Before): Promise<void> {
  const card = { manager: "", club: "x", clubName: "x", season: 2026, round: 3 };
  const cards = [
    { id: "b", ...card, at: 2 },
    { id: "c", ...card, at: 1 },
  ];
  const main = { [careerKey]: career("Ada"), [slotsKey]: JSON.stringify(cards) };
  const slots = { [slotKey("b")]: career("Bora"), [slotKey("c")]: career("Cem") };
  const stored = {
    database: [{ ...main, ...slots }, {}],
    settings: [slots, main],
    refused: [{ ...main, ...slots, [careerKey]: career("Old Ada") }, { [careerKey]: career("Ada") }],
  }[before];
  const record = { database: before !== "settings", newer: before === "refused" ? [careerKey] : [] };

  localStorage.clear();
  localStorage.setItem("marvane.fallback", JSON.stringify(record));
  for (const [key, text] of Object.entries(stored[1]!)) localStorage.setItem(key, text);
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
    request.addEventListener("success", () => connections.push(request.result));
    return request;
  });
  for (const name of ["getItem", "setItem", "removeItem"] as const) {
    wrap(Storage.prototype, name, (call) => {
      if (strikes(name === "setItem" ? "write" : "other")) throw refusal();
      const result = call();
      if (killsWhenLanded()) die();
      return result;
    });
  }
}

// ---- What the test calls ----

/** A fault that did not strike came too late: the operation had ended before. */
export async function play(
  operation: Operation,
  planned: Fault,
  before: Before,
): Promise<{ result: boolean | "killed"; struck: boolean }> {
  await prepare(before);
  installFaults();
  fault = planned;
  const result = await Promise.race([start().then(operations[operation]), death]);
  return { result, struck: calls >= planned.call };
}

export async function look(): Promise<Reachable> {
  await start();
  const texts = listSaveSlots().map(({ id }) => readStoredAsync(slotKey(id)));
  return { live: managerOf(readStored(careerKey)), saved: (await Promise.all(texts)).map(managerOf) };
}

/** The player does something and is gone. */
export async function changeAndReload(): Promise<void> {
  await prepare("database");
  await start();
  writeStoredLater(careerKey, () => career("Ada, later") + ballast);
  location.reload();
}
