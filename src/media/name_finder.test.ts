/*
 * Runs `findNameRefs` on a made career in which two squad mates and a Galatasaray player get
 * overlapping names, "Ali Karatepe" twice and "Ali" once. The `found` helper cuts each match back
 * out of the text by its position and length, so wrong offsets fail as well as wrong ids.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { getClubName } from "../model/club_registry.ts";
import { findNameRefs } from "./name_finder.ts";

test("a name is found where it stands as a word, the longest first, and leads to whom the text is about", () => {
  const career = madeCareer();
  const [ours, other] = getOwnSquad(career);
  const rival = career.world.clubs["galatasaray"]!.players[0]!;
  Object.assign(ours!, { name: "Ali Karatepe" });
  Object.assign(other!, { name: "Ali" });
  Object.assign(rival, { name: "Ali Karatepe" });
  const found = (text: string, about?: string[]) =>
    findNameRefs(career, text, about).map(({ at, len, ref }) => [text.slice(at, at + len), ref.id]);

  // The apostrophe ends a word, whereas "Alinin" and "Ali2" are one unbroken run each and equal no
  // name.
  expect(found("Ali Karatepe'nin golü, sonra Ali; Alinin ve Ali2 değil")).toEqual([
    ["Ali Karatepe", ours!.id],
    ["Ali", other!.id],
  ]);
  expect(found("Ali Karatepe", ["galatasaray"])).toEqual([["Ali Karatepe", rival.id]]);

  // Lookup heeds capitals, so the lower-case form is skipped; the kana ends the Latin word without
  // a space.
  const club = getClubName("galatasaray");
  expect(found(`${club}, ${club.toLowerCase()}, ${club}は勝った`)).toEqual([
    [club, "galatasaray"],
    [club, "galatasaray"],
  ]);

  expect(found("Deneme Hoca")).toEqual([["Deneme Hoca", "besiktas"]]);
  // Only the club changes here, not the round, so an index remembered without regard to the club
  // would still answer "besiktas".
  career.club = "galatasaray";
  expect(found("Deneme Hoca"), "he has moved in the middle of a week").toEqual([
    ["Deneme Hoca", "galatasaray"],
  ]);
});
