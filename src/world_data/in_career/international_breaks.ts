/*
 * Finds the international windows that interrupt the league season and plays what national teams
 * do in them. A break first updates the world ranking, with the manager's influence if he leads a
 * nation, then handles the players called up, and at the end reports a change in rank. Letters
 * about the manager's results, the return and the ranking go out along the way. The ranking object
 * is changed in place, so the old rank has to be read before anything is played.
 */
import { type Career, getSeasonSeed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getRoundDays } from "../../career/pyramid/dates.ts";
import { formatDayRange } from "../../competitions/calendar/day_texts.ts";
import {
  type InternationalWindow,
  internationalWindowsBetween,
  isLateSeasonWindow,
} from "../../competitions/calendar/international_windows.ts";
import { countryName } from "../../i18n/countries.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { Week } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { nationRank, updateNationRankings } from "../rankings/national_teams.ts";
import { playForNations } from "./call_ups.ts";
import { withNationalCoach } from "./national_job.ts";

/**
 * A window together with its place in the league calendar, so that the caller knows after which
 * round to play it.
 */
export interface InternationalBreak extends InternationalWindow {
  /** the league round before it */
  round: Week;
}

/** In which the season pauses. */
export function listInternationalBreaks(career: Career): InternationalBreak[] {
  // The round is the number of match days before the window opens: if six rounds lie before it,
  // the break has round 6. Windows that open on or before the first match day are left out, so
  // round is at least 1.
  const days = getRoundDays(career);
  const first = days[0]!;
  return internationalWindowsBetween(first, days.at(-1)!)
    .filter((window) => !isLateSeasonWindow(window) && window.from > first)
    .map((window) => ({ ...window, round: days.filter((day) => day < window.from).length }));
}

/** What national teams do between this round and the next. */
export function playInternationalBreak(career: Career, round: Week, window: InternationalWindow): void {
  const { ranks, nat = "TUR" } = career;
  const { games } = window;
  const dates = dualFromFunction(() => formatDayRange(window.from, window.to));
  // Must be read before the rankings are updated, or there would be nothing to compare the new
  // rank with.
  const before = nationRank(ranks, nat);
  // Seeded from the season and the round, so the same break draws the same numbers when it is
  // played again from the same state. The unsigned shift turns the result of the XOR into a
  // non-negative 32-bit number.
  const random = new SeededRandom((getSeasonSeed(career) ^ Math.imul(round + 1, 0x2545f491)) >>> 0);
  const record = withNationalCoach(career, () => updateNationRankings(ranks, random, false, games));
  // There is a record only if the manager has a national team and it played, which is why
  // postBreakResults may rely on natJob.
  if (record) postBreakResults(career, round, record);
  // A second stream with its own multiplier: how many numbers the ranking games use up does not
  // shift what happens to the players.
  const calls = new SeededRandom((getSeasonSeed(career) ^ Math.imul(round + 7, 0x9e3779b1)) >>> 0);
  const when = dualWith(
    "Milli ara bitti ({dates}, {games} maç).",
    "The international break is over ({dates}, {games} {games:game|games}).",
    { dates, games },
  );
  playForNations(career, round, calls, games, when, record?.won);
  const after = nationRank(ranks, nat);
  // No letter when the nation is not ranked or has kept its place.
  if (before === undefined || after === undefined || before === after) return;
  const text = describeMove(after < before, { dates, games, nation: countryName(nat), before, after });
  pushInbox(career, round, "basin", dualText("Dünya sıralaması", "World ranking"), [text]);
}

/**
 * A smaller number is a better rank: from 30 to 27 is a rise.
 */
function describeMove(
  isRise: boolean,
  values: Readonly<Record<"dates" | "games" | "nation" | "before" | "after", string | number>>,
): DualTextMarker {
  return isRise
    ? dualWith(
        "Milli aranın ardından ({dates}, {games} maç) {nation}, dünya sıralamasında {before}. sıradan {after}. sıraya yükseldi.",
        "After the international break ({dates}, {games} {games:game|games}), {nation} rose from {before:th} to {after:th} in the world ranking.",
        values,
      )
    : dualWith(
        "Milli aranın ardından ({dates}, {games} maç) {nation}, dünya sıralamasında {before}. sıradan {after}. sıraya geriledi.",
        "After the international break ({dates}, {games} {games:game|games}), {nation} fell from {before:th} to {after:th} in the world ranking.",
        values,
      );
}

function postBreakResults(
  career: Career,
  round: Week,
  { won, drawn, lost }: { won: number; drawn: number; lost: number },
): void {
  // These totals already include the break just played, since withNationalCoach adds it to natJob
  // before it returns.
  const { nat, w, d, l } = career.natJob!;
  const title = dualWith("{nation}: milli aranın sonuçları", "{nation}: international break results", {
    nation: countryName(nat),
  });
  pushInbox(career, round, "tff", title, [
    dualWith(
      "Milli takımın bu dönemde {won} galibiyet, {drawn} beraberlik, {lost} yenilgi aldı.",
      "Your national side won {won}, drew {drawn} and lost {lost} in this break.",
      { won, drawn, lost },
    ),
    dualWith("Görevdeki toplamın: {w}G {d}B {l}M.", "Your overall record: W{w} D{d} L{l}.", { w, d, l }),
  ]);
}
