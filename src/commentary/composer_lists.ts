/*
 * Holds Turkish and English sentence templates under the same keys and hands out one set according
 * to the interface language. The Turkish object is written first and its keys give the type that
 * the English one must satisfy, so a situation is added in Turkish and the compiler then asks for
 * it in English. Braces mark a slot to be filled, such as {who} or {tm}, and angle brackets hold
 * alternatives split by a bar. Nothing here fills slots or picks a line: the templates leave as
 * they stand, and the code that asks for them must supply the values their slots name.
 */
import { currentLanguage } from "../i18n/language.ts";

/** Lists that belong to no bank: injuries, tactical changes, extra time, the shoot-out. Built like the banks. */
export const composerListsTr = {
  injury: [
    "{who} yerde kaldı, sağlık ekibi sahaya giriyor.",
    "{tm} için kötü haber: {who} kenara işaret etti.",
    "Oyun durdu, {who} acı içinde. {tm} kulübesi sedye istiyor.",
    "{who} devam edemeyecek gibi görünüyor. Sedye sahada.",
  ],
  injuryPlaysOn: [
    "{who} yerde kaldı, sağlık ekibi sahaya giriyor.",
    "{who} darbe aldı ama ayağa kalktı.",
    "Oyun durdu, {who} tedavi görüyor. Devam etmek istiyor.",
    "{who} topallıyor ama {tm} onu oyunda tutuyor.",
  ],
  punditInjury: [
    "Önce geçmiş olsun. Umarım ciddi bir şey yoktur.",
    "{tm} için büyük kayıp. Hoca planını yenilemek zorunda.",
    "Hemen kenara baktı, oyuncu kendini bilir. {tm} onu arar.",
  ],
  punditInjuryPlaysOn: [
    "Önce geçmiş olsun. Umarım ciddi bir şey yoktur.",
    "{tm} kulübesinin gözü onda. Rahat koşamıyor.",
    "Sert bir darbeydi. Bakalım koştukça açılacak mı?",
  ],
  attack: [
    "{tm} öne çıkıyor. Kenardan gelen işaret belli: hücum!",
    "{tm} hatlarını öne taşıdı, gol arıyor.",
    "{tm} risk almaya başladı, bekler de ileride.",
    "{tm} teknik direktörü takımını ileri çağırıyor.",
  ],
  allIn: [
    "{tm} bütün gücüyle hücumda! Geride çok az adam kaldı.",
    "{tm:loc} stoperler de ileride. Artık her top ceza sahasına!",
    "{tm} uzun topa döndü, herkes ceza sahasında.",
  ],
  defend: [
    "{tm} geriye yaslandı, skoru korumak istiyor.",
    "{tm} ceza sahasının önünü kapattı.",
    "{tm:loc} kimsenin acelesi yok artık.",
    "{tm} kararını verdi, tek gollük farkı koruyacak.",
  ],
  role: [
    "{tm:loc} {who} için yeni görev: {role}.",
    "{who} kenardan talimatını aldı. {tm:loc} yeni rolü {role}.",
    "{tm} bir değişiklik yaptı: {who} artık {role}.",
  ],
  roles: ["{tm:loc} görevler yeniden dağıtıldı.", "{tm:loc} birkaç oyuncunun görevi değişti."],
  sameShape: ["{tm} top rakipteyken de aynı dizilişte kalacak.", "{tm} savunmada da aynı dizilişe döndü."],
  backFive: [
    "{tm} topu kaybedince beşli savunmaya dönecek: {f}.",
    "{tm} savunmaya bir adam daha ekledi. Top rakipteyken {f}.",
  ],
  shape: ["{tm} topsuz oyunda {f} dizilişine geçiyor.", "Top rakibe geçtiğinde {tm} artık {f} duracak."],
  "mentality+": [
    "{tm} <daha hücumcu oynayacak|oyununu öne taşıyor>, <kenardan gelen talimat bu|hocanın işareti açık>.",
  ],
  "mentality-": ["{tm} <daha temkinli oynayacak|bir adım geri atıyor>, <önce savunma|önce güvenlik>."],
  "pressing+": ["{tm} <presi artırıyor|daha önde basacak>, <rakibe rahat yok|topu çabuk istiyor>."],
  "pressing-": [
    "{tm} <presi azalttı|geride bekleyecek>, <rakibini kendi yarı alanında karşılıyor|rakibini orta sahada karşılıyor>.",
  ],
  "line+": [
    "{tm} savunma hattını <öne çıkardı|yukarı taşıdı>. <Arkada boşluk olabilir|Ofsayt taktiği deneyebilirler>.",
  ],
  "line-": [
    "{tm} savunma hattını <geri çekti|kaleye yaklaştırdı>. <Arkaya top atmak artık zor|Arkada boşluk kalmadı>.",
  ],
  "width+": [
    "{tm} <sahayı genişletiyor|oyunu kanatlara yayıyor>, <bekler çizgide|iki kenar da kullanılacak>.",
  ],
  "width-": ["{tm} <oyunu daraltıyor|ortada toplanıyor>, <merkezden oynayacaklar|orta saha kalabalık>."],
  "tempo+": ["{tm} <tempoyu artırıyor|oyunu hızlandırıyor>. <Paslar daha çabuk|Her şey biraz daha hızlı>."],
  "tempo-": ["{tm} <tempoyu düşürüyor|oyunu yavaşlatıyor>. <Acele yok|Top ayakta kalacak>."],
  "directness+": ["{tm} <daha dik oynayacak|uzun toplara dönüyor>, <hedef forvet|top çabuk ileri gidecek>."],
  "directness-": ["{tm} <kısa pasa dönüyor|topu yere indiriyor>, <uzun top yok|oyunu geriden kuracak>."],
  extraTime: [
    "Normal süre bitti: {sc}. Uzatmalara gidiyoruz. Oyuncular yerde, masörler iş başında.",
    "Doksan dakika yetmedi: {sc}. On beşer dakikalık iki devre daha var.",
  ],
  extraTimeFirst: [
    "Uzatmalar başladı, ilk top {tm:loc}.",
    "Otuz dakika daha var. {tm} başlatıyor.",
    "Düdük çaldı, {tm} uzatmaya santrayla başladı.",
  ],
  extraTimeSecond: [
    "Uzatmanın ikinci yarısı başladı, top {tm:loc}.",
    "Son on beş dakika! Santrayı {tm} yaptı.",
  ],
  shootout: [
    "Yüz yirmi dakika yetmedi, penaltılara gidiyoruz. İlk vuruş {tm:gen}.",
    "Kazananı penaltılar belirleyecek. Oyuncular orta çizgide omuz omuza, seriye {tm} başlıyor.",
    "Her şey on bir metreye kaldı. İlk topu {tm} kullanacak.",
  ],
  kickGoal: [
    "{who} geldi, vurdu, gol! {gk} yetişemedi.",
    "{who} hiç tereddüt etmedi. Gol!",
    "Gol! {who} çok sakindi.",
    "{who} vurdu, {gk} çaresiz. Gol!",
    "Gol! Çok iyi vurdu {who}.",
    "{who} hata yapmadı. Gol!",
    "{who} görevini yaptı. Gol!",
  ],
  kickSaved: [
    "{gk} kurtardı! {who} ellerini başına götürüyor.",
    "Kurtarış! {gk} doğru köşeyi buldu, {who} inanamıyor.",
    "{who} vurdu, {gk} çıkardı! Kaleci yumruğunu sıkıyor.",
    "{gk:abl} büyük kurtarış! {who} için çok uzun bir dönüş yolu.",
  ],
  kickPost: [
    "Direk! {who} inanamıyor.",
    "{who} vurdu, direk izin vermedi!",
    "Direğe çarptı! {who} dizlerinin üstüne çöktü.",
  ],
  kickMissed: [
    "{who} dışarı vurdu! Kaleciye iş bile düşmedi.",
    "Kaleyi bulmadı! {who} olduğu yerde kaldı.",
    "{who} kaçırdı! Takımı için çok zor bir an.",
  ],
  fullTime: ["Hakem son düdüğü çaldı!", "Ve maç bitti!", "İşte son düdük!"],
};

/**
 * Takes its keys from the Turkish object, so that object is the master: a key added there makes
 * the English set fail to compile until it has the same key, and a key written only in the English
 * literal is rejected as unknown. The values widen to plain readonly string arrays, so the two
 * languages may hold different numbers of lines under one key, and an index into one list means
 * nothing in the other. The compiler doesn't look inside the strings: a misspelt slot, a missing
 * bracket or an empty list passes unnoticed, and so does an English slot that the Turkish lines of
 * that key never use.
 */
export type ComposerLists = Readonly<Record<keyof typeof composerListsTr, readonly string[]>>;

/**
 * Slots stay within those the Turkish lines of the same key use, so one set of values fits both
 * languages. Case marks such as {tm:loc} appear only in Turkish; here prepositions and a plain 's
 * do that work, and a club takes a plural verb, as in "{tm} are". Alternatives multiply: "tempo+"
 * is one string with two groups of two, which gives 2 x 2 = 4 sentences, so each first half must
 * read well before each second half, punctuation included. The last "defend" line names a one-goal
 * lead, so it is true only at that margin.
 */
export const composerListsEn: ComposerLists = {
  injury: [
    "{who} is down, and the medical staff are coming on.",
    "Bad news for {tm}: {who} is signalling to the bench.",
    "Play has stopped, and {who} is in pain. The {tm} bench want the stretcher.",
    "It doesn't look as if {who} can go on. Here comes the stretcher.",
  ],
  injuryPlaysOn: [
    "{who} is down, and the medical staff are coming on.",
    "{who} has taken a knock, but he's back on his feet.",
    "Play has stopped while {who} gets treatment. He wants to carry on.",
    "{who} is limping, but {tm} are keeping him on.",
  ],
  punditInjury: [
    "I just hope it's nothing serious. That comes first.",
    "A big loss for {tm}. The manager has to think again.",
    "He looked straight at the bench, and a player always knows. {tm} will miss him.",
  ],
  punditInjuryPlaysOn: [
    "I just hope it's nothing serious. That comes first.",
    "{tm} will be keeping an eye on him. He isn't moving freely.",
    "That was a nasty knock. Let's see if he can run it off.",
  ],
  attack: [
    "{tm} push forward. The message from the bench is clear: attack!",
    "{tm} have moved up the pitch. They want a goal.",
    "{tm} are taking risks now, with the full-backs up as well.",
    "The {tm} manager is waving his team forward.",
  ],
  allIn: [
    "{tm} are throwing everything forward! There's hardly anybody back.",
    "Even {tm}'s centre-halves are up front. Every ball goes into the box now!",
    "{tm} are going long, with everybody in the box.",
  ],
  defend: [
    "{tm} drop back. They want to protect this.",
    "{tm} have put up the shutters in front of their box.",
    "Nobody at {tm} is in a hurry any more.",
    "{tm} have made up their minds: they'll defend the one-goal lead.",
  ],
  role: [
    "A new job for {who} at {tm}: {role}.",
    "{who} gets his instructions from the touchline. New role for {tm}: {role}.",
    "{tm} change one thing: {who}, {role} from now on.",
  ],
  roles: ["{tm} have handed out new jobs.", "One or two at {tm} have a new role."],
  sameShape: [
    "{tm} will keep the same shape when they lose the ball.",
    "{tm} are back to one shape, with the ball and without it.",
  ],
  backFive: [
    "{tm} will fall into a back five without the ball: {f}.",
    "{tm} add one more man to the back line. It's {f} when they lose it.",
  ],
  shape: ["{tm} go {f} without the ball.", "When the other side have it, {tm} will now sit in a {f}."],
  "mentality+": [
    "{tm} <go more attacking|push their game up the pitch>, <those are the orders|the manager's signal is clear>.",
  ],
  "mentality-": ["{tm} <get more careful|take a step back>. <Defence first|Safety first>."],
  "pressing+": [
    "{tm} <press harder|press higher>. <No peace for the other side|They want the ball back quickly>.",
  ],
  "pressing-": ["{tm} <press less|will sit off> and <wait in their own half|pick them up around halfway>."],
  "line+": [
    "The {tm} back line <steps up|moves higher>. <There may be space behind|They may try the offside trap>.",
  ],
  "line-": [
    "The {tm} back line <drops off|sits deeper>. <It's hard to go over the top now|There's no space behind any more>.",
  ],
  "width+": ["{tm} <stretch the pitch|spread it wide>, <full-backs on the touchline|using both wings>."],
  "width-": [
    "{tm} <narrow up|squeeze into the middle>. <They'll go through the centre|It's packed in there>.",
  ],
  "tempo+": ["{tm} <raise the tempo|speed it up>. <Quicker passes|Everything a bit faster>."],
  "tempo-": ["{tm} <slow it down|take the pace out of it>. <No rush|They'll keep the ball>."],
  "directness+": ["{tm} <go more direct|go longer>, <looking for the striker|getting it forward quickly>."],
  "directness-": [
    "{tm} <go back to short passes|get it down on the floor>, <no more long balls|building from the back>.",
  ],
  extraTime: [
    "Normal time is up: {sc}. We go to extra time. Players on the grass, physios at work.",
    "Ninety minutes couldn't separate them: {sc}. Two periods of fifteen minutes to come.",
  ],
  extraTimeFirst: [
    "Extra time is under way, and {tm} have the ball.",
    "Thirty more minutes. {tm} get it going.",
    "There's the whistle, and {tm} kick off extra time.",
  ],
  extraTimeSecond: [
    "The second half of extra time, and {tm} have the ball.",
    "The last fifteen minutes! {tm} kick off.",
  ],
  shootout: [
    "A hundred and twenty minutes weren't enough. It's penalties, and {tm} go first.",
    "Penalties will decide it. Arms round shoulders on the halfway line, and {tm} take the first kick.",
    "It all comes down to twelve yards. {tm} will start.",
  ],
  kickGoal: [
    "{who} steps up, and scores! {gk} couldn't get there.",
    "No hesitation from {who}. Goal!",
    "Goal! {who} was so calm.",
    "{who} shoots, {gk} has no chance. Goal!",
    "Goal! Very well taken by {who}.",
    "{who} makes no mistake. Goal!",
    "{who} does his job. Goal!",
  ],
  kickSaved: [
    "{gk} saves it! {who} has his head in his hands.",
    "Saved! {gk} went the right way, and {who} can't believe it.",
    "{who} shoots, {gk} keeps it out! He clenches his fist.",
    "What a save by {gk}! That's a long walk back for {who}.",
  ],
  kickPost: [
    "The woodwork! {who} can't believe it.",
    "{who} hits it, and the frame says no!",
    "It's hit the frame! {who} sinks to his knees.",
  ],
  kickMissed: [
    "{who} puts it off target! The keeper had nothing to do.",
    "Off target! {who} just stands there.",
    "{who} misses! That's a hard moment for his side.",
  ],
  fullTime: ["The referee blows the final whistle!", "And that's it!", "There's the final whistle!"],
};

/**
 * Asks for the language on each call and keeps nothing, so a change of language shows in the next
 * call, while a set fetched earlier stays in its old language. Only "tr" gets the Turkish set; any
 * other value falls through to English, so "de", "fr" and "es", which the composer also knows as
 * languages, get English lines here rather than an error. Another language therefore needs its own
 * object of type ComposerLists and a branch in this function. The result is the shared module
 * object and not a copy, which is why the type makes its keys and arrays readonly.
 */
export function composerListsFor(): ComposerLists {
  return currentLanguage() === "tr" ? composerListsTr : composerListsEn;
}
