/*
 * Decides whether a stored value has the shape of a continental cup, and brings cups of the older
 * format up to version 2. The check accepts a cup without a step, which the migration then fills
 * in.
 */
import type { ContinentalCup, ContinentalFinal } from "../records.ts";
import { continentalCupIds } from "./continental_configs.ts";
import { contiStepCount, groupSteps } from "./continental_cup.ts";

/** Whether a stored value can be used as a cup. */
export function isValidContiCup(value: unknown): value is ContinentalCup {
  // The cast proves nothing at run time. The order of the tests below matters: null is ruled out
  // before any field is read, and groups and ko are checked before the step is compared with the
  // cup's step count.
  const cup = value as Partial<ContinentalCup> | null;
  return (
    typeof cup === "object" &&
    cup !== null &&
    continentalCupIds.includes(cup.id!) &&
    Array.isArray(cup.groups) &&
    cup.groups.every(
      (group) =>
        Array.isArray(group?.clubs) &&
        group.clubs.every((club) => typeof club === "string") &&
        Array.isArray(group.rows) &&
        group.rows.every(Array.isArray) &&
        group.clubs.length === group.rows.length &&
        (group.sc === undefined || Array.isArray(group.sc)),
    ) &&
    Number.isInteger(cup.md) &&
    Array.isArray(cup.ko) &&
    cup.ko.every(
      (ties) =>
        Array.isArray(ties) &&
        ties.every((tie) => typeof tie?.home === "string" && typeof tie.away === "string"),
    ) &&
    (cup.st === undefined || isStepOf(cup as ContinentalCup, cup.st)) &&
    (cup.year === undefined || Number.isInteger(cup.year)) &&
    (cup.champ === undefined || typeof cup.champ === "string") &&
    (cup.hist === undefined || (Array.isArray(cup.hist) && cup.hist.every(isFinal)))
  );
}

/**
 * The upper bound is included, because a finished cup's step equals its step count.
 */
const isStepOf = (cup: ContinentalCup, step: unknown): boolean =>
  Number.isInteger(step) && (step as number) >= 0 && (step as number) <= contiStepCount(cup);

/**
 * Object() turns null and undefined into an empty object, so a bad entry fails the test instead of
 * throwing.
 */
function isFinal(value: unknown): boolean {
  const { s, w, r }: Partial<ContinentalFinal> = Object(value);
  return Number.isInteger(s) && typeof w === "string" && typeof r === "string";
}

/** Cups of older careers did not store their step; knock-out rounds under way are drawn again. */
export function migrateContinentalCup(cup: ContinentalCup): ContinentalCup {
  if (cup.v === 2) return cup;
  // A shallow copy: the cup passed in keeps its fields, but the groups are shared with it.
  const current: ContinentalCup = { ...(cup as ContinentalCup), v: 2 };
  if (current.champ) return { ...current, st: contiStepCount(current) };
  // With knock-out ties present, the cup returns to the end of the group games with no ties.
  // Otherwise the matchday serves as the step, as the two run together during the groups.
  return current.ko.length
    ? { ...current, st: groupSteps, md: groupSteps, ko: [] }
    : { ...current, st: current.md };
}
