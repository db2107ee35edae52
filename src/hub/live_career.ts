import type { Career } from "../career/career.ts";
import { activateCareer } from "../career/flow/activate_career.ts";
import { restoreCareer } from "../career/flow/restore_career.ts";
import { translate } from "../i18n/translate.ts";
import { showToast } from "../markup/toast.ts";
import { applyLevelOverrides } from "../model/club_registry.ts";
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
import { findPackSquad } from "../world_data/packs/pack_store.ts";
import {
  findCareersWorld,
  registerLostClubs,
  showCareersWorld,
  showWorldForNewCareer,
} from "../world_data/packs/pack_worlds.ts";
import {
  getWorldIndex,
  homeCountry,
  loadCountry,
  loadedCountry,
  loadWorldIndex,
  openPackWorld,
  openWorld,
  type PackWorld,
} from "../world_data/world_store.ts";
import { buildCareerSummary } from "./career_summary.ts";

/**
 * What is known of the career that is played: nothing yet; that there is none; the career itself; that there is one
 * which cannot be read now, or not by this version; or that a step of it has failed and only the last save counts.
 */
type Live =
  | { is: "unread" | "none" | "unreadable" | "unsound" | "stopped" }
  | { is: "open"; career: Career; world: PackWorld | undefined; textOf: (career: object) => string[] };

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

async function readCareer(): Promise<void> {
  await loadCountry(homeCountry);
  if (live.is === "unread" || live.is === "unreadable") await openStoredCareer();
  else await loadWorldIndex();
}

/** First the files of the world it was made in: in another one, the same career would be another. */
async function openStoredCareer(): Promise<void> {
  const stored = await loadLiveCareer();
  const record = stored.ok && stored.text !== null ? parse(stored.text) : undefined;
  const found = await findCareersWorld(record?.madeOf);
  if (!stored.ok || !found.ok) {
    live = { is: "unreadable" };
    return;
  }
  if (stored.text === null) showWorldForNewCareer();
  else showCareersWorld(found.world);
  if (!(await loadWorldIndex()) || !loadedCountry(homeCountry)) return;
  if (stored.text !== null && openPackWorld()?.set !== found.world?.set) {
    live = { is: "unreadable" };
    return;
  }
  if (stored.text === null) {
    live = { is: "none" };
    return;
  }
  if (found.isLost) registerLostClubs(stored.text);
  await readCountryOf(record);
  openCareer(record);
  if (found.isLost) {
    showToast(
      translate(
        "Bu kariyerin veritabanı bu cihazda yok: yurt dışında oyunun kendi dünyası var.",
        "This career's database isn't on this device: clubs abroad come from the game's own world.",
      ),
    );
  }
}

/** Older careers abroad look up there how many foreigners each club had. */
async function readCountryOf(record: Partial<Career> | undefined): Promise<void> {
  const { nation, people } = record?.world ?? {};
  if (nation && !people?.foreigners) await loadCountry(nation.id);
}

function parse(text: string): Partial<Career> | undefined {
  try {
    return Object(JSON.parse(text));
  } catch {
    return undefined;
  }
}

function openCareer(record: unknown): void {
  try {
    live = opened(restoreCareer(record, findPackSquad));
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
  return { is: "open", career, world: openPackWorld(), textOf };
}

/**
 * To be called when the player comes: menu and quick match may have shown another world. Whether there is no career yet,
 * and another world to begin one in than before.
 */
export function enterCareersWorld(): boolean {
  if (live.is !== "open") return live.is === "none" && showWorldForNewCareer();
  if (showCareersWorld(live.world)) activateCareer(live.career);
  return false;
}

/** What the career does while the player is in the menu, it does in its own world too. */
function inCareersWorld<T>(work: () => T): T {
  const shown = openPackWorld();
  if (live.is !== "open" || !openWorld(live.world)) return work();
  activateCareer(live.career);
  try {
    return work();
  } finally {
    openWorld(shown);
    applyLevelOverrides();
  }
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
  showWorldForNewCareer();
  await loadWorldIndex();
  return true;
}

export function saveCareer(): void {
  if (live.is !== "open") return;
  const { career, textOf } = live;
  unsaved = 0;
  writeStoredLater(
    careerKey,
    () => textOf(career),
    () => inCareersWorld(() => buildCareerSummary(career)),
  );
}

/**
 * The only way in which the game runs a great step of the career. The last state is stored before it; when the step
 * fails, that state is all that counts, and false is returned.
 */
export function conduct(step: (career: Career) => void, { often } = { often: false }): boolean {
  if (live.is !== "open") return false;
  if (!often) storeNow();
  const { career } = live;
  try {
    inCareersWorld(() => step(career));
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
  const shown = openPackWorld();
  const record = parse(text);
  const found = await findCareersWorld(record?.madeOf);
  if (found.ok) openWorld(found.world);
  await Promise.all([loadWorldIndex(), loadCountry(homeCountry)]);
  if (found.ok && found.isLost) registerLostClubs(text);
  try {
    return buildCareerSummary(restoreCareer(record, findPackSquad));
  } catch {
    return null;
  } finally {
    openWorld(shown);
    activateCareer(getCareer() ?? undefined);
  }
}
