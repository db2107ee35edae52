import { lowerCase } from "../i18n/labels.ts";
import { makeTranslatedObject, translate } from "../i18n/translate.ts";
import type { Duty } from "./options.ts";

export const takerLabels: Readonly<Record<Duty, string>> = makeTranslatedObject(
  { captain: "Kaptan", pen: "Penaltı", fk: "Frikik", ck: "Korner" },
  { captain: "Captain", pen: "Penalties", fk: "Free kicks", ck: "Corners" },
);

export const duties = Object.keys(takerLabels) as Duty[];

/** Over the team sheet, while the user picks a player for the duty. */
export function dutyHint(duty: Duty): string {
  const label = takerLabels[duty];
  const name = lowerCase(label);
  return translate(
    `${name}: ilk 11'den seç`,
    `${name}: pick from the XI`,
    (language) =>
      ({
        pt: `${name}: escolha entre os titulares`,
        es: `${name}: elige entre los titulares`,
        fr: `${name} : choisis parmi les titulaires`,
        de: `${label}: aus der Startelf wählen`,
        it: `${name}: scegli tra i titolari`,
        pl: `${name}: wybierz z jedenastki`,
        ja: `${label}：先発から選ぶ`,
        ko: `${label}: 선발에서 선택`,
      })[language],
  );
}

export const absentCaptainNote = (captain: string, standIn: string): string =>
  translate(
    `Kaptan ${captain} ilk 11'de değil; pazubandını ${standIn} takar.`,
    `Captain ${captain} isn't in the XI; ${standIn} wears the armband.`,
    (language) =>
      ({
        pt: `O capitão ${captain} não é titular; ${standIn} usa a braçadeira.`,
        es: `El capitán ${captain} no es titular; ${standIn} lleva el brazalete.`,
        fr: `Le capitaine ${captain} n'est pas titulaire ; ${standIn} porte le brassard.`,
        de: `Kapitän ${captain} steht nicht in der Startelf; ${standIn} trägt die Binde.`,
        it: `Il capitano ${captain} non è titolare; la fascia va a ${standIn}.`,
        pl: `Kapitan ${captain} nie gra od początku; opaskę zakłada ${standIn}.`,
        ja: `主将の${captain}は先発外。${standIn}が腕章を巻く。`,
        ko: `주장 ${captain} 선발 제외. ${standIn}이(가) 완장을 찬다.`,
      })[language],
  );
