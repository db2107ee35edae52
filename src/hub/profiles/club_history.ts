import type { Career } from "../../career/career.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clubProfile } from "../../model/club_profile.ts";
import { type BuiltInClub, findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { ForeignLeagueInfo } from "../../profiles/club_abroad.ts";
import { clubToday } from "../../profiles/club_today.ts";
import type { Nation } from "../../world_data/people/records.ts";
import { getWorldIndex } from "../../world_data/world_store.ts";
import { clubLink } from "./links.ts";
import { cityOfClub } from "./pieces.ts";

/** Where a club comes from, what it is like, and whom it cannot stand; only of clubs that have a profile. */
export function renderClubHistory(career: Career, { id }: BuiltInClub): string {
  const { story = "", culture = "", rivals = [] } = clubProfile(id, clubToday(career, id)) ?? {};
  return (
    section(translate("Hikâye", "Story"), story) +
    section(translate("Kültür", "Culture"), culture) +
    derby(rivals.filter(findClub))
  );
}

/** Below the facts of a club without a profile. */
export function renderRivals({ world }: Career, club: BuiltInClub, abroad?: ForeignLeagueInfo): string {
  if (clubProfile(club.id)) return "";
  if (abroad) return derby(neighboursOf(club, abroad));
  return world.nation ? derby(rivalsInNation(world.nation, club.id)) : "";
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
