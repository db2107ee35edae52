/*
 * Renders the continental cup of the career's country: a short status line, and a full page with
 * our games, the groups and the knockout rounds. Each entry point finds the cup through
 * findContinentalCup and reads its progress from the cup record, where md counts the group
 * matchdays played and ko holds the rounds drawn so far. The page changes its layout as soon as ko
 * has a first round. Dates come from step numbers, in which the knockout steps follow straight
 * after the group steps.
 */
import type { Career } from "../../career/career.ts";
import { getContinentalMatchDay } from "../../career/cups/event_dates.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { continentalSeasonName } from "../../competitions/calendar/season_names.ts";
import { continentalCupConfigs } from "../../competitions/cups/continental_configs.ts";
import {
  continentalKnockoutSteps,
  continentalProgress,
  continentalStageName,
  contiStepCount,
  groupSteps,
} from "../../competitions/cups/continental_cup.ts";
import { continentalGroupTable } from "../../competitions/cups/continental_tables.ts";
import { continentalStageText } from "../../competitions/in_career/continental_letters.ts";
import type { ContinentalCup, ContinentalGroup } from "../../competitions/records.ts";
import { competitionName, competitionShortName } from "../../i18n/competitions.ts";
import { capitalised } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import { getClubName } from "../../model/club_registry.ts";
import { clubCell } from "../frame/crests.ts";
import { rowLink } from "../frame/links.ts";
import { signed } from "../home/mini_table.ts";
import { asCupTie, continentalEvening, groupLetter } from "./abroad_game.ts";
import { endingNote, renderCupTie } from "./cup_ties.ts";
import { renderKnockoutTree } from "./knockout_tree.ts";
import { renderOwnGames } from "./own_games.ts";

/** The cup of the continent on which the career is played. */
export function findContinentalCup(career: Career): ContinentalCup | undefined {
  // The cup is chosen by the country's place in its quota, not by whether our club has qualified.
  // The result is undefined if the career has no such cup.
  const country = getCareerCountry(career);
  return career.abroad?.conti?.find(({ id }) =>
    continentalCupConfigs[id].quota.some(([entrant]) => entrant === country),
  );
}

/** Where the manager's club stands in it. */
export function contiStatusLine(career: Career, cup: ContinentalCup): string {
  const { club } = career;
  // No progress means the club is not among the entrants this season.
  const progress = continentalProgress(cup, club);
  if (!progress) return translate("Bu sezon bu kupada değiliz", "We're not in this competition this season");
  const { stage, out, champion } = progress;
  if (champion) return translate("Şampiyon", "Winners");
  if (stage === "group")
    return out ? translate("Grupta elendi", "Out in the group stage") : groupStatus(career, cup);
  const name = capitalised(continentalStageText(stage));
  // Elimination is dealt with before looking for a tie; otherwise the tie we lost would be shown
  // as the next one.
  if (out) {
    if (stage === "final") return translate("Final kaybedildi", "Final lost");
    return translateWith("{Stage} turunda elendi", "Knocked out in the {stage}", {
      Stage: name,
      stage: continentalStageText(stage),
    });
  }
  // If the round has not been drawn yet the index is -1, so there is no tie to find and the line
  // says that the draw is awaited.
  const round = cup.ko.findIndex((_, i) => continentalStageName(cup, i) === stage);
  const tie = cup.ko[round]?.find((drawn) => isOurs(career, drawn));
  if (!tie) return translateWith("{stage} · kura bekleniyor", "{stage} · awaiting the draw", { stage: name });
  // A round played over two legs has two entries with the same r. With six group steps, entries 0
  // and 1 of the first round become steps 6 and 7.
  const steps = continentalKnockoutSteps(cup).flatMap(({ r }, i) => (r === round ? [groupSteps + i] : []));
  // Takes the first leg that is not behind cup.st: with steps 6 and 7 and st at 7, the date of
  // step 7 is shown. If both are behind, the date is left out.
  const step = steps.find((one) => one >= cup.st);
  const date = step === undefined ? "" : ` · ${dateOfStep(career, cup, step)}`;
  return `${name}: ${getClubName(tie.home === club ? tie.away : tie.home)}${date}`;
}

/**
 * Expects our club to be in one of the groups; contiStatusLine calls it only while the club's
 * stage is the group stage and it is not out.
 */
function groupStatus(career: Career, cup: ContinentalCup): string {
  const { club } = career;
  const index = cup.groups.findIndex(({ clubs }) => clubs.includes(club));
  const letter = groupLetter(index);
  // Before the first matchday a rank would mean nothing, so the date of step 0 is given instead.
  if (!cup.md) {
    return translateWith("Grup {letter} · ilk maç {date}", "Group {letter} · first game {date}", {
      letter,
      date: dateOfStep(career, cup, 0),
    });
  }
  // The table comes in ranking order, so index 0 is rank 1.
  const rank = continentalGroupTable(cup.groups[index]!).findIndex((row) => row.club === club) + 1;
  return translateWith("Grup {letter}: {rank}. · {md} maç", "Group {letter}: {rank:th} · {md} played", {
    letter,
    rank,
    md: cup.md,
  });
}

const dateOfStep = (career: Career, cup: ContinentalCup, step: number, withYear = true): string =>
  formatDay(getContinentalMatchDay(career, cup, step), currentLanguage(), false, withYear);

/**
 * Only for careers with a continental cup; without one, reading the id throws. The same holds for
 * continentLine and renderContinent.
 */
export const continentName = (career: Career): string => competitionShortName(findContinentalCup(career)!.id);

export function continentLine(career: Career): string {
  const cup = findContinentalCup(career)!;
  // The history runs from oldest to newest, so its last entry is the holder. Without a history the
  // holders' part stays empty.
  const holder = cup.hist?.at(-1)?.w;
  const holders = holder ? `${translate("son şampiyon", "holders")} ${clubNameMarkup(holder)}` : "";
  return `<b>${escapeHtml(contiStatusLine(career, cup))}</b> <small>${holders}</small>`;
}

/** The trophy, our evenings and the groups; later the last rounds above them. */
export function renderContinent(career: Career): string {
  const cup = findContinentalCup(career)!;
  // Goes through all steps of the cup, not just those played, so games still to come are listed as
  // well.
  const games = Array.from({ length: contiStepCount(cup) }, (_, step) =>
    continentalEvening(career, cup, step).filter((game) => isOurs(career, game)),
  ).flat();
  const ours = games.length
    ? `<h2 class="label">${translate("Maçlarımız", "Our games")}</h2>${renderOwnGames(career, games)}`
    : "";
  const groups = `<h2 class="label">${translate("Gruplar", "Groups")} <small>${translate("ilk ikisi tur atlar", "top two go through")}</small></h2>${renderGroups(career, cup)}${recentChampions(cup)}`;
  // Until a knockout round is drawn, our games and the groups are separate scroll areas beside the
  // trophy. Afterwards the whole page is a single scroll area with the tree on top.
  if (!cup.ko.length) {
    // Empty content gives no box at all, so a club without games here leaves no blank scroll area.
    const list = (label: string, content: string): string =>
      content && `<div class="scroll" tabindex="0" aria-label="${label}">${content}</div>`;
    return `<div class="continent${ours ? "" : " alone"}">${groupStagePrize(career, cup)}${list(translate("Maçlarımız", "Our games"), ours)}${list(translate("Gruplar", "Groups"), groups)}</div>`;
  }
  return `<div class="continent late scroll" tabindex="0" aria-label="${escapeHtml(competitionName(cup.id))}">
    ${knockoutTree(career, cup)}
    <div class="rest">${ours && `<div>${ours}</div>`}<div>${groups}</div></div>
  </div>`;
}

function groupStagePrize(career: Career, cup: ContinentalCup): string {
  const state = cup.md
    ? translateWith("gruplar · {md}/6. hafta", "group stage · matchday {md}/6", { md: cup.md })
    : translateWith("gruplar {date} başlıyor", "group stage starts {date}", {
        date: dateOfStep(career, cup, 0),
      });
  // One lamp for each group matchday, lit from the left: with md at 2, the lamps of index 0 and 1
  // are on.
  const lamps = Array.from({ length: groupSteps }, (_, i) => `<i${i < cup.md ? ' class="on"' : ""}></i>`);
  return `<figure class="prize">${trophy(career, cup)}<figcaption><b>${escapeHtml(competitionName(cup.id))}</b><span class="label">${translate("Kupanın durumu", "State of play")}</span><span class="small soft">${state}</span><span class="lamps" aria-hidden="true">${lamps.join("")}</span></figcaption></figure>`;
}

/**
 * A cup without a year of its own is engraved with the career's current season.
 */
const trophy = ({ season }: Career, { id, year = season }: ContinentalCup): string =>
  trophySvg(id, { name: competitionName(id), engraved: continentalSeasonName(id, year) });

/** The latest round with the one before it; an older one is a list. */
function knockoutTree(career: Career, cup: ContinentalCup): string {
  const round = cup.ko.length - 1;
  const rounds = cup.ko.map((ties) => ties.map(asCupTie));
  // Only a round with a single tie is taken as the final; in earlier rounds this stays undefined
  // and the note shows the date and venue.
  const [final] = rounds[round]!.length === 1 ? rounds[round]! : [];
  // The last step of the cup is the final, so its date can be given before the finalists are
  // known.
  const day = dateOfStep(career, cup, contiStepCount(cup) - 1, false);
  const note =
    (final && endingNote(final)) ||
    `${escapeHtml(day)}<br>${translate("tek maç · tarafsız saha", "one game · neutral venue")}`;
  // With only one round drawn there is none before it, and an empty list is passed.
  const tree = renderKnockoutTree(career, {
    ties: rounds[round]!,
    before: rounds[round - 1] ?? [],
    next: [],
    prize: `<figure class="prize">${trophy(career, cup)}<figcaption><b>${translate("Final", "Final")}</b><span class="small soft">${note}</span></figcaption></figure>`,
  });
  // The last two rounds are already in the tree. With three rounds drawn only the first is listed,
  // and as the slice starts at 0, the index still names the right stage.
  const older = rounds.slice(0, -2).map((ties, i) => {
    const name = escapeHtml(capitalised(continentalStageText(continentalStageName(cup, i))));
    return `<ol class="ties"><li class="label">${name}</li>${ties.map((tie) => renderCupTie(career, tie)).join("")}</ol>`;
  });
  return tree + older.join("");
}

/** Ours first. */
function renderGroups(career: Career, { groups, md }: ContinentalCup): string {
  const isOver = md === groupSteps;
  const tables = groups.map((group, i) => ({
    isOwn: group.clubs.includes(career.club),
    html: groupTable(career, group, i, isOver),
  }));
  // The markup is built before sorting, so each group keeps its letter: if ours is the third, the
  // order is C, A, B, D.
  return [...tables.filter(({ isOwn }) => isOwn), ...tables.filter(({ isOwn }) => !isOwn)]
    .map(({ html }) => html)
    .join("");
}

/**
 * The index supplies the letter and must be the group's place in cup.groups. isOver only adds a
 * class to the table.
 */
export function groupTable(career: Career, group: ContinentalGroup, index: number, isOver: boolean): string {
  const rows = continentalGroupTable(group).map(
    ({ club, p, gf, ga, pts }) =>
      `<tr${club === career.club ? ' class="me"' : ""}${rowLink("pc", club)}><td class="wide">${clubCell(club)}</td><td class="num">${p}</td><td class="num">${signed(gf - ga)}</td><td class="num points">${pts}</td></tr>`,
  );
  const name = translateWith("Grup {letter}", "Group {letter}", { letter: groupLetter(index) });
  return `<table class="table four${isOver ? " done" : ""}"><thead><tr><th class="wide">${name}</th><th class="num">${translate("O", "P||played")}</th><th class="num">${translate("Av", "GD")}</th><th class="num">${translate("P", "Pts")}</th></tr></thead><tbody>${rows.join("")}</tbody></table>`;
}

function recentChampions({ id, hist = [] }: ContinentalCup): string {
  if (!hist.length) return "";
  // The slice takes the five latest and makes a copy, so reversing it to newest first leaves the
  // cup's own history in order.
  const last = hist.slice(-5).reverse();
  const list = last.map(({ s, w }) => `${continentalSeasonName(id, s)}: ${clubNameMarkup(w)}`).join(" · ");
  return `<p class="small soft past">${translate("Son şampiyonlar", "Recent champions")} ${list}</p>`;
}
