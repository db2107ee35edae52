// A browser may refuse the store altogether (private mode, blocked cookies, a full disk): even naming it can throw.

/** Nothing at all is kept then, the databases' careers neither. */
export function isStoreForbidden(): boolean {
  try {
    return globalThis.localStorage === null;
  } catch {
    return true;
  }
}

export const readKey = (key: string): string | null => attempt((store) => store.getItem(key)) ?? null;

/** False when the store did not take the text. */
export function writeKey(key: string, text: string): boolean {
  try {
    globalThis.localStorage.setItem(key, text);
    return true;
  } catch {
    return false;
  }
}

export const removeKey = (key: string): boolean =>
  attempt((store) => {
    store.removeItem(key);
    return true;
  }) ?? false;

export const keyNames = (): string[] => attempt(Object.keys) ?? [];

/** Called when another page of the game has written, and when this one comes back from a rest in which it heard nothing. */
export function onForeignWrite(callback: () => void): void {
  for (const event of ["storage", "pageshow"]) globalThis.addEventListener?.(event, callback);
}

/** Twice: a single refusal must not pass for an empty place, nor keep what is out of date. */
function attempt<T>(use: (store: Storage) => T): T | undefined {
  for (const _ of [1, 2]) {
    try {
      return use(globalThis.localStorage);
    } catch {}
  }
  return undefined;
}
