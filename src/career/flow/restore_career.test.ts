/*
 * Puts stored careers through `restoreCareer` and `checkCareer` and looks at what is refused,
 * mended, dropped or brought up to date. Most tests start from `stored`, a made career that went
 * through JSON and was then changed by hand; others play a season on or read the files kept for
 * each save form. Restoring makes a career the running one of the page, so every test leaves
 * shared state behind that the hook after it clears.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { brotliDecompressSync } from "node:zlib";
import { afterEach, expect, test, vi } from "vitest";
import { loadDictionary } from "../../i18n/dictionary/index.ts";
import { withLanguage } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { findClub } from "../../model/club_registry.ts";
import { listExpiringPlayers, renewalDemand } from "../../transfers/expiring_contracts.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { countryFile } from "../../world_data/people/people_fixture.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { clearWorldCaches, loadCountry, loadWorldIndex } from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import { endLeagues, madeCareer } from "../testing/made_career.ts";
import { activateCareer } from "./activate_career.ts";
import { advanceWeek } from "./advance_week.ts";
import { closeSeasonIfDone } from "./close_season.ts";
import { createCareer } from "./create_career.ts";
import { checkCareer, restoreCareer } from "./restore_career.ts";
import { saveRevision } from "./upgrade_save.ts";

// Without this a restored career's club levels, a stubbed global or a loaded country would reach
// into the next test.
afterEach(() => {
  activateCareer();
  vi.unstubAllGlobals();
  clearWorldCaches();
});

/** As it comes out of the store, changed by hand. */
function stored(change: (career: Career) => unknown = () => undefined): unknown {
  // The change comes after the trip through JSON, so a `NaN` or an `undefined` that it sets
  // reaches the check as it is; JSON would have made them `null` or left them out.
  const career = JSON.parse(JSON.stringify(madeCareer())) as Career;
  change(career);
  return career;
}

test("a career is loaded as it was saved", () => {
  expect(restoreCareer(stored())).toEqual(stored());
});

test("cash book and target follow a change of language, letters stay", async () => {
  // Both dictionaries must be there beforehand, because the functions given to `withLanguage` run
  // without waiting for anything.
  await Promise.all([loadDictionary("de", "career"), loadDictionary("fr", "career")]);
  vi.stubGlobal("document", {});
  const german = withLanguage("de", () => {
    const career = madeCareer();
    // A week has to be played, so that the cash book holds wages written under German.
    advanceWeek(career);
    return JSON.stringify(career);
  });
  const french = withLanguage("fr", () => restoreCareer(JSON.parse(german)));
  const shown = (text: string) => resolveDualText(text, "fr");
  // `speakPresentLanguage` writes ledger and target anew inside the French call, while the inbox
  // must equal the saved one letter for letter.
  expect(french.fin.ledger.map(({ text }) => shown(text))).toContain("Salaires");
  expect(shown(french.goal.text)).toBe("le titre");
  expect(french.inbox).toEqual(JSON.parse(german).inbox);
});

// Only the first row fails on the format; the others get past it and end in `isPlayable`. A career
// may stand one round past its league's last, when all games are played, so 36 is too many for a
// league of at most 34 rounds. The guest fails because both sides of a fixture must belong to its
// league.
test.each([
  ["another format", (career: Career) => Object.assign(career, { format: "x" }), "kayıt tanınmadı"],
  ["a week before the first", (career: Career) => Object.assign(career, { round: 0 }), "kayıt bozuk"],
  ["a week after the last", (career: Career) => Object.assign(career, { round: 36 }), "kayıt bozuk"],
  ["a club without players", ({ world }: Career) => delete world.clubs["corum"], "kayıt bozuk"],
  ["a guest in the league", ({ fixtures }: Career) => (fixtures[40]!.away = "liv"), "kayıt bozuk"],
  ["an unknown club", (career: Career) => career.league.push("x"), "kayıt bozuk"],
])("%s is refused", (_, change, message) => {
  expect(() => checkCareer(stored(change))).toThrow(message);
});

// `renewed` holds only the agreement, so the load itself must write the new contract. The second
// load works on the result of the first and must change no contract again.
test("whom an older career has only agreed to keep signs when it is loaded, once", () => {
  const career = madeCareer();
  endLeagues(career);
  closeSeasonIfDone(career);
  const [kept, other] = listExpiringPlayers(career).map(({ id }) => id);
  career.close!.renewed = [kept!];
  // Asked before the load, as these are the terms that the restored contract has to carry.
  const { wage } = renewalDemand(career, kept!);
  const loaded = restoreCareer(JSON.parse(JSON.stringify(career)));
  expect(loaded.contracts[kept!]!.wage).toBe(wage);
  expect(loaded.contracts[other!]).toEqual(career.contracts[other!]);
  expect(restoreCareer(JSON.parse(JSON.stringify(loaded))).contracts).toEqual(loaded.contracts);
});

test("what is unsound in a record is left out or made anew", () => {
  const career = restoreCareer(
    stored((record) => {
      // Each field breaks in its own way, and how much is lost differs: `takers` loses only `pen`,
      // `levels` goes as a whole although `corum` has an ordinary 12, and `abroad` keeps all but
      // its `conti`.
      Object.assign(record, {
        rep: "<img>",
        history: [{ season: "<img>" }],
        takers: { pen: "<img>", ck: 201 },
        levels: { corum: 12, besiktas: 25 },
        unheardOf: 1,
        manager: "A".repeat(500_000),
        abroad: {
          ...{ season: 2026, seed: 1, countries: [] },
          conti: [{ id: "sam", groups: [], md: 0, ko: [], year: 1e300 }],
        },
        growth: JSON.parse('{ "__proto__": { "201": 1 }, "202": 1 }'),
      });
      Object.assign(record.world.clubs["besiktas"]!.players[0]!, { born: "<img>" });
      record.fin.balance = 12.5;
      record.fin.ledger.push({ round: 1, text: "", amount: Number.NaN });
      // The key under which a club is stored wins over the `id` inside it, so this one becomes
      // `rizespor` again.
      record.world.clubs["rizespor"]!.id = "corum";
    }),
  );
  expect(career).toMatchObject({ history: [], takers: { ck: 201 }, growth: { "202": 1 } });
  expect(career.takers).not.toHaveProperty("pen");
  expect(career.rep).toBe(madeCareer().rep);
  expect(career.levels).toBeUndefined();
  expect(career.fin).toMatchObject({ balance: 12.5, ledger: madeCareer().fin.ledger });
  expect(career.world.clubs["rizespor"]!.id).toBe("rizespor");
  expect(career).not.toHaveProperty("unheardOf");
  expect(career.manager).toBe("Hoca");
  expect(career.abroad).toEqual({ season: 2026, seed: 1, countries: [] });
  // Covers the whole career at once, also the player's `born` that no other line here looks at.
  expect(JSON.stringify(career)).not.toContain("<img>");
});

test("a country's lower club gets new players in the place of what is unsound, and no career lasts for ever", () => {
  // Two tiers of six clubs each, with levels from 10 down to 5; the manager's club is in the upper
  // one.
  const leagues = [1, 2].map((tier) => ({
    tier,
    clubs: Array.from({ length: 6 }, (_, i) => ({ name: `t${tier}x${i}`, level: 10 - i })),
  }));
  const record = createCareer("geo.t1x2", "A", buildNationWorld(3, countryFile(leagues)), 3);
  // `isPlayable` asks for players only of the clubs in `league`. A club of the lower tier with
  // none is therefore no reason to refuse the career, and both a wrong value and an empty list
  // lead to a new squad.
  Object.assign(record.world.clubs["geo.t2x1"]!, { players: "x" });
  Object.assign(record.world.clubs["geo.t2x2"]!, { players: [] });
  // one that plays in a league of its country which this career doesn't play
  const elsewhere = { ...record.world.nation!.clubs[0]!, id: "geo.elsewhere" };
  record.world.nation!.clubs.push(elsewhere);
  const career = restoreCareer(JSON.parse(JSON.stringify({ ...record, season: 1e9 })));
  // A season of 1e9 is not believed, and the career falls back to 2026.
  expect(career.season).toBe(2026);
  expect(career.world.clubs).not.toHaveProperty([elsewhere.id]);
  for (const club of ["geo.t2x1", "geo.t2x2"]) {
    expect(career.world.clubs[club]!.players.length).toBeGreaterThan(17);
  }
});

test("an older career learns from its country's file how many foreigners each club had", async () => {
  serveSmallWorld();
  await loadWorldIndex();
  // `restoreCareer` doesn't wait for anything, so the country must be loaded before it is called.
  const file = (await loadCountry("eng"))!;
  // Nine players of one club become foreigners in the loaded file itself, before the career is
  // made. The new world and the restored one must then arrive at the same count, with this club as
  // the only entry.
  for (const player of file.clubs["eng.1-c"]!.players.slice(0, 9)) player.nat = "FRA";
  const career = createCareer("eng.2-b", "A", buildNationWorld(3, file), 3);
  const record = JSON.parse(JSON.stringify(career)) as Career;
  delete record.world.people.foreigners;
  expect(restoreCareer(record).world.people).toEqual(career.world.people);
  expect(Object.keys(career.world.people.foreigners!)).toEqual(["eng.1-c"]);
});

test("a market that is not one is opened anew, and a loan without its player is none", () => {
  const career = restoreCareer(
    stored((record) => {
      const { id } = record.world.clubs["corum"]!.players[3]!;
      // The loan speaks of `besiktas` and `rizespor`, but its player stands in the squad of
      // `corum`, so it can't be true. His contract must lose `lent` along with it, or it would
      // tell of a loan that no longer exists.
      const loan = { from: "besiktas", to: "rizespor", span: "half", share: 1, fee: 0, option: 0 };
      record.contracts[id]!.lent = 0.5;
      Object.assign(record, { transfers: {}, loans: [{ ...loan, player: id, season: 2026, round: 2 }, {}] });
    }),
  );
  expect(career.transfers).toEqual({ offers: [], moves: [], walked: {}, nextId: 1 });
  expect(career.loans).toEqual([]);
  expect(JSON.stringify(career.contracts)).not.toContain("lent");
});

test("a career's levels hold on the whole page, until another one is put in its place", () => {
  // Read before the restore, since `findClub` answers with the career's own level from then on.
  // Activating no career at all has to bring this value back.
  const own = findClub("corum")!.level;
  restoreCareer(stored((record) => Object.assign(record, { levels: { corum: 14.5 } })));
  expect(findClub("corum")!.level).toBe(14.5);
  activateCareer();
  expect(findClub("corum")!.level).toBe(own);
});

test("no cup game is pending that nobody can play, and a cup that was lost is as far as the season", () => {
  // The stored cup is kept in the first case, and the pending stage goes back to `r5`. In the
  // second the cup itself is gone: its rounds up to `r16` are made with a winner in every tie, and
  // no game is left pending.
  const later = (record: Career) => Object.assign(record, { round: 17, cupNext: "r16" });
  expect(restoreCareer(stored(later)).cupNext).toBe("r5");
  const { cup, cupNext } = restoreCareer(stored((record) => Object.assign(later(record), { cup: {} })));
  expect(cup.rounds.map(({ stage }) => stage)).toEqual(["r3", "r4", "r5", "r16"]);
  expect(cup.rounds.flatMap(({ ties }) => ties).every(({ winner }) => winner)).toBe(true);
  expect(cupNext).toBeUndefined();
});

test("a cup that waited for a game of Europe goes on when that game is lost", () => {
  const saved = stored((career) => {
    endLeagues(career);
    delete career.cupNext;
    // The European record is unreadable, yet `euroNext` still points to a game in it. If it
    // stayed, the career would wait for a game that can't be played, so it must go and the
    // domestic cup take its place.
    Object.assign(career, { euro: "?", euroNext: 3 });
  });
  const career = restoreCareer(saved)!;
  expect(career.euroNext).toBeUndefined();
  expect(career.cupNext).toBeDefined();
});

test("a manager out of work finds offers when he comes back", () => {
  const { jobs, history } = restoreCareer(
    stored((record) => {
      endLeagues(record);
      // Sacked in week 11 and without `jobs`, he comes to `findWork`. It first closes his season
      // in the empty history, which gives the entry up to 11, and then picks the offers.
      Object.assign(record, { round: 12, sacked: 11 });
    }),
  );
  expect(jobs!.length).toBeGreaterThan(0);
  expect(history).toMatchObject([{ sacked: true, to: 11 }]);
});

/**
 * Each save form has a compressed file of its own. Whoever raises `saveRevision` must add the file
 * for the new number, or the test below fails when reading it.
 */
const savedInForm = (revision: number) => {
  const file = join(import.meta.dirname, `../testing/saves/revision_${revision}.json.br`);
  return JSON.parse(brotliDecompressSync(readFileSync(file)).toString());
};

// Forms count from 0, so a `saveRevision` of 3 would give the four runs 0, 1, 2 and 3.
test.each(Array.from({ length: saveRevision + 1 }, (_, revision) => revision))(
  "a career stored in form %i goes on, and nothing of it is lost",
  (revision) => {
    const saved = savedInForm(revision);
    // `checkCareer` mends the record it is given in place, so `saved` can serve for comparison
    // only if a copy is restored.
    const career = restoreCareer(structuredClone(saved));
    const { manager, club, season, round, results, history, inbox } = saved;
    expect(career).toMatchObject({
      manager,
      club,
      season,
      round,
      results,
      history,
      inbox,
      rev: saveRevision,
    });
    // the paper may give up a kind of story
    const { news: _, ...rest } = saved;
    // Older forms gain or change fields on the way up; only the present one can be compared as a
    // whole.
    if (revision === saveRevision) expect(career).toMatchObject(rest);
    // A career that loads but can't be played would still be broken, so one more week has to bring
    // new results.
    advanceWeek(career);
    expect(career.results.length).toBeGreaterThan(results.length);
  },
);

test("the first careers are brought up to date", () => {
  const old = (rev: number) =>
    stored((record) => {
      // `undefined` stands for the fields that these careers didn't have yet.
      const missing = { transfers: undefined, lowerFixtures: undefined, archive: undefined };
      Object.assign(record, missing, { rev, round: 4 });
      record.contracts["201"] = { wage: 1.25, until: 2028 };
      delete record.tactics.dshape;
    });
  const career = restoreCareer(old(0));
  expect(career).toMatchObject({ rev: saveRevision, tactics: { dshape: "4-4-2" }, archive: { done: [] } });
  expect(career.contracts["201"]!.wage).toBe(1.1);
  // Round 4 leaves three rounds behind it, so the 30 results come to ten for each.
  expect(career.lowerResults).toHaveLength(30);
  // The default shape is given only on the way up from 0; from 1 on, a missing `dshape` stays
  // missing.
  expect(restoreCareer(old(1)).tactics.dshape).toBeUndefined();
});

test("a manager who had left a country of another calendar finds his seasons there where its clubs have them", () => {
  const season = { from: 1, to: 30, pos: 1, pts: 60, w: 19, d: 3, l: 8, target: 3 };
  const job = { nat: "NOR", w: 1, d: 0, l: 0 };
  const people = madeCareer().world.people!;
  const moved = stored((record) => {
    Object.assign(record, {
      rev: 2,
      season: 2029,
      // one move, which took him into the next summer
      swaps: [2027, 2028].map((year) => ({ season: year, country: "nor", out: [], people, clubs: [] })),
      history: [
        { ...season, season: 2026, club: "nor.a" },
        { ...season, season: 2027, club: "nor.a" },
        { ...season, season: 2029, club: "besiktas" },
      ],
      trophies: [
        { season: 2027, club: "nor.a", cup: "kupa" },
        { season: 2029, club: "besiktas", cup: "kupa" },
      ],
      natPast: [{ ...job, since: 2026, until: 2027 }],
      natJob: { ...job, since: 2029 },
    });
  });
  // The upgrade happens in `checkCareer`, so nothing needs to be activated here.
  const career = checkCareer(moved);
  const found = ({ history, trophies, natPast, natJob }: Career) => [
    history.map((entry) => entry.season),
    trophies!.map((entry) => entry.season),
    [natPast![0]!.since, natPast![0]!.until, natJob!.since],
  ];
  // What belongs to `nor.a` moves one year on, 2026 to 2027 and 2027 to 2028, in history, trophies
  // and the past national job alike. What came after the move, all in 2029, stays.
  const right = [
    [2027, 2028, 2029],
    [2028, 2029],
    [2027, 2028, 2029],
  ];
  expect(found(career)).toEqual(right);
  // The checked career carries the new `rev`, so a second check must not move the years once more.
  expect(found(checkCareer(JSON.parse(JSON.stringify(career))))).toEqual(right);
});
