/*
 * Checks that the scorers' list follows a player to his present club and marks only those who are
 * still ours. One squad player is moved and another released after scoring for us, while a third
 * stays.
 */
import { expect, test } from "vitest";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { findClub } from "../../model/club_registry.ts";
import { movePlayerToClub, releasePlayer } from "../../world_data/people/player_places.ts";
import { renderTopScorers } from "./scorers.ts";

test("who has left us scores for his new club, and is never marked as ours", () => {
  const career = madeCareer("besiktas");
  endLeagues(career);
  const [sold, freed, ours] = getOwnSquad(career).slice(-3);
  const league = getMyLeagueGroup(career);
  // Four goals, three and two fix the order: the sold player leads, then the freed one, then ours.
  league.results[0]!.goals = [sold, sold, sold, sold, freed, freed, freed, ours, ours].map((player, min) => ({
    player: String(player!.id),
    name: player!.name,
    club: "besiktas",
    min: min + 1,
  }));
  // The piece before the first row holds the leader's plate, which is why the sold player's new
  // club is looked for in piece 0.
  const rows = () => renderTopScorers(career, league).split("<tr");
  const rowOf = (name: string) => rows().find((row) => row.includes(name));
  expect(rowOf(freed!.name)).toContain('class="me"');
  movePlayerToClub(career.world, sold!.id, "goztepe");
  releasePlayer(career.world, freed!.id, career.season);
  expect(rows()[0]).toContain(findClub("goztepe")!.name);
  expect(rowOf(freed!.name)).not.toContain('class="me"');
  expect(rowOf(ours!.name)).toContain('class="me"');
});
