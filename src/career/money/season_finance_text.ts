import { dualFromFunction } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, markMoney } from "../../i18n/markers.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { Money } from "../../model/ids.ts";
import { sumOfIncome } from "./accounts.ts";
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
  },
  {
    odul: "prize money",
    avrupa: "Europe",
    kupa: "cups",
    bilet: "tickets",
    yayin: "TV",
    sponsor: "sponsorship",
  },
);

/** Less than a thousand euros is not worth a word. */
const leastMentioned = 0.0005;

/** What the board's summer letter says of the year's money. */
export function getSeasonFinanceText(
  year: FinanceYear,
  balance: Money,
  oldWageBudget: Money,
  newWageBudget: Money,
  isEuropean = true,
): DualTextMarker {
  return dualFromFunction(() =>
    [describeIncome(year, isEuropean), describeBalance(balance), describeWages(oldWageBudget, newWageBudget)]
      .filter(Boolean)
      .join(" "),
  );
}

function describeIncome(year: FinanceYear, isEuropean: boolean): string {
  const names = isEuropean
    ? incomeItems
    : { ...incomeItems, avrupa: translate("kıta kupası", "continental cup") };
  const items = (Object.keys(incomeItems) as (keyof typeof incomeItems)[])
    .filter((category) => (year[category] ?? 0) >= leastMentioned)
    .map((category) => `${names[category]} ${markMoney(year[category]!)}`);
  const sales = year.satis ?? 0;
  const values = {
    total: markMoney(sumOfIncome(year)),
    items: items.length ? ` (${items.join(", ")})` : "",
    sales: markMoney(sales),
  };
  if (sales < leastMentioned) {
    return translateWith(
      "Geçen sezon kulübe {total} gelir girdi{items}.",
      "Last season the club took in {total}{items}.",
      values,
    );
  }
  return translateWith(
    "Geçen sezon kulübe {total} gelir girdi{items}; oyuncu satışlarından {sales}.",
    "Last season the club took in {total}{items}. Player sales brought in another {sales}.",
    values,
  );
}

function describeBalance(balance: Money): string {
  return balance >= 0
    ? translateWith("Kasada {balance} var.", "There is {balance} in the bank.", {
        balance: markMoney(balance),
      })
    : translateWith("Kasa {debt} ekside.", "The club is {debt} in the red.", { debt: markMoney(-balance) });
}

function describeWages(before: Money, now: Money): string {
  const values = { old: markMoney(before) };
  if (now > 1.02 * before) {
    return translateWith(
      "Gelirimiz arttığı için maaş bütçesini yükselttik (geçen sezon {old}).",
      "With income up, we have raised the wage budget (last season {old}).",
      values,
    );
  }
  if (now >= 0.98 * before) return "";
  return translateWith(
    "Gelirimiz düştüğü için maaş bütçesini biraz kıstık (geçen sezon {old}).",
    "With income down, we have trimmed the wage budget (last season {old}).",
    values,
  );
}
