import type { ClubId } from "../../model/ids.ts";
import type { SimWorld } from "../records.ts";
import { toTenths } from "./scale.ts";
import { simSquadStrength } from "./strength.ts";

/** The living world of the career that is played, once it has been made. */
let current: SimWorld | undefined;
/** Counts its changes. */
let version = 0;

export const getSimWorld = (): SimWorld | undefined => current;

/** Also after every change of it: what was worked out from it is forgotten. */
export function setSimWorld(world?: SimWorld): void {
  current = world;
  version++;
}

/** What is worked out from the living world: made anew once that has changed. */
export function worldMemo<Value>(make: (world: SimWorld | undefined) => Value): () => Value {
  let made = -1;
  let value: Value;
  return () => {
    if (made !== version) {
      value = make(current);
      made = version;
    }
    return value;
  };
}

const levelChanges = worldMemo(() => new Map<ClubId, number>());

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
