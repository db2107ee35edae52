import type { Career } from "../../career/career.ts";
import { autoPlayNextFixture } from "../../career/flow/own_results.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { type CupVerdict, verdictOnCupGame } from "./cup_verdicts.ts";
import {
  type AdvanceSnapshot,
  describeStopReason,
  type StopReason,
  snapshotAdvanceState,
} from "./stop_reasons.ts";

/** Weeks that run by themselves until there is something to see. */
export interface FastForwardRun {
  since: AdvanceSnapshot;
  standing: Standing;
  /** matchdays played */
  steps: number;
  /** outside the league */
  cups: CupVerdict[];
  /** the manager has pressed stop */
  halt?: true;
}

interface Standing {
  /** 0 where the club plays in no league */
  pos: number;
  pts: number;
  played: number;
}

export function myLeagueStanding(career: Career): Standing {
  const table = getMyLeagueTable(career);
  const index = table.findIndex(({ club }) => club === career.club);
  const { pts = 0, p = 0 } = table[index] ?? {};
  return { pos: index + 1, pts, played: p };
}

export const beginFastForward = (career: Career): FastForwardRun => ({
  since: snapshotAdvanceState(career),
  standing: myLeagueStanding(career),
  steps: 0,
  cups: [],
});

/** Plays one matchday, and tells why to stop there. */
export function fastForwardStep(career: Career, run: FastForwardRun): StopReason | undefined {
  const played = autoPlayNextFixture(career);
  // a weekend without a game is none
  if (played.round ?? played.cup ?? played.europe ?? played.continent) run.steps++;
  const game = verdictOnCupGame(career, played);
  if (game) run.cups.push(game);
  return describeStopReason(career, run.since);
}

export const stoppedByHand = (): StopReason => ({
  text: translate("Durdurdun", "You stopped"),
  at: "home",
});

/** What the manager reads when he is back: why, how long, and what it did to his club. */
export function fastForwardNote(
  career: Career,
  { since, standing, steps, cups }: FastForwardRun,
  reason: string,
): string {
  const matchdays = translateWith("{n} maç günü hızlı geçti", "{n} {n:matchday|matchdays} fast-forwarded", {
    n: steps,
  });
  const parts = [reason, matchdays, ...cupParts(cups)];
  const now = myLeagueStanding(career);
  if (career.season === since.season && now.pos > 0 && now.played > 0) parts.push(leaguePart(standing, now));
  return parts.join(" · ");
}

/** "Federation Cup: Through"; games of a league phase or a group stand side by side. */
function cupParts(games: readonly CupVerdict[]): string[] {
  return [...new Set(games.map(({ cup }) => cup))].map((cup) => {
    const own = games.filter((game) => game.cup === cup);
    const told = own.at(-1)!.isMatchday ? own.filter(({ isMatchday }) => isMatchday) : own.slice(-1);
    return `${cup}: ${told.map(({ verdict: [, text] }) => text).join(", ")}`;
  });
}

function leaguePart(before: Standing, { pos, pts }: Standing): string {
  const gain = pts - before.pts;
  const values = { before: before.pos, pos, gain: gain < 0 ? `−${-gain}` : `+${gain}` };
  return before.played > 0 && before.pos !== pos
    ? translateWith(
        "ligde {before:th} → {pos:th} ({gain} puan)",
        "league {before:th} → {pos:th} ({gain} pts)",
        values,
      )
    : translateWith("ligde {pos:th} ({gain} puan)", "league {pos:th} ({gain} pts)", values);
}
