/*
 * Gathers what the home page says about the next league match and about the players who will miss
 * a match. leagueNextMatchCard describes both sides through leagueSide, which lays place and style
 * over the stars and form from cardSide. leagueLine also serves weeks without a game, and
 * unavailablePlayersText is used for each kind of match, so neither may rely on a league fixture
 * being next.
 */
import type { Career } from "../../career/career.ts";
import { getNextMatchStatuses } from "../../career/cups/bans.ts";
import { getMyRoundDay } from "../../career/pyramid/dates.ts";
import { getRecentForm } from "../../career/pyramid/form.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getMyLeagueName } from "../../career/pyramid/league_names.ts";
import type { LeagueTable } from "../../career/pyramid/tables.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { buildClubTeam, getU19Ids } from "../../career/squad/match_teams.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { weekdayOfDay } from "../../competitions/calendar/days.ts";
import type { Fixture } from "../../competitions/records.ts";
import { formatWeek } from "../../i18n/labels.ts";
import { formatOrdinal } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { starsSvg } from "../../markup/stars.ts";
import { abilityStars, averageAbility } from "../../model/ability.ts";
import type { ClubId } from "../../model/ids.ts";
import { type MatchTeam, nameAmong } from "../../model/match_team.ts";
import { presetKeyOrCustom, tacticPresetName } from "../../model/tactics.ts";
import { isDerby } from "../../world_data/derbies.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import type { GameCard, NextMatchSide } from "./match_card.ts";
import { clubChip, venueName } from "./match_sides.ts";

/** The card of the manager's next league match. */
export function leagueNextMatchCard(
  career: Career,
  table: LeagueTable,
  { home, away, round }: Fixture,
): GameCard {
  return {
    comp: leagueLine(career, round),
    lang: namesLanguageOfCountry(getCareerCountry(career)),
    place: venueName(home === career.club),
    derby: isDerby(home, away),
    home: leagueSide(career, table, home),
    away: leagueSide(career, table, away),
  };
}

/** Tuesday to Thursday. */
const weekdaysOfMidweek = [2, 3, 4];

/** The league and its week. */
export function leagueLine(career: Career, round: number): string {
  // The day of the round that was asked for decides, not the current day of the career.
  const isMidweek = weekdaysOfMidweek.includes(weekdayOfDay(getMyRoundDay(career, round)));
  // The remark is kept for the tiers below the first: a Wednesday round gets it in tier 2 but not
  // in tier 1.
  const midweek = getMyTier(career) > 1 && isMidweek ? ` · ${translate("hafta ortası", "midweek")}` : "";
  return `${getMyLeagueName(career)} · ${formatWeek(round)}${midweek}`;
}

function leagueSide(career: Career, table: LeagueTable, club: ClubId): NextMatchSide {
  const place = table.findIndex((row) => row.club === club);
  // A club that isn't in the table has place -1, where the lookup finds nothing and p counts as 0.
  // So it gets no place, and neither does a club before its first game.
  const hasPlayed = (table[place]?.p ?? 0) > 0;
  // Our own style is read from the tactics as they are now, that of another club from its record
  // in the world, where it may be missing.
  const style = club === career.club ? presetKeyOrCustom(career.tactics) : career.world.clubs[club]?.style;
  // Spreading false or undefined adds no key, so note and style are absent when there is nothing
  // to say, and the card can test for them.
  return {
    ...cardSide(career, club, buildClubTeam(career, club)),
    ...(hasPlayed && { note: formatOrdinal(place + 1) }),
    ...(style && { style: tacticPresetName(style) }),
  };
}

/** With the strength of its eleven. */
export const cardSide = (career: Career, club: ClubId, { players }: MatchTeam): NextMatchSide => ({
  ...clubChip(club),
  stars: starsSvg(abilityStars(averageAbility(players.slice(0, 11)))),
  form: getRecentForm(career, 5, club).reverse(),
});

/** Those of ours who are injured, then those banned from the next match, or given it off. */
export function unavailablePlayersText(career: Career): string[] {
  const statuses = getNextMatchStatuses(career);
  // nobody misses the boys
  const u19 = getU19Ids(career);
  // The youngsters go out before everything else, so they neither appear as missing nor count as
  // namesakes when names are shortened.
  const squad = getOwnSquad(career).filter(({ id }) => !u19.has(id));
  const injured = squad.filter(({ id }) => statuses[id]?.inj);
  // Injury comes first: a player who is both injured and banned is named once, as injured. Leave
  // alone doesn't bring anybody in here, as the ban must be set too; it then only chooses the
  // word.
  const others = squad.filter(({ id }) => !statuses[id]?.inj && statuses[id]?.ban);
  const isOnLeave = ({ id }: CareerPlayer): boolean => statuses[id]?.leave === true;
  // An empty group gives an empty list, which vanishes when spread, so no reason stands without
  // names. Names are told apart within the whole squad and not just the group: a banned Gómez must
  // not be mistaken for a fit one.
  const named = (players: readonly CareerPlayer[], reason: string): string[] =>
    players.length ? [`${players.map((player) => nameAmong(player, squad)).join(", ")} (${reason})`] : [];
  return [
    ...named(injured, translate("sakat", "injured||missing players")),
    ...named(
      others.filter((player) => !isOnLeave(player)),
      translate("cezalı", "banned||missing players"),
    ),
    ...named(others.filter(isOnLeave), translate("izinli", "on leave")),
  ];
}
