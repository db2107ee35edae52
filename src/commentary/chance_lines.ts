import { eventIndexAfter } from "../engine/match_clock.ts";
import type { MatchEvent } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  countEvents,
  keeperName,
  sideValues,
} from "./composer_state.ts";
import { joinSentences } from "./sentences.ts";

export interface ChanceLines {
  text: string;
  /** the pundit's remark some seconds later, or none */
  y: string;
}

/** The shot that a miss ended; a block tells its own story. */
function shotOfMiss(c: Composer, miss: MatchEvent): MatchEvent {
  const { events } = c.engine;
  for (let i = eventIndexAfter(events, miss.t) - 1; i >= 0; i--) {
    const event = events[i]!;
    if (event.type === "shot" && event.player === miss.player) return event;
  }
  return miss;
}

const leadIns = ["counter", "cross", "corner", "rebound", "through", "open", "press"] as const;

/** A shot that was missed or blocked, told when that is seen. */
export function composeChanceLine(c: Composer, outcome: MatchEvent): ChanceLines {
  const shot = outcome.type === "miss" ? shotOfMiss(c, outcome) : outcome;
  const { team, player, detail, tech, ctx, xg = 0 } = shot;
  const { picker } = c;
  const { B, C } = c.banks;
  const values = {
    who: commentaryPlayerName(c, player),
    as: commentaryPlayerName(c, shot.assist),
    gk: keeperName(c, otherTeam(team), shot.t),
    ...sideValues(c, team),
  };
  const context = leadIns.find((key) => key === ctx);
  const lead =
    xg > 0.12 && context && chance(c, 0.45) ? picker.pick(`lead-${context}`, C.LEAD[context], values) : "";
  const told = (line: string, y = ""): ChanceLines => ({ text: line && joinSentences(lead, line), y });

  if (outcome.type === "block") {
    return xg > 0.1 || chance(c, 0.4) ? told(picker.pick("block", C.BLOCK, values)) : { text: "", y: "" };
  }

  const misses = countEvents(c, outcome.t, (e) => e.type === "miss" && e.player === player);
  const again =
    misses >= 3 && chance(c, 0.5)
      ? picker.pick("miss-again", B.MISS_AGAIN, { who: values.who, n: misses })
      : "";
  const toldAgain = (line: string): ChanceLines => ({ text: joinSentences(line, again), y: "" });
  const where = outcome.detail;

  if (where === "woodwork") {
    const line = picker.pick("wood", C.WOOD, values);
    return told(line, picker.maybe(0.7, "y-wood", C.Y_CHANCE.wood, values));
  }
  if (where === "side") {
    const line = picker.pick("side", C.SIDE, values);
    return told(line, picker.maybe(0.4, "y-side", C.Y_CHANCE.side, values));
  }
  if (where === "roof") return told(picker.pick("roof", C.ROOF, values));
  if (xg > 0.3) {
    const line = picker.pick("bigmiss", C.BIG_MISS, values);
    return told(line, picker.maybe(0.75, "y-bigmiss", C.Y_CHANCE.bigMiss, values));
  }
  if (tech === "chip" && chance(c, 0.85)) return toldAgain(picker.pick("miss-chip", C.CHIP_MISS, values));
  if (tech === "curl" && chance(c, 0.8)) return toldAgain(picker.pick("miss-curl", C.CURL_MISS, values));
  if (tech === "placed" && where === "post") {
    return toldAgain(picker.pick("miss-placed", C.PLACED_MISS, values));
  }
  if (where === "post") return told(picker.pick("miss-post", C.POST, values));
  if (where === "bar") return told(picker.pick("miss-bar", C.BAR, values));
  if (detail === "long" && chance(c, 0.6)) return toldAgain(picker.pick("miss-long", C.LONG_MISS, values));
  if (detail === "header" && chance(c, 0.7)) return toldAgain(picker.pick("miss-head", C.HEAD_MISS, values));
  if (xg > 0.08 || again || chance(c, 0.45)) {
    return toldAgain(
      where === "over" ? picker.pick("miss-over", C.OVER, values) : picker.pick("miss-wide", C.WIDE, values),
    );
  }
  return { text: "", y: "" };
}

const praisePause = 240;

export function composeSaveLine(c: Composer, save: MatchEvent): ChanceLines {
  const { t, team, player, xg = 0 } = save;
  const { picker } = c;
  const { A, B, C } = c.banks;
  const gk = commentaryPlayerName(c, player);
  const values = { who: commentaryPlayerName(c, save.other), gk, ...sideValues(c, otherTeam(team)) };
  const big = xg > 0.25;
  const line = saveLine(c, save, big, values);

  const saves = countEvents(c, t, (e) => e.type === "save" && e.player === player);
  let again = "";
  if (player !== undefined && saves >= 3 && t - (c.lastKeeperPraise.get(player) ?? -999) > praisePause) {
    again = picker.maybe(0.45, "gk-again", B.GK_AGAIN, { ...values, n: saves });
    if (again) c.lastKeeperPraise.set(player, t);
  }

  const remark = big ? picker.maybe(0.7, "y-bigsave", C.Y_CHANCE.bigSave, values) : "";
  return {
    text: joinSentences(line, again),
    y: remark || (saves >= 4 ? picker.maybe(0.5, "y-busy", A.BUSY_GK, { who: gk, n: saves }) : ""),
  };
}

function saveLine(
  c: Composer,
  { tech, detail }: MatchEvent,
  big: boolean,
  values: Readonly<Record<string, string>>,
): string {
  const { picker } = c;
  const { SAVE } = c.banks.C;
  if (tech === "chip" && chance(c, 0.85)) return picker.pick("save-chip", SAVE.chip, values);
  if (tech === "placed" && chance(c, 0.7)) return picker.pick("save-placed", SAVE.placed, values);
  if (tech === "curl" && chance(c, 0.7)) return picker.pick("save-curl", SAVE.curl, values);
  if (tech === "header" && chance(c, 0.6)) return picker.pick("save-head", SAVE.header, values);
  if (detail === "hold") {
    return big ? picker.pick("save-hb", SAVE.holdBig, values) : picker.pick("save-h", SAVE.hold, values);
  }
  if (detail === "corner") {
    return big ? picker.pick("save-cb", SAVE.cornerBig, values) : picker.pick("save-c", SAVE.corner, values);
  }
  return picker.pick("save-r", SAVE.rebound, values);
}
