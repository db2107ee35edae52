/*
 * Lets other clubs of the league take one of our players by paying his release clause, without
 * asking us. For each player in squad order a weekly draw, weighted by how cheap the clause is,
 * decides whether anybody looks for him; only then is a buyer sought. The first player with a
 * buyer is sold, the inbox is told, and the week is over. The draws are seeded, so the same career
 * and week give the same result.
 */
import { type Career, getSeasonSeed } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { findLoan, getOwnSquad } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { dualText, markMoney } from "../i18n/markers.ts";
import { clubLevelOrDefault } from "../model/club_registry.ts";
import type { ClubId, Money, Week } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { clubFinanceProfile } from "../world_data/people/club_finances.ts";
import { isContractExpiring, wageRoom } from "../world_data/people/contracts.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { clubReputation, isGoodEnoughFor, playerMarketValue } from "../world_data/people/values.ts";
import { isLastGoalkeeper } from "./goalkeepers.ts";
import { hasJustJoined } from "./lists.ts";
import { sellPlayer } from "./sales.ts";
import { boardSalutation } from "./talks.ts";
import { fewestToDeal, mostInSquad } from "./thin_squads.ts";
import { isWinterPeriod } from "./windows.ts";

/** In a week of an open window. */
function releaseClauseChance(clause: Money, value: Money): number {
  // The floor of 0.05 keeps a player of no value from dividing by zero. A clause of 6 for a value
  // of 3 gives 2, hence 0.12 a week; above 4 nobody comes.
  const ratio = clause / Math.max(0.05, value);
  if (ratio <= 1.8) return 0.3;
  if (ratio <= 2.5) return 0.12;
  return ratio <= 4 ? 0.04 : 0;
}

/** No club pays for a man so much weaker than its own. */
const furthestBelow = 2.2;

/** The most renowned club of the league that can and would pay the clause. */
function releaseClauseBuyer(career: Career, player: CareerPlayer): ClubId | undefined {
  const { world, contracts, club: own, league } = career;
  const { wage, clause = 0 } = contracts[player.id]!;
  // A buyer needs a place in its squad, a transfer budget that reaches the clause when stretched
  // by half, and room for his wage plus a tenth. With a budget of 10 it can pay a clause of up to
  // 15.
  const buyers = league.filter(
    (club) =>
      club !== own &&
      world.clubs[club] &&
      world.clubs[club].players.length < mostInSquad &&
      1.5 * clubFinanceProfile(club).transfer >= clause &&
      wageRoom(world, contracts, club) >= 1.1 * wage &&
      clubReputation(club) >= clubReputation(own) - 15 &&
      isGoodEnoughFor(club, player) &&
      player.ovr >= clubLevelOrDefault(club) - furthestBelow,
  );
  // Without buyers this is -Infinity and the search below finds nothing, which gives undefined.
  // Among equals the first in league order wins.
  const most = Math.max(...buyers.map(clubReputation));
  return buyers.find((club) => clubReputation(club) === most);
}

/** At most one of ours leaves by his clause in a week. */
export function triggerReleaseClauses(career: Career, week: Week): void {
  const { contracts, season, status } = career;
  // Checked once for the week, which is enough because at most one player goes.
  if (getOwnSquad(career).length <= fewestToDeal) return;
  for (const player of getOwnSquad(career)) {
    const clause = contracts[player.id]?.clause;
    // A clause of 0 counts as none.
    if (!clause || status[player.id]?.inj || findLoan(career, player.id) || hasJustJoined(career, player.id))
      continue;
    if (isLastGoalkeeper(career, player)) continue;
    // in the summer he costs nothing
    if (isWinterPeriod(career) && isContractExpiring(contracts, player.id, season)) continue;
    // Season, week and player id all enter the seed, so each player has his own draw each week and
    // players before him in the squad do not shift it.
    const seed = getSeasonSeed(career) ^ Math.imul(week, 461845907) ^ Math.imul(player.id, 3432918353);
    const chance = releaseClauseChance(clause, playerMarketValue(player, season));
    // The buyers are searched only after a lucky draw; otherwise this is false, which the next
    // line treats like no buyer.
    const buyer = new SeededRandom(seed).next() < chance && releaseClauseBuyer(career, player);
    if (!buyer) continue;
    sellPlayer(career, player.id, buyer, clause, week, { clause: true });
    const values = { player: player.name, clause: markMoney(clause) };
    const title = dualWith("{player}: serbest kalma bedeli", "{player}: release clause", values);
    const body = [
      boardSalutation(career),
      dualWith(
        "Oyuncunuz {player} için sözleşmesindeki {clause} serbest kalma bedelini yatırdık.",
        "We have paid the {clause} release clause in your player {player}'s contract.",
        values,
      ),
      dualText("Oyuncuyla anlaştık. Hayırlı olsun.", "We have agreed terms with the player. All the best."),
    ];
    pushInbox(career, week, "kulup", title, body, { club: buyer, verdict: "accepted" });
    // Keeps the limit of one a week, and ends the loop over a squad from which the sale has just
    // taken a player.
    return;
  }
}
