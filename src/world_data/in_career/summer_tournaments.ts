/*
 * Plays a summer of national football and tells the career about it in two steps. The first
 * simulates friendlies and the year's tournaments, stores their results, judges the manager and
 * credits caps, and returns a summary. The second takes that summary once the summer is over,
 * posts the letters, ends the manager's job if he failed and tires the players who went. Between
 * the two, the summary is the only carrier of who played and whether he is dismissed, so the
 * caller has to pass it on.
 */
import { type Career, getSeasonSeed, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { changeReputation } from "../../club/manager/reputation.ts";
import type { Score } from "../../competitions/records.ts";
import { countryName } from "../../i18n/countries.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, makeDualTextObject } from "../../i18n/markers.ts";
import type { ByPlayer } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { type NationalSquadEntry, nationalSquads } from "../rankings/national_squads.ts";
import { nationRank, updateNationRankings } from "../rankings/national_teams.ts";
import {
  resultOf,
  simulateTournament,
  tournamentName,
  tournamentStages,
  tournamentsOfYear,
} from "../rankings/tournaments.ts";
import type { TournamentGame, TournamentReach, TournamentRecord, TournamentResult } from "../records.ts";
import { listNationalTeamCandidates } from "./call_ups.ts";
import { findAnyPlayer } from "./foreign_clubs.ts";
import { creditCaps, forgetRetiredInternationals } from "./international_caps.ts";
import { isFailure, leaveNationalTeamJob, tournamentRepChange, withNationalCoach } from "./national_job.ts";

/** What a summer of national teams leaves to tell. */
export interface NationalSummer {
  /** by player */
  played: ByPlayer<[games: number, goals: number, isChampion: boolean]>;
  /**
   * One line per tournament, in the order in which they were played.
   */
  news: DualTextMarker[];
  /** about the manager's own national team */
  ours: DualTextMarker[];
  /** its federation wants another manager */
  isDismissed: boolean;
}

/** Friendlies, then the year's tournaments. The random numbers go on to rank the clubs. */
export function playNationalSummer(career: Career, year: number, random: SeededRandom): NationalSummer {
  // Uses the caller's generator, whose later numbers serve other purposes, so a change in how many
  // are drawn here also changes what comes after.
  updateNationRankings(career.ranks, random, true);
  // Done before the tournaments, so the stored caps are cleared of retired players before new ones
  // are added.
  forgetRetiredInternationals(career);
  return runSummerTournaments(career, year);
}

export function runSummerTournaments(career: Career, year: number): NationalSummer {
  const { ranks, natJob, tourneys = [] } = career;
  const summer: NationalSummer = { played: {}, news: [], ours: [], isDismissed: false };
  const ids = tournamentsOfYear(year);
  // In a year without tournaments the summary stays empty, and the stored tournaments and last
  // summer are left as they were.
  if (!ids.length) return summer;
  const squads = nationalSquads(listNationalTeamCandidates(career), 26);
  // Its own generator, from the season's seed and the year, so the tournaments do not depend on
  // how many numbers the friendlies used.
  const random = new SeededRandom((getSeasonSeed(career) ^ Math.imul(year, 0x27d4eb2d)) >>> 0);
  // Read before the tournaments, because their matches change the ranking and he is to be judged
  // by the rank his team went in with. The 99 stands in when there is no rank.
  const rank = (natJob && nationRank(ranks, natJob.nat)) ?? 99;
  let results: TournamentResult[] = [];
  // The games run inside the callback so that the manager's bonus counts in them and their results
  // go into his record. The results are handed out through the outer variable, since the return
  // value is needed for the scores.
  withNationalCoach(career, () => {
    results = ids.map((id) => simulateTournament(ranks, id, year, squads, random));
    return results.flatMap(({ games }) => games.map(resultOf));
  });
  for (const result of results) {
    judgeManager(career, result, rank, summer);
    countPlayers(career, result, squads, summer.played);
  }
  const records = results.map((result) => recordOf(career, result));
  career.tourneys = [...tourneys, ...records];
  // The appearances are dropped from what is stored, as they have been counted by now.
  // offerNationalTeam later reads the teams and games to find out who went out early.
  career.summer = { year, results: results.map(({ apps: _, ...kept }) => kept) };
  summer.news = records.map(describeTournament);
  return summer;
}

/**
 * These complete a sentence that begins with the nation's name in judgeManager.
 */
const reachTexts = makeDualTextObject<TournamentReach>(
  {
    g: "grupta kaldı",
    ko32: "son 32'de elendi",
    ko16: "son 16'da elendi",
    qf: "çeyrek finalde elendi",
    sf: "yarı finalde elendi",
    f: "finalde kaybetti",
    c: "şampiyon oldu",
  },
  {
    g: "went out in the group stage",
    ko32: "went out in the round of 32",
    ko16: "went out in the round of 16",
    qf: "went out in the quarter-finals",
    sf: "went out in the semi-finals",
    f: "lost the final",
    c: "won the tournament",
  },
);

function judgeManager(
  career: Career,
  { id, year, teams, games, champ }: TournamentResult,
  rank: number,
  summer: NationalSummer,
): void {
  const { natJob } = career;
  // A nation that did not qualify leaves the manager's reputation and job untouched.
  if (!natJob || !teams.includes(natJob.nat)) return;
  const { nat } = natJob;
  // The champion has to be told apart first: his last match is the final, just like the loser's,
  // so the games alone would give \"f\".
  const reach = champ === nat ? "c" : furthestStage(games, nat);
  natJob.cups = [...(natJob.cups ?? []), { id, year, reach }];
  const change = tournamentRepChange(id, reach);
  changeReputation(career, change);
  const values = {
    tournament: tournamentName(id),
    year,
    nation: countryName(nat),
    reach: reachTexts[reach],
    change: change > 0 ? `+${change}` : `−${-change}`,
  };
  // Reputation is mentioned only if it changes; a change of 0 gives the shorter text.
  summer.ours.push(
    change
      ? dualWith(
          "{tournament} {year}: {nation} {reach} (itibar {change}).",
          "{tournament} {year}: {nation} {reach} (reputation {change}).",
          values,
        )
      : dualWith("{tournament} {year}: {nation} {reach}.", "{tournament} {year}: {nation} {reach}.", values),
  );
  // Only ever set to true, so a good result in another tournament of the same summer does not take
  // it back.
  if (isFailure(rank, id, reach)) summer.isDismissed = true;
}

function furthestStage(games: readonly TournamentGame[], nat: string): TournamentReach {
  // The stages of the matches in which the team was on either side.
  const stages = games.flatMap(({ s, a, b }) => (a === nat || b === nat ? [s] : []));
  // Goes through the stages from first to last and keeps the latest one that the team played in.
  // Without a starting value, reduce begins with the first stage, which therefore stands for a
  // team with no knockout match.
  return tournamentStages.reduce((reach, stage) => (stages.some((s) => s === stage) ? stage : reach));
}

function countPlayers(
  career: Career,
  { apps, teams, champ }: TournamentResult,
  squads: ReadonlyMap<string, readonly NationalSquadEntry[]>,
  played: NationalSummer["played"],
): void {
  for (const nat of teams) {
    for (const { id } of squads.get(nat) ?? []) {
      // Squad members who never played have no tally and get neither caps nor a place in the
      // summary.
      const tally = apps[id];
      if (!tally) continue;
      // Games and goals, with the title added as a third value; it also goes to a champion's
      // player with a single game.
      played[id] = [...tally, nat === champ];
      creditCaps(career, id, nat, ...tally);
    }
  }
}

function recordOf(
  career: Career,
  { id, year, champ, second, games, boot }: TournamentResult,
): TournamentRecord {
  // The last game in the list has to be the final. Its scores are given from side a, so they are
  // turned round if side b won: a 1-2 is stored as 2-1 for the champion.
  const { a, g, p } = games.at(-1)!;
  const fromChampion = ([first, last]: Score): Score => (a === champ ? [first, last] : [last, first]);
  // His name and nation are stored rather than his id, so the record can still be told when he is
  // no longer to be found. If he cannot be found now, the record has no top scorer.
  const scorer = boot && findAnyPlayer(career, boot[0])?.player;
  return {
    id,
    year,
    champ,
    second,
    final: fromChampion(g),
    ...(p && { pens: fromChampion(p) }),
    ...(scorer && { boot: [scorer.name, scorer.nat ?? "TUR", boot[1]] }),
  };
}

function describeTournament({
  id,
  year,
  champ,
  second,
  final,
  pens,
  boot,
}: TournamentRecord): DualTextMarker {
  // The defaults only let the destructuring pass when there is no top scorer; the text then ends
  // without that part.
  const [name = "", nation = "", goals = 0] = boot ?? [];
  const scorer = boot
    ? dualWith(
        "; gol kralı {name} ({nation}, {goals} gol)",
        "; top scorer {name} ({nation}, {goals} {goals:goal|goals})",
        { name, nation: countryName(nation), goals },
      )
    : "";
  const values = {
    tournament: tournamentName(id),
    year,
    champion: countryName(champ),
    second: countryName(second),
    score: final!.join("-"),
    scorer,
  };
  // After a shoot-out the score of the match is shown along with the penalties, since it alone
  // does not name a winner.
  return pens
    ? dualWith(
        "{tournament} {year}: şampiyon {champion}, finalde {second:acc} penaltılarla yendi ({score}, pen. {pens}){scorer}.",
        "{tournament} {year}: {champion} are champions, {score} ({pens} pens) in the final against {second}{scorer}.",
        { ...values, pens: pens.join("-") },
      )
    : dualWith(
        "{tournament} {year}: şampiyon {champion}, finalde {second:acc} {score} yendi{scorer}.",
        "{tournament} {year}: {champion} are champions, {score} in the final against {second}{scorer}.",
        values,
      );
}

/** Once the summer is over: the papers, the federation, and his players, who come back tired. */
export function endNationalSummer(career: Career, { played, news, ours, isDismissed }: NationalSummer): void {
  // Letters are dated one round back, but not before 0.
  const round = Math.max(0, career.round - 1);
  if (news.length) {
    pushInbox(career, round, "basin", dualText("Yaz turnuvaları", "This summer's tournaments"), news);
  }
  // Has to come before the dismissal: leaving the job deletes natJob, and with it the nation that
  // the title names.
  if (career.natJob && ours.length) {
    const title = dualWith("{country}: turnuvanın ardından", "{country}: after the tournament", {
      country: countryName(career.natJob.nat),
    });
    pushInbox(career, round, "tff", title, ours);
  }
  if (isDismissed) leaveNationalTeamJob(career, "sacked");
  applySummerTournamentFatigue(career.status, played);
  // Only players of his present club are reported on, so without a club there is no such letter,
  // though fatigue has been applied all the same.
  const back = isUnemployed(career) ? [] : getOwnSquad(career).filter(({ id }) => played[id]);
  if (!back.length) return;
  const isTired = ({ id }: (typeof back)[number]): boolean => isTiring(played[id]!);
  // Counted to choose between singular and plural in the advice, and to leave the advice out when
  // nobody is tired.
  const tired = back.filter(isTired).length;
  // the advice that ends the letter is about them
  back.sort((a, b) => Number(isTired(a)) - Number(isTired(b)));
  pushInbox(career, round, "yardimci", dualText("Turnuvadan dönenler", "Back from the summer tournaments"), [
    ...back.map(({ id, name }) => describeReturn(name, played[id]!)),
    ...(tired ? [adviseRest(tired === 1, round > 0)] : []),
  ]);
}

/**
 * Four texts, for one or several players and for a season that is under way or yet to start.
 */
const adviseRest = (isOne: boolean, isSeasonOn: boolean): DualTextMarker =>
  isOne
    ? isSeasonOn
      ? dualText(
          "Kondisyonu bir haftada yerine gelir; sıradaki maçta dinlendirmeyi düşün.",
          "He'll be back to full fitness in a week; consider resting him in the next game.",
        )
      : dualText(
          "Kondisyonu ligin ilk haftasından sonra yerine gelir; o zamana kadar dinlendirmeye çalış.",
          "He'll be back to full fitness after the league's first week; consider resting him until then.",
        )
    : isSeasonOn
      ? dualText(
          "Kondisyonları bir haftada yerine gelir; sıradaki maçta dinlendirmeyi düşün.",
          "They'll be back to full fitness in a week; consider resting them in the next game.",
        )
      : dualText(
          "Kondisyonları ligin ilk haftasından sonra yerine gelir; o zamana kadar dinlendirmeye çalış.",
          "They'll be back to full fitness after the league's first week; consider resting them until then.",
        );

type SummerOfPlayer = NationalSummer["played"][number];

/**
 * The one limit behind the drop in condition, the wording of the letter and the advice, so the
 * three agree.
 */
const isTiring = ([games]: SummerOfPlayer): boolean => games >= 3;

/** A long tournament tires everybody; a title lifts the spirits. */
export function applySummerTournamentFatigue(
  statuses: Career["status"],
  played: NationalSummer["played"],
): void {
  for (const [id, summer] of Object.entries(played)) {
    // Players without a status in the career, such as those of clubs abroad, are passed over.
    const status = statuses[Number(id)];
    if (!status) continue;
    const [games, , isChampion] = summer;
    // Three games cap condition at 0.86, five at 0.84, and nine or more at 0.80. Taking the
    // smaller value means that a player who was already lower is not refreshed by it.
    if (isTiring(summer)) status.cond = Math.min(status.cond, (86 - Math.min(6, games - 3)) / 100);
    // Rounded to two decimals to keep floating-point remains out of the stored value, and held at
    // 1 at most.
    if (isChampion) status.morale = Math.min(1, Math.round(100 * (status.morale + 0.15)) / 100);
  }
}

/**
 * Parts that do not apply become empty strings, and each brings its own comma or semicolon. Five
 * games, one goal and a title give \"5 games, 1 goal, champion; tired, low on condition\" after
 * the name.
 */
function describeReturn(name: string, summer: SummerOfPlayer): DualTextMarker {
  const [games, goals, isChampion] = summer;
  return dualWith(
    "{name}: {games} maç{scored}{champion}{tired}.",
    "{name}: {games} {games:game|games}{scored}{champion}{tired}.",
    {
      name,
      games,
      scored: goals ? dualWith(", {goals} gol", ", {goals} {goals:goal|goals}", { goals }) : "",
      champion: isChampion ? dualText(", şampiyon", ", champion") : "",
      tired: isTiring(summer) ? dualText("; yorgun, kondisyonu düşük", "; tired, low on condition") : "",
    },
  );
}
