import { type ObjectStore, openObjectStore, type ReadResult } from "../../platform/object_db.ts";

// Worlds and crests of packs, too large for the settings.

const unstored = new Map<string, unknown>();
let opening: Promise<ObjectStore | null> | undefined;

function open(): Promise<ObjectStore | null> {
  opening ??= openObjectStore("marvane-packs", "files");
  return opening;
}

/** All or nothing; false when the device did not take them. */
export async function putPackFiles(files: Readonly<Record<string, unknown>>): Promise<boolean> {
  const store = await open();
  const written = await store?.write(Object.entries(files).map(([at, put]) => ({ at, put })));
  if (written !== "done") return false;
  for (const key of Object.keys(files)) unstored.delete(key);
  return true;
}

/** Until the page is closed. */
export function holdPackFiles(files: Readonly<Record<string, unknown>>): void {
  for (const [key, file] of Object.entries(files)) unstored.set(key, file);
}

/** Value undefined: there is none. */
export async function getPackFile(key: string): Promise<ReadResult> {
  if (unstored.has(key)) return { ok: true, value: unstored.get(key) };
  const store = await open();
  return store ? store.get(key) : { ok: true, value: undefined };
}

/** Null: nobody knows. */
export async function packFileKeys(prefix = ""): Promise<string[] | null> {
  const store = await open();
  return store ? store.keys(prefix) : [];
}

export async function dropPackFiles(keys: readonly string[]): Promise<void> {
  for (const key of keys) unstored.delete(key);
  const store = await open();
  if (keys.length > 0) await store?.write(keys.map((remove) => ({ remove })));
}
