/*
 * Builds the side that a club sends into a match. It first narrows the squad to a pool, has the
 * pool assessed, and then either picks the best eleven or fills a stored line-up. The selection
 * returns indices into that pool, which are turned into players with roles, a captain and match
 * data. Statuses, locks and the other options are only read.
 */
import { rateMainRole } from "../../model/ability.ts";
import { findClub } from "../../model/club_registry.ts";
import { drawWeakFoot, preferredFoot, type WeakFoot, weakFootAt } from "../../model/feet.ts";
import { attackingFormations } from "../../model/formations.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { Kit } from "../../model/kits.ts";
import type {
  Foot,
  MatchPlayerDef,
  MatchTeam,
  SetPieceRoutine,
  SetPieceTakers,
} from "../../model/match_team.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { Tactics } from "../../model/tactics.ts";
import { isGoalkeeper } from "./lines.ts";
import { isAvailable } from "./player_status.ts";
import type { CareerPlayer, ClubSquad, World } from "./records.ts";
import {
  assess,
  fillFormationSlots,
  pickBest,
  type SelectionOptions,
  type StoredLineup,
} from "./selection.ts";

export interface LineupOptions extends SelectionOptions {
  /** of a club outside the world */
  squad?: Pick<ClubSquad, "players" | "style">;
  /** the youth team, which stays out */
  u19?: ReadonlySet<PlayerId>;
  lineup?: StoredLineup;
  /** familiarity with the tactics, 0 to 1 */
  fam?: (id: PlayerId) => number;
  captain?: PlayerId;
  /** who is borrowed or has just come stands in for no captain */
  strangers?: ReadonlySet<PlayerId>;
  takers?: SetPieceTakers;
  setp?: SetPieceRoutine;
}

const eleven = 11;

/** A club's side for a match: eleven men in the order of the formation's slots, then the bench. */
export function pickLineup(
  world: World,
  clubId: ClubId,
  tactics: Tactics,
  colours?: Kit,
  options: LineupOptions = {},
): MatchTeam {
  // Without a squad in the options the club must be in the world, or the next line throws.
  const squad = options.squad ?? world.clubs[clubId]!;
  // xi and bench hold indices into this pool, so it must not be filtered or sorted again
  // afterwards.
  const pool = playersToPickFrom(squad.players, options);
  const worths = assess(pool, squad.players, options);
  // A pool of fewer than eleven takes the filling path with an empty line-up, as some slots may
  // stay open.
  const { xi, bench } =
    options.lineup || pool.length < eleven
      ? fillFormationSlots(pool, worths, options.lineup ?? { xi: [], bench: [] }, tactics.formation)
      : pickBest(pool, worths, tactics.formation);

  const slots = attackingFormations[tactics.formation];
  // A negative index marks an empty slot. Roles are looked up before the gaps close: with slot 2
  // empty, the man in slot 3 still gets the role of slot 3.
  const places = xi.flatMap((k, slot) => (k < 0 ? [] : [{ player: pool[k]!, role: slots[slot]![0] }]));
  const captain = chooseCaptain(
    places.map(({ player }) => player),
    options.captain,
    options.strangers,
  );
  const { name, short, colors } = findClub(clubId)!;
  const [color, color2] = colours ?? colors;
  // Optional keys are left out when there is nothing to say. A goalkeeper on the bench is enough
  // to avoid noKeeper, as the whole pool is searched.
  return {
    name,
    club: clubId,
    short,
    color,
    color2,
    players: [
      ...places.map(({ player, role }) => toMatchPlayer(player, role, options)),
      ...bench.map((k) => toMatchPlayer(pool[k]!, pool[k]!.roles[0]!, options)),
    ],
    tactics: { ...tactics },
    style: squad.style,
    ...(captain !== undefined && { captain }),
    ...(!pool.some(isGoalkeeper) && { noKeeper: true }),
    ...(options.takers && { takers: options.takers }),
    ...(options.setp && { setp: options.setp }),
  };
}

/** The fit ones; rather an injured or a banned man than a side of ten. */
function playersToPickFrom(
  players: readonly CareerPlayer[],
  { status, locks, u19 }: LineupOptions,
): readonly CareerPlayer[] {
  const fit = players.filter(({ id }) => locks?.[id] !== "out" && isAvailable(status?.[id]));
  const seniors = u19?.size ? withoutYouth(fit, u19) : fit;
  if (seniors.length >= eleven) return seniors;
  // The second attempt ignores fitness, bans and the youth team but still respects locks; only if
  // that leaves fewer than eleven does the whole squad count.
  const notLocked = players.filter(({ id }) => locks?.[id] !== "out");
  return notLocked.length >= eleven ? notLocked : players;
}

/** Their goalkeepers help out where the first team has not got two. */
function withoutYouth(fit: readonly CareerPlayer[], u19: ReadonlySet<PlayerId>): readonly CareerPlayer[] {
  const seniors = fit.filter(({ id }) => !u19.has(id));
  const helpers = fit.filter((player) => u19.has(player.id) && isGoalkeeper(player));
  // With one senior goalkeeper one helper joins. The lower bound matters: three seniors would give
  // slice(0, -1), which takes all helpers but the last.
  return [...seniors, ...helpers.slice(0, Math.max(0, 2 - seniors.filter(isGoalkeeper).length))];
}

/** The chosen one if he starts, else the oldest; nobody where none was chosen. */
function chooseCaptain(
  starters: readonly CareerPlayer[],
  chosen: PlayerId | undefined,
  strangers?: ReadonlySet<PlayerId>,
): PlayerId | undefined {
  if (chosen === undefined || starters.some(({ id }) => id === chosen)) return chosen;
  const known = starters.filter(({ id }) => !strangers?.has(id));
  let captain: CareerPlayer | undefined;
  // If all the starters are strangers, one of them leads after all.
  for (const player of known.length ? known : starters) {
    // Positive when this player is older: born 1990 against 1994 gives 4. An unknown year counts
    // as 2000, and the 1 lets the first man in without a comparison. Equal age and rating keep the
    // earlier slot.
    const years = captain ? (captain.born ?? 2000) - (player.born ?? 2000) : 1;
    if (years > 0 || (years === 0 && rateMainRole(player) > rateMainRole(captain!))) captain = player;
  }
  return captain?.id;
}

/**
 * Without a status a player is fully fit with neutral morale. The attributes are handed over as
 * the same object, not a copy.
 */
function toMatchPlayer(player: CareerPlayer, role: PositionCode, options: LineupOptions): MatchPlayerDef {
  const { id, name, short, no, nat, attrs } = player;
  const status = options.status?.[id];
  const { foot, weak } = feetOf(player);
  const def: MatchPlayerDef = {
    id,
    name,
    number: no,
    role,
    attrs,
    condition: status?.cond ?? 1,
    morale: status?.morale ?? 0,
    foot,
    weakFoot: weakFootAt(attrs.technique, weak),
  };
  if (short !== undefined) def.short = short;
  if (nat !== undefined) def.nat = nat;
  if (options.fam) def.fam = options.fam(id);
  return def;
}

interface Feet {
  foot: Foot;
  weak: WeakFoot;
}

/** Drawn from each player's name: too dear to do for every match. */
const knownFeet = new WeakMap<CareerPlayer, Feet>();

/**
 * The cache is keyed by the player object, so a copy of him is worked out anew. Only the draw is
 * kept; toMatchPlayer applies the current technique to the weak foot each time.
 */
function feetOf(player: CareerPlayer): Feet {
  let feet = knownFeet.get(player);
  if (!feet) {
    feet = { foot: preferredFoot(player), weak: drawWeakFoot(player) };
    knownFeet.set(player, feet);
  }
  return feet;
}
