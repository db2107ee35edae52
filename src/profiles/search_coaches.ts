import { type Career, isUnemployed } from "../career/career.ts";
import { getCareerCountry } from "../career/pyramid/league_format.ts";
import { getClubTier } from "../career/pyramid/tiers.ts";
import { lastKnownCoach } from "../club/manager/coach_posts.ts";
import { compareNames } from "../competitions/leagues/name_order.ts";
import { translate } from "../i18n/translate.ts";
import { findClub, secondTierClubs, topTierClubs } from "../model/club_registry.ts";
import type { ClubId } from "../model/ids.ts";
import type { CoachRecord } from "../world_data/people/records.ts";
import { homeCountry, loadedCoaches } from "../world_data/world_store.ts";
import { findCoach } from "./coaches.ts";
import type { DatabaseFilter, Found } from "./search_filter.ts";
import { firstOf, foldedName, foldSearchText } from "./search_text.ts";

export interface CoachSearchRow {
  /** his club, the manager's also when he has left it, or "!3": the fourth of those without one */
  id: ClubId;
  name: string;
  club?: ClubId;
  nat?: string | undefined;
  /** when his year of birth is known */
  age?: number;
  /** the manager himself; a coach of the career's country; one abroad */
  circle: "me" | "near" | "far";
}

/** Caretakers are nobody's coaches. */
function listCoaches(career: Career): CoachSearchRow[] {
  const { world, club, manager, season } = career;
  const near = ({ name, nat, born }: CoachRecord, id: ClubId): CoachSearchRow => ({
    id,
    name,
    nat,
    ...(born && { age: season - born }),
    circle: "near",
  });
  const far = (id: ClubId, name?: string, nat?: string): CoachSearchRow[] =>
    name && findClub(id) && id !== club && !world.coaches[id] && !world.clubs[id]
      ? [{ id, name, club: id, nat, circle: "far" }]
      : [];
  // the list of the world's coaches has none of Turkey's
  const turkish = getCareerCountry(career) === homeCountry ? [] : [...topTierClubs, ...secondTierClubs];
  return [
    { id: club, name: manager, ...(!isUnemployed(career) && { club }), circle: "me" },
    ...Object.entries(world.coaches).flatMap(([id, coach]) =>
      coach.interim ? [] : [{ ...near(coach, id), club: id }],
    ),
    ...world.freeCoaches.map((coach, i) => near(coach, `!${i}`)),
    ...(loadedCoaches() ?? []).flatMap(([id, name, nat]) => {
      const coach = lastKnownCoach(career, id) ?? { name, nat };
      return far(id, coach.name, coach.nat);
    }),
    ...turkish.flatMap(({ id }) => {
      const coach = findCoach(career, id);
      return far(id, coach?.name, coach?.nat);
    }),
  ];
}

const circles = ["me", "near", "far"];

/** By his name or, for the database, his club's: the manager, then his country's coaches, the greatest clubs first. */
export function searchCoaches(
  career: Career,
  { q, limit }: Pick<DatabaseFilter, "q" | "limit">,
  byClub = true,
): Found<CoachSearchRow> {
  const text = foldSearchText(q.trim());
  const clubless = `kulüpsüz ${translate("Kulüpsüz", "Without a club")}`;
  const found = listCoaches(career).filter(
    ({ name, club }) =>
      foldedName(name).includes(text) ||
      (byClub && foldedName(findClub(club)?.name ?? clubless).includes(text)),
  );
  const tier = ({ club }: CoachSearchRow): number => (club ? getClubTier(career, club) : 9);
  const level = ({ club }: CoachSearchRow): number => findClub(club)?.level ?? 0;
  const rows = firstOf(
    found,
    limit,
    (a, b) =>
      circles.indexOf(a.circle) - circles.indexOf(b.circle) ||
      tier(a) - tier(b) ||
      level(b) - level(a) ||
      compareNames(a.name, b.name),
  );
  return { rows, total: found.length };
}
