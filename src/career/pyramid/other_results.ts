import { pickScorers, simulateScore, teamStrength } from "../../competitions/leagues/quick_scores.ts";
import type { Fixture, GoalEntry, MatchResult, Score } from "../../competitions/records.ts";
import type { ClubId, TierRound, Week } from "../../model/ids.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { SeededRandom } from "../../model/random.ts";
import { newPlayerStatus } from "../../world_data/people/player_status.ts";
import type { PlayerStatus } from "../../world_data/people/records.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { applyLeagueMatchAftermath } from "../squad/aftermath.ts";
import { getPlayerFitnessInfo } from "../squad/injuries.ts";
import { mapPlayerOutcomes, type PlayerMatchLine, quickMatchPlayerLines } from "../squad/match_lines.ts";
import { buildClubTeam } from "../squad/match_teams.ts";
import type { LeagueTier } from "./records.ts";
import { getTierRoundsInWeek, isOurs } from "./tier_weeks.ts";
import { listLeagueTiers, topTier } from "./tiers.ts";

/** Matches that nobody watched, and what each player did in them. */
export interface PlayedMatches {
  results: MatchResult[];
  lines: PlayerMatchLine[];
}

export function simulateQuickMatch(
  career: Career,
  fixture: Fixture,
  random: SeededRandom,
): { result: MatchResult; lines: PlayerMatchLine[] } {
  const home = buildClubTeam(career, fixture.home);
  const away = buildClubTeam(career, fixture.away);
  return playOutScore(
    fixture,
    home,
    away,
    simulateScore(teamStrength(home), teamStrength(away), random),
    random,
  );
}

/** Who did what in a match that ended so. */
export function playOutScore(
  fixture: Fixture,
  home: MatchTeam,
  away: MatchTeam,
  score: Score,
  random: SeededRandom,
): { result: MatchResult; lines: PlayerMatchLine[] } {
  const { round } = fixture;
  const lead = Math.sign(score[0] - score[1]);
  const ours = playSide(fixture.home, home, score[0], lead, random);
  const theirs = playSide(fixture.away, away, score[1], -lead, random);
  const goals = [...ours.goals, ...theirs.goals];
  partMinutes(goals);
  return {
    result: { round, home: fixture.home, away: fixture.away, score, goals },
    lines: [...ours.lines, ...theirs.lines],
  };
}

/** Nobody scores twice in a minute: the later goal moves on, and at the end the earlier ones move forward. */
export function partMinutes(goals: GoalEntry[], after = 0, end = 90): void {
  goals.sort((a, b) => a.min - b.min);
  let last = after;
  for (const goal of goals) last = goal.min = Math.max(goal.min, last + 1);
  let latest = end;
  for (const goal of [...goals].reverse()) latest = (goal.min = Math.min(goal.min, latest)) - 1;
}

function playSide(
  club: ClubId,
  team: MatchTeam,
  count: number,
  outcome: number,
  random: SeededRandom,
): { goals: GoalEntry[]; lines: PlayerMatchLine[] } {
  const scorers = pickScorers(team, count, random);
  const goals = scorers.map((id) => ({
    club,
    player: String(id),
    name: team.players.find((player) => player.id === id)!.name,
    min: 1 + Math.floor(random.next() * 90),
  }));
  return { goals, lines: quickMatchPlayerLines(team, scorers, outcome, random) };
}

/** All but the manager's own match. */
export function simulateTopTierRound(career: Career, week: Week): PlayedMatches {
  return playRound(career, topTier(career), week, Math.imul(week, 0x9e3779b1));
}

/** The same of any lower league; nothing is stored. */
export function simulateTierRound(career: Career, tier: LeagueTier, round: TierRound): PlayedMatches {
  return playRound(career, tier, round, tier.salt ^ Math.imul(round, 0x27d4eb2f));
}

function playRound(career: Career, { fixtures }: LeagueTier, round: TierRound, salt: number): PlayedMatches {
  const random = new SeededRandom((getSeasonSeed(career) ^ salt) >>> 0);
  const played: PlayedMatches = { results: [], lines: [] };
  for (const fixture of fixtures) {
    if (fixture.round !== round || isOurs(career, fixture)) continue;
    const { result, lines } = simulateQuickMatch(career, fixture, random);
    played.results.push(result);
    played.lines.push(...lines);
  }
  return played;
}

/**
 * Brings a lower league up to the week. Of two rounds the first is stored, and its players feel it; the last is only
 * handed back, for the week's own aftermath.
 */
export function catchUpTier(career: Career, tier: LeagueTier, week: Week): PlayedMatches {
  const open = getTierRoundsInWeek(career, tier, week).filter((round) =>
    tier.results.every((result) => result.round !== round),
  );
  let played: PlayedMatches = { results: [], lines: [] };
  open.forEach((round, i) => {
    played = simulateTierRound(career, tier, round);
    if (i === open.length - 1) return;
    tier.results.push(...played.results);
    applyTierMatchLines(career, tier, round, played);
  });
  return played;
}

export function simulateSecondTierRound(career: Career, week: Week): PlayedMatches {
  const second = listLeagueTiers(career).find(({ tier }) => tier === 2);
  return second ? catchUpTier(career, second, week) : { results: [], lines: [] };
}

/** Stores the last rounds too. */
export function simulateDeepTierRounds(career: Career, week: Week): PlayedMatches {
  const all: PlayedMatches = { results: [], lines: [] };
  for (const tier of listLeagueTiers(career)) {
    if (tier.tier <= 2) continue;
    const { results, lines } = catchUpTier(career, tier, week);
    tier.results.push(...results);
    all.results.push(...results);
    all.lines.push(...lines);
  }
  return all;
}

/** What a round in the middle of the week does to the players of its league. */
export function applyTierMatchLines(
  career: Career,
  tier: LeagueTier,
  round: TierRound,
  { results, lines }: PlayedMatches,
): void {
  const seed = (getSeasonSeed(career) * 31 + round * 977 + tier.salt) >>> 0;
  applyLeagueMatchAftermath(
    statusesOfTier(career, tier),
    lines,
    mapPlayerOutcomes(career, results, lines),
    (id) => getPlayerFitnessInfo(career, id),
    new SeededRandom(seed),
  );
}

/** Of all players of a league; who has none yet gets one. */
export function statusesOfTier(career: Career, { clubs }: Pick<LeagueTier, "clubs">): Career["status"] {
  const statuses: Record<string, PlayerStatus> = {};
  for (const club of clubs) {
    for (const { id } of career.world.clubs[club]?.players ?? []) {
      statuses[id] = career.status[id] ??= newPlayerStatus();
    }
  }
  return statuses;
}
