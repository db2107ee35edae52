/*
 * Checks chooseLine on short hand-made lists: each case gives a range and a match time and
 * compares the index that comes back, with -1 for no line.
 */
import { expect, test } from "vitest";
import type { CommentaryLine } from "../../commentary/composer.ts";
import { chooseLine, worthTelling } from "./line_choice.ts";

/**
 * Sets only the fields that chooseLine reads; the cast covers the rest.
 */
const line = (t: number, weight: number, turn?: CommentaryLine["turn"]) =>
  ({ t, weight, ...(turn && { turn }) }) as CommentaryLine;

test("of the lines that wait the weightiest is told, and the news before the talk about it", () => {
  const lines = [line(100, 0), line(110, 3), line(120, 3), line(130, 2.5)];
  expect(chooseLine(lines, 0, 4, 140)).toBe(1);
  expect(chooseLine(lines, 2, 4, 140)).toBe(2);
  expect(chooseLine(lines, 0, 1, 140, worthTelling)).toBe(-1);
});

test("old lines are left out, a red card never", () => {
  const lines = [line(100, 3), line(110, 5), line(900, 1)];
  // At 1000 the first line is 900 seconds old and drops out, while a weight of 5 does not age.
  expect(chooseLine(lines, 0, 3, 1000)).toBe(1);
  expect(chooseLine([lines[0]!, lines[2]!], 0, 2, 1000)).toBe(1);
});

test("a question comes with its answer or not at all, and a reaction only after its remark", () => {
  const lines = [line(100, 0, "question"), line(100, 2.5, "answer"), line(101, 0, "reaction"), line(150, 3)];
  // The answer wins by weight, but the place of its question is returned.
  expect(chooseLine(lines, 0, 3, 200)).toBe(0);
  expect(chooseLine(lines, 1, 4, 200)).toBe(1);
  expect(chooseLine(lines, 2, 3, 200)).toBe(2);
  expect(chooseLine(lines, 0, 1, 200)).toBe(-1);
  expect(chooseLine([line(90, 0), lines[2]!], 0, 2, 200)).toBe(0);
});
