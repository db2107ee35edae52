import type { CommentaryContext } from "../commentary/composer.ts";
import type { KnockoutOptions, MatchState, TeamNumber } from "../engine/match_state.ts";
import type { OccasionStory } from "../engine/occasion.ts";
import type { Order } from "../engine/orders.ts";
import type { BuiltInClub } from "../model/club_registry.ts";
import type { MatchTeam } from "../model/match_team.ts";
import type { Tactics } from "../model/tactics.ts";
import type { SquadAdapter } from "../tactics_board/options.ts";
import type { TalkKind } from "./dressing_room/talk_tables.ts";

// What match screen, main menu and career hand each other; none of them knows the others.

/** What a match means: read by the stadium and by the commentary. */
export type MatchStory = OccasionStory &
  CommentaryContext & {
    /** the manager's side can still reach or miss what its board asks for */
    isTargetOpen?: boolean;
  };

/** How far a match has got. The same teams and seed lead there again. */
export interface MatchProgress {
  orders: Order[];
  /** match time on the screen */
  t: number;
  scenesDone: { walkout: boolean; halfTime: boolean; extraTime: boolean };
  /** given in the dressing room that is open */
  talk: TalkKind | null;
}

/** A match of the career, as the career hands it over. */
export interface CareerMatchContext {
  /** replaced by `teams` when the squad changes before kick-off */
  home: MatchTeam;
  away: MatchTeam;
  /** the user's side */
  me: TeamNumber;
  seed: number;
  knockout?: KnockoutOptions | null;
  neutral?: boolean;
  /** his name */
  referee: string;
  story: MatchStory;
  /** once, at the first kick-off */
  kickoff(tactics: Tactics): void;
  /** the user left before the end */
  leave(tactics: Tactics): void;
  /** copies tactics and line-up of the user's side into the career */
  sync(engine: MatchState): void;
  squad?(engine: MatchState, done: () => void): SquadAdapter;
  teams?(): { home: MatchTeam; away: MatchTeam };
  /** whether the assistant may replace tired players; the choice outlasts the match */
  assistant?: { substitutes: boolean; allow(substitutes: boolean): void };
  /** strength of the manager's talks, 1 for an ordinary one */
  power?: number;
  /** once for each talk the user gives */
  talked?(mood: "up" | "flat" | "down"): void;
  /** stores how far the match is: it may outlast the page */
  keep?(progress: MatchProgress): void;
  /** of a match that has outlasted the page: it goes on from there */
  progress?: MatchProgress;
}

/** What the career's screens can ask of the match screen and the menu. */
export interface CareerMountHandlers {
  watch(context: CareerMatchContext): void;
  /** returns to the career match in progress; null when there is none */
  resume: (() => void) | null;
  back(): void;
}

/** What the main menu can ask of the match screen. */
export interface MainMenuHandlers {
  start(home: BuiltInClub, away: BuiltInClub): void;
  /** returns to the match in progress; null when there is none */
  resume: (() => void) | null;
  career: Omit<CareerMountHandlers, "back">;
}

/** What the rest of the program does for the match screen; the start-up hands it in. */
export interface MatchScreenPorts {
  /** the user's club of the last time, or one to begin with */
  preferredHomeClub(): BuiltInClub;
  openMenu(handlers: MainMenuHandlers, screen: string): void;
  closeMenu(): void;
  isMenuOpen(): boolean;
  /** writes the result of a finished career match into the career */
  recordWatchedMatchResult(engine: MatchState): void;
  /** Remembers career, club and matchday; the test says whether they are still the same. */
  holdCareerFixture(): () => boolean;
}
