/*
 * Tests how a new career begins, in the home country and in a made-up one abroad. Most cases go
 * through a helper with a fixed seed and date, so that two careers differ just by the options
 * under test. They check the stored form, the effect of the manager's file and mode, the leagues
 * abroad, the money of a tight board and the assistant's report on the squad.
 */
import { expect, test } from "vitest";
import type { CoachCard } from "../../club/manager/records.ts";
import { markMoney } from "../../i18n/markers.ts";
import { rateMainRole } from "../../model/ability.ts";
import { attributeNames } from "../../model/attributes.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { countryFile, homeWorld } from "../../world_data/people/people_fixture.ts";
import { wageBill } from "../money/wage_bill.ts";
import { madeCareer } from "../testing/made_career.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { activateCareer } from "./activate_career.ts";
import { type CareerStartOptions, createCareer } from "./create_career.ts";
import { sendSquadReport } from "./first_letters.ts";

/**
 * The blank name is deliberate: the tests below expect "Hoca" in its place. Months count from
 * zero, so 7 is August, and UTC keeps the day the same in any time zone.
 */
const begin = (club: string, options?: CareerStartOptions, walkedOut = false) =>
  createCareer(club, " ", homeWorld(), 7, new Date(Date.UTC(2026, 7, 1)), undefined, walkedOut, options);

const card: CoachCard = {
  born: "1980-01-01",
  licence: "b",
  skills: { hucum: 5, savunma: 5, kondisyon: 5, kaleci: 5, genc: 5, motivasyon: 5, insan: 5, goz: 5 },
  style: "Gegenpress",
  fav: "galatasaray",
};

test("the same choices begin the same career, which a save holds whole", () => {
  const career = madeCareer();
  expect(madeCareer()).toEqual(career);
  // toEqual overlooks keys that are undefined, which JSON drops. A Map or a Date in the career
  // would not survive the round trip and would fail here.
  expect(JSON.parse(JSON.stringify(career))).toEqual(career);
  expect(career.inbox.map(({ id, from }) => [id, from])).toEqual([
    [1, "yonetim"],
    [2, "yonetim"],
    [3, "yardimci"],
    [4, "tff"],
    [5, "uefa"],
  ]);
  expect(career.world.coaches["besiktas"]).toBeUndefined();
  const predecessor = career.world.freeCoaches.at(-1)!;
  // The years have to end in a digit: "2024-2026" passes, while a spell still open as "2024-"
  // fails.
  expect(predecessor.career!.at(-1)!.y, "he no longer works there").toMatch(/\d$/);
});

test("a manager's file decides his name, how he plays and how much his board will bear", () => {
  const { manager, rep, tactics, board, inbox } = begin("galatasaray", {
    past: "pro",
    mode: "dream",
    coach: card,
  });
  expect([manager, rep, tactics.formation]).toEqual(["Hoca", 24, "4-2-3-1"]);
  // 9 for his inexperience at so great a club, which is his favourite
  expect(board).toMatchObject({ bonus: -3, conf: 57 });
  // A paragraph fewer than for the newcomer below, who begins with walkedOut set.
  expect(inbox[0]!.body).toHaveLength(4);
  const newcomer = begin("galatasaray", { past: "pro", mode: "zero" }, true);
  expect(newcomer.board.bonus).toBe(-8);
  expect(newcomer.inbox[0]!.body).toHaveLength(5);
});

test("abroad the country's own leagues are played", () => {
  // Makes six clubs for a tier with levels from 10 down to 5, so "t3x2" is the third club of tier
  // 3, at level 8.
  const clubs = (name: string) =>
    Array.from({ length: 6 }, (_, i) => ({ name: `${name}${i}`, level: 10 - i }));
  const file = countryFile([1, 2, 3].map((tier) => ({ tier, clubs: clubs(`t${tier}x`) })));
  const career = createCareer("geo.t3x2", "A", buildNationWorld(3, file), 3);
  activateCareer();
  // Arrays must match in length, so this also proves that there is exactly one deeper league and
  // that it has no results yet.
  expect(career.deep).toMatchObject([{ id: "geo3", tier: 3, results: [] }]);
  expect(career.goal.lower?.country).toBe("geo");
  expect(career.cup.fmt?.country).toBe("geo");
  expect(career.superCup).toBeUndefined();
});

test("a tight board pays what it has signed, and its letter names the money that there is", () => {
  // Both careers share club, past and mode. The difficulty alone explains any difference in money.
  const { fin, deal, inbox, level } = begin("corum", { past: "pro", mode: "dream", level: "zor" });
  const usual = begin("corum", { past: "pro", mode: "dream" }).fin;
  expect(level).toBe("zor");
  // A quarter less than usual: 10 would become 7.5. The 3 asks for agreement to within 0.0005.
  expect(fin.boardTransfer).toBeCloseTo(0.75 * usual.boardTransfer!, 3);
  // The cut must not take the budget below what the manager's contract promises him.
  expect(fin.transferBudget).toBeGreaterThanOrEqual(deal!.budget);
  expect(fin.wageBudget).toBeLessThan(usual.wageBudget);
  // Even the smaller wage budget has to cover the wages of the squad he takes over.
  expect(fin.wageBudget).toBeGreaterThan(wageBill(begin("corum")));
  const letter = String(inbox[1]!.body[0]);
  expect(letter).toContain(markMoney(fin.transferBudget));
  expect(letter).toContain(markMoney(fin.wageBudget));
});

test("the assistant names the men who stand highest in the squad list, and where we are weakest", () => {
  const career = madeCareer("corum");
  const line = (position: string) => getOwnSquad(career).filter(({ pos }) => pos === position);
  // Lowers the keepers' attributes in place, so the report, which reads the same career, must find
  // the goal the weakest position.
  for (const keeper of line("GK")) for (const name of attributeNames) keeper.attrs[name] = 3;
  // Emptied so that the report is the first letter, whatever was sent when the career began.
  career.inbox = [];
  sendSquadReport(career);
  const text = career.inbox[0]!.body.join(" ");
  // Sorts a copy, because sort would otherwise reorder the array it is given.
  const best = [...getOwnSquad(career)].sort((a, b) => rateMainRole(b) - rateMainRole(a));
  for (const { name } of best.slice(0, 3)) expect(text).toContain(name);
  // The Turkish phrase says that our weakest place is the goal.
  expect(text).toContain("en zayıf yerimiz kale");
});
