import { calendarYearLeague } from "../competitions/calendar/country_calendars.ts";
import { europeanCupIds } from "../competitions/calendar/european_calendar.ts";
import { countryOfForeignClubId } from "../competitions/club_countries.ts";
import type { EuropeanCompetition, PromotionOutcome } from "../competitions/records.ts";
import type { ByClub, ByPlayer, ClubId, PlayerId } from "../model/ids.ts";
import { foreignLeagueTable } from "../world_data/foreign_leagues/league_table.ts";
import type { LeagueFigures, PlayerStatus } from "../world_data/people/records.ts";
import type { AbroadCountry } from "../world_data/records.ts";
import type { Career } from "./career.ts";
import { describeCupRun } from "./cups/cup_run.ts";
import { getCareerCountry, getLeagueRounds } from "./pyramid/league_format.ts";
import { getTopLeagueTable } from "./pyramid/tables.ts";
import type {
  ClubSeasonRow,
  EuropeanFinalsEntry,
  ForeignLeagueLine,
  ForeignSeasonEntry,
  SeasonArchive,
} from "./records.ts";
import { freeAgentClubId } from "./whereabouts.ts";

/** Keeps a finished season's players and clubs, once. The tables come in their final order. */
export function archiveSeason(
  career: Career,
  topTable: readonly Pick<ClubSeasonRow & { club: ClubId }, "club" | "pts">[],
  lower: Pick<PromotionOutcome, "table">,
): void {
  const { archive, season, close } = career;
  if (archive.done.includes(season)) return;
  archivePlayers(career);
  archive.done.push(season);
  archiveTable(career, 1, topTable);
  archiveTable(career, 2, lower.table);
  for (const { tier, table } of close?.deep ?? []) archiveTable(career, tier, table);
}

function archivePlayers(career: Career): void {
  for (const { id: club, players } of Object.values(career.world.clubs)) {
    for (const { id } of players) archivePlayer(career, id, club);
  }
}

/** At the season's end, or before it when he leaves the country. */
export function archivePlayer(career: Career, id: PlayerId, club: ClubId): void {
  const { archive, season, loans = [] } = career;
  // whoever goes back abroad in the summer has his season already
  const isKept =
    archive.done.includes(season) && archive.p[id]?.some(({ s, c }) => s === season && c === club);
  const { apps, goals, assists, rsum } = figuresAtClub(career, id);
  if (!apps || isKept) return;
  const isLent = loans.some(({ player, to }) => player === id && to === club);
  (archive.p[id] ??= []).push({
    s: season,
    c: club,
    a: apps,
    g: goals,
    as: assists,
    r: Math.round((100 * rsum) / apps),
    ...(isLent && { l: 1 }),
  });
}

/** Before the season's end, when he goes to another club of the country or to none: from then on he counts anew. */
export function closeStay(career: Career, id: PlayerId, club: ClubId): void {
  const status = career.status[id];
  if (!status?.apps || club === freeAgentClubId || career.archive.done.includes(career.season)) return;
  archivePlayer(career, id, club);
  const { apps, goals, assists, rsum } = status;
  status.before = { apps, goals, assists, rsum };
}

/** The season's league figures since he came to the club where he is. */
export function figuresAtClub({ status }: Pick<Career, "status">, id: PlayerId): LeagueFigures {
  const { apps = 0, goals = 0, assists = 0, rsum = 0, before } = status[id] ?? {};
  if (!before) return { apps, goals, assists, rsum };
  return {
    apps: apps - before.apps,
    goals: goals - before.goals,
    assists: assists - before.assists,
    rsum: rsum - before.rsum,
  };
}

/** The season's figures as a league counts them: without what its men did elsewhere before they came. */
export function figuresInLeague(
  { archive, season, status }: Pick<Career, "archive" | "season" | "status">,
  clubs: readonly ClubId[],
): ByPlayer<PlayerStatus> {
  const counted = { ...status };
  for (const [id, own] of Object.entries(status)) {
    const rows = own.before ? (archive.p[id] ?? []) : [];
    for (const { s, c, a, g, as, r } of rows) {
      if (s !== season || clubs.includes(c)) continue;
      const { apps, goals, assists, rsum } = counted[Number(id)]!;
      counted[Number(id)] = {
        ...own,
        apps: apps - a,
        goals: goals - g,
        assists: assists - as,
        rsum: rsum - (r * a) / 100,
      };
    }
  }
  return counted;
}

function archiveTable(
  career: Career,
  tier: number,
  table: readonly { club: ClubId; pts?: number | undefined }[],
): void {
  const country = getCareerCountry(career);
  table.forEach(({ club, pts }, place) => {
    const cup = describeCupRun(career, club);
    addClubRow(career.archive.c, club, {
      s: career.season,
      lig: tier,
      k: country,
      pos: place + 1,
      ...(pts !== undefined && { pts }),
      ...(cup && { cup }),
      ...(career.superCup?.final?.winner === club && { sup: true }),
    });
  });
}

function addClubRow(clubs: ByClub<ClubSeasonRow[]>, club: ClubId, row: ClubSeasonRow): void {
  (clubs[club] ??= []).push(row);
}

/** Keeps the final tables of the leagues abroad once their season is closed. */
export function archiveForeignSeason({ abroad, archive }: Pick<Career, "abroad" | "archive">): void {
  if (!abroad?.closed) return;
  addSeason(archive, "x", {
    s: abroad.season,
    k: Object.fromEntries(
      abroad.countries.flatMap((country) => {
        const outcome = country.year === undefined ? foreignOutcome(country) : lastOutcome(country);
        return outcome ? [[country.id, outcome]] : [];
      }),
    ),
  });
}

type CountryOutcome = ForeignSeasonEntry["k"][string];

function foreignOutcome({ leagues, cup: { final } }: AbroadCountry): CountryOutcome | undefined {
  const lines = leagues
    .filter(({ played }) => played > 0)
    .map((league): ForeignLeagueLine => {
      const table = foreignLeagueTable(league);
      return [league.id, league.tier, table.map(({ club }) => club), table.map(({ pts }) => pts)];
    });
  if (!lines.length) return undefined;
  if (!final) return { l: lines };
  return { l: lines, cup: [final.winner, final.winner === final.home ? final.away : final.home] };
}

/** Of a country whose year ended earlier, only the order is still known. */
export function lastOutcome({ leagues, last }: AbroadCountry): CountryOutcome | undefined {
  const top = leagues.find(({ tier }) => tier === 1);
  if (!top || !last?.table.length) return undefined;
  return { l: [[top.id, 1, [...last.table], []]], ...(last.cup && { cup: [last.cup, ""] }) };
}

/** Keeps who met in the finals of a European season that gives way to the next. */
export function archiveEuropeanFinals({ euro, archive }: Pick<Career, "euro" | "archive">): void {
  if (!euro) return;
  const finals: EuropeanFinalsEntry["f"] = {};
  for (const cup of europeanCupIds) {
    const final = finalists(euro.comps[cup]);
    if (final) finals[cup] = final;
  }
  addSeason(archive, "eu", { s: euro.season, f: finals });
}

function finalists({ winner, rounds }: EuropeanCompetition): [ClubId, ClubId] | undefined {
  if (!winner) return undefined;
  const tie = rounds.find(({ stage }) => stage === "final")?.ties[0];
  return [winner, tie ? (tie.home === winner ? tie.away : tie.home) : ""];
}

/** Seasons stand in order, each once, and none without content. What is known of one stays as it is. */
function addSeason(
  archive: SeasonArchive,
  list: "x" | "eu",
  entry: ForeignSeasonEntry | EuropeanFinalsEntry,
): void {
  const seasons: (ForeignSeasonEntry | EuropeanFinalsEntry)[] = archive[list] ?? [];
  if (!Object.keys("k" in entry ? entry.k : entry.f).length) return;
  const known = seasons.find(({ s }) => s === entry.s);
  if (!known) Object.assign(archive, { [list]: [...seasons, entry].sort((a, b) => a.s - b.s) });
  else if ("k" in known && "k" in entry) known.k = { ...entry.k, ...known.k };
}

/**
 * A league's year that lies within one calendar year bears the number of the season in which it ends, or of the one
 * before: that depends on the calendar of the career's country, which has just changed.
 */
export function renumberSeasons(
  { archive, history, trophies = [], natJob, natPast = [] }: Career,
  by: 1 | -1,
): void {
  const seasons = new Map<number, ForeignSeasonEntry["k"]>();
  for (const { s, k } of archive.x ?? []) {
    for (const [country, outcome] of Object.entries(k)) {
      const season = calendarYearLeague(country) ? s + by : s;
      seasons.set(season, { ...seasons.get(season), [country]: outcome });
    }
  }
  archive.x = [...seasons].map(([s, k]) => ({ s, k })).sort((a, b) => a.s - b.s);
  const isMoved = (club: ClubId): boolean => calendarYearLeague(countryOfForeignClubId(club));
  const rows = [
    ...Object.entries(archive.c).flatMap(([club, ofClub]) => (isMoved(club) ? ofClub : [])),
    ...Object.values(archive.p).flatMap((ofPlayer) => ofPlayer.filter(({ c }) => isMoved(c))),
  ];
  for (const row of rows) row.s += by;
  for (const entry of [...history, ...trophies]) if (isMoved(entry.club)) entry.season += by;
  for (const job of natJob ? [...natPast, natJob] : natPast) {
    job.since += by;
    if (job.until !== undefined) job.until += by;
  }
}

/* For careers from before seasons were archived. */

/** Finds out from the manager's own past what can still be known. */
export function rebuildArchiveFromHistory(career: Career): void {
  const { archive, history, close } = career;
  if (close) archiveSeason(career, getTopLeagueTable(career), close.lower);
  for (const { season, club, to, tier = 1, pos, pts, cupRun, cups } of history) {
    const isKnown = archive.done.includes(season) || archive.c[club]?.some(({ s }) => s === season);
    if (isKnown || to !== getLeagueRounds(career)) continue;
    addClubRow(archive.c, club, {
      s: season,
      lig: tier,
      pos,
      pts,
      ...(cupRun && { cup: cupRun }),
      ...(cups?.includes("super") && { sup: true }),
    });
  }
  for (const rows of Object.values(archive.c)) rows.sort((a, b) => a.s - b.s);
}

/** Adds the seasons abroad and in Europe that the running ones still remember. */
export function repairArchive(career: Career): void {
  const { abroad, euro, archive } = career;
  archiveForeignSeason(career);
  if (abroad && !abroad.closed) {
    const outcomes = abroad.countries.map((country) => [country.id, lastOutcome(country)] as const);
    addSeason(archive, "x", {
      s: abroad.season - 1,
      k: Object.fromEntries(outcomes.flatMap(([id, outcome]) => (outcome ? [[id, outcome]] : []))),
    });
  }
  if (!euro) return;
  const holders = europeanCupIds.flatMap((cup) =>
    euro.holders[cup] ? [[cup, [euro.holders[cup], ""]] as const] : [],
  );
  addSeason(archive, "eu", {
    s: euro.season - 1,
    f: Object.fromEntries(holders) as EuropeanFinalsEntry["f"],
  });
}
