/*
 * Supplies the words around a press question: what the manager answers, the next day's headline
 * with the line below it, and the label of each tone he can choose. A question brings its topic
 * and values, an answer brings its tone, and the two together find one entry in a fixed table.
 * Where that entry has no headline, one is made by quoting him, which leads back into the same
 * lookup for his spoken words and cuts out their first sentence. Nothing is stored, so the parts
 * of one answer can be asked for in whatever order the caller likes.
 */
import { capitalised, quoted } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { PressTopic } from "../records.ts";
import type { PressAnswer, PressQuestion, PressTone } from "./records.ts";
import { vowText } from "./vow_texts.ts";

/* Turkish, English. */

type Words = readonly [turkish: string, english: string];

/**
 * Whether a field is optional matters to the control flow below. A missing headline is a normal
 * case and sends answerText to quoteManager, which asks for the spoken words in turn. Those are
 * required, and so the detour ends after one step; if they could be missing too, the two functions
 * would call each other without end. The line below the headline is required for another reason: a
 * gap there would silently be filled with a quotation of the manager, since answerText treats a
 * missing part alike whichever it is.
 */
interface AnswerTexts {
  say: Words;
  /** tomorrow's, where it does more than quote him */
  headline?: Words;
  /** the line below it */
  sub: Words;
}

/**
 * The outer record is complete but the inner one is partial. A new topic without an entry fails to
 * compile, while a tone left out of a topic goes unnoticed until it is looked up, so the tones
 * offered with a question have to match the ones written here. A headline that quotes him often
 * uses a later sentence or a shorter form: after a derby win the humble answer opens with "We won
 * a football match, that's all", but its headline takes up the feet on the ground. Change such a
 * pair together.
 */
const answers: Readonly<Record<PressTopic, Partial<Record<PressTone, AnswerTexts>>>> = {
  derbywin: {
    praise: {
      say: [
        "Çocuklarla gurur duyuyorum. Ama bu galibiyet tribünün.",
        "I'm proud of these lads. But this win belongs to the fans.",
      ],
      sub: [
        "Derbinin ardından övgüyü oyuncular aldı, galibiyeti tribün.",
        "After the derby the players got the praise and the stands got the win.",
      ],
    },
    spark: {
      say: ["{opp} artık öğrendi: bu derbinin patronu biziz.", "Now {opp} know who's boss in this derby."],
      headline: ["{manager:abl} {opp:dat} taş", "{manager} rubs salt into the wounds of {opp}"],
      sub: [
        "Karşı cephe öfkeli. Derbi bitti, kavgası bitmedi.",
        "The other side are furious. The derby is over, the argument isn't.",
      ],
    },
    humble: {
      say: [
        "Bir maç kazandık, hepsi bu. Ayaklarımız yerde.",
        "We won a football match, that's all. Our feet are on the ground.",
      ],
      headline: ["{manager}: “Ayaklarımız yerde”", "{manager}: “Feet on the ground”"],
      sub: [
        "Derbi kazanıldı, hoca yine de büyük konuşmadı.",
        "A derby won, and still no big talk from the manager.",
      ],
    },
  },
  derbyloss: {
    shield: {
      say: [
        "Bu yenilgi benim. Çocuklar her şeyini verdi.",
        "This defeat is mine. The lads gave all they had.",
      ],
      sub: [
        "Derbinin hesabı oyunculara soruldu, cevabı hoca verdi.",
        "They came for the players after the derby and found the manager in the doorway.",
      ],
    },
    blame: {
      say: [
        "Bu formanın bir ağırlığı var. Bazıları taşıyamadı.",
        "This shirt weighs something. Some of them couldn't carry it.",
      ],
      headline: ["{manager} oyuncularına yüklendi", "{manager} turns on the players"],
      sub: [
        "Derbi sahada kaybedildi, keyif soyunma odasında.",
        "The derby was lost on the pitch. The mood was lost in the dressing room.",
      ],
    },
    ref: {
      say: [
        "Maçı hakemin kararları değiştirdi. Herkes gördü.",
        "The referee's decisions changed that game. Everybody saw it.",
      ],
      sub: [
        "Derbi çıkışı artık federasyonun da gündeminde.",
        "The federation has an outburst to listen to this morning.",
      ],
    },
    dodge: {
      say: ["Maç bitti. Sıradakine bakıyoruz.", "It's over. We look to the next one."],
      headline: ["Derbi yenilgisine kısa cevap", "Derby lost, little said"],
      sub: ["İki cümle, konu kapandı.", "Two short sentences and the subject was closed."],
    },
  },
  rout: {
    praise: {
      say: ["Muhteşemdiler. Hepsi bu sonucu hak etti.", "They were superb. Every one of them earned this."],
      sub: [
        "{score:lik} galibiyetin ardından eleştiriye yer kalmadı.",
        "Winning {score} left no room for criticism.",
      ],
    },
    humble: {
      say: ["Güzel maçtı. Ama daha iyisini yapabiliriz.", "That was good. But we can do better."],
      headline: ["{manager} daha fazlasını istiyor", "{manager} wants more"],
      sub: ["Skor tabelası doydu, hoca doymadı.", "The scoreboard had its fill. The manager didn't."],
    },
    title: {
      say: [
        "Bu takım şampiyonluğa oynuyor. Niye saklayayım?",
        "This team is playing for the title. Why should I hide it?",
      ],
      sub: [
        "Taraftar heyecanlı. Bu cümle sezon sonunda yeniden okunacak.",
        "The fans are excited. That sentence will be read out again when the season ends.",
      ],
    },
  },
  thrash: {
    shield: {
      say: [
        "Bunu bana yazın. Hataları hep birlikte düzelteceğiz.",
        "Put this one on me. We'll put the mistakes right together.",
      ],
      headline: ["{manager}: “Bana yazın”", "{manager}: “Put it on me”"],
      sub: [
        "Ağır yenilgiye sorumlu arandı, hoca elini kaldırdı.",
        "Somebody had to answer for this defeat. The manager put a hand up.",
      ],
    },
    blame: {
      say: ["Oyuncularımdan beklediğimi alamadım.", "I didn't get what I expected from my players."],
      sub: [
        "Hesap oyunculara çıktı. Hoca kendine kuruş yazmadı.",
        "The players were handed the bill. The manager paid none of it.",
      ],
    },
    ref: {
      say: [
        "Ne varsa ters gitti, hakem dâhil.",
        "Everything went against us, and that includes the referee.",
      ],
      headline: ["{manager} hakeme patladı", "{manager} hits out at the referee"],
      sub: [
        "Yenilgi ağır, parmak düdüğü gösteriyor.",
        "A heavy defeat, and a finger pointed at the whistle.",
      ],
    },
  },
  upset: {
    shield: {
      say: [
        "Kötü bir gündü, benim için de. Birlikte telafi edeceğiz.",
        "It was a bad day, for me as well. We'll make up for it together.",
      ],
      headline: ["{manager}: “Telafi edeceğiz”", "{manager}: “We'll make up for it”"],
      sub: [
        "Tek bir oyuncunun adı geçmedi. Hoca öyle istedi.",
        "Not one player was named. The manager made sure of that.",
      ],
    },
    blame: {
      say: ["Rakibi küçümsedik. Bunu kabul edemem.", "We underestimated them. I can't accept that."],
      headline: ["{manager}: “Rakibi küçümsedik”", "{manager}: “We underestimated them”"],
      sub: [
        "Hoca yenilgiyi oyuncuların ayağında değil, kafasında arıyor.",
        "The manager blames the players' heads, not their legs.",
      ],
    },
    dodge: {
      say: ["Futbolda böyle şeyler olur.", "These things happen in football."],
      headline: ["Sürpriz yenilgiye tek cümle", "One sentence for a shock defeat"],
      sub: [
        "Suçlu futbol çıktı. Hocanın ekleyeceği yoktu.",
        "Football was to blame. The manager had nothing to add.",
      ],
    },
  },
  derby: {
    calm: {
      say: ["Derbinin favorisi olmaz. Saha konuşur.", "Derbies don't have favourites. The pitch will speak."],
      sub: [
        "Derbi yaklaşıyor, hocanın sesi yükselmiyor.",
        "The derby is getting closer. The manager isn't getting louder.",
      ],
    },
    bold: {
      say: ["Bu derbiyi kazanacağız. Yazın bir kenara.", "We'll win this derby. Write that down."],
      sub: [
        "Taraftarın elinde bir söz var. Yanına bir galibiyet istiyor.",
        "The fans have a promise now. They'd like a win to go with it.",
      ],
    },
    spark: {
      say: [
        "{opp} çok konuşuyor. Korkan çok konuşur.",
        "There's a lot of talk coming out of {opp}. That's what fear sounds like.",
      ],
      headline: ["{manager:abl} {opp:dat} gönderme", "{manager} has a dig at {opp}"],
      sub: [
        "Derbinin ateşi yükseldi. Bu söz karşı soyunma odasının duvarına asılır.",
        "The heat is up, and that line is going on the other dressing-room wall.",
      ],
    },
    dodge: {
      say: ["Biz sahada konuşuruz. Başka sözüm yok.", "We do our talking on the pitch. I'll leave it there."],
      headline: ["Derbi öncesi sessizlik", "Silence before the derby"],
      sub: [
        "Herkes derbiyi konuşmak istiyor. Hoca istemiyor.",
        "Everybody wants to talk about the derby. The manager doesn't.",
      ],
    },
  },
  big: {
    bold: {
      say: [
        "Hazırız. Taraftarımıza tarihi bir galibiyet yaşatacağız.",
        "We're ready. We'll give our fans a win for the history books.",
      ],
      sub: [
        "{occasion} öncesi büyük sözler. Taraftar sesini şimdiden açıyor.",
        "{occasion}: the manager talks big, and the fans are warming up their voices.",
      ],
    },
    humble: {
      say: [
        "Güçlü bir rakip. Saygımız var, korkumuz yok.",
        "They're a strong side. We respect them. We don't fear them.",
      ],
      headline: ["{manager}: “Saygı var, korku yok”", "{manager}: “Respect, yes. Fear, no”"],
      sub: [
        "{occasion} öncesi ne böbürlenme var ne bahane.",
        "{occasion}: not a boast from the manager, and not an excuse.",
      ],
    },
    calm: {
      say: [
        "Bizim için bir maç daha. Kendi oyunumuzu oynayacağız.",
        "It's one more game of football. We'll play it our way.",
      ],
      sub: [
        "Hoca büyük maçı küçülttü. Takım belki daha rahat uyur.",
        "The manager made a big game small. The squad may sleep better for it.",
      ],
    },
  },
  streak: {
    shield: {
      say: [
        "Bu takımın arkasındayım. Oyuncularıma inanıyorum.",
        "I stand behind this squad. I believe in my players.",
      ],
      headline: ["{manager}: “Oyuncularıma inanıyorum”", "{manager}: “I believe in my players”"],
      sub: [
        "Kim nerede duruyor, kötü günde belli olur. Hoca takımının yanında.",
        "Bad weeks show who stands where. The manager stood with the squad.",
      ],
    },
    bold: {
      say: [
        "Bu seriyi galibiyetle bitireceğiz. Hem de {opp} karşısında.",
        "We'll end this run with a win. And we'll do it against {opp}.",
      ],
      headline: ["{manager}: “Bu seriyi bitireceğiz”", "{manager}: “We'll end this run”"],
      sub: [
        "{opp} maçı için galibiyet sözü verildi. Geri alması yok.",
        "A win against {opp} has been promised. There's no taking that back.",
      ],
    },
    calm: {
      say: ["Panik yok. Aklımız işimizde.", "No panic. Our minds are on our work."],
      headline: ["{manager}: “Aklımız işimizde”", "{manager}: “Our minds are on our work”"],
      sub: [
        "Koltuk söylentileri antrenman sahasının kapısında kaldı.",
        "Talk of the sack was left at the training-ground gate.",
      ],
    },
  },
  fav: {
    humble: {
      say: [
        "Kolay maç arayan maçı kaybeder. Rakibimize saygımız var.",
        "Go looking for an easy game and you lose it. We respect them.",
      ],
      sub: [
        "{opp} maçı öncesi uyarı var. Adresi kendi takımı.",
        "A warning before the game with {opp}, addressed to the manager's own squad.",
      ],
    },
    bold: {
      say: ["Bu maçı kazanacağız. Kimsenin şüphesi olmasın.", "We'll win this game. Nobody need doubt it."],
      sub: [
        "{opp} maçı sözle kazanıldı. Geriye oynaması kaldı.",
        "In words, the game with {opp} is won. All that's left is to play it.",
      ],
    },
    dodge: {
      say: ["Her maç kendine göre zordur.", "Every game is hard in its own way."],
      headline: ["{manager}: “Her maç zor”", "{manager}: “Every game is hard”"],
      sub: [
        "Favori olmak hocayı rahatlatmışa benzemiyor.",
        "Being favourites hasn't put the manager at ease.",
      ],
    },
  },
  under: {
    humble: {
      say: [
        "Kaybedecek bir şeyimiz yok. Sürprize gidiyoruz.",
        "We have nothing to lose. We're going for the upset.",
      ],
      headline: ["{manager}: “Sürprize gidiyoruz”", "{manager}: “We're going for the upset”"],
      sub: [
        "Yük takımın sırtından indi, favorinin omzuna kondu.",
        "The weight came off the squad and landed on the favourites.",
      ],
    },
    bold: {
      say: ["{opp:acc} yeneceğiz. Doğru duydunuz.", "We'll beat {opp}. You heard me."],
      headline: ["{manager}: “{opp:acc} yeneceğiz”", "{manager}: “We'll beat {opp}”"],
      sub: [
        "Taraftar bu sözü sevdi. Sahaya henüz soran olmadı.",
        "The fans like the sound of it. Nobody has asked the pitch yet.",
      ],
    },
    calm: {
      say: [
        "Güçlü olduklarını biliyoruz. Biz kendi oyunumuza bakıyoruz.",
        "We know how strong they are. We're looking at our own game.",
      ],
      sub: [
        "Rakip güçlü, hoca kartlarını göstermiyor.",
        "A strong opponent, and a manager who is showing no cards.",
      ],
    },
  },
  routine: {
    calm: {
      say: [
        "Hazırlıklar iyi geçti. Sahada göreceksiniz.",
        "Preparations have gone well. You'll see it on the pitch.",
      ],
      headline: ["{manager}: “Sahada göreceksiniz”", "{manager}: “You'll see it on the pitch”"],
      sub: [
        "{opp} maçı öncesi hoca antrenmanlardan memnun.",
        "Before the game with {opp} the manager likes what training has shown.",
      ],
    },
    bold: {
      say: [
        "Bu maçı almamız lazım, alacağız. Başka hesabım yok.",
        "We have to win this one, and we will. That's the whole plan.",
      ],
      headline: ["{manager}: “Bu maçı alacağız”", "{manager}: “We will win this one”"],
      sub: [
        "{opp} maçından önce büyük bir söz. Şimdi sıra tutmakta.",
        "A big promise before {opp}. Now for the small matter of keeping it.",
      ],
    },
    dodge: {
      say: ["Söyleyecek fazla bir şey yok.", "There isn't much to say."],
      headline: ["Maç öncesi kısa açıklama", "A brief statement"],
      sub: [
        "{opp} maçı için altı çizilecek bir cümle çıkmadı.",
        "Not a line worth underlining about the game with {opp}.",
      ],
    },
  },
  wantaway: {
    keep: {
      say: [
        "{player} satılık değil. Bu kadronun parçası.",
        "{player} is not for sale. He's part of this squad.",
      ],
      headline: ["{manager}: “{player} satılık değil”", "{manager}: “{player} is not for sale”"],
      sub: [
        "Kapı kapandı, içeride mutsuz bir oyuncu kaldı.",
        "The door is shut, with an unhappy player on the inside.",
      ],
    },
    open: {
      say: [
        "Hakkını veren bir teklif gelirse oturur konuşuruz.",
        "If a fair offer comes in, we'll sit down and talk.",
      ],
      headline: ["{player:dat} kapı aralandı", "The door opens for {player}"],
      sub: [
        "{player} ile ayrılık arasında tek bir iyi teklif var.",
        "{player} is one good offer away from leaving.",
      ],
    },
    dodge: {
      say: [
        "Oyuncularımın meselelerini mikrofona konuşmam.",
        "I don't discuss my players' business in public.",
      ],
      headline: ["{player} sorusuna kısa cevap", "Short answer on {player}"],
      sub: [
        "{player} gidiyor mu, kalıyor mu? Öğrenebilen olmadı.",
        "Is {player} going or staying? Nobody came away any the wiser.",
      ],
    },
  },
  broken: {
    admit: {
      say: [
        "{player} haklı. Onu yarı yolda bıraktım, telafi edeceğim.",
        "{player} is right. I let him down, and I'll make it up to him.",
      ],
      headline: ["{manager}: “Telafi edeceğim”", "{manager}: “I'll make it up to him”"],
      sub: [
        "Hoca {player} konusunda hatasını kabul etti. Soyunma odası bunu sevdi.",
        "The manager owned up about {player}, and the dressing room liked that.",
      ],
    },
    deny: {
      say: [
        "Her kararım takımın iyiliği için. Kimseye borcum yok.",
        "Every decision I make is for the team. I owe nobody anything.",
      ],
      headline: ["{manager}: “Kimseye borcum yok”", "{manager}: “I owe nobody anything”"],
      sub: [
        "Cevap sertti. Soyunma odasından çıt çıkmıyor.",
        "A sharp answer. In the dressing room you could hear a bootlace drop.",
      ],
    },
    dodge: {
      say: [
        "Soyunma odasında konuşulan soyunma odasında kalır.",
        "What's said in the dressing room stays in the dressing room.",
      ],
      headline: ["Soyunma odasının kapısı kapalı", "Dressing-room door stays shut"],
      sub: [
        "Tutulmayan söz soruldu. Soru hâlâ ortada.",
        "The question was about a broken promise. It is still waiting.",
      ],
    },
  },
  window: {
    promise: {
      say: [
        "Takviye geliyor. Bu kadroyu güçlendireceğiz.",
        "Reinforcements are coming. We'll make this squad stronger.",
      ],
      headline: ["{manager}: “Takviye geliyor”", "{manager}: “Reinforcements are coming”"],
      sub: [
        "Transfer sözü verildi. Taraftarın gözü kapıda.",
        "Signings have been promised. The fans are watching the door.",
      ],
    },
    calm: {
      say: ["Kadromdan memnunum. Acelemiz yok.", "I'm happy with my squad. There's no rush."],
      headline: ["{manager}: “Kadromdan memnunum”", "{manager}: “I'm happy with my squad”"],
      sub: [
        "Oyuncular güvenoyu aldı. Taraftar isim duymak istiyordu.",
        "The players got a vote of confidence. The fans were hoping for names.",
      ],
    },
    dodge: {
      say: ["Bütçe yönetimin elinde. Onlara sorun.", "The budget is in the board's hands. Ask them."],
      headline: ["Transferde top yönetimde", "Transfer ball in the board's court"],
      sub: ["Soru, geldiği gibi yönetim katına çıktı.", "The question was passed straight upstairs."],
    },
  },
  target: {
    title: {
      say: [
        "Hedefimiz şampiyonluk. Lafı dolandırmayalım.",
        "Our target is the title. Let's not dance around it.",
      ],
      sub: ["Hoca ne “inşallah” dedi ne “bakalım”.", "No ifs, no maybes."],
    },
    summit: {
      say: ["Yönetimin hedefi bizim de hedefimiz: zirve.", "The board's target is our target: the top."],
      sub: [
        "Yönetim katında söylenen, basın salonunda da söylendi.",
        "The board said it first, and the manager sees no reason to argue.",
      ],
    },
    goal: {
      say: ["Yönetim ne istiyorsa biz de onu istiyoruz: {target}.", "We want what the board want: {target}."],
      sub: [
        "Yönetim katında söylenen, basın salonunda da söylendi.",
        "The board said it first, and the manager sees no reason to argue.",
      ],
    },
    humble: {
      say: ["Maç maç bakıyoruz.", "We take it game by game."],
      headline: ["{manager}: “Maç maç”", "{manager}: “Game by game”"],
      sub: [
        "Hedef soruldu, cevap sıradaki maç oldu.",
        "Asked for a target, the manager offered the next game.",
      ],
    },
  },
  top: {
    title: {
      say: [
        "Bu takım şampiyon olacak. Kâğıdı getirin, imzalayayım.",
        "This team will be champions. Bring me a pen and I'll sign it.",
      ],
      sub: ["Liderin hocası bunu fısıldamadı.", "The leaders' manager did not whisper it."],
    },
    humble: {
      say: [
        "Manzara güzel ama kupa en sonda veriliyor.",
        "It's a nice view from up here. They hand out the trophy at the end.",
      ],
      sub: ["Puan tablosunun tepesinden temkinli bir ses.", "A careful voice from the top of the table."],
    },
    praise: {
      say: [
        "Bu tablo oyuncularımın eseri. Alkışı onlara verin.",
        "My players made that table. Give them the applause.",
      ],
      sub: [
        "Övgü soyunma odasına gazeteden önce ulaştı. Keyifler yerinde.",
        "The praise reached a happy dressing room before this paper did.",
      ],
    },
  },
  behind: {
    shield: {
      say: [
        "Yük benim omzumda. Bu takımı hedefe ben götüreceğim.",
        "The weight is on my shoulders. I'll get this team to its target.",
      ],
      headline: ["{manager}: “Yük benim omzumda”", "{manager}: “It's on my shoulders”"],
      sub: [
        "Oyuncular bu sabah biraz daha dik yürüyor.",
        "The players can walk a little straighter this morning.",
      ],
    },
    calm: {
      say: [
        "Hesap sezon sonunda görülür. O güne kadar çalışırız.",
        "You add it up when the season ends. Until then, we work.",
      ],
      sub: [
        "Hoca endişeli değil. Hedef hâlâ epey yukarıda.",
        "The manager isn't worried. The target is still some way up.",
      ],
    },
    blame: {
      say: [
        "Bazı oyuncular bu formanın hakkını vermiyor.",
        "Some of my players aren't doing this shirt justice.",
      ],
      headline: ["{manager:abl} oyunculara sert sözler", "{manager} slams the players"],
      sub: [
        "Soyunma odası gergin. Herkes kimin kastedildiğini soruyor.",
        "The dressing room is tense. Everyone is wondering who was meant.",
      ],
    },
  },
  ahead: {
    bold: {
      say: ["Neden olmasın? Bu takım daha yukarıya bakabilir.", "Why not? This team can look higher."],
      headline: ["{manager}: “Gözümüz yukarıda”", "{manager}: “We're looking higher”"],
      sub: [
        "Taraftar bayıldı. Yönetim duymamış olmayı tercih ederdi.",
        "The fans love it. The board would rather not have heard it.",
      ],
    },
    humble: {
      say: [
        "Hedefimiz neyse o. Bir maç, sonra bir maç daha.",
        "The target is what it always was. One game, then another.",
      ],
      sub: [
        "Tablo büyük konuşmaya davet etti. Hoca daveti geri çevirdi.",
        "The table invited some big talk. The manager declined.",
      ],
    },
    praise: {
      say: [
        "Oyuncularım beklenenin çok üstünde oynuyor.",
        "My players are playing far above what anyone expected.",
      ],
      sub: [
        "Hoca kendine pay ayırmadı, hepsini oyunculara dağıttı.",
        "The manager handed all the credit to the players and kept none.",
      ],
    },
  },
  table: {
    calm: {
      say: [
        "Planladığımız yerdeyiz. Daha iyisi için çalışıyoruz.",
        "We're where we planned to be. We're working on getting better.",
      ],
      headline: ["{manager}: “Planladığımız yerdeyiz”", "{manager}: “We're where we planned to be”"],
      sub: ["Hoca puan tablosuna baktı, planını gördü.", "The manager looked at the table and saw a plan."],
    },
    bold: {
      say: ["Bu sıra bize yetmez. Tırmanacağız.", "This place isn't enough for us. We're going to climb."],
      headline: ["{manager}: “Bu sıra bize yetmez”", "{manager}: “Not enough for us”"],
      sub: [
        "Daha fazlasını isteyen bir hoca, bunu duymak isteyen bir tribün.",
        "A manager who wants more, and fans who wanted to hear it.",
      ],
    },
    dodge: {
      say: [
        "Ben tabloya değil, sıradaki maça bakarım.",
        "I don't look at the table. I look at the next game.",
      ],
      headline: ["Puan tablosuna kısa cevap", "Short answer on the table"],
      sub: ["Tablo kendi adına konuşmak zorunda.", "The table will have to speak for itself."],
    },
  },
};

/**
 * Unlike the answers this record must name every tone, whatever the topic, so the compiler asks
 * for a label as soon as a tone is added. A label belongs to the tone alone and reads the same
 * after a derby as before a transfer window; it can't mention the opponent or a player, because no
 * values are filled in. The two tones for the board's target share one label in both languages. A
 * question that offered both would show the manager two choices that he couldn't tell apart, so
 * they exclude each other.
 */
const tones: Readonly<Record<PressTone, Words>> = {
  calm: ["Sakin", "Calm"],
  bold: ["İddialı", "Bold"],
  spark: ["Kışkırtıcı", "Provocative"],
  dodge: ["Geçiştir", "Deflect"],
  shield: ["Sahiplen", "Take the blame"],
  blame: ["Eleştir", "Criticise"],
  ref: ["Hakem", "Referee"],
  humble: ["Temkinli", "Cautious"],
  praise: ["Öv", "Praise"],
  open: ["Kapıyı arala", "Open the door"],
  keep: ["Kapıyı kapat", "Shut the door"],
  admit: ["Kabul et", "Admit it"],
  deny: ["Diklen", "Push back"],
  promise: ["Söz ver", "Promise"],
  title: ["Şampiyonluk", "The title"],
  goal: ["Yönetimin hedefi", "The board's target"],
  /** where the board wants the title */
  summit: ["Yönetimin hedefi", "The board's target"],
};

export function answerText(question: PressQuestion, answer: PressAnswer, part: keyof AnswerTexts): string {
  // One set of values serves every tone and part of the question, so it must be complete before an
  // answer is chosen. What it must hold depends on the topic: {player} for the one who wants away
  // and for the broken promise, {occasion} for the big game, {score} for the rout, {target} for
  // the board's target, {opp} for derbies and for several others. The manager's name is needed
  // almost everywhere, as the quoted headline uses it even where no text in the entry mentions
  // him.
  const { topic, values } = question;
  // The "!" is a promise to the compiler and no check: if the topic has no entry for this tone,
  // reading the part throws. "Keep" exists only for the player who wants away, for example, so
  // that tone with a derby question would end here. A part that is merely absent from an existing
  // entry gives undefined instead, and the next line deals with that. Whoever builds the choices
  // for a question must therefore draw them from the tones that its topic has in the table above.
  const words = answers[topic][answer.tone]![part];
  // The capital comes last, after the values are in, because some texts begin with one:
  // "{occasion}: the manager talks big" has no first letter of its own until the occasion is
  // known. The same goes for the Turkish line that opens with {score:lik}. The pair is spread as
  // Turkish first and English second, the order in which translateWith takes them; both are plain
  // strings, so a swapped pair in the table would still compile and show the wrong language. A
  // quotation isn't capitalised again here, since it begins with the manager's name.
  return words ? capitalised(translateWith(...words, values)) : quoteManager(question, answer);
}

/** What he has promised, or else the first that he says. */
function quoteManager(question: PressQuestion, answer: PressAnswer): string {
  // A vow affects the headline only where the table has none of its own, because this function
  // isn't reached otherwise. The bold answer about ending a bad run has its own headline and keeps
  // it, with or without a vow, whereas the bold answer before a derby has none and would be headed
  // by the vow. What he says in the press room stays as written in the table in either case, for
  // that part is always present there.
  const { vow } = answer;
  // The vow's text is taken whole, so it has to be short enough for a headline and come without a
  // full stop if none is wanted. His spoken words are cut instead: "We'll win this derby. Write
  // that down." leaves "We'll win this derby", and the second sentence is dropped. The call back
  // into answerText asks for "say", which every entry has, and so can't return here. It also means
  // that the cut is made on the filled-in, translated text, where a club's name may bring dots of
  // its own.
  const said = vow ? vowText(vow) : splitSaying(answerText(question, answer, "say"))[0];
  // Both languages use the same pattern, yet it goes through translateWith so that the name and
  // the quotation are put in as they are everywhere else. The manager's name isn't added here; it
  // has to be among the question's values. The words are set after the spread on purpose: if a
  // question ever carried a value called "words", it would be replaced by the quotation and not
  // the other way round. The question's own values stay untouched, as the spread makes a new
  // object.
  return translateWith("{manager}: {words}", "{manager}: {words}", {
    ...question.values,
    words: quoted(said),
  });
}

/** The first sentence, without its full stop, as headlines are; and the others. A number's dot ends none: "1. FC". */
export function splitSaying(text: string): [first: string, rest: string] {
  // Takes as few characters as it can, but at least one, up to the first ending. A full stop ends
  // a sentence only if no digit stands before it and a space or the end of the text follows, so
  // "1. FC come next. We wait." is cut after "next." and a figure like 2.5 stays whole. The price
  // is that "We scored 3. Then we slept." isn't cut at all. The other marks need no space after
  // them. Text without any ending is taken to its end. Empty text matches nothing, and the "[0]"
  // would then throw, so callers must pass at least one character.
  const first = /^.+?(?:[!?！？。]|(?<!\d)\.(?= |$)|$)/u.exec(text)![0];
  // Only a full stop is taken off; an exclamation or question mark carries meaning and stays. The
  // rest is measured by the sentence before its stop is removed, or that stop would turn up at the
  // start of the rest. "No panic. Our minds are on our work." is cut after nine characters and
  // gives "No panic" and "Our minds are on our work.", where the second part keeps its own stop
  // and loses the space in front. A text of one sentence gives an empty rest, so a caller that
  // shows both should expect that.
  return [first.replace(/[.。]$/, ""), text.slice(first.length).trim()];
}

/**
 * Needs the answer alone and not the question, since labels don't vary by topic. It uses the plain
 * translate because there are no places to fill, and it adds no capital, so a new label has to be
 * written with one.
 */
export const toneLabel = ({ tone }: PressAnswer): string => translate(...tones[tone]);
