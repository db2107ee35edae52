/*
 * Decides whether a stored scouting network can be used and mends it on the way. `scouting` first
 * lets `state` sort out unsound entries and optional fields, then rounds, limits and fills in what
 * is left. It works in place, so its caller goes on with the same object.
 */
import { clamp } from "../../model/clamp.ts";
import { positionCodes, positionGroups } from "../../model/positions.ts";
import type { Scout, ScoutingState, ScoutReport } from "../../transfers/records.ts";
import { scoutTasteIds } from "../../transfers/scouting/judgement.ts";
import {
  either,
  listOfFitting,
  mapOf,
  number,
  oneOf,
  record,
  type Shape,
  such,
  text,
  whole,
  within,
  yes,
} from "./shapes.ts";
import { countryId, nationality } from "./world_shapes.ts";

const rating = within(1, 200);
const job = either(
  record<{ kind: "youth" }>({ kind: oneOf("youth") }),
  record<{ kind: "country"; country: string }>({ kind: oneOf("country"), country: countryId }),
);
/**
 * `ca` and `pa` may be any number here, because `scouting` brings them into range later; a strict
 * range would cost the whole scout.
 */
const scout = record<Scout>(
  {
    id: whole,
    name: text,
    nat: nationality,
    born: whole,
    ca: number,
    pa: number,
    taste: oneOf(...scoutTasteIds),
    prog: number,
    joined: whole,
  },
  {
    job,
    watch: record({ player: whole, since: whole }),
    known: yes,
  },
);
/**
 * A report whose notes are all unsound has nothing left to say and fails with them.
 */
const notes = such(listOfFitting(text), (lines) => lines.length > 0);
const report = record<ScoutReport>(
  {
    id: whole,
    player: whole,
    name: text,
    club: text,
    country: countryId,
    role: oneOf(...positionCodes),
    born: whole,
    scout: whole,
    by: text,
    season: whole,
    round: whole,
    ca: rating,
    pa: rating,
    ca0: rating,
    pa0: rating,
    grade: oneOf("A", "B", "C", "D"),
    notes,
    value: within(0, Infinity),
  },
  {
    read: yes,
    keep: yes,
    proven: record({ ca: number, season: whole, how: oneOf("home", "signed") }, { pa: number }),
  },
);
/**
 * `pool` and `brief` are named as fields that may be missing, although the type requires them;
 * `scouting` must fill them before it answers true.
 */
const state = record<ScoutingState, "pool" | "brief">(
  {
    scouts: listOfFitting(scout),
    reports: listOfFitting(report),
    know: mapOf(within(0, 100), countryId),
    slots: number,
    nextId: whole,
  },
  {
    pool: listOfFitting(scout),
    brief: record({ line: oneOf("", ...positionGroups), age: within(0, Infinity), fee: within(0, Infinity) }),
  },
);

/** Mends what it can: scouts and reports are the work of years. */
export const scouting: Shape<ScoutingState> = (network): network is ScoutingState => {
  if (!state(network)) return false;
  // Rounds before it limits, so 25.4 becomes 25 and then 20, while 0.4 becomes 0 and then 1.
  const toWhole = (figure: number, highest: number): number => clamp(Math.round(figure), 1, highest);
  network.slots = toWhole(network.slots, 7);
  network.pool ??= [];
  network.brief ??= { line: "", age: 0, fee: 0 };
  // Must come after `pool` has its default, or there would be nothing to spread.
  for (const man of [...network.scouts, ...network.pool]) {
    man.ca = toWhole(man.ca, 20);
    man.pa = toWhole(man.pa, 20);
  }
  return true;
};
