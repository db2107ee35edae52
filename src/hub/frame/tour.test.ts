import { expect, test } from "vitest";
import { placeOfNote } from "./tour.ts";

test("the assistant's note stands where there is room for it", () => {
  const ring = (left: number, top: number, width: number, height: number) => ({
    left,
    top,
    right: left + width,
    bottom: top + height,
  });
  const place = (target: ReturnType<typeof ring>) => Object.values(placeOfNote(target, 300, 160, 844, 390));
  // a menu entry: beside it, and never below the window
  expect(place(ring(10, 60, 140, 40))).toEqual([164, 60]);
  expect(place(ring(10, 340, 140, 40))).toEqual([164, 218]);
  // Continue, at the right edge: under it
  expect(place(ring(716, 0, 122, 46))).toEqual([532, 60]);
  // the card's keys: no room beside or under them
  expect(place(ring(150, 270, 400, 66))).toEqual([200, 96]);
});
