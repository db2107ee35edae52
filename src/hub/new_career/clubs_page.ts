/*
 * Turns a NewCareer into the HTML of the club choice: a list of clubs and the contract of one of
 * them. renderClubPick works out the clubs, settles which one is chosen and hands both down, so
 * the marked tile and the contract belong to the same club. Rendering is not a pure read: asking
 * for terms or for a walkout goes through pickJobTalk, which stores a new talk in `career.talks`
 * when the club has none. Once `isSigned` is set, the tiles and the way back are disabled and the
 * written signature takes the place of the input.
 */
import { cityName } from "../../i18n/city_names.ts";
import "./clubs_page.css";
import type { ManagerTerms } from "../../club/manager/records.ts";
import { computeInexperiencePenalty } from "../../club/manager/reputation.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { capitalised, seasonLabel } from "../../i18n/labels.ts";
import { markMoney } from "../../i18n/markers.ts";
import { formatMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import type { BuiltInClub } from "../../model/club_registry.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { findPackSquad } from "../../world_data/packs/pack_store.ts";
import { findWorldClub, namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import { loadedCountry } from "../../world_data/world_store.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { fact } from "../frame/facts.ts";
import { renderPickHeader } from "./country_bar.ts";
import { countryLeagues, findCareerCountry } from "./country_leagues.ts";
import {
  clubStarsForPick,
  clubStyle,
  clubsToPick,
  goalText,
  pickJobTalk,
  termsOnPaper,
} from "./job_offers.ts";
import { clubsOnTheirWay } from "./loading_clubs.ts";
import { computeStartReputation, longestManagerName } from "./manager_file.ts";
import { playingStyleLabel } from "./manager_labels.ts";
import type { NewCareer } from "./new_career.ts";
import { signedName } from "./signing.ts";

/** The clubs, and beside them the contract of the chosen one. */
export function renderClubPick(career: NewCareer): string {
  const { mode, isSigned } = career;
  const clubs = clubsToPick(career);
  // Undefined only when there are no clubs at all, as before a foreign country is loaded; the page
  // then shows the waiting notice instead of the list and contract.
  const chosen = chosenClub(career, clubs);
  const hint =
    mode === "zero"
      ? translate("Sana gelen teklifler", "Offers for you")
      : translate("Kulübünü seç", "Choose your club");
  return `<div class="screen new-career${isSigned ? " signing" : ""}">
    <header>
      <button type="button" class="key bare" data-to-start${isSigned ? " disabled" : ""}>‹ ${translate("Başlangıç", "Start")}</button>
      <h1>${translate("Kariyer", "Career")}</h1><span class="hint soft small">${hint}</span>
      ${renderPickHeader(career)}
    </header>
    ${
      chosen
        ? `<div class="choice">${clubList(career, clubs, chosen)}${contractCard(career, chosen)}</div>`
        : clubsOnTheirWay(career, translate("Teklifler geliyor…", "Offers on the way…"))
    }
    ${isSigned ? flashes : ""}
  </div>`;
}

/** The first when the chosen one is not among them. */
export const chosenClub = (career: NewCareer, clubs = clubsToPick(career)): BuiltInClub | undefined =>
  clubs.find(({ id }) => id === career.club) ?? clubs[0];

function clubList(career: NewCareer, clubs: readonly BuiltInClub[], chosen: BuiltInClub): string {
  const { mode, country, isSigned } = career;
  const tiles = clubs.map((club) => {
    const { id, colors } = club;
    // Comparing by identity works because `chosen` was picked out of this same array; a club
    // object fetched anew might not match.
    const on = club === chosen;
    // Outside "zero" mode the other clubs have made no offer, so their tiles go without a tag.
    const tag = on ? translate("Sen", "You") : mode === "zero" ? translate("Teklif", "Offer") : "";
    // League and goal are shown only for offers, which can come from several leagues; otherwise
    // the league is already picked in the header. Unknown parts are empty and filtered out, so no
    // stray separator is left between the rest. The league is not escaped here because leagueOf
    // returns finished markup.
    const line = [
      ...(mode === "zero" ? [leagueOf(country, id)] : []),
      escapeHtml(pickClubCity(club, country)),
      ...(mode === "zero" ? [escapeHtml(goalText(country, id))] : []),
    ].filter(Boolean);
    return `<button type="button" class="tile${on ? " on" : ""}" style="${kitColourVariables(colors)}" aria-pressed="${on}" data-pick="${escapeHtml(id)}"${isSigned ? " disabled" : ""}>${knownClubCrest("crest", id)}<small>${line.join(" · ")}</small><b>${clubNameMarkup(id)}</b>${tag ? `<span class="tag">${tag}</span>` : ""}</button>`;
  });
  const name = translate("Kulüpler", "Clubs");
  return mode === "zero"
    ? `<div class="wanted scroll" tabindex="0" aria-label="${name}"><p class="small soft">${translate("Tecrübesiz bir hocayı yalnız bu kulüpler istiyor", "Only these clubs want an inexperienced manager")}</p>${tiles.join("")}</div>`
    : `<div class="tiles scroll" tabindex="0" aria-label="${name}" data-league="${country}${escapeHtml(career.league ?? "")}">${tiles.join("")}</div>`;
}

/**
 * Searches the leagues by their signable clubs, so a club outside them gives an empty text. The
 * name is escaped and carries its own language for browsers and screen readers.
 */
function leagueOf(country: CountryId, club: string): string {
  const league = countryLeagues(country).find(({ clubs }) => clubs.some(({ id }) => id === club));
  return league ? `<span lang="${namesLanguageOfCountry(country)}">${escapeHtml(league.name)}</span>` : "";
}

/** Nothing for a club of which only the country is known. */
function pickClubCity({ city }: BuiltInClub, country: CountryId): string {
  // A city equal to the country's name, in either of its two spellings, is taken as unknown and
  // left out.
  const { name, en } = findCareerCountry(country);
  return city === name || city === en ? "" : cityName(city);
}

// ---- The contract ----

export function contractSeason(country: CountryId): string {
  // A league that runs within one calendar year starts its next season a year later: were
  // `worldDataYear` 2025, the contract would say 2026 there, and elsewhere whatever seasonLabel
  // makes of 2025.
  return calendarYearLeague(country) ? String(worldDataYear + 1) : seasonLabel(worldDataYear);
}

function contractCard(career: NewCareer, club: BuiltInClub): string {
  const { country, isSigned, agreed } = career;
  const { id, colors } = club;
  // Agreed terms if there are any, else the chairman's current offer, so the card changes as soon
  // as a talk ends in agreement.
  const terms = termsOnPaper(career, id);
  const isAgreed = agreed.has(id);
  const state = isAgreed
    ? `<span class="small good">${translate("Başkanla anlaşıldı", "Agreed with the chairman")}</span>`
    : `<span class="small soft">${translate("Başkanın teklifi", "The chairman's offer")}</span>`;
  return `<article class="contract letter card paper" style="${kitColourVariables(colors)}" data-part="${escapeHtml(id)}">
    <header>${knownClubCrest("crest", id)}<span><h2>${clubNameMarkup(id)}</h2><span class="small soft">${escapeHtml(pickClubCity(club, country))}</span></span><span><b class="heading">${translate("Sözleşme", "Contract")}</b> <span class="num">${contractSeason(country)}</span><br>${state}</span></header>
    <div class="terms scroll" tabindex="0" aria-label="${translate("Şartlar", "Terms")}">
      <dl class="facts">${facts(career, club, terms)}</dl>
      <p class="small">${escapeHtml(contractTermsText(terms))}</p>
    </div>
    ${isSigned ? signature(career) : signaturePlate(career, id, isAgreed)}
  </article>`;
}

/**
 * The rows of the contract's fact list. The goal is worked out with the ambition in these terms,
 * whereas the tile uses none, so the two texts may differ for the same club.
 */
function facts(career: NewCareer, club: BuiltInClub, terms: ManagerTerms): string {
  const { country } = career;
  // The formation found here serves twice: it is shown beside the style, and the squad's stars are
  // those of the best eleven in that formation.
  const { style, formation } = clubStyle(country, club.id);
  const years = translateWith("{n} yıl", "{n} {n:year|years}", { n: terms.years });
  return [
    fact(translate("Hedef", "Target"), escapeHtml(capitalised(goalText(country, club.id, terms.ambition)))),
    fact(translate("Kadro", "Squad"), clubStarsForPick(club, formation), squadOrigin(club.id, country)),
    fact(translate("Oyun", "Style"), playingStyleLabel(style), formation),
    fact(
      translate("Ücret", "Wage"),
      `${formatMoney(terms.wage)} / ${translate("yıl", "yr||of a wage")}`,
      years,
    ),
    fact(translate("Yönetim", "Board"), ...boardMood(career, club.id)),
  ].join("");
}

/** How long it will wait for results, and why not longer. */
function boardMood(career: NewCareer, club: ClubId): [mood: string, reason?: string] {
  const { file, mode } = career;
  const doubt = (reason: string): [string, string] => [
    translate("Sabrı az", "Little patience"),
    `<span class="warn">${reason}</span>`,
  ];
  // Asked first, so a failed negotiation is the reason given even when the club is also too big
  // for the manager.
  if (hasWalkedOut(career, club))
    return doubt(translate("pazarlığı unutmadı", "hasn't forgotten the haggling"));
  // Uses the reputation that the manager's file gives at the start, together with the mode; a
  // penalty of exactly 0 counts as trust.
  if (computeInexperiencePenalty(club, computeStartReputation(file), mode) > 0)
    return doubt(translate("kulüp senden büyük", "the club is bigger than you"));
  return [translate("Sana güveniyor", "Trusts you")];
}

/**
 * Opens a talk for a club that has none yet; a new one has not been walked out of unless
 * newContractTalk says so.
 */
const hasWalkedOut = (career: NewCareer, club: ClubId): boolean => pickJobTalk(career, club).end === "walked";

/** Whose data the players are, or whether they are real ones. */
function squadOrigin(club: string, country: CountryId): string {
  // A squad from a pack comes before the built-in data, and its title is escaped because it goes
  // straight into the markup.
  const ofPack = findPackSquad(club);
  if (ofPack) return escapeHtml(ofPack.pack.title);
  // The loaded country file is asked first and the world's club list second. If neither names a
  // squad, the players count as fictional, just as with "generated".
  const squad = loadedCountry(country)?.clubs[club]?.squad ?? findWorldClub(club)?.ref.squad;
  if (!squad || squad === "generated") return translate("kurgusal", "fictional");
  return translateWith("{season} sezonu", "{season} season", { season: contractSeason(country) });
}

/**
 * `release` is the share of the remaining wage paid on dismissal. Only 0 and 1 are told apart from
 * the rest: 0.5 reads as half, but so would 0.75, so a new share needs a text of its own.
 */
function severance(release: ManagerTerms["release"]): string {
  if (release === 0) return translate("tazminat yoktur", "no compensation");
  return release === 1
    ? translate(
        "görevden alınırsan kalan ücretin tamamı ödenir",
        "if sacked, all of the remaining wage is paid",
      )
    : translate(
        "görevden alınırsan kalan ücretin yarısı ödenir",
        "if sacked, half of the remaining wage is paid",
      );
}

/** What he may spend, and what a dismissal brings him. */
export function contractTermsText({ budget, release }: ManagerTerms): string {
  // A budget of 0 is spelled out as no promise, so the manager doesn't take a missing sentence for
  // an oversight.
  const forPlayers =
    budget > 0
      ? translateWith(
          "Kulüp her sezon en az {budget} transfer bütçesi ayırır",
          "The club sets aside at least {budget} for transfers every season",
          { budget: markMoney(budget) },
        )
      : translate("Transfer bütçesi sözü yoktur", "No transfer budget is promised");
  // Plain text, not markup: contractCard escapes it, and another caller that puts it into HTML has
  // to do the same.
  return `${forPlayers}; ${severance(release)}.`;
}

/**
 * The foot of an unsigned contract: an input for the name and the keys. Negotiating is offered
 * only while nothing is agreed and nobody has walked out, but signing stays possible in both
 * cases, on the agreed terms or on the last offer.
 */
function signaturePlate(career: NewCareer, club: string, isAgreed: boolean): string {
  // What was typed here wins over the name in the file. With `??`, a signature that was cleared by
  // hand stays cleared and doesn't bring the file's name back on the next render.
  const name = career.signature ?? career.file.name.trim();
  // One offer made in the talk is enough to word the key as a return to the table.
  const hasTalked = pickJobTalk(career, club).offers.length > 0;
  const negotiate = hasTalked
    ? translate("Masaya dön", "Back to the table")
    : translate("Pazarlık et", "Negotiate");
  return `<div class="signature">
    <label ${roomForName(name)}><span class="label">${headCoach()}</span><input class="field hand" data-signature value="${escapeHtml(name)}" placeholder="${translate("Adını yaz", "Write your name")}" maxlength="${longestManagerName}" autocomplete="off" spellcheck="false"></label>
    <div class="keys">${isAgreed || hasWalkedOut(career, club) ? "" : `<button type="button" class="key" data-negotiate>${negotiate}</button>`}<button type="button" class="key gold" data-sign>${translate("İmzala", "Sign")}</button></div>
  </div>`;
}

/** His name in ink, and the club's stamp. */
function signature(career: NewCareer): string {
  const name = signedName(career);
  return `<div class="signature">
    <p ${roomForName(name)}><span class="label">${headCoach()}</span><span class="written"><b class="hand ink">${escapeHtml(name)}</b>${pen}</span></p>
    <b class="stamp" role="status">${translate("Onaylandı", "Approved")}</b>
  </div>`;
}

/** Handwriting has no ellipsis. */
const roomForName = ({ length }: string): string =>
  `class="${length > 14 ? "long" : ""}" style="--letters:${Math.max(length, 10)}"`;

/**
 * Decoration only, hidden from screen readers. Its barrel is filled with the CSS variable `--c`,
 * which it takes from the elements around it.
 */
const pen =
  '<svg class="pen" viewBox="0 0 74 74" aria-hidden="true"><path d="M0 74 8 58 15 65Z" fill="#c9a24a"/><path d="M8 58 47 20 53 26 15 65Z" fill="#15201c"/>' +
  '<path d="M46 19 67 1Q74 0 72 7L54 27Z" fill="var(--c)"/><path d="M45 20 53 28M11 59 47 23M50 19 68 4" stroke="#fff" stroke-opacity=".4" stroke-width="1.4"/></svg>';

/** The press is there: where, and after how many milliseconds. */
const flashes = `<div class="flashes" aria-hidden="true">${[
  ["9%", "26%", 960],
  ["92%", "38%", 1290],
  ["16%", "74%", 1530],
]
  .map(([left, top, at]) => `<i style="--left:${left};--top:${top};--at:${at}ms"></i>`)
  .join("")}</div>`;

/**
 * A function and not a constant, so the text is translated at each render instead of once when the
 * module loads.
 */
const headCoach = (): string => translate("Teknik direktör", "Head coach");
