/*
 * Builds the team sheet as one string of HTML from a view that lookAtTactics has made. Starters,
 * substitutes and reserves all end in the same row builder and differ in their data attribute,
 * their marks and what a tap does. Nothing is changed here: the selected player is read from the
 * shared screen state, and taps are left to whoever listens for the data attributes. A squad
 * adapter in the options switches the sheet from match substitutions to editing the squad.
 */
import { conditionLeft } from "../engine/engine_attributes.ts";
import type { EnginePlayer } from "../engine/match_state.ts";
import { formatPercent } from "../i18n/numbers.ts";
import { positionAbbreviation } from "../i18n/position_labels.ts";
import { translate } from "../i18n/translate.ts";
import { iconImage } from "../markup/icons.ts";
import { escapeHtml, playerNameMarkup, shortNameMarkup } from "../markup/markup.ts";
import { clamp } from "../model/clamp.ts";
import { type MatchPlayerDef, shortName } from "../model/match_team.ts";
import type { PositionCode } from "../model/positions.ts";
import { dutyHint } from "./duties.ts";
import { positionSimilarity } from "./lineup.ts";
import type { ReservePlayer, SquadAdapter } from "./options.ts";
import { tacticsScreenState as state } from "./screen_state.ts";
import { bannedText, countText, gamesText, injuredText, onLeaveText, subsLeftText } from "./sheet_texts.ts";
import { isShootoutOn, substitutionNote } from "./substitution_note.ts";
import { canPlay, starterOf, type TacticsView } from "./view.ts";

/** Eleven, bench and, in a career, everybody else. */
export function teamSheetMarkup(view: TacticsView): string {
  const { engine, options, players, subsLeft } = view;
  const { team, prematch, plan, squad } = options;
  const note = prematch ? translate("ilk 11", "starting XI") : subsLeftText(subsLeft);
  // The scrolling box opened below is closed by the very last string, so whatever is added to the
  // list has to stand between the two.
  return (
    `<h2><span class="heading">${translate("Takım listesi", "Team sheet")}</span><span class="small soft">${note}</span>${squad ? bestKey() : ""}</h2>` +
    (squad ? `<p class="hint small soft">${squadHint(squad)}</p>` : "") +
    `<div class="scroll">${columnHeads()}${players.map((player) => startingRowMarkup(view, player)).join("")}` +
    `<h3 class="bench-head"><span class="label">${translate("Yedekler", "Substitutes")}</span><span class="small soft">${benchNote(view)}</span></h3>` +
    orderedBench(view)
      .map((def) => benchRowMarkup(view, def))
      .join("") +
    (squad ? reservesMarkup(squad) : "") +
    (prematch ? "" : `<p class="sub-note small" role="status">${substitutionNote(view)}</p>`) +
    (plan
      ? ""
      : toggle(
          "subs",
          engine.ai.subs[team],
          translate("Yorulanları yardımcı antrenör değiştirsin", "Let my assistant replace tired players"),
        )) +
    "</div>"
  );
}

const bestKey = (): string =>
  `<button type="button" class="key small" data-act="best">${translate("En iyi 11", "Best XI")}</button>`;

/**
 * The four headings follow the order of the parts in rowMarkup: position, number, name, and the
 * last column.
 */
const columnHeads = (): string =>
  `<div class="man heads"><span>${translate("Mvk", "Pos")}</span><span>${translate("No", "No.")}</span>` +
  `<span>${translate("Oyuncu", "Player")}</span><span>${translate("Kond.", "Cond.")}</span></div>`;

/**
 * The most pressing hint wins: a duty waiting for its player comes before a selected player, and
 * both before the general advice.
 */
function squadHint(squad: SquadAdapter): string {
  if (state.pickingTakerKey) return dutyHint(state.pickingTakerKey);
  if (state.selectedOutPlayerId !== null) {
    return translate("yerine geçecek oyuncuya dokun", "tap the player to bring on");
  }
  return squad.profile
    ? translate(
        "dokun: oyuncu kartı · basılı tut, sürükle: yer değiştir",
        "tap: player card · hold and drag: swap places",
      )
    : translate("iki oyuncuya dokun: yer değiştirirler", "tap two players to swap them");
}

// ---- Rows ----

interface RowParts {
  /** the data attribute with the player's id */
  marker: "out" | "in" | "res";
  player: Pick<MatchPlayerDef, "id" | "name" | "short" | "nat" | "number">;
  position: PositionCode;
  /**
   * Entries that are false or undefined are dropped when the row is built, so callers can write
   * their conditions in place.
   */
  classes: readonly (string | false | undefined)[];
  /** what a tap does; one who is "away" has only his card, "dead" rows do nothing and look as always */
  tap: "on" | "off" | "away" | "dead";
  /** stands in place of the full name */
  name?: string;
  /**
   * Marks, like the name and the last column, go into the row as ready markup. Whatever comes from
   * data has to be escaped by the caller.
   */
  marks?: string;
  last: string;
}

function rowMarkup({ marker, player, position, classes, tap, name, marks = "", last }: RowParts): string {
  const tag = tap === "dead" ? "div" : "button";
  // The attribute only announces the state; such a button still receives clicks, so the one who
  // handles taps has to look at it. The tests expect it directly after the player's id.
  const disabled = tap === "off" ? ' aria-disabled="true"' : "";
  // fitTexts reads these three attributes: it starts from the title, goes to the abbreviation
  // where that is too long, and then to the short name.
  const given =
    name ??
    `<span class="cut" title="${escapeHtml(player.name)}" data-abbr="${escapeHtml(abbreviatedPlayerName(player))}" data-short="${escapeHtml(shortName(player))}">${playerNameMarkup(player)}</span>`;
  return (
    `<${tag}${tag === "button" ? ' type="button"' : ""} class="man ${[...classes, tap === "away" && "away"].filter(Boolean).join(" ")}" data-${marker}="${player.id}"${disabled}>` +
    `<span class="pos">${positionAbbreviation(position)}</span><b class="num">${player.number}</b>` +
    `<span class="who">${given}${marks}</span>${last}</${tag}>`
  );
}

export function startingRowMarkup(view: TacticsView, player: EnginePlayer): string {
  const { engine, options, pending } = view;
  const { def, slot, yellow } = player;
  // Pending substitutions are kept by the id of the player going off, with the id of the one
  // coming on as the value.
  const incoming = engine.who(pending.get(def.id));
  // A name with a swap has no data-abbr, so fitTexts leaves it as it is.
  const swap = incoming && `<i class="off">→ </i>${shortNameMarkup(incoming)}`;
  return rowMarkup({
    marker: "out",
    player: def,
    position: slot.role,
    classes: [def.id === state.selectedOutPlayerId && "picked", incoming && "pending"],
    tap: options.prematch && !options.squad ? "dead" : "on",
    ...(swap && { name: `<span class="cut">${shortNameMarkup(def)} ${swap}</span>` }),
    marks: captainMark(view, def.id) + (yellow > 0 ? iconImage("yellow") : ""),
    last: conditionMarkup(conditionLeft(player)),
  });
}

/**
 * The captain is taken from the engine as it stands now, not from the moment shown by playback.
 */
function captainMark({ engine, options }: TacticsView, playerId: number): string {
  if (engine.teams[options.team].captain !== playerId) return "";
  return `<b class="armband" title="${translate("Kaptan", "Captain")}">${translate("K", "C")}</b>`;
}

export function benchRowMarkup(view: TacticsView, def: MatchPlayerDef): string {
  const { engine, options, pending, at } = view;
  const comingOn = [...pending.values()].includes(def.id);
  // Only appearances up to the time on the screen count. One who came on at 3000 is not marked as
  // played while playback is at 2500, which would give the change away.
  const played = !comingOn && engine.appeared.some(({ def: { id }, on }) => id === def.id && on <= at);
  const leaving = playerToTakeOff(view);
  // With a squad to edit every substitute can be tapped. Otherwise somebody must be able to go
  // off, and this man must be neither on his way nor used already.
  const enabled = options.squad !== undefined || (leaving !== undefined && !comingOn && !played);
  // The highlight asks for exactly the same role, while the order of the bench goes by similarity.
  // The first in the list may therefore have no highlight.
  const fits = !options.squad && enabled && def.role === leaving?.slot.role;
  return rowMarkup({
    marker: "in",
    player: def,
    position: def.role,
    classes: [def.id === state.selectedOutPlayerId && "picked", comingOn && "pending", fits && "fit"],
    tap: enabled ? "on" : "off",
    marks: played ? `<small>(${translate("oynadı", "played")})</small>` : "",
    last: conditionMarkup(def.condition ?? 1),
  });
}

/** The selected player, if a substitution for him can be asked for now. */
export function playerToTakeOff(view: TacticsView): EnginePlayer | undefined {
  const { options, subsLeft } = view;
  const id = state.selectedOutPlayerId;
  // Pending requests are already taken off subsLeft, so zero here means that no further one can be
  // asked for.
  if (options.prematch || subsLeft === 0 || isShootoutOn(view) || id === null) return undefined;
  return starterOf(view, id);
}

/** During a match the substitutes who suit the selected player's place come first. */
function orderedBench(view: TacticsView): readonly MatchPlayerDef[] {
  const { bench, options } = view;
  // NaN equals no id, so without a selection no starter is found and the bench keeps its own
  // order.
  const selected = options.squad ? undefined : starterOf(view, state.selectedOutPlayerId ?? Number.NaN);
  if (!selected) return bench;
  const suits = (def: MatchPlayerDef) => positionSimilarity(def.role, selected.slot.role);
  // Sorting works in place, hence the copy: the view's bench must stay as it was. Substitutes who
  // suit equally well keep their order.
  return [...bench].sort((a, b) => suits(b) - suits(a));
}

function benchNote(view: TacticsView): string {
  const { options, bench } = view;
  if (options.squad) return countText(bench.length);
  if (options.prematch) return translate("maçta kullanılabilir", "available in the match");
  return state.selectedOutPlayerId === null
    ? translate("önce çıkacak oyuncuyu seç", "first pick the player to take off")
    : translate("girecek oyuncuyu seç", "pick the player to bring on");
}

// ---- The rest of the squad ----

function reservesMarkup({ reserves, cup, auto, profile }: SquadAdapter): string {
  // A tap opens the card only while nobody is selected and no duty is being given out; otherwise
  // it belongs to that choice.
  const hasCard = profile !== undefined && state.selectedOutPlayerId === null && !state.pickingTakerKey;
  const rotation = cup
    ? `<div class="cup">${toggle("cup", cup.own, translate("Kupaya ayrı kadro", "Separate cup squad"))}` +
      `<button type="button" class="key small" data-act="rotate">${translate("Rotasyon", "Rotate")}</button></div>`
    : "";
  // With a separate cup squad switched on, the toggle for the assistant's selection is left out.
  return (
    `<h3><span class="label">${translate("Kadroda yok", "Not in the squad")}</span><span class="small soft">${countText(reserves.length)}</span></h3>` +
    reserves.map((player) => reserveRowMarkup(player, hasCard)).join("") +
    rotation +
    (cup?.own
      ? ""
      : toggle(
          "auto",
          auto,
          translate("Kadroyu her maç yardımcı antrenör kursun", "Let my assistant pick the team every match"),
        ))
  );
}

function reserveRowMarkup(player: ReservePlayer, hasCard: boolean): string {
  // An injured or banned player can't be chosen. His row still leads to his card if there is one
  // to open, or else is disabled.
  const available = canPlay(player);
  return rowMarkup({
    marker: "res",
    player,
    position: player.role,
    classes: [player.id === state.selectedOutPlayerId && "picked"],
    tap: available ? "on" : hasCard ? "away" : "off",
    last: available ? conditionMarkup(player.cond) : absenceBadge(player),
  });
}

function absenceBadge({ inj, ban = 0, leave }: ReservePlayer): string {
  // An injury goes before a ban: with 3 games injured and 1 banned the badge shows 3. Leave has no
  // count of its own; it changes the wording and the icon of the ban.
  const games = inj || ban;
  const label = inj ? injuredText(games) : leave ? onLeaveText() : bannedText(games);
  const icon = inj ? "injury" : leave ? "calendar" : "red";
  return `<span class="absence" title="${label}">${iconImage(icon)}${gamesText(games)}</span>`;
}

// ---- Pieces ----

function conditionMarkup(value: number): string {
  const share = clamp(value, 0, 1);
  // The limits belong to the lower grade: 0.86 is high, 0.85 is mid and 0.73 is low.
  const grade = share > 0.85 ? "high" : share > 0.73 ? "mid" : "low";
  const percent = Math.round(100 * share);
  return `<span class="condition">${formatPercent(share)}<i class="meter ${grade}" style="--value:${percent}%"></i></span>`;
}

const toggle = (name: string, on: boolean, label: string): string =>
  `<label class="toggle small"><input type="checkbox" data-toggle="${name}"${on ? " checked" : ""}><span>${label}</span></label>`;

/** The first name's letter and the short name; the short name alone where the first name is a part of it. */
export function abbreviatedPlayerName(player: { name: string; short?: string | undefined }): string {
  const short = shortName(player);
  const [first = ""] = player.name.trim().split(/\s+/);
  // A player known by one name, or whose short name opens his full name, gets no initial: "Van Dyk
  // Jr" stays "Van Dyk", not "V. Van Dyk".
  if (short === first || player.name.startsWith(short)) return short;
  // Spreading splits the name into whole characters, so a letter made of two code units isn't cut
  // in half.
  return `${[...first][0]}. ${short}`;
}
