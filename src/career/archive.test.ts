/*
 * Checks how a career's archive is written and read back, and who gets the country's European
 * places. archiveSeason fills the archive; getClubHistoryRows then joins it with what the running
 * season still knows. Each test calls madeCareer for itself and overwrites the fields on which its
 * case depends.
 */
import { expect, test } from "vitest";
import type { Abroad } from "../world_data/records.ts";
import { archiveSeason } from "./archive.ts";
import { getClubHistoryRows, getLeagueDisplayName } from "./club_history.ts";
import { buildSeasonCloseSummary } from "./season_summary.ts";
import { endLeagues, madeCareer } from "./testing/made_career.ts";

/**
 * The place comes from the position in the array, so corum is archived with pos 2.
 */
const table = [
  { club: "besiktas", pts: 80 },
  { club: "corum", pts: 50 },
];

test("a finished season is kept once, with who played and where he was on loan", () => {
  const career = madeCareer();
  const [player, idle] = career.world.clubs["besiktas"]!.players;
  // The rating is kept as a rounded average times 100: 28.6 over 4 games gives 715.
  Object.assign(career.status[player!.id]!, { apps: 4, goals: 2, assists: 1, rsum: 28.6 });
  career.loans = [
    {
      player: player!.id,
      from: "corum",
      to: "besiktas",
      season: 2026,
      round: 1,
      span: "season",
      share: 1,
      fee: 0,
      option: 0,
    },
  ];
  archiveSeason(career, table, { table: [{ club: "mardin", pts: 60, gd: 3 }] });
  // The season is in `done` by now, so this call returns before it writes; every list below keeps
  // one entry.
  archiveSeason(career, [], { table: [] });
  const { p, c, done } = career.archive;
  expect(done).toEqual([2026]);
  expect(p[player!.id]).toEqual([{ s: 2026, c: "besiktas", a: 4, g: 2, as: 1, r: 715, l: 1 }]);
  // Without an appearance archivePlayer adds no row.
  expect(p[idle!.id]).toBeUndefined();
  expect(c["corum"]).toEqual([{ s: 2026, lig: 1, k: "tur", pos: 2, pts: 50 }]);
  expect(c["mardin"]).toEqual([{ s: 2026, lig: 2, k: "tur", pos: 1, pts: 60 }]);
});

test("a club's past joins its leagues at home, abroad and its European finals", () => {
  const career = madeCareer();
  // A line abroad holds league id, tier, clubs in final order and their points; an empty points
  // list means that only the order is known. In the cup and European pairs the winner stands
  // first.
  career.archive = {
    p: {},
    c: { besiktas: [{ s: 2027, lig: 1, pos: 3, pts: 60, cup: "Final" }] },
    done: [],
    x: [
      {
        s: 2026,
        k: { eng: { l: [["eng1", 1, ["eng.arsenal", "eng.chelsea"], []]], cup: ["eng.chelsea", ""] } },
      },
      { s: 2027, k: { eng: { l: [["eng2", 2, ["eng.chelsea"], [77]]] } } },
    ],
    eu: [{ s: 2026, f: { ucl: ["besiktas", "eng.chelsea"] } }],
  };
  // No league row exists for 2026, so the European final makes one with tier 0 and pos 0.
  expect(getClubHistoryRows(career, "besiktas")).toEqual([
    { s: 2026, k: "tur", tier: 0, pos: 0, eu: { cup: "ucl", won: true } },
    { s: 2027, k: "tur", tier: 1, pos: 3, pts: 60, cup: "Final" },
  ]);
  expect(getClubHistoryRows(career, "eng.chelsea")).toEqual([
    { s: 2026, k: "eng", tier: 1, league: "eng1", pos: 2, cup: "Şampiyon", eu: { cup: "ucl", won: false } },
    { s: 2027, k: "eng", tier: 2, league: "eng2", pos: 1, pts: 77 },
  ]);
  expect(getLeagueDisplayName(career, "eng", 3)).toContain("3");

  const final = { home: "besiktas", away: "eng.chelsea", winner: "besiktas" };
  // This final is only in the running European season. It joins a 2027 row that exists already and
  // would not make one.
  const { comps } = Object.assign(career.euro!, { season: 2027 });
  for (const comp of Object.values(comps)) comp.entry = {};
  Object.assign(comps.uel, { winner: "besiktas", rounds: [{ stage: "final", ties: [final] }] });
  const finalists = ["besiktas", "eng.chelsea"].map((club) => getClubHistoryRows(career, club).at(-1)!.eu);
  expect(finalists, "of a season whose archive is not written yet").toEqual([
    { cup: "uel", won: true },
    { cup: "uel", won: false },
  ]);
});

test("a league whose year ends in autumn has its champions then", () => {
  const career = madeCareer();
  const club = "nor.viking";
  const last = { table: [club], up: [] };
  // `last` holds the order of the year that ended, so a row appears only if that year is the
  // career's season, 2026.
  const seasonsOnceItStands = (state: object): number[] => {
    const leagues = [{ id: "nor1", tier: 1, clubs: [club] }];
    career.abroad = { season: 2026, countries: [{ id: "nor", leagues, ...state }] } as unknown as Abroad;
    return getClubHistoryRows(career, club).map(({ s }) => s);
  };
  // Year 2026 is still being played, so the last one ended is 2025 and nothing is shown.
  expect(seasonsOnceItStands({ year: 2026 })).toEqual([]);
  expect(seasonsOnceItStands({ year: 2026, done: true, last })).toEqual([2026]);
  // Year 2027 has begun, so the last one ended is 2026 without `done`.
  expect(seasonsOnceItStands({ year: 2027, last })).toEqual([2026]);
});

test("the country's European places go to the table's best and to the cup's winner", () => {
  const career = madeCareer();
  endLeagues(career);
  // Takes an index into the league but returns places counted from 1, so index 9 shows up as 10.
  const clubsWith = (cupWinner: number) => {
    const [home, away] = [career.league[cupWinner]!, career.league[17]!];
    career.cup.rounds = [{ stage: "final", ties: [{ home, away, score: [1, 0], winner: home }] }];
    return buildSeasonCloseSummary(career).europe.map(({ club }) => career.league.indexOf(club) + 1);
  };
  expect(clubsWith(0)).toEqual([1, 2, 3, 4, 5]);
  // The tenth takes the third position in the list; third and fourth move back, and the fifth
  // drops out.
  expect(clubsWith(9)).toEqual([1, 2, 10, 3, 4]);
});
