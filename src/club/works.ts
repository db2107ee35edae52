import { type Career, isUnemployed } from "../career/career.ts";
import { addFinanceEntry, round3 } from "../career/money/accounts.ts";
import { yearlyRevenue } from "../career/money/yearly_income.ts";
import { listPyramidClubs } from "../career/pyramid/tiers.ts";
import { dualNumber, dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { makeTranslatedObject } from "../i18n/translate.ts";
import type { ClubId, Money, Week } from "../model/ids.ts";
import { clubFinanceProfile, clubMoneyScale, setExtraSeats } from "../world_data/people/club_finances.ts";
import { getChairman, keepVow } from "./board/chairman.ts";
import type { ClubWorks, WorksBuild } from "./records.ts";

/* Stadium, training ground and academy. */

/** By level, in the middle of a sentence. */
export const facilityLevelNames = makeTranslatedObject<"1" | "2" | "3" | "4" | "5">(
  { 1: "eski", 2: "yeterli", 3: "iyi", 4: "modern", 5: "dünya standartlarında" },
  { 1: "basic", 2: "adequate", 3: "good||facilities", 4: "modern", 5: "world class" },
) as Readonly<Record<number, string>>;

/** Millions for each level from 2 on, where the money scale is 1. */
const costOfLevel: Readonly<Record<number, Money>> = { 2: 1.5, 3: 3, 4: 5, 5: 8 };

export const facilityCost = (club: ClubId, level: number): Money =>
  round3(costOfLevel[level]! * clubMoneyScale(club));

/** Millions. */
const costOfSeat = 0.0025;

export const standCost = (club: ClubId, seats: number): Money =>
  round3(seats * costOfSeat * clubMoneyScale(club));

export function seatsOfStand(capacity: number, share: number): number {
  return Math.max(1000, Math.round((capacity * share) / 500) * 500);
}

/** Seasons until a stand opens, and the seats that are out of use until then. */
export function stadiumWorks(
  capacity: number,
  seats: number,
  isLate = false,
): { after: number; closed: number } {
  return {
    after: isLate || seats >= 0.2 * capacity ? 2 : 1,
    closed: Math.round(Math.min(0.25 * capacity, 0.55 * seats) / 100) * 100,
  };
}

/** Of a training ground that has been built; the others are as good as their clubs. */
export function getTrainingFacilityFactor(
  { works }: Pick<Career, "works">,
  club: ClubId,
): number | undefined {
  const level = works?.[club]?.training;
  return level === undefined ? undefined : 0.85 + 0.04375 * (level - 1);
}

/** What an academy that differs from the club's size does to its graduates: potential, and one boy more. */
export function youthFacilityEffect(level: number, usual: number): { potential: number; isLarger: boolean } {
  return { potential: 4 * (level - usual), isLarger: level >= 4 };
}

export const isUnderWay = (
  { works }: Pick<Career, "works">,
  club: ClubId,
  kind: WorksBuild["kind"],
): boolean => works?.[club]?.build?.some((build) => build.kind === kind) ?? false;

/** At the manager's club. It is paid at once. */
export function startWork(career: Career, week: Week, build: WorksBuild): void {
  const works = ((career.works ??= {})[career.club] ??= {});
  works.build = [...(works.build ?? []), build];
  addFinanceEntry(career, week, describeInvestment(build), -build.cost, "diger");
}

function describeInvestment({ kind, add }: WorksBuild): DualTextMarker {
  if (kind === "training") return dualText("Antrenman tesisi yatırımı", "Training ground investment");
  if (kind === "youth") return dualText("Altyapı tesisi yatırımı", "Academy investment");
  return dualWith("Yeni tribün inşaatı · {seats} koltuk", "New stand · {seats} seats", {
    seats: dualNumber(add),
  });
}

/** The whole page goes by the seats that the clubs have built or kept. */
export function applyStadiumSeats({ works = {} }: Pick<Career, "works">): void {
  setExtraSeats(
    Object.fromEntries(Object.entries(works).map(([club, { seats = 0, kept = 0 }]) => [club, seats + kept])),
  );
}

/** Of all clubs in the country. */
export const stadiumSizes = (career: Career): Map<ClubId, number> =>
  new Map(listPyramidClubs(career).map((club) => [club, clubFinanceProfile(club).capacity]));

/** How full a ground has to be before anybody thinks of more seats. */
export const nearlyFull = 0.85;

const meanFill = ({ fin: { fills = [] } }: Pick<Career, "fin">): number =>
  fills.reduce((sum, share) => sum + share, 0) / fills.length;

/**
 * Grounds grow with their clubs, but no stand comes down when a club becomes smaller, and nobody adds seats to ours while
 * there are empty ones, or before we have seen it full.
 */
export function keepStadiumSizes(career: Career, before: ReadonlyMap<ClubId, number>): void {
  for (const [club, size] of before) {
    const { kept = 0 } = career.works?.[club] ?? {};
    const isEmpty = club === career.club && !(meanFill(career) >= nearlyFull);
    const missing = Math.max(isEmpty ? -Infinity : 0, size - (clubFinanceProfile(club).capacity - kept));
    if (missing !== kept) ((career.works ??= {})[club] ??= {}).kept = missing;
  }
  applyStadiumSeats(career);
}

/** Opens whatever is ready for the season. Tells what is new at the manager's club. */
export function completeClubWorks(career: Career, season: number): DualTextMarker[] {
  const news: DualTextMarker[] = [];
  for (const [club, works] of Object.entries(career.works ?? {})) {
    const { build = [] } = works;
    const ready = build.filter((work) => work.ready <= season);
    if (!ready.length) continue;
    const others = build.filter((work) => work.ready > season);
    if (others.length) works.build = others;
    else delete works.build;
    for (const work of ready) {
      open(works, work);
      if (work.vow && work.kind !== "training") {
        keepVow(getChairman(career, club), work.kind === "youth" ? "academy" : "stadium");
      }
      if (club === career.club) news.push(describeOpening(work));
    }
  }
  applyStadiumSeats(career);
  return news;
}

function open(works: ClubWorks, { kind, add }: WorksBuild): void {
  if (kind === "stadium") works.seats = (works.seats ?? 0) + add;
  else works[kind] = add;
}

function describeOpening({ kind, add }: WorksBuild): DualTextMarker {
  if (kind === "training") {
    return dualWith(
      "Antrenman tesisi yenilendi (seviye {level}).",
      "The training ground was upgraded (level {level}).",
      { level: add },
    );
  }
  if (kind === "youth") {
    return dualWith(
      "Altyapı tesisi yenilendi (seviye {level}).",
      "The academy was upgraded (level {level}).",
      {
        level: add,
      },
    );
  }
  return dualWith("Yeni tribün açıldı: {seats} koltuk daha.", "A new stand opened: {seats} more seats.", {
    seats: dualNumber(add),
  });
}

const fewestFills = 5;

/** After a season of full stands the board builds without being asked. Tells what it has to say. */
export function planBoardStandExpansion(career: Career, season: number): DualTextMarker | undefined {
  const { fin, club, board } = career;
  const { fills = [], balance } = fin;
  const fill = meanFill(career);
  if (isUnemployed(career) || fills.length < fewestFills || fill < 0.93) return undefined;
  if (isUnderWay(career, club, "stadium")) return undefined;
  const { capacity } = clubFinanceProfile(club);
  const seats = seatsOfStand(capacity, fill > 0.98 ? 0.25 : 0.15);
  const cost = standCost(club, seats);
  const isAffordable = balance >= 0.6 * cost && balance + 0.5 * yearlyRevenue(career) >= 1.3 * cost;
  if (!isAffordable || board.conf < 40) return undefined;
  const { after, closed } = stadiumWorks(capacity, seats);
  startWork(career, 0, { kind: "stadium", add: seats, ready: season + after, cost, closed, board: true });
  const values = {
    percent: Math.round(100 * fill),
    seats: dualNumber(seats),
    cost: markMoney(cost),
    closed: dualNumber(closed),
  };
  return after === 1
    ? dualWith(
        "Tribünler geçen sezon neredeyse hep doluydu (ortalama %{percent}); yönetim stadı büyütme kararı aldı: {seats} yeni koltuk, {cost}. İnşaat bu sezon sürecek; bu sürede {closed} koltuk kapalı, bilet geliri düşecek.",
        "The stands were almost full all last season (average {percent}%); the board has decided to expand the stadium: {seats} new seats, {cost}. Work will take this season; meanwhile {closed} seats are closed and ticket income will drop.",
        values,
      )
    : dualWith(
        "Tribünler geçen sezon neredeyse hep doluydu (ortalama %{percent}); yönetim stadı büyütme kararı aldı: {seats} yeni koltuk, {cost}. İnşaat iki sezon sürecek; bu sürede {closed} koltuk kapalı, bilet geliri düşecek.",
        "The stands were almost full all last season (average {percent}%); the board has decided to expand the stadium: {seats} new seats, {cost}. Work will take two seasons; meanwhile {closed} seats are closed and ticket income will drop.",
        values,
      );
}
