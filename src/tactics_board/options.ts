import type { TeamNumber } from "../engine/match_state.ts";
import type { MatchPlayerDef, SetPieceRoutine } from "../model/match_team.ts";
import type { Tactics } from "../model/tactics.ts";

/** Whoever opens the tactics screen says whose tactics these are, and where its keys lead. */
export interface TacticsScreenOptions {
  /** the side that the user manages */
  team: TeamNumber;
  /** before kick-off, also while planning */
  prematch: boolean;
  /** planning for the career's next match; is there an opponent yet, and is it a cup match? */
  plan?: { opponent: boolean; cup: boolean } | undefined;
  /** match time on the screen, which the engine is ahead of */
  playbackTime?: number | undefined;
  back?: { label: string; run(): void } | undefined;
  /** makes the line-up of a career side editable */
  squad?: SquadAdapter | undefined;
  /** hears whether the assistant may replace tired players */
  letAssistant?(substitute: boolean): void;
  /** the main key before kick-off */
  onStart(): void;
  /** the main key during a match */
  onClose(): void;
}

export type Duty = "captain" | "pen" | "fk" | "ck";

/** A player of the club who is not in the match squad. */
export interface ReservePlayer
  extends Pick<MatchPlayerDef, "id" | "name" | "short" | "nat" | "number" | "role"> {
  /** condition, 0 to 1 */
  cond: number;
  /** how long he is injured */
  inj?: number | undefined;
  /** matches he is banned for */
  ban?: number | undefined;
  /** no ban, but a game off */
  leave?: true;
}

/** How the screen reads and changes the squad of a career. What changes it also draws the screen anew. */
export interface SquadAdapter {
  /** how well the squad knows these tactics, 0 to 1 */
  fam(tactics: Tactics): number;
  /** lets the engine's players feel how well they know the current tactics */
  refam(): void;
  reserves: readonly ReservePlayer[];
  set(xi: number[], bench: number[]): void;
  best(): void;
  /** markup of a player's card, with a control marked `data-pclose` */
  profile?(playerId: number): string;
  /** present when the next match is a cup match */
  cup?: { own: boolean; setOwn(on: boolean): void; rotate(): void } | undefined;
  /** the assistant picks the team for every match */
  auto: boolean;
  setAuto(on: boolean): void;
  /** whom the user gave a duty, and who has it now */
  chosen: Partial<Record<Duty, number>>;
  shown: Partial<Record<Duty, number>>;
  setRole(duty: Duty, playerId: number): void;
  setp?: { v: SetPieceRoutine; set(routine: Required<SetPieceRoutine>): void } | undefined;
}
