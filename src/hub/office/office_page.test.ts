import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { withLanguage } from "../../i18n/language.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { officePage, openOffice } from "./office_page.ts";

/** In front of the chairman who makes an offer of the kind. */
function inOffice(kind: "job" | "renew", prepare: (career: Career) => void) {
  const career = madeCareer("mardin");
  career.round = 27;
  prepare(career);
  const hub = newHubState();
  const go = {
    hub,
    // Runs the step at once and stores nothing. The port has just `hub` and `conduct`, so an offer
    // from abroad, which needs `wait`, cannot be played through here.
    conduct(step: (career: Career) => void) {
      step(career);
      return true;
    },
  } as HubPort;
  const club = kind === "job" ? "corum" : "mardin";
  return {
    career,
    opened: openOffice(career, `${kind}:${club}`, go),
    press: (key: string, value = "") => officePage.actions[key]!(career, value, go),
    page: () => withLanguage("en", () => officePage.render(career, hub)),
  };
}

test("a new club's contract is talked over, signed, and the manager is there", () => {
  const { career, opened, press, page } = inOffice("job", (before) => {
    before.jobs = [{ club: "corum", round: 26, until: 28 }];
  });
  expect(opened).toMatchObject({ open: { screen: "office" } });
  // Forty steps up ask for more than the board accepts, so the proposal brings terms to sign
  // instead of an immediate signature.
  for (let i = 0; i < 40; i++) press("jwage", "1");
  press("jpropose");
  expect(page()).toContain("Sign on these terms");
  // Proposing alone moves nobody; the club changes with the signature.
  expect(career.club).toBe("mardin");
  press("jsign", "counter");
  expect(page()).toMatch(/Congratulations, boss.*Signed/s);
  expect(career.club).toBe("corum");
  expect(press("jdone")).toEqual({ open: { tab: "inbox", open: career.inbox.at(-1)!.id } });
});

test("terms that the board accepts renew the contract at once; nobody talks without an offer", () => {
  const { career, press, page } = inOffice("renew", (before) => {
    Object.assign(before.deal!, { until: before.season, budget: 0 });
    // Money is in millions: 0.4 is the ~€400K expected on the page.
    before.fin.boardTransfer = 0.4;
    before.inbox.push({ id: 9, round: 26, from: "yonetim", title: "", body: [], read: true, renew: true });
  });
  expect(page(), "a poor summer is no usual one").toContain("this season ~€400K");
  press("jpropose");
  expect(page()).toContain("This season's budget ~€400K");
  expect(career.deal!.until).toBeGreaterThan(career.season);
  // Nothing was prepared this time, so no talk opens and the office is not entered.
  expect(inOffice("renew", () => undefined).opened).toBeUndefined();
});
