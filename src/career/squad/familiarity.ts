/*
 * Keeps a career's record of how well its squad knows the tactics, reads it as a value per player
 * and brings it up to date after a match or an idle week. Reading and updating both go through the
 * same creation on demand, so the record exists before it is used.
 */
import type { PlayerId } from "../../model/ids.ts";
import {
  familiarityLevel,
  newFamiliarity,
  tacticSignature,
  updateFamiliarity,
} from "../../world_data/people/familiarity.ts";
import type { Familiarity } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import type { Career } from "../career.ts";
import { findPlayer, getOwnSquad } from "../whereabouts.ts";
import type { PlayerMatchLine } from "./match_lines.ts";

type TacticsOfSquad = Pick<Career, "fam" | "tactics" | "world" | "club">;

/** Careers from before it was kept know their tactics by heart. */
export function ensureFamiliarity(career: TacticsOfSquad): Familiarity {
  const squad = getOwnSquad(career);
  career.fam ??= newFamiliarity(
    tacticSignature(career.tactics),
    squad.map(({ id }) => id),
    1,
  );
  return career.fam;
}

/** How well each player knows today's tactics, 0 to 1. */
export function knowledgeOfTactics(career: TacticsOfSquad): (id: PlayerId) => number {
  // The level is worked out once, so ask anew after a change of tactics. A player without an entry
  // counts as 1; a level of 0.8 and his own 0.5 give 0.4.
  const familiarity = ensureFamiliarity(career);
  const level = familiarityLevel(familiarity, tacticSignature(career.tactics));
  return (id) => level * (familiarity.p[id] ?? 1);
}

/** After a match, or a week without one. */
export function updateFamiliarityAfterMatch(
  career: TacticsOfSquad & Pick<Career, "loans" | "season">,
  ownLines: readonly PlayerMatchLine[],
): void {
  const played = new Set(ownLines.flatMap(({ id, mins }) => (mins > 0 ? [id] : [])));
  const squad = getOwnSquad(career);
  const { world, club, loans = [] } = career;
  // Own players out on loan are updated along with the squad; one who cannot be found is left out.
  const lent = loans.flatMap(({ from, player }) =>
    from === club ? (findPlayer(world, player)?.player ?? []) : [],
  );
  updateFamiliarity(
    ensureFamiliarity(career),
    tacticSignature(career.tactics),
    played.size > 0,
    played,
    [...squad, ...lent].map((player) => ({ id: player.id, age: ageIn(career.season, player) })),
  );
}
