/*
 * Writes the history section of a club's profile from the best source there is: a written profile,
 * then what is known of its league abroad, then the nation of the career, and at last one fixed
 * sentence for small cup sides. The assembled sentences are filled with values that are already
 * markup, so they go out unescaped, whereas the texts of a written profile are escaped on the way.
 * Rivals are gathered as club ids in each branch and turned into links in one place.
 */
import type { Career } from "../../career/career.ts";
import { getClubHistoryRows } from "../../career/club_history.ts";
import { getClubLeagueName } from "../../career/pyramid/league_names.ts";
import { seasonNameAt } from "../../competitions/calendar/season_names.ts";
import { cityName } from "../../i18n/city_names.ts";
import { nationalCupName } from "../../i18n/competitions.ts";
import { translate } from "../../i18n/translate.ts";
import { type TextValues, translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { clubProfile } from "../../model/club_profile.ts";
import { type BuiltInClub, findClub } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { clubFileOf, type ForeignLeagueInfo } from "../../profiles/club_abroad.ts";
import { clubToday } from "../../profiles/club_today.ts";
import { isDerby } from "../../world_data/derbies.ts";
import type { Nation } from "../../world_data/people/records.ts";
import { namesLanguageOfCountry, profileCountryName } from "../../world_data/world_queries.ts";
import { getWorldIndex, homeCountry } from "../../world_data/world_store.ts";
import { clubLink } from "./links.ts";
import { cityOfClub, inLanguage } from "./pieces.ts";

/** Where a club comes from, what it is like, and whom it cannot stand. */
export function renderClubHistory(career: Career, club: BuiltInClub, abroad?: ForeignLeagueInfo): string {
  const profile = clubProfile(club.id, clubToday(career, club.id));
  if (profile) {
    const { story, culture, rivals = [] } = profile;
    // The set keeps a rival from appearing twice when he is both written down and a derby in the
    // league; written ones come first. Ids that the registry does not know are dropped below.
    const derbies = new Set([...rivals, ...career.league.filter((other) => isDerby(club.id, other))]);
    return (
      section(translate("Hikâye", "Story"), story) +
      section(translate("Kültür", "Culture"), culture) +
      derby([...derbies].filter(findClub))
    );
  }
  const { nation } = career.world;
  // Asked before the nation, because in a career with a nation a club abroad would otherwise be
  // described as one of that nation's.
  if (abroad) return shortStory(storyAbroad(career, club, abroad)) + derby(neighboursOf(club, abroad));
  if (nation) return shortStory(storyAtHome(career, club, nation)) + derby(rivalsInNation(nation, club.id));
  return shortStory(storyOfSmallClub(club));
}

/** A text of fewer letters is not worth two columns. */
const longText = 320;

function section(title: string, text: string): string {
  // A text of 319 letters stays in one column, one of 320 gets two.
  const look = text.length < longText ? "" : ' class="columns"';
  // An empty text gives an empty string, so no heading stands over nothing.
  return text && `<h2 class="heading">${title}</h2><p${look}>${escapeHtml(text)}</p>`;
}

const shortStory = (story: string): string =>
  `<h2 class="heading">${translate("Hikâye", "Story")}</h2><p>${story}</p>`;

function derby(rivals: readonly ClubId[]): string {
  if (rivals.length === 0) return "";
  return `<h2 class="heading">${translate("Rakipler", "Rivals")}</h2><p class="rivals">${rivals.map(clubLink).join("")}</p>`;
}

/**
 * Town and cup are escaped here because the finished sentence goes out as markup.
 */
const storyOfSmallClub = ({ id, city }: BuiltInClub): string =>
  translateWith(
    "{club}, {city} kulübü. {cup:loc} karşılaşılan alt lig kulüplerinden.",
    "{club} is a club from {city}, one of the lower-league sides met in the {cup}.",
    {
      club: clubNameMarkup(id),
      city: escapeHtml(cityName(city)),
      cup: escapeHtml(nationalCupName(homeCountry)),
    },
  );

/** As markup, for the sentences below. */
function originOf(club: BuiltInClub, country: CountryId, league: string) {
  // Not every club has a file with a year. The phrase brings its own space and brackets, so that
  // "from Leeds (founded 1900)" and "from Leeds" both read well.
  const year = clubFileOf(club.id)?.founded;
  return {
    club: clubNameMarkup(club.id),
    city: cityOfClub(club, country),
    founded: year ? translateWith(" (kuruluş {year})", " (founded {year})", { year }) : "",
    league: inLanguage(namesLanguageOfCountry(country), league),
    country: escapeHtml(profileCountryName(country)),
  };
}

function storyAtHome(career: Career, club: BuiltInClub, nation: Nation): string {
  const origin = originOf(club, nation.id, getClubLeagueName(career, club.id));
  // Without a town the usual sentence would have a gap after "from".
  if (!origin.city) return storyWithoutTown(origin);
  return translateWith(
    "{club}, {city} kulübü{founded}. Bu sezon oynadığı lig: {league} ({country}).",
    "{club} is a club from {city}{founded}. This season's league: {league} ({country}).",
    origin,
  );
}

const storyWithoutTown = (origin: TextValues): string =>
  translateWith(
    "{club}{founded}, {country} futbolunun {league} kulüplerinden.",
    "{club}{founded} is one of the {league} clubs in {country}.",
    origin,
  );

function storyAbroad(
  career: Career,
  club: BuiltInClub,
  { country, title, place }: ForeignLeagueInfo,
): string {
  const origin = originOf(club, country, title);
  const beginning = origin.city
    ? translateWith(
        "{club}, {city} kulübü{founded}. {country} futbolunun {league} kulüplerinden.",
        "{club} is a club from {city}{founded}, one of the {league} clubs in {country}.",
        origin,
      )
    : storyWithoutTown(origin);
  // A place of 0 or less means there is no standing to tell, so the sentence is left out.
  const now = place > 0 ? translateWith("Bu sezon {place}. sırada.", "Currently {place:th}.", { place }) : "";
  // Empty parts are removed before joining, or they would leave double spaces.
  return [beginning, now, titlesOfCareer(career, club.id, country)].filter(Boolean).join(" ");
}

function titlesOfCareer(career: Career, id: ClubId, country: CountryId): string {
  // Only first place in the top tier of this country counts; winning a lower tier is no title
  // here.
  const titles = getClubHistoryRows(career, id).filter(
    ({ k, tier, pos }) => k === country && tier === 1 && pos === 1,
  );
  if (titles.length === 0) return "";
  // A single title names its season, several give only their number.
  return titles.length === 1
    ? translateWith(
        "Kariyer boyunca {season} sezonunda ligin şampiyonu oldu.",
        "League champions in {season} during your career.",
        { season: seasonNameAt(id, titles[0]!.s) },
      )
    : translateWith(
        "Kariyer boyunca {n} kez ligin şampiyonu oldu.",
        "League champions {n} times during your career.",
        { n: titles.length },
      );
}

/** The best clubs of the same town. */
function neighboursOf(club: BuiltInClub, { country }: ForeignLeagueInfo): ClubId[] {
  // Without a town there is nothing to compare, and clubs that also lack one could match each
  // other below.
  if (!cityOfClub(club, country)) return [];
  // An index that is not loaded, or does not have the country, gives no neighbours rather than an
  // error.
  const leagues = getWorldIndex()?.countries.find(({ id }) => id === country)?.leagues ?? [];
  // Ids without a registered club fall out here. Of the clubs in the same town, the three with the
  // highest level remain, the strongest first.
  return leagues
    .flatMap(({ clubs }) => clubs.flatMap(({ id }) => findClub(id) ?? []))
    .filter(({ id, city }) => id !== club.id && city === club.city)
    .sort((a, b) => b.level - a.level)
    .slice(0, 3)
    .map(({ id }) => id);
}

function rivalsInNation({ big, derbies }: Nation, club: ClubId): ClubId[] {
  // The big clubs are rivals of one another only, so that group counts just for its own members,
  // along with each derby group the club belongs to.
  const groups = [...(big.includes(club) ? [big] : []), ...derbies.filter((group) => group.includes(club))];
  // For club A, with A, B and C as the big ones and derbies A-B and A-D, this gives B, C and D: B
  // once, and A itself left out.
  return [...new Set(groups.flat())].filter((other) => other !== club);
}
