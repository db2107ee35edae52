/*
 * Checks how the tactics board writes into the career and what a board opened afterwards shows.
 * openBoard sets up the next match, an engine for it and an adapter that counts its changes;
 * opening it again with the same career tells what was stored, since the adapter's plain fields
 * are filled when it is built.
 */
import { expect, test } from "vitest";
import { getMatchSeed, setupNextMatch } from "../../career/squad/match_teams.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { MatchEngine } from "../../engine/match_engine.ts";
import { defaultSetPieceTakers } from "../../engine/set_piece_takers.ts";
import { buildSquadAdapter, syncCareerTactics } from "./squad_adapter.ts";

function openBoard(career = madeCareer()) {
  const { home, away, me } = setupNextMatch(career);
  const engine = new MatchEngine(home, away, getMatchSeed(career));
  let changes = 0;
  const squad = buildSquadAdapter(career, engine, me, () => changes++);
  // A function, as the count goes on rising after this return.
  return { career, engine, me, squad, changed: () => changes };
}

test("the board's tactics go into the career; a side that the assistant picks stays his until the manager swaps", () => {
  const { career, engine, me, squad, changed } = openBoard();
  engine.setTactics(me, { formation: "3-5-2", tempo: 0.9 });
  syncCareerTactics(career, engine, me);
  expect(career.tactics).toMatchObject({ formation: "3-5-2", tempo: 0.9 });
  expect(career.lineup).toBeUndefined();

  const ids = engine.teams[me].players.map(({ id }) => id);
  const [reserve] = squad.reserves;
  squad.set([reserve!.id, ...ids.slice(1, 11)], ids.slice(11));
  expect(changed()).toBe(1);
  const next = openBoard(career);
  expect(next.squad.auto).toBe(false);
  expect(next.engine.teams[me].players[0]!.id).toBe(reserve!.id);
  next.squad.setAuto(true);
  expect(career.lineup).toBeUndefined();
});

test("the best eleven is the assistant's affair as long as he picks the side", () => {
  const career = madeCareer();
  const { squad, engine, me } = openBoard(career);
  // With no line-up stored there is nothing to replace, so the side stays with the assistant.
  squad.best();
  expect(career.lineup).toBeUndefined();

  // The assistant's pick is noted first, as the career must come back to it after the swap.
  const ids = engine.teams[me].players.map(({ id }) => id);
  squad.set([squad.reserves[0]!.id, ...ids.slice(1, 11)], ids.slice(11));
  openBoard(career).squad.best();
  expect(career.lineup!.xi).toEqual(ids.slice(0, 11));
});

test("a taker on the bench keeps his duty, but another one takes it", () => {
  const { career, engine, me, squad } = openBoard();
  const team = engine.teams[me];
  // The first eleven start, so index 4 is a starter and 12 sits on the bench.
  const [starter, substitute] = [team.players[4]!.id, team.players[12]!.id];
  squad.setRole("pen", substitute);
  squad.setRole("ck", starter);
  const { squad: after } = openBoard(career);
  expect(after.chosen).toEqual({ pen: substitute, ck: starter });
  expect(after.shown).toMatchObject({ pen: defaultSetPieceTakers(team).pen, ck: starter });
});
