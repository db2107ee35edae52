/*
 * Supplies the wording for an offer from a club in another country: the letter's title and text, a
 * line on the club's league, the manager's standing there and when the job would start. The
 * functions don't call on one another's results; each takes the offer and, where needed, the
 * career, and returns text or markup without changing either.
 */
import type { Career } from "../../career/career.ts";
import type { OfferAbroad } from "../../club/manager/offers_abroad.ts";
import { describeReputation } from "../../club/manager/reputation.ts";
import { adjustRepForCountry } from "../../club/manager/reputation_abroad.ts";
import { countryName } from "../../i18n/countries.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { teamStarsMarkup } from "../../markup/stars.ts";
import type { ClubId } from "../../model/ids.ts";
import { foreignClubLeagueInfo } from "../../profiles/club_abroad.ts";
import { playsOtherYear } from "../../world_data/foreign_leagues/calendar_change.ts";
import { buildAnyClubTeam } from "../../world_data/in_career/foreign_clubs.ts";
import type { AbroadSeasonOutcome } from "../../world_data/records.ts";

/* What is different about an offer from another country. */

export function offerAbroadTexts({ poach, country: code }: OfferAbroad): { title: string; text: string } {
  // The Turkish sentences need the country in the dative, which {country:dat} asks for; the
  // English ones take the bare name.
  const country = countryName(code);
  return poach
    ? {
        title: translate("Seni istiyoruz", "We want you"),
        text: translateWith(
          "Başarın sınırları aştı; teknik direktörlüğümüzü sana teklif ediyoruz. Kabul edersen kariyerin {country:dat} taşınır: yeni lig, yeni kadro, yeni basın.",
          "Your success has crossed borders. We are offering you the job of head coach. If you accept, your career moves to {country}: a new league, a new squad, a new press.",
          { country },
        ),
      }
    : {
        title: translate("Teknik direktörlük teklifi", "Head coach offer"),
        text: translateWith(
          "Teknik direktörlüğümüzü sana teklif ediyoruz. Kabul edersen kariyerin {country:dat} taşınır: yeni lig, yeni kadro, yeni basın.",
          "We are offering you the job of head coach. If you accept, your career moves to {country}: a new league, a new squad, a new press.",
          { country },
        ),
      };
}

/** Markup: its league, and its stars once its players are known. */
export function clubAbroadLine(career: Career, { club, country }: OfferAbroad): string {
  const info = foreignClubLeagueInfo(career, club);
  if (!info) return "";
  const { title: league, tier, place, lang } = info;
  const last = career.abroad?.countries.find(({ id }) => id === country)?.last;
  const values = { league, place };
  // Without a place only the league is named. Otherwise promotion is asked about before
  // relegation, and a club with neither just gets its place. A second-tier club that came 2nd and
  // is listed in up reads "promoted in 2nd"; with no record of last season it would read plain
  // "2nd".
  const line = !place
    ? league
    : tier > 1 && last?.up.includes(club)
      ? translateWith("{league} · {place}. sırayla yükseldi", "{league} · promoted in {place:th}", values)
      : isRelegated(tier, club, last)
        ? translateWith("{league} · {place}. sırada, küme düştü", "{league} · {place:th}, relegated", values)
        : translateWith("{league} · {place}. sırada", "{league} · {place:th}", values);
  const team = buildAnyClubTeam(career, club);
  const stars = team ? ` · ${translate("kadro", "squad")} ${teamStarsMarkup(team)}` : "";
  // League and place are plain text and are escaped here. The stars are markup already and stay
  // outside the span that carries the league's language.
  return `<span lang="${lang}">${escapeHtml(line)}</span>${stars}`;
}

function isRelegated(tier: number, club: ClubId, last: AbroadSeasonOutcome | undefined): boolean {
  // The top tier is judged by the list of clubs going down, lower tiers by the recorded moves.
  // From tier 2 a move to 3 is a relegation, since 3 > 2, while a move to 1 is not. Without a
  // record the answer is no.
  if (tier === 1) return last?.down.includes(club) ?? false;
  return last?.moves?.some(([mover, to]) => mover === club && to > tier) ?? false;
}

/** What the manager is worth there. */
export function reputationAbroad(career: Career, { country }: OfferAbroad): string {
  // The reputation is adjusted to the country before it is put into words, so the same manager may
  // be described differently in two places.
  return translateWith("{country:loc} {words}", "in {country}: {words}", {
    country: countryName(country),
    words: describeReputation(adjustRepForCountry(career, country)),
  });
}

/** Nothing where the year turns with the manager's. */
export function startAbroad({ abroad }: Career, { country }: OfferAbroad): string | undefined {
  // A career without any record of leagues abroad gets undefined too.
  return abroad && playsOtherYear(abroad, country)
    ? translate("oradaki sezon bitince", "once the season there has ended")
    : undefined;
}
