/*
 * Checks the texts of the home page's cards as plain strings and lists: which places of the table
 * are excerpted, how scorers are named and grouped, and who is listed as unavailable. Three tests
 * share a tiny career that knows a single player. The last one makes its own, because it changes
 * names and a ban in it.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { renderHubFullTimeCard, scorerMinutes } from "./full_time_card.ts";
import { excerptPlaces } from "./home_page.ts";
import { unavailablePlayersText } from "./next_match.ts";

test("the excerpt of a table shows the leader and the clubs around ours", () => {
  // Places are written from 1 here, while excerptPlaces counts from 0, so the helper converts on
  // the way in and back out.
  const places = (own: number) => excerptPlaces(own - 1, 18).map((place) => place + 1);
  expect(places(1)).toEqual([1, 2, 3]);
  expect(places(2)).toEqual([1, 2, 3, 4]);
  expect(places(6)).toEqual([1, 5, 6, 7, 8]);
  expect(places(18)).toEqual([1, 16, 17, 18]);
});

const shin = { id: 7, name: "Seo-Jun Shin", short: "Seo-Jun Shin" };
/**
 * Just enough of a career to look up a scorer. The other names in the goals belong to nobody in
 * it, so their texts can come only from the goal itself.
 */
const career = { world: { clubs: { a: { players: [shin] } }, free: [] } } as unknown as Career;

test("each scorer has one entry, in the order of their first goals", () => {
  const goal = (name: string, min: number, club = "a") => ({ club, player: name, name, min });
  const goals = [
    goal("Ada Kaya", 12),
    goal("Bo <i>Lind</i>", 30),
    { ...goal("Ada Kaya", 45), added: 2 },
    { ...goal(shin.name, 49), player: "7" },
    goal("Cem Ak", 50, "b"),
  ];
  // The two goals of Kaya join at the place of his first, stoppage time reads 45+2, markup in a
  // name comes out escaped, and the goal of club b is left out.
  expect(scorerMinutes(career, goals, "a")).toEqual([
    "Kaya 12', 45+2'",
    "&lt;i&gt;Lind&lt;/i&gt; 30'",
    "Seo-Jun Shin 49'",
  ]);
});

test("two scorers of one surname are told apart", () => {
  const goals = ["Ada Kaya", "Bora Kaya", "Cem Ak"].map((name, i) => ({
    club: "a",
    player: name,
    name,
    min: i,
  }));
  expect(scorerMinutes(career, goals, "a")).toEqual(["Ada Kaya 0'", "Bora Kaya 1'", "Ak 2'"]);
});

test("a goal that nobody scored for his side stands on the card as an own goal", () => {
  const goals = [{ club: "besiktas", player: "1", name: "Ada Kaya", min: 12 }];
  // One goal is listed. A score of 2 leaves 2 − 1 = 1 without a scorer, which is shown as k.k.; a
  // score of 1 leaves none.
  const card = (home: number) =>
    renderHubFullTimeCard(career, {
      comp: "",
      note: "",
      goals,
      game: { home: "besiktas", away: "goztepe", score: [home, 0] },
    });
  expect(card(2)).toContain("<small>Kaya 12'</small><small>k.k.</small>");
  expect(card(1)).not.toContain("k.k.");
});

test("of two players called the same, the one who is out is not taken for the one who scores", () => {
  const career = madeCareer();
  // Both get the same short name, so it can't tell them apart and either text has to use the full
  // one.
  const [banned, scorer] = getOwnSquad(career);
  Object.assign(banned!, { name: "Nicolás Gómez", short: "Gómez" });
  Object.assign(scorer!, { name: "Jairo Gómez", short: "Gómez" });
  career.status[banned!.id]!.ban = 1;
  expect(unavailablePlayersText(career)).toEqual(["Nicolás Gómez (cezalı)"]);
  const goal = { club: career.club, player: String(scorer!.id), name: scorer!.name, min: 83 };
  expect(scorerMinutes(career, [goal], career.club)).toEqual(["Jairo Gómez 83'"]);
});
