/*
 * Works out how a sender appears: its name, sign, week label and row colour. Names are kept as
 * pairs of texts and translated only on call. Two fields can override the plain sender: dilemma
 * makes the letter a decision, and conti tells which confederation writes. Name and badge test
 * these in a different order, so a letter can be called a decision and still bear a club crest.
 */
import type { Career } from "../../career/career.ts";
import { findGroupOfClub } from "../../career/pyramid/tiers.ts";
import type { InboxMessage, InboxSender } from "../../career/records.ts";
import { findOwnPlayer } from "../../career/whereabouts.ts";
import { type TextPair, textPair, translate } from "../../i18n/translate.ts";
import { iconImage, inboxSenderIcon } from "../../markup/icons.ts";
import { safeColour } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import { findClub } from "../../model/club_registry.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { type Dated, preSeasonLabel, weekOfRecord } from "../frame/week_label.ts";

interface Sender {
  name: TextPair;
  /** where room is short */
  short?: TextPair;
}

/**
 * The Record type demands an entry for each InboxSender, so a new sender won't compile until it is
 * named here.
 */
export const inboxSenders: Readonly<Record<InboxSender, Sender>> = {
  yonetim: { name: textPair("Yönetim kurulu", "The board") },
  yardimci: {
    name: textPair("Yardımcı antrenör", "Assistant manager"),
    short: textPair("Yardımcı", "Assistant"),
  },
  basin: { name: textPair("Marvane Postası", "Marvane Post") },
  saglik: { name: textPair("Sağlık ekibi", "Medical team") },
  kulup: { name: textPair("Kulüp", "Club") },
  tff: { name: textPair("Federasyon", "Federation") },
  uefa: {
    name: textPair("Avrupa Futbol Birliği", "European Football Union"),
    short: textPair("Avrupa", "Europe"),
  },
  kita: {
    name: textPair("Kıta konfederasyonu", "Continental confederation"),
    short: textPair("Konfederasyon", "Confederation"),
  },
  gece: {
    name: textPair("Dünya Futbol Gecesi", "World Football Night"),
    short: textPair("Futbol Gecesi", "Football Night"),
  },
  gozlemci: { name: textPair("Gözlemci ağı", "Scouting network") },
  oyuncu: { name: textPair("Oyuncu", "Player") },
  temsilci: { name: textPair("Oyuncu temsilcisi", "Player agent") },
};

type Sent = Pick<InboxMessage, "from" | "conti" | "dilemma">;

export function senderName({ from, conti, dilemma }: Sent): string {
  if (dilemma) return decisionName();
  if (from === "kita") return confederationName(conti);
  return translate(...inboxSenders[from].name);
}

/** Whoever writes of it, it is something that happens. */
export const decisionName = (): string => translate("Karar anı", "Decision");

/**
 * Falls back to the full name where there is no short one. Unlike senderName it ignores conti, so
 * "kita" gives the general confederation name.
 */
export function senderShortName({ from, dilemma }: Sent): string {
  if (dilemma) return decisionName();
  const { name, short = name } = inboxSenders[from];
  return translate(...short);
}

/**
 * Every value but "asi" counts as South American, an absent one included; the badge likewise
 * defaults to "sam".
 */
const confederationName = (conti: InboxMessage["conti"]): string =>
  conti === "asi"
    ? translate("Asya Futbol Birliği", "Asian Football Union")
    : translate("Güney Amerika Futbol Birliği", "South American Football Union");

/** The sender's sign: a crest, a cup, his shirt, or what he works with. */
export function renderSenderBadge(career: Career, letter: InboxMessage): string {
  const { from, club, to, conti, dilemma, meet } = letter;
  if (from === "yonetim" || from === "kulup") {
    // A "kulup" letter bears the crest of the club it names, if that club is found. Otherwise, and
    // for the board, the crest is that of the club the letter is addressed to, or his present one
    // when to is absent.
    const writer = from === "kulup" && findClub(club) ? club! : (to ?? career.club);
    return knownClubCrest("crest", writer);
  }
  if (from === "uefa") return trophySvg("ucl");
  if (from === "kita") return trophySvg(conti ?? "sam");
  if (from === "gece") return inboxSenderIcon(from);
  // Comes after the crests and trophies, so a dilemma from the board keeps the club's crest.
  if (dilemma) return iconImage("scoutreport");
  if (from !== "oyuncu") return inboxSenderIcon(from);
  const player = meet === undefined ? undefined : findOwnPlayer(career, meet);
  return `<i class="shirt">${player?.no ?? ""}</i>`;
}

/** A letter to him as another club's manager keeps the week of that club's league. */
export function inboxRoundLabel(career: Career, letter: Dated & Pick<InboxMessage, "to">): string {
  const { round, to = career.club } = letter;
  if (round === 0) return preSeasonLabel();
  const isElsewhere = to !== career.club && findGroupOfClub(career, to) !== undefined;
  // The week is worked out on a shallow copy with the club replaced, so the career itself stays as
  // it is. If no league group is found for the other club, the career is passed unchanged.
  return weekOfRecord(isElsewhere ? { ...career, club: to } : career, letter);
}

/** The first colour of the club that writes; "" for every other sender. */
export function inboxRowClubColour({ from, club }: InboxMessage): string {
  const colors = from === "kulup" ? findClub(club)?.colors : undefined;
  return colors ? safeColour(colors[0]) : "";
}
