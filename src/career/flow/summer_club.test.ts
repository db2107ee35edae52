/*
 * Runs the change of season on a made career and checks what the club gets from it: the chairman's
 * letter, finished works, the reviewed vision and the youth team. ended() closes the season first;
 * each test then sets its own works, finances or plans before startNewSeason, which has to find
 * them there.
 */
import { afterEach, expect, test } from "vitest";
import { getChairman } from "../../club/board/chairman.ts";
import type { Career } from "../career.ts";
import { endLeagues, madeCareer } from "../testing/made_career.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { activateCareer } from "./activate_career.ts";
import { closeSeasonIfDone } from "./close_season.ts";
import { startNewSeason } from "./new_season.ts";

afterEach(() => activateCareer());

/** At home, with the leagues ended in the order of their lists of clubs. */
function ended(): Career {
  const career = madeCareer("besiktas");
  // Long enough that the contract can't run out with the season of 2026.
  career.deal!.until = 2030;
  // The vow is what the letter's second line is about in the first test.
  Object.assign(getChairman(career, "besiktas"), { from: 2027, until: 2029, vows: [{ vow: "star" }] });
  endLeagues(career);
  closeSeasonIfDone(career);
  return career;
}

test("the chairman tells right after the board what was built and what he plans", () => {
  const career = ended();
  // Ready in the year that begins: with no level before, adding 5 gives the training: 5 expected
  // at the end, and the build list is gone.
  career.works = { besiktas: { build: [{ kind: "training", add: 5, ready: 2027, cost: 1 }] } };
  career.fin.fills = [0.9];
  startNewSeason(career);
  const [, letter] = career.inbox;
  expect(letter!.title).toBe("Başkanlıktan");
  expect(letter!.body.slice(0, 2)).toEqual([
    "Antrenman tesisi yenilendi (seviye 5).",
    expect.stringContaining("Yıldız transferi sözü"),
  ]);
  // it has grown with the champions, who played in full stands
  expect(letter!.body.at(-2)).toContain("koltuk eklendi");
  expect(letter!.body.at(-1)).toBe(`Başkan ${getChairman(career, "besiktas").name}`);
  expect(career.works).toEqual({ besiktas: { training: 5 } });
});

test("the season counts for the club's plans as it ended, and its boys go to the youth team", () => {
  const career = ended();
  career.fin.balance = 1;
  career.vision = {
    since: 2026,
    items: [
      { kind: "profit", by: 2029 },
      { kind: "stay", by: 2026 },
      { kind: "promote", by: 2026 },
    ],
  };
  // Taken before the new season, so that newcomers can be told by their absence from it.
  const known = new Set(getOwnSquad(career).map(({ id }) => id));
  startNewSeason(career);
  const plan = career.inbox.find(({ title }) => title === "Kulübün vizyonu")!;
  expect(plan.body.map((line) => line.split(":")[0])).toEqual(
    expect.arrayContaining(["Tuttu", "Tuttu", "Tutmadı"]),
  );
  expect(career.vision).toMatchObject({ since: 2027 });
  const newcomers = getOwnSquad(career).filter(({ id }) => !known.has(id));
  // Without this the next check would pass on an empty list too.
  expect(newcomers.length).toBeGreaterThan(0);
  expect(career.u19!.ids).toEqual(expect.arrayContaining(newcomers.map(({ id }) => id)));
});
