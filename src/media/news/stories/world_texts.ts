/*
 * Turns a text key, a set of values and a number into one headline or sentence for a world news
 * story. Each key owns a list of interchangeable wordings, and each wording is a Turkish and
 * English pair with named places in braces. The caller settles what happened by choosing the key,
 * such as a win, a heavy win or a draw; the number settles only how it is phrased. Nothing is
 * drawn at random or remembered here, so the same key and number lead to the same wording as long
 * as the lists stay as they are. The filling in of values is left to translateWith.
 */
import { type TextValues, translateWith, type Wordings } from "../../../i18n/translate_with.ts";

/* Of two leaders abroad, however far apart. */
const leadAndSecond: Wordings[number] = [
  "{country}, {week}. hafta: {club} {points} puanla lider, {second} {points2} puanda.",
  "{country}, week {week}: {club} lead with {points} points, {second} are on {points2}.",
];
/**
 * Shared by "abroad.text" and "abroad.text.level", like the pair above, because it names both
 * points totals without saying that the second club trails. The other two wordings of
 * "abroad.text" speak of looking up or of a queue, which would read wrongly when both clubs have,
 * say, 20 points; that is why the level list leaves them out. Whoever rewords this constant
 * changes both lists at once, so it must stay true for a lead of nine points as well as for none.
 * It needs country, week, club, points, second and points2.
 */
const topAndNext: Wordings[number] = [
  "{country}, {week}. hafta: zirvede {points} puanlı {club}, hemen altında {points2} puanlı {second}.",
  "{country}, week {week}: {club} are top on {points} points, with {second} next on {points2}.",
];

/** Europe, leagues abroad, sponsors and money, in Turkish and English. */
export const worldTexts = {
  "euro.title.final": [["Avrupa'nın kralı {club}!", "{club} are the kings of Europe!"]],
  "euro.title.final.other": [["{cup} {club:gen}!", "The {cup} belongs to {club}!"]],
  "euro.title.through": [
    ["{club} tur atladı", "{club} go through"],
    [
      "Bavulları kaldırmayın: {club} Avrupa'da devam ediyor",
      "Keep the suitcases out: {club} play on in Europe",
    ],
    ["{club}, {opponent:acc} eledi", "{club} knock out {opponent}"],
    ["{club} yoluna devam ediyor, {opponent} geride kaldı", "{club} march on and leave {opponent} behind"],
  ],
  "euro.title.out": [
    ["{club} elendi", "{club} are knocked out"],
    ["Avrupa'da acı bir gece: {club}", "A bitter European night for {club}"],
    ["{opponent}, {club:acc} kupanın dışına itti", "{opponent} knock {club} out of Europe"],
  ],
  "euro.title.dropped": [
    ["{opponent}, {club:acc} bir alt kupaya gönderdi", "{opponent} send {club} down a cup"],
    ["Bir kupa bitti, Avrupa bitmedi: {club}", "One cup is over for {club}, Europe isn't"],
  ],
  "euro.title.won": [
    ["Avrupa gecesi {club:gen}: {score}", "The European night belongs to {club}: {score}"],
    ["{club}, {opponent:acc} alt etti", "{club} get the better of {opponent}"],
  ],
  "euro.title.lost": [
    ["Avrupa'da yara aldı: {club}", "Europe leaves a bruise on {club}"],
    ["{club:gen} gücü {opponent:dat} yetmedi", "{opponent} are too strong for {club}"],
    [
      "{club}, {opponent} karşısında yetersiz kaldı: {score}",
      "{club} come up short against {opponent}: {score}",
    ],
  ],
  "euro.title.won.high": [
    ["{club} Avrupa'yı salladı: {score}", "{club} shake Europe: {score}"],
    ["{club}, {opponent:acc} darmadağın etti: {score}", "{club} run riot against {opponent}: {score}"],
    ["{opponent}, {club:dat} çare bulamadı", "{opponent} have no answer to {club}"],
  ],
  "euro.title.lost.high": [
    ["{club} için Avrupa'da hezimet: {score}", "A European hiding for {club}: {score}"],
    ["{opponent}, {club:acc} ezip geçti", "{opponent} take {club} apart"],
  ],
  "euro.title.drawn": [
    ["{club} Avrupa'da berabere: {score}", "{club} draw in Europe: {score}"],
    ["{club} ile {opponent} yenişemedi", "Nothing between {club} and {opponent}"],
  ],
  "euro.text": [["{stage}: {home} {result} {away}.", "{stage}: {home} {result} {away}."]],
  "euro.text.legs": [
    [
      "{stage}: {home} {result} {away}, toplamda {total}.",
      "{stage}: {home} {result} {away}, {total} on aggregate.",
    ],
  ],
  "euro.then.scorer": [["{who} ağları buldu.", "{who} was on the scoresheet."]],
  "euro.then.scorers": [["{who} ağları buldu.", "{who} were on the scoresheet."]],
  "euro.then.pens": [["Kazananı penaltılar belirledi: {kicks}.", "It took penalties: {kicks}."]],
  "euro.then.champion": [["{club} kupayı eve getiriyor.", "{club} bring the cup home."]],
  "euro.then.through": [["{club} kupada yoluna devam ediyor.", "{club} stay in the cup."]],
  "euro.then.finalist": [["{club} artık finalde.", "{club} are through to the final."]],
  "euro.then.dropped": [
    ["{club} yoluna bir alt Avrupa kupasında devam ediyor.", "{club} go on in the next European cup down."],
  ],
  "euro.then.out": [["{club} için bu kupada yol buraya kadar.", "For {club} this is the end of the road."]],

  "eurodigest.title.none": [
    ["Avrupa, {stage}: {games} maç, galibiyet yok", "Europe, {stage}: {games} games, no win"],
    ["Takımlarımız için galibiyetsiz bir Avrupa gecesi", "A European night without a win for our clubs"],
  ],
  "eurodigest.title.one": [
    ["Avrupa, {stage}: {games} maçta tek galibiyet", "Europe, {stage}: one win from {games} games"],
    ["Avrupa'da bizden tek kazanan {best}", "Of our clubs only {best} win in Europe"],
  ],
  "eurodigest.title.many": [
    ["Avrupa, {stage}: {games} maçta {n} galibiyet", "Europe, {stage}: {n} wins from {games} games"],
    ["Avrupa'da {n} galibiyetli gece", "{n} wins on one European night"],
  ],
  "eurodigest.title.own": [["Avrupa, {stage}: gecenin sonuçları", "Europe, {stage}: the evening's results"]],
  "eurodigest.text": [["{evening}: {list}.", "{evening}: {list}."]],

  "abroad.title": [
    ["{league}: lider {club}", "{league}: {club} on top"],
    ["{league}: {club} {points} puanla zirvede", "{league}: {club} lead with {points} points"],
    ["{league}: {second} kovalıyor, {club} önde", "{league}: {club} lead, {second} give chase"],
  ],
  "abroad.title.level": [
    ["{league}: {club} önde, {second} aynı puanda", "{league}: {club} on top, {second} level on points"],
    ["{league}: {club} ile {second} omuz omuza", "{league}: {club} and {second} neck and neck"],
  ],
  "abroad.text": [
    leadAndSecond,
    topAndNext,
    [
      "{country}, {week}. hafta: {club} {points} puanla koltukta, {second} {points2} puanla ikinci.",
      "{country}, week {week}: {club} look down from {points} points, {second} look up from {points2}.",
    ],
    [
      "{country}, {week}. hafta: lider {club} ({points} puan), en yakın takipçisi {second} ({points2}).",
      "{country}, week {week}: {club} lead on {points} points; first in the queue are {second} on {points2}.",
    ],
  ],
  "abroad.text.level": [leadAndSecond, topAndNext],
  "abroad-champ.title": [["{league}: şampiyon {club}", "{league}: {club} are champions"]],
  "abroad-champ.text": [
    ["{country}: {club} {points} puanla birinci oldu.", "{country}: {club} came first with {points} points."],
  ],
  "abroad-champ.then.level": [["{second} aynı puanla ikinci.", "{second} came second on the same points."]],
  "abroad-champ.then.one": [["{second} tek puan farkla ikinci.", "{second} missed out by a single point."]],
  "abroad-champ.then.many": [
    ["{second}, {n} puan geride ikinci.", "{second} came second, {n} points behind."],
  ],

  "sponsor.title.kit": [
    ["Formalar {who:abl}", "{who} will make the shirts"],
    ["{club:gen} forma tedarikçisi {who}", "Kit supplier at {club}: {who}"],
  ],
  "sponsor.title.stadium": [
    ["Stadın kapısında {who} Arena yazacak", "The sign over the gate will read {who} Arena"],
    ["{club} stadın adını {who:dat} sattı", "{club} sell the stadium's name to {who}"],
  ],
  "sponsor.title.sleeve": [["{club} formasının kolunda {who}", "{who} on the {club} sleeve"]],
  "sponsor.title.training": [
    ["Antrenman tesisleri {who} adını taşıyacak", "Training ground to carry the name {who}"],
  ],
  "sponsor.title.shirt": [
    ["{club} formasında {who} yazacak", "{club} shirts will say {who}"],
    ["Göğüsteki isim: {who}", "The name across the chest: {who}"],
  ],
  "sponsor.text.kit": [
    [
      "{club}, forma tedarikçisi olarak {who} ile anlaştı: {season} sezonunun sonuna kadar yıllık {fee}.",
      "{club} have signed {who} as kit supplier: {fee} a year until the end of {season}.",
    ],
  ],
  "sponsor.text.stadium": [
    [
      "{club}, stadın isim hakkını {who} ({sector}) şirketine sattı: {season} sezonunun sonuna kadar yıllık {fee}. Dedeler bildikleri adı söylemeye devam edecek.",
      "{club} have sold the naming rights of the stadium to {who} ({sector}): {fee} a year until the end of {season}. Grandfathers will go on calling it what they always have.",
    ],
  ],
  "sponsor.text.sleeve": [
    [
      "{club}, kol sponsorluğu için {who} ({sector}) ile anlaştı: {season} sezonunun sonuna kadar yıllık {fee}.",
      "{club} have signed {who} ({sector}) as sleeve sponsor: {fee} a year until the end of {season}.",
    ],
  ],
  "sponsor.text.training": [
    [
      "{club}, antrenman tesisleri için {who} ({sector}) ile sponsorluk anlaşması yaptı: {season} sezonunun sonuna kadar yıllık {fee}.",
      "{club} have signed {who} ({sector}) to sponsor the training ground: {fee} a year until the end of {season}.",
    ],
  ],
  "sponsor.text.shirt": [
    [
      "{club}, göğüs sponsorluğu için {who} ({sector}) ile anlaştı: {season} sezonunun sonuna kadar yıllık {fee}. Eski formalar tribünde yine geçerli.",
      "{club} have signed {who} ({sector}) as front-of-shirt sponsor: {fee} a year until the end of {season}. Old shirts remain welcome in the stands.",
    ],
  ],

  "money.title.invest": [
    ["{club:dat} yatırımcı geldi", "Investors arrive at {club}"],
    ["{club} kasasına taze para", "Fresh money for {club}"],
  ],
  "money.title.invest-own": [["Kulübümüze yatırımcı geldi", "Investors arrive at our club"]],
  "money.title.crisis": [
    ["Mali kriz: {club} kuruş hesabında", "Financial crisis: {club} are counting the pennies"],
    ["{club:loc} kasa tamtakır", "The till is empty at {club}"],
  ],
  "money.title.crisis-own": [
    ["Mali kriz: kulübümüz kuruş hesabında", "Financial crisis: our club is counting the pennies"],
  ],
  "money.text.invest": [
    [
      "{club} güçlü bir yatırım grubuyla anlaştı. Daha büyük bir bütçe ve yıldız transferler bekleniyor.",
      "{club} have agreed a deal with a powerful investment group. A bigger budget is expected, and stars to spend it on.",
    ],
    [
      "{club:gen} yeni ortakları ilk toplantıya alışveriş listesiyle geldi.",
      "The new partners of {club} came to their first meeting with a shopping list.",
    ],
    [
      "{club} yeni ortaklarını tanıttı. Salona önce fotoğrafçılar, sonra menajerler doldu.",
      "{club} have presented their new partners. The photographers filled the room first, the agents second.",
    ],
  ],
  "money.text.crisis": [
    [
      "{club} boğazına kadar borçta. Bütçenin küçülmesi, oyuncuların satılması bekleniyor.",
      "{club} are up to their necks in debt. The budget is expected to shrink, and players to be sold.",
    ],
    [
      "{club:loc} ödenmemiş faturalar üst üste. Sırada bütçe kesintisi ve satılacak oyuncular var.",
      "The unpaid bills are piling up at {club}. Budget cuts and player sales come next.",
    ],
  ],
} as const;

/**
 * The caller can't know which wording the number will hit, so values must hold every name used
 * anywhere in the key's list. For "euro.title.won.high" the first wording needs club and score,
 * while the third needs club and opponent, so all three have to be passed. The key is limited to
 * the keys of worldTexts, which works because the table is declared "as const" and not given a
 * wider type; a misspelt key fails to compile. Marks such as {club:gen} occur only in the Turkish
 * halves, and the value is passed under the plain name, here club.
 */
export function tellWorld(text: keyof typeof worldTexts, values: TextValues, number: number): string {
  // The annotation does two jobs. It widens the exact tuples of "as const", whose lengths differ
  // from key to key, into one list type that a computed index can be used on. It is also the place
  // where the table as a whole is checked against Wordings, since worldTexts itself is declared
  // without that type: an entry that lacks its English half is reported here and not beside the
  // entry. Keep each wording inside its own inner pair, even where a key has just one, or the pair
  // itself would be taken for the list.
  const wordings: Wordings = worldTexts[text];
  // The remainder wraps any whole number from zero up onto the list: with the four wordings of
  // "abroad.text", 6 gives index 2, the third one, and with the two of "abroad.text.level" it
  // gives index 0. A key with a single wording takes index 0 whatever the number. A negative or
  // fractional number can miss the list, and spreading the undefined entry would then throw, as
  // the "!" checks nothing at run time. Adding a wording moves existing choices too: 7 picks index
  // 1 of three but index 3 of four.
  return translateWith(...wordings[number % wordings.length]!, values);
}
