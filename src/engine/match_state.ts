import type { Attributes } from "../model/attributes.ts";
import type { FormationSlot } from "../model/formations.ts";
import type { MatchPlayerDef, MatchTeam } from "../model/match_team.ts";
import type { PositionCode } from "../model/positions.ts";
import type { SeededRandom } from "../model/random.ts";
import type { Tactics } from "../model/tactics.ts";
import type { RoleDefinition } from "./role_library.ts";

/** 0 is the home side, 1 the away side; pairs of values are indexed by it. */
export type TeamNumber = 0 | 1;
export type Pair<T> = [T, T];

/** Metres on the pitch. */
export interface Point {
  x: number;
  y: number;
}

export interface KnockoutOptions {
  /** first-leg goals of this match's home side and away side */
  first?: Pair<number> | null;
  final?: boolean;
}

export interface MatchOptions {
  /** record frames and statistics snapshots */
  record?: boolean;
  /** seconds between regular frames */
  frameEvery?: number;
  /** the match must have a winner */
  knockout?: KnockoutOptions | null;
  neutral?: boolean;
  /** strength of the home crowd, 0.5 to 1.5 */
  crowd?: number;
}

export interface Knockout {
  first: Pair<number> | null;
  final: boolean;
}

export type ShotKind = "penalty" | "freekick" | "header" | "long" | "close" | "normal";
export type ShotContext = "setpiece" | "rebound" | "corner" | "cross" | "counter" | "press" | "open";
export type ShotTechnique = "penalty" | "freekick" | "header" | "tap" | "placed" | "chip" | "curl" | "power";
export type KickingFoot = "R" | "L";

/** How a shot came about; carried by its `shot`, `block` and `goal` events. */
export interface ShotStory {
  detail: ShotKind;
  ctx: ShotContext;
  /** id of the team-mate who gave the shooter the ball */
  assist: number | undefined;
  tech: ShotTechnique;
  /** absent for headers */
  foot: KickingFoot | undefined;
  /** true when struck with the weaker foot, else absent */
  weak: true | undefined;
}

export type ShotOutcome = "goal" | "save-hold" | "save-corner" | "save-rebound" | "miss";
export type MissKind = "post" | "bar" | "wide" | "over" | "";

/** A shot in flight. Its outcome was decided at the kick. */
export interface ShotState {
  outcome: ShotOutcome;
  xg: number;
  shooter: EnginePlayer;
  header: boolean;
  /** where it is to cross the goal line, and how high */
  tx: number;
  ty: number;
  tz: number;
  story: ShotStory;
  missKind: MissKind;
  tech: ShotTechnique;
  /** match time of the kick */
  t0: number;
  /** expected seconds of flight */
  tf: number;
}

/** A forward run off the ball, in the runner's attacking coordinates. */
export interface ForwardRun {
  ax: number;
  ay: number;
  until: number;
  /** 0: he waits on the offside line; 1: he has broken beyond it */
  phase: 0 | 1;
}

/** A remembered spot to receive a pass, in world metres. */
export interface SupportSpot {
  x: number;
  y: number;
  until: number;
}

/** One slot of a side. The object stays when the player in it is substituted. */
export interface EnginePlayer {
  def: MatchPlayerDef;
  /** his attributes in this match: compressed, with crowd, talk, morale and familiarity */
  attrs: Attributes;
  team: TeamNumber;
  /** place in `players` and in the frames; never changes */
  index: number;
  /** stands in the goalkeeper's slot; never changes */
  keeper: boolean;
  slot: FormationSlot;
  /** his slot while the other side has the ball; null without a defensive shape */
  defenceSlot: FormationSlot | null;
  duties: RoleDefinition;
  /** world metres and m/s */
  x: number;
  y: number;
  vx: number;
  vy: number;
  stamina: number;
  /** match time until which he cannot play the ball */
  stunnedUntil: number;
  run: ForwardRun | null;
  support: SupportSpot | null;
  /** yellow cards of the player now in the slot */
  yellow: number;
  /** sent off; his position is then not a number */
  off: boolean;
}

export type BallKind = "free" | "dead" | "pass" | "cross" | "clear" | "shot";

/** What the ball's physics need. */
export interface MovingBall {
  x: number;
  y: number;
  /** height above the grass */
  z: number;
  vx: number;
  vy: number;
  vz: number;
  /** spin: sideways acceleration in m/s² */
  sx: number;
  sy: number;
}

export interface BallState extends MovingBall {
  owner: EnginePlayer | null;
  /** the last player who touched it */
  last: EnginePlayer | null;
  kind: BallKind;
  passer: EnginePlayer | null;
  target: EnginePlayer | null;
  /** the receiver, when he was offside as the ball was played */
  offsideTarget: EnginePlayer | null;
  /** the kicker's team-mates who were offside as the ball was played */
  offsideSet: EnginePlayer[] | null;
  /** a keeper holds it */
  inHands: boolean;
  shot: ShotState | null;
  /** where a cross is aimed to come down */
  landing: Point | null;
}

export type RestartKind = "kickoff" | "throwin" | "goalkick" | "corner" | "freekick" | "penalty";

export interface Restart {
  kind: RestartKind;
  team: TeamNumber;
  x: number;
  y: number;
  /** seconds of dead ball before it is taken */
  dead: number;
}

export interface RestartSetup {
  r: Restart;
  /** match time at which it is taken */
  until: number;
  /** by place in `players`; null for players who are off */
  spots: (Point | null)[];
  taker: EnginePlayer;
}

export type MatchEventType =
  | "kickoff"
  | "halftime"
  | "extratime"
  | "ethalftime"
  | "fulltime"
  | "shootout"
  | "pen"
  | "goal"
  | "shot"
  | "block"
  | "save"
  | "miss"
  | "pass"
  | "cross"
  | "aerial"
  | "tackle"
  | "interception"
  | "foul"
  | "yellow"
  | "red"
  | "injury"
  | "offside"
  | "sub"
  | "tactic"
  | "corner"
  | "freekick"
  | "throwin"
  | "goalkick"
  | "penalty";

/** What an event may tell beyond its time, type and team; a field that does not apply is undefined. */
export interface MatchEventFields {
  /** player ids */
  player?: number | undefined;
  other?: number | undefined;
  /** world metres */
  x?: number | undefined;
  y?: number | undefined;
  x2?: number | undefined;
  y2?: number | undefined;
  /** of a pass or cross: undefined until its outcome is known */
  ok?: boolean | undefined;
  xg?: number | undefined;
  assist?: number | undefined;
  detail?: string | undefined;
  ctx?: string | undefined;
  tech?: ShotTechnique | undefined;
  foot?: KickingFoot | undefined;
  weak?: true | undefined;
}

export interface MatchEvent extends MatchEventFields {
  /** match time in seconds */
  t: number;
  type: MatchEventType;
  /** the side it belongs to; 0 for the events of the periods */
  team: TeamNumber;
}

export interface TeamMatchStats {
  goals: number;
  shots: number;
  onTarget: number;
  xg: number;
  passes: number;
  passesOk: number;
  crosses: number;
  fouls: number;
  yellows: number;
  reds: number;
  corners: number;
  offsides: number;
  saves: number;
  /** every attempt that is no foul, lost ones included */
  tackles: number;
  /** seconds on the ball */
  possession: number;
}

export interface StatsSnapshot {
  t: number;
  stats: Pair<TeamMatchStats>;
}

/**
 * Positions at one moment. `data` holds 52 numbers: ball x, y, z; x and y of the 22 players, not a number
 * for a player who is off; ball vx, vy, vz; ball spin sx, sy.
 */
export interface MatchFrame {
  t: number;
  data: Float32Array;
  /** place of the ball's owner in `players`, or -1 */
  owner: number;
  /** the side that last had the ball */
  poss: TeamNumber;
}

/** A player who took part. Sent off, he keeps an open appearance. */
export interface Appearance {
  def: MatchPlayerDef;
  team: TeamNumber;
  /** position of his slot when he came on */
  role: PositionCode;
  on: number;
  off?: number | undefined;
  /** his stamina then */
  left?: number;
  /** place of his slot in `players` */
  idx: number;
}

export interface SubRequest {
  team: TeamNumber;
  outId: number;
  inId: number;
}

export interface ShootoutState {
  /** each side's players in kicking order */
  order: Pair<EnginePlayer[]>;
  /** kicks taken by each side */
  idx: Pair<number>;
}

export interface TeamTalkEffect {
  /** -1 to 1 */
  morale: number;
  /** 0 to 1 */
  aggression: number;
}

/** Switches of the built-in manager, one for each side. */
export interface ManagerSwitches {
  tactics: Pair<boolean>;
  subs: Pair<boolean>;
}

/** The last pass or cross, while its outcome is open. */
export interface PendingPass {
  team: TeamNumber;
  passer: EnginePlayer;
  ev: MatchEvent;
}

/** One match. Readers outside the engine use the fields up to `neutral`, and write only `ai`. */
export interface MatchState {
  teams: Pair<MatchTeam>;
  /** home slots 0 to 10, away slots 11 to 21, in the order of the formation's slots */
  players: EnginePlayer[];
  seed: number;
  /** not yet used, in squad order */
  bench: Pair<MatchPlayerDef[]>;
  appeared: Appearance[];
  subsMade: Pair<number>;
  /** match times at which each side opened a substitution window */
  subWindows: Pair<number[]>;
  pendingSubs: SubRequest[];
  ai: ManagerSwitches;
  /** as the sides kicked off */
  kickoffTactics: Pair<Tactics>;
  ball: BallState;
  events: MatchEvent[];
  stats: Pair<TeamMatchStats>;
  frames: MatchFrame[];
  statsAt: StatsSnapshot[];
  score: Pair<number>;
  /** match time in seconds */
  t: number;
  /** period: 1 and 2, in extra time 3 and 4 */
  half: number;
  /** shoot-out goals */
  pens: Pair<number>;
  winner: TeamNumber | null;
  finished: boolean;
  /** ids of the players injured in this match */
  hurt: Set<number>;
  knockout: Knockout | null;
  neutral: boolean;
  crowd: number;

  lastAdapt: Pair<number>;
  nextAi: number;
  half2Start: number;
  half3Start: number;
  half4Start: number;
  /** the side that kicked off extra time */
  extraTimeKickoff: TeamNumber;
  shootout: ShootoutState | null;
  rng: SeededRandom;
  /** serves only the injury chance, so that injuries never shift the draws of play */
  injuryRng: SeededRandom;
  restart: Restart | null;
  setup: RestartSetup | null;
  /** match time of the ball owner's next decision */
  decideAt: number;
  skipFrame: boolean;
  /** ball sub-steps done in this tick */
  subStep: number;
  talk: Pair<TeamTalkEffect>;
  /** talk morale of single players, by id */
  talkMorale: Pair<Map<number, number>>;
  carry: Point | null;
  lastPossession: TeamNumber;
  /** seconds of stoppage time of the four periods */
  stoppage: [number, number, number, number];
  nextFrame: number;
  record: boolean;
  frameEvery: number;
  kickoffTeam: TeamNumber;
  /** predicted ball path: the eight numbers of a `MovingBall` at each of 30 points, 0.1 s apart */
  pathCache: Float64Array;
  pendingPass: PendingPass | null;
  lastSetPiece: { kind: "" | "corner" | "freekick" | "throwin" | "penalty"; t: number; team: TeamNumber };
  /** the last completed pass between team-mates */
  lastReception: { from: EnginePlayer; to: EnginePlayer; t: number } | null;
  lastShotAt: number;
  diveTo: { gk: EnginePlayer; x: number; y: number } | null;
  kickedAt: number;
  kicker: EnginePlayer | null;
  /** the restart just taken, until the taker's first decision */
  lastRestart: RestartKind | null;
  possessionChangedAt: number;
  /** world x where possession was last won */
  possessionWonX: number;
  /** carries since the ball was last given to a player */
  carries: number;
  /** each side's players not sent off, in slot order; rebuilt at a red card */
  active: Pair<EnginePlayer[]>;
}
