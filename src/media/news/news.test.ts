/*
 * Checks the paper of made careers: that nothing repeats over two seasons, that stories agree with
 * results, tables and calendar, that stored news loads soundly, and that some events stay out of
 * it. A typical test makes a career, posts straight into it and then looks at career.news, either
 * at an item's facts or at the text that read makes of it. The first test instead plays whole
 * weeks, so it also covers how the posting functions work together.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { Career } from "../../career/career.ts";
import { advanceWeek } from "../../career/flow/advance_week.ts";
import { closeSeasonIfDone } from "../../career/flow/close_season.ts";
import { dropBadFields } from "../../career/flow/field_checks.ts";
import { startNewSeason } from "../../career/flow/new_season.ts";
import { takeJob } from "../../career/flow/take_job.ts";
import type { NextGame } from "../../career/next_game.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import type { Absence } from "../../career/squad/aftermath.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { resignJob, sackManager } from "../../club/manager/dismissal.ts";
import { europeanCalendar } from "../../competitions/calendar/european_calendar.ts";
import { euroFixtureScore, europeanFixturesForEvent } from "../../competitions/europe/season.ts";
import type { EuropeSeason, MatchResult } from "../../competitions/records.ts";
import { withLanguage } from "../../i18n/language.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { rateMainRole } from "../../model/ability.ts";
import { getClubName } from "../../model/club_registry.ts";
import { SeededRandom } from "../../model/random.ts";
import { sellPlayer } from "../../transfers/sales.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../world_data/living_world/current.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { clearWorldCaches } from "../../world_data/world_store.ts";
import type { NewsItem } from "../records.ts";
import { postCoachNews, postHotSeatNews } from "./coach_news.ts";
import { postOwnCupGame } from "./cup_news.ts";
import { postEuropeanNews } from "./europe_news.ts";
import { addNewsItem, addPressNews, coolPressNews } from "./items.ts";
import { filterNews } from "./kinds.ts";
import { postMatchNews } from "./match_news.ts";
import { generateWeeklyNews } from "./news_week.ts";
import { postInjuryNews, postUnhappyPlayer, postWantaway } from "./player_news.ts";
import { postSummerNews } from "./season_news.ts";
import { leagueTexts } from "./stories/league_texts.ts";
import { peopleTexts } from "./stories/people_texts.ts";
import { draftOf, writeNewsStory } from "./stories/story.ts";
import { type NewsText, wordingsOf } from "./stories/texts.ts";
import { worldTexts } from "./stories/world_texts.ts";
import { postTableNews } from "./table_news.ts";
import { postTransferNews, postTransferRumours } from "./transfer_news.ts";
import { postUnrestNews } from "./unrest_news.ts";

// What is reset here lives outside the career, so a new career alone would not keep one test's
// world out of the next.
afterEach(() => {
  setSimWorld(undefined);
  clearWorldCaches();
  vi.unstubAllGlobals();
});

/**
 * Joins headline and paragraphs into one string, so a phrase is found wherever the story has it,
 * and a pattern that starts with ^ speaks of the headline.
 */
const read = (career: Career, item: NewsItem, language: "tr" | "en" = "en"): string =>
  withLanguage(language, () => {
    const { title, body } = writeNewsStory(career, item);
    return [title, ...body].join(" ");
  });

test("for two seasons the paper has no headline twice, and no sentence twice running", async () => {
  serveSmallWorld();
  const career = madeCareer("boluspor");
  await worldReady(career);
  const headlines: string[] = [];
  const lastWordings = new Map<NewsText, number>();
  let repeated = 0;
  let seen = 0;
  for (let season = 0; season < 2; season++) {
    // The second season has to be started before the loop below, which runs only while
    // career.close is unset.
    if (season) startNewSeason(career);
    while (!career.close) {
      // he signs nobody: any other board would dismiss him
      career.board.bonus = 100;
      advanceWeek(career);
      // New stories are told by their id, not by their place in the list, since ids keep growing
      // even when pruneNews cuts old items off the front.
      const fresh = career.news!.filter(({ id }) => id > seen);
      seen = career.newsId!;
      for (const item of fresh) {
        const draft = draftOf(career, item);
        // An item without a draft has no wordings to compare and is passed over here; its text is
        // still checked below.
        for (const [text, wording] of draft ? wordingsOf(draft, item.v!) : []) {
          // Only the last wording of a text is remembered, so a repeat means twice running. It is
          // what pickWording charges 1000 for.
          if (lastWordings.get(text) === wording) repeated++;
          lastWordings.set(text, wording);
        }
        for (const language of ["tr", "en"] as const) {
          const { title } = withLanguage(language, () => writeNewsStory(career, item));
          // Season and language belong to the entry: a headline may return in another season, and
          // words that are alike in both languages are no repeat.
          headlines.push(`${item.season} ${language} ${title}`);
          // A brace would be a slot that was not filled; undefined or NaN would be a fact that the
          // item does not hold.
          expect(read(career, item, language)).not.toMatch(/[{}]|undefined|NaN/);
        }
      }
    }
  }
  // Keeps the checks below from passing on a thin paper. A story gives two entries, one a
  // language, so this asks for more than 250 stories.
  expect(headlines.length).toBeGreaterThan(500);
  expect(repeated).toBe(0);
  // indexOf finds the first copy, so what is left are the later ones, and a failure shows them by
  // name.
  expect(headlines.filter((headline, i) => headlines.indexOf(headline) < i)).toEqual([]);
  const evenings = career.news!.filter(({ k, season }) => k === "eurodigest" && season === career.season);
  // The w of a round-up names its evening, so as many different values as items means that no
  // evening was told twice.
  expect(new Set(evenings.map(({ w }) => w)).size).toBe(evenings.length);
  for (const evening of evenings) {
    // The fixtures are asked for by place in the calendar, while the item holds the event's key,
    // so the key has to be turned into an index first.
    const event = europeanCalendar.findIndex(({ ev }) => ev === evening.w);
    const results = europeanFixturesForEvent(career.euro!, event).map((game) =>
      [getClubName(game.home), joinScore(...euroFixtureScore(game)), getClubName(game.away)].join(" "),
    );
    const [told = ""] = withLanguage("en", () => writeNewsStory(career, evening)).body;
    // Takes what stands between the first colon and the closing full stop. A paragraph such as
    // "Results: A 1-0 B; C 2-2 D." gives the lines "A 1-0 B" and "C 2-2 D".
    const lines = told.slice(told.indexOf(": ") + 2, -1).split("; ");
    // Every line printed has to be a result of that evening, spelt in the same way. A result that
    // the story leaves out does not fail here.
    expect(lines.filter((line) => !results.includes(line))).toEqual([]);
  }
  const finals = career.news!.filter(({ season, w }) => season === career.season && w?.endsWith(":final"));
  // One final for each of the three cups; sorting makes the order in which they were printed
  // irrelevant.
  expect(finals.map(({ w }) => w).sort()).toEqual(["ucl:final", "uecl:final", "uel:final"]);
});

test("on a European evening that his own club has won nobody reads that the country's clubs won nothing", () => {
  const career = madeCareer(club);
  const event = europeanCalendar.findIndex(({ ev }) => ev === "md1");
  // A win for the manager's club, a home defeat and an away draw: the country's clubs have one win
  // from three games, and the text must not leave out his.
  const days = [
    [
      { home: club, away: "ita.roma", score: [1, 0] },
      { home: "fenerbahce", away: "ita.lazio", score: [0, 2] },
      { home: "fra.lyon", away: "galatasaray", score: [1, 1] },
    ],
  ];
  const comps = { ucl: {}, uel: { phase: { days } }, uecl: {} };
  // The calendar is set one past the evening, so that it has been played. Object.assign takes this
  // partial season without checking it against Career.
  Object.assign(career, { euro: { season: career.season, next: event + 1, comps }, newsEuro: event });
  postEuropeanNews(career, 5);
  const roundUp = career.news!.find(({ k }) => k === "eurodigest")!;
  // Two kinds of wording are right: one counts the wins, the other opens with the only winner's
  // name.
  expect(read(career, roundUp)).toMatch(/one win from 3 games|^Only Be/);
});

// One name asks for "was", several for "were" with "and" before the last. Six names show that the
// list is not cut short.
test.each([
  [["Can"], ". Can was on the scoresheet."],
  [["Can", "Ali", "Efe"], ". Can, Ali and Efe were on the scoresheet."],
  [["Can", "Ali", "Efe", "Oya", "Uzo", "Ada"], ". Can, Ali, Efe, Oya, Uzo and Ada were on the scoresheet."],
])("the paper names everybody who scored on a European evening: %j", (names, sentence) => {
  const career = madeCareer(club);
  const event = europeanCalendar.findIndex(({ ev }) => ev === "md1");
  // As many goals as names, so that the score and the list of scorers agree.
  const days = [[{ home: club, away: "ita.roma", score: [names.length, 0] }]];
  const comps = { ucl: {}, uel: { phase: { days } }, uecl: {} };
  Object.assign(career, { euro: { season: career.season, next: event + 1, comps }, newsEuro: event });
  const goals = names.map((name, min) => ({ club, player: name, name, min }));
  postOwnCupGame(
    career,
    5,
    { kind: "avrupa", home: club, away: "ita.roma" } as NextGame & { kind: "avrupa" },
    goals,
  );
  expect(read(career, career.news![0]!)).toContain(sentence);
});

test("after a cup evening the paper leads with the game, not with what was said before it", () => {
  const career = madeCareer(club);
  addPressNews(career, 4, "A bold word", [], 3);
  addPressNews(career, 5, "Ready to make history", [], 3);
  coolPressNews(career, 5);
  addNewsItem(career, 5, {
    k: "euro",
    scope: "mine",
    hot: 2,
    clubs: [club, "ita.roma"],
    n: [1, 5],
    w: "uel:md1",
  });
  // Round 5 stands before round 4 whatever the heat. Within round 5 the press story was cooled
  // from 3 to 1, so the game leads with its 2; uncooled, 3 would have beaten 2.
  expect(filterNews(career, "all", "all").map(({ k, round }) => `${k} ${round}`)).toEqual([
    "euro 5",
    "press 5",
    "press 4",
  ]);
});

// pickWording compares headlines by their Turkish drafts. If a value stood only in the Turkish
// text, two headlines could differ there and read the same in English.
test("a headline shows the same values in each language, or it could come twice in one of them", () => {
  // Gathers the names in braces, each once and sorted, so that word order does not count: "{a}
  // beat {b}" and "{b} lost to {a}" both give a,b. A text without slots makes match return null,
  // which Set takes as empty.
  const slots = (text: string) => [...new Set(text.match(/(?<=\{)\w+/g))].sort().join();
  // The key stands in both strings only so that a failure says which text is meant.
  for (const [key, wordings] of Object.entries({ ...leagueTexts, ...peopleTexts, ...worldTexts })) {
    for (const [turkish, english] of wordings)
      expect(`${key} ${slots(turkish)}`).toBe(`${key} ${slots(english)}`);
  }
});

/**
 * The tests above can use this because their bodies run after the module has loaded. The table of
 * test.each further down reads it at once, so it has to be declared before that.
 */
const club = "besiktas";

function game(
  home: string,
  away: string,
  score: [number, number],
  scorers: [string, string, number][] = [],
): MatchResult {
  // The name doubles as the player's id, so goals under one name count as one player's, which the
  // hat-trick case needs.
  const goals = scorers.map(([scorer, name, min]) => ({ club: scorer, player: name, name, min }));
  return { round: 1, home, away, score, goals };
}

test("who fails to qualify for a European cup has not lost his way while there is another", () => {
  const career = madeCareer(club);
  // The third club of the item is the one that goes through, so the manager's club is out in all
  // four cases and only the stage differs.
  const roads = ["ucl:q3", "uel:po", "uecl:po", "ucl:kpo"].map((w) => {
    const clubs = [club, "aek", "aek"];
    addNewsItem(career, 1, { k: "euro", scope: "mine", hot: 2, clubs, n: [0, 1, 0, 2], w });
    return /end of the road/.test(read(career, career.news!.at(-1)!));
  });
  // After the first two stages another European cup is left to play in; after the last two there
  // is none, and only then may the road be at its end.
  expect(roads).toEqual([false, false, true, true]);
});

// The kinds are compared as a whole list, so a second story fails too: the 3-4 defeat must not
// also be an upset. The text puts the winner's goals first, so an away win by 0-5 reads 5-0, and
// the lost game of the hat-trick reads 4-3.
test.each([
  [game(club, "fenerbahce", [0, 1]), ["derby"], "on every face in our end"],
  [game("goztepe", club, [0, 5]), ["rout"], "SK 5-0"],
  [
    game(
      club,
      "goztepe",
      [3, 4],
      [
        [club, "Ali", 1],
        [club, "Ali", 2],
        [club, "Ali", 3],
      ],
    ),
    ["hattrick"],
    "won all the same, 4-3",
  ],
])("a match is told as it was: %#", (result, kinds, words) => {
  const career = madeCareer(club);
  postMatchNews(career, 1, [result]);
  expect(career.news!.map(({ k }) => k)).toEqual(kinds);
  expect(career.news!.map((item) => read(career, item)).join(" ")).toContain(words);
});

test("who lost the second leg and goes through has won on aggregate", () => {
  const career = madeCareer(club);
  const [home, away] = ["fra.lyon", club];
  const facts = { k: "euro", scope: "mine", hot: 2, w: "uecl:po" } as const;
  // The first pair of numbers is this leg, the second the aggregate. His club lost 0-1 here but
  // leads 3-2 overall, so the first leg was 3-1 to it.
  addNewsItem(career, 2, { ...facts, clubs: [home, away, away], n: [1, 0, 2, 3] });
  // Level at 2-2 overall, so a third pair follows with the penalties, and the club named last is
  // now the home side.
  addNewsItem(career, 4, { ...facts, clubs: [home, away, home], n: [1, 0, 2, 2, 4, 3] });
  const [through, out] = career.news!.map((item) => read(career, item));
  expect(through).toContain("2-3 on aggregate");
  expect(out).toContain("It took penalties: 4-3");
});

test("whoever was to lead the manager's new club is no news, and the club's own wishes no rumour", () => {
  const career = madeCareer(club);
  const { season } = career;
  // The same appointment at two clubs, one of them the manager's own, so only the club can explain
  // why one story is missing.
  const changes = [club, "corum"].map((at) => ({
    season,
    round: 0,
    club: at,
    in: "Ali Can",
    why: "appointed" as const,
  }));
  postSummerNews(career, changes, { events: [] });
  expect(career.news!.map(({ clubs }) => clubs[0])).toEqual(["corum"]);
  const random = new SeededRandom(3);
  // Forty calls, in weeks 1 to 196, share one random source, so the run is the same each time.
  for (let week = 1; week < 200; week += 5) postTransferRumours(career, week, random);
  const buyers = career.news!.filter(({ k }) => k === "rumour").map(({ clubs }) => clubs[1]);
  // Without a good number of rumours the next check would prove nothing, as an empty list contains
  // no club.
  expect(buyers.length).toBeGreaterThan(20);
  expect(buyers).not.toContain(club);
});

test("new leaders are told by the games of their own league, which has its name where there are two", () => {
  const career = madeCareer("boluspor");
  const league = getMyLeagueGroup(career);
  const [first, second, ...others] = league.clubs as [string, string, ...string[]];
  // After three games each, first has 9 points and second has 7. The fourth round turns this into
  // 9 and 10, so second takes the lead only then.
  const results = others
    .slice(0, 4)
    .flatMap((other, i) => [
      game(first, other, [i < 3 ? 1 : 0, i < 3 ? 0 : 1]),
      game(second, other, [1, i ? 0 : 1]),
    ]);
  league.results.push(...results);
  // The last two results are the fourth games of both clubs, the week that is being told.
  postTableNews(career, 3, league, { results: results.slice(-2), rounds: 38, isOwn: true });
  const story = read(career, career.news!.find(({ k }) => k === "leader")!, "tr");
  // The round passed in is 3, but the story must say week 4: the count comes from the games of
  // that league.
  expect(story).toMatch(/^Türkiye 2\. Ligi: .* 4\. hafta/);
  // who is first after the last week has won it
  career.news = [];
  // The same results, but now four rounds are the whole season, so the new leader is the champion
  // and gets no leader story.
  postTableNews(career, 3, league, { results: results.slice(-2), rounds: 4, isOwn: true });
  expect(career.news).toEqual([]);
});

test("the champions are in the paper as soon as the league is over, once, whatever cup final is still to come", () => {
  const career = madeCareer(club);
  endLeagues(career);
  const week = getLeagueRounds(career);
  const champions = () => career.news!.filter(({ k }) => k === "champion").map(({ clubs }) => clubs[0]);
  // Called with no results at all: the finished tables alone have to bring the champions into the
  // paper.
  generateWeeklyNews(career, { week, results: [], absences: [], hotSeats: [] });
  expect(champions()).toEqual([career.league[0]]);
  closeSeasonIfDone(career);
  // Closing the season afterwards must not print them a second time.
  expect(champions()).toEqual([career.league[0]]);
});

test("a title and promotion below the top league stand in the paper too", () => {
  const career = madeCareer("boluspor");
  // Puts the club at the head of its league before the leagues are ended, so that the title goes
  // to it.
  career.lower = ["boluspor", ...career.lower.filter((other) => other !== "boluspor")];
  endLeagues(career);
  advanceWeek(career);
  const own = career.news!.filter(({ scope }) => scope === "mine").map(({ k }) => k);
  // Other stories about the club may be there too; only these two have to be.
  expect(own).toEqual(expect.arrayContaining(["champion", "up"]));
});

test("who loses his job and finds another reads of both, and no longer of his old club as ours", () => {
  const career = madeCareer(club);
  for (let week = 0; week < 6; week++) advanceWeek(career);
  sackManager(career, 6, "conf");
  advanceWeek(career);
  const next = career.jobs![0]!.club;
  expect(takeJob(career, next)).toBe(true);
  const ours = career.news!.filter(({ scope }) => scope === "mine");
  // The comparison is exact: of all stories printed under the old club, none may still have the
  // scope mine, and the appointment is the one that does.
  expect(ours.map(({ k, clubs }) => [k, clubs[0]])).toEqual([["coach", next]]);
  // Looked up by the manager's name, since other clubs' coach stories are in the paper as well.
  // Both of his have to be there, the sacking first.
  const stories = career.news!.filter(({ k, who }) => k === "coach" && who!.includes(career.manager));
  expect(stories.map(({ w, clubs }) => [w, clubs[0]])).toEqual([
    ["sacked", club],
    ["appointed", next],
  ]);
});

test("the paper knows the successor who was found on the day the manager went", () => {
  const career = madeCareer(club);
  for (let week = 0; week < 6; week++) advanceWeek(career);
  resignJob(career);
  expect(takeJob(career, career.jobs![0]!.club)).toBe(true);
  const exit = career.news!.find(({ k, clubs }) => k === "coach" && clubs[0] === club)!;
  // The name is taken from the world as it is after the move, so the story of the exit has to
  // agree with whoever leads the old club by then.
  expect(read(career, exit)).toContain(career.world.coaches[club]!.name);
});

test("said twice in a season, it has its headline both times", () => {
  const career = madeCareer(club);
  // addPressNews stores the words as they were said and goes past pickWording, so the rule of one
  // headline a season does not apply to it.
  for (let i = 0; i < 2; i++) addPressNews(career, 3, "No excuses", ["He said little."]);
  expect(career.news!.map(({ t }) => t)).toEqual([
    ["No excuses", "He said little."],
    ["No excuses", "He said little."],
  ]);
});

test("what a save holds of the paper is sound, or left out, and new stories are newer than all read", () => {
  const item = { season: 2026, round: 3, scope: "league", hot: 1, clubs: [club] };
  // Three kinds of damage: a negative wording number, an unknown kind and fields of the wrong
  // type. "constructor" is chosen with care, since plain objects inherit that name and a careless
  // lookup would find it.
  const stored = {
    news: [
      { ...item, id: 4, k: "streak", n: [5], w: "win", v: -1 },
      { ...item, id: 5, k: "constructor" },
      { ...item, id: 6, k: "leader", n: "many", who: [7] },
    ],
    newsSeen: 9,
  };
  dropBadFields(stored);
  // A bad field costs only itself, so 4 and 6 stay; an unknown kind costs the whole item.
  expect(stored.news.map(({ id }) => id)).toEqual([4, 6]);
  const career = Object.assign(madeCareer(club), stored as unknown as Partial<Career>);
  for (const story of career.news!) expect(read(career, story)).not.toContain("undefined");
  postMatchNews(career, 4, [game(club, "goztepe", [5, 0])]);
  // The highest stored id is 6 but newsSeen is 9, so the next id is 9 + 1. With 7 the story would
  // count as already read.
  expect(career.news!.at(-1)!.id).toBe(10);
});

test("an injury is told in the calendar's weeks, breaks and the summer included", () => {
  const career = madeCareer("trabzonspor");
  const { id } = career.world.clubs["trabzonspor"]!.players[0]!;
  // Gives the weeks told by the newest story. If nothing was posted it would read the story
  // before, which is why the last case compares the length of the list instead.
  const weeksFrom = (round: number, games = 4): number => {
    postInjuryNews(career, round, [{ id, why: "injury", games } as Absence]);
    return career.news!.at(-1)!.n![0]!;
  };
  expect(weeksFrom(1)).toBe(4);
  // Four games again, but from round 16 a break lies among them, so the weeks outnumber the games.
  expect(weeksFrom(16)).toBeGreaterThan(5);
  expect(weeksFrom(33, 8), "fit before the new season").toBe(8);
  // Eight games from round 34 cost him no match, as the last case shows. So 3 of these 11 fall
  // into the new season, and the summer before them counts in full.
  expect(weeksFrom(34, 11), "three games into it").toBeGreaterThan(13);
  const told = career.news!.length;
  weeksFrom(34, 8);
  expect(career.news, "he misses no game").toHaveLength(told);
});

test("only who is left out match after match lets his agent complain", () => {
  // Sets up one unhappy player with the given record of appearances, and on request as borrowed,
  // and counts the stories about him.
  const complaintsOf = (apps: number[], isBorrowed = false): number => {
    const career = madeCareer();
    const { id } = getOwnSquad(career)[0]!;
    career.status[id]!.morale = -0.5;
    career.people!.minds[id] = { happy: 0, apps };
    const loan = { span: "season", share: 1, fee: 0, option: 0, season: 2026, round: 1 } as const;
    if (isBorrowed) career.loans = [{ ...loan, player: id, from: "corum", to: career.club }];
    // Twenty seeds leave little to chance: a complaint that can come will come. The expected count
    // of 1 shows as well that it is not printed again and again.
    for (let seed = 0; seed < 20; seed++) postUnhappyPlayer(career, 20, new SeededRandom(seed), 20);
    return (career.news ?? []).length;
  };
  // Half a game among five does not save the club from a complaint.
  expect(complaintsOf([0, 0.5, 0, 0, 0])).toBe(1);
  expect(complaintsOf([1, 1, 1]), "he has just come or recovered").toBe(0);
  // The worst record of all, yet a borrowed player stays quiet.
  expect(complaintsOf([0, 0, 0, 0, 0], true)).toBe(0);
});

test("a weak club's win over a strong one surprises nobody who reads the table", () => {
  const career = madeCareer("goztepe");
  const [strong, other] = ["galatasaray", "corum"] as const;
  // Hides the helper of the same name: here the same weak club wins 1-0 at home each time, and
  // only the round and the visitor change.
  const game = (round: number, away: string): MatchResult => {
    return { round, home: "rizespor", away, score: [1, 0], goals: [] };
  };
  // The news is emptied so that only this match is counted, and the result is added first, because
  // the upset is judged by the table too.
  const upsets = (result: MatchResult): number => {
    career.news = [];
    career.results.push(result);
    postMatchNews(career, result.round, [result]);
    return career.news.filter(({ k }) => k === "upset").length;
  };
  // One win is too early for the table to explain anything, so the gap in level decides.
  expect(upsets(game(1, strong))).toBe(1);
  career.results.push(game(2, other));
  // The same match again, but the winner now has three wins from three games and the strong club
  // has lost both of its own. The level gap is unchanged; the table takes the surprise away.
  expect(upsets(game(3, strong))).toBe(0);
});

// Both forms start with the same five results and the board's confidence is 20 each time, so the
// last match alone decides: a win in it keeps the story out.
test.each([
  ["LLLLWL", true],
  ["LLLLWW", false],
])("after %s the paper speaks of an impatient board: %s", (form, isTold) => {
  const career = madeCareer();
  career.board.conf = 20;
  const league = getMyLeagueGroup(career);
  const away = league.clubs.find((club) => club !== career.club)!;
  const results = [...form].map((letter, i): MatchResult => {
    return { round: i + 1, home: career.club, away, score: letter === "W" ? [1, 0] : [0, 1], goals: [] };
  });
  // The results go in with a copy of the league, so the career's own league stays as it was.
  postUnrestNews(career, 6, new SeededRandom(1), { ...league, results }, []);
  expect((career.news ?? []).some(({ k }) => k === "board")).toBe(isTold);
});

test("nobody shouts at his board from an empty stand, and no seat gets hotter by a win", () => {
  const career = madeCareer();
  const [club, ...others] = [...career.league].filter((other) => other !== career.club).reverse();
  const told = (last: Partial<MatchResult>): string[] => {
    career.news = [];
    // Six defeats in a row for the club, while goalless draws give its rivals points, so it is in
    // trouble before the seventh round is played.
    career.results = others.slice(0, 6).flatMap((other, i) => [
      { round: i + 1, home: other, away: club!, score: [1, 0], goals: [] },
      { round: i + 1, home: other, away: others.at(-1 - i)!, score: [0, 0], goals: [] },
    ]);
    // A home defeat unless the caller overrides it; last is spread at the end, so its fields win.
    const game = { round: 7, home: club!, away: others[0]!, score: [0, 1] as const, goals: [], ...last };
    career.results.push(game as MatchResult);
    postUnrestNews(career, 7, new SeededRandom(1), getMyLeagueGroup(career), [game as MatchResult]);
    postHotSeatNews(career, 7, [{ club: club!, p: 0.1 }]);
    return career.news.filter(({ clubs }) => clubs[0] === club).map(({ k }) => k);
  };
  // The defeat at home brings both stories. The next case is the same defeat away, where its own
  // crowd is missing and only the seat gets hotter. After the win neither is told, although the
  // danger passed in is still 0.1.
  expect(told({})).toEqual(["unrest", "hotseat"]);
  expect(told({ home: others[0]!, away: club!, score: [1, 0] })).toEqual(["hotseat"]);
  expect(told({ score: [1, 0] })).toEqual([]);
});

test("only of clubs in our league the paper names the place that cost or may cost a coach his job", () => {
  const career = madeCareer();
  // One club of the manager's league and one of the league below get the same facts, so the league
  // makes the difference.
  const rival = career.league.find((club) => club !== career.club)!;
  const places = [rival, career.lower[0]!].map((club) => {
    career.news = [];
    // The place 15 is handed over for both clubs, so leaving it out for the lower one is up to the
    // posting function.
    postCoachNews(career, 7, [{ season: career.season, round: 7, club, out: "A", why: "sacked", pos: 15 }]);
    postHotSeatNews(career, 7, [{ club, p: 0.1 }]);
    // The first number of the item is the place. None at all counts as 0 and so as not named.
    return career.news.map(({ n = [] }) => (n[0] ?? 0) > 0);
  });
  expect(places).toEqual([
    [true, true],
    [false, false],
  ]);
});

test("a club whose player went by his release clause has agreed to nothing", () => {
  const career = madeCareer("goztepe");
  const [first, second] = getOwnSquad(career);
  // Two sales to the same buyer in the same week; the clause is what sets the first apart, and
  // only its story may mention one.
  sellPlayer(career, first!.id, "corum", 4, 1, { clause: true });
  sellPlayer(career, second!.id, "corum", 5, 1);
  postTransferNews(career, 1);
  const stories = career.news!.map((item) => read(career, item));
  expect(stories.map((story) => story.includes("release clause"))).toEqual([true, false]);
});

test("a star neither leaves when he has just come nor from one of Europe's last four", () => {
  const career = madeCareer();
  // Sorts a copy, best first, so the squad in the career keeps its order.
  const [star] = [...career.world.clubs["corum"]!.players].sort((a, b) => rateMainRole(b) - rateMainRole(a));
  const { id: player, name } = star!;
  // Adds up over calls, since the news is not emptied between them. The final 1 is therefore the
  // first story of all.
  const post = (): number => {
    for (let seed = 0; seed < 20; seed++) postWantaway(career, 25, new SeededRandom(seed), ["corum"]);
    return (career.news ?? []).length;
  };
  // He came in round 20 and the question is put in round 25, too soon for him to want to leave.
  career.transfers.moves = [{ player, name, from: "goztepe", to: "corum", fee: 1, round: 20 }];
  expect(post()).toBe(0);
  career.transfers.moves = [];
  const none = { entry: {}, rounds: [] };
  // A final is the smallest case of a club among the last four. The other two cups are left empty,
  // so this tie alone holds him back.
  const rounds = [{ stage: "final", ties: [{ home: "corum", away: "goztepe" }] }];
  const comps = { ucl: none, uel: none, uecl: { ...none, rounds } };
  career.euro = { comps } as unknown as EuropeSeason;
  expect(post()).toBe(0);
  delete career.euro;
  // With both reasons gone the same seeds do bring the story, so the zeros before were not mere
  // chance.
  expect(post()).toBe(1);
});

test("whoever is level shares the top", () => {
  const career = madeCareer();
  const item = { id: 1, season: career.season, round: 4, scope: "world", hot: 1 } as const;
  const clubs = ["corum", "goztepe", "rizespor"];
  // The items are made by hand and not stored, so v walks through the wordings one by one instead
  // of leaving the choice to pickWording.
  for (let v = 0; v < 12; v++) {
    const abroad = read(career, { ...item, k: "abroad", v, clubs, n: [12, 12, 4], w: "fra" });
    // Two clubs are level on 12, so a wording that has the others look up to a sole leader would
    // be wrong.
    expect(abroad).not.toMatch(/look up|queue/);
    const scorers = read(career, {
      ...item,
      k: "scorers",
      v,
      clubs,
      n: [6, 6, 6],
      who: ["Ali", "Can", "Efe"],
    });
    // All three have 6 goals, so the headline has to name all three, and no wording may pick out
    // the first.
    expect(scorers).toMatch(/^Nobody alone .* Ali \(.*\), Can \(.*\) and Efe \(.*\) share top spot/);
  }
});
