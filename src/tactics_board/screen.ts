/*
 * Builds the tactics screen as HTML strings and puts it into its panel. Each render asks
 * lookAtTactics for a fresh view and passes it a callback that renders again, so an action can end
 * in a new drawing. The markup draws on the engine's teams, the options and the shared screen
 * state, which holds the open card and the phase between drawings. When the screen opens, its
 * orders are left out and filled in two frames later; a redraw contains them at once.
 */
import "./tactics.css";
import type { MatchEngine } from "../engine/match_engine.ts";
import { otherTeam } from "../engine/pitch.ts";
import { translate } from "../i18n/translate.ts";
import { clubCrestMarkup } from "../markup/crest_drawing.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../markup/markup.ts";
import { redrawScreen } from "../markup/redraw.ts";
import { fontsReady, requestFrame } from "../platform/page.ts";
import { boardAsShown } from "./board.ts";
import { animateBoardChange, discPlaces } from "./board_motion.ts";
import { formationLabel, tacticStyleName } from "./names.ts";
import type { TacticsScreenOptions } from "./options.ts";
import { ordersMarkup } from "./orders.ts";
import { type BoardPhase, tacticsScreenState as state } from "./screen_state.ts";
import { listenToTaps } from "./taps.ts";
import { teamSheetMarkup } from "./team_sheet.ts";
import { fitTexts } from "./text_fit.ts";
import { canPlay, lookAtTactics, reserveOf, type TacticsView } from "./view.ts";

/** Draws the whole screen into its panel, and again after every action. */
export function renderTacticsScreen(
  root: HTMLElement,
  engine: MatchEngine,
  options: TacticsScreenOptions,
): void {
  const view = lookAtTactics(root, engine, options, () => renderTacticsScreen(root, engine, options));
  // Both reads have to come before redrawScreen changes the panel: the places are those of the old
  // discs, and an existing .tactics-screen tells a redraw from an opening.
  const places = discPlaces(root);
  const isOpen = root.querySelector(".tactics-screen") !== null;
  // This can run before the new markup is there, because the listeners sit on the panel and not on
  // the elements inside it.
  listenToTaps(view);
  // The empty string matters: leaving the argument out, or passing undefined, would trigger the
  // default and build the orders in the first frame.
  redrawScreen(root, isOpen ? screenMarkup(view) : screenMarkup(view, ""), () => {
    animateBoardChange(root, places);
    requestFrame(() => {
      fitTexts(root);
      if (isOpen) return;
      requestFrame(() => {
        addOrders(view);
        void fontsReady().then(() => fitTexts(root));
      });
    });
  });
}

/** The first frame of the screen has enough to lay out; a tap may have brought the orders already. */
function addOrders(view: TacticsView): void {
  // A single text node would stop :empty from matching, so screenMarkup must put no space between
  // the tags of the orders section.
  const orders = view.root.querySelector(".orders:empty");
  if (orders) orders.innerHTML = ordersMarkup(view);
}

function screenMarkup(view: TacticsView, orders = ordersMarkup(view)): string {
  const { engine, options } = view;
  const { color, color2 } = engine.teams[options.team];
  return (
    `<div class="tactics-screen screen" style="${kitColourVariables([color, color2])}">` +
    `<header>${headMarkup(view)}</header><div class="desk">` +
    `<section class="team-sheet card paper">${teamSheetMarkup(view)}</section>` +
    `<section class="board-column"><div class="phase">${phaseKey("att", translate("Toplu", "In possession"))}` +
    `${phaseKey("def", translate("Topsuz", "Out of possession"))}</div>${boardAsShown(view)}</section>` +
    `<section class="orders scroll">${orders}</section></div>${cardMarkup(view)}</div>`
  );
}

function headMarkup(view: TacticsView): string {
  const { engine, options } = view;
  const { team, prematch, plan, back } = options;
  const { name, club = "", color, color2 } = engine.teams[team];
  // A plan outranks prematch, here and in the label of the go key below.
  const subtitle = plan
    ? translate("Taktik ve kadro", "Tactics & squad")
    : prematch
      ? translate("Maç öncesi taktik", "Pre-match tactics")
      : translate("Maç içi taktik", "In-match tactics");
  const go = plan
    ? translate("Tamam", "Done")
    : prematch
      ? translate("Maça başla", "Kick off")
      : translate("Maça dön", "Back to the match");
  // The back key needs a back option and a prematch screen without a plan. The opponent is left
  // out just when there is a plan that names none.
  return (
    (back && prematch && !plan
      ? `<button type="button" class="key bare tc-back" data-act="back">‹ ${escapeHtml(back.label)}</button>`
      : "") +
    `<span class="club">${clubCrestMarkup("crest", club, color, color2)}<span class="name">${clubNameMarkup(club, name)}</span>` +
    `<small>${escapeHtml(subtitle)}</small></span>${plan && !plan.opponent ? "" : opponentMarkup(view)}` +
    `<button type="button" class="key gold tc-go" data-act="go">${go}</button>`
  );
}

function opponentMarkup({ engine, options, at }: TacticsView): string {
  const { team, plan } = options;
  const { name, club = "", tactics } = engine.teams[otherTeam(team)];
  // a first change may answer a goal that is yet to be seen
  const firstChange = engine.events.find((event) => event.type === "tactic" && event.team !== team);
  // With the screen at 1000 and the opponent's first change at 1010, the style is held back; from
  // 1010 on, or when he has changed nothing, it is shown.
  const style = firstChange && firstChange.t > at ? "" : ` · ${tacticStyleName(tactics)}`;
  const label = !plan
    ? translate("Rakip", "Opponent")
    : plan.cup
      ? translate("Kupa rakibi", "Cup opponent")
      : translate("Sıradaki rakip", "Next opponent");
  return (
    `<p class="opponent cut small soft">${label}: <b>${clubNameMarkup(club, name)}</b>` +
    `<span> · ${formationLabel(tactics)}${style}</span></p>`
  );
}

function phaseKey(phase: BoardPhase, label: string): string {
  // The same value comes back through data-phase to the phase action in taps.ts, which stores it
  // as the boardPhase compared here.
  const on = phase === state.boardPhase;
  return `<button type="button" class="key${on ? " on" : ""}" data-phase="${phase}" aria-pressed="${on}">${label}</button>`;
}

function cardMarkup(view: TacticsView): string {
  const id = state.cardPlayerId;
  // No card is drawn without a squad, without a profile function or when that function returns
  // undefined. The tests are against null and undefined, so a player with id 0 still gets his
  // card.
  const card = id === null ? undefined : view.options.squad?.profile?.(id);
  if (id === null || card === undefined) return "";
  // The swap key is missing just for a reserve who cannot play; a player for whom reserveOf finds
  // nothing keeps it.
  const reserve = reserveOf(view, id);
  const swap =
    reserve && !canPlay(reserve)
      ? ""
      : `<div class="answers"><button type="button" class="key" data-act="swap">${translate("Yer değiştir", "Swap places")}</button></div>`;
  return `<div class="sheet" data-pclose><div role="dialog" aria-modal="true" aria-label="${translate("Oyuncu kartı", "Player card")}">${card}${swap}</div></div>`;
}
