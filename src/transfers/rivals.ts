/*
 * Brings other clubs into the talks we hold about a player and settles what becomes of their bids.
 * A bid starts in a week of rumours, is kept on the talk as `rival`, and is looked at again once
 * its `until` week has come. Then the rival signs the player, which ends our talk, or the bid is
 * removed. A talk carries one bid at a time, and after a failed bid a new one may come. Draws are
 * seeded by season, player and round, so asking twice for the same round gives the same answer.
 */
import { closeStay } from "../career/archive.ts";
import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { roundFeeToStep, roundWage, tiny } from "../career/money/steps.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { seasonLabel } from "../i18n/labels.ts";
import { markMoney } from "../i18n/markers.ts";
import { clubLevelOrDefault, getClubName } from "../model/club_registry.ts";
import { hashString } from "../model/hashes.ts";
import type { ClubId, Money, PlayerId, Week } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { areGreatRivals } from "../world_data/derbies.ts";
import { findAnyPlayer } from "../world_data/in_career/foreign_clubs.ts";
import { isWorldReady } from "../world_data/in_career/world_in_step.ts";
import { isSimPlayerId } from "../world_data/living_world/sim_ids.ts";
import type { MarketView } from "../world_data/people/asking_prices.ts";
import { clubFinanceProfile, clubMoneyScale } from "../world_data/people/club_finances.ts";
import { contractYearsForAge, isWinterWindowPeriod, wageRoom } from "../world_data/people/contracts.ts";
import { findPlayer, freeAgentClubId, movePlayerToClub } from "../world_data/people/player_places.ts";
import { newPlayerStatus } from "../world_data/people/player_status.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { ageIn, clubReputation, isGoodEnoughFor } from "../world_data/people/values.ts";
import { takeSimPlayer } from "./crossings.ts";
import { marketView } from "./market_view.ts";
import type { RivalBid, TransferTalk } from "./records.ts";
import { openTalks } from "./talks.ts";
import { baseWageDemand, expectedSquadRole, reputationWageFactor } from "./terms_talks.ts";
import { canLetGo, mostInSquad } from "./thin_squads.ts";
import { isWinterPeriod } from "./windows.ts";

/** Another of the clubs goes for a player whom we talk to, by that chance. It is settled after the view's week. */
export function rivalBid(
  view: MarketView,
  id: PlayerId,
  ownClub: ClubId,
  clubs: readonly ClubId[],
  asking: Money,
  chance: number,
): RivalBid | undefined {
  const { world, contracts, season, round, seasonSeed, windows } = view;
  const place = findPlayer(world, id);
  // One generator serves the whole bid, in a fixed order: whether it comes, which club, the score,
  // the fee. An added or moved draw changes the results that follow it.
  const random = new SeededRandom(hashString(`${seasonSeed}:${id}:${round}:rakip`));
  if (!place || random.next() >= chance) return undefined;
  const { player, club: from } = place;
  // Measured at our club's money scale; the factor for the rival's reputation is applied to it
  // later, both in the test of wage room and in the wage offered.
  const base = baseWageDemand(view, place, clubMoneyScale(ownClub));
  // In winter a club puts at most half of its transfer budget into one player, in summer nine
  // tenths: for an asking price of 9 it needs 18 or 10.
  const spends = isWinterWindowPeriod(round, windows) ? 0.5 : 0.9;
  const candidates = clubs.filter((club) => {
    const squad = world.clubs[club];
    return (
      squad &&
      club !== ownClub &&
      club !== from &&
      squad.players.length < mostInSquad &&
      !areGreatRivals(club, from) &&
      clubFinanceProfile(club).transfer * spends >= asking &&
      player.ovr >= clubLevelOrDefault(club) - 1.5 &&
      isGoodEnoughFor(club, player) &&
      wageRoom(world, contracts, club) >= base * reputationWageFactor(from, club)
    );
  });
  const club = pickByReputation(candidates, random);
  if (!club) return undefined;
  // Between 1.01 and 1.1, to three decimals: a draw of 0.5 gives 1.01 + 0.045 = 1.055. The wage is
  // raised by the same score.
  const score = Math.round((1.01 + 0.09 * random.next()) * 1000) / 1000;
  // The fee lies between 0.9 and 1.02 of the asking price before rounding, so it can miss the
  // selling club's floor; that is decided only at settlement.
  return {
    club,
    fee: from === freeAgentClubId ? 0 : roundFeeToStep(asking * (0.9 + 0.12 * random.next())),
    score,
    wage: roundWage(base * reputationWageFactor(from, club) * score),
    role: expectedSquadRole(player, world.clubs[club]!.players, season),
    until: round,
  };
}

function pickByReputation(clubs: readonly ClubId[], random: SeededRandom): ClubId | undefined {
  // A draw weighted by reputation. With clubs of 60 and 40 a draw of 0.7 gives 70; less 60 leaves
  // 10, less 40 falls below 0, so the second is picked.
  let rest = random.next() * clubs.reduce((sum, club) => sum + clubReputation(club), 0);
  for (const club of clubs) {
    rest -= clubReputation(club);
    if (rest <= 0) return club;
  }
  // Reached when rounding leaves a small rest after the last club, or when the list is empty,
  // which gives undefined.
  return clubs.at(-1);
}

/** While a window is open: somebody may join any of our talks. */
export function spreadTransferRumours(career: Career, week: Week): void {
  for (const talk of openTalks(career)) {
    // A talk that already has a rival is passed over, so a running bid is not replaced.
    const place = talk.rival ? undefined : findAnyPlayer(career, talk.player);
    if (!place || place.club !== talk.from) continue;
    // The view is of next week and its round becomes the bid's `until`. That leaves us a week to
    // act, as the rumour tells the manager.
    const view = marketView(career, talk.from, week + 1);
    // Free agents have no stance, so their price is 0 and the transfer budget hardly limits who
    // may bid.
    const asking = talk.stance?.asking ?? 0;
    const rival = rivalBid(view, talk.player, career.club, career.league, asking, 0.12);
    if (!rival) continue;
    talk.rival = rival;
    reportRumour(career, week, place.player, talk.from, rival);
  }
}

function reportRumour(
  career: Career,
  week: Week,
  player: CareerPlayer,
  from: ClubId,
  { club, fee }: RivalBid,
): void {
  const values = {
    player: player.name,
    rival: getClubName(club),
    club: getClubName(career.club),
    from: getClubName(from),
    fee: markMoney(fee),
  };
  pushInbox(career, week, "basin", dualWith("Kulis: {player}", "Rumour: {player}", values), [
    dualWith(
      "{rival}, {club} ile görüşen {player} için harekete geçti.",
      "{rival} have moved for {player}, who is in talks with {club}.",
      values,
    ),
    from === freeAgentClubId
      ? dualWith(
          "{rival} oyuncuya bir teklif sundu; cevap gelecek hafta bekleniyor.",
          "{rival} have made the player an offer; an answer is expected next week.",
          values,
        )
      : dualWith(
          "{rival}, {from} kulübüne {fee} teklif etti; karar gelecek hafta bekleniyor.",
          "{rival} have offered {from} {fee}; a decision is expected next week.",
          values,
        ),
  ]);
}

/** Every week: who has waited long enough signs the player, if he can and we are still talking to him. */
export function settleRivalBids(career: Career, week: Week): void {
  for (const talk of career.transfers.talks ?? []) {
    const { rival, player: id } = talk;
    // A bid outlives talks that the club or the agent broke off with us: it still has to be closed
    // and its failure reported. Talks with another end are done with.
    if (talk.end && talk.end !== "club" && talk.end !== "agent") continue;
    // for somebody abroad, while nothing is known of the world there, the bid waits
    if (!rival || rival.until > week || (isSimPlayerId(id) && !isWorldReady(career))) continue;
    const place = findAnyPlayer(career, id);
    // He is no longer where the talks began, so there is nothing to sign. If he came to us the
    // talk's end is left alone; otherwise it becomes "gone", unless an end was already set.
    if (place?.club !== talk.from) {
      delete talk.rival;
      if (place?.club !== career.club) talk.end ??= "gone";
    } else if (!talk.end && canSign(career, talk, rival, place.player)) {
      signForRival(career, week, talk, rival, place.player);
    } else {
      // Also taken when our talks have ended: the rival does not sign him then, even if it could.
      delete talk.rival;
      reportFailure(career, week, place.player, rival);
    }
  }
}

/** Whoever has read of the bid waits for its end. */
function reportFailure(career: Career, week: Week, { name: player }: CareerPlayer, { club }: RivalBid): void {
  const values = { player, rival: getClubName(club) };
  pushInbox(career, week, "basin", dualWith("Kulis: {player}", "Rumour: {player}", values), [
    dualWith(
      "{rival}, {player} için yaptığı teklifle sonuç alamadı.",
      "The {rival} offer for {player} has come to nothing.",
      values,
    ),
  ]);
}

function canSign(career: Career, talk: TransferTalk, rival: RivalBid, player: CareerPlayer): boolean {
  // Everything is tested again, because squads and wages may have changed since the bid was made.
  // With an asking price of 10 and a floor of 9.5, a bid of 9 fails here.
  const { world, contracts } = career;
  const { stance, from } = talk;
  const squad = world.clubs[rival.club];
  return (
    (from === freeAgentClubId || canLetGo(career, from, player)) &&
    (!stance || rival.fee >= stance.floor - tiny) &&
    squad !== undefined &&
    squad.players.length < mostInSquad &&
    wageRoom(world, contracts, rival.club) >= rival.wage
  );
}

function signForRival(
  career: Career,
  week: Week,
  talk: TransferTalk,
  { club, wage, fee }: RivalBid,
  { id: oldId }: CareerPlayer,
): void {
  const { world, contracts, status, season, transfers } = career;
  // A player from abroad is taken over under a new id. From here on contract, status and move use
  // the new one, while `oldId` serves to close his former stay.
  const player = isSimPlayerId(oldId)
    ? takeSimPlayer(career, oldId, club)
    : movePlayerToClub(world, oldId, club);
  // Nothing below is written then: the talk stays open with its bid, which comes up again next
  // week.
  if (!player) return;
  closeStay(career, oldId, talk.from);
  const { id, name } = player;
  // nobody pays a fee in winter for a man who is free in summer
  const years = Math.max(isWinterPeriod(career, week) ? 2 : 1, contractYearsForAge(ageIn(season, player)));
  // `until` is the season in which he is free, one after his last: 2026 and 2 years give 2028, and
  // the news names 2027.
  contracts[id] = { wage, until: season + years };
  // A player who already has a status keeps it, with whatever it holds.
  status[id] ??= newPlayerStatus();
  transfers.moves.push({ player: id, name, from: talk.from, to: club, fee, round: week });

  const values = {
    player: name,
    rival: getClubName(club),
    from: getClubName(talk.from),
    club: getClubName(career.club),
    fee: markMoney(fee),
    season: seasonLabel(season + years - 1),
  };
  // Keeps later weeks from settling this bid again, since `rival` itself stays on the talk.
  talk.end = "rival";
  talk.note = dualWith("{player}, {rival} ile anlaştı.", "{player} has agreed terms with {rival}.", values);
  const title = dualWith("{player} artık {rival:loc}", "{player} joins {rival}", values);
  const news =
    talk.from === freeAgentClubId
      ? dualWith(
          "{rival}, serbest oyuncu {player} ile {season} sezonunun sonuna kadar sözleşme imzaladı.",
          "{rival} have signed free agent {player} until the end of {season}.",
          values,
        )
      : dualWith(
          "{rival}, {from:abl} {player} ile {season} sezonunun sonuna kadar sözleşme imzaladı.",
          "{rival} have signed {player} from {from} until the end of {season}.",
          values,
        );
  // The fee is named only if there was one. Odd and even ids get different closing lines, so the
  // wording varies between players without using a draw.
  pushInbox(career, week, "basin", title, [
    fee > 0 ? `${news} ${dualWith("Bonservis: {fee}.", "Fee: {fee}.", values)}` : news,
    id % 2
      ? dualWith(
          "{club:da} oyuncuyla ilgileniyordu; {rival} daha hızlı davrandı.",
          "{club} were interested too; {rival} moved faster.",
          values,
        )
      : dualWith(
          "Oyuncu için {club:da} masadaydı; kalemi önce {rival} uzattı.",
          "{club} had been at the table for him as well; {rival} were the first to offer a pen.",
          values,
        ),
  ]);
}
