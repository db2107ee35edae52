/*
 * Puts together the profile of a club: its built-in facts, its stadium, a short story and what its
 * fans expect. A text from the data pack goes before one composed here, and each text falls back
 * on its own. The pack's texts are module state set by setPackClubInfo and are looked up at each
 * call, so a profile that was built earlier does not follow a later change.
 */
import { cityName } from "../i18n/city_names.ts";
import { competitionName } from "../i18n/competitions.ts";
import { makeTranslatedObject, translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { type BuiltInClub, builtInClubName, findClub } from "./club_registry.ts";
import { builtInClubInfo, type ClubInfo, type ClubTitles } from "./honours.ts";
import { kitColourWords } from "./kits.ts";

/** A data pack's own texts about a club. */
export interface PackClubInfo {
  stadium?: string;
  /**
   * The one text without a fallback: if the pack has none, the profile has no such key.
   */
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

/**
 * Replaces the earlier texts as a whole, without merging; a call without an argument clears them.
 */
export function setPackClubInfo(info: Readonly<Record<string, PackClubInfo>> = {}): void {
  packClubInfo = info;
}

/** What a career has made of a club. */
export interface ClubToday {
  titles: ClubTitles;
  /**
   * Makes a difference only for clubs from level 11.5 to just under 12.3, see clubCulture.
   */
  trustsYouth: boolean;
}

/** Clubs of the two top Turkish tiers have a profile. Packs write its texts in one language. */
export function clubProfile(clubId: string, today?: ClubToday): ClubProfile | undefined {
  const info = builtInClubInfo.get(clubId);
  const club = findClub(clubId);
  // The facts and the registry entry are both needed: a world club can be in the registry and
  // still have no profile.
  if (!info || !club) return undefined;
  // The own-property check keeps an id such as "constructor" from finding something inherited by
  // every object.
  const pack = Object.hasOwn(packClubInfo, clubId) ? packClubInfo[clubId] : undefined;
  // A career's titles replace the built-in ones in the story as a whole, not count by count. The
  // level is the club's present one, so its culture can change during a career.
  return {
    ...info,
    stadium: pack?.stadium ?? `${stadiumBaseName(clubId)} Stadı`,
    ...(pack?.nickname && { nickname: pack.nickname }),
    story: pack?.story ?? clubStory(club, info.founded, today?.titles ?? info.titles),
    culture: pack?.culture ?? clubCulture(club.level, today?.trustsYouth),
  };
}

function stadiumBaseName(clubId: string): string {
  // The built-in name is used so that a renamed club keeps its stadium: "Dolmabahçe SK" gives
  // "Dolmabahçe". The club suffix has to go first, because "spor" is removed only at the very end
  // of what is left.
  return builtInClubName(clubId)
    .replace(/\s*(SK|FK|İY|Gücü|Gençlik)$/, "")
    .replace(/spor$/, "");
}

function clubStory(club: BuiltInClub, founded: number, titles: ClubTitles = {}): string {
  const beginning = translateWith(
    "{year:loc} kuruldu; {colours}. {city:gen} kulübü.",
    "Founded in {year}; {colours}. A club from {city}.",
    { year: founded, colours: kitWords(club), city: cityName(club.city) },
  );
  // A count of 0 gives undefined just as a missing one does, and the filter below drops both, so
  // trophies never won are not mentioned.
  const cups = (n: number | undefined, cup: string): string | undefined =>
    n ? translateWith("{n} {cup}", "{n} × {cup}", { n, cup }) : undefined;
  const { league: n } = titles;
  const won = [
    n && translateWith("{n} lig şampiyonluğu", "{n} league {n:title|titles}", { n }),
    cups(titles.cup, competitionName("trcup")),
    cups(titles.super, competitionName("trsuper")),
  ].filter(Boolean);
  if (won.length === 0) return beginning;
  const museum = translateWith("Müzesinde {won} var.", "In the trophy cabinet: {won}.", {
    won: won.join(", "),
  });
  return `${beginning} ${museum}`;
}

/**
 * The keys are the words that kitColourWords returns. A new word there needs an entry in both
 * languages, or kitWords would have undefined to show.
 */
const colourWords: Readonly<Record<string, string>> = makeTranslatedObject(
  {
    beyaz: "beyaz",
    siyah: "siyah",
    gri: "gri",
    bordo: "bordo",
    kırmızı: "kırmızı",
    turuncu: "turuncu",
    sarı: "sarı",
    yeşil: "yeşil",
    turkuaz: "turkuaz",
    lacivert: "lacivert",
    mavi: "mavi",
    mor: "mor",
    pembe: "pembe",
  },
  {
    beyaz: "white",
    siyah: "black",
    gri: "grey",
    bordo: "claret",
    kırmızı: "red",
    turuncu: "orange",
    sarı: "yellow",
    yeşil: "green",
    turkuaz: "turquoise",
    lacivert: "navy",
    mavi: "blue",
    mor: "purple",
    pembe: "pink",
  },
);

/**
 * Colours arrive as words joined by a hyphen: "sarı-lacivert" becomes "yellow and navy" in
 * English. A single word leaves second undefined and is returned alone.
 */
function kitWords({ colors }: BuiltInClub): string {
  const [first, second] = kitColourWords(colors)
    .split("-")
    .map((word) => colourWords[word]!);
  return second
    ? translateWith("{first}-{second}", "{first} and {second}", { first: first!, second })
    : first!;
}

/**
 * The levels are tested from the top down, so each branch may rely on the ones above having
 * failed: 13.4 meets the first, 12.8 the second, 11.9 the third, and 11.2 falls through to the
 * last text.
 */
function clubCulture(level: number, trustsYouth = false): string {
  if (level >= 13) {
    return translate(
      "Tribün sabırsız: şampiyonluk ve Avrupa'da ses getirmek beklenir. Büyük maçlar kazanılmalı, yıldızlar oynamalı.",
      "The fans are impatient: they expect titles, and a team that makes a name for itself in Europe. The big games must be won and the stars must play.",
    );
  }
  if (level >= 12.3) {
    return translate(
      "Avrupa kupalarına katılmak hedef; taraftar önde basan, hücum eden bir takım ister.",
      "The aim is to play in Europe; the fans want a team that presses high and attacks.",
    );
  }
  if (level >= 11.5) {
    return trustsYouth
      ? translate(
          "Ligde rahat kalmak ve büyüklere kafa tutmak beklenir; genç oyuncuya güven kulübün geleneği.",
          "A quiet place in the league and a fight with the big clubs are expected; trust in young players is a tradition here.",
        )
      : translate(
          "Ligde rahat kalmak ve büyüklere kafa tutmak beklenir.",
          "A quiet place in the league and a fight with the big clubs are expected.",
        );
  }
  return translate(
    "Üst lige çıkmak ya da orada tutunmak hedef; tribün mücadele ister, sabır az.",
    "The aim is to reach the top league, or to stay there; the fans want to see a fight and have little patience.",
  );
}
