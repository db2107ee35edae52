/*
 * Gives the abbreviation of a position code in each interface language. Rows of text are split
 * once, at load, into a table by language and code; a code that is not in it is returned as it is.
 * `positionAbbreviations` holds getters instead of strings, so each read follows the current
 * language.
 */
import { currentLanguage, type UiLanguage, uiLanguages } from "./language.ts";

const codes = "GK  DL  DC  DR  DM  ML  MC  MR  AML AMC AMR ST";
/**
 * Labels belong to codes by their place in the row: the third, "IV" in German, is DC. One left out
 * would shift all that follow.
 */
const rows: Readonly<Record<UiLanguage, string>> = {
  tr: "KL  SLB STP SĞB DOS SLO OS  SĞO SLK OOS SĞK FV",
  en: codes,
  pt: "GOL LE  ZAG LD  VOL ME  MC  MD  PE  MEI PD  ATA",
  es: "POR LI  DFC LD  MCD MI  MC  MD  EI  MP  ED  DC",
  fr: "GB  DG  DC  DD  MDC MG  MC  MD  AG  MOC AD  BU",
  de: "TW  LV  IV  RV  DM  LM  ZM  RM  LA  OM  RA  ST",
  it: "POR TS  DC  TD  MED ES  CC  ED  AS  TRQ AD  ATT",
  pl: "BR  LO  ŚO  PO  DP  LP  ŚP  PP  LS  OP  PS  N",
  ja: "GK  LSB CB  RSB DMF LMF CMF RMF LWG OMF RWG CF",
  ko: "GK  LB  CB  RB  CDM LM  CM  RM  LW  CAM RW  ST",
};

/** By language, then by position code. */
export const positionAbbreviationTable = Object.fromEntries(
  uiLanguages.map((language) => {
    const labels = rows[language].split(/ +/);
    return [language, Object.fromEntries(codes.split(/ +/).map((code, index) => [code, labels[index]!]))];
  }),
) as Readonly<Record<UiLanguage, Readonly<Record<string, string>>>>;

export function positionAbbreviation(code: string, language: UiLanguage = currentLanguage()): string {
  return positionAbbreviationTable[language][code] ?? code;
}

/** The abbreviation of every position code, read in the current language. */
export const positionAbbreviations: Readonly<Record<string, string>> = Object.defineProperties(
  {},
  Object.fromEntries(
    codes.split(/ +/).map((code) => [code, { enumerable: true, get: () => positionAbbreviation(code) }]),
  ),
);
