import type { Career } from "../career/career.ts";
import { rememberedFrom } from "../career/session.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { builtInClubs, findClub } from "../model/club_registry.ts";
import type { ClubId, PlayerId } from "../model/ids.ts";
import { worldMemo } from "../world_data/living_world/current.ts";
import type { SimPlayer } from "../world_data/records.ts";
import { getWorldIndex } from "../world_data/world_store.ts";

/** Whom or what a name in a text means: a player, a club, or a coach by his club ("!3": the fourth free one). */
export interface NameRef {
  k: "p" | "c" | "t";
  id: PlayerId | ClubId;
  /** a person's nationality, in three capitals */
  nat?: string | undefined;
  /** where he is */
  club?: ClubId;
}

export interface NameMatch {
  at: number;
  len: number;
  ref: NameRef;
}

/** Everyone of a name, the likeliest first. */
type NameIndex = ReadonlyMap<string, readonly NameRef[]>;

const shortestName = 3;
const mostWords = 8;

const eastern = "\\p{Script=Han}\\p{Script=Hiragana}\\p{Script=Katakana}\\p{Script=Hangul}ー";
/** Where endings follow without a space, a name in Latin letters ends at the first other one. */
const word = new RegExp(`[${eastern}]+|(?:(?![${eastern}])[\\p{L}\\p{N}])+`, "gu");

/**
 * The names in a text that the career knows, from left to right, the longest where several begin. Of people who share
 * one, the man of a club that the text is about is meant.
 */
export function findNameRefs(career: Career, text: string, about: readonly ClubId[] = []): NameMatch[] {
  const words = [...text.matchAll(word)].map(({ 0: found, index }) => ({
    at: index,
    end: index + found.length,
  }));
  /** For each word, what a name that begins with it could be, the longest first. */
  const names = words.map(({ at }, i) =>
    words
      .slice(i, i + mostWords)
      .map(({ end }) => text.slice(at, end))
      .filter((name) => name.length >= shortestName)
      .reverse(),
  );
  const indexes = [clubNames(career), peopleOfCareer(career), playersAbroad(new Set(names.flat()))];
  const matches: NameMatch[] = [];
  let end = 0;
  words.forEach(({ at }, i) => {
    if (at < end) return;
    for (const name of names[i]!) {
      const meant = indexes.flatMap((index) => index.get(name) ?? []);
      const [likeliest] = meant;
      if (!likeliest) continue;
      const isAsked = ({ club }: NameRef): boolean => club !== undefined && about.includes(club);
      const ref = likeliest.k === "c" ? likeliest : (meant.find(isAsked) ?? likeliest);
      matches.push({ at, len: name.length, ref });
      end = at + name.length;
      return;
    }
  });
  return matches;
}

/** The club that bears exactly this name. */
export function findClubByName(career: Career, name: string): ClubId | undefined {
  const [club] = clubNames(career).get(name) ?? [];
  return club && String(club.id);
}

function clubNames(career: Career): NameIndex {
  const index = getWorldIndex();
  // packs rename them
  const own = builtInClubs.map(({ name }) => name).join();
  return rememberedFrom(career, "names of clubs", [index, own], () => {
    const abroad = (index?.countries ?? []).flatMap(({ leagues }) => leagues.flatMap(({ clubs }) => clubs));
    return indexNames(
      [...builtInClubs, ...abroad].flatMap(({ id }): [string, NameRef][] => {
        const name = findClub(id)?.name;
        return name ? [[name, { k: "c", id }]] : [];
      }),
    );
  });
}

function peopleOfCareer(career: Career): NameIndex {
  const { world, season, round, manager, club, nat, coachNews } = career;
  const sources = [world, season, round, manager, club, coachNews?.at(-1)];
  return rememberedFrom(career, "names of people", sources, () => {
    const coaches = Object.entries(world.coaches).filter(([, { interim }]) => !interim);
    const squads = Object.values(world.clubs);
    return indexNames([
      [manager, { k: "t", id: club, nat, club }],
      ...coaches.map(([id, coach]): [string, NameRef] => [
        coach.name,
        { k: "t", id, nat: coach.nat, club: id },
      ]),
      ...world.freeCoaches.map((coach, i): [string, NameRef] => [
        coach.name,
        { k: "t", id: `!${i}`, nat: coach.nat },
      ]),
      ...getOwnSquad(career).map((player) => playerRef(player, club)),
      ...squads.flatMap(({ id, players }) =>
        id === club ? [] : players.map((player) => playerRef(player, id)),
      ),
      ...world.free.map((player) => playerRef(player)),
    ]);
  });
}

const playerRef = (
  { id, name, nat }: { id: PlayerId; name: string; nat?: string | undefined },
  club?: ClubId,
): [string, NameRef] => [name, { k: "p", id, nat, ...(club && { club }) }];

/** An index of all fifty thousand would take a phone too long; by two letters they are sorted quickly. */
const byFirstLetters = worldMemo((world) => {
  const drawers = new Map<number, { player: SimPlayer; club?: ClubId }[]>();
  const file = (player: SimPlayer, club?: ClubId): void => {
    const letters = firstLetters(player.name);
    const entry = club === undefined ? { player } : { player, club };
    const drawer = drawers.get(letters);
    if (drawer) drawer.push(entry);
    else drawers.set(letters, [entry]);
  };
  for (const { id, players } of world?.clubs.values() ?? []) for (const player of players) file(player, id);
  for (const player of world?.free ?? []) file(player);
  return drawers;
});

const firstLetters = (name: string): number => (name.charCodeAt(0) << 16) | name.charCodeAt(1);

/** Those who bear one of the names. */
function playersAbroad(names: ReadonlySet<string>): NameIndex {
  const drawers = byFirstLetters();
  const letters = new Set([...names].map(firstLetters));
  return indexNames(
    [...letters].flatMap((key) =>
      (drawers.get(key) ?? []).flatMap(({ player: { lid: id, name, nat }, club }) =>
        names.has(name) ? [playerRef({ id, name, nat }, club)] : [],
      ),
    ),
  );
}

function indexNames(names: readonly (readonly [string, NameRef])[]): NameIndex {
  const index = new Map<string, NameRef[]>();
  for (const [name, ref] of names) {
    const key = nameKey(name);
    const known = index.get(key);
    if (known) known.push(ref);
    else index.set(key, [ref]);
  }
  return index;
}

/** A text is cut into words, so the full stop of "Jr." belongs to none. */
const nameKey = (name: string): string => (name.endsWith(".") ? name.slice(0, -1) : name).trim();
