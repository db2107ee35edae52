/*
 * Gathers what the pundit can say about the meaning of a match and schedules up to three lines
 * soon after kick-off. preMatchStory asks a helper for each theme, in order of importance, and the
 * leading lines win the places. The helpers read the engine's first leg or the match context and
 * draw their texts from the pundit banks. Since each helper runs before the cut, lines may be
 * drawn that are not told.
 */
import { otherTeam } from "../engine/pitch.ts";
import { joinScore } from "../i18n/numbers.ts";
import { translateWith } from "../i18n/translate_with.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import {
  type Composer,
  chance,
  type LeagueAim,
  type LeagueFates,
  roundsLeft,
  scheduleLine,
  sideValues,
  teamName,
} from "./composer_state.ts";
import { placeInWords } from "./number_words.ts";
import { isRunIn } from "./occasion_lines.ts";

/** Seconds after the first kick-off at which the pundit tells what the match means. */
const moments = [18, 44, 70];

export function preMatchStory(c: Composer, kickoff: number): void {
  const firstLeg = firstLegLine(c);
  // The order is the ranking: a first leg followed by two stage lines fills the three places, and
  // derby, table and form stay untold.
  const lines = [firstLeg, ...stageLines(c), ...aimLines(c), derbyLine(c), ...tableLines(c), ...formLines(c)];
  lines
    .filter((line) => line !== undefined)
    .slice(0, moments.length)
    .forEach((text, place) => {
      const weight = text === firstLeg ? weightOfFirstLeg : undefined;
      // The slice keeps place inside moments, so the lookup has a value. Gaps close up: if there
      // is no first leg, the next line speaks at 18 seconds.
      scheduleLine(c, { t: kickoff + moments[place]!, text, kind: "info", voice: "pundit", weight });
    });
}

/** Nobody can follow a second leg without it. */
const weightOfFirstLeg = 4;

function firstLegLine(c: Composer): string | undefined {
  const first = c.engine.knockout?.first;
  if (!first) return undefined;
  const { firstLeg, firstLegLevel } = c.banks.pundit.STORY;
  // The higher figure comes first and the winner's name goes with it: [1, 3] gives 3 and 1 with
  // side 1.
  const sc = joinScore(Math.max(...first), Math.min(...first));
  if (first[0] === first[1]) return c.picker.pick(firstLegLevel, { sc });
  return c.picker.pick(firstLeg, { ...sideValues(c, first[0] > first[1] ? 0 : 1), sc });
}

/** Of a league phase, in which not everybody can still reach the top. */
const lastRounds = 3;

function stageLines(c: Composer): string[] {
  const { STORY } = c.banks.pundit;
  // Unknown rounds default to 0, which counts as the last rounds and leaves the target lines out.
  // With 8 rounds, round 5 still gets them and round 6 does not.
  const { final, semi, leg, euro, conti, cup, round = 0, rounds = 0 } = c.context;
  if (final) return [c.picker.pick(STORY.final)];
  const nights = {
    lp: rounds - round < lastRounds ? STORY.euro : [...STORY.euro, ...STORY.euroTarget],
    group: STORY.conti,
    first: conti ? STORY.contiFirst : STORY.legFirst,
    second: conti ? STORY.contiSecond : STORY.legSecond,
    single: STORY.contiSingle,
  };
  const stage = euro ?? conti ?? leg;
  // the opening of a semi-final speaks of the final
  const isUntold = semi && stage === "first";
  const night = stage && [...nights[stage], ...(isUntold ? STORY.firstOfTwo : [])];
  const lines = [...(night ? [night] : []), ...(semi ? [STORY.semi] : [])];
  if (cup && lines.length === 0) lines.push([...STORY.cup, ...STORY.cupOnce]);
  return lines.map((bank) => c.picker.pick(bank));
}

/** When the season is nearly over: what this match can settle for a side, else what it is still after. */
function aimLines(c: Composer): string[] {
  const { aims, fates } = c.context;
  if (!isRunIn(c)) return [];
  return ([0, 1] as const).flatMap((side) => {
    // What today can settle goes before the general aim; a side with neither adds no line.
    const bank = decisiveLines(c, fates?.[side]) ?? aimBank(c, aims?.[side]);
    return bank ? [c.picker.pick(bank, { tm: teamName(c, side) })] : [];
  });
}

function aimBank(c: Composer, aim: LeagueAim | null | undefined): BankLeaf | undefined {
  if (!aim) return undefined;
  const { AIM_SOON, STORY } = c.banks.pundit;
  const isLast = roundsLeft(c) === 0;
  return isLast || aim === "won" || aim === "lost" ? STORY[aim] : [...STORY[aim], ...AIM_SOON[aim]];
}

function decisiveLines(c: Composer, { G, B, M }: LeagueFates = {}): BankLeaf | undefined {
  const { STORY } = c.banks.pundit;
  // The first match wins, so the order matters: title, promotion, then survival, and within each
  // the point before the win. With G as "safe" and B as "down" the result is winSafe, not mustWin.
  // Absent fates match nothing and leave the choice to aimBank.
  if (B === "champion") return STORY.pointTitle;
  if (G === "champion") return STORY.winTitle;
  if (B === "up") return STORY.pointUp;
  if (G === "up") return STORY.winUp;
  if (B === "safe") return STORY.pointSafe;
  if (G === "safe") return STORY.winSafe;
  if (B === "down") return STORY.mustWin;
  if (M !== "down") return undefined;
  return roundsLeft(c) === 0 ? STORY.loseDownLast : STORY.loseDown;
}

function derbyLine(c: Composer): string | undefined {
  const { derby, townDerby } = c.context;
  const { STORY } = c.banks.pundit;
  return derby ? c.picker.pick([...STORY.derby, ...(townDerby ? STORY.townDerby : [])]) : undefined;
}

const fewestRounds = 5;
/** A gap of no more is closed at a stroke, not cut. */
const pointsOfAWin = 3;
/** Nobody speaks of closing a greater one. */
const closeGap = 6;

function tableLines(c: Composer): string[] {
  const { table, cup, round = 0, aims } = c.context;
  // after a few rounds a table says nothing
  if (!table || cup || round <= fewestRounds) return [];
  const { STORY } = c.banks.pundit;
  const lines: string[] = [];
  const sides = [0, 1] as const;
  const gap = table[0].pts - table[1].pts;
  // The added 1 is today's match. With no round left after it the limit is 3, so a gap of 5 can't
  // be closed; with one left, or an unknown number, it is 6.
  const canClose = Math.abs(gap) <= Math.min(closeGap, pointsOfAWin * ((roundsLeft(c) ?? 1) + 1));

  // The side named must be in the top four and the other in the top six; if both qualify, side 0
  // is named. Places 5 and 3 give side 1.
  const top = sides.find((side) => table[side].pos <= 4 && table[otherTeam(side)].pos <= 6);
  if (top !== undefined) {
    const places = { n: placeInWords(table[top].pos), m: placeInWords(table[otherTeam(top)].pos) };
    const race = aims?.every((aim) => aim === "title") ? STORY.topRace : [];
    const close = canClose ? STORY.topClose : [];
    lines.push(c.picker.pick([...STORY.top, ...close, ...race], { ...sideValues(c, top), ...places }));
  }
  const bottom = isRunIn(c) ? undefined : sides.find((side) => aims?.[side] === "survival");
  if (bottom !== undefined) {
    lines.push(
      c.picker.pick(STORY.bottom, {
        tm: teamName(c, bottom),
        n: placeInWords(table[bottom].pos),
      }),
    );
  }
  if (Math.abs(gap) > pointsOfAWin && chance(c, 0.6)) {
    // The sign tells who leads: 30 points against 35 gives -5, so side 1 is ahead by 5.
    const ahead = sideValues(c, gap > 0 ? 0 : 1);
    // who fights to stay up has others to catch
    const bank = canClose && bottom === undefined ? [...STORY.gap, ...STORY.gapClose] : STORY.gap;
    lines.push(c.picker.pick(bank, { ...ahead, n: Math.abs(gap) }));
  }
  return lines;
}

function formLines(c: Composer): string[] {
  const { form } = c.context;
  if (!form) return [];
  const { STORY } = c.banks.pundit;
  const lines: string[] = [];
  const told = new Set<string>();
  /** Two sides that have done alike would sound like one said twice. */
  const add = (bank: BankLeaf, side: 0 | 1, figures: string) => {
    if (!told.has(figures)) lines.push(c.picker.pick(bank, { tm: teamName(c, side), form: figures }));
    told.add(figures);
  };
  for (const side of [0, 1] as const) {
    const results = [...(form[side] ?? "")];
    if (results.length < 3) continue;
    const count = (wanted: string) => ({
      n: results.filter((result) => result === wanted).length,
      of: results.length,
    });
    const [won, lost] = [count("G"), count("M")];
    // Wins are tried first. "GMMBM" gives 3 defeats in 5 games; "MMMGB" has as many, but
    // canTurnRound bars it.
    if (won.n >= 4) {
      add(STORY.formGood, side, translateWith("{of} maçta {n} galibiyet", "{n} wins in {of} games", won));
    } else if (canTurnRound(c, side) && lost.n >= 3) {
      add(STORY.formBad, side, translateWith("{of} maçta {n} yenilgi", "{n} defeats in {of} games", lost));
    }
  }
  return lines;
}

/** Not when it has not lost since its last win, or has nothing left to save. */
function canTurnRound(c: Composer, side: 0 | 1): boolean {
  const { form, aims } = c.context;
  // A side without an aim is playing out just the last round; before that its bad form can still
  // be told.
  const isPlayingOut = aims?.[side] === "lost" || (roundsLeft(c) === 0 && !aims?.[side]);
  return !/GB*$/.test(form?.[side] ?? "") && !isPlayingOut;
}
