import { rateMainRole } from "../../model/ability.ts";
import type { PlayerId } from "../../model/ids.ts";
import { pledgedGameShare } from "../../world_data/people/contracts.ts";
import type { Career } from "../career.ts";
import { getOwnSquad } from "../whereabouts.ts";

/** The manager's locks as the assistant reads them: he keeps the manager's word, and starts whoever is owed a game. */
export function lockOwedStarts(career: Career): Career["locks"] {
  const squad = getOwnSquad(career);
  // two goalkeepers can't share the goal: the better one's word is kept
  const [keeper] = squad
    .filter((player) => player.roles[0] === "GK" && career.contracts[player.id]?.pledge)
    .sort((a, b) => rateMainRole(b) - rateMainRole(a));
  const owed = squad.filter(
    (player) =>
      wasPromisedGames(career, player.id) ||
      (isBehindPledge(career, player.id) && (player.roles[0] !== "GK" || player === keeper)),
  );
  if (owed.length === 0) return career.locks;
  return { ...Object.fromEntries(owed.map(({ id }) => [id, "xi"] as const)), ...career.locks };
}

/** In a talk: so many starts. */
const wasPromisedGames = ({ people }: Career, id: PlayerId): boolean =>
  people?.words.some(
    ({ player, kind, state, need = 3, played = 0 }) =>
      player === id && kind === "minutes" && state === "open" && played < need,
  ) ?? false;

/** By contract: a share of all games, the next one among them. */
function isBehindPledge({ contracts }: Career, id: PlayerId): boolean {
  const { pledge, kept } = contracts[id] ?? {};
  const share = pledge && pledgedGameShare[pledge];
  return share !== undefined && kept !== undefined && kept.played < share * (kept.games + 1);
}
