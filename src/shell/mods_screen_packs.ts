/*
 * Merges the published catalogue and the installed packs into one list of entries, and draws them
 * as cards beside the page of the selected one. The list is built anew for each drawing from the
 * two stores and modsState, so nothing here has to be kept in step by hand. If the list is empty,
 * instructions for installing a pack take its place. The cards and buttons carry pack ids in data
 * attributes and attach no handlers themselves.
 */
import { currentLanguage } from "../i18n/language.ts";
import { translate } from "../i18n/translate.ts";
import { escapeHtml, lineMarkup } from "../markup/markup.ts";
import { cachedCatalogue, isCatalogueReachable } from "../world_data/packs/catalogue.ts";
import { installedPacks, type PackCoverage } from "../world_data/packs/pack_store.ts";
import type { PackPreview } from "../world_data/packs/preview.ts";
import { isWorldLost } from "../world_data/world_store.ts";
import { catalogueAddress } from "./app_info.ts";
import { renderInside } from "./mods_screen_inside.ts";
import {
  formatCount,
  formatPackDate,
  modsState,
  modWorkshopLinkHtml,
  type PackEntry,
  packImportButtonHtml,
  packPlayerCount,
} from "./mods_state.ts";

/** The published ones first, in their order. */
function packEntries(): PackEntry[] {
  const installed = installedPacks();
  const catalogue = cachedCatalogue();
  const published = catalogue.map((entry): PackEntry => {
    const { id, title, summary, author, coverage } = entry;
    // A pack that is both published and installed becomes a single entry, joined by id.
    const own = installed.find(({ pack }) => pack.id === id);
    // Turkish uses the catalogue's main texts. In other languages the English ones come first, and
    // each missing field falls back on its own.
    const en = currentLanguage() === "tr" ? undefined : entry.en;
    // The installed copy decides version, contents and coverage, while title and summary stay
    // those of the catalogue. If 1.1 is installed and 1.2 is published, the card says 1.1. A
    // fetched preview is used only for a pack that isn't installed, and only such a pack can be
    // loading.
    return {
      id,
      title: en?.title ?? title,
      author,
      summary: en?.summary ?? summary,
      version: own?.pack.version ?? entry.version,
      pack: own?.pack ?? modsState.packPreviews.get(id),
      isLoading: !own && modsState.previewRequests.has(id),
      countries: own?.pack.countries ?? [],
      coverage: own?.pack.coverage ?? coverage,
      state: own ? (own.on ? "on" : "off") : "published",
      isDamaged: isWorldLost(own?.pack.world ?? ""),
      ...(en && { en }),
    };
  });
  // Leaving out what the catalogue already listed keeps an id from appearing twice. With an empty
  // catalogue, every installed pack lands here.
  const others = installed.filter(({ pack }) => !catalogue.some(({ id }) => id === pack.id));
  return [
    ...published,
    ...others.map(({ pack, on }): PackEntry => {
      const { id, title, author, description = "", version, countries = [], coverage, world = "" } = pack;
      const state = on ? "on" : "off";
      return {
        id,
        title,
        author,
        summary: description,
        version,
        countries,
        pack,
        coverage,
        state,
        isDamaged: isWorldLost(world),
      };
    }),
  ];
}

/**
 * The first entry stands in when the stored id matches nothing, for instance before a choice or
 * after the pack was removed. Only an empty list gives undefined.
 */
export const selectedEntry = (entries = packEntries()): PackEntry | undefined =>
  entries.find(({ id }) => id === modsState.selectedPackId) ?? entries[0];

export function renderPacks(): string {
  const entries = packEntries();
  // The same array must be passed on, because the cards are compared with the selected entry by
  // identity. A second call of packEntries would make new objects, and no card would be marked.
  const selected = selectedEntry(entries);
  if (!selected) return renderNoPacks();
  return `<div class="sides">
    <div class="packets scroll" tabindex="0" aria-label="${translate("Veri paketleri", "Data packs")}">
      ${entries.map((entry) => packet(entry, entry === selected)).join("")}
      ${packImportButtonHtml()}${modWorkshopLinkHtml()}${filesOnlyNote()}
    </div>
    ${renderInside(selected)}
  </div>`;
}

const filesOnlyNote = (): string =>
  catalogueAddress
    ? ""
    : `<p class="small soft">${translate("Paketler dosyadan yüklenir; çevrim içi katalog yok.", "Packs come from files; there is no online catalogue.")}</p>`;

function packet(entry: PackEntry, isSelected: boolean): string {
  const { title, author, summary, state, isDamaged } = entry;
  // Escaped once here for the card's attribute and for packKey, which expects it in this form.
  const id = escapeHtml(entry.id);
  const isInstalled = state !== "published";
  // This only takes effect on an installed pack, as the class sits on the stamp and published
  // packs have none.
  const isNew = entry.id === modsState.justInstalledPackId;
  const stamp = state === "on" ? translate("Kurulu", "Installed") : translate("Kapalı", "Off");
  const damage = translate(
    "Veritabanı bu cihazda yok: paketi yeniden kur.",
    "Its database isn't on this device: install the pack again.",
  );
  // The warning about a lost database replaces the summary, but the pack still counts as installed
  // and keeps its Remove button, so it can be taken off.
  return `<div class="choice${isSelected ? " on" : ""}"><article class="packet ${state}" tabindex="0" data-pack="${id}" aria-current="${isSelected}">
    <header><b>${translate("Veri paketi", "Data pack")}</b><span>${escapeHtml(author)}</span></header>
    <h2>${lineMarkup(title)}</h2><p>${isDamaged ? damage : escapeHtml(summary)}</p>
    <footer>${facts(entry)}${isInstalled ? `<b class="stamp${isNew ? " new" : ""}">${stamp}</b>` : ""}${packKey(id, isInstalled)}</footer>
  </article></div>`;
}

/**
 * Takes an id that is already escaped and puts it into the attributes as it is.
 */
function packKey(id: string, isInstalled: boolean): string {
  if (isInstalled) {
    return `<button type="button" class="key" data-remove="${id}">${translate("Kaldır", "Remove")}</button>`;
  }
  // The stored id is raw, so it is escaped before the comparison. Otherwise an id containing an
  // ampersand would never match, and its button would stay active during the installation.
  return id === escapeHtml(modsState.installingPackId)
    ? `<button type="button" class="key" disabled>${translate("Kuruluyor…", "Installing…")}</button>`
    : `<button type="button" class="key" data-install="${id}">${translate("Kur", "Install")}</button>`;
}

function facts({ pack, coverage, version, isLoading }: PackEntry): string {
  // While the preview is loading its contents are unknown, so one status row replaces the counts
  // and the version.
  const list = isLoading
    ? [[translate("Durum", "Status"), translate("hazırlanıyor…", "preparing…")]]
    : [...contents(pack, coverage), [translate("Sürüm", "Version"), formatPackDate(version)]];
  return `<dl class="facts">${list.map(([name, value = ""]) => `<div><dt>${name}</dt><dd>${escapeHtml(value)}</dd></div>`).join("")}</dl>`;
}

/**
 * Figures from the coverage go before those counted in the pack, since the coverage may include
 * clubs beyond the ones the pack lists itself.
 */
function contents(pack: PackPreview | undefined, coverage: PackCoverage | undefined): string[][] {
  const clubs = coverage?.clubs ?? Object.keys(pack?.clubs ?? {}).length;
  const names = [pack?.names?.clubs, pack?.names?.comps].flatMap((list) => Object.keys(list ?? {}));
  // A pack without clubs is described by its names alone: 3 renamed clubs and 2 competitions give
  // one row with 5. Past this line, a missing coverage means that the clubs were counted in the
  // pack, so the pack exists for packPlayerCount.
  if (clubs === 0) return names.length > 0 ? [[translate("Ad", "Names"), formatCount(names.length)]] : [];
  return [
    ...(coverage ? [[translate("Ülke", "Countries"), formatCount(coverage.countries)]] : []),
    [translate("Kulüp", "Clubs"), formatCount(clubs)],
    [translate("Oyuncu", "Players"), formatCount(coverage?.players ?? packPlayerCount(pack!))],
  ];
}

// ---- Before the first pack ----

function renderNoPacks(): string {
  // Needs a catalogue address, so this line and the note about packs coming from files never
  // appear together.
  const isOffline = catalogueAddress && !isCatalogueReachable();
  const offline = translate(
    "Şu an bağlantı yok: yayımlanan paketler internete bağlanınca burada listelenir.",
    "You're offline: published packs are listed here once you're connected.",
  );
  return `<div class="sides">
    <div class="packets scroll" tabindex="0" aria-label="${translate("Veri paketleri", "Data packs")}">
      <section class="panel"><p class="small soft">${translate("Veri paketleri", "Data packs")} · ${translate("bu cihazda", "on this device")}</p>
        <h2 class="heading">${translate("Henüz paket yok", "No packs yet")}</h2>
        <p>${translate(
          "Veri paketi kulüplerin, liglerin, kupaların ve oyuncuların adlarını ve kadrolarını değiştirir. Oyun kendi kurgusal dünyasıyla gelir; paketi sen eklersin.",
          "A data pack changes the names and squads of clubs, leagues, cups and players. The game comes with its own fictional world; packs are yours to add.",
        )}</p>${isOffline ? `<p class="small">${offline}</p>` : ""}</section>
      ${packImportButtonHtml("packs", "gold")}${modWorkshopLinkHtml()}${filesOnlyNote()}
    </div>
    <article class="inside card paper scroll" tabindex="0" aria-label="${translate("Paket nasıl kurulur", "How to install a pack")}">
      <header class="ruled"><h2 class="heading">${translate("Paket nasıl kurulur", "How to install a pack")}</h2></header>
      <ol class="steps">${steps()
        .map((step) => `<li>${step}</li>`)
        .join("")}</ol>
      <p>${translate("Paket yalnız bu cihazda kalır; oyun hiçbir yere göndermez.", "The pack stays on this device only; the game sends it nowhere.")}</p>
    </article>
  </div>`;
}

/**
 * A function, not a constant, so that the texts are translated at each drawing and follow a change
 * of language. They hold markup of their own and are inserted unescaped.
 */
const steps = (): string[] => [
  translate(
    "Paket dosyasını (.json) cihazına kaydet: Dosyalar, bulut ya da indirilenler.",
    "Save the pack file (.json) on your device: Files, cloud or Downloads.",
  ),
  translate(
    "<em>Dosyadan paket yükle</em>'ye dokun ve dosyayı seç. Büyük paketin kurulması birkaç saniye sürer.",
    "Tap <em>Load a pack from file</em> and choose the file. A large pack takes a few seconds to install.",
  ),
  translate(
    "Adlar hemen değişir. Kulüpler, güçleri ve kayıtlı kariyerin aynı kalır; paketin kadroları hızlı maçta hemen, kariyerde yeni kariyerle sahada.",
    "Names change right away. Clubs, their strength and your saved career stay the same; the pack's squads play in Quick match at once, and in Career from your next new career.",
  ),
  translate(
    "Paketi istediğin an kaldırabilirsin: oyun kendi adlarına döner.",
    "Remove the pack any time: the game goes back to its own names.",
  ),
];
