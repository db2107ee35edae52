/*
 * Moves some of the most valuable players of the country's other clubs to clubs abroad and reports
 * it in the inbox. Candidates are filtered, sorted by value and tried in turn, with a random draw
 * deciding who goes. Each sale is first recorded in the season's moves, then carried out, then
 * turned into a report line. The number of lines doubles as the count of sales, so it also tells
 * when to stop and which message to send.
 */
import { type Career, getSeasonSeed } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { listPyramidClubs } from "../career/pyramid/tiers.ts";
import { findLoan } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { getClubName } from "../model/club_registry.ts";
import type { ClubId, Week } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { currentForeignSim } from "../world_data/in_career/world_in_step.ts";
import { simBuyerClubs } from "../world_data/living_world/market_abroad.ts";
import { clubMoneyScale } from "../world_data/people/club_finances.ts";
import { ageIn, playerMarketValue } from "../world_data/people/values.ts";
import { giveToForeignWorld } from "./crossings.ts";
import { clubNameWithCountry } from "./talks.ts";
import { canLetGo } from "./thin_squads.ts";

const mostWanted = 40;
const oldestWanted = 29;

/** Clubs abroad take some of the best whom the country's computer clubs have. */
export function sellStarsAbroad(career: Career, week: Week, most: number): void {
  // Without a running foreign world there is nobody to sell to.
  if (!currentForeignSim(career)) return;
  const { world, club: own, season, transfers, status } = career;
  // The seed comes from season and week, so each week has its own run of draws.
  const random = new SeededRandom(getSeasonSeed(career) ^ Math.imul(week + 57, 625341585));
  // The bar follows the manager's club: at a scale of 2 a player must be worth 3, and below a
  // scale of 0.05 the bar stays at 0.075.
  const least = 1.5 * Math.max(0.05, clubMoneyScale(own));
  // nobody goes in the season in which he came
  const summer = (career.xfers ?? []).filter((move) => move.season === season);
  // Moves of this season can be in the current list or already in the archive, so both are joined.
  const arrived = new Set([...transfers.moves, ...summer].map(({ player }) => player));
  const stars = listPyramidClubs(career)
    .filter((club) => club !== own)
    .flatMap((club) => (world.clubs[club]?.players ?? []).map((player) => ({ player, club })))
    .map((star) => ({ ...star, value: playerMarketValue(star.player, season) }))
    .filter(({ player, value }) => value >= least && ageIn(season, player) <= oldestWanted)
    .filter(
      ({ player }) => !findLoan(career, player.id) && !arrived.has(player.id) && !status[player.id]?.inj,
    )
    .sort((a, b) => b.value - a.value)
    .slice(0, mostWanted);
  const lines: DualTextMarker[] = [];
  const buyers = new Set<ClubId>();
  // Dearest first, so when the limit cuts the loop short it is the cheaper players who stay.
  for (const { player, club, value } of stars) {
    if (lines.length >= most) break;
    // Each candidate has a chance of about 18 in 100. The draw comes first, so the squad check
    // runs just for those who pass it.
    if (random.next() > 0.18 || !canLetGo(career, club, player)) continue;
    // A club that has bought in this call is struck from the list, so no buyer appears twice in
    // one report.
    const buyer = random.pick(simBuyerClubs(player, season, 6).filter((id) => !buyers.has(id)));
    if (!buyer) continue;
    buyers.add(buyer);
    const { id, name } = player;
    // Between 95% and 135% of his value, to one decimal: a value of 10 and a draw of 0.5 give
    // 11.5.
    const fee = Math.round(value * (0.95 + 0.4 * random.next()) * 10) / 10;
    transfers.moves.push({ player: id, name, from: club, to: buyer, fee, round: week });
    giveToForeignWorld(career, id, buyer);
    const values = {
      player: name,
      from: getClubName(club),
      to: clubNameWithCountry(buyer),
      fee: markMoney(fee),
    };
    lines.push(dualWith("{player}: {from} → {to}, {fee}.", "{player}: {from} → {to}, {fee}.", values));
  }
  if (!lines.length) return;
  if (lines.length === 1) {
    // The single sale is the last move pushed above; a move added after it would put the wrong
    // name in the title.
    const { name: who, to } = transfers.moves.at(-1)!;
    const title = dualWith("{who:gen} yeni adresi {club}", "A new address for {who}: {club}", {
      who,
      club: getClubName(to),
    });
    pushInbox(career, week, "basin", title, lines);
    return;
  }
  pushInbox(career, week, "basin", dualText("Yıldızlar yurt dışına gitti", "Stars head abroad"), [
    dualWith(
      "Ülkemizin diğer kulüplerinden yurt dışına {n} transfer:",
      "{n} {n:transfer|transfers} from other clubs of our country to clubs abroad:",
      { n: lines.length },
    ),
    ...lines,
  ]);
}
