import { parseForeign } from "../../model/foreign_json.ts";
import { readSetting, writeSetting } from "../../model/settings.ts";
import { fetchForeign } from "../../platform/files.ts";
import { native } from "../../platform/native.ts";
import { packId, readShownText } from "./pack_format.ts";
import type { PackCoverage } from "./pack_store.ts";
import { isRecord, listOf, name, ownValue, type Part, record, whole } from "./parts.ts";

/** A published data pack. Its addresses are whole. */
export interface CatalogueEntry {
  id: string;
  file: string;
  title: string;
  author: string;
  summary: string;
  version: string;
  /** a small pack that shows what is in it */
  preview?: string;
  /** may be offered by the apps from stores */
  store?: boolean;
  coverage?: PackCoverage;
  en?: EnglishTexts;
}

/** For whoever doesn't read Turkish. */
export interface EnglishTexts {
  title?: string;
  summary?: string;
  notice?: string;
  /** names, in the order of the pack's sources */
  sources?: string[];
}

const catalogueFormat = "marvane-catalog/1";
const catalogueKey = "marvane.mods.catalog";
/** Bytes. */
const largestCatalogue = 2_000_000;
const mostPacks = 500;

const count = whole(0, 1e9);
const readEnglish: Part<EnglishTexts> = (value) => {
  if (!isRecord(value)) return {};
  const [title, summary, notice] = ["title", "summary", "notice"].map((field) =>
    readShownText(ownValue(value, field)),
  );
  const sources = listOf((source) => readShownText(source, 80), 20)(value["sources"]);
  return {
    ...(title && { title }),
    ...(summary && { summary }),
    ...(notice && { notice }),
    ...(sources && { sources }),
  };
};

const readEntry = record<CatalogueEntry>(
  {
    id: packId,
    file: name(400),
    title: name(80),
    author: name(60),
    summary: name(400),
    version: name(20),
    preview: name(400),
    store: (value) => (typeof value === "boolean" ? value : undefined),
    coverage: record<PackCoverage>(
      { countries: count, clubs: count, players: count },
      "countries",
      "clubs",
      "players",
    ),
    en: readEnglish,
  },
  "id",
  "file",
  "title",
  "author",
  "summary",
  "version",
);

/** Those that are sound, each once. */
function readEntries(value: unknown): CatalogueEntry[] {
  const entries = (Array.isArray(value) ? value : [])
    .slice(0, mostPacks)
    .flatMap((entry) => readEntry(entry) ?? []);
  return entries.filter(({ id }, i) => entries.findIndex((other) => other.id === id) === i);
}

let cached: CatalogueEntry[] | undefined;
let isReachable: boolean | undefined;

/** As last fetched. */
export function cachedCatalogue(): CatalogueEntry[] {
  cached ??= readEntries(parseForeign(readSetting(catalogueKey) ?? ""));
  return cached;
}

/** False when the last request had no answer. */
export const isCatalogueReachable = (): boolean => isReachable ?? true;

/** Whether it has changed. A catalogue that is gone lists nothing. */
export async function refreshCatalogue(address: string): Promise<boolean> {
  if (!address) return false;
  const answer = await fetchForeign(address, largestCatalogue);
  const found =
    answer?.status === 404 ? { format: catalogueFormat, packs: [] } : parseForeign(answer?.text ?? "");
  isReachable = answer !== null && (answer.status === 404 || (answer.status === 200 && found !== undefined));
  if (
    !isReachable ||
    !isRecord(found) ||
    found["format"] !== catalogueFormat ||
    !Array.isArray(found["packs"])
  ) {
    return false;
  }
  const entries = readEntries(found["packs"])
    .flatMap((entry) => withWholeAddresses(entry, address))
    .filter(({ store }) => store || native.platformName() === "web");
  const text = JSON.stringify(entries);
  if (text === JSON.stringify(cachedCatalogue())) return false;
  cached = entries;
  writeSetting(catalogueKey, text);
  return true;
}

/** Nothing for an entry whose file nobody should fetch. */
function withWholeAddresses(entry: CatalogueEntry, catalogue: string): CatalogueEntry[] {
  const file = wholeAddress(entry.file, catalogue);
  const preview = entry.preview && wholeAddress(entry.preview, catalogue);
  const { preview: _, ...rest } = entry;
  return file ? [{ ...rest, file, ...(preview && { preview }) }] : [];
}

/** Encrypted, or from where the catalogue comes. */
function wholeAddress(address: string, catalogue: string): string | undefined {
  try {
    const { href, origin, protocol } = new URL(address, catalogue);
    return protocol === "https:" || origin === new URL(catalogue).origin ? href : undefined;
  } catch {
    return undefined;
  }
}
