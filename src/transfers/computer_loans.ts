/*
 * Draws up loans on behalf of the computer clubs, in two ways: one asks for a player of ours and
 * becomes an offer to answer, the other moves players between computer clubs at once. Both use the
 * same test of whether a club could take the player. The random numbers are seeded from the season
 * and the round, so the same situation gives the same result. Adding, removing or reordering a
 * draw changes everything drawn after it.
 */
import { type Career, getSeasonSeed } from "../career/career.ts";
import { listPyramidClubs } from "../career/pyramid/tiers.ts";
import { getOwnSquad, loanedPlayerIds } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { dualText, markMoney } from "../i18n/markers.ts";
import { clubLevelOrDefault } from "../model/club_registry.ts";
import type { ClubId, Money, PlayerId, Week } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { areGreatRivals } from "../world_data/derbies.ts";
import { clubFinanceProfile } from "../world_data/people/club_finances.ts";
import { squadWageBill } from "../world_data/people/contracts.ts";
import { canSpare } from "../world_data/people/lines.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { ageIn, playerMarketValue, roundFeeBySize } from "../world_data/people/values.ts";
import {
  countBetterPlayers,
  loanShareSteps,
  loanSpan,
  loanSpanLabels,
  oldestYoungster,
  wouldPlayAtClub,
} from "./loan_terms.ts";
import { makeLoan } from "./loans.ts";
import { receiveOffer, withOpenOffers } from "./offers_for_ours.ts";
import type { LoanTerms, TransferMove } from "./records.ts";
import { playersInOpenTalks } from "./talks.ts";
import { fewestToDeal } from "./thin_squads.ts";
import { isWinterPeriod } from "./windows.ts";

/** Whoever has more takes nobody on loan. */
const mostForLoan = 30;

/**
 * Clubs without a squad in the world are left out, and couldBorrow relies on that when it looks up
 * the players.
 */
const clubsWithSquads = (career: Career): ClubId[] =>
  listPyramidClubs(career).filter((club) => club !== career.club && career.world.clubs[club]);

/** Of its wage budget: beyond that no club can go on. */
const mostWages = 2;
/** Of a borrowed man's wage, at most. */
const mostShare = 0.75;

/** Whether there is a place for him, and he would play, and his part of the wage doesn't ruin the club. */
function couldBorrow({ world, season, contracts }: Career, club: ClubId, player: CareerPlayer): boolean {
  const { players } = world.clubs[club]!;
  // The share is drawn only later, so the largest is assumed: of a wage of 100, 75 has to fit. A
  // player without a contract counts as costing nothing.
  const wage = mostShare * (contracts[player.id]?.wage ?? 0);
  return (
    players.length < mostForLoan &&
    wouldPlayAtClub(players, player, season) &&
    squadWageBill(contracts, players) + wage <= mostWages * clubFinanceProfile(club).wages
  );
}

/** A club asks for one of ours: first of all for those whom we want to lend. */
export function offerLoanForOurPlayer(career: Career, round: Week, excluded: ReadonlySet<PlayerId>): void {
  const request = drawLoanRequest(career, round, withOpenOffers(career, excluded));
  if (!request) return;
  const { player, club, loan } = request;
  const { share, fee, option } = loan;
  // The share is given twice because Turkish puts the sign in front: 0.5 becomes 50 for the
  // English text and %50 for the Turkish.
  const values = {
    player: player.name,
    span: loanSpanLabels[loanSpan(loan)],
    share: 100 * share,
    percent: `%${100 * share}`,
    fee: markMoney(fee),
    option: markMoney(option),
  };
  const title = dualWith("{player} için kiralık teklifi", "Loan offer for {player}", values);
  receiveOffer(career, { player: player.id, club, fee, round, loan }, title, [
    dualWith(
      "Oyuncunuz {player:acc} {span} kiralamak istiyoruz.",
      "We would like to take your player {player} on loan {span}.",
      values,
    ),
    dualWith("Maaşının {percent:possacc} biz ödeyeceğiz.", "We will pay {share}% of his wages.", values),
    ...(fee > 0
      ? [dualWith("Kiralama bedeli olarak {fee} öneriyoruz.", "We offer a loan fee of {fee}.", values)]
      : []),
    ...(option > 0
      ? [
          dualWith(
            "Sözleşmeye {option} satın alma opsiyonu konmasını istiyoruz.",
            "We would like a {option} option to buy in the deal.",
            values,
          ),
        ]
      : []),
    dualText(
      "Kadromuzda işimize yarar. Cevabınızı transfer dönemi kapanmadan bekliyoruz.",
      "He would be useful to us. We await your answer before the window closes.",
    ),
  ]);
}

function drawLoanRequest(
  career: Career,
  round: Week,
  excluded: ReadonlySet<PlayerId>,
): { player: CareerPlayer; club: ClubId; loan: LoanTerms } | undefined {
  const { world, club: own, season, transfers } = career;
  // The constants differ from those in runAiLoans, so the two don't run through the same numbers
  // in one round.
  const random = new SeededRandom(getSeasonSeed(career) ^ Math.imul(round + 11, 668265261) ^ 1640531527);
  const squad = getOwnSquad(career);
  const listed = squad.filter(({ id }) => transfers.loanList?.includes(id) && !excluded.has(id));
  // A request comes in about half of the rounds if somebody is listed, otherwise in about 22 of
  // 100. A squad that is already at the lower limit gets none.
  if (random.next() > (listed.length ? 0.5 : 0.22) || squad.length <= fewestToDeal) return undefined;
  // Without anyone listed, clubs ask only for players of 22 or younger who have at least 14 better
  // ones ahead of them.
  const learners = squad.filter(
    (boy) => !excluded.has(boy.id) && ageIn(season, boy) <= 22 && countBetterPlayers(world, own, boy) >= 14,
  );
  const player = random.pick(listed.length ? listed : learners);
  if (!player) return undefined;
  // The borrower may be slightly stronger than we are, by 0.3 of a level at most, and must not be
  // a great rival.
  const borrowers = clubsWithSquads(career).filter(
    (club) =>
      clubLevelOrDefault(club) <= clubLevelOrDefault(own) + 0.3 &&
      !areGreatRivals(club, own) &&
      couldBorrow(career, club, player),
  );
  const club = random.pick(borrowers);
  if (!club) return undefined;
  // In winter the first condition fails and no number is drawn, so the later draws shift by one.
  const span = !isWinterPeriod(career, round) && random.next() < 0.2 ? "half" : "season";
  // The index is 1, 2 or 3: a draw of 0.5 gives 1 + 1 = 2. The first step is never offered.
  const share = loanShareSteps[1 + Math.floor(random.next() * 3)]!;
  const value = playerMarketValue(player, season);
  const isForSale = span === "season" && ageIn(season, player) > oldestYoungster && random.next() < 0.25;
  // nobody offers what he will never have
  const inReach = (sum: Money): Money => (sum <= clubFinanceProfile(club).transfer ? sum : 0);
  // The price lies between 1.1 and 1.4 times his value: for a value of 10 and a draw of 0.5 it is
  // 12.5 before rounding. Zero means that no option is asked for, and the letter then leaves the
  // sentence out.
  const option = inReach(isForSale ? roundFeeBySize(value * (1.1 + 0.3 * random.next())) : 0);
  const fee = inReach(random.next() < 0.2 ? roundFeeBySize(0.05 * value) : 0);
  return { player, club, loan: { span, share, fee, option } };
}

/** Computer clubs lend one another players as a window closes. */
export function runAiLoans(career: Career, round: Week): TransferMove[] {
  const { world, season, transfers } = career;
  const isWinter = isWinterPeriod(career, round);
  const most = isWinter ? 3 : 6;
  const random = new SeededRandom(getSeasonSeed(career) ^ Math.imul(round + 3, 374761393) ^ 1013904242);
  const clubs = clubsWithSquads(career);
  // The stronger half of the clubs lends, but never fewer than four if there are that many: 20
  // clubs give 10 lenders, 6 give 4. The copy keeps the sort from reordering the clubs.
  const lenders = [...clubs]
    .sort((a, b) => clubLevelOrDefault(b) - clubLevelOrDefault(a))
    .slice(0, Math.max(4, Math.ceil(clubs.length / 2)));
  // Whoever moved in the last six rounds stays put: in round 20 these are the moves from round 15
  // on.
  const recent = transfers.moves.filter((move) => move.round > round - 6).map(({ player }) => player);
  const excluded = new Set([...loanedPlayerIds(career), ...recent, ...playersInOpenTalks(career)]);
  const made: TransferMove[] = [];
  // Many attempts find no player or no borrower, so six are allowed for each loan wanted: 18 in
  // winter, 36 otherwise. Fewer loans than the maximum are a normal result.
  for (let attempt = 0; attempt < 6 * most && made.length < most; attempt++) {
    const lender = random.pick(lenders);
    const squad = lender && world.clubs[lender];
    if (!squad || squad.players.length <= 22) continue;
    const player = random.pick(
      squad.players.filter((other) => !excluded.has(other.id) && canSpare(squad, other) && isSurplus(other)),
    );
    if (!player) continue;
    // The borrower has to be at least 0.3 of a level weaker, which also keeps a club from
    // borrowing from itself.
    const borrower = random.pick(
      clubs.filter(
        (club) =>
          clubLevelOrDefault(club) <= clubLevelOrDefault(lender) - 0.3 && couldBorrow(career, club, player),
      ),
    );
    if (!borrower) continue;
    const span = !isWinter && random.next() < 0.15 ? "half" : "season";
    const share = loanShareSteps[1 + Math.floor(random.next() * 3)]!;
    const isForSale = span === "season" && ageIn(season, player) > oldestYoungster && random.next() < 0.2;
    const option = isForSale ? roundFeeBySize(1.2 * playerMarketValue(player, season)) : 0;
    // The loan can still be refused here; that uses up the attempt, and the player may be drawn
    // again.
    if (!makeLoan(career, player.id, lender, borrower, { span, share, fee: 0, option }, round)) continue;
    excluded.add(player.id);
    // This counts on makeLoan having just put its move at the end of the list.
    made.push(transfers.moves.at(-1)!);

    // Declared inside the loop because it needs this attempt's lender. In winter of round 20, a
    // man with 10 appearances is kept, since 2 × 10 reaches 20, while one with 9 may go.
    function isSurplus(other: CareerPlayer): boolean {
      // whoever has played in half of the season's games is needed
      if (isWinter && 2 * (career.status[other.id]?.apps ?? 0) >= round) return false;
      const age = ageIn(season, other);
      const better = countBetterPlayers(world, lender!, other);
      // A youngster is surplus behind 14 better players, anybody else up to 30 only behind 20.
      // Older players are never lent.
      return (age <= oldestYoungster && better >= 14) || (age <= 30 && better >= 20);
    }
  }
  return made;
}
