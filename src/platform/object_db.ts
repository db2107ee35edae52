import { deviceFacts } from "./device.ts";
import { isPageLeaving } from "./page.ts";

/** Databases of one store each. Nothing here throws or rejects: what failed is told in the result. */

export type ReadResult<T = unknown> = { ok: true; value: T } | { ok: false };

/** unknown: the device has not answered, and may still do what it was asked. */
export type Written = "done" | "refused" | "unknown";

/** Of a value that stands alone, or of one of many that belong together. */
export type Key = string | [group: string, number: number];

/** claim: nothing is done if that place is taken. */
export type Change = { at: Key; put: unknown } | { claim: Key } | { remove: Key } | { removeGroup: string };

export interface ObjectStore {
  /** value undefined: there is none */
  get(key: string): Promise<ReadResult>;
  /** in the order of their numbers */
  getGroup(group: string): Promise<ReadResult<unknown[]>>;
  /** of the values that stand alone; null: could not be read */
  keys(prefix: string): Promise<string[] | null>;
  /** All or nothing; begun before it returns, for a page that is about to be closed. */
  write(changes: readonly Change[]): Promise<Written>;
}

/** Opens (and at first use makes) a database with one store; null when the device refuses. */
export async function openObjectStore(database: string, store: string): Promise<ObjectStore | null> {
  const connection = (await connect(database, store)) ?? (await connect(database, store));
  return connection && storeOf(connection, database, store);
}

/** Seconds. Some web views never answer the first time they are asked, and the game must not wait for ever. */
const longestOpening = 4;
const longestAnswer = 20;

/** What the device answers, or else what it means that it has not. A phone's sleep does not count. */
function within<T>(seconds: number, otherwise: T, ask: (answer: (value: T) => void) => void): Promise<T> {
  return new Promise((resolve) => {
    let timer: ReturnType<typeof setTimeout>;
    const wait = (left: number) => {
      if (left > 0) timer = setTimeout(wait, 1000, left - 1);
      else resolve(otherwise);
    };
    wait(seconds);
    ask((value) => {
      clearTimeout(timer);
      resolve(value);
    });
  });
}

function connect(database: string, store: string): Promise<IDBDatabase | null> {
  return within<IDBDatabase | null>(longestOpening, null, (answer) => {
    let request: IDBOpenDBRequest;
    try {
      request = indexedDB.open(database, 1);
    } catch {
      answer(null);
      return;
    }
    request.onupgradeneeded = () => {
      if (!request.result.objectStoreNames.contains(store)) request.result.createObjectStore(store);
    };
    request.onerror = request.onblocked = () => answer(null);
    request.onsuccess = () => answer(request.result);
  });
}

const groupRange = (group: string): IDBKeyRange => IDBKeyRange.bound([group], [group, []]);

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
    refusal: T,
    use: (target: IDBObjectStore, transaction: IDBTransaction) => Promise<T>,
  ): Promise<T> => {
    let transaction = begin(mode);
    if (!transaction) {
      // Phones cut the connection of an app that rests in the background
      await reconnect();
      transaction = begin(mode);
    }
    try {
      return transaction ? await use(transaction.objectStore(store), transaction) : refusal;
    } catch {
      stop(transaction);
      return refusal;
    }
  };

  const reading = <T>(ask: (target: IDBObjectStore) => IDBRequest<T>): Promise<ReadResult<T>> =>
    inTransaction<ReadResult<T>>("readonly", { ok: false }, (target) =>
      within<ReadResult<T>>(longestAnswer, { ok: false }, (answer) => {
        const request = ask(target);
        request.onsuccess = () => answer({ ok: true, value: request.result });
        request.onerror = () => answer({ ok: false });
      }),
    );

  return {
    get: (key) => reading((target) => target.get(key)),
    getGroup: (group) => reading((target) => target.getAll(groupRange(group))),
    keys: async (prefix) => {
      const range = () => IDBKeyRange.bound(prefix, `${prefix}\uffff`);
      const result = await reading((target) => target.getAllKeys(range()));
      return result.ok ? result.value.map(String) : null;
    },
    write: (changes) =>
      inTransaction<Written>("readwrite", "refused", (target, transaction) =>
        within<Written>(longestAnswer, "unknown", (answer) => {
          // Only a completed transaction is stored; a request that succeeded may still be rolled back
          transaction.oncomplete = () => answer("done");
          transaction.onerror = transaction.onabort = () => answer("refused");
          let claim: IDBRequest | undefined;
          for (const change of changes) {
            if ("put" in change) target.put(change.put, change.at);
            else if ("claim" in change) claim = target.add(true, change.claim);
            else target.delete("remove" in change ? change.remove : groupRange(change.removeGroup));
          }
          const commit = () => transaction.commit?.();
          // At once: a page that is being closed would not live to see the change done, and it would be rolled back
          if (claim && forgetsClaims && !isPageLeaving()) claim.onsuccess = commit;
          else commit();
        }),
      ),
  };
}

/** Firefox does all the rest of what was committed before it had found the place taken. */
const forgetsClaims = /Firefox\//.test(deviceFacts()?.agent ?? "");

/** Half of what was asked must not be done. */
function stop(transaction: IDBTransaction | null): void {
  try {
    transaction?.abort();
  } catch {
    // already over
  }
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
