/*
 * Builds the list of facts on the back of a player's card, from his full name to his world awards.
 * One estimate of his ability, made for the club where he is now, feeds both the ability and the
 * potential line and says whose judgement it is. Facts that do not apply are passed to renderFacts
 * as false. Values are handed over as markup, so names and places are escaped here first.
 */
import type { Career } from "../../career/career.ts";
import { careerSeasonName } from "../../career/past_seasons.ts";
import { freeAgentClubId } from "../../career/whereabouts.ts";
import type { SeasonAwards } from "../../club/records.ts";
import { countryName, localizeBirthplace } from "../../i18n/countries.ts";
import { formatMoney } from "../../i18n/money.ts";
import { formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { ClubId } from "../../model/ids.ts";
import { estimateAbilityOfPlayer } from "../../transfers/scouting/estimate.ts";
import { contractOf } from "../../world_data/in_career/foreign_clubs.ts";
import { getPlayerCaps } from "../../world_data/in_career/international_caps.ts";
import { isSimPlayerId } from "../../world_data/living_world/sim_ids.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { playerMarketValue } from "../../world_data/people/values.ts";
import { contractEnd } from "../frame/contract_end.ts";
import { renderFacts } from "../frame/facts.ts";
import { currentAbilityText, isAtPeak, potentialText } from "../squad/ability_view.ts";

export function renderPlayerDetails(career: Career, player: CareerPlayer, club: ClubId): string {
  const { id, name, full, nat, place } = player;
  const seen = estimateAbilityOfPlayer(career, player, club);
  // Settling in is read only for players of the manager's own club. The row is left out on
  // undefined alone, so a value of 0 still shows.
  const settling = club === career.club ? career.fam.p[id] : undefined;
  // The year and the place are independent: without a year a dash stands before the place, and
  // without a place the year stands alone.
  const born = [player.born ? String(player.born) : "–", ...(place ? [localizeBirthplace(place)] : [])];
  // In the fog the judge is named beside the ability only if the estimate is a real range. When
  // both bounds are equal, the number stands without a name.
  const isJudged = seen.level === "report" || (seen.level === "fog" && seen.caLo !== seen.caHi);
  const potential = escapeHtml(potentialText(seen));
  const who = escapeHtml(seen.who);
  // For these two levels the potential is worded as somebody's estimate; for the others the name
  // stands alone. At his peak neither is added.
  const isOurs = seen.level === "own" || seen.level === "near";
  return renderFacts([
    [translate("Tam adı", "Full name"), escapeHtml(full ?? name)],
    [translate("Doğum", "Born"), escapeHtml(born.join(" · "))],
    [translate("Uyruk", "Nationality"), nat ? escapeHtml(countryName(nat)) : "–"],
    [translate("Milli takım", "International"), capsText(career, player)],
    settling !== undefined && [
      translate("Takıma uyum", "Settling in"),
      `${formatPercent(settling)} <small>${translate("maç oynadıkça artar", "rises with games played")}</small>`,
    ],
    [translate("Değeri", "Value"), `~${formatMoney(playerMarketValue(player, career.season))}`],
    [
      translate("Yetenek", "Ability"),
      `${currentAbilityText(seen)} <small>/ 200${isJudged ? ` · ${who}` : ""}</small>`,
    ],
    [
      translate("Potansiyel", "Potential"),
      isAtPeak(seen)
        ? potential
        : `${potential} <small>${isOurs ? translateWith("{who} tahmini", "{who}'s estimate", { who }) : who}</small>`,
    ],
    [translate("Sözleşme", "Contract"), contractText(career, player, club)],
    awardsFact(career, player),
  ]);
}

/**
 * Missing caps give a dash. Otherwise the English words follow the numbers: 1 gives "1 cap" and 3
 * give "3 caps". The text is escaped as a whole, after the team's name has been filled in.
 */
function capsText(career: Career, player: CareerPlayer): string {
  const caps = getPlayerCaps(career, player);
  if (!caps) return "–";
  const { team, a, g: goals } = caps;
  return escapeHtml(
    translateWith(
      "{team} · {caps} maç, {goals} gol",
      "{team} · {caps} {caps:cap|caps}, {goals} {goals:goal|goals}",
      { team: localizeBirthplace(team), caps: a, goals },
    ),
  );
}

/**
 * The club decides first: a free agent is called so without a look at any contract. For the others
 * a missing end shows as a dash.
 */
function contractText(career: Career, { id }: CareerPlayer, club: ClubId): string {
  if (club === freeAgentClubId) return translate("Serbest", "Free agent");
  const until = contractOf(career, id)?.until;
  return until ? contractEnd(career, until) : "–";
}

/** A line for each kind of award that he has won. */
function awardsFact(career: Career, { id }: CareerPlayer): [string, string] | false {
  const { worldAwards = [] } = career;
  // Award entries are keyed by a letter and the id, so id 12 is "l12" for a simulated player and
  // "w12" for anyone else. A key with the wrong letter would match no award.
  const key = `${isSimPlayerId(id) ? "l" : "w"}${id}`;
  // For the two single awards the first entry is the winner, and an empty list simply has none. A
  // place anywhere in the eleven counts.
  const kinds: [label: string, won: (awards: SeasonAwards) => boolean][] = [
    [translate("Yılın oyuncusu", "Player of the year"), ({ player }) => player[0]?.key === key],
    [translate("Yılın genç oyuncusu", "Young player of the year"), ({ young }) => young[0]?.key === key],
    [translate("Yılın 11'i", "Team of the year"), ({ xi }) => xi.some((entry) => entry.key === key)],
  ];
  // One line gathers all seasons of a kind, such as "Team of the year 2026-27, 2027-28". A kind
  // that he has not won adds no line, and without any line the whole fact becomes false.
  const lines = kinds.flatMap(([label, won]) => {
    const seasons = worldAwards.filter(won).map(({ season }) => careerSeasonName(career, season));
    return seasons.length ? [`${label} ${seasons.join(", ")}`] : [];
  });
  return lines.length > 0 && [translate("Dünya ödülleri", "World awards"), lines.join("<br>")];
}
