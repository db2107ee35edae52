/*
 * Goes through the open vows of the manager's own chairman and turns them into money or building
 * works. The entry function decides whether the term is new and hands the vows one by one, in
 * their order, to a switch that calls the matching helper. The helpers change the career directly
 * and return a message, or undefined when there is nothing to say. As they share one balance, a
 * building started for one vow leaves less for the next.
 */
import type { Career } from "../../career/career.ts";
import { round3 } from "../../career/money/accounts.ts";
import { dualNumber, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../../i18n/markers.ts";
import type { Money } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { bestFacility, getClubWorks } from "../facilities.ts";
import { pledgedBudget } from "../manager/contract.ts";
import type { ChairmanVow } from "../records.ts";
import { facilityCost, isUnderWay, seatsOfStand, standCost, startWork } from "../works.ts";
import { getChairman } from "./chairman.ts";

/**
 * At the start of a season our chairman does what he has promised, as far as the money goes. `base` is what the club
 * spends on transfers in a usual summer. Gives what he has to say of it.
 */
export function fundChairmanPromises(career: Career, base: Money): DualTextMarker[] {
  const chairman = getChairman(career, career.club);
  // A chairman without a `from` is counted from `since`.
  const begun = chairman.from ?? chairman.since;
  // the career's first season had no such summer
  const isFirstSummer = career.archive.done.length === 1 && begun === career.season - 1;
  // Normally a term is new in the season it begins. With one season in the archive, a term begun
  // in the season before still counts: begun 2025, now 2026.
  const isNewTerm = begun === career.season || isFirstSummer;
  const open = chairman.vows.filter(({ kept, broken }) => !kept && !broken);
  // The `?? []` drops vows that had no message, so the result holds no gaps.
  return open.flatMap((promise) => fund(career, promise, base, isNewTerm) ?? []);
}

function fund(
  career: Career,
  promise: ChairmanVow,
  base: Money,
  isNewTerm: boolean,
): DualTextMarker | undefined {
  // Money and title vows act in the first season of a term only. Debts and buildings are looked at
  // again each season while the vow is open. For a coach vow nothing is done here.
  switch (promise.vow) {
    case "budget":
    case "star":
      return isNewTerm ? giveMoney(career, promise, base) : undefined;
    case "title":
      return isNewTerm ? aimHigh(career, base) : undefined;
    case "debt":
      return payDebts(career, promise, isNewTerm);
    case "stadium":
      return buildStand(career);
    case "academy":
      return buildAcademy(career);
    case "coach":
      return undefined;
  }
}

/**
 * A balance of exactly 0 is not debt.
 */
const isInDebt = ({ fin }: Career): boolean => fin.balance < 0;

function addToTransfers({ fin }: Career, amount: Money): string {
  // Rounded before it is added, so the sum named in the message is the sum the budget gets.
  const added = round3(amount);
  fin.transferBudget = round3(fin.transferBudget + added);
  return markMoney(added);
}

function giveMoney(career: Career, promise: ChairmanVow, base: Money): DualTextMarker | undefined {
  // Leaves before the vow is marked, so it stays open. A transfer grant in requests.ts can still
  // keep it later.
  if (isInDebt(career)) return undefined;
  promise.kept = true;
  const isStar = promise.vow === "star";
  const amount = addToTransfers(career, (isStar ? 0.4 : 0.25) * base);
  return isStar
    ? dualWith(
        "Yıldız transferi sözü: transfer bütçesine {amount} eklendi.",
        "Star signing promise: {amount} added to the transfer budget.",
        { amount },
      )
    : dualWith(
        "Bütçe sözü: transfer bütçesine {amount} eklendi.",
        "Budget promise: {amount} added to the transfer budget.",
        { amount },
      );
}

/** Only the title itself will keep the promise. */
function aimHigh(career: Career, base: Money): DualTextMarker {
  // In debt the chairman still speaks of the title but adds no money.
  if (isInDebt(career)) {
    return dualText(
      "Şampiyonluk sözü: başkan dönemi boyunca şampiyonluk istiyor. Senin hedefin kadroya göre konan hedef, değişmedi; şampiyonluk gelmezse bu söz seçimde başkana oy kaybettirir.",
      "Title promise: the chairman wants a title during his term. Your own target, set by the squad, is unchanged; without a title this promise will cost the chairman votes at the election.",
    );
  }
  return dualWith(
    "Şampiyonluk sözü: kadroyu güçlendirmek için transfer bütçesine {amount} eklendi; başkan dönemi boyunca şampiyonluk istiyor. Senin hedefin kadroya göre konan hedef, değişmedi; şampiyonluk gelmezse bu söz seçimde başkana oy kaybettirir.",
    "Title promise: {amount} added to the transfer budget to strengthen the squad; the chairman wants a title during his term. Your own target, set by the squad, is unchanged; without a title this promise will cost the chairman votes at the election.",
    { amount: addToTransfers(career, 0.2 * base) },
  );
}

function payDebts(career: Career, promise: ChairmanVow, isNewTerm: boolean): DualTextMarker | undefined {
  const { fin } = career;
  if (!isInDebt(career)) {
    // A term that merely starts without debt has not kept the vow yet; being out of the red in a
    // later season does.
    if (!isNewTerm) promise.kept = true;
    return undefined;
  }
  // The cut stops at what the manager's contract pledges. From a budget of 10, a pledge of 9 gives
  // 9, and no pledge gives 8.
  const cut = round3(Math.max(0.8 * fin.transferBudget, pledgedBudget(career)));
  // Without this check a pledge above the present budget would raise it, and a budget of 0 would
  // be reported as cut.
  if (cut >= fin.transferBudget) return undefined;
  fin.transferBudget = cut;
  return dualText(
    "Borçları kapatma sözü: kasa eksideyken transfer bütçesi kısıldı.",
    "Debt promise: with the club in the red, the transfer budget was cut.",
  );
}

/** Beside the old ones: no seats are closed. */
function buildStand(career: Career): DualTextMarker | undefined {
  const { club, fin, season } = career;
  const seats = seatsOfStand(clubFinanceProfile(club).capacity, 0.15);
  const cost = standCost(club, seats);
  // 60% of the price is enough to start, though the whole cost is charged. A balance of 3.75
  // against a cost of 6.25 goes to -2.5, and vows later in the list then see a club in debt.
  if (isUnderWay(career, club, "stadium") || fin.balance < 0.6 * cost) return undefined;
  // The vow is not marked kept here. The `vow` flag travels with the work, and the promise is kept
  // when the stand opens.
  startWork(career, 0, { kind: "stadium", add: seats, ready: season + 1, cost, vow: true });
  return dualWith(
    "Stat sözü: yeni tribünün inşaatı başladı ({seats} koltuk, {cost}; gelecek sezon açılır).",
    "Stadium promise: work has started on a new stand ({seats} seats, {cost}; opens next season).",
    { seats: dualNumber(seats), cost: markMoney(cost) },
  );
}

function buildAcademy(career: Career): DualTextMarker | undefined {
  const { club, fin, season } = career;
  const level = getClubWorks(career, club).youth + 1;
  // Checked before the price is looked up, so no cost is asked for a level above the best one.
  if (level > bestFacility || isUnderWay(career, club, "youth")) return undefined;
  const cost = facilityCost(club, level);
  // Unlike the stand, the academy needs its whole price in hand, so it cannot push the club into
  // debt.
  if (fin.balance < cost) return undefined;
  startWork(career, 0, { kind: "youth", add: level, ready: season + 1, cost, vow: true });
  return dualWith(
    "Altyapı sözü: yeni tesisin inşaatı başladı ({cost}; gelecek sezon açılır).",
    "Academy promise: work has started on the new facility ({cost}; opens next season).",
    { cost: markMoney(cost) },
  );
}
