/*
 * Turns the unknown content of a data pack's file into a checked DataPack, built field by field so
 * that unlisted fields do not get in. Head, squads and names are strict, and a fault there refuses
 * the whole pack. Texts that are only shown are lenient: they are cut, cleaned or left out. The
 * files of a world are not read here; importPack reads them separately once this check has passed.
 */
import { translate } from "../../i18n/translate.ts";
import type { PackClubInfo } from "../../model/club_profile.ts";
import type { ClubRename } from "../../model/club_registry.ts";
import {
  clubIdPattern,
  type Fields,
  isRecord,
  matching,
  name,
  ownValue,
  type Part,
  readFields,
  story,
  text,
} from "./parts.ts";
import { refusePack, shownKey } from "./refusal.ts";
import { type PackSquad, readSquad } from "./squad_format.ts";

/**
 * Also compared when a stored pack is loaded, so a changed value makes packs already installed
 * count as not installed.
 */
export const packFormat = "marvane-pack/1";

/** Names, squads and a world of their own, as players make them for each other. */
export interface DataPack extends PackDisplay {
  format: typeof packFormat;
  id: string;
  title: string;
  author: string;
  /** often the day on which it came out */
  version: string;
  /**
   * Keyed by club id, which readEach checks.
   */
  clubs: Record<string, PackSquad>;
  names?: PackNames;
}

/** What is only shown. */
export interface PackDisplay {
  description?: string;
  notice?: string;
  license?: string;
  sources?: PackSource[];
}

export interface PackSource {
  name: string;
  license?: string;
}

export interface PackNames {
  clubs?: Record<string, ClubRename>;
  /** by the keys of competition names */
  comps?: Record<string, string>;
  info?: Record<string, PackClubInfo>;
}

const longestName = 40;
const longestTitle = 80;
const longestStory = 600;

/** A sound copy of a pack's file, but for the world that it may bring. Refuses it at the first fault. */
export function readDataPack(value: unknown): DataPack {
  // refusePack has to end the call here, since the lines below read from value as a record.
  if (!isRecord(value)) refusePack(translate("dosya boş", "the file is empty"));
  if (value["format"] !== packFormat) refusePack(translate("biçim tanınmadı", "unknown format"));
  // Parts give undefined for what they do not accept, so a malformed field is reported as missing
  // too.
  const head = (field: string, part: Part<string>): string =>
    part(ownValue(value, field)) ?? refusePack(`${field} ${translate("eksik", "is missing")}`);
  const pack: DataPack = {
    format: packFormat,
    id: head("id", packId),
    title: head("title", name(longestTitle)),
    author: head("author", name(longestTitle)),
    version: head("version", name(longestName)),
    ...readDisplayFields(value),
    clubs: readSquads(value["clubs"]),
  };
  // An absent field is fine, but null is not: it goes on to readNames and is refused there.
  const names = ownValue(value, "names");
  if (names !== undefined) pack.names = readNames(names);
  const set = ownValue(value, "world");
  // Only checked, not copied into the pack. The world that a StoredPack names is the set that
  // fileWorld makes up.
  if (set !== undefined && !matching(/^[a-z-]{1,24}$/)(set)) refusePack(translate("veritabanı", "database"));
  return pack;
}

/** Its files lie under it, and those of crest packs beside them. */
export const packId: Part<string> = (value) => {
  // World files lie under "id@time/name", and dropUnusedWorlds takes everything before the last
  // slash as the set. It also skips keys that begin with "crests:", so a pack with such an id
  // would leave its old worlds behind for good.
  const id = name(longestTitle)(value);
  return id && !id.includes("/") && !id.startsWith("crests:") ? id : undefined;
};

/** What is not as it should be is left out. */
export function readDisplayFields(value: object): PackDisplay {
  const [description, notice, license] = ["description", "notice", "license"].map((field) =>
    readShownText(ownValue(value, field)),
  );
  const listed = ownValue(value, "sources");
  // The first 20 are taken before nameless ones drop out: with 3 nameless among them 17 remain,
  // even if more are listed.
  const sources = (Array.isArray(listed) ? listed : []).slice(0, 20).flatMap((source): PackSource[] => {
    const sourceName = isRecord(source) && readShownText(ownValue(source, "name"));
    if (!sourceName) return [];
    const licence = readShownText(ownValue(source, "license"));
    return [{ name: sourceName, ...(licence && { license: licence }) }];
  });
  // Empty texts add no key at all, so whoever shows the pack need only test whether a field is
  // there.
  return {
    ...(description && { description }),
    ...(notice && { notice }),
    ...(license && { license }),
    ...(sources.length > 0 && { sources }),
  };
}

/**
 * Cut first, then cleaned, so the result can be shorter than the limit. A run of control or
 * text-direction characters becomes one space: "a", line break, tab, "b" gives "a b". What is no
 * string gives an empty one.
 */
export const readShownText = (value: unknown, longest = longestStory): string =>
  typeof value === "string"
    ? value
        .slice(0, longest)
        .replace(/[\u0000-\u001f\u202a-\u202e\u2066-\u2069]+/g, " ")
        .trim()
    : "";

function readSquads(value: unknown): Record<string, PackSquad> {
  // Tested here before readEach does it again, so that missing squads are reported as such and not
  // as a fault in the names.
  if (!isRecord(value)) refusePack(translate("kulüp yok", "no clubs"));
  return readEach(value, (id, club) => readSquad(club, id));
}

/**
 * Shared by squads and names: checks each key against clubIdPattern before its item is read, and
 * copies into a new record. The first bad key or item refuses the pack.
 */
function readEach<T>(value: unknown, read: (key: string, item: unknown) => T): Record<string, T> {
  if (!isRecord(value)) refusePack(namesFault());
  const copy: Record<string, T> = {};
  for (const [key, item] of Object.entries(value)) {
    if (!clubIdPattern.test(key)) refusePack(`${shownKey(key)}: ${translate("kimlik", "id")}`);
    copy[key] = read(key, item);
  }
  return copy;
}

/**
 * A function, so that the text is translated when the fault occurs and not when the module loads.
 */
const namesFault = () => translate("adlar", "names");

export function readNames(value: unknown): PackNames {
  if (!isRecord(value)) refusePack(namesFault());
  const [clubs, comps, info] = ["clubs", "comps", "info"].map((field) => ownValue(value, field));
  // Binds the club's key, so that a fault found inside readFields still says which club it belongs
  // to.
  const refuseAt = (key: string) => (fault: string) => refusePack(key, fault);
  return {
    ...(clubs !== undefined && {
      clubs: readEach(clubs, (key, rename) => readFields(rename, renameFields, refuseAt(key), "name")),
    }),
    ...(comps !== undefined && {
      comps: readEach(
        comps,
        (key, comp) =>
          name(longestName)(comp) ?? refusePack(key, translate("müsabaka adı", "competition's name")),
      ),
    }),
    ...(info !== undefined && {
      info: readEach(info, (key, texts) => {
        // Tested before readFields, so that an entry that is no record is reported as a fault in
        // the details.
        if (!isRecord(texts)) refusePack(key, details());
        return readFields(texts, infoFields, refuseAt(key));
      }),
    }),
  };
}

const details = () => translate("künye", "details");

const clubName = () => translate("kulüp adı", "club's name");

/**
 * Each field pairs the part that reads it with the words for its fault.
 */
const renameFields: Fields<ClubRename> = {
  name: [name(longestName), clubName],
  short: [text(5), clubName],
};

const infoFields: Fields<PackClubInfo> = {
  stadium: [text(60), details],
  nickname: [text(longestName), details],
  story: [story(longestStory), details],
  culture: [story(longestStory), details],
};
