import "./tactics_plan.css";
import type { Career } from "../../career/career.ts";
import { nextGame } from "../../career/next_game.ts";
import { getMyLeagueClubs } from "../../career/pyramid/tiers.ts";
import { buildClubTeam, type MatchSetup } from "../../career/squad/match_teams.ts";
import { MatchEngine } from "../../engine/match_engine.ts";
import { pickHighlightColours } from "../../model/kits.ts";
import { renderTacticsScreen } from "../../tactics_board/screen.ts";
import type { HubPort } from "../page.ts";
import { seedOfOwnMatch, setupOwnMatch } from "./own_match.ts";
import { buildSquadAdapter, isCupTieNext, syncCareerTactics } from "./squad_adapter.ts";

/** The tactics board between matches. It has a panel of its own: a match may be waiting with its board open. */
export function openTacticsPlanner(career: Career, go: HubPort): void {
  const menu = document.getElementById("menu")!;
  const panel = document.createElement("section");
  panel.className = "planner";
  let plan: { engine: MatchEngine; me: MatchSetup["me"] };

  const build = () => {
    const { home, away, me, isReal } = sidesToPlanFor(career);
    const engine = new MatchEngine(home, away, seedOfOwnMatch(career));
    engine.ai.tactics[me] = false;
    plan = { engine, me };
    renderTacticsScreen(panel, engine, {
      team: me,
      prematch: true,
      plan: { opponent: isReal, cup: isCupTieNext(career) },
      squad: buildSquadAdapter(career, engine, me, () => {
        go.save();
        build();
      }),
      onStart: close,
      onClose: close,
    });
  };
  // with every order, so that none is lost when the app is closed over the board
  const keep = () => {
    syncCareerTactics(career, plan.engine, plan.me);
    go.save();
  };
  const close = () => {
    keep();
    panel.remove();
    menu.inert = false;
    go.redraw();
  };

  document.body.append(panel);
  menu.inert = true;
  build();
  for (const type of ["click", "change"]) panel.addEventListener(type, keep);
}

/** Without a match the board still needs somebody on the other side. */
function sidesToPlanFor(career: Career): MatchSetup & { isReal: boolean } {
  if (nextGame(career)) return { ...setupOwnMatch(career), isReal: true };
  const other = getMyLeagueClubs(career).find((club) => club !== career.club)!;
  const [home, away] = [buildClubTeam(career, career.club), buildClubTeam(career, other)];
  const [homeKeeper, awayKeeper] = pickHighlightColours(home.color, away.color);
  return {
    home: { ...home, keeper: homeKeeper },
    away: { ...away, keeper: awayKeeper },
    me: 0,
    isReal: false,
  };
}
