/*
 * Picks the man who takes a restart, and proposes takers for a side from its first eleven.
 * pickTaker tries the shootout order, then the named player, then the best score, and at last the
 * nearest man. The proposal ranks players by the same two scores as the choice in play.
 */
import type { Attributes } from "../model/attributes.ts";
import type { MatchPlayerDef, MatchTeam, SetPieceTakers } from "../model/match_team.ts";
import type { EnginePlayer, MatchState, Restart } from "./match_state.ts";
import { best, gk, nearest } from "./queries.ts";
import { isCrossFk, isDirectFk } from "./set_piece_spots.ts";
import { nextKicker } from "./shootout.ts";

const takerScores = {
  shot: (a: Attributes) => a.finishing * 0.5 + a.longShots + a.composure * 0.5,
  cross: (a: Attributes) => a.crossing + a.technique * 0.5,
};

export function pickTaker(m: MatchState, { kind, team, x, y }: Restart): EnginePlayer {
  if (m.shootout) return nextKicker(m.shootout, team);
  const { takers } = m.teams[team];
  // An id that is undefined or belongs to a man no longer active finds nobody, and the highest
  // score decides.
  const chosen = (id: number | undefined, score: (a: Attributes) => number) =>
    m.active[team].find(({ def }) => def.id === id) ?? best(m, team, ({ attrs: a }) => score(a), true);
  let taker: EnginePlayer | null = null;
  if (kind === "goalkick") taker = gk(m, team);
  else if (kind === "penalty") taker = chosen(takers?.pen, takerScores.shot);
  else if (kind === "corner" || (kind === "freekick" && isCrossFk(m, team, x, y))) {
    taker = chosen(takers?.ck, takerScores.cross);
  } else if (kind === "freekick" && isDirectFk(m, team, x, y)) {
    taker = chosen(takers?.fk, takerScores.shot);
  }
  // Throw-ins, kick-offs and free kicks too far out to shoot or cross get here without a taker.
  return taker ?? nearest(m, team, x, y, true) ?? m.active[team][0]!;
}

/** A proposal for a side that has named nobody. */
export function defaultSetPieceTakers({ players }: MatchTeam): SetPieceTakers {
  const outfield = players.slice(0, 11).filter(({ role }) => role !== "GK");
  const shot = highest(outfield, takerScores.shot);
  return { pen: shot, fk: shot, ck: highest(outfield, takerScores.cross) };
}

function highest(players: MatchPlayerDef[], score: (a: Attributes) => number): number | undefined {
  let found: MatchPlayerDef | undefined;
  for (const player of players) {
    // Strictly greater, so the earlier player wins a tie; an empty list gives undefined.
    if (!found || score(player.attrs) > score(found.attrs)) found = player;
  }
  return found?.id;
}
