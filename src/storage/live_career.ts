import { translate } from "../i18n/translate.ts";
import { type CareerCard, isCareerText, readCareerCard } from "./career_card.ts";
import { isStorageUnreadable, readStored, removeStored, sealStorage, writeStoredNow } from "./persistence.ts";
import { addSaveSlot, type CareerCopy } from "./slots.ts";

export const careerKey = "marvane.career.v1";

export interface CareerBackupPayload extends CareerCard {
  /** the career's text */
  data: string;
}

/** The career being played; null when there is none that can be read. */
export function buildCareerBackupPayload(): CareerBackupPayload | null {
  const live = liveCareerCopy();
  return live && isCareerText(live.data) ? { data: live.data, ...live.card } : null;
}

/** Also a text that this version cannot read: a later one may. */
export function liveCareerCopy(): CareerCopy | null {
  const data = readStored(careerKey);
  return data ? { data, card: readCareerCard(data) } : null;
}

/** Makes room for a new career. False when the old one found no place among the saved ones: it is still the live one. */
export async function archiveCareer(): Promise<boolean> {
  if (isStorageUnreadable()) return false;
  const live = liveCareerCopy();
  if (live && !(await addSaveSlot(live.data, live.card))) return false;
  await removeStored(careerKey);
  return true;
}

export const archiveRefusal = (): string =>
  translate(
    "Kariyer arşivlenemedi; depolamada yer aç.",
    "The career couldn't be archived; free some storage.",
  );

/** Null when the backup's career is now the live one and the page has to be reloaded; else what to tell the player. */
export async function restoreCareerFromBackup(text: string): Promise<string | null> {
  if (!isCareerText(text)) {
    return translate(
      "Yedekteki kariyer okunamadı; mevcut kariyerin yerinde.",
      "The career in the backup couldn't be read; your current career is untouched.",
    );
  }
  const live = liveCareerCopy();
  const unseal = sealStorage();
  const replaceable = !live || isCareerText(live.data) || (await addSaveSlot(live.data, live.card));
  if (replaceable && (await writeStoredNow(careerKey, text))) return null;
  unseal();
  return translate(
    "Yedek cihaza yazılamadı (depolama dolu olabilir).",
    "The backup couldn't be written to the device (storage may be full).",
  );
}
