import { readKey, writeKey } from "../platform/key_value.ts";
import { keepStorage, type ObjectStore, openObjectStore } from "../platform/object_db.ts";
import { after, cancelTimer, onPageHide, onVisibilityChange, type Timer } from "../platform/page.ts";
import { holdsCareers, takeCareers } from "./latest_page.ts";
import { dropSpare, hadDatabase, noteDatabase, readSpare, spareKeys, writeSpare } from "./spare_store.ts";

// Keeps the texts of the careers. Nothing here throws or rejects; what was refused is told in the result.

const databaseName = "marvane-save";
const storeName = "saves";
/** Milliseconds in which the changes of one action gather into one write. */
const flushDelay = 250;

let database: ObjectStore | null = null;
/** The last text of each key that was read or written in this run. */
const cache = new Map<string, string>();
/** Called when the write is due, so that it carries the state of that moment. */
const pending = new Map<string, () => string>();
let flushTimer: Timer | null = null;
let seals = 0;
/** Keys that hold something we could not read: writing them could destroy a career. */
const unreadable = new Set<string>();
let refused: () => void = () => undefined;

/**
 * Loads the keys that are read synchronously later. `tellRefused` is called whenever a deferred write found no place,
 * `tellTaken` when the game was opened in another window: nothing is written here from then on.
 */
export async function initStorage(
  keys: readonly string[],
  tellRefused = refused,
  tellTaken: () => void = () => undefined,
): Promise<void> {
  refused = tellRefused;
  takeCareers(() => {
    sealStorage();
    tellTaken();
  });
  database =
    (await openObjectStore(databaseName, storeName)) ?? (await openObjectStore(databaseName, storeName));
  if (database) noteDatabase();
  for (const key of keys) await loadKey(key);
  onPageHide(flushPendingWrites);
  onVisibilityChange((visible) => visible || flushPendingWrites());
}

/** Whether careers may lie on this device that cannot be read in this run. */
export const isStorageUnreadable = (): boolean => unreadable.size > 0;

export function readStored(key: string): string | null {
  const produce = seals === 0 ? pending.get(key) : undefined;
  if (produce) {
    pending.delete(key);
    return storeDeferred(key, produce());
  }
  return cache.get(key) ?? (database ? null : readKey(key));
}

export async function readStoredAsync(key: string): Promise<string | null> {
  const known = pending.get(key)?.() ?? cache.get(key);
  return known ?? (await readFromDevice(key))?.text ?? null;
}

/** The first write of a burst starts the clock; the later ones only take its place. */
export function writeStoredLater(key: string, produce: () => string): void {
  pending.set(key, produce);
  flushTimer ??= after(flushDelay, flushPendingWrites);
}

export function flushPendingWrites(): void {
  cancelTimer(flushTimer);
  flushTimer = null;
  if (seals > 0) return;
  const due = [...pending];
  pending.clear();
  for (const [key, produce] of due) {
    try {
      storeDeferred(key, produce());
    } catch (error) {
      // The other keys are still written; the crash recorder hears of this one
      after(0, () => {
        throw error;
      });
    }
  }
}

export function dropPendingWrites(): void {
  cancelTimer(flushTimer);
  flushTimer = null;
  pending.clear();
}

export const isStorageSealed = (): boolean => seals > 0;

/** Holds deferred writes back, for good unless the returned function is called: the page is about to be reloaded. */
export function sealStorage(): () => void {
  seals++;
  return () => {
    seals--;
    if (pending.size > 0) flushTimer ??= after(flushDelay, flushPendingWrites);
  };
}

/** False when the device refused it; the text of before is then still the one that is read. */
export async function writeStoredNow(key: string, text: string): Promise<boolean> {
  pending.delete(key);
  const before = cache.get(key);
  cache.set(key, text);
  const stored = await persist(key, text);
  if (!stored && cache.get(key) === text) {
    if (before === undefined) cache.delete(key);
    else cache.set(key, before);
  }
  return stored;
}

/** For texts that are too large to keep in memory. */
export const writeStoredDirect = (key: string, text: string): Promise<boolean> => persist(key, text);

/** False when it is still on the device. */
export async function removeStored(key: string): Promise<boolean> {
  if (!isWritable(key)) return false;
  pending.delete(key);
  cache.delete(key);
  if (database && !(await database.delete(key))) return false;
  dropSpare(key);
  return true;
}

/** Every key on the device that begins so; null when that cannot be told. */
export async function storedKeys(prefix: string): Promise<string[] | null> {
  const keys = database ? await database.keys() : [];
  return keys && [...new Set([...keys, ...spareKeys()])].filter((key) => key.startsWith(prefix));
}

function storeDeferred(key: string, text: string): string {
  cache.set(key, text);
  void persist(key, text).then((stored) => {
    if (stored) return;
    // Tried again with the next write or when the page is hidden, unless something newer has come
    if (!pending.has(key) && cache.get(key) === text) pending.set(key, () => text);
    refused();
  });
  return text;
}

const isWritable = (key: string): boolean => !unreadable.has(key) && holdsCareers();

async function persist(key: string, text: string): Promise<boolean> {
  if (!isWritable(key)) return false;
  keepStorage();
  if (!database) return writeKey(key, text);
  if (!(await database.put(key, text))) return writeSpare(key, text);
  dropSpare(key);
  return true;
}

async function loadKey(key: string): Promise<void> {
  const found = (await readFromDevice(key)) ?? (await readFromDevice(key));
  if (!found) {
    unreadable.add(key);
    return;
  }
  const { text, inDatabase } = found;
  if (text === null) return;
  cache.set(key, text);
  if (inDatabase || (await database?.put(key, text))) dropSpare(key);
}

/** Nothing at all: it could not be read, which is not the same as an empty place. */
async function readFromDevice(
  key: string,
): Promise<{ text: string | null; inDatabase: boolean } | undefined> {
  if (!database && hadDatabase()) return undefined;
  const newer = readSpare(key);
  if (newer !== null) return { text: newer, inDatabase: false };
  const found = database ? await database.get(key) : null;
  if (found?.ok === false) return undefined;
  const text = found?.value;
  return typeof text === "string" ? { text, inDatabase: true } : { text: readKey(key), inDatabase: false };
}
