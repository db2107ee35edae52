/*
 * Turns the stored state of a continental cup into one panel of markup: champion, knockout rounds,
 * groups and recent winners, from top to bottom. renderContinentalSummary drives the work and
 * hands ties and groups to the smaller renderers, which keep nothing between calls. The matchday
 * count decides when the groups are marked as finished, and together with the knockout rounds and
 * the champion it also decides the status line in the header.
 */
import type { Career } from "../../career/career.ts";
import { continentalSeasonName } from "../../competitions/calendar/season_names.ts";
import { continentalGroupTable } from "../../competitions/cups/continental_tables.ts";
import type { ContinentalCup, ContinentalGroup, ContinentalTie } from "../../competitions/records.ts";
import { endingText } from "../../competitions/score_texts.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubCell, knownClubCrest } from "../frame/crests.ts";
import { linkTo, rowLink } from "../frame/links.ts";
import { nameOrShortForm } from "./ranking_pieces.ts";

/**
 * The length of the group stage: groups are marked done when md equals it, and below it cupStatus
 * reports group play. The status text spells out the 6 as well, so both have to change together.
 */
const matchdays = 6;

/** A cup of another continent: its champion, the way there, the groups. */
export function renderContinentalSummary(career: Career, cup: ContinentalCup): string {
  const { id, groups, md, ko, champ, hist = [] } = cup;
  const name = escapeHtml(competitionName(id));
  const season = continentalSeasonName(id, cup.year ?? career.season);
  // The latest round goes on top. The copy matters because reverse works in place and cupStatus
  // still reads the last element of ko as the current round. Two ties mean 4 clubs, which
  // roundName labels as the semi-finals.
  const rounds = [...ko].reverse().map((ties) => {
    const games = ties.map((tie) => renderTie(tie));
    return `<h3 class="label">${roundName(2 * ties.length)}</h3>${games.join("")}`;
  });
  // Shows at most the last four entries in reverse order; slice has already made a copy, so hist
  // keeps its own order.
  const past = hist
    .slice(-4)
    .reverse()
    .map(({ s, w }) => `${continentalSeasonName(id, s)}: ${clubNameMarkup(w)}`);
  const champions = past.length
    ? `<p class="caption"><b>${translate("Son şampiyonlar", "Recent champions")}</b> ${past.join(" · ")}</p>`
    : "";
  return `<section class="conti panel">
    <header>${trophySvg(id, { name: competitionName(id), engraved: season })}<p><b class="name">${name}</b><small>${escapeHtml(cupStatus(cup))}</small></p></header>
    ${champ ? renderChampion(champ) : ""}
    ${rounds.join("")}
    <div class="groups">${groups.map((group, i) => renderGroup(career, group, i, md === matchdays)).join("")}</div>
    ${champions}
  </section>`;
}

function roundName(clubs: number): string {
  if (clubs === 8) return translate("Çeyrek final", "Quarter-finals");
  return clubs === 4 ? translate("Yarı final", "Semi-finals") : translate("Final", "Final");
}

/** The round in progress, or the one to be drawn. */
function cupStatus({ groups, md, ko, champ }: ContinentalCup): string {
  if (champ) return translate("şampiyon belli", "champions crowned");
  if (md === 0) {
    return translate(
      "kura çekildi · gruplar sezonun başında",
      "draw made · groups start early in the season",
    );
  }
  if (md < matchdays)
    return translateWith("gruplar · {md}/6. hafta", "group stage · matchday {md}/6", { md });
  const last = ko.at(-1);
  // Before any knockout round exists, two clubs per group are counted: 4 groups give 8, so the
  // quarter-finals come next.
  if (!last) return roundName(2 * groups.length);
  // One tie without a winner keeps the round open, so both clubs of each tie count; once all are
  // decided, only the winners do. Four ties give 8 and the quarter-finals while open, then 4 and
  // the semi-finals.
  return roundName(last.some(({ winner }) => !winner) ? 2 * last.length : last.length);
}

function renderChampion(club: ClubId): string {
  const colors = findClub(club)?.colors;
  const inner = `${knownClubCrest("crest", club)}<span><small>${translate("Şampiyon", "Champions")}</small><b>${clubNameMarkup(club)}</b></span>`;
  return linkTo("pc", club, "champion plate", inner, colors ? kitColourVariables(colors) : "");
}

function renderTie(tie: ContinentalTie): string {
  const { home, away, winner } = tie;
  const side = (club: ClubId): string => {
    // An undecided tie gets neither class, so both clubs look alike until there is a winner.
    const look = winner ? (winner === club ? " won" : " lost") : "";
    return linkTo("pc", club, `club${look}`, knownClubCrest("crest", club) + nameOrShortForm(club));
  };
  return `<div class="row fixture">${side(home)}<b>${escapeHtml(worldTieScoreText(tie))}</b>${side(away)}</div>`;
}

/** Both legs from the side of who was at home first. */
export function worldTieScoreText({ text, a, b, extra, pens }: ContinentalTie): string {
  if (!a) return text;
  // Penalties follow the leg they ended. With a second leg they list the other club first and must
  // be swapped; after a single match they already stand in the right order.
  const ending = endingText(extra, pens && (b ? [pens[1], pens[0]] : pens));
  // The second leg is turned round so the same club leads in both: a of 2 and 1 with b of 0 and 3
  // reads 2 to 1, then 3 to 0. A missing leg or ending is dropped by the filter and leaves no
  // stray separator.
  return [joinScore(...a), b && joinScore(b[1], b[0]), ending].filter(Boolean).join(" · ");
}

function renderGroup(career: Career, group: ContinentalGroup, index: number, isDone: boolean): string {
  const rows = continentalGroupTable(group).map(
    ({ club, p, pts }) =>
      `<tr${club === career.club ? ' class="me"' : ""}${rowLink("pc", club)}><td class="wide">${clubCell(club)}</td><td class="num">${p}</td><td class="num points">${pts}</td></tr>`,
  );
  return `<table class="table${isDone ? " done" : ""}"><thead><tr><th class="wide">${groupName(index)}</th><th class="num">${translate("O", "P||played")}</th><th class="num">${translate("P", "Pts")}</th></tr></thead><tbody>${rows.join("")}</tbody></table>`;
}

/** "Group A" */
export const groupName = (index: number): string =>
  translateWith("Grup {letter}", "Group {letter}", { letter: String.fromCharCode(65 + index) });
