/*
 * Builds the crest tab of the mods screen and carries out its actions. renderCrests returns the
 * HTML: the installed crest packs on one side, the clubs of the chosen league on the other. Its
 * data attributes lead to crestActions, which the mods screen merges into its own actions. A
 * club's picture can be the player's own or come from a pack, and the own one decides what the
 * tile offers. After each change the tab is redrawn and a toast tells what happened.
 */
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { clubCrestMarkup } from "../markup/crest_drawing.ts";
import { clubNameMarkup, escapeHtml } from "../markup/markup.ts";
import { showToast } from "../markup/toast.ts";
import { type BuiltInClub, getClubName } from "../model/club_registry.ts";
import { pickLocalFile } from "../platform/files.ts";
import {
  hasClubLogo,
  hasCrestPicture,
  importClubLogo,
  removeClubLogo,
} from "../world_data/packs/club_logos.ts";
import { type CrestPackEntry, crestPackList, removeCrestPack } from "../world_data/packs/crest_packs.ts";
import { Refusal } from "../world_data/packs/refusal.ts";
import { leagueClubs } from "../world_data/playable_countries.ts";
import { chosenLeague, renderCountryLeaguePicker } from "./country_picker.ts";
import { type MenuActions, queryMainMenu } from "./menu.ts";
import { formatCount, packImportButtonHtml, redrawMods } from "./mods_state.ts";

/**
 * Only returns text; renderModsScreen puts it on the page and connects the country picker
 * afterwards.
 */
export function renderCrests(): string {
  const packs = crestPackList();
  const n = packs.length;
  // There may be no league: the attribute below is then empty, and leagueClubs gets the missing
  // value as it is.
  const league = chosenLeague();
  const title = n
    ? translateWith("{n} paket kurulu", "{n} {n:pack|packs} installed", { n })
    : translate("Henüz arma paketi yok", "No crest packs yet");
  return `<div class="sides crests">
    <div class="packets scroll" tabindex="0" aria-label="${translate("Arma paketleri", "Crest packs")}">
      <section class="panel"><p class="small soft">${translate("Arma paketleri", "Crest packs")} · ${translate("bu cihazda", "on this device")}</p>
        <h2 class="heading">${title}</h2>
        <p class="small">${translate(
          "Resmî armalar oyunla gelmez. Arma paketi bir dosyada birçok kulübün görselini getirir; tek bir kulübe sağdan kendi görselini de seçebilirsin. Hepsi yalnız bu cihazda kalır.",
          "Official crests don't come with the game. A crest pack brings images for many clubs in one file; you can also pick your own image for a single club on the right. Everything stays on this device.",
        )}</p></section>
      ${packs.map(packet).join("")}
      ${packImportButtonHtml("crests")}
    </div>
    <div class="album">
      ${renderCountryLeaguePicker()}
      <div class="tiles scroll" tabindex="0" aria-label="${translate("Kulüpler", "Clubs")}" data-league="${escapeHtml(league?.id ?? "")}">${leagueClubs(league).map(place).join("")}</div>
    </div>
  </div>`;
}

function packet({ id, title, author, count, version }: CrestPackEntry): string {
  // The value is escaped here because a pack's version is free text; the name is a label of the
  // game and goes in unchanged.
  const fact = (name: string, value: string) => `<div><dt>${name}</dt><dd>${escapeHtml(value)}</dd></div>`;
  return `<article class="packet"><header><b>${translate("Arma paketi", "Crest pack")}</b><span>${escapeHtml(author)}</span></header>
    <h2>${escapeHtml(title)}</h2>
    <footer><dl class="facts">${fact(translate("Kulüp", "Clubs"), formatCount(count))}${fact(translate("Sürüm", "Version"), version)}</dl>
      <button type="button" class="key" data-remove-crests="${escapeHtml(id)}">${translate("Kaldır", "Remove")}</button></footer>
  </article>`;
}

/** Where a club's picture is stuck on. */
function place({ id, name, colors }: BuiltInClub): string {
  const isOwn = hasClubLogo(id);
  // Three cases follow. An own picture gives "Change" and a remove button, one from a pack gives
  // "From a pack · change" without that button, and none at all gives "+ Add crest".
  const isFilled = isOwn || hasCrestPicture(id);
  const line = isOwn
    ? translate("Değiştir", "Change")
    : isFilled
      ? translate("Paketten · değiştir", "From a pack · change")
      : translate("+ Arma ekle", "+ Add crest");
  const club = escapeHtml(id);
  // Plain text at this point, with the club's name in it; it is escaped below, where it becomes an
  // attribute.
  const label = translateWith("{name} armasını kaldır", "Remove {name} crest", { name });
  // The remove button stands beside the tile's button, not inside it, as HTML allows no button
  // within another. It takes away only the player's own picture; crests from a pack go with the
  // whole pack.
  return `<div class="place"><button type="button" class="spot${isFilled ? " card paper own" : ""}" data-logo="${club}">${clubCrestMarkup("crest", id, ...colors)}<span><b>${clubNameMarkup(id, name)}</b><small>${line}</small></span></button>${
    isOwn
      ? `<button type="button" class="key bare" data-remove-logo="${club}" aria-label="${escapeHtml(label)}">×</button>`
      : ""
  }</div>`;
}

export const crestActions: MenuActions = {
  // Uses the same hidden file input as the import of packs, here with a filter for images. The
  // club is held by the callback until a file has been chosen.
  logo: (club) =>
    pickLocalFile(
      queryMainMenu<HTMLInputElement>(".mm-bak")!,
      (file) => void giveLogo(club, file),
      "image/*",
    ),
  "remove-logo": (club) => {
    // Must come before the toast is worded: hasCrestPicture then tells whether a pack still has a
    // picture for the club or the shield returns.
    removeClubLogo(club);
    redrawMods();
    showToast(
      hasCrestPicture(club)
        ? translate(
            "Arma kaldırıldı: paketteki arma geri geldi.",
            "Crest removed: the one from the pack is back.",
          )
        : translate(
            "Arma kaldırıldı: kulüp renklerindeki kalkan geri geldi.",
            "Crest removed: the shield in club colours is back.",
          ),
    );
  },
  "remove-crests": (id) => void removeCrests(id),
};

/**
 * Has three outcomes, each with its own text: stored, in use but not saved on the device, and
 * failed. The first two differ only in the value importClubLogo resolves to, the last arrives as
 * an error.
 */
async function giveLogo(club: string, file: File): Promise<void> {
  let told: string;
  try {
    const stored = await importClubLogo(club, file);
    told = stored
      ? translateWith("{name} arması eklendi.", "{name} crest added.", { name: getClubName(club) })
      : translate(
          "Arma eklendi ama cihaz kaydedemedi: oyunu kapatınca gider.",
          "Crest added, but the device couldn't save it: it goes when you close the game.",
        );
  } catch (error) {
    // A Refusal explains itself to the player; for other errors a general sentence has to do.
    told =
      error instanceof Refusal
        ? error.message
        : translate("Görsel açılamadı", "The image couldn't be opened");
  }
  // Runs after a failure as well, so the tile shows the state that really holds before the message
  // appears.
  redrawMods();
  showToast(told);
}

async function removeCrests(id: string): Promise<void> {
  // Looked up before the removal, since the list may no longer have the pack afterwards. An id
  // that isn't found gives an empty title, and the removal is still attempted.
  const title = crestPackList().find((pack) => pack.id === id)?.title ?? "";
  // Awaited so that the redraw and the message come only after the pack has been removed; if the
  // removal fails, neither happens.
  await removeCrestPack(id);
  redrawMods();
  showToast(
    translateWith(
      '"{t}" kaldırıldı: kulüpler kendi armalarına döndü.',
      '"{t}" removed: the clubs are back to their own crests.',
      { t: title },
    ),
  );
}
