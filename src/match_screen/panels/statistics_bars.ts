/*
 * Turns the figures of both sides into a string of HTML, one row for each entry of a table. An
 * entry says how to get a side's value and how to write it; matchStatsBars works out the split of
 * the bar from the two values and sets the team colours once, around all rows.
 */
import "./statistics_bars.css";
import type { MatchState, Pair, TeamMatchStats } from "../../engine/match_state.ts";
import { formatNumber, formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { teamDisplayColour } from "./display_colour.ts";

interface StatisticsRow {
  label: string;
  /**
   * Gets the other side as well, since possession is a share of both.
   */
  value: (own: TeamMatchStats, other: TeamMatchStats) => number;
  shown?: (value: number) => string;
}

/** Both sides' figures, each row with a bar split between them. */
export function matchStatsBars(engine: MatchState, [home, away]: Readonly<Pair<TeamMatchStats>>): string {
  const rows = statisticsRows().map(({ label, value, shown = String }) => {
    // The same function serves both sides, with the arguments swapped for the second.
    const [left, right] = [value(home, away), value(away, home)];
    const total = left + right;
    // Values of 6 and 2 give 75; with nothing on either side the bar is split evenly and the row
    // marked "none".
    const share = total > 0 ? (100 * left) / total : 50;
    return (
      `<div class="versus${total > 0 ? "" : " none"}" style="--share:${share.toFixed(1)}%">` +
      `<b>${shown(left)}</b><span>${label}</span><b>${shown(right)}</b></div>`
    );
  });
  const colours = `--c0:${teamDisplayColour(engine, 0)};--c1:${teamDisplayColour(engine, 1)}`;
  return `<div class="statistics" style="${colours}">${rows.join("")}</div>`;
}

/**
 * A function and not a constant, so that the labels are translated at each call and not once when
 * the module loads.
 */
const statisticsRows = (): StatisticsRow[] => [
  {
    label: translate("Topa sahip olma", "Possession"),
    // While nobody has had the ball the sum is 0, and dividing by 1 instead gives 0 rather than
    // NaN.
    value: (own, other) => own.possession / (own.possession + other.possession || 1),
    shown: formatPercent,
  },
  {
    label: translate("Gol beklentisi (xG)", "Expected goals (xG)"),
    value: ({ xg }) => xg,
    shown: (xg) => formatNumber(xg, 2),
  },
  { label: translate("Şut", "Shots"), value: ({ shots }) => shots },
  { label: translate("İsabetli şut", "On target"), value: ({ onTarget }) => onTarget },
  { label: translate("Pas", "Passes"), value: ({ passes }) => passes },
  {
    label: translate("Pas isabeti", "Pass accuracy"),
    // Without a pass the accuracy is 0. The bar compares the two rates, not the passes: 0.9
    // against 0.6 puts it at 60.0%.
    value: ({ passes, passesOk }) => (passes > 0 ? passesOk / passes : 0),
    shown: formatPercent,
  },
  { label: translate("Orta", "Crosses"), value: ({ crosses }) => crosses },
  { label: translate("Korner", "Corners"), value: ({ corners }) => corners },
  { label: translate("Faul", "Fouls"), value: ({ fouls }) => fouls },
  { label: translate("Sarı kart", "Yellow cards"), value: ({ yellows }) => yellows },
  { label: translate("Kırmızı kart", "Red cards"), value: ({ reds }) => reds },
  { label: translate("Ofsayt", "Offsides"), value: ({ offsides }) => offsides },
  { label: translate("Kurtarış", "Saves"), value: ({ saves }) => saves },
];
