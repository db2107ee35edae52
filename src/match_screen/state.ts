import type { CommentaryLine, MatchCommentary } from "../commentary/composer.ts";
import type { MatchEngine } from "../engine/match_engine.ts";
import type { Pair, Point, TeamNumber } from "../engine/match_state.ts";
import type { MatchAtmosphere } from "../engine/occasion.ts";
import type { SeededRandom } from "../model/random.ts";
import type { Timer } from "../platform/page.ts";
import type { StandsCrowd } from "../stadium/crowd.ts";
import { type MatchOfficials, newMatchOfficials } from "../stadium/officials.ts";
import type { PitchFit } from "../stadium/pitch_fit.ts";
import { BallSpin } from "./drawing/ball_drawing.ts";
import type { PlayerDiscs } from "./drawing/player_discs.ts";
import type { TalkKind } from "./dressing_room/talk_tables.ts";
import type { TeamTalkResult } from "./dressing_room/talks.ts";
import type { WalkOnPlan } from "./dressing_room/walkout.ts";
import type { CareerMatchContext, MatchScreenPorts } from "./handlers.ts";
import type { MatchPage } from "./page_elements.ts";
import type { ListedEvent } from "./panels/event_list.ts";
import type { CommentaryPanel, PanelName } from "./panels/feed_panel.ts";
import type { SidePanel } from "./panels/side_panel.ts";
import type { StoppageBridge } from "./playback/bridges.ts";
import { newPlayedMoment, type PlayedMoment } from "./playback/frame_queries.ts";
import { type MatchMoment, type MomentLog, newMomentLog } from "./playback/moments.ts";
import { type GoalNets, newGoalNets } from "./playback/net_runs.ts";
import { newOfficialsHistory, type OfficialsHistory } from "./playback/officials_history.ts";
import { type ReplayReduction, replayReduction } from "./playback/pacing.ts";
import type { PossessionWon } from "./playback/possession_won.ts";
import type { ActiveReplay } from "./playback/replays.ts";

export type MatchView = "saha" | "istatistik" | "olaylar" | "anlatim" | "analiz";

/** Focus in pitch metres; zoom 1 shows the whole pitch. */
export interface CameraView {
  x: number;
  y: number;
  z: number;
}

/**
 * What is shown around the match: `talk` the dressing room before it, `pre` the walkout, `half` the dressing room
 * at half-time, `half2` the walk back out, `et` the dressing room before extra time, `post` the end.
 */
type InterludeKind = "talk" | "pre" | "half" | "half2" | "et" | "post";

export interface MatchInterlude {
  kind: InterludeKind;
  /** seconds of the scene; dressing rooms wait for the user and stay at 0 */
  t: number;
  /** the talk that the user gave, and what it did */
  talk: TalkKind | null;
  res: TeamTalkResult | null;
  /** a dressing room, the cards of the walkout or the full-time card are up */
  ui: boolean;
}

/** Where a walk leads: every slot's place, and the officials. */
export interface SceneSnapshot {
  players: (Point | null)[];
  officials: MatchOfficials;
}

/** A line of the commentary band; also what the screen itself says there. */
export type BandLine = Pick<CommentaryLine, "t" | "min" | "text" | "kind">;

/** A missed shot whose way is still drawn; born by the high-resolution clock, in milliseconds. */
interface MissedShotTrail {
  m: MatchMoment;
  born: number;
}

/** What a match is shown with from its first moment on. */
export interface MatchSetup {
  engine: MatchEngine;
  matchCommentary: MatchCommentary;
  matchAtmosphere: MatchAtmosphere;
  /** the user's side */
  myTeam: TeamNumber;
  careerMatchContext: CareerMatchContext | null;
  /** whether the career still waits for this match's result */
  isCareerFixture: () => boolean;
  neutral: boolean;
  /** what the fans wear: the clubs' own colours, whatever the kits are */
  teamColours: Pair<readonly string[]>;
  /** kit colours that can be seen on a dark ground */
  displayColours: Pair<string>;
  playerDiscs: PlayerDiscs;
  officialsKitColour: string;
  refereeName: string;
}

/** The match on show. A new match gets a new record, so that nothing of the last one can stay. */
export interface MatchRun extends MatchSetup {
  /** it has kicked off on the screen; the career has been told */
  matchStarted: boolean;
  /** the device fell behind while it drew this match */
  strainsDevice: boolean;
  kickoffReported: boolean;
  postMatchShown: boolean;
  /** the career has taken or dropped it: there is no way back to it */
  abandoned: boolean;

  /** match time on the screen; the engine is ahead of it */
  playbackTime: number;
  /** the recorded frame at or before it, held at a cut until that is bridged */
  frameIndex: number;
  bridgedCut: number;
  activeStoppage: StoppageBridge | null;
  smoothedSpeed: number;
  /** real seconds of watching in the key-moments mode, and how many of them were fast */
  realSecondsUsed: number;
  fastRealSeconds: number;
  compressionFactor: number;
  /** 0 to 1: how much watching is behind its schedule */
  budgetPressure: number;
  /** what is left out because of it */
  reduction: Readonly<ReplayReduction>;
  /** the moment of play on show */
  shown: PlayedMoment;

  momentLog: MomentLog;
  possessionWonCache: Map<number, PossessionWon | null>;
  /** times of the moments already replayed */
  replayedMoments: Set<number>;
  activeReplay: ActiveReplay | null;
  missedShotTrails: MissedShotTrail[];
  missedShotScanTime: number;

  matchOfficials: MatchOfficials;
  officialsHistory: OfficialsHistory;
  /** playback time of their last move; -1 lets them jump into place */
  lastOfficialsTime: number;

  cameraState: CameraView;
  ballSpin: BallSpin;
  goalNets: GoalNets;

  /** the next event that the screen has not reacted to */
  eventCursor: number;
  liveScore: Pair<number>;
  /** what the event lists tell */
  listedEvents: ListedEvent[];
  /** changes to the page, each dear enough for a frame of its own */
  pageWork: (() => void)[];

  /** kicks that the shoot-out board shows; -1 while it is hidden */
  shootoutKicksShown: number;
  bandLine: BandLine | null;
  /** lines weighed so far; -1 takes the latest one only */
  bandLineCount: number;
  bandChangedAt: number;
  goalBandUntil: number;
  goalBandTeam: TeamNumber;
  goalBandText: string;
  goalBandDuration: number;

  narrationOn: boolean;
  /** 0 to 1 */
  narrationDim: number;
  narrationNextLine: number;
  narrationNextAt: number;
  lastNarratedLine: CommentaryLine | null;
  narrationNames: PanelName[];
  pulseBars: Pair<number>[];
  pulseBarsAt: number;

  matchInterlude: MatchInterlude | null;
  walkoutDone: boolean;
  halfTimeSceneDone: boolean;
  extraTimeSceneDone: boolean;
  sceneSnapshot: SceneSnapshot | null;
  secondHalfWalkPlan: WalkOnPlan | null;
  talkRandom: SeededRandom | null;
  /** the talk before the match; it outlasts a change of the squad */
  talkGiven: TalkKind | null;

  /** playback time of the last refresh */
  sidePanelAt: number;
}

export function freshMatchRun(setup: MatchSetup): MatchRun {
  return {
    ...setup,
    matchStarted: false,
    strainsDevice: false,
    kickoffReported: false,
    postMatchShown: false,
    abandoned: false,
    playbackTime: 0,
    frameIndex: 0,
    bridgedCut: -1,
    activeStoppage: null,
    smoothedSpeed: 10,
    realSecondsUsed: 0,
    fastRealSeconds: 0,
    compressionFactor: 0,
    budgetPressure: 0,
    reduction: replayReduction(0),
    shown: newPlayedMoment(),
    momentLog: newMomentLog(),
    possessionWonCache: new Map(),
    replayedMoments: new Set(),
    activeReplay: null,
    missedShotTrails: [],
    missedShotScanTime: 0,
    matchOfficials: newMatchOfficials(),
    officialsHistory: newOfficialsHistory(),
    lastOfficialsTime: 0,
    cameraState: { x: 52.5, y: 34, z: 1 },
    ballSpin: new BallSpin(),
    goalNets: newGoalNets(),
    eventCursor: 0,
    liveScore: [0, 0],
    listedEvents: [],
    pageWork: [],
    shootoutKicksShown: -1,
    bandLine: null,
    bandLineCount: 0,
    bandChangedAt: 0,
    goalBandUntil: 0,
    goalBandTeam: 0,
    goalBandText: "",
    goalBandDuration: 4200,
    narrationOn: false,
    narrationDim: 0,
    narrationNextLine: 0,
    narrationNextAt: 0,
    lastNarratedLine: null,
    narrationNames: [],
    pulseBars: [],
    pulseBarsAt: 0,
    matchInterlude: null,
    walkoutDone: false,
    halfTimeSceneDone: false,
    extraTimeSceneDone: false,
    sceneSnapshot: null,
    secondHalfWalkPlan: null,
    talkRandom: null,
    talkGiven: null,
    sidePanelAt: -1,
  };
}

/** The match page and how the user watches. */
export interface MatchScreen {
  page: MatchPage;
  ports: MatchScreenPorts;
  match: MatchRun;

  pitchContext: CanvasRenderingContext2D;
  /** the pixel ratio that the pitch canvas was last sized with */
  canvasPixelRatio: number;
  /** share of the canvas's pixels, along each side, that are drawn and shown */
  pitchDensity: number;
  /** null until the canvas has a size */
  pitchFit: PitchFit | null;
  standsCrowd: StandsCrowd;
  commentaryPanel: CommentaryPanel;
  sidePanel: SidePanel;
  bandScrollTimer: Timer | null;
  subBoardTimer: Timer | null;

  currentView: MatchView;
  playbackPaused: boolean;
  /** the tactics panel lies over the match, and whether that was paused before */
  tacticsOpen: boolean;
  pausedBeforeTactics: boolean;
  keyMomentsMode: boolean;
  /** match seconds to a real second, outside the key-moments mode */
  chosenSpeed: number;

  /** what score, clock and caption show; empty lets them be drawn anew */
  scoreLedKey: string;
  clockLedKey: number | null;
  captionKey: unknown;
  /** the caption has its text, and comes up with the next frame */
  captionWaits: boolean;

  /** milliseconds of the high-resolution clock */
  lastFrameTime: number;
  frameBegun: number;
  lastStatsRefresh: number;
  /** this frame leaves the picture to the next, and the last one left it to this */
  pictureWaits: boolean;
  pictureDue: boolean;
  /** real seconds from frame to frame in the last moments */
  pace: number;
  /** for how many seconds that has been too long */
  late: number;
  /** real seconds since the last picture, and what they are multiplied by */
  frameDt: number;
  timeScale: number;
}
