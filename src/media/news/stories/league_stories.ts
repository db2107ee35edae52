/*
 * Turns the facts of a league or cup item into a draft: a title key, paragraphs of text keys and
 * the values to fill in. The item's kind selects the teller, which reads clubs, numbers and names
 * by position and picks the wording from them. A false entry in a paragraph marks a sentence that
 * the facts don't call for. Tellers change nothing and look up only names, so the order of clubs
 * and n must match what the posting code wrote.
 */
import { joinList } from "../../../i18n/labels.ts";
import { joinScore } from "../../../i18n/numbers.ts";
import { getClubName } from "../../../model/club_registry.ts";
import type { ClubId } from "../../../model/ids.ts";
import type { NewsItem, NewsKind } from "../../records.ts";
import { cupNameOf, leagueNameOf } from "./names.ts";
import type { Draft, NewsText } from "./texts.ts";

/** What a story is written from; lists that an item lacks are empty. */
export interface Facts extends Required<Pick<NewsItem, "clubs" | "n" | "who">> {
  /**
   * Its meaning depends on the kind: a league for a champion, "win" for a streak, a cup for a
   * final.
   */
  w: string | undefined;
  round: number;
  scope: NewsItem["scope"];
  manager: string;
  /** the club from whose side it is told: the manager's, else one of his country */
  own: ClubId;
}

export type Teller = (facts: Facts) => Draft;

/**
 * Told from the side of the first number: 1 and 4 is "lost".
 */
export const outcomeOf = (ours: number, theirs: number): "won" | "drawn" | "lost" =>
  ours > theirs ? "won" : ours < theirs ? "lost" : "drawn";

/** The winner's goals first. */
const highFirst = (a: number, b: number): string => joinScore(Math.max(a, b), Math.min(a, b));

/**
 * 0 is "level", 1 is "one", 2 or more is "many".
 */
export const pointGap = (n: number): "level" | "one" | "many" => (n > 1 ? "many" : n ? "one" : "level");

const names = (clubs: readonly string[]): string => joinList(clubs.map(getClubName));

export const leagueStories = {
  // The numbers are home and away goals. For 1 and 2 the away club wins, score puts the 2 first
  // and result keeps the home side's 1 in front. On a draw winner merely holds the away club, so
  // the title and the second paragraph test for equality themselves.
  derby: ({ clubs: [home = "", away = ""], n: [a = 0, b = 0], who, scope, own }) => {
    const [winner, loser] = a > b ? [home, away] : [away, home];
    const fate = own === winner ? "won" : "lost";
    const scorers = who.length > 1 ? "derby.then.scorers" : "derby.then.scorer";
    return {
      title: a === b ? "derby.title.drawn" : "derby.title.won",
      body: [
        ["derby.text", who.length ? scorers : a + b === 0 && "derby.then.goalless"],
        [scope === "mine" && a !== b && `derby.text2.${fate}`],
      ],
      values: {
        home: getClubName(home),
        away: getClubName(away),
        winner: getClubName(winner),
        loser: getClubName(loser),
        score: highFirst(a, b),
        result: joinScore(a, b),
        who: joinList(who),
      },
    };
  },

  // Expects the winner's club and goals first, since the score is joined as it comes.
  rout: ({ clubs: [winner = "", loser = ""], n: [a = 0, b = 0], who }) => ({
    title: "rout.title",
    body: [["rout.text", who.length > 0 && "rout.then.scorers"]],
    values: {
      winner: getClubName(winner),
      loser: getClubName(loser),
      score: joinScore(a, b),
      who: joinList(who),
    },
  }),

  // Names just the first scorer, however many the item lists.
  upset: ({ clubs: [winner = "", loser = ""], n: [a = 0, b = 0], who }) => ({
    title: "upset.title",
    body: [["upset.text", who.length > 0 && "upset.then.scorers"]],
    values: {
      winner: getClubName(winner),
      loser: getClubName(loser),
      score: joinScore(a, b),
      who: who[0] ?? "",
    },
  }),

  // n holds the player's goals, then his club's and the opponent's. With 3, 3, 4 he scored three
  // in a defeat: the outcome is "lost", while the score shows the 4 first. Four goals or more
  // share one title.
  hattrick: ({ clubs: [club = "", opponent = ""], n: [n = 3, a = 0, b = 0], who: [who = ""] }) => ({
    title: n > 3 ? "hattrick.title.four" : "hattrick.title",
    body: [["hattrick.text", `hattrick.then.${outcomeOf(a, b)}`]],
    values: { club: getClubName(club), opponent: getClubName(opponent), n, who, score: highFirst(a, b) },
  }),

  // The second number is the lead; at 0 its sentence is left out. A third number, if present,
  // replaces the item's round as the week shown.
  leader: ({ clubs: [club = "", previous = ""], n: [points = 0, n = 0, played], w = "", round }) => {
    const league = leagueNameOf(w);
    const week = played ?? round;
    return {
      title: league ? "leader.title.named" : "leader.title",
      body: [["leader.text", n > 0 && `leader.then.${n === 1 ? "one" : "many"}`]],
      values: { club: getClubName(club), previous: getClubName(previous), points, n, week, league },
    };
  },

  // Skips the first number and reads the lead from the second, as champion does.
  clinch: ({ clubs: [club = "", second = ""], n: [, n = 0], w = "" }) => {
    const league = leagueNameOf(w);
    return {
      title: league ? "clinch.title.named" : "clinch.title",
      body: [[`clinch.text.${n === 1 ? "one" : "many"}`, "clinch.then"]],
      values: { club: getClubName(club), second: getClubName(second), n, league },
    };
  },

  // Anything but "win" is told as an unbeaten run.
  streak: ({ clubs: [club = ""], n: [n = 0], w }) => {
    const kind = w === "win" ? "win" : "unbeaten";
    return {
      title: `streak.title.${kind}`,
      body: [[`streak.text.${kind}`]],
      values: { club: getClubName(club), n },
    };
  },

  // The second number is the place in the table; anything but "loss" is told as a winless run.
  slump: ({ clubs: [club = ""], n: [n = 0, place = 0], w }) => {
    const kind = w === "loss" ? "loss" : "winless";
    return {
      title: `slump.title.${kind}`,
      body: [[`slump.text.${kind}`]],
      values: { club: getClubName(club), n, place },
    };
  },

  // Relies on the three being sorted by goals, highest first.
  scorers: ({
    clubs: [club = "", club2 = "", club3 = ""],
    n: [n = 0, n2 = 0, n3 = 0],
    who: [who = "", who2 = "", who3 = ""],
  }) => {
    const values = {
      ...{ who, who2, who3, n, n2, n3 },
      ...{ club: getClubName(club), club2: getClubName(club2), club3: getClubName(club3) },
    };
    // With that order, first equal to third means that all three are level, as in 7, 7, 7. This
    // has to come before the test for two, which would match as well.
    if (n === n3) return { title: "scorers.title.three", body: [["scorers.text.three"]], values };
    if (n === n2) {
      // 7, 7, 5 ends here; the third man is mentioned only if the item names one.
      const third = who3 !== "" && "scorers.then.third";
      return { title: "scorers.title.level", body: [["scorers.text.level", third]], values };
    }
    // A sole leader, as in 7, 5, 5: the sentence about the pursuers depends on how many names
    // there are.
    const others: NewsText | false = who3 ? "scorers.then.three" : who2 !== "" && "scorers.then.two";
    return { title: "scorers.title", body: [["scorers.text", others]], values };
  },

  // postChampion supplies the points and the margin over the second: 74 against 71 arrives as 74
  // and 3, which reads as "many". A margin of 0 has its own "level" sentence.
  champion: ({ clubs: [club = "", second = ""], n: [points = 0, n = 0], w = "" }) => {
    const league = leagueNameOf(w);
    return {
      title: league ? "champion.title.lower" : "champion.title",
      body: [[league ? "champion.text.lower" : "champion.text", `champion.then.${pointGap(n)}`]],
      values: { club: getClubName(club), second: getClubName(second), points, n, league },
    };
  },

  down: ({ clubs }) => ({ title: "down.title", body: [["down.text"]], values: { clubs: names(clubs) } }),

  up: ({ clubs }) => ({ title: "up.title", body: [["up.text"]], values: { clubs: names(clubs) } }),

  // Tests for undefined instead of zero, so a goalless final still gets its result: 0, 0, 4, 3 is
  // told with penalties, 2, 1 with the score alone. Without numbers the sentence is dropped and
  // the zeros in values are just fillers.
  cup: ({ clubs: [winner = "", loser = ""], n: [a, b, kicks, theirKicks], w = "" }) => ({
    title: "cup.title",
    body: [["cup.text", a !== undefined && (kicks === undefined ? "cup.then.score" : "cup.then.pens")]],
    values: {
      winner: getClubName(winner),
      loser: getClubName(loser),
      cup: cupNameOf(w),
      score: joinScore(a ?? 0, b ?? 0),
      pens: joinScore(kicks ?? 0, theirKicks ?? 0),
    },
  }),
} satisfies Partial<Record<NewsKind, Teller>>;
