import { keyNames, readKey, removeKey, writeKey } from "../platform/key_value.ts";

/**
 * Careers that lie among the settings although there is a database: from before it was there, or (under this prefix,
 * and newer than what it has) because it had refused them.
 */
const newerPrefix = "marvane.newer.";
const careerTexts = /^marvane\.(career\.v1|slots|slot\..+)$/;

interface OldCopy {
  key: string;
  text: string;
  newer: boolean;
}

/** The newer one, where there are two. */
export function oldCopies(): OldCopy[] {
  const copies = new Map<string, OldCopy>();
  for (const name of keyNames().sort()) {
    const newer = name.startsWith(newerPrefix);
    const key = newer ? name.slice(newerPrefix.length) : name;
    const text = careerTexts.test(key) ? readKey(name) : null;
    if (text !== null && (newer || !copies.has(key))) copies.set(key, { key, text, newer });
  }
  return [...copies.values()];
}

export function dropOldCopies(): void {
  for (const name of keyNames()) {
    if (name.startsWith(newerPrefix) || careerTexts.test(name)) removeKey(name);
  }
}

const databaseKey = "marvane.database";

/** Whether this device has kept careers in a database before. */
export const hadDatabase = (): boolean =>
  readKey(databaseKey) !== null || keyNames().some((name) => name.startsWith(newerPrefix));

export const noteDatabase = (): boolean => writeKey(databaseKey, "1");
