import type { Career } from "../career/career.ts";
import { rememberedFrom } from "../career/session.ts";
import { freeAgentClubId, getOwnSquad } from "../career/whereabouts.ts";
import { nameKey } from "../competitions/leagues/name_order.ts";
import { preferredFoot } from "../model/feet.ts";
import type { ClubId, Money } from "../model/ids.ts";
import type { Foot } from "../model/match_team.ts";
import type { PositionGroup } from "../model/positions.ts";
import { worldMemo } from "../world_data/living_world/current.ts";
import { inSteps, runGenerator, runGeneratorSliced, type Steps } from "../world_data/living_world/slices.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { ageIn, playerMarketValue } from "../world_data/people/values.ts";
import type { LivingClub, SimPlayer, SimWorld } from "../world_data/records.ts";
import { foldSearchText } from "./search_text.ts";

export type AnyPlayer = CareerPlayer | SimPlayer;

/**
 * Players by columns, each a list with a place for everybody: to look through fifty thousand records at every letter
 * takes a phone too long.
 */
export interface PlayerIndex {
  players: AnyPlayer[];
  /** the squad of each, which stands together */
  squads: IndexedSquad[];
  /** as the search compares them, each after a line break */
  names: string;
  /** where in `names` each one begins */
  starts: number[];
  /** sort as the names do */
  nameKeys: number[];
  lines: PositionGroup[];
  ages: number[];
  nations: (string | undefined)[];
  feet: Foot[];
  values: Money[];
}

interface IndexedSquad {
  club: ClubId;
  /** of a club abroad */
  living?: LivingClub;
  from: number;
  to: number;
}

interface Squad {
  id: ClubId;
  players: readonly AnyPlayer[];
  country?: LivingClub["country"];
}

function* indexSquads(squads: Iterable<Squad>, season: number): Steps<PlayerIndex> {
  const index: PlayerIndex = {
    players: [],
    squads: [],
    names: "",
    starts: [],
    nameKeys: [],
    lines: [],
    ages: [],
    nations: [],
    feet: [],
    values: [],
  };
  const names: string[] = [];
  let end = 0;
  yield* inSteps(squads, (squad) => {
    const from = index.players.length;
    const indexed: IndexedSquad = { club: squad.id, from, to: from + squad.players.length };
    if ("country" in squad) indexed.living = squad as LivingClub;
    for (const player of squad.players) {
      const { name, pos, nat } = player;
      const folded = foldSearchText(name);
      names.push(folded);
      index.starts.push(end + 1);
      end += folded.length + 1;
      index.players.push(player);
      index.squads.push(indexed);
      index.nameKeys.push(nameKey(name));
      index.lines.push(pos);
      index.ages.push(ageIn(season, player));
      index.nations.push(nat);
      index.feet.push(preferredFoot(player));
      index.values.push(playerMarketValue(player, season));
    }
  });
  index.names = `\n${names.join("\n")}`;
  return index;
}

/** Everybody of the career's own country: its clubs, then those without one. */
export function playersAtHome(career: Career): PlayerIndex {
  const { world, season, round, transfers } = career;
  const sources = [season, round, transfers.moves.length, world.free.length, getOwnSquad(career).length];
  return rememberedFrom(career, "players of the search", sources, () => {
    const squads = [...Object.values(world.clubs), { id: freeAgentClubId, players: world.free }];
    return runGenerator(indexSquads(squads, season));
  });
}

interface Abroad {
  world: SimWorld | undefined;
  making?: Promise<boolean>;
  index?: PlayerIndex;
}

/** Of the living world as it is now. */
const abroad = worldMemo((world): Abroad => ({ world }));

/** Nothing until they have been filed. */
export const playersAbroad = (): PlayerIndex | undefined => abroad().index;

/** Files everybody abroad, a few clubs at a time. True when that was still to be done. */
export async function filePlayersAbroad(): Promise<boolean> {
  const own = abroad();
  if (!own.world || own.index) return false;
  own.making ??= file(own, own.world);
  return own.making;
}

async function file(own: Abroad, { clubs, season }: SimWorld): Promise<boolean> {
  own.index = await runGeneratorSliced(indexSquads(clubs.values(), season));
  return own === abroad();
}

/** Marks with 1 whoever has the text in his name, or plays for a club that is meant. */
export function markNamed(
  { squads, names, starts }: PlayerIndex,
  text: string,
  isMeant?: (club: ClubId) => boolean,
): Uint8Array {
  const marks = new Uint8Array(squads.length);
  if (!text) return marks.fill(1);
  let at = names.indexOf(text);
  for (let i = 0; at >= 0; i++) {
    const next = starts[i + 1] ?? names.length;
    if (at >= next) continue;
    marks[i] = 1;
    at = names.indexOf(text, next);
  }
  if (isMeant) {
    for (const { club, from, to } of eachSquad(squads)) if (isMeant(club)) marks.fill(1, from, to);
  }
  return marks;
}

export function* eachSquad(squads: readonly IndexedSquad[]): Iterable<IndexedSquad> {
  for (let squad = squads[0]; squad; squad = squads[squad.to]) yield squad;
}
