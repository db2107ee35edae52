import { clamp } from "../model/clamp.ts";
import { wallClock } from "../platform/page.ts";
import { type CareerCard, plainName, readCareerCard } from "./career_card.ts";
import {
  flushPendingWrites,
  isStorageSealed,
  readStored,
  readStoredAsync,
  removeStored,
  sealStorage,
  storedKeys,
  writeStoredDirect,
  writeStoredNow,
} from "./persistence.ts";

// A career is never without a card: what is new is written before what is old goes. A crash leaves a career twice at worst.

export const slotsKey = "marvane.slots";

const slotPrefix = "marvane.slot.";

export const slotKey = (id: string): string => slotPrefix + id;

/** A saved career as the player sees it; its text lies under its own key. */
export interface SaveSlotCard extends CareerCard {
  id: string;
  /** when it was put away, in milliseconds since 1970 */
  at: number;
}

/** A career with its text. */
export interface CareerCopy {
  data: string;
  card: CareerCard;
}

/** Newest first. */
export function listSaveSlots(): SaveSlotCard[] {
  try {
    const stored: unknown = JSON.parse(readStored(slotsKey) ?? "[]");
    const cards = Array.isArray(stored) ? stored.filter((card) => typeof card?.id === "string") : [];
    return cards.map(repairCard).sort((a, b) => b.at - a.at);
  } catch {
    return [];
  }
}

/** False when the career found no place. */
export function addSaveSlot(text: string, card: CareerCard): Promise<boolean> {
  return inTurn(async () => (await putAway({ data: text, card })) !== null);
}

/** Makes a saved career the text of the target key; the career that was there gets a slot of its own. */
export function restoreSaveSlot(
  id: string,
  targetKey: string,
  current?: CareerCopy | null,
): Promise<boolean> {
  return inTurn(async () => {
    // Another career has just taken the place, or is about to: `current` is no longer what lies there
    if (isStorageSealed()) return false;
    flushPendingWrites();
    const text = await readStoredAsync(slotKey(id));
    if (!text) return false;
    const unseal = sealStorage();
    const kept = current ? await putAway(current) : null;
    if ((current && !kept) || !(await writeStoredNow(targetKey, text))) {
      if (kept) await discardSlot(kept);
      unseal();
      return false;
    }
    await discardSlot(id);
    return true;
  });
}

/** False when it is still there. */
export function deleteSaveSlot(id: string): Promise<boolean> {
  return inTurn(() => discardSlot(id));
}

function writeSlotList(cards: readonly SaveSlotCard[]): Promise<boolean> {
  return writeStoredNow(slotsKey, JSON.stringify(cards));
}

/** At start: careers that lost their card, in a crash or with a damaged list, get one again. */
export function recoverSlots(): Promise<void> {
  return inTurn(async () => {
    const cards = listSaveSlots();
    const known = new Set(cards.map(({ id }) => id));
    const stored = ((await storedKeys(slotPrefix)) ?? []).map((key) => key.slice(slotPrefix.length));
    const found: SaveSlotCard[] = [];
    for (const id of stored.filter((id) => !known.has(id))) {
      const text = await readStoredAsync(slotKey(id));
      if (text) found.push({ id, ...readCareerCard(text), at: timeOfId(id) });
    }
    if (found.length > 0) await writeSlotList([...cards, ...found]);
  });
}

async function putAway({ data, card }: CareerCopy): Promise<string | null> {
  const id = newSlotId();
  const { manager, club, clubName, season, round } = card;
  const stored =
    (await writeStoredDirect(slotKey(id), data)) &&
    (await writeSlotList([
      { id, manager, club, clubName, season, round, at: wallClock() },
      ...listSaveSlots(),
    ]));
  if (stored) return id;
  await removeStored(slotKey(id));
  return null;
}

/** The card goes first: a card that opens nothing would be worse than a text that recovers one. */
async function discardSlot(id: string): Promise<boolean> {
  const listed = await writeSlotList(listSaveSlots().filter((card) => card.id !== id));
  return listed && (await removeStored(slotKey(id)));
}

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
  };
}
