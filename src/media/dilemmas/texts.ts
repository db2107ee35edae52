import { dualWith, mapDualText } from "../../i18n/dual_builders.ts";
import { languageTag, type UiLanguage } from "../../i18n/language.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { TextValues } from "../../i18n/translate_with.ts";

/** The letters, their answers, what comes of them, and what comes of that weeks later: Turkish, English. */
const texts: Readonly<Record<string, readonly [turkish: string, english: string]>> = {
  "cash.income": ["Reklam ve organizasyon geliri", "Advertising and events income"],
  "cash.expense": ["Ceza ve masraflar", "Fines and expenses"],
  "night.title": ["{player} gece kulübünde görüntülendi", "{player} pictured at a nightclub"],
  "night.body.1": [
    "Sabahın dördü, maça iki gün var. {player} gece kulübünün arka kapısından çıktı, flaş patladı. Kahvaltıda herkes kaptanın fotoğrafına bakıyordu.",
    "Four in the morning, two days before a game. {player} left a nightclub by the back door and walked straight into a flash. By breakfast everyone was looking at the captain's face.",
  ],
  "night.body.2": [
    "Soyunma odasında bu konuyu açan yok. Hepsi senin ne yapacağını bekliyor.",
    "Nobody in the dressing room mentions it. They are all waiting to see what you do.",
  ],
  "night.A.label": ["Para cezası ve bir maç kadro dışı", "Fine him and drop him for a game"],
  "night.A.out": [
    "{player} cezayı imzaladı, çıkarken kapıyı biraz sert kapattı; ligde sıradaki maçta yok. Takım mesajı aldı: kural pazubent tanımıyor.",
    "{player} signed for the fine and shut the door a little too hard; he misses the next league game. The others got the message: the rules don't care who wears the armband.",
  ],
  "night.B.label": ["Odamda konuşalım, kamuoyuna açıklama yok", "Talk in my office, no public statement"],
  "night.B.out": [
    "On dakika, kapalı kapı. {player} sana borçlandığını biliyor. Gazeteler ise sessizliğine bir ad buldu: kollama.",
    "Ten minutes, door closed. {player} knows he owes you one. The papers have a name for your silence: protection.",
  ],
  "night.C.label": [
    "Basına sahip çık: “Özel hayatı onu ilgilendirir”",
    "Back him publicly: “His private life is his business”",
  ],
  "night.C.out": [
    "Kaptan idmandan önce herkesin içinde sana sarıldı. Arka sıradakiler birbirine baktı: demek bu takımda iki ayrı kural var.",
    "The captain hugged you in front of everyone before training. At the back, a few players exchanged a look: one rule for him, another for us.",
  ],
  "nephew.title": ["Başkanın ricası", "A favour for the chairman"],
  "nephew.body.1": [
    "{chair} aradı; önce hava, sonra sağlık, en sonunda asıl mesele. Altyapıdaki yeğeni birkaç hafta A takımla çalışsa ne güzel olurmuş. “Karar tabii senin,” dedi başkan.",
    "{chair} rang and asked about the weather, then about your health, and only then got to the point: could the nephew from the academy train with the first team for a few weeks? “Your decision, of course,” said the chairman.",
  ],
  "nephew.A.label": ["A takıma al, idmanlara katılsın", "Bring him up to train with the first team"],
  "nephew.A.out": [
    "Başkan iki kez teşekkür etti. Çocuk ısınmada en önde koştu; neden orada olduğunu bilmeyen tek bir oyuncu yoktu.",
    "The chairman thanked you twice. The lad ran at the front of the warm-up, and there wasn't a player who didn't know why he was there.",
  ],
  "nephew.B.label": ["Kibarca reddet: “Hak ederse gelir”", "Decline politely: “If he earns it, he'll come”"],
  "nephew.B.out": [
    "“Anlıyorum,” dedi başkan ve telefonu kapattı. Haber soyunma odasına senden önce vardı: bu hoca kimseyi kayırmıyor.",
    "“I see,” said the chairman, and hung up. Word reached the dressing room before you did: no favourites here, not even that one.",
  ],
  "ultras.title": ["Taraftar grubu antrenmana geldi", "A fan group turned up at training"],
  "ultras.body.1": [
    "Antrenman sahasının kapısında bir {club} taraftar grubu var: davul, pankart, bolca sitem. Puan durumu ne derse desin, bu takımdan daha çok mücadele bekliyorlar ve bunu oyuncuların yüzüne söylemek istiyorlar.",
    "Some of the loudest {club} supporters are at the training ground gate, with drums, a banner and plenty to say. Whatever the table shows, they think this team can fight harder, and they want to tell the players to their faces.",
  ],
  "ultras.A.label": ["Yanlarına git, kendin konuş", "Go out and speak to them yourself"],
  "ultras.A.out": [
    "Davul sustu, seni dinlediler. Oyuncular da pencereden gördü: kapıya çıkan hocalarıydı.",
    "The drums stopped and they heard you out. From the windows the players saw who had walked to the gate.",
  ],
  "ultras.B.label": ["Oyuncular da gelsin: hesap verelim", "Bring the players too: let's face up to it"],
  "ultras.B.out": [
    "Taraftar içini döktü, sonunda eller sıkıldı. Oyuncular sahaya dönerken hiç konuşmadı; onları ortaya attığını düşünüyorlar.",
    "The fans got it off their chests and it ended in handshakes. The players walked back without a word; they feel you put them on show.",
  ],
  "ultras.C.label": ["Güvenliği çağır, antrenman kapalı", "Call security, training is closed"],
  "ultras.C.out": [
    "İdman sakin geçti. Ama şehrin bir yerinde yere bir çarşaf serildi, boyanın kapağı açıldı. İlk kelime senin adın.",
    "Training was quiet. Somewhere in town a bedsheet lies on a floor, the paint is open, and the first word is your name.",
  ],
  "rival.title": ["{rival} hocasından sana laf", "A dig from the {rival} manager"],
  "rival.body.1": [
    "{rival} hocası dün gece televizyonda gülerek söyledi: “{club:abl} şansı çıkarın, bakın geriye ne kalıyor.” Muhabirler kapının önünde, kayıt cihazları açık.",
    "The {rival} manager, laughing on a television show last night: “Take the luck away from {club} and see what's left.” The reporters are outside your door with their recorders running.",
  ],
  "rival.A.label": ["Sert cevap: “Sahada konuşuruz”", "Hit back: “We'll do our talking on the pitch”"],
  "rival.A.out": [
    "Yarının manşeti hazır: “{manager}: Sahada konuşuruz.” Şimdi sıra gerçekten konuşmakta.",
    "Tomorrow's headline is ready: “{manager}: We'll do our talking on the pitch.” Now you had better have something to say there.",
  ],
  "rival.B.label": ["Sakin kal: “Ona saygı duyuyorum”", "Stay calm: “I respect him”"],
  "rival.B.out": [
    "Gazeteler olgunluğunu övdü. Tribün ise biraz kan görmek istiyordu.",
    "The papers are calling it class. The stands would have liked a little blood.",
  ],
  "charity.title": ["Çocuk hastanesinden davet", "An invitation from the children's hospital"],
  "charity.body.1": [
    "Şehrin çocuk hastanesi takımı bekliyor, koridorlara {club} bayrakları asılmış bile. Hafta yoğun; uygun olan tek gün, maçtan iki gün öncesi.",
    "The city's children's hospital has invited the squad; the {club} flags are already up in the corridors. It's a crowded week, and the only day that works is two days before a game.",
  ],
  "charity.A.label": ["Bütün takımla git", "Go with the whole squad"],
  "charity.A.out": [
    "Bütün kanallar ziyareti gösterdi. Dönüş yolunda otobüste müzik açan olmadı; herkes aynı küçük çocuğu anlatıyordu.",
    "The visit was on every channel. On the bus home nobody put any music on; they were all talking about the same little boy.",
  ],
  "charity.B.label": ["Kaptanla birlikte sen git", "Go yourself with the captain"],
  "charity.B.out": [
    "Kamera yoktu, sadece bir hemşirenin telefonu. Kaptan alçılara imza attı, sen bir kızdan kâğıt numarası öğrendin. Fotoğraf yine de elden ele dolaştı.",
    "No cameras, only a nurse's phone. The captain signed plaster casts, a girl taught you a card trick. The photo got around all the same.",
  ],
  "charity.C.label": ["Maç haftası: sezon sonuna ertele", "Match week: postpone to the end of the season"],
  "charity.C.out": [
    "Hastane anlayış gösterdi, bayrakları dolaba kaldırdı. Bir köşe yazarı göstermedi: “Demek çocuklar bekleyebiliyor, top bekleyemiyor.”",
    "The hospital understood and put the flags back in the cupboard. One columnist didn't: “So children can wait. Football can't.”",
  ],
  "agent.title": ["Menajerin telefonu", "Your agent calls"],
  "agent.body.1": [
    "Menajerin gece yarısına doğru aradı, neredeyse fısıldıyordu: “Büyük bir kulüp seninle görüşmek istiyor. Bir otel, arka kapı, kimsenin haberi olmayacak.”",
    "Your agent rang close to midnight, almost whispering: “A big club wants to meet you. A hotel, the back door, nobody will ever know.”",
  ],
  "agent.A.label": ["Görüş: kapıyı açık tut", "Meet them: keep the door open"],
  "agent.A.out": [
    "İyi geçti, adın artık listelerinde. Yalnız garson {club} taraftarı çıktı; sabah olduğunda yönetim ne yediğini bile biliyordu.",
    "It went well, your name is on their list. But the waiter turned out to support {club}, and by morning the board knew what you'd had for dinner.",
  ],
  "agent.B.label": ["Reddet: “İşim burada”", "Turn it down: “My job is here”"],
  "agent.B.out": [
    "Menajerin içini çekti. Başkan nereden duyduysa duymuş; ertesi sabah elini her zamankinden uzun sıktı. Bunu unutmayacak.",
    "Your agent sighed. Heaven knows who told the chairman, but next morning's handshake lasted a little longer than usual. That won't be forgotten.",
  ],
  "family.title": ["{player:gen} ailesi şehre alışamadı", "{player}'s family can't settle"],
  "family.body.1": [
    "Hocam, {player} idmandan sonra uzun uzun arabasında oturuyor, telefonda hep evdekiler. Ailesi buraya alışamadı, fırsat buldukça memlekete kaçıyorlar. Aklı da peşlerinden gidiyor.",
    "Boss, after training {player} sits in his car for ages, on the phone to his family. They can't get used to the place and slip off to their old home whenever they can. His mind goes with them.",
  ],
  "family.A.label": [
    "Kulübün desteği: ev, okul, her konuda yardım",
    "Club support: a house, a school, help with everything",
  ],
  "family.A.out": [
    "Kulüp perdesine kadar her şeyi ayarladı. {player} bugün ısınmada fıkra anlattı. Fıkra kötüydü, herkes güldü.",
    "The club has arranged everything, down to the curtains. {player} told a joke in the warm-up today. It was terrible, and everybody laughed.",
  ],
  "family.B.label": [
    "Birkaç gün izin: ailesinin yanına gitsin",
    "A few days off: let him go home to his family",
  ],
  "family.B.out": [
    "Sen cümleyi bitirmeden {player} çantasını toplamıştı. Ligde sıradaki maçta yok, ama dönünce yalnız ayakları değil, aklı da burada olacak.",
    "{player} was packed before you had finished the sentence. He misses the next league game, but when he's back his head will be where his feet are.",
  ],
  "family.C.label": ["“Profesyonelsin, işine odaklan”", "“You're a professional, focus on your job”"],
  "family.C.out": [
    "{player} başını salladı, çıktı. Aynı akşam menajeri radyodaydı, söz dönüp dolaşıp gelecek transfer dönemine geldi.",
    "{player} nodded and left. That evening his agent was on the radio, and the talk drifted, as if by chance, to the next transfer window.",
  ],
  "interview.title": ["Özel röportaj isteği", "Request for an exclusive interview"],
  "interview.body.1": [
    "Ülkenin en çok okunan spor gazetesi seninle uzun bir röportaj istiyor: dört sayfa, bir fotoğrafçı, yasak soru yok. “Çocukluğundan başlarız,” diyorlar.",
    "The best-read sports paper in the country wants a long exclusive with you: four pages, a photographer, no question off limits. “We'll start with your childhood,” they say.",
  ],
  "interview.A.label": ["Ver: açık yüreklilikle anlat", "Do it: speak openly"],
  "interview.A.out": [
    "Gazete öğleye kalmadan tükendi. Fırıncı fotoğrafını beğendi, sonra da ilk on birini düzeltti.",
    "Sold out by noon. The man at the bakery liked your photograph, then corrected your starting eleven.",
  ],
  "interview.B.label": [
    "Verme: “Konuşmayı sahaya bırakırım”",
    "Decline: “I'll leave the talking to the pitch”",
  ],
  "interview.B.out": [
    "Gazete küstü, dört sayfayı mutfak dolabı ilanıyla doldurdu. Oyuncular ise senin o saatte nerede olduğunu gördü: sahada, onlarla.",
    "The paper sulked and filled the four pages with fitted kitchens. The players noticed where you were instead: out on the grass, with them.",
  ],
  "referee.title": ["Hakem kararları gündemde", "Refereeing decisions in the spotlight"],
  "referee.body.1": [
    "Son maçının hakemi hâlâ konuşuluyor: her kanalda aynı pozisyon, her yorumcuda başka bir karar. Şimdi mikrofonlar sana dönük. Federasyonun disiplin kurulunda da televizyon var.",
    "They are still arguing about the referee in your last game: the same replay on every channel, a different verdict from every expert. Now the microphones are pointing at you. The federation's disciplinary board owns a television too.",
  ],
  "referee.A.label": ["Sert konuş: “Bu böyle gitmez”", "Speak out: “This can't go on”"],
  "referee.A.out": [
    "Tribün arkanda. Federasyonun cevabı ise zarfla geldi: para cezası.",
    "The stands are right behind you. The federation replied by post: a fine.",
  ],
  "referee.B.label": ["Sakin: “Hakemler de insan”", "Calm: “Referees are human too”"],
  "referee.B.out": [
    "Federasyon memnun, gazeteler soğukkanlılığını övüyor. Taraftar masaya bir yumruk bekliyordu.",
    "The federation is pleased, the papers admire your restraint. The fans were hoping for a fist on the table.",
  ],
  "advert.title": ["Reklam filmi teklifi", "An advert offer"],
  "advert.body.1": [
    "Bir yatak markası hafta ortasında seninle reklam çekmek istiyor: yarım gün, bir pijama, ezberlenecek tek cümle. Kulübe de pay düşüyor.",
    "A mattress company wants to shoot an advert with you in midweek: half a day, one pair of pyjamas, one line to learn. The club gets a share.",
  ],
  "advert.A.label": ["Kabul: kulübe para, sana ün", "Accept: money for the club, fame for you"],
  "advert.A.out": [
    "Reklam akşam haberlerinden hemen önce dönüyor. İdmanda arka sıradan bir ses: “Hocam, iyi uyudunuz mu?”",
    "The advert runs just before the evening news. At training, a voice from the back row: “Sleep well, boss?”",
  ],
  "advert.B.label": ["Reddet: “Maç haftası”", "Decline: “It's match week”"],
  "advert.B.out": [
    "Rolü başka bir hoca kaptı. Pijamayı da.",
    "Another manager got the part. And the pyjamas.",
  ],
  "youth.title": ["Altyapıdan {player} parlıyor", "{player} is shining in the academy"],
  "youth.body.1": [
    "Hocam, {player} her idmanda bir adım daha öne çıkıyor. Bence hazır. Yalnız unutma: o oynarsa büyüklerden biri oturur, onlar da on bire kadar saymayı biliyor.",
    "Boss, {player} stands out a little more with every session. I think he's ready. Just remember: if he plays, one of the senior lads sits, and they can count to eleven as well.",
  ],
  "youth.A.label": ["Şans ver: ilk 11'e yakın", "Give him a chance: close to the first eleven"],
  "youth.A.out": [
    "{player} kadroyu iki kez okudu, sonra evi aradı. Tribün gence güvenen hocayı alkışlar, seni de alkışladı.",
    "{player} read the squad list twice, then rang home. The fans have a soft spot for managers who trust the young ones, and now for you.",
  ],
  "youth.B.label": ["Sabır: önce yedek kulübesi", "Patience: the bench first"],
  "youth.B.out": [
    "{player} başını salladı, eşofmanını giydi; sırasını bekleyecek. Büyükler yerlerine biraz daha rahat yaslandı.",
    "{player} nodded and pulled on his tracksuit; he'll wait his turn. The senior players are sitting a little more comfortably.",
  ],
  "night.C.relapse.title": ["{player} yine gece hayatında", "{player} out on the town again"],
  "night.C.relapse.body": [
    "Yine maç öncesi, yine bir fotoğraf. Soyunma odası {player} için yeni bir lakap buldu: hocanın gözdesi.",
    "Another game coming up, another photograph. The dressing room has a new nickname for {player}: the manager's pet.",
  ],
  "night.C.faith.title": ["{player} güvenine karşılık verdi", "{player} repays your faith"],
  "night.C.faith.body": [
    "O günden beri idmana ilk gelen de son çıkan da {player}. Malzemeci anahtarları ona bırakmayı düşünüyor.",
    "First in and last out at training, every day since: {player}. The kit man is thinking of giving him the keys.",
  ],
  "night.A.sulking.title": ["{player} hâlâ küs", "{player} is still sulking"],
  "night.A.sulking.body": [
    "{player} dün yardımcınla bağrıştı. Yemekte ayrı masalara oturdular; ötekilere de sandalye seçmek kaldı.",
    "{player} and your assistant shouted at each other yesterday. At lunch they sat at separate tables, and everyone else had to choose a chair.",
  ],
  "night.A.apology.title": ["{player} özür diledi", "{player} apologises"],
  "night.A.apology.body": [
    "{player} idmandan önce ayağa kalktı, bütün takımın önünde özür diledi. On saniye sürdü. Sonra ilk koşuda en öne geçti.",
    "{player} stood up before training and said sorry in front of the whole squad. It took ten seconds. Then he led the first run.",
  ],
  "rival.A.won.title": ["Sözünü sahada tuttun", "You backed it up on the pitch"],
  "rival.A.won.body": [
    "Son maçlar cevabı senin yerine verdi. Gazeteler o cümleni yeniden bastı, bu kez yanına skorları koyarak. Tribün de seninle.",
    "The last few games answered for you. The papers have printed your line again, this time with the scores beside it, and the stands are with you.",
  ],
  "rival.A.lost.title": ["Laf sende kaldı", "The joke is on you"],
  "rival.A.lost.body": [
    "Beklediğin sonuçlar gelmedi. {rival} hocası dün akşam yine televizyondaydı, tek kelime etmedi. Gülümsemesi yetti.",
    "The results didn't come. The {rival} manager was back on television last night and didn't say a word. The smile was enough.",
  ],
  "rival.A.lost.body.none": [
    "Sonuçlar sözünü tutmadı. Sana laf atan hoca dün akşam yine ekrandaydı; bu kez sadece gülümsedi.",
    "Your results let you down. The manager who had the dig at you was on screen again last night, and this time only smiled.",
  ],
  "nephew.A.always.title": ["Başkanın yeğeni idmanda", "The chairman's nephew in training"],
  "nephew.A.always.body": [
    "Başkanın keyfi yerinde. Ama oyunculardan biri bir muhabirle kahve içmiş, masada bir de kelime bırakmış: torpil.",
    "The chairman couldn't be happier. But one of your players had coffee with a reporter and left a word on the table: favouritism.",
  ],
  "youth.A.up.title": ["{player} kendini kanıtlıyor", "{player} is proving himself"],
  "youth.A.up.body": [
    "Tribün {player} için beste yaptı; kafiyesi kötü, ama ezbere bilmeyen yok. Tribünde defterli yabancılar da var: başka kulüplerin gözlemcileri.",
    "The stands have a song for {player}; the rhymes are awful and everybody knows them. There are strangers with notebooks up there too: scouts from other clubs.",
  ],
  "youth.A.down.title": ["{player} için zor günler", "Tough days for {player}"],
  "youth.A.down.body": [
    "Dünkü çift kalede {player} topu kaptırdı, dönüşü gol oldu. Büyüklerden biri herkesin duyacağı kadar mırıldandı: “Erken demiştik.”",
    "In yesterday's practice match {player} lost the ball and it ended up in the net. One of the senior players muttered it just loud enough: “Too soon. We said so.”",
  ],
  "family.C.always.title": ["{player} menajeriyle görüştü", "{player} has met his agent"],
  "family.C.always.body": [
    "Şehrin dışında sakin bir lokanta, iki saat, iki kahve. {player} gelecek sezonu düşünüyor, menajeri kulüpleri yoklamaya başladı bile.",
    "A quiet restaurant out of town, two hours, two coffees. {player} is thinking about next season, and his agent has already started ringing round.",
  ],
};

export const hasDilemmaText = (key: string): boolean => Object.hasOwn(texts, key);

/** Whoever's name is not known any more is "the player". */
export function dilemmaText(key: string, values: TextValues = {}): DualTextMarker {
  const known: TextValues = { player: dualText("oyuncu", "the player"), ...values };
  const text = dualWith(...texts[key]!, known);
  return values["player"] === undefined ? mapDualText(text, capitaliseSentences) : text;
}

const capitaliseSentences = (text: string, language: UiLanguage): string =>
  text.replace(/(?<=^|[.!?] )\p{Ll}/gu, (letter) => letter.toLocaleUpperCase(languageTag(language)));
