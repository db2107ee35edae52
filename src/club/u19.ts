/*
 * Runs the under-19 team of the manager's club: who belongs to it, its weekly game in a league of
 * the division's clubs, and the change of season. The state is career.u19, which holds the ids,
 * table, statistics and past champions of one season; the boys themselves stay in the ordinary
 * squad. Whatever changes the team goes through ensureU19Squad, which builds the season's record
 * on first use. playU19Week turns a result into lines for the boys who played, and startU19Season
 * has to be the first to touch the record in a new season, or last year's title goes unmentioned.
 */
import { type Career, getSeasonSeed } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { isOurs, weekOfRound } from "../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup, listOwnDivisionClubs } from "../career/pyramid/tiers.ts";
import type { PlayerMatchLine } from "../career/squad/match_lines.ts";
import { getU19Ids } from "../career/squad/match_teams.ts";
import { findOwnPlayer, getOwnSquad } from "../career/whereabouts.ts";
import {
  newYouthLeague,
  playYouthLeagueWeek,
  sortMiniTable,
  youthGoalShare,
  youthScorers,
} from "../competitions/leagues/youth_league.ts";
import { dualFromFunction, dualWith } from "../i18n/dual_builders.ts";
import { joinList, midSentence } from "../i18n/labels.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import { rateMainRole } from "../model/ability.ts";
import { clamp } from "../model/clamp.ts";
import { clubLevelOrDefault } from "../model/club_registry.ts";
import type { ClubId, PlayerId, Week } from "../model/ids.ts";
import { positionNames } from "../model/position_names.ts";
import { SeededRandom } from "../model/random.ts";
import { isAvailable } from "../world_data/people/player_status.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { ageIn } from "../world_data/people/values.ts";
import { getClubWorks } from "./facilities.ts";
import type { U19Squad } from "./records.ts";

/* Boys of the manager's squad who play among themselves, and so get better than on the bench. */

export const mostU19Players = 22;
/**
 * This age itself still counts. The refusals in checkU19Add spell out 19 and 22 in words, so they
 * have to follow these constants.
 */
export const oldestU19Player = 19;
/**
 * So many of the best players are taken as needed by the first team when a youth team is first
 * picked.
 */
const regulars = 18;
const mostChampions = 10;

const isU19Age = ({ season }: Pick<Career, "season">, player: CareerPlayer): boolean =>
  ageIn(season, player) <= oldestU19Player;

export function listU19Players(career: Pick<Career, "u19" | "world" | "club">): CareerPlayer[] {
  const ids = getU19Ids(career);
  // Goes through the squad, not the ids, so the boys come in squad order and an id without a
  // player is passed over.
  return getOwnSquad(career).filter(({ id }) => ids.has(id));
}

/** This season's squad and league. Where the manager has just come, the boys have played as often as the men. */
export function ensureU19Squad(career: Career): U19Squad {
  const { u19: last, season } = career;
  // A second call in the same season changes nothing, which lets every function here ask for the
  // squad freely.
  if (last?.season === season) return last;
  // Players who have left the club drop out, but those who have grown too old stay for now:
  // startU19Season needs them to say who leaves.
  const ids = last ? last.ids.filter((id) => findOwnPlayer(career, id)) : firstU19Ids(career);
  const clubs = listOwnDivisionClubs(career);
  // Old champions count while more than half of the division's clubs were in the last table: with
  // 18 clubs, at least 10.
  const champs = last && isLeagueOf(clubs, last) ? listChampions(last) : [];
  career.u19 = {
    ...newYouthLeague(season, clubs, ids.slice(0, mostU19Players)),
    ...(champs.length && { champs: champs.slice(-mostChampions) }),
  };
  // The new record must be on the career by now: playU19Week calls ensureU19Squad again, and
  // without it the two would call each other for ever.
  if (!last) for (const week of listWeeksPlayed(career)) playU19Week(career, week);
  return career.u19;
}

/** After going up or down the boys play in another one, whose champions nobody knows. */
const isLeagueOf = (clubs: readonly ClubId[], { table }: U19Squad): boolean =>
  2 * table.filter(({ club }) => clubs.includes(club)).length > clubs.length;

/**
 * Oldest first, so that the cut to the last ten drops the oldest.
 */
function listChampions(last: U19Squad): NonNullable<U19Squad["champs"]> {
  const champion = youthChampion(last);
  return [
    ...(last.champs ?? []),
    ...(champion === undefined ? [] : [{ season: last.season, club: champion }]),
  ];
}

function listWeeksPlayed(career: Career): Week[] {
  const { results, at } = getMyLeagueGroup(career);
  const games = results.filter((game) => isOurs(career, game));
  // A set, because two games in the same week give the boys one round.
  const weeks = new Set(games.map(({ round }) => weekOfRound(career, at, round)));
  // The current week is left out, as its round is still to come. The sort needs numbers compared,
  // or 10 would come before 2.
  return [...weeks].filter((week) => week < career.round).sort((a, b) => a - b);
}

/** Whoever is not needed in the first team. */
function firstU19Ids(career: Career): PlayerId[] {
  const { season, locks } = career;
  const squad = getOwnSquad(career);
  // Sorts a copy; the order of the squad itself stays as it was and decides who is kept if more
  // than 22 qualify.
  const byAbility = [...squad].sort((a, b) => rateMainRole(b, season) - rateMainRole(a, season));
  const needed = new Set(byAbility.slice(0, regulars));
  // Young enough, outside the best 18 and not fixed in the eleven by the manager.
  return squad
    .filter((player) => isU19Age(career, player) && !needed.has(player) && locks[player.id] !== "xi")
    .map(({ id }) => id);
}

/** Once there has been a game. */
function youthChampion({ table }: U19Squad): ClubId | undefined {
  // Sorting a table without games would still put some club first, hence the check.
  return table.some(({ p }) => p > 0) ? sortMiniTable(table)[0]!.club : undefined;
}

/** Why he cannot join the boys. */
export function checkU19Add(career: Career, id: PlayerId): DualTextMarker | undefined {
  const player = findOwnPlayer(career, id);
  if (!player) return dualText("Oyuncu kadroda değil.", "The player is not in the squad.");
  if (!isU19Age(career, player)) {
    return dualText(
      "U19'da yalnız 19 yaş ve altı oynar.",
      "Only players aged 19 or under can play for the U19s.",
    );
  }
  // Also refuses a boy who is already in a full team, since it looks at the number and not at him.
  return getU19Ids(career).size >= mostU19Players
    ? dualText("U19 kadrosu dolu (22).", "The U19 squad is full (22).")
    : undefined;
}

export function addToU19(career: Career, id: PlayerId): DualTextMarker | undefined {
  const refusal = checkU19Add(career, id);
  if (refusal) return refusal;
  const { ids } = ensureU19Squad(career);
  // Adding a boy twice leaves one entry.
  if (!ids.includes(id)) ids.push(id);
  // A lock for the first team would contradict his place with the boys.
  delete career.locks[id];
  return undefined;
}

/** Into the first team. */
export function removeFromU19(career: Career, id: PlayerId): void {
  const squad = ensureU19Squad(career);
  squad.ids = squad.ids.filter((other) => other !== id);
}

/** Of a club's boys, 0 to 1. */
function youthQuality(career: Career, club: ClubId): number {
  // Six tenths for the club's level, four for its academy: level 10 with an academy of 3 gives 0.3
  // + 0.24 = 0.54. Very high or low levels would leave the range without the clamp.
  return clamp(
    (0.6 * (clubLevelOrDefault(club) - 5)) / 10 + (0.4 * getClubWorks(career, club).youth) / 5,
    0,
    1,
  );
}

/** The boys' round of the week, without those who play with the men. Gives what ours had of it. */
export function playU19Week(
  career: Career,
  week = career.round,
  men: readonly PlayerMatchLine[] = [],
): PlayerMatchLine[] {
  const { club, status } = career;
  const squad = ensureU19Squad(career);
  // Made from season and week, so a week comes out the same when it is played again from the same
  // state. The result, the goals and the scorers share this one generator, so their order matters.
  const random = new SeededRandom((getSeasonSeed(career) ^ Math.imul(week + 1, 7919) ^ 25) >>> 0);
  const game = playYouthLeagueWeek(squad, week, club, (other) => youthQuality(career, other), random);
  if (!game) return [];
  const busy = new Set(men.map(({ id }) => id));
  // Boys who are unavailable or have just played with the men are left out.
  const fit = listU19Players(career).filter(({ id }) => isAvailable(status[id]) && !busy.has(id));
  const players = fit.map(({ id, roles }) => ({ id, role: roles[0]! }));
  const share = youthGoalShare(players.map(({ role }) => role));
  // Each goal of ours belongs to one of these boys with the chance that their positions give; the
  // rest are credited to nobody in the squad.
  const goals = Array.from({ length: game.g[0] }, () => random.next() < share);
  return youthScorers(players, goals.filter(Boolean).length, random).map(({ id, mins, goals }) => {
    // Appearances and goals of the season, from zero at a boy's first game.
    const [apps, scored] = squad.stats[id] ?? [0, 0];
    squad.stats[id] = [apps + 1, scored + goals];
    // The boys' game gives no ratings, assists or cards, so these are fixed values in the form of
    // a first-team line.
    return { id, mins, rating: 6.6, goals, assists: 0, yellow: 0, red: false, cond: 1 };
  });
}

/** With the new season: who has turned 20 leaves, then the academy's new boys join as far as there is room. */
export function startU19Season(career: Career, graduates: readonly CareerPlayer[]): void {
  const { u19: last, club } = career;
  // Read from the record of the old season. If the new one had been made already, its table would
  // be without games and there would be no champion to praise.
  const champion = last && youthChampion(last);
  const squad = ensureU19Squad(career);
  // Ages go by the new season, so the career must have moved on before this call.
  const grown = listU19Players(career).filter((player) => !isU19Age(career, player));
  squad.ids = squad.ids.filter((id) => grown.every((player) => player.id !== id));
  const free = mostU19Players - squad.ids.length;
  // Without an earlier youth team, ensureU19Squad may have picked some graduates already; they are
  // not added twice. Whoever finds no room simply stays in the squad.
  const boys = graduates.filter((boy) => isU19Age(career, boy) && !squad.ids.includes(boy.id)).slice(0, free);
  squad.ids.push(...boys.map(({ id }) => id));
  const names = dualFromFunction(() => joinList(grown.map(({ name }) => name)));
  const lines = [
    ...(champion === club
      ? [
          dualText(
            "Gençlerimiz geçen sezon U19 liginin şampiyonu oldu; altyapının emeği karşılığını buldu.",
            "Our youngsters won the U19 league last season; the academy's work has paid off.",
          ),
        ]
      : []),
    ...(boys.length
      ? [
          dualWith(
            "Altyapıdan {n} yeni genç U19 kadrosuna katıldı: {list}.",
            "{n} new academy {n:graduate has|graduates have} joined the U19 squad: {list}.",
            { n: boys.length, list: describeYoungsters(career, boys) },
          ),
        ]
      : []),
    ...(grown.length
      ? [
          dualWith(
            "{names} U19 yaşını geçti; artık A takımda.",
            "{names} {n:is|are} too old for the U19s and now {n:belongs|belong} to the first team.",
            { names, n: grown.length },
          ),
        ]
      : []),
  ];
  // The hint below is no news by itself, so a quiet summer sends no message.
  if (!lines.length) return;
  pushInbox(career, 0, "yardimci", dualText("Gençler takımı", "The U19 squad"), [
    ...lines,
    dualText(
      "Kadro'daki U19 sekmesinde gençleri, liglerini ve ne kadar ilerlediklerini görebilirsin.",
      "The U19 tab under Squad shows the youngsters, their league and how far they have come.",
    ),
  ]);
}

/** "Kaan Yıldız (17, forward), …" */
export function describeYoungsters(
  { season }: Pick<Career, "season">,
  players: readonly CareerPlayer[],
): DualTextMarker {
  return dualFromFunction(() =>
    players
      .map((boy) => `${boy.name} (${ageIn(season, boy)}, ${midSentence(positionNames[boy.roles[0]!])})`)
      .join(", "),
  );
}
