import { translate } from "../i18n/translate.ts";
import { makerName } from "./app_info.ts";

/** What the ticker says of the game while there is no news: only what is in it. */
export function tickerStrap(careers: boolean, mods: boolean, packsOn: number): string[] {
  const strap = [translate("DÜNYANIN 62 ÜLKESİ", "62 COUNTRIES")];
  if (careers) {
    strap.push(translate("HER ÜLKE KENDİ KURALIYLA", "EACH WITH ITS OWN RULES"));
  }
  if (mods) {
    strap.push(
      packsOn > 0
        ? translate("VERİ PAKETİ KURULU", "DATA PACK INSTALLED")
        : translate("VERİ PAKETLERİ VE ARMALAR MODLAR'DA", "DATA PACKS AND CRESTS IN MODS"),
    );
  }
  strap.push(translate("MAÇ 3 DAKİKA", "3-MINUTE MATCHES"), makerName.toUpperCase());
  return strap;
}
