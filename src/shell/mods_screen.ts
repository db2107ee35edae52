/*
 * Draws the mods screen with its two tabs, data packs and crests, and carries out what is tapped
 * there. Taps change the shared modsState and then call redrawMods, so the screen is drawn from
 * that state and not patched in place. Installing from the catalogue and importing a file take
 * time: both set a flag, redraw, do the work through unlessRefused, clear the flag, redraw and
 * tell the player in a toast. Drawing the screen also looks into the catalogue, at most once per
 * rest period.
 */
import "./mods_screen.css";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { fitTextToWidth } from "../markup/fit_text.ts";
import { showToast } from "../markup/toast.ts";
import { pickLocalFile } from "../platform/files.ts";
import { after, wallClock } from "../platform/page.ts";
import { removePack, setPackEnabled } from "../world_data/packs/activation.ts";
import { cachedCatalogue, isCatalogueReachable, refreshCatalogue } from "../world_data/packs/catalogue.ts";
import type { ImportedPack } from "../world_data/packs/pack_import.ts";
import { Refusal } from "../world_data/packs/refusal.ts";
import { catalogueAddress } from "./app_info.ts";
import { countryPickerActions, wireCountryLeaguePicker } from "./country_picker.ts";
import { fillMenuScreen, type MenuActions, menuBackKeyHtml, queryMainMenu } from "./menu.ts";
import { crestActions, renderCrests } from "./mods_screen_crests.ts";
import { renderPacks, selectedEntry } from "./mods_screen_packs.ts";
import { fetchPackPreview, formatCount, modsPort, modsState, redrawMods } from "./mods_state.ts";

const smallestName = 12;
/** Milliseconds between two looks at the catalogue. */
const catalogueRest = 60_000;

export function renderModsScreen(): void {
  lookIntoCatalogue();
  const { modsTab } = modsState;
  // Read now because the callback below may run later, when the flag has already been cleared at
  // the end of this function.
  const isNew = modsState.justInstalledPackId !== "";
  const tab = (name: typeof modsTab, label: string) =>
    `<button type="button" role="tab" class="tab${name === modsTab ? " on" : ""}" aria-selected="${name === modsTab}" data-modtab="${name}">${label}</button>`;
  // The picker's actions are added only on the crest tab; on the other one the spread of `false`
  // adds nothing.
  fillMenuScreen(
    "mods",
    `<header>${menuBackKeyHtml()}<h1>${translate("Modlar", "Mods")}</h1>
      <div class="tabs" role="tablist">${tab("packs", translate("Veri paketleri", "Data packs"))}${tab("logos", translate("Armalar", "Crests"))}</div></header>
    ${modsTab === "packs" ? renderPacks() : renderCrests()}`,
    { ...actions, ...(modsTab === "logos" && countryPickerActions(redrawMods)) },
    (screen) => {
      if (isNew) screen.querySelector(".choice.on")?.scrollIntoView({ block: "nearest" });
      fitTextToWidth(screen.querySelectorAll<HTMLElement>(".spot b"), smallestName, true);
      if (modsTab === "logos") wireCountryLeaguePicker(screen, redrawMods);
    },
  );
  // One draw only: later redraws must not scroll the list back to the new pack.
  modsState.justInstalledPackId = "";
}

function lookIntoCatalogue(): void {
  if (!catalogueAddress) return;
  if (wallClock() - modsState.lastCatalogueCheck > catalogueRest) {
    // Noted before the request goes out, so a redraw in the meantime doesn't send a second one.
    // The redraw that follows an unreachable catalogue also falls within the rest and can't start
    // a loop.
    modsState.lastCatalogueCheck = wallClock();
    void refreshCatalogue(catalogueAddress).then((changed) => {
      if (changed || !isCatalogueReachable()) redrawMods();
    });
  }
  // Not bound to the rest period: each draw asks for the previews of the entries known so far,
  // without waiting for them.
  for (const entry of cachedCatalogue()) void fetchPackPreview(entry);
}

/**
 * Wraps an action that finishes at once: it changes the state first, then the screen is drawn from
 * it. Installing and importing go without it, since they redraw at their own moments.
 */
const change = (act: (value: string) => void) => (value: string) => {
  act(value);
  redrawMods();
};

/**
 * The names are those of the data attributes in the HTML of both tabs. fillMenuScreen adds `back`
 * itself.
 */
const actions: MenuActions = {
  modtab: change((tab) => {
    modsState.modsTab = tab as typeof modsState.modsTab;
  }),
  pack: change((id) => {
    modsState.selectedPackId = id;
  }),
  "pack-club": change((club) => {
    modsState.packDetailClub = club;
  }),
  "pack-on": change((on) => setPackEnabled(selectedEntry()!.id, on !== "")),
  remove: change((id) => {
    modsState.selectedPackId = id;
    removePack(id);
    // packsOn() is asked after the removal, so the text depends on the packs that are left.
    showToast(
      modsPort.packsOn() > 0
        ? translate(
            "Paket kaldırıldı. Adlar artık açık kalan paketlerden geliyor.",
            "Pack removed. The names now come from the packs that are still on.",
          )
        : translate(
            "Paket kaldırıldı: kulüp, lig, kupa ve oyuncu adları kurgusal.",
            "Pack removed: club, league, cup and player names are fictional again.",
          ),
    );
  }),
  install: (id) => void installPack(id),
  import: () => {
    // A second import can't begin while one runs. The hidden file input belongs to the whole menu
    // and serves the crests as well.
    if (!modsState.packImportRunning) pickLocalFile(queryMainMenu<HTMLInputElement>(".mm-bak")!, importFile);
  },
  ...crestActions,
};

/**
 * Selects the pack in any case, but downloads it only if the catalogue still lists it and no other
 * installation is running; otherwise it ends with a plain redraw.
 */
async function installPack(id: string): Promise<void> {
  modsState.selectedPackId = id;
  const entry = cachedCatalogue().find((published) => published.id === id);
  if (entry && !modsState.installingPackId) {
    modsState.installingPackId = id;
    redrawMods();
    const told = await unlessRefused(async () => {
      // Loaded on first use. As it stands inside unlessRefused, a failure to load this module is
      // reported like a failed download.
      const { downloadPack } = await import("../world_data/packs/pack_download.ts");
      const { persisted } = await downloadPack(entry);
      // Set only after the download has succeeded, so the next draw scrolls to the pack; after a
      // failure it stays as it was.
      modsState.justInstalledPackId = id;
      return persisted ? installedText() : unsavedText();
    });
    // Reached after failures too, because unlessRefused turns them into a text instead of
    // throwing. Otherwise the flag would block further installations.
    modsState.installingPackId = "";
    showToast(told);
  }
  redrawMods();
}

async function importFile(file: File): Promise<void> {
  modsState.packImportRunning = true;
  redrawMods();
  // Gives the browser time to show the running import before the heavy work begins.
  await painted();
  const told = await unlessRefused(async () => {
    const { importPackFile } = await import("../world_data/packs/pack_import.ts");
    const imported = await importPackFile(file);
    if (imported.kind === "pack") {
      modsState.selectedPackId = modsState.justInstalledPackId = imported.pack.id;
    }
    // The player is taken to the tab where the imported file shows up, whichever tab the import
    // began on.
    modsState.modsTab = imported.kind === "pack" ? "packs" : "logos";
    return importedText(imported);
  });
  modsState.packImportRunning = false;
  redrawMods();
  showToast(told);
}

/** A large file holds up the page. */
const painted = (): Promise<void> => new Promise((resolve) => after(30, resolve));

/** What to tell the player. */
async function unlessRefused(work: () => Promise<string>): Promise<string> {
  try {
    // The await matters: returning the bare promise would leave the try block before a rejection
    // arrives, and the catch would miss it.
    return await work();
  } catch (error) {
    // A Refusal carries a message meant for the player, shown as it is. Other errors go to the
    // console, and the player gets a general sentence.
    if (error instanceof Refusal) return error.message;
    console.error(error);
    return translate("Dosya okunamadı", "The file couldn't be read");
  }
}

const installedText = (): string =>
  translate(
    "Kuruldu: kulüpler, ligler ve kupalar paketin adlarıyla. Paketin kadroları hızlı maçta hemen, kariyerde yeni kariyerle sahada.",
    "Installed: clubs, leagues and cups now carry the pack's names. The pack's squads play in Quick match right away, and in Career from your next new career.",
  );

const unsavedText = (): string =>
  translate(
    "Kuruldu ama cihaz kaydedemedi: oyunu kapatınca paket kalkar.",
    "Installed, but the device couldn't save it: the pack goes when you close the game.",
  );

function importedText({ kind, pack, persisted }: ImportedPack): string {
  const t = pack.title;
  // Comes first because the warning applies to both kinds of pack and matters more than what the
  // pack contains.
  if (!persisted) {
    return translateWith(
      '"{t}" kuruldu ama cihaz kaydedemedi: oyunu kapatınca paket kalkar.',
      '"{t}" installed, but the device couldn\'t save it: the pack goes when you close the game.',
      { t },
    );
  }
  if (kind === "crests") {
    // `n` is the formatted number to print, `count` the plain one that chooses between "club has a
    // new crest" and "clubs have new crests".
    return translateWith(
      '"{t}" kuruldu: {n} kulübün arması değişti.',
      '"{t}" installed: {n} {count:club has a new crest|clubs have new crests}.',
      { t, n: formatCount(pack.count), count: pack.count },
    );
  }
  // Only a pack with world files gets the sentence about squads and the running career; the others
  // are just reported as installed.
  return pack.worldFiles
    ? translateWith(
        '"{t}" kuruldu. Kulüpleri ve kadroları hızlı maçta hemen, kariyerde yeni kariyerle sahada; süren kariyerin kendi adlarını korur.',
        '"{t}" installed. Its clubs and squads play in Quick match right away, and in Career from your next new one; your running career keeps its own names.',
        { t },
      )
    : translateWith('"{t}" kuruldu.', '"{t}" installed.', { t });
}
