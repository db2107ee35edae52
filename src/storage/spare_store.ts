import { keyNames, readKey, removeKey, writeKey } from "../platform/key_value.ts";

/**
 * Second best place for saved texts: among the settings, where there is little room. What the database refused lies
 * there under this prefix, and is newer than what the database has. A text under its plain name is older, or the only
 * one.
 */
const newerPrefix = "marvane.newer.";
const databaseKey = "marvane.database";

export const readSpare = (key: string): string | null => readKey(newerPrefix + key);

/** False when the device did not take it; the text of before is then still the one that counts. */
export const writeSpare = (key: string, text: string): boolean => writeKey(newerPrefix + key, text);

/** The database has something newer. */
export function dropSpare(key: string): void {
  removeKey(newerPrefix + key);
  removeKey(key);
}

/** What lies among the settings, in either way. */
export const spareKeys = (): string[] =>
  keyNames().map((name) => (name.startsWith(newerPrefix) ? name.slice(newerPrefix.length) : name));

/** Whether this device has kept careers in a database before. */
export const hadDatabase = (): boolean =>
  readKey(databaseKey) !== null || keyNames().some((name) => name.startsWith(newerPrefix));

export const noteDatabase = (): boolean => writeKey(databaseKey, "1");
