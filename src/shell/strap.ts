import type { TranslatedLanguage } from "../i18n/language.ts";
import { translate } from "../i18n/translate.ts";
import { makerName } from "./app_info.ts";

/** What the ticker says of the game while there is no news: only what is in it. */
export function tickerStrap(careers: boolean, mods: boolean, packsOn: number): string[] {
  const strap = [translate("DÜNYANIN 62 ÜLKESİ", "62 COUNTRIES", (language) => countries[language])];
  if (careers) {
    strap.push(
      translate("HER ÜLKE KENDİ KURALIYLA", "EACH WITH ITS OWN RULES", (language) => rules[language]),
    );
  }
  if (mods) {
    strap.push(
      packsOn > 0
        ? translate("VERİ PAKETİ KURULU", "DATA PACK INSTALLED", (language) => packInstalled[language])
        : translate(
            "VERİ PAKETLERİ VE ARMALAR MODLAR'DA",
            "DATA PACKS AND CRESTS IN MODS",
            (language) => packsInMods[language],
          ),
    );
  }
  strap.push(
    translate("MAÇ 3 DAKİKA", "3-MINUTE MATCHES", (language) => shortMatches[language]),
    makerName.toUpperCase(),
  );
  return strap;
}

type Variants = Readonly<Record<TranslatedLanguage, string>>;

const countries: Variants = {
  pt: "62 PAÍSES",
  es: "62 PAÍSES",
  fr: "62 PAYS",
  de: "62 LÄNDER",
  it: "62 PAESI",
  pl: "62 KRAJE",
  ja: "62か国",
  ko: "62개국",
};

const rules: Variants = {
  pt: "CADA UM COM SUAS REGRAS",
  es: "CADA UNO CON SUS REGLAS",
  fr: "CHACUN SES RÈGLES",
  de: "JEDES MIT EIGENEN REGELN",
  it: "OGNUNO CON LE SUE REGOLE",
  pl: "KAŻDY Z WŁASNYMI ZASADAMI",
  ja: "国ごとに違うルール",
  ko: "나라마다 다른 규칙",
};

const packInstalled: Variants = {
  pt: "PACOTE DE DADOS INSTALADO",
  es: "PAQUETE DE DATOS INSTALADO",
  fr: "PACK DE DONNÉES INSTALLÉ",
  de: "DATENPAKET INSTALLIERT",
  it: "PACCHETTO DATI INSTALLATO",
  pl: "PAKIET DANYCH ZAINSTALOWANY",
  ja: "データパック導入済み",
  ko: "데이터 팩 설치됨",
};

const packsInMods: Variants = {
  pt: "PACOTES DE DADOS E ESCUDOS EM MODS",
  es: "PAQUETES DE DATOS Y ESCUDOS EN MODS",
  fr: "PACKS DE DONNÉES ET BLASONS DANS MODS",
  de: "DATENPAKETE UND WAPPEN UNTER MODS",
  it: "PACCHETTI DATI E STEMMI IN MOD",
  pl: "PAKIETY DANYCH I HERBY W MODACH",
  ja: "データパックとエンブレムはMODに",
  ko: "데이터 팩과 엠블럼은 모드에서",
};

const shortMatches: Variants = {
  pt: "PARTIDAS DE 3 MINUTOS",
  es: "PARTIDOS DE 3 MINUTOS",
  fr: "MATCHS DE 3 MINUTES",
  de: "SPIELE IN 3 MINUTEN",
  it: "PARTITE DI 3 MINUTI",
  pl: "MECZE W 3 MINUTY",
  ja: "3分で1試合",
  ko: "3분 경기",
};
