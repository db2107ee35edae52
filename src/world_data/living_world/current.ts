import type { ClubId } from "../../model/ids.ts";
import type { LivingClub, SimPlayer, SimWorld } from "../records.ts";
import { toTenths } from "./scale.ts";
import { simSquadStrength } from "./strength.ts";

/** The living world of the career that is played, once it has been made. */
let current: SimWorld | undefined;
/** Counts the worlds, and the years of each. */
let version = 0;

export interface SimPlace {
  player: SimPlayer;
  club: LivingClub;
}

/** Players whom the career has taken from the living world or given to it. */
export interface SimExchange {
  came: readonly SimPlace[];
  went: readonly SimPlace[];
}

/** All of this year. */
let exchanges: SimExchange[] = [];

export const getSimWorld = (): SimWorld | undefined => current;

/** Also after every great change of it: what was worked out from it is forgotten. */
export function setSimWorld(world?: SimWorld): void {
  current = world;
  version++;
  exchanges = [];
}

/** To be called once the squads have changed. */
export function noteExchange(exchange: SimExchange): void {
  exchanges.push(exchange);
}

/**
 * What is worked out from the living world: made anew once that has changed. A single player who comes or goes only
 * adapts it, where that can be done.
 */
export function worldMemo<Value>(
  make: (world: SimWorld | undefined) => Value,
  adapt?: (value: Value, exchange: SimExchange) => void,
): () => Value {
  let made = -1;
  let seen = 0;
  let value: Value;
  return () => {
    if (made !== version || (!adapt && seen !== exchanges.length)) {
      value = make(current);
      made = version;
      seen = exchanges.length;
    }
    while (seen < exchanges.length) adapt!(value, exchanges[seen++]!);
    return value;
  };
}

/** What is known of each club abroad, until its squad changes. */
export const clubMemo = <Value>(): (() => Map<ClubId, Value>) =>
  worldMemo(
    () => new Map(),
    (known, { came, went }) => {
      for (const { club } of [...came, ...went]) known.delete(club.id);
    },
  );

const levelChanges = clubMemo<number>();

/** By how much the club has grown since the world began; 0 while that is unknown. */
export function simLevelChange(club: ClubId, season: number): number {
  if (current?.season !== season) return 0;
  const known = levelChanges().get(club);
  if (known !== undefined) return known;
  const living = current.clubs.get(club);
  const change = living ? toTenths(simSquadStrength(living.players) - living.base) : 0;
  levelChanges().set(club, change);
  return change;
}
