/*
 * Drives a cup by one counter, `cup.st`: values below `groupSteps` are matchdays, later ones index
 * a list of legs derived from the number of groups. Fixtures are not stored but built from the cup
 * for a step, and results go back into the group rows and score lists or into the tie that the
 * fixture carries. Playing a step draws its round if that is due, fills in the games still open
 * and then moves the counter, which also draws the following round or names the champion. The
 * result of a watched game can be handed in instead of being simulated.
 */
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { legOfTie, recordLeg, simulateTie } from "../leagues/knockout_ties.ts";
import { simulateScore } from "../leagues/quick_scores.ts";
import type {
  ContinentalCup,
  ContinentalFixture,
  ContinentalStage,
  KnockoutResult,
  Score,
} from "../records.ts";
import { legsText } from "../score_texts.ts";
import { continentalCupConfigs } from "./continental_configs.ts";
import { drawContiKnockout } from "./continental_draws.ts";
import { continentalGroupTable } from "./continental_tables.ts";

/*
 * The club cups of other continents: groups of four on six matchdays, then knock-out rounds. The cup moves on by steps:
 * a matchday each, then a leg each.
 */

export const groupSteps = 6;

/** Pairings of each matchday, by the clubs' places in their group. */
const groupDays: readonly (readonly (readonly [home: number, away: number])[])[] = [
  [
    [0, 1],
    [2, 3],
  ],
  [
    [0, 2],
    [1, 3],
  ],
  [
    [0, 3],
    [1, 2],
  ],
  [
    [1, 0],
    [3, 2],
  ],
  [
    [2, 0],
    [3, 1],
  ],
  [
    [3, 0],
    [2, 1],
  ],
];

interface KnockoutStep {
  /** knock-out round, from 0 */
  r: number;
  /** 0 for an only game */
  leg: 0 | 1 | 2;
}

/**
 * Two clubs of each group go through, and the final is one game whatever the config says. Eight
 * groups with two legs leave 16, 8, 4 and 2 clubs, so 3 * 2 + 1 = 7 steps. The number of groups
 * must be a power of two, or the halving misses 2 and no final is listed.
 */
export function continentalKnockoutSteps({ id, groups }: ContinentalCup): KnockoutStep[] {
  const steps: KnockoutStep[] = [];
  for (let r = 0, clubs = 2 * groups.length; clubs >= 2; r++, clubs /= 2) {
    if (clubs === 2 || continentalCupConfigs[id].legs === 1) steps.push({ r, leg: 0 });
    else steps.push({ r, leg: 1 }, { r, leg: 2 });
  }
  return steps;
}

export const contiStepCount = (cup: ContinentalCup): number =>
  groupSteps + continentalKnockoutSteps(cup).length;

/** Of a knock-out round, by the clubs that are left. */
export function continentalStageName({ groups }: ContinentalCup, round: number): ContinentalStage {
  // With 8 groups, round 0 has 16 clubs and round 2 has 16 / 4 = 4, a semi-final.
  const clubs = (2 * groups.length) / 2 ** round;
  if (clubs >= 16) return "r16";
  return clubs === 8 ? "qf" : clubs === 4 ? "sf" : "final";
}

/** When a step is played, as a share of the cup's season. */
export function continentalStepFraction(cup: ContinentalCup, step: number): number {
  const { days, koDays } = continentalCupConfigs[cup.id];
  if (step < groupSteps) return days[step]!;
  const steps = continentalKnockoutSteps(cup).length;
  const i = step - groupSteps;
  // A list with one day for each step is used as it stands; otherwise the steps are spread evenly
  // between its first and last day. Ends of 0.6 and 0.9 with 4 steps put i = 1 at 0.6 + 0.3 / 3 =
  // 0.7.
  if (koDays.length === steps) return koDays[i]!;
  return koDays[0]! + ((koDays.at(-1)! - koDays[0]!) * i) / Math.max(1, steps - 1);
}

/** A second leg appears once its first is played. */
export function continentalFixtures(cup: ContinentalCup, step: number): ContinentalFixture[] {
  return step < groupSteps ? groupFixtures(cup, step) : knockoutFixtures(cup, step);
}

function groupFixtures({ id, groups, st }: ContinentalCup, step: number): ContinentalFixture[] {
  return groups.flatMap(({ clubs, sc }, g) =>
    groupDays[step]!.map(([h, a], k): ContinentalFixture => {
      // A score list holds two numbers a game, home at 2k and away at 2k + 1, so game 1 is looked
      // up at index 2. A step behind the counter counts as played even without stored scores.
      const played = st > step || sc?.[step]?.[2 * k] !== undefined;
      return { id, step, group: { g, k, h, a }, home: clubs[h]!, away: clubs[a]!, played };
    }),
  );
}

function knockoutFixtures(cup: ContinentalCup, step: number): ContinentalFixture[] {
  // The step must lie below `contiStepCount`, since taking `r` and `leg` from a missing entry
  // throws.
  const { r, leg } = continentalKnockoutSteps(cup)[step - groupSteps]!;
  const head = { id: cup.id, step, ko: { r, stage: continentalStageName(cup, r), leg } };
  // A round that is not drawn yet gives no fixtures.
  return (cup.ko[r] ?? []).flatMap((tie): ContinentalFixture[] => {
    const game = legOfTie(tie, leg);
    return game ? [{ ...head, tie, ...game }] : [];
  });
}

/** 0-0 before the game. */
export function contiFixtureScore(cup: ContinentalCup, fixture: ContinentalFixture): Score {
  const { group, step, tie, first } = fixture;
  // A fixture that carries `first` is a second leg and reads `tie.b`; the others read `tie.a`.
  if (!group) return (first ? tie?.b : tie?.a) ?? [0, 0];
  const goals = cup.groups[group.g]!.sc?.[step] ?? [];
  return [goals[2 * group.k] ?? 0, goals[2 * group.k + 1] ?? 0];
}

/** The club's game of the step, while it is open. */
export function continentalFixtureOf(
  cup: ContinentalCup,
  step: number,
  club: ClubId,
): ContinentalFixture | undefined {
  return continentalFixtures(cup, step).find(
    ({ played, home, away }) => !played && (home === club || away === club),
  );
}

/**
 * Call it once for a game: the group rows are added to, so a repeat would count the game twice in
 * the table, while its stored score would merely be overwritten.
 */
export function recordContinentalResult(
  cup: ContinentalCup,
  fixture: ContinentalFixture,
  result: KnockoutResult,
): void {
  const { score } = result;
  const { group, tie, step } = fixture;
  // Marks just this fixture object, which is built anew on each request; what lasts is written to
  // the cup below.
  fixture.played = true;
  if (group) {
    const record = cup.groups[group.g]!;
    // `h` and `a` are places in the group, the index that `clubs` and `rows` share.
    addToRow(record.rows[group.h]!, score[0], score[1]);
    addToRow(record.rows[group.a]!, score[1], score[0]);
    record.sc ??= [];
    // every matchday has its list, so that none is a hole in the saved text
    while (record.sc.length <= step) record.sc.push([]);
    record.sc[step]![2 * group.k] = score[0];
    record.sc[step]![2 * group.k + 1] = score[1];
  }
  if (!tie) return;
  recordLeg(tie, fixture, result);
  // Reads the legs from the tie, so it has to follow `recordLeg`.
  tie.text = legsText(tie.a, tie.b, tie.extra, tie.pens);
}

/**
 * The columns are played, won, drawn, lost, goals for and goals against: a first game won 2-1
 * turns six zeros into 1, 1, 0, 0, 2, 1.
 */
function addToRow(row: number[], scored: number, conceded: number): void {
  row[0]!++;
  row[scored > conceded ? 1 : scored === conceded ? 2 : 3]!++;
  row[4]! += scored;
  row[5]! += conceded;
}

type StrengthOf = (club: ClubId) => number;

/** The result of a game that was watched. */
export interface OwnContinentalResult extends KnockoutResult {
  home: ClubId;
  away: ClubId;
}

/** Plays all games of the cup's next step and moves on. */
export function playContinentalStep(
  cup: ContinentalCup,
  season: number,
  seed: number,
  strengthOf: StrengthOf,
  own?: OwnContinentalResult,
): void {
  const step = cup.st;
  if (cup.champ || step >= contiStepCount(cup)) return;
  drawContiKnockoutIfDue(cup, step);
  // The stream depends on cup, season and step, not on how many numbers earlier steps used. `>>>
  // 0` makes the signed result of the XOR unsigned.
  const rng = new SeededRandom((seed ^ hashString(`conti:${cup.id}:${season}:${step}`)) >>> 0);
  for (const fixture of continentalFixtures(cup, step)) {
    if (fixture.played) continue;
    // Both sides must match, so the return game is not taken for this one. Without `own` the first
    // comparison fails and `own.away` is not reached.
    const isOwn = own?.home === fixture.home && own.away === fixture.away;
    recordContinentalResult(cup, fixture, isOwn ? own : playGame(fixture, strengthOf, rng));
  }
  advanceContiStep(cup, step, season);
}

function playGame(fixture: ContinentalFixture, strengthOf: StrengthOf, rng: SeededRandom): KnockoutResult {
  const { neutral, first } = fixture;
  const home = strengthOf(fixture.home);
  const away = strengthOf(fixture.away);
  // Group fixtures are built without `knockout`, so they get a bare score with no extra time or
  // penalties.
  if (fixture.knockout) return simulateTie(home, away, rng, { neutral, first });
  return { score: simulateScore(home, away, rng) };
}

function drawContiKnockoutIfDue(cup: ContinentalCup, step: number): void {
  // On a matchday the index is negative and past the last step it is too high; both give
  // undefined, so nothing is due. A second leg belongs to a round that its first leg has already
  // drawn.
  const due = continentalKnockoutSteps(cup)[step - groupSteps];
  if (due && due.leg !== 2) drawContiKnockout(cup, due.r);
}

const historyLength = 30;

/** Once every game of the step is played. */
export function advanceContiStep(cup: ContinentalCup, step: number, season: number): void {
  // The counter moves before the draw, which is for the new step: going from 5 to 6 draws round 0
  // from the complete group tables.
  cup.st = step + 1;
  if (step < groupSteps) cup.md = step + 1;
  drawContiKnockoutIfDue(cup, cup.st);
  if (cup.st < contiStepCount(cup)) return;
  const final = cup.ko.at(-1)?.[0];
  // Without a winner in the final the cup ends with no champion and no entry in its history.
  if (!final?.winner) return;
  cup.champ = final.winner;
  const runnerUp = final.winner === final.home ? final.away : final.home;
  cup.hist = [...(cup.hist ?? []), { s: season, w: final.winner, r: runnerUp }].slice(-historyLength);
}

/** Up to a share of the cup's season. True when it stopped at a game of the club; those before `from` are played. */
export function playContiUntil(
  cup: ContinentalCup,
  until: number,
  season: number,
  seed: number,
  strengthOf: StrengthOf,
  club?: ClubId,
  from = 0,
): boolean {
  while (!cup.champ && cup.st < contiStepCount(cup)) {
    const fraction = continentalStepFraction(cup, cup.st);
    if (until < fraction) return false;
    // An undrawn round has no fixtures, so without this the club's game would not be found and the
    // step would be simulated over it.
    drawContiKnockoutIfDue(cup, cup.st);
    if (club && fraction >= from && continentalFixtureOf(cup, cup.st, club)) return true;
    playContinentalStep(cup, season, seed, strengthOf);
  }
  return false;
}

export const isInContinentalCup = (cup: ContinentalCup, club: ClubId): boolean =>
  cup.groups.some(({ clubs }) => clubs.includes(club));

export interface ContinentalProgress {
  stage: "group" | ContinentalStage;
  out?: true;
  champion?: true;
}

/** Nothing for a club that takes no part. */
export function continentalProgress(cup: ContinentalCup, club: ClubId): ContinentalProgress | undefined {
  const group = cup.groups.find(({ clubs }) => clubs.includes(club));
  if (!group) return undefined;
  if (cup.champ === club) return { stage: "final", champion: true };
  // From the latest round back, so that the club's last tie decides.
  for (let r = cup.ko.length - 1; r >= 0; r--) {
    const tie = cup.ko[r]!.find(({ home, away }) => home === club || away === club);
    if (!tie) continue;
    if (tie.winner && tie.winner !== club) return { stage: continentalStageName(cup, r), out: true };
    // The winner of a tie is shown in the next round even before that is drawn. After the final, r
    // + 1 still gives "final", as that name covers any count below 4 except none of the larger
    // cases.
    return { stage: continentalStageName(cup, tie.winner ? r + 1 : r) };
  }
  if (cup.md < groupSteps) return { stage: "group" };
  const isThrough = continentalGroupTable(group).findIndex((row) => row.club === club) < 2;
  // With a round drawn, a club that got through would have been found in the loop above, so one
  // that arrives here is out.
  return isThrough && !cup.ko.length
    ? { stage: continentalStageName(cup, 0) }
    : { stage: "group", out: true };
}
