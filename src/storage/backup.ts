/*
 * Turns a career's text into a backup file and reads such a file back. On the way out the meta is
 * taken from the career, wrapped with the text into an envelope, and packed if possible; on the
 * way in the bytes are unpacked, parsed and checked in that order. A failed reading comes back as
 * null or as a message for the player, not as an exception of its own. The meta repeats what the
 * career's text says, and reading compares the two.
 */
import { withoutAccents } from "../i18n/accents.ts";
import { currentLanguage, languageTag } from "../i18n/language.ts";
import { translate } from "../i18n/translate.ts";
import { parseForeign } from "../model/foreign_json.ts";
import { gunzip, gzip } from "../platform/files.ts";
import { readCareerCard } from "./career_card.ts";
import type { CareerBackupPayload } from "./live_career.ts";

/**
 * Lets a file be described without opening the career's text. Club and season must agree with that
 * text, or the file is refused.
 */
export interface BackupMeta {
  club: string;
  clubName: string;
  season: number;
  round: number;
  manager: string;
  /** version of the game that wrote the file */
  game: string;
  /** ISO time */
  at: string;
}

/** What a backup file holds. */
export interface BackupEnvelope {
  app: typeof appTag;
  v: number;
  meta: BackupMeta;
  /** the career's text */
  data: string;
}

export interface FileBytes {
  bytes: Uint8Array<ArrayBuffer>;
  type: string;
}

/**
 * Only after checking ok can the backup be reached. A newer game version is reported in newer and
 * doesn't refuse the file.
 */
export type ParsedBackup = { ok: true; backup: BackupEnvelope; newer: boolean } | { ok: false; why: string };

/** Bytes; far above any career. More would only bring a phone down. */
export const largestBackup = 256 * 2 ** 20;

/**
 * Written into each file and demanded on reading: with another value here, files written before
 * would no longer be accepted.
 */
const appTag = "marvane-save";
/**
 * Files with a higher number are refused, those with a lower one pass on to the same checks.
 */
const formatVersion = 1;

// ---- Writing ----

export function backupMetaOf(career: CareerBackupPayload, version: string, time: Date): BackupMeta {
  // Picked one by one, because the payload also carries the career's whole text, which must not
  // end up in the meta.
  const { club, clubName, season, round, manager } = career;
  return { club, clubName, season, round, manager, game: version, at: time.toISOString() };
}

/**
 * The career goes in as a string, not as a record, so it comes back letter for letter.
 */
export const serializeBackupEnvelope = (data: string, meta: BackupMeta): string =>
  JSON.stringify({ app: appTag, v: formatVersion, meta, data } satisfies BackupEnvelope);

/** Compressed where the device can. */
export async function compressBackup(text: string): Promise<FileBytes> {
  const plain = new TextEncoder().encode(text);
  const packed = await gzip(plain);
  return packed ? { bytes: packed, type: "application/gzip" } : { bytes: plain, type: "application/json" };
}

/**
 * "1. FC İĞDIR & Šašo" loses its accents, then each run of other signs becomes one hyphen:
 * "1-FC-IGDIR-Saso". As runs are already joined, at most one hyphen is left to cut at either end.
 */
export function backupFileName({ clubName, season, round }: BackupMeta): string {
  const name = withoutAccents(clubName)
    .replace(/ı/g, "i")
    .replace(/[^A-Za-z0-9]+/g, "-")
    .replace(/^-|-$/g, "");
  // The second year shows its last two digits: 2026 gives "2026-27", and 2099 gives "2099-00".
  return `Marvane-${name || "Kariyer"}-${season}-${String(season + 1).slice(2)}-${round}h.mvb`;
}

// ---- Reading ----

/** Null when the bytes are no text, or more of it than a phone can take. */
export async function decodeBackupBytes(bytes: Uint8Array<ArrayBuffer>): Promise<string | null> {
  // The two bytes that open a gzip stream. The file's name and type play no part.
  const packed = bytes[0] === 0x1f && bytes[1] === 0x8b;
  // The limit is passed to the unpacking, since a small packed file can grow to a huge text.
  const plain = packed ? await gunzip(bytes, largestBackup) : bytes;
  return plain && new TextDecoder().decode(plain);
}

/**
 * Tag and format are checked before the contents, so a file in a later format asks for an update
 * even if its meta looks unfamiliar here.
 */
export function parseBackupFile(text: string, version: string): ParsedBackup {
  const file = parseRecord(text);
  if (file?.["app"] !== appTag) return { ok: false, why: notABackupMessage() };
  if (typeof file["v"] !== "number" || file["v"] > formatVersion) {
    return {
      ok: false,
      why: translate(
        "Bu yedek oyunun daha yeni bir sürümüyle alınmış. Önce oyunu güncelle.",
        "This backup was made with a newer version of the game. Update the game first.",
      ),
    };
  }
  const { meta, data } = file;
  const career = typeof data === "string" ? readCareerCard(data) : null;
  // The card has an empty club when the career's text is cut or lacks its world, so the club test
  // catches those too.
  if (!isMeta(meta) || !career?.club || career.club !== meta.club || career.season !== meta.season) {
    return { ok: false, why: damagedBackupMessage() };
  }
  const backup = file as unknown as BackupEnvelope;
  return { ok: true, backup, newer: compareVersions(meta.game, version) > 0 };
}

/** Above zero when the first is the newer one. */
export function compareVersions(a: string, b: string): number {
  // "1.x.3" becomes [1, 0, 3].
  const [first, second] = [a, b].map((version) =>
    version.split(".").map((piece) => Number.parseInt(piece, 10) || 0),
  ) as [number[], number[]];
  // Runs over the longer of the two with 0 for missing pieces, so "1.2" equals "1.2.0". The first
  // difference decides: for "1.10" and "1.9" it is 10 - 9 = 1.
  for (let i = 0; i < Math.max(first.length, second.length); i++) {
    const difference = (first[i] ?? 0) - (second[i] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
}

const notABackupMessage = (): string =>
  translate("Bu dosya bir Marvane 11 yedeği değil.", "This file isn't a Marvane 11 backup.");

const damagedBackupMessage = (): string =>
  translate("Yedek dosyası bozuk; okunamadı.", "The backup file is damaged and couldn't be read.");

/**
 * Lists pass as well, but they have no app tag and are refused by the caller.
 */
function parseRecord(text: string): Record<string, unknown> | null {
  const value = parseForeign(text);
  return typeof value === "object" ? (value as Record<string, unknown> | null) : null;
}

function isMeta(value: unknown): value is BackupMeta {
  // Object makes an empty record of null or undefined, so reading the fields can't throw.
  const meta = Object(value) as Record<keyof BackupMeta, unknown>;
  const texts = [meta.club, meta.clubName, meta.manager, meta.game, meta.at];
  return (
    texts.every((text) => typeof text === "string") &&
    Number.isInteger(meta.season) &&
    Number.isInteger(meta.round)
  );
}

// ---- When ----

/** Day and time as the phone's clock shows them. Empty for a text that is no time. */
export function formatBackupDate(isoTime: string): string {
  const time = new Date(isoTime);
  // Has to be asked first: formatting an invalid date throws a RangeError.
  if (Number.isNaN(time.getTime())) return "";
  const write = (parts: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(languageTag(), parts).format(time);
  const day = { day: "numeric", month: "long", year: "numeric" } as const;
  const clock = { hour: "2-digit", minute: "2-digit" } as const;
  // These two would put a word between them
  return ["tr", "en"].includes(currentLanguage())
    ? `${write(day)}, ${write(clock)}`
    : write({ ...day, ...clock });
}
