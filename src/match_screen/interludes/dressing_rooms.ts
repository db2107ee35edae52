/*
 * Runs the team talks: it opens a dressing room before the match and in the breaks, takes one talk
 * from the user and hands its effects to the engine when the players leave. The open room keeps
 * its talk and result in match.matchInterlude, while match.talks keeps the random source and the
 * talk given, so that it can be repeated when the room is set up again. Opening a room has to come
 * first, because it seeds the random source that both choosing and applying draw from. Choosing
 * only fills in the interlude and draws the room anew; applyTalks passes the effects on, for both
 * teams.
 */
import { minuteLabel } from "../../engine/match_clock.ts";
import type { TeamNumber } from "../../engine/match_state.ts";
import { otherTeam } from "../../engine/pitch.ts";
import { translate } from "../../i18n/translate.ts";
import { SeededRandom } from "../../model/random.ts";
import { renderDressingRoom } from "../dressing_room/room.ts";
import type { TeamTalkContext } from "../dressing_room/talk_effects.ts";
import type { TalkKind, TalkPhase } from "../dressing_room/talk_tables.ts";
import {
  adviseTeamTalk,
  applyTeamTalk,
  buildTeamTalkContext,
  pickAiTeamTalk,
  talkPlayerMorale,
  talkSquad,
} from "../dressing_room/talks.ts";
import type { MatchStory } from "../handlers.ts";
import { showBandLine } from "../panels/band.ts";
import { showCaption } from "../panels/captions.ts";
import { dropSpokenLines } from "../panels/narration.ts";
import { updateMatchClock } from "../panels/scoreboard.ts";
import { leaveBridge } from "../playback/bridges.ts";
import { statsNow } from "../playback/live_stats.ts";
import { snapshotFrame } from "../playback/snapshots.ts";
import type { MatchInterlude, MatchRun, MatchScreen, Talks } from "../state.ts";
import { clearScene, fitNotes, showScene, writeInTurn } from "./scene_overlay.ts";

/** Before the match, at half-time and before extra time the coach speaks to his players. */
const phases: Readonly<Partial<Record<MatchInterlude["kind"], TalkPhase>>> = {
  talk: "pre",
  half: "half",
  et: "et",
};

/**
 * Without a random source giveTalk and applyTalks do nothing, so no talk counts until a room has
 * been opened.
 */
export const newTalks = (): Talks => ({ random: null, given: null });

/**
 * Undefined when no interlude is open or when its kind has no talk, as in the walkout or at full
 * time; callers take that as a sign to do nothing.
 */
export const talkPhaseOf = ({ matchInterlude }: MatchRun): TalkPhase | undefined =>
  matchInterlude ? phases[matchInterlude.kind] : undefined;

export function openPreMatchRoom(screen: MatchScreen): void {
  const { match } = screen;
  // A room that is already open keeps its talk and its random source, so coming back to it only
  // draws it again.
  if (match.matchInterlude?.kind !== "talk") {
    // The seed hangs on the match alone, so a repeated talk meets the same random numbers: match
    // seed 5 gives 38.
    match.talks.random = new SeededRandom(match.engine.seed * 7 + 3);
    match.matchInterlude = { kind: "talk", t: 0, talk: null, talkResult: null, pageShown: true };
    repeatTalk(match);
  }
  enterRoom(screen);
}

export function startHalfTimeInterlude(screen: MatchScreen): void {
  openBreakRoom(screen, "half", 17);
}

export function startExtraTimeInterlude(screen: MatchScreen): void {
  openBreakRoom(screen, "et", 29);
}

function openBreakRoom(screen: MatchScreen, kind: "half" | "et", salt: number): void {
  const { match } = screen;
  // Engine time in thousandths plus the salt: at t 45 the half-time room is seeded with 45017. The
  // salt keeps the two breaks apart even if the times were equal.
  match.talks.random = new SeededRandom(Math.round(match.engine.t * 1000) + salt);
  match.matchInterlude = { kind, t: 0, talk: null, talkResult: null, pageShown: true };
  repeatTalk(match);
  // Only the drawing waits in the queue. The interlude is complete by then, so a repeated talk is
  // already shown as chosen.
  match.pageWork.push(() => enterRoom(screen));
}

/** What was said before the squad was changed, or before the game was closed, still counts. */
function repeatTalk(match: MatchRun): void {
  // Goes to giveTalk and not to chooseTalk, so the career's talked is not called again for the
  // same talk.
  if (match.talks.given) giveTalk(match, match.talks.given);
}

function enterRoom(screen: MatchScreen): void {
  showCaption(screen, "", null);
  updateMatchClock(screen);
  renderTeamTalkScreen(screen);
}

function renderTeamTalkScreen(screen: MatchScreen): void {
  const { match, page } = screen;
  const phase = talkPhaseOf(match);
  const interlude = match.matchInterlude;
  if (!phase || !interlude) return;
  const { engine, myTeam, liveScore, playbackTime, matchAtmosphere } = match;
  const context = talkContext(match, myTeam, phase);
  // Has to be read before showScene replaces the markup. It tells a room redrawn after a choice,
  // which stands still, from one that is just being opened.
  const already = page.scene.querySelector(".dr") !== null;
  const room = renderDressingRoom({
    engine,
    team: myTeam,
    phase,
    stats: statsNow(match),
    score: liveScore,
    time: playbackTime,
    talk: interlude.talk,
    result: interlude.talkResult,
    advice: adviseTeamTalk(context, talkSquad(engine, myTeam)),
    occasion: matchAtmosphere.label?.title ?? null,
  });
  showScene(screen, room, "half");
  page.scene.querySelector(".dr")?.classList.toggle("still", already);
  const sheet = page.scene.querySelector<HTMLElement>(".dr-clip")!;
  const board = page.scene.querySelector<HTMLElement>(".dr-board")!;
  const fitSheet = () => fitNotes(sheet, sheet.querySelector(".dr-notes"));
  if (already) {
    fitSheet();
    return;
  }
  // both are still being carried in
  writeInTurn(match, board, sheet);
  // Pushed behind the two steps of writeInTurn: while the contents of the sheet are hidden, their
  // height cannot be measured.
  match.pageWork.push(fitSheet);
}

function talkContext(match: MatchRun, team: TeamNumber, phase: TalkPhase): TeamTalkContext {
  const { engine, liveScore, matchAtmosphere, careerMatchContext, myTeam } = match;
  const context = buildTeamTalkContext(engine, team, statsNow(match), liveScore, phase, matchAtmosphere.heat);
  // Power and decisiveness come from the career and hold for the user's side only; the other coach
  // gets the plain context.
  if (team !== myTeam || !careerMatchContext) return context;
  const { power, story } = careerMatchContext;
  // An undefined power is left out of the spread, so it cannot overwrite a value that the context
  // already has.
  return { ...context, ...(power !== undefined && { power }), isDecisive: isDecisive(story, team) };
}

const decisiveRounds = 5;
const openAims: readonly unknown[] = ["title", "promotion", "survival"];

/**
 * With 34 rounds, round 30 leaves 4 and can be decisive, while round 29 leaves 5 and cannot.
 * Without a number of rounds the difference is infinite, so the match is never decisive.
 */
const isDecisive = (
  { aims, isTargetOpen = false, round = 0, rounds = Infinity }: MatchStory,
  team: TeamNumber,
): boolean => rounds - round < decisiveRounds && (isTargetOpen || openAims.includes(aims?.[team]));

/** One talk in each room; it cannot be taken back. */
export function chooseTalk(screen: MatchScreen, kind: TalkKind): void {
  const { match } = screen;
  if (!match.matchInterlude || match.matchInterlude.talk) return;
  const mood = giveTalk(match, kind);
  // Kept outside the interlude, so that repeatTalk can give the talk again when a new interlude
  // replaces this one.
  match.talks.given = kind;
  if (mood) match.careerMatchContext?.talked?.(mood);
  renderTeamTalkScreen(screen);
}

/**
 * Writes the talk and its result into the open interlude and returns the mood, or null when no
 * room is open. The result goes to engine.teamTalk only later, in applyTalks.
 */
function giveTalk(match: MatchRun, kind: TalkKind): "up" | "flat" | "down" | null {
  const { matchInterlude, engine, myTeam, talks } = match;
  const phase = talkPhaseOf(match);
  if (!matchInterlude || !phase || !talks.random) return null;
  matchInterlude.talk = kind;
  matchInterlude.talkResult = applyTeamTalk(
    kind,
    talkContext(match, myTeam, phase),
    talkSquad(engine, myTeam),
    talks.random,
  );
  return matchInterlude.talkResult.mood;
}

/** The talks reach the players as they leave the room; the computer's coach always speaks. */
export function applyTalks(match: MatchRun): void {
  const { engine, myTeam, matchInterlude, talks } = match;
  const phase = talkPhaseOf(match);
  if (!phase || !talks.random) return;
  const talkResult = matchInterlude?.talkResult;
  if (talkResult)
    engine.teamTalk(myTeam, talkResult.morale, talkResult.aggression, talkPlayerMorale(talkResult));
  const other = otherTeam(myTeam);
  // Draws from the same random source after the user's talk, so changing the order would change
  // the outcome for the same seed.
  const answer = pickAiTeamTalk(talkContext(match, other, phase), talkSquad(engine, other), talks.random);
  engine.teamTalk(other, answer.morale, answer.aggression, talkPlayerMorale(answer));
  // Otherwise the next room would open with this talk already given.
  talks.given = null;
}

/** Back out for the second half: the engine may go on, and the sides walk to their places. */
export function applyHalfTimeTalks(screen: MatchScreen): void {
  const { match } = screen;
  const { engine, activeStoppage, matchInterlude } = match;
  if (matchInterlude?.kind !== "half" || !activeStoppage) return;
  // Has to run while the interlude is still the half-time room, from which it reads the phase and
  // the result.
  applyTalks(match);
  dropSpokenLines(match);
  match.scenesDone.halfTime = true;
  // The frame after the stoppage is the first of the second half, and its places are where the
  // walk has to end.
  match.walk.to = snapshotFrame(engine, activeStoppage.i + 1);
  match.walk.plan = null;
  match.matchInterlude = { kind: "half2", t: 0, talk: null, talkResult: null, pageShown: false };
  clearScene(screen);
  const { t } = engine.frames[activeStoppage.i + 1]!;
  showBandLine(screen, {
    t,
    min: minuteLabel(engine, t),
    text: translate("Takımlar ikinci yarı için sahada.", "The teams are out for the second half."),
    kind: "info",
    weight: 0,
  });
}

/** Extra time begins at once. */
export function applyExtraTimeTalks(screen: MatchScreen): void {
  const { match } = screen;
  const { activeStoppage, matchInterlude } = match;
  if (matchInterlude?.kind !== "et" || !activeStoppage) return;
  applyTalks(match);
  dropSpokenLines(match);
  match.scenesDone.extraTime = true;
  // There is no walk here as after half-time, so the interlude ends and the stoppage is left
  // directly.
  match.matchInterlude = null;
  clearScene(screen);
  leaveBridge(match, activeStoppage);
  match.officials.movedAt = match.playbackTime;
}
