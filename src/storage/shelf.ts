import type { ReadResult, Written } from "../platform/object_db.ts";
import type { StoredCard } from "./career_card.ts";

/** A text on its way to the device; a career's has a card. */
export interface Parcel {
  pieces: readonly string[];
  card?: StoredCard;
}

/** What lies under a key: a text, or a career whose text has not been read. */
export type Found = { text: string | null } | { card: StoredCard };

/** Of the places of several texts. What is moved leaves its place empty, unless another change fills it. */
export type Change = { to: string; parcel: Parcel } | { to: string; from: string } | { remove: string };

/** Where texts lie: in the database, or among the settings of a device that has none. */
export interface Shelf {
  look(key: string): Promise<ReadResult<Found>>;
  /** null: there is none */
  read(key: string): Promise<ReadResult<readonly string[] | null>>;
  keys(prefix: string): Promise<string[] | null>;
  /** Begun before it returns. What has not changed since this key was read or saved is not written again. */
  save(key: string, parcel: Parcel): Promise<Written>;
  /** All or nothing. */
  change(changes: readonly Change[]): Promise<Written>;
}

/** What lies under each key that the changes touch, once they are made; undefined: nothing. */
export function rearranged<T>(
  changes: readonly Change[],
  before: ReadonlyMap<string, T>,
  pack: (parcel: Parcel) => T,
): Map<string, T | undefined> {
  const after = new Map<string, T | undefined>();
  for (const change of changes) {
    if ("remove" in change) after.set(change.remove, undefined);
    else if ("from" in change) after.set(change.from, undefined);
  }
  for (const change of changes) {
    if ("parcel" in change) after.set(change.to, pack(change.parcel));
    else if ("from" in change) after.set(change.to, before.get(change.from));
  }
  return after;
}

export const touchedKeys = (changes: readonly Change[]): string[] => [
  ...new Set(
    changes.flatMap((change) =>
      "remove" in change ? [change.remove] : "from" in change ? [change.from, change.to] : [change.to],
    ),
  ),
];
