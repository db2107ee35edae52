/*
 * Renders the tactics screen in its form before a career match, on a squad adapter made by hand.
 * The adapter's set and setRole add a line to told, which is put on globalThis so that a test can
 * read the orders; its other callbacks do nothing or give fixed answers.
 */
import { MatchEngine } from "../../src/engine/match_engine.ts";
import { randomTeam } from "../../src/model/random_team.ts";
import type { SquadAdapter } from "../../src/tactics_board/options.ts";
import { renderTacticsScreen } from "../../src/tactics_board/screen.ts";

// The tactics screen as a career opens it, with a squad that only notes down what it is told.

const home = randomTeam(1, "Home", 12);
/**
 * The first gets an injury below, so that there is a reserve who cannot be swapped.
 */
const [injured, fit] = randomTeam(3, "Reserves", 10).players;
const told: string[] = [];

const squad: SquadAdapter = {
  fam: () => 0.5,
  refam: () => {},
  reserves: [
    { ...injured!, cond: 0.7, inj: 2 },
    { ...fit!, cond: 0.9 },
  ],
  set: (xi, bench) => told.push(`${xi.join(" ")} | ${bench.join(" ")}`),
  best: () => {},
  profile: (id) => `<p>Card of ${id}</p><button type="button" class="key" data-pclose>Close</button>`,
  auto: false,
  setAuto: () => {},
  chosen: {},
  shown: {},
  setRole: (duty, id) => told.push(`${duty} ${id}`),
};

const panel = document.getElementById("tactics")!;
panel.className = "open plan";
renderTacticsScreen(panel, new MatchEngine(home, randomTeam(2, "Away", 12), 1), {
  team: 0,
  prematch: true,
  plan: { opponent: true, cup: false },
  squad,
  onStart: () => {},
  onClose: () => {},
});
Object.assign(globalThis, { told });
