/*
 * Walks through the end of a season as a manager meets it: the poster, the review, the offers, the
 * contracts and the start of the next season. Most tests build a made-up career, play its leagues
 * to the end, change the few fields that matter and then compare the page's English text or the
 * career itself. Pages are drawn anew at each check, so a change to the career shows in the next
 * one.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { closeSeasonIfDone } from "../../career/flow/close_season.ts";
import { startNewSeason } from "../../career/flow/new_season.ts";
import { takeJob } from "../../career/flow/take_job.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { resignJob, sackManager } from "../../club/manager/dismissal.ts";
import type { CupTie } from "../../competitions/records.ts";
import { withLanguage } from "../../i18n/language.ts";
import { formatMoney } from "../../i18n/money.ts";
import { getClubName } from "../../model/club_registry.ts";
import { nextSeasonWages, renewalDemand } from "../../transfers/expiring_contracts.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { careerOverPage } from "./career_over_page.ts";
import { ownCupRunPhrase, renderCupFinalEar } from "./cup_finals.ts";
import { listLeavers } from "./expiring_contracts.ts";
import { canStay, leagueLine, renderJobOffers } from "./job_offers.ts";
import { seasonEndPage } from "./season_end_page.ts";

/**
 * Gives a career whose season has just been closed, with a fresh hub at the start of the chain.
 * What before does happens while the season is still open, as a dismissal in mid-season must.
 * Offers are deleted after closing, so a test that wants some sets its own. The port passed on by
 * next holds nothing but the hub.
 */
function endedSeason(club?: string, before: (career: Career) => void = () => undefined) {
  const career = madeCareer(club);
  before(career);
  endLeagues(career);
  closeSeasonIfDone(career);
  delete career.jobs;
  const hub = newHubState();
  return {
    career,
    hub,
    page: () => textOf(withLanguage("en", () => seasonEndPage.render(career, hub))),
    next: () => void seasonEndPage.actions["next"]!(career, "", { hub } as HubPort),
  };
}

/**
 * Tags become spaces and runs of space shrink to one, so the patterns can span neighbouring
 * elements.
 */
const textOf = (html: string): string => html.replace(/<[^>]*>/g, " ").replace(/\s+/g, " ");

test("the pages follow one another; who has no offer goes on to the contracts", () => {
  const { career, page, next } = endedSeason();
  // The league list is in table order once the season is over, so taking its first club makes the
  // manager a champion after the fact.
  career.club = career.league[0]!;
  expect(page()).toMatch(/We are champions.*Your season.*1st/);
  next();
  expect(page()).toMatch(/Season review.*are champions.*finished 1st in the league/);
  next();
  expect(page()).toMatch(/New season.*Expiring contracts/);
});

test("the poster shows the league's champions, whatever cup we have won, and Europe's stand below", () => {
  const { career, page } = endedSeason("goztepe");
  // A cup won by the own club must not push the league's champions off the poster.
  career.trophies = [{ season: career.season, club: career.club, cup: "uel" }];
  const [champion, other] = career.league.map(getClubName);
  expect(page()).toMatch(new RegExp(`New career Continue Türkiye League 2026-27 ${champion} `));
  expect(page()).not.toMatch(/We are champions|Champions across Europe/);
  // The runner-up at home is entered as champion of Spain, which gives the poster a name it can
  // show and the pattern can tell from the first. Before this record exists the European stand
  // must be absent.
  const last = { table: [career.league[1]!], up: [], down: [] };
  const abroad = { season: career.season, closed: true, countries: [{ id: "esp", last }] };
  career.abroad = abroad as unknown as NonNullable<Career["abroad"]>;
  expect(page()).toMatch(new RegExp(`Champions across Europe ${other} ESP`));
});

test("nobody is let go by starting the new season in haste", () => {
  const { career, hub, page, next } = endedSeason();
  next();
  next();
  const press = (answer: string) => {
    seasonEndPage.actions["start-season"]!(career, answer, { hub } as HubPort);
  };
  // An empty answer is the first press, which only asks; "no" takes the question back. Neither may
  // start the season.
  press("");
  expect(page()).toMatch(/Let them go\? You haven't decided on \d+ players/);
  press("no");
  expect(page()).not.toMatch(/Let (them|him) go/);
});

test("the star whom the cheap ones have priced out is asked about, and can still be kept", () => {
  const { career, hub, page, next } = endedSeason();
  next();
  next();
  const go = { hub } as HubPort;
  const press = (name: string, value: string) => void seasonEndPage.actions[name]!(career, value, go);
  const [star, ...others] = listLeavers(career);
  const wageOf = ({ id }: CareerPlayer) => renewalDemand(career, id).wage;
  const { contracts, fin, season } = career;
  // The wage budget covers exactly what is due next season plus what all the others ask, with
  // 0.001 to spare. If 10 is due and they ask 4, it is 14.001, so once they have signed there is
  // no room for the star. The transfer budget is made as large as his wage.
  fin.wageBudget = nextSeasonWages(career) + others.reduce((sum, other) => sum + wageOf(other), 0.001);
  fin.transferBudget = wageOf(star!);
  const [first] = others;
  const asked = wageOf(first!);
  for (const { id } of others) press("keep", String(id));
  // The contract must hold the wage asked before the signing, since demands are read again
  // afterwards.
  expect(contracts[first!.id]!.wage, "signed at once").toBe(asked);
  expect(page()).toMatch(/New wage .* Extended/);
  expect(renewalDemand(career, star!.id).fits).toBe(false);
  press("start-season", "");
  expect(page()).toMatch(/Let him go\? You haven't decided on 1 player /);
  press("start-season", "no");

  // After this press the star's demand fits, though nobody else has been released.
  press("budget", "0");
  expect(renewalDemand(career, star!.id).fits).toBe(true);
  press("keep", String(star!.id));
  expect(listLeavers(career)).toEqual([]);

  // Only the new season proves that he was kept: he must still be in the squad, under a contract
  // that runs beyond the next two seasons.
  startNewSeason(career);
  expect(getOwnSquad(career)).toContain(star);
  expect(contracts[star!.id]!.until).toBeGreaterThan(season + 2);
});

test("a manager without a club sees no title of his, and never the contracts", () => {
  const { page, next } = endedSeason(undefined, (career) => {
    // Dismissed in week 20, he is gone well before the leagues end.
    sackManager(career, 20, "conf");
  });
  expect(page()).toContain("you were sacked");
  expect(page()).not.toContain("We are champions");
  expect(page(), "what came after him isn't his").not.toMatch(/Target:/);
  next();
  next();
  expect(page()).toMatch(/You were sacked.*No offers/);
  // A further press leaves him on the offers, where a manager with a job would reach the
  // contracts.
  next();
  expect(page()).toContain("No offers");
});

test("from the second tier the paper still leads with the champions of the first", () => {
  const { career, page, next } = endedSeason();
  // Index 4 of the lower list is the fifth place that the review is expected to name.
  career.club = career.lower[4]!;
  expect(page()).toMatch(/League champions .* pts/);
  next();
  expect(page()).toMatch(/are champions.*finished 5th in \S+ League 2 \(/);
});

test("who was to go up as champion and goes up second has gone up, and no more", () => {
  const verdictAt = (place: number) => {
    const { career, page } = endedSeason();
    career.club = career.lower[place - 1]!;
    career.goal = { target: 1, text: "promotion as champions" };
    // The group stays undefined when neither word follows the target, which is how a goal neither
    // met nor missed shows up here.
    return page().match(/Target: promotion as champions (met|missed)?/)![1];
  };
  // First place meets the goal and ninth misses it. Second is promoted too, but not as champion,
  // so no verdict is printed.
  expect([1, 2, 9].map(verdictAt)).toEqual(["met", undefined, "missed"]);
});

test("only a manager with a job can decline, and his own board wants an answer", () => {
  const career = madeCareer();
  const poached = { club: "galatasaray", round: 34, poach: true } as const;
  career.jobs = [poached];
  expect(canStay(career)).toBe(true);
  // An offer from his own club is a renewal, and while it is open he can't simply stay.
  career.jobs = [poached, { club: career.club, round: 34, renew: true }];
  expect(canStay(career)).toBe(false);
  // The same outside offer that he could decline with a job leaves him no such choice once he is
  // sacked.
  Object.assign(career, { jobs: [poached], sacked: 34 });
  expect(canStay(career)).toBe(false);
});

test("only success is praised, and nobody has a place before the first game", () => {
  const { career } = endedSeason("corum");
  career.jobs = [{ club: "galatasaray", round: 34, poach: true }];
  const offers = () => textOf(withLanguage("en", () => renderJobOffers(career)));
  career.history.at(-1)!.verdict = "met";
  expect(offers()).toContain("Your success last season");
  career.history.at(-1)!.verdict = "far";
  // Title and text follow each other directly here, which shows that the sentence of praise is
  // gone.
  expect(offers()).toMatch(/We want you We are offering you the job/);

  // Resigning before any game has been played must leave no season in the history and no league
  // place in the letter.
  const early = madeCareer("mardin");
  expect(resignJob(early)).toBeUndefined();
  expect(early.history).toEqual([]);
  expect(early.inbox.at(-1)!.body.join(" ")).not.toContain("sırada");
  const line = (club: string) => withLanguage("en", () => leagueLine(early, club));
  expect(line("galatasaray")).not.toContain("·");
  // With an archived season the line gains a place: pos 3 becomes "3rd last season". Without one
  // there was no dot at all.
  early.archive.c["galatasaray"] = [{ s: 2025, lig: 1, pos: 3, pts: 60 }];
  expect(line("galatasaray")).toMatch(/ · 3rd last season$/);
});

test("his own board's offer can be accepted or turned down", () => {
  const renewal = () => {
    const ended = endedSeason();
    const { career } = ended;
    // The deal is made to run out with this very season, so the renewal is a real question.
    career.deal!.until = career.season;
    career.jobs = [{ club: career.club, round: 34, renew: true }];
    return ended;
  };
  // This port has a hub state of its own, so a step set by extend doesn't move the pages that next
  // walks through.
  const go = { hub: newHubState() } as HubPort;
  const staying = renewal().career;
  seasonEndPage.actions["extend"]!(staying, "", go);
  expect(staying.deal!.until).toBeGreaterThan(staying.season);
  expect(staying.jobs).toBeUndefined();

  const { career, page, next } = renewal();
  // Turning the board down ends the job, and the offers that follow must come from other clubs.
  seasonEndPage.actions["leave"]!(career, "", go);
  next();
  next();
  expect(page()).toContain("Your contract has ended");
  expect(career.jobs!.length).toBeGreaterThan(0);
  expect(career.jobs!.map(({ club }) => club)).not.toContain(career.club);
});

test("offers come before the end of a career", () => {
  // One career is drawn twice: with an offer the page shows the offers, and once that is deleted
  // the career is over.
  const career = madeCareer();
  sackManager(career, 0, "conf");
  career.jobs = [{ club: career.lower[3]!, round: 1 }];
  const page = () => textOf(withLanguage("en", () => careerOverPage.render(career, newHubState())));
  expect(page()).toMatch(/You were sacked.*Head coach offer/);
  delete career.jobs;
  expect(page()).toMatch(/Career over.*0 games, 0 won, 0 drawn, 0 lost/);
});

test("a final is told from its winner's side", () => {
  // The away side wins on penalties, so the shoot-out stored as 3-4 has to be told as 4-3. A tie
  // without a score gives no text.
  const final: CupTie = {
    home: "besiktas",
    away: "galatasaray",
    score: [1, 1],
    extra: true,
    pens: [3, 4],
    winner: "galatasaray",
  };
  const ear = (tie: CupTie) => textOf(withLanguage("en", () => renderCupFinalEar("Cup", tie)));
  expect(ear(final)).toMatch(/^Cup · final · pen\. 4-3 .*1-1/);
  expect(ear({ home: "a", away: "b" })).toBe("");

  const run = (tie: CupTie, club = "besiktas") =>
    withLanguage("en", () =>
      ownCupRunPhrase({
        club,
        cup: { season: 1, holder: "", seed: [], entry: {}, rounds: [{ stage: "final", ties: [tie] }] },
      }),
    );
  // In order: the loser, the winner, a club that took no part, and a final with no winner yet. The
  // last two say nothing.
  expect([run(final), run(final, "galatasaray"), run(final, "a"), run({ ...final, winner: "" })]).toEqual([
    "lost the cup final",
    "won the cup",
    "",
    "",
  ]);
});

test("the wages that a club offers for the new season are those that its new manager finds", () => {
  const { career } = endedSeason();
  const club = "boluspor";
  career.jobs = [{ club, round: 34 }];
  // The offer is drawn before the job is taken, because the figure promised then is compared with
  // the budget found after the new season has started.
  const offer = textOf(withLanguage("en", () => renderJobOffers(career)));
  expect(takeJob(career, club)).toBe(true);
  startNewSeason(career);
  expect(offer).toContain(`wages ${withLanguage("en", () => formatMoney(career.fin.wageBudget))} / yr`);
});
