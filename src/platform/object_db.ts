/** Databases of named stores. Nothing here throws or rejects: what failed is told in the result. */

export type ReadResult<T = unknown> = { ok: true; value: T } | { ok: false };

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
export async function openObjectStore(database: string, store: string): Promise<ObjectStore | null> {
  const connection = await connect(database, store);
  return connection && storeOf(connection, database, store);
}

/** Milliseconds. Some web views never answer the first time they are asked, and the game must not wait for ever. */
const longestWait = 4000;

function connect(database: string, store: string): Promise<IDBDatabase | null> {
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
    request.onsuccess = () => resolve(request.result);
    setTimeout(resolve, longestWait, null);
  });
}

function storeOf(first: IDBDatabase, database: string, store: string): ObjectStore {
  let connection = first;
  let reconnecting: Promise<void> | null = null;

  const reconnect = () => {
    reconnecting ??= connect(database, store).then((fresh) => {
      connection = fresh ?? connection;
      reconnecting = null;
    });
    return reconnecting;
  };

  const begin = (mode: IDBTransactionMode) => {
    try {
      // "strict": complete means on the disk, so that a dead battery takes nothing back
      return connection.transaction(store, mode, { durability: "strict" });
    } catch {
      return null;
    }
  };

  /** Begins at once where it can: what is written while the page closes must not wait. */
  const inTransaction = async <T>(
    mode: IDBTransactionMode,
    use: (target: IDBObjectStore, transaction: IDBTransaction) => Promise<ReadResult<T>>,
  ): Promise<ReadResult<T>> => {
    let transaction = begin(mode);
    if (!transaction) {
      // Phones cut the connection of an app that rests in the background
      await reconnect();
      transaction = begin(mode);
    }
    try {
      return transaction ? await use(transaction.objectStore(store), transaction) : { ok: false };
    } catch {
      return { ok: false };
    }
  };

  const reading = <T>(ask: (target: IDBObjectStore) => IDBRequest<T>) =>
    inTransaction<T>("readonly", (target) => {
      const request = ask(target);
      return new Promise((resolve) => {
        request.onsuccess = () => resolve({ ok: true, value: request.result });
        request.onerror = () => resolve({ ok: false });
      });
    });

  const writing = async (change: (target: IDBObjectStore) => void) => {
    const result = await inTransaction<true>("readwrite", (target, transaction) => {
      change(target);
      // At once: a page that is being closed would not live to see the change done, and it would be rolled back
      transaction.commit?.();
      return new Promise((resolve) => {
        // Only a completed transaction is stored; a request that succeeded may still be rolled back
        transaction.oncomplete = () => resolve({ ok: true, value: true });
        transaction.onerror = transaction.onabort = () => resolve({ ok: false });
      });
    });
    return result.ok;
  };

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
