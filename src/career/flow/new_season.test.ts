import { afterEach, expect, test, vi } from "vitest";
import { setDifficulty } from "../../club/board/difficulty.ts";
import { driftClubLevel } from "../../competitions/leagues/level_drift.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { attributeNames } from "../../model/attributes.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { lacksGoalkeeper } from "../../world_data/people/lines.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { countryFile } from "../../world_data/people/people_fixture.ts";
import { waitsForBiggerClub } from "../../world_data/people/values.ts";
import type { Career } from "../career.ts";
import { clubTransferHistory } from "../club_history.ts";
import { pushInbox } from "../inbox.ts";
import { listLeagueTiers } from "../pyramid/tiers.ts";
import { getCaptainId } from "../squad/line_up.ts";
import { endLeagues, madeCareer } from "../testing/made_career.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { activateCareer } from "./activate_career.ts";
import { closeSeasonIfDone } from "./close_season.ts";
import { createCareer } from "./create_career.ts";
import { startNewSeason } from "./new_season.ts";
import { restoreCareer } from "./restore_career.ts";

// a step of the summer that writes to the manager
vi.mock("../../transfers/state.ts", async (load) => {
  const state = await load<typeof import("../../transfers/state.ts")>();
  return {
    ...state,
    renewTransfersState(career: Career) {
      state.renewTransfersState(career);
      pushInbox(career, 34, "yardimci", "Back from their loans", []);
    },
  };
});

afterEach(() => activateCareer());

/** At the end of its season, with the leagues in the order of their lists of clubs. */
function ended(career = madeCareer(), prepare: (career: Career) => void = () => undefined): Career {
  prepare(career);
  endLeagues(career);
  closeSeasonIfDone(career);
  return career;
}

function next(career: Career): Career {
  activateCareer(career);
  startNewSeason(career);
  return career;
}

test("a captain who stays keeps the armband, however old last year's signings are", () => {
  const career = ended();
  const squad = getOwnSquad(career);
  const captain = squad.find(({ id }) => id === getCaptainId(career))!;
  const signed = squad.find((player) => player !== captain && player.roles[0] !== "GK")!;
  Object.assign(captain, { born: career.season - 27 });
  Object.assign(signed, { born: career.season - 28 });
  for (const { id } of [captain, signed]) career.contracts[id]!.until = career.season + 3;
  delete career.world.clubs[career.club]!.captain;
  const others = squad.filter((player) => player !== captain);
  career.transfers.moves = others.map(({ id, name }) => ({
    player: id,
    name,
    from: "corum",
    to: career.club,
    fee: 1,
    round: 1,
  }));
  expect(getCaptainId(career)).toBe(captain.id);
  expect(getCaptainId(next(career))).toBe(captain.id);
});

test("a closed season turns into the next one, once, and always into the same", () => {
  const career = ended();
  const { relegated, lower } = career.close!;
  const copy = next(structuredClone(career));
  expect(next(career)).toEqual(copy);
  expect(career).toMatchObject({ season: 2027, round: 1, stintFrom: 1, world: { season: 2027 } });
  expect(career.close).toBeUndefined();
  expect(career.league).toEqual(expect.arrayContaining(lower.promoted));
  expect(career.lower).toEqual(expect.arrayContaining(relegated));
  for (const { clubs, fixtures, results } of listLeagueTiers(career)) {
    expect(fixtures).toHaveLength(clubs.length * (clubs.length - 1));
    expect(results).toEqual([]);
  }
  next(career);
  expect(career).toEqual(copy);
});

test.each([
  ["a season that is still played", madeCareer],
  ["a manager without a club", () => Object.assign(ended(), { sacked: 34 })],
])("nothing happens to %s", (_, make) => {
  const career = make();
  const before = structuredClone(career);
  expect(next(career)).toEqual(before);
});

test("a manager who keeps nobody still has a squad, with goalkeepers", () => {
  const career = ended(madeCareer(), (all) => {
    for (const contract of Object.values(all.contracts)) contract.until = 2027;
  });
  const before = new Set(getOwnSquad(career));
  next(career);
  const { world, contracts, status } = career;
  expect(getOwnSquad(career)).toHaveLength(16);
  expect(getOwnSquad(career).some((player) => before.has(player))).toBe(false);
  for (const squad of Object.values(world.clubs)) {
    expect(lacksGoalkeeper(squad), squad.id).toBe(false);
    for (const { id } of squad.players) expect([contracts[id], status[id]]).not.toContain(undefined);
  }
});

test("whom a club finds abroad in the summer stands among its transfers, also in a career that is loaded", () => {
  const career = ended(madeCareer("goztepe"), ({ world }) => {
    for (const { attrs } of world.clubs["rizespor"]!.players) {
      for (const name of attributeNames) attrs[name] *= 0.7;
    }
  });
  const before = new Set(Object.values(career.world.clubs).flatMap(({ players }) => players));
  next(career);
  const moves = clubTransferHistory(restoreCareer(JSON.parse(JSON.stringify(career))), "rizespor");
  const found = moves.filter(({ from, season }) => from === "" && season === 2027);
  expect(found).toHaveLength(3);
  const newcomers = career.world.clubs["rizespor"]!.players.filter((player) => !before.has(player));
  expect(newcomers.map(({ id }) => id)).toEqual(expect.arrayContaining(found.map(({ player }) => player)));
});

test("a club that becomes smaller pulls no stand down", () => {
  const career = ended(madeCareer("goztepe"), (all) =>
    Object.assign(all, { levels: { corum: 13 }, levelBase: { corum: 11 } }),
  );
  activateCareer(career);
  const seats = (): number => clubFinanceProfile("corum").capacity;
  const before = seats();
  next(career);
  expect(career.levels!["corum"]).toBeLessThan(13);
  expect(seats()).toBe(before);
  activateCareer(restoreCareer(JSON.parse(JSON.stringify(career))));
  expect(seats()).toBe(before);
  next(ended(career));
  expect(seats()).toBe(before);
});

test("orders go with the men for whom they were given", () => {
  const career = ended(madeCareer(), (all) => {
    const [leaver, stayer] = getOwnSquad(all).map(({ id }) => id);
    all.contracts[leaver!]!.until = 2027;
    all.contracts[stayer!]!.until = 2030;
    all.locks = { [leaver!]: "xi", [stayer!]: "out" };
    all.focus = { [leaver!]: "fizik", [stayer!]: "hucum" };
  });
  const [leaver, stayer] = getOwnSquad(career).map(({ id }) => String(id));
  next(career);
  expect(getOwnSquad(career).map(({ id }) => String(id))).not.toContain(leaver);
  expect(career).toMatchObject({ locks: { [stayer!]: "out" }, focus: { [stayer!]: "hucum" } });
  expect([career.locks, career.focus!].map((orders) => Object.keys(orders))).toEqual([[stayer], [stayer]]);
});

test("the summer heals what takes two months, and no ban", () => {
  const [long, short, banned] = getOwnSquad(madeCareer()).map(({ id }) => id);
  const { status } = next(
    ended(madeCareer(), (career) => {
      for (const id of [long!, short!, banned!]) career.contracts[id]!.until = 2030;
      Object.assign(career.status[long!]!, { inj: { name: "darbe", weeks: 10 }, apps: 2, rsum: 13.5 });
      Object.assign(career.status[short!]!, { inj: { name: "darbe", weeks: 8 }, cond: 0.5 });
      career.status[banned!]!.ban = 2;
    }),
  );
  expect(status[long!]).toMatchObject({ inj: { weeks: 2 }, apps: 0, last: { season: 2026, rating: 6.75 } });
  expect(status[short!]).toMatchObject({ cond: 1 });
  expect(status[short!]!.inj).toBeUndefined();
  expect(status[banned!]!.ban).toBe(2);
});

test("every summer's budgets and board go by the difficulty, once", () => {
  const seasons = (level: "normal" | "zor"): Career => {
    const career = madeCareer("goztepe");
    setDifficulty(career, level);
    career.deal = { ...career.deal!, until: 2040, budget: 0 };
    for (let season = 0; season < 3; season++) next(ended(career));
    return career;
  };
  const [normal, hard] = [seasons("normal"), seasons("zor")];
  expect(hard.fin.boardTransfer! / normal.fin.boardTransfer!).toBeCloseTo(0.75, 1);
  expect(hard.fin.boardWage! / normal.fin.boardWage!).toBeCloseTo(0.75, 1);
  expect(hard.board.ease).toBe(0.75);
});

test("the contract's pledge holds, and what is owed for players is paid out of it", () => {
  const { fin } = next(
    ended(madeCareer(), (career) => {
      Object.assign(career.deal!, { until: 2028, budget: 90 });
      const text = "Instalment";
      career.fin.due = [2027, 2028].map((season) => ({ season, amount: 12, text }));
    }),
  );
  expect(fin.transferBudget).toBe(78);
  expect(fin.due).toMatchObject([{ season: 2028 }]);
  expect(fin.year.transfer).toBe(-12);
  expect(fin.past!.map(({ season }) => season)).toEqual([2026]);
});

test("a club that goes down keeps most of its wage budget, and spends its cash on players", () => {
  const year = { bilet: 18, yayin: 11, sponsor: 20, avrupa: 60, odul: 14 };
  const career = ended(madeCareer("besiktas"), (career) => {
    career.league = [...career.league.filter((club) => club !== career.club), career.club];
    // the board gave 10 more in the season
    Object.assign(career.fin, { year, balance: 60, wageBudget: 90, boardWage: 80, addedWage: 10 });
  });
  career.deal = { ...career.deal!, until: 2040, budget: 0 };
  const { fin, inbox } = next(career);
  const usual = clubFinanceProfile("besiktas").transfer;
  expect(fin.wageBudget).toBe(0.85 * 80);
  expect(resolveDualText(inbox[0]!.body.join())).toContain("geçen sezon 90 M €");
  expect(fin.addedWage).toBeUndefined();
  expect(fin.boardTransfer).toBeCloseTo(usual + 0.6 * (fin.balance - usual), 1);
});

test("the board names a reason for its wage budget only when it is so, and no income that he has not seen", () => {
  const letterAfter = (prepare: (career: Career) => void): string =>
    next(ended(madeCareer("corum"), prepare))
      .inbox[0]!.body.map((line) => resolveDualText(line))
      .join(" ");
  const relegated = letterAfter((career) => {
    career.league = [...career.league.filter((club) => club !== career.club), career.club];
    Object.assign(career.fin, { boardWage: 5, wageBudget: 5, year: { bilet: 2 } });
  });
  expect(relegated).toMatch(/gelir girdi.*Yönetim daha güçlü bir kadro istiyor/);
  const latecomer = letterAfter((career) => {
    career.stintFrom = 34;
    career.fin.year = { yayin: 0.3 };
  });
  expect(latecomer).toMatch(/Kasada|Kasa /);
  expect(latecomer).not.toMatch(/gelir girdi/);
});

test("only a season below the target is called one that fell short", () => {
  const titlesWith = (target: number): string[] => {
    const career = madeCareer("besiktas");
    career.league = career.league.filter((club) => club !== "besiktas");
    career.league.splice(9, 0, "besiktas");
    career.goal.target = target;
    return next(ended(career)).inbox.map(({ title }) => resolveDualText(title));
  };
  expect(titlesWith(4)).toContain("Kulübün gelir gücü düştü");
  expect(titlesWith(10)).not.toContain("Kulübün gelir gücü düştü");
});

test("nobody speaks of a crisis in a summer in which the board spends more", () => {
  const record = { club: "corum", tier: 1, n: 18, expected: 9, pos: 9, euroWin: 0 };
  const isCrisis = (seed: number): boolean =>
    driftClubLevel(12, 12, 17, record as never, seed, 2026).event?.kind === "crisis";
  let seed = 1;
  while (!isCrisis(seed)) seed++;
  const toldAfter = (wageBudget: number): (string | undefined)[] => {
    const career = ended(madeCareer("corum"), (career) => {
      Object.assign(career, { seed });
      Object.assign(career.fin, { wageBudget, boardWage: wageBudget });
    });
    const { inbox, news = [] } = next(career);
    const letter = inbox.find(({ title }) => resolveDualText(title) === "Kulüpte mali kriz");
    const story = news.find(({ k, clubs }) => k === "money" && clubs[0] === "corum");
    return [letter && resolveDualText(letter.body[0]!).match(/%\d+/)?.[0], story?.w];
  };
  expect(toldAfter(4)).toEqual([undefined, undefined]);
  expect(toldAfter(80)).toEqual(["%15", "crisis"]);
});

test("a renewed contract's target holds for one season, in the league that it was meant for", () => {
  const after = (tier: number): Career => {
    const career = ended(madeCareer("besiktas"));
    career.deal = { ...career.deal!, until: 2040, next: { target: 15, tier } };
    return next(career);
  };
  const { goal, deal } = after(1);
  expect(goal.target).toBe(15);
  expect(deal).not.toHaveProperty("next");
  expect(after(2).goal.target).toBeLessThan(15);
});

test("the board's letter comes first, and none of the summer is lost", () => {
  const { inbox } = next(ended());
  const titles = inbox.map(({ title }) => title);
  expect(titles[0]).toBe("Yeni sezon: 2027-28");
  expect(titles).toContain("Back from their loans");
  expect(inbox.map(({ id }) => id)).toEqual(titles.map((_, i) => i + 1));
  expect(inbox.every(({ round, read }) => round === 0 && !read)).toBe(true);
});

test("below the second tier a board looks up, not to Europe", () => {
  const names = "Vake Saburtalo Didube Gldani Isani Mtatsminda Ortachala Avlabari".split(" ");
  const leagues = [1, 2, 3].map((tier) => ({
    tier,
    clubs: names.map((name, i) => ({ name: `${name} ${tier}`, level: 14 - 2 * tier - i / 10 })),
  }));
  const career = createCareer("geo.isani-3", "", buildNationWorld(1, countryFile(leagues)), 1);
  const { goal } = next(ended(career));
  expect(goal.lower).toBeDefined();
  expect(resolveDualText(goal.text)).not.toMatch(/Avrupa/);
});

test("at the foot of a great pyramid there are men without a club who would come, in every season", () => {
  const leagues = [1, 2, 3, 4, 5].map((tier) => ({
    tier,
    clubs: Array.from({ length: 12 }, (_, i) => ({ name: `t${tier}x${i}`, level: 16 - 2 * tier })),
  }));
  const career = createCareer("geo.t5x2", "A", buildNationWorld(3, countryFile(leagues)), 3);
  const withinReach = () => career.world.free.filter((player) => !waitsForBiggerClub(career, player)).length;
  expect(withinReach()).toBeGreaterThanOrEqual(12);
  next(ended(career));
  expect(withinReach()).toBeGreaterThanOrEqual(12);
});
