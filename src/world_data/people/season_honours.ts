/*
 * Turns a league's season into its list of honours and its team of the season. Players with at
 * least one appearance become candidates, and each honour filters them by its own minimum before
 * `best` picks one; the top scorers come from the match results instead. The eleven is chosen
 * last, because the best player and the best goalkeeper go ahead of better averages there. Ties
 * fall to whoever comes first in the order of clubs and squads.
 */
import { type TopScorerRow, topScorers } from "../../competitions/leagues/top_scorers.ts";
import type { GoalEntry } from "../../competitions/records.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText } from "../../i18n/markers.ts";
import type { ByPlayer, ClubId } from "../../model/ids.ts";
import { shortName } from "../../model/match_team.ts";
import type { PositionCode } from "../../model/positions.ts";
import { findPlayer, freeAgentClubId } from "./player_places.ts";
import { averageRating, formatRating } from "./player_status.ts";
import type { CareerPlayer, LeagueAward, LeagueAwards, PlayerStatus, World } from "./records.ts";
import { ageIn } from "./values.ts";

/** The places of the season's eleven and who may fill them. */
export const teamOfSeasonSlots: readonly (readonly [PositionCode, ...PositionCode[]])[] = [
  ["GK"],
  ["DL", "ML"],
  ["DC"],
  ["DC"],
  ["DR", "MR"],
  ["DM", "MC"],
  ["MC", "DM", "AMC"],
  ["AMC", "MC"],
  ["AML", "ML", "AMR"],
  ["ST"],
  ["AMR", "MR", "AML"],
];

/**
 * A player of the league with at least one appearance. The rating is worked out once and stays
 * unrounded, so comparisons use the full value.
 */
interface Candidate {
  player: CareerPlayer;
  club: ClubId;
  status: PlayerStatus;
  rating: number;
}

/** Where he is now; for who has no club in the country any more, the one that he scored for. */
export function clubOfScorer(world: World, { player, club }: TopScorerRow): ClubId {
  // The scorer rows carry the id as text, while the world looks players up by number.
  const place = findPlayer(world, Number(player));
  return place && place.club !== freeAgentClubId ? place.club : club;
}

/** The honours of a league's season. */
export function leagueSeasonAwards(
  world: World,
  statuses: ByPlayer<PlayerStatus>,
  results: readonly { goals: readonly GoalEntry[] }[],
  season: number,
  clubs: readonly ClubId[],
): LeagueAwards {
  // Squads are read as they stand now, so the club is the present one. Whoever has no status or no
  // games drops out here.
  const candidates = clubs.flatMap((club) =>
    (world.clubs[club]?.players ?? []).flatMap((player): Candidate[] => {
      const status = statuses[player.id];
      return status?.apps ? [{ player, club, status, rating: averageRating(status) }] : [];
    }),
  );
  const byRating = ({ rating }: Candidate): number => rating;
  const regulars = candidates.filter(({ status }) => status.apps >= 20);
  const young = candidates.filter(({ player, status }) => status.apps >= 12 && ageIn(season, player) <= 21);
  // No minimum of games applies, but without a single assist in the league the honour is not
  // given.
  const assistants = candidates.filter(({ status }) => status.assists > 0);

  const list: LeagueAward[] = [];
  const race = topScorers(results);
  // All who are level with the first row share the honour. With no goals the callback never runs,
  // so the missing first row is not read.
  for (const scorer of race.filter(({ goals }) => goals === race[0]!.goals)) {
    list.push({
      id: "golkrali",
      title: dualText("Gol kralı", "Top scorer"),
      player: Number(scorer.player),
      name: scorer.name,
      club: clubOfScorer(world, scorer),
      note: dualWith("{n} gol", "{n} {n:goal|goals}", { n: scorer.goals }),
    });
  }
  const finest = best(regulars, byRating);
  honour("oyuncu", "Sezonun oyuncusu", "Player of the season", finest, ratingNote);
  honour("genc", "Sezonun genç oyuncusu", "Young player of the season", best(young, byRating), (winner) =>
    dualWith("{age} yaşında · ort. {rating}", "aged {age} · avg {rating}", {
      age: ageIn(season, winner.player),
      rating: formatRating(winner.rating),
    }),
  );
  // Among equals in assists, fewer games win: 9 in 30 games count 8.970, 9 in 31 count 8.969. The
  // deduction stays below one assist for anyone under 1000 games.
  const mostAssists = best(assistants, ({ status }) => status.assists - status.apps / 1000);
  honour("asist", "Asist kralı", "Most assists", mostAssists, ({ status }) =>
    dualWith("{n} asist", "{n} {n:assist|assists}", { n: status.assists }),
  );
  const keepers = regulars.filter(({ player }) => player.roles[0] === "GK");
  const keeper = best(keepers, byRating);
  honour("kaleci", "Sezonun kalecisi", "Goalkeeper of the season", keeper, ratingNote);
  // All candidates are passed on, not just the regulars, since the eleven has a lower minimum of
  // its own.
  return { list, xi: teamOfSeason(candidates, [finest, keeper]) };

  // Appends to `list`, so the order of the calls is the order of the honours; without a winner
  // nothing is added.
  function honour(
    id: LeagueAward["id"],
    turkish: string,
    english: string,
    winner: Candidate | undefined,
    note: (winner: Candidate) => string,
  ): void {
    if (!winner) return;
    const { player, club } = winner;
    const title = dualText(turkish, english);
    list.push({ id, title, player: player.id, name: player.name, club, note: note(winner) });
  }
}

function ratingNote({ rating, status }: Candidate): string {
  return dualWith("ort. {rating} · {n} maç", "avg {rating} · {n} {n:app|apps}", {
    rating: formatRating(rating),
    n: status.apps,
  });
}

/** The first of equals. */
function best(
  candidates: readonly Candidate[],
  worthOf: (candidate: Candidate) => number,
): Candidate | undefined {
  let winner: Candidate | undefined;
  for (const candidate of candidates) {
    if (!winner || worthOf(candidate) > worthOf(winner)) winner = candidate;
  }
  return winner;
}

/** Whoever is honoured alone has his place in it, though somebody with fewer games may have the better average. */
function teamOfSeason(
  candidates: readonly Candidate[],
  honoured: readonly (Candidate | undefined)[],
): LeagueAwards["xi"] {
  // A chosen man is deleted from this set, which keeps him out of the later places.
  const left = new Set(candidates.filter(({ status }) => status.apps >= 15));
  const chosenFor = teamOfSeasonSlots.map((roles) => {
    // Only the main position counts. Places are filled in the order of the slots, so an earlier
    // one can take a man who would also fit a later one.
    const fitting = [...left].filter(({ player }) => roles.includes(player.roles[0]!));
    // An honoured keeper with 7.2 goes before a deputy with 7.5. Both honoured men come from those
    // with 20 games, so the minimum of 15 cannot shut them out.
    const chosen =
      fitting.find((candidate) => honoured.includes(candidate)) ?? best(fitting, ({ rating }) => rating);
    if (chosen) left.delete(chosen);
    return chosen;
  });
  // This has to come before the roles are attached, because they follow from the index in the
  // list.
  uncrossWings(chosenFor);
  // An unfilled place is left out, so there may be fewer than eleven. The role shown is the slot's
  // first, not the man's own: an ML in the AML place appears as AML.
  return teamOfSeasonSlots.flatMap(([role], i) => {
    const chosen = chosenFor[i];
    if (!chosen) return [];
    const { player, club, rating } = chosen;
    return {
      role,
      player: player.id,
      name: shortName(player),
      club,
      rating: Math.round(rating * 100) / 100,
    };
  });
}

/** Two wingers who got in each on the other's side change places. */
function uncrossWings(chosen: (Candidate | undefined)[]): void {
  const [left, right] = (["AML", "AMR"] as const).map((wing) =>
    teamOfSeasonSlots.findIndex(([role]) => role === wing),
  ) as [number, number];
  const isOf = (wing: PositionCode, place: number) => chosen[place]?.player.roles[0] === wing;
  // With an AMR rated 9 and an AML rated 8.5, the AML place takes the 9 first and the other is
  // left for AMR. If only one stands on the wrong side, or a place is empty, nothing changes.
  if (isOf("AMR", left) && isOf("AML", right)) [chosen[left], chosen[right]] = [chosen[right], chosen[left]];
}
