/*
 * Turns one entry of the engine's log into words, drawn from the phrase banks through the picker.
 * composeEventLine gives the line for now, or undefined when the event is passed over, and
 * schedulePunditFollowUp queues a remark for some seconds later. Both work on the shared composer:
 * the first also counts corners, records who is sent off and empties the queue at grave moments.
 * For the same event it therefore has to run before the follow-up, or a red card would wipe out
 * the remark just queued on it.
 */
import { halfwayX } from "../engine/constants.ts";
import { toAttackingCoords } from "../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import { leavesInjured, menShortAt } from "../engine/queries.ts";
import { setPieceSetupTime } from "../engine/set_pieces.ts";
import { currentLanguage } from "../i18n/language.ts";
import { lastPlay } from "./build_up.ts";
import {
  type CommentaryKind,
  type Composer,
  chance,
  commentaryPlayerName,
  countEvents,
  isOnPitch,
  keeperName,
  markTopic,
  minuteAt,
  schedulePunditLine,
  sideValues,
  weightOfVerdict,
} from "./composer_state.ts";
import { ordinalInWords } from "./number_words.ts";

/**
 * Carries no time, side or voice. The text may be empty, as foulLine often leaves it, and say()
 * drops such a line.
 */
export interface EventLine {
  kind: CommentaryKind;
  text: string;
  /** where it is not that of its kind */
  weight?: number;
}

/**
 * Here the player named acts only after the event is logged, so he must still be on the pitch at
 * that later moment. In other events he is named without this test, since a man sent off or hurt
 * has to be named.
 */
const restarts = new Set<MatchEvent["type"]>(["penalty", "corner", "freekick", "throwin", "goalkick"]);

const aMinute = 60;

/** Set pieces, fouls, cards and changes of players. Routine ones are told only now and then. */
export function composeEventLine(c: Composer, event: MatchEvent, index: number): EventLine | undefined {
  const { team, t, player } = event;
  const { picker } = c;
  // who is replaced before he can take it is not named
  const taken = t + (event.type === "penalty" ? setPieceSetupTime.penalty : 0.5);
  const isThere = !restarts.has(event.type) || player === undefined || isOnPitch(c, player, taken);
  const who = isThere ? commentaryPlayerName(c, player) : "";
  const values = { who, ...sideValues(c, team) };
  const silence = t - c.lastLineAt;

  switch (event.type) {
    case "penalty":
      // nobody talks of anything else now
      c.queue.length = 0;
      return {
        kind: "set",
        weight: 5,
        text: picker.pick(c.banks.stoppages.PENALTY, {
          ...values,
          gk: keeperName(c, otherTeam(team), t),
        }),
      };
    case "foul":
      // Fillers keep quiet by themselves until the kick, through isPenaltyDue, but advanceSilence
      // says kept lines without that test, so they have to go here.
      if (event.detail === "box") c.queue.length = 0;
      return {
        kind: "set",
        text: foulLine(c, event, index, silence),
        ...(event.detail === "box" && { weight: 5 }),
      };
    case "yellow": {
      // The engine is ahead of the telling, so the red card that follows a second yellow is
      // already in the log. The red case then speaks for both.
      const next = c.engine.events[index + 1];
      if (next?.type === "red" && next.player === player) return undefined;
      c.queue = c.queue.filter(({ on }) => on !== "cards");
      const { YELLOW, YELLOW_BOOED } = c.banks.stoppages;
      const bank = team === 0 && !c.engine.neutral ? [...YELLOW, ...YELLOW_BOOED] : YELLOW;
      return { kind: "card", text: picker.pick(bank, values), weight: 2 };
    }
    case "red": {
      // The count runs up to and including t, so a yellow that was passed over above still counts
      // towards the two.
      const second = countEvents(c, t, (e) => e.type === "yellow" && e.player === player) >= 2;
      // From here on isOnPitch refuses him, which also keeps him from being named as goalkeeper.
      if (player !== undefined) c.sentOff.add(player);
      c.queue.length = 0;
      const { RED, SECOND_YELLOW } = c.banks.stoppages;
      // the lines that name the side say that it is a man short
      const tm = menShortAt(c.engine, team, t) === 1 ? values.tm : "";
      return { kind: "card", text: picker.pick(second ? SECOND_YELLOW : RED, { ...values, tm }) };
    }
    case "injury": {
      const { injury, injuryPlaysOn } = c.banks.incidents;
      const leaves = leavesInjured(c.engine, event);
      if (leaves) c.queue.length = 0;
      return {
        kind: "card",
        text: picker.pick(leaves ? injury : injuryPlaysOn, values),
        weight: leaves ? 4 : 2,
      };
    }
    case "corner": {
      // Counted before any return, so that corners nobody spoke of still count and a later ordinal
      // is right.
      const count = ++c.corners[team];
      // From the fourth corner on the draw no longer matters, but it is still made, which keeps
      // the sequence of random numbers the same.
      const isTold = chance(c, 0.5) || count >= 4;
      const { CORNER, CORNER_TOUCHED, CORNER_WON } = c.banks.stoppages;
      const last = lastPlay(c, index);
      // after a shot that went wide everybody expects a goal kick
      if (last?.type === "miss" && last.detail !== "woodwork" && last.ctx !== "penalty") {
        return { kind: "set", text: picker.pick(CORNER_TOUCHED, values) };
      }
      if (!isTold) return undefined;
      const nth = count < 2 ? "" : ordinalInWords(count);
      // Leaves out this corner itself. For one at 1000 seconds, an earlier one at 941 counts and
      // one at 940 does not.
      const isAnother =
        countEvents(c, t, (e) => e.type === "corner" && e.team === team && e.t < t && e.t > t - aMinute) > 0;
      const won = isAnother ? c.banks.incidents.anotherCorner : CORNER_WON;
      // whoever has told a save has told its corner
      const bank = c.lines.at(-1)?.kind === "save" ? CORNER : [...CORNER, ...won];
      const text = picker.pick(bank, { ...values, nth });
      // The topic is used up only when the ordinal was really spoken, as not every phrase has a
      // place for it.
      if (nth && text.includes(nth)) markTopic(c, t, "corner", "CORNERS");
      return { kind: "set", text };
    }
    case "freekick":
      // The pitch is 105 metres long, so above 72 means less than 33 metres from the goal line;
      // the 80 for throw-ins means less than 25.
      if (upfield(c, event) <= 72 || !chance(c, 0.4)) return undefined;
      return { kind: "set", text: picker.pick(c.banks.stoppages.FREEKICK_TAKEN, { who }) };
    case "throwin":
      if (upfield(c, event) <= 80 || silence <= 25 || !chance(c, 0.35)) return undefined;
      return { kind: "set", text: picker.pick(c.banks.stoppages.THROW_DANGER, values) };
    case "goalkick":
      if (silence <= 40 || isUntoldMiss(c, lastPlay(c, index)) || !chance(c, 0.15)) return undefined;
      return {
        kind: "set",
        text: picker.pick(c.banks.stoppages.GOALKICK, {
          gk: who || keeperName(c, team, t),
          tm: values.tm,
        }),
      };
    case "offside":
      return chance(c, 0.6)
        ? { kind: "info", text: picker.pick(c.banks.stoppages.OFFSIDE, values), weight: 1 }
        : undefined;
    case "sub":
      return { kind: "tactic", text: substitutionLine(c, event) };
    default:
      return undefined;
  }
}

/** Nobody speaks of where the ball went after a shot that was not told. */
const isUntoldMiss = (c: Composer, last: MatchEvent | undefined): boolean =>
  last?.type === "miss" && !c.lines.some(({ t }) => t === last.t);

/** What the pundit adds some seconds later. */
export function schedulePunditFollowUp(c: Composer, event: MatchEvent): void {
  const { type, team, t, player, other } = event;
  const sides = sideValues(c, team);
  switch (type) {
    case "injury": {
      const { punditInjury, punditInjuryPlaysOn } = c.banks.incidents;
      const lines = leavesInjured(c.engine, event) ? punditInjury : punditInjuryPlaysOn;
      const who = commentaryPlayerName(c, player);
      schedulePunditLine(c, { t: t + 14, text: c.picker.maybe(0.7, lines, { ...sides, who }), team });
      break;
    }
    case "red": {
      const { RED_LATE, RED_TALK, RED_TALK_SHORT } = c.banks.pundit;
      const early = menShortAt(c.engine, team, t) > 0 ? [...RED_TALK, ...RED_TALK_SHORT] : RED_TALK;
      // his advice is for the time that is left
      const bank = minuteAt(c, t) > 75 ? RED_LATE : early;
      const text = c.picker.pick(bank, sides);
      // This weight gets the remark past the pause after the pundit's last line, and it displaces
      // lighter ones queued within 15 seconds of it. One of equal weight already there stays, and
      // this one is dropped.
      schedulePunditLine(c, { t: t + 10, text, team, weight: weightOfVerdict });
      break;
    }
    case "sub": {
      // The injury case is the place for his remark; a tactical one would not fit.
      if (wasHurt(c, other, t)) break;
      const values = {
        tm: sides.tm,
        who: commentaryPlayerName(c, player),
        oth: commentaryPlayerName(c, other),
      };
      // With "about" set, sayQueued drops the remark if the substitute is himself off the pitch
      // again by then.
      schedulePunditLine(c, {
        t: t + 12,
        text: c.picker.maybe(0.35, c.banks.pundit.SUBS, values),
        team,
        about: player,
      });
      break;
    }
  }
}

/** How far up the pitch the taking side restarts play, in metres; 0 when that is not known. */
function upfield(c: Composer, { team, t, x, y = 34 }: MatchEvent): number {
  // The 0 fails both thresholds above, so a restart without a known place is not told.
  return x === undefined ? 0 : toAttackingCoords(c.engine, team, t, x, y).ax;
}

/** Metres from the goal. */
const shootingRange = 30;

/** Whether the free kick can be shot: not from afar, and not from beside the goal. */
function isInRange(c: Composer, { team, t, x = halfwayX, y = 34 }: MatchEvent): boolean {
  // The event belongs to the side that fouled, so the kick is seen from the other side's direction
  // of attack.
  const { ax, ay } = toAttackingCoords(c.engine, otherTeam(team), t, x, y);
  const [depth, width] = [105 - ax, Math.abs(ay - 34)];
  // At 20 metres out and 10 to the side, 500 is below 900 and 10 below 40, so it can be shot. At 5
  // out and 12 to the side the distance would do, but 12 is not below 10.
  return depth ** 2 + width ** 2 < shootingRange ** 2 && width < 2 * depth;
}

/**
 * Goes from the gravest case to the most ordinary. A failed draw falls through to the next case,
 * and an empty text means that the foul goes unmentioned.
 */
function foulLine(c: Composer, foul: MatchEvent, index: number, silence: number): string {
  const { t, team, player, other, detail } = foul;
  const { picker } = c;
  const values = {
    who: commentaryPlayerName(c, player),
    oth: commentaryPlayerName(c, other),
    ...sideValues(c, team),
  };
  if (detail === "box") return picker.pick(c.banks.stoppages.FOUL_BOX, values);
  const isCard = (e: MatchEvent) => (e.type === "yellow" || e.type === "red") && e.player === player;
  // Looks at the three log entries after the foul. A card there gets its own line, so talk of
  // earlier bookings or of a lenient referee would clash with it.
  const carded = c.engine.events.slice(index + 1, index + 4).some(isCard);
  const isBooed = team === 1 && !carded && !c.engine.neutral;
  if (detail === "danger" && chance(c, 0.8)) {
    const { FREEKICK_DANGER, FREEKICK_NEAR, FREEKICK_NEAR_BOOED } = c.banks.stoppages;
    const near = isInRange(c, foul) ? [...FREEKICK_NEAR, ...(isBooed ? FREEKICK_NEAR_BOOED : [])] : [];
    return picker.pick([...FREEKICK_DANGER, ...near], values);
  }

  if (!carded) {
    const booked = countEvents(c, t, (e) => e.type === "yellow" && e.player === player) > 0;
    if (booked && chance(c, 0.6)) return picker.pick(c.banks.stoppages.FOUL_CARDED, values);
    // Includes this foul, so 3 means that he has just been brought down for the third time.
    const suffered = countEvents(c, t, (e) => e.type === "foul" && e.other === other);
    if (suffered >= 3 && chance(c, 0.4)) {
      markTopic(c, t, "player", "FOULED");
      return picker.pick(c.banks.stoppages.FOULED_AGAIN, { ...values, n: suffered });
    }
  }
  // The cases above ignore the silence; a plain foul is worth words only after more than 30 quiet
  // seconds.
  if (silence <= 30) return "";
  if (detail === "deep") return picker.maybe(0.25, c.banks.stoppages.FOUL_DEEP, values);
  const { FOUL_MID, FOUL_MID_BOOED } = c.banks.stoppages;
  return detail === "mid" ? picker.maybe(0.3, [...FOUL_MID, ...(isBooed ? FOUL_MID_BOOED : [])], values) : "";
}

/** The words by which a Turkish line says that the substitute comes on. */
export const comesOn = /giriyor|oyunda|kenara geliyor/;

function substitutionLine(c: Composer, { t, team, player, other }: MatchEvent): string {
  const { picker } = c;
  const values = {
    who: commentaryPlayerName(c, player),
    oth: commentaryPlayerName(c, other),
    tm: sideValues(c, team).tm,
  };
  // A man who is carried off gets neither applause for his goal nor a word about his legs.
  const { SUB, SUB_FIT } = c.banks.stoppages;
  if (wasHurt(c, other, t)) return picker.pick(SUB, values);
  let line = "";
  if (other !== undefined && c.goalsOf.has(other)) line = picker.pick(c.banks.stoppages.SUB_SCORER, values);
  else if (chance(c, 0.4) && minuteAt(c, t) >= 55 && isTired(c, other, team, t))
    line = picker.pick(c.banks.stoppages.SUB_TIRED, values);
  // The scorer and tired lines may speak only of the man going off. In Turkish such a line is kept
  // only if it also brings the substitute on, otherwise a general one replaces it.
  const kept = line !== "" && (currentLanguage() !== "tr" || comesOn.test(line));
  return kept ? line : picker.pick([...SUB, ...SUB_FIT], values);
}

/** Who came on himself is not, and who goes after a red card makes room for another plan. */
function isTired(c: Composer, player: number | undefined, team: TeamNumber, t: number): boolean {
  const started = c.engine.appeared.some(({ def, on }) => def.id === player && on === 0);
  // A red card for his side within the last 300 seconds rules tiredness out; one exactly 300
  // seconds ago no longer does.
  return started && countEvents(c, t, (e) => e.type === "red" && e.team === team && e.t > t - 300) === 0;
}

function wasHurt(c: Composer, player: number | undefined, t: number): boolean {
  // Any earlier injury counts, even one he played on with for a long time.
  return countEvents(c, t, (e) => e.type === "injury" && e.player === player) > 0;
}
