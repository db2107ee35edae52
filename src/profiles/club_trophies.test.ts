/*
 * Checks that a final won abroad during the career reaches the trophy shelf of the winning club.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";
import type { Abroad } from "../world_data/records.ts";
import { listTrophyShelves } from "./club_trophies.ts";

test("a cup of another continent stands with whoever has won it during the career", () => {
  const career = madeCareer();
  // The index gives the seasons 2026, 2027 and 2028, so the first club wins twice with a gap
  // between.
  const hist = ["bra.corcovado", "bra.pampulha", "bra.corcovado"].map((w, i) => ({ s: 2026 + i, w, r: "" }));
  career.abroad = { season: 2029, countries: [], conti: [{ id: "sam", hist }] } as unknown as Abroad;
  const seasonsOf = (club: string) =>
    listTrophyShelves(career, club).find(({ trophy }) => trophy === "sam")?.seasons;
  expect(["bra.corcovado", "bra.pampulha"].map(seasonsOf)).toEqual([[2026, 2028], [2027]]);
});
