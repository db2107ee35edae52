/*
 * Keeps count of matches and goals for national teams, in two places. A player in the career's
 * world carries his total himself, while for one in the simulated world abroad the career stores
 * only what he has added since, and reading puts both parts together. Entries of players who have
 * left that world are removed from time to time so that the stored map does not keep growing.
 */
import type { Career } from "../../career/career.ts";
import { englishNamesByCountryCode } from "../../i18n/country_tables.ts";
import type { PlayerId } from "../../model/ids.ts";
import { findSimPlace } from "../living_world/people_abroad.ts";
import { isSimPlayerId } from "../living_world/sim_ids.ts";
import { findPlayer } from "../people/player_places.ts";
import type { Caps, CareerPlayer } from "../people/records.ts";
import { currentForeignSim } from "./world_in_step.ts";

/** His matches for his country, before the career and in it. */
export function getPlayerCaps(
  { capsAbroad }: Pick<Career, "capsAbroad">,
  { id, intl }: Pick<CareerPlayer, "id" | "intl">,
): Caps | undefined {
  // With 30 caps from before and 4 since, the answer is 34. If only one part exists, it is
  // returned as it is.
  const since = capsAbroad?.[id];
  return since && intl ? { team: intl.team, a: intl.a + since.a, g: intl.g + since.g } : (since ?? intl);
}

/** The living world is never saved: what is won there is kept by the career. */
export function creditCaps(career: Career, id: PlayerId, nat: string, caps: number, goals: number): void {
  const isAbroad = isSimPlayerId(id);
  const player = isAbroad ? findSimPlace(id)?.player : findPlayer(career.world, id)?.player;
  if (!player) return;
  // For a player abroad the sum starts from the career's own entry and not from intl; otherwise
  // getPlayerCaps would count the earlier matches twice.
  const before = isAbroad ? career.capsAbroad?.[id] : player.intl;
  const team = before?.team ?? player.intl?.team ?? englishNamesByCountryCode[nat] ?? nat;
  const total: Caps = { team, a: (before?.a ?? 0) + caps, g: (before?.g ?? 0) + goals };
  if (isAbroad) (career.capsAbroad ??= {})[id] = total;
  else player.intl = total;
}

/** Who has retired abroad is asked for by nobody. */
export function forgetRetiredInternationals(career: Career): void {
  const world = currentForeignSim(career);
  // Without a simulated world there is no telling who has retired, so nothing is deleted.
  if (!world || !career.capsAbroad) return;
  const free = new Set(world.free.map(({ lid }) => lid));
  for (const key of Object.keys(career.capsAbroad)) {
    const id = Number(key);
    // A player without a club is kept as long as he is on the free list, since he may still be
    // called up or signed.
    if (!findSimPlace(id) && !free.has(id)) delete career.capsAbroad[id];
  }
}
