import type { Change as DatabaseChange, ObjectStore, ReadResult, Written } from "../platform/object_db.ts";
import { wallClock } from "../platform/page.ts";
import type { StoredCard } from "./career_card.ts";
import { moveOldCopiesIn } from "./moving_in.ts";
import { type Change, type Found, type Parcel, rearranged, type Shelf, touchedKeys } from "./shelf.ts";

/** A career in the database. Its text lies beside it in records, numbered under its home; a career that moves keeps them. */
interface Bundle {
  home: string;
  /** joined in this order */
  records: readonly number[];
  card: StoredCard;
}

/** What is known of the records of a career that is open. */
interface Ledger {
  home: string;
  next: number;
  /** surely there, whatever became of the writes that are still under way */
  texts: readonly string[];
  records: readonly number[];
  /** may be there, and are of no use */
  doubtful: readonly number[];
}

/** The database, and what is known of the careers in it, by their key. */
interface Open {
  store: ObjectStore;
  ledgers: Map<string, Ledger>;
}

/** Null when the database cannot be read. */
export async function openDatabaseShelf(database: ObjectStore): Promise<Shelf | null> {
  const store = await moveOldCopiesIn(database);
  if (!store) return null;
  const open: Open = { store, ledgers: new Map() };
  return {
    look: (key) => look(store, key),
    read: (key) => read(open, key),
    keys: (prefix) => store.keys(prefix),
    save: (key, parcel) => save(open, key, parcel),
    change: (changes) => change(open, changes),
  };
}

// ---- Reading ----

async function look(store: ObjectStore, key: string): Promise<ReadResult<Found>> {
  const found = await store.get(key);
  if (!found.ok) return found;
  const { value } = found;
  return { ok: true, value: isBundle(value) ? { card: value.card } : { text: textOrNull(value) } };
}

async function read({ store, ledgers }: Open, key: string): Promise<ReadResult<readonly string[] | null>> {
  const found = await store.get(key);
  if (!found.ok) return found;
  if (!isBundle(found.value)) {
    const text = textOrNull(found.value);
    return { ok: true, value: text === null ? null : [text] };
  }
  const { home, records } = found.value;
  const numbers = [...new Set(records)].sort((a, b) => a - b);
  const stored = await store.getGroup(home);
  if (!stored.ok || stored.value.length !== numbers.length) return { ok: false };
  const textOf = new Map(numbers.map((number, i) => [number, decode(stored.value[i])]));
  const texts = records.map((number) => textOf.get(number)!);
  ledgers.set(key, { home, next: (numbers.at(-1) ?? 0) + 1, texts, records, doubtful: [] });
  return { ok: true, value: texts };
}

// ---- Writing ----

/** Removes nothing: of what a page writes while it is being closed, Safari does the removals alone. */
async function save({ store, ledgers }: Open, key: string, { pieces, card }: Parcel): Promise<Written> {
  if (!card) return store.write([{ at: key, put: pieces.join("") }]);
  const known = ledgers.get(key) ?? newLedger();
  const { home } = known;
  const { texts, records, fresh, next } = place(pieces, known);
  // Until this write is known to be done, only what it leaves as it was is surely there
  const kept = new Set(records.filter((record) => !fresh.has(record)));
  const stays = known.records.map((record) => kept.has(record));
  const unsure: Ledger = {
    home,
    next,
    texts: known.texts.filter((_, i) => stays[i]),
    records: known.records.filter((_, i) => stays[i]),
    doubtful: [...fresh.keys()],
  };
  ledgers.set(key, unsure);
  const outcome = await store.write([
    ...[...fresh].map(([record, text]) => putRecord(home, record, text)),
    { at: key, put: { home, records, card } satisfies Bundle },
  ]);
  if (outcome === "done" && ledgers.get(key) === unsure) {
    ledgers.set(key, { home, next, texts, records, doubtful: [] });
  }
  return outcome;
}

async function change({ store, ledgers }: Open, changes: readonly Change[]): Promise<Written> {
  const before = new Map<string, unknown>();
  for (const key of touchedKeys(changes)) {
    const found = await store.get(key);
    if (!found.ok) return "refused";
    before.set(key, found.value);
  }
  const writes: DatabaseChange[] = [];
  const after = rearranged(changes, before, (parcel) => {
    const { value, records } = pack(parcel);
    writes.push(...records);
    return value;
  });
  const kept = new Set([...after.values()].map(homeOf));
  for (const home of new Set([...before.values()].map(homeOf))) {
    if (home && !kept.has(home)) writes.push({ removeGroup: home });
  }
  for (const [key, value] of after) {
    writes.push(value === undefined ? { remove: key } : { at: key, put: value });
  }
  const outcome = await store.write(writes);
  if (outcome === "done") for (const key of after.keys()) ledgers.delete(key);
  return outcome;
}

const isBundle = (value: unknown): value is Bundle =>
  typeof value === "object" && value !== null && "home" in value && "records" in value;

const homeOf = (value: unknown): string | undefined => (isBundle(value) ? value.home : undefined);

const textOrNull = (value: unknown): string | null => (typeof value === "string" ? value : null);

const newLedger = (): Ledger => ({
  home: wallClock().toString(36) + Math.random().toString(36).slice(1),
  next: 0,
  texts: [],
  records: [],
  doubtful: [],
});

function pack({ pieces, card }: Parcel): { value: unknown; records: DatabaseChange[] } {
  if (!card) return { value: pieces.join(""), records: [] };
  const { home } = newLedger();
  return {
    value: { home, records: pieces.map((_, i) => i), card } satisfies Bundle,
    records: pieces.map((text, i) => putRecord(home, i, text)),
  };
}

/** Finds each piece its record. Most stand where they stood before; the others take the place of what is obsolete. */
function place(pieces: readonly string[], { texts, records, doubtful, next }: Ledger) {
  const recordOf = new Map(texts.map((text, i) => [text, records[i]!]));
  const placed = pieces.map((text, i) => (text === texts[i] ? records[i] : recordOf.get(text)));
  const used = new Set(placed);
  const free = [...new Set([...records, ...doubtful])].filter((record) => !used.has(record));
  const fresh = new Map<number, string>();
  const all = placed.map((record, i) => {
    if (record !== undefined) return record;
    const place = free.shift() ?? next++;
    fresh.set(place, pieces[i]!);
    return place;
  });
  // What nobody needs now stays as an empty piece
  const empty = new Set(records.filter((_, i) => texts[i] === ""));
  for (const record of free) if (!empty.has(record)) fresh.set(record, "");
  return { texts: [...pieces, ...free.map(() => "")], records: [...all, ...free], fresh, next };
}

// As bytes: a single letter such as "ş" would make the browser keep its whole text with two bytes a letter.
const encoder = new TextEncoder();
const decoder = new TextDecoder("utf-8", { ignoreBOM: true });

const putRecord = (home: string, record: number, text: string): DatabaseChange => ({
  at: [home, record],
  put: encoder.encode(text),
});

const decode = (bytes: unknown): string => (bytes instanceof Uint8Array ? decoder.decode(bytes) : "");
