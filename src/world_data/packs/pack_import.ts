import { translate } from "../../i18n/translate.ts";
import { parseForeign } from "../../model/foreign_json.ts";
import { readFile } from "../../platform/files.ts";
import { wallClock } from "../../platform/page.ts";
import type { WorldCountryFile } from "../world_files.ts";
import { applyActivePacks } from "./activation.ts";
import { crestPackFormat } from "./crest_format.ts";
import { type CrestPackEntry, installCrestPack } from "./crest_packs.ts";
import { holdPackFiles, putPackFiles } from "./pack_files.ts";
import { type DataPack, readDataPack } from "./pack_format.ts";
import { findInstalledPack, type PackCoverage, type StoredPack, storePack } from "./pack_store.ts";
import { arrivingSets, dropUnusedWorlds } from "./pack_worlds.ts";
import { isRecord, ownValue } from "./parts.ts";
import { oldVersionStays, Refusal } from "./refusal.ts";
import { type PackWorldFiles, readWorldFiles } from "./world_format.ts";

/** Bytes. */
export const largestPack = 40_000_000;

export type ImportedPack = { persisted: boolean } & (
  | { kind: "pack"; pack: StoredPack }
  | { kind: "crests"; pack: CrestPackEntry }
);

/** A data pack or a crest pack that the player has chosen. Refuses everything else. */
export async function importPackFile(file: File): Promise<ImportedPack> {
  if (file.size > largestPack) throw new Refusal(translate("Dosya çok büyük", "The file is too large"));
  const read = await readFile(file);
  const value = parsePack(read && new TextDecoder().decode(read.bytes));
  return isRecord(value) && value["format"] === crestPackFormat
    ? { kind: "crests", ...(await installCrestPack(value)) }
    : { kind: "pack", ...(await importPack(value)) };
}

export function parsePack(text: string | null): unknown {
  const value = parseForeign(text ?? "");
  if (value === undefined) {
    throw new Refusal(translate("Bu bir paket dosyası değil", "This isn't a pack file"));
  }
  return value;
}

/**
 * The only way in for data packs. The files of its world get a place of their own, so that the old version is whole until
 * the new one is stored. `persisted` is false when a new pack is gone with the page. An update of a pack stays switched
 * off like that, and is refused when the pack is no longer there.
 */
export async function importPack(
  value: unknown,
  updated?: StoredPack,
): Promise<{ pack: StoredPack; persisted: boolean }> {
  const pack: StoredPack = readDataPack(value);
  const given = ownValue(value as object, "worldData");
  const world = given === undefined ? undefined : readWorldFiles(given);
  try {
    const filed = !world || (await fileWorld(pack, world));
    return settle(pack, filed, updated);
  } finally {
    arrivingSets.delete(pack.world!);
    void dropUnusedWorlds();
  }
}

/** Of the last world that was filed. */
let lastTime = 0;

/** False when its files are gone with the page. */
async function fileWorld(pack: StoredPack, world: PackWorldFiles): Promise<boolean> {
  lastTime = Math.max(lastTime + 1, wallClock());
  const set = `${pack.id}@${lastTime.toString(36)}`;
  const files = Object.fromEntries(Object.entries(world).map(([name, file]) => [`${set}/${name}`, file]));
  Object.assign(pack, {
    world: set,
    worldFiles: Object.keys(world).length,
    countries: Object.keys(world).filter((name) => "clubs" in world[name]!),
    coverage: packCoverage(pack, world),
  });
  arrivingSets.add(set);
  if (await putPackFiles(files)) return true;
  if (findInstalledPack(pack.id)) throw oldVersionStays();
  holdPackFiles(files);
  return false;
}

function settle(
  pack: StoredPack,
  filed: boolean,
  updated?: StoredPack,
): { pack: StoredPack; persisted: boolean } {
  const before = findInstalledPack(pack.id);
  if (updated && before?.pack !== updated) throw oldVersionStays();
  const stored = storePack(pack, updated ? before!.on : true);
  if (!stored && before) {
    storePack(before.pack, before.on);
    throw oldVersionStays();
  }
  applyActivePacks();
  return { pack, persisted: stored && filed };
}

/** A club that the world's files have is counted with theirs. */
export function packCoverage({ clubs }: DataPack, world: PackWorldFiles): PackCoverage {
  const countries = Object.values(world).filter((file): file is WorldCountryFile => "clubs" in file);
  const squads = new Map(Object.entries(clubs));
  const players = new Map([...squads].map(([id, { players }]) => [id, players.length]));
  for (const file of countries) {
    for (const [id, club] of Object.entries(file.clubs)) players.set(id, club.players.length);
  }
  const isBuiltIn = (id: string) => !/^[a-z]{3}\./.test(id);
  return {
    countries: countries.length + Number([...squads.keys()].some(isBuiltIn)),
    clubs: players.size,
    players: [...players.values()].reduce((sum, count) => sum + count, 0),
  };
}
