/*
 * Chooses and carries out one action for the player on the ball. decide takes a snapshot of the
 * situation, lets the offer functions put rated options into a shared list, draws one of them and
 * passes it on to the kicking, carrying or shooting code. Utilities share one scale, roughly the
 * worth of keeping the ball at a point less the cost of losing it there, so small bonuses of a few
 * thousandths matter. The list and its count live in the module, so an option is valid only until
 * the next decision. Options hold world metres, while the situation holds attacking coordinates.
 */
import { clamp } from "../model/clamp.ts";
import { cos, exp, sin } from "../model/exact_math.ts";
import { inPenaltyArea, pitchCentreY, pitchLength, pitchWidth } from "./constants.ts";
import { crossFrom } from "./crosses.ts";
import {
  clearBall,
  groundPassSpeed,
  holdBall,
  loftedFlightTime,
  loftFlight,
  playPass,
  startCarry,
} from "./kicks.ts";
import { laneRisk } from "./lane_risk.ts";
import type { EnginePlayer, MatchState, Point, RestartKind, TeamNumber } from "./match_state.ts";
import { reachTime } from "./motion.ts";
import { isOffside, offsideLine } from "./offside.ts";
import { distance, otherTeam, toAttackingX, toAttackingY, toWorldX, toWorldY } from "./pitch.ts";
import { isCountering } from "./possession.ts";
import { footOf, nearestDistance, pressure } from "./queries.ts";
import { shoot } from "./shooting.ts";
import { goalDistance, logistic, shotExpectedGoals, shotQuality } from "./shot_model.ts";

type Action = "shoot" | "pass" | "through" | "carry" | "cross" | "clear" | "hold";

interface Option {
  utility: number;
  action: Action;
  /** whom a pass is meant for */
  mate: EnginePlayer | null;
  /** where it leads, in world metres */
  x: number;
  y: number;
  lofted: boolean;
  offside: boolean;
}

/** Reused from decision to decision; the first `count` of them are on offer. */
const options: Option[] = [];
let count = 0;

/** What the player on the ball sees; positions in his side's attacking coordinates. */
interface Situation {
  carrier: EnginePlayer;
  team: TeamNumber;
  x: number;
  y: number;
  pressed: number;
  restart: RestartKind | null;
  /** from the restart just taken nobody can be offside */
  fromRestart: boolean;
  line: number;
  /** weight of losing the ball */
  loss: number;
  /** weight of playing forward fast, right after the ball was won */
  counter: number;
}

/** The player on the ball weighs all that he can do, and does one thing. */
export function decide(m: MatchState, carrier: EnginePlayer): void {
  // Has to come before m.lastRestart is cleared below, because the snapshot keeps the restart for
  // the rest of the decision.
  const s = assess(m, carrier);
  const throwIn = s.restart === "throwin";
  // whoever takes a kick touches the ball once
  const isTaker = s.restart !== null;
  m.lastRestart = null;
  count = 0;
  // the order matters: the draw at the end walks through it
  if (!throwIn) offerShot(m, s);
  offerPasses(m, s, throwIn);
  if (!throwIn) {
    // With the ball in his hands he can neither play a through ball nor carry it.
    if (!m.ball.inHands) {
      offerThroughBalls(m, s);
      if (!isTaker) offerCarries(m, s);
    }
    offerCross(m, s);
    offerClearance(m, s);
    if (!isTaker) offerHold(s);
  }
  // choose needs at least one option, and a throw-in or a free kick can end up with none.
  if (count === 0) offerAnyThrow(m, s);
  act(m, s, choose(m, s));
}

function assess(m: MatchState, carrier: EnginePlayer): Situation {
  const { team } = carrier;
  const { mentality, directness, tempo } = m.teams[team].tactics;
  const restart = m.lastRestart;
  // With mentality 0.5, directness 0.7 and tempo 0.4, loss is 1.65 - 0.3 = 1.35 and counter, when
  // countering, is (0.4 + 0.42) * 1 = 0.82.
  return {
    carrier,
    team,
    x: toAttackingX(m, team, carrier.x),
    y: toAttackingY(m, team, carrier.y),
    pressed: pressure(m, carrier),
    restart,
    fromRestart: restart === "throwin" || restart === "goalkick" || restart === "corner",
    line: offsideLine(m, team),
    loss: 1.65 - 0.6 * mentality,
    counter: isCountering(m, team) ? (0.4 + 0.6 * Math.max(directness, tempo)) * (1.3 - 0.6 * mentality) : 0,
  };
}

/** The next free option, to be filled in. It stands in the list once it is offered. */
function draft(action: Action, mate: EnginePlayer | null = null): Option {
  // count rises only in offer, so a draft that is given up is overwritten by the next one. A
  // reused option still has its old x and y; carries and passes set them, and act does not use
  // them for the other actions.
  const option = (options[count] ??= {
    utility: 0.5,
    action,
    mate,
    x: 0.5,
    y: 0.5,
    lofted: false,
    offside: false,
  });
  option.action = action;
  option.mate = mate;
  option.lofted = false;
  option.offside = false;
  return option;
}

function offer(option: Option, utility: number): void {
  // This rates the option in the caller's hands but counts the slot at count, so it must be the
  // latest draft.
  option.utility = utility;
  count++;
}

/** Value of having the ball at a point. */
function possessionValue(x: number, y: number): number {
  const depth = x / pitchLength;
  // The part from depth grows from 0.015 at the own goal line to 0.0205 at halfway and 0.037 at
  // the far end. Near goal the expected goals outweigh it.
  return 0.015 + 0.022 * depth * depth + 0.5 * shotExpectedGoals(x, y);
}

/** What the opponents would hold with the ball at that point, weighed by how much the side minds. */
function lossCost(s: Situation, x: number, y: number): number {
  // The point is mirrored to see it through the opponents' eyes: a ball lost at x 20 is worth to
  // them what x 85 is worth to this side.
  return (possessionValue(pitchLength - x, pitchWidth - y) + 0.01) * s.loss;
}

function offerShot(m: MatchState, s: Situation): void {
  const { carrier, team, x, y, pressed } = s;
  if (carrier.keeper || x <= 60) return;
  const { attrs: a, duties } = carrier;
  const { mentality } = m.teams[team].tactics;
  const metres = goalDistance(x, y);
  const quality = shotQuality(m, carrier, x, y, pressed, false);
  const eagerness =
    (0.72 + 0.35 * mentality) *
    (metres > 20 ? (0.9 + 0.04 * a.longShots) * duties.long : 1) *
    (1 + 0.25 * pressed) *
    duties.shot;
  // A miss costs a little: quality 0.1 with eagerness 1 gives 0.1 - 0.9 * 0.02 = 0.082.
  let utility = quality * eagerness - (1 - quality) * 0.02;
  // From long range, free space just ahead adds a bonus. With longShots 12, mentality 0.4 and a
  // long duty of 1 it is 0.015.
  if (metres > 24 && metres < 36) {
    const ahead = { x: toWorldX(m, team, x + 2.5), y: carrier.y };
    if (nearestDistance(m, otherTeam(team), ahead) > 1.5) {
      utility += 0.015 * (a.longShots / 12) * (0.6 + mentality) * duties.long;
    }
  }
  offer(draft("shoot"), utility);
}

function offerPasses(m: MatchState, s: Situation, throwIn: boolean): void {
  const longest = throwIn ? 22 : 60;
  for (const mate of m.active[s.team]) {
    if (mate === s.carrier) continue;
    const pass = draft("pass", mate);
    // The pass is aimed where the mate will be after 0.35 seconds, or 0.7 if he is making a run.
    const lead = mate.run ? 0.7 : 0.35;
    pass.x = clamp(mate.x + mate.vx * lead, 2, 103);
    pass.y = clamp(mate.y + mate.vy * lead, 2.5, 65.5);
    const metres = distance(m.ball.x, m.ball.y, pass.x, pass.y);
    if (metres < 4 || metres > longest) continue;
    pass.offside = !s.fromRestart && isOffside(m, mate, m.ball.x, s.line);
    // The better his vision, the more often he notices the offside: at vision 15 he drops the pass
    // in 94% of cases. The rest stay on offer, marked as offside.
    if (pass.offside && m.rng.chance(0.88 + 0.004 * s.carrier.attrs.vision)) continue;
    if (mate.keeper && toAttackingX(m, s.team, pass.x) > 18) continue;
    const groundRisk = laneRisk(m, s.carrier, pass, false);
    // Goes high over 32 metres, or over 14 when the ground lane is mostly closed; a throw-in only
    // turns high in offerAnyThrow.
    pass.lofted = !throwIn && (metres > 32 || (groundRisk > 0.5 && metres > 14));
    offer(pass, passUtility(m, s, mate, pass, groundRisk));
  }
}

function passUtility(
  m: MatchState,
  s: Situation,
  mate: EnginePlayer,
  pass: Option,
  groundRisk: number,
): number {
  const { carrier, team } = s;
  const { attrs: a, duties } = carrier;
  const { directness } = m.teams[team].tactics;
  const { lofted, offside } = pass;
  const metres = distance(m.ball.x, m.ball.y, pass.x, pass.y);
  const x = toAttackingX(m, team, pass.x);
  const y = toAttackingY(m, team, pass.y);
  // The risk measured along the ground says nothing about a high ball, so that one is measured
  // again with its own flight.
  const risk = lofted ? laneRisk(m, carrier, pass, true, loftFlight(m, team, s.x, x, false)) : groundRisk;
  // With passing 12, 20 metres along the ground and pressure 0.4 the error is 0.01 + 0.024 + 0.024
  // + 0.02 = 0.078.
  const error = 0.01 + (20 - a.passing) * 0.003 + 0.0012 * metres + (lofted ? 0.04 : 0) + 0.05 * s.pressed;
  const reception = 0.95 + (mate.attrs.firstTouch - 10) * 0.004;
  const success = (1 - risk) * (1 - error) * reception * (lofted ? 0.7 : 1);

  const space = nearestDistance(m, otherTeam(team), pass);
  let gain = possessionValue(x, y) + Math.min(space, 8) * 0.0015;
  if (x > s.x + 5) {
    const left = defendersBeyond(m, team, x - 1);
    // Rewards passes that leave few defenders between ball and goal: two left give 0.6 of the
    // bonus, five or more give nothing. Depth and a counter-attack scale it.
    gain += clamp((5 - left) / 5, 0, 1) * 0.035 * powerOneAndHalf(x) * (1 + 1.5 * s.counter);
  }
  if (mate.keeper) gain /= 2;
  if (x > 84 && !offside) {
    const pressed = clamp((4 - space) / 4, 0, 1);
    // possessionValue already holds half the plain expected goals, so only the difference made by
    // this receiver and his space is added. A worse chance counts at 30%.
    const chance = shotQuality(m, mate, x, y, pressed, false) - shotExpectedGoals(x, y);
    gain += 0.5 * (chance > 0 ? chance : 0.3 * chance) * (0.6 + 0.02 * a.vision);
  }

  const skill = (mate.attrs.firstTouch + mate.attrs.composure + mate.attrs.technique) / 60;
  // A pass that arrives can still be lost to a close opponent. With no space and skill 0.6 the
  // loss is 0.32 * 0.65, so about 79% of the success remains.
  const kept = success * (1 - clamp((4.5 - space) / 4.5, 0, 1) * 0.32 * (1.25 - skill));
  // A high ball tends to be lost near its target, one along the ground about halfway.
  const lossX = lofted ? 0.7 * x + 0.3 * s.x : (s.x + x) / 2;
  let utility = kept * gain - (1 - kept) * lossCost(s, lossX, (s.y + y) / 2);

  if (lofted && x > s.x + 15) {
    utility += 0.02 * (directness - 0.35) + 0.01 * s.counter;
    if (Math.abs(x - s.line) < 9) utility += 0.01 * clamp((pitchLength - s.line - 25) / 25, 0, 1);
    utility += 0.001 * (3 * mate.duties.target + duties.longPass) * success;
  } else if (!lofted) {
    utility += 0.004 * (0.5 - directness);
    if (s.x < 55 && x < 62) utility += 0.001 * mate.duties.demand * success;
  }
  if (s.counter > 0 && x > s.x + 8) utility += s.counter * (x - s.x) * 0.0004 * success;
  return utility;
}

function powerOneAndHalf(x: number): number {
  const depth = x / pitchLength;
  return depth * Math.sqrt(depth);
}

/** Outfield opponents who stand deeper than that, seen by the side. */
function defendersBeyond(m: MatchState, team: TeamNumber, x: number): number {
  let beyond = 0;
  for (const opponent of m.active[otherTeam(team)]) {
    if (!opponent.keeper && toAttackingX(m, team, opponent.x) > x) beyond++;
  }
  return beyond;
}

function offerThroughBalls(m: MatchState, s: Situation): void {
  if (s.x <= 25) return;
  const { carrier, team, line } = s;
  for (const mate of m.active[team]) {
    if (mate === carrier || mate.keeper) continue;
    const mateX = toAttackingX(m, team, mate.x);
    // Only a mate who is ahead of the ball, close to the offside line and still onside can run
    // behind it.
    if (mateX < s.x + 3 || mateX < line - 9 || isOffside(m, mate, m.ball.x, line)) continue;
    const mateY = toAttackingY(m, team, mate.y);
    // Aims 8 metres beyond the line, but 5 to 14 ahead of the runner. With the line at 70 and the
    // mate at 67 the target is 67 + 11 = 78.
    const x = Math.min(mateX + clamp(line + 8 - mateX, 5, 14), 97);
    const y = clamp(mateY + (pitchCentreY - mateY) * 0.2, 4, 64);
    const pass = draft("through", mate);
    pass.x = toWorldX(m, team, x);
    pass.y = toWorldY(m, team, y);
    const metres = distance(m.ball.x, m.ball.y, pass.x, pass.y);
    if (metres < 10 || metres > 52) continue;

    const groundRisk = laneRisk(m, carrier, pass, false);
    const lofted = metres > 30 || groundRisk > 0.45;
    pass.lofted = lofted;
    // Along the ground the time uses the mean of the starting speed and 6.
    const ballTime = lofted
      ? loftedFlightTime(metres) * loftFlight(m, team, s.x, x, true)
      : metres / ((groundPassSpeed(metres) + 6) / 2);
    const runTime = reachTime(m, mate, distance(mate.x, mate.y, pass.x, pass.y));
    // A race: the attack needs both ball and runner there, so the later of the two counts against
    // the first defender. The runner gets 5% in his favour.
    const wins = logistic((defenceTime(m, team, pass) - Math.max(ballTime, 0.95 * runTime)) * 2.2);
    const { passing, vision } = carrier.attrs;
    const error =
      0.02 +
      (20 - passing) * 0.003 +
      (20 - vision) * 0.002 +
      0.0012 * metres +
      (lofted ? 0.04 : 0) +
      0.05 * s.pressed;
    const success =
      wins * (1 - (lofted ? 0.3 : 0.6) * groundRisk) * (1 - error) * (lofted ? 0.85 : 0.95) * 0.8;
    // Too doubtful a ball is left out altogether, so even a poor decision maker cannot draw it.
    if (success < 0.3) continue;

    const left = defendersBeyond(m, team, x - 1);
    const space = clamp((pitchLength - line - 20) / 30, 0, 1);
    const gain =
      possessionValue(x, y) + clamp((4 - left) / 4, 0, 1) * (0.04 + 0.03 * space) * powerOneAndHalf(x);
    const utility =
      success * gain -
      (1 - success) * lossCost(s, 0.6 * x + 0.4 * s.x, (s.y + y) / 2) +
      0.006 * m.teams[team].tactics.directness +
      0.01 * s.counter +
      0.001 * carrier.duties.through * success;
    offer(pass, utility);
  }
}

/** Seconds until the first opponent reaches the target of a through ball. */
function defenceTime(m: MatchState, team: TeamNumber, { x, y }: Point): number {
  const depth = toAttackingX(m, team, x);
  let least = Infinity;
  for (const opponent of m.active[otherTeam(team)]) {
    const { keeper, attrs: a } = opponent;
    // The reach is taken off the distance, 2.4 metres for a keeper and 0.9 for others. A reaction
    // time is added on top: 0.27 seconds for a defender with anticipation 15.
    const metres = distance(opponent.x, opponent.y, x, y) - (keeper ? 2.4 : 0.9);
    let time = reachTime(m, opponent, Math.max(0, metres)) + (keeper ? 0.25 : 0.45 - 0.012 * a.anticipation);
    // he has to turn first
    if (!keeper && toAttackingX(m, team, opponent.x) < depth - 1) time += 0.35;
    least = Math.min(least, time);
  }
  return least;
}

/** The directions in which he may run, in attacking coordinates. */
const carryDirections = [0, 0.5, -0.5, 1, -1].map((angle) => ({
  forward: cos(angle),
  sideways: sin(angle),
}));

/** What his foot suggests near a flank: cutting in, running down the line, or neither. */
function footPreference(s: Situation): "in" | "line" | null {
  const { foot } = footOf(s.carrier);
  if (foot === "B" || s.x < 55 || Math.abs(s.y - pitchCentreY) < 14) return null;
  // Compares two truths: on the low flank a right foot cuts in and a left foot runs down the line;
  // on the high flank it is the other way round.
  return s.y < pitchCentreY === (foot === "R") ? "in" : "line";
}

function offerCarries(m: MatchState, s: Situation): void {
  const { carrier, team, x, y } = s;
  const preference = footPreference(s);
  let fatigue = 1;
  // Each carry already counted in m.carries makes another less attractive: after three the factor
  // is 0.8 * 0.8 * 0.8 = 0.512.
  for (let i = 0; i < m.carries; i++) fatigue *= 0.8;
  const cost = lossCost(s, x, y);
  for (const { forward, sideways } of carryDirections) {
    const toX = clamp(x + 5 * forward, 1, 104);
    const toY = clamp(y + 5 * sideways, 2, 66);
    const keeps = keepingChance(m, s, forward, sideways);
    // Positive when the run leads toward the middle of the field, whichever flank he is on.
    const inward = y < pitchCentreY ? sideways : -sideways;
    let foot = 0;
    if (preference === "in" && inward > 0.2) foot = 0.004;
    else if (preference === "line" && Math.abs(sideways) < 0.2) foot = 0.002;
    // The 1 taken off for a keeper is far larger than the other terms, so in practice he does not
    // carry the ball.
    const value =
      (keeps * possessionValue(toX, toY) - (1 - keeps) * cost) * fatigue -
      (carrier.keeper ? 1 : 0) +
      foot * keeps +
      0.001 * carrier.duties.dribble * keeps;
    const breakaway = s.counter > 0 && toX > x + 2 ? s.counter * 0.004 * keeps : 0;
    const run = draft("carry");
    run.x = toWorldX(m, team, toX);
    run.y = toWorldY(m, team, toY);
    offer(run, 0.95 * value + breakaway);
  }
}

/** Chance to run five metres that way without losing the ball. */
function keepingChance(m: MatchState, s: Situation, forward: number, sideways: number): number {
  const { attrs: a } = s.carrier;
  const hold = 0.7 * a.dribbling + 0.3 * a.agility + 0.2 * a.pace;
  let keeps = 0.95;
  for (const opponent of m.active[otherTeam(s.team)]) {
    const dx = toAttackingX(m, s.team, opponent.x) - s.x;
    const dy = toAttackingY(m, s.team, opponent.y) - s.y;
    const along = dx * forward + dy * sideways;
    const across = Math.abs(dy * forward - dx * sideways);
    // Only opponents in a widening corridor count, from 1 metre behind to 12 ahead. At 5 metres
    // ahead it reaches 2.5 + 1.5 = 4 metres to either side.
    if (along < -1 || along > 12 || across > 2.5 + 0.3 * along) continue;
    const { tackling, positioning, pace } = opponent.attrs;
    // An opponent within 3.5 metres is met in a duel of attributes; one farther off costs a flat
    // 18%. Two of the latter leave 0.95 * 0.82 * 0.82, about 0.64.
    keeps *=
      along < 3.5 ? 0.85 * logistic((hold - 0.6 * tackling - 0.3 * positioning - 0.2 * pace) / 4) : 0.82;
  }
  return keeps;
}

function offerCross(m: MatchState, s: Situation): void {
  const { carrier, team, x, y } = s;
  if (x <= 76 || Math.abs(y - pitchCentreY) <= 11) return;
  let inBox = 0;
  for (const mate of m.active[team]) {
    const inside = inPenaltyArea(toAttackingX(m, team, mate.x), toAttackingY(m, team, mate.y));
    if (mate !== carrier && inside) inBox++;
  }
  const preference = footPreference(s);
  // With crossing 10, two mates in the box, width 0.5, no foot preference and a cross duty of 1
  // this is 0.017 * 0.9 * 1.3, about 0.02. An empty box lowers it but does not rule the cross out.
  const utility =
    0.017 *
    (0.6 + 0.03 * carrier.attrs.crossing) *
    (0.6 + 0.35 * inBox) *
    (0.6 + 0.8 * m.teams[team].tactics.width) *
    (preference === "line" ? 1.04 : preference === "in" ? 0.82 : 1) *
    carrier.duties.cross;
  offer(draft("cross"), utility);
}

function offerClearance(m: MatchState, s: Situation): void {
  const { carrier, x, pressed } = s;
  const { directness, mentality } = m.teams[s.team].tactics;
  if (carrier.keeper) {
    offer(draft("clear"), 0.006 + 0.01 * directness);
    return;
  }
  // A direct side with a cautious mentality clears even without pressure: directness 0.8 and
  // mentality 0.4 give 0.48, enough below x 40.
  const safety = directness * (1 - mentality);
  if ((x < 30 && pressed > 0.4) || (x < 40 && safety > 0.4)) {
    offer(draft("clear"), (0.004 + 0.01 * pressed + 0.022 * safety) * carrier.duties.clear);
  }
}

function offerHold(s: Situation): void {
  const { carrier, x, y, pressed } = s;
  offer(
    draft("hold"),
    possessionValue(x, y) * (0.93 - 0.25 * pressed) -
      pressed * lossCost(s, x, y) * (x < 35 ? 0.8 : 0.3) -
      (carrier.keeper && x > 16 ? 0.02 : 0) +
      0.001 * carrier.duties.hold * (0.4 + pressed),
  );
}

/** Nobody is in range of the throw: it goes high to the nearest team-mate. */
function offerAnyThrow(m: MatchState, { carrier, team }: Situation): void {
  // Range, offside and lane risk are ignored here, so any other active team-mate will do; without
  // one he holds the ball.
  let mate: EnginePlayer | null = null;
  let least = Infinity;
  for (const player of m.active[team]) {
    const gap = distance(player.x, player.y, carrier.x, carrier.y);
    if (player === carrier || gap >= least) continue;
    least = gap;
    mate = player;
  }
  const option = draft(mate ? "pass" : "hold", mate);
  if (mate) {
    option.x = mate.x;
    option.y = mate.y;
    option.lofted = true;
  }
  offer(option, 0);
}

/** Draws one option: the better the decision maker, the nearer to always the best. */
function choose(m: MatchState, { carrier, pressed }: Situation): Option {
  // The smaller the spread, the harsher the draw. An option 0.005 below the best weighs about 0.04
  // at decisions 20 without pressure, but about 0.31 at decisions 10 with pressure 0.5.
  const spread = 0.0015 + 0.0045 * (1 - carrier.attrs.decisions / 20) + 0.001 * pressed;
  let highest = -Infinity;
  for (let i = 0; i < count; i++) highest = Math.max(highest, options[i]!.utility);
  let sum = 0;
  for (let i = 0; i < count; i++) {
    const option = options[i]!;
    // from here on the utility is the option's weight in the draw
    option.utility = exp((option.utility - highest) / spread);
    sum += option.utility;
  }
  let left = m.rng.next() * sum;
  for (let i = 0; i < count; i++) {
    left -= options[i]!.utility;
    if (left <= 0) return options[i]!;
  }
  // Reached only if rounding leaves a tiny remainder after the last weight.
  return options[count - 1]!;
}

function act(m: MatchState, s: Situation, option: Option): void {
  const { carrier, fromRestart } = s;
  const { action, mate, x, y, lofted, offside } = option;
  // Only passes and through balls are drafted with a mate, apart from the fallback throw, which is
  // a pass too, so the mate alone decides this branch.
  if (mate) playPass(m, carrier, mate, x, y, { lofted, offside, through: action === "through", fromRestart });
  else if (action === "shoot") shoot(m, carrier);
  else if (action === "carry") startCarry(m, carrier, x, y);
  else if (action === "cross") crossFrom(m, carrier, s.restart === "corner");
  else if (action === "clear") clearBall(m, carrier, fromRestart);
  else holdBall(m);
}
