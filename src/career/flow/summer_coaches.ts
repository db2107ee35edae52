/*
 * Renews the coaches between two seasons and then reports it in the inbox. renewCoaches changes
 * the pool and the posts and returns the beginners; sendCoachLetters takes them afterwards and
 * looks up in the world what has become of each. The letters therefore have to follow the renewal,
 * or the beginners would not be found in a job or among the free coaches.
 */
import {
  postManagerialChanges,
  replaceInterimCoaches,
  retireOldCoaches,
} from "../../club/manager/coach_changes.ts";
import { coachRandom, poolCoaches } from "../../club/manager/coach_posts.ts";
import type { CoachNewsEntry } from "../../club/manager/records.ts";
import { pickRetiredCoaches } from "../../club/manager/retired_coaches.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { CoachRecord } from "../../world_data/people/records.ts";
import type { SquadChange } from "../../world_data/people/squad_turnover.ts";
import type { Career } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { getCareerCountry, getLeagueRounds } from "../pyramid/league_format.ts";

/** The old stop, some of the players who have retired begin, and every club has its coach. Returns the beginners. */
export function renewCoaches(career: Career, retired: readonly SquadChange[]): CoachRecord[] {
  const beginners = pickRetiredCoaches(career, retired, coachRandom(career, 0x6c8e9cf5));
  // Beginners join the pool before interim coaches are replaced; a first job may thus already be
  // there when their letter is written.
  poolCoaches(career, beginners);
  retireOldCoaches(career);
  replaceInterimCoaches(career);
  return beginners;
}

/** How the country's clubs changed coaches since the last round; whoever has moved hears no more of his old one. */
export function listSummerChanges(career: Career): CoachNewsEntry[] {
  // The season has already moved on here. With 2027 as the season and 34 rounds, entries of 2027
  // count, and so do those of 2026 from round 34, but not from round 33. Clubs missing from
  // world.clubs drop out.
  const { season, world, coachNews = [] } = career;
  const lastWeek = getLeagueRounds(career);
  return coachNews.filter(
    ({ club, season: year, round }) =>
      world.clubs[club] && (year === season || (year === season - 1 && round >= lastWeek)),
  );
}

export function sendCoachLetters(career: Career, beginners: readonly CoachRecord[]): void {
  // Where the league follows the calendar year, the break between seasons isn't called a summer.
  const isSummer = !calendarYearLeague(getCareerCountry(career));
  postManagerialChanges(career, 0, listSummerChanges(career), isSummer);
  sendBeginners(career, beginners);
}

const mostNamed = 6;

function sendBeginners(career: Career, beginners: readonly CoachRecord[]): void {
  const { world, club } = career;
  const jobs = Object.entries(world.coaches);
  // Compared by name and former club, not by object, so a copied record still matches.
  const isSame = (a: CoachRecord, b: CoachRecord) => a.name === b.name && a.former === b.former;
  const known = beginners.flatMap((coach) => {
    // The key of world.coaches is the club, so job is a club id, or undefined when he holds no
    // post.
    const [job] = jobs.find(([, other]) => isSame(coach, other)) ?? [];
    // A beginner who is neither in a post nor free is left out of the letter and its counts.
    return job || world.freeCoaches.some((other) => isSame(coach, other)) ? [{ coach, job }] : [];
  });
  if (!known.length) return;
  const isOurs = ({ coach }: { coach: CoachRecord }) => coach.former === club;
  // the letter ends with them
  const named = [...known.filter(isOurs), ...known.filter((entry) => !isOurs(entry))].slice(0, mostNamed);
  const title = dualWith(
    "{n:Kramponları astı, teknik direktör oluyor|Kramponları astılar, teknik direktör oluyorlar}",
    "Boots hung up, eyes on the dugout",
    { n: known.length },
  );
  pushInbox(career, 0, "basin", title, [
    dualWith(
      "Futbolu bırakan {n} oyuncu antrenör lisansını aldı:",
      "{n} retired {n:player now has|players now have} a coaching licence:",
      { n: known.length },
    ),
    ...named.map(({ coach, job }) => describeBeginner(coach, job)),
    ...(known.length > named.length
      ? [dualWith("ve {n} oyuncu daha.", "and {n} more.", { n: known.length - named.length })]
      : []),
    ...(known.some(isOurs)
      ? [
          dualWith(
            "{n:Bizim formamızı giymişti|Aralarında bizim formamızı giymiş bir isim de var}; taraftar onu bir gün kulübede görmek istiyor.",
            "{n:He|One of them} wore our shirt; the fans would love to see him in our dugout one day.",
            { n: known.length },
          ),
        ]
      : []),
  ]);
}

function describeBeginner({ name, former }: CoachRecord, job: string | undefined): DualTextMarker {
  // A coach may have no former club on record; he is then just a former player.
  const past = former
    ? dualWith("eski {club} futbolcusu", "formerly of {club}", { club: getClubName(former) })
    : dualText("eski futbolcu", "former player");
  return job
    ? dualWith("{name} ({past}): ilk işi {club}.", "{name} ({past}): first job at {club}.", {
        name,
        past,
        club: getClubName(job),
      })
    : dualWith("{name} ({past}): kulüp arıyor.", "{name} ({past}): looking for a club.", { name, past });
}
