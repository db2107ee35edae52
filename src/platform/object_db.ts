/** Databases of named stores. Nothing here throws or rejects: what failed is told in the result. */

export type ReadResult = { ok: true; value: unknown } | { ok: false };

export interface ObjectStore {
  /** value undefined: there is none */
  get(key: string): Promise<ReadResult>;
  /** true once the value is safely stored */
  put(key: string, value: unknown): Promise<boolean>;
  delete(key: string): Promise<boolean>;
  /** null: could not be read */
  keys(): Promise<string[] | null>;
}

/** Opens (and at first use makes) a database with one store; null when the device refuses. */
export function openObjectStore(database: string, store: string): Promise<ObjectStore | null> {
  return new Promise((resolve) => {
    let request: IDBOpenDBRequest;
    try {
      request = indexedDB.open(database, 1);
    } catch {
      resolve(null);
      return;
    }
    request.onupgradeneeded = () => {
      if (!request.result.objectStoreNames.contains(store)) request.result.createObjectStore(store);
    };
    request.onerror = request.onblocked = () => resolve(null);
    request.onsuccess = () => resolve(storeOf(request.result, store));
  });
}

function storeOf(database: IDBDatabase, store: string): ObjectStore {
  const reading = <T>(ask: (target: IDBObjectStore) => IDBRequest<T>) =>
    new Promise<{ ok: true; value: T } | { ok: false }>((resolve) => {
      try {
        const request = ask(database.transaction(store, "readonly").objectStore(store));
        request.onsuccess = () => resolve({ ok: true, value: request.result });
        request.onerror = () => resolve({ ok: false });
      } catch {
        resolve({ ok: false });
      }
    });

  const writing = (change: (target: IDBObjectStore) => void) =>
    new Promise<boolean>((resolve) => {
      try {
        const transaction = database.transaction(store, "readwrite");
        // Only a completed transaction is on the disk; a request that succeeded may still be rolled back
        transaction.oncomplete = () => resolve(true);
        transaction.onerror = transaction.onabort = () => resolve(false);
        change(transaction.objectStore(store));
      } catch {
        resolve(false);
      }
    });

  return {
    get: (key) => reading((target) => target.get(key)),
    put: (key, value) => writing((target) => target.put(value, key)),
    delete: (key) => writing((target) => target.delete(key)),
    keys: async () => {
      const result = await reading((target) => target.getAllKeys());
      return result.ok ? result.value.map(String) : null;
    },
  };
}

let persistenceAsked = false;

/** Asks the browser not to clear our databases when space runs out. Called when there is something to lose. */
export function keepStorage(): void {
  if (persistenceAsked) return;
  persistenceAsked = true;
  try {
    navigator.storage?.persist?.().catch(() => undefined);
  } catch {
    // An old web view without the interface: nothing to ask
  }
}
