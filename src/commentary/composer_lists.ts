import { currentLanguage } from "../i18n/language.ts";

/** Lists that belong to no bank: injuries, tactical changes, extra time, the shoot-out. Built like the banks. */
export const composerListsTr = {
  injury: [
    "{who} yerde kaldı, kalkamıyor. Sağlık ekibi koşarak sahaya geliyor.",
    "{tm} için tatsız bir an: {who} ayağını tutuyor, kenara işaret etti.",
    "Oyun durdu, {who} acı içinde. {tm} kulübesi sedye istiyor.",
    "{who} devam edemeyecek gibi görünüyor. Sedye sahada.",
  ],
  punditInjury: [
    "Önce geçmiş olsun. İnşallah ciddi bir şey yoktur, böyle anlarda skor bekler.",
    "{tm} için büyük kayıp. Bütün hafta onunla hazırlanıyorsun, sonra planı kenarda yeniden çiziyorsun.",
    "Darbeyi alır almaz kenara baktı, oyuncu kendini bilir. Umarım uzun sürmez, {tm} onu arar.",
  ],
  attack: [
    "{tm} öne çıkıyor, kulübeden gelen işaret belli: gidin, alın!",
    "{tm} bütün hatlarıyla on metre öne kaydı. Bu skora razı değiller.",
    "{tm} risk almaya başladı. Bekler artık geri dönmüyor.",
    "{tm} teknik direktörü iki koluyla ileri, ileri diyor. Vites yükseldi.",
  ],
  allIn: [
    "{tm} her şeyini ileri sürdü! Geride iki kişi var, gerisi ceza sahasında.",
    "{tm:loc} stoper bile santrfor oynuyor. Uzun top, seken top, ne gelirse!",
    "Sabır bitti: {tm} topu kaptığı gibi ceza sahasına dolduruyor.",
  ],
  defend: [
    "{tm} geriye yaslandı. Artık iş eldekini korumakta.",
    "{tm} iki hattını da ceza sahasının önüne çekti. Kapıyı kilitliyorlar.",
    "{tm:loc} acele eden kalmadı. Taçlar bile ağır ağır kullanılıyor.",
    "{tm} teknik direktörü oyuncularını geri çağırıyor. Tek gollük fark kasaya konuyor.",
  ],
  role: [
    "{tm:loc} {who} için yeni görev: {role}.",
    "{who} kenardan talimatını aldı. {tm:loc} yeni rolü {role}.",
    "{tm} tahtada bir taşı oynatıyor: {who} bundan sonra {role}.",
  ],
  roles: [
    "{tm:loc} görevler yeniden dağıtıldı, oyuncular kenara bakıp yerlerini soruyor.",
    "{tm:loc} elden ele bir kâğıt dolaşıyor. Birkaç oyuncunun rolü değişti.",
  ],
  sameShape: [
    "{tm} top rakipteyken de aynı dizilişte kalacak.",
    "{tm} savunmada şekil değiştirmekten vazgeçti. Top kimde olursa olsun herkes yerinde.",
  ],
  backFive: [
    "{tm} topu kaybedince beşli savunmaya dönecek: {f}.",
    "{tm} savunma hattına bir kişi daha çekiyor. Top rakipteyken {f}.",
  ],
  shape: ["{tm} topsuz oyunda {f} dizilişine geçiyor.", "Top rakibe geçtiğinde {tm} artık {f} duracak."],
  "mentality+": [
    "{tm} <daha cesur oynayacak|oyununu öne taşıyor>, <kenardan gelen emir bu|hocanın el işareti her şeyi anlatıyor>.",
  ],
  "mentality-": ["{tm} <bir adım geri atıyor|gazdan ayağını çekiyor>, <önce arka kapı|önce güvenlik>."],
  "pressing+": [
    "{tm} <presi öne taşıyor|topun peşine düştü>: <kimseye rahat yok|kimse ikinci kez dokunamayacak>.",
  ],
  "pressing-": [
    "{tm} <presi bıraktı|kovalamaktan vazgeçti>, <kendi yarı alanında bekleyecek|rakibi orta sahada karşılayacak>.",
  ],
  "line+": [
    "{tm} savunma hattını <öne çıkardı|on metre yukarı taşıdı>. <Arkada koşulacak alan var|Ofsayt tuzağı kuruldu>.",
  ],
  "line-": [
    "{tm} savunma hattını <geri çekti|kendi ceza sahasına yaklaştırdı>. <Arkaya top atmak artık zor|Koşulacak alan kalmadı>.",
  ],
  "width+": [
    "{tm} <sahayı enine açıyor|oyunu kanatlara yayıyor>, <ayaklar taç çizgisinde|iki kenar da kullanılacak>.",
  ],
  "width-": ["{tm} <oyunu daraltıyor|ortaya toplanıyor>, <göbekten zorlayacaklar|merkez kalabalık>."],
  "tempo+": ["{tm} <tempoyu artırıyor|vitesi büyütüyor>. <Al, ver, koş|Her şey bir tık daha hızlı>."],
  "tempo-": [
    "{tm} <tempoyu düşürüyor|oyunu soğutuyor>. <Kimsenin acelesi yok|Koşan top olacak, oyuncu değil>.",
  ],
  "directness+": [
    "{tm} <daha dik oynayacak|dolambaçlı yolu bıraktı>: <savunmadan forvete en kısa yoldan|ilk bakış hep santrfora>.",
  ],
  "directness-": ["{tm} <kısa pasa dönüyor|topu yere indiriyor>, <uzun top yok|oyun geriden kurulacak>."],
  extraTime: [
    "Normal süre bitti: {sc}. Uzatmalara gidiyoruz. Oyuncular çimlerin üstünde, masörlerin eli bacaklarda.",
    "Doksan dakika yetmedi: {sc}. Önümüzde on beşer dakikalık iki devre daha var.",
  ],
  extraTimeFirst: [
    "Uzatmalar başladı, ilk top {tm:loc}.",
    "Otuz dakika daha, başlı başına bir maç. {tm} başlatıyor.",
    "Düdük çaldı, {tm} uzatmanın ilk yarısına santrayla başladı.",
  ],
  extraTimeSecond: [
    "Uzatmanın ikinci yarısı başladı, top {tm:loc}.",
    "Son on beş dakika! {tm} santrayı yaptı. Bacaklar ağır ama kimse gözünü kırpmıyor.",
  ],
  shootout: [
    "Yüz yirmi dakika yetmedi, hâlâ kazanan yok. Penaltılar... İlk vuruş {tm:gen}.",
    "İş penaltılara kaldı! Orta yuvarlakta kollar omuzlarda, seriye {tm} başlıyor.",
    "Her şey on bir metreye sığdı. İlk topu {tm} kullanacak.",
  ],
  kickGoal: [
    "{who} geldi, vurdu, gol! {gk} öbür köşeye gitmişti.",
    "{who} hiç tereddüt etmedi. Gol!",
    "Gol! {who} kalecinin yatmasını bekledi, topu yuvarladı.",
    "{who} topun canını çıkardı, {gk} çaresiz. Gol!",
    "Buz gibi soğukkanlı. {who} atıyor.",
    "{gk} köşeyi bildi ama {who} dibe, en dibe bıraktı. Gol!",
    "{who} işini yaptı. Gol, sonra orta yuvarlağa kadar derin bir nefes.",
  ],
  kickSaved: [
    "{gk} kurtardı! {who} ellerini başına götürüyor.",
    "Kurtarış! {gk} okumuştu, {who} inanamıyor.",
    "{who} vurdu, {gk} yetişti! Yumruklarını sıkıp haykırıyor.",
    "{gk:abl} müthiş kurtarış! {who} için çok uzun bir dönüş yolu.",
  ],
  kickPost: [
    "Direk! {who} kaleciyi geçti, direği geçemedi.",
    "{who} vurdu, direk izin vermedi! Santimler...",
    "Direkten döndü! {who} dizlerinin üstüne çöktü.",
  ],
  kickMissed: [
    "{who} dışarı vurdu! Kaleciye iş bile düşmedi.",
    "Kaleyi bulmadı! {who} olduğu yerde kaldı, gözü penaltı noktasında.",
    "{who} kaçırdı! Bu vuruş yıllarca konuşulur.",
  ],
  fullTime: ["Hakem son düdüğü çaldı!", "Ve maç bitti!", "İşte son düdük!"],
};

export type ComposerLists = Readonly<Record<keyof typeof composerListsTr, readonly string[]>>;

export const composerListsEn: ComposerLists = {
  injury: [
    "{who} is down and he's not getting up. The medical staff are already running on.",
    "A worry for {tm}: {who} is holding his leg and signalling to the bench.",
    "Play has stopped and {who} is in real pain. The {tm} bench want the stretcher.",
    "{who} can't carry on, by the look of it. Here comes the stretcher.",
  ],
  punditInjury: [
    "First things first: let's hope it's nothing serious. The score can wait at a moment like this.",
    "Big loss for {tm}. You prepare all week with him in the side, then you redraw the plan on the touchline.",
    "He looked at the bench straight away, and a player always knows. {tm} will miss him if it's a long one.",
  ],
  attack: [
    "{tm} are stepping up, and the message from the bench is plain: go and get it!",
    "The whole {tm} side has moved ten yards up the pitch. They're not settling for this.",
    "{tm} start to gamble. The full-backs aren't coming back any more.",
    "The {tm} manager waves everybody forward with both arms. Up a gear.",
  ],
  allIn: [
    "{tm} throw everything at it! Two men back, the rest in the box.",
    "{tm} have a centre-back playing up front. Long balls, loose balls, anything will do!",
    "Patience has run out: {tm} are sending every ball straight into the box.",
  ],
  defend: [
    "{tm} drop off. It's all about keeping what they have now.",
    "{tm} pull both lines back to the edge of their own box. They're locking the door.",
    "Nobody in {tm}'s colours is in a hurry any more. Even the throw-ins take an age.",
    "The {tm} manager calls his players back. That one-goal lead is going in the safe.",
  ],
  role: [
    "A new job for {who} at {tm}: {role}.",
    "{who} gets his instructions from the touchline. New role for {tm}: {role}.",
    "{tm} move one piece on the board: {who}, {role} from here on.",
  ],
  roles: [
    "{tm} reshuffle. Players are looking over to the bench to see where they belong.",
    "A piece of paper is going round the {tm} side. One or two have a new job.",
  ],
  sameShape: [
    "{tm} will keep the same shape when they lose the ball.",
    "No more dropping into something else for {tm}. Whoever has the ball, everybody holds his place.",
  ],
  backFive: [
    "{tm} will fall into a back five without the ball: {f}.",
    "{tm} pull one more man into the back line. It's {f} whenever they lose it.",
  ],
  shape: ["{tm} go {f} without the ball.", "When the other side have it, {tm} will now sit in a {f}."],
  "mentality+": [
    "{tm} <go bolder|push their game up the pitch>, and <that's the order from the bench|the manager's wave says it all>.",
  ],
  "mentality-": ["{tm} <take a step back|ease off the gas>. <Back door first|Safety first>."],
  "pressing+": [
    "{tm} <press higher|go hunting for the ball>: <no peace for anybody|nobody gets a second touch>.",
  ],
  "pressing-": [
    "{tm} <call off the press|stop chasing> and <wait in their own half|pick them up around halfway>.",
  ],
  "line+": [
    "The {tm} back line <steps up|moves ten yards higher>. <There's grass in behind now|The offside trap is set>.",
  ],
  "line-": [
    "The {tm} back line <drops off|sits closer to its own box>. <No ball over the top now|No grass left to run into>.",
  ],
  "width+": ["{tm} <stretch the pitch|spread it wide>, <boots on the touchline|both flanks in play>."],
  "width-": ["{tm} <narrow up|squeeze into the middle>. <They'll try the front door|The centre is packed>."],
  "tempo+": ["{tm} <quicken it up|go up a gear>. <Give it, get it, go|Everything half a second faster>."],
  "tempo-": [
    "{tm} <slow it down|take the sting out of it>. <Nobody is in a hurry|The ball can do the running>.",
  ],
  "directness+": [
    "{tm} <go more direct|stop taking the scenic route>: <back to front as fast as it'll go|first look is always the striker>.",
  ],
  "directness-": [
    "{tm} <go back to short passes|get it down on the floor>, <no more long balls|building from the back>.",
  ],
  extraTime: [
    "Normal time is up: {sc}. Extra time it is. Players flat out on the grass, physios working on tired legs.",
    "Ninety minutes couldn't separate them: {sc}. Two periods of fifteen minutes to come.",
  ],
  extraTimeFirst: [
    "Extra time is under way, and {tm} have the first touch.",
    "Thirty more minutes, a match of its own. {tm} get it going.",
    "There's the whistle, and {tm} kick off the first half of extra time.",
  ],
  extraTimeSecond: [
    "The second half of extra time, and {tm} have the ball.",
    "The last fifteen minutes! {tm} kick off. Heavy legs everywhere, but nobody blinks.",
  ],
  shootout: [
    "A hundred and twenty minutes and still no winner. Penalties, and {tm} go first.",
    "It's a shoot-out! Arms round shoulders on the halfway line, and {tm} take the first kick.",
    "It all comes down to twelve yards. {tm} will start.",
  ],
  kickGoal: [
    "{who} steps up, and scores! {gk} went the other way.",
    "Not a moment's doubt from {who}. Goal!",
    "Goal! {who} waits for the keeper to go and rolls it in.",
    "{who} puts his laces through it and {gk} has no chance. Goal!",
    "Ice in his veins. {who} scores.",
    "{gk} guesses right, but {who} has found the very corner. Goal!",
    "{who} does his job. Goal, and a long breath all the way back to halfway.",
  ],
  kickSaved: [
    "{gk} saves it! {who} has his head in his hands.",
    "Saved! {gk} read it, and {who} can't believe it.",
    "{who} strikes it, {gk} gets there! He clenches his fists and roars.",
    "What a save by {gk}! That's a long walk back for {who}.",
  ],
  kickPost: [
    "The woodwork! {who} beat the keeper, but not the frame.",
    "{who} hits it, and the post says no! Inches...",
    "Back off the post! {who} sinks to his knees.",
  ],
  kickMissed: [
    "{who} puts it wide of everything! The keeper had nothing to do.",
    "Off target! {who} just stands there, staring at the spot.",
    "{who} misses! They'll talk about that one for years.",
  ],
  fullTime: ["The referee blows the final whistle!", "And that's it!", "There's the final whistle!"],
};

export function composerListsFor(): ComposerLists {
  return currentLanguage() === "tr" ? composerListsTr : composerListsEn;
}
