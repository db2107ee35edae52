/*
 * Works out what each place of a league table leads to, as a CSS class for its row and as legend
 * markup. leagueZones is the way in: the top tier goes by European places, the cup, relegation and
 * a possible split, a lower tier by its promotion rules. The add functions each take zones and
 * return new ones with a note or another class, so they can be chained. Their order matters,
 * because some replace the class of a place and others append to it.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry, getLeagueFormat } from "../../career/pyramid/league_format.ts";
import { getTierMovement } from "../../career/pyramid/movement.ts";
import type { LeagueTier } from "../../career/pyramid/records.ts";
import { computeGroupTable, getTopLeagueTable, type LeagueTable } from "../../career/pyramid/tables.ts";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import { givePlaces } from "../../career/season_summary.ts";
import { europeanCupIds } from "../../competitions/calendar/european_calendar.ts";
import { continentalPlacesOf } from "../../competitions/cups/continental_configs.ts";
import { cupFinalResult } from "../../competitions/cups/cup_rounds.ts";
import {
  associationSlots,
  type EuropeanPlace,
  placesOfAssociation,
} from "../../competitions/europe/association_places.ts";
import {
  type SplitFormat,
  splitFirstPhaseRounds,
  splitLeagueFormat,
} from "../../competitions/leagues/split.ts";
import { isAheadByMeetings } from "../../competitions/leagues/tables.ts";
import type { PlayoffRules, TierRules } from "../../competitions/leagues/tier_rules.ts";
import type { EuropeanEntryLists } from "../../competitions/records.ts";
import { competitionName, competitionShortName } from "../../i18n/competitions.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { associationRank } from "../../world_data/rankings/coefficients.ts";

/** What the places of a table lead to. */
export interface TableZones {
  /** the class of a place, from 1; "" for none */
  zone(place: number): string;
  /** markup of its items */
  legend: string;
}

/**
 * The note on ties is added last, so it ends the legend for every tier.
 */
export function leagueZones(career: Career, division: LeagueTier): TableZones {
  const table = computeGroupTable(division);
  return addTieNote(zonesOfDivision(career, division, table), table);
}

/** Where it has decided a place, nobody should take the table for a wrong one. */
function addTieNote(zones: TableZones, table: LeagueTable): TableZones {
  // Compares each row with the one above it; a single pair separated by its own games is enough
  // for the note.
  const isDecided = table.some((row, i) => i > 0 && isAheadByMeetings(table[i - 1]!, row));
  if (!isDecided) return zones;
  const note = translate(
    "Puanlar eşitse önce aralarındaki maçlar sayılır (hepsi oynandıysa)",
    "Level on points: games against each other count first (once all are played)",
  );
  return { ...zones, legend: zones.legend + legendItem("zs", note) };
}

/**
 * The top tier ignores the given table, since myLeagueZones reads its own from the career.
 */
function zonesOfDivision(career: Career, division: LeagueTier, table: LeagueTable): TableZones {
  if (division.tier === 1) return myLeagueZones(career);
  const clubs = table.map(({ club }) => club);
  const rules = getTierMovement(career, division.tier);
  const zones = movementZones(clubs, rules, new Set(career.world.nation?.reserves));
  // A world without a nation takes only the fixed legend; the classes of the places still come
  // from the tier's rules.
  return career.world.nation ? zones : { ...zones, legend: homeSecondTierLegend() };
}

/** Of a table below the top tier; reserve teams take nobody's promotion. */
export function movementZones(
  clubs: readonly ClubId[],
  rules: TierRules,
  reserves: ReadonlySet<ClubId>,
): TableZones {
  // Promotion is counted among these clubs only. If the 2nd is a reserve team, the 3rd has index 1
  // and takes the second promotion place.
  const rising = clubs.filter((club) => !reserves.has(club));
  // Relegation counts by the real place, reserve teams included. Promotion is asked first, so in a
  // very short table it would win over relegation.
  const zone = (place: number): string =>
    upwards(rules, rising.indexOf(clubs[place - 1]!)) || (place > clubs.length - rules.down ? "zr" : "");
  return { zone, legend: movementLegend(rules, rising.length < clubs.length) };
}

export const myLeagueTableZones = (career: Career): TableZones =>
  leagueZones(career, getMyLeagueGroup(career));

/** Of the career's top tier. */
export function myLeagueZones(career: Career): TableZones {
  // Three states follow each other in a season: places by the country's rank, then by table and
  // cup winner once the final is decided, then by the actual entries.
  const { ranks, league, split } = career;
  const country = getCareerCountry(career);
  const { down, barrage } = getLeagueFormat(career);
  const rank = associationRank(ranks, country);
  const entries = career.close?.euro;
  const isCupOver = cupFinalResult(career.cup) !== undefined;
  // The first list goes by place alone; the second has one item for each club of the table, with
  // gaps for those who get nothing.
  const places = entries || isCupOver ? placesOfTable(career, entries) : placesOfAssociation(rank);
  const european = europeanPlaceZones(places, league.length, down, barrage?.vs);
  // While the final is open, the legend has to say that one place may not go by the table;
  // afterwards the places already show it.
  const open = isCupOver ? european : addCupWinners(european, rank);
  // The split has to come last: it appends its class, while the continental zone replaces the
  // whole class of its places and would wipe the split out. Once the clubs are entered, the notes
  // about open places are dropped.
  return addSplitZone(
    addContinentalZone(entries ? european : addExtraPlace(open, rank), country),
    splitLeagueFormat(country, league.length),
    split !== undefined,
    league.length,
  );
}

/** Once the cup's winner has taken his place, wherever he stands, and then as the clubs have been entered. */
function placesOfTable(career: Career, entries?: EuropeanEntryLists): (EuropeanPlace | undefined)[] {
  const order = getTopLeagueTable(career).map(({ club }) => club);
  // Entries that exist are taken as they are; only before that are the places worked out from the
  // order of the table.
  const given = entries ? enteredPlaces(entries) : givePlaces(career, order);
  // Puts the places back into table order, with undefined for a club that has none.
  return order.map((club) => given.find((taken) => taken.club === club)?.place);
}

/**
 * Any round other than "lp" counts as qualifying.
 */
const enteredPlaces = (entries: EuropeanEntryLists): { club: ClubId; place: EuropeanPlace }[] =>
  europeanCupIds.flatMap((cup) =>
    entries[cup].map(({ id, round }) => ({
      club: id,
      place: { cup, stage: round === "lp" ? "lig aşaması" : "eleme" },
    })),
  );

/** The two countries that do best in Europe send one club more, which is known when the season there is over. */
export function addExtraPlace(zones: TableZones, rank: number | undefined): TableZones {
  // Both the direct places and those in qualifying count. With four sent, the note names the 5th
  // place.
  const sent = placesOfAssociation(rank).filter(({ cup }) => cup === "ucl").length;
  // it goes to those that send most anyway
  if (sent < 4) return zones;
  const note = translateWith(
    "{place}. sıra da {cup} bileti alabilir",
    "{place:th} may get a {cup} place too",
    {
      place: sent + 1,
      cup: competitionName("ucl"),
    },
  );
  return { ...zones, legend: zones.legend + legendItem("z1", note) };
}

/** One of the places is not the table's: who wins the cup moves the others down. */
export function addCupWinners(zones: TableZones, rank: number | undefined): TableZones {
  // The slot's index is used in the list of places too, so the two have to run in the same order.
  // No rank or no cup slot gives -1, which finds no place and leaves the zones unchanged.
  const index = rank === undefined ? -1 : associationSlots(rank).findIndex(({ cup }) => cup);
  const place = placesOfAssociation(rank)[index];
  if (!place) return zones;
  const note = translateWith(
    "Bir {cup} bileti kupa şampiyonunun",
    "One {cup} place goes to the cup winners",
    {
      cup: competitionName(place.cup),
    },
  );
  // The note takes the class of the place it speaks of, so both have the same colour.
  return { ...zones, legend: zones.legend + legendItem(europeanZone(place), note) };
}

/** `index` counts the clubs that may go up; -1 for one that may not. */
function upwards({ up, playoff, barrage }: TierRules, index: number): string {
  if (index < 0) return "";
  if (index < up) return "zu";
  // The play-off's limits count from 1 and the index from 0: from 3 to 6 means the indexes 2 to 5.
  if (playoff) return index + 1 >= playoff.from && index < playoff.to ? "zp" : "";
  // Only the first club behind the direct promotions, and only in a league without a play-off.
  // With two going up directly, that is index 2, the 3rd of those who may rise.
  return barrage && index === up ? "zb" : "";
}

/** `barrage` is the place, from the bottom, whose club has to win its place back. */
export function europeanPlaceZones(
  places: readonly (EuropeanPlace | undefined)[],
  clubs: number,
  down: number,
  barrage = 0,
): TableZones {
  // Gaps in the list become empty classes, so the index still matches the place.
  const european = places.map((place) => (place ? europeanZone(place) : ""));
  // The checks run from the strongest claim to the weakest: relegation, play-off against it, then
  // Europe. With 18 clubs and three down, places 16 to 18 are zr whatever they have won.
  const zone = (place: number): string => {
    // who has won the cup can go down all the same
    if (place > clubs - down) return "zr";
    // Counted from the bottom: in a league of 12, a barrage of 2 is place 11. The default 0 means
    // that there is none.
    if (barrage > 0 && place === clubs - barrage + 1) return "zb";
    return european[place - 1] ?? "";
  };
  // Listed in legend order. A cup appears only if one of the given places leads to it.
  const cups: [zone: string, label: string][] = [
    ["z1", competitionName("ucl")],
    ["z2", `${competitionShortName("ucl")} ${translate("eleme", "qualifying")}`],
    ["z3", competitionName("uel")],
    ["z4", competitionName("uecl")],
  ];
  return {
    zone,
    legend: legend([
      ...cups.filter(([cup]) => european.includes(cup)),
      barrage > 0 && ["zb", translate("Baraj: alt ligle kalma maçı", "Relegation play-off")],
      down > 0 && ["zr", translate("Küme düşme", "Relegation")],
    ]),
  };
}

/**
 * Only the first cup tells its league phase from qualifying; the other two have one class each,
 * whatever the stage.
 */
function europeanZone({ cup, stage }: EuropeanPlace): string {
  if (cup === "ucl") return stage === "lig aşaması" ? "z1" : "z2";
  return cup === "uel" ? "z3" : "z4";
}

/** The places that lead to the cup of another continent. */
export function addContinentalZone(zones: TableZones, country: CountryId): TableZones {
  const next = continentalPlacesOf(country);
  if (!next) return zones;
  return {
    // The first places become z1 without asking the zones beneath, and the rest keep what they
    // had. The new item goes in front of the legend.
    zone: (place) => (place <= next.places ? "z1" : zones.zone(place)),
    legend: legendItem("z1", competitionName(next.cup)) + zones.legend,
  };
}

export function addSplitZone(
  zones: TableZones,
  format: SplitFormat | undefined,
  isSplit: boolean,
  clubs: number,
): TableZones {
  // A league that is not split in two passes through unchanged.
  if (!format) return zones;
  const note = isSplit
    ? translate("Üstte şampiyonluk, altta küme grubu", "Championship group above, relegation group below")
    : translateWith("{n}. haftadan sonra lig ikiye bölünür", "The league splits in two after matchday {n}", {
        n: splitFirstPhaseRounds(format, clubs),
      });
  return {
    // The line is drawn by the first club below it, so with six in the top group it is the 7th.
    // The class is added to the one that is there, and the trim clears the space when there is
    // none.
    zone: (place) => `${zones.zone(place)}${place === format.top + 1 ? " zsplit" : ""}`.trim(),
    legend: zones.legend + legendItem("zs", note),
  };
}

type LegendEntry = readonly [zone: string, label: string];

/**
 * Conditions written as "x && [...]" yield false when they fail, and those items are left out.
 */
const legend = (entries: readonly (LegendEntry | false)[]): string =>
  entries.map((entry) => (entry ? legendItem(...entry) : "")).join("");

/**
 * The label is escaped but the class is not, so callers have to pass a fixed class name.
 */
export const legendItem = (zone: string, label: string): string =>
  `<span class="${zone}">${escapeHtml(label)}</span>`;

function movementLegend({ up, down, playoff, barrage }: TierRules, hasReserves: boolean): string {
  const direct = translate("Doğrudan yükselir", "Automatic promotion");
  const reserves = translate("yedek takımlar yükselemez", "reserve teams can't go up");
  const winner = translate(" · kazanan baraj oynar", " · winner goes to the relegation play-off");
  // With both a play-off and a barrage, the barrage gets no item of its own; the play-off's text
  // says that the winner goes on to it. This matches upwards, which gives no zb then.
  return legend([
    up > 0 && ["zu", hasReserves ? `${direct} · ${reserves}` : direct],
    playoff !== undefined && ["zp", playoffText(playoff) + (barrage ? winner : "")],
    barrage !== undefined &&
      !playoff && ["zb", translate("Baraj: üst ligin kulübüyle", "Promotion/relegation play-off")],
    down > 0 && ["zr", translate("Küme düşer", "Relegated")],
  ]);
}

/**
 * The play-off's numbers are written here and not read from the tier's rules, so a change of those
 * rules does not reach this text.
 */
function homeSecondTierLegend(): string {
  const league = competitionName("tur1");
  return legend([
    ["zu", translateWith("{league:dat} çıkar", "Promoted to the {league}", { league })],
    ["zp", playoffText({ from: 3, to: 7, byes: 1 })],
  ]);
}

/** Who joins a play-off in which of its rounds. */
export function playoffText({ from, to, byes }: Pick<PlayoffRules, "from" | "to" | "byes">): string {
  // Starts with the clubs that play the first round. For 3rd to 7th with one bye these are four:
  // 4, 2, 1, then the waiting club joins and makes 2, then 1. That is three rounds, with the bye
  // entering at round 2, the final.
  let clubs = to - from + 1 - byes;
  let rounds = 0;
  let byeRound: number | undefined;
  for (;;) {
    // This has to stand before the exit below, or a single waiting club would never join, as the
    // count is then already 1. The check for undefined lets them join just once; otherwise two
    // byes would go 2, 4, 2, 4 without end.
    if (byes > 0 && byeRound === undefined && clubs === byes) {
      clubs += byes;
      byeRound = rounds;
    }
    if (clubs <= 1) break;
    // Rounded up, so a club without an opponent goes through: 3 leave 2.
    clubs = Math.ceil(clubs / 2);
    rounds++;
  }
  const entry = (first: number, last: number, round: number): string => {
    // Rounds count from 0, so this is how many follow. Of three rounds, round 0 has two after it
    // and is the quarter-final.
    const values = { first, last, round: stagePhrase(rounds - 1 - round) };
    return first === last
      ? translateWith("{first}. {round}", "{first:th} {round}", values)
      : translateWith("{first}.-{last}. {round}", "{first:th}-{last:th} {round}", values);
  };
  // The clubs with byes are the best placed, so the others begin at from + byes: for 3rd to 8th
  // with two byes, 5th to 8th play from the first round.
  const places = entry(from + byes, to, 0);
  if (byes === 0) return translateWith("Play-off ({places})", "Play-off ({places})", { places });
  const seeded = entry(from, from + byes - 1, byeRound ?? -1);
  return translateWith("Play-off ({seeded}, {places})", "Play-off ({seeded}, {places})", { seeded, places });
}

/** By the number of rounds that follow. */
function stagePhrase(following: number): string {
  const phrases = [
    translate("finalde", "in the final"),
    translate("yarı finalde", "in the semi-finals"),
    translate("çeyrek finalde", "in the quarter-finals"),
    translate("son 16'da", "in the last 16"),
  ];
  // Catches longer play-offs, and also the -1 that comes from a single club and no rounds.
  return phrases[following] ?? translate("ilk turda", "in the first round");
}
