/*
 * Holds the rules for what a stored career may contain, field by field, and exports the one check
 * that applies them. Small shapes for results, letters, money, cups and past seasons come first,
 * and the table of checks joins them with shapes brought in from neighbouring modules. In a
 * `record` the first group of fields is required and the second optional. dropBadFields puts the
 * whole table in the optional group, so an absent field is no error at this level, whereas inside
 * a nested record a required field must be there.
 */
import type {
  CoachCard,
  LicenceCourse,
  PromotionRule,
  SeasonHistoryEntry,
} from "../../club/manager/records.ts";
import { europeanCupIds } from "../../competitions/calendar/european_calendar.ts";
import { continentalCupIds } from "../../competitions/cups/continental_configs.ts";
import { cupRoundOrder } from "../../competitions/cups/cup_rounds.ts";
import type {
  CupTie,
  DomesticCup,
  FinalRow,
  Fixture,
  GoalEntry,
  MatchResult,
  PlayoffTie,
} from "../../competitions/records.ts";
import { positionCodes } from "../../model/positions.ts";
import { tacticPresetKeys } from "../../model/tactics.ts";
import type { LeagueAward } from "../../world_data/people/records.ts";
import type { Career } from "../career.ts";
import type { ClubAccounts, SeasonTarget, SponsorDeal } from "../money/records.ts";
import type {
  ClubSeasonRow,
  FinalResult,
  InboxMessage,
  PlayerSeasonRow,
  SeasonArchive,
  SeasonClose,
} from "../records.ts";
import { focusGroupIds, trainingFocuses, trainingLoadIds } from "../squad/training.ts";
import { abroad, given, swaps, taken } from "./abroad_shapes.ts";
import { clubAffairs, identity, visionTarget } from "./club_shapes.ts";
import { europeanEntries, europeanStage, europeSeason } from "./europe_shapes.ts";
import { contract, loans, pastMoves, transfers } from "./market_shapes.ts";
import { caps, lastBreak, nationalJob, natOffer, summer, tournamentRecord } from "./national_shapes.ts";
import { newspaper } from "./news_shapes.ts";
import { dilemma, echoes, people } from "./people_shapes.ts";
import { press } from "./press_shapes.ts";
import { scouting } from "./scouting_shapes.ts";
import {
  count,
  each,
  type Fields,
  flag,
  list,
  listOfFitting,
  mapOf,
  mapOfAll,
  matching,
  number,
  oneOf,
  record,
  type Shape,
  such,
  text,
  tuple,
  whole,
  within,
  yes,
} from "./shapes.ts";
import { lineup, setp, status, tactics, takers } from "./team_shapes.ts";
import {
  clubId,
  clubIdOrNone,
  countryId,
  leagueId,
  nationality,
  playerKey,
  seasonYear,
  tier,
  world,
} from "./world_shapes.ts";

/**
 * A pair of whole numbers, one for each side. Cup ties reuse it for both legs and for penalties.
 */
const score = tuple(whole, whole);
/**
 * Stoppage time is kept apart in `added`, so a goal without any simply lacks the field.
 */
const goal = record<GoalEntry>({ club: clubId, player: playerKey, name: text, min: whole }, { added: whole });
const fixture = record<Fixture>({ round: whole, home: clubId, away: clubId });
/**
 * The goals are required even for a goalless game, which carries an empty list.
 */
const result = record<MatchResult>({ round: whole, home: clubId, away: clubId, score, goals: list(goal) });

/**
 * One list of codes for the manager's present licence, his first one and the course he takes, so a
 * new code has to be added only here.
 */
const licence = oneOf("yok", "c", "b", "a", "pro");
const licenceCourse = record<LicenceCourse>({ licence, season: whole });

/* The season */

const letter = record<InboxMessage>(
  {
    id: whole,
    round: whole,
    from: oneOf(
      ...(["yonetim", "yardimci", "basin", "saglik", "kulup", "tff"] as const),
      ...(["uefa", "kita", "gece", "gozlemci", "oyuncu", "temsilci"] as const),
    ),
    title: text,
    body: list(text),
    read: flag,
  },
  {
    midweek: yes,
    dilemma,
    renew: yes,
    loanOpt: whole,
    meet: whole,
    pitch: whole,
    report: whole,
    club: clubId,
    offer: whole,
    thread: list(record({ ours: text, theirs: text })),
    job: clubId,
    natOffer,
    verdict: oneOf("accepted", "rejected", "expired", "withdrawn"),
    plan: list(visionTarget),
    tag: text,
    to: clubId,
    draw: oneOf<string>(...europeanCupIds),
    conti: oneOf(...continentalCupIds),
    course: licenceCourse,
    ballot: whole,
    gala: whole,
  },
);

/**
 * Points and goal difference are plain numbers, so a difference such as -12 passes.
 */
const finalRow = record<FinalRow>({ club: clubId, pts: number, gd: number });
/**
 * The stage is stored as the Turkish words themselves, so rewording one of them here would make
 * older saves fail. The score is ready-made text, unlike the number pairs used for league games.
 */
const playoffTie = record<PlayoffTie>({
  stage: oneOf("Çeyrek final", "Yarı final", "Final", "Baraj"),
  home: clubId,
  away: clubId,
  score: text,
  winner: clubId,
});
/**
 * Left as a bare set of fields because it is used in two ways: wrapped as a record for the second
 * tier, and spread into each deeper league next to that league's own fields.
 */
const promotion = { table: list(finalRow), playoff: list(playoffTie), promoted: list(clubId) };
/**
 * Serves both the cup and the super cup of a season's close.
 */
const final = record<FinalResult>({ winner: clubId, runnerUp: clubId, text });
/**
 * The player is given by his number here and in the team of the season, while goals and maps keyed
 * by player use `playerKey`.
 */
const award = record<LeagueAward>({
  id: oneOf("golkrali", "oyuncu", "genc", "asist", "kaleci"),
  title: text,
  player: whole,
  name: text,
  club: clubId,
  note: text,
});
/**
 * The optional group holds what a season may lack: a country without deeper leagues has no
 * `lowerDown` or `deep`, and one whose final is unknown has no `cup`.
 */
const close = record<SeasonClose>(
  {
    awards: record({
      list: list(award),
      xi: list(
        record({ role: oneOf(...positionCodes), player: whole, name: text, club: clubId, rating: number }),
      ),
    }),
    lower: record(promotion),
    relegated: list(clubId),
    released: list(whole),
    renewed: list(whole),
  },
  {
    lowerDown: list(clubId),
    deep: list(record({ id: leagueId, tier, ...promotion, relegated: list(clubId) }, { group: text })),
    cup: final,
    superCup: final,
    euro: europeanEntries,
    identity,
  },
);

/**
 * `l` is a mark that is either 1 or absent; a stored 0 would not pass.
 */
const playerRow = record<PlayerSeasonRow>(
  { s: whole, c: clubId, a: number, g: number, as: number, r: number },
  { l: oneOf(1) },
);
/**
 * Season, league and place are required. The cup and super cup entries are there only for a season
 * that has something to tell.
 */
const clubRow = record<ClubSeasonRow>(
  { s: whole, lig: whole, pos: whole },
  { k: countryId, pts: number, cup: text, sup: yes },
);
/**
 * The second club may be missing, so a cup with a known winner but no known runner-up can still be
 * kept.
 */
const pair = tuple(clubId, clubIdOrNone);
/**
 * Values are told apart by position alone, so the order is part of the saved format: text, whole
 * number, clubs, numbers. Swapping two of them would make the stored lines unreadable.
 */
const foreignLine = tuple(text, whole, list(clubId), list(number));
/**
 * A new career starts with `p`, `c` and `done` empty, which passes. In the `mapOf` calls here the
 * shape of the values comes first and that of the keys second.
 */
const archive = record<SeasonArchive>(
  {
    p: mapOf(listOfFitting(playerRow), playerKey),
    c: mapOf(listOfFitting(clubRow), clubId),
    done: list(whole),
  },
  {
    x: list(record({ s: whole, k: mapOf(record({ l: list(foreignLine) }, { cup: pair }), countryId) })),
    eu: list(record({ s: whole, f: mapOf(pair, oneOf(...europeanCupIds)) })),
  },
);

/* Money */

const categories = mapOf(
  number,
  oneOf(
    ...["bilet", "yayin", "sponsor", "odul", "kupa", "avrupa", "satis"],
    ...["maas", "hoca", "transfer", "imza", "menajer", "bonus", "diger"],
  ),
);
/**
 * Has no upper limit. It guards wages, budgets in contract terms and the board's own limits, while
 * a balance is an ordinary number and may fall below zero.
 */
const notNegative = within(0, Infinity);
/**
 * The three bonuses must all be present, so a deal without one of them states it as a number such
 * as 0 and does not leave it out.
 */
const sponsorDeal = record<SponsorDeal>(
  {
    slot: oneOf("shirt", "kit", "sleeve", "stadium", "training"),
    brand: text,
    sector: text,
    value: number,
    from: whole,
    until: whole,
    bonus: record({ title: number, euro: number, cup: number }),
  },
  { cut: flag },
);
/**
 * The balance, both budgets, the ledger and the year's totals are required; the rest is optional.
 * `deals` has a condition of its own: an empty list does not pass, so a club without sponsors has
 * to lack the field.
 */
const accounts = record<ClubAccounts>(
  {
    balance: number,
    wageBudget: number,
    transferBudget: number,
    ledger: listOfFitting(record({ round: whole, text, amount: number }, { midweek: yes })),
    year: categories,
  },
  {
    boardWage: notNegative,
    boardTransfer: notNegative,
    addedWage: notNegative,
    past: listOfFitting(record({ season: whole, year: categories, balance: number })),
    deals: such(listOfFitting(sponsorDeal), (deals) => deals.length > 0),
    crowd: number,
    fills: list(number),
    due: listOfFitting(record({ season: whole, amount: number, text })),
  },
);
/**
 * Used twice, for the board's target and for the target in contract talks, so a change here alters
 * what both accept.
 */
const promotionRule = record<PromotionRule>({ up: whole, country: countryId }, { playoff: whole });
/**
 * The number and its wording are stored together. The ladder and the rule for a lower league are
 * extras that a plain target lacks.
 */
const target = record<SeasonTarget>(
  { target: whole, text },
  { ladder: list(whole, 1), lower: promotionRule },
);

/* Cups */

const tie = record<CupTie>(
  { home: clubId, away: clubId },
  { score, second: score, extra: yes, pens: score, winner: clubId, goals: list(goal) },
);
/**
 * The stages under which ties are stored. The names come from the shared round order, so a round
 * added there is accepted here as well.
 */
const cupRound = oneOf(...cupRoundOrder);
/**
 * Wider than the rounds: it adds "sf1" and "sf2" as well as "ssf" and "sfinal". The cup calendar
 * and `cupNext` accept these, but a stored round of ties under one of them would fail.
 */
const cupEvent = oneOf(...cupRoundOrder, "sf1", "sf2", "ssf", "sfinal");
/**
 * An empty `seed`, an empty `entry` and a single final round are enough, which is the form a cup
 * takes after a move to another country. `fmt` is optional as a whole, but once present it needs
 * its country, calendar, leg rule and super cup form.
 */
const cup = record<DomesticCup>(
  {
    season: whole,
    holder: clubIdOrNone,
    seed: list(clubId),
    entry: mapOf(list(clubId), cupRound),
    rounds: list(record({ stage: cupRound, ties: list(tie) })),
  },
  {
    fmt: record(
      {
        country: countryId,
        cal: list(record({ ev: cupEvent, after: whole })),
        twoLeg: flag,
        super: oneOf("one", "four"),
      },
      { open: yes },
    ),
  },
);

/* The market, the manager, his board */

const terms = {
  wage: notNegative,
  years: whole,
  budget: notNegative,
  release: oneOf(0, 0.5, 1),
  ambition: oneOf(-1, 0, 1),
};
/**
 * Written once because three checks depend on it: the skills themselves, the experience gathered
 * for them and the list of last season's rises. `as const` keeps the exact names for the types.
 */
const skillIds = [
  ...(["hucum", "savunma", "kondisyon", "kaleci"] as const),
  ...(["genc", "motivasyon", "insan", "goz"] as const),
];
/**
 * All eight skills are required, each within 1 to 20, whereas `xp` may hold just some of them. The
 * birth date is checked for its layout of four, two and two digits, as in 1975-03-09.
 */
const coachCard = record<CoachCard>(
  {
    born: matching(/^\d{4}-\d\d-\d\d$/),
    licence,
    skills: record(each(skillIds, within(1, 20))),
  },
  {
    first: licence,
    xp: mapOf(number, oneOf(...skillIds)),
    last: record({
      season: whole,
      ups: list(record({ skill: oneOf(...skillIds), from: number, to: number, why: text })),
    }),
    course: licenceCourse,
    spare: whole,
    style: oneOf(...tacticPresetKeys),
    fav: clubId,
  },
);
/**
 * Shared by the season history and the trophy list, so a cup that can be won has to be named here
 * before either can store it.
 */
const cupsWon = oneOf("kupa", "super", "sam", "asi", ...europeanCupIds);
/**
 * The upper group is the bare record of a spell: club, rounds, place, points and target. Marks
 * such as `sacked` or `champion` are present when true and otherwise left out, so reading one that
 * is missing means no.
 */
const pastSeason = record<SeasonHistoryEntry>(
  {
    season: whole,
    club: clubId,
    from: whole,
    to: whole,
    pos: whole,
    pts: number,
    w: whole,
    d: whole,
    l: whole,
    target: whole,
  },
  {
    top: record({ name: text, goals: whole }),
    cups: list(cupsWon),
    cupRun: text,
    tier: whole,
    league: text,
    euroRun: record({ cup: oneOf(...europeanCupIds), stage: europeanStage }, { champion: yes }),
    contiRun: record(
      { cup: oneOf(...continentalCupIds), stage: oneOf("group", "r16", "qf", "sf", "final") },
      { champion: yes },
    ),
    sacked: yes,
    quit: yes,
    left: yes,
    verdict: oneOf("met", "close", "missed", "far"),
    relegated: yes,
    champion: yes,
    promoted: yes,
    playoff: yes,
  },
);
/**
 * Names no shape for its keys, unlike the current tables beside which it is used for the previous
 * standings.
 */
const ranking = mapOf(number);
/**
 * Number.MIN_VALUE is the smallest positive number, not a large negative one, so zero and anything
 * below it fail. The upper bound stays just short of 25.
 */
const level = within(Number.MIN_VALUE, 24.999);

/** Older ones are raised to the present one. */
const rev = whole as Shape<Career["rev"]>;

/** What each stored field has to be like. */
const checks: Fields<Career> = {
  format: oneOf("marvane-career/1"),
  rev,
  seed: whole,
  started: matching(/^\d{4}-\d\d-\d\d$/),
  manager: text,
  nat: nationality,
  past: oneOf("none", "amateur", "pro", "intl"),
  start: oneOf("zero", "dream"),
  level: oneOf("kolay", "normal", "zor"),
  guided: flag,
  madeOf: record({ set: text }, { pack: text, version: text }),

  season: seasonYear,
  round: whole,
  inbox: listOfFitting(letter),
  close,
  archive,

  league: list(clubId, 2),
  lower: list(clubId),
  deep: list(
    record(
      { id: leagueId, tier, clubs: list(clubId), fixtures: list(fixture), results: list(result) },
      { group: text },
    ),
  ),
  fixtures: list(fixture),
  results: list(result),
  lowerFixtures: list(fixture),
  lowerResults: list(result),
  lowerPlan: record({ single: list(whole) }, { skip: list(whole) }),
  split: record({ top: list(clubId) }, { cut: mapOf(number, clubId) }),
  levels: mapOfAll(level, clubId),
  levelBase: mapOfAll(level, clubId),
  prevTable: list(clubId),
  prevCup: clubId,

  status: mapOf(status, playerKey),
  tactics,
  fam: record({ t: mapOf(number), p: mapOf(number, playerKey), seen: list(whole) }),
  lineup,
  cupLineup: lineup,
  ownSubs: yes,
  locks: mapOf(oneOf("xi", "out"), playerKey),
  captain: whole,
  takers,
  setp,
  training: oneOf(...trainingFocuses),
  load: oneOf(...trainingLoadIds),
  focus: mapOf(oneOf(...focusGroupIds), playerKey),
  growth: mapOf(number, playerKey),

  fin: accounts,
  goal: target,

  world,
  playable: list(countryId, 1),
  abroad,
  home0: countryId,
  moved: whole,
  taken,
  given,
  swaps,
  swapNext: whole,
  natJob: nationalJob,
  natPast: list(nationalJob),
  summer,
  tourneys: listOfFitting(tournamentRecord),
  intlLast: lastBreak,
  capsAbroad: caps,
  ranks: record({
    season: whole,
    assoc: mapOf(list(number), countryId),
    clubs: mapOf(list(number), clubId),
    assocPrev: ranking,
    clubsPrev: ranking,
    nations: mapOf(record({ pts: number, elo: number, prev: number }), nationality),
    windows: whole,
  }),

  cup,
  euro: europeSeason,
  euroPrev: europeSeason,
  euroNext: whole,
  contiNext: oneOf(...continentalCupIds),
  contiSeen: mapOf(whole),
  superCup: record({ season: whole, semis: list(tie) }, { final: tie }),
  cupNext: cupEvent,
  trophies: listOfFitting(record({ season: whole, club: clubId, cup: cupsWon })),

  contracts: mapOf(contract, playerKey),
  transfers,
  loans,
  xfers: pastMoves,
  scouting,
  pitched: text,

  club: clubId,
  rep: within(0, 100),
  earned: number,
  stintFrom: whole,
  history: listOfFitting(pastSeason),
  deal: record({ ...terms, since: whole, until: whole }, { next: record({ target: whole, tier: whole }) }),
  coach: coachCard,
  deeds: record({
    weeks: mapOf(number, oneOf(...trainingFocuses)),
    youth: number,
    up: number,
    down: number,
    signed: number,
  }),
  jobs: listOfFitting(
    record({ club: clubId, round: whole }, { until: whole, poach: yes, renew: yes, country: countryId }),
  ),
  applied: listOfFitting(record({ club: clubId, season: whole }, { ok: yes })),
  coachNews: list(
    record(
      { round: whole, season: whole, club: clubId, why: oneOf("sacked", "left", "appointed") },
      { in: text, out: text, pos: whole },
    ),
  ),
  offices: list(
    record(
      {
        club: clubId,
        kind: oneOf("job", "renew"),
        chair: record(
          {
            offer: record(terms),
            slack: number,
            patience: whole,
            target: whole,
            usual: number,
            proven: flag,
            club: clubId,
          },
          { ladder: list(whole, 1), lower: promotionRule },
        ),
        offers: list(
          record({
            terms: record(terms),
            reply: record({ kind: oneOf("accept", "counter", "walk"), text }, { terms: record(terms) }),
          }),
        ),
        spent: whole,
      },
      { end: oneOf("walked") },
    ),
  ),
  sacked: whole,
  quit: yes,
  expired: yes,

  board: record(
    { conf: within(0, 100), warned: flag, cum: number, recent: list(number), bonus: number },
    { prev: number, ease: number, strikes: whole },
  ),
  ...clubAffairs,
  ...newspaper,

  people,
  press,
  media: within(-10, 10),
  echoes,
  lived: record({ season: whole, ids: list(text) }),
  said: mapOf(count),
};

/** Takes out of a stored career whatever is not what it should be. */
export const dropBadFields = record<Partial<Career>>({}, checks);
