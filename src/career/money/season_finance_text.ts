/*
 * Writes the money part of the board's summer letter: last season's income, the bank balance, and
 * why the wage budget moved. getSeasonFinanceText joins up to three sentences, each built by its
 * own helper inside the callback given to dualFromFunction. The income sentence needs a finance
 * year, and the wage sentence is empty when the budget hardly changed. The reasons for a change
 * come ready in WageChange; the code here only ranks them.
 */
import { dualFromFunction } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, markMoney } from "../../i18n/markers.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { Money } from "../../model/ids.ts";
import { wholeIncome } from "./accounts.ts";
import type { FinanceYear } from "./records.ts";

/** In the order in which the board counts them up. */
const incomeItems = makeTranslatedObject(
  {
    odul: "derece ödülü",
    avrupa: "Avrupa",
    kupa: "kupa",
    bilet: "bilet",
    yayin: "yayın",
    sponsor: "sponsorluk",
    satis: "transfer geliri",
    diger: "diğer",
  },
  {
    odul: "prize money",
    avrupa: "Europe",
    kupa: "cups",
    bilet: "tickets",
    yayin: "TV",
    sponsor: "sponsorship",
    satis: "transfer income",
    diger: "other",
  },
);

/** Less than a thousand euros is not worth a word. */
const leastMentioned = 0.0005;

/** A summer's wage budget beside the last one. */
export interface WageChange {
  old: Money;
  now: Money;
  /** 1 when the club takes in more than before, -1 when less, 0 when nobody can tell */
  income: number;
  /** more than the income carries */
  isGift: boolean;
  /** the income would carry the old one, but the board doesn't spend it */
  isTight?: boolean;
}

/** What the board's summer letter says of the year's money; of the income only to who was there all year. */
export function getSeasonFinanceText(
  year: FinanceYear | undefined,
  balance: Money,
  wages: WageChange,
  isEuropean = true,
): DualTextMarker {
  // A missing year and an empty wage sentence are both filtered out, so no stray spaces are left
  // between the others.
  return dualFromFunction(() =>
    [year && describeIncome(year, isEuropean), describeBalance(balance), describeWages(wages, balance)]
      .filter(Boolean)
      .join(" "),
  );
}

function describeIncome(year: FinanceYear, isEuropean: boolean): string {
  // Only the label changes for clubs outside Europe; the amount is still read from the avrupa
  // category.
  const names = isEuropean
    ? incomeItems
    : { ...incomeItems, avrupa: translate("kıta kupası", "continental cup") };
  // The order comes from incomeItems, not from the year, whose keys can stand in any order.
  // Missing categories count as 0 and drop out with the tiny ones.
  const items = (Object.keys(incomeItems) as (keyof typeof incomeItems)[])
    .filter((category) => (year[category] ?? 0) >= leastMentioned)
    .map((category) => `${names[category]} ${markMoney(year[category]!)}`);
  return translateWith(
    "Geçen sezon kulübe {total} gelir girdi{items}.",
    "Last season the club took in {total}{items}.",
    { total: markMoney(wholeIncome(year)), items: items.length ? ` (${items.join(", ")})` : "" },
  );
}

function describeBalance(balance: Money): string {
  // An empty account counts as money in the bank. A debt is turned positive, since the sentence
  // already says that it is one.
  return balance >= 0
    ? translateWith("Kasada {balance} var.", "There is {balance} in the bank.", {
        balance: markMoney(balance),
      })
    : translateWith("Kasa {debt} ekside.", "The club is {debt} in the red.", { debt: markMoney(-balance) });
}

function describeWages({ old, now, income, isGift, isTight }: WageChange, balance: Money): string {
  const values = { old: markMoney(old) };
  // Changes within two percent are not mentioned: with an old budget of 10, anything from 9.8 to
  // 10.2 gives no sentence.
  if (now > 1.02 * old) {
    // Higher income is named first, even if the rise is also a gift.
    if (income > 0) {
      return translateWith(
        "Gelirimiz arttığı için maaş bütçesini yükselttik (geçen sezon {old}).",
        "With income up, we have raised the wage budget (last season {old}).",
        values,
      );
    }
    // The bank is given as the reason only if it covers the whole rise: from 10 to 12 takes a
    // balance of at least 2.
    if (isGift && balance >= now - old) {
      return translateWith(
        "Kasamız elverdiği için maaş bütçesini yükselttik (geçen sezon {old}).",
        "The money in the bank allows it, so we have raised the wage budget (last season {old}).",
        values,
      );
    }
    // A gift that gets here is more than the balance covers, so the board's ambition has to
    // explain it.
    return isGift
      ? translateWith(
          "Yönetim daha güçlü bir kadro istiyor: maaş bütçesini yükselttik (geçen sezon {old}).",
          "The board wants a stronger squad: we have raised the wage budget (last season {old}).",
          values,
        )
      : translateWith(
          "Gelirimiz elverdiği için maaş bütçesini yükselttik (geçen sezon {old}).",
          "Our income allows it, so we have raised the wage budget (last season {old}).",
          values,
        );
  }
  if (now >= 0.98 * old) return "";
  // Falling income outranks a tight board: with income at -1 this is skipped and the lower income
  // is blamed below.
  if (income >= 0 && isTight) {
    return translateWith(
      "Yönetim kemerleri sıkıyor: maaş bütçesini kıstık (geçen sezon {old}).",
      "The board is tightening its belt: we have trimmed the wage budget (last season {old}).",
      values,
    );
  }
  // What remains for steady or higher income is a cut without isTight, explained by keeping wages
  // in proportion.
  return income < 0
    ? translateWith(
        "Gelirimiz düşeceği için maaş bütçesini biraz kıstık (geçen sezon {old}).",
        "With less income ahead, we have trimmed the wage budget (last season {old}).",
        values,
      )
    : translateWith(
        "Maaş bütçesini gelirimizle orantılı tutuyoruz; bu sezon biraz kıstık (geçen sezon {old}).",
        "We keep wages in proportion to our income, so we have trimmed the wage budget (last season {old}).",
        values,
      );
}
