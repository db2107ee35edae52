/*
 * Renders the national cup: a status line, a chip for each stage and the round that is open. The
 * rounds drawn so far decide both the look of the chips and which round opens when the player
 * hasn't chosen one. A drawn round becomes a tree or a list; one still to come shows its date and
 * the clubs that enter there.
 */
import type { Career } from "../../career/career.ts";
import { computeCupCalendar } from "../../career/cups/cup_calendar.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import {
  cupEntryRound,
  cupEventOfStage,
  cupFinalResult,
  cupStages,
  findCupRound,
} from "../../competitions/cups/cup_rounds.ts";
import { cupRoundNames, cupRoundShortNames } from "../../competitions/cups/round_names.ts";
import type { CupRoundKey } from "../../competitions/records.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import { clubLabel } from "../frame/crests.ts";
import { linkTo } from "../frame/links.ts";
import { cupStatusLine } from "./cup_status.ts";
import { ownTieFirst, renderCupTie } from "./cup_ties.ts";
import { renderCupTree } from "./cup_tree.ts";
import { mostTiesOnTree } from "./knockout_tree.ts";

/** So many clubs are seen at once. */
const mostEntrantsOpen = 16;

/** Where we stand, and who holds the cup. */
export function nationalCupLine(career: Career): string {
  // The winner of this season's final comes first; until it is decided, the previous holder is
  // named.
  const holder = cupFinalResult(career.cup)?.winner ?? career.cup.holder;
  const holders = holder && `${translate("son şampiyon", "holders")} ${clubNameMarkup(holder)}`;
  return `<b>${escapeHtml(cupStatusLine(career))}</b> <small>${holders}</small>`;
}

/** The cup round by round; the latest as a tree, those before it as lists. */
export function renderNationalCup(career: Career, chosen: unknown): string {
  const { cup } = career;
  const stages = cupStages(cup);
  // Rounds whose stage isn't among the cup's stages are left out, so the fallbacks below can't
  // open one that has no chip.
  const drawn = cup.rounds.filter(({ stage }) => stages.includes(stage));
  const ours = drawn.filter(({ ties }) => ties.some((tie) => isOurs(career, tie)));
  // `chosen` may be anything and counts only if it names a stage of this cup. Otherwise our latest
  // round opens, then the latest drawn, then the one where we enter; "final" is left for a cup
  // without stages.
  const shown =
    stages.find((stage) => stage === chosen) ??
    ours.at(-1)?.stage ??
    drawn.at(-1)?.stage ??
    cupEntryRound(cup, career.club) ??
    stages[0] ??
    "final";
  const chips = stages.map((stage) => {
    const isOn = stage === shown;
    const look = [
      "chip",
      ...(ours.some((round) => round.stage === stage) ? ["mine"] : []),
      ...(findCupRound(cup, stage) ? [] : ["later"]),
      ...(isOn ? ["on"] : []),
    ];
    return `<button type="button" class="${look.join(" ")}" data-stage="${stage}" aria-pressed="${isOn}">${escapeHtml(cupRoundShortNames[stage])}</button>`;
  });
  return `<div class="rounds" role="group" aria-label="${translate("Turlar", "Rounds")}">${chips.join("")}</div>${renderRound(career, shown)}`;
}

function renderRound(career: Career, stage: CupRoundKey): string {
  const round = findCupRound(career.cup, stage);
  if (!round) return renderCupRoundWaiting(career, stage);
  // Compared by identity, so findCupRound has to return the very object held in `rounds`.
  const isLatest = round === career.cup.rounds.at(-1);
  // Both conditions count: an earlier round stays a list even with four ties or fewer, and the
  // latest stays one while it has more.
  if (isLatest && round.ties.length <= mostTiesOnTree) return renderCupTree(career, round);
  const ties = ownTieFirst(career, round.ties).map((tie) => renderCupTie(career, tie));
  return `<ol class="ties scroll" tabindex="0" data-round="${stage}" aria-label="${escapeHtml(cupRoundNames[stage])}">${ties.join("")}</ol>`;
}

/** A round that is still to be drawn: when it is played, and who joins in. */
function renderCupRoundWaiting(career: Career, stage: CupRoundKey): string {
  const { cup, club } = career;
  const event = cupEventOfStage(cup, stage);
  // Each stage shown needs an entry in the cup calendar; without one, find gives undefined and the
  // destructuring throws.
  const { day } = computeCupCalendar(career).find(({ ev }) => ev === event)!;
  // A stage where no club joins may have no entry at all. It then counts 0 entrants, and the text
  // speaks of the previous round's winners instead.
  const entrants = cup.entry[stage] ?? [];
  const n = entrants.length;
  const when = translateWith("Maçlar {date}; kura ondan önce", "Ties on {date}; the draw comes first", {
    date: formatDay(day, currentLanguage(), true),
  });
  const who = n
    ? translateWith("bu turdan {n} kulüp katılıyor", "{n} {n:club enters|clubs enter} this round", { n })
    : translate("önceki turun galipleri eşleşir", "the previous round's winners are drawn together");
  // Moves our club to the front: compared with any other it yields -1. Other pairs yield 0 and
  // keep their order, as the sort is stable. Sorting a copy leaves the career's entry list as it
  // was.
  const ownFirst = [...entrants].sort((a, b) => Number(b === club) - Number(a === club));
  const chips = ownFirst.map((id) => linkTo("pc", id, `chip${id === club ? " mine" : ""}`, clubLabel(id)));
  // With 16 entrants the list starts open, with 17 folded. For 0 it is built but not put into the
  // page.
  const list = `<details${n <= mostEntrantsOpen ? " open" : ""}><summary>${translate("Bu turdan katılanlar", "Entering in this round")} <b class="num">${n}</b></summary><div class="chips">${chips.join("")}</div></details>`;
  return `<div class="to-come scroll" tabindex="0" data-round="${stage}" aria-label="${escapeHtml(cupRoundNames[stage])}">
    ${trophySvg("kupa")}<p><b>${escapeHtml(when)}</b><small>${escapeHtml(cupRoundNames[stage])} · ${who}</small></p>${n ? list : ""}
  </div>`;
}
