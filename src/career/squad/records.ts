import type { ByPlayer, PlayerId } from "../../model/ids.ts";
import type { SetPieceRoutine, SetPieceTakers } from "../../model/match_team.ts";
import type { Tactics } from "../../model/tactics.ts";
import type { Familiarity, PlayerStatus } from "../../world_data/people/records.ts";

/** The manager's team, and how every player of the country is. */
export interface OwnTeam {
  status: ByPlayer<PlayerStatus>;
  tactics: Tactics;
  fam: Familiarity;
  lineup?: StoredLineup;
  /** for the pending cup tie */
  cupLineup?: StoredLineup;
  /** the manager makes all substitutions himself */
  ownSubs?: true;
  /** forced into the eleven, or kept out of the squad */
  locks: ByPlayer<"xi" | "out">;
  captain?: PlayerId;
  takers?: SetPieceTakers;
  setp?: SetPieceRoutine;
  training: TrainingFocus;
  /** absent: normal */
  load?: TrainingLoad;
  focus?: ByPlayer<PlayerFocus>;
  /** change of ability since the season's start */
  growth: ByPlayer<number>;
}

export interface StoredLineup {
  /** in the order of the formation's slots, -1 for an empty one */
  xi: PlayerId[];
  bench: PlayerId[];
}

export type TrainingFocus = "dengeli" | "hucum" | "savunma" | "fizik" | "dinlenme";
export type TrainingLoad = "hafif" | "normal" | "yogun";
export type PlayerFocus = "hucum" | "savunma" | "fizik" | "kaleci";
