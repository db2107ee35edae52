/*
 * Checks the way of a backup from career text to file bytes and back, and the reasons given for
 * files that can't be taken. One small career, its meta and the envelope around them serve all
 * cases; each refusal spoils one thing in a copy. Version order and file names are checked apart
 * from that.
 */
import { expect, test } from "vitest";
import {
  backupFileName,
  backupMetaOf,
  compareVersions,
  compressBackup,
  decodeBackupBytes,
  parseBackupFile,
  serializeBackupEnvelope,
} from "./backup.ts";

/**
 * About the least that readCareerCard accepts: the format tag, a clubs record, and whole numbers
 * for season and round.
 */
const career = { format: "marvane-career/1", club: "x", season: 2026, round: 14, world: { clubs: {} } };
const meta = backupMetaOf(
  { data: "", manager: "Ada", club: "x", clubName: "Çamlık Gençlik", season: 2026, round: 14 },
  "1.2.8",
  new Date("2026-11-13T09:05:30.123Z"),
);
const text = JSON.stringify(career);

test("a backup comes back as it went, compressed or not", async () => {
  const envelope = serializeBackupEnvelope(text, meta);
  const { bytes, type } = await compressBackup(envelope);
  // Every gzip stream starts with these two bytes, and decodeBackupBytes tells packed files by
  // them.
  expect([type, bytes[0], bytes[1]]).toEqual(["application/gzip", 0x1f, 0x8b]);
  for (const file of [bytes, new TextEncoder().encode(envelope)]) {
    const parsed = parseBackupFile((await decodeBackupBytes(file))!, "1.2.8");
    expect(parsed).toEqual({
      ok: true,
      newer: false,
      backup: { app: "marvane-save", v: 1, meta, data: text },
    });
  }
  // A gzip stream cut short gives null, not an exception.
  expect(await decodeBackupBytes(bytes.slice(0, 60))).toBeNull();
});

const envelope = { app: "marvane-save", v: 1, meta, data: text };

// The third column is a word of the Turkish message: "değil" for no backup at all, "güncelle" for
// too new a format, "bozuk" for damaged contents.
test.each([
  ["no JSON", "{", "değil"],
  ["a number", "7", "değil"],
  ["an array", "[]", "değil"],
  ["nothing", "null", "değil"],
  ["another program's file", { ...envelope, app: "other" }, "değil"],
  ["a newer format", { ...envelope, v: 2 }, "güncelle"],
  ["no meta", { ...envelope, meta: null }, "bozuk"],
  ["half a season", { ...envelope, meta: { ...meta, season: 2026.5 } }, "bozuk"],
  ["a number for a name", { ...envelope, meta: { ...meta, clubName: 5 } }, "bozuk"],
  ["a cut career", { ...envelope, data: text.slice(0, -4) }, "bozuk"],
  ["another club inside", { ...envelope, meta: { ...meta, club: "y" } }, "bozuk"],
  ["another season inside", { ...envelope, meta: { ...meta, season: 2027 } }, "bozuk"],
  [
    "lists in lists without end",
    { ...envelope, data: `${text.slice(0, -1)},"x":${"[".repeat(99)}${"]".repeat(99)}}` },
    "bozuk",
  ],
  ["no world", { ...envelope, data: JSON.stringify({ ...career, world: { clubs: null } }) }, "bozuk"],
])("refuses %s with its reason", (_, file, reason) => {
  // Texts go in as they are, so that broken JSON can be tried too; records are written as JSON
  // first.
  const parsed = parseBackupFile(typeof file === "string" ? file : JSON.stringify(file), "1.2.8");
  expect(parsed).toEqual({ ok: false, why: expect.stringContaining(reason) });
});

test("tells a backup of a newer game", () => {
  // Compared as numbers, 10 is above 9; compared as text, "1.10" would come before "1.9".
  const file = JSON.stringify({ ...envelope, meta: { ...meta, game: "1.10" } });
  expect(parseBackupFile(file, "1.9")).toMatchObject({ ok: true, newer: true });
  expect(compareVersions("1.2", "1.2.0")).toBe(0);
  // A piece that is no number counts as 0, so the third piece decides: 3 - 4 = -1.
  expect(compareVersions("1.x.3", "1.0.4")).toBeLessThan(0);
});

// The rows cover accents, a name with no usable letter, and a season whose second year ends in 00.
test.each([
  ["Çamlık Gençlik", 2026, 14, "Marvane-Camlik-Genclik-2026-27-14h.mvb"],
  ["…!", 2026, 3, "Marvane-Kariyer-2026-27-3h.mvb"],
  ["1. FC İĞDIR & Šašo", 2099, 1, "Marvane-1-FC-IGDIR-Saso-2099-00-1h.mvb"],
])("names the file of %s", (clubName, season, round, name) => {
  expect(backupFileName({ ...meta, clubName, season, round })).toBe(name);
});
