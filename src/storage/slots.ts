import { clamp } from "../model/clamp.ts";
import { wallClock } from "../platform/page.ts";
import { type CareerCard, plainName, type StoredCard, worldOf } from "./career_card.ts";
import {
  changeStored,
  findCard,
  isStorageUnreadable,
  readStored,
  readStoredCard,
  sealStorage,
  storedKeys,
  writeStoredNow,
} from "./persistence.ts";
import type { Change, Parcel } from "./shelf.ts";

// Careers change places together with the list of their cards: either all of it is done or nothing.

export const careerKey = "marvane.career.v1";
export const slotsKey = "marvane.slots";

const slotPrefix = "marvane.slot.";

export const slotKey = (id: string): string => slotPrefix + id;

/** A saved career as the player sees it; its text lies under its own key. */
export interface SaveSlotCard extends CareerCard {
  id: string;
  /** when it was put away, in milliseconds since 1970 */
  at: number;
  /** letters of its text; 0: not known */
  size: number;
}

/** Careers that are no longer there, while their cards may still be in the list. */
const deleted = new Set<string>();

/** Newest first. */
export function listSaveSlots(): SaveSlotCard[] {
  try {
    const stored: unknown = JSON.parse(readStored(slotsKey) ?? "[]");
    const cards = Array.isArray(stored)
      ? stored.filter((card) => typeof card?.id === "string" && !deleted.has(card.id))
      : [];
    return cards.map(repairCard).sort((a, b) => b.at - a.at);
  } catch {
    return [];
  }
}

/** Puts the live career among the saved ones, and another one in its place if one is given. False: nothing has changed. */
export function addSaveSlot(next?: Parcel): Promise<boolean> {
  return inTurn(async () => {
    const { changes, cards } = putAway();
    const place: Change[] = next ? [{ to: careerKey, parcel: next }] : [];
    return changeStored([...changes, ...place, listOf([...cards, ...listSaveSlots()])]);
  });
}

/** Makes a saved career the live one; the career that was live gets a slot of its own. The page is to be reloaded then. */
export function restoreSaveSlot(id: string): Promise<boolean> {
  return inTurn(async () => {
    if (!(await findCard(slotKey(id)))) return false;
    const { changes, cards } = putAway();
    const others = listSaveSlots().filter((card) => card.id !== id);
    const restored = await changeStored([
      ...changes,
      { from: slotKey(id), to: careerKey },
      listOf([...cards, ...others]),
    ]);
    // What plays on here is no longer the live career
    if (restored) sealStorage();
    return restored;
  });
}

/** False when it is still there. */
export function deleteSaveSlot(id: string): Promise<boolean> {
  return inTurn(async () => {
    // Alone: a full device takes no list, but it lets go of a career
    if (!(await changeStored([{ remove: slotKey(id) }]))) return false;
    deleted.add(id);
    await writeStoredNow(slotsKey, JSON.stringify(listSaveSlots()));
    return true;
  });
}

/**
 * Saved careers that have no card, because the list was damaged, get one again; cards that have lost their career go.
 * True when there were any.
 */
export function recoverSlots(): Promise<boolean> {
  return inTurn(async () => {
    const keys = await storedKeys(slotPrefix);
    if (!keys || isStorageUnreadable()) return false;
    const stored = keys.map((key) => key.slice(slotPrefix.length));
    const cards = listSaveSlots();
    const listed = new Set(cards.map(({ id }) => id));
    const lost = cards.filter(({ id }) => !stored.includes(id));
    for (const { id } of lost) deleted.add(id);
    const found: SaveSlotCard[] = [];
    for (const id of stored.filter((id) => !listed.has(id))) {
      const card = await findCard(slotKey(id));
      if (card) found.push(slotCard(id, card, timeOfId(id)));
    }
    if (lost.length + found.length === 0) return false;
    await writeStoredNow(slotsKey, JSON.stringify([...listSaveSlots(), ...found]));
    return true;
  });
}

/** The live career's way into a slot, if there is one. */
function putAway(): { changes: Change[]; cards: SaveSlotCard[] } {
  const live = readStoredCard(careerKey);
  if (!live) return { changes: [], cards: [] };
  const id = newSlotId();
  return {
    changes: [{ from: careerKey, to: slotKey(id) }],
    cards: [slotCard(id, live, wallClock())],
  };
}

const listOf = (cards: readonly SaveSlotCard[]): Change => ({
  to: slotsKey,
  parcel: { pieces: [JSON.stringify(cards)] },
});

const slotCard = (
  id: string,
  { manager, club, clubName, season, round, world, size = 0 }: StoredCard,
  at: number,
): SaveSlotCard => ({ id, manager, club, clubName, season, round, at, size, ...worldOf(world) });

let lastTurn: Promise<unknown> = Promise.resolve();

/** One operation after the other: each finds the list as the one before left it. */
function inTurn<T>(operation: () => Promise<T>): Promise<T> {
  const turn = lastTurn.then(operation);
  lastTurn = turn.catch(() => undefined);
  return turn;
}
/** The time, eight digits to base 36 until 2059, and up to two random ones. */
function newSlotId(): string {
  const taken = new Set(listSaveSlots().map(({ id }) => id));
  for (;;) {
    const id = wallClock().toString(36) + Math.floor(36 ** 2 * Math.random()).toString(36);
    if (!taken.has(id)) return id;
  }
}

const timeOfId = (id: string): number => Number.parseInt(id.slice(0, 8), 36) || 0;

function repairCard(card: Record<keyof SaveSlotCard, unknown>): SaveSlotCard {
  const number = (value: unknown) => (typeof value === "number" ? value : 0);
  return {
    id: String(card.id),
    manager: plainName(card.manager),
    club: plainName(card.club),
    clubName: plainName(card.clubName),
    season: number(card.season),
    round: number(card.round),
    at: clamp(number(card.at), 0, wallClock()),
    size: number(card.size),
    ...worldOf(card.world),
  };
}
