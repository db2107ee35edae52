import type { Change as DatabaseChange, ObjectStore, ReadResult, Written } from "../platform/object_db.ts";
import { wallClock } from "../platform/page.ts";
import type { StoredCard } from "./career_card.ts";
import { dropOldCopies, oldCopies } from "./old_copies.ts";
import { type Change, type Parcel, rearranged, type Shelf, touchedKeys } from "./shelf.ts";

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

/** Null when the database cannot be read. */
export async function openDatabaseShelf(store: ObjectStore): Promise<Shelf | null> {
  const ledgers = new Map<string, Ledger>();

  // What older versions left among the settings moves here once. A browser may bring back what was removed there, so
  // the database notes that it has it.
  const moved = await store.get(movedKey);
  if (!moved.ok) return null;
  let settled = moved.value !== undefined;
  let unanswered = false;
  const left = new Map<string, string>();
  for (const { key, text, newer } of settled ? [] : oldCopies()) {
    const found = await store.get(key);
    if (!found.ok) return null;
    if (newer || typeof found.value !== "string") left.set(key, text);
  }

  const write = async (changes: readonly DatabaseChange[]): Promise<Written> => {
    if (settled) return store.write(changes);
    // To move them again could undo what was written with them
    if (unanswered) return "unknown";
    const late = [...left].map(([key, text]) => ({ at: key, put: text }));
    const outcome = await store.write([...late, { at: movedKey, put: true }, ...changes]);
    if (outcome === "done") {
      settled = true;
      left.clear();
      dropOldCopies();
    }
    unanswered = outcome === "unknown";
    return outcome;
  };

  const find = async (key: string): Promise<ReadResult> =>
    left.has(key) ? { ok: true, value: left.get(key) } : store.get(key);

  if (settled) dropOldCopies();
  else await write([]);

  return {
    async look(key) {
      const found = await find(key);
      if (!found.ok) return found;
      const { value } = found;
      return { ok: true, value: isBundle(value) ? { card: value.card } : { text: textOrNull(value) } };
    },

    async read(key) {
      const found = await find(key);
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
    },

    keys: async (prefix) => {
      const keys = await store.keys(prefix);
      return keys && [...new Set([...keys, ...[...left.keys()].filter((key) => key.startsWith(prefix))])];
    },

    async save(key, { pieces, card }) {
      if (!card) return write([{ at: key, put: pieces.join("") }]);
      const known = ledgers.get(key) ?? newLedger();
      const { records, fresh, next } = place(pieces, known);
      const used = new Set(records);
      const obsolete = [...known.records, ...known.doubtful].filter((record) => !used.has(record));
      // Until this write is known to be done, only what it leaves as it was is surely there
      const stays = known.records.map((record) => used.has(record));
      const unsure: Ledger = {
        home: known.home,
        next,
        texts: known.texts.filter((_, i) => stays[i]),
        records: known.records.filter((_, i) => stays[i]),
        doubtful: [...obsolete, ...fresh.keys()],
      };
      ledgers.set(key, unsure);
      const bundle: Bundle = { home: known.home, records, card };
      const outcome = await write([
        ...[...fresh].map(([record, text]) => putRecord(known.home, record, text)),
        ...obsolete.map((record) => ({ remove: [known.home, record] as [string, number] })),
        { at: key, put: bundle },
      ]);
      if (outcome === "done" && ledgers.get(key) === unsure) {
        ledgers.set(key, { home: known.home, next, texts: pieces, records, doubtful: [] });
      }
      return outcome;
    },

    async change(changes: readonly Change[]) {
      const before = new Map<string, unknown>();
      for (const key of touchedKeys(changes)) {
        const found = await find(key);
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
      const outcome = await write(writes);
      if (outcome === "done") for (const key of after.keys()) ledgers.delete(key);
      return outcome;
    },
  };
}

const movedKey = "marvane.moved";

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

/** Finds each piece its record. Most stand where they stood before. */
function place(pieces: readonly string[], { texts, records, next }: Ledger) {
  const elsewhere = new Map<string, number>();
  texts.forEach((text, i) => {
    if (text !== pieces[i]) elsewhere.set(text, records[i]!);
  });
  const fresh = new Map<number, string>();
  const placed = pieces.map((text, i) => {
    const record = text === texts[i] ? records[i] : elsewhere.get(text);
    if (record !== undefined) return record;
    fresh.set(next, text);
    return next++;
  });
  return { records: placed, fresh, next };
}

// As bytes: a single letter such as "ş" would make the browser keep its whole text with two bytes a letter.
const encoder = new TextEncoder();
const decoder = new TextDecoder("utf-8", { ignoreBOM: true });

const putRecord = (home: string, record: number, text: string): DatabaseChange => ({
  at: [home, record],
  put: encoder.encode(text),
});

const decode = (bytes: unknown): string => (bytes instanceof Uint8Array ? decoder.decode(bytes) : "");
