/*
 * Finds the few players, clubs, coaches, leagues and cups offered under the field in the top bar.
 * quickSearch folds the text once and hands it to a finder for each kind; only the coaches are
 * sought by a search of their own, which gets the text as written. Players and clubs are ranked
 * before they are cut to their number, while leagues and cups keep the order of their lists. The
 * results are plain data, drawn and opened elsewhere by kind and id.
 */
import type { Career } from "../../career/career.ts";
import { getLeagueDisplayName } from "../../career/club_history.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getLeagueName } from "../../career/pyramid/league_names.ts";
import { listLeagueTiers } from "../../career/pyramid/tiers.ts";
import { freeAgentClubId } from "../../career/whereabouts.ts";
import { europeanCupIds } from "../../competitions/calendar/european_calendar.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { positionAbbreviation } from "../../i18n/position_labels.ts";
import { translate } from "../../i18n/translate.ts";
import { rateMainRole } from "../../model/ability.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { mainRole } from "../../model/positions.ts";
import { buildClubSearchRows, listLeaguesAbroad } from "../../profiles/search_clubs.ts";
import { searchCoaches } from "../../profiles/search_coaches.ts";
import { markNamed, type PlayerIndex, playersAbroad, playersAtHome } from "../../profiles/search_index.ts";
import { firstOf, foldedName, foldSearchText } from "../../profiles/search_text.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { profileCountryName } from "../../world_data/world_queries.ts";
import { listHeldCups } from "../cups/cups_page.ts";

/**
 * One shape for the five kinds. The kind and id together must be enough to open the page, and the
 * texts are not escaped until the row is drawn.
 */
export interface QuickSearchHit {
  /** player, club, coach, league or cup */
  kind: "p" | "c" | "t" | "l" | "k";
  /** of a league its country and its own id, "eng/eng2"; of a cup where it is shown, "euro/uel" */
  id: string;
  name: string;
  /**
   * The small text under the name. For leagues and cups it is searched as well, so a country's
   * name finds its leagues.
   */
  sub: string;
  /** whose crest stands beside it */
  club?: ClubId;
}

export type QuickSearchHits = Record<"players" | "clubs" | "coaches" | "leagues" | "cups", QuickSearchHit[]>;

/**
 * At most 19 rows together.
 */
const most = { players: 6, clubs: 4, coaches: 3, leagues: 3, cups: 3 } as const;

export const shortestQuery = 2;

/** The best few of everything that bears the text in its name. */
export function quickSearch(career: Career, q: string): QuickSearchHits {
  // The length is measured after trimming and folding, so a letter with spaces around it still
  // finds nothing.
  const text = foldSearchText(q.trim());
  if (text.length < shortestQuery) return { players: [], clubs: [], coaches: [], leagues: [], cups: [] };
  return {
    players: findPlayers(career, text),
    clubs: findClubs(career, text),
    coaches: searchCoaches(career, { q, limit: most.coaches }, false).rows.map(({ id, name, club }) => ({
      kind: "t",
      id,
      name,
      sub: findClub(club)?.name ?? translate("Kulüpsüz", "Without a club"),
      ...(club && { club }),
    })),
    leagues: findLeagues(career, text),
    cups: findCups(career, text),
  };
}

/** Those of the career's country first: he can meet them any day. */
function findPlayers(career: Career, text: string): QuickSearchHit[] {
  // Those at home fill the places first: if four are found, two remain for players abroad, and
  // with six nobody abroad is looked at. Until the index abroad is there, the ones at home have to
  // do.
  const home = playersAtHome(career);
  const rate = (i: number): number => rateMainRole(home.players[i] as CareerPlayer, career.season);
  const near = bestNamed(home, text, most.players, rate);
  const abroad = playersAbroad();
  const room = most.players - near.length;
  if (!abroad || room === 0) return near;
  return [...near, ...bestNamed(abroad, text, room, (i) => abroad.players[i]!.ovr)];
}

/**
 * The position i ties a mark to its player, squad and age, so it is kept through the sorting.
 * Ratings are worked out only for those whose name matches.
 */
function bestNamed(
  index: PlayerIndex,
  text: string,
  count: number,
  rate: (i: number) => number,
): QuickSearchHit[] {
  const found: { i: number; rating: number }[] = [];
  markNamed(index, text).forEach((mark, i) => {
    if (mark) found.push({ i, rating: rate(i) });
  });
  // The higher rating comes first: for 80 against 75 the comparison gives -5.
  return firstOf(found, count, (a, b) => b.rating - a.rating).map(({ i }) => playerHit(index, i));
}

function playerHit({ players, squads, ages }: PlayerIndex, i: number): QuickSearchHit {
  const player = players[i]!;
  const { club } = squads[i]!;
  const isFree = club === freeAgentClubId;
  // A free agent has a word in place of the club and no crest. Parts without a value are dropped
  // before joining, so no separator is left hanging.
  const at = isFree ? translate("Serbest", "Free agent") : findClub(club)?.short;
  // Where the record has a lid, it goes before the id. Either must be numeric, because opening the
  // hit turns this text back into a number.
  return {
    kind: "p",
    id: String("lid" in player ? player.lid : player.id),
    name: player.name,
    sub: [at, ages[i], positionAbbreviation(mainRole(player))].filter(Boolean).join(" · "),
    ...(!isFree && { club }),
  };
}

/**
 * The short name is searched together with the full one, anywhere inside them; clubs of the
 * highest level come first.
 */
function findClubs(career: Career, text: string): QuickSearchHit[] {
  const found = buildClubSearchRows(career).filter(({ club: { name, short } }) =>
    foldedName(`${name} ${short}`).includes(text),
  );
  return firstOf(found, most.clubs, (a, b) => b.club.level - a.club.level).map(
    ({ club: { id, name }, where }) => ({ kind: "c", id, name, sub: where, club: id }),
  );
}

function findLeagues(career: Career, text: string): QuickSearchHit[] {
  const home = getCareerCountry(career);
  const own = listLeagueTiers(career).map(({ id, tier }) => ({
    country: home,
    id,
    name: getLeagueName(career, tier, id),
  }));
  const abroad = listLeaguesAbroad(career).map(({ country, id, tier }) => ({
    country,
    id,
    name: getLeagueDisplayName(career, country, tier, id),
  }));
  // Nothing is ranked here, so the order decides who gets the three places: the country's own
  // tiers stand before the leagues abroad.
  return [...own, ...abroad]
    .map(
      ({ country, id, name }): QuickSearchHit => ({
        kind: "l",
        id: `${country}/${id}`,
        name,
        sub: resolveDualText(profileCountryName(country)),
      }),
    )
    .filter(({ name, sub }) => foldedName(`${name} ${sub}`).includes(text))
    .slice(0, most.leagues);
}

function findCups(career: Career, text: string): QuickSearchHit[] {
  const atHome = translate("Yurt içi kupa", "Domestic cup");
  const abroad = translate("Uluslararası kupa", "International cup");
  // The entry "euro" holds several cups, so it is spread into a hit for each, such as "euro/uel".
  // Any other cup keeps its key as the id, without a slash.
  const cups = listHeldCups(career).flatMap(({ key, name }): QuickSearchHit[] =>
    key === "euro"
      ? europeanCupIds.map((id) => ({
          kind: "k",
          id: `euro/${id}`,
          name: competitionName(id),
          sub: translate("Avrupa kupası", "European cup"),
        }))
      : [{ kind: "k", id: key, name, sub: key === "kita" ? abroad : atHome }],
  );
  // The words "kupa cup" are added to what is searched, so either of them finds cups whatever
  // their names and the language on show.
  return cups
    .filter(({ name, sub }) => foldedName(`${name} ${sub} kupa cup`).includes(text))
    .slice(0, most.cups);
}
