import type { MatchState, TeamNumber } from "../../engine/match_state.ts";
import { rateMainRole } from "../../model/ability.ts";
import { formationSlots } from "../../model/formations.ts";
import type { PlayerId } from "../../model/ids.ts";
import { roleMisfit } from "../../model/positions.ts";
import { pickLineup } from "../../world_data/people/line_up.ts";
import { roleRating } from "../../world_data/people/role_ratings.ts";
import type { Career } from "../career.ts";
import { getNextMatchStatuses } from "../cups/bans.ts";
import { findOwnPlayer, getOwnSquad, loanedPlayerIds } from "../whereabouts.ts";
import type { StoredLineup } from "./records.ts";

const eleven = 11;
const longestBench = 7;

/** The manager's choice, else the club's captain, else the oldest; rather one who neither is borrowed nor has just come. */
export function getCaptainId(
  career: Pick<Career, "world" | "club" | "captain" | "loans" | "transfers">,
): PlayerId | undefined {
  const squad = getOwnSquad(career);
  const chosen = [career.captain, career.world.clubs[career.club]?.captain].find((id) =>
    squad.some((player) => player.id === id),
  );
  if (chosen !== undefined) return chosen;
  const strangers = listStrangers(career);
  const byAge = [...squad].sort(
    (a, b) =>
      Number(strangers.has(a.id)) - Number(strangers.has(b.id)) ||
      (a.born ?? 2000) - (b.born ?? 2000) ||
      rateMainRole(b) - rateMainRole(a),
  );
  return byAge[0]?.id;
}

/** Who is borrowed, or has come this season. */
export function listStrangers(career: Pick<Career, "club" | "loans" | "transfers">): Set<PlayerId> {
  const came = career.transfers.moves.filter(({ to }) => to === career.club).map(({ player }) => player);
  return new Set([...loanedPlayerIds(career), ...came]);
}

/** Without a line-up the eleven is picked anew before each match. */
export function setLineup(career: Career, lineup: StoredLineup | undefined): void {
  if (!lineup) {
    delete career.lineup;
    return;
  }
  career.lineup = lineup;
  for (const [id, lock] of Object.entries(career.locks)) {
    if (lock === "xi" && !lineup.xi.includes(Number(id))) delete career.locks[id];
  }
  freeChosen(career, lineup);
}

/** For the pending cup tie alone. */
export function setCupLineup(career: Career, lineup: StoredLineup | undefined): void {
  if (!lineup) {
    delete career.cupLineup;
    return;
  }
  career.cupLineup = lineup;
  freeChosen(career, lineup);
}

/** Whoever is in a line-up is no longer kept out of the squad. */
function freeChosen({ locks }: Career, { xi, bench }: StoredLineup): void {
  for (const id of [...xi, ...bench]) if (locks[id] === "out") delete locks[id];
}

/** The best side for the next game. */
export const pickAutoLineup = (career: Career): StoredLineup => pickOwn(career, false);

/** One that rests the men with the most minutes. */
export const pickRotatedLineup = (career: Career): StoredLineup => pickOwn(career, true);

function pickOwn(career: Career, rotate: boolean): StoredLineup {
  const keptOut = Object.entries(career.locks).filter(([, lock]) => lock === "out");
  const { players } = pickLineup(career.world, career.club, career.tactics, undefined, {
    status: getNextMatchStatuses(career),
    locks: Object.fromEntries(keptOut),
    rotate,
  });
  const ids = players.map(({ id }) => id);
  return { xi: ids.slice(0, eleven), bench: ids.slice(eleven) };
}

/** Finds a place in the stored line-up for a player who has just been made a certain starter. */
export function placeLockedPlayer(career: Career, id: PlayerId): void {
  const { lineup, locks, tactics } = career;
  const player = findOwnPlayer(career, id);
  if (!lineup || !player || locks[id] !== "xi" || lineup.xi.includes(id)) return;
  const { xi, bench } = lineup;
  let place = -1;
  let leastCost = Infinity;
  formationSlots(tactics.formation).forEach(({ role }, slot) => {
    if (locks[xi[slot]!] === "xi") return;
    const cost = roleMisfit(player, role) - roleRating(player, role);
    if (cost >= leastCost) return;
    place = slot;
    leastCost = cost;
  });
  if (place < 0) return;
  const replaced = xi[place]!;
  xi[place] = id;
  const oldPlace = bench.indexOf(id);
  if (oldPlace >= 0) bench.splice(oldPlace, 1);
  if (replaced >= 0) bench.splice(Math.max(0, oldPlace), 0, replaced);
  bench.splice(longestBench);
}

/** The side as it stands on the pitch; who was sent off leaves his place empty. */
export function readLineupFromMatch(match: MatchState, side: TeamNumber): StoredLineup {
  const onPitch = match.active[side];
  return {
    xi: formationSlots(match.teams[side].tactics.formation).map(({ role, ax, y }) => {
      const holder = onPitch.find(({ slot }) => slot.role === role && slot.ax === ax && slot.y === y);
      return holder?.def.id ?? -1;
    }),
    bench: match.bench[side].map(({ id }) => id),
  };
}
