/*
 * Draws what the scouts are told to look for, as a strip with the wishes in words and as a sheet
 * of chips to change them. Both read the brief kept in the career's scouting and change nothing
 * themselves: the buttons carry an action and a value for whoever handles taps. Whether the sheet
 * shows is up to the scouting view in the hub's state.
 */
import type { Career } from "../../career/career.ts";
import { formatMoney } from "../../i18n/money.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { chipMarkup } from "../../markup/chips.ts";
import type { Money } from "../../model/ids.ts";
import { type PositionGroup, positionGroups } from "../../model/positions.ts";
import { mostByBudget } from "../../transfers/scouting/candidates.ts";
import type { HubState } from "../state.ts";
import { scoutingView } from "./view.ts";

/* Whom the scouts shall look for: a slip of paper. */

const lineLabels = makeTranslatedObject<PositionGroup>(
  { GK: "Kaleci", DF: "Defans", MF: "Orta saha", FW: "Forvet" },
  { GK: "Goalkeeper", DF: "Defender", MF: "Midfielder", FW: "Forward" },
);
/**
 * Zero is falsy and so stands for no age limit, both in the strip and on the chips.
 */
const ages = [0, 21, 24, 28];
/**
 * Here zero does not mean without limit: the sum from mostByBudget is shown in its place.
 */
const fees = [0, 1, 5, 10, 25, 50];

const upToAge = (age: number): string => translateWith("{age:dat} kadar", "Up to {age}", { age });
const upToFee = (fee: Money): string =>
  translateWith("en çok {amount}", "up to {amount}", { amount: formatMoney(fee) });

export function renderBriefStrip(career: Career): string {
  const { line, age, fee } = career.scouting!.brief;
  // A brief with DF, 21 and a fee of 0 reads Defender, Up to 21, then by our budget with the sum.
  const wishes = [
    line ? lineLabels[line] : translate("Her mevki", "Any position"),
    age ? upToAge(age) : translate("yaş fark etmez", "any age"),
    fee
      ? upToFee(fee)
      : translateWith("bütçemize göre (en çok {amount})", "by our budget (up to {amount})", {
          amount: formatMoney(mostByBudget(career)),
        }),
  ];
  return `<div class="brief card paper"><span><small class="label">${title()}</small> <b class="hand">${wishes.join(" · ")}</b></span><button type="button" class="key small" data-sslip="open">${translate("Değiştir", "Change")}</button></div>`;
}

/**
 * A function, so that the words are looked up at each drawing and not once when the module loads.
 */
const title = (): string => translate("Aranan oyuncu", "Player wanted");

export function renderBriefSheet(career: Career, hub: HubState): string {
  if (!scoutingView(hub).isBriefOpen) return "";
  const { line, age, fee } = career.scouting!.brief;
  const ourBudget = translateWith("Bütçemize göre · {amount}", "By our budget · {amount}", {
    amount: formatMoney(mostByBudget(career)),
  });
  return `<div class="sheet" data-sslip=""><div class="scout-brief paper" role="dialog" aria-modal="true" aria-label="${title()}">
    <h2 class="heading">${title()}</h2>
    ${row(translate("Hat", "Line"), "brl", line, [["", translate("Hepsi", "All")], ...positionGroups.map((group) => [group, lineLabels[group]] as const)])}
    ${row(
      translate("Yaş", "Age"),
      "bra",
      age,
      ages.map((limit) => [limit, limit ? upToAge(limit) : translate("Fark etmez", "Any")]),
    )}
    ${row(
      translate("Değer", "Value"),
      "brf",
      fee,
      fees.map((limit) => [limit, limit ? upToFee(limit) : ourBudget]),
    )}
    <div class="answers"><button type="button" class="key gold" data-sslip="">${translate("Tamam", "Done")}</button></div>
  </div></div>`;
}

function row(
  name: string,
  action: string,
  chosen: string | number,
  options: readonly (readonly [value: string | number, label: string])[],
): string {
  // The comparison is strict: a stored age of 21 marks its chip, the text 21 would not, and a
  // value outside the options marks none.
  const chips = options.map(([value, label]) => chipMarkup(action, value, value === chosen, label));
  return `<p class="label">${name}</p><div class="chips" role="group" aria-label="${name}">${chips.join("")}</div>`;
}
