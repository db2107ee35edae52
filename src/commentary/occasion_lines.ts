/*
 * Chooses what is said about the stakes of a match, before it and after it. At the start the
 * context of the match is tested from the rarest occasion down to a plain kick-off, and the whole
 * bank is handed back for the caller to draw from. At the end the line is drawn here, and an empty
 * string means that the result has nothing to add. Both ends lean on the rounds left, which are
 * undefined outside a season of rounds.
 */
import type { TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import { translateWith } from "../i18n/translate_with.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import {
  type Composer,
  chance,
  isFirstLeg,
  isSecondLeg,
  margin,
  resultOf,
  roundsLeft,
  teamName,
} from "./composer_state.ts";
import { joinSentences } from "./sentences.ts";

// What the match is about, said aloud where everybody listens: at the first whistle and at the last.

/** Rounds in which a season is decided. */
const runIn = 5;

/**
 * Fewer than five rounds left: 4 counts, 5 does not. Where no rounds are known the fallback is 5
 * itself, so the answer is false.
 */
export const isRunIn = (c: Composer): boolean => (roundsLeft(c) ?? runIn) < runIn;

/** The words for the first kick-off. */
export function openingLines(c: Composer): BankLeaf {
  const { final, superCup, semi, derby, townDerby, aims, round, cup, euro, conti } = c.context;
  const { stoppages } = c.banks;
  const bothWant = (aim: string) => isRunIn(c) && aims?.every((wanted) => wanted === aim);
  if (final)
    return superCup ? stoppages.KICKOFF_FINAL : [...stoppages.KICKOFF_FINAL, ...stoppages.KICKOFF_FINAL_ROAD];
  if (semi) return isSecondLeg(c) ? stoppages.KICKOFF_SEMI_RETURN : stoppages.KICKOFF_SEMI;
  if (roundsLeft(c) === 0) return stoppages.KICKOFF_LAST;
  if (bothWant("title")) return stoppages.KICKOFF_TITLE;
  if (bothWant("promotion")) return stoppages.KICKOFF_UP;
  if (bothWant("survival")) return stoppages.KICKOFF_DROP;
  if (isFirstLeg(c)) return stoppages.KICKOFF_LEG;
  if (isSecondLeg(c)) return stoppages.KICKOFF_RETURN;
  // Three derbies in ten or so fall through to the plainer occasions below.
  if (derby && chance(c, 0.7)) {
    return townDerby
      ? [...stoppages.KICKOFF_DERBY, ...stoppages.KICKOFF_DERBY_TOWN]
      : stoppages.KICKOFF_DERBY;
  }
  if (euro === "lp" || conti === "group") return stoppages.KICKOFF_ABROAD;
  if (cup) return stoppages.KICKOFF_CUP;
  return round === 1 ? stoppages.KICKOFF_FIRST : stoppages.KICKOFF1;
}

/** What the score of the day means for what comes after it. */
export function closingLine(c: Composer): string {
  const { END } = c.banks.booth;
  const lead = margin(c, 0);
  const leader: TeamNumber = lead < 0 ? 1 : 0;
  const tm = teamName(c, leader);
  if (isFirstLeg(c)) return c.picker.pick(lead === 0 ? END.legLevel : END.legAhead, { tm });
  const left = roundsLeft(c);
  if (left === undefined) return "";
  // Each side's fate hangs on its own result, so one match can settle something for both, for one
  // or for neither.
  const settled = ([0, 1] as const).map((side) => {
    const fate = c.context.fates?.[side][resultOf(c, side)];
    return fate ? c.picker.pick(END[fate], { tm: teamName(c, side) }) : "";
  });
  if (settled.some(Boolean)) return joinSentences(...settled);
  if (left === 0) return c.picker.pick(END.lastDay);
  if (c.context.round === 1) return c.picker.pick(lead === 0 ? END.firstDraw : END.firstWin, { tm });
  return raceLine(c);
}

/** Of two that are after the same thing, when little of the season is left. */
function raceLine(c: Composer): string {
  const { aims, table } = c.context;
  const isRace = aims?.[0] === aims?.[1] && ["title", "promotion", "survival"].includes(aims?.[0] ?? "");
  if (!isRace || !isRunIn(c) || !table) return "";
  const points = { G: 3, B: 1, M: 0 };
  // The table is indexed by side, not by rank, and today's points are added on top. Home on 60
  // beating away on 66 gives 63 - 66 = -3: the visitors are ahead though beaten, which takes
  // stillAhead with 3 points.
  const gap = table[0].pts + points[resultOf(c, 0)] - table[1].pts - points[resultOf(c, 1)];
  const ahead: TeamNumber = gap < 0 ? 1 : 0;
  const { END } = c.banks.booth;
  const bank = gap === 0 ? END.level : resultOf(c, ahead) === "G" ? END.ahead : END.stillAhead;
  return c.picker.pick(bank, {
    tm: teamName(c, ahead),
    opp: teamName(c, otherTeam(ahead)),
    pts: translateWith("{n} puan", "{n} {n:point|points}", { n: Math.abs(gap) }),
  });
}
