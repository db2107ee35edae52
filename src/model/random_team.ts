/*
 * Invents players and whole teams from a seed. Players are drawn with attributes and a name, then
 * surnames are made distinct, feet are derived, and barred names are replaced last. Separate
 * generators serve the starters, the bench and the two renaming steps, so extra draws in one don't
 * shift the others. avoidNamesOf is a later step for two groups of players that must not share a
 * full name.
 */
import { drawAttributes } from "./derive_attributes.ts";
import { preferredFoot, weakFootRating } from "./feet.ts";
import { formationSlots } from "./formations.ts";
import type { Kit } from "./kits.ts";
import { createMatchTeam, type MatchPlayerDef, type MatchTeam } from "./match_team.ts";
import { firstNamePool, isBlockedName, surnamePool } from "./name_tables.ts";
import type { PositionCode } from "./positions.ts";
import { SeededRandom } from "./random.ts";
import type { AttackingFormation, Tactics } from "./tactics.ts";

/**
 * The order fixes the ids and shirt numbers of the bench, from 12 for the goalkeeper to 18 for the
 * striker.
 */
const benchRoles: readonly PositionCode[] = ["GK", "DC", "DR", "DM", "MC", "AML", "ST"];

/** A whole side invented from a seed, for a club that has no squad. */
export function randomTeam(
  seed: number,
  name: string,
  level: number,
  formation: AttackingFormation = "4-4-2",
  tactics: Partial<Tactics> = {},
  kit: Kit = ["#c8202f", "#ffffff"],
): MatchTeam {
  const starters = new SeededRandom(seed);
  const substitutes = new SeededRandom(seed + 3333);
  // With seed 42 the starters get the ids 4200 to 4210 and the bench 4211 to 4217. Substitutes are
  // drawn 0.8 below the level asked for.
  const players = [
    ...formationSlots(formation).map(({ role }, i) =>
      randomPlayer(starters, seed * 100 + i, i + 1, role, level),
    ),
    ...benchRoles.map((role, i) => randomPlayer(substitutes, seed * 100 + 11 + i, 12 + i, role, level - 0.8)),
  ];
  const surnames = giveDistinctSurnames(players, new SeededRandom(seed + 7777));
  // The foot functions are given the name too, so they run before barred names are replaced: a man
  // renamed below keeps the feet of his earlier name.
  for (const player of players) {
    const footed = { name: player.name, roles: [player.role], attrs: player.attrs };
    player.foot = preferredFoot(footed);
    player.weakFoot = weakFootRating(footed);
  }
  replaceBlockedNames(players, surnames, new SeededRandom(seed + 9999));
  return createMatchTeam(name, players, formation, tactics, kit);
}

export function randomPlayer(
  random: SeededRandom,
  id: number,
  number: number,
  role: PositionCode,
  level: number,
): MatchPlayerDef {
  // The order of draws is part of the result: first the player's own level, then his attributes,
  // then his name. Swapping them would change the players of existing seeds.
  const attrs = drawAttributes(random, role, level + random.gauss() * 1.4, 1.8);
  return { id, name: randomPlayerName(random), number, role, attrs };
}

/** A name whose surname is not taken, as long as any is free. */
export function randomPlayerName(random: SeededRandom, takenSurnames?: ReadonlySet<string>): string {
  const firstName = random.pick(firstNamePool);
  const free = takenSurnames ? surnamePool.filter((surname) => !takenSurnames.has(surname)) : surnamePool;
  // If no surname is free the whole pool serves again, so a name comes out in any case and the
  // number of draws stays at two.
  return `${firstName} ${random.pick(free.length > 0 ? free : surnamePool)}`;
}

/** Gives a new surname to whoever bears the full name of one of the others. Feet and skills stay as they were drawn. */
export function avoidNamesOf(
  others: readonly MatchPlayerDef[],
  players: readonly MatchPlayerDef[],
  random: SeededRandom,
): void {
  const names = new Set(others.map(({ name }) => name));
  // Surnames of both groups are avoided, not just those of the others, so a renamed player doesn't
  // end up sharing a team-mate's surname.
  const surnames = new Set([...others, ...players].map(({ name }) => name.split(" ").at(-1)!));
  for (const player of players) {
    if (!names.has(player.name)) continue;
    const firstName = player.name.split(" ")[0]!;
    // When nothing is left to choose from, the pick still uses up a draw but gives undefined, and
    // the player keeps his name.
    const surname = random.pick(
      surnamePool.filter((free) => !surnames.has(free) && !isBlockedName(`${firstName} ${free}`)),
    );
    if (!surname) continue;
    surnames.add(surname);
    player.name = `${firstName} ${surname}`;
  }
}

/**
 * The first bearer of a surname keeps it, and later ones draw again. This ends only while the pool
 * has more surnames than there are players before: 18 players against 40 surnames leave room.
 */
function giveDistinctSurnames(players: MatchPlayerDef[], random: SeededRandom): Set<string> {
  const used = new Set<string>();
  for (const player of players) {
    let [firstName, surname] = player.name.split(" ") as [string, string];
    while (used.has(surname)) surname = random.pick(surnamePool)!;
    used.add(surname);
    player.name = `${firstName} ${surname}`;
  }
  return used;
}

function replaceBlockedNames(players: MatchPlayerDef[], used: Set<string>, random: SeededRandom): void {
  for (const player of players) {
    if (!isBlockedName(player.name)) continue;
    let [firstName, surname] = player.name.split(" ") as [string, string];
    // The player's present surname is already in the used set, so at least one new draw is made.
    // The limit of 80 keeps the loop from running on without end; after it the last draw stands.
    for (let i = 0; i < 80 && (used.has(surname) || isBlockedName(`${firstName} ${surname}`)); i++) {
      surname = random.pick(surnamePool)!;
    }
    used.add(surname);
    player.name = `${firstName} ${surname}`;
  }
}
