/*
 * Holds every sentence of the book and turns a key with its values into finished text. Each key
 * has a list of wordings, and each wording is a pair with Turkish first and English second. A call
 * picks one wording, fills in its placeholders and resolves what is left into plain text. A suffix
 * in a placeholder asks for a form of the value, so {n:th} with 2 reads "2nd" in English. Clauses
 * carry no full stop, because the sentence that joins them adds it, and the English leads end with
 * the subject that the clauses need.
 */
import { resolveDualText } from "../../i18n/markers.ts";
import { type TextValues, translateWith } from "../../i18n/translate_with.ts";
import { hashString } from "../../model/hashes.ts";

/**
 * The sentences of the career book, in Turkish and English; where there are several, the key of the occasion chooses
 * one, so that the book reads the same each time. A "clause" continues a "lead", several are joined as one list.
 */
const texts = {
  "chapter.first": [["İlk sayfa", "The first page"]],
  "chapter.beginning": [["Başlangıç", "The beginning"]],
  "chapter.spell": [["{club} günleri", "The {club} days"]],
  "chapter.milestones": [["Dönüm noktaları ve rekorlar", "Milestones and records"]],
  "manager.none": [["Hoca", "The manager"]],
  "first.job": [
    [
      "{manager}, {season} sezonunda {club:gen} başına geçti.",
      "{manager} took charge of {club} in the {season} season.",
    ],
  ],
  "first.next": [
    ["İlk bölüm sezon bitince yazılacak.", "The first chapter will be written when the season is over."],
  ],
  "beginning.job": [
    [
      "{manager} teknik direktör olarak kulübeye ilk kez {season} sezonunda, {club:loc} oturdu.",
      "{manager} first sat in the dugout as a manager in the {season} season, at {club}.",
    ],
  ],
  "licence.age": [
    ["{age} yaşındaydı, cebinde {licence} vardı.", "The new manager was {age} and held the {licence}."],
  ],
  "licence.age.yok": [
    [
      "{age} yaşındaydı, cebinde antrenör lisansı bile yoktu.",
      "The new manager was {age} and didn't even hold a coaching licence.",
    ],
  ],
  licence: [["Cebinde {licence} vardı.", "The new manager held the {licence}."]],
  "licence.yok": [
    ["Cebinde antrenör lisansı bile yoktu.", "The new manager didn't even hold a coaching licence."],
  ],
  "licence.unknown": [["{age} yaşındaydı.", "The new manager was {age}."]],
  "licence.fan": [["Çocukluğundan beri {club} tutkunuydu.", "A fan of {club} since childhood."]],
  "past.none": [
    [
      "Futbolu hiç profesyonel oynamamıştı; adı kimseye bir şey ifade etmiyordu.",
      "He had never played football professionally; the name meant nothing to anyone.",
    ],
  ],
  "past.amateur": [
    [
      "Amatör sahalardan geliyordu; adını yalnız birkaç yerel gazeteci biliyordu.",
      "Came from the amateur game; only a few local reporters knew the name.",
    ],
  ],
  "past.pro": [
    [
      "Profesyonel futbolculuk günlerinden tanınan bir yüzdü.",
      "A familiar face from a professional playing career.",
    ],
  ],
  "past.intl": [
    [
      "Milli formayı giymiş eski bir futbolcuydu; adı tribünlerde biliniyordu.",
      "A former international; the name was known in the stands.",
    ],
  ],
  "arrival.fan": [
    [
      "Çocukken hayalini kurduğu kulübe buydu; şimdi içinde oturuyordu.",
      "This was the dugout of a childhood dream, and the dream came true.",
    ],
  ],
  "arrival.fan.rival": [
    [
      "Kalbi {fav} için atıyordu, işi ezeli rakipteydi; ilk gün tribünler buz gibiydi.",
      "A heart that beat for {fav}, a job at the old enemy: on the first day the stands were ice cold.",
    ],
  ],
  "arrival.back": [
    [
      "{prev:abl} sonra yol yine {club:dat} çıktı; koridorları ezbere biliyordu.",
      "After {prev} the road led back to {club}; the corridors needed no map.",
    ],
    [
      "{club} eski hocasını geri çağırdı, o da geldi.",
      "{club} called their old manager back, and the answer was yes.",
    ],
  ],
  "arrival.sacked": [
    [
      "{prev} kapıyı göstermişti; {club:abl} gelen teklif bir dönüş yolu oldu.",
      "{prev} had wielded the axe; the offer from {club} was a way back.",
    ],
    [
      "Kovulan hocanın telefonu az çalar. {prev:abl} sonra çaldı, arayan {club} oldu.",
      "The phone doesn't ring much after a sacking. After {prev} it did, and it was {club}.",
    ],
  ],
  "arrival.quit": [
    [
      "{prev:loc} kapıyı kendi eliyle kapatmıştı; yenisini {club} açtı.",
      "The door at {prev} had been closed from the inside; {club} opened the next one.",
    ],
    [
      "İstifayla biten {prev} günlerinden sonra {club} temiz bir sayfaydı.",
      "After the resignation at {prev}, {club} was a clean page.",
    ],
  ],
  "arrival.left": [
    [
      "{club:abl} gelen teklif geri çevrilecek gibi değildi.",
      "The offer from {club} was too good to turn down.",
    ],
    [
      "Bazı telefonlara dönülür, bazıları beklenir. {club} ikincisiydi.",
      "There are calls you return and calls you wait for. {club} was the second kind.",
    ],
  ],
  "arrival.contract": [
    [
      "{prev:loc} son düdük çalındı, yol {club:dat} çıktı.",
      "After the final whistle at {prev} the road led to {club}.",
    ],
    [
      "Sezon {prev:loc} bitti; yeni sözleşmede {club:gen} adı vardı.",
      "The season had ended at {prev}; the next contract bore the name of {club}.",
    ],
  ],
  "record.one": [
    [
      "Tek sezon, {games} lig maçı: {won} galibiyet, {drawn} beraberlik, {lost} yenilgi. Galibiyet oranı %{pct}.",
      "One season. Played {games}, won {won}, drew {drawn}, lost {lost}: a win rate of {pct}%.",
    ],
  ],
  "record.many": [
    [
      "{count} sezon, {games} lig maçı: {won} galibiyet, {drawn} beraberlik, {lost} yenilgi. Galibiyet oranı %{pct}.",
      "{count} seasons. Played {games}, won {won}, drew {drawn}, lost {lost}: a win rate of {pct}%.",
    ],
  ],
  "record.none": [
    ["Geriye oynanmış tek bir lig maçı kalmadı.", "There isn't a single league game to show for it."],
  ],
  lead: [
    ["{season} sezonunda", "In the {season} season the club"],
    ["{season:loc}", "{season}: the team"],
  ],
  "lead.next": [
    ["Ertesi sezon", "The following season the club"],
    ["Bir yıl sonra", "A year later the team"],
  ],
  "clause.title.tier": [
    [
      "{points} puanla {tier}. kademe şampiyonu olup bir üst lige çıktı",
      "went up as champions of the {tier:th} tier with {points} points",
    ],
  ],
  "clause.title.first": [
    [
      "{points} puanla hocanın en üst ligdeki ilk şampiyonluğunu kazandı",
      "won the manager's first top-division title with {points} points",
    ],
  ],
  "clause.title.running": [
    ["üst üste {nth} kez şampiyon oldu", "took the title for the {n:th} year running"],
  ],
  "clause.title.unbeaten": [
    [
      "bütün ligi yenilgisiz geçip {points} puanla şampiyon oldu",
      "took the title with {points} points without losing a league game",
    ],
  ],
  "clause.title": [
    ["{points} puanla şampiyon oldu", "won the league with {points} points"],
    ["şampiyonluğa {points} puanla koştu", "swept to the title with {points} points"],
    ["ligin kupasını {points} puanla kaldırdı", "lifted the league trophy with {points} points"],
  ],
  "clause.promoted": [["ligi {place} bitirip bir üst lige çıktı", "won promotion from {place} place"]],
  "clause.playoff": [
    [
      "ligi {place} bitirdi ama play-off'ta yükselme şansını kaçırdı",
      "finished {place} and missed out on promotion in the play-offs",
    ],
  ],
  "clause.relegated": [
    ["küme düşmenin acısını yaşadı", "suffered the pain of relegation"],
    ["ligde kalmayı başaramadı", "failed to stay up"],
  ],
  "clause.met": [
    ["hedefi {place} sırayla tutturdu", "hit the target in {place} place"],
    ["ligi {place} bitirerek beklentiyi karşıladı", "met expectations by finishing {place}"],
  ],
  "clause.close": [
    ["{place} sırada bitirip hedefe yakın kaldı", "finished near the target in {place} place"],
    [
      "ligi {place} bitirip hedefin bir adım gerisinde kaldı",
      "finished just short of the target in {place} place",
    ],
  ],
  "clause.missed": [
    ["ligi {place} bitirip hedefin gerisinde kaldı", "fell short of the target in {place} place"],
    ["{place} sırada kalıp hedefe ulaşamadı", "finished {place}, below the target"],
  ],
  "clause.far": [
    ["{place} sıraya düşüp hedefi uzaktan seyretti", "ended in {place} place with the target out of sight"],
  ],
  "clause.cups.item": [["{cup:acc}", "the {cup}"]],
  "clause.cups.also": [["{cups:da} kaldırdı", "also lifted {cups}"]],
  "clause.cups": [["{cups} kazandı", "won {cups}"]],
  "clause.europe.won": [
    ["{cup:acc} kaldırdı", "lifted the {cup}"],
    ["Avrupa'yı fethedip {cup:acc} eve getirdi", "conquered Europe to bring the {cup} home"],
  ],
  "clause.europe.final": [["{cup:gen} finaline çıktı", "reached the final of the {cup}"]],
  "clause.europe.sf": [["{cup:loc} yarı final gördü", "reached the semi-finals of the {cup}"]],
  "clause.europe.qf": [["{cup:loc} çeyrek finale kaldı", "reached the quarter-finals of the {cup}"]],
  scorer: [
    [
      "Bu bölümün golcüsü {player}: {season} sezonunda ligde {n} gol.",
      "The goalscorer of this chapter is {player}: {n} in the league in {season}.",
    ],
    [
      "Skorborda {season} sezonunda hep aynı isim çıktı: {player}, ligde {n} kez.",
      "In {season} one name kept going up on the scoreboard: {player}, {n} times in the league.",
    ],
  ],
  "scorer.one": [
    [
      "Goller nazlıydı: {season} sezonunda {player} tek golle zirvedeydi.",
      "Goals were shy: in {season} a single one made {player} the top scorer.",
    ],
  ],
  "end.current": [
    [
      "Hikâye sürüyor. Sonraki sayfa sahada yazılacak.",
      "The story goes on. The next page will be written on the pitch.",
    ],
  ],
  "end.sacked": [
    [
      "{season} sezonunda başkan “iki dakika” dedi. Yolculuk o iki dakikada bitti: kovulmuştu.",
      "In the {season} season the chairman asked for two minutes. The sack took one.",
    ],
    [
      "Yolculuk {season} sezonunda görevden alınmayla noktalandı.",
      "The journey ended with the sack in the {season} season.",
    ],
  ],
  "end.quit": [
    [
      "{season} sezonunda istifa mektubunu masaya kendisi bıraktı.",
      "In the {season} season a letter of resignation lay on the chairman's desk.",
    ],
    [
      "Kimse kapıyı göstermedi; {season} sezonunda istifa edip çıktı.",
      "Nobody pointed to the door: the {season} season brought a resignation.",
    ],
  ],
  "end.left": [
    [
      "{season} sezonu bitmeden bir teklif geldi, valizler yeniden toplandı.",
      "Before the {season} season was over an offer came, and the suitcases were packed again.",
    ],
    [
      "Yeni macera beklemedi: {season} sürerken gelen teklife evet dendi.",
      "A new adventure couldn't wait: the {season} season was still running when the answer was yes.",
    ],
  ],
  "end.contract": [
    [
      "Sezonla birlikte buradaki günler de bitti, sayfa çevrildi.",
      "With the season the time here ended too, and a new page was turned.",
    ],
    [
      "Son maçtan sonra eller sıkıldı, yola çıkıldı.",
      "After the last game there was a handshake, and then the road.",
    ],
  ],
  "milestone.record.one": [
    [
      "Kulübede bir sezon: {games} lig maçı, {won} galibiyet, galibiyet oranı %{pct}.",
      "One season in the dugout. Played {games}, won {won}: a win rate of {pct}%.",
    ],
  ],
  "milestone.record.many": [
    [
      "Kulübede {count} sezon: {games} lig maçı, {won} galibiyet, galibiyet oranı %{pct}.",
      "{count} seasons in the dugout. Played {games}, won {won}: a win rate of {pct}%.",
    ],
  ],
  "milestone.title.one": [
    [
      "İlk ve şimdilik tek lig şampiyonluğu {season} sezonunda {club} ile geldi.",
      "The first league title, and so far the only one, came with {club} in {season}.",
    ],
  ],
  "milestone.title.many": [
    [
      "İlk lig şampiyonluğu {season} sezonunda {club} ile geldi; bugün sayı {count}.",
      "The first league title came with {club} in {season}; by now there are {count}.",
    ],
  ],
  "milestone.title.none": [
    [
      "Lig şampiyonluğu henüz yok; sayfası boş bekliyor.",
      "No league title yet; its page has been left blank.",
    ],
  ],
  "milestone.finest": [
    [
      "En verimli sezon {season} oldu: {club} ile {points} puan, {place} sıra.",
      "No season brought more points than {season}: {points} with {club}, {place} in the table.",
    ],
  ],
  "milestone.finest.noplace": [
    [
      "Puan rekoru {season} sezonundan: {club} ile {points}.",
      "The record for points dates from {season}: {points} with {club}.",
    ],
  ],
  "milestone.trophies.one": [
    ["Dolapta bir kupa duruyor, tozu her gün alınıyor.", "One cup stands in the cabinet, dusted daily."],
  ],
  "milestone.trophies.many": [["Dolapta {count} kupa duruyor.", "{count} cups stand in the cabinet."]],
  "milestone.europe.won": [
    [
      "Avrupa'daki en büyük gece {season} sezonundaydı: {cup} kazanıldı.",
      "The biggest European night came in {season}: winners of the {cup}.",
    ],
  ],
  "milestone.europe.final": [
    [
      "Avrupa'daki en büyük gece {season} sezonundaydı: {cup:gen} finali.",
      "The biggest European night came in {season}: the final of the {cup}.",
    ],
  ],
  "milestone.europe.sf": [
    [
      "Avrupa'daki en büyük gece {season} sezonundaydı: {cup:loc} yarı final.",
      "The biggest European night came in {season}: the semi-finals of the {cup}.",
    ],
  ],
  "milestone.europe.qf": [
    [
      "Avrupa'daki en büyük gece {season} sezonundaydı: {cup:loc} çeyrek final.",
      "The biggest European night came in {season}: the quarter-finals of the {cup}.",
    ],
  ],
  "milestone.europe.knockout": [
    [
      "Avrupa'daki en büyük gece {season} sezonundaydı: {cup:loc} lig aşamasından sonraki turlar.",
      "The biggest European night came in {season}: the knockout rounds of the {cup}.",
    ],
  ],
  "milestone.europe.league": [
    [
      "Avrupa'da şimdilik en uzak durak {season} sezonunda {cup:gen} lig aşaması.",
      "The furthest stop in Europe so far: the league phase of the {cup}, in {season}.",
    ],
  ],
  "milestone.europe.qualifying": [
    [
      "Avrupa'nın kapısı {season} sezonunda çalındı: {cup:loc} ön elemeler.",
      "In {season} there was a knock on Europe's door: the qualifying rounds of the {cup}.",
    ],
  ],
  "reputation.0": [
    [
      "Bugün adını bilenler hâlâ bir masaya sığıyor (itibar {rep}).",
      "Today the people who know the name still fit round one table (reputation {rep}).",
    ],
  ],
  "reputation.20": [
    [
      "Bugün şehrin esnafı adını biliyor (itibar {rep}).",
      "Today every shopkeeper in town knows the name (reputation {rep}).",
    ],
  ],
  "reputation.35": [
    [
      "Bugün ülkede futbol konuşulan her masada adı geçiyor (itibar {rep}).",
      "Today the name comes up wherever the country talks about football (reputation {rep}).",
    ],
  ],
  "reputation.55": [
    [
      "Bugün adı kıtanın her yerinde kapı açıyor (itibar {rep}).",
      "Today the name opens doors all over the continent (reputation {rep}).",
    ],
  ],
  "reputation.75": [
    [
      "Bugün dünyanın öbür ucunda bile adını duymayan yok (itibar {rep}).",
      "Today they know the name at the other end of the world (reputation {rep}).",
    ],
  ],
} as const;

/**
 * Keys are checked when compiling, including those that callers put together from a value, such as
 * the way a spell ended, the verdict on a season, the manager's past or a step of reputation. A
 * new value in one of those types therefore needs a text under the matching key before the callers
 * compile again. Renaming a key here means changing the pattern at the caller as well.
 */
export type BookText = keyof typeof texts;

/** Occasions that are numbers take the wordings in turn, so that neighbours differ. */
export function tell(text: BookText, values: TextValues = {}, occasion: string | number = ""): string {
  // Each key has its own exact type with its own number of wordings, so the list is widened to one
  // common shape that a computed index can read. This works because the table is declared
  // constant: its pairs stay pairs and can be spread as the first two arguments below. Every key
  // needs at least one wording, since an empty list would leave nothing to spread.
  const wordings: readonly (readonly [string, string])[] = texts[text];
  // A number is used as it is: with two wordings 2026 takes the first and 2027 the second, and
  // with three they take the second and the third. A string is hashed first, so its choice looks
  // random but stays the same for the same key. Both must give whole numbers from 0 up, as a
  // negative remainder would point outside the list. Callers that name no occasion suit texts with
  // one wording, where any remainder is 0. Adding a wording changes the choice for existing
  // careers: with a third one, 2026 moves from the first to the second.
  const turn = typeof occasion === "number" ? occasion : hashString(occasion);
  // The remainder is always below the length of the list, which is why the entry can be taken as
  // present. The values are filled in before the text is resolved, so the text that comes back is
  // ready to be joined into a paragraph.
  return resolveDualText(translateWith(...wordings[turn % wordings.length]!, values));
}
