/*
 * Checks the list of open posts for a sacked manager, before and after he applies to a club.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { applyToClub } from "../../club/manager/applications.ts";
import { sackManager } from "../../club/manager/dismissal.ts";
import { withLanguage } from "../../i18n/language.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import { listOpenPosts, renderOpenPosts } from "./open_posts.ts";

test("whoever has no club sees where he could ask, and what became of it", () => {
  const career = madeCareer("corum");
  sackManager(career, 3, "conf");
  delete career.jobs;
  // His reputation is set level with one of the two clubs, which puts it within reach. Both seats
  // are then emptied, so it is reputation that keeps the other off the list.
  career.rep = clubReputation("boluspor");
  for (const club of ["boluspor", "galatasaray"]) delete career.world.coaches[club];
  expect(listOpenPosts(career)).toEqual(["boluspor"]);
  const list = () => withLanguage("en", () => renderOpenPosts(career));
  expect(list()).toContain('data-apply="boluspor"');
  // The application may go either way, so the next check follows its result instead of expecting
  // one.
  const { ok } = applyToClub(career, "boluspor");
  // an invitation lies on the desk, a refusal stays in the list
  expect(list().includes("application turned down")).toBe(!ok);
  expect(list()).not.toContain("data-apply");
});
