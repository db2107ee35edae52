import { afterEach, expect, test, vi } from "vitest";
import { isSeasonOver } from "../../career/pyramid/league_format.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { withLanguage } from "../../i18n/language.ts";
import { anyPage } from "../../platform/testing/any_page.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { beginFastForward, fastForwardNote, fastForwardStep, myLeagueStanding } from "./fast_forward.ts";
import { fastForwardPage, startFastForward } from "./fast_forward_page.ts";
import { describeStopReason } from "./stop_reasons.ts";

vi.mock("./stop_reasons.ts", async (load) => {
  const reasons = await load<typeof import("./stop_reasons.ts")>();
  return { ...reasons, describeStopReason: vi.fn(reasons.describeStopReason) };
});
vi.mock("../../markup/redraw.ts", async (load) => ({
  ...(await load<object>()),
  redrawAs: () => undefined,
}));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("the weeks run to the season's end, and the note tells what they brought", () => {
  const career = madeCareer();
  const note = (run: ReturnType<typeof beginFastForward>) =>
    withLanguage("en", () => fastForwardNote(career, run, "Why"));
  const first = beginFastForward(career);
  fastForwardStep(career, first);
  const { pos, pts } = myLeagueStanding(career);
  expect(note(first)).toMatch(
    new RegExp(`^Why · 1 matchday fast-forwarded · league ${pos}(st|nd|rd|th) \\(\\+${pts} pts\\)$`),
  );

  const rest = beginFastForward(career);
  while (fastForwardStep(career, rest)?.at !== "end") expect(rest.steps).toBeLessThan(60);
  expect(isSeasonOver(career)).toBe(true);
  const told = `Why · ${rest.steps} matchdays fast-forwarded`;
  expect(note(rest)).toMatch(new RegExp(`^${told} · .*Kupası: .+ · league ${pos}`));
  rest.since.season--;
  expect(note(rest)).toMatch(new RegExp(`^${told} · .*Kupası: [^·]+$`));
});

test("a cup final that is over doesn't stop them, and the note tells how it went", () => {
  const career = madeCareer("konyaspor");
  career.superCup = { season: 2026, semis: [], final: { home: "konyaspor", away: "corum" } };
  career.cupNext = "sfinal";
  const run = beginFastForward(career);
  expect(fastForwardStep(career, run)).toBeUndefined();
  const verdict = career.superCup.final!.winner === "konyaspor" ? "Şampiyon" : "Final kaybedildi";
  expect(fastForwardNote(career, run, "")).toContain(`: ${verdict}`);
});

test("the weeks run no further than the first reason to stop", () => {
  vi.useFakeTimers();
  vi.stubGlobal("innerHeight", 390);
  const career = madeCareer();
  const hub = newHubState();
  const open = vi.fn();
  const conduct: HubPort["conduct"] = (step) => {
    step(career);
    return true;
  };
  const go = { hub, open, conduct, save: () => undefined } as unknown as HubPort;
  const reasons = vi.mocked(describeStopReason).mockReturnValue(undefined);
  startFastForward(career, go);
  fastForwardPage.live!(anyPage, go, career);
  vi.advanceTimersByTime(300);
  const { played } = myLeagueStanding(career);
  expect(played).toBeGreaterThan(1);
  expect(open).not.toHaveBeenCalled();

  reasons.mockReturnValue({ text: "A letter", at: "inbox", letter: 3 });
  vi.advanceTimersByTime(5000);
  expect(myLeagueStanding(career).played).toBe(played + 1);
  expect(open).toHaveBeenCalledOnce();
  expect(hub.place).toMatchObject({ tab: "inbox", open: 3 });
  expect(hub.note).toContain("A letter");
});
