import { keepStorage, openObjectStore, type Written } from "../platform/object_db.ts";
import {
  after,
  cancelTimer,
  isPageVisible,
  onLeaving,
  onPageHide,
  onVisibilityChange,
  reloadPage,
  type Timer,
} from "../platform/page.ts";
import { type CareerCard, readCareerCard, type StoredCard, soundCard } from "./career_card.ts";
import { cutText } from "./cut_text.ts";
import { openDatabaseShelf } from "./database_shelf.ts";
import { holdsCareers, takeCareers, takeStore } from "./latest_page.ts";
import { hadDatabase, noteDatabase } from "./old_copies.ts";
import { settingsShelf } from "./settings_shelf.ts";
import { type Change, type Parcel, type Shelf, touchedKeys } from "./shelf.ts";

// Keeps the texts of the careers. What the device refused is told in the result; nothing rejects.

const databaseName = "marvane-save";
const storeName = "saves";
/** Milliseconds in which the changes of one action gather into one write. */
const flushDelay = 250;
/** Milliseconds after which the game goes on, whether the careers have been read or not. */
const longestStart = 4000;

/** What the player has to be told. */
export interface StorageNews {
  /** a save found no place, or the device does not answer */
  unsaved(reason: "refused" | "unknown"): void;
  /** the game was opened in another window: nothing is written here from now on */
  taken(): void;
  /** what could not be read at the start has come after all */
  found(): void;
}

interface Due {
  produce: () => string | readonly string[];
  describe: () => CareerCard;
}

let shelf: Shelf = settingsShelf;
/** The last state of each key that was read or written in this run. Of a career that is not open, only the card. */
const known = new Map<string, Partial<Parcel>>();
/** Called when the write is due, so that it carries the state of that moment. */
const pending = new Map<string, Due>();
/** Written when the last write is over: a slow device must not have several careers to write at once. */
const waiting = new Map<string, Parcel>();
const underWay = new Set<Promise<void>>();
let flushTimer: Timer | null = null;
let seals = 0;
/** Keys that may hold something we could not read: writing them could destroy a career. */
const unreadable = new Set<string>();
/** The device has not said whether careers have changed places. */
let uncertain = false;
let news: StorageNews = { unsaved: () => undefined, taken: () => undefined, found: () => undefined };

/** Loads texts, which can then be read synchronously, and the cards of careers. */
export async function initStorage(keys: readonly string[], tell: Partial<StorageNews> = {}): Promise<void> {
  news = { ...news, ...tell };
  takeCareers(() => {
    sealStorage();
    news.taken();
  });
  onLeaving(flushAtOnce);
  onPageHide(flushAtOnce);
  onVisibilityChange((visible) => visible || flushAtOnce());

  for (const key of keys) unreadable.add(key);
  let late = false;
  const loading = load(keys).then(() => {
    if (late && !isStorageUnreadable()) news.found();
  });
  await Promise.race([loading, new Promise<void>((resolve) => after(longestStart, resolve))]);
  late = true;
}

async function load(keys: readonly string[]): Promise<void> {
  const database = await openObjectStore(databaseName, storeName);
  if (database) {
    noteDatabase();
    const store = await takeStore(database);
    const opened = (await openDatabaseShelf(store)) ?? (await openDatabaseShelf(store));
    if (!opened) return;
    shelf = opened;
  } else if (hadDatabase()) return;
  for (const key of keys) {
    const first = await shelf.look(key);
    const found = first.ok ? first : await shelf.look(key);
    if (!found.ok) continue;
    if ("card" in found.value) known.set(key, found.value);
    else if (found.value.text) known.set(key, { pieces: [found.value.text] });
    unreadable.delete(key);
  }
}

/** Whether careers may lie on this device that cannot be read in this run. */
export const isStorageUnreadable = (): boolean => unreadable.size > 0 || uncertain;

// ---- Reading ----

/** A text that was loaded at the start, or has been read or written since. */
export function readStored(key: string): string | null {
  if (pending.has(key)) flushPendingWrites();
  return known.get(key)?.pieces?.join("") ?? null;
}

/** A career's, too. Null: there is none. Undefined: it could not be read. */
export async function readStoredAsync(key: string): Promise<string | null | undefined> {
  const text = readStored(key);
  if (text !== null) return text;
  if (unreadable.has(key) || uncertain) return undefined;
  const found = await shelf.read(key);
  if (!found.ok) return undefined;
  const career = known.get(key);
  if (career && found.value) career.pieces ??= found.value;
  return found.value?.join("") ?? null;
}

/** What is known of the career under this key, without its text. */
export function readStoredCard(key: string): StoredCard | null {
  const due = pending.get(key);
  if (due && seals === 0) return soundCard(due.describe());
  const career = known.get(key);
  if (career?.pieces) career.card ??= readCareerCard(career.pieces.join(""));
  return career?.card ? soundCard(career.card) : null;
}

// ---- Saving, again and again ----

/** The first write of a burst starts the clock; the later ones only take its place. */
export function writeStoredLater(key: string, produce: Due["produce"], describe: Due["describe"]): void {
  const career = known.get(key);
  if (career && !career.pieces) throw new Error("A career is there that has not been read");
  pending.set(key, { produce, describe });
  flushTimer ??= after(flushDelay, flushWhenFree);
}

function flushWhenFree(): void {
  flushTimer = null;
  if (underWay.size === 0) flushPendingWrites();
}

/** What is queued is written as it is now: when the write before it is over, or at once if the page may soon be gone. */
export function flushPendingWrites(): void {
  produceDue();
  if (underWay.size === 0 || !isPageVisible()) sendWaiting();
}

function flushAtOnce(): void {
  produceDue();
  sendWaiting();
}

function produceDue(): void {
  cancelTimer(flushTimer);
  flushTimer = null;
  if (seals > 0) {
    if (uncertain && pending.size > 0) news.unsaved("unknown");
    return;
  }
  const due = [...pending];
  pending.clear();
  for (const [key, { produce, describe }] of due) {
    try {
      const text = produce();
      const pieces = typeof text === "string" ? cutText(text) : text;
      const parcel = { pieces, card: cardOf(pieces, describe()) };
      known.set(key, parcel);
      waiting.set(key, parcel);
    } catch (error) {
      // The other keys are still written; the crash recorder hears of this one
      after(0, () => {
        throw error;
      });
    }
  }
}

const cardOf = (pieces: readonly string[], card: CareerCard): StoredCard => ({
  ...card,
  size: pieces.reduce((sum, { length }) => sum + length, 0),
});

function sendWaiting(): void {
  const parcels = [...waiting];
  waiting.clear();
  for (const [key, parcel] of parcels) {
    const write: Promise<void> = send(key, parcel).then((outcome) => {
      underWay.delete(write);
      if (outcome !== "done") {
        // Tried again with the next save or when the page is hidden, unless something newer has come
        if (known.get(key) === parcel) waiting.set(key, parcel);
        if (holdsCareers()) news.unsaved(outcome);
      }
      if (underWay.size > 0) return;
      if (pending.size > 0 && !flushTimer && seals === 0) flushPendingWrites();
      else if (outcome === "done") sendWaiting();
    });
    underWay.add(write);
  }
}

async function send(key: string, parcel: Parcel): Promise<Written> {
  if (unreadable.has(key)) return "unknown";
  if (!holdsCareers()) return "refused";
  keepStorage();
  return shelf.save(key, parcel);
}

export function dropPendingWrites(): void {
  cancelTimer(flushTimer);
  flushTimer = null;
  pending.clear();
}

/** Writes what is queued and waits for it. False: the device did not take everything. */
export async function settleWrites(): Promise<boolean> {
  flushPendingWrites();
  while (underWay.size > 0) await Promise.all(underWay);
  return waiting.size === 0;
}

export async function reloadWhenStored(): Promise<void> {
  await settleWrites();
  reloadPage();
}

/** Holds saves back, for good unless the returned function is called: the page is about to be reloaded. */
export function sealStorage(): () => void {
  seals++;
  return () => {
    seals--;
    if (pending.size > 0) flushTimer ??= after(flushDelay, flushWhenFree);
  };
}

// ---- Careers change places ----

/** All or nothing. When the device does not say whether it is done, nothing more is written until the game restarts. */
export async function changeStored(changes: readonly Change[]): Promise<boolean> {
  await settleWrites();
  const touched = touchedKeys(changes);
  const unsaved = touched.some((key) => waiting.has(key));
  if (unsaved || seals > 0 || isStorageUnreadable() || !holdsCareers()) return false;
  const unseal = sealStorage();
  keepStorage();
  const outcome = await shelf.change(changes);
  if (outcome === "unknown") {
    uncertain = true;
    return false;
  }
  if (outcome === "done") {
    for (const key of touched) {
      known.delete(key);
      pending.delete(key);
    }
    for (const change of changes) if ("parcel" in change) known.set(change.to, change.parcel);
  }
  unseal();
  return outcome === "done";
}

export const writeStoredNow = (key: string, text: string): Promise<boolean> =>
  changeStored([{ to: key, parcel: { pieces: [text] } }]);

/** The card of any career on the device; undefined: could not be read. */
export async function findCard(key: string): Promise<StoredCard | null | undefined> {
  const found = await shelf.look(key);
  if (!found.ok) return undefined;
  if ("card" in found.value) return found.value.card;
  return found.value.text === null ? null : readCareerCard(found.value.text);
}

/** Every key on the device that begins so; null when that cannot be told. */
export const storedKeys = (prefix: string): Promise<string[] | null> => shelf.keys(prefix);
