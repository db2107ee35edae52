import type { DilemmaEffect } from "./events.ts";

/** How things stand when an old answer comes back. */
export interface EchoContext {
  /** of the club's last three league games */
  won: number;
  lost: number;
  /** in the last game since against the club that it was about */
  answer: "won" | "lost" | undefined;
  /** of the player whom it was about */
  morale: number | undefined;
  /** of the player, this season */
  games: number;
  /** his last rating, 0 before his first game */
  rating: number;
  /** of his ratings this season */
  average: number;
  /** 0 to 1 */
  u: number;
}

/** Answers that the manager meets again. */
export interface DilemmaFollowUp {
  id: string;
  /** place of the answer */
  pick: number;
  /** weeks */
  after: number;
  /** Which of its episodes it becomes; none where nothing came of it. */
  tell(context: EchoContext): keyof typeof episodes | undefined;
}

export const dilemmaFollowUps: readonly DilemmaFollowUp[] = [
  { id: "night", pick: 2, after: 4, tell: ({ u }) => (u < 0.45 ? "night.C.relapse" : "night.C.faith") },
  {
    id: "night",
    pick: 0,
    after: 3,
    tell: ({ morale = 0 }) => (morale < -0.1 ? "night.A.sulking" : "night.A.apology"),
  },
  {
    id: "rival",
    pick: 0,
    after: 3,
    tell({ won, lost, answer }) {
      if (won >= 2 && answer !== "lost") return "rival.A.won";
      return lost >= 2 && answer !== "won" ? "rival.A.lost" : undefined;
    },
  },
  { id: "nephew", pick: 0, after: 5, tell: () => "nephew.A.always" },
  {
    id: "youth",
    pick: 0,
    after: 6,
    // the stands sing of nobody whom they have hardly seen, or seen fail, and nobody grumbles at a man who has not
    // played yet, or has just played well
    tell({ morale = 0, games, rating, average }) {
      if (morale > 0.2 && games >= 5 && average >= 6.7) return "youth.A.up";
      return games > 0 && rating < 7 ? "youth.A.down" : undefined;
    },
  },
  { id: "family", pick: 2, after: 5, tell: () => "family.C.always" },
];

export const episodes = {
  "night.C.relapse": { trust: -4, media: -2, fans: -1, player: { morale: -0.1 } },
  "night.C.faith": { trust: 3, team: 0.04, player: { morale: 0.15, happy: 0.1 } },
  "night.A.sulking": { team: -0.04, trust: -1 },
  "night.A.apology": { trust: 3, team: 0.03 },
  "rival.A.won": { media: 3, fans: 2, rep: 1 },
  "rival.A.lost": { media: -2, fans: -1.5, team: -0.03 },
  "nephew.A.always": { board: 2, trust: -2, media: -1 },
  "youth.A.up": { fans: 2, trust: 1, player: { morale: 0.1, happy: 0.2 } },
  "youth.A.down": { trust: -1, player: { morale: -0.15, happy: -0.1 } },
  "family.C.always": { player: { morale: -0.1, happy: -0.25 }, trust: -1 },
} satisfies Record<string, DilemmaEffect>;
