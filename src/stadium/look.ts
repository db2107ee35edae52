import type { Pair, TeamNumber } from "../engine/match_state.ts";

/** What the stadium shows of the coming match. */
export interface StadiumLook {
  /** #rrggbb colours of the two ends */
  home: readonly string[];
  away: readonly string[];
  /** share of seats taken, and of the ground that the away fans hold */
  fill: number;
  share: number;
  neutral?: boolean;
  night?: boolean;
  /** room around the pitch for a tifo */
  wide?: boolean;
  /** the stand below the pitch is a building site */
  works?: boolean;
}

/** What runs over the boards beside the pitch. Times are of the high-resolution clock, in milliseconds. */
export interface BoardFlash {
  kind: "goal" | "pre";
  team: TeamNumber;
  from: number;
  until: number;
  colors: Pair<readonly string[]>;
  names: Pair<string>;
}

export let stadiumLook: StadiumLook | null = null;
/** Names the look: the pictures of the ground are painted anew when it changes. */
export let stadiumLookKey = "";
export let boardFlash: BoardFlash | null = null;

export function setStadiumLook(look: StadiumLook | null): void {
  stadiumLook = look;
  stadiumLookKey = look
    ? [
        look.home.join(),
        look.away.join(),
        look.fill.toFixed(2),
        look.share.toFixed(2),
        ...[look.neutral, look.night, look.wide, look.works].map((set) => (set ? "1" : "0")),
      ].join("|")
    : "";
}

export function setBoardFlash(flash: BoardFlash | null): void {
  boardFlash = flash;
}
