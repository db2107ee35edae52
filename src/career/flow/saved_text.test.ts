/*
 * Plays six weeks and checks that the saved pieces join into the career's own JSON. Only pieces
 * that the week before didn't have count as written, and these must stay below two million bytes.
 */
import { expect, test } from "vitest";
import { careerWriter } from "../../storage/career_pieces.ts";
import { madeCareer } from "../testing/made_career.ts";
import { advanceWeek } from "./advance_week.ts";

test("what is saved after a week is the career as it is, and little enough for a phone to write", () => {
  const career = madeCareer();
  const textOf = careerWriter();
  let saved = new Set(textOf(career));
  for (let week = 1; week <= 6; week++) {
    advanceWeek(career);
    const pieces = textOf(career);
    expect(pieces.join("") === JSON.stringify(career)).toBe(true);
    const written = pieces.filter((piece) => !saved.has(piece)).join("");
    expect(new TextEncoder().encode(written).length).toBeLessThan(2e6);
    saved = new Set(pieces);
  }
});
