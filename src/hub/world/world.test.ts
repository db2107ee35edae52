/*
 * Checks the world tab by rendering its pages to strings and looking for text and markup in them,
 * and calls the cutting of rankings, the long rows and the league zones directly. One career is
 * prepared before the tests and then shared, so whatever a test writes into it stays for those
 * that follow. Two tests undo the changes that would disturb others, while the last one leaves a
 * played summer behind. Hub state is not shared, since each render starts from a new hub.
 */
import { beforeAll, expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { SeededRandom } from "../../model/random.ts";
import { syncForeignLeagues } from "../../world_data/in_career/foreign_weeks.ts";
import { playNationalSummer } from "../../world_data/in_career/summer_tournaments.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { loadWorldIndex } from "../../world_data/world_store.ts";
import { newHubState } from "../state.ts";
import { foreignLeagueZones } from "./foreign_zones.ts";
import { renderLongRows } from "./long_rows.ts";
import { cutRankingList } from "./ranking_pieces.ts";
import { worldPage } from "./world_page.ts";
import { placeOfLeague, worldState } from "./world_state.ts";

let career: Career;

// The order counts: the small world is served before its index is loaded, and the playable
// countries and the round are set before the foreign leagues are synced with the career.
beforeAll(async () => {
  serveSmallWorld();
  await loadWorldIndex();
  career = madeCareer();
  await worldReady(career);
  career.playable = ["tur", "eng", "aut"];
  career.round = 9;
  syncForeignLeagues(career);
});

/**
 * Goes straight to the page's render, without arrive or live, so loading, scrolling and name
 * fitting play no part. The given state is laid over the defaults of a new hub.
 */
function render(place: { view?: string; open?: string }, state: object = {}): string {
  const hub = newHubState();
  hub.place = { tab: "world", profiles: [], ...place };
  Object.assign(worldState(hub), state);
  return worldPage.render(career, hub);
}

test("a long ranking shows its head and the rows around our own", () => {
  // Our place counts from 1 here and is handed on as an index from 0, so 0 becomes -1 and stands
  // for a list without us.
  const ranks = (length: number, own: number): (number | "gap")[] =>
    cutRankingList(
      Array.from({ length }, (_, i) => i + 1),
      own - 1,
    );
  // Index 99 is the last row of the head. After the gap come three rows on either side of ours:
  // 514 to 520 around 517.
  expect(ranks(2000, 517).slice(99)).toEqual([100, "gap", 514, 515, 516, 517, 518, 519, 520]);
  // Three rows before 102 would begin at 99, which the head already shows, so the tail begins at
  // 101.
  expect(ranks(150, 102).slice(99)).toEqual([100, "gap", 101, 102, 103, 104, 105]);
  expect(ranks(106, 101)).toHaveLength(101);
  expect(ranks(2000, 0)).toHaveLength(100);
});

test("a long ranking begins with a few rows and ours, and is redrawn with all that have come", () => {
  const state = worldState(newHubState());
  const places = Array.from({ length: 50 }, (_, i) => i);
  // The rows are told apart by the digits in the output, so their markup must hold no other
  // number.
  const draw = (own: number) =>
    renderLongRows(
      state,
      "test",
      places,
      (place) => place === own,
      (place) => `<tr>${place}`,
    ).match(/\d+/g);
  expect(draw(30)).toEqual([...places.slice(0, 12), 30].map(String));
  // The first draw has stored the list in the state, which is why it can be changed here. With 36
  // rows shown, 30 is among them and must not be added again.
  state.long!.shown = 36;
  expect(draw(30)).toEqual(places.slice(0, 36).map(String));
  expect(draw(-1)).toHaveLength(36);
});

test("his own country is marked, and the team that he leads stays in sight", () => {
  Object.assign(career, { nat: "TUR", natJob: { nat: "SMR", since: 2026, w: 0, d: 0, l: 0 } });
  const html = render({ view: "nation" });
  expect(html).toMatch(/<tr class="me"[^>]*><td><b class="place">\d{3}<.*SMR/);
  expect(html).toMatch(/<p class="name">.*Türkiye/);
  // The career is shared, so the job must not reach the later tests.
  delete career.natJob;
});

test("a league abroad shows who goes up and down there", () => {
  // One mark per place from the top, counted from 1, with a dash where the place has no zone. For
  // eng2 below, places 1 and 2 are zu, 3 to 6 zp, 7 has none, and 8 to 10 are zr.
  const zonesOf = (country: string, leagueId: string): string => {
    const abroad = career.abroad!.countries.find(({ id }) => id === country)!;
    const league = abroad.leagues.find(({ id }) => id === leagueId)!;
    const { zone } = foreignLeagueZones(career, abroad, league, league.clubs);
    return league.clubs.map((_, i) => zone(i + 1) || "-").join(" ");
  };
  expect(zonesOf("eng", "eng2")).toBe("zu zu zp zp zp zp - zr zr zr");
  expect(zonesOf("aut", "aut1")).toBe("z2 z3 z4 z4 - - zsplit - - - - zr");
  // one club from each half of the second tier
  expect(zonesOf("bih", "bih1").split(" ").slice(-3)).toEqual(["-", "zr", "zr"]);
  expect(zonesOf("bih", "bih2f")).toBe("zu - - - - -");
  expect(zonesOf("bra", "bra1")).toBe("z1 z1 z1 z1 - - - zr");
});

test("a season that is over becomes the last one when the next begins", () => {
  const england = career.abroad!.countries.find(({ id }) => id === "eng")!;
  const before = { ...england };
  const last = { table: [...england.leagues[0]!.clubs], up: [] };
  const isTold = (state: object): boolean => {
    Object.assign(england, { last }, state);
    return /Geçen sezon|Last season/.test(render({ view: "league", open: "eng/eng1" }));
  };
  // The two calls run in this order on the same country. An undefined value is still copied by
  // Object.assign, so the second call clears the mark that the first one set.
  expect([isTold({ done: true }), isTold({ done: undefined })]).toEqual([false, true]);
  // The first source clears the invented season, then the copy brings back the fields that the
  // country had before.
  Object.assign(england, { last: undefined }, before);
});

test("every tab tells what it knows, and a league that is played in full has its results", () => {
  const { open } = placeOfLeague("eng", "eng1");
  const league = { view: "league", open: String(open) };
  expect(render(league)).toContain("Oynanabilir ligden çıkar");
  expect(render(league, { league: "games" }).match(/class="row fixture"/g)).toHaveLength(5);
  expect(render(league, { league: "kings" })).toContain('class="num points"');
  // a summary has its table only, whatever was on show before
  expect(render({ view: "league", open: "swe" }, { league: "games" })).toContain("Ayrıntısız lig");
  expect(render({ view: "league", open: "xxx" })).toContain("Lig geliyor…");
  expect(render({ view: "league" })).toContain('data-wl="eng"');
  expect(render({ view: "league" }, { leagues: "outside" })).toContain('data-wl="bra"');
  expect(render({ view: "club" }, { metric: "rev" })).toContain("Yıllık gelir");
  expect(render({ view: "nation", open: "TUR" })).toContain("Bu ülkenin kadrosu henüz açıklanmadı.");
  // No tournament has been played yet, so the page falls back to the ranking although the cups are
  // chosen. This has to come before the summer is played.
  expect(render({ view: "nation" }, { nations: "cups" })).toContain("Dünya sıralaması puanı");
  playNationalSummer(career, 2028, new SeededRandom(3));
  const cups = render({ view: "nation" }, { nations: "cups" });
  expect(cups.match(/<details/g)).toHaveLength(3);
  expect(cups).toContain('data-stage="Son 16"');
});
