import {
  archiveCareer,
  buildCareerBackupPayload,
  loadLiveCareer,
  restoreCareerFromBackup,
} from "../../src/storage/live_career.ts";
import {
  changeStored,
  flushPendingWrites,
  initStorage,
  readStoredAsync,
  reloadWhenStored,
  settleWrites,
  writeStoredLater,
} from "../../src/storage/persistence.ts";
import {
  careerKey,
  deleteSaveSlot,
  listSaveSlots,
  recoverSlots,
  restoreSaveSlot,
  slotKey,
  slotsKey,
} from "../../src/storage/slots.ts";

// The game's memory alone on a page, with faults that strike at a chosen call of the device's storage.

export interface Fault {
  /**
   * fail: this call fails. full: from this call on nothing more can be written. blind: nothing more can be read from the
   * database. mute: it is done, but the device never says so. hang: it is neither done nor answered. lost: the app is
   * killed as the call is made, with all that is under way. landed: the app is killed as soon as the call has taken effect.
   */
  kind: "fail" | "full" | "blind" | "mute" | "hang" | "lost" | "landed";
  call: number;
}

/** Managers stand for their careers. */
export interface Reachable {
  live: string | null;
  saved: (string | null)[];
}

// ---- Careers ----

/** Letters of each career. */
let size = 100_000;

export function setSize(letters: number): void {
  size = letters;
}

/** One letter in thirty is not Latin; only a few of the pieces tell one career from another. */
function piecesOf(manager: string): string[] {
  const head = { format: "marvane-career/1", manager, club: "trabzonspor", season: 2026, round: 14 };
  const pieces = [`${JSON.stringify(head).slice(0, -1)},"world":{"clubs":{}},"rest":"`];
  const filling = "Şampiyonluk yarisi devam ediyor ".repeat(900);
  for (let i = 0; i * filling.length < size; i++) pieces.push(`${i % 50 ? "" : manager}${i}${filling}`);
  return [...pieces, '"}'];
}

const textOf = (manager: string): string => piecesOf(manager).join("");

/** Null: there is no career, or only a part of one. */
function managerOf(text: string | null | undefined): string | null {
  const manager = /"manager":"([^"]*)"/.exec(text?.slice(0, 200) ?? "")?.[1];
  return manager !== undefined && text === textOf(manager) ? manager : null;
}

const cardOf = (manager: string) => ({
  manager,
  club: "trabzonspor",
  clubName: "x",
  season: 2026,
  round: 14,
});

const save = (manager: string) =>
  writeStoredLater(
    careerKey,
    () => piecesOf(manager),
    () => cardOf(manager),
  );

// ---- What a player does ----

const operations = {
  /** After the phone cut the database off while the app rested. */
  async save() {
    if (!(await loadLiveCareer()).ok) return false;
    for (const connection of connections) connection.close();
    save("Ada, later");
    return (await settleWrites()) && !refused;
  },
  /** A backup has what was done last, also when that found no place. */
  async backUp() {
    if (!(await loadLiveCareer()).ok) return false;
    save("Ada, later");
    flushPendingWrites();
    if (managerOf((await buildCareerBackupPayload())?.data) !== "Ada, later")
      throw new Error("An old backup");
    return (await settleWrites()) && !refused;
  },
  /** and the new career is saved at once */
  async begin() {
    if (!(await archiveCareer())) return false;
    save("Eda");
    return (await settleWrites()) && !refused;
  },
  restore: (id = "b") => restoreSaveSlot(id),
  remove: () => deleteSaveSlot("b"),
  load: async () => (await restoreCareerFromBackup(textOf("Eda"))) === null,
};

export type Operation = keyof typeof operations;

let refused = false;
let taken = false;

/** Whether the player has been told that another window has the careers. */
export const wasTaken = (): boolean => taken;

async function start(): Promise<void> {
  await initStorage([careerKey, slotsKey], {
    unsaved: () => {
      refused = true;
    },
    taken: () => {
      taken = true;
    },
  });
  await recoverSlots();
}

/**
 * Where the careers lie at the start, with Ada playing and Bora and Cem resting: in the database; there as the first
 * versions kept them; still among the settings; with Ada's newest state outside, because the database had refused it; or
 * all among the settings of a device that has no database.
 */
export type Before = "database" | "whole" | "settings" | "refused" | "alone";

async function prepare(before: Before): Promise<void> {
  const slots = [
    { id: "b", ...cardOf("Bora"), at: 2 },
    { id: "c", ...cardOf("Cem"), at: 1 },
  ];
  const careers = { [careerKey]: "Ada", [slotKey("b")]: "Bora", [slotKey("c")]: "Cem" };
  localStorage.clear();
  if (before !== "alone") await emptyDatabase();
  if (before === "database") {
    await initStorage([careerKey, slotsKey]);
    await changeStored([
      ...Object.entries(careers).map(([to, manager]) => ({
        to,
        parcel: { pieces: piecesOf(manager), card: cardOf(manager) },
      })),
      { to: slotsKey, parcel: { pieces: [JSON.stringify(slots)] } },
    ]);
    return;
  }
  const texts = Object.entries(careers).map(([key, manager]) => [key, textOf(manager)] as const);
  const all = new Map([...texts, [slotsKey, JSON.stringify(slots)]]);
  const [database, settings] = {
    whole: [all, []],
    settings: [texts.slice(1), [texts[0]!, [slotsKey, all.get(slotsKey)!]]],
    refused: [
      new Map([...all, [careerKey, textOf("Old Ada")]]),
      [[`marvane.newer.${careerKey}`, textOf("Ada")]],
    ],
    alone: [[], all],
  }[before] as Iterable<[string, string]>[];
  if (before === "whole" || before === "refused") localStorage.setItem("marvane.database", "1");
  for (const [key, text] of settings!) localStorage.setItem(key, text);
  if (before !== "alone") await emptyDatabase(database);
}

async function emptyDatabase(texts: Iterable<[string, string]> = []): Promise<void> {
  const database = await new Promise<IDBDatabase>((resolve) => {
    const request = indexedDB.open("marvane-save", 1);
    request.onupgradeneeded = () => request.result.createObjectStore("saves");
    request.onsuccess = () => resolve(request.result);
  });
  await new Promise<void>((resolve) => {
    const transaction = database.transaction("saves", "readwrite");
    const store = transaction.objectStore("saves");
    store.clear();
    for (const [key, text] of texts) store.put(text, key);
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
/** The device will not answer them. */
const unheard = new WeakSet<IDBTransaction>();

function stop(transaction: IDBTransaction): void {
  try {
    transaction.abort();
  } catch {
    // already over
  }
}

function silence(transaction: IDBTransaction): void {
  transaction.oncomplete = transaction.onabort = transaction.onerror = null;
}

const refusal = () => new DOMException("made up by the test", "QuotaExceededError");

/** What becomes of this call; may kill the app. */
function strike(use: "read" | "write" | "other"): Fault["kind"] | null {
  if (dead) throw refusal();
  calls++;
  if (!fault || calls < fault.call) return null;
  if (fault.kind === "full") return use === "write" ? "fail" : null;
  if (fault.kind === "blind") return use === "read" ? "fail" : null;
  if (calls > fault.call) return null;
  if (fault.kind === "lost") die();
  return fault.kind;
}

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
  wrap(IDBDatabase.prototype, "transaction", (call) => {
    // A closed connection refuses by itself
    const transaction = call() as IDBTransaction;
    const struck = strike(transaction.mode === "readonly" ? "read" : "write");
    underWay.add(transaction);
    if (struck === "landed") transaction.addEventListener("complete", die);
    for (const end of ["complete", "abort"]) {
      transaction.addEventListener(end, () => underWay.delete(transaction));
    }
    if (struck === "mute" || struck === "hang") unheard.add(transaction);
    if (struck && struck !== "landed" && struck !== "mute") {
      // A full disk is noticed when the transaction is to be completed
      transaction.commit = () => {
        if (unheard.has(transaction)) silence(transaction);
        stop(transaction);
      };
      queueMicrotask(() => stop(transaction));
    }
    return transaction;
  });
  wrap(IDBTransaction.prototype, "commit", (call, transaction: IDBTransaction) => {
    if (unheard.has(transaction)) silence(transaction);
    return call();
  });
  for (const name of ["get", "getAll", "getAllKeys"] as const) {
    wrap(IDBObjectStore.prototype, name, (call, { transaction }: IDBObjectStore) => {
      const request = call();
      return unheard.has(transaction) ? {} : request;
    });
  }
  wrap(IDBFactory.prototype, "open", (call) => {
    const struck = strike("read");
    if (struck === "fail") throw refusal();
    if (struck === "mute" || struck === "hang") return {};
    const request = call() as IDBOpenDBRequest;
    request.addEventListener("success", () => {
      connections.push(request.result);
      if (struck === "landed") die();
    });
    return request;
  });
  // Reading a setting changes nothing, and is tried twice. They answer at once or not at all.
  for (const name of ["setItem", "removeItem"] as const) {
    wrap(Storage.prototype, name, (call) => {
      const struck = strike(name === "setItem" ? "write" : "other");
      if (struck === "fail" || dead) throw refusal();
      const result = call();
      if (struck === "landed") die();
      return result;
    });
  }
}

/** Nobody wants to wait as long as the game does for a device that does not answer. */
function makeHaste(): void {
  const setTimer = globalThis.setTimeout;
  globalThis.setTimeout = ((call: () => void, time = 0, ...args: []) =>
    setTimer(call, time / 25, ...args)) as typeof setTimeout;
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
  installFaults();
  fault = planned;
  if (planned?.kind === "mute" || planned?.kind === "hang") makeHaste();
  let callsAtStart = 0;
  const done = openWindow(before).then(() => {
    callsAtStart = calls;
    return operations[operation]();
  });
  const result = await Promise.race([done, death]);
  return { result, calls, callsAtStart };
}

export async function openWindow(before: Before): Promise<void> {
  if (before === "alone") {
    IDBFactory.prototype.open = () => {
      throw refusal();
    };
  }
  await start();
}

export async function look(before: Before): Promise<Reachable> {
  await openWindow(before);
  const live = await loadLiveCareer();
  if (!live.ok) throw new Error("The live career cannot be read");
  const texts = listSaveSlots().map(({ id }) => readStoredAsync(slotKey(id)));
  return { live: managerOf(live.text), saved: (await Promise.all(texts)).map(managerOf) };
}

export { loadLiveCareer, operations, prepare };

/** In the middle of a long step a page does not see what other windows write among the settings. */
export function beBusy(): void {
  const { getItem } = Storage.prototype;
  const seen = { ...localStorage };
  Storage.prototype.getItem = function (key) {
    return this === localStorage ? (seen[key] ?? null) : getItem.call(this, key);
  };
}

/** The player does something, and the game is closed or starts itself anew. */
export async function changeAndLeave(how: "closed" | "reloaded"): Promise<void> {
  await start();
  await loadLiveCareer();
  save("Ada, later");
  if (how === "closed") location.reload();
  else void reloadWhenStored();
}
