import type { Change, ObjectStore } from "../platform/object_db.ts";
import { dropOldCopies, oldCopies } from "./old_copies.ts";

const movedKey = "marvane.moved";

/**
 * The database as if everything that older versions left among the settings were in it already: it moves there with the
 * first write that is done. Null when the database cannot be read.
 */
export async function moveOldCopiesIn(store: ObjectStore): Promise<ObjectStore | null> {
  // A browser may bring back what was removed from the settings, so the database notes that it has it
  const moved = await store.get(movedKey);
  if (!moved.ok) return null;
  if (moved.value !== undefined) {
    dropOldCopies();
    return store;
  }
  const left = await findNewest(store);
  if (!left) return null;
  const whole = joined(store, left);
  await whole.write([]);
  return whole;
}

/** The old copies that the database has not, or has in an older form. */
async function findNewest(store: ObjectStore): Promise<Map<string, string> | null> {
  const left = new Map<string, string>();
  for (const { key, text, newer } of oldCopies()) {
    const found = await store.get(key);
    if (!found.ok) return null;
    if (newer || typeof found.value !== "string") left.set(key, text);
  }
  return left;
}

function joined(store: ObjectStore, left: Map<string, string>): ObjectStore {
  let settled = false;
  let unanswered = false;
  return {
    get: async (key) => (left.has(key) ? { ok: true, value: left.get(key) } : store.get(key)),
    getGroup: (group) => store.getGroup(group),
    keys: async (prefix) => {
      const keys = await store.keys(prefix);
      return keys && [...new Set([...keys, ...[...left.keys()].filter((key) => key.startsWith(prefix))])];
    },
    async write(changes) {
      if (settled) return store.write(changes);
      // To move them again could undo what was written with them
      if (unanswered) return "unknown";
      const late = [...left].map(([key, text]): Change => ({ at: key, put: text }));
      const outcome = await store.write([...late, { at: movedKey, put: true }, ...changes]);
      if (outcome === "done") {
        settled = true;
        left.clear();
        dropOldCopies();
      }
      unanswered = outcome === "unknown";
      return outcome;
    },
  };
}
