import { findClub } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { simLevelChange, worldMemo } from "../living_world/current.ts";

const unknownLevel = 9;

export const foreignClubLevel = (club: ClubId): number => findClub(club)?.level ?? unknownLevel;

/** Of one season: how far each club is from its level. */
const drifts = worldMemo(() => ({ season: 0, byClub: new Map<ClubId, number>() }));

/** For every game and draw abroad: level, the form of the year, and how its squad has changed since the world began. */
export function foreignClubStrength(club: ClubId, season: number): number {
  const known = drifts();
  if (known.season !== season) {
    known.season = season;
    known.byClub.clear();
  }
  let drift = known.byClub.get(club);
  if (drift === undefined) {
    const form = new SeededRandom(hashString(`form:${club}:${season}`)).gauss();
    drift = 0.3 * form + simLevelChange(club, season);
    known.byClub.set(club, drift);
  }
  return foreignClubLevel(club) + drift;
}
