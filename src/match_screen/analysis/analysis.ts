/*
 * Builds the match report inside a container: a row of tabs and, below it, a map with notes, a
 * chart or the table of ratings. Each rendering writes the markup first, then draws on the canvas
 * that the markup brought, then gives the new buttons their handlers. A press changes the module's
 * one state and renders again with the same match and moment, so tab and side outlast a single
 * rendering.
 */
import "./analysis.css";
import type { MatchState, TeamNumber } from "../../engine/match_state.ts";
import { translate } from "../../i18n/translate.ts";
import { sideNameMarkup } from "../../markup/markup.ts";
import { teamDisplayColour } from "../panels/display_colour.ts";
import { drawHeatMap, drawMatchFlow, drawPassNetwork, drawShotMap } from "./analysis_maps.ts";
import { playerRatingsTable } from "./player_ratings.ts";

/**
 * These keys also stand in `data-tab`, from where a press casts them back without a check, so both
 * must stay the same words.
 */
type ReportTab = "shots" | "passes" | "heat" | "players" | "flow";

/** What the user looks at; kept from match to match. */
const reportState: { reportTab: ReportTab; reportTeam: TeamNumber } = {
  reportTab: "players",
  reportTeam: 0,
};

/**
 * A function and not a constant, so that the names are translated anew at every rendering.
 */
const reportTabs = (): [ReportTab, string][] => [
  ["shots", translate("Şut haritası", "Shot map")],
  ["passes", translate("Pas ağı", "Pass network")],
  ["heat", translate("Isı haritası", "Heat map")],
  ["players", translate("Oyuncular", "Players")],
  ["flow", translate("Maçın akışı", "Match flow")],
];

/** The match up to a moment of the playback; infinity shows all of it. */
export function renderMatchReport(container: HTMLElement, engine: MatchState, time: number): void {
  const { reportTab, reportTeam } = reportState;
  const tabs = reportTabs().map(
    ([key, name]) =>
      `<button type="button" class="tab${key === reportTab ? " on" : ""}" data-tab="${key}">${name}</button>`,
  );
  // This throws away the former canvas and buttons with their handlers; all that follows must look
  // up the new ones. The canvas has to be in place before drawing, since the maps measure their
  // room on the page.
  container.innerHTML =
    `<div class="match-analysis"><nav class="tabs">${tabs.join("")}</nav>` +
    `<div class="report-body scroll" tabindex="0" aria-label="${translate("Analiz", "Analysis")}">${reportMarkup(engine, time)}</div></div>`;

  const canvas = container.querySelector("canvas");
  // The players' tab is a table without a canvas. With that one out, the last branch below can
  // only mean the flow.
  if (canvas) {
    if (reportTab === "shots") drawShotMap(canvas, engine, time);
    else if (reportTab === "passes") drawPassNetwork(canvas, engine, reportTeam, time);
    else if (reportTab === "heat") drawHeatMap(canvas, engine, reportTeam, time);
    else drawMatchFlow(canvas, engine, time);
  }
  for (const key of container.querySelectorAll<HTMLElement>("[data-tab], [data-team]")) {
    key.onclick = () => {
      const { tab, team } = key.dataset;
      if (tab) reportState.reportTab = tab as ReportTab;
      // The value is text, so the home side's "0" is not empty and passes the test.
      if (team) reportState.reportTeam = team === "1" ? 1 : 0;
      renderMatchReport(container, engine, time);
      // The pressed button is gone after the rendering. Its successor gets the focus, or a user of
      // the keyboard would have to start again from the top.
      const again = tab ? `[data-tab="${tab}"]` : `[data-team="${team}"]`;
      container.querySelector<HTMLElement>(again)?.focus();
    };
  }
}

/**
 * Every tab that is drawn must return a canvas here, because `renderMatchReport` draws on the
 * first one it finds.
 */
function reportMarkup(engine: MatchState, time: number): string {
  switch (reportState.reportTab) {
    case "shots":
      return mapMarkup(shotLegend(engine), shotNote());
    case "passes":
      return mapMarkup(
        teamToggle(engine),
        translate(
          "Daire: oyuncunun takımı topa sahipken ortalama yeri, boyu pasları. Çizgi: aralarındaki pas. Hücum sağa.",
          "Circle: a player's average position in possession, sized by his passes. Line: passes between two players. Attacking to the right.",
        ),
      );
    case "heat":
      return mapMarkup(
        teamToggle(engine),
        translate(
          "Takımın en çok bulunduğu yerler; kaleci hariç. Hücum sağa.",
          "Where the side spent most of its time, goalkeeper excluded. Attacking to the right.",
        ),
      );
    case "players":
      return playerRatingsTable(engine, time);
    case "flow":
      return `<canvas></canvas><p class="small soft">${flowNote()}</p>`;
  }
}

/**
 * `beside` and `note` go in as markup, without escaping.
 */
const mapMarkup = (beside: string, note: string): string =>
  `<div class="map"><canvas></canvas><div class="beside">${beside}<p class="small soft">${note}</p></div></div>`;

/**
 * The colour is put into a style attribute as it is; the callers here pass the result of
 * `teamDisplayColour`.
 */
const mark = (colour: string): string => `<i class="mark" style="--fill:${colour}"></i>`;

const teamName = ({ teams }: MatchState, team: TeamNumber): string => sideNameMarkup(teams[team]);

/**
 * One chip for each side, the home side first. `data-team` carries the number that the handler in
 * `renderMatchReport` reads back.
 */
function teamToggle(engine: MatchState): string {
  const key = (team: TeamNumber) =>
    `<button type="button" class="chip${team === reportState.reportTeam ? " on" : ""}" data-team="${team}">` +
    `${mark(teamDisplayColour(engine, team))}<span class="cut">${teamName(engine, team)}</span></button>`;
  return key(0) + key(1);
}

/**
 * Uses the colours of `teamDisplayColour` and not the plain kit colours, so a dark shirt appears
 * in the legend as the light colour chosen for it.
 */
function shotLegend(engine: MatchState): string {
  const entry = (colour: string, text: string) => `<p class="small">${mark(colour)} ${text}</p>`;
  return (
    `<p class="small"><i class="mark goal"></i> ${translate("gol", "goal")}</p>` +
    entry(teamDisplayColour(engine, 0), teamName(engine, 0)) +
    entry(teamDisplayColour(engine, 1), teamName(engine, 1))
  );
}

/**
 * The directions named here hold for the whole match, because `drawShotMap` turns the shots of
 * both halves to the same ends.
 */
const shotNote = (): string =>
  translate(
    "Dairenin boyu gol beklentisi. Ev sahibi sağdaki, deplasman soldaki kaleye atar.",
    "A circle's size is its expected goals. The home side shoots at the right-hand goal, the away side at the left-hand one.",
  );

const flowNote = (): string =>
  translate(
    "Baskı grafiği: yukarı ev sahibi, aşağı deplasman. Şut, korner ve üçüncü bölgeye paslardan çıkar; toplar gollerdir.",
    "Pressure, up for the home side and down for the away side, from shots, corners and passes into the final third. The balls are goals.",
  );
