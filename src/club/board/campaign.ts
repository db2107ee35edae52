/*
 * Draws up the candidates for a club's chairmanship, counts the votes and turns a candidate into
 * the next chairman. electionCandidates builds the list one by one, so that a newcomer is fitted
 * to those already on it, with another temperament and other promises. runElection then weighs
 * office against change under the season's rating and gives the shares and the winner's index, the
 * same kind of index that backingBonus compares. Both draw from seeds made of club, season and
 * seed, so the same input gives the same outcome.
 */
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { surnameOf } from "../../world_data/people/newcomers.ts";
import type {
  Chairman,
  ChairmanElection,
  ChairmanTrait,
  ChairmanVowKind,
  ElectionCandidate,
} from "../records.ts";
import { chairmanTraits, traitVows } from "./chairman.ts";
import type { SeasonRating } from "./season_ratings.ts";

/* Who wants to lead a club, and whom its members choose. */

type DrawName = (random: SeededRandom) => string;

/** Whoever has done them stands no more. */
const mostTerms = 3;
const isFull = ({ fill }: SeasonRating): boolean => fill >= 0.92;
const isBad = ({ verdict }: SeasonRating): boolean => verdict === "missed" || verdict === "far";
const countBroken = ({ vows }: Chairman): number => vows.filter(({ broken }) => broken).length;

export function electionCandidates(
  club: ClubId,
  season: number,
  seed: number,
  chairman: Chairman,
  rating: SeasonRating,
  drawName: DrawName,
): ElectionCandidate[] {
  // Everything below draws from this one stream, so one draw more or less changes all that come
  // after it.
  const random = new SeededRandom(
    (hashString(`secim:${club}:${season}`) ^ Math.imul(seed + 3, 0x85ebca6b)) >>> 0,
  );
  const isDisgraced = rating.verdict === "far" && countBroken(chairman) > 0;
  const isStanding = chairman.terms < mostTerms && !isDisgraced && random.next() < 0.85;
  const candidates = isStanding ? [standAgain(chairman, rating, random)] : [];
  // With the chairman standing there is one rival in 60 of 100 cases, else two; without him there
  // are two. A list thus has two or three names.
  const challengers = isStanding && random.next() >= 0.4 ? 1 : 2;
  for (let i = 0; i < challengers; i++) candidates.push(newChallenger(candidates, rating, random, drawName));
  return candidates;
}

function standAgain(
  { name, trait }: Chairman,
  rating: SeasonRating,
  random: SeededRandom,
): ElectionCandidate {
  const { fresh, conf, champion } = rating;
  return {
    name,
    trait,
    vows: fillCampaignVows(pickCampaignVows(trait, rating, random, false), trait, rating, []),
    coach: fresh || conf >= 35 || champion ? "keep" : "change",
    incumbent: true,
  };
}

/** After a bad season the first of them stands for everything that shall change. */
function newChallenger(
  others: readonly ElectionCandidate[],
  rating: SeasonRating,
  random: SeededRandom,
  drawName: DrawName,
): ElectionCandidate {
  const bad = isBad(rating);
  // At most two others are on the list and there are four temperaments, so one is left to pick.
  const trait = random.pick(chairmanTraits.filter((other) => others.every((one) => one.trait !== other)))!;
  const isTaken = (name: string): boolean =>
    others.some((other) => surnameOf(other.name) === surnameOf(name));
  let name = drawName(random);
  for (let tries = 0; tries < 5 && isTaken(name); tries++) name = drawName(random);
  // The incumbent's promises do not count here: he may well offer the title, yet a challenger
  // still has to stand for change.
  const isChangeMaker =
    bad &&
    others.every(({ vows, incumbent }) => incumbent || !vows.some((vow) => promisesChange.includes(vow)));
  const excluded = bad && !isChangeMaker ? promisesChange : [];
  let vows = fillCampaignVows(
    pickCampaignVows(trait, rating, random, isChangeMaker),
    trait,
    rating,
    excluded,
  );
  // With two vows each, this means the same pair. He keeps his first and gets a new second, which
  // may not be the second of anyone who shares that first.
  if (others.some((other) => vows.every((vow) => other.vows.includes(vow)))) {
    const first = vows[0]!;
    const seconds = others.flatMap((other) =>
      other.vows.includes(first) ? other.vows.filter((vow) => vow !== first) : [],
    );
    vows = fillCampaignVows([first], trait, rating, [...excluded, ...seconds]);
  }
  // A second challenger after a bad season keeps the coach, as the first already stands for
  // change.
  const wantsChange = !rating.fresh && (isChangeMaker || (!bad && rating.conf < 40));
  return { name, trait, vows, coach: wantsChange ? "change" : "keep" };
}

const promisesChange: readonly ChairmanVowKind[] = ["coach", "title"];
const vowsEach = 2;

/** What the club's state calls for, then what is dear to him. */
function pickCampaignVows(
  trait: ChairmanTrait,
  rating: SeasonRating,
  random: SeededRandom,
  isChangeMaker: boolean,
): ChairmanVowKind[] {
  const wishes: ChairmanVowKind[] = rating.balance < 0 ? ["debt"] : [];
  // The coin is tossed before fresh is looked at; with a fresh manager the wish is the title
  // either way.
  if (isChangeMaker) wishes.push(random.next() < 0.5 && !rating.fresh ? "coach" : "title");
  if (isFull(rating)) wishes.push("stadium");
  const vows: ChairmanVowKind[] = [];
  for (const vow of [...wishes, ...traitVows[trait]]) {
    if (fits(vow, vows, rating) && (vow !== "coach" || isChangeMaker)) vows.push(vow);
  }
  return vows.slice(0, vowsEach);
}

const vowFillOrder: readonly ChairmanVowKind[] = [
  "budget",
  "star",
  "stadium",
  "academy",
  "title",
  "debt",
  "coach",
];

function fillCampaignVows(
  promised: readonly ChairmanVowKind[],
  trait: ChairmanTrait,
  rating: SeasonRating,
  excluded: readonly ChairmanVowKind[],
): ChairmanVowKind[] {
  // With no debts and seats to spare, a populist who may not promise change comes with star and
  // title, loses the title here and gets budget from the fill order.
  const vows = promised.filter((vow) => !excluded.includes(vow));
  for (const vow of [...traitVows[trait], ...vowFillOrder]) {
    if (vows.length >= vowsEach) break;
    if (fits(vow, vows, rating) && vow !== "coach" && !excluded.includes(vow)) vows.push(vow);
  }
  return vows;
}

/** Nobody promises the same twice, what there is already, or to pay debts and to spend more. */
function fits(
  vow: ChairmanVowKind,
  vows: readonly ChairmanVowKind[],
  { balance, hasBestAcademy }: SeasonRating,
): boolean {
  // Of debt and budget, only budget after debt is refused. Debt after budget would pass, so debt
  // has to come first, as pickCampaignVows puts it.
  if (vows.includes(vow) || (vow === "debt" && balance >= 0)) return false;
  if (vow === "academy" && hasBestAcademy) return false;
  return vow !== "budget" || !vows.includes("debt");
}

export interface ElectionVote {
  /** shares, a candidate each */
  votes: number[];
  winner: number;
}

export function runElection(
  { club, season, candidates, backed }: ChairmanElection,
  chairman: Chairman,
  rating: SeasonRating,
  seed: number,
): ElectionVote {
  const random = new SeededRandom(
    (hashString(`oy:${club}:${season}`) ^ Math.imul(seed + 7, 0xc2b2ae35)) >>> 0,
  );
  const weights = candidates.map((candidate, i) => {
    const appeal =
      1 + (candidate.incumbent ? appealOfOffice(chairman, rating) : appealOfChange(candidate, rating));
    // The manager's word adds 0.06 with no trust and 0.18 from a trust of 60 on.
    const support = i === backed ? 0.12 * (0.5 + Math.min(1, rating.conf / 60)) : 0;
    // Luck moves a weight by up to a fifth either way, and the floor keeps it above zero, so the
    // sum can be divided by.
    return Math.max(0.15, (appeal + support) * (0.8 + 0.4 * random.next()));
  });
  const all = weights.reduce((sum, weight) => sum + weight, 0);
  const winner = weights.indexOf(Math.max(...weights));
  // whole per cents that add up to a hundred
  const percents = weights.map((weight) => Math.floor((100 * weight) / all));
  // Weights of 1.38 and 1 give 57 and 42 after rounding down, and the missing one makes it 58 to
  // 42. Since the rest goes to the winner, nobody can overtake him.
  percents[winner]! += 100 - percents.reduce((sum, percent) => sum + percent, 0);
  return { votes: percents.map((percent) => percent / 100), winner };
}

const seasonAppeal = { met: 0.45, close: 0.1, missed: -0.3, far: -0.55 };

function appealOfOffice(chairman: Chairman, { champion, verdict, balance }: SeasonRating): number {
  const kept = chairman.vows.filter((vow) => vow.kept).length;
  return (
    (champion ? 0.9 : seasonAppeal[verdict]) +
    0.18 * kept -
    0.28 * countBroken(chairman) +
    (balance >= 0 ? 0.1 : -0.2)
  );
}

function appealOfChange({ vows, coach }: ElectionCandidate, rating: SeasonRating): number {
  return (
    (isBad(rating) && vows.some((vow) => promisesChange.includes(vow)) ? 0.35 : 0) +
    (rating.balance < 0 && vows.includes("debt") ? 0.3 : 0) +
    (isFull(rating) && vows.includes("stadium") ? 0.15 : 0) -
    (rating.champion && coach === "change" ? 0.4 : 0)
  );
}

/** The chairman from the next season on. */
export function electionResult(
  { name, trait, vows, incumbent }: ElectionCandidate,
  season: number,
  chairman: Chairman,
): Chairman {
  // Three seasons, both ends counted: an election in 2026 gives 2027 to 2029. The vows start
  // without kept or broken.
  const term = { from: season + 1, until: season + 3, vows: vows.map((vow) => ({ vow })) };
  return incumbent
    ? { ...chairman, ...term, terms: chairman.terms + 1 }
    : { name, trait, since: season + 1, ...term, terms: 1 };
}

/** What a new chairman thinks of a manager who was for him, or for another. */
export function backingBonus({ backed, winner }: ChairmanElection): number {
  // Compared with undefined because 0 is a real candidate.
  if (backed === undefined || winner === undefined) return 0;
  return backed === winner ? 8 : -12;
}
