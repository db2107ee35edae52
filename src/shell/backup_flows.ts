/*
 * Sends the live career out as a backup file and reads such a file back in. Export collects the
 * career, packs it, hands it to the share window or the download, and remembers the backup in the
 * settings. Import only checks the file and leaves it in backupState; nothing here puts it in
 * place of the career. Both ways change that shared state first, then redraw, then show a toast.
 */
import { weekLabelLowercase } from "../i18n/labels.ts";
import { translate } from "../i18n/translate.ts";
import { showToast } from "../markup/toast.ts";
import { readSetting, writeSetting } from "../model/settings.ts";
import { downloadFile, pickLocalFile, readFile, toBase64 } from "../platform/files.ts";
import { native } from "../platform/native.ts";
import { wallClock } from "../platform/page.ts";
import {
  type BackupMeta,
  backupFileName,
  backupMetaOf,
  compressBackup,
  decodeBackupBytes,
  type FileBytes,
  formatBackupDate,
  largestBackup,
  parseBackupFile,
  serializeBackupEnvelope,
} from "../storage/backup.ts";
import { plainName } from "../storage/career_card.ts";
import { buildCareerBackupPayload, liveCareerCard } from "../storage/live_career.ts";
import { appVersion } from "./app_info.ts";
import { careerSeason } from "./career_season.ts";
import { queryMainMenu } from "./menu.ts";

/** A backup that was read and waits for the player's word. */
export interface PendingBackupImport {
  data: string;
  label: string;
  /** when it was made; may be empty */
  when: string;
  /** the version that wrote it, when that is newer than this one */
  newer: string | null;
}

export interface LastBackupNote {
  at: string;
  label: string;
}

export const backupState = {
  backupInProgress: false,
  pendingBackupLoad: null as PendingBackupImport | null,
};

const lastBackupKey = "marvane.backup.last";

export async function exportCareerBackup(redraw: () => void): Promise<void> {
  if (!liveCareerCard()?.club || backupState.backupInProgress) return;
  // Set before the first await, so a second press during the work returns at the check above.
  backupState.backupInProgress = true;
  redraw();
  // A throw from any step becomes the failure text, so the flag below is always cleared and the
  // key does not stay blocked.
  const told = await backUp().catch(() => outcomeText("failed"));
  backupState.backupInProgress = false;
  redraw();
  showToast(told);
}

/** What to tell the player. */
async function backUp(): Promise<string> {
  const career = await buildCareerBackupPayload();
  // No payload means nothing to pack, and the player hears the same text as for a failed write.
  if (!career) return outcomeText("failed");
  const meta = backupMetaOf(career, appVersion, new Date(wallClock()));
  const name = backupFileName(meta);
  const outcome = await shareBackupFile(
    await compressBackup(serializeBackupEnvelope(career.data, meta)),
    name,
  );
  // Only a backup that went out replaces the note; after a closed window or a failure the earlier
  // one stays.
  if (outcome === "shared") {
    const note: LastBackupNote = { at: meta.at, label: careerLabel(meta) };
    writeSetting(lastBackupKey, JSON.stringify(note));
  }
  return outcomeText(outcome, name);
}

export function importCareerBackup(redraw: () => void): void {
  // Needs the file input .mm-bak in the main menu at the moment of the call.
  pickLocalFile(queryMainMenu<HTMLInputElement>(".mm-bak")!, async (file) => {
    const refusal = await readBackup(file);
    // Redrawn after a refusal too, because readBackup has by then dropped whatever waited before.
    redraw();
    if (refusal) showToast(refusal);
  });
}

/** The last backup that left the game; null when there is none. */
export function readLastBackup(): LastBackupNote | null {
  try {
    // A missing setting is parsed as the text null and gives null; broken JSON lands in the catch.
    // An entry without a text in its field at also counts as no backup.
    const note: unknown = JSON.parse(readSetting(lastBackupKey) ?? "null");
    return typeof (note as LastBackupNote | null)?.at === "string" ? (note as LastBackupNote) : null;
  } catch {
    return null;
  }
}

/** Null when the backup now waits in the state; else what is wrong with the file. */
async function readBackup(file: File): Promise<string | null> {
  // Cleared first, so that a file that is refused does not leave an earlier backup waiting in its
  // place.
  backupState.pendingBackupLoad = null;
  const read = await readFile(file, largestBackup);
  // A null from reading is passed on without decoding, so both failures end in the same message.
  const text = read && (await decodeBackupBytes(read.bytes));
  if (text === null) return translate("Dosya açılamadı.", "The file couldn't be opened.");
  const parsed = parseBackupFile(text, appVersion);
  if (!parsed.ok) return parsed.why;
  const { meta, data } = parsed.backup;
  // An empty name gives way to the general title, so the label never ends in a bare dot.
  const manager = plainName(meta.manager) || translate("Teknik direktör", "Head coach");
  backupState.pendingBackupLoad = {
    data,
    label: `${careerLabel(meta)} · ${manager}`,
    when: formatBackupDate(meta.at),
    newer: parsed.newer ? plainName(meta.game) : null,
  };
  return null;
}

type ShareOutcome = "shared" | "closed" | "failed";

/** To any app the player picks on a phone; as a download in a browser. */
async function shareBackupFile({ bytes, type }: FileBytes, name: string): Promise<ShareOutcome> {
  // In a browser, shared means that the download was started; there is no closed outcome on this
  // path.
  if (native.platformName() === "web") return downloadFile(name, bytes, type) ? "shared" : "failed";
  const base64 = await toBase64(bytes);
  // The share window takes a file address, not bytes, so the file goes to the cache first. If the
  // encoding is empty, nothing is written and the outcome is failed.
  const address = base64 && (await native.writeCacheFile(name, base64));
  if (!address) return "failed";
  const title = translate("Marvane 11 yedeği", "Marvane 11 backup");
  const dialogTitle = translate("Yedeği nereye kaydedelim?", "Where should we save the backup?");
  return (await native.share({ title, files: [address], dialogTitle })) ? "shared" : "closed";
}

/**
 * The name is shown only for shared; the other outcomes leave it out, so callers may omit it.
 */
function outcomeText(outcome: ShareOutcome, name = ""): string {
  switch (outcome) {
    case "shared":
      return `${translate("Yedek hazır", "Backup ready")}: ${name}`;
    case "closed":
      return translate(
        "Yedek kaydedilmedi (paylaşma penceresi kapatıldı).",
        "Backup not saved (the share window was closed).",
      );
    case "failed":
      return translate(
        "Yedek alınamadı. Cihazın depolamasında yer olduğundan emin ol.",
        "The backup couldn't be made. Make sure your device has free storage.",
      );
  }
}

/**
 * Club, season and week in one line, used both for the note of the last backup and for the one
 * that waits.
 */
const careerLabel = (meta: BackupMeta): string =>
  [plainName(meta.clubName), careerSeason(meta), weekLabelLowercase(meta.round)].join(" · ");
