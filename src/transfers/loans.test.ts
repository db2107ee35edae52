/*
 * Follows loans from the first bid to the return, the purchase or the archive, on a small served
 * world. The tests set contracts, budgets or appearances directly on a made career, then run the
 * real functions and look at what the career holds afterwards. Some call `makeLoan` directly to
 * have a loan at once; others go through `checkLoanBid` to test the haggling.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Career } from "../career/career.ts";
import { closeSeasonIfDone } from "../career/flow/close_season.ts";
import { endLeagues, madeCareer } from "../career/testing/made_career.ts";
import { findOwnPlayer, getOwnSquad } from "../career/whereabouts.ts";
import { clubLevelOrDefault } from "../model/club_registry.ts";
import { findAnyPlayer } from "../world_data/in_career/foreign_clubs.ts";
import { worldReady } from "../world_data/in_career/world_in_step.ts";
import { getSimWorld, setSimWorld } from "../world_data/living_world/current.ts";
import { playerMarketValue } from "../world_data/people/values.ts";
import { serveSmallWorld } from "../world_data/testing/small_world.ts";
import { decideLoanOption, processLoanOptions } from "./loan_options.ts";
import { checkLoanBid } from "./loan_talks.ts";
import { countBetterPlayers } from "./loan_terms.ts";
import { endLoans, makeLoan } from "./loans.ts";
import type { LoanTerms } from "./records.ts";
import { sellPlayer } from "./sales.ts";

beforeEach(serveSmallWorld);
afterEach(() => {
  // The simulated world is shared by all tests in the module, so one that loads it would otherwise
  // leave it to the next. Stubbed globals also stay until they are undone.
  setSimWorld(undefined);
  vi.unstubAllGlobals();
});

/**
 * A plain loan to build on: tests spread it and change only what matters to them.
 */
const terms = { span: "season", share: 0.5, fee: 0, option: 0 } as const;
/**
 * Skips the first 14 of the club's list and gives the ids of the rest, as candidates for a loan.
 */
const borrowable = ({ world }: Career, club: string): number[] =>
  world.clubs[club]!.players.slice(14).map(({ id }) => id);
/**
 * Always the man at index 20, so tests that change his year of birth must use the same index.
 */
const reserve = ({ world }: Career, club = "corum"): number => world.clubs[club]!.players[20]!.id;

test("half loans end in the middle of the season, all others with it", () => {
  const career = madeCareer();
  const [lent, withOption] = [getOwnSquad(career)[10]!, getOwnSquad(career)[11]!];
  // His contract has to outlast the season: one that ends now would leave him out of the message,
  // and the second title expected below would be missing.
  career.contracts[withOption.id]!.until = career.season + 2;
  makeLoan(career, lent.id, career.club, "corum", { ...terms, span: "half" }, 2);
  // Asked for as "half", but the option makes it a loan for the season, so it must survive the end
  // of the half loans below.
  makeLoan(career, withOption.id, career.club, "corum", { ...terms, span: "half", option: 5 }, 2);
  expect(career.contracts[lent.id]!.lent).toBe(0.5);
  endLoans(career, 17, "half");
  expect(career.loans).toMatchObject([{ player: withOption.id, span: "season" }]);
  expect(findOwnPlayer(career, lent.id)).toBeDefined();
  // The mark for the shared wage has to go, not just become zero.
  expect(career.contracts[lent.id]).not.toHaveProperty("lent");
  endLoans(career, 34, "all");
  expect(findOwnPlayer(career, withOption.id)).toBeDefined();
  const titles = career.inbox.map(({ title }) => title);
  expect(titles.slice(-2)).toEqual(["Devre arası: kiralıklar bitti", "Kiralıklar bitti"]);
});

test("of those lent out for the season only who stays is said to be back", () => {
  const career = madeCareer();
  const [stays, leaves] = [getOwnSquad(career)[10]!, getOwnSquad(career)[11]!];
  for (const { id } of [stays, leaves]) makeLoan(career, id, career.club, "corum", terms, 2);
  // The two differ only in their contracts: one runs on, the other ends with this season.
  career.contracts[stays.id]!.until = career.season + 2;
  career.contracts[leaves.id]!.until = career.season;
  endLoans(career, 34, "all");
  // Those who are back form the first line of the message.
  const [line] = career.inbox.at(-1)!.body;
  expect(line).toContain(stays.name);
  expect(line).not.toContain(leaves.name);
});

test("all options are paid out of one purse, and who is bought gets a contract that outlives the summer", () => {
  const career = madeCareer();
  const players = career.world.clubs["corum"]!.players.slice(16, 19).map(({ id }) => id) as [
    number,
    number,
    number,
  ];
  // Three options at 4 each would cost 12, but the purse holds 6. The first leaves 2, too little
  // for a second.
  Object.assign(career.fin, { transferBudget: 1, balance: 6 });
  for (const id of players) {
    makeLoan(career, id, "corum", career.club, { ...terms, option: 4 }, 2);
    career.contracts[id]!.until = career.season + 1;
  }
  processLoanOptions(career, 34);
  expect(career.inbox.filter(({ loanOpt }) => loanOpt !== undefined)).toHaveLength(3);
  // `decideLoanOption` gives undefined when the decision stands and a reason when it can't be
  // carried out. The first yes already ties up its 4, though nothing is paid until the loans end.
  // Saying no to the second is possible, but brings no money for a later yes.
  expect(decideLoanOption(career, players[0], true)).toBeUndefined();
  expect(decideLoanOption(career, players[1], true)).toBeDefined();
  expect(decideLoanOption(career, players[1], false)).toBeUndefined();
  expect(decideLoanOption(career, players[1], true)).toBeDefined();
  endLoans(career, 34, "all");
  expect(players.map((id) => findOwnPlayer(career, id) !== undefined)).toEqual([true, false, false]);
  // It ran until `season + 1` before, so only a new contract can end later.
  expect(career.contracts[players[0]]!.until).toBeGreaterThan(career.season + 1);
  // The price of 4 takes the balance from 6 to 2, and the transfer budget stops at 0 instead of
  // going below.
  expect(career.fin).toMatchObject({ transferBudget: 0, balance: 2 });
});

test("a player sold by an option owes his former club its share as well", () => {
  const career = madeCareer();
  const player = getOwnSquad(career)[12]!;
  // Corum is owed 30% of what his next sale brings.
  career.transfers.sellOn = { [player.id]: { club: "corum", pct: 0.3 } };
  const option = playerMarketValue(player, career.season);
  makeLoan(career, player.id, career.club, "galatasaray", { ...terms, option }, 2);
  career.status[player.id]!.apps = 30;
  processLoanOptions(career, 34);
  // Read before the loans end, because the sale is booked there and not when the options are
  // processed.
  const { balance } = career.fin;
  endLoans(career, 34, "all");
  // Of an option of 10, 3 would go to Corum and 7 stay with us.
  expect(career.fin.balance).toBeCloseTo(balance + 0.7 * option, 2);
});

test("a club lends on its terms, and only a man who would play", () => {
  const career = madeCareer();
  // Plenty of wage room, so that no bid fails on our side before the club has answered.
  Object.assign(career.fin, { wageBudget: 200 });
  // The highest rated man has fewer than eleven better ones at his club, so no terms would help.
  const best = [...career.world.clubs["corum"]!.players].sort((a, b) => b.ovr - a.ovr)[0]!;
  expect(checkLoanBid(career, best.id, terms).kind).toBe("reject");
  const id = reserve(career, "rizespor");
  // Old enough not to be a youngster, for a prospect would be lent without an option or not at
  // all.
  career.world.clubs["rizespor"]!.players[20]!.born = 1998;
  // we are far bigger: it wants to be able to sell him
  const first = checkLoanBid(career, id, { ...terms, share: 0.25 });
  // Both the option and the share are wrong in this bid, but the option is asked for first; the
  // share follows in the second answer.
  expect(first).toMatchObject({ kind: "counter", terms: { span: "season" } });
  expect(first.terms!.option).toBeGreaterThan(0);
  const second = checkLoanBid(career, id, first.terms!);
  expect(second).toMatchObject({ kind: "counter" });
  expect(second.terms!.share).toBeGreaterThan(0.25);
  // The club now agrees, and he is the one who says no. That ends the talk, so the very same bid
  // is rejected the next time.
  expect(checkLoanBid(career, id, second.terms!).kind).toBe("player");
  expect(checkLoanBid(career, id, second.terms!).kind).toBe("reject");
  career.round = 19;
  expect(checkLoanBid(career, reserve(career), { ...terms, span: "half" }).kind).toBe("closed");
});

test("the terms that a club has named can be taken after the last fax too", () => {
  const bidThrice = (): { career: Career; id: number; asked: LoanTerms } => {
    const career = madeCareer();
    Object.assign(career.fin, { wageBudget: 200 });
    const id = reserve(career, "rizespor");
    career.world.clubs["rizespor"]!.players[20]!.born = 1998;
    // Three equal bids without an option bring the same demand three times and use up all faxes.
    const replies = [1, 2, 3].map(() => checkLoanBid(career, id, { ...terms, share: 1 }));
    return { career, id, asked: replies[2]!.terms! };
  };
  const taken = bidThrice();
  // Only a no from the club is ruled out here; he may still decline himself.
  expect(checkLoanBid(taken.career, taken.id, taken.asked).kind).not.toBe("reject");
  const other = bidThrice();
  // A fee of 1 makes it a different bid, even though it is better for the club, and so it is the
  // fax too many.
  expect(checkLoanBid(other.career, other.id, { ...other.asked, fee: 1 }).kind).toBe("reject");
});

test("whoever would play comes to a far smaller club", () => {
  const career = madeCareer("mardin");
  Object.assign(career.fin, { wageBudget: 200, transferBudget: 200 });
  const { players } = career.world.clubs["galatasaray"]!;
  // He needs eleven better men for Galatasaray to let him go, and a rating well above the level of
  // Mardin to be sure of a place there.
  const star = players
    .filter((player) => countBetterPlayers(career.world, "galatasaray", player) >= 11)
    .find(({ ovr }) => ovr > clubLevelOrDefault("mardin") + 2.2)!.id;
  // Paying the full wage meets any share that a club can ask for.
  expect(checkLoanBid(career, star, { ...terms, share: 1 }).kind).toBe("accept");
  expect(findOwnPlayer(career, star)).toBeDefined();
});

test("nobody borrows a whole eleven", () => {
  const career = madeCareer("corum");
  Object.assign(career.fin, { wageBudget: 200, transferBudget: 200 });
  const generous = { ...terms, share: 1 };
  const borrow = (from: string, ids: number[]): void => {
    // `makeLoan` doesn't check the limits, so the squad can be filled without any talks.
    for (const id of ids) makeLoan(career, id, from, career.club, terms, 2);
  };
  const [next, ...others] = borrowable(career, "rizespor") as [number, ...number[]];
  borrow("rizespor", others.slice(0, 3));
  // Three from Rizespor are here already, so a fourth from there is refused.
  expect(checkLoanBid(career, next, generous)).toMatchObject({ kind: "squad" });
  const [first, second] = borrowable(career, "goztepe") as [number, number];
  // Another club may still lend; whether this bid succeeds doesn't matter, only that the limit
  // isn't the obstacle.
  expect(checkLoanBid(career, first, generous).kind).not.toBe("squad");
  // With three from each of two clubs the total of six is reached, and now a club that has lent
  // fewer is refused as well.
  borrow("samsunspor", borrowable(career, "samsunspor").slice(0, 3));
  expect(checkLoanBid(career, second, generous)).toMatchObject({ kind: "squad" });
  // that ends no talk: there may be room again
  expect(career.transfers.loanTalks!.map(({ player }) => player)).toEqual([first]);
});

test("who comes from abroad goes back there, also when nobody knows what the world looks like", async () => {
  const career = madeCareer();
  await worldReady(career);
  const { lid } = getSimWorld()!.clubs.get("eng.1-c")!.players[20]!;
  // The talk is filed under his id abroad, to see whether it learns the new one.
  career.transfers.loanTalks = [{ player: lid, from: "eng.1-c", faxes: [] }];
  const player = makeLoan(career, lid, "eng.1-c", career.club, terms, 2)!;
  // Once he is here the old id leads nowhere; the talk points to the new one through `to`.
  expect(findAnyPlayer(career, lid)).toBeUndefined();
  expect(career.transfers.loanTalks[0]!.to).toBe(player.id);
  career.status[player.id]!.apps = 12;
  // The world is taken away before the loan ends, so his return has to be remembered until it is
  // there again.
  setSimWorld(undefined);
  endLoans(career, 34, "all");
  expect(findOwnPlayer(career, player.id)).toBeUndefined();
  // Without a world to go to he mustn't end up among the free agents.
  expect(career.world.free).not.toContain(player);
  await worldReady(career);
  expect(findAnyPlayer(career, 5_000_000)).toMatchObject({ club: "eng.1-c", player: { name: player.name } });
  // The season with us goes with him into the archive, marked as a loan by `l`.
  expect(career.archive.p[5_000_000]).toMatchObject([{ c: career.club, a: 12, l: 1 }]);
});

test("each club has its own part of a season, also of one that he came back to", () => {
  const career = madeCareer();
  const { id } = getOwnSquad(career)[10]!;
  // Adds a run of matches to his figures. `rsum` is a sum over matches, not an average: 6 at 7.5
  // add 45.
  const play = (apps: number, goals: number, rating: number): void => {
    const status = career.status[id]!;
    Object.assign(status, {
      apps: status.apps + apps,
      goals: status.goals + goals,
      rsum: status.rsum + apps * rating,
    });
  };
  play(1, 0, 6);
  makeLoan(career, id, career.club, "corum", { ...terms, span: "half" }, 2);
  play(6, 2, 7.5);
  endLoans(career, 17, "half");
  // Only the matches on loan are told; the one he played for us before isn't among them.
  expect(career.inbox.at(-1)!.body.join()).toContain("6 maç, 2 gol");
  play(3, 1, 7);
  sellPlayer(career, id, "goztepe", 1, 19);
  play(4, 0, 6.5);
  endLeagues(career);
  closeSeasonIfDone(career);
  const season = { s: career.season, as: 0 };
  // Two separate entries for our club, since the stay before the loan and the one after it aren't
  // merged. The average rating is stored times 100, so 7.5 becomes 750, and only the part on loan
  // carries `l`.
  expect(career.archive.p[id]).toEqual([
    { ...season, c: career.club, a: 1, g: 0, r: 600 },
    { ...season, c: "corum", a: 6, g: 2, r: 750, l: 1 },
    { ...season, c: career.club, a: 3, g: 1, r: 700 },
    { ...season, c: "goztepe", a: 4, g: 0, r: 650 },
  ]);
});
