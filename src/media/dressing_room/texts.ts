/*
 * Supplies the words for the talks in the manager's office and for the letters, notes and promise
 * book entries around them, in two languages. One constant table maps a key to a list of Turkish
 * and English pairs, and the functions below it work on a key plus a number that picks the pair.
 * The number is drawn first, with the career passed along, and handed on by itself;
 * answerPlayerTalk returns it as `which` beside the reply. Only afterwards do key, number and
 * placeholder values become a string, or a marker wrapped round the function that makes the
 * string. Keys are checked at compile time, while numbers past the end of a list wrap round.
 */
import type { Career } from "../../career/career.ts";
import { placesIn, takeWording } from "../../career/wordings.ts";
import { dualFromFunction } from "../../i18n/dual_builders.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import type { TextPair } from "../../i18n/translate.ts";
import { type TextValues, translateWith } from "../../i18n/translate_with.ts";

/**
 * Stands in two lists, "letter.minutes.benched" and "letter.minutes.seldom", so it has to hold for
 * a man who has hardly played as well as for one who gets a game now and then. That is why it
 * speaks of fewer games than he would like and doesn't say that he had none; the sentences used by
 * just one of the lists can be more exact. A change here alters both letters. It is declared above
 * the table because the table's array literals read it while the module loads, and a const read
 * before its own line has run throws.
 */
const watching: TextPair = [
  "Merhaba hocam, ben {player}. Son maçları istediğimden fazla seyrettim, istediğimden az oynadım.",
  "Hello boss, it's {player}. I've watched more of our recent games than I'd like, and played in fewer.",
];
/**
 * The second sentence shared by the benched and the seldom letter. It asks for more of the pitch
 * on matchday without saying how much he has had, so it fits both cases. It sits at place 2 in
 * both lists of five, so number 2 gives the same words under either key, and so does 7, since 7 %
 * 5 is 2. Moving it within one list changes what a given number means for that key alone. Both
 * halves carry {player}, so whoever renders the letter has to pass a value of that name.
 */
const training: TextPair = [
  "Hocam, ben {player}. Antrenman sahasının her çimini ezberledim. Maç günü sahayı daha çok görmek istiyorum.",
  "Boss, {player} here. I know every blade of grass on the training ground by now. I'd like to see more of the pitch on matchday.",
];
/**
 * Shared by "letter.contract.ending" and "letter.contract.cheap", so it gives no reason for the
 * request: neither that the contract is running out nor that others earn more. A mention of either
 * would be out of place in the other letter. It isn't used under "letter.contract.broken" or
 * "letter.contract.refused", where each wording refers to an earlier promise or an earlier no. The
 * TextPair annotation matters on these constants: without it the array would be inferred as a
 * plain string[] of unknown length, and the table, which wants pairs, would no longer accept it.
 */
const lovesShirt: TextPair = [
  "İyi günler hocam, {player} ben. Bu formayı seviyorum, içinde neyim varsa veriyorum. Sözleşmemde de bu görünsün isterim.",
  "Good morning, boss, {player} here. I love this shirt and give all I have in it. I'd like my contract to show that.",
];
/**
 * Goes with the sentence above into the ending and the cheap contract letters, at place 1 in both.
 * Asking whether the club wants a new contract suits either reason. The lists differ in length,
 * four wordings for ending and three for cheap, so a number past the end can part them: 4 wraps to
 * 0 in the first and to 1 in the second, which is this pair. A number therefore belongs to the key
 * it was drawn for and shouldn't be reused with another.
 */
const agentRang: TextPair = [
  "Selam hocam, {player} ben. Menajerim bu sabah yine aradı, cevabını ben de bilmiyorum: kulüp benimle yeni bir sözleşme yapmak istiyor mu?",
  "Hi boss, {player} here. My agent rang again this morning with a question I couldn't answer: does the club want a new contract with me?",
];

/** What is said in the manager's office, and written around it: Turkish, English; where there are several, each man has his own. */
const texts = {
  "topic.minutes": [["Forma süresi", "Playing time"]],
  "topic.contract": [["Yeni sözleşme", "New contract"]],
  "topic.leave": [["Ayrılık", "Leaving"]],
  "topic.chat": [["Birebir sohbet", "One-to-one"]],
  "ask.minutes": [["Forma istiyor", "Wants games"]],
  "ask.contract": [["Sözleşme istiyor", "Wants a new contract"]],
  "ask.leave": [["Gitmek istiyor", "Wants to leave"]],
  "letter.minutes.title": [
    ["{player}: “Hocam, konuşabilir miyiz?”", "{player}: “Boss, can we talk?”"],
    ["{player}: “Bir dakikanız var mı hocam?”", "{player}: “Got a minute, boss?”"],
    ["{player}: “Daha çok oynamak istiyorum hocam.”", "{player}: “I'd like to play more, boss.”"],
    ["{player}: “Bir kahvelik vaktiniz var mı hocam?”", "{player}: “Time for a coffee, boss?”"],
  ],
  "letter.minutes.benched": [
    watching,
    [
      "Hocam, ben {player}. Formamı malzemeciye aldığım gibi tertemiz geri veriyorum: son maçlarda hiç oynamadım.",
      "Boss, {player} here. My shirt goes back to the kit man as clean as I got it. I've hardly played lately.",
    ],
    training,
    [
      "Merhaba hocam, {player} ben. Annem telefonda sakat mısın diye sordu. Değilim, sadece oynamıyorum.",
      "Hello boss, {player} here. My mother asked on the phone whether I'm injured. I'm not. I'm just not playing.",
    ],
    [
      "Hocam, ben {player}. Bütün hafta sıkı çalışıyorum, maç günü eşofmanla oturuyorum. Bu artık zor geliyor.",
      "Boss, it's {player}. I train hard all week, and on matchday my tracksuit stays on. That's getting difficult.",
    ],
  ],
  "letter.minutes.seldom": [
    watching,
    [
      "Hocam, ben {player}. Bir maç oynuyorum, sonra yine bekliyorum. Böyle ritim tutulmuyor.",
      "Boss, it's {player}. I get a game, then I wait again. That's no way to find a rhythm.",
    ],
    training,
    [
      "Merhaba hocam, {player} ben. Annem her maç günü oynayacak mısın diye soruyor. Cevabım hep aynı: belki.",
      "Hello boss, {player} here. Every matchday my mother asks whether I'm playing. My answer is always “maybe”.",
    ],
    [
      "Hocam, ben {player}. Kulübedeki yerimi sahadaki yerimden iyi tanıyorum. Bunu değiştirmek istiyorum.",
      "Boss, it's {player}. I know my place on the bench better than my place on the pitch. I'd like to change that.",
    ],
  ],
  "letter.minutes.body.2": [
    [
      "Takımdaki yerimi sizden duymak isterim. Uygun olduğunuzda odanıza gelebilir miyim?",
      "I'd like to hear from you where I stand. Could I come to your office when it suits you?",
    ],
    [
      "Kızgın değilim, sadece bilmek istiyorum: planlarınızda var mıyım? Odanıza uğrayabilir miyim?",
      "I'm not angry, I just want to know: am I in your plans? Could I come by your office?",
    ],
    [
      "Oynamak için ne yapmam gerekiyorsa söyleyin, yapayım. Bu hafta bana on dakikanız var mı?",
      "Tell me what I have to do to play, and I'll do it. Do you have ten minutes for me this week?",
    ],
    [
      "Kapınızı çalmadan önce yazayım dedim: ne zaman gelebilirim?",
      "I thought I'd write before I knock. When can I come by?",
    ],
  ],
  "letter.contract.title": [
    ["{player}: “Sözleşmemi konuşabilir miyiz?”", "{player}: “Can we talk about my contract?”"],
    ["{player}: “Yeni sözleşme için vaktiniz var mı?”", "{player}: “Have you got time to talk contracts?”"],
    ["{player}: “Geleceğim için bir sorum var hocam.”", "{player}: “A question about my future, boss.”"],
    ["{player}: “Sözleşmem için gelebilir miyim?”", "{player}: “Can I see you about my contract?”"],
  ],
  "letter.contract.ending": [
    lovesShirt,
    agentRang,
    [
      "Merhaba hocam, ben {player}. Ben geleceğimi burada görüyorum, sözleşmem pek görmüyor.",
      "Hello boss, it's {player}. I see my future at this club. My contract doesn't seem to.",
    ],
    [
      "Hocam, ben {player}. Burada ev almak istiyorum, banka da sözleşmemin ne zaman bittiğini soruyor.",
      "Boss, it's {player}. I want to buy a house here, and the bank asks how long my contract runs.",
    ],
  ],
  "letter.contract.cheap": [
    lovesShirt,
    agentRang,
    [
      "Merhaba hocam, {player} ben. Bu ligde aynı işi yapanlar ne kazanıyor diye baktım. Bakmasaydım iyiydi.",
      "Hello boss, {player} here. I looked up what others in this league earn for the same work. I shouldn't have.",
    ],
  ],
  "letter.contract.broken": [
    [
      "Hocam, ben {player}. Bana yeni sözleşme için söz vermiştiniz, olmadı. Bir kez daha soruyorum.",
      "Boss, it's {player}. You promised me a new contract and it never came. I'm asking once more.",
    ],
    [
      "Merhaba hocam, {player} ben. Söz verdiğiniz sözleşmeyi bekledim, kalem bende kaldı.",
      "Hello boss, {player} here. I waited for the contract you promised. I've still got the pen.",
    ],
    [
      "Hocam, ben {player}. Sözleşme sözünüz söz defterinde duruyor, karşısında bir çarpıyla.",
      "Boss, it's {player}. The contract you promised me is still in that book of yours, with a cross beside it.",
    ],
  ],
  "letter.contract.refused": [
    [
      "Hocam, ben {player}. Geçen sefer sözleşme sorduğumda hayır demiştiniz. Bir daha soruyorum.",
      "Boss, it's {player}. Last time I asked about a contract you said no. I'm asking again.",
    ],
    [
      "Merhaba hocam, {player} ben. Sözleşme sorumun cevabını unutmadım. Belki siz unutmuşsunuzdur.",
      "Hello boss, {player} here. I haven't forgotten your answer about my contract. Perhaps you have.",
    ],
    [
      "Hocam, ben {player}. Sözleşmem için cevabınız hâlâ hayır mı, onu merak ediyorum.",
      "Boss, it's {player}. I wonder whether it's still no about my contract.",
    ],
  ],
  "letter.contract.body.2": [
    [
      "Menajerim yeni bir anlaşma için kulüple görüşmek istiyor. Önce sizin ne düşündüğünüzü bilmek isterim.",
      "My agent wants to discuss a new deal with the club. Before he does, I'd like to know what you think.",
    ],
    [
      "Menajerimi kulübe yollamadan önce size sormak isterim. Kapınız açıksa gelirim.",
      "Before I send my agent to the club, I'd rather ask you. If your door is open, I'll come by.",
    ],
    [
      "Yeni bir anlaşmaya ben hazırım. Kulüp de hazır mı, yüz yüze konuşabilir miyiz?",
      "I'm ready for a new deal. Is the club? Could we talk face to face?",
    ],
    [
      "Uzun sürmez hocam: sizden bir cümle duyayım, gerisini menajerim halleder.",
      "It won't take long, boss. One sentence from you, and my agent does the rest.",
    ],
  ],
  "letter.leave.title": [
    ["{player}: “Ayrılmak istiyorum.”", "{player}: “I want to leave.”"],
    ["{player}: “Gitme vaktim geldi.”", "{player}: “It's time for me to go.”"],
    ["{player}: “Geleceğimi konuşabilir miyiz?”", "{player}: “Can we talk about my future?”"],
  ],
  "letter.leave.body.1": [
    [
      "Selam hocam, ben {player}. Bu mektubu üç kere yırttım: uzun zamandır mutlu değilim.",
      "Hi boss, this is {player}. I've torn this letter up three times. I haven't been happy for a long while.",
    ],
    [
      "Hocam, ben {player}. Sabahları idmana ayaklarım geri geri gidiyor. Ben hiç böyle değildim.",
      "Boss, it's {player}. In the mornings I no longer look forward to training. That was never me.",
    ],
    [
      "Merhaba hocam, {player} ben. Burada işleri düzeltmek için aylarca uğraştım. Olmuyor.",
      "Hello boss, {player} here. I've tried for months to turn things round here. It isn't working.",
    ],
    [
      "Hocam, {player} yazıyor. Haftalardır düşünüyorum, uykum kaçıyor: başka bir yerde oynamak istiyorum.",
      "Boss, {player} writing. I've thought about it for weeks and slept badly over it: I want to play elsewhere.",
    ],
    [
      "Selam hocam, ben {player}. Soyunma odasında surat asan adam olmak istemem, ama son zamanlarda o adam benim.",
      "Hi boss, {player} here. I never wanted to be the long face in the dressing room, and lately I am.",
    ],
  ],
  "letter.leave.body.2": [
    [
      "Kariyerimin başka bir kulübe ihtiyacı var. Bunu gazeteden okumayın, yüz yüze konuşalım.",
      "I think my career needs another club. I'd rather tell you face to face than have you read it somewhere.",
    ],
    [
      "Son güne kadar elimden geleni yaparım. Ama beni isteyen bir kulüp çıkarsa bırakın gideyim.",
      "I'll give everything until my last day. But if a club asks for me, please let me go.",
    ],
    [
      "Menajerim kulüpleri aramadan önce size dürüst bir söz borçluyum. Ne zaman gelebilirim?",
      "I owe you an honest word before my agent rings round the clubs. When can I come in?",
    ],
  ],
  "open.minutes.benched": [
    [
      "Hocam, son maçlarda çok bekledim. Bu takımda yerim neresi, sizden duymak istiyorum.",
      "Boss, I've done a lot of waiting in recent games. I'd like you to tell me where I stand in this squad.",
    ],
    [
      "Son maçları kenardan izleye izleye ezberledim hocam. Sıram ne zaman gelecek?",
      "I know our recent games by heart, boss, all from the sidelines. When is it my turn?",
    ],
  ],
  "open.minutes.seldom": [
    [
      "Hocam, az oynuyorum, çok bekliyorum. Yerimi bilmek istiyorum.",
      "Boss, I play a little and wait a lot. I'd like to know my place here.",
    ],
    [
      "Arada bir oynamak bana yetmiyor hocam. Bu takımda benden ne bekliyorsunuz?",
      "A game now and then isn't enough for me, boss. What do you want from me in this squad?",
    ],
  ],
  "open.contract": [
    [
      "Bu formayı seviyorum hocam. Ama sözleşmem verdiğimin karşılığı olmalı, yenisini konuşalım mı?",
      "I love this club's shirt, boss. But my contract should match what I bring. Can we talk about a new one?",
    ],
    [
      "Menajerim her gün soruyor hocam, ben de size sorayım: yeni bir sözleşme konuşabilir miyiz?",
      "My agent asks me every day, boss, so now I'm asking you. Can we talk about a new contract?",
    ],
  ],
  "open.contract.wage": [
    [
      "Aynı işi yapanlar burada benden çok daha fazla kazanıyor hocam. Yeni bir sözleşme konuşalım mı?",
      "Others here earn far more for the same work, boss. Can we talk about a new contract?",
    ],
  ],
  "open.contract.age": [
    [
      "Ben de gençleşmiyorum hocam. Bir güzel sözleşmem daha olacaksa vakti şimdi. Konuşalım mı?",
      "I'm not getting any younger, boss. If there's one more good contract in me, now's the time. Shall we talk?",
    ],
  ],
  "open.contract.form": [
    [
      "Son maçlarda iyi gidiyorum hocam, siz de gördünüz. Sözleşmem de forma girse diyorum.",
      "I've been playing well lately, boss, you've seen it. Could my contract get into form as well?",
    ],
  ],
  "open.contract.family": [
    [
      "Evde sofrada tek konu var hocam: kalıyor muyuz? Eve yeni bir sözleşme haberiyle dönebilir miyim?",
      "There's only one topic at dinner at home, boss: are we staying? Could I go back with news of a new contract?",
    ],
  ],
  "open.contract.club": [
    [
      "Gazete yazmış hocam, {club} beni istiyormuş. Ben burada kalmak isterim, yeni bir sözleşmeyle. Konuşalım mı?",
      "The paper says {club} want me, boss. I'd rather stay here, on a new contract. Shall we talk?",
    ],
  ],
  "open.contract.loyalty": [
    [
      "Başka forma düşünmüyorum hocam. Beni buraya daha uzun yazar mısınız?",
      "I don't want to wear any other shirt, boss. Could you put me down for longer?",
    ],
  ],
  "open.leave.ask": [
    [
      "Uzun zamandır mutlu değilim hocam. Kariyerim için başka bir kulübe gitmem lazım.",
      "I haven't been happy for a long time, boss. For the sake of my career I have to move on.",
    ],
  ],
  "open.leave.out": [
    [
      "Kararımı biliyorsunuz hocam. Değişmedi, gitmek istiyorum.",
      "You know what I've decided, boss. I want to go, and that hasn't changed.",
    ],
  ],
  "open.chat": [
    ["Beni çağırmışsınız hocam?", "You wanted to see me, boss?"],
    ["Buyurun hocam, bir şey mi var?", "Here I am, boss. Is anything the matter?"],
  ],
  "say.promise": [
    [
      "Haklısın. Önümüzdeki maçlarda ilk on birde şansını bulacaksın, söz veriyorum.",
      "You're right. You'll get your chance in the starting eleven in the coming games. You have my word.",
    ],
  ],
  "say.earn": [
    [
      "Formayı idmanda kazanacaksın. Kapım sana hep açık.",
      "Win your place in training. My door is always open.",
    ],
  ],
  "say.patience": [
    [
      "Takımı şimdilik böyle kurdum. Sabret, sıran gelecek.",
      "This is how I've set the side up. Be patient, your turn will come.",
    ],
  ],
  "say.loan": [
    ["Kiralık git, her hafta oyna, sonra dön.", "Go out on loan, play every week, and come back."],
  ],
  "say.talk": [
    [
      "Hakkını istiyorsun. Menajerinle hemen masaya oturalım.",
      "Fair enough. Let's sit down with your agent straight away.",
    ],
  ],
  "say.later": [
    [
      "Sezon sonunda oturur konuşuruz. Sözüm söz.",
      "We'll sit down at the end of the season. That's a promise.",
    ],
  ],
  "say.refuse": [
    ["Yeni sözleşmeyi şu an konuşamayız.", "A new contract isn't something I can discuss right now."],
  ],
  "say.fair": [
    [
      "Uygun bir teklif gelirse önünde durmam, söz.",
      "If a fair offer comes in, I won't stand in your way. I promise.",
    ],
  ],
  "say.stay": [
    [
      "Sen bu takımdansın. Kal, bu işi birlikte başaralım.",
      "You belong in this side. Stay, and let's do this together.",
    ],
  ],
  "say.list": [
    ["Peki. Seni transfer listesine koyuyorum.", "All right. I'm putting you on the transfer list."],
  ],
  "say.praise": [
    ["Harika oynuyorsun. Görmüyorum sanma.", "You've been brilliant. Don't think I haven't noticed."],
  ],
  "say.criticize": [
    ["Bu aralar senden beklediğimi alamıyorum.", "I'm not getting what I expect from you at the moment."],
  ],
  "say.how": [["Nasılsın? Bu takımda mutlu musun?", "How are you? Are you happy in this squad?"]],
  "note.promise": [["söz · {promise}", "promise · {promise}"]],
  "note.earn": [["söz yok · profesyonel kabul eder", "no promise · a professional accepts it"]],
  "note.patience": [["söz yok", "no promise"]],
  "note.loan": [["kiralık listesine koyar", "puts him up for loan"]],
  "note.talk.wish": [["istediği: {wage}/yıl, {until}", "he wants {wage}/yr, {until}"]],
  "note.talk.short": [["maaş bütçen buna yetmiyor", "your wage budget can't pay for it"]],
  "note.later": [
    ["söz · sezonun sonunda yeni sözleşme", "promise · a new contract at the end of the season"],
  ],
  "note.refuse": [["söz yok", "no promise"]],
  "note.fair": [
    ["söz · uygun teklifte izin · transfer listesi", "promise · leave for a fair offer · transfer list"],
  ],
  "note.stay": [["ikna etmeye çalışır", "tries to persuade him"]],
  "note.list": [["transfer listesine koyar", "transfer lists him"]],
  "note.praise": [["moral", "morale"]],
  "note.criticize": [["moral · formuna göre", "morale · depends on his form"]],
  "note.how": [["içini dinler", "hears him out"]],
  "reply.promise.believed.1": [
    [
      "Size güveniyorum hocam. Gerisini sahada anlatırım.",
      "I trust you, boss. I'll say the rest out on the pitch.",
    ],
    ["Bunu duymak bana yeter hocam. Teşekkür ederim.", "That's all I wanted to hear, boss. Thank you."],
  ],
  "reply.promise.believed.2": [
    ["Bu sözü unutmam hocam. Ben hazırım.", "That's one promise I won't forget, boss. I'm ready."],
  ],
  "reply.believed.again": [
    [
      "Geçen sefer sözünüzü tutmadınız hocam. Unutmaya çalışacağım.",
      "You broke your word to me last time, boss. I'll try to forget it.",
    ],
    [
      "Son söz tutulmadı hocam. Bu seferkini ben de takvime yazıyorum.",
      "The last promise wasn't kept, boss. This one goes in my calendar as well.",
    ],
  ],
  "reply.burnt.own": [
    [
      "Geçen seferki söz de böyle başlamıştı hocam. Görmeden inanmam.",
      "The last promise began like this as well, boss. I'll believe it when I see it.",
    ],
  ],
  "reply.promise.burnt": [
    [
      "Bu odada daha önce de söz verildi hocam, tutulmadı. Göreceğiz.",
      "Promises have been made in this room before, boss, and not kept. We'll see.",
    ],
    [
      "Söz defterinizi hepimiz biliyoruz hocam. Ben kadro listesine bakacağım.",
      "We all know about that promise book, boss. I'll go by the team sheet.",
    ],
  ],
  "reply.promise.doubted": [
    [
      "Söz vermek kolay hocam. Kadro asılınca anlarız.",
      "Promises are easy, boss. Let's see when the team sheet goes up.",
    ],
  ],
  "reply.earn.professional": [
    ["Haklısınız hocam. Yarın idmanda görürsünüz.", "Fair point, boss. Watch me in training tomorrow."],
  ],
  "reply.earn.unprofessional": [
    [
      "İdmanda zaten gösteriyorum hocam. Bakan yok.",
      "I already show it in training, boss. You're just not looking.",
    ],
  ],
  "reply.earn.other": [
    ["Peki hocam. Elimden ne geliyorsa yapacağım.", "All right, boss. I'll give it what I've got."],
  ],
  "reply.patience.star": [
    ["Sabır mı? Bu takımın en iyilerinden biriyim hocam.", "Patience? Boss, I'm one of the best you have."],
  ],
  "reply.patience.other": [
    ["Ne zamana kadar hocam? Sabrın da bir tarihi olur.", "Until when, boss? Even patience needs a date."],
    [
      "Sabrediyorum hocam. Kulübede yapacak başka iş yok zaten.",
      "I am patient, boss. There's nothing else to do on the bench.",
    ],
    [
      "Olur hocam. Ama o kulübenin her çivisini ezberledim.",
      "All right, boss. But I know every nail in that bench by now.",
    ],
  ],
  "reply.loan.yes": [
    [
      "Ben oynamak istiyorum hocam. Kiralık bana uyar, sağ olun.",
      "I just want to play, boss. A loan suits me. Thank you.",
    ],
    [
      "Olur hocam. Her hafta sahada olayım, neresi olursa olsun.",
      "Fine by me, boss. As long as I'm on the pitch every week, I don't mind where.",
    ],
    [
      "Doğrusu bunu ben de düşünüyordum hocam. Gideyim, oynayıp döneyim.",
      "To be honest I'd been thinking the same, boss. Let me go, play and come back.",
    ],
  ],
  "reply.loan.no": [
    [
      "Kiralık mı? Ben bu formayı giymek için buradayım hocam.",
      "A loan? I'm here to wear this shirt, boss, not somebody else's.",
    ],
    [
      "Ben gitmek istemiyorum hocam, oynamak istiyorum. İkisi ayrı şey.",
      "I don't want to go away, boss, I want to play. Those are two different things.",
    ],
  ],
  "reply.talk": [
    [
      "Çok sağ olun hocam. Menajerim bugün kulübü arar.",
      "Thank you, boss. My agent will ring the club today.",
    ],
    [
      "Bunu duymak istiyordum hocam. Kalemim yanımda.",
      "That's what I hoped to hear, boss. I've brought my own pen.",
    ],
    [
      "Eyvallah hocam. Bugün eve güzel haberle gidiyorum.",
      "Cheers, boss. I'll be going home with good news today.",
    ],
    [
      "Harika hocam. Menajerim tesadüfen otoparkta bekliyor.",
      "Great, boss. My agent happens to be in the car park.",
    ],
    [
      "Bu kadar mı? Koca bir konuşma hazırlamıştım hocam. Sağ olun.",
      "Was that it? I'd prepared a whole speech, boss. Thank you.",
    ],
    ["Sağ olun hocam. Yarın idmana ilk ben gelirim.", "Thank you, boss. I'll be first at training tomorrow."],
  ],
  "reply.later.believed": [
    ["Tamam hocam. Sezon sonunda bu odada görüşürüz.", "All right, boss. Same office, end of the season."],
    [
      "Sözünüz bana yeter hocam. O güne kadar aklım sahada.",
      "Your word is good enough for me, boss. Until then my mind's on the pitch.",
    ],
    ["Olur hocam. Takvime yazıyorum, kırmızı kalemle.", "Fine, boss. It's going in my calendar, in red."],
  ],
  "reply.later.burnt": [
    [
      "Bu soyunma odası böyle sözleri daha önce de duydu hocam.",
      "This dressing room has heard that sort of thing before, boss.",
    ],
    [
      "Söz defterinizde tutulmamış bir satır var hocam. İkincisi benimki olmasın.",
      "There's a broken promise in that book of yours, boss. Don't let mine be the next.",
    ],
    [
      "Bir söz tutulmayınca ötekine inanmak zor oluyor hocam.",
      "Once one promise is broken, boss, the next is harder to believe.",
    ],
  ],
  "reply.later.doubted": [
    [
      "Sezon bitene kadar çok şey unutulur hocam. Umarım bu unutulmaz.",
      "A lot gets forgotten by the end of a season, boss. I hope this doesn't.",
    ],
    [
      "Keşke şimdi konuşsaydık hocam. Sezon sonunda herkesin işi çok olur.",
      "I'd rather talk now, boss. At the end of a season everybody's busy.",
    ],
    [
      "Siz bilirsiniz hocam. Ama menajerim “sonra” kelimesini hiç sevmez.",
      "If you say so, boss. But my agent hates the word “later”.",
    ],
  ],
  "reply.refuse.form": [
    [
      "Bu kadar veriyorum hocam, karşılığında hiçbir şey yok mu?",
      "I give this much, boss, and nothing comes back?",
    ],
    [
      "Bu formda alamıyorsam ne zaman alacağım hocam?",
      "If I can't get one playing like this, boss, when can I?",
    ],
    [
      "Daha ne yapayım hocam? Topları da ben mi şişireyim?",
      "What more can I do, boss? Pump up the balls as well?",
    ],
  ],
  "reply.refuse.other": [
    [
      "Anlıyorum hocam. Ama beklentim aynı, bunu da bilin.",
      "I understand, boss. But what I'm hoping for hasn't changed.",
    ],
    [
      "Peki hocam. Ben kapıyı açık bırakıyorum, siz de kapatmayın.",
      "All right, boss. I'm leaving the door open. I hope you do too.",
    ],
    [
      "Anladım hocam. Menajerime ben söylerim. Siz bugün telefonu açmayın.",
      "I see, boss. I'll tell my agent. You may not want to pick up the phone today.",
    ],
  ],
  "reply.fair": [
    [
      "Teşekkür ederim hocam. O teklif gelirse yine konuşuruz.",
      "I appreciate that, boss. If the offer comes, we'll talk again.",
    ],
  ],
  "reply.stay.yes": [
    [
      "Doğru söylüyorsunuz hocam. Kalıyorum, kendimi burada kanıtlayacağım.",
      "You've got a point, boss. I'm staying, and I'll prove myself here.",
    ],
    [
      "Peki hocam, bavulu açıyorum. Ama üst rafa koymuyorum.",
      "All right, boss, I'll unpack. But the suitcase stays within reach.",
    ],
    [
      "Beni ikna ettiniz hocam. Menajerime nasıl anlatırım, onu düşünüyorum.",
      "You've talked me round, boss. Now I have to explain it to my agent.",
    ],
  ],
  "reply.stay.no": [
    [
      "Kusura bakmayın hocam, kararımı verdim. Gitmek istiyorum.",
      "Sorry, boss. My mind's made up, I want out.",
    ],
  ],
  "reply.list": [
    [
      "Anlayışınız için sağ olun hocam. Herkes böyle yapmazdı.",
      "Thanks for understanding, boss. Not everybody would.",
    ],
    [
      "Teşekkür ederim hocam. Son güne kadar çalışırım, söz.",
      "Thank you, boss. I'll train properly until the last day, that's a promise.",
    ],
  ],
  "reply.praise.form": [
    ["Daha bitirmedim hocam, sağ olun.", "There's more where that came from, boss. Thanks."],
    ["Sağ olun hocam. Bunu bir de anneme söyleseniz.", "Thanks, boss. Could you tell my mother that?"],
  ],
  "reply.praise.poor.professional": [
    [
      "İyi oynamadığımı ben de biliyorum hocam. Yine de sağ olun.",
      "That's kind, boss, but I know I haven't played well.",
    ],
  ],
  "reply.praise.poor.other": [["Eyvallah hocam.", "Cheers, boss."]],
  "reply.praise.other": [
    ["Teşekkürler hocam, bunu sizden duymak güzel.", "Thanks, boss. It's good to hear that from you."],
    ["Sağ olun hocam, iyi geldi.", "Thank you, boss. I needed that."],
  ],
  "reply.criticize.form": [
    [
      "Son oynadığım maçlara bir bakın hocam. Kötü müydüm?",
      "Look at the last games I played, boss. Was I that bad?",
    ],
  ],
  "reply.criticize.poor.professional": [
    ["Hak ettim hocam. Toparlanacağım.", "I had that coming, boss. I'll pick myself up."],
  ],
  "reply.criticize.poor.unprofessional": [["Neden hep ben hocam?", "Why is it always me, boss?"]],
  "reply.criticize.poor.other": [
    ["Yapabildiğimin en iyisini yapıyorum hocam.", "I'm doing the best I can, boss."],
  ],
  "reply.criticize.other": [
    ["Bir dahakine daha iyisini görürsünüz hocam.", "It'll be better next time, boss."],
  ],
  "chat.out": [
    [
      "Açık konuşayım hocam: geleceğimi bu kulüpte görmüyorum.",
      "Honestly, boss? I don't see my future at this club.",
    ],
  ],
  "chat.happy": [
    [
      "Çok mutluyum hocam. İdmana gelirken yol kısalıyor.",
      "Really happy, boss. Even the drive to training feels shorter.",
    ],
    [
      "Keyfim yerinde hocam. Bana kalsa her gün maç olur.",
      "Couldn't be better, boss. If it were up to me we'd play every day.",
    ],
  ],
  "chat.games": [
    [
      "Daha çok oynamak istiyorum hocam. Kenarda beklemek maçtan yorucu.",
      "I want to play more, boss. Waiting on the side is harder work than the game.",
    ],
  ],
  "chat.low": [
    [
      "Pek iyi değilim hocam. Kafam bir türlü yerinde durmuyor.",
      "Not great, boss. My head's all over the place.",
    ],
  ],
  "chat.other": [
    ["İdare ediyorum hocam. Çalışmaya devam.", "Getting by, boss. I just keep working."],
    ["Fena değil hocam. Maçtan maça bakıyorum.", "Not bad, boss. I take it one game at a time."],
  ],
  "office.soon": [
    [
      "Bu oyuncuyla daha yeni konuştun. İki görüşmenin arasında iki hafta olmalı.",
      "You spoke to this player only recently. Leave two weeks between two talks.",
    ],
  ],
  "office.gone": [["Oyuncu artık kadroda değil.", "The player is no longer in the squad."]],
  "office.mood.up": [["Memnun", "Pleased"]],
  "office.mood.flat": [["Düşünceli", "Thoughtful"]],
  "office.mood.down": [["Kırgın", "Hurt"]],
  "office.word.yes": [["Söz defterine yazıldı", "Written in the promise book"]],
  "office.word.no": [["Söz verilmedi", "No promise made"]],
  "office.note.doubted": [
    [
      "Sözüne pek inanmadı. Soyunma odasının sana güveni %{trust}.",
      "He didn't really believe you: the dressing room's trust in your word is {trust}%.",
    ],
  ],
  "office.note.loan.now": [
    [
      "Kiralık listesine kondu; dönem açıkken kulüpler teklif edebilir.",
      "He's up for loan; clubs can bid while the window is open.",
    ],
  ],
  "office.note.loan.later": [
    [
      "Kiralık listesine kondu; kulüpler bir sonraki transfer döneminde teklif edebilir.",
      "He's up for loan; clubs can bid once the next window opens.",
    ],
  ],
  "office.note.loan.never": [
    [
      "Kiralık listesine kondu ama bu sezon artık teklif gelmez.",
      "He's up for loan, but no more bids will come this season.",
    ],
  ],
  "office.note.list": [
    [
      "Transfer listesine kondu; kulüplerin teklifi önce ona gelir.",
      "He's transfer listed; clubs will make their offers for him first.",
    ],
  ],
  "office.note.list.never": [
    [
      "Transfer listesine kondu ama bu sezon artık teklif gelmez.",
      "He's transfer listed, but no more bids will come this season.",
    ],
  ],
  "office.note.out": [
    [
      "Transfer talebini yazılı olarak verdi; teklif gelirse masaya oturmak isteyecek.",
      "He has handed in a written transfer request; if an offer comes he'll want to talk.",
    ],
  ],
  "office.note.out.never": [
    ["Transfer talebini yazılı olarak verdi.", "He has handed in a written transfer request."],
  ],
  "office.note.renewed": [["Yeni sözleşme imzalandı; söz tutuldu.", "New contract signed; promise kept."]],
  "refused.gone": [["Oyuncu kadroda değil.", "The player is not in the squad."]],
  "refused.soon": [
    [
      "Bu oyuncuyla daha yeni konuştun; biraz zaman ver.",
      "You spoke to this player only recently; give it some time.",
    ],
  ],
  "refused.answer": [["Bu konuda böyle bir cevap olmaz.", "That is not an answer to this."]],
  "promise.minutes": [["{of} maçın en az {starts} ilk 11", "start at least {need} of the next {of} games"]],
  "promise.contract": [["yeni sözleşme", "a new contract"]],
  "promise.leave": [["uygun teklifte gitmesine izin", "let him go for a fair offer"]],
  "kept.minutes": [
    ["{player:dat} verdiğin forma sözünü tuttun.", "You kept your word to {player} about playing time."],
  ],
  "broken.minutes": [
    ["{player:dat} verdiğin forma sözünü tutmadın.", "You broke your word to {player} about playing time."],
  ],
  "kept.contract": [
    ["{player:dat} verdiğin sözleşme sözünü tuttun.", "You kept your word to {player} about a new contract."],
  ],
  "broken.contract": [
    [
      "{player:dat} verdiğin sözleşme sözünü tutmadın.",
      "You broke your word to {player} about a new contract.",
    ],
  ],
  "kept.leave": [
    ["{player:dat} verdiğin ayrılık sözünü tuttun.", "You kept your word to {player} about letting him go."],
  ],
  "broken.leave": [
    [
      "{player:dat} verdiğin ayrılık sözünü tutmadın.",
      "You broke your word to {player} about letting him go.",
    ],
  ],
  "book.title": [["Söz defteri", "Promise book"]],
  "book.broken": [
    [
      "Söz tutulmayınca soyunma odası duyar; büyükler de sitem etti.",
      "When a promise is broken the dressing room hears about it; the senior players have complained.",
    ],
  ],
  "book.kept": [
    ["Soyunma odası sözünün eri olduğunu görüyor.", "The dressing room sees you are a man of your word."],
  ],
  "book.kept.doubted": [
    [
      "Tutulan söz iyi geldi; soyunma odası yine de temkinli.",
      "A promise kept has done some good, though the dressing room is still wary.",
    ],
  ],
  "book.empty": [
    [
      "Defter boş. Oyunculara ve basına verdiğin her söz buraya yazılır; tutulan söz güveni artırır, tutulmayan söz soyunma odasında da tribünde de konuşulur.",
      "The book is empty. Every promise you make to players and the press is written here; a kept promise builds trust, a broken one gets talked about in the dressing room and the stands.",
    ],
  ],
  "reminder.title": [["{player}: söz hâlâ açık", "{player}: a promise still open"]],
  "reminder.body": [
    [
      "Hocam, {player} söz verdiğin sözleşmeyi bekliyor, son gün de yaklaşıyor. Söz defterindeki satırı hâlâ boş.",
      "Boss, {player} is still waiting for the contract you promised him, and the deadline is close. His line in the promise book has no stamp yet.",
    ],
    [
      "{player} bugün sözleşmesini yine sordu hocam. Ona söz vermiştin, verdiğin süre de dolmak üzere.",
      "{player} asked about his contract again today, boss. You gave him your word, and the time you named is nearly up.",
    ],
    [
      "Hocam, {player} için yeni sözleşme sözün defterde duruyor, vakit de azaldı. Sözünü tutacaksan masaya oturma zamanı.",
      "Boss, the new contract you promised {player} is still only a line in the book, and time is short. If you mean to keep your word, now is the time to sit down with him.",
    ],
  ],
  "wantsout.title": [["{player} gitmek istiyor", "{player} wants to leave"]],
  "wantsout.body.1": [
    [
      "Hocam, {player} menajeri aracılığıyla transfer talebini iletti.",
      "Boss, {player} has handed in a transfer request through his agent.",
    ],
    [
      "Hocam, bu sabah menajeri aradı: {player} artık resmen transfer istiyor.",
      "Boss, his agent rang this morning: {player} is now formally asking for a transfer.",
    ],
    [
      "Hocam, bugün masamda bir zarf vardı: {player} transfer istiyor.",
      "Boss, there was an envelope on my desk today: {player} is asking for a transfer.",
    ],
  ],
  "wantsout.body.2": [
    [
      "Kulüplerin teklifleri gelirse masaya oturmak isteyecek.",
      "If clubs make offers, he will want to sit down and talk.",
    ],
    [
      "Bizimle çalışmaya devam edecek, ama ilk ciddi teklifte masaya oturmak isteyecek.",
      "He'll go on training with us, but at the first serious offer he'll want to talk.",
    ],
  ],
  "offerrefused.title": [["{player}: söz tutulmadı", "{player}: promise broken"]],
  "offerrefused.body.1": [
    [
      "Hocam, {player:dat} uygun teklif gelirse gitmesine izin vereceğini söylemiştin.",
      "Boss, you told {player} you would let him go if a fair offer came in.",
    ],
  ],
  "offerrefused.body.2": [
    [
      "O teklif geldi, ama gitmesine izin verilmedi; çok kırgın. Soyunma odası da bunu konuşuyor.",
      "That offer came, but he wasn't allowed to go; he is deeply hurt. The dressing room is talking about it too.",
    ],
  ],
} satisfies Record<string, readonly TextPair[]>;

/**
 * The union of the table's literal keys, so a new key in the table is a valid text at once, and a
 * removed or renamed one turns up as a type error wherever it is still written out. This works
 * because the table is checked with `satisfies`. Had it been annotated as Record<string, readonly
 * TextPair[]> instead, its literal keys would be lost and a misspelt key would compile, then fail
 * on the missing list at run time. Keys that reach these functions from elsewhere, such as the
 * `say` of a reply in answerPlayerTalk, have to fit this union too.
 */
export type TalkText = keyof typeof texts;

/** Which of its wordings is said now: they take turns. */
export const takeTalkWording = (career: Career, text: TalkText): number =>
  takeWording(career, text, placesIn(texts[text]));

/**
 * Counts wordings, not languages: a Turkish and English pair is one. "letter.minutes.benched"
 * gives 5 and "say.promise" gives 1. The numbers that name a wording directly run from 0 to one
 * less than this count; talkText folds larger ones back into that range. The count follows the
 * table, so adding a wording to a list needs no change here, but it does change where larger
 * numbers land: with five wordings 5 means the first, with six it means the last.
 */
export const countTalkWordings = (text: TalkText): number => texts[text].length;

/** The number tells which of several it is. */
export function talkText(text: TalkText, values: TextValues = {}, which = 0): string {
  // The remainder lets a caller pass any whole number from 0 up: 7 with five wordings picks place
  // 2, and with a single wording every such number picks place 0. Two things would break it, and
  // the `!` hides both from the compiler. A negative number keeps its sign under %, so -1 finds
  // nothing, and an empty list, which the table's type allows, gives NaN; spreading the undefined
  // that results throws. The spread passes the pair as the first two arguments, Turkish then
  // English, ahead of the values, so the order within each pair decides which language a text
  // appears in.
  const wordings: readonly TextPair[] = texts[text];
  return translateWith(...wordings[which % wordings.length]!, values);
}

/**
 * Hands over a function instead of a finished string, so the text is made whenever that function
 * is run. Key, values and number are fixed by the call, and each run therefore speaks of the same
 * wording. For that reason a turn has to be taken with takeTalkWording beforehand and its number
 * passed in; taken inside the callback, it would be taken again on every run. The values object is
 * held by reference, so it shouldn't be altered after the call. answerPlayerTalk uses the defaults
 * for its refusals, which works because those three keys have one wording each and no
 * placeholders.
 */
export const dualTalkText = (text: TalkText, values: TextValues = {}, which = 0): DualTextMarker =>
  dualFromFunction(() => talkText(text, values, which));
