import { type Attributes, attributeNames } from "../model/attributes.ts";
import type { MatchTeam } from "../model/match_team.ts";
import { randomTeam } from "../model/random_team.ts";
import { MatchEngine } from "./match_engine.ts";
import type { EnginePlayer, MatchOptions, TeamNumber } from "./match_state.ts";

/*
 * Matches for tests. Every attribute is 11, which the engine leaves as it is, so the rules' figures come out plain.
 */

export const evenAttributes = Object.fromEntries(attributeNames.map((name) => [name, 11])) as Attributes;

/** Ids 100 to 117 for the home side, 200 to 217 for the away side; the first eleven start. */
export function evenTeam(team: TeamNumber, changes: Partial<MatchTeam> = {}): MatchTeam {
  const side = randomTeam(team + 1, team === 0 ? "Home" : "Away", 11);
  for (const player of side.players) {
    player.attrs = { ...evenAttributes };
    player.foot = "R";
    player.weakFoot = 10;
  }
  return { ...side, ...changes };
}

/** A match on neutral ground, before the opening kick-off. */
export function evenMatch(options: MatchOptions = {}, home: Partial<MatchTeam> = {}): MatchEngine {
  return new MatchEngine(evenTeam(0, home), evenTeam(1), 1, { neutral: true, ...options });
}

/** The ball is loose in midfield, and everybody stands on the touchline of his side's left corner. */
export function emptyPitch(options: MatchOptions = {}, home: Partial<MatchTeam> = {}): MatchEngine {
  const m = evenMatch(options, home);
  m.step();
  m.restart = null;
  m.setup = null;
  m.lastRestart = null;
  m.ball.owner = null;
  m.ball.kind = "free";
  for (const player of m.players) place(player, player.team === 0 ? 0 : 105, player.team === 0 ? 0 : 68);
  return m;
}

export function place(player: EnginePlayer, x: number, y: number, vx = 0, vy = 0): EnginePlayer {
  Object.assign(player, { x, y, vx, vy });
  return player;
}
