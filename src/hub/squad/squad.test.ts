/*
 * Checks the squad page, the player card and their helpers through what they render and how the
 * career changes. openSquad gives each test that needs one its own career and hub, lets it press
 * keys by calling the page's actions, and renders in English so that texts can be compared. Many
 * tests change one career step by step and render again after each change, so their lines depend
 * on the order they stand in.
 */
import { expect, test, vi } from "vitest";
import type { Career } from "../../career/career.ts";
import { getU19Ids } from "../../career/squad/match_teams.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { withLanguage } from "../../i18n/language.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../world_data/living_world/current.ts";
import { simClubSquad } from "../../world_data/living_world/people_abroad.ts";
import { releasePlayer } from "../../world_data/people/player_places.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { renderPlayerCard } from "./player_card.ts";
import { squadStatusBadge, squadStatusIcons } from "./player_marks.ts";
import { conditionClass, moraleLevel } from "./player_tables.ts";
import { makeSortComparator, nextSortState, type SortState } from "./sorting.ts";
import { squadPage } from "./squad_page.ts";

/**
 * Reduces a page to its rows in order: the heading's text for a group, the id as a string for a
 * player. Tests can then compare places by index.
 */
const rowsOf = (html: string): string[] =>
  [...html.matchAll(/<tr class="group">.*?<th[^>]*>([^<]*)|<tr data-player="(\d+)"/g)].map(
    ([, group, player]) => group?.trim() ?? player!,
  );

function openSquad() {
  const career = madeCareer();
  const hub = newHubState();
  const go = { hub } as HubPort;
  return {
    career,
    hub,
    // Actions take strings, as they would from a data attribute, so numbers are converted here.
    press: (action: string, value: string | number) => squadPage.actions[action]!(career, String(value), go),
    page: () => withLanguage("en", () => squadPage.render(career, hub)),
  };
}

test("the first team stands as it would line up, each man once", () => {
  const { career, page, press } = openSquad();
  const youth = getU19Ids(career);
  // The under-19s are left out, as the first team's rows are expected to be exactly the rest.
  const squad = getOwnSquad(career).filter(({ id }) => !youth.has(id));
  const rows = rowsOf(page());
  // Eleven players and the heading itself lie between the two headings, hence 12.
  expect(rows.indexOf("Substitutes") - rows.indexOf("Starting XI")).toBe(12);
  const ids = rows.filter((row) => /^\d+$/.test(row)).map(Number);
  // Both sides use the default sort, which compares as text; the order is odd for numbers but the
  // same on both, and a player listed twice would show as an extra id.
  expect(ids.sort()).toEqual(squad.map(({ id }) => id).sort());

  const starter = ids[5]!;
  // The same key goes through three states: fixed in the eleven, left out of the squad, and free
  // again with no lock remaining.
  press("lock", starter);
  expect(career.locks[starter]).toBe("xi");
  press("lock", starter);
  expect(rowsOf(page()).indexOf(String(starter))).toBeGreaterThan(rowsOf(page()).indexOf("Not in the squad"));
  press("lock", starter);
  expect(career.locks).toEqual({});
});

test("whoever is banned in the league is in the team for a cup evening", () => {
  const { career, page } = openSquad();
  // Row 0 is the heading of the eleven, so row 5 is one of the starters.
  const starter = Number(rowsOf(page())[5]);
  // With a league match next, the ban drops him below the substitutes' heading.
  career.status[starter]!.ban = 1;
  expect(rowsOf(page()).indexOf(String(starter))).toBeGreaterThan(rowsOf(page()).indexOf("Substitutes"));
  // Makes our next match a super cup final. The ban is still there, but he is back above the
  // substitutes.
  career.superCup = { season: career.season, semis: [], final: { home: career.club, away: "corum" } };
  career.cupNext = "sfinal";
  expect(rowsOf(page()).indexOf(String(starter))).toBeLessThan(rowsOf(page()).indexOf("Substitutes"));
});

test("whom we have lent out is listed with his games over there", () => {
  const { career, page } = openSquad();
  // Somebody already in the other club's squad plays the part of our lent man; the loan below
  // names us as the lender.
  const [player] = career.world.clubs["corum"]!.players;
  const loan = { season: 2026, round: 3, fee: 0, span: "season", share: 0.5, option: 0 } as const;
  career.loans = [{ ...loan, player: player!.id, from: career.club, to: "corum" }];
  // The numbers under "before" are taken off, as they were earned before the loan: 12 - 2 = 10
  // games, 5 - 1 = 4 goals, and a rating sum of 82 - 12 = 70 over 10 games gives 7.0.
  Object.assign(career.status[player!.id]!, {
    ...{ apps: 12, goals: 5, assists: 0, rsum: 82 },
    before: { apps: 2, goals: 1, assists: 0, rsum: 12 },
  });
  expect(page()).toMatch(/10 apps, 4 goals · avg 7.0/);
});

test("a card names no bids that cannot come any more", () => {
  const { career, hub } = openSquad();
  const { id } = getOwnSquad(career)[8]!;
  career.transfers.listed = [id];
  // One career is moved through three rounds, which fall inside a window, between windows and
  // after the last chance for bids.
  const notes = [1, 10, 30].map((round) => {
    career.round = round;
    const card = withLanguage("en", () => renderPlayerCard(career, id, { hub }));
    // Captures the small note that follows the key of a listed player.
    return /Transfer listed · remove<.*?<small>(.*?)</s.exec(card)?.[1];
  });
  expect(notes).toEqual([
    "clubs bid more often, even below his value",
    "clubs bid once the next window opens",
    "no more bids this season",
  ]);
});

test("a column sorts both ways, and the third tap brings the groups back", () => {
  const { career, page, press } = openSquad();
  const [rated, other] = getOwnSquad(career);
  // The only form set by hand. He leads on the first tap, which sorts downwards, right under the
  // "Sorted" heading, and ends last on the second.
  career.status[rated!.id]!.form = [6.1];
  press("ssort", "form");
  expect(rowsOf(page()).slice(0, 2)).toEqual(["Sorted", String(rated!.id)]);
  press("ssort", "form");
  expect(rowsOf(page()).at(-1)).toBe(String(rated!.id));
  press("ssort", "form");
  expect(rowsOf(page())[0]).toBe("Starting XI");

  // Sorting by selection puts a player who is locked out at the very end.
  career.locks[other!.id] = "out";
  press("ssort", "pick");
  expect(rowsOf(page()).at(-1)).toBe(String(other!.id));

  const down: SortState = { key: "age", direction: -1 };
  // Without allowNone the tap after the unusual direction turns the sort round again instead of
  // clearing it.
  expect(nextSortState(down, "age", 1)).toEqual({ key: "age", direction: 1 });
  // A function, because the comparator picks up the language when it is made. English treats ö
  // like o, so Önal, Öz and ozan are ordered by their later letters; Turkish has ö as a letter of
  // its own after o, which puts ozan first.
  const sortNames = () => ["Öz", "ozan", "Önal"].sort(makeSortComparator((name) => name, 1));
  expect(withLanguage("en", sortNames)).toEqual(["Önal", "Öz", "ozan"]);
  expect(withLanguage("tr", sortNames)).toEqual(["ozan", "Önal", "Öz"]);
});

test("what keeps a player out goes before all else that can be said of him", () => {
  const { career } = openSquad();
  const { id } = getOwnSquad(career)[0]!;
  const status = career.status[id]!;
  const badge = () => withLanguage("en", () => squadStatusBadge(status)?.text);
  // The count that triggers the warning and the one that is shown are set apart on purpose, to
  // tell which is which.
  Object.assign(status, { yellows: 3, ycards: 7 });
  expect(badge()).toBe("7 yellows");
  status.yellows = 4;
  expect(badge()).toBeUndefined();
  // Ban and injury together: the injury is named, with its weeks and not the ban's matches.
  Object.assign(status, { ban: 2, inj: { name: "Adale", weeks: 5 } });
  expect(badge()).toBe("injured · 5");

  career.captain = id;
  career.transfers.listed = [id];
  // Three marks apply, yet only two are expected, so the transfer listing is the one cut off.
  const icons = squadStatusIcons(career, id, squadStatusBadge(status));
  expect([...icons.matchAll(/icons\/(\w+)/g)].map(([, name]) => name)).toEqual(["injured", "captain"]);
});

test("limits belong to the lower step", () => {
  // Values right on the limits: for morale they go outwards from the middle, while a condition of
  // 0.85 is no longer high and 0.73 no longer mid.
  expect([0.45, 0.15, -0.15, -0.45].map(moraleLevel)).toEqual([4, 3, 1, 0]);
  expect([0.86, 0.85, 0.73].map(conditionClass)).toEqual(["high", "mid", "low"]);
});

test("a card shows whoever can be found, and offers only what can be done with him", () => {
  const { career, hub } = openSquad();
  const { world, season } = career;
  const cardOf = (id: number, at = hub) =>
    withLanguage("en", () => renderPlayerCard(career, id, { hub: at }));
  const squad = getOwnSquad(career);
  const keeper = squad.find(({ roles }) => roles[0] === "GK")!;
  const striker = squad.find(({ roles }) => roles[0] === "ST")!;
  // An id that belongs to nobody gives an empty card and no error.
  expect(cardOf(-1)).toBe("");
  // A goalkeeper is offered the goalkeepers' training group and shown their attributes; the
  // striker below must have neither.
  expect(cardOf(keeper.id)).toMatch(/data-focus.*value="\d+:kaleci".*Goalkeeping.*Reflexes/s);
  expect(cardOf(striker.id)).not.toMatch(/Reflexes|:kaleci/);

  // Four roles: the card names the first two and counts the others as "+2".
  striker.roles = ["ST", "AML", "AMR", "MC"];
  career.locks[striker.id] = "xi";
  expect(cardOf(striker.id)).toMatch(/Striker, Left winger \+2.*class="stamp">Starting XI/s);
  // One week has to read as a single game, with a no-break space after the number.
  career.status[striker.id]!.inj = { name: "Adale", weeks: 1 };
  expect(cardOf(striker.id)).toContain("Injured · 1\u00a0game<");

  const loan = { season, round: 1, fee: 0, span: "half", share: 0.6, option: 2 } as const;
  // The striker is now borrowed by us: the share of 0.6 reads as 60% on our side, and individual
  // training disappears though he is in our squad.
  career.loans = [{ ...loan, player: striker.id, from: "galatasaray", to: career.club }];
  expect(cardOf(striker.id)).toMatch(/from .*until the end of the season.*60% of wages paid by us/s);
  expect(cardOf(striker.id)).not.toContain("data-focus");

  // Changes the world itself. The released goalkeeper loses his shirt number, and his wage gives
  // way to the free transfer.
  releasePlayer(world, keeper.id, season);
  expect(cardOf(keeper.id)).toMatch(/class="number">–<.*Free agent.*free transfer/s);
});

test("of a player abroad the card tells what his profile knows; our own on loan is not for us to buy", async () => {
  serveSmallWorld();
  const { career, hub } = openSquad();
  // The world abroad has to be ready before a squad can be taken from it, and the small world must
  // be served before that.
  await worldReady(career);
  const cardOf = (id: number) => withLanguage("en", () => renderPlayerCard(career, id, { hub }));
  const [stranger] = simClubSquad("ksa.1-a")!.players;
  expect(cardOf(stranger!.id)).toContain("no detailed stats");
  // The three numbers are games, goals and assists, in that order, as the card below spells them
  // out.
  career.abroad = {
    countries: [{ id: "ksa", stats: { [stranger!.id]: [11, 7, 2] } }],
  } as unknown as Career["abroad"];
  expect(cardOf(stranger!.id)).toMatch(/<b>11<\/b> apps · <b>7<\/b> goals · <b>2<\/b> assists/);
  expect(cardOf(stranger!.id)).not.toContain("Condition");

  const borrowed = career.world.clubs["corum"]!.players[3]!.id;
  // First the offer key is there, since he is simply another club's player. With the loan from us
  // it must go, although he still stands in the same squad.
  expect(cardOf(borrowed)).toContain("data-bid");
  const loan = { season: 2026, round: 1, fee: 0, span: "season", share: 0.5, option: 0 } as const;
  career.loans = [{ ...loan, player: borrowed, from: career.club, to: "corum" }];
  expect(cardOf(borrowed)).not.toContain("data-bid");
  // The world abroad and the stubbed globals are shared beyond this test, so they are put back at
  // its end.
  setSimWorld(undefined);
  vi.unstubAllGlobals();
});
