import { findClub } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { clubMemo, simLevelChange } from "../living_world/current.ts";

const unknownLevel = 9;

export const foreignClubLevel = (club: ClubId): number => findClub(club)?.level ?? unknownLevel;

/** How far each club is from its level in a season. */
const drifts = clubMemo<{ season: number; drift: number }>();

/** For every game and draw abroad: level, the form of the year, and how its squad has changed since the world began. */
export function foreignClubStrength(club: ClubId, season: number): number {
  let known = drifts().get(club);
  if (known?.season !== season) {
    const form = new SeededRandom(hashString(`form:${club}:${season}`)).gauss();
    known = { season, drift: 0.3 * form + simLevelChange(club, season) };
    drifts().set(club, known);
  }
  return foreignClubLevel(club) + known.drift;
}
