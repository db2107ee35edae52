import type { Career } from "../../career/career.ts";
import { getClubHistoryRows } from "../../career/club_history.ts";
import { getClubLeagueName } from "../../career/pyramid/league_names.ts";
import { cityName } from "../../i18n/city_names.ts";
import { nationalCupName } from "../../i18n/competitions.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clubProfile } from "../../model/club_profile.ts";
import { type BuiltInClub, findClub } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { clubFileOf, type ForeignLeagueInfo } from "../../profiles/club_abroad.ts";
import type { Nation } from "../../world_data/people/records.ts";
import { profileCountryName } from "../../world_data/world_queries.ts";
import { getWorldIndex, homeCountry } from "../../world_data/world_store.ts";
import { clubLink } from "./links.ts";
import { cityOfClub } from "./pieces.ts";

/** Where a club comes from, what it is like, and whom it cannot stand. */
export function renderClubHistory(career: Career, club: BuiltInClub, abroad?: ForeignLeagueInfo): string {
  const profile = clubProfile(club.id);
  if (profile) {
    const { story, culture, rivals = [] } = profile;
    return (
      section(translate("Hikâye", "Story"), story) +
      section(translate("Kültür", "Culture"), culture) +
      derby(rivals.filter(findClub))
    );
  }
  const title = translate("Hikâye", "Story");
  if (abroad) return section(title, storyAbroad(career, club, abroad)) + derby(neighboursOf(club, abroad));
  const { nation } = career.world;
  if (!nation) return section(title, storyOfSmallClub(club));
  return section(title, storyAtHome(career, club)) + derby(rivalsInNation(nation, club.id));
}

/** A text of fewer letters is not worth two columns. */
const longText = 320;

function section(title: string, text: string): string {
  const look = text.length < longText ? "" : ' class="columns"';
  return text && `<h2 class="heading">${title}</h2><p${look}>${escapeHtml(text)}</p>`;
}

function derby(rivals: readonly ClubId[]): string {
  if (rivals.length === 0) return "";
  return `<h2 class="heading">${translate("Derbi", "Derby")}</h2><p class="rivals">${rivals.map(clubLink).join("")}</p>`;
}

const foundedIn = (id: ClubId): string => {
  const year = clubFileOf(id)?.founded;
  return year ? translateWith(" (kuruluş {year})", " (founded {year})", { year }) : "";
};

const storyOfSmallClub = ({ name, city }: BuiltInClub): string =>
  translateWith(
    "{club}, {city} kulübü. {cup:loc} karşılaşılan alt lig kulüplerinden.",
    "{club} is a club from {city}, one of the lower-league sides met in the {cup}.",
    { club: name, city: cityName(city), cup: nationalCupName(homeCountry) },
  );

function storyAtHome(career: Career, { id, name, city }: BuiltInClub): string {
  return translateWith(
    "{club}, {city} kulübü{founded}. Bu sezon oynadığı lig: {league}.",
    "{club} is a club from {city}{founded}. This season's league: {league}.",
    { club: name, city: cityName(city), founded: foundedIn(id), league: getClubLeagueName(career, id) },
  );
}

function storyAbroad(
  career: Career,
  club: BuiltInClub,
  { country, title, place }: ForeignLeagueInfo,
): string {
  const { id, name } = club;
  const city = cityOfClub(club, country) && cityName(club.city);
  const values = {
    club: name,
    city,
    founded: foundedIn(id),
    country: profileCountryName(country),
    league: title,
  };
  const beginning = city
    ? translateWith(
        "{club}, {city} kulübü{founded}. {country} futbolunun {league} kulüplerinden.",
        "{club} is a club from {city}{founded}, one of the {league} clubs in {country}.",
        values,
      )
    : translateWith(
        "{club}{founded}, {country} futbolunun {league} kulüplerinden.",
        "{club}{founded} is one of the {league} clubs in {country}.",
        values,
      );
  const now = place > 0 ? translateWith("Bu sezon {place}. sırada.", "Currently {place:th}.", { place }) : "";
  return [beginning, now, titlesOfCareer(career, id, country)].filter(Boolean).join(" ");
}

function titlesOfCareer(career: Career, id: ClubId, country: CountryId): string {
  const titles = getClubHistoryRows(career, id).filter(
    ({ k, tier, pos }) => k === country && tier === 1 && pos === 1,
  );
  if (titles.length === 0) return "";
  return titles.length === 1
    ? translateWith(
        "Kariyer boyunca {season} sezonunda ligin şampiyonu oldu.",
        "League champions in {season} during your career.",
        { season: seasonLabel(titles[0]!.s) },
      )
    : translateWith(
        "Kariyer boyunca {n} kez ligin şampiyonu oldu.",
        "League champions {n} times during your career.",
        { n: titles.length },
      );
}

/** The best clubs of the same town. */
function neighboursOf(club: BuiltInClub, { country }: ForeignLeagueInfo): ClubId[] {
  if (!cityOfClub(club, country)) return [];
  const leagues = getWorldIndex()?.countries.find(({ id }) => id === country)?.leagues ?? [];
  return leagues
    .flatMap(({ clubs }) => clubs.flatMap(({ id }) => findClub(id) ?? []))
    .filter(({ id, city }) => id !== club.id && city === club.city)
    .sort((a, b) => b.level - a.level)
    .slice(0, 3)
    .map(({ id }) => id);
}

function rivalsInNation({ big, derbies }: Nation, club: ClubId): ClubId[] {
  const groups = [...(big.includes(club) ? [big] : []), ...derbies.filter((group) => group.includes(club))];
  return [...new Set(groups.flat())].filter((other) => other !== club);
}
