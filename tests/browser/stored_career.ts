import { madeCareer } from "../../src/career/testing/made_career.ts";

/** A career as the device keeps it, as far as the menu looks into it. */
export const storedCareer = (manager: string, club = "trabzonspor", season = 2026): string =>
  JSON.stringify({ format: "marvane-career/1", manager, club, season, round: 14, world: { clubs: {} } });

/** One that can be played. */
export const playableCareer = (manager: string): string =>
  JSON.stringify({ ...madeCareer("trabzonspor"), manager });
