/*
 * Finds the match that was under way when the page went, and checks it before anybody uses it. The
 * stored value is of unknown shape, so guards built from small shape checks go through it down to
 * each player and order. Only then is it compared with the career.
 */
import type { Career } from "../../career/career.ts";
import { isNextMatch } from "../../career/flow/own_results.ts";
import {
  each,
  flag,
  list,
  mapOfAll,
  number,
  oneOf,
  orNull,
  record,
  text,
  whole,
} from "../../career/flow/shapes.ts";
import { dshape, formation, roles, setp, tactics, takers } from "../../career/flow/team_shapes.ts";
import type { Order } from "../../engine/orders.ts";
import type { MatchProgress, MatchStory } from "../../match_screen/handlers.ts";
import { attributeNames } from "../../model/attributes.ts";
import type { MatchPlayerDef, MatchTeam } from "../../model/match_team.ts";
import { positionCodes } from "../../model/positions.ts";
import { tacticPresetKeys, tacticSliders } from "../../model/tactics.ts";
import { forgetLeftMatch, type LeftMatchTag, matchRules, readLeftMatch } from "../../storage/left_match.ts";
import { seedOfOwnMatch } from "./own_match.ts";

/** A match that has outlasted the page. The sides are those of its kick-off: the career's may have changed since. */
export interface LeftMatch extends LeftMatchTag {
  seed: number;
  home: MatchTeam;
  away: MatchTeam;
  gate?: MatchStory["gate"];
  progress: MatchProgress;
}

/** The manager's next match, if it has begun. One that is no longer next, or cannot be read, is forgotten. */
export function findLeftMatch(career: Career): LeftMatch | null {
  const stored = readLeftMatch();
  if (stored === null) return null;
  if (isLeftMatch(stored)) {
    const { rules, owner, seed } = stored;
    // All three must hold: the same match rules, a match that is still the career's next, and the
    // seed that the career gives for it now.
    if (rules === matchRules && isNextMatch(career, owner) && seed === seedOfOwnMatch(career)) {
      return stored;
    }
  }
  // Reached by a wrong shape as well as by a match that no longer fits, so neither is looked at
  // again on the next call.
  void forgetLeftMatch();
  return null;
}

/**
 * Fields in the first group must be there; those in the second may be missing.
 */
const player = record<MatchPlayerDef>(
  {
    id: whole,
    name: text,
    number: whole,
    role: oneOf(...positionCodes),
    attrs: record(each(attributeNames, number)),
  },
  {
    short: text,
    nat: text,
    foot: oneOf("R", "L", "B"),
    ...each(["weakFoot", "fam", "morale", "condition"], number),
  },
);
const team = record<MatchTeam>(
  {
    ...each(["name", "short", "color", "color2"], text),
    players: list(player, 11),
    tactics,
  },
  {
    takers,
    setp,
    style: oneOf(...tacticPresetKeys),
    captain: whole,
    noKeeper: oneOf(true),
    club: text,
    keeper: text,
  },
);
/**
 * Only the time and the side are required, since one order may carry just a substitution and
 * another just tactics.
 */
const order = record<Order>(
  { t: number, team: oneOf(0, 1) },
  {
    tactics: record(
      {},
      {
        ...each(tacticSliders, number),
        formation,
        dshape: orNull(dshape),
        roles: orNull(roles),
      },
    ),
    label: text,
    sub: record({ out: whole, in: whole }),
    talk: record({ morale: number, aggression: number, players: mapOfAll(number) }),
    assistant: flag,
  },
);
/**
 * Built from the guards above, which therefore have to be defined first. One bad order or player
 * refuses the whole match.
 */
const isLeftMatch = record<LeftMatch>(
  {
    rules: text,
    owner: record({ club: text, key: text }),
    seed: number,
    home: team,
    away: team,
    progress: record({
      orders: list(order),
      t: number,
      scenesDone: record(each(["walkout", "halfTime", "extraTime"], flag)),
      talk: oneOf(null, "calm", "praise", "warn", "demand", "angry", "freedom"),
    }),
  },
  { gate: record({ fill: number }, { works: flag }) },
);
