import type { CommentaryLine, MatchCommentary } from "../commentary/composer.ts";
import type { MatchEngine } from "../engine/match_engine.ts";
import type { KnockoutOptions, MatchEvent, Pair, Point, TeamNumber } from "../engine/match_state.ts";
import type { MatchAtmosphere } from "../engine/occasion.ts";
import type { MatchTeam } from "../model/match_team.ts";
import type { SeededRandom } from "../model/random.ts";
import type { Timer } from "../platform/page.ts";
import type { StandsCrowd } from "../stadium/crowd.ts";
import type { MatchOfficials } from "../stadium/officials.ts";
import type { PitchFit } from "../stadium/pitch_fit.ts";
import type { BallSpin } from "./drawing/ball_drawing.ts";
import type { PlayerDiscs } from "./drawing/player_discs.ts";
import type { TalkKind } from "./dressing_room/talk_tables.ts";
import type { TeamTalkResult } from "./dressing_room/talks.ts";
import type { WalkOnPlan } from "./dressing_room/walkout.ts";
import type { CareerMatchContext, MatchScreenPorts } from "./handlers.ts";
import type { MatchPage } from "./page_elements.ts";
import type { CommentaryPanel, PanelName } from "./panels/feed_panel.ts";
import type { PlayedMoment } from "./playback/frame_queries.ts";
import type { MatchMoment, MomentLog, ReplayWindow } from "./playback/moments.ts";
import type { GoalNets } from "./playback/net_runs.ts";
import type { OfficialsOnShow } from "./playback/officials_history.ts";
import type { Pace } from "./playback/pacing.ts";
import type { StoppageBridge } from "./playback/stoppage.ts";

export type MatchView = "pitch" | "stats" | "events" | "commentary" | "analysis";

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
  talkResult: TeamTalkResult | null;
  /** a dressing room, the cards of the walkout or the full-time card are up */
  pageShown: boolean;
}

/** Where a walk leads: every slot's place, and the officials. */
export interface SceneSnapshot {
  players: (Point | null)[];
  officials: MatchOfficials;
}

/** A missed shot whose way is still drawn; born by the high-resolution clock, in milliseconds. */
interface MissedShotTrail {
  moment: MatchMoment;
  born: number;
}

export interface MissedShots {
  trails: MissedShotTrail[];
  /** playback time up to which they have been taken up */
  seenUntil: number;
}

export interface ActiveReplay {
  plan: ReplayWindow;
  /** real seconds into it */
  elapsed: number;
  /** of an offside: x of the line at the pass, and the camera that shows both */
  line: number | null;
  camera: CameraView | null;
}

/** An event that the lists tell, with the score after it. */
export interface ListedEvent {
  event: MatchEvent;
  score: Pair<number>;
}

/** A line of the commentary band; also what the screen itself says there. */
export type BandLine = Pick<CommentaryLine, "t" | "min" | "text" | "kind" | "weight">;

export interface Band {
  line: BandLine | null;
  /** lines weighed so far; -1 takes the latest one only */
  lineCount: number;
  changedAt: number;
}

export interface GoalBand {
  /** time of the high-resolution clock; 0 while none is shown */
  until: number;
  team: TeamNumber;
  text: string;
  /** milliseconds */
  duration: number;
}

export interface Narration {
  on: boolean;
  /** a line has come since then; until one does, the band keeps what it has */
  hasSpoken: boolean;
  /** 0 to 1 */
  dim: number;
  /** place of the first line that has been neither told nor passed over */
  nextLine: number;
  /** time of the high-resolution clock at which the last line has been read */
  nextAt: number;
  lastLine: CommentaryLine | null;
  /** seconds that the last line still needs before play may take over from it */
  unread: number;
  names: PanelName[];
  /** pressure of both sides in each of the last minutes */
  pulseBars: Pair<number>[];
  pulseBarsAt: number;
}

export interface Talks {
  random: SeededRandom | null;
  /** the talk of the room that is open; it outlasts a change of the squad, and the page */
  given: TalkKind | null;
}

/** Who plays, and what the match is. */
export interface MatchPlan {
  home: MatchTeam;
  away: MatchTeam;
  seed: number;
  /** the user's side */
  myTeam: TeamNumber;
  careerMatchContext: CareerMatchContext | null;
  /** of a match outside the career */
  knockout?: KnockoutOptions | null;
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
  pace: Pace;
  /** the moment of play on show */
  shown: PlayedMoment;

  momentLog: MomentLog;
  activeReplay: ActiveReplay | null;
  missedShots: MissedShots;

  officials: OfficialsOnShow;
  cameraState: CameraView;
  ballSpin: BallSpin;
  goalNets: GoalNets;

  /** the next event that the screen has not reacted to */
  eventCursor: number;
  liveScore: Pair<number>;
  /** the kick that has decided the shoot-out, while it is shown; real seconds left of that */
  finalKick: { kick: MatchEvent; left: number } | null;
  /** what the event lists tell */
  listedEvents: ListedEvent[];
  /** time of the high-resolution clock until which the substitutes' board is needed */
  subBoardFreeAt: number;
  /** changes to the page, each dear enough for a frame of its own */
  pageWork: (() => void)[];

  /** kicks that the shoot-out board shows; -1 while it is hidden */
  shootoutKicksShown: number;
  band: Band;
  goalBand: GoalBand;
  narration: Narration;

  matchInterlude: MatchInterlude | null;
  scenesDone: { walkout: boolean; halfTime: boolean; extraTime: boolean };
  /** where the sides are walking to, and how they come back after the break */
  walk: { to: SceneSnapshot | null; plan: WalkOnPlan | null };
  talks: Talks;

  /** playback time of the last refresh */
  sidePanelAt: number;
  /** what was last stored of a career match: decisions and match time; and when, by the high-resolution clock */
  kept: { decisions: number; t: number; at: number };
}

/** The live panel's elements and what they show. */
export interface SidePanel {
  rows: HTMLElement[];
  events: HTMLElement;
  /** events listed; -1 lets the list be written anew */
  eventCount: number;
  /** false on screens too narrow for it */
  visible: boolean;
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

  frameClock: FrameClock;
}

/** When the frames come, and what they leave to the next. */
interface FrameClock {
  /** milliseconds of the high-resolution clock: the last frame's time stamp, and when the work for it began */
  last: number;
  begun: number;
  /** by the same clock: when the statistics were last refreshed */
  statsAt: number;
  /** this frame leaves the picture to the next, and the last one left it to this */
  pictureWaits: boolean;
  pictureDue: boolean;
  /** real seconds from frame to frame in the last moments */
  pace: number;
  /** for how many seconds that has been too long */
  late: number;
  /** real seconds since the last picture, and what they are multiplied by */
  dt: number;
  scale: number;
}
