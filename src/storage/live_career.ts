import { translate } from "../i18n/translate.ts";
import { isStoreForbidden } from "../platform/key_value.ts";
import { type CareerCard, readCareerCard, type StoredCard } from "./career_card.ts";
import { cutText } from "./cut_text.ts";
import { isStorageUnreadable, readStoredAsync, readStoredCard, sealStorage } from "./persistence.ts";
import { addSaveSlot, careerKey, listSaveSlots, recoverSlots } from "./slots.ts";

export { careerKey };

export interface CareerBackupPayload extends CareerCard {
  /** the career's text */
  data: string;
}

export const liveCareerPort = {
  /** Whether the career can be played; the hub proves it by restoring it. Null: it cannot. */
  checkCareer: async (text: string): Promise<CareerCard | null> => {
    const card = readCareerCard(text);
    return card.club ? card : null;
  },
};

/** The text of the career being played; null when there is none. Not ok: there may be one that cannot be read now. */
export async function loadLiveCareer(): Promise<{ ok: true; text: string | null } | { ok: false }> {
  const text = await readStoredAsync(careerKey);
  return text === undefined ? { ok: false } : { ok: true, text };
}

/** The career being played as the menu shows it. */
export const liveCareerCard = (): StoredCard | null => readStoredCard(careerKey);

/** Sets of the packs' worlds that careers on this device were made in; null: they cannot all be read. */
export async function worldsOfCareers(): Promise<string[] | null> {
  await recoverSlots();
  if (isStorageUnreadable()) return null;
  return [liveCareerCard(), ...listSaveSlots()].flatMap((card) => card?.world ?? []);
}

/** Null when there is no career that can be read. */
export async function buildCareerBackupPayload(): Promise<CareerBackupPayload | null> {
  const data = await readStoredAsync(careerKey);
  const card = liveCareerCard();
  if (!data || !card?.club) return null;
  const { manager, club, clubName, season, round } = card;
  return { data, manager, club, clubName, season, round };
}

/** Makes room for a new career. False when the old one could not be put among the saved ones: it is still the live one. */
export const archiveCareer = (): Promise<boolean> => addSaveSlot();

/** When the device has not answered, nobody knows whether it has refused. */
export const refusalText = (refused: string): string =>
  isStorageUnreadable()
    ? translate(
        "Cihazın depolaması yanıt vermiyor. Oyunu yeniden aç; kariyerlerin yerinde olacak.",
        "The device's storage isn't responding. Restart the game; your careers will be there.",
      )
    : unsavedText(refused);

/** No room helps where the browser keeps nothing. */
export const unsavedText = (full: string): string =>
  isStoreForbidden()
    ? translate(
        "Bu tarayıcı oyunun kayıt yapmasına izin vermiyor. Kariyerini dosyaya kaydetmek için: Ayarlar → Yedek.",
        "This browser doesn't let the game save. To keep your career in a file, use Settings → Backup.",
      )
    : full;

export const archiveRefusal = (): string =>
  refusalText(
    translate(
      "Kariyer arşivlenemedi; depolamada yer aç.",
      "The career couldn't be archived; free some storage.",
    ),
  );

/** Null when the backup's career is now the live one and the page has to be reloaded; else what to tell the player. */
export async function restoreCareerFromBackup(text: string): Promise<string | null> {
  const card = await liveCareerPort.checkCareer(text);
  if (!card) {
    return translate(
      "Yedekteki kariyer okunamadı; mevcut kariyerin yerinde.",
      "The career in the backup couldn't be read; your current career is untouched.",
    );
  }
  const parcel = { pieces: cutText(text), card: { ...card, size: text.length } };
  if (await addSaveSlot(parcel)) {
    sealStorage();
    return null;
  }
  return refusalText(
    translate(
      "Yedek cihaza yazılamadı (depolama dolu olabilir).",
      "The backup couldn't be written to the device (storage may be full).",
    ),
  );
}
