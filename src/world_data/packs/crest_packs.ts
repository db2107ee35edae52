import { readSetting, writeSetting } from "../../model/settings.ts";
import { setCrestPictures } from "./club_logos.ts";
import { type CrestPack, readCrestPack } from "./crest_format.ts";
import { dropPackFiles, getPackFile, holdPackFiles, putPackFiles } from "./pack_files.ts";
import { isRecord } from "./parts.ts";
import { oldVersionStays } from "./refusal.ts";

/** A crest pack on the device; its pictures lie among the files of packs. */
export interface CrestPackEntry extends Omit<CrestPack, "crests"> {
  /** clubs */
  count: number;
  on: boolean;
}

const listKey = "marvane.crests.v1";
const picturesKey = (packId: string): string => `crests:${packId}/map`;

/** In the order in which they came. */
export function crestPackList(): CrestPackEntry[] {
  try {
    const stored: unknown = JSON.parse(readSetting(listKey) ?? "[]");
    return Array.isArray(stored) ? stored.filter(isCrestPackEntry) : [];
  } catch {
    return [];
  }
}

function isCrestPackEntry(value: unknown): value is CrestPackEntry {
  if (!isRecord(value)) return false;
  const { id, title, on } = value;
  return typeof id === "string" && typeof title === "string" && typeof on === "boolean";
}

const writeList = (list: readonly CrestPackEntry[]): boolean => writeSetting(listKey, JSON.stringify(list));

/** Refuses what is no crest pack. `persisted` is false when it is gone with the page. */
export async function installCrestPack(
  value: unknown,
): Promise<{ pack: CrestPackEntry; persisted: boolean }> {
  const { crests, ...head } = readCrestPack(value);
  const pack: CrestPackEntry = { ...head, count: Object.keys(crests).length, on: true };
  const files = { [picturesKey(pack.id)]: crests };
  const filed = await putPackFiles(files);
  const others = crestPackList().filter(({ id }) => id !== pack.id);
  if (!filed) {
    if (others.length < crestPackList().length) throw oldVersionStays();
    holdPackFiles(files);
  }
  const listed = writeList([...others, pack]);
  await reloadCrestPictures();
  return { pack, persisted: filed && listed };
}

export async function removeCrestPack(packId: string): Promise<void> {
  writeList(crestPackList().filter(({ id }) => id !== packId));
  await dropPackFiles([picturesKey(packId)]);
  await reloadCrestPictures();
}

/** Where two packs have a club, the later one's picture counts. */
export async function reloadCrestPictures(): Promise<void> {
  const pictures = new Map<string, string>();
  for (const { id, on } of crestPackList()) {
    const file = await getPackFile(picturesKey(id));
    if (!file.ok) continue;
    if (!isRecord(file.value)) {
      // the device did not take its pictures, or has lost them
      writeList(crestPackList().filter((entry) => entry.id !== id));
    } else if (on) {
      for (const [club, picture] of Object.entries(file.value)) pictures.set(club, String(picture));
    }
  }
  setCrestPictures(pictures);
}
