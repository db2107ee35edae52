/*
 * Describes the stored form of the manager's team, from the players' statuses to line-up, tactics
 * and set pieces, by putting together the small checkers of shapes.ts. Each record is tied to its
 * model type; fields of the first group belong to every value, those of the second may be absent.
 */
import type { SetPieceRoutine, SetPieceTakers } from "../../model/match_team.ts";
import { type Tactics, tacticSliders } from "../../model/tactics.ts";
import type { PlayerStatus } from "../../world_data/people/records.ts";
import type { StoredLineup } from "../squad/records.ts";
import { each, list, number, oneOf, orNull, record, text, whole, within, yes } from "./shapes.ts";

/* The manager's team. */

export const status = record<PlayerStatus>(
  {
    cond: number,
    morale: number,
    form: list(number),
    yellows: whole,
    ban: whole,
    apps: whole,
    mins: number,
    goals: whole,
    assists: whole,
    rsum: number,
    ycards: whole,
    reds: whole,
  },
  {
    leave: yes,
    inj: record({ name: text, weeks: whole }),
    cupBan: whole,
    euroBan: whole,
    cups: record({ apps: whole, goals: whole }),
    before: record({ apps: whole, goals: whole, assists: whole, rsum: number }),
    last: record({ season: whole, apps: whole, goals: whole, assists: whole, rating: number }),
  },
);
export const lineup = record<StoredLineup>({ xi: list(whole), bench: list(whole) });
export const formation = oneOf("4-4-2", "4-3-3", "4-2-3-1", "3-5-2");
/**
 * Only 4-4-2 is in both lists, so a shape for attack cannot simply be reused here.
 */
export const dshape = oneOf("4-4-2", "4-1-4-1", "4-4-1-1", "5-3-2", "5-4-1");
export const roles = list(orNull(text));
/**
 * All sliders share the range 0 to 1, whichever names tacticSliders holds.
 */
export const tactics = record<Tactics>(
  {
    formation,
    ...each(tacticSliders, within(0, 1)),
  },
  {
    dshape,
    roles,
  },
);

/**
 * With nothing in the first group, an empty object passes too.
 */
export const takers = record<SetPieceTakers>({}, { pen: whole, fk: whole, ck: whole });
export const setp = record<SetPieceRoutine>(
  {},
  { ck: oneOf("near", "far", "mix"), box: oneOf(3, 5, 7), up: oneOf(0, 1, 2) },
);
