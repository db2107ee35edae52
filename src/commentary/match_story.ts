import { otherTeam } from "../engine/pitch.ts";
import { resultLetter } from "../i18n/labels.ts";
import { joinScore } from "../i18n/numbers.ts";
import { type Composer, chance, scheduleLine, sideValues, teamName } from "./composer_state.ts";
import { placeInWords } from "./number_words.ts";

/** Seconds after the first kick-off at which the pundit tells what the match means. */
const moments = [18, 44, 70];

export function preMatchStory(c: Composer, kickoff: number): void {
  const firstLeg = firstLegLine(c);
  const lines = [firstLeg, stageLine(c), derbyLine(c), ...tableLines(c), ...formLines(c)];
  lines
    .filter((line) => line !== undefined)
    .slice(0, moments.length)
    .forEach((text, place) => {
      const weight = text === firstLeg ? weightOfFirstLeg : undefined;
      scheduleLine(c, { t: kickoff + moments[place]!, text, kind: "info", voice: "pundit", weight });
    });
}

/** Nobody can follow a second leg without it. */
const weightOfFirstLeg = 4;

function firstLegLine(c: Composer): string | undefined {
  const first = c.engine.knockout?.first;
  if (!first) return undefined;
  const { firstLeg, firstLegLevel } = c.banks.pundit.STORY;
  const sc = joinScore(Math.max(...first), Math.min(...first));
  if (first[0] === first[1]) return c.picker.pick(firstLegLevel, { sc });
  return c.picker.pick(firstLeg, { ...sideValues(c, first[0] > first[1] ? 0 : 1), sc });
}

function stageLine(c: Composer): string | undefined {
  const { STORY } = c.banks.pundit;
  const { final, euro, conti, cup } = c.context;
  if (final) return c.picker.pick(STORY.final);
  if (euro) {
    const leg = euro === "lp" ? STORY.euro : euro === "first" ? STORY.euroFirst : STORY.euroSecond;
    return c.picker.pick(leg);
  }
  if (conti) {
    const stages = {
      group: STORY.conti,
      first: STORY.contiFirst,
      second: STORY.contiSecond,
      single: STORY.contiSingle,
    };
    return c.picker.pick(stages[conti]);
  }
  return cup ? c.picker.pick(STORY.cup) : undefined;
}

function derbyLine(c: Composer): string | undefined {
  return c.context.derby ? c.picker.pick(c.banks.pundit.STORY.derby) : undefined;
}

const fewestRounds = 5;
/** A gap of no more is closed at a stroke, not cut. */
const pointsOfAWin = 3;

function tableLines(c: Composer): string[] {
  const { table, cup, form, teams = 18 } = c.context;
  // after a few rounds a table says nothing
  const isEarly = (form?.[0].length ?? fewestRounds) < fewestRounds;
  if (!table || cup || isEarly) return [];
  const { STORY } = c.banks.pundit;
  const lines: string[] = [];
  const sides = [0, 1] as const;

  const top = sides.find((side) => table[side].pos <= 4 && table[otherTeam(side)].pos <= 6);
  if (top !== undefined) {
    const places = { n: placeInWords(table[top].pos), m: placeInWords(table[otherTeam(top)].pos) };
    lines.push(c.picker.pick(STORY.top, { ...sideValues(c, top), ...places }));
  }
  const bottom = sides.find((side) => table[side].pos > teams - 4);
  if (bottom !== undefined) {
    lines.push(
      c.picker.pick(STORY.bottom, {
        tm: teamName(c, bottom),
        n: placeInWords(table[bottom].pos),
      }),
    );
  }
  const gap = table[0].pts - table[1].pts;
  if (Math.abs(gap) > pointsOfAWin && chance(c, 0.6)) {
    const ahead = sideValues(c, gap > 0 ? 0 : 1);
    lines.push(c.picker.pick(STORY.gap, { ...ahead, n: Math.abs(gap) }));
  }
  return lines;
}

function formLines(c: Composer): string[] {
  const { form } = c.context;
  if (!form) return [];
  const { STORY } = c.banks.pundit;
  const lines: string[] = [];
  for (const side of [0, 1] as const) {
    const results = [...(form[side] ?? "")];
    if (results.length < 3) continue;
    const values = { tm: teamName(c, side), form: results.map(resultLetter).join(" ") };
    if (results.filter((result) => result === "G").length >= 4) {
      lines.push(c.picker.pick(STORY.formGood, values));
    } else if (results.filter((result) => result === "M").length >= 3) {
      lines.push(c.picker.pick(STORY.formBad, values));
    }
  }
  return lines;
}
