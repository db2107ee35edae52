/*
 * Follows whether players who were promised a role get the games that go with it. After a match
 * the week's minutes are added to the counts in each pledged contract, and on two weeks of the
 * season the counts are turned into a verdict. The set of available players decides which matches
 * count, so it has to show who could have played in that match. A broken promise costs morale at
 * once and again in later weeks, and the inbox gets one letter for the whole verdict.
 */
import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { getHalfSeasonRound, getLeagueRounds } from "../career/pyramid/league_format.ts";
import type { PlayerMatchLine } from "../career/squad/match_lines.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import type { PlayerId, Week } from "../model/ids.ts";
import { pledgedGameShare } from "../world_data/people/contracts.ts";
import { isAvailable } from "../world_data/people/player_status.ts";
import type { PlayerStatus } from "../world_data/people/records.ts";
import { roleInSentence } from "./terms_talks.ts";

/** Ours who could play now: of them it will be asked whether they did. */
export function listAvailable(career: Career): ReadonlySet<PlayerId> {
  const players = getOwnSquad(career).filter(({ id }) => isAvailable(career.status[id]));
  return new Set(players.map(({ id }) => id));
}

const fewestGamesToJudge = 6;

/**
 * Counts who of those with a promised role has played enough, and judges it twice a season. `available` could have
 * played in the week's match; without one there are none.
 */
export function settlePromisedRoles(
  career: Career,
  week: Week,
  lines: readonly PlayerMatchLine[],
  available: ReadonlySet<PlayerId>,
  judge: boolean,
): void {
  // Half-season and the last league round. With `judge` off, games are still counted, but nobody
  // is judged and no morale is lost.
  const isJudgementDay = judge && [getHalfSeasonRound(career), getLeagueRounds(career)].includes(week);
  const minutes = new Map(lines.map((line) => [line.id, line.mins]));
  const broken: DualTextMarker[] = [];
  for (const { id, name } of getOwnSquad(career)) {
    const { pledge, kept } = career.contracts[id] ?? {};
    const share = pledge && pledgedGameShare[pledge];
    // Skips players without a contract, without a pledge that has a share, or without a count to
    // keep.
    if (!share || !kept) continue;
    const status = career.status[id];
    // Injured or otherwise unavailable men gain neither a game nor an appearance, so their absence
    // doesn't break a promise.
    if (available.has(id)) {
      kept.games++;
      // For "rotasyon" a single minute is enough; other roles need 45. A player missing from the
      // lines has 0 minutes.
      if ((minutes.get(id) ?? 0) >= (pledge === "rotasyon" ? 1 : 45)) kept.played++;
    }
    // Stands before the verdict, so the week of a first broken promise costs 0.5 and not 0.56.
    // From then on it is 0.06 a week until a verdict finds the promise kept.
    if (judge && kept.broken > 0) lowerMorale(status, 0.06);
    // With fewer than 6 games there is no verdict, and the counts aren't reset: they carry over to
    // the next judgement day.
    if (!isJudgementDay || kept.games < fewestGamesToJudge) continue;
    const { games, played } = kept;
    // Reaching the share exactly keeps the promise. If it were 0.5, 3 of 6 games would do and 2 of
    // 6 wouldn't.
    if (played / games < share) {
      kept.broken++;
      lowerMorale(status, 0.5);
      const values = { player: name, role: roleInSentence(pledge), games, played };
      broken.push(
        pledge === "rotasyon"
          ? dualWith(
              "{player} ({role} sözü; {games} maçta {played} kez oynadı)",
              "{player} (promised {role}; played {played} of {games})",
              values,
            )
          : dualWith(
              "{player} ({role} sözü; {games} maçta {played} kez ilk 11)",
              "{player} (promised {role}; started {played} of {games})",
              values,
            ),
      );
    } else {
      kept.broken = 0;
    }
    // Starts the next half afresh, while `broken` stays and keeps the weekly loss going.
    Object.assign(kept, { games: 0, played: 0 });
  }
  if (broken.length) reportBrokenPromises(career, week, broken);
}

function lowerMorale(status: PlayerStatus | undefined, by: number): void {
  // Morale stops at -1: from -0.7, a loss of 0.5 ends there and not at -1.2. Rounding to three
  // decimals keeps small errors from piling up over the weeks.
  if (status) status.morale = Math.max(-1, Math.round((status.morale - by) * 1000) / 1000);
}

function reportBrokenPromises(career: Career, week: Week, broken: readonly DualTextMarker[]): void {
  // The number of players picks the singular or plural wording in both sentences.
  pushInbox(career, week, "yardimci", dualText("Verilen sözler", "Promises made"), [
    dualWith(
      "Hocam, imzada söz verdiğimiz {n:oyuncu|oyuncular} yeterince oynamadı: {list}.",
      "Boss, {n:a player we made a promise to when signing hasn't|players we made promises to when signing haven't} played enough: {list}.",
      { n: broken.length, list: broken.join(", ") },
    ),
    dualWith(
      "{n:Morali|Moralleri} bozuk; {n:menajeri|menajerleri} de aradı. Söz tutulana kadar huzursuz {n:olacak|olacaklar}.",
      "{n:His morale is low and his agent has called. He|Their morale is low and their agents have called. They} will stay unsettled until the promise is kept.",
      { n: broken.length },
    ),
  ]);
}
