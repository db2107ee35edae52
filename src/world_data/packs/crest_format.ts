/*
 * Checks a crest pack's file and builds a clean copy of it. The head fields are read first, then
 * the pictures, from cheap tests to the decoding of each one. Whatever fails ends in a Refusal
 * that names the field or club, so a caller gets a whole pack or none.
 */
import { translate } from "../../i18n/translate.ts";
import { fromBase64 } from "../../platform/files.ts";
import { clubIdPattern, isRecord, matching, name, ownValue, story } from "./parts.ts";
import { pictureSize } from "./picture_size.ts";
import { Refusal, shownKey } from "./refusal.ts";

export const crestPackFormat = "marvane-crests/1";

/** Pictures for many clubs at once. */
export interface CrestPack {
  id: string;
  title: string;
  author: string;
  version: string;
  /** data addresses by club id */
  crests: Record<string, string>;
}

/**
 * One to 80 characters, with a letter or digit at both ends: "a" passes, "a-" does not. Without a
 * slash the id cannot split the key under which the pictures are filed.
 */
const idPattern = /^[a-z0-9]([a-z0-9._-]{0,78}[a-z0-9])?$/;
const picture = /^data:image\/(?:png|webp|jpeg);base64,[A-Za-z0-9+/]+={0,2}$/;
const mostCrests = 10_000;
/**
 * Characters of the whole data address; in base64 that is about 150,000 bytes.
 */
const longestPicture = 200_000;
/** Pixels. */
const largestSide = 1024;

/** Refuses the pack at the first fault. */
export function readCrestPack(value: unknown): CrestPack {
  if (!isRecord(value)) refuse("json");
  if (value["format"] !== crestPackFormat) refuse("format");
  const head = (field: string, longest: number): string =>
    name(longest)(ownValue(value, field))?.trim() ?? refuse(field);
  const pack = {
    id: matching(idPattern)(value["id"]) ?? refuse("id"),
    title: head("title", 80),
    author: head("author", 60),
    version: head("version", 20),
  };
  // Checked when given, but not copied: CrestPack has no place for them.
  for (const [field, longest] of [["description", 400] as const, ["notice", 600] as const]) {
    const given = ownValue(value, field);
    if (given !== undefined && story(longest)(given) === undefined) refuse(field);
  }
  const given = ownValue(value, "crests");
  // What is no record becomes an empty list and is refused just like a pack without crests.
  const entries = isRecord(given) ? Object.entries(given) : [];
  if (entries.length === 0 || entries.length > mostCrests) refuse("crests");
  for (const [club, crest] of entries) {
    if (!clubIdPattern.test(club) || !isCrest(crest)) refuse(shownKey(club));
  }
  return { ...pack, crests: Object.fromEntries(entries) as Record<string, string> };
}

/**
 * The order matters: length and pattern are tested first, so that only short, well-formed
 * addresses are decoded.
 */
const isCrest = (value: unknown): value is string =>
  typeof value === "string" && value.length <= longestPicture && picture.test(value) && isSmall(value);

function isSmall(crest: string): boolean {
  // Only the part after the comma is base64. A picture of 1024 by 1024 passes, one of 1025 by 10
  // does not.
  const size = pictureSize(fromBase64(crest.slice(crest.indexOf(",") + 1)));
  return (
    size !== undefined &&
    Math.min(size.width, size.height) > 0 &&
    Math.max(size.width, size.height) <= largestSide
  );
}

function refuse(reason: string): never {
  throw new Refusal(`${translate("Arma paketi açılamadı", "The crest pack couldn't be opened")} (${reason})`);
}
