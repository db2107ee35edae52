/*
 * Builds the panel of live figures and events once and then refreshes it in place. createSidePanel
 * writes the markup and hands back the elements; updateSidePanel fills the rows by position, so
 * liveRows has to keep the order of the rows in that markup. The figures are renewed at intervals
 * of match time, or at once when forced. The event list is touched only when the number of listed
 * events has changed.
 */
import type { Pair, TeamMatchStats } from "../../engine/match_state.ts";
import { formatNumber, formatPercent, percentShare } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { statsNow } from "../playback/live_stats.ts";
import type { MatchScreen, SidePanel } from "../state.ts";
import { eventListMarkup } from "./event_list.ts";

/** Match seconds between two refreshes while nothing happens. */
const refreshEvery = 2;

export function createSidePanel(side: HTMLElement): SidePanel {
  // what stands in brackets is left out where the panel is narrow
  const row = (label: string) => {
    // Splits before the bracket without swallowing it. "Shots (on target)" falls into "Shots", a
    // space and "(on target)", since both the space and the bracket match; joining the rest puts
    // the last two together again.
    const [name, ...rest] = label.split(/(?=\s*[(（])/);
    return `<div class="versus"><b></b><span>${name}<i>${rest.join("")}</i></span><b></b></div>`;
  };
  side.innerHTML = `
    <h3 class="label">${translate("Canlı", "Live")}</h3>
    ${row(translate("Topa sahip olma", "Possession"))}
    ${row(translate("Şut (isabetli)", "Shots (on target)"))}
    ${row(translate("Gol beklentisi", "Expected goals"))}
    ${row(translate("Korner", "Corners"))}
    <h3 class="label">${translate("Olaylar", "Events")}</h3>
    <div class="events"></div>`;
  return {
    rows: [...side.querySelectorAll<HTMLElement>(".versus")],
    events: side.querySelector<HTMLElement>(".events")!,
    eventCount: -1,
    visible: true,
  };
}

export function updateSidePanel(screen: MatchScreen, force = false): void {
  const { match, sidePanel } = screen;
  if (!sidePanel.visible) return;
  // The distance counts in both directions, so a jump back in the match refreshes the panel too.
  if (!force && Math.abs(match.playbackTime - match.sidePanelAt) < refreshEvery) return;
  match.sidePanelAt = match.playbackTime;
  liveRows(statsNow(match)).forEach(([home, away, homeText, awayText], i) => {
    showRow(sidePanel.rows[i]!, home, away, homeText, awayText);
  });
  const { events, eventCount } = sidePanel;
  const count = match.listedEvents.length;
  // The count begins at -1, which no list length equals, so the first update always writes the
  // list.
  if (eventCount === count) return;
  sidePanel.eventCount = count;
  // A list that grows, say from 3 to 5, gets the new markup on top and keeps its present elements.
  // The first filling, and a list that became shorter, are written as a whole.
  if (eventCount > 0 && eventCount < count)
    events.insertAdjacentHTML("afterbegin", eventListMarkup(match, eventCount));
  else events.innerHTML = eventListMarkup(match);
}

type LiveRow = [home: number, away: number, homeText: string, awayText: string];

function liveRows([home, away]: Readonly<Pair<TeamMatchStats>>): LiveRow[] {
  const hasBegun = home.possession + away.possession > 0;
  // The away side gets what is left of this share, so the two figures belong together; before any
  // possession both show a dash.
  const share = percentShare(home.possession, away.possession) / 100;
  const shots = ({ shots, onTarget }: TeamMatchStats) => `${shots} (${onTarget})`;
  return [
    [
      home.possession,
      away.possession,
      hasBegun ? formatPercent(share) : "–",
      hasBegun ? formatPercent(1 - share) : "–",
    ],
    [home.shots, away.shots, shots(home), shots(away)],
    [home.xg, away.xg, formatNumber(home.xg, 1), formatNumber(away.xg, 1)],
    [home.corners, away.corners, String(home.corners), String(away.corners)],
  ];
}

/**
 * Compares before writing, so that unchanged figures leave the page alone. Figures of 3 and 1 set
 * the bar to 75.0%; with nothing on either side it stands at 50% and the row is marked "none".
 */
function showRow(row: HTMLElement, home: number, away: number, homeText: string, awayText: string): void {
  const [left, right] = [row.firstElementChild!, row.lastElementChild!];
  if (left.textContent !== homeText) left.textContent = homeText;
  if (right.textContent !== awayText) right.textContent = awayText;
  const total = home + away;
  const share = total > 0 ? `${((100 * home) / total).toFixed(1)}%` : "50%";
  if (row.style.getPropertyValue("--share") !== share) row.style.setProperty("--share", share);
  row.classList.toggle("none", total <= 0);
}
