/*
 * Turns a database search into a drawer of cards for players, clubs or coaches. The kind in the
 * filter picks the search, the card function and the texts; the search returns rows with a total,
 * and one generic drawer wraps them with the count, the cards and what follows the last card.
 * Nothing is stored here: a longer list or a cleared filter comes from a new call with another
 * filter. Names and ids are escaped or passed through the markup helpers before they enter the
 * HTML.
 */
import type { Career } from "../../career/career.ts";
import { freeAgentClubId } from "../../career/whereabouts.ts";
import { countryName } from "../../i18n/countries.ts";
import { formatMoney } from "../../i18n/money.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import { estimatedStarsSvg } from "../../markup/stars.ts";
import { abilityStars } from "../../model/ability.ts";
import type { ClubId } from "../../model/ids.ts";
import type { PositionGroup } from "../../model/positions.ts";
import { type ClubSearchRow, searchClubs } from "../../profiles/search_clubs.ts";
import { type CoachSearchRow, searchCoaches } from "../../profiles/search_coaches.ts";
import {
  cardsAtOnce,
  countActiveFilters,
  type DatabaseFilter,
  type Found,
  type SearchKind,
} from "../../profiles/search_filter.ts";
import { playersAbroad } from "../../profiles/search_index.ts";
import { type PlayerSearchRow, searchPlayers } from "../../profiles/search_players.ts";
import { getSimWorld } from "../../world_data/living_world/current.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { ageText } from "../frame/people.ts";
import { nameLink } from "../profiles/links.ts";
import { currentAbilityText } from "../squad/ability_view.ts";

/** The drawer with the cards of what has been found, or with the first few of them. */
export function renderPlayerResults(career: Career, filter: DatabaseFilter, most = filter.limit): string {
  // Only the search gets the smaller limit; the drawer still receives the original filter. With a
  // limit of 60, most at 10 and 200 matches, 10 cards are drawn while the drawer counts 60 as
  // shown. The two numbers differ, so the key for more cards is left out of such a short preview.
  const asked = { ...filter, limit: Math.min(most, filter.limit) };
  switch (filter.kind) {
    case "p":
      return drawer(filter, searchPlayers(career, asked), playerCard);
    case "c":
      return drawer(filter, searchClubs(career, asked), (row) => clubCard(career, row));
    case "t":
      return drawer(filter, searchCoaches(career, asked), coachCard);
  }
}

interface KindTexts {
  /** beside their number */
  unit(n: number): string;
  list(): string;
  none(): string;
}

/**
 * The texts are functions so that they are translated when the drawer is drawn, not once when the
 * module loads.
 */
const texts: Readonly<Record<SearchKind, KindTexts>> = {
  p: {
    unit: (n) => translateWith("oyuncu", "{n:player|players}", { n }),
    list: () => translate("Bulunan oyuncular", "Players found"),
    none: () => translate("Bu süzgeçle kart yok.", "No cards with these filters."),
  },
  c: {
    unit: (n) => translateWith("kulüp", "{n:club|clubs}", { n }),
    list: () => translate("Bulunan kulüpler", "Clubs found"),
    none: () => translate("Bu adla kulüp yok.", "No club by that name."),
  },
  t: {
    unit: (n) => translateWith("teknik adam", "{n:coach|coaches}", { n }),
    list: () => translate("Bulunan teknik adamlar", "Coaches found"),
    none: () => translate("Bu adla teknik adam yok.", "No coach by that name."),
  },
};

function drawer<Row>(
  filter: DatabaseFilter,
  { rows, total }: Found<Row>,
  card: (row: Row) => string,
): string {
  // The limit is split off so that data-part, built from the remaining values, stays the same when
  // the same search is merely shown longer and changes when a filter does.
  const { kind, limit, ...asked } = filter;
  const { unit, list } = texts[kind];
  // The total may be smaller than the limit: 12 matches under a limit of 60 count as 12 shown,
  // without the "first" note. With 200 matches the note says "first 60".
  const shown = Math.min(limit, total);
  const first = total > shown ? ` · ${translateWith("ilk {n}", "first {n}", { n: shown })}` : "";
  const isWaiting = awaitsCards(filter);
  const wait = `<span class="loading">${translate("Dünyanın kartları geliyor…", "Loading the world's cards…")}</span>`;
  // While cards from abroad are still loading, an empty result must not claim that nothing was
  // found, so moreKey is called instead and returns an empty string for 0. Once nothing is
  // awaited, a total of 0 leads to the message.
  const rest = total > 0 || isWaiting ? moreKey(total - shown) : nothingFound(filter);
  return `<section class="drawer">
    <p class="count"><span><b>${formatNumber(total)}</b> ${unit(total)}${first}</span>${isWaiting ? wait : ""}</p>
    <ul class="cards scroll" tabindex="0" aria-label="${list()}" data-part="${escapeHtml(Object.values({ kind, ...asked }).join(" "))}">${rows.map(card).join("")}${rows.length === shown ? rest : ""}</ul>
  </section>`;
}

/** Players abroad would pass, but their cards are still being written. */
const awaitsCards = ({ kind, league, ending }: DatabaseFilter): boolean =>
  kind === "p" && !ending && ["", "abroad"].includes(league) && !playersAbroad();

function moreKey(hidden: number): string {
  // The key promises no more than one further batch: if fewer cards than cardsAtOnce remain, it
  // names the exact rest, and with none left it disappears.
  if (hidden <= 0) return "";
  const text = translateWith("{n} kart daha", "{n} more", { n: Math.min(cardsAtOnce, hidden) });
  return `<li class="rest"><button type="button" class="key" data-smore>${text}</button></li>`;
}

/**
 * The reset button is offered only if some filter is active, as otherwise clearing would change
 * nothing.
 */
function nothingFound(filter: DatabaseFilter): string {
  const reset = `<button type="button" class="key" data-sreset>${translate("Süzgeçleri temizle", "Clear filters")}</button>`;
  return `<li class="rest"><p>${texts[filter.kind].none()}</p>${countActiveFilters(filter) > 0 ? reset : ""}</li>`;
}

/** Small facts in a line, of which as many stand on a second one as do not fit. */
const facts = (...parts: (string | undefined)[]): string =>
  `<small>${parts.map((part) => (part ? `<span>${part}</span>` : "")).join("")}</small>`;

/** A club leads to its own page from anybody's card. */
const clubFact = (club: ClubId): string =>
  `${knownClubCrest("crest", club)}${nameLink("c", club, clubNameMarkup(club))}`;

/**
 * An unknown nationality gives undefined, which facts leaves out instead of drawing an empty span.
 */
const country = (nat?: string): string | undefined => (nat ? escapeHtml(countryName(nat)) : undefined);

const tabs: Readonly<Record<PositionGroup, string>> = makeTranslatedObject(
  { GK: "KL", DF: "DF", MF: "OS", FW: "FV" },
  { GK: "GK", DF: "DF", MF: "MF", FW: "FW" },
);

function playerCard({ player, club, age, value, seen }: PlayerSearchRow): string {
  const { pos, nat } = player;
  const { caLo, caHi, level } = seen;
  // The two kinds of player record keep their id under different names; lid is taken where it
  // exists.
  const id = "lid" in player ? player.lid : player.id;
  // Free agents have a club id of their own but no page to link to, so they get plain text.
  const at = club === freeAgentClubId ? translate("Serbest", "Free agent") : clubFact(club);
  // Differing bounds win over the source: 60 to 68 is marked as a range even if it comes from a
  // report. The "report" mark needs equal bounds and that level. The stars below are drawn from
  // both bounds as well.
  const certainty = caLo !== caHi ? " range" : level === "report" ? " report" : "";
  return `<li class="record card paper ${pos.toLowerCase()}" data-pp="${id}" tabindex="0"><i>${tabs[pos]}</i><span class="who"><b>${playerNameMarkup(player)}</b>${facts(at, ageText(age), country(nat))}</span><span class="can${certainty}"><b>${currentAbilityText(seen)}</b>${estimatedStarsSvg(abilityStars(caLo), abilityStars(caHi))}<small>${formatMoney(value)}</small></span></li>`;
}

function clubCard({ world }: Career, { club: { id, name }, where }: ClubSearchRow): string {
  // The career's own world is asked first and the simulated one second. If neither has the club,
  // or its squad is empty, the card leaves out the number instead of showing 0.
  const n = (world.clubs[id] ?? getSimWorld()?.clubs.get(id))?.players.length;
  const squad = n ? `<span class="can"><b>${n}</b><small>${texts.p.unit(n)}</small></span>` : "";
  return `<li class="record club-card card paper" data-pc="${escapeHtml(id)}" tabindex="0">${knownClubCrest("crest", id)}<span class="who"><b>${clubNameMarkup(id, name)}</b>${facts(escapeHtml(where))}</span>${squad}</li>`;
}

function coachCard({ id, name, club, nat, age, circle }: CoachSearchRow): string {
  // The user's own entry is a plain escaped name with "you" behind it; other coaches go through
  // the player name markup, with the nationality passed along only if there is one.
  const who =
    circle === "me"
      ? `${escapeHtml(name)} (${translate("sen", "you")})`
      : playerNameMarkup({ name, ...(nat && { nat }) });
  const at = club ? clubFact(club) : translate("Kulüpsüz", "Without a club");
  // An age that is not known is passed as undefined, so the line of facts closes up without a gap.
  return `<li class="record card paper hc" data-pt="${escapeHtml(id)}" tabindex="0"><i>${translate("TD", "HC")}</i><span class="who"><b>${who}</b>${facts(at, age === undefined ? undefined : ageText(age), country(nat))}</span></li>`;
}
