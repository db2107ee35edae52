// A browser may refuse the store altogether (private mode, blocked cookies, a full disk): even naming it can throw.

export function readKey(key: string): string | null {
  // A single refusal must not pass for an empty place
  for (const _ of [1, 2]) {
    try {
      return globalThis.localStorage.getItem(key);
    } catch {}
  }
  return null;
}

/** False when the store did not take the text. */
export function writeKey(key: string, text: string): boolean {
  try {
    globalThis.localStorage.setItem(key, text);
    return true;
  } catch {
    return false;
  }
}

export function removeKey(key: string): boolean {
  try {
    globalThis.localStorage.removeItem(key);
    return true;
  } catch {
    return false;
  }
}
