/*
 * Holds the match, table and cup sentences as a table from a text key to a list of wordings, and
 * turns a key into one finished sentence. A wording is a pair, Turkish first and English second,
 * with placeholders in braces. The caller hands tellLeague a key, the values for the placeholders
 * and a number; the number picks the wording, and translateWith gets the pair together with the
 * values. Nothing is remembered between calls, so variety comes from the number alone. A story is
 * put together from several keys, such as a title, a text and a "then" sentence that follows it,
 * and these must be told with matching values.
 */
import { type TextValues, translateWith, type Wordings } from "../../../i18n/translate_with.ts";

/**
 * One wording, not a list, which is why it stands bare inside "scorers.title.level" and is wrapped
 * in brackets as the whole list of "scorers.title.three". It names no player and needs just {n},
 * so it reads correctly whether two or three scorers are level. In the two-player list it sits at
 * index 1 of 2, so an odd number picks it; in the three-player list it is the single entry, and
 * any whole number from zero up leads to it. An edit here changes both titles at once, so a
 * player's name must not be added: {who3}, for instance, has no place in a title about two
 * players.
 */
const sharedTop: Wordings[number] = [
  "Gol krallığında zirve ortak: {n} gol",
  "Nobody alone at the top of the scoring charts: {n} goals each",
];

/** Matches, tables and cups, in Turkish and English. Which wording comes next is the picker's choice. */
export const leagueTexts = {
  "derby.title.won": [
    ["Derbinin sahibi {winner}", "The derby belongs to {winner}"],
    ["{winner} derbide {loser:acc} devirdi", "{winner} bring down {loser} in the derby"],
    ["Bu derbi {winner:gen}: {score}", "Derby day goes to {winner}, {score}"],
    [
      "{loser} derbinin yanlış tarafında, sevinen {winner}",
      "{loser} on the wrong side of the derby, {winner} on the right one",
    ],
  ],
  "derby.title.drawn": [
    [
      "{home} ile {away}: derbi başladığı gibi bitti, eşit",
      "{home} and {away}: the derby ends as it began, level",
    ],
    ["Bu derbiyle ne {home} hava atar ne {away}", "No bragging rights for {home} or {away}"],
    ["Büyük maç, sağlam sinirler: {home} {score} {away}", "Big game, steady nerves: {home} {score} {away}"],
  ],
  "derby.text": [
    [
      "{home} ile {away} arasındaki derbi {result} bitti.",
      "The derby between {home} and {away} finished {result}.",
    ],
    [
      "{home} ile {away} derbide karşılaştı, tabela {result} dedi.",
      "{home} met {away} in the derby, and the scoreboard said {result}.",
    ],
    ["Derbinin özeti: {home} {result} {away}.", "The derby in one line: {home} {result} {away}."],
    [
      "{home} ile {away} bir derbiyi daha geride bıraktı: {result}.",
      "Another derby between {home} and {away} is in the books: {result}.",
    ],
  ],
  "derby.then.scorer": [["{who} ağları buldu.", "{who} was on the scoresheet."]],
  "derby.then.scorers": [["{who} ağları buldu.", "{who} were on the scoresheet."]],
  "derby.then.goalless": [
    ["Doksan dakika gürültü, tek gol yok.", "Ninety minutes of noise and not one goal."],
    [
      "Kaleciler üstünü kirletti, skor tabelası temiz kaldı.",
      "The goalkeepers got their shirts dirty. The scoreboard stayed clean.",
    ],
  ],
  "derby.text2.won": [
    [
      "Tribün futbolcuları uzun süre bırakmadı. Bizim tarafta uyumaya niyetli kimse yok.",
      "The fans would not let the players go. Nobody on our side has any plans to sleep.",
    ],
    [
      "Düdükten çok sonra alkış hâlâ sürüyordu. Bu gece şehrin ışıkları açık kalsın.",
      "Long after the whistle they were still clapping. The city can leave its lights on.",
    ],
  ],
  "derby.text2.lost": [
    [
      "Yenilgi, bizim tribünde herkesin yüzünden okunuyordu.",
      "You could read the defeat on every face in our end.",
    ],
    ["Derbi yenilgisi bir haftada unutulmaz.", "A lost derby takes more than a week to forgive."],
  ],

  "rout.title": [
    ["{winner} gole doymadı: {score}", "{winner} could not stop scoring: {score}"],
    ["{loser} bu maçı rüyasında görecek", "{loser} will have nightmares about this one"],
    ["Rakiplere mesaj var, imza {winner}", "A message to the rest, signed {winner}"],
    [
      "{loser} topu en çok kendi filesinden çıkardı: {score}",
      "{loser} keep picking the ball out of the net: {score}",
    ],
    ["{loser} son düdüğü zor bekledi: {score}", "{loser} could only wait for the whistle: {score}"],
    ["{winner}, {loser:acc} sahadan sildi", "{winner} sweep {loser} off the pitch"],
  ],
  "rout.text": [
    [
      "{winner}, {loser:acc} {score} yendi; manşet kendi kendini yazdı.",
      "{winner} beat {loser} {score}, and the headline wrote itself.",
    ],
    [
      "{winner}, {loser:acc} {score} yendi; skorborda bakan adam parasını hak etti.",
      "{winner} beat {loser} {score}, and whoever runs the scoreboard earned the money.",
    ],
    [
      "{winner}, {loser:acc} {score} yendi. Son golde sevinecek yeni bir yol kalmamıştı.",
      "{winner} beat {loser} {score}. By the last goal they had run out of ways to celebrate.",
    ],
    [
      "{winner}, {loser:acc} {score} yendi. Daha fazlası da olabilirdi, tribünde itiraz eden çıkmadı.",
      "{winner} beat {loser} {score}. It could have been more, and nobody in the ground argued.",
    ],
    [
      "{winner}, {loser:acc} {score} yendi. Santra noktası nadiren bu kadar çalışır.",
      "{winner} beat {loser} {score}. The centre spot has seldom been so busy.",
    ],
    [
      "{winner}, {loser:acc} {score} yendi. Hakemin en nazik kararı son düdüktü.",
      "{winner} beat {loser} {score}. The kindest thing the referee did was blow the final whistle.",
    ],
    [
      "{winner}, {loser:acc} {score} yendi. Kaybeden soyunma odasında saç kurutma makinesi bile çalışmadı.",
      "{winner} beat {loser} {score}. In the losers' dressing room nobody even turned on a hairdryer.",
    ],
  ],
  "rout.then.scorers": [
    ["Başı {who} çekti.", "{who} led the way."],
    ["Günün konusu: {who}.", "On everybody's lips: {who}."],
    ["Kaleciye bu hafta {who} demeyin.", "Don't mention {who} to the goalkeeper this week."],
    ["Alkışın çoğu {who} içindi.", "Most of the applause was for {who}."],
  ],

  "upset.title": [
    ["Bunu {winner:abl} kim beklerdi?", "Who saw {winner} coming?"],
    ["{winner} bütün tahminleri çöpe attı", "{winner} ruin everybody's predictions"],
    ["{loser}, {winner} engeline takıldı", "{loser} come unstuck against {winner}"],
    [
      "Falcılara kötü haber: {winner}, {loser:acc} yendi",
      "A bad week for fortune tellers: {winner} beat {loser}",
    ],
    ["{loser} favoriydi, kazanan {winner}", "{loser} were the favourites, {winner} the winners"],
  ],
  "upset.text": [
    [
      "Kâğıt üstünde {winner} çoktan kaybetmişti. Sahada {loser:acc} {score} yendi.",
      "On paper {winner} had already lost. On the pitch they beat {loser} {score}.",
    ],
    [
      "{winner}, {loser:acc} {score} yendi. Aradaki fark kâğıtta kaldı.",
      "{winner} beat {loser} {score}. The difference between them stayed on paper.",
    ],
    [
      "{winner}, {loser:acc} {score} yendi. Tahmin köşemiz bu hafta izinli.",
      "{winner} beat {loser} {score}. Our predictions column has taken the week off.",
    ],
    [
      "{loser} sahaya favori çıktı, {winner} {score} kazandı. Senaryoyu okuyan olmamış.",
      "{loser} were the favourites, and {winner} won {score}. Nobody had shown them the script.",
    ],
    [
      "{winner} {score} kazandı. {loser} ile doksan dakikalığına yer değiştirdiler.",
      "{winner} won {score}. For ninety minutes they and {loser} swapped places.",
    ],
  ],
  "upset.then.scorers": [
    ["{who} bu hafta hesap ödemez.", "{who} will not be paying for dinner this week."],
    ["Günün adamı {who}.", "The man of the day: {who}."],
    ["Herkesin dilinde tek ad var: {who}.", "One name is on everybody's lips: {who}."],
  ],

  "hattrick.title": [
    ["Hat-trick: {who} maçın topunu eve götürdü", "Hat-trick: {who} takes the match ball home"],
    ["Bazı günler tek adamındır: {who}, {n} gol", "Some days belong to one man: {who}, {n} goals"],
    ["{who} attı, attı, bir daha attı", "{who} scores, scores and scores again"],
    ["{opponent} bu adı unutmaz: {who}, {n} gol", "{opponent} will remember the name: {who}, {n} goals"],
  ],
  "hattrick.title.four": [
    ["{who} {n} gol attı! Evet, {n}!", "{who} scores {n}! Yes, {n}!"],
    ["{n} gol tek maçta: {who} doymadı", "{n} goals in one match: {who} was hungry"],
    ["{opponent} hâlâ sayıyor: {who}, {n} gol", "{opponent} are still counting: {who}, {n} goals"],
  ],
  "hattrick.text": [
    [
      "{who}, {club} formasıyla {opponent} ağlarını {n} kez havalandırdı.",
      "{who} found the net {n} times for {club} against {opponent}.",
    ],
    [
      "{club} oyuncusu {who}, {opponent} kalesine tek başına {n} gol bıraktı.",
      "{who} of {club} put {n} past {opponent} on his own.",
    ],
    [
      "Tek adam, {n} gol: {who}, {club} formasıyla {opponent} karşısında.",
      "One man, {n} goals: {who} for {club} against {opponent}.",
    ],
    [
      "{club} oyuncusu {who}, {opponent} kalecisini {n} kez arkasına baktırdı.",
      "{who} of {club} made the {opponent} goalkeeper turn round {n} times.",
    ],
    [
      "{opponent} savunması {who:acc} hep golden sonra buldu: {club} için {n} gol.",
      "The {opponent} defence kept finding {who} a second too late: {n} goals for {club}.",
    ],
  ],
  "hattrick.then.won": [
    ["{club} maçı {score} kazandı.", "{club} won {score}."],
    ["Maç {score} bitti, gülen taraf {club}.", "It finished {score}, and {club} took the win."],
    ["Bu da {club:dat} {score:lik} bir galibiyet getirdi.", "That won it {score} for {club}."],
    ["{club} sahadan {score:lik} skorla, keyifle ayrıldı.", "{club} won {score} and went home happy."],
  ],
  "hattrick.then.drawn": [
    ["Bu bile ancak bir puana yetti: {score}.", "Even that was only enough for a point: {score}."],
  ],
  "hattrick.then.lost": [
    ["Maçı yine de {opponent} kazandı: {score}.", "{opponent} won all the same, {score}."],
  ],

  "leader.title": [
    ["Zirvede nöbet değişimi: {club}", "Changing of the guard at the top: {club}"],
    ["{club} zirveye çıktı", "{club} go top"],
    ["Yukarıdan manzara güzel: {club} lider", "Nice view from up there: {club} lead the table"],
    ["{club}, {previous:acc} zirveden indirdi", "{club} knock {previous} off the top"],
    ["{points} puan ve liderlik: {club}", "{points} points and first place: {club}"],
  ],
  "leader.title.named": [
    ["{league}: {club} zirveye çıktı", "{league}: {club} go top"],
    ["{league}: {club}, {previous:acc} zirveden indirdi", "{league}: {club} knock {previous} off the top"],
    [
      "{league}: {points} puanla yeni lider {club}",
      "{league}: {club} are the new leaders with {points} points",
    ],
  ],
  "leader.text": [
    [
      "{week}. haftanın ardından {club} {points} puanla birinci. {previous} artık yukarı bakıyor.",
      "After week {week} {club} are first with {points} points. {previous} now have somebody to look up to.",
    ],
    [
      "{points} puanlı {club} {week}. haftayı zirvede kapattı, {previous} koltuğu bıraktı.",
      "{club} end week {week} on top with {points} points; {previous} have had to give up their seat.",
    ],
  ],
  "leader.then.one": [["Zirvede fark tek puan.", "The gap at the top is a single point."]],
  "leader.then.many": [["Zirvede fark {n} puan.", "The gap at the top is {n} points."]],

  "clinch.title": [
    ["Bu iş bitti: şampiyon {club}!", "It is done: {club} are champions!"],
    ["Gerisi şeref turu: {club}", "The rest is a lap of honour for {club}"],
    ["{club} tacı takabilir", "{club} can try on the crown"],
  ],
  "clinch.title.named": [
    ["{league}: şampiyon şimdiden belli, {club}", "{league}: {club} are champions early"],
  ],
  "clinch.text.one": [
    ["{club} şampiyonluğu bitime bir maç kala aldı.", "{club} have the title with one game still to play."],
  ],
  "clinch.text.many": [
    ["{club} şampiyonluğu bitime {n} maç kala aldı.", "{club} have the title with {n} games still to play."],
  ],
  "clinch.then": [
    [
      "{second} hesabı baştan yapabilir, sonuç değişmez.",
      "{second} can do the sums again; the answer stays the same.",
    ],
    ["{second:dat} alkışlamak kalıyor.", "All that is left for {second} is to applaud."],
  ],

  "streak.title.win": [
    [
      "{club:acc} kim durduracak? Ligde üst üste {n} galibiyet",
      "Who can stop {club}? {n} league wins in a row",
    ],
    ["Ligde son {n} maç, {n} galibiyet: {club}", "The last {n} league games, {n} wins: {club}"],
    [
      "{club} kazanmaktan yorulmadı: ligde üst üste {n}",
      "{club} never tire of winning: {n} in a row in the league",
    ],
  ],
  "streak.title.unbeaten": [
    [
      "{club} ligde yenilmeyi unuttu: {n} maç",
      "{club} have forgotten how to lose: {n} league games unbeaten",
    ],
    ["Ligde {n} maçtır {club:gen} bileği bükülmüyor", "{n} league games without defeat for {club}"],
    ["Son {n} lig maçında {club:acc} yenen yok", "Nobody has beaten {club} in {n} league games"],
  ],
  "streak.text.win": [
    [
      "{club} ligde üst üste {n} maç kazandı. Çaresini bilen varsa söylemiyor.",
      "{club} have won {n} league games in a row. If there is a cure, nobody is sharing it.",
    ],
    [
      "{club} ligde üst üste {n} maç kazandı. Rakipler her yolu denedi, bir tek yenmeyi beceremedi.",
      "{club} have won {n} league games in a row. Opponents have tried everything except beating them.",
    ],
    [
      "{club} ligde üst üste {n} maç kazandı. Soyunma odası artık zafer şarkısının ikinci kıtasını da biliyor.",
      "{club} have won {n} league games in a row. By now the dressing room knows the second verse of the victory song.",
    ],
  ],
  "streak.text.unbeaten": [
    [
      "{club} ligdeki son {n} maçında yenilmedi. İlk yenen manşeti hak etmiş olur.",
      "{club} have not lost any of their last {n} league games. Whoever beats them first will have earned the headlines.",
    ],
    [
      "{club} ligde {n} maçtır yenilgi yüzü görmedi. Rakipler beraberliğe bile seviniyor.",
      "{club} have gone {n} league games without defeat. Even a draw against them feels like an achievement.",
    ],
  ],

  "slump.title.loss": [
    [
      "Ligde üst üste {n} yenilgi: {club} üstünde kara bulutlar",
      "Dark clouds over {club}: {n} league defeats in a row",
    ],
    ["{club} yerden kalkamıyor", "{club} cannot get up off the floor"],
    [
      "Ligde son {n} maç, {n} yenilgi: {club} çıkış arıyor",
      "The last {n} league games, {n} defeats: {club} look for a way out",
    ],
  ],
  "slump.title.winless": [
    ["Ligde {n} maç oldu, {club} kazanamıyor", "{n} league games and still no win for {club}"],
    ["Aranıyor: bir galibiyet. Bulan {club:dat} getirsin", "Missing: one win. Please return to {club}"],
  ],
  "slump.text.loss": [
    [
      "{club} ligde üst üste {n:th} yenilgisini aldı, şimdi {place:th} sırada. Yenilmek de alışkanlık yapar.",
      "That was the {n:th} league defeat running for {club}, now in {place:th} place. Losing can become a habit too.",
    ],
    [
      "{club} {place:th} sırada ve üst üste {n} maçtır puansız. Takvimde kolay maç aranıyor.",
      "{club} are {place:th} and have lost {n} in a row. They are searching the fixture list for an easy one.",
    ],
    [
      "Son {n} lig maçı, {n} yenilgi: {club} {place:th} sırada. Maç sonu konuşmaları gittikçe kısalıyor.",
      "The last {n} league games, {n} defeats: {club} lie {place:th}. The talks after the game get shorter every week.",
    ],
    [
      "{club} son {n} lig maçını kaybetti, yeri {place:th} sıra. Herkesin bir çözümü var, kimsenin puanı yok.",
      "{club} have lost their last {n} league games and are {place:th}. Everybody has a solution, nobody has a point.",
    ],
    [
      "{place:th} sıradaki {club} ligde {n} maçtır kaybediyor. “Önümüzdeki maça bakacağız” cümlesi iyice eskidi.",
      "{club}, {place:th} in the table, have lost {n} league games running. The phrase “on to the next one” is wearing thin.",
    ],
    [
      "Son {n} lig maçı, sıfır puan, {place:th} sıra: {club} taraftarına skor sormak artık ayıp.",
      "The last {n} league games, no points, {place:th} place: it is no longer polite to ask {club} fans the score.",
    ],
  ],
  "slump.text.winless": [
    [
      "{club} ligdeki son {n} maçını kazanamadı, {place:th} sırada. Artık en çirkin galibiyet bile göze güzel görünür.",
      "{club} have not won any of their last {n} league games and sit in {place:th} place. By now even an ugly win would look beautiful.",
    ],
    [
      "{club} {n} lig maçıdır kazanamıyor, yeri {place:th} sıra. Galibiyet şarkısının sözleri unutulmak üzere.",
      "{club} have gone {n} league games without a win and lie {place:th}. Nobody quite remembers how the victory song goes.",
    ],
    [
      "{club} {n} lig maçıdır galibiyet bekliyor, {place:th} sırada. Üç puanı eski fotoğraflardan hatırlıyorlar.",
      "{club} have waited {n} league games for a win and lie {place:th}. Three points are something they know from old photographs.",
    ],
  ],

  "scorers.title": [
    ["{who} golcüler listesinin başında", "{who} tops the scoring charts"],
    ["Gol krallığı yarışında önde {who} var: {n} gol", "{who} leads the race for the golden boot: {n} goals"],
    ["Sayaç işliyor: {who}, {n} gol", "{n} goals and counting: {who}"],
  ],
  "scorers.title.level": [
    ["{who} ile {who2} başa baş: {n} gol", "{who} and {who2} neck and neck: {n} goals"],
    sharedTop,
  ],
  "scorers.title.three": [sharedTop],
  "scorers.text": [
    ["Listenin başında {n} golle {who} ({club}) var.", "{who} ({club}) leads the way with {n} to his name."],
  ],
  "scorers.text.level": [
    [
      "{n} golle {who} ({club}) ve {who2} ({club2}) listenin başını paylaşıyor.",
      "{who} ({club}) and {who2} ({club2}) share top spot with {n} each.",
    ],
  ],
  "scorers.text.three": [
    [
      "{n} golle {who} ({club}), {who2} ({club2}) ve {who3} ({club3}) listenin başını paylaşıyor.",
      "{who} ({club}), {who2} ({club2}) and {who3} ({club3}) share top spot with {n} each.",
    ],
  ],
  "scorers.then.two": [["Ardından {who2} ({n2}) geliyor.", "Next comes {who2} ({n2})."]],
  "scorers.then.three": [
    ["Ardından {who2} ({n2}) ile {who3} ({n3}) geliyor.", "Next come {who2} ({n2}) and {who3} ({n3})."],
  ],
  "scorers.then.third": [["Ardından {who3} ({n3}) geliyor.", "Next comes {who3} ({n3})."]],

  "champion.title": [
    ["Şampiyon {club}!", "{club} are the champions!"],
    ["Şampiyonluk kupası havada: {club}", "Up goes the league trophy: {club}"],
  ],
  "champion.title.lower": [
    ["{league} şampiyonu {club}!", "{club} are champions of the {league}!"],
    ["{league} zirvesinde {club} var", "{club} finish top of the {league}"],
  ],
  "champion.text": [
    ["{club} ligi {points} puanla birinci bitirdi.", "{club} finished first with {points} points."],
  ],
  "champion.text.lower": [
    [
      "{club}, {league} sezonunu {points} puanla birinci bitirdi.",
      "{club} finished first in the {league} with {points} points.",
    ],
  ],
  "champion.then.level": [
    ["Aynı puanı toplayan {second} ikinci kaldı.", "{second} had just as many and still came second."],
  ],
  "champion.then.one": [
    [
      "{second} bir puan geride kaldı, tatilde o puanı arayacak.",
      "{second} were one point short and will spend the break looking for it.",
    ],
  ],
  "champion.then.many": [
    [
      "En yakın rakip {second}, {n} puan geride kaldı.",
      "The nearest rivals, {second}, were {n} points behind.",
    ],
  ],

  "down.title": [
    ["Güle güle {clubs}, yine bekleriz", "Goodbye {clubs}, come back soon"],
    ["Hesap kitap bitti, küme düşme kesinleşti: {clubs}", "No more sums, relegation is settled: {clubs}"],
  ],
  "down.text": [
    [
      "{clubs} gelecek sezon bir alt ligde oynayacak. Tezahüratlar aynı kalıyor.",
      "{clubs} will play one division lower next season. The songs stay the same.",
    ],
    [
      "{clubs} küme düştü. Stat aynı, koltuk aynı; değişen yalnız misafirler olacak.",
      "{clubs} go down. Same ground, same seats; only the visitors will be new.",
    ],
  ],
  "up.title": [
    ["Üst kata taşınıyor: {clubs}", "Moving upstairs: {clubs}"],
    ["Davullar gelsin, yükselme kesinleşti: {clubs}", "Bring the drums, promotion is settled: {clubs}"],
  ],
  "up.text": [
    [
      "{clubs} gelecek sezon bir üst ligde oynayacak. Önce kutlama, fikstüre sonra bakılır.",
      "{clubs} will play one division higher next season. Celebrate first, read the fixture list later.",
    ],
  ],

  "cup.title": [
    ["{cup} {winner:ins} eve gidiyor", "The {cup} goes home with {winner}"],
    ["{winner} müzede yer açıyor: {cup}", "{winner} make room in the trophy cabinet for the {cup}"],
    ["{cup:gen} sahibi {winner}", "The {cup} belongs to {winner}"],
  ],
  "cup.text": [
    [
      "{winner} finalde {loser:acc} yendi ve kupayı kaldırdı. Kaybedene ayakta izlemek düştü: futbolun en uzun dakikaları.",
      "{winner} beat {loser} in the final and lifted the trophy. The losers had to stand and watch: the longest minutes in football.",
    ],
    [
      "Finalden sonra iki taraf da ağladı: {loser} üzüntüden, {winner} sevinçten.",
      "Both sides were in tears after the final: {loser} from sorrow, {winner} from joy.",
    ],
    [
      "{loser} madalyasını aldı ve otobüse yürüdü. {winner} sahadan en son ayrıldı.",
      "{loser} took their medals and walked to the bus. {winner} were the last to leave the pitch.",
    ],
  ],
  "cup.then.score": [["Final {score} bitti.", "The final ended {score}."]],
  "cup.then.pens": [
    ["Final {score} bitti, penaltılar {pens}.", "The final ended {score}, the shoot-out {pens}."],
  ],
} as const;

/**
 * The type of text limits callers to keys that exist in the table, but nothing here ties a key to
 * the values it needs. Because the number decides the wording, the caller has to supply the
 * placeholders of the whole list: "leader.title" needs {previous} for one wording and {points} for
 * another, while {club} is in all five. The same key and number give the same wording, until the
 * list is edited: number 6 picks index 2 of four wordings, but index 1 once there are five. Where
 * grammar depends on a count, the caller picks the key, as with "clinch.text.one" and
 * "clinch.text.many".
 */
export function tellLeague(text: keyof typeof leagueTexts, values: TextValues, number: number): string {
  // The table is declared "as const", so its lists are fixed tuples of different lengths, from one
  // wording to seven. Widening the chosen one to Wordings gives them a common type that can be
  // indexed with a computed number and spread into a call. This changes the type alone; the list
  // is still the one in the table.
  const wordings: Wordings = leagueTexts[text];
  // The remainder wraps the number into the list: 16 with the seven wordings of "rout.text" gives
  // index 2, and a list of one gives index 0. This needs a whole number that isn't negative, since
  // -1 % 7 is -1 in JavaScript and finds no entry. It also needs a list with at least one wording,
  // because a remainder by zero is NaN. The exclamation mark tells the compiler that an entry is
  // there and checks nothing at run time. The spread passes the pair as the first two arguments,
  // so Turkish must stay before English in the table.
  return translateWith(...wordings[number % wordings.length]!, values);
}
