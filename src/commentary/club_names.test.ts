/*
 * Pairs of written club names and what people call them: prefixes, suffixes and years go, a
 * namesake such as "Albion" stands alone only when the other club doesn't end in it, and reserve
 * sides keep all.
 */
import { expect, test } from "vitest";
import { spokenClubNames } from "./club_names.ts";

test.each([
  ["Kadıköy SK", "Soli İY", "Kadıköy", "Soli"],
  ["1. FC Cemjata", "FSV Gutenberg 08", "Cemjata", "Gutenberg"],
  ["Pier Head Albion", "Clissold Rovers", "Albion", "Rovers"],
  ["Spithead Albion", "Pier Head Albion", "Spithead Albion", "Pier Head Albion"],
  ["SK Schönbrunn II", "CA 18 de Mayo", "SK Schönbrunn II", "18 de Mayo"],
  ["Wonmi FC 1997", "Urartu", "Wonmi", "Urartu"],
  ["CSKA Sofia", "FC Sofia", "CSKA Sofia", "FC Sofia"],
])("%s and %s are spoken of as %s and %s", (home, away, ...short) => {
  expect(spokenClubNames([home, away]).map((club) => club.short)).toEqual(short);
});
