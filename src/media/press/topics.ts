import type { PressTopic } from "../records.ts";
import type { PressContext } from "./context.ts";

export interface PressCandidate {
  topic: PressTopic;
  /** the highest are asked first */
  prio: number;
}

type Choice = PressCandidate | undefined;

const heavy = 3;

/** What the last result was; an ordinary one is no question. */
function buildAfterMatchQuestion({ last }: PressContext): Choice {
  if (!last) return undefined;
  const lead = last.gf - last.ga;
  if (last.derby && lead !== 0) return { topic: lead > 0 ? "derbywin" : "derbyloss", prio: 90 };
  if (lead >= heavy) return { topic: "rout", prio: 60 };
  if (lead <= -heavy) return { topic: "thrash", prio: 70 };
  return last.upset && lead < 0 ? { topic: "upset", prio: 55 } : undefined;
}

function buildPreMatchQuestion({ oppId, derby, big, streak, edge }: PressContext): Choice {
  if (oppId === undefined) return undefined;
  if (derby) return { topic: "derby", prio: 100 };
  if (big) return { topic: "big", prio: 95 };
  if (streak >= 3) return { topic: "streak", prio: 80 };
  if (edge >= 0.6) return { topic: "fav", prio: 40 };
  return edge <= -0.6 ? { topic: "under", prio: 45 } : { topic: "routine", prio: 10 };
}

function buildSquadIssueQuestion({ wantaway, broken, window }: PressContext): Choice {
  if (wantaway) return { topic: "wantaway", prio: 85 };
  if (broken) return { topic: "broken", prio: 75 };
  return window ? { topic: "window", prio: 35 } : undefined;
}

/** Nobody asks the champions about the table, nor a man who has only just taken over. */
function buildSeasonQuestion(context: PressContext): Choice {
  const { round, rounds, pos, goal, inPlayoffs, isNew, titleOpen, targetOpen, streak } = context;
  const { isSliding, isLosing, titlePromised } = context;
  if (round <= 3 || round === Math.round(rounds / 2)) return { topic: "target", prio: 30 };
  if (round < 6 || round >= rounds || isNew) return undefined;
  const below = pos - goal;
  if (below >= 3) return targetOpen ? { topic: "behind", prio: 50 + Math.min(20, 3 * below) } : undefined;
  // nor anybody who keeps losing about a good place
  if (streak >= 2 || isSliding) return undefined;
  // whose place can't be mended any more isn't asked about it
  if (below > 0 && !targetOpen) return undefined;
  // who has promised the title has said what he wants of this table
  if (titlePromised) return undefined;
  if (pos === 1) return titleOpen ? { topic: "top", prio: 45 } : undefined;
  return below <= -2 && !inPlayoffs && !isLosing
    ? { topic: "ahead", prio: 25 }
    : { topic: "table", prio: 12 };
}

const questionsEach = 3;

/** They stay the same for weeks; all others are about a match or a man. */
const standingTopics: readonly PressTopic[] = ["window", "target", "top", "behind", "ahead", "table"];

/** The week's questions, the one that the conference is about first. */
export function choosePressTopics(context: PressContext): PressTopic[] {
  const candidates = [
    buildAfterMatchQuestion(context),
    buildPreMatchQuestion(context),
    buildSquadIssueQuestion(context),
    buildSeasonQuestion(context),
  ].filter((candidate) => candidate !== undefined);
  const isNew = ({ topic }: PressCandidate): boolean =>
    !(standingTopics.includes(topic) && context.answered.includes(topic));
  return candidates
    .filter(isNew)
    .sort((a, b) => b.prio - a.prio)
    .slice(0, questionsEach)
    .map(({ topic }) => topic);
}
