import type { Career } from "../career/career.ts";
import { activateCareer } from "../career/flow/activate_career.ts";
import { restoreCareer } from "../career/flow/restore_career.ts";
import { after, onVisibilityChange } from "../platform/page.ts";
import type { CareerSummary } from "../storage/career_card.ts";
import { careerWriter } from "../storage/career_pieces.ts";
import { archiveCareer, careerKey, liveCareerCard, loadLiveCareer } from "../storage/live_career.ts";
import {
  dropPendingWrites,
  flushPendingWrites,
  sealStorage,
  writeStoredLater,
} from "../storage/persistence.ts";
import {
  getWorldIndex,
  homeCountry,
  loadCountry,
  loadedCountry,
  loadWorldIndex,
} from "../world_data/world_store.ts";
import { buildCareerSummary } from "./career_summary.ts";

/**
 * What is known of the career that is played: nothing yet; that there is none; the career itself; that there is one
 * which cannot be read now, or not by this version; or that a step of it has failed and only the last save counts.
 */
type Live =
  | { is: "unread" | "none" | "unreadable" | "unsound" | "stopped" }
  | { is: "open"; career: Career; textOf: (career: object) => string[] };

/** Great steps of a fast run between two saves. */
const stepsBetweenSaves = 6;

let live: Live = { is: "unread" };
let loading: Promise<void> | undefined;
/** Great steps that no save has seen. */
let unsaved = 0;

export const getCareer = (): Career | null => (live.is === "open" ? live.career : null);

/** Without the world's files no career can be played, nor a new one begin. */
export const careerState = (): Live["is"] =>
  getWorldIndex() && loadedCountry(homeCountry) ? live.is : "unreadable";

/** Two readings at once would make two careers. */
export function loadCareer(): Promise<void> {
  loading ??= readCareer().finally(() => {
    loading = undefined;
  });
  return loading;
}

/** First the world's files: made of others, the same career would be another one. */
async function readCareer(): Promise<void> {
  await Promise.all([loadWorldIndex(), loadCountry(homeCountry)]);
  if (careerState() !== "unread" && live.is !== "unreadable") return;
  const stored = await loadLiveCareer();
  if (!stored.ok) live = { is: "unreadable" };
  else if (stored.text === null) live = { is: "none" };
  else openCareer(stored.text);
}

function openCareer(text: string): void {
  try {
    live = opened(restoreCareer(JSON.parse(text)));
    // the menu knows little of a career from an old save
    saveCareer();
  } catch (error) {
    console.error(error);
    live = { is: "unsound" };
    activateCareer();
  }
}

function opened(career: Career): Live {
  const textOf = careerWriter();
  // the first text costs the most: not at the player's first tap
  textOf(career);
  return { is: "open", career, textOf };
}

/** A new career becomes the one that is played. */
export function beginCareer(career: Career): void {
  live = opened(career);
  saveCareer();
}

/** Among the saved ones. False: there was no place for it, it is still the one that is played. */
export async function putCareerAway(): Promise<boolean> {
  saveCareer();
  if (liveCareerCard() && !(await archiveCareer())) return false;
  live = { is: "none" };
  activateCareer();
  return true;
}

export function saveCareer(): void {
  if (live.is !== "open") return;
  const { career, textOf } = live;
  unsaved = 0;
  writeStoredLater(
    careerKey,
    () => textOf(career),
    () => buildCareerSummary(career),
  );
}

/**
 * The only way in which the game runs a great step of the career. The last state is stored before it; when the step
 * fails, that state is all that counts, and false is returned.
 */
export function conduct(step: (career: Career) => void, { often } = { often: false }): boolean {
  if (live.is !== "open") return false;
  if (!often) storeNow();
  try {
    step(live.career);
  } catch (error) {
    live = { is: "stopped" };
    dropPendingWrites();
    sealStorage();
    // to whoever tells the player of crashes
    after(0, () => {
      throw error;
    });
    return false;
  }
  unsaved++;
  if (!often || unsaved >= stepsBetweenSaves) saveCareer();
  return true;
}

function storeNow(): void {
  if (unsaved > 0) saveCareer();
  flushPendingWrites();
}

/** What a fast run has not saved yet must not be lost with the page. */
export function saveWhenHidden(): void {
  onVisibilityChange((visible) => {
    if (!visible && unsaved > 0) storeNow();
  });
}

/** Proves that a career from a backup can be played; null when it cannot. The page then goes by the live one again. */
export async function checkStoredCareer(text: string): Promise<CareerSummary | null> {
  await Promise.all([loadWorldIndex(), loadCountry(homeCountry)]);
  try {
    return buildCareerSummary(restoreCareer(JSON.parse(text)));
  } catch {
    return null;
  } finally {
    activateCareer(getCareer() ?? undefined);
  }
}
