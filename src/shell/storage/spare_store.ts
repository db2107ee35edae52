import { readKey, removeKey, writeKey } from "../../platform/key_value.ts";

/**
 * Second best place for saved texts: among the settings, where there is little room. Everything the database refused
 * goes here. A key listed as newer counts before the database; any other text found here is older than the database.
 */
const recordKey = "marvane.fallback";

interface SpareRecord {
  /** keys whose text here is newer than in the database */
  newer: readonly string[];
  /** this device has kept its careers in a database before */
  database: boolean;
}

export function readSpare(key: string): string | null {
  return readRecord().newer.includes(key) ? readKey(key) : null;
}

/** False when the device did not take it; the text of before is then still the one that counts. */
export function writeSpare(key: string, text: string): boolean {
  if (!writeKey(key, text)) return false;
  const record = readRecord();
  return record.newer.includes(key) || writeRecord({ ...record, newer: [...record.newer, key] });
}

export function dropSpare(key: string): void {
  removeKey(key);
  const record = readRecord();
  if (record.newer.includes(key)) {
    writeRecord({ ...record, newer: record.newer.filter((other) => other !== key) });
  }
}

export const spareKeys = (): readonly string[] => readRecord().newer;

export const hadDatabase = (): boolean => readRecord().database;

export function noteDatabase(): void {
  const record = readRecord();
  if (!record.database) writeRecord({ ...record, database: true });
}

function readRecord(): SpareRecord {
  try {
    const record = JSON.parse(readKey(recordKey) ?? "null") as Partial<SpareRecord> | null;
    const newer = Array.isArray(record?.newer) ? record.newer : [];
    return { newer, database: record?.database === true };
  } catch {
    return { newer: [], database: false };
  }
}

const writeRecord = (record: SpareRecord): boolean => writeKey(recordKey, JSON.stringify(record));
