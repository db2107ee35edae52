import type { Career } from "../../career/career.ts";
import { isNextMatch } from "../../career/flow/own_results.ts";
import {
  count,
  flag,
  list,
  mapOfAll,
  number,
  oneOf,
  record,
  type Shape,
  text,
  whole,
} from "../../career/flow/shapes.ts";
import type { MatchProgress, MatchStory } from "../../match_screen/handlers.ts";
import { attributeNames } from "../../model/attributes.ts";
import { attackingFormations } from "../../model/formations.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { positionCodes } from "../../model/positions.ts";
import { tacticPresetKeys, tacticSliders } from "../../model/tactics.ts";
import { forgetLeftMatch, type LeftMatchTag, readLeftMatch } from "../../storage/left_match.ts";
import { hubPorts } from "../ports.ts";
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
    const { version, owner, seed } = stored;
    if (version === hubPorts.version && isNextMatch(career, owner) && seed === seedOfOwnMatch(career)) {
      return stored;
    }
  }
  void forgetLeftMatch();
  return null;
}

const orNull =
  (shape: Shape): Shape =>
  (value) =>
    value === null || shape(value);

const each = (names: readonly string[], shape: Shape): Record<string, Shape> =>
  Object.fromEntries(names.map((name) => [name, shape]));

const player = record(
  {
    id: whole,
    name: text,
    number: whole,
    role: oneOf(...positionCodes),
    attrs: record(each(attributeNames, number)),
  },
  { short: text, nat: text, foot: text, ...each(["weakFoot", "fam", "morale", "condition"], number) },
);
const orders = { formation: oneOf(...Object.keys(attackingFormations)), ...each(tacticSliders, number) };
const shapeAndRoles = { dshape: orNull(text), roles: orNull(list(orNull(text))) };
const team = record(
  {
    ...each(["name", "short", "color", "color2"], text),
    players: list(player, 11),
    tactics: record(orders, shapeAndRoles),
  },
  {
    takers: record({}, each(["pen", "fk", "ck"], whole)),
    setp: record({}, { ck: text, box: count, up: count }),
    style: oneOf(...tacticPresetKeys),
    captain: whole,
    club: text,
    keeper: text,
  },
);
const side = oneOf(0, 1);
const order = record(
  { t: number, team: side },
  {
    tactics: record({}, { ...orders, ...shapeAndRoles }),
    label: text,
    sub: record({ out: whole, in: whole }),
    talk: record({ morale: number, aggression: number, players: mapOfAll(number) }),
    assistant: flag,
  },
);
const leftMatch = record(
  {
    version: text,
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

const isLeftMatch = (value: unknown): value is LeftMatch => leftMatch(value);
