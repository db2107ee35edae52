/*
 * Pins down which zone each place of a table gets and what the legend says about it. The cases
 * follow a top league through its season, from the places its rank promises, over a decided cup
 * final, to the clubs as entered for Europe. Others cover split leagues, continental cups, lower
 * tiers with reserve teams and the wording of play-offs. Most build careers or rules by hand and
 * compare the whole row of classes as one string.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import type { LeagueTier } from "../../career/pyramid/records.ts";
import { topTier } from "../../career/pyramid/tiers.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { withLanguage } from "../../i18n/language.ts";
import {
  addContinentalZone,
  addExtraPlace,
  addSplitZone,
  europeanPlaceZones,
  leagueZones,
  playoffText,
  type TableZones,
} from "./zones.ts";

/**
 * Writes the zones as one line, with a dash for a place that leads nowhere, so a failure shows at
 * once which place is wrong.
 */
const placesOf = ({ zone }: TableZones, clubs: number): string =>
  Array.from({ length: clubs }, (_, i) => zone(i + 1) || "-").join(" ");

test("the top league's places lead to Europe as the country's rank says, and down", () => {
  const career = madeCareer();
  const zones = leagueZones(career, topTier(career));
  expect(placesOf(zones, 18)).toBe("z1 z2 z3 z3 z4 - - - - - - - - - - zr zr zr");
  // Five zones, z1 to z4 and zr, plus the note that one place belongs to the cup winners.
  expect(zones.legend.match(/class="\w+"/g)).toHaveLength(6);
  expect(zones.legend).toContain("bileti kupa şampiyonunun");
  // Rank 1 sends four clubs to that cup, so the note speaks of the 5th place.
  expect(addExtraPlace(zones, 1).legend).toContain("5. sıra da Şampiyonlar Kupası");
  // With 12 clubs, one going down and a play-off for the second from the bottom, 12th is zr and
  // 11th zb. The top group has six clubs, so the dividing line belongs to 7th.
  const split = addSplitZone(
    europeanPlaceZones([{ cup: "ucl", stage: "eleme" }], 12, 1, 2),
    { base: 3, extra: 1, top: 6, halve: false },
    false,
    12,
  );
  expect(placesOf(split, 12)).toBe("z2 - - - - - zsplit - - - zb zr");
  expect(split.legend).toContain("33. haftadan sonra lig ikiye bölünür");
});

test("after the cup final its winner has his place, and the others have moved down", () => {
  const career = madeCareer();
  endLeagues(career);
  // The winner stands 12th, outside the places that the table alone would send to Europe.
  const [home, away] = [career.league[11]!, career.league[0]!];
  career.cup.rounds = [{ stage: "final", ties: [{ home, away, score: [1, 0], winner: home }] }];
  const zones = leagueZones(career, topTier(career));
  expect(placesOf(zones, 18)).toBe("z1 z2 z3 z4 - - - - - - - z3 - - - zr zr zr");
  expect(zones.legend).not.toContain("kupa şampiyonunun");

  // Now the bottom club wins the cup: relegation has to hide its European place, while the others
  // have still moved down.
  const last = career.league[17]!;
  career.cup.rounds[0]!.ties = [{ home: last, away, score: [1, 0], winner: last }];
  expect(placesOf(leagueZones(career, topTier(career)), 18)).toMatch(/^z1 z2 z3 z4 - .* zr zr zr$/);
});

test("once the clubs are entered, the table shows where they go", () => {
  const career = madeCareer();
  endLeagues(career);
  const entry = (place: number, round: "lp" | "q2") => ({
    id: career.league[place - 1]!,
    round,
    path: "" as const,
    via: "",
  });
  // The 3rd goes straight to the league phase and the 2nd to qualifying, an order the table alone
  // would not give. It proves that the entries count more than the places.
  const euro = { ucl: [entry(1, "lp"), entry(3, "lp"), entry(2, "q2")], uel: [entry(4, "q2")], uecl: [] };
  career.close = { euro } as unknown as NonNullable<Career["close"]>;
  const zones = leagueZones(career, topTier(career));
  expect(placesOf(zones, 18)).toMatch(/^z1 z2 z1 z3 - /);
});

test("outside Europe they lead to the continent's cup", () => {
  // The four continental places take z1 although no European places were given, and the two
  // relegation places stay as they were.
  const zones = addContinentalZone(europeanPlaceZones([], 8, 2), "bra");
  expect(placesOf(zones, 8)).toBe("z1 z1 z1 z1 - - zr zr");
  expect(zones.legend).toMatch(/Güney Amerika Kupası.*Küme düşme/);
});

test("below it reserve teams take nobody's promotion, but go down", () => {
  const clubs = Array.from({ length: 20 }, (_, i) => `ned.c${String(i).padStart(2, "0")}`);
  // One reserve team stands 2nd and one last, to test both ends of the table.
  const reserves = [clubs[1]!, clubs[19]!];
  const career = {
    league: Array.from({ length: 18 }, (_, i) => `ned.t${i}`),
    lower: clubs,
    deep: [{ tier: 3, clubs: [] }],
    world: { nation: { id: "ned", reserves } },
  } as unknown as Career;
  const division = { tier: 2, clubs, results: [] } as unknown as LeagueTier;
  const zones = leagueZones(career, division);
  // The 2nd gets nothing and its promotion passes to the 3rd. The play-off for the 3rd to 6th of
  // those who may rise therefore covers places 4 to 7.
  expect(placesOf(zones, 8)).toBe("zu - zu zp zp zp zp -");
  expect(zones.legend).toContain("yedek takımlar yükselemez");
  expect(zones.legend).toContain(" · kazanan baraj oynar");
  const third = { ...division, tier: 3 } as LeagueTier;
  // The last club is a reserve team as well, yet it is marked for relegation.
  expect(placesOf(leagueZones({ ...career, deep: [{ tier: 3 }, { tier: 4 }] } as Career, third), 20)).toBe(
    `zu${" -".repeat(18)} zr`,
  );
});

test("a play-off tells who joins in which round", () => {
  // The last case has a single club and so no round to count, which must give the general wording
  // for the first round.
  const cases: [from: number, to: number, byes: number, text: string][] = [
    [3, 7, 1, "Play-off (3. finalde, 4.-7. çeyrek finalde)"],
    [3, 6, 0, "Play-off (3.-6. yarı finalde)"],
    [3, 8, 2, "Play-off (3.-4. yarı finalde, 5.-8. çeyrek finalde)"],
    [2, 2, 0, "Play-off (2. ilk turda)"],
  ];
  for (const [from, to, byes, text] of cases) expect(playoffText({ from, to, byes })).toBe(text);
  expect(withLanguage("en", () => playoffText({ from: 3, to: 8, byes: 2 }))).toBe(
    "Play-off (3rd-4th in the semi-finals, 5th-8th in the quarter-finals)",
  );
});
