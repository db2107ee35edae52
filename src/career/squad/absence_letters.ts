/*
 * Turns the absences that a match caused into at most two inbox letters, one for injuries and one
 * for bans, and posts nothing for a manager without a club. `describeAbsence` writes one sentence
 * for each player: yellow cards have their own, injuries depend on how their length compares with
 * the rounds left in the manager's league, and the rest comes from two tables keyed by reason and
 * competition. It reads results and card totals from the career, so both must be up to date before
 * the letters are posted.
 */
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { Week } from "../../model/ids.ts";
import { type Career, isUnemployed } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { isSeasonOver } from "../pyramid/league_format.ts";
import { getLastPlayedRound } from "../pyramid/tier_weeks.ts";
import { getMyLeagueRounds } from "../pyramid/tiers.ts";
import { findPlayer } from "../whereabouts.ts";
import { type Absence, yellowsForBan } from "./aftermath.ts";
import { injuryName, summerWeeks } from "./injuries.ts";

/** Tells the manager whom of his players he will have to do without after a match. */
export function postInjuryAndBanReport(career: Career, round: Week, absences: readonly Absence[]): void {
  if (isUnemployed(career)) return;
  const injuries = absences.filter(({ why }) => why === "injury");
  if (injuries.length) {
    const title =
      injuries.length > 1
        ? dualWith("{n} sakatlık", "{n} injuries", { n: injuries.length })
        : dualText("Sakatlık raporu", "Injury report");
    // Injuries are posted before bans, so when a match brings both, the ban letter is the newest
    // in the inbox.
    pushInbox(
      career,
      round,
      "saglik",
      title,
      injuries.map((absence) => describeAbsence(career, absence)),
    );
  }
  // Everything but an injury is a ban, yellow cards included. An empty list ends here, so no
  // letter goes out without a player in it.
  const bans = absences.filter(({ why }) => why !== "injury");
  if (!bans.length) return;
  // a ban goes along into the next season, for which there is no team yet
  const isMissedInLeague = !isSeasonOver(career) && bans.some(({ comp }) => comp === "league");
  const title =
    bans.length > 1
      ? dualText("Cezalı oyuncular", "Suspended players")
      : dualText("Cezalı oyuncu", "Suspended player");
  // The sentence about the team comes once, after all the players, however many of them are
  // banned.
  pushInbox(career, round, "yardimci", title, [
    ...bans.map((absence) => describeAbsence(career, absence)),
    ...(isMissedInLeague ? [whoPicksTheTeam(career)] : []),
  ]);
}

/**
 * A stored `lineup` means that the manager picks the team himself, so the assistant offers only to
 * fill the gap; without one he has already chosen.
 */
const whoPicksTheTeam = ({ lineup }: Career): DualTextMarker =>
  lineup
    ? dualText(
        "İlk 11'i sen kuruyorsun; Taktik'ten yerine birini seçmezsen boşluğu ben doldururum.",
        "The team is yours to pick; if you don't choose somebody under Tactics, I'll fill the gap.",
      )
    : dualText(
        "Kadroyu buna göre kurdum; istersen Kadro'dan değiştir.",
        "I've picked the team accordingly; change it in Squad if you like.",
      );

/**
 * Keyed by `why`, then by `comp`. An injury is counted in league games wherever it happened, while
 * a ban is counted in games of the competition in which the card was shown.
 */
const turkish = {
  injury: {
    league: "{name} sakatlandı ({injury}): {n} lig maçında yok.",
    cup: "{name} kupa maçında sakatlandı ({injury}): {n} lig maçında yok.",
    europe: "{name} Avrupa maçında sakatlandı ({injury}): {n} lig maçında yok.",
    continent: "{name} kıta kupası maçında sakatlandı ({injury}): {n} lig maçında yok.",
  },
  second: {
    league: "{name} ikinci sarıdan kırmızı kart gördü: {n} lig maçı cezalı.",
    cup: "{name} kupada ikinci sarıdan kırmızı kart gördü: kupada {n} maç cezalı.",
    europe: "{name} Avrupa'da ikinci sarıdan kırmızı kart gördü: Avrupa'da {n} maç cezalı.",
    continent: "{name} kıta kupasında ikinci sarıdan kırmızı kart gördü: kıta kupasında {n} maç cezalı.",
  },
  straight: {
    league: "{name} doğrudan kırmızı kart gördü: {n} lig maçı cezalı.",
    cup: "{name} kupada doğrudan kırmızı kart gördü: kupada {n} maç cezalı.",
    europe: "{name} Avrupa'da doğrudan kırmızı kart gördü: Avrupa'da {n} maç cezalı.",
    continent: "{name} kıta kupasında doğrudan kırmızı kart gördü: kıta kupasında {n} maç cezalı.",
  },
};

/**
 * Needs the same keys as `turkish`, since one pair of keys picks both texts. `{n:game|games}`
 * chooses the noun by number; the Turkish noun stays singular after one.
 */
const english = {
  injury: {
    league: "{name} injured ({injury}): out for {n} league {n:game|games}.",
    cup: "{name} injured in the cup game ({injury}): out for {n} league {n:game|games}.",
    europe: "{name} injured in the European game ({injury}): out for {n} league {n:game|games}.",
    continent: "{name} injured in the continental game ({injury}): out for {n} league {n:game|games}.",
  },
  second: {
    league: "{name} was sent off (second yellow): banned for {n} league {n:game|games}.",
    cup: "{name} was sent off in the cup game (second yellow): banned for {n} cup {n:game|games}.",
    europe:
      "{name} was sent off in the European game (second yellow): banned for {n} European {n:game|games}.",
    continent:
      "{name} was sent off in the continental game (second yellow): banned for {n} continental {n:game|games}.",
  },
  straight: {
    league: "{name} was sent off (straight red): banned for {n} league {n:game|games}.",
    cup: "{name} was sent off in the cup game (straight red): banned for {n} cup {n:game|games}.",
    europe:
      "{name} was sent off in the European game (straight red): banned for {n} European {n:game|games}.",
    continent:
      "{name} was sent off in the continental game (straight red): banned for {n} continental {n:game|games}.",
  },
};

function describeAbsence(career: Career, { id, why, games, injury = "", comp }: Absence): DualTextMarker {
  // A player who can't be found still gets his sentence, under a general word in both languages.
  const name = findPlayer(career.world, id)?.player.name ?? dualText("Oyuncu", "Player");
  if (why === "yellows") {
    // The total must already include the card just shown. One that divides evenly by
    // `yellowsForBan` explains the ban and is named; any other would puzzle the reader, so the
    // text says only "another".
    const { ycards } = career.status[id]!;
    // those of a sending-off have had their ban
    return ycards % yellowsForBan
      ? dualWith(
          "{name} bir sarı kart daha gördü: gelecek lig maçında cezalı.",
          "{name} picked up another yellow card: banned for the next league game.",
          { name },
        )
      : dualWith(
          "{name} sezonun {n}. sarı kartını gördü: gelecek lig maçında cezalı.",
          "{name} picked up his {n:th} yellow card of the season: banned for the next league game.",
          { name, n: ycards },
        );
  }
  // a ban waits for the next season, an injury heals over the summer as far as it can
  const left = getMyLeagueRounds(career) - getLastPlayedRound(career);
  const missed = Math.max(1, left) + Math.max(0, games - left - summerWeeks);
  const n = why === "injury" ? Math.min(games, missed) : games;
  const values = { name, n, injury: injuryName(injury) };
  // he has the summer to heal, and may miss no game at all
  if (why === "injury" && isSeasonOver(career)) {
    // Has to come before the comparison with the rounds left: with none left, an injury of 6 games
    // would otherwise be told as the end of a season that is already over.
    return dualWith("{name} sakatlandı ({injury}).", "{name} injured ({injury}).", values);
  }
  // With 34 rounds and 30 played, 4 are left: an injury of 6 games ends his season and is told
  // without a number, one of exactly 4 still gets its count. Tested before the summer wording, so
  // an injury longer than a whole season is told this way even before the first round.
  if (why === "injury" && games > left) {
    return dualWith(
      "{name} sakatlandı ({injury}): sezonu kapattı.",
      "{name} injured ({injury}): out for the rest of the season.",
      values,
    );
  }
  // an injury heals by the league's rounds
  if (why === "injury" && !getLastPlayedRound(career)) {
    // No result yet means that the last played round is 0. The games are counted from the first
    // round on, so the wait until then is told separately.
    return dualWith(
      "{name} sakatlandı ({injury}): lig başlayana kadar yok, ligde de {n} maç kaçıracak.",
      "{name} injured ({injury}): out until the league begins, and then for {n} league {n:game|games}.",
      values,
    );
  }
  // Left are sendings-off and injuries that end within the season under way. Yellow cards returned
  // at the top, which is why the tables have no key for them.
  return dualWith(turkish[why][comp], english[why][comp], values);
}
