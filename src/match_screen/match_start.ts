/*
 * Turns a match plan into a running match state and dresses the screen for it. prepareMatch
 * derives story, atmosphere, engine and colours in that order, each from the ones before, and
 * touches no page element itself. presentMatch then carries the result to the sound, the stadium
 * look, the crowd and the panels, which outlive a single match and so must be set anew each time.
 * startMatch joins the two for a screen that already shows a match; the first match goes through
 * them separately.
 */
import { createMatchCommentary } from "../commentary/composer.ts";
import { MatchEngine } from "../engine/match_engine.ts";
import type { KnockoutOptions } from "../engine/match_state.ts";
import { computeMatchAtmosphere, engineCrowdFactor } from "../engine/occasion.ts";
import { crestDefs, crestSvg } from "../markup/crest_drawing.ts";
import { clubLevelOrDefault, findClub } from "../model/club_registry.ts";
import { shortName } from "../model/match_team.ts";
import { SeededRandom } from "../model/random.ts";
import { randomPlayerName } from "../model/random_team.ts";
import { worldLookup } from "../model/world_lookup.ts";
import { setBoardFlash, setStadiumLook } from "../stadium/look.ts";
import { refereeKitColour } from "../stadium/officials.ts";
import { soundEngine } from "../stadium/sound/sound.ts";
import { makePlayerDiscs, releasePlayerDiscs } from "./drawing/player_discs.ts";
import { freshMatchRun } from "./fresh_match.ts";
import type { MatchScreenPorts, MatchStory } from "./handlers.ts";
import { clearScene } from "./interludes/scene_overlay.ts";
import { showBandLine } from "./panels/band.ts";
import { showCaption } from "./panels/captions.ts";
import { displayColours } from "./panels/display_colour.ts";
import { clearCommentaryFeed } from "./panels/feed_panel.ts";
import { hideGoalBand } from "./panels/goal_band.ts";
import {
  dressPlates,
  showTacticLabels,
  updateMatchClock,
  updateScoreLeds,
  updateShootoutBoard,
} from "./panels/scoreboard.ts";
import { updateSidePanel } from "./panels/side_panel.ts";
import { rivalryOf } from "./quick_match.ts";
import { setTacticsKeyMode } from "./rail.ts";
import type { MatchPlan, MatchRun, MatchScreen } from "./state.ts";
import { showMatchView } from "./views.ts";

/** Makes the match with all that belongs to it. Nothing is simulated before kick-off. */
export function prepareMatch(ports: MatchScreenPorts, plan: MatchPlan): MatchRun {
  const { home, away, seed, myTeam, careerMatchContext: career } = plan;
  const clubs = [findClub(home.club), findClub(away.club)] as const;
  // A career match takes its knockout rules from the career context alone; plan.knockout counts
  // only for a quick match. Without either the engine gets null.
  const knockout = (career ? career.knockout : plan.knockout) ?? null;
  const neutral = career?.neutral === true;
  const story = career?.story ?? quickMatchStory(plan, knockout);
  const matchAtmosphere = computeMatchAtmosphere({
    story,
    homeLevel: clubLevelOrDefault(home.club),
    awayLevel: clubLevelOrDefault(away.club),
    neutral,
    seed,
  });
  // The crowd's effect on play comes from the same atmosphere that later fills the stands, so this
  // has to be worked out before the engine is built.
  const crowd = engineCrowdFactor(matchAtmosphere);
  const engine = new MatchEngine(home, away, seed, {
    record: true,
    frameEvery: 0.2,
    knockout,
    neutral,
    crowd,
  });
  // The side that the user manages gets no tactics from the engine's AI. The other side keeps the
  // engine's own setting.
  engine.ai.tactics[myTeam] = false;
  // one that goes on has it among its orders, as it was then
  if (career?.assistant?.substitutes === false && !career.progress) {
    // Only an explicit false leads here. A missing assistant, or one with no setting, leaves the
    // engine as it was built.
    engine.letAssistantSubstitute(myTeam, false);
  }

  const { teams } = engine;
  // Gathers the colours that the referee's kit is chosen against. A keeper colour is optional: if
  // one team of two has it, the list holds five entries.
  const kits = teams.flatMap(({ color, color2, keeper }) => [color, color2, ...(keeper ? [keeper] : [])]);
  // These names go to the generator of the referee's name, which is asked only when the career
  // names no referee. Its random source is seeded from the match seed, so the same match gets the
  // same referee again.
  const named = new Set(teams.flatMap(({ players }) => players.map(shortName)));
  return freshMatchRun({
    engine,
    matchCommentary: createMatchCommentary(engine, story),
    matchAtmosphere,
    myTeam,
    careerMatchContext: career,
    isCareerFixture: career ? ports.holdCareerFixture() : () => false,
    neutral,
    teamColours: [
      clubs[0]?.colors ?? [home.color, home.color2],
      clubs[1]?.colors ?? [away.color, away.color2],
    ],
    displayColours: displayColours(engine),
    playerDiscs: makePlayerDiscs(teams),
    officialsKitColour: refereeKitColour(kits),
    refereeName: career?.referee ?? randomPlayerName(new SeededRandom(seed + 99), named),
  });
}

function quickMatchStory({ home, away }: MatchPlan, knockout: KnockoutOptions | null): MatchStory {
  // This is false when either team has no club. Spreading false or null adds no keys, so an
  // ordinary match between such teams gets an empty story, while a knockout that is not a final
  // gives cup: true and final: false.
  const rivalry = home.club !== undefined && away.club !== undefined && rivalryOf(home.club, away.club);
  return { ...rivalry, ...(knockout && { cup: true, final: knockout.final === true }) };
}

/** Replaces the match on show. */
export function startMatch(screen: MatchScreen, plan: MatchPlan): void {
  // Must come before the next line, which drops the only reference to the old match that the
  // screen holds.
  releasePlayerDiscs(screen.match.playerDiscs);
  screen.match = prepareMatch(screen.ports, plan);
  presentMatch(screen);
}

/** Dresses stadium and page for the match. */
export function presentMatch(screen: MatchScreen): void {
  const { match, page, commentaryPanel, standsCrowd } = screen;
  const { engine, matchAtmosphere: atmosphere, teamColours, neutral } = match;
  const { heat, fill, away, night, tifo, works } = atmosphere;
  const [home] = engine.teams;
  soundEngine.setAtmosphere(heat, fill);
  setStadiumLook({
    home: teamColours[0],
    away: teamColours[1],
    fill,
    share: away,
    neutral,
    night,
    wide: tifo,
    works,
  });
  // The crest is worked out only when the atmosphere calls for a tifo; otherwise the crowd gets
  // null.
  const crest = tifo ? crestAddress(home.club, teamColours[0]) : null;
  standsCrowd.reset(atmosphere, teamColours[0], teamColours[1], engine.seed, home.club ?? home.name, crest);
  setBoardFlash(null);

  // From here on, what the previous match may have left on the page is cleared: its scene, feed,
  // substitution board, goal band and caption.
  clearScene(screen);
  clearCommentaryFeed(commentaryPanel);
  commentaryPanel.root.classList.remove("on");
  page.root.style.setProperty("--c0", match.displayColours[0]);
  page.root.style.setProperty("--c1", match.displayColours[1]);
  page.subboard.classList.remove("show");
  hideGoalBand(screen);
  showCaption(screen, "", null);

  setTacticsKeyMode(screen, false);
  updateScoreLeds(screen);
  updateMatchClock(screen);
  // names are fitted to the room that the lamps leave
  dressPlates(screen);
  showTacticLabels(screen);
  updateShootoutBoard(screen);
  showBandLine(screen, null);
  // No real count is -1, so the old match's count cannot pass for the new one's, even when both
  // matches have no events.
  screen.sidePanel.eventCount = -1;
  updateSidePanel(screen, true);
  showMatchView(screen, "pitch");
}

/** The home end raises it: the club's own logo, else its drawn crest. */
function crestAddress(club: string | undefined, [first, second]: readonly string[]): string | null {
  // Without a club or a first colour there is nothing to draw. A missing second colour is no
  // obstacle, as the first then serves for both.
  if (!club || !first) return null;
  const logo = worldLookup.clubLogo(club);
  if (logo) return logo;
  const svg = crestSvg(club, [first, second ?? first], "mini");
  // Each replace changes the first match only. The first puts in the namespace, which an SVG needs
  // when it is loaded as an image by itself, and a size; the second then finds the end of the
  // opening tag and sets the shared definitions just inside it, as the image cannot reach those of
  // the page.
  const drawing = svg
    .replace("<svg ", '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="240" ')
    .replace(">", `>${crestDefs}`);
  // The encoding is needed because a bare # in the drawing, as in a hex colour, would end the data
  // address there.
  return `data:image/svg+xml;charset=utf-8,${encodeURIComponent(drawing)}`;
}
