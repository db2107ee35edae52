import { withoutAccents } from "../i18n/accents.ts";

const FNV_START = 0x811c9dc5;
const FNV_PRIME = 0x01000193;

/** 32-bit FNV-1a over the UTF-16 units of a text. */
export function hashString(text: string): number {
  let h = FNV_START;
  for (let i = 0; i < text.length; i++) h = Math.imul(h ^ text.charCodeAt(i), FNV_PRIME);
  return h >>> 0;
}

/** 0 to below 1 */
export function hashToUnit(text: string): number {
  return hashString(text) / 4294967296;
}

/** A 24-bit hash that is the same for names which differ only in capitals, accents or spacing. */
export function foldedNameHash(name: string): number {
  let h = FNV_START;
  for (const character of foldName(name)) h = Math.imul(h ^ character.codePointAt(0)!, FNV_PRIME);
  return h >>> 8;
}

function foldName(name: string): string {
  // the Turkish lower case written out: not every device has the platform's Turkish rules
  const small = name
    .replace(/İ|I\u0307/g, "i")
    .replace(/I/g, "ı")
    .toLowerCase();
  return withoutAccents(small).replace(/\s+/g, " ").trim();
}

/** By which a manager's face and his barcode go. */
export function nameHash31(text: string): number {
  let hash = 7;
  for (const character of text) hash = (Math.imul(hash, 31) + character.charCodeAt(0)) >>> 0;
  return hash;
}

/** 0 to below 1 from four whole numbers, for draws that must depend on nothing but who and when. */
export function hashNoise(a: number, b: number, c: number, d: number): number {
  let h =
    a ^
    Math.imul(b, 0x9e3779b1) ^
    Math.imul(c + 0x632be5ab, 0x85ebca6b) ^
    Math.imul(d + 0x2545f491, 0xc2b2ae35);
  h = Math.imul(h ^ (h >>> 16), 0x7feb352d);
  h = Math.imul(h ^ (h >>> 15), 0x846ca68b);
  return ((h ^ (h >>> 16)) >>> 0) / 4294967296;
}
