import { currentLanguage } from "../i18n/language.ts";
import { formatNumber } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import { escapeHtml } from "../markup/markup.ts";
import { native } from "../platform/native.ts";
import type { CatalogueEntry, EnglishTexts } from "../world_data/packs/catalogue.ts";
import type { PackCoverage } from "../world_data/packs/pack_store.ts";
import { fetchPreview, type PackPreview } from "../world_data/packs/preview.ts";
import { workshopAddress } from "./app_info.ts";
import { isMenuScreenOnShow, showMenuScreen } from "./menu.ts";

/** What the menu asks of the packs. They put their own function here at start. */
export const modsPort = {
  /** how many data packs are switched on */
  packsOn: () => 0,
};

/** A data pack, published or installed or both. */
export interface PackEntry {
  id: string;
  title: string;
  author: string;
  summary: string;
  version: string;
  /** its contents, where they are known */
  pack: PackPreview | undefined;
  isLoading?: boolean;
  /** whose clubs the files of its world hold */
  countries?: string[];
  coverage: PackCoverage | undefined;
  state: "published" | "on" | "off";
  /** the files of its world are no longer there */
  isDamaged?: boolean;
  en?: EnglishTexts;
}

/** What the mods screen shows and what is under way there; it stays while the player is elsewhere in the menu. */
export const modsState = {
  modsTab: "packs" as "packs" | "logos",
  selectedPackId: "",
  /** whose squad is shown, in every pack that has it */
  packDetailClub: "besiktas",
  /** by pack id, for packs of the catalogue that are not installed */
  packPreviews: new Map<string, PackPreview>(),
  previewRequests: new Set<string>(),
  /** its card is marked as new once */
  justInstalledPackId: "",
  installingPackId: "",
  packImportRunning: false,
  /** milliseconds since 1970 */
  lastCatalogueCheck: 0,
};

/** What the screen shows when it is opened next. */
export function openModsOnPack(packId?: string | null): void {
  modsState.modsTab = "packs";
  if (packId) modsState.selectedPackId = packId;
}

export function redrawMods(): void {
  if (isMenuScreenOnShow("mods")) showMenuScreen("mods");
}

/** Asked at every redraw: a preview is fetched once, and again only when that failed. */
export async function fetchPackPreview({
  id,
  preview,
}: Pick<CatalogueEntry, "id" | "preview">): Promise<void> {
  const { packPreviews, previewRequests } = modsState;
  if (!preview || packPreviews.has(id) || previewRequests.has(id)) return;
  previewRequests.add(id);
  const contents = await fetchPreview(preview);
  previewRequests.delete(id);
  if (!contents) return;
  packPreviews.set(id, contents);
  redrawMods();
}

export function packPlayerCount({ clubs }: Pick<PackPreview, "clubs">): number {
  return Object.values(clubs).reduce((sum, { players }) => sum + players.length, 0);
}

export const formatCount = (count: number): string => formatNumber(count);

/** Versions of packs are often dates. */
export function formatPackDate(version: string): string {
  const date = /^(\d{4})-(\d{2})-(\d{2})$/.exec(version);
  return date ? [date[3], date[2], date[1]].join(currentLanguage() === "tr" ? "." : "/") : version;
}

/** The app's stores don't allow a way to packs from elsewhere. */
export function modWorkshopLinkHtml(): string {
  if (!workshopAddress || native.platformName() !== "web") return "";
  const host = escapeHtml(new URL(workshopAddress).host);
  return (
    `<a class="workshop key lines" href="${escapeHtml(workshopAddress)}" target="_blank" rel="noopener"><b>${host}</b>` +
    `<small>${translate("Mod atölyesi: bütün paketler ve kurulumları", "Mod workshop: every pack and how to install it")}</small></a>`
  );
}

/** `state` is "gold" for what is to be done first. */
export function packImportButtonHtml(kind: "packs" | "crests" = "packs", state = ""): string {
  const { packImportRunning } = modsState;
  const crests = kind === "crests";
  const title = packImportRunning
    ? translate("Paket kuruluyor…", "Installing the pack…")
    : crests
      ? translate("+ Dosyadan arma paketi yükle", "+ Load a crest pack from file")
      : translate("+ Dosyadan paket yükle", "+ Load a pack from file");
  const line = crests
    ? translate(
        "Senin ya da topluluğun hazırladığı arma paketi (.json)",
        "A crest pack you or the community made (.json)",
      )
    : translate(
        "Hazırladığın ya da topluluğun paylaştığı paket (.json)",
        "A pack you made or one shared by the community (.json)",
      );
  return `<button type="button" class="mo-import key lines ${state}" data-import="${kind}"${packImportRunning ? " disabled" : ""}><b>${title}</b><small>${line}</small></button>`;
}
