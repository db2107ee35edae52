/*
 * Plays the transfer market through its page: the tests tap actions by name, draw the page in
 * English and check its markup along with the career and the hub. openMarket gives each test a
 * career with money and a small desk of helpers around it. Several tests change budgets, rounds or
 * loans directly in the career between two drawings, which works because the page is drawn anew
 * from the career on each call. Others call the search and the fee steps without the page.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { findOwnPlayer, findPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import { withLanguage } from "../../i18n/language.ts";
import type { PlayerId } from "../../model/ids.ts";
import { expectTerms } from "../../transfers/our_bids.ts";
import { findTransferTalk } from "../../transfers/talks.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { playerMarketValue } from "../../world_data/people/values.ts";
import type { HubPort, Outcome } from "../page.ts";
import { type HubState, newHubState } from "../state.ts";
import { marketPage } from "./market_page.ts";
import { nextFee } from "./paper.ts";
import { searchMarketPlayers } from "./search.ts";
import { type MarketFilter, marketFilter } from "./view.ts";

interface Desk {
  career: Career;
  hub: HubState;
  page(): string;
  tap(action: string, value?: string | number): Outcome | void;
  /** nobody: the list */
  open(id?: PlayerId): void;
}

/** A manager with money, at the market. */
function openMarket(): Desk {
  // The limits are generous, so that money stands in the way only where a test lowers them.
  const career = madeCareer();
  Object.assign(career.fin, { transferBudget: 60, wageBudget: 200 });
  const hub = newHubState();
  hub.place = { tab: "transfer", profiles: [] };
  // The port has nothing but the hub, so an action tapped here must not need more of it, such as
  // redraw.
  const go = { hub } as HubPort;
  return {
    career,
    hub,
    page: () => withLanguage("en", () => marketPage.render(career, hub)),
    // Values become text, as actions expect them; tapping without a value sends an empty string,
    // which switches an on-off choice off.
    tap: (action, value = "") =>
      withLanguage("en", () => marketPage.actions[action]!(career, String(value), go)),
    open(id) {
      // Without an id the key is left out altogether, which the page takes as the list.
      hub.place = { tab: "transfer", profiles: [], ...(id !== undefined && { open: id }) };
      // Must follow the new place, as arrive checks who is open and drops the id if there is no
      // deal about him.
      marketPage.arrive!(career, hub);
    },
  };
}

const reserveOf = (career: Career, club = "corum"): PlayerId => career.world.clubs[club]!.players[12]!.id;

test("the list holds whom we could sign, in the order asked for, free agents behind the clubs", () => {
  const { career, hub } = openMarket();
  // A small budget makes the difference between searches with and without fits visible.
  career.fin.transferBudget = 2;
  // Lays the change over a copy, so one search does not affect the filter of the next.
  const search = (change: Partial<MarketFilter>) =>
    searchMarketPlayers(career, { ...marketFilter(hub), ...change });
  const byValue = search({ sort: { key: "value", direction: -1 } });
  const values = byValue.map(({ value }) => value);
  expect(values[0]).toBeLessThanOrEqual(2);
  expect(values).toEqual([...values].sort((a, b) => b - a));
  expect(byValue.some(({ club }) => club === career.club)).toBe(false);
  expect(byValue).toHaveLength(60);
  expect(search({ fits: false, sort: { key: "value", direction: -1 } })[0]!.value).toBeGreaterThan(2);

  // With the clubs in falling order the free agents come first: once their number is cut off the
  // front, none may be left.
  const lastFirst = search({ sort: { key: "club", direction: -1 } }).map(({ club }) => club);
  const free = lastFirst.filter((club) => club === "serbest").length;
  expect(free).toBeGreaterThan(0);
  expect(lastFirst.slice(free)).not.toContain("serbest");
  // In rising order they stand behind the clubs, too far back to be among the rows returned.
  expect(search({ sort: { key: "club", direction: 1 } }).map(({ club }) => club)).not.toContain("serbest");
  const ages = search({ sort: { key: "age", direction: -1 } });
  // Players born in the same year form a tie, which must be settled by value, highest first.
  const oldest = ages.filter(({ player }) => player.born === ages[0]!.player.born);
  expect(oldest.map(({ value }) => value)).toEqual(oldest.map(({ value }) => value).sort((a, b) => b - a));
  expect(search({ scope: "europe", line: "free" })).toEqual([]);
});

test("a player who has just left is no longer on the list", () => {
  const { career, page, tap, open } = openMarket();
  tap("mline", "free");
  tap("mcol", "value");
  // The first row's id is read from the markup, so the test signs whoever the list offers.
  const id = Number(/data-market="(\d+)"/.exec(page())![1]);
  open(id);
  expect(page()).toContain("data-sit");
  tap("sit");
  // His wage demand is doubled before the proposal, and the signing is still expected to go
  // through.
  findTransferTalk(career, id)!.want!.ask.wage *= 2;
  expect(tap("propose")).toEqual({ changed: true });
  expect(findOwnPlayer(career, id)).toBeDefined();
  expect(page()).toMatch(/Transfer complete.*has signed for/s);
  open();
  expect(page()).not.toContain(`data-market="${id}"`);
  // one from abroad has a new id by now
  Object.assign(findTransferTalk(career, id)!, { player: 1_000_001, to: id });
  open(1_000_001);
  expect(page()).toContain("Transfer complete");
});

test("a low bid is answered; his page opens again where the talks stand, and leads on to his agent", () => {
  const { career, page, tap, open } = openMarket();
  const id = reserveOf(career);
  open(id);
  expect(page()).toMatch(/offer 1<.*data-dmode="loan".*data-send/s);
  // Four steps below the suggested fee are low enough for the club to name its own price instead
  // of agreeing.
  for (let i = 0; i < 4; i++) tap("fee", -1);
  tap("send");
  const talk = findTransferTalk(career, id)!;
  const asked = talk.faxes[0]!.fee!;
  expect(page()).toContain(`data-take="${asked}"`);
  expect(page()).not.toContain("data-dmode");

  // Looks at another player and comes back, to show that the talks are kept. The fee isn't touched
  // afterwards, so the second bid shows that the paper now starts from the asked price.
  open(reserveOf(career, "goztepe"));
  open(id);
  tap("final", "on");
  tap("final", "");
  tap("send");
  expect(talk.faxes[1]!.bid).toMatchObject({ fee: asked });
  expect(talk.agreed).toBeDefined();
  expect(page()).toMatch(/Draft contract.*data-propose/s);
  expect(page().indexOf("data-propose"), "above his card").toBeLessThan(page().indexOf("player-card"));
});

test("the first offer for a man who takes the whole budget leaves room for his agent, and his injury is no secret", () => {
  const { career, page, tap, open } = openMarket();
  const id = reserveOf(career);
  const place = findPlayer(career.world, id)!;
  const value = playerMarketValue(place.player, career.season);
  // The budget equals his value exactly, so a first offer at full value would leave nothing for
  // the agent.
  career.fin.transferBudget = value;
  career.status[id]!.inj = { name: "Adale", weeks: 6 };
  open(id);
  expect(page()).toMatch(/class="plate".*Injured · 6.*for his agent and signing-on fee.*data-send/s);
  expect(page()).not.toContain("Over budget with");
  tap("send");
  const { fee } = findTransferTalk(career, id)!.faxes[0]!.bid;
  // Fee and costs together must fit the budget, yet the fee may not fall to 80% of his value or
  // lower.
  expect(fee + expectTerms(career, place, fee).costs).toBeLessThanOrEqual(value);
  expect(fee).toBeGreaterThan(0.8 * value);
  // Four steps up go beyond the budget. The page warns of it but keeps the send key, as it does
  // for the wages below.
  for (let i = 0; i < 4; i++) tap("fee", 1);
  expect(page()).toMatch(/Over budget with.*data-send/s);
  career.fin.wageBudget = 0;
  expect(page()).toMatch(/Not enough wage budget.*data-send/s);
});

test("what the board cannot pay is not offered; the wages are named first", () => {
  const { career, page, tap, open } = openMarket();
  const [agent] = career.world.free;
  open(agent!.id);
  tap("sit");
  expect(page()).toMatch(/data-propose>/);
  // Both budgets are empty, so both complaints would apply; the wages must be the one shown. With
  // the wage budget restored, the transfer budget is named.
  Object.assign(career.fin, { transferBudget: 0, wageBudget: 0 });
  tap("sign", 1);
  expect(page()).toMatch(/Not enough wage budget.*data-propose disabled/s);
  career.fin.wageBudget = 500;
  expect(page()).toMatch(/Not enough transfer budget.*data-propose disabled/s);

  const { born } = agent!;
  // The youth role is offered at 21 and gone at 22, so these two years mark its limit.
  agent!.born = career.season - 21;
  expect(page()).toContain('data-role="genc"');
  agent!.born = career.season - 22;
  expect(page()).not.toContain('data-role="genc"');
  agent!.born = born;
});

test("in the winter a loan runs to the season's end, with an option always", () => {
  const { career, page, tap, open } = openMarket();
  open(reserveOf(career));
  tap("dmode", "loan");
  tap("lspan", "half");
  expect(page()).toMatch(/chip on" aria-pressed="true" data-lspan="half"/);
  tap("lopt", 2);
  expect(page()).toMatch(/chip on" aria-pressed="true" data-lspan="season"/);
  // Removes the option and picks the half season again, so that the draft holds "half" when the
  // winter begins and the page has to overrule it.
  tap("lopt", 0);
  tap("lspan", "half");
  career.round = 18;
  tap("dmode", "loan");
  expect(page()).toMatch(/data-lspan="half" disabled.*chip on" aria-pressed="true" data-lspan="season"/s);
});

test("nobody is bought after the window; who is on loan stands in the list, but has no desk, nor have ours", () => {
  const { career, hub, page, open } = openMarket();
  // Round 9 lies outside the windows: the desk is still drawn, but its send key is disabled.
  career.round = 9;
  const id = reserveOf(career);
  open(id);
  expect(page()).toMatch(/CLOSED.*The transfer window is closed; it opens on.*data-send disabled/s);
  const loan = { season: 2026, round: 1, fee: 0, span: "half", share: 0.5, option: 0 } as const;
  career.loans = [{ ...loan, player: id, from: "corum", to: "goztepe" }];
  expect(page()).toMatch(/is on loan<.*he returns to his club at mid-season/s);
  // One of our own has no deal here, so arrive must take him out of the place again.
  open(getOwnSquad(career)[0]!.id);
  expect(hub.place.open).toBeUndefined();
  // Takes the first row of a search that ignores the budget. A second career supplies the player,
  // who is then lent in the first one and must still head its list.
  const dearest = (at: Career) => searchMarketPlayers(at, { ...marketFilter(hub), fits: false })[0]!;
  const { player, club } = dearest(openMarket().career);
  const { id: lent } = player as CareerPlayer;
  career.loans = [{ ...loan, player: lent, from: career.club, to: club }];
  expect(dearest(career).player).toMatchObject({ id: lent });
  open(lent);
  expect(page()).toMatch(/is on loan</);
});

test("fees go up and down in the steps of their size", () => {
  // The step depends on direction: from 1 it is 0.05 down but 0.1 up. Going down stops at 0.
  expect([1, 5, 0.005, 0].map((fee) => nextFee(fee, -1))).toEqual([0.95, 4.9, 0, 0]);
  expect([1, 0, 0.95].map((fee) => nextFee(fee, 1))).toEqual([1.1, 0.005, 1]);
});
