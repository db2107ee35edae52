/*
 * Keeps career.jobs, the list of offers open to the manager, at the turn of the season. Clubs
 * reach it when he has no club, when a good season draws greater ones, and when his contract ends.
 * Each path reads the present list, draws clubs with the generator and assigns a new array. How a
 * club already on the list is treated differs: poachManager replaces its offer, the others keep
 * the earlier one.
 */
import { getChairman } from "../../club/board/chairman.ts";
import { isManagerUnwanted } from "../../club/board/elections.ts";
import { hasTriumphed } from "../../club/manager/coach_changes.ts";
import { clubsUnderPressure, humblestClub, isStepUp, jobMarketClubs } from "../../club/manager/job_market.ts";
import { mostOffers } from "../../club/manager/job_offers.ts";
import type { JobOffer, TargetVerdict } from "../../club/manager/records.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText } from "../../i18n/markers.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { drawClubsByInterest } from "../../world_data/people/job_interest.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { getLeagueRounds } from "../pyramid/league_format.ts";

const offersFrom = (clubs: readonly ClubId[], round: Week): JobOffer[] =>
  clubs.map((club) => ({ club, round }));

/** The offers of the summer to a manager without a club; who had asked for him still does. */
export function offerNewJob(career: Career, week: Week, random: SeededRandom): void {
  // A refused renewal is still on the list when declineRenewal comes here, so it is dropped before
  // anything is counted.
  const earlier = career.jobs?.filter(({ renew }) => !renew) ?? [];
  // Needs a closed season: without career.close this throws.
  const keen = new Set([...career.close!.lower.promoted, ...clubsUnderPressure(career)]);
  const drawn = drawClubsByInterest(jobMarketClubs(career), career.club, career.rep, random, {
    keen,
    max: 3,
  });
  // The last resort steps in when both the draw and the earlier list are empty; one standing offer
  // is enough to keep it out.
  const clubs = drawn.length || earlier.length ? drawn : lastResort(career);
  const others = clubs.filter((club) => earlier.every((offer) => offer.club !== club));
  // Earlier offers stand in front, so the cut at mostOffers falls on the newly drawn clubs first.
  career.jobs = [...earlier, ...offersFrom(others, week)].slice(0, mostOffers);
}

const lastResort = (career: Career): ClubId[] => {
  const club = humblestClub(career);
  return club === undefined ? [] : [club];
};

interface SeasonJudged {
  week: Week;
  random: SeededRandom;
  place: number;
  verdict: TargetVerdict;
}

const noOne: ReadonlySet<ClubId> = new Set();

/** Nobody writes to another man on the day on which his own has won something. */
const clubsLookingAround = (career: Career): ClubId[] =>
  jobMarketClubs(career).filter((club) => !hasTriumphed(career, club));

/** A good season makes greater clubs curious. */
export function poachManager(career: Career, { week, random, place, verdict }: SeasonJudged): void {
  const isFirst = place === 1;
  // First place gives 0.8 whatever the verdict. A draw of 0.5 goes on for a champion, but ends
  // here for a runner-up who met the target, as 0.5 is not below 0.45.
  const chance = isFirst ? 0.8 : verdict === "met" ? 0.45 : 0;
  if (random.next() >= chance) return;
  const greater = clubsLookingAround(career).filter((club) => isStepUp(career, club, 8));
  // The 3 is added for this draw alone; career.rep stays as it was.
  const drawn = drawClubsByInterest(greater, career.club, career.rep + 3, random, {
    keen: noOne,
    max: isFirst ? 2 : 1,
  });
  if (!drawn.length) return;
  // whoever has accepted his application still waits
  const earlier = (career.jobs ?? []).filter(({ club }) => !drawn.includes(club));
  career.jobs = [...earlier, ...drawn.map((club): JobOffer => ({ club, round: week, poach: true }))];
}

/** The least confidence with which a board keeps its manager. */
const leastToRenew = 45;

/** Whether the board goes on with him, should his contract end now. */
export function isManagerKept(career: Career, verdict: TargetVerdict): boolean {
  const { deal, season, board } = career;
  // A deal until 2029 has ended in the season 2029, while one until 2030 still runs. Having no
  // deal counts as kept.
  if (!deal || deal.until > season) return true;
  // All three must hold: confidence of 45 is enough and 44 is not, but even 90 doesn't help after
  // a verdict of "far".
  return board.conf >= leastToRenew && verdict !== "far" && !isManagerUnwanted(career);
}

/** When his contract ends the board offers a new one, or they part. */
export function endContract(career: Career, { week, random, verdict }: SeasonJudged): void {
  const { deal, season, club } = career;
  if (!deal || deal.until > season) return;
  const offers = career.jobs ?? [];
  const drawn = drawClubsByInterest(clubsLookingAround(career), club, career.rep, random, {
    keen: noOne,
    max: 2,
  });
  // A club that has already written keeps its first offer and round.
  const others = drawn.filter((other) => !offers.some((offer) => offer.club === other));
  const all = [...offers, ...offersFrom(others, week)];
  if (isManagerKept(career, verdict)) {
    // Renewal goes to the front and is only an offer: career.deal is left untouched here.
    career.jobs = [{ club, round: week, renew: true }, ...all];
    return;
  }
  career.jobs = all.length ? all : offersFrom(lastResort(career), week);
  // career.club stays set, so the letter can still ask about the board and chairman he leaves.
  leaveWithContract(career, week);
  pushInbox(
    career,
    week,
    "yonetim",
    dualText("Sözleşmen bitti", "Your contract has ended"),
    [
      dualText("Hocam, sözleşmen bu sezonun sonunda bitti.", "Boss, your contract ended with the season."),
      ...(isManagerUnwanted(career)
        ? [
            dualWith(
              "Yeni başkanımız {chairman} seçimde yeni bir teknik direktörle yola çıkma sözü vermişti.",
              "Our new chairman {chairman} promised in the election to start afresh with a new manager.",
              { chairman: getChairman(career, club).name },
            ),
          ]
        : []),
      dualText(
        "Yönetim kurulu olarak yeni bir sayfa açmaya karar verdik. Emeğin için teşekkür ederiz, yolun açık olsun.",
        "The board has decided to turn a new page. Thank you for your work, and good luck.",
      ),
    ],
    { tag: "expired" },
  );
}

/**
 * With the deal gone, a second call of endContract returns at its first check.
 */
function leaveWithContract(career: Career, week: Week): void {
  career.expired = true;
  career.sacked = week;
  delete career.deal;
}

/** He doesn't want to go on at his club. */
export function declineRenewal(career: Career): void {
  const week = getLeagueRounds(career);
  leaveWithContract(career, week);
  // The XOR gives this draw a seed apart from the plain season seed, and >>> 0 turns the signed
  // result into an unsigned one: -1 would become 4294967295.
  offerNewJob(career, week, new SeededRandom((getSeasonSeed(career) ^ 0x3d1f7a95) >>> 0));
}
