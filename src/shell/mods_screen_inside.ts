/*
 * Turns one pack entry into the HTML of its page: title, switch, coverage, then either one club's
 * squad or a list of renamed clubs and competitions, and last the sources. The entry decides which
 * of these parts appear, and the club comes from modsState.packDetailClub where the pack has it.
 * The helpers only build strings and change no state. A part with nothing to show returns an empty
 * string, so the pieces can be joined without further checks.
 */
import { formatIsoDate } from "../competitions/calendar/day_texts.ts";
import { ownCompetitionName } from "../i18n/competitions.ts";
import { countryName } from "../i18n/countries.ts";
import { positionAbbreviation } from "../i18n/position_labels.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { chipMarkup } from "../markup/chips.ts";
import { clubCrestMarkup } from "../markup/crest_drawing.ts";
import { flagMarkup } from "../markup/flags.ts";
import { clubNameMarkup, escapeHtml, playerNameMarkup } from "../markup/markup.ts";
import { starsSvg } from "../markup/stars.ts";
import { abilityStars, rateAbility } from "../model/ability.ts";
import { builtInClubName, findClub } from "../model/club_registry.ts";
import { deriveAttributes, worldDataYear } from "../model/derive_attributes.ts";
import { pickBestXi } from "../model/lineup.ts";
import { mainRole } from "../model/positions.ts";
import type { PackPreview } from "../world_data/packs/preview.ts";
import type { PackPlayer } from "../world_data/packs/squad_format.ts";
import { formatCount, modsState, type PackEntry } from "./mods_state.ts";

/** The album page of the chosen pack. */
export function renderInside(entry: PackEntry): string {
  const { pack, state, summary, countries, isLoading } = entry;
  const clubs = pack ? Object.keys(pack.clubs) : [];
  // The stored club counts only if this pack has it; otherwise the pack's first club is shown. The
  // stored id is left alone, so it applies again in the next pack that has that club. The result
  // is undefined when there are no contents or no clubs in them.
  const club = clubs.find((id) => id === modsState.packDetailClub) ?? clubs[0];
  // A club id can only come from the pack's own keys, so the pack is there whenever club is set.
  const squad = club === undefined ? undefined : pack!.clubs[club];
  const updated = squad?.updated ? ` · ${translate("kadro", "squad")} ${formatIsoDate(squad.updated)}` : "";
  const title =
    club === undefined ? escapeHtml(entry.title) : clubNameMarkup(club, shownName(pack!, club).name);
  const toggle = `<label class="toggle"><input type="checkbox" data-pack-on${state === "on" ? " checked" : ""}><span>${translate("Açık", "On")}</span></label>`;
  // With a squad the page shows chips and a table; with contents but no club it shows names and
  // countries. The summary is the last resort, for an entry that has no contents, no coverage and
  // no loading under way. A pack that is only published gets no switch.
  return `<article class="inside card paper scroll" tabindex="0" aria-label="${translate("Paketin içi", "Inside the pack")}" data-shown="${escapeHtml(entry.id)}">
    <header class="ruled"><div><span class="label">${translate("Paketin içi", "Inside the pack")}</span><br><b class="name">${title}${updated}</b></div>${state === "published" ? "" : toggle}</header>
    ${isLoading ? `<p>${translate("Paket yükleniyor…", "Loading the pack…")}</p>` : coverageText(entry, clubs.length)}
    ${pack || isLoading || entry.coverage ? "" : `<p>${escapeHtml(summary)}</p>`}
    ${pack && squad ? clubChips(pack, club!) + squadTable(squad.players) : ""}
    ${pack && !squad ? nameTable(pack) + countryList(countries) : ""}
    ${pack ? notes(entry, pack) : ""}
  </article>`;
}

/** As the pack calls it, else as it is known. */
function shownName({ names }: PackPreview, club: string): { name: string; short: string } {
  // The chain uses || so that an empty name in the pack also falls through to the registry, and
  // from there to the bare id. The short name has no such last step and may end up empty.
  const rename = names?.clubs?.[club];
  const known = findClub(club);
  return { name: rename?.name || known?.name || club, short: rename?.short || known?.short || "" };
}

/**
 * The second argument is the number of clubs with a squad in the pack itself. Text is returned
 * only when the coverage names more clubs than that.
 */
function coverageText({ coverage }: PackEntry, own: number): string {
  if (!coverage || coverage.clubs <= own) return "";
  if (own === 0) {
    const text = translateWith(
      "{k} ülkedeki {c} kulüp paketin adları ve kadrolarıyla açılır: Hızlı maç'ta ve Kariyer'de.",
      "{c} clubs in {k} {countries:country|countries} open with the pack's names and squads, in Quick match and Career.",
      {
        c: formatCount(coverage.clubs),
        k: formatCount(coverage.countries),
        countries: coverage.countries,
      },
    );
    return `<p>${text}</p>`;
  }
  // Each count that needs a plural goes in twice, formatted for display and raw for choosing the
  // word. With 18 own clubs and a coverage of 500 clubs in 20 countries, the text speaks of 18,
  // then of 482 clubs in 19 more countries. Taking off one country treats the own clubs as coming
  // from a single one.
  const values = {
    n: formatCount(own),
    own,
    c: formatCount(coverage.clubs - own),
    k: formatCount(coverage.countries - 1),
    others: coverage.countries - 1,
  };
  const text = translateWith(
    "Paketin {n} kulübü ayrıntılı kadrolarıyla aşağıda (forma numarası, kariyer). Taşıdığı veritabanıyla {k} ülkedeki {c} kulüp de paketin adları ve kadrolarıyla açılır: Hızlı maç'ta ve Kariyer'de.",
    "The pack's {n} {own:club is|clubs are} below with detailed squads (shirt numbers, careers). With its database, {c} clubs in {k} more {others:country|countries} also open with the pack's names and squads, in Quick match and Career.",
    values,
  );
  return `<p>${text}</p>`;
}

function clubChips(pack: PackPreview, chosen: string): string {
  // Clubs that the registry doesn't know get no chip, since the crest needs their colours from
  // there.
  const chips = Object.keys(pack.clubs).flatMap((id) => {
    const club = findClub(id);
    if (!club) return [];
    const { name, short } = shownName(pack, id);
    const inner = clubCrestMarkup("crest", id, ...club.colors) + escapeHtml(short);
    return chipMarkup("pack-club", escapeHtml(id), id === chosen, inner, ` title="${escapeHtml(name)}"`);
  });
  return `<div class="chips">${chips.join("")}</div>`;
}

/** What the pack calls clubs and competitions, beside the game's own names. */
function nameTable({ names }: PackPreview): string {
  const clubs = Object.entries(names?.clubs ?? {}).flatMap(([id, { name }]): [string, string][] =>
    findClub(id) && name ? [[clubNameMarkup(id, builtInClubName(id)), clubNameMarkup(id, name)]] : [],
  );
  const competitions = Object.entries(names?.comps ?? {}).flatMap(([id, name]): [string, string][] => {
    const own = ownCompetitionName(id);
    return own ? [[escapeHtml(own), escapeHtml(name)]] : [];
  });
  // Both halves of a pair are markup by now, so escaping them again here would show the entities
  // as text.
  const rows = [...competitions, ...clubs].map(([own, name]) => `<div><dt>${own}</dt><dd>${name}</dd></div>`);
  return rows.length > 0 ? `<dl class="facts lines">${rows.join("")}</dl>` : "";
}

function countryList(countries: readonly string[] = []): string {
  const items = countries.map(
    (id) => `<li>${flagMarkup(id)}<span>${escapeHtml(countryName(id))}</span></li>`,
  );
  return items.length > 0 ? `<ul class="lands">${items.join("")}</ul>` : "";
}

function squadTable(players: readonly PackPlayer[]): string {
  // A Set compares objects by identity, so the players looked up below must be the very objects
  // that the line-up holds; copies would lose their mark.
  const eleven = new Set(pickBestXi(players, "4-4-2").xi);
  // Sorting works in place, so a copy keeps the pack's own order intact. Players without a number
  // count as 100 and come after 1 to 99; among equals the order of the pack stays.
  const byNumber = [...players].sort((a, b) => (a.no ?? 100) - (b.no ?? 100));
  const heads = [
    `<th class="num">${translate("No", "No||shirt number")}</th>`,
    `<th>${translate("Oyuncu", "Player")}</th>`,
    `<th>${translate("Mvk", "Pos")}</th>`,
    `<th class="num">${translate("Yaş", "Age")}</th>`,
    `<th>${translate("Güç", "Rating")}</th>`,
  ];
  return `<table class="table"><thead><tr>${heads.join("")}</tr></thead><tbody>${byNumber
    .map((player) => playerRow(player, eleven.has(player)))
    .join("")}</tbody></table>`;
}

function playerRow(player: PackPlayer, starts: boolean): string {
  // The age is a plain difference of years, so it takes no notice of the birthday: born in 2000
  // with data of 2026 gives 26.
  const { no, born } = player;
  const role = mainRole(player);
  const stars = starsSvg(abilityStars(rateAbility(deriveAttributes(player, worldDataYear), role)));
  return `<tr${starts ? ' class="xi"' : ""}><td class="num">${no ?? "–"}</td><td class="wide"><span class="cut">${playerNameMarkup(player)}</span></td><td>${positionAbbreviation(role)}</td><td class="num">${born ? worldDataYear - born : ""}</td><td>${stars}</td></tr>`;
}

function notes({ en }: PackEntry, { notice, sources, license }: PackPreview): string {
  const note = en?.notice ?? notice;
  // English source names are matched by position, so that list must keep the order of the pack's
  // sources. An empty or absent one falls back to the original name.
  const names = sources?.map((source, i) => {
    const licence = source.license ? ` (${source.license})` : "";
    return escapeHtml((en?.sources?.[i] || source.name) + licence);
  });
  // Without a list of sources there is no origin line at all, and the pack's licence is then not
  // shown either.
  const origin = names && [
    `${translate("Kaynak", "Source")}: ${names.join(" · ")}`,
    ...(license ? [`${translate("Paketin lisansı", "Pack licence")}: ${escapeHtml(license)}`] : []),
  ];
  return (note ? `<p>${escapeHtml(note)}</p>` : "") + (origin ? `<p>${origin.join(" · ")}</p>` : "");
}
