import type { MatchEvent, Point, TeamNumber } from "../../engine/match_state.ts";
import type { MatchMoment, ReplayWindow } from "./moments.ts";

export type DecisionKind =
  | "red"
  | "yellow"
  | "penalty"
  | "offside"
  | "goal"
  | "halftime"
  | "extratime"
  | "ethalftime"
  | "shootout"
  | "pen"
  | "injury";

/** A player at a stoppage: his slot, id and place. */
interface StoppedPlayer {
  slot: number;
  id: number | undefined;
  pos: Point;
}

export interface ShownCard {
  colour: "yellow" | "red";
  /** the second yellow card, and so a red one */
  second: boolean;
  team: TeamNumber;
  slot: number;
  id: number | undefined;
}

/** Why play has stopped, as it is shown. */
export interface StoppageDecision {
  kind: DecisionKind;
  /** the side carded, awarded, offside, scoring, kicking or hurt */
  team: TeamNumber;
  slot?: number;
  id?: number | undefined;
  card?: ShownCard;
  /** of the player it is about, as play stopped */
  pos?: Point;
  /** of the penalty */
  spot?: Point;
  /** where the offside player and the line were when the ball was played to him */
  ghost?: Point;
  line?: number;
  /** an injury may join any other decision; who has no replacement is not carried off */
  hurt?: StoppedPlayer & { team: TeamNumber; carried: boolean };
  /** the shoot-out kick */
  kick?: MatchEvent;
  /** where the referee stands for it, found when it is first needed */
  refAt?: Point;
}

export interface CelebrationPlan {
  from: (Point | null)[];
  to: (Point | null)[];
  speeds: number[];
  scorer: number;
  scoring: TeamNumber;
  /** goal line behind the ball, and where the ball crossed it */
  goalX: number;
  ballY: number;
  goal: MatchEvent;
  moment: MatchMoment | null;
}

/** How playback crosses a cut between two recorded frames. */
export interface StoppageBridge {
  /** the frame before the cut */
  i: number;
  /** real seconds into it, without pauses and replays; for which it stands still; for which it moves on */
  elapsed: number;
  hold: number;
  move: number;
  /** match time at which play stopped, and the seconds from there to the next frame */
  from: number;
  gap: number;
  decision: StoppageDecision | null;
  /** the dressing room that belongs to the break */
  room: "half" | "et" | null;
  replay: ReplayWindow | null;
  replayDone: boolean;
  celebration: CelebrationPlan | null;
}
