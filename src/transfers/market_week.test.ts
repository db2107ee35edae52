/*
 * Runs the weekly market on a small served world and checks what it leaves in the career: offers,
 * talks, letters, moves and squads. Each test builds its own career, sets up the case by changing
 * that career directly, then plays one or more weeks and reads the result back. Tests that need
 * clubs abroad wait for `worldReady` first, since `offerFromAbroad` gives up without a current
 * foreign sim. Outcomes are drawn from the season seed and the week, so several tests run through
 * many weeks or seeds and also check that the case they are about came up at all.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Career } from "../career/career.ts";
import { madeCareer } from "../career/testing/made_career.ts";
import { findOwnPlayer, findPlayer, getOwnSquad } from "../career/whereabouts.ts";
import { sendAgentPitch } from "../club/agent_pitch.ts";
import { withLanguage } from "../i18n/language.ts";
import { resolveDualText } from "../i18n/markers.ts";
import { findAnyPlayer } from "../world_data/in_career/foreign_clubs.ts";
import { worldReady } from "../world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../world_data/living_world/current.ts";
import { isSimPlayerId } from "../world_data/living_world/sim_ids.ts";
import { lacksGoalkeeper, lineOf } from "../world_data/people/lines.ts";
import { playerMarketValue } from "../world_data/people/values.ts";
import { serveSmallWorld } from "../world_data/testing/small_world.ts";
import { runTransferWindowWeek } from "./market_week.ts";
import { bidForOurPlayer, offerFromAbroad, receiveOffer } from "./offers_for_ours.ts";
import type { TransferTalk } from "./records.ts";
import { answerTransferOffer } from "./sales.ts";
import { placeFreeStars } from "./summer_market.ts";
import { currentTransferWindow, getTransferWindows, nextBids, windowClosedText } from "./windows.ts";

beforeEach(serveSmallWorld);
// The sim world is set outside the career, so without this reset it would still be there for a
// following test that never waits for `worldReady`.
afterEach(() => {
  setSimWorld(undefined);
  vi.unstubAllGlobals();
});

/**
 * The club is looked up from the player, so he must already be somewhere in the career's world, at
 * a club or among the free. `more` is spread last and can therefore replace the default round 4 as
 * well as add a stance, a rival or an end.
 */
function talk(career: Career, player: number, more: Partial<TransferTalk> = {}): TransferTalk {
  const from = findAnyPlayer(career, player)!.club;
  return { player, from, round: 4, faxes: [], offers: [], spent: 0, ...more };
}

// Both rivals bid 3. The first talk has a floor of 3 and is lost to the rival; the second has a
// floor of 3.5, so the bid falls short and only the rival disappears. Week 4 is the last of the
// summer window, so the same call also expires the open offer and lets the clubs trade.
test("when a window closes, rivals come first, then everything open ends and the clubs trade", async () => {
  const career = madeCareer();
  await worldReady(career);
  const { world, transfers, contracts } = career;
  const [wanted, dear] = [world.clubs["corum"]!.players[8]!, world.clubs["rizespor"]!.players[8]!];
  const rival = { club: "galatasaray", fee: 3, score: 1.05, wage: 0.5, role: "ilk11", until: 4 } as const;
  const stance = { asking: 4, floor: 3, patience: 3, cash: 0 };
  for (const { id } of world.clubs["galatasaray"]!.players) contracts[id]!.wage = 0.1;
  transfers.talks = [
    talk(career, wanted.id, { stance, rival }),
    talk(career, dear.id, { stance: { ...stance, floor: 3.5 }, rival }),
  ];
  // Held before the week is played: closing the window puts an empty list in place of `talks`, and
  // these two could no longer be reached through the career.
  const [won, lost] = transfers.talks as [TransferTalk, TransferTalk];
  receiveOffer(career, { player: getOwnSquad(career)[5]!.id, club: "corum", fee: 2, round: 3 }, "", []);
  const letter = career.inbox.at(-1)!;
  // Squad sizes before the trading, compared at the end to show that players really changed clubs.
  const sizes = Object.values(world.clubs).map(({ players }) => players.length);

  runTransferWindowWeek(career, 4);
  expect(won.end).toBe("rival");
  expect(findPlayer(world, wanted.id)!.club).toBe("galatasaray");
  expect(lost).not.toHaveProperty("rival");
  // A talk that the closing window cuts short gets no `end`; it is just dropped from the list.
  // Only the one settled by the rival carries a reason.
  expect(lost.end).toBeUndefined();
  expect(letter.verdict).toBe("expired");
  expect(career.transfers).toMatchObject({ offers: [], talks: [], loanTalks: [], walked: {} });
  const { moves } = career.transfers;
  // Each loan in the career must have exactly one move on record, or the closing letter and the
  // loan list would tell different stories.
  expect(moves.filter(({ loan }) => loan)).toHaveLength(career.loans!.length);
  expect(moves.some(({ player }) => isSimPlayerId(player))).toBe(true);
  // Trading must not strip a club of its last goalkeeper or swell a squad beyond 32. The squad id
  // is passed along so that a failure names the club.
  for (const squad of Object.values(world.clubs)) {
    expect(lacksGoalkeeper(squad), squad.id).toBe(false);
    expect(squad.players.length, squad.id).toBeLessThanOrEqual(32);
  }
  expect(Object.values(world.clubs).map(({ players }) => players.length)).not.toEqual(sizes);
});

// The rival's bid runs until week 10, with a fee of 3 under a floor of 3.5, so it comes to
// nothing. The letter must arrive in week 10 and not again in week 11. It comes even if our own
// talks ended with "club", but not once the player has signed for us.
test.each([undefined, "club", "signed"] as const)(
  "a rival's bid that comes to nothing is heard of again, our talks over (%s) or not, unless he is ours",
  (end) => {
    const career = madeCareer();
    const player = career.world.clubs["rizespor"]!.players[8]!;
    const rival = { club: "galatasaray", fee: 3, score: 1.05, wage: 0.5, role: "ilk11", until: 10 } as const;
    const stance = { asking: 4, floor: 3.5, patience: 3, cash: 0 };
    // With `end` undefined nothing is spread, so the key stays absent as in a talk still open.
    // Round 9 keeps the talk young enough: in week 11 it is two weeks old, below the four after
    // which it would be forgotten.
    career.transfers.talks = [talk(career, player.id, { stance, rival, round: 9, ...(end && { end }) })];
    for (const week of [9, 10, 11]) runTransferWindowWeek(career, week);
    const letters = career.inbox.filter(({ title }) => title === `Kulis: ${player.name}`);
    expect(letters.map(({ round }) => round)).toEqual(end === "signed" ? [] : [10]);
  },
);

test("the letter on a closed window counts the manager's own deals", () => {
  const career = madeCareer("goztepe");
  const { moves } = career.transfers;
  const deal = { player: 1, from: "corum", to: career.club, fee: 9, round: 2 };
  // The two moves differ in name and round only. Round 2 belongs to the summer window, round 0
  // comes before it, so just one of them may appear in the letter.
  moves.push({ ...deal, name: "Pahalı Yıldız" }, { ...deal, name: "Geçen Yaz", round: 0 });
  runTransferWindowWeek(career, 4);
  // The first line of the body holds the count and each further line one move, so the number in
  // the heading can be checked against the lines below it.
  const [count, ...lines] = career.inbox.find(({ title }) => /kapandı$/.test(title))!.body;
  expect(count).toBe(`Ülkemizin kulüplerinden son transferler (${lines.length}):`);
  expect(lines.filter((line) => /Pahalı Yıldız|Geçen Yaz/.test(line))).toHaveLength(1);
});

test("clubs leave the injured where they are, though all are for sale", () => {
  // Played twice with the same setup, healthy and hurt. The healthy run shows that offers do come
  // in these weeks, so that the zero of the other can only be due to the injuries.
  const offersFor = (isHurt: boolean) => {
    const career = madeCareer("goztepe");
    const ids = getOwnSquad(career).map(({ id }) => id);
    Object.assign(career.transfers, { listed: ids, loanListed: ids });
    if (isHurt) for (const id of ids) career.status[id]!.inj = { name: "diz", weeks: 9 };
    // Stops at week 3, because week 4 closes the window and empties `offers` before they could be
    // counted.
    for (const week of [1, 2, 3]) runTransferWindowWeek(career, week);
    return career.transfers.offers.length;
  };
  expect(offersFor(false)).toBeGreaterThan(0);
  expect(offersFor(true)).toBe(0);
});

test("between the windows a talk is forgotten after four weeks", () => {
  const career = madeCareer();
  career.transfers.talks = [talk(career, career.world.free[0]!.id, { round: 10 })];
  // The talk dates from round 10. In week 13 it is three weeks old and stays; in week 14 it is
  // four weeks old and goes.
  const kept = [10, 11, 12, 13, 14].map((week) => {
    runTransferWindowWeek(career, week);
    return career.transfers.talks!.length;
  });
  expect(kept).toEqual([1, 1, 1, 1, 0]);
});

test("the winter window is announced a week ahead", () => {
  const career = madeCareer();
  // The winter window starts in week 17, so the letter belongs to week 16 and week 15 must not
  // bring it.
  const titles = [15, 16].map((week) => {
    runTransferWindowWeek(career, week);
    return career.inbox.at(-1)!.title;
  });
  expect(titles.map((title) => title === "Ara transfer dönemi açılıyor")).toEqual([false, true]);
});

// Round 17 is the first of the winter window, yet while a cup tie is still to be played in it the
// window counts as closed. Once `cupNext` is gone, the same round gives the second window (index
// 1) with five weeks left.
test("a cup game in December comes before the window that opens with the next league game", () => {
  const career = madeCareer();
  career.round = 17;
  career.cup!.rounds = [{ stage: "r5", ties: [{ home: career.club, away: "corum" }] }];
  career.cupNext = "r5";
  expect(currentTransferWindow(career)).toBeUndefined();
  expect(withLanguage("en", () => resolveDualText(windowClosedText(career)))).toMatch(/opens on .*1 January/);
  delete career.cupNext;
  expect(currentTransferWindow(career)).toMatchObject({ index: 1, left: 5 });
});

// Both clubs lose all their goalkeepers and only the best free one stays on the market, so just
// one club can be served from there. Week 10 lies outside both windows, which shows that the
// search does not depend on one.
test("a computer club without a goalkeeper has one at the end of the week, from the market or its academy", () => {
  const career = madeCareer();
  const { world, status, contracts } = career;
  const [rich, poor] = [world.clubs["galatasaray"]!, world.clubs["corum"]!];
  const keepersOf = ({ players }: typeof rich) => players.filter((player) => lineOf(player) === "GK");
  for (const squad of [rich, poor]) squad.players = squad.players.filter((player) => lineOf(player) !== "GK");
  const agents = world.free.filter((player) => lineOf(player) === "GK").sort((a, b) => b.ovr - a.ovr);
  world.free = world.free.filter((player) => lineOf(player) !== "GK" || player === agents[0]);
  runTransferWindowWeek(career, 10);
  const found = [rich, poor].flatMap(keepersOf);
  expect(found).toHaveLength(2);
  expect(found.filter((player) => player === agents[0])).toHaveLength(1);
  // A newcomer needs both a status and a contract; if either is missing the expression is
  // undefined and the test fails with his id.
  for (const { id } of found) expect(status[id] && contracts[id], String(id)).toBeDefined();
  expect(keepersOf(world.clubs[career.club]!).length).toBeGreaterThan(0);
});

// The first two free players are turned into a star and an even better one, while the rest stay as
// they are. Both must leave the free list without landing at the manager's club.
test("no star is left for whoever taps first", async () => {
  const career = madeCareer();
  await worldReady(career);
  const { world, season } = career;
  const [star, wonder, ...others] = world.free;
  Object.assign(star!, { ovr: 13.5, born: 2000 });
  // no club in the world could pay a fee for him
  Object.assign(wonder!, { ovr: 18.5, born: 2006 });
  const id = star!.id;
  placeFreeStars(career, new Map());
  expect(world.free).not.toContain(star);
  expect(world.free).not.toContain(wonder);
  const { player, to } = career.transfers.moves[1]!;
  expect(to).not.toBe(career.club);
  // The move may carry the star's own id or a sim id; either is accepted.
  expect(player === id || isSimPlayerId(player)).toBe(true);
  // Whoever is worth more than 1.5 has to be gone, while the others must still be there in the
  // same order.
  const left = others.filter((other) => playerMarketValue(other, season) <= 1.5);
  expect(world.free).toEqual(left);
});

// Every player gets a move to our club in round 1, and all are put up for sale. In summer no fee
// may be offered for them; by winter the ban has run out and bids must come.
test("whom we have just signed nobody buys before the next window", () => {
  const career = madeCareer("goztepe");
  const { transfers } = career;
  for (const { id: player, name } of getOwnSquad(career)) {
    transfers.moves.push({ player, name, from: "serbest", to: career.club, fee: 0, round: 1 });
  }
  transfers.listed = getOwnSquad(career).map(({ id }) => id);
  const [summer, winter] = getTransferWindows(career).map(({ from, to }) => {
    // `career.round` itself is the counter, so the career and the week passed in agree. The loop
    // stops short of `to`, the closing week, which would empty the offers before they are counted.
    // Loans are left out below because a recent arrival may still be asked for on loan.
    for (career.round = from; career.round < to; career.round++) runTransferWindowWeek(career, career.round);
    return transfers.offers.filter(({ loan }) => !loan).length;
  });
  expect(summer).toBe(0);
  expect(winter).toBeGreaterThan(0);
});

test("nobody opens far below what one of ours is worth, however little he has", async () => {
  const career = madeCareer();
  await worldReady(career);
  // Bids are drawn directly for 60 rounds and no window closes in between, so the offers pile up.
  // There is at most one for each player, since those with an open offer are skipped.
  for (let round = 1; round <= 60; round++) {
    offerFromAbroad(career, round, new Set());
    bidForOurPlayer(career, round, new Set());
  }
  const { offers } = career.transfers;
  const isAbroad = ({ club }: (typeof offers)[number]): boolean => !(club in career.world.clubs);
  // At least one offer from abroad and at least one from a club in the country, so the check below
  // covers both ways a fee is drawn.
  expect([offers.some(isAbroad), offers.every(isAbroad)]).toEqual([true, false]);
  for (const { player, fee } of offers) {
    const value = playerMarketValue(findOwnPlayer(career, player)!, career.season);
    // From abroad the fee is the value times at least 1 times at least 0.9, which stays above 0.8
    // of the value even after rounding.
    expect(fee).toBeGreaterThan(0.8 * value);
  }
});

// Every offer is refused at once, which frees the player for new bids. The highest fee is kept for
// each pair of player and club, as a refusal binds only the club that made the bid. `returns`
// makes sure that some club did come back.
test("who has been refused comes back with more, or as much", async () => {
  const career = madeCareer();
  await worldReady(career);
  const { transfers } = career;
  const best = new Map<string, number>();
  let returns = 0;
  for (let round = 1; round <= 300; round++) {
    offerFromAbroad(career, round, new Set());
    bidForOurPlayer(career, round, new Set());
    for (const { id, player, club, fee } of transfers.offers) {
      const before = best.get(`${player} ${club}`);
      if (before !== undefined) returns++;
      expect(fee).toBeGreaterThanOrEqual(before ?? 0);
      best.set(`${player} ${club}`, fee);
      answerTransferOffer(career, id, false);
    }
  }
  expect(returns).toBeGreaterThan(0);
});

// Odd seeds put the career in round 4, the window's last week, and even seeds in round 2. Nothing
// may be added in round 4, so the count there is 1 only if a pitch was already made. After 59
// seeds there is still a single letter, however many chances round 2 gave.
test("an agent proposes a man of our level once a window, and not on its last day", async () => {
  const career = madeCareer("corum");
  await worldReady(career);
  const { length } = career.inbox;
  const pitches = (): number[] => career.inbox.slice(length).map(({ pitch }) => pitch!);
  for (let seed = 1; seed < 60; seed++) {
    Object.assign(career, { seed, round: seed % 2 ? 4 : 2 });
    sendAgentPitch(career);
    if (career.round === 4) expect(pitches().length).toBe(career.pitched ? 1 : 0);
  }
  expect(pitches()).toHaveLength(1);
  expect(findAnyPlayer(career, pitches()[0]!)).toBeDefined();
});

test("bids come when the manager is told that they will, and not on a window's last day", () => {
  const career = madeCareer();
  const [summer, winter] = getTransferWindows(career);
  career.transfers.loanList = getOwnSquad(career).map(({ id }) => id);
  const told = new Map<number, string>();
  // `nextId` goes up with each offer received and is never set back when a window closes, so it
  // still tells that an offer came after the list has been emptied.
  const first = career.transfers.nextId;
  for (career.round = 1; career.round <= 34; career.round++) {
    told.set(career.round, nextBids(career));
    const { nextId } = career.transfers;
    runTransferWindowWeek(career, career.round);
    // What the manager was told is recorded before the week is played. Bids may fail to come in a
    // week marked "now", but they must not come in another.
    if (career.transfers.nextId > nextId) expect(told.get(career.round), `week ${career.round}`).toBe("now");
  }
  expect(career.transfers.nextId).toBeGreaterThan(first);
  // In numbers these are weeks 1, 4, 16, 17, 21 and 34. On the last week of summer bids come
  // "later", as winter is still ahead; on the last week of winter none follow, hence "never".
  const weeks = [1, summer.to, winter.from - 1, winter.from, winter.to, 34];
  expect(weeks.map((week) => told.get(week))).toEqual(["now", "later", "later", "now", "never", "never"]);
});
