/*
 * Turns a squad into one side of a match. The line-up is picked first, shirt numbers are then
 * settled over eleven and bench together, and each man becomes a match player. Position in that
 * joined list ties the steps together.
 */
import { deriveAttributes, worldDataYear } from "./derive_attributes.ts";
import { preferredFoot, weakFootRating } from "./feet.ts";
import { formationSlots } from "./formations.ts";
import type { Kit } from "./kits.ts";
import { pickBestXi } from "./lineup.ts";
import { createMatchTeam, type MatchPlayerDef, type MatchTeam } from "./match_team.ts";
import type { Player } from "./player.ts";
import { playerRoles } from "./positions.ts";
import type { AttackingFormation, Tactics } from "./tactics.ts";

/** A side for a match, picked from a squad. The side number keeps player ids apart. */
export function buildMatchTeam(
  squad: readonly Player[],
  sideNumber: number,
  name: string,
  formation: AttackingFormation,
  tactics: Partial<Tactics>,
  kit: Kit,
  seasonYear = worldDataYear,
): MatchTeam {
  const { xi, bench } = pickBestXi(squad, formation);
  const slots = formationSlots(formation);
  // The eleven go first because the index also picks the formation's slot; a man beyond the last
  // slot falls back on the first of his own roles.
  const chosen = [...xi, ...bench];
  const numbers = shirtNumbers(chosen);
  const players = chosen.map((player, n): MatchPlayerDef => {
    const roles = playerRoles(player);
    const attrs = deriveAttributes(player, seasonYear);
    const footed = { name: player.name, foot: player.foot, weak: player.weak, roles, attrs };
    // Side 1 counts 100, 101 and so on, so ids stay apart up to 100 men a side.
    return {
      id: sideNumber * 100 + n,
      name: player.name,
      ...(player.short !== undefined && { short: player.short }),
      number: numbers[n]!,
      ...(player.nat && { nat: player.nat }),
      role: slots[n]?.role ?? roles[0]!,
      attrs,
      foot: preferredFoot(footed),
      weakFoot: weakFootRating(footed),
    };
  });
  return createMatchTeam(name, players, formation, tactics, kit);
}

/** Everybody keeps his own number, except where an earlier man wears it; the others get the lowest free ones. */
function shirtNumbers(players: readonly Player[]): number[] {
  // Collected beforehand, so that a replacement never takes the number of a man further down: 10,
  // 10, 2 becomes 10, 3, 2.
  const wanted = new Set(players.map((player) => player.no));
  const given = new Set<number>();
  return players.map(({ no }) => {
    let number = no;
    // Zero counts as having no number.
    if (!number || given.has(number)) {
      number = 2;
      while (wanted.has(number) || given.has(number)) number++;
    }
    given.add(number);
    return number;
  });
}
