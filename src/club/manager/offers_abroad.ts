/*
 * Finds clubs in other playable countries that want the manager once the season is over, and posts
 * their offers. Candidates are filtered by his reputation as each country sees it, then drawn by
 * weight, one country at a time. A club counts only when the leagues that the career would
 * continue in are complete and have players; the same test runs again when he wants to take the
 * job, as the world may have changed since.
 */
import { type Career, getSeasonSeed } from "../../career/career.ts";
import { listPlayableCountries } from "../../career/followed_countries.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getCareerCountry, getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { countryName } from "../../i18n/countries.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { countryReserveTeams } from "../../world_data/foreign_leagues/country_cup.ts";
import { foreignLeagueTable, isLeagueComplete } from "../../world_data/foreign_leagues/league_table.ts";
import { clubTopLeagues } from "../../world_data/foreign_leagues/projection.ts";
import { currentForeignSim } from "../../world_data/in_career/world_in_step.ts";
import { jobInterest } from "../../world_data/people/job_interest.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import type { AbroadCountry } from "../../world_data/records.ts";
import { loadedCountry } from "../../world_data/world_store.ts";
import type { JobOffer } from "./records.ts";
import { adjustRepForCountry } from "./reputation_abroad.ts";

interface OffersWanted {
  max: number;
  /** to a manager who has a job: no step down */
  poach?: true;
  /** only clubs in need */
  keen?: true;
}

interface Candidate {
  club: ClubId;
  country: CountryId;
  /**
   * Counts only in proportion to the other candidates; the weights need not add up to 1.
   */
  weight: number;
}

/** Of each country one club at most. */
export function pickOffersAbroad(
  career: Career,
  random: SeededRandom,
  { max, poach, keen }: OffersWanted,
): JobOffer[] {
  let candidates = listCandidates(career, { poach, keen });
  const offers: JobOffer[] = [];
  while (candidates.length && offers.length < max) {
    // A weighted draw: with weights 2, 3 and 5 and a random 0.4, `rest` starts at 4, falls to 2
    // after the first and to -1 after the second, which is taken.
    let rest = random.next() * candidates.reduce((sum, { weight }) => sum + weight, 0);
    // `find` changes `rest` as it goes. Should rounding leave a little over at the end, the last
    // candidate is taken.
    const { club, country } = candidates.find(({ weight }) => (rest -= weight) <= 0) ?? candidates.at(-1)!;
    offers.push({ club, round: getLeagueRounds(career), country, ...(poach && { poach }) });
    // Dropping the whole country keeps it to one offer and makes the loop end, even when there are
    // fewer countries than `max`.
    candidates = candidates.filter((other) => other.country !== country);
  }
  return offers;
}

/** How far above his name a club may be, and how far below if he leaves a job for it. */
const highest = 5;
const lowestToPoach = 10;

function listCandidates(career: Career, { poach, keen }: Omit<OffersWanted, "max">): Candidate[] {
  const home = getCareerCountry(career);
  const playable = listPlayableCountries(career).filter((id) => id !== home);
  return playable.flatMap((id) => {
    const country = career.abroad?.countries.find((other) => other.id === id);
    const top = country?.leagues.find(({ tier }) => tier === 1);
    // A country without a finished season on record or without a top league has no candidates.
    if (!country?.last || !top) return [];
    const reputation = adjustRepForCountry(career, id);
    const reserves = countryReserveTeams(id);
    const bottom = foreignLeagueTable(top).slice(-5);
    // In need are the last five of the top league's table and the clubs listed in `last.down`.
    const struggling = new Set([...bottom.map(({ club }) => club), ...country.last.down]);
    const clubs = country.leagues.flatMap((league) => (league.tier <= 2 ? league.clubs : []));
    return clubs.flatMap((club): Candidate[] => {
      const own = clubReputation(club);
      // With a name of 40 in that country, clubs up to 45 may ask; if he has a job, only those
      // from 30 to 45. `keen` shuts out top-league clubs that are not in need, but lets the second
      // tier through.
      const isOut =
        own > reputation + highest ||
        (poach && own < reputation - lowestToPoach) ||
        (keen && top.clubs.includes(club) && !struggling.has(club));
      // Need raises the interest by 60 percent, from 0.5 to 0.8.
      const weight = jobInterest(reputation, own) * (struggling.has(club) ? 1.6 : 1);
      // Readiness comes last because it goes through whole leagues and their squads; clubs already
      // ruled out never get that far.
      if (isOut || weight <= 0 || reserves.has(club) || !isAbroadLeagueReady(career, country, club))
        return [];
      return [{ club, country: id, weight }];
    });
  });
}

/** Whether all is known of the leagues that the career would go on in. */
export function isAbroadLeagueReady(career: Career, country: AbroadCountry, club: ClubId): boolean {
  const world = currentForeignSim(career);
  const { top, second } = clubTopLeagues(country, club);
  if (!world || !career.abroad?.closed || !country.detail || !country.last || !top) return false;
  // The club's own top two leagues and everything in the country below tier 2.
  const leagues = [top, ...(second ? [second] : []), ...country.leagues.filter(({ tier }) => tier > 2)];
  // One unfinished league, or one club without players, rules the move out.
  return leagues.every(
    (league) => isLeagueComplete(league) && league.clubs.every((id) => world.clubs.get(id)?.players.length),
  );
}

/** Also false while the country's file is still to be read. */
export function canTakeJobAbroad(career: Career, club: ClubId): boolean {
  const offer = findOfferAbroad(career, club);
  // Without an offer from abroad no country matches, and the answer is false.
  const country = career.abroad?.countries.find(({ id }) => id === offer?.country);
  return (
    career.close !== undefined &&
    country !== undefined &&
    isAbroadLeagueReady(career, country, club) &&
    loadedCountry(country.id) !== undefined
  );
}

export type OfferAbroad = JobOffer & Required<Pick<JobOffer, "country">>;

/**
 * An offer without `country` is not found here, even if it comes from the same club.
 */
export function findOfferAbroad(career: Pick<Career, "jobs">, club: ClubId): OfferAbroad | undefined {
  return career.jobs?.find(
    (offer): offer is OfferAbroad => offer.club === club && offer.country !== undefined,
  );
}

/** After the season; nobody writes while the world abroad is missing. */
export function postOffersAbroad(career: Career, chance: number, wanted: OffersWanted): void {
  // Fixed for the season, so repeated calls draw the same numbers; the first decides whether
  // anyone writes and the rest pick the clubs.
  const random = new SeededRandom((getSeasonSeed(career) ^ 0x3c6ef372) >>> 0);
  if (random.next() >= chance) return;
  const { jobs = [] } = career;
  // Clubs already on the list are dropped after the pick, so fewer than `max` may remain.
  const offers = pickOffersAbroad(career, random, wanted).filter(({ club }) =>
    jobs.every((offer) => offer.club !== club),
  );
  if (!offers.length) return;
  career.jobs = [...jobs, ...offers];
  for (const { club, country, round } of offers) {
    const values = { club: getClubName(club), country: countryName(country!) };
    const title = dualWith("{country:abl} teklif: {club}", "An offer from {country}: {club}", values);
    const body = [
      dualWith(
        "{club} Başkanlığı olarak teknik direktörlüğümüzü sana teklif ediyoruz.",
        "On behalf of the {club} board, we offer you the position of head coach.",
        values,
      ),
      dualWith(
        "{country:loc} yeni bir sayfa: kadro, şartlar ve beklentimiz teklif dosyasında. Kabul edersen yeni sezon bizimle başlar.",
        "A new chapter in {country}: the squad, terms and our expectations are in the offer file. Accept and your new season starts with us.",
        values,
      ),
    ];
    // Unlike an offer during the season, this letter has no `job` and the offer no `until`, so
    // `declineJobOffer` leaves both alone.
    pushInbox(career, round, "kulup", title, body, { club });
  }
}
