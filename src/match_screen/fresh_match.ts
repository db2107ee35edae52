/*
 * Builds the complete starting state of one match from its setup, with playback at time 0, a score
 * of 0-0 and no interlude, stoppage or replay running. The frame loop and its helpers then change
 * this object in place.
 */
import { halfwayX } from "../engine/constants.ts";
import { BallSpin } from "./drawing/ball_drawing.ts";
import { newMissedShots } from "./drawing/shot_drawing.ts";
import { newTalks } from "./interludes/dressing_rooms.ts";
import { newBand } from "./panels/band.ts";
import { newGoalBand } from "./panels/goal_band.ts";
import { namesForNarration, newNarration } from "./panels/narration.ts";
import { newPlayedMoment } from "./playback/frame_queries.ts";
import { newMomentLog } from "./playback/moments.ts";
import { newGoalNets } from "./playback/net_runs.ts";
import { newOfficialsOnShow } from "./playback/officials_history.ts";
import { newPace } from "./playback/pacing.ts";
import type { MatchRun, MatchSetup } from "./state.ts";

/**
 * Arrays and nested objects written out here are new for each call, so two runs do not share them;
 * what the setup holds is passed on by reference. Fields at -1 hold a value that no count or index
 * can have.
 */
export function freshMatchRun(setup: MatchSetup): MatchRun {
  // The setup is spread first, so a field of the same name below would win over it.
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
    pace: newPace(),
    shown: newPlayedMoment(),
    momentLog: newMomentLog(),
    activeReplay: null,
    missedShots: newMissedShots(),
    officials: newOfficialsOnShow(),
    cameraState: { x: halfwayX, y: 34, z: 1 },
    ballSpin: new BallSpin(),
    goalNets: newGoalNets(),
    eventCursor: 0,
    liveScore: [0, 0],
    finalKick: null,
    listedEvents: [],
    subBoardFreeAt: 0,
    pageWork: [],
    shootoutKicksShown: -1,
    band: newBand(),
    goalBand: newGoalBand(),
    narration: newNarration(namesForNarration(setup.engine)),
    matchInterlude: null,
    scenesDone: { walkout: false, halfTime: false, extraTime: false },
    walk: { to: null, plan: null },
    talks: newTalks(),
    sidePanelAt: -1,
    kept: { decisions: -1, t: -1, at: 0 },
  };
}
