/*
 * Renders the page of one European cup: buttons for the cups, a chip for each stage and the stage
 * that is open. The player's choice arrives as text such as "uel/qf", the same text that the
 * buttons carry in `data-stage`; whatever it doesn't settle falls back to our own cup and our
 * latest stage. The open stage then becomes a league-phase table, a tree, a list of ties or a note
 * on when it is drawn. Both exported functions need a career whose `euro` is set.
 */
import type { Career } from "../../career/career.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import {
  europeanCalendar,
  europeanCupIds,
  europeanEventDay,
} from "../../competitions/calendar/european_calendar.ts";
import { europeanSeasonName } from "../../competitions/calendar/season_names.ts";
import { cupRoundShortNames } from "../../competitions/cups/round_names.ts";
import { isQualifyingStage, roundsOfStage } from "../../competitions/europe/season.ts";
import { euroPathLabel, europeanStageNames } from "../../competitions/europe/stage_names.ts";
import { europeanStatusOfClub, isInDrawPots } from "../../competitions/europe/standing.ts";
import type {
  EuropeanCompetition,
  EuropeanCupId,
  EuropeanKnockoutStage,
  EuropeanRound,
  EuropeSeason,
} from "../../competitions/records.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { capitalised } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import { asCupTie } from "./abroad_game.ts";
import { endingNote, ownTieFirst, renderCupTie } from "./cup_ties.ts";
import { describeStatus, euroDate } from "./europe_status.ts";
import { mostTiesOnTree, renderKnockoutTree } from "./knockout_tree.ts";
import { renderLeaguePhase } from "./league_phase.ts";

/** Qualifying rounds are shown together. */
type StageGroup = "q" | "lp" | EuropeanKnockoutStage;

/**
 * The names are functions so that they are translated when the page is rendered, not once when the
 * module loads.
 */
const groupNames: Readonly<Record<StageGroup, () => string>> = {
  q: () => translate("Ön eleme", "Qualifying"),
  lp: () => translate("Lig aşaması", "League phase"),
  kpo: () => translate("Play-off", "Play-off"),
  r16: () => cupRoundShortNames.r16,
  qf: () => cupRoundShortNames.qf,
  sf: () => cupRoundShortNames.sf,
  final: () => cupRoundShortNames.final,
};
/**
 * The order of the keys above matters: it is the order of the chips, and `at(-1)` in renderEurope
 * relies on it to find the latest stage.
 */
const stageGroups = Object.keys(groupNames) as StageGroup[];

/** What the player has opened, "uel/qf"; else our own cup. */
function shownCup(career: Career, euro: EuropeSeason, chosen: unknown): EuropeanCupId {
  // Accepts anything: undefined turns into the text "undefined", matches no cup and falls through
  // to our own cup, then to "ucl".
  const cup = europeanCupIds.find((id) => id === String(chosen).split("/")[0]);
  return cup ?? europeanStatusOfClub(euro, career.club)?.cup ?? "ucl";
}

/** Where we stand in the cup that is shown, and who holds it. */
export function europeLine(career: Career, chosen: unknown): string {
  const euro = career.euro!;
  const cup = shownCup(career, euro, chosen);
  const status = europeanStatusOfClub(euro, career.club);
  const ours =
    status?.cup === cup
      ? capitalised(describeStatus(career, euro, status))
      : translate("Bu kupada değiliz", "We're not in this competition");
  // A winner of the running season replaces the previous holder as soon as there is one.
  const holder = euro.comps[cup].winner ?? euro.holders[cup];
  const holders = holder && `${translate("son şampiyon", "holders")} ${clubNameMarkup(holder)}`;
  return `<b>${escapeHtml(ours)}</b> <small>${holders}</small>`;
}

/** One of the three cups, stage by stage. */
export function renderEurope(career: Career, chosen: unknown): string {
  const euro = career.euro!;
  const cup = shownCup(career, euro, chosen);
  const comp = euro.comps[cup];
  // The league phase isn't kept as rounds, so its draw is recognised by `phase`; other groups
  // count as drawn once they have a round.
  const isDrawn = (group: StageGroup): boolean =>
    group === "lp" ? comp.phase !== undefined : roundsOf(comp, group).length > 0;
  // For the league phase, being in the draw pots is enough; elsewhere one of the group's ties has
  // to be ours.
  const isMine = (group: StageGroup): boolean =>
    group === "lp"
      ? isInDrawPots(comp.phase, career.club)
      : roundsOf(comp, group).some(({ ties }) => ties.some((tie) => isOurs(career, tie)));
  // The order of preference is the chosen stage, our latest, the latest drawn, then qualifying.
  // "uel" alone has no second part, so it goes on to our latest stage in that cup, or to the
  // latest drawn if we aren't in it.
  const shown =
    stageGroups.find((group) => group === String(chosen).split("/")[1]) ??
    stageGroups.filter(isMine).at(-1) ??
    stageGroups.filter(isDrawn).at(-1) ??
    "q";
  const chips = stageGroups.map((group) => {
    const isOn = group === shown;
    // Conditions that fail leave false in the array, and the filter drops them before the classes
    // are joined.
    const look = ["chip", isMine(group) && "mine", !isDrawn(group) && "later", isOn && "on"].filter(Boolean);
    return `<button type="button" class="${look.join(" ")}" data-stage="${cup}/${group}" aria-pressed="${isOn}">${escapeHtml(groupNames[group]())}</button>`;
  });
  return `<div class="rounds" role="group" aria-label="${translate("Turlar", "Rounds")}">${cupKeys(career, euro, cup)}${chips.join("")}</div>${renderStage(career, euro, comp, shown)}`;
}

function cupKeys(career: Career, euro: EuropeSeason, shown: EuropeanCupId): string {
  const own = europeanStatusOfClub(euro, career.club)?.cup;
  const keys = europeanCupIds.map((cup) => {
    const look = `key small${cup === shown ? " on" : ""}${cup === own ? " mine" : ""}`;
    const name = escapeHtml(competitionName(cup));
    // Carries the cup without a stage, so switching cups doesn't keep the open stage but picks the
    // default for the new cup.
    return `<button type="button" class="${look}" data-stage="${cup}" aria-label="${name}" aria-pressed="${cup === shown}">${trophySvg(cup)}<span>${name}</span></button>`;
  });
  return `<div class="which">${keys.join("")}</div>`;
}

/**
 * "q" isn't a stage of its own: it gathers the rounds of every qualifying stage, while the other
 * groups map to one stage each.
 */
const roundsOf = (comp: EuropeanCompetition, group: Exclude<StageGroup, "lp">): EuropeanRound[] =>
  group === "q" ? comp.rounds.filter(({ stage }) => isQualifyingStage(stage)) : roundsOfStage(comp, group);

function renderStage(
  career: Career,
  euro: EuropeSeason,
  comp: EuropeanCompetition,
  group: StageGroup,
): string {
  // Has to come first, as roundsOf doesn't take "lp". The league phase also has its own text for
  // the time before its draw.
  if (group === "lp") return renderLeaguePhase(career, euro, comp.cup);
  const rounds = roundsOf(comp, group);
  if (!rounds.length) return `<p class="empty">${escapeHtml(whenDrawn(euro, group))}</p>`;
  if (group === "q") return qualifyingRounds(career, comp.cup, rounds);
  // Outside qualifying, just the first round of the stage is read; the check for an empty list
  // above guarantees that there is one.
  const [{ ties }] = rounds as [EuropeanRound];
  // Four ties still fit the tree, so quarter-finals are drawn as one, while a round of eight ties
  // becomes a list with our own tie first.
  if (ties.length <= mostTiesOnTree) return renderTree(career, euro, comp, group, ties.map(asCupTie));
  const rows = ownTieFirst(career, ties.map(asCupTie)).map((tie) => renderCupTie(career, tie));
  return `<ol class="ties scroll" tabindex="0" data-round="${comp.cup}/${group}" aria-label="${escapeHtml(groupNames[group]())}">${rows.join("")}</ol>`;
}

function whenDrawn(euro: EuropeSeason, group: Exclude<StageGroup, "lp">): string {
  if (group === "q") {
    return translateWith(
      "Ön elemeler {date} başlıyor; her turun kurası ilk maçtan önce.",
      "The qualifying rounds start on {date}; each draw comes before the first leg.",
      { date: euroDate(euro, "q1") },
    );
  }
  // Asks for the first leg with its weekday; for the final that is the game itself.
  const date = euroDate(euro, group, 1, true);
  return group === "final"
    ? translateWith("Final {date}, tarafsız sahada.", "The final is on {date}, at a neutral venue.", { date })
    : translateWith("İlk maçlar {date}; kura ondan önce.", "First legs on {date}; the draw comes first.", {
        date,
      });
}

/** The latest first. */
function qualifyingRounds(career: Career, cup: EuropeanCupId, rounds: readonly EuropeanRound[]): string {
  // reverse() works in place, so it runs on a copy and the caller's rounds keep their order.
  const lists = [...rounds].reverse().map(({ stage, path, ties }) => {
    const way = euroPathLabel(path);
    // Not every round has a path label; an empty one is filtered out so that no separator is left
    // hanging after the stage's name.
    const title = [capitalised(europeanStageNames[stage]), way && resolveDualText(way)].filter(Boolean);
    const count = translateWith("{n} eşleşme", "{n} {n:tie|ties}", { n: ties.length });
    const rows = ownTieFirst(career, ties.map(asCupTie)).map((tie) => renderCupTie(career, tie));
    return `<li class="label">${escapeHtml(title.join(" · "))} <small>${count}</small></li>${rows.join("")}`;
  });
  return `<ol class="ties scroll" tabindex="0" data-round="${cup}/q" aria-label="${groupNames.q()}">${lists.join("")}</ol>`;
}

/**
 * Where the clubs of a stage come from. "kpo" has no entry, which is why renderTree handles it
 * before looking here.
 */
const stageBefore = { r16: "kpo", qf: "r16", sf: "qf", final: "sf" } as const;

function renderTree(
  career: Career,
  euro: EuropeSeason,
  comp: EuropeanCompetition,
  stage: EuropeanKnockoutStage,
  ties: ReturnType<typeof asCupTie>[],
): string {
  // The tree finds each club's previous tie among these by its winner, so all rounds of the
  // earlier stage are pooled. For "kpo" the list is empty and the tree leaves out that column.
  const before =
    stage === "kpo" ? [] : roundsOfStage(comp, stageBefore[stage]).flatMap((round) => round.ties);
  const name = competitionName(comp.cup);
  // Undefined in any stage but the final, so the note under the trophy falls back to the final's
  // date and venue.
  const [final] = stage === "final" ? ties : [];
  const ending = final && endingNote(final);
  const note =
    ending ||
    `${escapeHtml(shortDate(euro, "final", true))}<br>${translate("tarafsız saha", "neutral venue")}`;
  // Dates of the next round are given for the quarter-finals alone. After the semi-finals comes
  // the final, whose date already stands under the trophy.
  return renderKnockoutTree(career, {
    ties,
    before: before.map(asCupTie),
    next: stage === "qf" ? [shortDate(euro, "sfa"), shortDate(euro, "sfb")] : [],
    prize: `<figure class="prize">${trophySvg(comp.cup, { name, engraved: europeanSeasonName(euro.season) })}<figcaption><b>${translate("Final", "Final")}</b><span class="small soft">${note}</span></figcaption></figure>`,
  });
}

/** Without the year. */
const shortDate = ({ season }: EuropeSeason, ev: string, withWeekday = false): string => {
  // Looks an event up by its `ev`, where euroDate goes by stage; that lets the two semi-final
  // dates be asked for one by one.
  const event = europeanCalendar.findIndex((other) => other.ev === ev);
  return formatDay(europeanEventDay(season, event), currentLanguage(), withWeekday, false);
};
