/*
 * Decides when computer-run clubs lose their coaches and who follows them. The weekly and the
 * season-end pass both walk the two upper league tables, turn a club's place against its target
 * into a chance, and test that against a seeded generator. Dismissals from both go through
 * sackAiCoach, which empties the post before a successor or an assistant takes it. Two further
 * passes clear out old coaches and caretakers. State lives in the career itself: the posts, the
 * pool of free coaches and the coach news, from which the inbox message is written.
 */
import type { Career } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { resultOf } from "../../career/pyramid/form.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getNextSeasonTier } from "../../career/pyramid/movement.ts";
import { computeGroupTable, getLowerLeagueTable, getTopLeagueTable } from "../../career/pyramid/tables.ts";
import { computeClubSeasonTarget, targetVerdict } from "../../career/pyramid/targets.ts";
import { findGroupOfClub, getCurrentTierOfClub, getMyLeagueClubs } from "../../career/pyramid/tiers.ts";
import { cupFinalResult } from "../../competitions/cups/cup_rounds.ts";
import { europeanStatusOfClub } from "../../competitions/europe/standing.ts";
import type { MatchResult } from "../../competitions/records.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import {
  coachRepAfterSeason,
  coachReputation,
  sackChance,
  seasonEndSackChance,
} from "../../world_data/people/coach_standing.ts";
import type { CoachRecord } from "../../world_data/people/records.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import { appointCoach, coachRandom, installInterim, releaseCoach } from "./coach_posts.ts";
import { isInForm } from "./job_market.ts";
import { declineJobOffer, offerJobAfterSacking } from "./job_offers.ts";
import type { CoachNewsEntry } from "./records.ts";

/* The computer clubs of the two upper tiers lose patience with their coaches too. */

const hasCoach = ({ world, club: own }: Career, club: ClubId): boolean => {
  const coach = world.coaches[club];
  return club !== own && coach !== undefined && !coach.interim;
};

/** The job goes to the manager, if the club wants him and he wants it; else to somebody else at once. */
export function sackAiCoach(
  career: Career,
  club: ClubId,
  week: Week,
  random: SeededRandom,
  pos?: number,
): void {
  if (!hasCoach(career, club)) return;
  // Must come before the post is filled: it logs the departure, and appointCoach reads that log to
  // keep the same man from being picked again.
  releaseCoach(career, club, week, "sacked", pos);
  // While the manager has an offer the assistant holds the post, so hasCoach is false and the club
  // cannot sack again.
  if (offerJobAfterSacking(career, club, week, random, pos)) installInterim(career, club, week);
  else appointCoach(career, club, week, random);
}

/** The club waits for the manager. */
export function sackCoachForInterim(career: Career, club: ClubId, week: Week): void {
  if (!hasCoach(career, club)) return;
  releaseCoach(career, club, week, "sacked");
  installInterim(career, club, week);
}

/** After an election. */
export function sackClubCoach(career: Career, club: ClubId, week = Math.max(0, career.round - 1)): void {
  // The club's hash is mixed in so that two clubs sacking in the same week draw from different
  // streams.
  const random = coachRandom(career, Math.imul(week + 97, 0x2c1b3c6d) ^ hashString(club));
  sackAiCoach(career, club, week, random);
}

/** A club whose coach may be the next to go, and how likely that was this week. */
export interface HotSeat {
  club: ClubId;
  p: number;
}

/**
 * Expired offers go first, then both tables are drawn, then the news is posted. The result holds
 * clubs that ran a risk this week but kept their coach.
 */
export function runWeeklyCoachChanges(career: Career, week: Week): HotSeat[] {
  for (const { club, until } of career.jobs ?? []) {
    // The last week still counts: an offer until week 10 lapses in week 11.
    if (until !== undefined && until < week) declineJobOffer(career, club, "expired");
  }
  // One generator serves both tables, so club order and the number of draws matter; an extra draw
  // would change every later outcome of the week.
  const random = coachRandom(career, Math.imul(week + 11, 0x51f15e5d));
  // Remembers the entries themselves, not their number: the log drops old ones when full, so a
  // count could not tell which are new.
  const before = new Set(career.coachNews);
  const hotSeats: HotSeat[] = [];
  for (const [table, results] of [
    [getTopLeagueTable(career), career.results],
    [getLowerLeagueTable(career), career.lowerResults],
  ] as const) {
    table.forEach(({ club, p: played }, i) => {
      if (played === 0 || !hasCoach(career, club)) return;
      const p = chanceThisWeek(career, club, week, i + 1, results);
      // Leaves before drawing, so clubs without risk use up no random number.
      if (p === 0) return;
      // With p at 0.2 a draw of 0.13 costs the coach his job, while 0.61 puts the club on the hot
      // seat list.
      if (random.next() < p) sackAiCoach(career, club, week, random, i + 1);
      else hotSeats.push({ club, p });
    });
  }
  postManagerialChanges(career, week, career.coachNews?.filter((entry) => !before.has(entry)) ?? []);
  return hotSeats;
}

/**
 * Needs a club that has passed hasCoach, since the post is read without a check. Zero means no
 * risk at all.
 */
function chanceThisWeek(
  career: Career,
  club: ClubId,
  week: Week,
  place: number,
  results: readonly MatchResult[],
): number {
  const { season, world, coachNews = [] } = career;
  const { since, at = 0 } = world.coaches[club]!;
  // Positive when the club stands below its target: 12th with a target of 8 gives 4.
  const gap = place - computeClubSeasonTarget(career, club).target;
  // Two places short is still forgiven: with a target of 8, 10th is no risk and 11th is the first
  // that can be.
  if (gap <= 2) return 0;
  if (isInForm(career, club) || isNearTrophy(career, club)) return 0;
  // Weeks in charge count from the appointment if it was this season (week 5 to week 12 gives 7),
  // otherwise as Infinity. Changes count departures only, or each replacement would count twice.
  return sackChance({
    gap,
    lost3: hasLostLastThree(results, club),
    patience: clubFinanceProfile(club).patience,
    weeks: since === season ? week - at : Infinity,
    round: week,
    rounds: getLeagueRounds(career),
    changes: coachNews.filter(
      (entry) => entry.club === club && entry.season === season && entry.why !== "appointed",
    ).length,
  });
}

/** Nobody parts with the man who has led the club to Europe's last four. */
function isNearTrophy({ euro }: Career, club: ClubId): boolean {
  const { stage, out } = (euro && europeanStatusOfClub(euro, club)) ?? {};
  // A semi-finalist who has since been knocked out is no longer protected.
  return !out && (stage === "sf" || stage === "final");
}

function hasLostLastThree(results: readonly MatchResult[], club: ClubId): boolean {
  let lost = 0;
  // Walks back from the end of the list, where the latest results are expected, and stops as soon
  // as three defeats are found.
  for (let i = results.length - 1; i >= 0 && lost < 3; i--) {
    const game = results[i]!;
    if (game.home !== club && game.away !== club) continue;
    // Any own game that wasn't lost ends the run, however many defeats lie behind it.
    if (resultOf(club, game) !== "M") return false;
    lost++;
  }
  // False as well for a club with fewer than three games.
  return lost === 3;
}

/** At the season's end nobody parts with the man who has won the league, promotion or a cup. */
export function hasTriumphed(career: Career, club: ClubId): boolean {
  const league = findGroupOfClub(career, club);
  const isFirst = league !== undefined && computeGroupTable(league)[0]!.club === club;
  const hasCup =
    cupFinalResult(career.cup)?.winner === club ||
    (career.euro !== undefined && europeanStatusOfClub(career.euro, club)?.champion === true);
  // Tiers count downwards, so promotion from 2 to 1 makes the next one smaller.
  return isFirst || hasCup || getNextSeasonTier(career, club) < getCurrentTierOfClub(career, club);
}

/** After the season's last round every board looks at what came out. */
export function runSeasonEndCoachChanges(
  career: Career,
  lastWeek: Week,
  relegated: ReadonlySet<ClubId>,
): void {
  const { world, season } = career;
  // with the outcome known, targets would already be the next season's
  const { close: _, ...played } = career;
  const random = coachRandom(career, 0x3c6ef372);
  for (const table of [getTopLeagueTable(career), getLowerLeagueTable(career)]) {
    table.forEach(({ club }, i) => {
      if (!hasCoach(career, club)) return;
      const coach = world.coaches[club]!;
      const { target } = computeClubSeasonTarget(played, club);
      const verdict = targetVerdict(i + 1, target);
      // Done for every coach, ahead of both the exemption and the sacking, because releaseCoach
      // takes its deduction from this updated reputation.
      coach.rep = coachRepAfterSeason(coachReputation(coach, clubReputation(club)), verdict, i === 0);
      // Whoever came in the second half is spared: with a last week of 34, an arrival in week 18
      // is exempt, one in week 17 is not.
      if (coach.since === season && coach.at! > lastWeek / 2) return;
      const chance = seasonEndSackChance(verdict, relegated.has(club), clubFinanceProfile(club).patience);
      // whoever has done far better than was asked has nothing to fear
      const isUnlucky = random.next() < chance && i + 1 > target - 3;
      // With a target of 8, 6th can still be sacked but 5th cannot.
      if (isUnlucky && !hasTriumphed(career, club)) sackAiCoach(career, club, lastWeek, random, i + 1);
    });
  }
}

const oldestCoach = 70;

/** Their clubs look for somebody else. */
export function retireOldCoaches(career: Career): void {
  const { world, season } = career;
  // A coach without a year of birth counts as age 0 and so never retires.
  const isOld = ({ born = season }: CoachRecord): boolean => season - born >= oldestCoach;
  const clubs = Object.keys(world.coaches).filter((club) => isOld(world.coaches[club]!));
  // All releases come before the pool is filtered: they put the old men among the free coaches,
  // and the next step removes them before any club can appoint one.
  for (const club of clubs) releaseCoach(career, club, 0, "left");
  world.freeCoaches = world.freeCoaches.filter((coach) => !isOld(coach));
  const random = coachRandom(career, 0x510e527f);
  for (const club of clubs) appointCoach(career, club, 0, random);
}

/** Nobody begins a season with a caretaker, or with no coach at all. */
export function replaceInterimCoaches(career: Career): void {
  const { world, club: own } = career;
  const random = coachRandom(career, 0x6a09e667);
  for (const club of Object.keys(world.clubs)) {
    // The own club needs its own test, since hasCoach is false for it too and it would otherwise
    // be given a computer coach.
    if (club !== own && !hasCoach(career, club)) appointCoach(career, club, 0, random);
  }
}

/** What the paper writes of the changes in the manager's league. */
export function postManagerialChanges(
  career: Career,
  week: Week,
  entries: readonly CoachNewsEntry[],
  isSummer = false,
): void {
  const rivals = getMyLeagueClubs(career).filter((club) => club !== career.club);
  // Appointments alone make no news; they only supply the successor's name in the lines below.
  const left = entries.filter(({ club, out }) => out !== undefined && rivals.includes(club));
  const [first] = left;
  if (!first) return;
  const title =
    left.length === 1
      ? dualWith("{club:loc} ayrılık", "{club} change manager", { club: getClubName(first.club) })
      : isSummer
        ? dualText("Yaz arasında hoca değişiklikleri", "Summer managerial changes")
        : dualText("Teknik direktör değişiklikleri", "Managerial changes");
  pushInbox(
    career,
    week,
    "basin",
    title,
    left.map((entry) => describeChange(entry, entries)),
  );
}

function describeChange(
  { club, out, pos }: CoachNewsEntry,
  entries: readonly CoachNewsEntry[],
): DualTextMarker {
  // The name is certain because the caller passes departures only; the 0 is never shown, as the
  // text without a place is used then.
  const values = { club: getClubName(club), out: out!, pos: pos ?? 0 };
  const gone = pos
    ? dualWith(
        "{club}, {out} ile yollarını ayırdı ({pos}. sıra).",
        "{club} have parted ways with {out} ({pos:th}).",
        values,
      )
    : dualWith("{club}, {out} ile yollarını ayırdı.", "{club} have parted ways with {out}.", values);
  // The club's latest appointment among these entries wins; without one, the assistant is named as
  // being in charge.
  const next = entries.filter((entry) => entry.club === club && entry.in !== undefined).at(-1)?.in;
  return `${gone} ${
    next
      ? dualWith("Yeni teknik direktör {next}.", "The new manager is {next}.", { next })
      : dualText("Kulübü şimdilik yardımcısı yönetiyor.", "The assistant is in charge for now.")
  }`;
}
