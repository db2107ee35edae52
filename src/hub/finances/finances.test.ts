import { expect, test, vi } from "vitest";
import type { ClubAccounts, FinanceYear } from "../../career/money/records.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { listAffiliateCandidates, signAffiliate } from "../../club/affiliate.ts";
import { dismissStaff } from "../../club/staff.ts";
import { withLanguage } from "../../i18n/language.ts";
import { formatMoney } from "../../i18n/money.ts";
import { applyDilemmaEffect } from "../../media/dilemmas/answers.ts";
import { terminateContract } from "../../transfers/player_contracts.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { clearWorldCaches, loadWorldIndex } from "../../world_data/world_store.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { moveWithSlider } from "./budget_split.ts";
import { financesPage } from "./finances_page.ts";
import { financeHistory, renderNetChart } from "./season_history.ts";

/**
 * The last year given is the running one, and those before it become finished seasons from 2026
 * on. The cast is enough because financeHistory reads just past, year and balance.
 */
const rowsOf = (...years: FinanceYear[]) => {
  const past = years.slice(0, -1).map((year, i) => ({ season: 2026 + i, year, balance: i }));
  const fin = { past, year: years.at(-1), balance: 9 } as unknown as ClubAccounts;
  return financeHistory({ season: 2026 + past.length, fin });
};

// In the case "both" the nets are 3, -1 and 0, so the scale is 3 + 1 = 4: the zero line lies at
// 75% and the bars measure 75%, 25% and 0%. Amounts are written on the most extreme year and the
// running one, hence two texts for three years. The empty case checks that a scale of 0 causes no
// division by zero.
test.each<[string, FinanceYear[], zero: string, bars: string[], written: string[]]>([
  ["gains only", [{ bilet: 2 }, { bilet: 4, maas: -3 }], "100.00", ["100.00", "50.00"], ["+€2M", "+€1M"]],
  ["losses only", [{ maas: -4 }, { maas: -1 }], "0.00", ["100.00", "25.00"], ["−€4M", "−€1M"]],
  ["both", [{ bilet: 3 }, { maas: -1 }, {}], "75.00", ["75.00", "25.00", "0.00"], ["+€3M", "€0"]],
  ["nothing yet", [{}], "0.00", ["0.00"], ["€0"]],
])("the years stand on or hang from the line of zero: %s", (_, years, zero, bars, written) => {
  const chart = withLanguage("en", () => renderNetChart(rowsOf(...years)));
  expect(chart).toContain(`--zero:${zero}%`);
  // Bars appear from oldest to newest, so the matches can be compared by position.
  expect([...chart.matchAll(/--value:([\d.]+)%/g)].map(([, value]) => value)).toEqual(bars);
  expect([...chart.matchAll(/<b>(.*?)<\/b>/g)].map(([, value]) => value)).toEqual(written);
});

test("the books of a first day, of a bad week, and what the fader does", () => {
  const career = madeCareer("goztepe");
  const hub = newHubState();
  const page = () => withLanguage("en", () => financesPage.render(career, hub));
  expect(page()).toContain("The book starts filling up");
  const { fin } = career;
  // The text "<i>" shows that ledger entries are escaped, and round 0 puts the entry under the
  // off-season.
  Object.assign(fin, { year: { diger: 2, maas: -5 }, ledger: [{ round: 0, text: "<i>", amount: -3 }] });
  expect(page()).toMatch(/Off-season.*−€3M.*&lt;i&gt;.*Income.*\+€2M.*Expenditure.*−€5M.*Net.*−€3M/s);
  // The category diger belongs to none of the income groups, so an income of 2 from it leaves the
  // bar of sources empty.
  expect(page(), "other income has no source of its own").toContain('<span class="mix"></span>');

  const whole = fin.transferBudget + fin.wageBudget;
  // Slider value 0 means that no share goes to fees. The whole sum must turn up as wage budget, to
  // within rounding.
  financesPage.actions["budget"]!(career, "0", { hub } as HubPort);
  expect(fin.transferBudget).toBe(0);
  expect(fin.wageBudget).toBeCloseTo(whole, 2);
  // The transfer budget is already 0, so with hardly any wage budget left there is no pot to
  // divide. Both the hint and the disabled slider must show it.
  fin.wageBudget = 0.01;
  expect(page()).toMatch(/there's nothing to move/);
  expect(page()).toMatch(/data-budget[^>]* disabled/);
});

test("a manager who comes in the autumn isn't told to wait for the season's first week", () => {
  const career = madeCareer("goztepe");
  // Nothing has been booked yet in round 12, so both halves of the book show their empty text, in
  // the wording for a season under way.
  career.round = 12;
  const page = withLanguage("en", () => financesPage.render(career, newHubState()));
  expect(page).toMatch(/The book starts filling up.*The accounts start filling up/s);
  expect(page).not.toContain("first week");
});

test("what is paid on one day stands under one week", async () => {
  serveSmallWorld();
  await loadWorldIndex();
  const career = madeCareer("goztepe");
  career.round = 10;
  career.fin.balance = 100;
  dismissStaff(career, "fizyo");
  signAffiliate(career, listAffiliateCandidates(career)[0]!);
  applyDilemmaEffect(career, { cash: 1 }, {});
  terminateContract(career, getOwnSquad(career)[0]!.id);
  // Four different payments must each write one entry carrying the career's current round. The
  // cash book derives its week labels from the round, so a deviating one would split the day over
  // two headings.
  expect(career.fin.ledger.map(({ round }) => round)).toEqual([10, 10, 10, 10]);
  // The loaded world is dropped together with the stubs, so that later tests don't read it from
  // the cache.
  clearWorldCaches();
  vi.unstubAllGlobals();
});

test("last season has one income, below the accounts and in the table of all seasons", () => {
  const career = madeCareer("goztepe");
  // Income is 20 + 5 = 25, with the sales included. Were they left out anywhere, "€20M" would
  // appear on the page.
  career.fin.past = [{ season: 2025, year: { bilet: 20, satis: 5, maas: -7 }, balance: 18 }];
  const page = withLanguage("en", () => financesPage.render(career, newHubState()));
  expect(page).toMatch(/2025-26: income €25M/);
  expect(page).not.toContain("€20M");
});

test("an income is the same amount in every corner of the page, whatever came first", () => {
  const career = madeCareer("goztepe");
  // These add up to 2.95, right at the edge between two displayed values. Floating-point sums can
  // differ with the order of adding, so one place might show €2.9M and another €3M; the pattern
  // collects both spellings and accepts one.
  career.fin.year = { sponsor: 2.702, yayin: 0.147, bilet: 0.101 };
  const page = withLanguage("en", () => financesPage.render(career, newHubState()));
  expect(new Set(page.match(/€(3|2\.9)M/g))).toEqual(new Set(["€3M"]));
});

test("the figures beside the fader are those of the budgets, while it is held and afterwards", () => {
  // Stands in for HTMLInputElement, because the listener tests its target with instanceof. It has
  // just the fields that the listener touches.
  class Fader {
    dataset: Record<string, string> = { budget: "" };
    parentElement = { style: { setProperty: () => undefined } };
    value = "250";
  }
  vi.stubGlobal("HTMLInputElement", Fader);
  const career = madeCareer("goztepe");
  const hub = newHubState();
  const shown = () => {
    const page = financesPage.render(career, hub);
    const figures = [...page.matchAll(/data-of="(\w+)">([^<]+)/g)].map(([, name, text]) => [name, text]);
    return { page, figures: Object.fromEntries(figures) };
  };
  // Reads the career afresh at each call, so the same helper gives the figures before and after
  // the split.
  const budgets = () => ({
    fees: formatMoney(career.fin.transferBudget),
    wages: formatMoney(career.fin.wageBudget),
  });
  const { page, figures } = shown();
  expect(figures).toEqual(budgets());

  const held: Record<string, { textContent: string }> = {
    fees: { textContent: "" },
    wages: { textContent: "" },
  };
  let move = (_: { target: Fader }): void => undefined;
  moveWithSlider({
    // Keeps the listener that moveWithSlider registers, so that the test can call it directly.
    addEventListener: (_: string, listener: typeof move) => (move = listener),
    querySelector: (place: string) => held[/"(\w+)"/.exec(place)![1]!],
  } as unknown as HTMLElement);
  const fader = new Fader();
  // Pot and floor come from the rendered page, which ties the markup's attributes to what the
  // listener reads.
  for (const [, name, value] of page.matchAll(/data-(pot|floor)="([^"]+)"/g)) fader.dataset[name!] = value!;
  move({ target: fader });
  financesPage.actions["budget"]!(career, fader.value, { hub } as HubPort);
  // If both amounts looked alike, swapped figures would go unnoticed in the comparisons below.
  expect(budgets().fees).not.toBe(budgets().wages);
  expect(shown().figures).toEqual(budgets());
  expect({ fees: held["fees"]!.textContent, wages: held["wages"]!.textContent }).toEqual(budgets());
  vi.unstubAllGlobals();
});

test("the book also holds what is still owed for players", () => {
  const career = madeCareer("goztepe");
  const { fin, transfers, world, club } = career;
  const [man] = world.clubs[club]!.players;
  // The sum is 3.25, displayed as €3.3M, and the first instalment of 2.25 as €2.3M. Stored as
  // positive amounts, they must appear with a minus sign.
  fin.due = [
    { season: 2027, text: "Instalment", amount: 2.25 },
    { season: 2028, text: "Instalment", amount: 1 },
  ];
  transfers.bonuses = [{ player: man!.id, club: "besiktas", amount: 0.5, apps: 3 }];
  const page = withLanguage("en", () => financesPage.render(career, newHubState()));
  expect(page).toMatch(/Instalments due.*−€3.3M.*Instalment · 2027-28.*−€2.3M.*2028-29.*−€1M/s);
  expect(page).toMatch(new RegExp(`${man!.name} → [^<]+ · 3/25.*−€500K`));
});
