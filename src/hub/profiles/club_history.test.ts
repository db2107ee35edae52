/*
 * Checks the English text of club histories, stripped of markup, for a club with a written
 * profile, a small cup side, a club abroad and a club in the nation where the career is played.
 * The world index has to be loaded before any story is asked for.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { Career } from "../../career/career.ts";
import { createCareer } from "../../career/flow/create_career.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { withLanguage } from "../../i18n/language.ts";
import { findClub } from "../../model/club_registry.ts";
import { foreignClubLeagueInfo } from "../../profiles/club_abroad.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { loadCountry, loadWorldIndex } from "../../world_data/world_store.ts";
import { renderClubHistory } from "./club_history.ts";

// Stubbed globals would otherwise remain in place after the test.
afterEach(() => {
  vi.unstubAllGlobals();
});

/**
 * Closing headings and paragraphs become spaces before the other tags go, or a heading would run
 * into its text.
 */
const story = (career: Career, id: string): string =>
  withLanguage("en", () => renderClubHistory(career, findClub(id)!, foreignClubLeagueInfo(career, id)))
    .replace(/<\/(h2|p)>/g, " ")
    .replace(/<[^>]+>/g, "")
    .trim();

test("every club has a story, also those of which nobody has written one", async () => {
  serveSmallWorld();
  await loadWorldIndex();
  const career = madeCareer();
  expect(story(career, "galatasaray")).toMatch(/^Story .* Culture .* Rivals /s);
  expect(story(career, "aliaga")).toBe(
    "Story Kyme FK is a club from İzmir, one of the lower-league sides met in the Federation Cup.",
  );

  const clubs = ["eng.1-a", "eng.1-b"];
  // In these rows the first club stands behind the second, which is where "Currently 2nd" comes
  // from.
  const rows = [
    [1, 0, 0, 1, 0, 1],
    [1, 1, 0, 0, 1, 0],
  ];
  const league = { id: "eng1", tier: 1, clubs, rows, played: 1 };
  career.abroad = { countries: [{ id: "eng", leagues: [league] }] } as unknown as NonNullable<
    Career["abroad"]
  >;
  // Two archived seasons with the club in first place give the "2 times" of the expected text.
  career.archive.x = [2024, 2025].map((s) => ({ s, k: { eng: { l: [["eng1", 1, clubs, []]] } } }));
  expect(story(career, "eng.1-a")).toBe(
    "Story A eng1 is one of the eng 1 clubs in ENG. Currently 2nd. League champions 2 times during your career.",
  );

  const file = (await loadCountry("eng"))!;
  // This career is played in the same country as the club, so the sentence for a club at home is
  // expected.
  const abroad = createCareer("eng.1-f", "", buildNationWorld(7, file), 7, new Date(Date.UTC(2026, 7, 1)));
  // Sets the town on the registry's own object, which the story then reads.
  findClub("eng.2-b")!.city = "Leeds";
  expect(story(abroad, "eng.2-b")).toBe(
    "Story B eng2 is a club from Leeds. This season's league: eng 2 (ENG).",
  );
});
