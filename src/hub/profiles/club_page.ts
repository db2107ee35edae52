/*
 * Draws a club's yearbook: a cover with crest, name and a short line of facts, beside a row of
 * tabs and the page that is open. renderClubBook looks up the club and its foreign league, settles
 * which tab to show, and calls that tab's renderer from pages with the same three arguments. The
 * league info doubles as the sign for a club abroad: where it is undefined, the cover and the
 * first page treat the club as one of the career's own country.
 */
import { cityName } from "../../i18n/city_names.ts";
import "./club_page.css";
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getClubLeagueName } from "../../career/pyramid/league_names.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { clubCrestMarkup } from "../../markup/crest_drawing.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { clubProfile } from "../../model/club_profile.ts";
import { type BuiltInClub, findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { type ForeignLeagueInfo, foreignClubLeagueInfo } from "../../profiles/club_abroad.ts";
import { namesLanguageOfCountry, profileCountryName } from "../../world_data/world_queries.ts";
import { renderClubHistory } from "./club_history.ts";
import { renderClubMuseum } from "./club_museum.ts";
import { renderClubFacts, renderClubOverview } from "./club_overview.ts";
import { renderClubSeasons } from "./club_seasons.ts";
import { renderClubSquad, squadOfClub } from "./club_squad.ts";
import { renderClubTransfers } from "./club_transfers.ts";
import { backKey, cityOfClub, inLanguage } from "./pieces.ts";

/**
 * The keys are the part names used in data-cpart, in the page's class and in the part argument, so
 * they stay the same in both languages and only the labels change. Their order is the order of the
 * tabs.
 */
export const clubBookParts = makeTranslatedObject(
  {
    kunye: "Künye",
    muze: "Müze",
    kultur: "Tarih ve kültür",
    kadro: "Kadro",
    sezonlar: "Sezonlar",
    transfer: "Transferler",
  },
  {
    kunye: "Overview",
    muze: "Trophy room",
    kultur: "History & culture",
    kadro: "Squad",
    sezonlar: "Seasons",
    transfer: "Transfers",
  },
);

type Part = keyof typeof clubBookParts;

/** Its cover on the left, its pages behind index tabs. */
export function renderClubBook(career: Career, id: ClubId, part = "kunye"): string {
  const club = findClub(id);
  // An id that the registry does not know still gives a card with the back key, showing the
  // escaped id.
  if (!club) return `<div class="card paper empty">${backKey()}<p>${escapeHtml(id)}</p></div>`;
  const abroad = foreignClubLeagueInfo(career, id);
  // The squad tab disappears while squadOfClub finds nothing; the other tabs stay and leave it to
  // their pages to say that they are empty.
  const parts = (Object.keys(clubBookParts) as Part[]).filter(
    (key) => key !== "kadro" || squadOfClub(career, id),
  );
  // A part that is unknown or has no tab falls back to the first page: asking for "kadro" without
  // a known squad opens "kunye". As the filter above cannot remove "kunye", shown is always among
  // the tabs.
  const shown = parts.find((key) => key === part) ?? "kunye";
  const tabs = parts.map(
    (key) =>
      `<button type="button" class="tab${key === shown ? " on" : ""}" role="tab" aria-selected="${key === shown}" data-cpart="${key}">${clubBookParts[key]}</button>`,
  );
  return `<article class="profile yearbook card paper" style="${kitColourVariables(club.colors)}">
    <section class="who">
      ${backKey()}
      ${clubCrestMarkup("crest", id, ...club.colors)}
      <h1><b>${clubNameMarkup(id)}</b></h1>
      <p>${coverLine(career, club, abroad)}</p>
      <b class="stamp">${translate("Yıllık", "Yearbook")} ${seasonLabel(career.season)}</b>
    </section>
    <section class="what">
      <div class="index"><div class="tabs" role="tablist">${tabs.join("")}</div></div>
      <div class="sheet-of ${shown} scroll" tabindex="0" aria-label="${clubBookParts[shown]}" data-part="${shown}">${pages[shown](career, club, abroad)}</div>
    </section>
  </article>`;
}

/**
 * A renderer may declare fewer parameters and still fit this type, as renderClubMuseum does by
 * taking only the career and the club.
 */
export type ClubPage = (career: Career, club: BuiltInClub, abroad?: ForeignLeagueInfo) => string;

/**
 * The Record type demands one renderer per key of clubBookParts, so a new tab without a page does
 * not compile.
 */
const pages: Readonly<Record<Part, ClubPage>> = {
  kunye: (career, club, abroad) =>
    abroad ? renderClubFacts(career, club, abroad) : renderClubOverview(career, club),
  muze: renderClubMuseum,
  kultur: renderClubHistory,
  kadro: renderClubSquad,
  sezonlar: renderClubSeasons,
  transfer: renderClubTransfers,
};

/** City, league, nickname. */
function coverLine(career: Career, club: BuiltInClub, abroad?: ForeignLeagueInfo): string {
  const nickname = clubProfile(club.id)?.nickname;
  const items = abroad
    ? [cityOfClub(club, abroad.country), ...leagueAbroad(abroad)]
    : [
        club.city && escapeHtml(cityName(club.city)),
        inLanguage(namesLanguageOfCountry(getCareerCountry(career)), getClubLeagueName(career, club.id)),
      ];
  // A missing city or nickname is dropped before the join, which keeps stray separators off the
  // cover.
  return [...items, nickname && escapeHtml(nickname)].filter(Boolean).join(" · ");
}

function leagueAbroad({ title, lang, country }: ForeignLeagueInfo): string[] {
  const name = escapeHtml(profileCountryName(country));
  const league = inLanguage(lang, title);
  // A title that already contains the country's name stands alone, as "Liga Portugal" would with
  // "Portugal"; "Serie A" gets "Italy" after it. The name is escaped before the test because it is
  // compared with markup.
  return league.includes(name) ? [league] : [league, name];
}
