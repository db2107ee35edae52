/*
 * Supplies clubs with coaches, either from their data or invented from a seed, and moves them
 * between clubs and the free list. An invented coach gets a working past, often a playing past
 * too, at clubs of similar strength. Since each is drawn without knowledge of the others, a later
 * pass over the whole world lengthens some present stints and shifts earlier ones that clash. That
 * pass edits the career rows in place and reads years back out of their text.
 */
import { type BuiltInClub, builtInClubs, findClub, topTierClubs } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import type { CountryClub } from "../world_files.ts";
import { drawLocalName } from "./newcomers.ts";
import { yearSpan } from "./past_careers.ts";
import type { CoachRecord, PastStint, World } from "./records.ts";

/** An invented coach; each variant is another person. */
export function generateCoach(
  club: Pick<BuiltInClub, "id" | "name" | "level">,
  season: number,
  variant: number,
  world: Pick<World, "people" | "nation">,
): CoachRecord {
  // The same club, variant and season give the same person. All draws below share this one stream,
  // so adding or reordering one changes everything drawn after it, the name included.
  const random = new SeededRandom(hashString(`hoca:${club.id}:${variant}`) ^ Math.imul(season, 0x9e3779b1));
  // He is 40 to 62 years old in this season.
  const born = season - 40 - Math.floor(random.next() * 23);
  const places = placesOfWork(club, world);

  const career: PastStint[] = [];
  // Coaching starts at 34 to 39. A man of 40 who starts at 39 skips the loop and has only his
  // present club as career.
  let year = born + 34 + Math.floor(random.next() * 6);
  while (year < season - 1) {
    // A stint lasts one to three years and ends at the latest in the year before this season. The
    // loop condition keeps the end after the start, so a past row spans two different years.
    const end = Math.min(season - 1, year + 1 + Math.floor(random.next() * 3));
    // Neither the club he has just left nor his present one, as long as there is another to
    // choose.
    career.push({ y: yearSpan(year, end), c: anotherPlace(places, random, career.at(-1)?.c, club.name) });
    year = end + Math.floor(random.next() * 2);
  }
  career.push({ y: yearSpan(season), c: club.name });

  const playing = random.chance(0.7) ? playingCareer(born, places, random) : [];
  return {
    name: drawLocalName(world.people, random),
    nat: world.people.origins[0]!.nat,
    born,
    career,
    ...(playing.length && { playing }),
    fictional: true,
  };
}

/**
 * Two to four rows from the age of 18. The limit is drawn anew at each check: after two rows a
 * third follows two times in three, after three a fourth one time in three.
 */
function playingCareer(born: number, places: readonly Place[], random: SeededRandom): PastStint[] {
  const rows: PastStint[] = [];
  for (let year = born + 18; rows.length < 2 + Math.floor(random.next() * 3) && year < born + 34; ) {
    const years = 2 + Math.floor(random.next() * 4);
    const a = Math.round(years * (14 + random.next() * 16));
    const c = anotherPlace(places, random, rows.at(-1)?.c);
    const end = Math.min(born + 35, year + years);
    rows.push({ y: yearSpan(year, end), c, a, g: Math.round(a * random.next() * 0.15) });
    year = end;
  }
  return rows;
}

type Place = Pick<BuiltInClub, "name">;

/** Nobody leaves a club for the same one, if there is another. */
function anotherPlace(
  places: readonly Place[],
  random: SeededRandom,
  ...taken: readonly (string | undefined)[]
): string {
  const others = places.filter(({ name }) => !taken.includes(name));
  // The list of places must not be empty; placesOfWork sees to that.
  return random.pick(others.length > 0 ? others : places)!.name;
}

/** Clubs of about the same strength, if there are any. */
function placesOfWork(
  club: Pick<BuiltInClub, "id" | "name" | "level">,
  { nation }: Pick<World, "nation">,
): Pick<BuiltInClub, "name">[] {
  const others = (nation?.clubs ?? builtInClubs).filter(({ id }) => id !== club.id);
  // Abroad, similar means less than 2.5 levels apart. At home the top tier draws on levels from
  // 10.4 and the others on levels up to 11.6, so clubs in between serve both.
  const similar = nation
    ? others.filter(({ level }) => Math.abs(level - club.level) < 2.5)
    : others.filter(
        topTierClubs.some(({ id }) => id === club.id)
          ? ({ level }) => level >= 10.4
          : ({ level }) => level <= 11.6,
      );
  // With nobody similar, the club itself joins the list, so that even a lone club leaves something
  // to pick.
  return similar.length ? similar : [...others, club];
}

/** The coach that a club's data name. Only of an invented one do we know more than they say. */
export function coachFromData(
  club: Pick<BuiltInClub, "id" | "name" | "level">,
  data: CountryClub | undefined,
  season: number,
  world: Pick<World, "people" | "nation">,
): CoachRecord {
  // A copy, so that later changes to the coach's own fields do not reach the loaded data.
  if (data?.coach && data.squad !== "generated") return { ...data.coach };
  // What the data say overrides the invented fields, and the rest is filled in. Variant 0 is kept
  // for this; replacements count from 1.
  return { ...generateCoach(club, season, 0, world), ...data?.coach };
}

/** The coach of one club goes; the other club, if any, appoints a free one. */
export function replaceClubCoach(
  world: World,
  hiring: ClubId | undefined,
  leaving: ClubId,
): CoachRecord | undefined {
  const left = world.coaches[leaving];
  delete world.coaches[leaving];
  // An interim coach is dropped here and does not join the free list.
  if (left && !left.interim) world.freeCoaches.push(left);
  if (!hiring || hiring === leaving) return undefined;
  // The man who has just left is already on the free list, so he must be skipped or he could be
  // hired straight away.
  const coach =
    world.freeCoaches.find((free) => free !== left) ??
    generateCoach(findClub(hiring)!, world.season, world.freeCoaches.length + 1, world);
  world.freeCoaches = world.freeCoaches.filter((free) => free !== coach);
  world.coaches[hiring] = coach;
  return coach;
}

/**
 * Each invented past is drawn alone. Here every second coach has been at his club for some years, and no club had two of
 * them in one year.
 */
export function settleCoachPasts(world: World): void {
  // The career arrays are those of the world's coaches, not copies, so the edits below change the
  // world. Coaches taken whole from data are left alone unless marked fictional.
  const invented = Object.entries(world.coaches).flatMap(([id, { fictional, career = [], born = 0 }]) =>
    fictional && career.length > 0 ? [{ club: findClub(id)!, career, born }] : [],
  );
  const taken = new Map<string, [from: number, to: number][]>();
  const take = (name: string, from: number, to: number): void => {
    taken.set(name, [...(taken.get(name) ?? []), [from, to]]);
  };
  // The present stints of all coaches are entered first, with no end, so that the second loop can
  // keep every past stint clear of them.
  for (const { career, born } of invented) {
    const [before, now] = career.slice(-2);
    // An odd birth year merges the last two stints: one elsewhere from 2021 and the present one
    // from 2024 become the present club since 2021. A career of one row has no second element and
    // stays.
    if (now && born % 2) {
      now.y = yearSpan(firstYearOf(before!));
      career.splice(-2, 1);
    }
    take(career.at(-1)!.c, firstYearOf(career.at(-1)!), Infinity);
  }
  for (const { club, career, born } of invented) {
    const places = placesOfWork(club, world).map(({ name }) => name);
    career.slice(0, -1).forEach((stint, i) => {
      const from = firstYearOf(stint);
      const to = Number(stint.y.slice(5));
      // The stint before has already been settled, the one after not yet. The last row is left out
      // of this loop, so there is always one after.
      const neighbours = [career[i - 1]?.c, career[i + 1]!.c];
      // Sharing only the boundary year is no clash: 2018 to 2020 and 2020 to 2022 can stand at one
      // club.
      const isFree = (name: string): boolean =>
        !neighbours.includes(name) && !taken.get(name)?.some(([start, end]) => from < end && start < to);
      const shift = (born + i) % places.length;
      // His drawn club is tried first, then the similar ones in a circle from a start that differs
      // by birth year and row. If none is free he keeps the drawn club, overlap and all.
      stint.c = [stint.c, ...places.slice(shift), ...places.slice(0, shift)].find(isFree) ?? stint.c;
      take(stint.c, from, to);
    });
  }
}

/**
 * The text of a stint opens with a four-digit year; an end year follows from the sixth character
 * on.
 */
const firstYearOf = ({ y }: PastStint): number => Number(y.slice(0, 4));
