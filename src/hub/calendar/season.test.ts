/*
 * Tests the season's calendar from the career down to the markup: the fixture card with its
 * breaks, the cup rounds still to be drawn, both legs of a European tie, and the turning of the
 * leaves. Each test makes its own career and changes it step by step, so later expectations build
 * on the earlier changes. Expected texts are in Turkish, the language in force while they run.
 */
import { expect, test } from "vitest";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import type { EuropeanTie } from "../../competitions/records.ts";
import { knowPages } from "../known_pages.ts";
import { newHubState } from "../state.ts";
import { agendaCupGames, agendaEuroGames, buildAgenda } from "./agenda.ts";
import { renderAgendaMonth, turnMonth } from "./agenda_month.ts";
import { renderCareerCalendar } from "./fixture_card.ts";

/**
 * Drawings go first and whole, because stripping the tags alone would leave any text inside them
 * behind.
 */
const textOf = (html: string): string =>
  html
    .replace(/<svg.*?<\/svg>/g, "")
    .replace(/<[^>]+>/g, " ")
    .replace(/\s+/g, " ")
    .trim();

test("the fixture card tells what lies between the games", () => {
  const career = madeCareer();
  // Cuts the markup at its sections and then at its rows. Both times the piece before the first
  // cut is dropped, as it holds no row.
  const [first, second] = renderCareerCalendar(career)
    .split("<section")
    .slice(1)
    .map((half) => half.split(/<(?:p|div|button type="button") class="row/).slice(1));
  expect(first!.filter((row) => !row.includes("pause"))).toHaveLength(17);
  // The split took away the opening of each tag; putting `<p ` back lets textOf strip the rest of
  // it.
  const pauses = [first, second].map((half) =>
    half!.filter((row) => row.includes("pause")).map((row) => textOf(`<p ${row}`)),
  );
  expect(pauses).toEqual([
    ["Milli ara 21 Eyl – 6 Eki · 4 maç", "Milli ara 9–17 Kas · 2 maç", "Kış arası 22 Ara – 14 Oca"],
    ["Milli ara 22–30 Mar · 2 maç"],
  ]);
  expect(first![0]).toContain("sıradaki");
  endLeagues(career);
  expect(renderCareerCalendar(career)).not.toContain("sıradaki");
});

test("the cup's rounds are announced from the club's first on, until it is out", () => {
  const career = madeCareer();
  const { cup, club } = career;
  const games = () =>
    agendaCupGames(career).map(({ ev, opp, score, isSure }) =>
      [ev, opp, score, isSure && "sure"].filter(Boolean).join(" "),
    );
  cup.entry = { r5: [club] };
  // Nothing is drawn yet, so every round from the entry on is announced, and the first alone is
  // sure.
  expect(games()).toEqual(["r5 sure", "r16", "qf", "sf1", "sf2", "final"]);
  cup.rounds = [
    { stage: "r5", ties: [{ home: "goztepe", away: club, score: [1, 2], winner: club }] },
    { stage: "r16", ties: [{ home: club, away: "konyaspor" }] },
  ];
  // The away win of 1-2 reads 2,1 from our side. The r16 tie is open, so the quarter-final is
  // announced without being sure.
  expect(games().slice(0, 3)).toEqual(["r5 goztepe 2,1", "r16 konyaspor", "qf"]);
  // Losing this tie takes away all the rounds after it.
  Object.assign(cup.rounds[1]!.ties[0]!, { score: [0, 1], winner: "konyaspor" });
  expect(games()).toEqual(["r5 goztepe 2,1", "r16 konyaspor 0,1"]);
  // without its page the cup is not in the game
  expect(buildAgenda(career).games.every(({ comp }) => comp === "league")).toBe(true);
  // Has to come after the check above, which needs the cup's page to be still unknown.
  knowPages(["cup"]);
  expect(buildAgenda(career).games.map(({ day }) => day)).toEqual(
    buildAgenda(career)
      .games.map(({ day }) => day)
      .sort((a, b) => a - b),
  );
  // 34 league games and the two cup ties that were drawn.
  expect(buildAgenda(career).games).toHaveLength(36);
});

test("both legs of a European tie stand in it once it is drawn, our goals first", () => {
  const career = madeCareer();
  const { euro, club } = career;
  const tie: EuropeanTie = { home: "eng.redbank", away: club };
  euro!.comps.uel.rounds = [{ stage: "r16", ties: [tie] }];
  const games = () =>
    agendaEuroGames(career).map(({ home, score, result }) => [home, score?.join("-"), result]);
  // One stored tie gives two games before any score is known: away first, then the return at home.
  expect(games()).toEqual([
    [false, undefined, undefined],
    [true, undefined, undefined],
  ]);
  tie.a = [0, 2];
  expect(games()[0]).toEqual([false, "2-0", "G"]);
  // With the first leg played, the return comes from its own evening; a count of three would mean
  // it was also still being made up.
  expect(games()).toHaveLength(2);
});

test("the leaves of the calendar end with the season", () => {
  const career = madeCareer();
  const hub = newHubState();
  const title = () =>
    /<h1[^>]*>(.*?)<\/h1><p>(.*?)<\/p>/.exec(renderAgendaMonth(career, hub))!.slice(1).join(" ");
  expect(title()).toMatch(/^Ağustos 2026 · \d maç$/);
  // More steps than the season has months, to show that the leaf stops at the last one.
  for (let i = 0; i < 20; i++) turnMonth(career, 1, hub);
  expect(title()).toMatch(/^(Mayıs|Haziran) 2027/);
  const last = renderAgendaMonth(career, hub);
  // Only the button forward is disabled there; the one back still works.
  expect(last.match(/disabled/g)).toHaveLength(1);
  expect(last).toContain("Sıradaki maç");
  turnMonth(career, 0, hub);
  expect(title()).toContain("Ağustos");
  career.sacked = 1;
  // A manager without a club has no games, so the range rests on the league's rounds alone, and
  // the month of the next event is still shown.
  expect(title()).toBe("Ağustos 2026 · Maç yok");
  expect(formatDay(buildAgenda(career).from, "en")).toBe("1 Aug 2026");
});
