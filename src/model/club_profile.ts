import { competitionName } from "../i18n/competitions.ts";
import { turkishSuffix } from "../i18n/turkish_suffix.ts";
import { type BuiltInClub, builtInClubName, findClub } from "./club_registry.ts";
import { builtInClubInfo, type ClubInfo } from "./honours.ts";
import { kitColourWords } from "./kits.ts";

/** A data pack's own texts about a club. */
export interface PackClubInfo {
  stadium?: string;
  nickname?: string;
  story?: string;
  culture?: string;
}

export interface ClubProfile extends ClubInfo {
  stadium: string;
  nickname?: string;
  story: string;
  culture: string;
}

let packClubInfo: Readonly<Record<string, PackClubInfo>> = {};

export function setPackClubInfo(info: Readonly<Record<string, PackClubInfo>> = {}): void {
  packClubInfo = info;
}

/** Clubs of the two top Turkish tiers have a profile. Its texts are Turkish in every interface language. */
export function clubProfile(clubId: string): ClubProfile | undefined {
  const info = builtInClubInfo.get(clubId);
  const club = findClub(clubId);
  if (!info || !club) return undefined;
  const pack = Object.hasOwn(packClubInfo, clubId) ? packClubInfo[clubId] : undefined;
  return {
    ...info,
    stadium: pack?.stadium ?? `${stadiumBaseName(clubId)} Stadı`,
    ...(pack?.nickname && { nickname: pack.nickname }),
    story: pack?.story ?? clubStory(club, info),
    culture: pack?.culture ?? clubCulture(club.level),
  };
}

function stadiumBaseName(clubId: string): string {
  return builtInClubName(clubId)
    .replace(/\s*(SK|FK|İY|Gücü|Gençlik)$/, "")
    .replace(/spor$/, "");
}

function clubStory(club: BuiltInClub, { founded, titles = {} }: ClubInfo): string {
  const colours = kitColourWords(club.colors);
  const beginning = `${turkishSuffix(String(founded), "loc")} kuruldu; ${colours}. ${turkishSuffix(club.city, "gen")} kulübü.`;
  const museum = [
    titles.league && `${titles.league} lig şampiyonluğu`,
    titles.cup && `${titles.cup} ${competitionName("trcup")}`,
    titles.super && `${titles.super} ${competitionName("trsuper")}`,
  ].filter(Boolean);
  return museum.length ? `${beginning} Müzesinde ${museum.join(", ")} var.` : beginning;
}

function clubCulture(level: number): string {
  if (level >= 13) {
    return "Tribün sabırsız: şampiyonluk ve Avrupa'da ses getirmek beklenir. Büyük maçlar kazanılmalı, yıldızlar oynamalı.";
  }
  if (level >= 12.3) {
    return "Avrupa kupalarına katılmak hedef; taraftar önde basan, hücum eden bir takım ister.";
  }
  if (level >= 11.5) {
    return "Ligde rahat kalmak ve büyüklere kafa tutmak beklenir; genç oyuncuya güven kulübün geleneği.";
  }
  return "Üst lige çıkmak ya da orada tutunmak hedef; tribün mücadele ister, sabır az.";
}
