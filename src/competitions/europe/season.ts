/*
 * Builds the season's state and moves it on in place: clubs are filed into entry lists, calendar
 * events are turned into fixtures, and results are written back with the points they earn. A
 * fixture is a fresh object that points to the stored game or tie, so a result recorded through it
 * reaches the season itself. An unwatched game is simulated first and then goes through the same
 * exported recording function that takes a ready result.
 */
import type { ClubId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import { europeanCalendar, europeanCupIds } from "../calendar/european_calendar.ts";
import { legOfTie, recordLeg, simulateTie } from "../leagues/knockout_ties.ts";
import { simulateScore } from "../leagues/quick_scores.ts";
import type {
  EuropeanCompetition,
  EuropeanCupId,
  EuropeanEntryKey,
  EuropeanEntryLists,
  EuropeanFixture,
  EuropeanPath,
  EuropeanRound,
  EuropeanStage,
  EuropeSeason,
  KnockoutResult,
  QualifyingStage,
  Score,
} from "../records.ts";

/*
 * One season of the three European cups. At each event of `europeanCalendar` come the draw (`draws`), the games, and
 * the close (`close_event`).
 */

export function newEuropeSeason(
  season: number,
  seed: number,
  entries: Readonly<EuropeanEntryLists>,
  holders: Readonly<Record<EuropeanCupId, ClubId>>,
): EuropeSeason {
  const competition = (cup: EuropeanCupId): EuropeanCompetition => {
    const comp: EuropeanCompetition = { cup, entry: {}, rounds: [] };
    for (const { round, path, id } of entries[cup]) {
      // An entry of round "q2" with path "ch" is filed under "q2.ch", one without a path under
      // "q2.mp". The league phase has a single list, so its key is plain "lp".
      addEntrant(comp, round === "lp" ? "lp" : `${round}.${path || "mp"}`, id);
    }
    return comp;
  };
  return {
    season,
    seed,
    comps: { ucl: competition("ucl"), uel: competition("uel"), uecl: competition("uecl") },
    holders: { ...holders },
    pts: {},
    next: 0,
  };
}

export function addEntrant({ entry }: EuropeanCompetition, key: EuropeanEntryKey, club: ClubId): void {
  // The list is made on the first arrival and keeps the order of arrival. Duplicates are not
  // looked for, so a caller adds a club once.
  const waiting = entry[key];
  if (waiting) waiting.push(club);
  else entry[key] = [club];
}

/** Where a qualifying winner, or who had no opponent, goes next. */
export function advanceToNextEntry(
  comp: EuropeanCompetition,
  stage: QualifyingStage,
  path: EuropeanPath,
  club: ClubId,
): void {
  addEntrant(comp, nextEntry(comp.cup, stage, path), club);
}

function nextEntry(cup: EuropeanCupId, stage: QualifyingStage, path: EuropeanPath): EuropeanEntryKey {
  if (stage === "po") return "lp";
  // In "uel" the paths merge here: winners from each of them wait in the one list "po.mp". The
  // other cups carry the path on, so "q3" of path "ch" leads to "po.ch".
  if (stage === "q3") return cup === "uel" ? "po.mp" : `po.${path}`;
  return stage === "q1" ? `q2.${path}` : `q3.${path}`;
}

export const isQualifyingStage = (stage: EuropeanStage): stage is QualifyingStage =>
  stage === "q1" || stage === "q2" || stage === "q3" || stage === "po";

export const roundsOfStage = (comp: EuropeanCompetition, stage: EuropeanStage): EuropeanRound[] =>
  comp.rounds.filter((round) => round.stage === stage);

/** Of all three cups, or one club's. A second leg appears once its first is played. */
export function europeanFixturesForEvent(
  { comps }: EuropeSeason,
  event: number,
  club?: ClubId,
): EuropeanFixture[] {
  const { stage, leg, day } = europeanCalendar[event]!;
  const isMeant = ({ home, away }: { home: ClubId; away: ClubId }): boolean =>
    club === undefined || home === club || away === club;
  return europeanCupIds.flatMap((cup) => {
    const comp = comps[cup];
    // `day` counts from 1 and the stored days from 0. Until the league phase exists there are
    // simply no games.
    if (day) {
      const games = comp.phase?.days[day - 1] ?? [];
      return games.filter(isMeant).map((game): EuropeanFixture => {
        const { home, away } = game;
        return { cup, stage, home, away, game, played: game.score !== undefined };
      });
    }
    return roundsOfStage(comp, stage).flatMap(({ path, ties }) =>
      ties.filter(isMeant).flatMap((tie): EuropeanFixture[] => {
        const game = legOfTie(tie, leg ?? 0);
        return game ? [{ cup, stage, ...(path && { path }), tie, ...game }] : [];
      }),
    );
  });
}

/** 0-0 before the game. */
export function euroFixtureScore({ game, tie, first }: EuropeanFixture): Score {
  // A fixture that carries `first` reads the tie's second score `b`, one without it reads `a`.
  return game?.score ?? (first ? tie?.b : tie?.a) ?? [0, 0];
}

export function recordEuropeanResult(
  season: EuropeSeason,
  fixture: EuropeanFixture,
  result: KnockoutResult,
): void {
  const { score } = result;
  const { game, tie, home, away } = fixture;
  if (game) game.score = score;
  if (tie) recordLeg(tie, fixture, result);
  // A win is worth 2 points and a draw 1 to each side, halved in qualifying to 1 and 0.5. Only
  // this game's score counts, not who wins the tie. A difference of 0 meets both conditions below,
  // which is how both clubs get their share.
  const share = isQualifyingStage(fixture.stage) ? 0.5 : 1;
  const difference = score[0] - score[1];
  if (difference >= 0) addPoints(season, home, share * (difference ? 2 : 1));
  if (difference <= 0) addPoints(season, away, share * (difference ? 2 : 1));
  // Marks only the caller's fixture object. The points above are added on top of the old sum, so
  // record a fixture once.
  fixture.played = true;
}

/** Coefficient points. */
export function addPoints({ pts }: EuropeSeason, club: ClubId, points: number): void {
  // Rounding to three decimals keeps tiny floating-point errors from piling up over many
  // additions.
  pts[club] = Math.round(((pts[club] ?? 0) + points) * 1000) / 1000;
}

/** Without anybody watching. */
export function playEuropeanGame(
  season: EuropeSeason,
  fixture: EuropeanFixture,
  strengthOf: (club: ClubId) => number,
  rng: SeededRandom,
): void {
  const { knockout, neutral, first } = fixture;
  const home = strengthOf(fixture.home);
  const away = strengthOf(fixture.away);
  recordEuropeanResult(
    season,
    fixture,
    knockout ? simulateTie(home, away, rng, { neutral, first }) : { score: simulateScore(home, away, rng) },
  );
}
