/*
 * Checks a whole career for states that cannot be right and describes each in a sentence.
 * brokenRules runs the separate checks and joins their lists, so an empty result means that no
 * rule is broken. Most checks hold at any time, while those for games and cups wait until the
 * season is over. The check of the books depends on noteOpeningBalance having been called when the
 * manager took over a club in mid-career. The last check saves and restores the career and
 * compares both sides field by field.
 */
import type { Career } from "../../src/career/career.ts";
import { restoreCareer } from "../../src/career/flow/restore_career.ts";
import { isSeasonOver } from "../../src/career/pyramid/league_format.ts";
import { listLeagueTiers } from "../../src/career/pyramid/tiers.ts";
import type { ClubId } from "../../src/model/ids.ts";
import { findAnyPlayer } from "../../src/world_data/in_career/foreign_clubs.ts";
import { clubFinanceProfile } from "../../src/world_data/people/club_finances.ts";
import { squadWageBill } from "../../src/world_data/people/contracts.ts";
import type { CoachRecord } from "../../src/world_data/people/records.ts";
import { playerMarketValue } from "../../src/world_data/people/values.ts";
import { brokenClub } from "./club_office.ts";
import { brokenWorld } from "./world_rules.ts";

/** Everything in a career that cannot be right. */
export function brokenRules(career: Career): string[] {
  return [
    ...strangeNumbers(career),
    ...misplacedPlayers(career),
    ...oddSquads(career),
    ...madMarket(career),
    ...unplayedGames(career),
    ...unwonCups(career),
    ...falseBooks(career),
    ...emptyPosts(career),
    ...brokenClub(career),
    ...(career.abroad ? brokenWorld(career) : []),
    ...lostInSaving(career),
  ];
}

/**
 * Walks through all nested objects and lists, building the path as it goes, as in
 * "career.fin.balance is NaN". Such numbers have to be caught here, because JSON writes them as
 * null. A career that contained itself would never end the walk.
 */
function strangeNumbers(value: unknown, path = "career"): string[] {
  if (typeof value === "number") return Number.isFinite(value) ? [] : [`${path} is ${value}`];
  if (typeof value !== "object" || value === null) return [];
  return Object.entries(value).flatMap(([name, part]) => strangeNumbers(part, `${path}.${name}`));
}

function misplacedPlayers({ world, status, contracts }: Career): string[] {
  const places = new Map<number, ClubId>();
  const wrong: string[] = [];
  // Free agents are treated as one more squad, so a man who is both free and under contract at a
  // club shows up as being in two places.
  const squads = [...Object.values(world.clubs), { id: "serbest", players: world.free }];
  for (const { id: club, players } of squads) {
    for (const { id, name } of players) {
      const other = places.get(id);
      if (other) wrong.push(`${name} (${id}) is at ${other} and at ${club}`);
      places.set(id, club);
      // Free agents need neither status nor contract.
      if (club === "serbest") continue;
      if (!status[id]) wrong.push(`${name} (${id}, ${club}) has no status`);
      if (!contracts[id]) wrong.push(`${name} (${id}, ${club}) has no contract`);
    }
  }
  return wrong;
}

function oddSquads({ world }: Career): string[] {
  return Object.values(world.clubs).flatMap(({ id, players }) => {
    // Only the first role counts, so a man who can also keep goal is no goalkeeper.
    const keepers = players.filter(({ roles }) => roles[0] === "GK").length;
    return [
      ...(players.length < 16 || players.length > 32 ? [`${id} has ${players.length} players`] : []),
      ...(keepers < 2 ? [`${id} has ${keepers} goalkeepers`] : []),
    ];
  });
}

/** Shares of a wage budget: it can shrink overnight, and contracts run on. */
const mostWages = 2.5;

/** No computer club lives far beyond its means, and nobody costs many times what he is worth. */
function madMarket(career: Career): string[] {
  const { world, contracts, club: own, transfers, season } = career;
  const wages = Object.values(world.clubs).flatMap(({ id, players }) => {
    const share = squadWageBill(contracts, players) / clubFinanceProfile(id).wages;
    // The manager's own club is exempt from the wage limit.
    return id !== own && share > mostWages
      ? [`${id} pays ${(100 * share).toFixed(0)} % of its wage budget`]
      : [];
  });
  const fees = transfers.moves.flatMap(({ player: id, name, fee, loan }) => {
    const player = findAnyPlayer(career, id)?.player;
    const value = player && playerMarketValue(player, season);
    // The added 1 leaves room for cheap players: a man worth 0.1 may cost 1.4, one worth 2 may
    // cost 9. The value is today's, not that of the day of the move. Loans and men who are not
    // found or worth nothing are passed over.
    return value && !loan && fee > 4 * value + 1 ? [`${name}, worth ${value}, cost ${fee}`] : [];
  });
  return [...wages, ...fees];
}

function unplayedGames(career: Career): string[] {
  if (!isSeasonOver(career)) return [];
  return listLeagueTiers(career).flatMap(({ id, fixtures, results }) => {
    // The set catches a game entered twice in place of another: 306 results with one repeated give
    // only 305 different games, though the plain count looks right.
    const played = new Set(results.map(({ home, away, round }) => `${round} ${home} ${away}`));
    return played.size === fixtures.length && results.length === fixtures.length
      ? []
      : [`${id} has ${results.length} results of ${fixtures.length} games`];
  });
}

function unwonCups({ close, cup, superCup }: Career): string[] {
  // Winners are recorded at the season's close, so there is nothing to check before it.
  if (!close) return [];
  return [
    ...(close.cup ? [] : [`the cup of ${cup.season} has no winner`]),
    ...(superCup && !close.superCup ? [`the super cup of ${cup.season} has no winner`] : []),
  ];
}

/** What each club had when the manager came in the middle of his career. */
const openingBalances = new WeakMap<Career["fin"], number>();

export function noteOpeningBalance({ fin, club }: Career): void {
  // The key is the finance object itself, so the note is found only while the career keeps that
  // same object; a copy would not find it.
  openingBalances.set(fin, clubFinanceProfile(club).transfer);
}

/** The balance has to be what it was at the season's start and all that was booked since. */
function falseBooks({ fin, club }: Career): string[] {
  // The last closed season comes first, then the balance noted on taking over, then the club's
  // usual transfer money for a career begun there.
  const start = fin.past?.at(-1)?.balance ?? openingBalances.get(fin) ?? clubFinanceProfile(club).transfer;
  const booked = Object.values(fin.year).reduce((sum, amount) => sum + amount, 0);
  // With 20 at the start and 5 and -3 booked, the balance must be 22. Differences below 0.01 pass
  // as rounding.
  const missing = fin.balance - start - booked;
  return Math.abs(missing) < 0.01 ? [] : [`${missing.toFixed(3)} million are not in the books of ${club}`];
}

/** Every club but the manager's has a coach, and no coach has two clubs; namesakes may. */
function emptyPosts({ world, club: own }: Career): string[] {
  const clubs = Object.keys(world.clubs);
  // The year of birth keeps namesakes apart.
  const personOf = ({ name, born }: CoachRecord): string => `${name} (${born})`;
  const busy = new Set(Object.values(world.coaches).map(personOf));
  const idle = world.freeCoaches.map(personOf);
  // The two sides of the comparison agree in just two cases, and both are wrong: the manager's own
  // club has a coach, or another club has none.
  return [
    ...clubs.flatMap((club) => ((club === own) === club in world.coaches ? [`the coach of ${club}`] : [])),
    ...idle.flatMap((coach) => (busy.has(coach) ? [`${coach} is a coach without a club`] : [])),
  ];
}

/** A career that is saved and loaded has to be the same. */
function lostInSaving(career: Career): string[] {
  const text = JSON.stringify(career);
  const restored = restoreCareer(JSON.parse(text));
  // The text is parsed a second time, so that anything restoreCareer changes in its own input
  // cannot hide a difference. The restored career goes through JSON too, which drops undefined
  // fields on both sides alike.
  return differences(JSON.parse(text), JSON.parse(JSON.stringify(restored)));
}

export function differences(saved: unknown, loaded: unknown, path = "career"): string[] {
  if (typeof saved !== "object" || saved === null || typeof loaded !== "object" || loaded === null) {
    return saved === loaded ? [] : [`${path} is ${JSON.stringify(loaded)} after loading`];
  }
  // Names from both sides are needed to notice fields that were lost as well as fields that were
  // added. If only the saved side has a, the report is "career.a is undefined after loading".
  const names = new Set([...Object.keys(saved), ...Object.keys(loaded)]);
  return [...names].flatMap((name) =>
    differences(
      (saved as Record<string, unknown>)[name],
      (loaded as Record<string, unknown>)[name],
      `${path}.${name}`,
    ),
  );
}
