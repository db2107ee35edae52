/*
 * Turns the database in a pack into world files that agree with each other, or refuses the pack at
 * the first fault it meets. The index says which countries to read, a country's leagues say which
 * clubs, and clubs without a playable squad get generated players once their country is complete.
 * Index and coaches come last: the index is built anew from the countries just read, and coaches
 * are kept for clubs found there. Defaults are laid down first and what was read is spread over
 * them.
 */
import { translate } from "../../i18n/translate.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import { hashString } from "../../model/hashes.ts";
import { shortName } from "../../model/match_team.ts";
import { playerRoles, positionCodes, positionGroups } from "../../model/positions.ts";
import { SeededRandom } from "../../model/random.ts";
import { worldPeople } from "../people/newcomers.ts";
import { generateSquad } from "../people/squads.ts";
import {
  type CoachesFile,
  type CoachRow,
  type CommunityNames,
  type CountryClub,
  type CountryLeague,
  type CountryPlayer,
  coachesFileFormat,
  countryFileFormat,
  type WorldCountry,
  type WorldCountryFile,
  type WorldIndex,
  worldIndexFormat,
  type YouthOrigin,
} from "../world_files.ts";
import { homeCountry } from "../world_store.ts";
import {
  type Fields,
  isRecord,
  listOf,
  matching,
  name,
  number,
  oneOf,
  ownValue,
  type Part,
  readFields,
  record,
  text,
  whole,
} from "./parts.ts";
import { refusePack, shownKey } from "./refusal.ts";

/** The files of a world that a pack brings, by name; they agree with each other. */
export type PackWorldFiles = Record<string, WorldIndex | CoachesFile | WorldCountryFile>;

const mostCountries = 250;
/** Twice as many as the game's own world has: they all live on beside a career. */
const mostClubs = 4000;
const mostInLeague = 30;
/**
 * A smaller league of tier 1 may exist, but at least one in the country has to reach this size.
 */
const fewestInTopLeague = 6;
const mostPlayers = 99;
const fewestPlayers = 14;
const longestName = 40;
const usualLevel = 9;

/**
 * Puts the word for the database in front, as in "Geçersiz paket: veritabanı: nor.c: güç". The
 * written return type never lets the compiler treat a value as checked after the call.
 */
function refuse(...reason: readonly string[]): never {
  refusePack(translate("veritabanı", "database"), ...reason);
}

/** Refuses what is wrong; what is missing gets what is usual. Turkey's clubs are the game's own: a pack names them. */
export function readWorldFiles(value: unknown): PackWorldFiles {
  if (!isRecord(value)) refusePack(translate("veritabanı dosyaları", "database files"));
  const index = ownValue(value, "index");
  // With a wrong format the countries stay undefined, and the check for a list below refuses them
  // together with a missing index.
  const heads = isRecord(index) && index["format"] === worldIndexFormat ? index["countries"] : undefined;
  if (!isRecord(index) || !Array.isArray(heads) || heads.length > mostCountries) {
    refusePack(translate("veritabanının özeti", "database's index"));
  }
  // Allowed are index, coaches and three small letters. A key such as "en" refuses the pack, while
  // a country's file that the index does not name is simply not read.
  const strange = Object.keys(value).find((key) => !/^(index|coaches|[a-z]{3})$/.test(key));
  if (strange !== undefined) refuse(shownKey(strange));

  const files: PackWorldFiles = {};
  const countries: WorldCountry[] = [];
  for (const head of heads) {
    const id = matching(/^[a-z]{3}$/)(Object(head).id);
    if (!id) refuse(shownKey(Object(head).id));
    // Skipped and not refused, so a full export that includes the home country still goes in
    // without it.
    if (id === homeCountry) continue;
    if (Object.hasOwn(files, id)) refuse(id, twice());
    const file = ownValue(value, id);
    if (file === undefined) refuse(`${id} ${translate("eksik", "is missing")}`);
    const country = readCountryFile(file, id);
    files[id] = country;
    countries.push(indexOfCountry(country));
  }
  // Counts the clubs that leagues list: six and two make 8 in a small country. A pack with the
  // home country alone comes to 0 and is refused.
  const { length } = countries.flatMap(({ leagues }) => leagues.flatMap(({ clubs }) => clubs));
  if (length === 0) refusePack(translate("veritabanının özeti", "database's index"));
  if (length > mostClubs) refuse(translate("çok kulüp", "too many clubs"));
  // files holds countries and nothing else at this point, which the cast for the coaches relies
  // on.
  return {
    ...files,
    index: { format: worldIndexFormat, ...edition(index), countries },
    coaches: readCoaches(ownValue(value, "coaches"), Object.values(files) as WorldCountryFile[]),
  };
}

const twice = () => translate("iki kez var", "is there twice");

/**
 * "2026", "2026-27" and "2026-2027" pass as seasons; anything else gets the default instead of a
 * refusal.
 */
const edition = (file: object): { season: string; version: string } => ({
  season: matching(/^\d{4}(-\d{2,4})?$/)(ownValue(file, "season")) ?? "2026-27",
  version: name(longestName)(ownValue(file, "version")) ?? "",
});

/** The countries' files hold all that the index tells. */
const indexOfCountry = ({ id, name, en, conf, leagues, clubs }: WorldCountryFile): WorldCountry => ({
  id,
  name,
  ...(en && { en }),
  ...(conf && { conf }),
  leagues: leagues.map((league) => ({
    ...league,
    clubs: league.clubs.map((club) => {
      // The club is sure to be there, since readCountryFile refuses a league that lists a missing
      // one. geo is compared with undefined because 0 is a valid value that a plain truth test
      // would drop.
      const { name, short, colors, level, squad, geo } = clubs[club]!;
      return { id: club, name, short, colors, level, squad, ...(geo !== undefined && { geo }) };
    }),
  })),
});

// ---- A country ----

function readCountryFile(file: unknown, id: string): WorldCountryFile {
  // The id inside the file has to be the one it is stored under, or the index would point to
  // another country.
  if (!isRecord(file) || file["format"] !== countryFileFormat || file["id"] !== id) refuse(id);
  const { leagues, clubs } = file;
  if (!Array.isArray(leagues) || !isRecord(clubs)) refuse(id);
  // No field is needed here: a missing name becomes the id in capitals, "NOR", but a wrong one
  // refuses the pack.
  const head = readFields(file, headFields, (fault) => refuse(id, fault));
  // License, notice and sources are set empty and not taken over. head can't overwrite the id or
  // the format, as its table has neither.
  const country: WorldCountryFile = {
    format: countryFileFormat,
    id,
    name: head.name ?? id.toUpperCase(),
    ...edition(file),
    license: "",
    notice: "",
    sources: [],
    ...head,
    leagues: readLeagues(leagues, id),
    clubs: {},
  };
  const isTop = ({ tier, clubs }: CountryLeague) => tier === 1 && clubs.length >= fewestInTopLeague;
  if (!country.leagues.some(isTop)) refuse(id, translate("birinci lig yok", "no first league"));
  // Clubs come in through the leagues, so one that no league lists is left out unread. One that is
  // listed twice is refused, because a club keeps a single league id.
  for (const league of country.leagues) {
    for (const club of league.clubs) {
      if (Object.hasOwn(country.clubs, club)) refuse(club, twice());
      if (!Object.hasOwn(clubs, club)) refuse(`${club} ${translate("eksik", "is missing")}`);
      country.clubs[club] = readClub(clubs[club], club, league.id);
    }
  }
  // Has to wait until the clubs are complete, as the invented people are drawn from the country's
  // whole file.
  fillSquads(country);
  return country;
}

const share = number(0, 1);
const names = listOf(name(longestName), 1000, 1);
const nameHashes = listOf(whole(0, 2 ** 24), 100_000);
/**
 * Takes true and nothing else. With false the record is unsound, so the whole list of names is
 * left out, without a refusal.
 */
const yes: Part<true> = (value) => (value === true ? true : undefined);

const headFields: Fields<
  Pick<WorldCountryFile, "en" | "conf" | "taken" | "names" | "youth"> & { name?: string }
> = {
  name: [name(longestName), () => translate("ülke adı", "country's name")],
  en: [name(longestName), () => translate("ülke adı", "country's name")],
  conf: [oneOf(["UEFA", "CONMEBOL", "CONCACAF", "CAF", "AFC", "OFC"])],
  taken: [nameHashes],
  names: [
    listOf<CommunityNames>(
      record(
        { share, first: names, last: names, elders: names, clans: yes, taken: nameHashes },
        "share",
        "first",
        "last",
      ),
      20,
      1,
    ),
  ],
  youth: [listOf<YouthOrigin>(record({ nat: matching(/^[A-Z]{3}$/), share }, "nat", "share"), 250, 1)],
};

function readLeagues(leagues: readonly unknown[], country: string): CountryLeague[] {
  const known = new Set<string>();
  // The country's id is three small letters by now, so it can go into a pattern unescaped. For nor
  // this takes "nor.a" but not a club of another country.
  const clubId = matching(new RegExp(`^${country}\\.[a-z0-9-]{1,60}$`));
  const league = record<CountryLeague>(
    {
      id: matching(new RegExp(`^${country}\\d[a-z0-9]{0,3}$`)),
      name: name(60),
      tier: whole(1, 9),
      group: name(longestName),
      clubs: listOf(clubId, mostInLeague, 2),
    },
    "id",
    "name",
    "tier",
    "clubs",
  );
  return leagues.map((given) => {
    // The id is made fit to show before the league is checked, because a refusal has to name a
    // league that could not be read.
    const id = shownKey(Object(given).id);
    const read = league(given) ?? refuse(country, `${translate("lig", "league")} ${id}`);
    // The left size is taken before the add. An id that is already in the set leaves the size as
    // it was, so equal sizes mean a repeat.
    if (known.size === known.add(read.id).size) refuse(id, twice());
    return read;
  });
}

// ---- A club ----

const level = number(1, 20);
const year = whole(1800, worldDataYear);

function readClub(value: unknown, id: string, league: string): CountryClub {
  const read = readFields(value, clubFields, (fault) => refuse(id, fault), "name");
  const given = isRecord(value) ? ownValue(value, "players") : undefined;
  // A club without a list of players is not refused: it starts empty and is filled later.
  const players = Array.isArray(given) ? given : [];
  if (players.length > mostPlayers) refuse(id, translate("kadro çok kalabalık", "too many players"));
  // "Old a" loses its blank, is cut to three and becomes "OLD". Spreading the text splits it by
  // whole characters, so none is cut in half. League and players stand after the read fields, as
  // they are set here.
  return {
    short: [...read.name.replace(/[^\p{L}\d]/gu, "")].slice(0, 3).join("").toUpperCase(),
    colors: ["#808080", "#ffffff"],
    level: usualLevel,
    squad: "real",
    ...read,
    league,
    players: players.map((player) => readPlayer(player, id)),
  };
}

/**
 * The list has exactly two items when it passes, which is what the cast to a pair rests on.
 */
const colors: Part<[string, string]> = (value) =>
  listOf(matching(/^#[0-9a-f]{6}$/i), 2, 2)(value) as [string, string] | undefined;

/**
 * The name is certain because readClub asks for it; the others may be missing, and readClub has
 * defaults for some.
 */
type ReadClub = Pick<CountryClub, "name"> & Partial<Omit<CountryClub, "name" | "league" | "players">>;

const clubFields: Fields<ReadClub> = {
  name: [name(longestName), () => translate("kulüp adı", "club's name")],
  short: [name(5), () => translate("kulüp adı", "club's name")],
  colors: [colors, () => translate("renkler", "colours")],
  level: [level, () => translate("güç", "strength")],
  squad: [oneOf(["real", "generated", "mixed"] as const)],
  geo: [number(-1000, 1000)],
  city: [name(60), () => translate("şehir", "city")],
  stadium: [name(60), () => translate("stat", "stadium")],
  capacity: [whole(100, 250_000), () => translate("stat", "stadium")],
  founded: [year],
  coach: [
    record<{ name: string; nat: string }>({ name: name(longestName), nat: text(3) }, "name", "nat"),
    () => translate("teknik direktör adı", "coach's name"),
  ],
  president: [name(60), () => translate("başkan", "chairman")],
};

type ReadPlayer = Pick<CountryPlayer, "name" | "pos" | "ovr"> & Partial<CountryPlayer>;

const playerFields: Fields<ReadPlayer> = {
  name: [name(longestName), () => translate("oyuncu adı", "player's name")],
  pos: [oneOf(positionGroups), () => translate("mevki", "position")],
  ovr: [level, () => translate("güç", "strength")],
  short: [name(longestName), () => translate("oyuncu adı", "player's name")],
  no: [whole(1, 99), () => translate("numara", "shirt number")],
  roles: [listOf(oneOf(positionCodes), positionCodes.length), () => translate("görev", "roles")],
  nat: [matching(/^[A-Z]{3}$/)],
  born: [whole(1950, 2020)],
  height: [number(140, 230)],
};

function readPlayer(value: unknown, club: string): CountryPlayer {
  // As the name is read first, later faults can say whose they are.
  const fail = (fault: string, player: Partial<ReadPlayer>) =>
    refuse(club, player.name ? `${player.name} ${fault}` : fault);
  const player = readFields(value, playerFields, fail, "name", "pos", "ovr");
  // The nation defaults to the club's country: "nor.a" gives "NOR". The roles stand last, so what
  // playerRoles makes of the player replaces the list as it was read.
  return {
    short: shortName(player),
    nat: club.slice(0, 3).toUpperCase(),
    ...player,
    roles: [...playerRoles(player)],
  };
}

/** A club that cannot field a side gets invented players. */
function fillSquads(file: WorldCountryFile): void {
  // Thirteen players are too few, and so are thirty without a goalkeeper.
  const isShort = ({ players }: CountryClub) =>
    players.length < fewestPlayers || !players.some(({ pos }) => pos === "GK");
  const short = Object.entries(file.clubs).filter(([, club]) => isShort(club));
  if (short.length === 0) return;
  // Made once for the country, and not at all when no club is short.
  const people = worldPeople(file);
  for (const [id, club] of short) {
    // The club's id is the seed, so reading the same pack again starts from the same random
    // numbers.
    const random = new SeededRandom(hashString(id));
    // The few players the pack did bring are replaced as well, so the squad is marked as generated
    // throughout.
    club.squad = "generated";
    // Copies field by field, so nothing else of a generated player gets into the file. A missing
    // short name is derived from the name.
    club.players = generateSquad(club, 1, worldDataYear, random, people).map(
      ({ name, short = shortName({ name }), no, pos, roles, nat = "", born, height, ovr }) => ({
        name,
        short,
        no,
        pos,
        roles,
        nat,
        ...(born && { born }),
        ...(height && { height }),
        ovr,
      }),
    );
  }
}

// ---- Coaches ----

function readCoaches(file: unknown, countries: readonly WorldCountryFile[]): CoachesFile {
  const clubs = countries.flatMap((country) => Object.entries(country.clubs));
  const known = new Set(clubs.map(([id]) => id));
  // Without a file of coaches, those named by the clubs are used. With one, rows for clubs outside
  // this world are dropped before the search for repeats, so a repeated unknown club does no harm.
  const rows =
    file === undefined ? coachesOfClubs(clubs) : readCoachRows(file).filter(([id]) => known.has(id));
  const seen = new Set<string>();
  for (const [id] of rows) if (seen.size === seen.add(id).size) refuse(id, twice());
  return { format: coachesFileFormat, season: "", notice: "", coaches: rows };
}

/**
 * A club that names no coach simply gets no row.
 */
const coachesOfClubs = (clubs: readonly [string, CountryClub][]): CoachRow[] =>
  clubs.flatMap(([id, { coach }]): CoachRow[] => (coach ? [[id, coach.name, coach.nat]] : []));

function readCoachRows(file: unknown): CoachRow[] {
  const rows = isRecord(file) && file["format"] === coachesFileFormat ? file["coaches"] : undefined;
  const row: Part<CoachRow> = (value) => {
    if (!Array.isArray(value)) return undefined;
    // A missing nation becomes "" and passes, while a coach without a name spoils the row.
    const [club, coach, nat] = [text(64)(value[0]), name(longestName)(value[1]), text(3)(value[2] ?? "")];
    return club !== undefined && coach && nat !== undefined ? [club, coach, nat] : undefined;
  };
  // One wrong row refuses the whole pack; so does a file with another format, whose rows are
  // undefined here.
  return listOf(row, 20_000)(rows) ?? refusePack(translate("teknik direktörler", "coaches"));
}
