import { eventIndexAfter, toAttackingCoords } from "../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import { cameFromThroughBall, isFreeKick, wasInPossession } from "./build_up.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  countEvents,
  keeperName,
  markTopic,
  sideValues,
} from "./composer_state.ts";
import { badDay } from "./pundit_topics.ts";
import { joinSentences } from "./sentences.ts";

export interface ChanceLines {
  text: string;
  /** the pundit's remark some seconds later, or none */
  pundit: string;
  /** the man it speaks of: the next chance makes it an old one. A penalty outlasts the rebound */
  about?: number | undefined;
}

/** The shot that a miss or a goal ended; a block tells its own story. */
export function shotBefore(c: Composer, end: MatchEvent): MatchEvent {
  const { events } = c.engine;
  for (let i = eventIndexAfter(events, end.t) - 1; i >= 0; i--) {
    const event = events[i]!;
    if (event.type === "shot" && event.player === end.player) return event;
  }
  return end;
}

const footWords = /\bsho(?:ots?|t)\b|\bhits? it\b|\bhad hit\b|şut/i;

/** Without the lines that make a header a shot. */
export const fitting = (bank: BankLeaf, isHeader: boolean): BankLeaf =>
  isHeader ? bank.filter((line) => !footWords.test(line)) : bank;

/** Without the cries that only a good chance deserves. */
const calm = (bank: BankLeaf, xg: number): BankLeaf =>
  xg < faint ? bank.filter((line) => !line.includes("[wow]")) : bank;

const leadIns = ["counter", "cross", "corner", "rebound", "open", "press"] as const;

/** Metres from the goal line within which a shot can come from beside the goal. */
const nearTheLine = 12;

function isFromBeside(c: Composer, { team, t, x = 0, y = 34 }: MatchEvent): boolean {
  const { ax, ay } = toAttackingCoords(c.engine, team, t, x, y);
  const depth = 105 - ax;
  return depth < nearTheLine && Math.abs(ay - 34) > depth;
}

/** Expected goals under which it was not much of a chance. */
export const faint = 0.12;

/** and those of a shot that has nobody left to beat */
export const openGoal = 0.6;

/** A shot that was missed or blocked, told when that is seen. */
export function composeChanceLine(c: Composer, outcome: MatchEvent): ChanceLines {
  const shot = outcome.type === "miss" ? shotBefore(c, outcome) : outcome;
  const { team, player, detail, tech, ctx, xg = 0 } = shot;
  const { picker } = c;
  const isHeader = detail === "header";
  const values = {
    who: commentaryPlayerName(c, player),
    as: commentaryPlayerName(c, shot.assist),
    gk: keeperName(c, otherTeam(team), shot.t),
    ...sideValues(c, team),
  };
  const context = cameFromThroughBall(c, shot)
    ? "through"
    : leadIns.find((key) => key === ctx && (key !== "press" || wasInPossession(c, shot)));
  // or it would sound like the penalty again
  const mustLead = context === "rebound" && wasPenaltySaved(c, shot.t);
  const lead =
    context && (mustLead || (xg > faint && chance(c, 0.45)))
      ? picker.pick(c.banks.chances.LEAD[context], values)
      : "";
  // everybody has been waiting for it
  const isAwaited = detail === "freekick" || isFreeKick(c, shot);
  const told = (line: string, pundit = ""): ChanceLines => ({
    text: line && joinSentences(lead, line),
    pundit,
    about: player,
  });

  if (outcome.type === "block") {
    const blocks = countEvents(
      c,
      outcome.t,
      (e) => e.type === "block" && e.player === player && outcome.t - e.t < 5,
    );
    const bank = detail === "freekick" ? c.banks.incidents.wall : c.banks.chances.BLOCK;
    // nobody names a side twice in one breath
    const opp = lead.includes(values.opp) ? "" : values.opp;
    // the second of two in a row would sound like an echo
    return blocks === 1 && (xg > 0.1 || isAwaited || chance(c, 0.4))
      ? told(picker.pick(fitting(bank, isHeader), { ...values, opp }))
      : { text: "", pundit: "" };
  }

  const misses = countEvents(
    c,
    outcome.t,
    (e) => e.type === "miss" && e.detail !== "woodwork" && e.player === player,
  );
  const { MISS_AGAIN, MISS_AGAIN_DRY } = c.banks.booth;
  const hasScored = player !== undefined && c.goalsOf.has(player);
  const again =
    misses >= 3 && chance(c, 0.5)
      ? picker.pick(hasScored ? MISS_AGAIN : [...MISS_AGAIN, ...MISS_AGAIN_DRY], {
          who: values.who,
          n: misses,
        })
      : "";
  const toldAgain = (line: string): ChanceLines => ({ text: joinSentences(line, again), pundit: "" });
  const where = outcome.detail;

  if (detail === "penalty") {
    const { PENALTY_MISS, PENALTY_POST, Y_CHANCE } = c.banks.chances;
    const line = picker.pick(where === "woodwork" ? PENALTY_POST : PENALTY_MISS, values);
    return { ...told(line, picker.pick(Y_CHANCE.penalty, values)), about: undefined };
  }
  if (where === "woodwork") {
    const line = picker.pick(calm(fitting(c.banks.chances.WOOD, isHeader), xg), values);
    return told(line, picker.maybe(0.7, c.banks.chances.Y_CHANCE.wood, values));
  }
  if (where === "side") {
    const { SIDE, SIDE_ANGLE, Y_CHANCE } = c.banks.chances;
    if (!isFromBeside(c, shot)) return told(picker.pick(fitting(SIDE, isHeader), values));
    const line = picker.pick(fitting([...SIDE, ...SIDE_ANGLE], isHeader), values);
    return told(line, isHeader ? "" : picker.maybe(0.4, Y_CHANCE.side, values));
  }
  if (where === "roof") return told(picker.pick(fitting(c.banks.chances.ROOF, isHeader), values));
  // from afar the keeper may be out of his goal, but it isn't close
  if (xg > (detail === "long" ? openGoal : 0.3)) {
    const line = picker.pick(fitting(c.banks.chances.BIG_MISS, isHeader), values);
    return told(line, picker.maybe(0.75, c.banks.chances.Y_CHANCE.bigMiss, values));
  }
  if (tech === "chip" && chance(c, 0.85)) return toldAgain(picker.pick(c.banks.chances.CHIP_MISS, values));
  if (tech === "curl" && chance(c, 0.8)) return toldAgain(picker.pick(c.banks.chances.CURL_MISS, values));
  if (tech === "placed" && where === "post") {
    return toldAgain(picker.pick(c.banks.chances.PLACED_MISS, values));
  }
  if (where === "post") return told(picker.pick(calm(fitting(c.banks.chances.POST, isHeader), xg), values));
  if (where === "bar") return told(picker.pick(fitting(c.banks.chances.BAR, isHeader), values));
  if (detail === "long" && chance(c, 0.6)) return toldAgain(picker.pick(c.banks.chances.LONG_MISS, values));
  if (isHeader) return toldAgain(picker.pick(c.banks.chances.HEAD_MISS, values));
  if (xg > 0.08 || again || isAwaited || chance(c, 0.45)) {
    const { WIDE, WIDE_FAINT } = c.banks.chances;
    return toldAgain(
      where === "over"
        ? picker.pick(c.banks.chances.OVER, values)
        : picker.pick(xg < faint ? [...WIDE, ...WIDE_FAINT] : WIDE, values),
    );
  }
  return { text: "", pundit: "" };
}

/** Seconds in which the ball comes back. */
const comesBack = 8;

const wasPenaltySaved = (c: Composer, t: number): boolean =>
  countEvents(c, t, (e) => e.type === "save" && e.tech === "penalty" && t - e.t < comesBack) > 0;

const praisePause = 240;
/** Seconds after which the pundit can count a keeper's saves again. */
const topicPause = 600;

export function composeSaveLine(c: Composer, save: MatchEvent): ChanceLines {
  const { t, team, player, xg = 0 } = save;
  const { picker } = c;
  const gk = commentaryPlayerName(c, player);
  const values = { who: commentaryPlayerName(c, save.other), gk, ...sideValues(c, otherTeam(team)) };
  const big = xg > 0.25;
  const line = saveLine(c, save, big, values);

  const saves = countEvents(c, t, (e) => e.type === "save" && e.player === player);
  let again = "";
  const conceded = c.score[otherTeam(team)];
  if (
    player !== undefined &&
    saves >= 3 &&
    conceded <= 1 &&
    countEvents(c, t, (e) => e.type === "save" && e.player === player && e.t > t - topicPause) > 1 &&
    t - (c.lastKeeperPraise.get(player) ?? -999) > praisePause
  ) {
    const { GK_AGAIN, GK_AGAIN_CLEAN } = c.banks.booth;
    const praise = conceded ? GK_AGAIN : [...GK_AGAIN, ...GK_AGAIN_CLEAN];
    again = picker.maybe(0.45, praise, { ...values, n: saves });
    if (again) {
      c.lastKeeperPraise.set(player, t);
      markTopic(c, t, "gk", "BUSY_GK");
    }
  }

  const { penalty, bigSave, many } = c.banks.chances.Y_CHANCE;
  const isPraised = big && !hasKeeperLostIt(c, team, t);
  const remark =
    save.tech === "penalty"
      ? picker.pick(penalty, values)
      : isPraised
        ? picker.maybe(0.7, bigSave, values)
        : "";
  if (remark) {
    const about = save.tech === "penalty" ? undefined : player;
    return { text: joinSentences(line, again), pundit: remark, about };
  }
  const isBusy = saves >= 4 && !again && conceded < badDay;
  const hasRested = t - (c.topicLastUsed.get("gk") ?? -1e9) > topicPause;
  const bank = [...c.banks.pundit.BUSY_GK, ...(conceded ? [] : many)];
  const count = isBusy && hasRested ? picker.maybe(0.5, bank, { ...values, who: gk, n: saves }) : "";
  if (count) markTopic(c, t, "gk", "BUSY_GK");
  return { text: joinSentences(line, again), pundit: count, about: count ? player : undefined };
}

/** Seconds before a shot or a save in which the keeper's own bad pass has made the chance. */
const ownFault = 8;

export function hasKeeperLostIt(c: Composer, team: TeamNumber, t: number): boolean {
  const { events } = c.engine;
  const last = events
    .slice(eventIndexAfter(events, t - ownFault), eventIndexAfter(events, t))
    .filter((e) => e.type === "pass" && e.team === team)
    .at(-1);
  return last?.ok === false && commentaryPlayerName(c, last.player) === keeperName(c, team, t);
}

function saveLine(
  c: Composer,
  { tech, detail }: MatchEvent,
  big: boolean,
  values: Readonly<Record<string, string>>,
): string {
  const { picker } = c;
  const { SAVE } = c.banks.chances;
  if (tech === "penalty") return picker.pick(SAVE.penalty, values);
  if (tech === "chip" && chance(c, 0.85)) return picker.pick(SAVE.chip, values);
  if (tech === "placed" && chance(c, 0.7)) return picker.pick(SAVE.placed, values);
  if (tech === "curl" && chance(c, 0.7)) return picker.pick(SAVE.curl, values);
  if (tech === "header") return picker.pick(SAVE.header, values);
  if (detail === "hold") {
    return big ? picker.pick(SAVE.holdBig, values) : picker.pick(SAVE.hold, values);
  }
  if (detail === "corner") {
    return big ? picker.pick(SAVE.cornerBig, values) : picker.pick(SAVE.corner, values);
  }
  return picker.pick(SAVE.rebound, values);
}
