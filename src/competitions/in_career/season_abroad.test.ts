/*
 * Plays whole careers against the real world data to check how cups at home, in Europe and on
 * other continents fit into a league's year. The helpers create a career with a fixed seed and
 * first day, then drive it by alternating cup games and weeks, forcing the scores where a test
 * needs a certain course. World data is loaded once for the whole run, while each test builds its
 * own career and may change it freely.
 */
import { readFileSync } from "node:fs";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import type { Career } from "../../career/career.ts";
import { computeCupCalendar } from "../../career/cups/cup_calendar.ts";
import { getContinentalMatchDay } from "../../career/cups/event_dates.ts";
import { advanceWeek } from "../../career/flow/advance_week.ts";
import { createCareer } from "../../career/flow/create_career.ts";
import { nextCupGame, playCupGame } from "../../career/flow/cup_games.ts";
import { startNewSeason } from "../../career/flow/new_season.ts";
import { autoPlayNextFixture } from "../../career/flow/own_results.ts";
import { restoreCareer } from "../../career/flow/restore_career.ts";
import { getNextEventDay, nextGame } from "../../career/next_game.ts";
import { calendarSeason } from "../../career/pyramid/dates.ts";
import { listRecentResults } from "../../career/pyramid/form.ts";
import { playUntil } from "../../career/testing/play_until.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { syncForeignLeagues } from "../../world_data/in_career/foreign_weeks.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { homeWorld } from "../../world_data/people/people_fixture.ts";
import { associationRank } from "../../world_data/rankings/coefficients.ts";
import {
  clearWorldCaches,
  loadCountry,
  loadWorldIndex,
  loadWorldNames,
} from "../../world_data/world_store.ts";
import { europeanCalendar, europeanCupIds, europeanEventDay } from "../calendar/european_calendar.ts";
import { countryOfForeignClubId } from "../club_countries.ts";
import { contiStepCount } from "../cups/continental_cup.ts";
import { placesOfAssociation } from "../europe/association_places.ts";
import { leaguePhaseTable } from "../europe/phase_table.ts";
import { europeanClubIds } from "../europe/standing.ts";
import { findOwnContinentalCup } from "./continental_letters.ts";
import { euroEntryOrder } from "./europe_entries.ts";

// Europe's draws need the clubs of all its countries
beforeAll(async () => {
  // The loaders fetch by path; this answers them from the public folder on disk, so the tests need
  // no server.
  vi.stubGlobal("fetch", async (path: string) => new Response(readFileSync(`public/${path}`)));
  await Promise.all([loadWorldIndex(), loadWorldNames()]);
});
afterAll(() => {
  // The stub and the loaded world are global and would otherwise leak beyond these tests.
  vi.unstubAllGlobals();
  clearWorldCaches();
});

/**
 * Months count from zero here, so 7 is August.
 */
const firstDay = new Date(Date.UTC(2026, 7, 1));

/**
 * Takes the first club of the country's top league. The people are built with the same seed as the
 * career, which makes each run repeatable.
 */
async function careerAbroad(country: CountryId): Promise<Career> {
  const file = (await loadCountry(country))!;
  return createCareer(file.leagues[0]!.clubs[0]!, "", buildNationWorld(7, file), 7, firstDay);
}

const careerAtHome = (club: ClubId): Career => createCareer(club, "", homeWorld(), 7, firstDay);

/** The manager's next cup game, with five goals for one side. */
function play(career: Career, isWon: boolean): void {
  const game = nextCupGame(career)!;
  // The comparison covers four cases. A home win and an away defeat both give 5-0, a home defeat
  // and an away win both give 0-5, since the home side's goals come first.
  const score: [number, number] = (game.home === career.club) === isWon ? [5, 0] : [0, 5];
  playCupGame(career, game, { score, goals: [], lines: [] });
}

/** To the season's end, with every cup game won. Gives the days of these games. */
function winEverything(career: Career): number[] {
  const days: number[] = [];
  while (!career.close) {
    // Several cup games can fall between two league weeks, so they are used up before the week
    // advances. The day is noted before the game is played, because afterwards the next event is a
    // different one.
    while (nextCupGame(career)) {
      days.push(getNextEventDay(career));
      play(career, true);
    }
    advanceWeek(career);
  }
  return days;
}

/**
 * Stops with the European game still to be played, so that a test can choose how it ends.
 */
const playUntilEurope = (career: Career): void =>
  playUntil(career, () => nextCupGame(career)?.kind === "avrupa");

test("a season of Europe ends with three winners, and with the clubs that enter the next one", () => {
  const career = careerAtHome("galatasaray");
  const { rep, ranks } = career;
  // A copy is needed, as the ranking in the career changes with the new season and would otherwise
  // be compared with itself.
  const before = structuredClone(ranks.clubs["galatasaray"]!);
  winEverything(career);
  const { comps, next } = career.euro!;
  expect(next).toBe(25);
  // In each of the three cups the phase has 36 clubs with a p of 8, and the winner must be one of
  // them.
  for (const { phase, winner } of Object.values(comps)) {
    const table = leaguePhaseTable(phase!);
    expect(table.map(({ p }) => p)).toEqual(Array(36).fill(8));
    expect(table.map(({ club }) => club)).toContain(winner);
  }
  // The manager's club won its cup games, so the title, the trophy, the income and the reputation
  // must agree with that.
  expect(comps.ucl.winner).toBe("galatasaray");
  expect(career.trophies).toContainEqual({ season: 2026, club: "galatasaray", cup: "ucl" });
  expect(career.fin.year.avrupa).toBeGreaterThan(80);
  expect(career.rep).toBeGreaterThan(rep);

  startNewSeason(career);
  const { euro } = career;
  // The winners of 2026 have to turn up twice in 2027: as title holders and among the clubs that
  // take part.
  expect(euro).toMatchObject({ season: 2027, holders: { ucl: "galatasaray", uel: comps.uel.winner } });
  expect(europeanClubIds(euro!)).toEqual(expect.arrayContaining(["galatasaray", comps.uel.winner]));
  expect(career.ranks.clubs["galatasaray"]!.slice(0, 4)).not.toEqual(before.slice(0, 4));
});

test("a country has the places in Europe for which its clubs have played all year", () => {
  const career = careerAtHome("goztepe");
  const { ranks, euro } = career;
  // its one good season counts for the last time
  ranks.assoc["tur"] = [60, 0, 0, 0, 0];
  // The places follow from the ranking as it stands before the new season moves it on.
  const places = placesOfAssociation(associationRank(ranks, "tur")).map(({ cup }) => cup);
  const entries = euroEntryOrder(career, undefined, euro);
  // Gives one cup name for each Turkish club entered, in the order of the cups: two clubs in the
  // first cup would give its name twice. The list can thus be compared directly with the places
  // earned.
  const ours = europeanCupIds.flatMap((cup) =>
    entries[cup].flatMap(({ id }) => (countryOfForeignClubId(id) === "tur" ? [cup] : [])),
  );
  expect(places).toHaveLength(5);
  expect(ours).toEqual(places);
});

test("where the league plays twice in a week, no cup game comes before its day", async () => {
  const file = (await loadCountry("eng"))!;
  // The club comes from the second league, whose calendar is the crowded one this test is about.
  const career = createCareer(file.leagues[1]!.clubs[0]!, "", buildNationWorld(7, file), 7, firstDay);
  const champion = file.leagues[0]!.clubs[0]!;
  // A second-tier club has no place in Europe, so it takes over the champion's: the id is
  // exchanged throughout the stored season, draws and fixtures included.
  career.euro = JSON.parse(JSON.stringify(career.euro).replaceAll(champion, career.club));
  const days: number[] = [];
  const kinds: string[] = [];
  while (career.round < 14) {
    const { season, next } = career.euro!;
    days.push(getNextEventDay(career));
    kinds.push(nextGame(career)!.kind);
    // Europe's last finished event must lie before the game that is due now; otherwise the
    // calendar has run ahead of the manager.
    expect(europeanEventDay(season, next - 1)).toBeLessThan(days.at(-1)!);
    autoPlayNextFixture(career);
  }
  // The comparator matters: without it numbers are sorted as text, and 10 would come before 9.
  expect(days).toEqual([...days].sort((a, b) => a - b));
  expect(kinds.filter((kind) => kind === "avrupa")).toHaveLength(5);
});

test.each<[CountryId, string]>([
  ["nor", "uel"],
  ["bra", "sam"],
  ["jpn", "asi"],
])("in a country of its own calendar the games come in the order of their days: %s", async (country, cup) => {
  const career = await careerAbroad(country);
  // Winning throughout keeps the club in its cups to the end, which gives the longest possible
  // list of days to check.
  const days = winEverything(career);
  expect(days).toEqual([...days].sort((a, b) => a - b));
  expect(career.trophies?.map((won) => won.cup)).toContain(cup);
  const results = listRecentResults(career, career.club, 99);
  // No cup game may be lost or counted twice: the results outside the league must be as many as
  // the games played. The limit of 99 is meant to leave room for the whole season.
  expect(results.filter(({ comp }) => comp !== "league")).toHaveLength(days.length);
  expect(career.fin.year.avrupa).toBeGreaterThan(10);
  // the winner's season is still there to be read when the next one has begun in July
  if (country === "nor") {
    // Both seasons have to be there at once, the new one in euro and the finished one in euroPrev.
    expect([career.euro!.season, career.euroPrev?.comps.uel.winner]).toEqual([2027, career.club]);
    // Europe's leagues end in spring, in the middle of this one
    const letter = career.inbox.find(({ title }) => title === "Avrupa'da sezon bitti");
    expect([letter?.round, letter?.body.length]).toEqual([12, 6]);
    // The news of foreign champions has to appear around the same time as the letter, before round
    // 13, and not at the end of the Norwegian year.
    const champions = career.news!.filter(({ k }) => k === "abroad-champ");
    expect(champions).toHaveLength(5);
    for (const { round } of champions) expect(round).toBeLessThan(13);
  }
  startNewSeason(career);
  // The ledger shows whether a summer break was entered when the season changed; of these three
  // countries just Japan has one.
  const isSummer = career.fin.ledger.some(({ text }) => text.includes("Yaz arası"));
  expect(isSummer, "the break before the new season").toBe(country === "jpn");
});

test.each<[CountryId, string]>([
  ["isl", "a semi-final that no Wednesday has room for"],
  ["ger", "a super cup before the season, as the cup begins"],
])("a club has two days between its cup games: %s, %s", async (country) => {
  const career = await careerAbroad(country);
  for (let season = 2026; season < 2036; season++) {
    // Changing the season on a shallow copy gives the calendar of any year without playing up to
    // it.
    const cups = computeCupCalendar({ ...career, season }).map(({ day }) => day);
    // A league's year can overlap two seasons of Europe, so the events of both are laid beside the
    // cup days.
    const europe = [season, season + 1].flatMap((year) =>
      europeanCalendar.slice(0, -1).map((_, event) => europeanEventDay(year, event)),
    );
    // Each cup day is compared with Europe's days and with the cup days listed before it, never
    // with itself, which would give a gap of 0. Cup days 10, 12 and 15 give the gaps 2, 5 and 3.
    const gaps = cups.flatMap((day, i) =>
      [...europe, ...cups.slice(0, i)].map((other) => Math.abs(other - day)),
    );
    // The smallest gap decides. The season is passed as the message, so that a failure names the
    // year.
    expect(Math.min(...gaps), String(season)).toBeGreaterThanOrEqual(2);
  }
});

test.each<CountryId>(["ksa", "jpn", "bra"])(
  "no domestic cup game falls on an evening of the continent's cup: %s",
  async (country) => {
    const career = await careerAbroad(country);
    syncForeignLeagues(career);
    const cup = findOwnContinentalCup(career)!;
    // Weekdays shift from year to year, so a clash may show up in just a few seasons; forty of
    // them are tried.
    for (let season = 2026; season < 2066; season++) {
      const year = { ...career, season };
      // The cup's own year is set along with the season, or the evenings of one year would be
      // compared with the domestic days of another.
      const evenings = Array.from({ length: contiStepCount(cup) }, (_, step) =>
        getContinentalMatchDay(year, { ...cup, year: calendarSeason(year) }, step),
      );
      const domestic = computeCupCalendar(year).map(({ day }) => day);
      const gaps = domestic.flatMap((day) => evenings.map((evening) => Math.abs(evening - day)));
      expect(Math.min(...gaps), String(season)).toBeGreaterThanOrEqual(2);
    }
  },
);

test("a European ban outlives a league's year that ends while Europe plays on, but not Europe's own", async () => {
  const career = await careerAbroad("nor");
  const { [getOwnSquad(career)[0]!.id]: banned } = career.status;
  // A ban of 99 games cannot be served within the season, so it can only vanish because Europe's
  // season ended: rollEuropeanSeason deletes it in July.
  banned!.euroBan = 99;
  winEverything(career);
  expect(banned!.euroBan).toBeUndefined();
  // By now Europe's next season is under way. Both bans are set, so that the change of the
  // league's year can be seen to end one and keep the other.
  for (const { id } of getOwnSquad(career)) Object.assign(career.status[id]!, { euroBan: 1, cupBan: 1 });
  const before = new Set(getOwnSquad(career));
  startNewSeason(career);
  // Players are matched by object, which leaves out those who joined or left in between.
  const stayed = getOwnSquad(career).filter((player) => before.has(player));
  const bans = stayed.map(({ id }) => [career.status[id]!.euroBan, career.status[id]!.cupBan]);
  expect(bans.length).toBeGreaterThan(10);
  // The European ban is still 1 and the cup ban is undefined. Such a pair turns into the text
  // "1,", and a set with that single entry shows that it holds for each player who stayed.
  expect(new Set(bans.map(String))).toEqual(new Set(["1,"]));
});

test("who comes between the two legs of a tie reads how the first one ended", async () => {
  const career = await careerAbroad("nor");
  const { club, euro, inbox } = career;
  // A Norwegian career that begins on 1 August comes upon a tie already under way: in the latest
  // round a holds two numbers and b is not there yet.
  const tie = euro!.comps.uel.rounds.at(-1)!.ties.find(({ home, away }) => home === club || away === club)!;
  expect([tie.a?.length, tie.b]).toEqual([2, undefined]);
  const letter = inbox.filter(({ from }) => from === "uefa").map(({ body }) => body.join(" "));
  const clubs = [tie.home, tie.away].map(getClubName);
  // Comparing the whole list also proves that there is exactly one such letter. It must give the
  // first result and go on to the return leg.
  expect(letter).toEqual([expect.stringContaining(`${clubs[0]} ${tie.a!.join("-")} ${clubs[1]}. Rövanş`)]);
});

test("the others' results are the same whatever the manager's club does", () => {
  const career = careerAtHome("galatasaray");
  playUntilEurope(career);
  const [won, lost] = [true, false].map((isWon) => {
    // Both courses start from the same state, so the manager's own result is the single difference
    // between them.
    const copy = structuredClone(career);
    play(copy, isWon);
    const games = Object.values(copy.euro!.comps).flatMap(({ phase }) => phase!.days[0]!);
    return games.filter(({ home, away }) => home !== career.club && away !== career.club);
  });
  // Three cups of 36 clubs play 18 games each on the first day, 54 in total; without the manager's
  // own there are 53.
  expect(won).toHaveLength(53);
  // Without this check two lists of unplayed games would be equal as well.
  expect(won!.every(({ score }) => score)).toBe(true);
  expect(lost).toEqual(won);
});

test("when a manager loses his job his club plays on without him", () => {
  const career = careerAtHome("galatasaray");
  playUntilEurope(career);
  // Confidence far below zero and no contract bring the dismissal about, and the weeks are played
  // until it comes.
  career.board = { ...career.board, cum: -500, recent: [] };
  delete career.deal;
  playUntil(career, () => career.sacked !== undefined);
  const { next } = career.euro!;
  for (let week = 0; week < 8; week++) {
    // A dismissed manager is offered no cup game, yet the weeks must still advance and take
    // Europe's calendar with them.
    expect(nextCupGame(career)).toBeUndefined();
    advanceWeek(career);
  }
  expect(career.euro!.next).toBeGreaterThan(next);
  expect(career.fin.year.avrupa ?? 0).toBeLessThan(40);
});

test("a career whose record of Europe is unsound goes on without it", () => {
  const career = careerAtHome("galatasaray");
  playUntilEurope(career);
  // The trip through JSON gives the career the form in which it would be stored.
  const stored = JSON.parse(JSON.stringify(career));
  // The intact record has to survive first; otherwise the loss below could not be put down to the
  // damaged field.
  expect(restoreCareer(structuredClone(stored)).euro).toEqual(career.euro);
  // A place in the calendar has to be a number. With text there, Europe and its next game are
  // dropped together, while the league goes on in the same round.
  stored.euro.next = "<img>";
  const { euro, euroNext, round } = restoreCareer(stored);
  expect([euro, euroNext, round]).toEqual([undefined, undefined, career.round]);
});
