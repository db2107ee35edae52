import "./country_picker.css";
import { translate } from "../i18n/translate.ts";
import { flagMarkup } from "../markup/flags.ts";
import { escapeHtml } from "../markup/markup.ts";
import { namesLanguageOfCountry, worldCountryName } from "../world_data/world_queries.ts";
import { getWorldIndex, loadWorldIndex } from "../world_data/world_store.ts";
import { type PlayableCountry, type PlayableLeague, playableCountries } from "./playable_countries.ts";
import { localeCountry } from "./quick_prefs.ts";

/** What is chosen, by id; nothing chosen is the user's own country, and its first league. */
const countryBoard = { country: "", league: "", open: false, worldMissing: false };

function chosenCountry(countries = playableCountries()): PlayableCountry {
  return countries.find(({ id }) => id === countryBoard.country) ?? localeCountry();
}

export function chosenLeague({ leagues } = chosenCountry()): PlayableLeague | undefined {
  return leagues.find(({ id }) => id === countryBoard.league) ?? leagues[0];
}

/** The key that names the country, the tabs of its leagues and, when open, the board of all countries. */
export function renderCountryLeaguePicker(): string {
  const countries = playableCountries();
  const country = chosenCountry(countries);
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
  const deep = leagues.length > 2;
  const tabs = leagues.map(({ id, name, tier }) => {
    const on = id === chosen?.id;
    const number = deep && tier ? `<small>${tier}</small>` : "";
    return `<button type="button" role="tab" class="tab${on ? " on" : ""}" aria-selected="${on}" data-lg="${escapeHtml(id)}">${number}<span lang="${namesLanguageOfCountry(countryId)}">${escapeHtml(name)}</span></button>`;
  });
  return `<div class="tabs${deep ? " deep" : ""}" role="tablist" aria-label="${translate("Lig", "League")}">${tabs.join("")}</div>`;
}

const loadingNote = (): string =>
  `<p class="loading">${translate("Dünya yükleniyor…", "Loading the world…")}</p>`;

const retryKey = (label: string): string =>
  `<button type="button" class="key small" data-retry>${label}</button>`;

function boardMarkup(countries: readonly PlayableCountry[], chosen: PlayableCountry): string {
  const leagues = countries.reduce((sum, country) => sum + country.leagues.length, 0);
  return `<div class="mq-board sheet"><div role="dialog" aria-modal="true" aria-label="${translate("Ülke seç", "Choose a country")}">
    <header>
      <h2 class="heading">${translate("Ülke", "Country")}</h2>
      <span class="soft">${worldSize(countries.length, leagues)}</span>
      <button type="button" class="mq-shut key bare" aria-label="${translate("Kapat", "Close")}">✕</button>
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
  return `<button type="button" class="country${on ? " on" : ""}" aria-pressed="${on}" data-cc="${escapeHtml(id)}">
    ${flagMarkup(id)}<b>${escapeHtml(worldCountryName(country))}</b>
    <small>${escapeHtml(id.toUpperCase())} · ${countrySize(leagues.length, clubs)}</small>
  </button>`;
}

/** Every change ends with `redraw`, and so does the arrival of the world while the screen is still on show. */
export function wireCountryLeaguePicker(screen: HTMLElement, redraw: () => void): void {
  const change = (act: () => void) => {
    const wasOpen = countryBoard.open;
    act();
    redraw();
    if (wasOpen && !countryBoard.open) screen.querySelector<HTMLElement>("[data-countries]")!.focus();
  };
  const onTap = (selector: string, act: (key: HTMLElement) => void) => {
    for (const key of screen.querySelectorAll<HTMLElement>(selector)) {
      key.onclick = () => change(() => act(key));
    }
  };
  const close = () => {
    countryBoard.open = false;
  };
  onTap("[data-countries]", () => {
    countryBoard.open = !countryBoard.open;
  });
  onTap(".mq-shut", close);
  onTap("[data-lg]", (key) => {
    countryBoard.league = key.dataset["lg"]!;
  });
  onTap("[data-cc]", (key) => {
    countryBoard.country = key.dataset["cc"]!;
    countryBoard.league = "";
    close();
  });
  onTap("[data-retry]", () => {
    countryBoard.worldMissing = false;
  });

  const tab = screen.querySelector<HTMLElement>(".tab.on");
  const tabs = tab?.parentElement;
  // not scrollIntoView: the Tab key would go on from there
  if (tabs) tabs.scrollLeft = tab.offsetLeft - (tabs.clientWidth - tab.offsetWidth) / 2;
  const board = screen.querySelector<HTMLElement>(".mq-board");
  const chosen = board?.querySelector<HTMLElement>(".country.on");
  chosen?.scrollIntoView({ block: "center" });
  chosen?.focus({ preventScroll: true });
  board?.addEventListener("click", (event) => {
    if (event.target === board) change(close);
  });
  if (!getWorldIndex() && !countryBoard.worldMissing) {
    void loadWorldIndex().then((index) => {
      countryBoard.worldMissing = !index;
      if (screen.getClientRects().length > 0) redraw();
    });
  }
}

function worldSize(n: number, leagues: number): string {
  return translate(
    `${n} ülke · ${leagues} lig`,
    `${n} ${n === 1 ? "country" : "countries"} · ${leagues} leagues`,
    (language) => {
      switch (language) {
        case "pt":
          return `${n} ${n === 1 ? "país" : "países"} · ${leagues} ligas`;
        case "es":
          return `${n} ${n === 1 ? "país" : "países"} · ${leagues} ligas`;
        case "fr":
          return `${n} pays · ${leagues} championnats`;
        case "de":
          return `${n} ${n === 1 ? "Land" : "Länder"} · ${leagues} Ligen`;
        case "it":
          return `${n} ${n === 1 ? "paese" : "paesi"} · ${leagues} campionati`;
        case "pl":
          return `kraje: ${n} · ligi: ${leagues}`;
        case "ja":
          return `${n}か国・${leagues}リーグ`;
        case "ko":
          return `${n}개국 · 리그 ${leagues}개`;
      }
    },
  );
}

function countrySize(leagues: number, clubs: number): string {
  const one = leagues === 1;
  return translate(
    `${leagues} lig · ${clubs} kulüp`,
    `${leagues} ${one ? "league" : "leagues"} · ${clubs} clubs`,
    (language) => {
      switch (language) {
        case "pt":
          return `${leagues} ${one ? "liga" : "ligas"} · ${clubs} clubes`;
        case "es":
          return `${leagues} ${one ? "liga" : "ligas"} · ${clubs} clubes`;
        case "fr":
          return `${leagues} ${one ? "division" : "divisions"} · ${clubs} clubs`;
        case "de":
          return `${leagues} ${one ? "Liga" : "Ligen"} · ${clubs} Vereine`;
        case "it":
          return `${leagues} serie · ${clubs} club`;
        case "pl":
          return `ligi: ${leagues} · kluby: ${clubs}`;
        case "ja":
          return `${leagues}リーグ・${clubs}クラブ`;
        case "ko":
          return `리그 ${leagues}개 · 클럽 ${clubs}개`;
      }
    },
  );
}
