import { formatMoney, formatShortMoney } from "../../i18n/money.ts";
import type { Money } from "../../model/ids.ts";

/** "+€2M", "−€300K"; on one line, also where the currency stands apart. */
export function formatSignedMoney(amount: Money, format = formatMoney): string {
  const text = format(Math.abs(amount)).replaceAll(" ", "\u00a0");
  if (!/[1-9]/.test(text)) return text;
  return (amount < 0 ? "−" : "+") + text;
}

/** For a line of the books. Green when it is not below 0. */
export const signedMoney = (amount: Money): string =>
  `<b class="${amount < 0 ? "bad" : "good"}">${formatSignedMoney(amount, formatShortMoney)}</b>`;
