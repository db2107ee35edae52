/*
 * Catches errors that nobody handled, protects the stored career from them and tells the player.
 * reportCrash is the centre: it filters, stops pending writes, seals the storage, and only then
 * keeps a record and shows the sheet. The module remembers the last message and its time to hold
 * back repeats, and whether this page has already shown its sheet. The way on for the player is a
 * reload from the last save.
 */
import "./crash.css";
import { currentLanguage } from "../i18n/language.ts";
import { translate } from "../i18n/translate.ts";
import { iconImage } from "../markup/icons.ts";
import { escapeHtml } from "../markup/markup.ts";
import { readSetting, writeSetting } from "../model/settings.ts";
import { native } from "../platform/native.ts";
import { wallClock } from "../platform/page.ts";
import { giveUpLeftMatch } from "../storage/left_match.ts";
import { dropPendingWrites, reloadWhenStored, sealStorage } from "../storage/persistence.ts";

interface CrashRecord {
  /** UTC, to the second */
  at: string;
  /** version of the game */
  v: string;
  msg: string;
  stack: string;
  /** language and address */
  where: string;
}

const crashKey = "marvane.crash";
const recordsKept = 5;
const stackLines = 6;
const shownMessageLength = 180;
/** Milliseconds in which the same error counts once: one frame after the other may throw it. */
const repeatWindow = 3000;

let lastCrashMessage = "";
let lastCrashTime = 0;
let crashSheetShown = false;

/** From now on every error that nobody caught is recorded and told to the player. */
export function hookCrashRecorder(version: string): void {
  // Some error events carry no error object; the message then takes its place. The file name lets
  // errors from browser extensions be passed over.
  addEventListener("error", ({ error, message, filename }) =>
    reportCrash(error ?? message, version, filename),
  );
  addEventListener("unhandledrejection", ({ reason }) => reportCrash(reason, version));
}

export function reportCrash(cause: unknown, version: string, source = ""): void {
  // Whatever was thrown becomes an Error, so message and stack can be read in one way. For a
  // wrapped value the stack begins here, not where it was thrown.
  const error = cause instanceof Error ? cause : new Error(messageOf(cause));
  if (isIgnorableError(error.message, source)) return;
  const time = wallClock();
  // Repeats that are passed over do not move the time, so an error that never stops is recorded
  // again about every three seconds. Another message in between ends the comparison.
  if (error.message === lastCrashMessage && time - lastCrashTime < repeatWindow) return;
  lastCrashMessage = error.message;
  lastCrashTime = time;
  // What was half done must not reach the last save, now or later
  dropPendingWrites();
  sealStorage();
  giveUpLeftMatch();
  const record: CrashRecord = {
    at: new Date(time).toISOString().slice(0, 19).replace("T", " "),
    v: version,
    msg: error.message,
    stack: (error.stack ?? "").split("\n").slice(0, stackLines).join("\n"),
    where: `${currentLanguage()} · ${typeof location === "undefined" ? "" : location.pathname + location.search}`,
  };
  storeCrashRecord(record);
  showCrashSheet(record);
}

function storeCrashRecord(record: CrashRecord): void {
  // Newest first; the sixth entry, the oldest, falls away.
  const records = [record, ...readCrashRecords()].slice(0, recordsKept);
  writeSetting(crashKey, JSON.stringify(records));
}

export function readCrashRecords(): CrashRecord[] {
  try {
    const records: unknown = JSON.parse(readSetting(crashKey) ?? "[]");
    // Anything but a list, like broken JSON below, counts as no records, so a damaged setting
    // cannot stop the next report.
    return Array.isArray(records) ? records : [];
  } catch {
    return [];
  }
}

export const crashReportText = ({ at, v, msg, stack, where }: CrashRecord): string =>
  [`Marvane 11 ${v} · ${at}`, where, msg, stack].filter(Boolean).join("\n");

/** Once in the life of a page. */
function showCrashSheet(record: CrashRecord): void {
  // Later errors are still recorded, but the sheet goes on showing the first. Without a document
  // there is nothing to show it in.
  if (crashSheetShown || typeof document === "undefined") return;
  crashSheetShown = true;
  const title = translate("Oyun durduruldu", "Play stopped");
  const sheet = document.createElement("div");
  sheet.className = "cover crash";
  // The message is cut to 180 characters before it is escaped; the other way round, the cut could
  // split an escaped character.
  sheet.innerHTML = `<div class="card paper" role="alertdialog" aria-modal="true" aria-label="${title}">
    <header>${iconImage("fulltime")}
      <div><small>${translate("Hakem raporu", "Referee's report")} · ${escapeHtml(record.v)}</small>
        <h2>${title}</h2></div></header>
    <p>${translate(
      "Beklenmedik bir hata oldu. Kariyerin son kayıtta güvende; yarım kalan adım yazılmadı.",
      "Something unexpected happened. Your career is safe in its last save; the unfinished step was not written.",
    )}</p>
    <pre>${escapeHtml(record.msg.slice(0, shownMessageLength))}</pre>
    <p class="note small" role="status" hidden>${translate("Rapor panoya kopyalandı.", "Report copied to the clipboard.")}</p>
    <footer>
      <button type="button" class="key" data-crash="share">${translate("Raporu paylaş", "Share the report")}</button>
      <button type="button" class="key gold" data-crash="back">${translate("Son kayda dön", "Back to last save")}</button>
    </footer>
  </div>`;
  // Relies on the order in the markup: first the share key, then the key back to the last save.
  const [share, back] = sheet.querySelectorAll("button");
  share!.onclick = async () => {
    // The whole report goes out, not the shortened message on the sheet. The note about the
    // clipboard appears only if copying worked.
    const text = crashReportText(record);
    if (native.canShare()) await native.share({ title: "Marvane 11", text });
    else if (await native.copyText(text)) sheet.querySelector<HTMLElement>(".note")!.hidden = false;
  };
  back!.onclick = () => void reloadWhenStored();
  // Must come before the sheet is added: as a child of the body it would otherwise become inert
  // too, and its keys would be dead.
  for (const part of document.body.children) part.toggleAttribute("inert", true);
  document.body.append(sheet);
  // Only an element that is in the document can take the focus, so this comes last.
  back!.focus();
}

function messageOf(cause: unknown): string {
  // Reading the field is harmless for null and undefined. An object with the message three gives
  // three, 5 gives 5, and undefined gives the word undefined.
  const message = (cause as { message?: unknown } | null | undefined)?.message;
  return String(message ?? cause);
}

/** Not ours, or of no consequence. */
const isIgnorableError = (message: string, source: string): boolean =>
  message === "" ||
  message === "Script error." ||
  /ResizeObserver loop/i.test(message) ||
  /^(chrome|moz|safari)-extension:/.test(source);
