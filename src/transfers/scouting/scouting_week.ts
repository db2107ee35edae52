/*
 * Runs one played week for the scouts. Knowledge of countries is updated first, then each scout
 * either continues a watch or looks for a player of his own, and the resulting reports are filed.
 * Reports on players of the home country are compared with the truth at once, which can reveal a
 * scout's leaning. At most one letter then recommends a top-graded player. Week keys of the form
 * season * 100 + round carry the timing, and random choices come from hashes of the seed, so a
 * repeated week gives the same picks.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { freeAgentClubId } from "../../career/whereabouts.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { quoted } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText, resolveDualText } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import { hashNoise } from "../../model/hashes.ts";
import type { ClubId, PlayerId, Week, WeekKey } from "../../model/ids.ts";
import { lineOfRole } from "../../world_data/squad_template.ts";
import type { Scout, ScoutingState, ScoutReport } from "../records.ts";
import { listWanted, makeScoutCandidate, type ScoutCandidate, shortlist } from "./candidates.ts";
import { baseKnowledge } from "./country_knowledge.ts";
import { type Judgement, type SquadNeed, scoutJudgement, squadNeeds } from "./judgement.ts";
import { weeksOfWatching } from "./network.ts";
import { createScoutReport, proveReport, sendScoutAccuracyMail } from "./reports.ts";

/** What the scouts do in a week that has just been played. */
export function runScoutingWeek(career: Career, round: Week): void {
  const { scouting } = career;
  // An unemployed manager's week is skipped altogether, so knowledge does not fade in it either.
  if (!scouting || isUnemployed(career)) return;
  getToKnowCountries(career, scouting);
  const reports = fileReports(career, scouting, round);
  const home = getCareerCountry(career);
  for (const report of reports) {
    // players of our own country are seen every week
    if (report.country !== home || !proveReport(career, report, "home")) continue;
    // Reached just by the report that makes a scout known, so he is written about once however
    // many home reports follow.
    sendScoutAccuracyMail(career, round, report.scout);
  }
  recommendBest(career, reports, round);
}

const forgottenInWeek = 0.4;

function getToKnowCountries(career: Career, { scouts, know }: ScoutingState): void {
  const visited = new Set<string>();
  for (const { job, ca, pa, nat } of scouts) {
    if (job?.kind !== "country") continue;
    const { country } = job;
    // Nationalities are in capitals and job countries in small letters, so one side has to be
    // converted.
    const atHome = nat === country.toUpperCase() ? 1.5 : 1;
    // Skills of 10 and 10 give 4 points a week, or 6 in his own country.
    const gain = (2 + (ca + pa) / 10) * atHome;
    // Two scouts in the same country both add their gain, up to 100. A country without an entry
    // starts from its base and not from zero.
    know[country] = Math.min(100, (know[country] ?? baseKnowledge(career, country)) + gain);
    visited.add(country);
  }
  for (const [country, known] of Object.entries(know)) {
    if (!visited.has(country)) {
      // A country where nobody works loses 0.4 but never drops below its base: 15.2 becomes 15
      // when the base is 15.
      know[country] = Math.max(baseKnowledge(career, country), known - forgottenInWeek);
    }
  }
}

function fileReports(career: Career, state: ScoutingState, round: Week): ScoutReport[] {
  const week = career.season * 100 + round;
  const needs = squadNeeds(career);
  const recent = recentlyReportedPlayers(state, week);
  const filed: ScoutReport[] = [];
  for (const scout of state.scouts) {
    // A watch takes precedence over a scout's own search. While it lasts, his progress towards a
    // discovery stands still.
    const player = scout.watch
      ? endWatch(career, scout, week)
      : discoverPlayer(career, scout, week, needs, recent);
    if (!player) continue;
    filed.push(createScoutReport(career, state, scout, player, needs, round));
    // Scouts later in this loop share the set, so they do not discover the same man in the same
    // week. A watch is not held back by it.
    recent.add(player.id);
  }
  return filed;
}

/** Nobody writes about the same man twice within a year. */
function recentlyReportedPlayers({ reports }: ScoutingState, week: WeekKey): Set<PlayerId> {
  // A report of 202605 still counts in week 202704 (99 apart) and no longer in 202705 (100 apart).
  const recent = reports.filter(({ season, round }) => week - (season * 100 + round) < 100);
  return new Set(recent.map(({ player }) => player));
}

/** The player whom he has watched for long enough, if he can still be had. */
function endWatch(career: Career, scout: Scout, week: WeekKey): ScoutCandidate | undefined {
  const { player, since } = scout.watch!;
  if (week - since < weeksOfWatching) return undefined;
  // The watch ends before the candidate is built, so the scout is free again even when the player
  // can no longer be had and no report comes of it.
  delete scout.watch;
  return makeScoutCandidate(career, player);
}

/** Now and then he finds somebody on his own: one of the three who please him most. */
function discoverPlayer(
  career: Career,
  scout: Scout,
  week: WeekKey,
  needs: Readonly<Record<string, SquadNeed>>,
  recent: ReadonlySet<PlayerId>,
): ScoutCandidate | undefined {
  const { job, ca, pa } = scout;
  if (!job) return undefined;
  // With skills of 10 and 10 he gains 0.3 + 0.25 = 0.55 a week: 1.10 after two weeks, which pays
  // for one discovery and leaves 0.10.
  scout.prog += 0.3 + (ca + pa) / 80;
  if (scout.prog < 1) return undefined;
  // The point is spent before the search, so a week in which nobody suits him costs it as well.
  scout.prog--;
  const { seed, scouting } = career;
  const wanted = listWanted(career, job, scouting!.brief, recent);
  const liked = shortlist(wanted, scout, seed, week)
    .flatMap((id) => makeScoutCandidate(career, id) ?? [])
    .map((player) => {
      // a first look: what he misjudges here he need not misjudge in his report, or he would only report his errors
      const judged = scoutJudgement(scout, player, ~seed);
      const need = needs[lineOfRole[player.role]]!;
      // For a youth job potential alone counts. Otherwise take ability 60, potential 80, a weakest
      // starter of 65 and a best one of 70: at 23 the merit is the larger of -5 and 0.8 * 10 = 8,
      // at 24 it is -5.
      return { player, merit: job.kind === "youth" ? judged.pa : useForUs(judged, player.age, need) };
    })
    .sort((a, b) => b.merit - a.merit || a.player.id - b.player.id)
    .slice(0, 3);
  // The pick depends on seed, scout and week, so it can be repeated. An empty list gives
  // undefined, and the week passes without a report.
  return liked[Math.floor(hashNoise(seed, scout.id, week, 77) * liked.length)]?.player;
}

/** Better than the weakest starter today, or than the best one some day. */
const useForUs = ({ ca, pa }: Judgement, age: number, { best, worst }: SquadNeed): number =>
  Math.max(ca - worst, age <= 23 ? 0.8 * (pa - best) : -99);

/**
 * After a letter in round 10 the next can come in round 14.
 */
const weeksBetweenLetters = 4;

/** The others wait in the scouting room. */
function recommendBest(career: Career, reports: readonly ScoutReport[], round: Week): void {
  // The first A in the order of the scouts is taken; several A grades are not ranked against each
  // other.
  const best = reports.find(({ grade }) => grade === "A");
  const hasWritten = career.inbox.some(
    (letter) => letter.from === "gozlemci" && letter.round > round - weeksBetweenLetters,
  );
  if (!best || hasWritten) return;
  // scouts praise in few words: what a letter of this season says already is left to the report
  const letters = career.inbox.filter(({ from }) => from === "gozlemci");
  // Notes are compared as resolved text, and a phrase counts as used when it appears anywhere in a
  // title or paragraph.
  const isNew = (note: DualTextMarker): boolean =>
    !letters.some(({ title, body }) => [title, ...body].some((text) => text.includes(resolveDualText(note))));
  // The cast relies on a report having at least two notes. The strengths go into the letter even
  // when they repeat an earlier one; the first note and the rest are tested.
  const [first, strengths, ...others] = best.notes as [DualTextMarker, DualTextMarker, ...DualTextMarker[]];
  const more = reports.length - 1;
  pushInbox(
    career,
    round,
    "gozlemci",
    isNew(first)
      ? dualFromFunction(() => `${best.by}: ${quoted(resolveDualText(first))}`)
      : `${best.by}: ${best.name}`,
    [
      dualWith(
        "{player} ({club}, {age} yaş) için raporum ekte.",
        "My report on {player} ({club}, age {age}) is attached.",
        {
          player: best.name,
          club: clubOrFreeAgent(best.club),
          age: career.season - best.born,
        },
      ),
      strengths,
      ...others.filter(isNew),
      ...(more > 0 ? [countOthers(more)] : []),
    ],
    { report: best.id },
  );
}

export const clubOrFreeAgent = (club: ClubId): DualTextMarker =>
  club === freeAgentClubId ? dualText("serbest", "free agent") : getClubName(club);

/**
 * Expects at least 1, which the caller ensures by leaving the sentence out at zero.
 */
const countOthers = (n: number): DualTextMarker =>
  n === 1
    ? dualText(
        "Bu hafta bir rapor daha geldi; Gözlemciler bölümünde.",
        "One more report came in this week; it is in Scouts.",
      )
    : dualWith(
        "Bu hafta {n} rapor daha geldi; hepsi Gözlemciler bölümünde.",
        "{n} more reports came in this week; all are in Scouts.",
        { n },
      );
