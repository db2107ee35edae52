import { translate } from "../../i18n/translate.ts";
import { fetchForeign } from "../../platform/files.ts";
import { type CatalogueEntry, cachedCatalogue, refreshCatalogue } from "./catalogue.ts";
import { importPack, largestPack, parsePack } from "./pack_import.ts";
import { findInstalledPack, type StoredPack } from "./pack_store.ts";
import { Refusal } from "./refusal.ts";

/** Refuses a file that is not the pack that was promised. */
export async function downloadPack({
  id,
  file,
}: CatalogueEntry): Promise<{ pack: StoredPack; persisted: boolean }> {
  const answer = await fetchForeign(file, largestPack);
  if (answer?.status !== 200) {
    throw new Refusal(
      translate(
        "Paket indirilemedi. İnternet bağlantısını kontrol edip yeniden dene.",
        "The pack couldn't be downloaded. Check your internet connection and try again.",
      ),
    );
  }
  const value = parsePack(answer.text);
  if (Object(value).id !== id) {
    throw new Refusal(translate("Dosya başka bir paketin.", "The file is another pack's."));
  }
  return importPack(value);
}

/** Brings installed packs to the catalogue's version, one after the other. Whether the menu shows something else now. */
export async function updateInstalledPacks(address: string): Promise<boolean> {
  let changed = await refreshCatalogue(address);
  for (const entry of cachedCatalogue()) if (address && (await updatePack(entry))) changed = true;
  return changed;
}

/** What fails, or comes too late, leaves the old version as it is. */
async function updatePack({ id, file, version }: CatalogueEntry): Promise<boolean> {
  const before = findInstalledPack(id);
  if (!before || before.pack.version === version) return false;
  const answer = await fetchForeign(file, largestPack);
  if (answer?.status !== 200) return false;
  try {
    const value = parsePack(answer.text);
    const isPromised = Object(value).id === id && Object(value).version === version;
    if (isPromised) await importPack(value, before.pack);
    return isPromised;
  } catch {
    return false;
  }
}
