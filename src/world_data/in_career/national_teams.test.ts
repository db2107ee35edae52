/*
 * Tests international breaks, the national team job and the summer tournaments on a made career.
 * Outcomes that depend on chance are checked by moving the seed on, either until something happens
 * or often enough to see what may happen. Several tests carry one career through a chain of steps,
 * so the order of their lines matters.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { SeededRandom } from "../../model/random.ts";
import { newRankings } from "../rankings/start_tables.ts";
import { listNationalTeamCandidates } from "./call_ups.ts";
import { listInternationalBreaks, playInternationalBreak } from "./international_breaks.ts";
import { getPlayerCaps } from "./international_caps.ts";
import {
  answerNationalTeamOffer,
  isFailure,
  leaveNationalTeamJob,
  nationalJobOffer,
  offerNationalTeam,
  tournamentRepChange,
} from "./national_job.ts";
import { endNationalSummer, playNationalSummer, runSummerTournaments } from "./summer_tournaments.ts";

/**
 * Titles are compared in Turkish, the language in which the texts come out here.
 */
const titles = ({ inbox }: ReturnType<typeof madeCareer>): string[] => inbox.map(({ title }) => title);

test("in a break the fit play for their country and are counted", () => {
  const career = madeCareer("galatasaray");
  const breaks = listInternationalBreaks(career);
  expect(breaks.map(({ round, games }) => [round, games])).toEqual([
    [6, 4],
    [11, 2],
    [26, 2],
  ]);
  // the strongest of all, but one of them is hurt
  const [star, hurt] = getOwnSquad(career).filter(({ roles }) => roles[0] === "ST");
  // Top attributes make sure that both would be picked, so only the injury can explain why one of
  // them is missing.
  for (const player of [star!, hurt!]) {
    for (const name of Object.keys(player.attrs)) player.attrs[name as "pace"] = 20;
    player.nat = "TUR";
  }
  star!.intl = { team: "Turkey", a: 30, g: 12 };
  // Set by hand before the break; the count of injured players at the end of the test includes
  // him.
  career.status[hurt!.id]!.inj = { name: "darbe", weeks: 2 };
  expect(listNationalTeamCandidates(career).some(({ id }) => id === hurt!.id)).toBe(false);

  playInternationalBreak(career, 6, breaks[0]!);
  const squad = career.intlLast!.squads["TUR"]!;
  expect(squad).toHaveLength(23);
  const [, caps, goals] = squad.find(([id]) => id === star!.id)!;
  // The first break has four games and he plays in each, which takes his caps from 30 to 34.
  expect(caps).toBe(4);
  expect(getPlayerCaps(career, star!)).toEqual({ team: "Turkey", a: 34, g: 12 + goals });
  expect(hurt!.intl).toBeUndefined();
  expect(titles(career)).toContain("Milli takımdan dönenler");
  const letter = career.inbox.find(({ title }) => title === "Milli takımdan dönenler")!;
  // All lines of the letter but two are about one player each, and the closing line is worded
  // differently for a single player.
  const went = letter.body.length - 2;
  expect(letter.body.at(-1)).toContain(went === 1 ? "lig maçı kaçırmadı; sağlam" : "gidenlerin hepsi sağlam");
  expect(career.ranks.windows).toBe(1);

  // Four more seeds with three breaks each give twelve more chances for an injury.
  for (let year = 0; year < 4; year++) {
    career.seed++;
    for (const window of breaks) playInternationalBreak(career, window.round, window);
  }
  const injured = Object.values(career.status).filter(({ inj }) => inj);
  // The one left is the player hurt by hand at the start.
  expect(injured, "nobody comes back hurt").toHaveLength(1);
});

test("the manager leads a national team beside his club until it disappoints", () => {
  const career = madeCareer("galatasaray");
  // Enough for any nation, since the reputation required is never above 82.
  career.rep = 95;
  // Most seeds bring no offer to begin with, so the seed moves on until a letter arrives.
  while (!career.inbox.some(({ natOffer }) => natOffer)) {
    career.seed++;
    offerNationalTeam(career);
  }
  const { id, natOffer } = career.inbox.find((letter) => letter.natOffer)!;
  // A year later the offer has run out. The attempt to answer leaves a verdict on the letter,
  // which must be deleted before the same offer can be accepted in its own season.
  career.season++;
  expect(answerNationalTeamOffer(career, id, true)).toBe("Bu teklifin süresi geçti.");
  career.season--;
  delete career.inbox.find((letter) => letter.id === id)!.verdict;
  expect(answerNationalTeamOffer(career, id, true)).toBeUndefined();
  const nat = natOffer!.nat;
  expect(career.natJob).toEqual({ nat, since: 2026, w: 0, d: 0, l: 0 });

  const breaks = listInternationalBreaks(career);
  playInternationalBreak(career, 6, breaks[0]!);
  const { w, d, l } = career.natJob!;
  expect(w + d + l).toBeGreaterThanOrEqual(3);
  const scorers = career.intlLast!.squads[nat] ?? [];
  // A win takes at least one goal, so the squad's goals cannot be fewer than the wins.
  expect(scorers.reduce((sum, [, , goals]) => sum + goals!, 0)).toBeGreaterThanOrEqual(w);
  // At this reputation the bonus is about 44 points, so a sum that drifts by less than 30 shows
  // that it was taken off again.
  const total = (ranks: typeof career.ranks): number =>
    Object.values(ranks.nations).reduce((sum, { elo }) => sum + elo, 0);
  // the bonus for his name is not there for good
  expect(Math.abs(total(career.ranks) - total(newRankings(2026)))).toBeLessThan(30);

  runSummerTournaments(career, 2028);
  leaveNationalTeamJob(career, "sacked");
  expect(career.natJob).toBeUndefined();
  expect(career.natPast).toHaveLength(1);
  expect(titles(career).at(-1)).toMatch(/ federasyonu yollarını ayırdı$/);
  // The letter was accepted long ago, so it no longer counts as an open offer.
  expect(answerNationalTeamOffer(career, id, true)).toBe("Teklif bulunamadı.");

  // Gathers who asks over 300 seeds. Nothing is accepted, so natJob stays empty and each call may
  // bring a new letter; the seed is not set back between calls.
  const asking = (season: number): Set<string> => {
    Object.assign(career, { season, inbox: [] });
    for (let i = 0; i < 300; i++, career.seed++) offerNationalTeam(career);
    return new Set(career.inbox.map((letter) => letter.natOffer!.nat));
  };
  // As his own nation it would be preferred whenever it is keen, so its absence in 2026 shows the
  // bar at work and not mere chance.
  career.nat = nat;
  expect(asking(2026).size, "other federations may ask at once").toBeGreaterThan(5);
  expect([asking(2026).has(nat), asking(2027).has(nat)]).toEqual([false, true]);
});

test("only a tournament that his team plays in is judged", () => {
  const career = madeCareer("galatasaray");
  // Reputation and job are set afresh for each nation, so the second call does not carry over
  // anything from the first.
  const reachesOf = (nat: string) => {
    Object.assign(career, { rep: 50, natJob: { nat, since: 2026, w: 0, d: 0, l: 0 } });
    const { ours, isDismissed } = runSummerTournaments(career, 2028);
    // One line for the manager per tournament that his team played in, and none if it played in
    // none.
    expect(ours).toHaveLength(career.natJob!.cups?.length ?? 0);
    return { isDismissed, rep: career.rep, cups: career.natJob!.cups };
  };
  expect(reachesOf("SMR")).toEqual({ isDismissed: false, rep: 50, cups: undefined });
  expect(reachesOf("ESP").cups).toMatchObject([{ id: "euro", year: 2028 }]);
});

test("what is expected of a team follows its rank", () => {
  // Rank 10 is expected in the last 16, so the last 32 is one stage short and the group two.
  expect([isFailure(10, "wc", "g"), isFailure(10, "wc", "ko32")]).toEqual([true, false]);
  // Rank 15 is just inside those expected in the quarter-finals, which makes the last 16
  // forgivable.
  expect([isFailure(15, "euro", "ko16"), isFailure(15, "euro", "g")]).toEqual([false, true]);
  const stages = ["g", "ko32", "ko16", "qf", "sf", "f", "c"] as const;
  expect(stages.map((stage) => tournamentRepChange("wc", stage))).toEqual([-3, 0, 1, 3, 5, 8, 14]);
  // Half of the values above, with halves rounded upwards: -1.5 gives -1 and 2.5 gives 3.
  expect(stages.map((stage) => tournamentRepChange("copa", stage))).toEqual([-1, 0, 1, 2, 3, 4, 7]);
  // whoever is too small for them hears nothing of the great
  const offers = Array.from({ length: 60 }, (_, seed) =>
    nationalJobOffer(newRankings(2026), 20, undefined, new Set(), undefined, new SeededRandom(seed + 1)),
  );
  // With a reputation of 20 and the tolerance of 4, only nations from rank 102 down are within
  // reach: 85 - 0.6 * 102 is 23.8, while rank 101 asks 24.4.
  expect(offers.some((code) => code)).toBe(true);
  expect(offers).not.toContain("ESP");
});

test("players come back from a summer with caps, tired or as champions", () => {
  const career = madeCareer("galatasaray");
  const summer = playNationalSummer(career, 2028, new SeededRandom(5));
  expect(career.tourneys!.map(({ id }) => id)).toEqual(["euro", "copa", "ofc"]);
  expect(summer.news).toHaveLength(3);
  expect(summer.news[0]).toMatch(/^Avrupa Şampiyonası 2028: şampiyon [^,]+, finalde /);
  const [player] = getOwnSquad(career);
  career.round = 1;
  // The played list is replaced by one made by hand, so the outcome does not depend on whom the
  // simulation picked.
  endNationalSummer(career, { ...summer, played: { [player!.id]: [5, 1, true] } });
  // Five games cap condition at (86 - 2) / 100 = 0.84, and the title adds 0.15 to morale.
  expect(career.status[player!.id]).toMatchObject({ cond: 0.84, morale: 0.25 });
  const letter = career.inbox.at(-1)!;
  expect(letter.body[0]).toBe(`${player!.name}: 5 maç, 1 gol, şampiyon; yorgun, kondisyonu düşük.`);
});
