/*
 * Writes the inbox letters around the start of a season: the board's plans, the assistant's word
 * on who left and who came up, and the papers' preview. Each sender picks its facts from the
 * career and the summer's results, then hands `pushInbox` a list of lines, where a line without
 * content is spread in as nothing. The career must already stand in the new season, while
 * `SeasonClose` still tells of the old one; promotion and new rivals are found by comparing the
 * two. Texts carry both languages, and parts that depend on the language are functions.
 */
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";
import { describeYoungsters } from "../../club/u19.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { formatDayInWords } from "../../competitions/calendar/day_texts.ts";
import type { TrophyEntry } from "../../competitions/records.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { joinList, seasonLabel } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText, markMoney, resolveDualText } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { greatestFirst, trophyCompetitionName } from "../../profiles/trophies.ts";
import { getTransferWindowDays } from "../../transfers/windows.ts";
import { freeAgentClubId } from "../../world_data/people/player_places.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import type { SquadChange } from "../../world_data/people/squad_turnover.ts";
import { playerMarketValue } from "../../world_data/people/values.ts";
import type { Career } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { getSeasonFinanceText } from "../money/season_finance_text.ts";
import { isWholeYear } from "../money/yearly_income.ts";
import { getCareerCountry, isUefaCountry } from "../pyramid/league_format.ts";
import { getLeagueName, getMyLeagueName } from "../pyramid/league_names.ts";
import { getMyLeagueGroup, getMyTier } from "../pyramid/tiers.ts";
import type { SeasonClose } from "../records.ts";
import { getU19Ids } from "../squad/match_teams.ts";
import { announceFirstMatch } from "./first_letters.ts";
import type { SummerMoney } from "./summer_money.ts";
import type { SummerSquads } from "./summer_squads.ts";

/** The board's plans for the season. `own` is the manager's last one, if he ended it at this club. */
export function sendSeasonLetter(
  career: Career,
  own: SeasonHistoryEntry | undefined,
  money: SummerMoney,
): void {
  const title = own
    ? dualWith("Yeni sezon: {season}", "New season: {season}", { season: seasonLabel(career.season) })
    : dualText("Hoş geldin hocam", "Welcome, boss");
  // All three letters to the manager's desk use round 0, before the first match. Praise and
  // finances need a last season at this club, so a newcomer gets only the welcome, the budgets and
  // the first match.
  pushInbox(career, 0, "yonetim", title, [
    ...(own?.cups?.length ? [praiseCups(own.cups, own.club)] : []),
    own ? describeLastSeason(career, own) : welcome(career),
    ...(own ? financeSummary(career, money) : []),
    describeBudgets(career, money),
    announceFirstMatch(career),
  ]);
}

function praiseCups(cups: readonly TrophyEntry["cup"][], club: ClubId): DualTextMarker {
  const names = greatestFirst(cups).map((cup) => trophyCompetitionName(cup, club));
  return dualWith(
    "Geçen sezondan müzemize kalan: {cups}. Tebrikler hocam!",
    "New in our museum since last season: {cups}. Congratulations, boss!",
    { cups: dualFromFunction(() => joinList(names.map((name) => resolveDualText(name)))) },
  );
}

function welcome({ club, goal }: Career): DualTextMarker {
  return dualWith(
    "{club} ailesine hoş geldin. Bu sezon senden beklentimiz: {target}.",
    "Welcome to the {club} family. What we expect this season: {target}.",
    { club: getClubName(club), target: goal.text },
  );
}

/**
 * Tier 1 is the top, so a smaller number than last season's means promotion. From tier 2 to 1 in
 * first place gives the champions' text, the same move from third place the second one. An entry
 * without a tier counts as tier 1.
 */
function describeLastSeason(career: Career, { pos, tier: lastTier = 1 }: SeasonHistoryEntry): DualTextMarker {
  const tier = getMyTier(career);
  const values = { pos, target: career.goal.text, league: getMyLeagueName(career) };
  if (tier < lastTier && pos === 1) {
    return dualWith(
      "Geçen sezon şampiyon olup {league} biletini aldık. Bu sezon hedefimiz: {target}.",
      "Last season we won promotion to the {league} as champions. This season our target is {target}.",
      values,
    );
  }
  if (tier < lastTier) {
    return dualWith(
      "Geçen sezonu {pos}. sırada bitirip {league:dat} çıktık. Bu sezon hedefimiz: {target}.",
      "Last season we won promotion to the {league} in {pos:th} place. This season our target is {target}.",
      values,
    );
  }
  // Promotion is dealt with above, so here the club was in the top tier last season too. First
  // place in a lower tier without going up is told as a plain finish.
  if (tier === 1 && pos === 1) {
    return dualWith(
      "Geçen sezonu şampiyon bitirdik. Yeni sezonda hedefimiz: {target}.",
      "We ended last season as champions. This season our target is {target}.",
      values,
    );
  }
  return tier > lastTier
    ? dualWith(
        "Geçen sezon küme düştük. Hedefimiz: {target}.",
        "We were relegated last season. Our target: {target}.",
        values,
      )
    : dualWith(
        "Geçen sezonu {pos}. sırada bitirdik. Yeni sezonda hedefimiz: {target}.",
        "We finished {pos:th} last season. This season our target is {target}.",
        values,
      );
}

function financeSummary(career: Career, { wages }: SummerMoney): DualTextMarker[] {
  const { fin, season } = career;
  const last = fin.past?.at(-1);
  // The books must be those of the season just ended. A gap, or no past at all, gives no summary.
  if (last?.season !== season - 1) return [];
  const isEuropean = isUefaCountry(getCareerCountry(career));
  // A year that the books don't cover in full is left out, and the text is then made without its
  // figures.
  const year = isWholeYear(career, last.season) ? last.year : undefined;
  return [getSeasonFinanceText(year, fin.balance, wages, isEuropean)];
}

function describeBudgets(career: Career, money: SummerMoney): DualTextMarker {
  const { fin } = career;
  // Where the league follows the calendar year, the first window comes before the season, so it
  // can't be called a summer window.
  const isPreSeason = calendarYearLeague(getCareerCountry(career));
  // Window 0 is the first of the season; only its closing day is needed.
  const [, lastDay] = getTransferWindowDays(career, 0);
  const values = {
    transfer: markMoney(fin.transferBudget),
    note: noteOnBudget(career, money, isPreSeason),
    wages: markMoney(fin.wageBudget),
    date: dualFromFunction(() => formatDayInWords(lastDay)),
  };
  return isPreSeason
    ? dualWith(
        "Transfer bütçen {transfer}{note}; maaşlar için yıllık {wages}. Sezon öncesi transfer dönemi {date} tarihine kadar açık.",
        "Your transfer budget is {transfer}{note}, with {wages} a year for wages. The pre-season window is open until {date}.",
        values,
      )
    : dualWith(
        "Transfer bütçen {transfer}{note}; maaşlar için yıllık {wages}. Yaz transfer dönemi {date} tarihine kadar açık.",
        "Your transfer budget is {transfer}{note}, with {wages} a year for wages. The summer window is open until {date}.",
        values,
      );
}

function noteOnBudget(
  { fin, deal }: Career,
  { isPledged, instalments }: SummerMoney,
  isPreSeason: boolean,
): DualTextMarker {
  // the chairman may have added to what the contract promises
  if (isPledged && fin.transferBudget === deal?.budget) {
    // Said only while the budget is exactly the promised sum. With 10 promised and 12 given, the
    // note on instalments gets its turn instead.
    return dualText(" (sözleşmendeki söz)", " (as promised in your contract)");
  }
  // The note stands directly after the sum and brings its own leading space, so an empty one
  // leaves no gap.
  if (!instalments) return "";
  const values = { instalments: markMoney(instalments) };
  return isPreSeason
    ? dualWith(
        " (sezon başında ödenen {instalments} bonservis taksiti düştükten sonra)",
        " (after the {instalments} transfer instalment paid this pre-season)",
        values,
      )
    : dualWith(
        " (bu yaz ödenen {instalments} bonservis taksiti düştükten sonra)",
        " (after this summer's {instalments} transfer instalment)",
        values,
      );
}

const namesOf = (players: readonly CareerPlayer[]): string => players.map(({ name }) => name).join(", ");

/** From the assistant: who is no longer with us. */
export function sendDepartures(career: Career, { released, retired, fillers }: SummerSquads): void {
  // Keeps the changes of the manager's own club only.
  const ofOurs = (changes: readonly SquadChange[]): CareerPlayer[] =>
    changes.filter(({ club }) => club === career.club).map(({ player }) => player);
  const stopped = ofOurs(retired);
  // Someone whose contract ended as he retired is in both lists; he is named once, among the
  // retired. The comparison is by object, so both lists must hold the same player objects.
  const left = ofOurs(released).filter((player) => !stopped.includes(player));
  // Academy fillers alone are no reason for a letter; they are mentioned only when somebody has
  // gone.
  if (!left.length && !stopped.length) return;
  pushInbox(career, 0, "yardimci", dualText("Ayrılanlar", "Departures"), [
    ...(left.length
      ? [
          dualWith(
            "Sözleşmesi biten {n} oyuncu kulüpten ayrıldı: {names}.",
            "{n} {n:player|players} left at the end of {n:his contract|their contracts}: {names}.",
            { n: left.length, names: namesOf(left) },
          ),
        ]
      : []),
    ...(stopped.length
      ? [
          dualWith(
            "Futbolu {n:bırakan|bırakanlar}: {names}.",
            "{n:This man has|These men have} retired: {names}.",
            {
              n: stopped.length,
              names: namesOf(stopped),
            },
          ),
        ]
      : []),
    fillers
      ? dualWith(
          "Kadro çok kısa kaldı; yönetim altyapıdan {n} genci A takıma aldı. Transfer'de serbest oyuncular da var.",
          "The squad was too thin, so the board promoted {n} academy {n:player|players}. There are free agents in Transfers too.",
          { n: fillers },
        )
      : dualText(
          "Eksik kalan mevkiler için Transfer'e bakalım; serbest oyuncular da var.",
          "Let's look at Transfers for the gaps; there are free agents too.",
        ),
  ]);
}

/** The others went to the youth team, which has a letter of its own. */
export function sendGraduates(career: Career, { intake }: SummerSquads): void {
  // Read from the career as it is now, so the youth team must have taken its boys before this is
  // called, or they would be named here as well.
  const youth = getU19Ids(career);
  // A club without an intake has no entry, which counts as no boys.
  const boys = intake[career.club]?.filter(({ id }) => !youth.has(id)) ?? [];
  if (!boys.length) return;
  const list = describeYoungsters(career, boys);
  pushInbox(career, 0, "yardimci", dualText("Altyapıdan yükselenler", "Academy graduates"), [
    dualWith(
      "Hocam, altyapıdan {n} genç A takıma yükseldi: {list}.",
      "Boss, {n} academy {n:player has|players have} stepped up to the first team: {list}.",
      { n: boys.length, list },
    ),
    dualWith(
      "Oynadıkça çabuk {n:gelişir|gelişirler}; kadroda dakika vermeyi düşünebilirsin.",
      "{n:He develops|They develop} quickly with games; consider giving {n:him|them} minutes.",
      { n: boys.length },
    ),
  ]);
}

/** What the papers write on the first day: who went up and down, who came, went and stopped. */
export function sendSeasonPreview(career: Career, close: SeasonClose, squads: SummerSquads): void {
  const { season } = career;
  const { freed, arrivals, retired, gone } = squads;
  const title = dualWith("{season} sezonu başlıyor", "The {season} season begins", {
    season: seasonLabel(season),
  });
  // A player freed by his clause may have retired in the same summer. He is then left out of those
  // whom clubs are after, and stays among the retired.
  const stopped = new Set(retired.map(({ player }) => player));
  const atLarge = freed.filter(({ player }) => !stopped.has(player));
  // Players who stopped without a club would need a club's name in brackets, so neither the list
  // nor its "more" counts them.
  const retiredAtClubs = retired.filter(({ club }) => club !== freeAgentClubId);
  // The three lists are cut to the best five or six. With 8 arrivals, 6 are named and the text
  // ends with "and 2 more".
  const famous = best(retiredAtClubs, ({ player }) => player.ovr, 5);
  const newcomers = best(arrivals, ({ player }) => player.ovr, 6);
  // Sorted by market value in this season, not by `ovr` as the other two are.
  const emigrants = best(gone, (player) => playerMarketValue(player, season), 5);
  pushInbox(career, 0, "basin", title, [
    ...describeMovement(career, close),
    ...describeNewcomers(career, close),
    ...(atLarge.length
      ? [
          dualWith(
            "Küme düşme maddesiyle serbest kalanlar: {list}. Kulüpler peşlerinde.",
            "Freed by relegation clauses: {list}. Clubs are circling.",
            { list: withClubs(atLarge) },
          ),
        ]
      : []),
    ...(newcomers.length
      ? [
          dualWith("Yurt dışından gelenler: {list}{more}.", "Arrivals from abroad: {list}{more}.", {
            list: withClubs(newcomers),
            more: andMore(arrivals.length - newcomers.length),
          }),
        ]
      : []),
    ...(famous.length
      ? [
          dualWith("Futbolu bırakanlar: {list}{more}.", "Retired: {list}{more}.", {
            list: withClubs(famous),
            more: andMore(retiredAtClubs.length - famous.length),
          }),
        ]
      : []),
    ...(emigrants.length
      ? [
          dualWith(
            "Kulüp bulamayıp yurt dışına gidenler: {names}{more}.",
            "Moved abroad after finding no club here: {names}{more}.",
            { names: namesOf(emigrants), more: andMore(gone.length - emigrants.length) },
          ),
        ]
      : []),
  ]);
}

/**
 * Sorts a copy, because `sort` would reorder the caller's summer lists. Equal entries keep their
 * order, and a list shorter than `most` comes back whole.
 */
function best<T>(list: readonly T[], worthOf: (entry: T) => number, most: number): T[] {
  return [...list].sort((a, b) => worthOf(b) - worthOf(a)).slice(0, most);
}

const withClubs = (changes: readonly SquadChange[]): string =>
  changes.map(({ player, club }) => `${player.name} (${getClubName(club)})`).join(", ");

/**
 * Nothing is left over when the whole list was named, and the empty text then closes up before the
 * full stop.
 */
const andMore = (n: number): DualTextMarker =>
  n > 0 ? dualWith(" ve {n} oyuncu daha", " and {n} more", { n }) : "";

function describeMovement(career: Career, { relegated, lower }: SeasonClose): DualTextMarker[] {
  // Without relegation there is no movement to tell, and the promoted clubs aren't named either.
  if (!relegated.length) return [];
  const values = { up: listClubs(lower.promoted), down: listClubs(relegated) };
  const league = getLeagueName(career, 1);
  // The Turkish text for the built-in leagues also names the league below, which a loaded
  // country's text does without.
  return [
    career.world.nation
      ? dualWith("{league}: {up} yükseldi; {down} küme düştü.", "{league}: {up} came up; {down} went down.", {
          ...values,
          league,
        })
      : dualWith(
          "{up} {league:dat} çıktı; {down} {second:dat} düştü.",
          "{league}: {up} came up; {down} went down.",
          { ...values, league, second: competitionName("tur2") },
        ),
  ];
}

/** Below the top league, unless they have just been named as relegated from it. */
function describeNewcomers(career: Career, { relegated, lower, deep = [] }: SeasonClose): DualTextMarker[] {
  const { id, tier, clubs } = getMyLeagueGroup(career);
  // The manager's league this season is looked up among last season's tables: tier 2 has its own,
  // deeper ones are found by `id`.
  const last = tier === 2 ? lower : deep.find((league) => league.id === id);
  // If no table is found the set is empty and every club would look new, so the check below drops
  // the line.
  const known = new Set(last?.table.map(({ club }) => club));
  const newcomers = clubs.filter((club) => !known.has(club));
  // One club from elsewhere is enough for the line, and it then names all newcomers, the relegated
  // included. If `a` came down and `b` came up, both are listed; if only `a` is new, nothing is.
  if (tier === 1 || !known.size || newcomers.every((club) => relegated.includes(club))) return [];
  const values = { league: getLeagueName(career, tier, id), clubs: listClubs(newcomers) };
  return [dualWith("{league} yenileri: {clubs}.", "New in the {league}: {clubs}.", values)];
}

function listClubs(clubs: readonly ClubId[]): DualTextMarker {
  // The names are taken when the letter is written; only the joining waits for the reader's
  // language.
  const names = clubs.map(getClubName);
  return dualFromFunction(() => joinList(names));
}
