/*
 * Draws the tactics board as one SVG string. boardAsShown takes the match and the screen's choices
 * and passes them to tacticsBoardSvg, which puts frame, markings, lines, arrows, ghosts and
 * markers together in the order they are painted. Players get their places from their slots: the
 * attacking spot is where arrows and ghosts begin, and the phase decides at which of the two spots
 * the marker stands. Nothing is kept between calls.
 */
import type { MatchEngine } from "../engine/match_engine.ts";
import type { EnginePlayer, TeamNumber } from "../engine/match_state.ts";
import { positionRoles } from "../engine/role_library.ts";
import { translate } from "../i18n/translate.ts";
import { safeColour } from "../markup/markup.ts";
import { figureColour } from "../model/colours.ts";
import type { FormationSlot } from "../model/formations.ts";
import { shortName } from "../model/match_team.ts";
import type { Tactics } from "../model/tactics.ts";
import { playersOnPitch } from "./lineup.ts";
import { roleRunVector, runArrowPath } from "./runs.ts";
import { type BoardPhase, tacticsScreenState as state } from "./screen_state.ts";
import { badge, lineTape, nameTapes, type Spot } from "./tapes.ts";
import type { TacticsView } from "./view.ts";

const keeperColour = "#f2c230";
const darkInk = "#141414";

/**
 * The felt board from behind the own goal, one unit to a metre across. `pending` leads from the players who go off to
 * those who come on; `tactics` lets a slider show its effect before the side has the order.
 */
export function tacticsBoardSvg(
  engine: MatchEngine,
  side: TeamNumber,
  selectedId: number | null,
  pending: ReadonlyMap<number, number>,
  tactics: Readonly<Tactics> = engine.teams[side].tactics,
  phase: BoardPhase = "att",
  players: readonly EnginePlayer[] = playersOnPitch(engine, side),
): string {
  // Measured from the top, while the own goal lies at 105: more pressing or a higher line gives a
  // smaller number. At 0.5 the pressing line lies at 105 - 62.5 = 42.5 and the defensive line at
  // 105 - 29 = 76.
  const pressingLine = 105 - (45 + 35 * tactics.pressing);
  const defensiveLine = 105 - (18 + 22 * tactics.line);
  const label = translate("Taktik tahtası", "Tactics board");
  // Names and spots go in side by side, and names[i] below belongs to players[i]; the three must
  // keep one order.
  const names = nameTapes(
    players.map(({ def }) => shortName(def)),
    players.map(phase === "att" ? attackingSpot : defendingSpot),
  );
  // The pitch of 68 by 105 has a margin of 6 around it. Later parts cover earlier ones, so the
  // markers come after arrows and ghosts.
  return (
    `<svg class="tactics-board ${phase}" viewBox="-6 -6 80 117" role="img" aria-label="${label}">` +
    `${feltInFrame}${markings}` +
    `<path class="line pressing" d="M1 ${pressingLine}H67"/><path class="line" d="M1 ${defensiveLine}H67"/>` +
    lineTape(70, pressingLine, translate("Pres", "Pressing"), "yellow") +
    lineTape(-2, defensiveLine, translate("Savunma hattı", "Defensive line")) +
    `<g class="arrows">${players.map((player, i) => arrowOf(player, tactics, i)).join("")}</g>` +
    `<g class="ghosts">${players.map(ghostOf).join("")}</g>` +
    players.map((player, i) => markerOf(player, names[i]!, engine, selectedId, pending, phase)).join("") +
    `<path class="ahead" d="M32 -1.4L34 -2.6L36 -1.4"/></svg>`
  );
}

/** The board as the screen shows it now. */
export function boardAsShown(
  { engine, options, pending, players }: TacticsView,
  tactics = engine.teams[options.team].tactics,
): string {
  const { selectedOutPlayerId: selected, boardPhase } = state;
  const board = tacticsBoardSvg(engine, options.team, selected, pending, tactics, boardPhase, players);
  // the match's own board may lie hidden in the page, and what it defines is then not painted
  return options.plan
    ? board.replaceAll('id="tb-', 'id="plan-tb-').replaceAll("url(#tb-", "url(#plan-tb-")
    : board;
}

// ---- Frame, felt and markings ----

const felt = 'x="-3.6" y="-3.6" width="75.2" height="112.2"';

/**
 * Each id begins with tb- and is used as url(#tb-...), because boardAsShown renames both by that
 * very text. An id of another form would keep its name on the plan's board.
 */
const feltInFrame =
  `<defs><linearGradient id="tb-frame" x2="1" y2="1"><stop stop-color="#e6ebea"/><stop offset=".4" stop-color="#a3acab"/>` +
  `<stop offset=".6" stop-color="#cfd6d5"/><stop offset="1" stop-color="#7d8786"/></linearGradient>` +
  `<pattern id="tb-grain" width="1.6" height="1.6" patternUnits="userSpaceOnUse" patternTransform="rotate(38)">` +
  `<path d="M0 .4H1M.8 1.2H1.6" stroke="#fff" stroke-opacity=".05" stroke-width=".3"/></pattern>` +
  `<radialGradient id="tb-lamp" cy=".3"><stop stop-color="#fff" stop-opacity=".13"/><stop offset="1" stop-opacity=".3"/></radialGradient>` +
  `<radialGradient id="tb-shade"><stop offset=".6" stop-opacity=".55"/><stop offset="1" stop-opacity="0"/></radialGradient></defs>` +
  `<rect x="-6" y="-6" width="80" height="117" rx="2" fill="url(#tb-frame)"/><rect class="felt" ${felt}/>` +
  `<rect ${felt} fill="url(#tb-grain)"/><rect ${felt} fill="url(#tb-lamp)"/>`;

/**
 * In metres. The arcs are what the circle of 9.15 around the spot at 11 shows beyond the line at
 * 16.5: half their width is √(9.15² - 5.5²) = 7.3, so they run from 26.7 to 41.3. The spots are
 * lines without length and show only with a round or square line cap.
 */
const markings =
  `<g class="markings"><path d="M0 0H68V105H0ZM0 52.5H68M13.84 0V16.5H54.16V0M13.84 105V88.5H54.16V105` +
  `M24.84 0V5.5H43.16V0M24.84 105V99.5H43.16V105M26.7 16.5A9.15 9.15 0 0 0 41.3 16.5M26.7 88.5A9.15 9.15 0 0 1 41.3 88.5"/>` +
  `<circle cx="34" cy="52.5" r="9.15"/><path class="spots" d="M34 11h0M34 94h0"/></g>`;

// ---- Where the players stand, and where they go ----

const boardXOfDepth = (ax: number): number => 105 - (8 + (ax - 4) * 1.62);

/**
 * The slot's y runs across the board; its depth becomes the height. Depth 4 lies at 97, eight
 * metres before the own goal line, and depth 58 at 9.52.
 */
const spotOf = ({ ax, y }: FormationSlot): Spot => [y, boardXOfDepth(ax)];

const attackingSpot = ({ slot }: EnginePlayer): Spot => spotOf(slot);
/**
 * Without a defence slot the player stays where he is, and his ghost falls away.
 */
const defendingSpot = ({ slot, defenceSlot: dslot }: EnginePlayer): Spot => spotOf(dslot ?? slot);

function arrowOf(player: EnginePlayer, tactics: Readonly<Tactics>, index: number): string {
  // Starts from the attacking spot in both phases; a role without a run under these tactics gives
  // no path.
  const run = roleRunVector(player.duties.id, player.slot, tactics);
  return run ? `<path d="${runArrowPath(...attackingSpot(player), run, index)}"/>` : "";
}

/** The place that a player leaves when the ball is lost, and his way back. */
function ghostOf(player: EnginePlayer): string {
  const [x, y] = attackingSpot(player);
  const [toX, toY] = defendingSpot(player);
  const way = Math.hypot(toX - x, toY - y);
  // Also keeps the division by `way` below from meeting zero.
  if (way < 3) return "";
  const at = (distance: number) =>
    `${(x + ((toX - x) * distance) / way).toFixed(2)} ${(y + ((toY - y) * distance) / way).toFixed(2)}`;
  // The line starts 3.6 from one spot, just outside the ghost's circle, and ends 4.6 before the
  // other, clear of the disc. Up to 8.2, their sum, nothing would be left between them. A striker
  // who falls back from 9.52 to 16 goes 6.48: a circle, but no line.
  const line = way > 8.2 ? `<path d="M${at(3.6)}L${at(way - 4.6)}"/>` : "";
  return `<circle cx="${x}" cy="${y.toFixed(2)}" r="3.3"/>${line}`;
}

// ---- Markers ----

function markerOf(
  player: EnginePlayer,
  name: string,
  engine: MatchEngine,
  selectedId: number | null,
  pending: ReadonlyMap<number, number>,
  phase: BoardPhase,
): string {
  const { def, keeper, slot, duties: rl, team } = player;
  const { captain } = engine.teams[team];
  const at = attackingSpot(player);
  const back = defendingSpot(player);
  const [x, y] = phase === "att" ? at : back;
  const incoming = pending.get(def.id);
  // data-out is the id by which dragging and the gliding of discs find the player. The place is
  // given as a style transform because discPlaces reads it back as a computed style. A role gets
  // its tag only when it is not the first one listed for the position.
  return (
    `<g class="marker" data-out="${def.id}" data-at="${joined(at)}" data-dt="${joined(back)}" ` +
    `style="transform:translate(${x.toFixed(2)}px,${y.toFixed(2)}px)"><circle class="reach" cy="1.5" r="7.5"/>` +
    (def.id === selectedId ? '<circle class="chosen" r="5.6"/>' : "") +
    disc(engine, team, keeper, def.number) +
    (def.id === captain ? badge(2.9, -3.6, -12, translate("K", "C")) : "") +
    (rl.id === positionRoles[slot.role][0] ? "" : badge(-3.4, -3.7, -8, rl.tag)) +
    name +
    (incoming === undefined ? "" : goingOff(engine.who(incoming)?.number)) +
    "</g>"
  );
}

const joined = ([x, y]: Spot): string => `${x.toFixed(2)},${y.toFixed(2)}`;

function disc({ teams }: MatchEngine, team: TeamNumber, keeper: boolean, number: number): string {
  // A team without a keeper's colour gets the yellow one. The keeper's number and trim are dark
  // whatever his colour; the others' number colour is chosen from kit and trim.
  const { color, color2, keeper: ownKeeperColour = keeperColour } = teams[team];
  const kit = safeColour(color);
  const trim = safeColour(color2);
  const fill = keeper ? safeColour(ownKeeperColour) : kit;
  const ink = keeper ? darkInk : figureColour(kit, trim);
  return (
    `<circle fill="url(#tb-shade)" cx=".5" cy=".9" r="4.7"/><circle r="3.7" fill="${fill}"/>` +
    `<circle class="trim" r="3.35" stroke="${keeper ? darkInk : trim}"/><text class="number" y="1.5" fill="${ink}">${number}</text>`
  );
}

/**
 * When the player who comes on is not found, the cross stays and the number is left empty.
 */
const goingOff = (number: number | undefined): string =>
  `<path class="off" d="M-2.6 -2.6L2.6 2.6M2.6 -2.6L-2.6 2.6"/><text class="on" x="4.2" y="-3">${number ?? ""}</text>`;
