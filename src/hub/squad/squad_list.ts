/*
 * Renders the first-team table of the squad page as an HTML string: team tabs and training chips
 * on top, then the players, either in groups by their part in the next team or sorted by one
 * column. One table of columns supplies the headers, the sort values and the first direction of
 * each sort. Both ways of listing take the line-up from nextTeam and draw their rows from a copy
 * of the career that holds the statuses for the next match. The rows for players out on loan
 * follow in both cases.
 */
import type { Career } from "../../career/career.ts";
import { getNextMatchStatuses } from "../../career/cups/bans.ts";
import { buildNextTeam, getU19Ids } from "../../career/squad/match_teams.ts";
import {
  trainingFocuses,
  trainingFocusNotes,
  trainingFocusTitles,
  trainingLoadIds,
  trainingLoadNotes,
  trainingLoadTitles,
} from "../../career/squad/training.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { translate } from "../../i18n/translate.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { rateMainRole } from "../../model/ability.ts";
import type { PlayerId } from "../../model/ids.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { renderTeamTabs } from "../youth/team_tabs.ts";
import { squadFormAverage, squadPositionRank } from "./player_tables.ts";
import { makeSortComparator, type SortState, sortableHeaderCell } from "./sorting.ts";
import { groupHeader, renderLoanedOutRows, renderSquadRow } from "./squad_table.ts";

interface Column {
  label: string;
  /** in the header of the sorted table */
  name: string;
  /**
   * The direction that the first tap on the header gives: 1 is ascending, -1 descending.
   */
  first: SortState["direction"];
  classes?: string;
  title?: string;
  /** starters are sorted by the position that they fill */
  value(career: Career, player: CareerPlayer, slot?: PositionCode): number | string;
}

/**
 * Taken from the keys of the table itself, so a column added there can be sorted at once. It also
 * needs a cell in renderSquadRow and a higher squadColumnCount.
 */
export type SquadColumn = keyof ReturnType<typeof squadColumns>;

/**
 * A function and not a constant, so that translate runs whenever the table is drawn and not once
 * when the module loads. The "as const satisfies" checks each entry against Column and still keeps
 * the exact keys for SquadColumn.
 */
export const squadColumns = () =>
  ({
    no: {
      label: translate("No", "No."),
      name: translate("forma no", "shirt no."),
      first: 1,
      classes: "num no",
      value: (_, { no }) => no,
    },
    name: {
      label: translate("Oyuncu", "Player"),
      name: translate("ad", "name"),
      first: 1,
      classes: "wide",
      value: (_, { name }) => name,
    },
    pos: {
      label: translate("Mvk", "Pos"),
      name: translate("mevki", "position"),
      first: 1,
      classes: "c2",
      value: (_, { roles }, slot) => squadPositionRank(slot ?? roles[0]!),
    },
    age: {
      label: translate("Yaş", "Age"),
      name: translate("yaş", "age"),
      first: 1,
      classes: "num c2",
      value: ({ season }, player) => ageIn(season, player),
    },
    ca: {
      label: translate("Yet.", "CA"),
      name: translate("yetenek", "ability"),
      first: -1,
      classes: "num",
      title: translate("yetenek", "ability"),
      value: (_, player) => rateMainRole(player),
    },
    cond: {
      label: translate("Kond.", "Cond."),
      name: translate("kondisyon", "condition"),
      first: -1,
      value: ({ status }, { id }) => status[id]!.cond,
    },
    form: {
      label: translate("Form", "Form"),
      name: translate("form", "form"),
      first: -1,
      classes: "num",
      // An average of 0 or NaN counts as -1, which puts it below every positive average and keeps
      // NaN out of the comparison.
      value: ({ status }, { id }) => squadFormAverage(status[id]!) || -1,
    },
    morale: {
      label: translate("Moral", "Morale"),
      name: translate("moral", "morale"),
      first: -1,
      value: ({ status }, { id }) => status[id]!.morale,
    },
    status: {
      label: translate("Durum", "Status"),
      name: translate("durum", "status"),
      first: -1,
      classes: "num",
      // An injury outranks a ban: 2 for the injured, 1 for the banned, 0 for the rest. A player
      // who is both counts as 2, and since the first tap sorts downwards, the injured come first.
      value: ({ status }, { id }) => (status[id]!.inj ? 2 : status[id]!.ban > 0 ? 1 : 0),
    },
    pick: {
      label: translate("Karar", "Pick"),
      name: translate("karar", "pick"),
      first: 1,
      classes: "pick",
      // Ascending order runs from "xi" (0) through no lock (1) to any other lock (2), so the
      // undecided stand in the middle.
      value: ({ locks }, { id }) => (locks[id] === "xi" ? 0 : locks[id] ? 2 : 1),
    },
  }) as const satisfies Record<string, Column>;

/** The first team as it would line up, or sorted by a column, and what it trains. */
export function renderSquadList(career: Career, sort?: SortState<SquadColumn>): string {
  const columns = Object.entries(squadColumns() as Record<string, Column>);
  // The headers stand in the order in which the keys are written in squadColumns, and the cells of
  // renderSquadRow have to follow the same order.
  const heads = columns.map(([key, { label, classes, title }]) =>
    sortableHeaderCell("ssort", key, label, sort, classes, title),
  );
  const team = translate("A takım", "First team");
  return `<div class="squad page">
    <div class="page-bar">
      ${renderTeamTabs("first")}
      <span class="label">${translate("Antrenman", "Training")}</span>
      <div class="chips">${trainingFocuses.map((id) => choice("train", id, trainingFocusTitles[id], trainingFocusNotes[id], id === career.training)).join("")}</div>
    </div>
    <div class="panel flush scroll" tabindex="0" aria-label="${team}">
      ${trainingNotes(career)}
      <table class="table">
        <thead><tr>${heads.join("")}</tr></thead>
        <tbody>${sort ? sortedRows(career, sort) : groupedRows(career)}${renderLoanedOutRows(career)}</tbody>
      </table>
      <p class="key-to">${pickLegend(career)}</p>
    </div>
  </div>`;
}

/**
 * A career without a load counts as "normal", both for the chip that is lit and for the note below
 * the chips.
 */
function trainingNotes({ training, load = "normal" }: Career): string {
  const loads = trainingLoadIds.map((id) =>
    choice("load", id, trainingLoadTitles[id], trainingLoadNotes[id], id === load),
  );
  return `<div class="drill">
    <p>${escapeHtml(trainingFocusNotes[training])}</p>
    <span class="label">${translate("Yük", "Load")}</span>
    <div class="chips">${loads.join("")}</div>
    <p>${escapeHtml(trainingLoadNotes[load])}</p>
  </div>`;
}

/**
 * Both texts are escaped here: the title becomes chip content, and the note stands inside a quoted
 * attribute.
 */
function choice(action: string, id: string, title: string, note: string, on: boolean): string {
  return chipMarkup(action, id, on, escapeHtml(title), ` title="${escapeHtml(note)}"`);
}

/** Who starts, by position, and who sits on the bench. */
function nextTeam(career: Career): { slots: Map<PlayerId, PositionCode>; bench: PlayerId[] } {
  const { players } = buildNextTeam(career);
  // The order of the players carries the meaning: the first eleven start, the others sit on the
  // bench. Of 18 players, slice(11) leaves 7 for the bench; with eleven or fewer the bench is
  // empty.
  return {
    slots: new Map(players.slice(0, 11).map(({ id, role }) => [id, role])),
    bench: players.slice(11).map(({ id }) => id),
  };
}

/** Before a cup evening only that cup's bans keep anybody out. */
const asNextGameCounts = (career: Career): Career => ({ ...career, status: getNextMatchStatuses(career) });

/** Without the youth team, which has a page of its own. */
function firstTeam(career: Career): CareerPlayer[] {
  const youth = getU19Ids(career);
  // filter makes a new array, which matters because the callers sort the result in place and would
  // otherwise reorder the list that getOwnSquad returned.
  return getOwnSquad(career).filter(({ id }) => !youth.has(id));
}

const byPosition = (a: CareerPlayer, b: CareerPlayer): number =>
  squadPositionRank(a.roles[0]!) - squadPositionRank(b.roles[0]!);

function groupedRows(career: Career): string {
  const { slots, bench } = nextTeam(career);
  // Only the rows are drawn with the adjusted statuses; the team itself is built from the career
  // as it is.
  const shown = asNextGameCounts(career);
  // This covers the whole own squad and not just firstTeam, so that a youth player in the line-up
  // is found too. Without him in the map the row would be given undefined.
  const squad = new Map(getOwnSquad(career).map((player) => [player.id, player]));
  const starters = [...slots].map(([id, role]) => renderSquadRow(shown, squad.get(id)!, role));
  const substitutes = bench.map((id) => renderSquadRow(shown, squad.get(id)!));
  // Whoever is neither in the XI nor on the bench, by main position and then the better first: of
  // two with 74 and 70, 70 - 74 is negative, so the 74 leads.
  const others = firstTeam(career)
    .filter(({ id }) => !slots.has(id) && !bench.includes(id))
    .sort((a, b) => byPosition(a, b) || b.ovr - a.ovr)
    .map((player) => renderSquadRow(shown, player));
  const why = translate(
    "sakat, cezalı ya da yedek kulübesine sığmayan",
    "injured, banned or no room on the bench",
  );
  // The headers for the XI and the substitutes are there even when their groups are empty; the
  // third one appears only when somebody is left over.
  return [
    groupHeader(
      translate("İlk 11", "Starting XI"),
      `${escapeHtml(career.tactics.formation)} · ${clubNameMarkup(career.club)} · ${whoPicks(career)}`,
    ),
    ...starters,
    groupHeader(translate("Yedekler", "Substitutes")),
    ...substitutes,
    ...(others.length ? [groupHeader(translate("Kadroda yok", "Not in the squad"), why)] : []),
    ...others,
  ].join("");
}

function sortedRows(career: Career, { key, direction }: SortState<SquadColumn>): string {
  const { slots } = nextTeam(career);
  const shown = asNextGameCounts(career);
  const { name, value }: Column = squadColumns()[key];
  // Values are read from the adjusted career, so sorting by status agrees with the icons in the
  // rows. For a player who does not start, the slot is undefined and the position column falls
  // back on his first role.
  const compare = makeSortComparator<CareerPlayer>(
    (player) => value(shown, player, slots.get(player.id)),
    direction,
  );
  // Equal values are ordered by main position, and that order stays the same whichever way the
  // column is sorted.
  const rows = firstTeam(career)
    .sort((a, b) => compare(a, b) || byPosition(a, b))
    .map((player) => renderSquadRow(shown, player, slots.get(player.id)));
  // Joined into one line for the header, for example "age · ascending · tap a third time to go
  // back to groups".
  const note = [
    name,
    direction === 1 ? translate("artan", "ascending") : translate("azalan", "descending"),
    translate("üçüncü dokunuş gruplara döner", "tap a third time to go back to groups"),
  ];
  return groupHeader(translate("Sıralı", "Sorted"), note.join(" · ")) + rows.join("");
}

const whoPicks = ({ lineup }: Career): string =>
  lineup
    ? translate("kadroyu sen kuruyorsun", "you pick the team")
    : translate("kadroyu yardımcı antrenörün kuruyor", "your assistant picks the team");

/**
 * The legend carries its own <b> tags and goes into the page unescaped, so a translation must be
 * valid markup.
 */
const pickLegend = ({ lineup }: Career): string =>
  lineup
    ? translate(
        "Kadroyu sen kuruyorsun (Taktik sekmesi). Karar: <b>11</b> ilk 11'e alır · <b>dışı</b> kadroya almaz",
        "You pick the team (Tactics). Pick: <b>11</b> puts him in the XI · <b>out</b> leaves him out",
      )
    : translate(
        "Karar: <b>oto</b> yardımcı antrenör seçer · <b>11</b> ilk 11'de oynar · <b>dışı</b> kadroya alınmaz",
        "Pick: <b>auto</b> your assistant decides · <b>11</b> starts · <b>out</b> left out of the squad",
      );
