/*
 * Scores candidates and turns the scores into votes, a young player's prize and a team of the
 * year. candidateAwardScore joins level, club success, output and form into one figure, which
 * topByAwardScore uses to cut the field. seasonAwardsBallot then lets jurors judge that pool with
 * some chance and bias, adds the manager's picks and counts. buildSeasonAwards runs it twice, for
 * all ages and for the young. Chance comes from seeds and ties are broken by key, so the same
 * input gives the same awards.
 */
import { compareIds } from "../competitions/club_order.ts";
import type { EuropeanClubStatus } from "../competitions/records.ts";
import { hashString } from "../model/hashes.ts";
import type { CountryId, PlayerId } from "../model/ids.ts";
import type { PositionGroup } from "../model/positions.ts";
import { SeededRandom } from "../model/random.ts";
import { isSimPlayerId } from "../world_data/living_world/sim_ids.ts";
import type { AwardEntry, SeasonAwards } from "./records.ts";

/* How the players of the year are chosen. */

/** By which the awards know a player. */
export const awardKey = (id: PlayerId): string => `${isSimPlayerId(id) ? "l" : "w"}${id}`;

/** Who can be chosen, with all that speaks for him. */
export interface AwardCandidate extends Omit<AwardEntry, "pts" | "firsts"> {
  ovr: number;
  /** mean of his matches, where somebody wrote them down */
  rating?: number;
  /** his part of what his club has won */
  team: number;
  /** how much his country's league counts, to 1 */
  weight: number;
}

/**
 * A stage that is not in the row for its cup is worth nothing.
 */
const europeanStagePoints: Readonly<Record<EuropeanClubStatus["cup"], Readonly<Record<string, number>>>> = {
  ucl: { champion: 26, final: 16, sf: 10, qf: 6, r16: 3, kpo: 1 },
  uel: { champion: 11, final: 7, sf: 4, qf: 2 },
  uecl: { champion: 7, final: 4, sf: 2 },
};

/** By place in the league. */
const placePoints = [14, 7, 4, 4, 1, 1];

/** What a club has won in a season. */
export function awardScore(
  place: number,
  hasCup: boolean,
  europe: Pick<EuropeanClubStatus, "cup" | "stage" | "champion"> | undefined,
  weight: number,
): number {
  // Only what is won at home is scaled by the weight. Champions with the cup at weight 0.61 and a
  // lost uel final get 18 * 0.61 + 7 = 17.98, rounded to 18.
  const home = (placePoints[place - 1] ?? 0) + (hasCup ? 4 : 0);
  const abroad = europe && europeanStagePoints[europe.cup][europe.champion ? "champion" : europe.stage];
  return Math.round(10 * (home * weight + (abroad ?? 0))) / 10;
}

/** Goals and assists for each level above 10. */
const usualOutput: Readonly<Record<PositionGroup, readonly [goals: number, assists: number]>> = {
  GK: [0, 0],
  DF: [0.25, 0.35],
  MF: [0.6, 1],
  FW: [2.3, 0.8],
};
/**
 * Points for one goal and one assist. Goalkeepers get none, so club success and level must speak
 * for them.
 */
const worthOfOutput: Readonly<Record<PositionGroup, readonly [goal: number, assist: number]>> = {
  GK: [0, 0],
  DF: [0.8, 0.5],
  MF: [0.7, 0.7],
  FW: [0.9, 0.5],
};

export function candidateAwardScore(candidate: AwardCandidate): number {
  const { ovr, pos, apps = 0, goals, assists, rating, team, weight } = candidate;
  // Stands in for figures nobody recorded. A forward of level 14 is given 0.85 * 9 = 7.65 goals
  // and 0.85 * 3 = 2.55 assists; below level 10 the estimate stays at 0.
  const expected = usualOutput[pos].map((each) => 0.85 * Math.round(each * Math.max(0, ovr - 10)));
  const [perGoal, perAssist] = worthOfOutput[pos];
  const output = perGoal * (goals ?? expected[0]!) + perAssist * (assists ?? expected[1]!);
  // Under ten matches a rating says too little and is ignored. From ten on, 7.9 adds 8 points, and
  // anything under 6.9 takes points away.
  const form = rating !== undefined && apps >= 10 ? 8 * (rating - 6.9) : 0;
  const side = team * (pos === "GK" || pos === "DF" ? 1.25 : 1);
  // For that forward with 10 club points and weight 1 this is 18 + 10 + 8.16 = 36.16. The weight
  // touches the output alone, because the club points were already weighted in awardScore.
  return 9 * (ovr - 12) + side + output * weight + form;
}

export function topByAwardScore(candidates: readonly AwardCandidate[], count = 10): AwardCandidate[] {
  // Works on a new array but returns the very same candidate objects, so callers can look for one
  // of them with includes.
  return candidates
    .map((candidate) => ({ candidate, score: candidateAwardScore(candidate) }))
    .sort((a, b) => b.score - a.score || compareIds(a.candidate.key, b.candidate.key))
    .slice(0, count)
    .map(({ candidate }) => candidate);
}

export function awardEntry(candidate: AwardCandidate, points: number, firsts = 0): AwardEntry {
  // Takes off what is used for judging alone, so the saved entry keeps the player's facts, figures
  // and honours.
  const { ovr: _, rating: __, team: ___, weight: ____, ...entry } = candidate;
  return { ...entry, pts: Math.round(10 * points) / 10, ...(firsts > 0 && { firsts }) };
}

/** For the places on a juror's list. */
export const awardBallotPoints: readonly number[] = [6, 4, 3, 2, 1];
export const mostBallotPicks = 3;
/**
 * Jurors choose from at least twenty where there are so many, even if fewer entries are returned.
 */
const longestPool = 20;

/** One writer of each country, and the manager, if he has voted. */
export function seasonAwardsBallot(
  candidates: readonly AwardCandidate[],
  jury: readonly CountryId[],
  seed: number,
  picks: readonly string[],
  limit = 10,
): AwardEntry[] {
  const pool = topByAwardScore(candidates, Math.max(limit, longestPool)).map((candidate) => ({
    candidate,
    score: candidateAwardScore(candidate),
    points: 0,
    firsts: 0,
  }));
  type Contender = (typeof pool)[number];
  const give = (contender: Contender | undefined, place: number): void => {
    // Nobody is there when the pool has fewer than five men or a pick is not in it; those points
    // are then lost.
    if (!contender) return;
    contender.points += awardBallotPoints[place]!;
    if (place === 0) contender.firsts++;
  };
  for (const country of jury) {
    // Each country has its own generator, so a juror's list does not depend on who else is in the
    // jury or on their order.
    const random = new SeededRandom(
      (hashString(`jury:jury:${country}`) ^ Math.imul(seed + 1, 0x9e3779b1)) >>> 0,
    );
    const nat = country.toUpperCase();
    const judged = pool.map((contender) => {
      const { candidate, score } = contender;
      // A juror leans towards his own league by 6 and his own countrymen by 5. The upper case
      // matters: country "esp" is matched with nationality "ESP".
      const bias = (candidate.country === country ? 6 : 0) + (candidate.nat === nat ? 5 : 0);
      // Chance grows with the score: one unit of gauss moves a score of 60 by 9, which can
      // outweigh either bias.
      return { contender, liking: score * (1 + 0.15 * random.gauss()) + bias };
    });
    judged.sort((a, b) => b.liking - a.liking);
    for (let place = 0; place < awardBallotPoints.length; place++) give(judged[place]?.contender, place);
  }
  // The place is the pick's index, so a second pick is worth 4 even if the first was not found.
  picks.slice(0, mostBallotPicks).forEach((key, place) => {
    give(
      pool.find(({ candidate }) => candidate.key === key),
      place,
    );
  });
  return pool
    .sort(
      (a, b) => b.points - a.points || b.firsts - a.firsts || compareIds(a.candidate.key, b.candidate.key),
    )
    .slice(0, limit)
    .map(({ candidate, points, firsts }) => awardEntry(candidate, points, firsts));
}

/**
 * The order of the keys is also the order of the lines in the finished team.
 */
const teamOfYear = { GK: 1, DF: 4, MF: 3, FW: 3 } as const;

export function teamOfTheYear(candidates: readonly AwardCandidate[]): AwardEntry[] {
  return (Object.keys(teamOfYear) as PositionGroup[]).flatMap((line) =>
    topByAwardScore(
      candidates.filter(({ pos }) => pos === line),
      teamOfYear[line],
    ).map((candidate) => awardEntry(candidate, candidateAwardScore(candidate))),
  );
}

/**
 * Also used where candidates are picked, so a change moves the lower entry level for the young as
 * well.
 */
export const oldestYoungPlayer = 21;

export function buildSeasonAwards(
  season: number,
  candidates: readonly AwardCandidate[],
  jury: readonly CountryId[],
  seed: number,
  picks: readonly string[],
  ballot: readonly string[] = [],
): SeasonAwards {
  const young = candidates.filter(({ age }) => age <= oldestYoungPlayer);
  // whoever had a ballot votes for the same men as everybody else
  const listed = candidates.filter(({ key }) => ballot.includes(key));
  // The young vote uses another seed, so a juror's moods are not repeated, and it takes no picks.
  // Mind the two meanings of ballot: the parameter holds the keys that were offered, the field in
  // the result a copy of the manager's picks.
  return {
    season,
    player: seasonAwardsBallot(listed.length > 0 ? listed : candidates, jury, seed, picks),
    young: seasonAwardsBallot(young, jury, seed ^ 0x5bd1e995, [], 5),
    xi: teamOfTheYear(candidates),
    voters: jury.length + (picks.length ? 1 : 0),
    ...(picks.length && { ballot: [...picks] }),
  };
}
