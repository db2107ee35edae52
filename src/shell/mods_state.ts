import { currentLanguage } from "../i18n/language.ts";
import { formatNumber } from "../i18n/numbers.ts";
import { positionAbbreviation } from "../i18n/position_labels.ts";
import { translate } from "../i18n/translate.ts";
import { escapeHtml } from "../markup/markup.ts";
import { fetchJson } from "../platform/files.ts";
import { native } from "../platform/native.ts";
import { workshopAddress } from "./app_info.ts";
import { isMenuScreenOnShow, showMenuScreen } from "./menu.ts";

/** What a preview shows of a data pack; squads by club id. */
export interface PackContents {
  clubs: Readonly<Record<string, { players: readonly unknown[] }>>;
}

/** What the menu asks of the packs. They put their own function here at start. */
export const modsPort = {
  /** how many data packs are switched on */
  packsOn: () => 0,
};

/** What the mods screen shows and what is under way there; it stays while the player is elsewhere in the menu. */
export const modsState = {
  modsTab: "packs" as "packs" | "logos",
  selectedPackId: "",
  packDetailDefaultClub: "besiktas",
  /** by pack id, for packs of the catalogue that are not installed */
  packPreviews: new Map<string, PackContents>(),
  previewRequests: new Set<string>(),
  modsToast: "",
  /** its card is marked as new once */
  justInstalledPackId: "",
  installingPackId: "",
  packImportRunning: false,
  /** milliseconds since 1970 */
  lastCatalogueCheck: 0,
};

/** What the screen shows when it is opened next. */
export function openModsOnPack(packId?: string): void {
  modsState.modsTab = "packs";
  if (packId) modsState.selectedPackId = packId;
}

/** Asked at every redraw: a preview is fetched once, and again only when that failed. */
export async function fetchPackPreview({ id, preview }: { id: string; preview?: string }): Promise<void> {
  const { packPreviews, previewRequests } = modsState;
  if (!preview || packPreviews.has(id) || previewRequests.has(id)) return;
  previewRequests.add(id);
  const contents = await fetchJson(preview);
  previewRequests.delete(id);
  if (!isPackContents(contents)) return;
  packPreviews.set(id, contents);
  if (isMenuScreenOnShow("mods")) showMenuScreen("mods");
}

function isPackContents(value: unknown): value is PackContents {
  const clubs: unknown = Object(value).clubs;
  return (
    typeof clubs === "object" &&
    clubs !== null &&
    Object.values(clubs).every((club) => Array.isArray(Object(club).players))
  );
}

export function packPlayerCount({ clubs }: PackContents): number {
  return Object.values(clubs).reduce((sum, { players }) => sum + players.length, 0);
}

export const formatCount = (count: number): string => formatNumber(count);

/** Versions of packs are often dates. */
export function formatPackDate(version: string): string {
  const date = /^(\d{4})-(\d{2})-(\d{2})$/.exec(version);
  return date ? [date[3], date[2], date[1]].join(currentLanguage() === "tr" ? "." : "/") : version;
}

export const packPositionLabel = (position: string): string => positionAbbreviation(position);

/** The app's stores don't allow a way to packs from elsewhere. */
export function modWorkshopLinkHtml(): string {
  if (!workshopAddress || native.platformName() !== "web") return "";
  const host = escapeHtml(new URL(workshopAddress).host);
  return (
    `<a class="key lines" href="${escapeHtml(workshopAddress)}" target="_blank" rel="noopener"><b>${host}</b>` +
    `<small>${translate("Mod atölyesi: bütün paketler ve kurulumları", "Mod workshop: every pack and how to install it")}</small></a>`
  );
}

export function packImportButtonHtml(kind: "packs" | "crests" = "packs"): string {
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
  return `<button type="button" class="key lines" data-import="${kind}"${packImportRunning ? " disabled" : ""}><b>${title}</b><small>${line}</small></button>`;
}
