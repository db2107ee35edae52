import type { InboxSender } from "../../career/records.ts";
import type { Week } from "../../model/ids.ts";
import type { EffectBundle } from "../effects.ts";

/** What an answer does, and what comes of it weeks later. */
export interface DilemmaEffect extends Pick<EffectBundle, "team" | "board" | "fans" | "trust"> {
  /** whom it is about: morale and happiness */
  player?: { morale: number; happy?: number };
  /** the manager's standing with the press, -10 to 10 */
  media?: number;
  /** his reputation */
  rep?: number;
  /** millions, in a league of Turkish prices */
  cash?: number;
  /** he sits out the next league game, as a punishment or because he needs the time */
  bench?: "ban" | "leave";
  /** out of the youth team, into the first */
  promote?: true;
}

/** Something that happens at a club and wants a decision. Its texts bear its id. */
export interface DilemmaEvent {
  id: string;
  /** whom it is about; the star is one who came not long ago */
  need: "captain" | "star" | "young" | "rival" | "none";
  from: InboxSender;
  /** the first week in which it can happen */
  min?: Week;
  /**
   * Only after a game that was not won and below the target, or one that was not lost by much at that, while his team
   * stands where the board wants it, or days before a game.
   */
  mood?: "sour" | "close" | "admired" | "busy";
  /** what the answers A, B and C do */
  choices: readonly DilemmaEffect[];
}

/** The order decides which one a draw finds. */
export const dilemmaEvents: readonly DilemmaEvent[] = [
  {
    id: "night",
    need: "captain",
    from: "basin",
    mood: "busy",
    choices: [
      { player: { morale: -0.35, happy: -0.3 }, trust: 4, board: 2, media: 1, bench: "ban" },
      { player: { morale: 0.1, happy: 0.2 }, trust: -1, media: -2 },
      { player: { morale: 0.25, happy: 0.35 }, trust: -3, fans: -1, media: -1 },
    ],
  },
  {
    id: "nephew",
    need: "none",
    from: "yonetim",
    choices: [
      { board: 6, trust: -3, team: -0.03 },
      { board: -5, trust: 3 },
    ],
  },
  {
    id: "ultras",
    need: "none",
    from: "kulup",
    min: 6,
    mood: "sour",
    choices: [
      { fans: 2.5, team: 0.04, board: 1 },
      { fans: 3.5, team: -0.06, trust: -2 },
      { fans: -3, board: 2, team: 0.02 },
    ],
  },
  {
    id: "rival",
    need: "rival",
    from: "basin",
    choices: [
      { team: 0.06, fans: 1.5, media: 1 },
      { media: 2, trust: 1 },
    ],
  },
  {
    id: "charity",
    need: "none",
    from: "kulup",
    mood: "busy",
    choices: [
      { fans: 2, media: 2, team: 0.05, board: 1 },
      { fans: 1, media: 1 },
      { media: -1, fans: -0.5 },
    ],
  },
  {
    id: "agent",
    need: "none",
    from: "basin",
    min: 10,
    mood: "admired",
    choices: [
      { rep: 2, board: -3, media: -1 },
      { board: 4, trust: 2 },
    ],
  },
  {
    id: "family",
    need: "star",
    from: "yardimci",
    choices: [
      { player: { morale: 0.3, happy: 0.4 }, cash: -0.15, trust: 2 },
      { player: { morale: 0.15, happy: 0.25 }, bench: "leave" },
      { player: { morale: -0.25, happy: -0.4 }, trust: -2 },
    ],
  },
  {
    id: "interview",
    need: "none",
    from: "basin",
    choices: [
      { media: 3, rep: 1 },
      { media: -1, trust: 1 },
    ],
  },
  {
    id: "referee",
    need: "none",
    from: "basin",
    min: 5,
    mood: "close",
    choices: [
      { fans: 2.5, team: 0.04, cash: -0.03, media: -1, board: -1 },
      { media: 2, fans: -1 },
    ],
  },
  {
    id: "advert",
    need: "none",
    from: "kulup",
    mood: "busy",
    choices: [{ cash: 0.25, media: 1, rep: 1, trust: -1 }, { trust: 1 }],
  },
  {
    id: "youth",
    need: "young",
    from: "yardimci",
    choices: [
      { player: { morale: 0.35, happy: 0.4 }, fans: 1.5, trust: -1, promote: true },
      { player: { morale: 0.1, happy: 0.05 }, trust: 1, promote: true },
    ],
  },
];

export const findDilemmaEvent = (id: string): DilemmaEvent | undefined =>
  dilemmaEvents.find((event) => event.id === id);

/** As the answers are named on the letter and in the texts. */
export const answerLetters = "ABC";
