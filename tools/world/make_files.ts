/*
 * Draws the players, coaches and presidents of the world's clubs and packs them into country
 * files, an index, a list of coaches and a file of names. makeWorldFiles sets up one name
 * register, which all draws share, and makes the home country first and the others in the order of
 * the plans. Strengths and nationalities hang on seeds taken from the club's id, but a name also
 * hangs on which names are gone already, so the order of countries, leagues and clubs matters.
 * Goalkeepers are completed once all squads stand, and the youth shares are counted last, from the
 * finished squads.
 */
import { foldedNameHash, hashString } from "../../src/model/hashes.ts";
import { SeededRandom } from "../../src/model/random.ts";
import { guestNames } from "../../src/world_data/people/newcomers.ts";
import { reserveTeamIds } from "../../src/world_data/reserve_teams.ts";
import {
  type CoachesFile,
  type CommunityNames,
  type CountryClub,
  coachesFileFormat,
  countryFileFormat,
  type IndexClub,
  type NamesFile,
  namesFileFormat,
  type WorldCountryFile,
  type WorldIndex,
  worldIndexFormat,
} from "../../src/world_data/world_files.ts";
import type { PlannedClub } from "./clubs.ts";
import { type CountryHead, type CountryPlan, homeCountryHead } from "./countries.ts";
import { drawForeignNation, isHomePlayer, type NationPlan, type Origins } from "./foreigners.ts";
import type { Community } from "./names.ts";
import { completeKeepers, youthShares } from "./nations.ts";
import { type NameRegister, nameSomeone } from "./people.ts";
import { drawSquad } from "./squads.ts";

export interface WorldSources {
  countries: readonly CountryPlan[];
  /**
   * Keyed by the country's id in small letters, unlike nations and names, which are keyed by the
   * code in capitals. The home country needs its entry here too.
   */
  clubs: ReadonlyMap<string, readonly PlannedClub[]>;
  nations: ReadonlyMap<string, NationPlan>;
  /**
   * Keyed by a league's id or a country's; makeClub looks for the league first.
   */
  origins: ReadonlyMap<string, Origins>;
  names: NameRegister["nations"];
  /** by country and town, league or club, where it has a mixture of its own */
  peoples: ReadonlyMap<string, readonly Community[]>;
  /** folded hashes of actual people's names, which nobody in the world may bear */
  taken: ReadonlySet<number>;
}

export interface WorldFiles {
  index: WorldIndex;
  coaches: CoachesFile;
  countries: WorldCountryFile[];
  /**
   * Kept apart from countries: neither the index nor the list of coaches holds the home country's
   * clubs.
   */
  home: WorldCountryFile;
  names: NamesFile;
}

const season = "2026-27";
const version = "2026-07-01";
const notice = "Kulüpler, oyuncular, teknik direktörler, başkanlar ve statlar kurgusaldır.";

const coachesFromHome = 0.8;

export function makeWorldFiles(sources: WorldSources): WorldFiles {
  // One register for the whole run: "used" grows with each person named, which keeps full names
  // unique across countries. A register per country would let two countries give out the same
  // name.
  const register: NameRegister = {
    nations: sources.names,
    taken: sources.taken,
    used: new Set(),
  };
  const names = new Map(
    [...sources.names].map(([nation, communities]) => [nation, shippedNames(communities, sources.taken)]),
  );
  // The names come from the map made above, so a country's file and the file of all names hold the
  // same cut lists.
  const makeFile = (country: CountryHead): WorldCountryFile => ({
    ...makeCountryFile(country, sources, register),
    names: names.get(country.id.toUpperCase())!,
  });
  const home = makeFile(homeCountryHead);
  // These run after the home country, so where two clubs would draw the same full name, the home
  // club keeps it and the later one draws again.
  const countries = sources.countries.map(makeFile);
  const files = [home, ...countries];
  // This changes players in place, their nationality included, so it must come before youthShares,
  // which counts nationalities. The home country is among the files, so its goalkeepers count for
  // their nations as well.
  completeKeepers(files, sources.nations, register);
  const youth = youthShares(files, sources.nations);
  for (const file of files) file.youth = youth.get(file.id)!;
  return {
    countries,
    home,
    names: {
      format: namesFileFormat,
      nations: Object.fromEntries(names),
    },
    index: {
      format: worldIndexFormat,
      season,
      version,
      countries: countries.map(({ id, name, en, conf, leagues, clubs }) => ({
        id,
        name,
        en,
        conf,
        leagues: leagues.map((league) => ({
          ...league,
          clubs: league.clubs.map((clubId) => indexClub(clubId, clubs[clubId]!)),
        })),
      })),
    },
    coaches: {
      format: coachesFileFormat,
      season,
      notice,
      coaches: countries.flatMap((file) =>
        Object.entries(file.clubs).map(([id, { coach }]) => [id, coach!.name, coach!.nat]),
      ),
    },
  };
}

function makeCountryFile(
  country: CountryHead,
  sources: WorldSources,
  register: NameRegister,
): WorldCountryFile {
  const { id, name, en, conf, calendar } = country;
  const clubs = sources.clubs.get(id)!;
  // Found from all clubs of the country at once, before the loop below parts them by league.
  const reserves = reserveTeamIds(clubs);
  const file: WorldCountryFile = {
    format: countryFileFormat,
    id,
    name,
    en,
    conf,
    calendar,
    season,
    version,
    license: "",
    notice,
    sources: [],
    leagues: [],
    clubs: {},
  };
  for (const league of country.leagues) {
    const members = clubs.filter((club) => club.league === league.id);
    file.leagues.push({
      id: league.id,
      name: league.name,
      tier: league.tier,
      group: league.group,
      clubs: members.map((club) => club.id),
    });
    // Taken from the clubs as they are, not from the plan's mean. With 60 per cent at home in a
    // first tier, a club 2 levels above this mean comes to 60 - 2 * 7 = 46 per cent home players.
    // A league without clubs gives NaN, which nothing reads, as the loop below then has no turn.
    const meanLevel = members.reduce((sum, { level }) => sum + level, 0) / members.length;
    for (const club of members) {
      const place = {
        tier: league.tier,
        aboveRivals: club.level - meanLevel,
        isReserveSide: reserves.has(club.id),
      };
      file.clubs[club.id] = makeClub(club, place, country.id, sources, register);
    }
  }
  return file;
}

/** Careers take the front of each list, which holds the frequent names. */
const shippedNames = (communities: readonly Community[], taken: ReadonlySet<number>): CommunityNames[] =>
  communities.map((community) => {
    const { share, elders, clans } = community;
    // Cut before takenNames runs, so that the hashes cover just the pairs these shorter lists can
    // form. The cut relies on the lists being sorted by frequency.
    const [first, last] = [community.first.slice(0, 120), community.last.slice(0, 240)];
    return {
      share,
      first,
      last,
      elders,
      clans,
      taken: takenNames({ first, last, elders, clans }, taken),
    };
  });

/** Those of actual people that the lists would give, the most frequent names first. */
function takenNames(
  { first, last, elders = [], clans }: Omit<CommunityNames, "share" | "taken">,
  taken: ReadonlySet<number>,
): number[] {
  // Elders' names follow the others, and one that is in both lists keeps its earlier, more
  // frequent place.
  const given = [...new Set([...first, ...elders])];
  return last
    .flatMap((surname, i) =>
      given.flatMap((name, k) => {
        const hash = foldedNameHash(`${name} ${surname}`);
        // Where clans are set, the name also counts as taken if it is so with the surname in
        // front; the hash handed on is still that of the usual order.
        const isTaken = taken.has(hash) || (clans && taken.has(foldedNameHash(`${surname} ${name}`)));
        // A pair is as rare as its rarer half. If the two divisors were 40 and 80, given name 10
        // with surname 40 would rank max(0.25, 0.5) = 0.5.
        return isTaken ? { hash, rank: Math.max(k / guestNames.first, i / guestNames.last) } : [];
      }),
    )
    .sort((a, b) => a.rank - b.rank)
    .map(({ hash }) => hash);
}

/** Every club draws with a seed of its own: a change to one leaves the others' players as they are. */
function makeClub(
  club: PlannedClub,
  place: { tier: number; aboveRivals: number; isReserveSide: boolean },
  country: string,
  { origins: allOrigins, names, peoples }: WorldSources,
  register: NameRegister,
): CountryClub {
  // The order of draws from this generator is part of the result: first the start for homeDraw,
  // then the squad, then the coach's nation. One more draw in between shifts all that follow.
  const random = new SeededRandom(hashString(club.id));
  // apart, so that a new name leaves nationalities and strengths as they are
  const nameRandom = new SeededRandom(hashString(`${club.id} names`));
  const home = country.toUpperCase();
  const origins = allOrigins.get(club.league) ?? allOrigins.get(country)!;
  // The club's own mixture goes before its town's, and the town's before its league's. The keys
  // must be built just as readPeoples builds them.
  const ownPeople = [club.id, club.city, club.league]
    .map((where) => peoples.get(`${country} ${where}`))
    .find(Boolean);
  // The special mixture holds for home people alone; guests are named from their own nation's
  // communities.
  const peopleOf = (nation: string) => (nation === home && ownPeople) || names.get(nation)!;
  // steps of the golden section: draws that lie evenly, so that no squad has far more foreigners than its rivals
  let homeDraw = random.next();
  const players = drawSquad(
    {
      level: club.level,
      isReserveSide: place.isReserveSide,
      drawNation: (who) => {
        // From a start of 0.5 the draws run 0.118, 0.736, 0.354 and so on, staying below 1. With a
        // home share of 46 per cent these three are home, foreign, home.
        homeDraw = (homeDraw + 0.618034) % 1;
        return isHomePlayer(origins, place, who, homeDraw)
          ? home
          : drawForeignNation(origins, club.level, who, random);
      },
      aboveOthers: (nation) => (nation === home ? origins.homeLevel : 0),
    },
    (nation, squad) => nameSomeone(register, peopleOf(nation), nameRandom, { squad }),
    random,
  );
  // An empty newcomer is passed, so neither the rule for the young nor the one for goalkeepers
  // bends the shares of the nations.
  const coachNation = random.chance(coachesFromHome)
    ? home
    : drawForeignNation(origins, club.level, {}, random);
  // No squad is given, so a coach or president may share a surname with a player; the register
  // still keeps his full name unique.
  const nameElder = (nation: string) =>
    nameSomeone(register, peopleOf(nation), nameRandom, { isElder: true }).name;
  // The coach is named before the president, as fields are evaluated from top to bottom. Swapping
  // the two would change both names, since they draw from the same generator.
  return {
    name: club.name,
    short: club.short,
    colors: club.colors,
    level: club.level,
    squad: "generated",
    geo: club.geo,
    city: club.city,
    league: club.league,
    stadium: club.stadium,
    capacity: club.capacity,
    founded: club.founded,
    coach: { name: nameElder(coachNation), nat: coachNation },
    president: nameElder(home),
    players,
  };
}

function indexClub(id: string, { name, short, colors, level, squad, geo }: CountryClub): IndexClub {
  return { id, name, short, colors, level, squad, geo };
}
