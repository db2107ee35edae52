/*
 * Gathers the footballers who may be honoured this season, with their level, their figures and
 * their part of the club's success. The home league and the top leagues abroad take the same path:
 * pickStars chooses from a squad, getClubHonours turns the club's place and cups into points and
 * words, and newCandidate puts the player's own facts together. A weight for the country, between
 * 0.35 and 1, scales what is won in its league. The code here writes nothing to the career, so the
 * list can be built anew for the ballot and again for the count.
 */
import type { Career } from "../career/career.ts";
import { getSeasonEuro } from "../career/cups/own_games.ts";
import { getCareerCountry } from "../career/pyramid/league_format.ts";
import { getTopLeagueTable } from "../career/pyramid/tables.ts";
import { cupFinalResult } from "../competitions/cups/cup_rounds.ts";
import { europeanStatusOfClub } from "../competitions/europe/standing.ts";
import type { EuropeanClubStatus } from "../competitions/records.ts";
import { competitionName } from "../i18n/competitions.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import type { ClubId, CountryId, PlayerId } from "../model/ids.ts";
import type { PositionGroup } from "../model/positions.ts";
import { foreignLeagueTable } from "../world_data/foreign_leagues/league_table.ts";
import { foreignSquadLookup } from "../world_data/in_career/world_in_step.ts";
import { averageRating } from "../world_data/people/player_status.ts";
import { ageIn } from "../world_data/people/values.ts";
import { associationTable } from "../world_data/rankings/coefficients.ts";
import type { AbroadCountry } from "../world_data/records.ts";
import { type AwardCandidate, awardKey, awardScore, oldestYoungPlayer } from "./award_votes.ts";

/** The best players of the top leagues, at home and, once the living world stands, abroad. */
export function listAwardCandidates(career: Career): AwardCandidate[] {
  const weightOf = leagueWeights(career);
  // The manager's own country is left out here because listHome covers it; otherwise its players
  // would be listed twice.
  const others = career.abroad?.countries.filter(({ id }) => id !== getCareerCountry(career)) ?? [];
  return [
    ...listHome(career, weightOf),
    ...others.flatMap((country) => listAbroad(career, country, weightOf)),
  ];
}

type WeightOf = (country: CountryId) => number;

/** By what the countries' clubs have won in Europe. */
function leagueWeights({ ranks }: Career): WeightOf {
  const totals = new Map(associationTable(ranks).map(({ id, total }) => [id, total]));
  // At least 1, so that a table without any points does not lead to a division by zero.
  const most = Math.max(1, ...totals.values());
  // With 40 points against a best of 100 the weight is 0.35 + 0.65 * 0.4 = 0.61. A country missing
  // from the table gets 0.35, the best one gets 1.
  return (country) =>
    Math.max(0.35, Math.round(100 * (0.35 + (0.65 * (totals.get(country) ?? 0)) / most)) / 100);
}

interface Level {
  /** the least level of a candidate, and of a young one */
  least: number;
  young: number;
}
/**
 * Abroad the bar is higher at both ages: a man of 13 who is no longer young is a candidate at home
 * but not in a foreign league.
 */
const levelAtHome: Level = { least: 12.5, young: 11 };
const levelAbroad: Level = { least: 14.5, young: 12.5 };

/** Whoever stands behind so many at his own club is not among the best, unless he is young or the league's top scorer. */
const stars = 6;

function pickStars<T extends { ovr: number; born?: number }>(
  players: readonly T[],
  season: number,
  { least, young }: Level,
  isTopScorer: (player: T) => boolean,
): { player: T; age: number; share: number }[] {
  // The lower limit of the young goes first, as age is not known yet. It removes only men from the
  // bottom of the squad, so the ranks of those who stay are unchanged. Since filter makes a new
  // array, the sort does not reorder the squad that was passed in.
  return players
    .filter(({ ovr }) => ovr >= young)
    .sort((a, b) => b.ovr - a.ovr)
    .flatMap((player, rank) => {
      const age = ageIn(season, player);
      const isYoung = age <= oldestYoungPlayer;
      // At home a man of level 12 passes at 21 and fails at 22. Being top scorer lifts the limit
      // on rank but not this one on level.
      const isGood = player.ovr >= (isYoung ? young : least);
      return isGood && (isYoung || rank < stars || isTopScorer(player))
        ? [{ player, age, share: shareOfSuccess(rank) }]
        : [];
    });
}

/** By his rank in the squad, from 0. */
function shareOfSuccess(rank: number): number {
  // The first three in the squad get the full share, the next three 0.7. Later ranks matter for
  // the young and the top scorer alone, since others from rank 6 on are dropped before. Of 14 club
  // points, rank 4 receives 9.8.
  if (rank <= 2) return 1;
  if (rank <= 5) return 0.7;
  return rank <= 10 ? 0.45 : 0.2;
}

interface Footballer {
  name: string;
  nat?: string;
  pos: PositionGroup;
  ovr: number;
}

function newCandidate(
  id: PlayerId,
  { name, nat, pos, ovr }: Footballer,
  club: ClubId,
  country: CountryId,
  age: number,
  weight: number,
): Omit<AwardCandidate, "team"> {
  // The result has no team figure; the callers must add it, because it depends on the club's
  // honours and the player's share. An empty nationality is left out rather than stored.
  return { key: awardKey(id), name, club, country, ...(nat && { nat }), pos, age, ovr, weight };
}

/** Of one player of the top league. */
export function mostGoalsAtHome({ world, status, league }: Career): number {
  const players = league.flatMap((club) => world.clubs[club]?.players ?? []);
  // Gives 0 for an empty league or one without goals. Callers must test for more than 0, or every
  // man without a goal would count as top scorer.
  return Math.max(0, ...players.map(({ id }) => status[id]?.goals ?? 0));
}

function listHome(career: Career, weightOf: WeightOf): AwardCandidate[] {
  const { world, season, status, league, cup } = career;
  const country = getCareerCountry(career);
  const weight = weightOf(country);
  const order = getTopLeagueTable(career).map(({ club }) => club);
  const cupWinner = cupFinalResult(cup)?.winner;
  const mostGoals = mostGoalsAtHome(career);
  return league.flatMap((club) => {
    const best = pickStars(
      world.clubs[club]?.players ?? [],
      season,
      levelAtHome,
      ({ id }) => mostGoals > 0 && status[id]?.goals === mostGoals,
    );
    if (!best.length) return [];
    // A club missing from the table has index -1 and so place 0, which earns no points for the
    // league and no title.
    const { team, honours } = getClubHonours(
      career,
      club,
      order.indexOf(club) + 1,
      club === cupWinner,
      weight,
    );
    return best.map(({ player, age, share }): AwardCandidate => {
      // A player without a status entry counts as one who has not played. The rating below is
      // worked out only after at least one match, when an entry surely exists.
      const { apps = 0, goals = 0, assists = 0 } = status[player.id] ?? {};
      return {
        ...newCandidate(player.id, player, club, country, age, weight),
        apps,
        goals,
        assists,
        ...(apps > 0 && { rating: averageRating(status[player.id]!) }),
        team: team * share,
        ...honours,
      };
    });
  });
}

function listAbroad(career: Career, country: AbroadCountry, weightOf: WeightOf): AwardCandidate[] {
  const league = country.leagues.find(({ tier }) => tier === 1);
  if (!league) return [];
  const squadOf = foreignSquadLookup(career);
  const last = lastOfOtherYear(country);
  // When last year's table counts, this year's figures are left out, so that honours of one year
  // are not joined to goals of another. The score then falls back on estimates.
  const stats = last ? undefined : completeStats(country, league.played);
  const mostGoals = Math.max(0, ...Object.values(stats ?? {}).map(([, goals]) => goals));
  const best = new Map(
    league.clubs.map((club) => [
      club,
      pickStars(
        squadOf(club) ?? [],
        career.season,
        levelAbroad,
        ({ lid }) => mostGoals > 0 && stats?.[lid]?.[1] === mostGoals,
      ),
    ]),
  );
  // Without a single candidate the table need not be worked out.
  if ([...best.values()].every((players) => !players.length)) return [];
  const weight = weightOf(country.id);
  // The order decides both the places and which clubs are visited. A club that is in last year's
  // table but not in the league now finds no players in the map; one that is new in the league has
  // no place and is not visited.
  const order = last?.table ?? foreignLeagueTable(league).map(({ club }) => club);
  const cupWinner = last ? last.cup : country.cup.final?.winner;
  return order.flatMap((club, i) => {
    const players = best.get(club) ?? [];
    if (!players.length) return [];
    const { team, honours } = getClubHonours(career, club, i + 1, club === cupWinner, weight);
    return players.map(({ player, age, share }): AwardCandidate => {
      // Zeros are for a man missing from complete figures. Without complete figures the three
      // fields stay out altogether, which candidateAwardScore treats differently: it estimates
      // goals and assists instead of counting none.
      const [apps, goals, assists] = stats?.[player.lid] ?? [0, 0, 0];
      return {
        ...newCandidate(player.lid, player, club, country.id, age, weight),
        ...(stats && { apps, goals, assists }),
        team: team * share,
        ...honours,
      };
    });
  });
}

/** Where the country is in the middle of its own year, it has no champions yet: those of the last one count. */
function lastOfOtherYear({ year, done, last }: AbroadCountry): AbroadCountry["last"] {
  // An empty last table is no help either, so the running table is used then.
  return year !== undefined && !done && last?.table.length ? last : undefined;
}

/** Nothing where the country was not played match by match from the season's start. */
function completeStats({ detail, stats }: AbroadCountry, played: number): AbroadCountry["stats"] {
  // The man with most matches stands for the whole record: after 30 rounds somebody must have 18,
  // or the figures began too late and would be too low.
  const most = Math.max(0, ...Object.values(stats ?? {}).map(([apps]) => apps));
  return detail && most >= 0.6 * played ? stats : undefined;
}

/** What a club has won this season, as a figure and in words. */
function getClubHonours(
  career: Career,
  club: ClubId,
  place: number,
  hasCup: boolean,
  weight: number,
): { team: number; honours: Pick<AwardCandidate, "honours"> } {
  const euro = getSeasonEuro(career);
  // Stays undefined when there is no European season or the club has no status in it; both the
  // points and the words then leave Europe out.
  const europe = euro && europeanStatusOfClub(euro, club);
  const honours = [
    ...(place === 1 ? [dualText("lig şampiyonu", "league champions")] : []),
    ...(hasCup ? [dualText("kupa şampiyonu", "cup winners")] : []),
    ...(europe ? europeanHonour(europe) : []),
  ];
  return {
    team: awardScore(place, hasCup, europe, weight),
    honours: honours.length ? { honours } : {},
  };
}

function europeanHonour({ cup, stage, champion }: EuropeanClubStatus): DualTextMarker[] {
  const values = { cup: competitionName(cup) };
  // Being champion is tested before the stage, so a winner is not also called a finalist. Stages
  // before the semi-final earn no words, though awardScore may still give points for them.
  if (champion) return [dualWith("{cup} şampiyonu", "{cup} winners", values)];
  if (stage === "final") return [dualWith("{cup} finalisti", "{cup} finalists", values)];
  return stage === "sf" ? [dualWith("{cup} yarı finalisti", "{cup} semi-finalists", values)] : [];
}
