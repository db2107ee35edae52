/*
 * Lists a club's players in one table per position group, strongest first. The order and the stars
 * rest on what estimateAbilityOfPlayer returns for this career, and the stars span the low and
 * high end of that estimate. The squad lookup is shared: it also decides whether the yearbook has
 * a squad tab and supplies the team style on the coach's page.
 */
import type { Career } from "../../career/career.ts";
import { formatShortMoney } from "../../i18n/money.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { playerNameMarkup } from "../../markup/markup.ts";
import { estimatedStarsSvg } from "../../markup/stars.ts";
import { abilityStars } from "../../model/ability.ts";
import type { BuiltInClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { PositionGroup } from "../../model/positions.ts";
import { estimateAbilityOfPlayer } from "../../transfers/scouting/estimate.ts";
import { simClubSquad } from "../../world_data/living_world/people_abroad.ts";
import type { ClubSquad } from "../../world_data/people/records.ts";
import { ageIn, playerMarketValue } from "../../world_data/people/values.ts";
import { rowLink } from "../frame/links.ts";

const lineTitles = makeTranslatedObject<PositionGroup>(
  { GK: "Kaleciler", DF: "Defans", MF: "Orta saha", FW: "Hücum" },
  { GK: "Goalkeepers", DF: "Defenders", MF: "Midfielders", FW: "Forwards" },
);

/** At home or abroad; nothing while its players are unknown. */
export const squadOfClub = ({ world }: Pick<Career, "world">, club: ClubId): ClubSquad | undefined =>
  world.clubs[club] ?? simClubSquad(club);

export function renderClubSquad(career: Career, { id: club }: BuiltInClub): string {
  const { season } = career;
  const squad = squadOfClub(career, club)?.players ?? [];
  if (squad.length === 0)
    return `<p class="soft">${translate("Kadro bilgisi yok.", "No squad information.")}</p>`;
  // One sort before the split is enough, since flatMap below keeps this order within each group.
  // Equal estimates are settled by ovr: two players at ca 70 with ovr 69 and 72 are listed with
  // the 72 first.
  const known = squad
    .map((player) => ({ player, seen: estimateAbilityOfPlayer(career, player, club) }))
    .sort((a, b) => b.seen.ca - a.seen.ca || b.player.ovr - a.player.ovr);
  // The key order of lineTitles runs from goalkeepers to forwards and sets the order of the
  // tables.
  const lines = (Object.keys(lineTitles) as PositionGroup[]).map((line) => {
    const rows = known.flatMap(({ player, seen }) => {
      if (player.pos !== line) return [];
      // Both ends of the estimate are turned into stars separately, so an uncertain player shows a
      // range instead of one firm value.
      const stars = estimatedStarsSvg(abilityStars(seen.caLo), abilityStars(seen.caHi));
      return `<tr${rowLink("pp", player.id)}><td class="num">${player.no || "–"}</td><td class="wide"><b>${playerNameMarkup(player)}</b></td><td class="num">${ageIn(season, player)}</td><td>${stars}</td><td class="num">${formatShortMoney(playerMarketValue(player, season))}</td></tr>`;
    });
    // A group without players loses its heading as well.
    return rows.length > 0
      ? `<h2 class="heading">${lineTitles[line]}</h2><table class="table"><tbody>${rows.join("")}</tbody></table>`
      : "";
  });
  return lines.join("");
}
