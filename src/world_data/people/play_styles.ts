/*
 * Decides how a computer club likes to play and turns that into tactics. Clubs at home have a
 * fixed table; for those abroad the rank in the league narrows the choice and a hash of the id
 * settles it, so a club gets the same answer as long as its rank stays in the same band.
 */
import { sortByValue } from "../../competitions/club_order.ts";
import { findClub } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { balancedSliders, type TacticPresetKey, type Tactics, tacticPresets } from "../../model/tactics.ts";

const builtInStyles = new Map<ClubId, TacticPresetKey>([
  ["galatasaray", "Tiki-taka"],
  ["fenerbahce", "Gegenpress"],
  ["besiktas", "Gegenpress"],
  ["trabzonspor", "Kanat oyunu"],
  ["basaksehir", "Tiki-taka"],
  ["samsunspor", "Kanat oyunu"],
  ["goztepe", "Gegenpress"],
  ["rizespor", "Kanat oyunu"],
  ["corum", "Kanat oyunu"],
  ["kasimpasa", "Tiki-taka"],
  ["amedspor", "Gegenpress"],
]);

/** Of a built-in club. */
export function clubPlayStyle(clubId: ClubId): TacticPresetKey {
  return builtInStyles.get(clubId) ?? "Kontra";
}

/** Strong clubs want the ball, weak ones wait for it. The rank is by level, from 1. */
export function pickStyleForRank(clubId: ClubId, rank: number, clubCount: number): TacticPresetKey {
  // Counter-attack stands here twice to make it twice as likely. Of 18 clubs, ranks 1 to 5 take
  // the first list below, 6 to 9 the second and 10 to 18 this one.
  let styles: readonly TacticPresetKey[] = ["Kontra", "Kanat oyunu", "Kontra", "Gegenpress"];
  if (rank <= Math.max(3, Math.round(clubCount / 4))) styles = ["Tiki-taka", "Gegenpress"];
  else if (rank <= Math.ceil(clubCount / 2)) styles = ["Gegenpress", "Kanat oyunu", "Kontra", "Tiki-taka"];
  return styles[hashString("anlayis:" + clubId) % styles.length]!;
}

export function foreignClubStyle(clubId: ClubId, leagueClubs: readonly ClubId[]): TacticPresetKey {
  const rank = sortByValue(leagueClubs, (id) => findClub(id)?.level ?? 0).indexOf(clubId) + 1;
  // A club that is not in the list has rank 0 and is treated as the last.
  return pickStyleForRank(clubId, rank || leagueClubs.length, leagueClubs.length);
}

export function defaultTacticsForStyle(style: TacticPresetKey): Tactics {
  // The preset goes over the balanced values, so sliders it does not name stay in the middle.
  return { ...balancedSliders, ...(tacticPresets[style] ?? tacticPresets.Kontra) };
}

/** At home by its table, abroad by its rank in its league. */
export function clubStyleInWorld(
  country: CountryId,
  clubId: ClubId,
  leagueClubs: readonly ClubId[],
): TacticPresetKey {
  return country === "tur" ? clubPlayStyle(clubId) : foreignClubStyle(clubId, leagueClubs);
}
