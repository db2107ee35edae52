/*
 * Builds the quick match screen, where the user picks a home club and an opponent and kicks off.
 * The choices live in `quickMatch`, except the home club, which is read from the stored
 * preferences. `renderQuickMatchSetup` writes the whole screen anew from both, and the handlers
 * from `actions` change the state and call it again. `kickOff` loads the squads the two clubs
 * need, then closes the menu and starts the match, unless the user has made another choice or left
 * the screen meanwhile.
 */
import "./quick_match.css";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { clubCrestMarkup } from "../markup/crest_drawing.ts";
import { fitTextToWidth } from "../markup/fit_text.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../markup/markup.ts";
import { starsSvg } from "../markup/stars.ts";
import { showToast } from "../markup/toast.ts";
import { abilityOfLevel, abilityStars } from "../model/ability.ts";
import { type BuiltInClub, findClub, topTierClubs } from "../model/club_registry.ts";
import { type Kit, resolveKitClash } from "../model/kits.ts";
import { findPackSquad } from "../world_data/packs/pack_store.ts";
import { leagueClubs } from "../world_data/playable_countries.ts";
import { countryOfClubId, squadCountry } from "../world_data/world_queries.ts";
import { getWorldIndex, loadCountry } from "../world_data/world_store.ts";
import {
  chosenLeague,
  countryPickerActions,
  renderCountryLeaguePicker,
  wireCountryLeaguePicker,
} from "./country_picker.ts";
import {
  closeMainMenu,
  fillMenuScreen,
  hasMenuScreen,
  isMenuScreenOnShow,
  type MenuActions,
  mainMenuHandlers,
  menuBackKeyHtml,
  showMenuScreen,
} from "./menu.ts";
import { preferredHomeClub, readPrefs, writePrefs } from "./quick_prefs.ts";

type Slot = "home" | "away";

/** The home club is the remembered one. */
const quickMatch = {
  /** null: whoever comes */
  away: null as BuiltInClub | null,
  /** which side the next tapped club takes */
  slot: "home" as Slot,
  /** the dice were rolled just now */
  rolling: false,
  /** stands for a kick-off that waits for its squads; another choice calls it off */
  kickOff: null as object | null,
};

/**
 * Safe to call after any change, as it keeps nothing from the previous markup. The tiles come from
 * the league chosen in the picker, so home and away may both be clubs that aren't among them.
 */
export function renderQuickMatchSetup(): void {
  const home = preferredHomeClub();
  // A club can't play itself: when the new home club was the opponent, the opponent is open again.
  if (quickMatch.away?.id === home.id) quickMatch.away = null;
  const { away, slot } = quickMatch;
  const league = chosenLeague();
  const clubs = leagueClubs(league);

  fillMenuScreen(
    "quick",
    `<header>${menuBackKeyHtml()}<h1>${translate("Hızlı maç", "Quick match")}</h1>
      <span class="soft cut">${
        slot === "home"
          ? translate("Takımını seç", "Pick your team")
          : translate("Rakibini seç ya da zar at", "Pick an opponent or roll the dice")
      }</span></header>
    <div class="set-up">
      ${renderCountryLeaguePicker()}
      <div class="clubs tiles scroll" data-league="${escapeHtml(league?.id ?? "")}">
        ${clubs.map((club) => clubTile(club, home, away)).join("")}
      </div>
      ${matchCard(home, away, slot)}
    </div>`,
    { ...countryPickerActions(renderQuickMatchSetup), ...actions(home, clubs) },
    (screen) => {
      // Texts can be measured only once the markup is on the page, so this waits for the screen.
      fitTextToWidth(screen.querySelectorAll<HTMLElement>(".tile b, .slot b"), 12);
      wireCountryLeaguePicker(screen, renderQuickMatchSetup);
    },
  );
  // The roll is shown by one rendering only; without this the next choice would set the dice
  // rolling again.
  quickMatch.rolling = false;
}

function clubTile(club: BuiltInClub, home: BuiltInClub, away: BuiltInClub | null): string {
  const { id, name, colors, level } = club;
  // An empty role is also what leaves out the class and the tag further down, because `role && …`
  // then yields the empty string.
  const role = id === home.id ? "home" : id === away?.id ? "away" : "";
  const tag = role === "home" ? translate("Sen", "You") : translate("Rakip", "Opp.");
  return `<button type="button" class="tile${role && ` ${role} on`}" style="${kitColourVariables(colors)}" data-club="${escapeHtml(id)}" aria-pressed="${role !== ""}">
    ${clubCrestMarkup("crest", id, ...colors)}${starsSvg(abilityStars(abilityOfLevel(level)))}
    <b>${clubNameMarkup(id, name)}</b>${role && `<em class="tag">${tag}</em>`}
  </button>`;
}

function matchCard(home: BuiltInClub, away: BuiltInClub | null, slot: Slot): string {
  // Without an opponent there is no clash to settle: `kits` is null, and the home plate keeps the
  // club's own colours.
  const kits = away && resolveKitClash(home.colors, away.colors);
  // Only the main colour is compared, so a kit that differs just in its second colour isn't called
  // the away kit.
  const changed = kits && kits.away[0] !== away.colors[0];
  const second = changed ? ` · ${translate("ikinci forma", "away kit")}` : "";
  // While a kick-off waits, its button is disabled and tells of the loading, so it can't be
  // pressed twice.
  const loading = quickMatch.kickOff !== null;
  return `<section class="match-card card paper">
    <h2 class="heading">${translate("Maç kartı", "Match card")}</h2>
    ${plate("home", slot, home, kits?.home ?? home.colors, translate("Ev sahibi · senin takımın", "Home · your team"))}
    <div class="between"><b class="vs">VS</b>
      <button type="button" class="key small dice${quickMatch.rolling ? " rolling" : ""}" data-dice
        aria-label="${translate("Zar at: bu ligden rastgele rakip", "Roll the dice: a random opponent from this league")}">
        ${dice}${translate("Zar at", "Roll the dice")}</button>
    </div>
    ${plate("away", slot, away, kits?.away, translate("Deplasman", "Away") + second)}
    <p class="squads small soft">${squadsNote(home, away)}</p>
    <button type="button" class="key gold" data-kick-off${loading ? " disabled" : ""}>${
      loading ? translate("Kadrolar geliyor…", "Loading squads…") : translate("Maça çık", "Kick off")
    }</button>
  </section>`;
}

/**
 * One side of the match card, which is also the button that chooses the side the next tapped club
 * takes. With no club it shows a question mark and "Random opponent"; with no kit it sets no
 * colours of its own.
 */
function plate(
  side: Slot,
  slot: Slot,
  club: BuiltInClub | null,
  kit: Kit | undefined,
  label: string,
): string {
  const on = side === slot;
  const style = kit ? ` style="${kitColourVariables(kit)}"` : "";
  const crest = club
    ? clubCrestMarkup("crest", club.id, ...club.colors)
    : '<i class="crest unknown" aria-hidden="true">?</i>';
  const name = club ? clubNameMarkup(club.id, club.name) : translate("Rastgele rakip", "Random opponent");
  return `<button type="button" class="plate slot${on ? " on" : ""}"${style} data-slot="${side}" aria-pressed="${on}">
    ${crest}<span><b>${name}</b><small>${label}</small></span>
  </button>`;
}

const dice =
  '<svg viewBox="0 0 20 20" aria-hidden="true"><rect x="1" y="1" width="18" height="18" rx="4" fill="currentColor"/>' +
  '<g fill="var(--raised)"><circle cx="6" cy="6" r="1.8"/><circle cx="14" cy="6" r="1.8"/><circle cx="10" cy="10" r="1.8"/>' +
  '<circle cx="6" cy="14" r="1.8"/><circle cx="14" cy="14" r="1.8"/></g></svg>';

/**
 * Tells where the players come from, first match wins: the world's season if either club belongs
 * to one of its countries, then a data pack that has the home squad, else the word that they are
 * fictional. The last one links to the mods only if that screen exists.
 */
function squadsNote(home: BuiltInClub, away: BuiltInClub | null): string {
  const season = getWorldIndex()?.season;
  if (season && [home, away].some((club) => club && countryOfClubId(club.id))) {
    const label = escapeHtml(season);
    return `${translate("Kadrolar:", "Squads:")} <b>${seasonText(label)}</b>`;
  }
  // Only the home club is looked up here; a pack that covers just the opponent isn't named.
  const pack = findPackSquad(home.id)?.pack;
  if (pack) return `${translate("Kadrolar:", "Squads:")} <b>${escapeHtml(pack.title)}</b>`;
  if (!hasMenuScreen("mods")) return translate("Oyuncular kurgusal.", "Players are fictional.");
  const mods = `<button type="button" class="link" data-mods>${translate("Modlar", "Mods")}</button>`;
  return translateWith(
    "Oyuncular kurgusal. Veri paketleri {mods}'da.",
    "Players are fictional. Data packs in {mods}.",
    { mods },
  );
}

function seasonText(season: string): string {
  return translateWith("{season} sezonu", "{season} season", { season });
}

/**
 * The handlers hold the home club and the tiles of the rendering they were made for, which is why
 * each rendering makes new ones.
 */
function actions(home: BuiltInClub, clubs: readonly BuiltInClub[]): MenuActions {
  const choice = (choose: (value: string) => void) => (value: string) => {
    // Dropping the token calls off a waiting kick-off, so a match can't start with clubs that have
    // just been changed.
    quickMatch.kickOff = null;
    choose(value);
    renderQuickMatchSetup();
  };
  return {
    club: choice((id) => takeClub(findClub(id), home)),
    slot: choice((side) => {
      quickMatch.slot = side as Slot;
    }),
    dice: choice(() => {
      // The present opponent is left out so that a roll brings a new one. If nobody else remains,
      // `pickAny` gives undefined and the old opponent stays.
      const others = clubs.filter(({ id }) => id !== home.id && id !== quickMatch.away?.id);
      quickMatch.away = pickAny(others) ?? quickMatch.away;
      quickMatch.rolling = true;
    }),
    // This one changes no choice, so the token stays; `kickOff` notices by itself that another
    // screen is on show.
    mods: () => showMenuScreen("mods"),
    "kick-off": () => {
      // A league with one club or none may offer no opponent, so the built-in top tier steps in.
      const opponents = clubs.length > 1 ? clubs : topTierClubs;
      // A random opponent goes straight to the match and isn't stored, so the card goes on saying
      // "Random opponent" while the squads load.
      void kickOff(home, quickMatch.away ?? pickAny(opponents.filter(({ id }) => id !== home.id))!);
    },
  };
}

/**
 * An unknown id changes nothing. A home club is stored with its full record, for a start at which
 * the world isn't loaded yet, and the turn passes to the opponent. Tapping the home club as
 * opponent has no effect.
 */
function takeClub(club: BuiltInClub | undefined, home: BuiltInClub): void {
  if (!club) return;
  if (quickMatch.slot === "home") {
    writePrefs({ ...readPrefs(), home: club.id, homeClub: club });
    quickMatch.slot = "away";
  } else if (club.id !== home.id) quickMatch.away = club;
}

/**
 * An empty list gives undefined, as its index 0 holds nothing.
 */
const pickAny = <T>(list: readonly T[]): T | undefined => list[Math.floor(Math.random() * list.length)];

/** Waits for the squads. The player may have gone elsewhere by then, or chosen again. */
async function kickOff(home: BuiltInClub, away: BuiltInClub): Promise<void> {
  // Each call makes its own empty object, and comparing by identity tells this kick-off from a
  // later one.
  const waiting = {};
  quickMatch.kickOff = waiting;
  // Rendered after the token is set, since that is what shows the button as loading.
  renderQuickMatchSetup();
  // The set loads a country once when both clubs are from it; a club without a country to load
  // adds nothing.
  const countries = new Set([home, away].flatMap(({ id }) => squadCountry(id) ?? []));
  const files = await Promise.all([...countries].map(loadCountry));
  // Another choice has cleared the token, or a newer kick-off replaced it; that one must keep its
  // own, so nothing is touched here.
  if (quickMatch.kickOff !== waiting) return;
  quickMatch.kickOff = null;
  if (!isMenuScreenOnShow("quick")) return;
  closeMainMenu();
  mainMenuHandlers.start(home, away);
  // A file that is undefined doesn't hold up the match; the user is told after it has started.
  if (files.includes(undefined)) {
    showToast(
      translate(
        "Kadro yüklenemedi: takım bu maça geçici oyuncularla çıkıyor.",
        "The squad couldn't be loaded: the team plays this match with stand-ins.",
      ),
    );
  }
}
