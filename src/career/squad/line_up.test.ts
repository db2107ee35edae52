/*
 * Checks how the manager's line-up, locks, captain, youth team and promised starts shape the side
 * that takes the field. Each test makes its own career, changes its records directly and then
 * reads the side or captain anew, so the results must follow from the career as it stands at that
 * moment.
 */
import { expect, test } from "vitest";
import { standInKeeperText } from "../../engine/advice.ts";
import { withLanguage } from "../../i18n/language.ts";
import { ensurePeople } from "../../media/dressing_room/people.ts";
import { makePromise } from "../../media/dressing_room/promises.ts";
import { madeCareer } from "../testing/made_career.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { getCaptainId, pickAutoLineup, placeLockedPlayer, setLineup } from "./line_up.ts";
import { buildClubTeam, buildNextTeam } from "./match_teams.ts";

test("a line-up and the locks of its players never contradict each other", () => {
  const career = madeCareer();
  const { xi, bench } = pickAutoLineup(career);
  const reserve = getOwnSquad(career).find(({ id }) => ![...xi, ...bench].includes(id))!.id;
  // One lock for each case: a starter's lock that the line-up contradicts, one that it fulfils,
  // and a ban on a man who sits on the bench. Only the fulfilled one may survive.
  career.locks = { [reserve]: "xi", [xi[3]!]: "xi", [bench[1]!]: "out" };
  // Copies go in because placeLockedPlayer later changes the stored arrays in place, while xi and
  // bench must still show the old order.
  setLineup(career, { xi: [...xi], bench: [...bench] });
  expect(career.locks).toEqual({ [xi[3]!]: "xi" });

  career.locks[reserve] = "xi";
  placeLockedPlayer(career, reserve);
  const place = career.lineup!.xi.indexOf(reserve);
  // The reserve had no seat on the bench, so the man he replaces goes to its front, and the eighth
  // man drops off its end.
  expect(career.lineup!.bench[0]).toBe(xi[place]);
  expect(career.lineup!.bench).toHaveLength(7);
  expect(
    buildClubTeam(career, career.club)
      .players.slice(0, 11)
      .map(({ id }) => id),
  ).toEqual(career.lineup!.xi);

  // With all eleven places locked there is no slot to give away, so a further locked player must
  // leave the line-up untouched.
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
  // Removes whoever is captain now from the squad array itself, so the next call has to find his
  // successor.
  const leave = () =>
    squad.splice(
      squad.findIndex(({ id }) => id === getCaptainId(career)),
      1,
    )[0]!;
  // The calls run from left to right: the manager's choice leaves first, then the club's captain.
  const [chosen, ofClub] = [leave(), leave()];
  expect([chosen.id, ofClub.id]).toEqual([career.captain, career.world.clubs[career.club]!.captain]);
  // The third to leave is chosen by age. He is gone before the minimum is taken, so he is compared
  // with the remaining players alone.
  expect(leave().born).toBeLessThanOrEqual(Math.min(...squad.map(({ born }) => born!)));
});

test("the oldest is no captain while he is borrowed", () => {
  const career = madeCareer();
  const { id: player } = getOwnSquad(career).find(({ id }) => id === getCaptainId(career))!;
  const loan = { span: "half", share: 1, fee: 0, option: 0, season: 2026, round: 1 } as const;
  career.loans = [{ ...loan, player, from: "goztepe", to: career.club }];
  expect(getCaptainId(career)).not.toBe(player);
  // Being borrowed only puts a player behind the others in the order by age; the manager's
  // explicit choice still wins.
  career.captain = player;
  expect(getCaptainId(career)).toBe(player);
});

test("the youth team stays out of the first team as long as there are eleven others", () => {
  const career = madeCareer();
  const starters = buildClubTeam(career, career.club).players.slice(0, 11);
  const ids = starters.slice(0, 3).map(({ id }) => id);
  career.u19 = { season: 2026, ids, table: [], stats: {} };
  expect(buildClubTeam(career, career.club).players.filter(({ id }) => ids.includes(id))).toEqual([]);
  // Shortening the array cuts the squad itself to twelve. Up to three of them may be youth
  // players, yet eleven must still start.
  getOwnSquad(career).length = 12;
  expect(buildClubTeam(career, career.club).players.slice(0, 11)).toHaveLength(11);
});

test("left to himself, the assistant starts whoever has been promised games, until he has had them", () => {
  const career = madeCareer();
  const starts = (id: number) =>
    buildClubTeam(career, career.club).players.findIndex((player) => player.id === id) < 11;
  const { id, name } = buildClubTeam(career, career.club).players.at(-1)!;
  // Picked before the promise exists, so this line-up owes the player nothing.
  const usual = pickAutoLineup(career);
  expect(starts(id)).toBe(false);
  const at = { at: 202601, due: 202609 };
  const promise = makePromise(ensurePeople(career), {
    player: id,
    name,
    kind: "minutes",
    need: 2,
    of: 6,
    ...at,
  });
  expect(starts(id)).toBe(true);
  // The promise asked for two games, so the second one settles it and he loses his place again.
  promise.played = 2;
  expect(starts(id)).toBe(false);

  const pledged = career.contracts[id]!;
  // One start in three games leaves a start owed under this pledge; one in two, as set below, does
  // not.
  Object.assign(pledged, { pledge: "rotasyon", kept: { games: 3, played: 1, broken: 0 } });
  expect(starts(id)).toBe(true);
  pledged.kept!.games = 2;
  expect(starts(id)).toBe(false);

  // A game is owed again, but a stored line-up takes precedence: owed starts are locked only while
  // none is set.
  promise.played = 1;
  setLineup(career, usual);
  expect(starts(id)).toBe(false);
});

test("without a fit goalkeeper the assistant says who goes in goal", () => {
  const career = madeCareer();
  const warning = () => withLanguage("en", () => standInKeeperText(buildNextTeam(career)));
  expect(warning()).toBe("");
  for (const { id, roles } of getOwnSquad(career)) {
    // Only the first role counts here, so an outfield player with goalkeeper as a later role stays
    // fit.
    if (roles[0] === "GK") career.status[id]!.inj = { name: "darbe", weeks: 2 };
  }
  const [inGoal] = buildNextTeam(career).players;
  expect(warning()).toBe(`We have no keeper: ${inGoal!.name.split(" ").at(-1)} goes in goal.`);
});
