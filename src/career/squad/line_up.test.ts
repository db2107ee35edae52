import { expect, test } from "vitest";
import { madeCareer } from "../testing/made_career.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { getCaptainId, pickAutoLineup, placeLockedPlayer, setLineup } from "./line_up.ts";
import { buildClubTeam } from "./match_teams.ts";

test("a line-up and the locks of its players never contradict each other", () => {
  const career = madeCareer();
  const { xi, bench } = pickAutoLineup(career);
  const reserve = getOwnSquad(career).find(({ id }) => ![...xi, ...bench].includes(id))!.id;
  career.locks = { [reserve]: "xi", [xi[3]!]: "xi", [bench[1]!]: "out" };
  setLineup(career, { xi: [...xi], bench: [...bench] });
  expect(career.locks).toEqual({ [xi[3]!]: "xi" });

  career.locks[reserve] = "xi";
  placeLockedPlayer(career, reserve);
  const place = career.lineup!.xi.indexOf(reserve);
  expect(career.lineup!.bench[0]).toBe(xi[place]);
  expect(career.lineup!.bench).toHaveLength(7);
  expect(
    buildClubTeam(career, career.club)
      .players.slice(0, 11)
      .map(({ id }) => id),
  ).toEqual(career.lineup!.xi);

  for (const id of career.lineup!.xi) career.locks[id] = "xi";
  const before = structuredClone(career.lineup);
  career.locks[bench[2]!] = "xi";
  placeLockedPlayer(career, bench[2]!);
  expect(career.lineup).toEqual(before);
});

test("a captain who has been sold is followed by the club's, then by the oldest", () => {
  const career = madeCareer();
  const squad = getOwnSquad(career);
  career.captain = squad[5]!.id;
  career.world.clubs[career.club]!.captain = squad[6]!.id;
  const leave = () =>
    squad.splice(
      squad.findIndex(({ id }) => id === getCaptainId(career)),
      1,
    )[0]!;
  const [chosen, ofClub] = [leave(), leave()];
  expect([chosen.id, ofClub.id]).toEqual([career.captain, career.world.clubs[career.club]!.captain]);
  expect(leave().born).toBeLessThanOrEqual(Math.min(...squad.map(({ born }) => born!)));
});

test("the youth team stays out of the first team as long as there are eleven others", () => {
  const career = madeCareer();
  const starters = buildClubTeam(career, career.club).players.slice(0, 11);
  const ids = starters.slice(0, 3).map(({ id }) => id);
  career.u19 = { season: 2026, ids, table: [], stats: {} };
  expect(buildClubTeam(career, career.club).players.filter(({ id }) => ids.includes(id))).toEqual([]);
  getOwnSquad(career).length = 12;
  expect(buildClubTeam(career, career.club).players.slice(0, 11)).toHaveLength(11);
});
