import { readKey, removeKey, writeKey } from "../platform/key_value.ts";

interface KeptSetting {
  text: string | null;
  /** false when the device refused the last change, so that what it holds is out of date */
  stored: boolean;
}

const kept = new Map<string, KeptSetting>();

export function readSetting(key: string): string | null {
  const copy = kept.get(key);
  if (copy && !copy.stored) return copy.text;
  return readKey(key) ?? copy?.text ?? null;
}

/** False when the device did not take the value; it then holds for the life of the page only. */
export function writeSetting(key: string, text: string): boolean {
  const stored = writeKey(key, text);
  kept.set(key, { text, stored });
  return stored;
}

export function removeSetting(key: string): void {
  kept.set(key, { text: null, stored: removeKey(key) });
}
