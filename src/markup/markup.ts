import { currentLanguage } from "../i18n/language.ts";
import { resolveDualText } from "../i18n/markers.ts";
import { clubNameLanguage, findClub } from "../model/club_registry.ts";
import { contrastRatio, isColour } from "../model/colours.ts";
import type { Kit } from "../model/kits.ts";
import { shortName } from "../model/match_team.ts";

const entities: Readonly<Record<string, string>> = {
  "&": "&amp;",
  "<": "&lt;",
  ">": "&gt;",
  '"': "&quot;",
  "'": "&#39;",
};

/**
 * For element text and for quoted attributes alike. Texts that carry their languages are settled here: whatever stands
 * between two of their marks is cut out when the markup reaches the page, and names from files could hold such marks.
 */
export function escapeHtml(text: string): string {
  return resolveDualText(text).replace(/[&<>"']/g, (character) => entities[character]!);
}

/** A sentence whose scores and formations stay whole: a browser breaks "2-1" after its hyphen. */
export function lineMarkup(text: string): string {
  return escapeHtml(text).replace(/\d+(-\d+)+/g, '<span class="score">$&</span>');
}

/** A CSS `url()` for a style attribute, whatever the address holds. */
export function cssUrl(address: string): string {
  const safe = address.replace(
    /["'\\<>\u0000-\u0020]/g,
    (character) => `%${character.charCodeAt(0).toString(16).padStart(2, "0")}`,
  );
  return `url('${escapeHtml(safe)}')`;
}

/** Colours of packs and files reach styles and drawings: what is no colour becomes mid grey. */
export function safeColour(colour: unknown): string {
  return isColour(colour) ? colour : "#808080";
}

/** Style text that dresses an element in a kit. */
export function kitColourVariables([main, second]: Kit): string {
  const colour = safeColour(main);
  const trim = safeColour(second);
  return `--c:${colour};--c2:${trim};--ci:${nameColour(colour, trim)}`;
}

/** Names of 12 pixels stand on kits, and any two colours can come. White or pure black can always be read. */
function nameColour(kit: string, trim: string): string {
  if (contrastRatio(trim, kit) >= 4.5) return trim;
  return contrastRatio("#ffffff", kit) >= contrastRatio("#000000", kit) ? "#ffffff" : "#000000";
}

/** A club's name, tagged with the language it is written in. */
export function clubNameMarkup(clubId: string, name?: string): string {
  return namedIn(clubNameLanguage(clubId), name ?? findClub(clubId)?.name ?? clubId);
}

/** The name of a side, which need not stand for a club. */
export function sideNameMarkup({ club = "", name }: { club?: string; name: string }): string {
  return clubNameMarkup(club, name);
}

/** A person's name, or another text that stands for him, tagged with the language it is written in. */
export function playerNameMarkup(person: { name: string; nat?: string }, text = person.name): string {
  return namedIn(nationalityLanguage(person.nat), text);
}

/** Where room is short. */
export function shortNameMarkup(person: { name: string; short?: string; nat?: string }): string {
  return playerNameMarkup(person, shortName(person));
}

/** The language in which a person's name is written; people without a nationality are Turkish. */
export function nationalityLanguage(nation = ""): "tr" | "az" | "en" {
  return nation === "" || nation === "TUR" ? "tr" : nation === "AZE" ? "az" : "en";
}

function namedIn(language: "tr" | "az" | "en", text: string): string {
  const escaped = escapeHtml(text);
  // in capitals, an i keeps its dot only where the browser knows the name for Turkish
  const isAtHome = language === "tr" && currentLanguage() === "tr";
  return isAtHome ? escaped : `<bdi lang="${language}">${escaped}</bdi>`;
}
