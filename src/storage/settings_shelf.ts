import { keyNames, readKey, removeKey, writeKey } from "../platform/key_value.ts";
import { type Parcel, rearranged, type Shelf, touchedKeys } from "./shelf.ts";

const textOf = ({ pieces }: Parcel): string => pieces.join("");

const store = (key: string, text: string | undefined): boolean =>
  text === undefined ? removeKey(key) : writeKey(key, text);

/** For a device without a database. There is little room, and careers lie here without their cards. */
export const settingsShelf: Shelf = {
  look: async (key) => ({ ok: true, value: { text: readKey(key) } }),
  read: async (key) => {
    const text = readKey(key);
    return { ok: true, value: text === null ? null : [text] };
  },
  keys: async (prefix) => keyNames().filter((key) => key.startsWith(prefix)),
  save: async (key, parcel) => (writeKey(key, textOf(parcel)) ? "done" : "refused"),
  change: async (changes) => {
    const before = new Map<string, string>();
    for (const key of touchedKeys(changes)) {
      const text = readKey(key);
      if (text !== null) before.set(key, text);
    }
    // Into empty places first, and the removals last: a career cut off in between lies here twice, never not at all
    const rank = ([key, text]: [string, string | undefined]) =>
      text === undefined ? 2 : before.has(key) ? 1 : 0;
    const steps = [...rearranged(changes, before, textOf)].sort((a, b) => rank(a) - rank(b));
    for (const [i, [key, text]] of steps.entries()) {
      if (store(key, text)) continue;
      // What cannot be put back must keep the copy that was made of it
      steps
        .slice(0, i)
        .reverse()
        .every(([undone]) => store(undone, before.get(undone)));
      return "refused";
    }
    return "done";
  },
};
