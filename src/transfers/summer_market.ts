/*
 * Finds clubs for free agents who are too valuable to be left unattached when the season starts.
 * The dearest choose first: a club of the league that wants the player is preferred, and a club
 * abroad is the fallback. A home signing gets a contract before he joins the squad, so later
 * players meet the wage bill and squad that earlier ones left behind. The results are gathered as
 * lines and sent as one message.
 */
import { type Career, getSeasonSeed } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import { getClubName } from "../model/club_registry.ts";
import type { ClubId, Money, PlayerId } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { simBuyerClubs } from "../world_data/living_world/market_abroad.ts";
import { clubMoneyScale } from "../world_data/people/club_finances.ts";
import { contractYearsForAge, fairWage, roundWage, wageRoom } from "../world_data/people/contracts.ts";
import { lineOf, lineQuota, lineRatings } from "../world_data/people/lines.ts";
import { freeAgentClubId, movePlayerToClub } from "../world_data/people/player_places.ts";
import { mostWorthOfFreeAgent } from "../world_data/people/players.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { ageIn, isGoodEnoughFor, playerMarketValue } from "../world_data/people/values.ts";
import { giveToForeignWorld } from "./crossings.ts";
import { clubNameWithCountry } from "./talks.ts";

/**
 * A squad of 29 can still take one more; at 30 it is full.
 */
const mostInSquad = 30;

/**
 * Before the season begins, whoever is worth a fee has found a club, at home or abroad: else the first to tap would get
 * for nothing what others pay millions for.
 */
export function placeFreeStars(career: Career, lastClubs: ReadonlyMap<PlayerId, ClubId>): void {
  const { world, contracts, season, transfers, league } = career;
  const random = new SeededRandom(getSeasonSeed(career) ^ 0x3c6ef372);
  // The first club of the league sets the money scale for everyone, so the league must not be
  // empty.
  const most = mostWorthOfFreeAgent * clubMoneyScale(league[0]!);
  // Mapping makes a new list, so moving players out of the free ones during the loop can't upset
  // it.
  const stars = world.free
    .map((player) => ({ player, value: playerMarketValue(player, season) }))
    .filter(({ value }) => value > most)
    .sort((a, b) => b.value - a.value);
  const lines: DualTextMarker[] = [];
  for (const { player } of stars) {
    const { id, name } = player;
    const left = lastClubs.get(id);
    // The club that has just let him go doesn't take him back.
    const atHome = random.pick(league.filter((club) => club !== left && wants(career, club, player)));
    const to = atHome ?? random.pick(simBuyerClubs(player, season, 6, true));
    // With no taker at home or abroad he stays a free agent, and no move is recorded.
    if (!to) continue;
    transfers.moves.push({ player: id, name, from: freeAgentClubId, to, fee: 0, round: 0 });
    if (atHome) {
      contracts[id] = {
        wage: wageAt(career, to, player),
        until: season + contractYearsForAge(ageIn(season, player)),
      };
      movePlayerToClub(world, id, to);
    } else {
      giveToForeignWorld(career, id, to);
    }
    const values = { player: name, club: clubNameWithCountry(to) };
    lines.push(
      left
        ? dualWith("{player} ({from}) → {club}", "{player} ({from}) → {club}", {
            ...values,
            from: getClubName(left),
          })
        : dualWith("{player} → {club}", "{player} → {club}", values),
    );
  }
  if (lines.length) report(career, lines);
}

const mostLines = 8;

function report(career: Career, lines: readonly DualTextMarker[]): void {
  // With 11 lines the first 8 are shown, then "3 more"; with 8 or fewer the closing line is left
  // out. As lines come in order of value, the cut hides the least valuable.
  const more = lines.length - mostLines;
  const title = dualText("Kulüpsüz yıldızlar kapışıldı", "Free stars snapped up");
  pushInbox(career, 0, "basin", title, [
    dualText(
      "Kulüplerinin bıraktığı yıldızlar sezon başlamadan kulüp buldu:",
      "Stars released by their clubs have found new ones before the season:",
    ),
    ...lines.slice(0, mostLines),
    ...(more > 0 ? [dualWith("ve {n} oyuncu daha.", "and {n} more.", { n: more })] : []),
  ]);
}

function wageAt({ season }: Career, club: ClubId, player: CareerPlayer): Money {
  const scale = clubMoneyScale(club);
  // A fifth of the club's scale is the floor: at scale 2 a fair wage of 0.3 becomes 0.4 before
  // rounding.
  return roundWage(Math.max(0.2 * scale, fairWage(player, season, scale)), scale);
}

/** A computer club that he would start for, and that can pay him. */
function wants(career: Career, club: ClubId, player: CareerPlayer): boolean {
  const { world, contracts, club: own } = career;
  const squad = world.clubs[club];
  // The manager's own club is ruled out here, so nobody is signed on his behalf.
  if (!squad || club === own || squad.players.length >= mostInSquad) return false;
  // An equal rating counts against him. With a quota of 4, three such players leave him a place
  // and four don't.
  const better = lineRatings(squad.players, lineOf(player)).filter((ovr) => ovr >= player.ovr);
  return (
    better.length < lineQuota[lineOf(player)] &&
    isGoodEnoughFor(club, player) &&
    wageRoom(world, contracts, club) >= wageAt(career, club, player)
  );
}
