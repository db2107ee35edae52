/*
 * Builds scout reports and later measures them against the ability the player really had when they
 * were written. New reports go to the front of `scouting.reports`, so the lookups here find the
 * newest one first. `proveReport` stores the error on the report itself, and the accuracy figures
 * are computed from those stored errors on demand, so there is no separate tally to keep in step.
 * The third proof about a scout makes him known, and `proveReport` returns true at that moment so
 * that its caller can send the assistant's mail. `reviewSignedReport` takes this path for a player
 * who has joined us.
 */
import type { Career } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { findOwnPlayer } from "../../career/whereabouts.ts";
import { getPotentialRangeFactor } from "../../club/manager/coach_card.ts";
import { dualNumber, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { rateMainRole } from "../../model/ability.ts";
import type { PlayerId, Week } from "../../model/ids.ts";
import { rangeText, scoutRangeForPlayer } from "../../model/potential.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { lineOfRole } from "../../world_data/squad_template.ts";
import type { ReportProof, Scout, ScoutingState, ScoutReport, ScoutTasteId } from "../records.ts";
import type { ScoutCandidate } from "./candidates.ts";
import {
  type SquadNeed,
  scoutJudgement,
  scoutTasteNotes,
  scoutTasteTitles,
  scoutVerdict,
} from "./judgement.ts";
import { findScout } from "./network.ts";
import { writeScoutNotes } from "./report_notes.ts";
import { reportedPotential } from "./reported_potential.ts";

/**
 * `scouting` may be absent in a career, so the helpers that take this type answer with undefined,
 * zero or an empty list then.
 */
type WithReports = Pick<Career, "scouting">;

/** Files what the scout thinks of the player. */
export function createScoutReport(
  career: Pick<Career, "seed" | "season" | "said">,
  state: ScoutingState,
  scout: Scout,
  player: ScoutCandidate,
  needs: Readonly<Record<string, SquadNeed>>,
  round: Week,
): ScoutReport {
  const { seed, season } = career;
  const { id, name, club, country, role, born, value } = player;
  // One judgement feeds the grade, the notes and the stored `ca` and `pa`, so the parts of a
  // report cannot contradict each other.
  const judged = scoutJudgement(scout, player, seed);
  // `needs` must hold an entry for the line of the player's role, because the lookup is asserted
  // and not checked.
  const grade = scoutVerdict(judged, player.age, needs[lineOfRole[role]]!);
  // `ca0` and `pa0` freeze the rounded true values of this day. Errors are measured against them
  // later, so growth or decline after the report does not count against the scout.
  const report: ScoutReport = {
    id: state.nextId++,
    player: id,
    name,
    club,
    country,
    role,
    born,
    scout: scout.id,
    by: scout.name,
    season,
    round,
    ...judged,
    ca0: Math.round(player.ca),
    pa0: Math.round(player.pa),
    grade,
    notes: writeScoutNotes(career, scout, player, judged, grade),
    value,
  };
  // Adding at the front is what makes `find` return the newest report. Appending would make
  // `findLatestReport` and `reviewSignedReport` pick the oldest.
  state.reports.unshift(report);
  return report;
}

/**
 * An undefined id matches no report, so callers can pass an optional id straight in.
 */
export const findReport = ({ scouting }: WithReports, id: number | undefined): ScoutReport | undefined =>
  scouting?.reports.find((report) => report.id === id);

/** The newest on him, of this season or the last. */
export const findLatestReport = (
  { scouting, season }: Pick<Career, "scouting" | "season">,
  player: PlayerId,
): ScoutReport | undefined =>
  scouting?.reports.find((report) => report.player === player && season - report.season <= 1);

/**
 * A new report has no `read` flag, and a missing flag counts as unread.
 */
export const countUnreadReports = ({ scouting }: WithReports): number =>
  scouting?.reports.filter(({ read }) => !read).length ?? 0;

/** The pile on the desk shows only what is still news. */
export function autoReadOldReports({ scouting, season, round }: Career): void {
  for (const report of scouting?.reports ?? []) {
    // In round 20 a report from round 14 is still news (20 - 14 = 6), while one from round 13 is
    // marked as read. Reports of earlier seasons are marked whatever their round.
    if (report.season < season || round - report.round > 6) report.read = true;
  }
}

/* How right the scouts were */

export const proofsToKnowScout = 3;

/** Compares a report with the truth; true when this tells which leaning the scout has. */
export function proveReport(
  career: Pick<Career, "scouting" | "season">,
  report: ScoutReport,
  how: ReportProof["how"],
): boolean {
  // A proof from signing is final, and a second "home" proof changes nothing. A "home" proof can
  // still be replaced by a "signed" one, which adds the error in potential.
  if (report.proven && (report.proven.how === "signed" || how === "home")) return false;
  const { ca, pa, ca0, pa0 } = report;
  // Errors are report minus truth: a reported 64 against a true 60 gives +4, which is too
  // optimistic. The error in potential is stored just for signed players.
  report.proven = { ca: ca - ca0, ...(how === "signed" && { pa: pa - pa0 }), season: career.season, how };
  const scout = findScout(career, report.scout);
  // The proof written above is already in this count, so the third one tips the scale. A scout who
  // has left or is already known gives false, which keeps the mail about him from being sent
  // twice.
  if (!scout || scout.known || listProofs(career, scout.id).length < proofsToKnowScout) return false;
  scout.known = true;
  return true;
}

/**
 * Reports by other scouts yield false and unproven ones undefined; `|| []` turns both into nothing
 * in the flattened list.
 */
const listProofs = ({ scouting }: WithReports, scout: number): ReportProof[] =>
  (scouting?.reports ?? []).flatMap((report) => (report.scout === scout && report.proven) || []);

export interface ScoutAccuracy {
  /** players compared */
  n: number;
  /** mean error, above 0 too good */
  ca: number;
  /** mean of the errors' sizes */
  off: number;
  /** only of players whom we signed */
  pa?: number;
}

export function measureScoutAccuracy(career: WithReports, scout: number): ScoutAccuracy {
  const proofs = listProofs(career, scout);
  // An error of exactly 0 must stay in the list, and `??` drops just the missing ones.
  const ofPotential = proofs.flatMap(({ pa }) => pa ?? []);
  // With no signed player the length is 0, and spreading 0 adds no key, so `pa` is absent and not
  // a misleading zero.
  return {
    n: proofs.length,
    ca: meanInTenths(proofs.map(({ ca }) => ca)),
    off: meanInTenths(proofs.map(({ ca }) => Math.abs(ca))),
    ...(ofPotential.length && { pa: meanInTenths(ofPotential) }),
  };
}

/**
 * Errors of 4, -1 and 2 sum to 5: 50 / 3 rounds to 17, which gives 1.7. The divisor is at least 1,
 * so an empty list gives 0 and not NaN.
 */
const meanInTenths = (values: readonly number[]): number =>
  Math.round((10 * values.reduce((sum, value) => sum + value, 0)) / Math.max(1, values.length)) / 10;

/** The assistant tells what to think of him. */
export function sendScoutAccuracyMail(career: Career, round: Week, id: number): void {
  // The scout is looked up again because his name and taste are needed; if he is no longer found,
  // no mail goes out. Whether he has become known is for the caller to check.
  const scout = findScout(career, id);
  if (!scout) return;
  const { name, taste } = scout;
  const { n, ca, off } = measureScoutAccuracy(career, id);
  const about = { title: scoutTasteTitles[taste], note: scoutTasteNotes[taste] };
  pushInbox(
    career,
    round,
    "yardimci",
    dualWith("Gözlemcimiz {name} hakkında", "About our scout {name}", { name }),
    [
      dualWith(
        "Hocam, {name:gen} raporlarını kendi ölçtüklerimizle karşılaştırdım ({n} oyuncu).",
        "Boss, I've compared {name}'s reports with our own assessments ({n} players).",
        { name, n },
      ),
      taste === "dengeli"
        ? dualWith("{title} biri: {note}.", "{title}: {note}.", about)
        : dualWith(
            "{title} biri: {note}. Raporlarını okurken bunu hesaba kat.",
            "{title}: {note}. Keep that in mind when reading the reports.",
            about,
          ),
      isAgainstLeaning(taste, ca)
        ? dualWith(
            "Bu {n} oyuncuda pek belli olmadı, ama örnek az.",
            "It hardly showed with these {n} players, but that is a small sample.",
            { n },
          )
        : describeMeanError(ca, off),
    ],
  );
}

/** Points from which a mean error tells anything. */
const clearError = 3;
/** From which too high and too low no longer make a sound judgement. */
const wideError = 6;

/** They see some players, or some of their qualities, too high. */
const admirers: readonly ScoutTasteId[] = ["golcu", "fizik", "teknik"];

/** Who sees everybody too high, or too low, may still have been right about the few who were compared. */
function isAgainstLeaning(taste: ScoutTasteId, error: number): boolean {
  // For an admirer the figures contradict the leaning just when the mean is clearly too low, at -3
  // or below. A mean near zero fits him, since he overrates some players and not everybody.
  if (admirers.includes(taste)) return error <= -clearError;
  // These two must show a clear error in their own direction. An "iyimser" scout with a mean of
  // 1.2 counts as not borne out, and so does a "temkinli" one at -2. Other tastes end in false and
  // get the plain description of the error.
  return (taste === "iyimser" && error < clearError) || (taste === "temkinli" && error > -clearError);
}

/**
 * The mean is judged first, and the size of the errors matters just when the mean lies within 3
 * points of zero. Errors of 8, -7 and 6 average 2.3, which looks harmless, but their mean size is
 * 7, so the text speaks of missing both ways.
 */
function describeMeanError(error: number, off: number): DualTextMarker {
  const points = dualNumber(Math.abs(error), 1);
  if (error >= clearError) {
    return dualWith(
      "Yetenekte ortalama {points} puan iyimser.",
      "On ability, {points} points optimistic on average.",
      { points },
    );
  }
  return error <= -clearError
    ? dualWith(
        "Yetenekte ortalama {points} puan karamsar.",
        "On ability, {points} points pessimistic on average.",
        { points },
      )
    : off >= wideError
      ? dualWith(
          "Yetenekte bir yukarı bir aşağı şaşıyor, ortalama {points} puan.",
          "On ability, too high one day and too low the next, by {points} points on average.",
          { points: dualNumber(off, 1) },
        )
      : dualText("Yetenekte ölçüsü yerinde.", "On ability, the judgement is sound.");
}

/** A player has come to us: now we see for ourselves. */
export function reviewSignedReport(career: Career, id: PlayerId): void {
  // The newest report on him is used however old it is, unlike in `findLatestReport`.
  const report = career.scouting?.reports.find(({ player }) => player === id);
  const player = findOwnPlayer(career, id);
  // The last condition stops a second letter when the player is welcomed again after this report
  // was already proven by a signing.
  if (!report || !player || report.proven?.how === "signed") return;
  // The proof has to be stored before the accuracy mail, whose averages include it. The comparison
  // goes out first, so the player's letter comes before the one about the scout.
  const isRevealed = proveReport(career, report, "signed");
  sendComparison(career, report, player);
  if (isRevealed) sendScoutAccuracyMail(career, career.round, report.scout);
}

function sendComparison(career: Career, report: ScoutReport, player: CareerPlayer): void {
  const { season, seed, coach, round } = career;
  const { name } = player;
  const factor = getPotentialRangeFactor(coach);
  const range = rangeText(scoutRangeForPlayer(player, season, seed, "own", factor));
  // The age handed over is the one at writing: a report of 2026 on a player born in 2003 is read
  // as about a man of 23.
  const said = rangeText(reportedPotential(career, report, report.season - report.born));
  // The report keeps the scout's name in `by`, so the letter can name him even when he is no
  // longer found.
  const isGone = !findScout(career, report.scout);
  pushInbox(
    career,
    round,
    "yardimci",
    dualWith("{player}: rapor ile antrenman", "{player}: report vs training", { player: name }),
    [
      dualWith(
        "Hocam, {player} ilk antrenmanlara çıktı. {by} raporunda yetenek {ability}, potansiyel {potential} demişti.",
        "Boss, {player} has had his first sessions. {by}'s report said ability {ability}, potential {potential}.",
        { player: name, by: report.by, ability: report.ca, potential: said },
      ),
      dualWith(
        "Bizim ölçümümüz: yetenek {ability}, potansiyel {range} civarı. Yetenekte rapor {miss}{gone}.",
        "Our assessment: ability {ability}, potential around {range}. On ability, the report {miss}{gone}.",
        {
          ability: besideReport(Math.round(rateMainRole(player, season)), report),
          range,
          miss: describeMiss(report.ca - report.ca0),
          gone: isGone
            ? dualText(" (gözlemci artık kulüpte değil)", " (the scout has since left the club)")
            : "",
        },
      ),
    ],
  );
}

/** He may have changed since: the scout is judged by what he could see. */
function besideReport(ability: number, { ca0: then }: ScoutReport): DualTextMarker | number {
  // A bare number is enough when nothing has changed. With 64 today and 60 at writing, both are
  // shown, so that the verdict on the report can be followed.
  if (ability === then) return ability;
  return dualWith("{ability} (rapor yazıldığında {then})", "{ability} ({then} when the report was written)", {
    ability,
    then,
  });
}

function describeMiss(points: number): DualTextMarker {
  // The outer limits must be tested before the inner ones. A report of 66 against a true 60 misses
  // by 6 and is "a little optimistic"; anything between -4 and 4 counts as about right.
  if (points >= 9) return dualText("fazla iyimsermiş", "was far too optimistic");
  if (points >= 4) return dualText("biraz iyimsermiş", "was a little optimistic");
  if (points <= -9) return dualText("fazla karamsarmış", "was far too pessimistic");
  if (points <= -4) return dualText("biraz karamsarmış", "was a little pessimistic");
  return dualText("isabetliymiş", "was about right");
}
