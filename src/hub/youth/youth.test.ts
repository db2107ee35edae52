/*
 * Moves a player between the U19s and the first team with the page's own actions, and checks the
 * drawn page after the moves and with a full U19 squad.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { mostU19Players } from "../../club/u19.ts";
import { withLanguage } from "../../i18n/language.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { renderYouth, youthActions } from "./youth_view.ts";

test("a boy goes up to the men and comes back, as long as there is room", () => {
  const career = madeCareer("goztepe");
  const hub = newHubState();
  // Passes the id as text, as the markup does. The port holds nothing but the hub, so an action
  // that needs more of it cannot be tried this way.
  const press = (action: string, id: number) => youthActions[action]!(career, String(id), { hub } as HubPort);
  const page = () => withLanguage("en", () => renderYouth(career, hub));
  const squad = getOwnSquad(career);
  // With everyone else at 30, the boy made 18 below is the only one young enough for the U19s.
  for (const player of squad) player.born = career.season - 30;
  const boy = squad[0]!;
  boy.born = career.season - 18;
  career.u19!.ids = [boy.id];
  career.u19!.stats = { [boy.id]: [3, 2] };
  expect(page()).toContain("U19 squad 1/22<");

  press("u19up", boy.id);
  expect(career.u19!.ids).toEqual([]);
  // The order matters in this pattern: the notice of the empty squad, then the heading of the
  // young men, then a button to send one down.
  expect(page()).toMatch(/The U19 squad is empty.*First-team players aged 19 or under.*data-u19down/s);
  expect(press("u19down", squad[1]!.id), "a man of 30").toHaveProperty("refused");
  press("u19down", boy.id);
  expect(career.u19!.ids).toEqual([boy.id]);

  // Fills the squad to its limit and begins at 1 to leave the boy out. Now that all are 18, the
  // young men are still listed, but without a button.
  career.u19!.ids = squad.slice(1, 1 + mostU19Players).map(({ id }) => id);
  for (const player of squad) player.born = career.season - 18;
  expect(page()).toContain("First-team players aged 19 or under");
  expect(page()).not.toContain("data-u19down");
});
