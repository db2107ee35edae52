import { onForeignWrite, readKey, writeKey } from "../platform/key_value.ts";
import type { Change, Key, ObjectStore } from "../platform/object_db.ts";

/**
 * Two windows of the game would write their careers over each other's, each from what it remembers. So the careers
 * belong to the one that was opened last.
 */
const holderKey = "marvane.page";

let ownMark = "";
let isLost = false;
let tellLoss = (): void => undefined;

/** `lost` is called once, as soon as another window has taken the careers. */
export function takeCareers(lost: () => void): void {
  tellLoss = lost;
  const mark = Math.random().toString(36);
  ownMark = writeKey(holderKey, mark) ? mark : (readKey(holderKey) ?? mark);
  onForeignWrite(() => {
    if (!holdsCareers()) loseCareers();
  });
}

/** Also where the device keeps no settings: then there is nothing to tell the windows apart. */
export const holdsCareers = (): boolean => !isLost && (readKey(holderKey) ?? ownMark) === ownMark;

function loseCareers(): void {
  if (isLost) return;
  isLost = true;
  tellLoss();
}

// A window that is busy may read its own mark long after another one has read the careers. So the database counts the
// windows, too, and what an earlier one writes there comes to nothing. That takes no answer, which a page that is being
// closed would not live to see.

const lastTurnKey = "marvane.turn";
const turnsGroup = "marvane.turns";
/** A window that has slept through more is no longer there. */
const turnsKept = 100;

/** The database for this window, as long as no other one is opened. */
export async function takeStore(store: ObjectStore): Promise<ObjectStore> {
  const turn = await takeTurn(store);
  if (turn === null) return store;
  const next: Key = [turnsGroup, turn + 1];
  const guard: readonly Change[] = [{ claim: next }, { remove: next }];
  return {
    ...store,
    async write(changes) {
      // a full device lets nothing through but what makes room
      const isRemoval = changes.every((change) => !("put" in change));
      const outcome = await store.write(isRemoval ? changes : [...guard, ...changes]);
      if (outcome === "refused" && ((await lastTurn(store)) ?? 0) > turn) loseCareers();
      return outcome;
    },
  };
}

async function takeTurn(store: ObjectStore): Promise<number | null> {
  const last = await lastTurn(store);
  if (last === null) return null;
  const turn = last + 1;
  const outcome = await store.write([
    { claim: [turnsGroup, turn] },
    { at: lastTurnKey, put: turn },
    { remove: [turnsGroup, turn - turnsKept] },
  ]);
  const isTaken = outcome === "refused" && (await lastTurn(store)) === turn;
  return isTaken ? takeTurn(store) : turn;
}

/** Null: could not be read. */
async function lastTurn(store: ObjectStore): Promise<number | null> {
  const found = await store.get(lastTurnKey);
  if (!found.ok) return null;
  return typeof found.value === "number" ? found.value : 0;
}
