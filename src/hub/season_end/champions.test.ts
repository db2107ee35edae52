/*
 * Takes a club outside Europe through a whole season's end in a small world and reads the page
 * that renderChampions draws from it. The steps depend on their order: the world is served before
 * it is loaded, the career's cups are replaced before the season is closed, and the page is drawn
 * only after that.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { Career } from "../../career/career.ts";
import { closeSeasonIfDone } from "../../career/flow/close_season.ts";
import { createCareer } from "../../career/flow/create_career.ts";
import { restoreCareer } from "../../career/flow/restore_career.ts";
import { endLeagues } from "../../career/testing/made_career.ts";
import { createContinentalCup } from "../../competitions/cups/continental_draws.ts";
import { withLanguage } from "../../i18n/language.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { loadCountry, loadWorldIndex } from "../../world_data/world_store.ts";
import { renderChampions } from "./champions.ts";

afterEach(() => {
  vi.unstubAllGlobals();
});

test("outside Europe the season ends with the continent's cup: how far we came, and who plays in the next one", async () => {
  serveSmallWorld();
  await loadWorldIndex();
  const file = (await loadCountry("bra"))!;
  const { clubs } = file.leagues[0]!;
  const world = buildNationWorld(7, file);
  const career = createCareer(clubs[5]!, "", world, 7, new Date(Date.UTC(2026, 7, 1)));
  endLeagues(career);
  career.cup.rounds = [];
  delete career.cupNext;
  // The spread keeps the drawn cup and lays our club over its champion, so the title is ours
  // without a match being played.
  const cup = { ...createContinentalCup("sam", career.league, 2026, 1), champ: career.club };
  career.abroad = { countries: [], conti: [cup] } as unknown as NonNullable<Career["abroad"]>;
  closeSeasonIfDone(career);
  // Tags become bars, so the pattern below can reach across the markup between the cup's name and
  // the result.
  const page = withLanguage("en", () => renderChampions(career)).replace(/<[^>]+>/g, "|");
  expect(page).toMatch(/South American Cup[| ]+winners/);
  const stored = restoreCareer(JSON.parse(JSON.stringify(career)));
  expect(stored.history[0]!.contiRun).toEqual({ cup: "sam", stage: "final", champion: true });
  const last = { table: ["eng.1-a"] };
  // Europe now has a champion to show, so the page leaves it out by choice and not for want of
  // data.
  Object.assign(career.abroad, { season: 2026, closed: true, countries: [{ id: "eng", year: 2027, last }] });
  expect(renderChampions(career), "Europe's are last May's").not.toContain("eng1");
  // Index 1 is the text after the panel's title, so the winners' row further up is not among the
  // four.
  expect(page.split("Continental cup")[1]!.match(/South American Cup/g)).toHaveLength(4);
});
