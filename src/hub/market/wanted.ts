/*
 * Draws the clipboard beside the market list: the state of the transfer window, the money at hand
 * and the controls of the filter. It only reads the career and the filter and returns markup; each
 * control carries a data attribute or chip name and shows the current choice. The country picker
 * joins the scope chips only while the scope is abroad.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { languageTag } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { formatMoney } from "../../i18n/money.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { instalmentsDue, wageBudgetRoom } from "../../transfers/wage_room.ts";
import { currentTransferWindow, getTransferWindowDays, nextWindowDay } from "../../transfers/windows.ts";
import { simCountries } from "../../world_data/living_world/market_abroad.ts";
import { profileCountryName } from "../../world_data/world_queries.ts";
import { chipRow } from "./paper.ts";
import type { MarketFilter, MarketLine } from "./view.ts";

const lineLabels = makeTranslatedObject<MarketLine>(
  {
    all: "Tümü",
    GK: "Kaleci",
    DF: "Defans",
    MF: "Orta saha",
    FW: "Forvet",
    free: "Serbest",
  },
  {
    all: "All",
    GK: "Goalkeepers",
    DF: "Defenders",
    MF: "Midfielders",
    FW: "Forwards",
    free: "Free agents",
  },
);
/**
 * The chips appear in the order in which the labels are written above.
 */
const lines = Object.keys(lineLabels) as MarketLine[];

/** The clipboard: until when, for how much, and whom we look for. */
export function renderWanted(career: Career, filter: MarketFilter): string {
  const { line, fits } = filter;
  const title = translate("Transfer dönemi ve süzgeçler", "Transfer window and filters");
  return `<section class="wanted clipboard card paper"><div class="scroll" tabindex="0" aria-label="${title}">
    ${renderWindowStrip(career)}
    ${chipRow(
      "mline",
      lines.map((key) => [key, lineLabels[key]]),
      line,
    )}
    <label class="toggle"><input type="checkbox" data-mfits${fits ? " checked" : ""}><span>${translate("Bütçeme uygun", "Within budget")}</span></label>
    ${renderMarketScope(career, filter)}
  </div></section>`;
}

function renderWindowStrip(career: Career): string {
  const due = instalmentsDue(career);
  // Wage room below zero is shown as 0, so an overrun of 50,000 does not appear as a negative sum.
  // Instalments are named only when some are due; otherwise the entry is false and is filtered out
  // before joining.
  const money = [
    `${translate("Bütçe", "Budget")} <b>${formatMoney(career.fin.transferBudget)}</b>`,
    `${translate("maaşta yer", "wage room")} <b>${formatMoney(Math.max(0, wageBudgetRoom(career)))}</b>/${translate("yıl", "yr||of a wage")}`,
    due > 0 && `${translate("taksit borcu", "instalments due")} <b>${formatMoney(due)}</b>`,
  ];
  return `<p class="strip">${describeWindow(career)}</p><p class="strip">${money.filter(Boolean).join(" · ")}</p>`;
}

const dayText = (day: Day): string => escapeHtml(formatDay(day, undefined, false, false));

function describeWindow(career: Career): string {
  const window = currentTransferWindow(career);
  if (window) {
    // The window's days come as a pair, and the second is the deadline.
    const lastDay = dayText(getTransferWindowDays(career, window.index)[1]);
    const state = `<b>${escapeHtml(window.name)}</b> ${translate("açık", "open")} · ${translate("son gün", "deadline")} ${lastDay}`;
    // With two or more weeks left the plain state is enough; at one or less the final week is
    // marked as well.
    return window.left > 1 ? state : `${state} · <b class="bad">${translate("son hafta", "final week")}</b>`;
  }
  // Compared with undefined below, so only a missing day drops the opening date from the line. The
  // hint about free agents stays either way.
  const opening = nextWindowDay(career);
  return [
    `<b>${translate("Transfer dönemi kapalı", "Transfer window closed")}</b>`,
    opening !== undefined && `${translate("açılış", "opens")} ${dayText(opening)}`,
    translate("serbest oyuncu alınabilir", "free agents can be signed"),
  ]
    .filter(Boolean)
    .join(" · ");
}

function renderMarketScope(career: Career, { scope, country }: MarketFilter): string {
  const home = escapeHtml(profileCountryName(getCareerCountry(career)));
  const chips = chipRow(
    "mscope",
    [
      ["all", translate("Hepsi", "All")],
      ["home", home],
      ["europe", translate("Yurt dışı", "Abroad")],
    ],
    scope,
  );
  // The search heeds a country only in this scope, so the picker would have no effect in the
  // others.
  return scope === "europe" ? chips + countryPicker(country) : chips;
}

function countryPicker(chosen: string): string {
  // Sorts by the rules of the language in use, so that accented letters fall where its readers
  // expect them. `compare` may be taken off the collator because it is bound to it.
  const { compare } = new Intl.Collator(languageTag());
  // Names are resolved to the language shown before sorting; the order would otherwise follow the
  // unresolved text.
  const countries = simCountries()
    .map((id) => ({ id, name: resolveDualText(profileCountryName(id)) }))
    .sort((a, b) => compare(a.name, b.name));
  // The empty id is the filter's value for all countries. It is put in front after the sort, so it
  // stays first in every language.
  const options = [{ id: "", name: translate("Bütün ülkeler", "All countries") }, ...countries].map(
    ({ id, name }) =>
      `<option value="${escapeHtml(id)}"${id === chosen ? " selected" : ""}>${escapeHtml(name)}</option>`,
  );
  return `<select class="field" data-mcountry aria-label="${translate("Ülke", "Country")}">${options.join("")}</select>`;
}
