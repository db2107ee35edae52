/*
 * Lets the player choose a country and one of its leagues. The choice lives in countryBoard; the
 * render functions turn it into HTML, and the actions change it and ask for a redraw, so the
 * markup is never patched by hand. wireCountryLeaguePicker has to run once that HTML is on the
 * screen: it scrolls to the choice and loads the world index, whose arrival causes another redraw.
 */
import "./country_picker.css";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { flagMarkup } from "../markup/flags.ts";
import { escapeHtml } from "../markup/markup.ts";
import {
  type PlayableCountry,
  type PlayableLeague,
  playableCountries,
} from "../world_data/playable_countries.ts";
import { namesLanguageOfCountry, worldCountryName } from "../world_data/world_queries.ts";
import { getWorldIndex, loadWorldIndex } from "../world_data/world_store.ts";
import type { MenuActions } from "./menu.ts";
import { localeCountry } from "./quick_prefs.ts";

/** What is chosen, by id; nothing chosen is the user's own country, and its first league. */
const countryBoard = { country: "", league: "", open: false, worldMissing: false };

function chosenCountry(countries = playableCountries()): PlayableCountry {
  // An empty id and one that is not in the list both fall back to the user's own country, so there
  // is always a country to draw.
  return countries.find(({ id }) => id === countryBoard.country) ?? localeCountry();
}

export function chosenLeague({ leagues } = chosenCountry()): PlayableLeague | undefined {
  // An id from another country is not found here and gives the first league. The result is
  // undefined only when the country has no leagues at all.
  return leagues.find(({ id }) => id === countryBoard.league) ?? leagues[0];
}

/** The key that names the country, the tabs of its leagues and, when open, the board of all countries. */
export function renderCountryLeaguePicker(): string {
  const countries = playableCountries();
  const country = chosenCountry(countries);
  // While the world index is absent, a line under the tabs says that it is loading, or offers the
  // retry key once a load has failed. The board is added after the picker, only while it is open.
  return `<div class="picker">
    <button type="button" class="key" data-countries aria-haspopup="dialog" aria-expanded="${countryBoard.open}">
      ${flagMarkup(country.id)}<b>${country.id.toUpperCase()}</b><span>${escapeHtml(worldCountryName(country))}</span>▾
    </button>
    ${leagueTabs(country)}
    ${getWorldIndex() ? "" : countryBoard.worldMissing ? retryKey(translate("Ülkeleri yükle", "Load countries")) : loadingNote()}
  </div>${countryBoard.open ? boardMarkup(countries, country) : ""}`;
}

function leagueTabs(country: PlayableCountry): string {
  const { id: countryId, leagues } = country;
  const chosen = chosenLeague(country);
  // Tier numbers appear only from three leagues up, and only for a league that has a tier; two
  // tabs show plain names.
  const deep = leagues.length > 2;
  const tabs = leagues.map(({ id, name, tier }) => {
    const on = id === chosen?.id;
    const number = deep && tier ? `<small>${tier}</small>` : "";
    // The name is marked with the language of its country, which may differ from that of the page.
    // The id in data-lg is the value the lg action stores.
    return `<button type="button" role="tab" class="tab${on ? " on" : ""}" aria-selected="${on}" data-lg="${escapeHtml(id)}">${number}<span lang="${namesLanguageOfCountry(countryId)}">${escapeHtml(name)}</span></button>`;
  });
  return `<div class="tabs" role="tablist" aria-label="${translate("Lig", "League")}">${tabs.join("")}</div>`;
}

const loadingNote = (): string =>
  `<p class="loading">${translate("Dünya yükleniyor…", "Loading the world…")}</p>`;

const retryKey = (label: string): string =>
  `<button type="button" class="key small" data-retry>${label}</button>`;

function boardMarkup(countries: readonly PlayableCountry[], chosen: PlayableCountry): string {
  const leagues = countries.reduce((sum, country) => sum + country.leagues.length, 0);
  // The backdrop carries data-shut just as the cross does, so both name the shut action. Inside
  // the list, the loading note or the retry key follows the tiles for as long as the index is
  // absent.
  return `<div class="mq-board sheet" data-shut><div role="dialog" aria-modal="true" aria-label="${translate("Ülke seç", "Choose a country")}">
    <header>
      <h2 class="heading">${translate("Ülke", "Country")}</h2>
      <span class="soft">${worldSize(countries.length, leagues)}</span>
      <button type="button" class="mq-shut key bare" data-shut aria-label="${translate("Kapat", "Close")}">✕</button>
    </header>
    <div class="countries tiles scroll">
      ${countries.map((country) => countryTile(country, country.id === chosen.id)).join("")}
      ${getWorldIndex() ? "" : `<div class="empty">${countryBoard.worldMissing ? missingNote() : loadingNote()}</div>`}
    </div>
  </div></div>`;
}

const missingNote = (): string =>
  `<p>${translate("Diğer ülkeler yüklenemedi.", "The other countries couldn't be loaded.")}</p>
  ${retryKey(translate("Yeniden dene", "Try again"))}`;

function countryTile(country: PlayableCountry, on: boolean): string {
  const { id, leagues } = country;
  const clubs = leagues.reduce((sum, league) => sum + league.clubs.length, 0);
  // Only the chosen tile asks for the focus, so the keyboard starts from the present choice when
  // the board opens.
  return `<button type="button" class="country${on ? " on" : ""}" aria-pressed="${on}" data-cc="${escapeHtml(id)}"${on ? " autofocus" : ""}>
    ${flagMarkup(id)}<b>${escapeHtml(worldCountryName(country))}</b>
    <small>${escapeHtml(id.toUpperCase())} · ${countrySize(leagues.length, clubs)}</small>
  </button>`;
}

/** Every change ends with `redraw`. */
export function countryPickerActions(redraw: () => void): MenuActions {
  // Wraps an action so that the state is changed first and the redraw already sees it.
  const change = (act: (value: string) => void) => (value: string) => {
    act(value);
    redraw();
  };
  const close = () => {
    countryBoard.open = false;
  };
  // The names match the data attributes in the markup: data-countries, data-shut, data-lg, data-cc
  // and data-retry.
  return {
    countries: change(() => {
      countryBoard.open = true;
    }),
    shut: change(close),
    lg: change((league) => {
      countryBoard.league = league;
    }),
    cc: change((country) => {
      countryBoard.country = country;
      // Forgets the league of the former country. Otherwise coming back to that country later
      // would bring its old league back instead of the first.
      countryBoard.league = "";
      close();
    }),
    retry: change(() => {
      // Does not load by itself: the redraw leads to wireCountryLeaguePicker, which sends for the
      // world again now that the flag is down.
      countryBoard.worldMissing = false;
    }),
  };
}

/** After every drawing: what is chosen comes into sight, and the world is sent for. */
export function wireCountryLeaguePicker(screen: HTMLElement, redraw: () => void): void {
  const tab = screen.querySelector<HTMLElement>(".tab.on");
  // The chosen tab is brought to the middle of the strip. A tab 100 wide at 300 in a strip of 400
  // gives 300 - 150 = 150; a result below zero is held at the start by the browser.
  const tabs = tab?.parentElement;
  // not scrollIntoView: the Tab key would go on from there
  if (tabs) tabs.scrollLeft = tab.offsetLeft - (tabs.clientWidth - tab.offsetWidth) / 2;
  // Finds nothing while the board is closed, and then does nothing.
  screen.querySelector(".mq-board .country.on")?.scrollIntoView({ block: "center" });
  // Without the second condition a failed load would redraw, come back here and load again without
  // end.
  if (!getWorldIndex() && !countryBoard.worldMissing) {
    void loadWorldIndex().then((index) => {
      // Recorded even if the screen has gone, so that the next drawing knows how the load ended.
      countryBoard.worldMissing = !index;
      // A screen that was removed or hidden has no rectangles. Redrawing then could bring the
      // picker back over whatever the player has opened since.
      if (screen.getClientRects().length > 0) redraw();
    });
  }
}

function worldSize(n: number, leagues: number): string {
  return translateWith("{n} ülke · {leagues} lig", "{n} {n:country|countries} · {leagues} leagues", {
    n,
    leagues,
  });
}

function countrySize(leagues: number, clubs: number): string {
  return translateWith(
    "{leagues} lig · {clubs} kulüp",
    "{leagues} {leagues:league|leagues} · {clubs} clubs",
    { leagues, clubs },
  );
}
