/*
 * Holds the wording of the dilemmas in Turkish and English and turns a key plus the names of the
 * moment into a text for both languages. Keys are built from parts: storyKey gives the prefix,
 * such as "night" or "night.2", and callers append ".title", ".body.1" or an answer like ".A.out".
 * Second stories have their own titles, bodies and outcomes but no labels, which they share with
 * the first. Some parts are optional, so callers ask hasDilemmaText before they use one;
 * dilemmaText itself expects the key to exist.
 */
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
    "Sabahın dördü, yarın maç var. {player} gece kulübünün arka kapısından çıktı, flaş patladı. Kahvaltıda herkes kaptanın fotoğrafına bakıyordu.",
    "Four in the morning, the day before a game. {player} left a nightclub by the back door and walked straight into a flash. By breakfast everyone was looking at the captain's face.",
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
    "Basının önünde ona sahip çık: “Özel hayatı onu ilgilendirir”",
    "Back him publicly: “His private life is his business”",
  ],
  "night.C.out": [
    "Kaptan idmandan önce herkesin içinde sana sarıldı. Arka sıradakiler birbirine baktı: demek bu takımda iki ayrı kural var.",
    "The captain hugged you in front of everyone before training. At the back, a few players exchanged a look: one rule for him, another for us.",
  ],
  "night.2.title": ["{player} gece üçte sahnede", "{player} on stage at three in the morning"],
  "night.2.body.1": [
    "Yarın maç var. {player} gece üçte karaoke sahnesinde, ayakkabılar elde. Fotoğrafı gazetelerde, videosu herkesin telefonunda. Kaptanın sesi de pek iyi değilmiş.",
    "The day before a game, and there is {player} on a karaoke stage, shoes in hand. The photograph is in the papers, the video on every phone in the squad. The captain, it turns out, can't sing.",
  ],
  "night.2.body.2": [
    "Kahvaltıda takım o şarkıyı mırıldanıyordu, sen girince sustu. Gözler sende.",
    "At breakfast the squad were humming that song. When you walked in, they stopped. All eyes are on you.",
  ],
  "night.2.A.out": [
    "{player} cezayı ödedi, ligde sıradaki maçta yok. Kahvaltıda artık kimse bir şey mırıldanmıyor.",
    "{player} paid the fine and misses the next league game. Nobody hums at breakfast any more.",
  ],
  "night.2.B.out": [
    "On dakika konuştunuz, kapı kapalıydı. {player} teşekkür etti. Gazeteler senden tek söz alamadı; onlar da bunu yazdı.",
    "Ten minutes behind a closed door, and {player} thanked you for them. The papers couldn't get a word out of you, so they wrote about that.",
  ],
  "night.2.C.out": [
    "{player} bunu unutmaz. Takımdan iki kişi de yarın gece için masa ayırttı: kural demek buymuş.",
    "{player} won't forget it. Two of the others have already booked a table for tomorrow night: so those are the rules.",
  ],
  "nephew.title": ["Başkanın ricası", "A favour for the chairman"],
  "nephew.body.1": [
    "{chair} aradı; önce hava, sonra sağlık, en sonunda asıl mesele. Altyapıdaki yeğeni birkaç hafta A takımla çalışsa ne güzel olurmuş. “Karar tabii senin,” dedi başkan.",
    "{chair} rang and asked about the weather, then about your health, and only then got to the point: could his nephew from the academy train with the first team for a few weeks? “Your decision, of course,” said the chairman.",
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
  "nephew.2.title": ["Başkandan kalın bir dosya", "A thick folder from the chairman"],
  "nephew.2.body.1": [
    "{chair} sana bir dosya yolladı: altyapıdaki yeğeninin golleri, karneleri, bir de vesikalık fotoğrafı. Kapağında bir not: “Birkaç hafta A takımla çalışsa? Baskı yok.”",
    "{chair} has sent you a folder: his nephew's goals for the academy, the boy's school reports and a passport photo. There's a note on the front: “A few weeks with the first team? No pressure.”",
  ],
  "nephew.2.A.out": [
    "Başkan ilk idmana termosla kahve getirdi. Çocuk fena değil. Yalnız hata yapınca ona kimse bağırmıyor, nedenini de herkes biliyor.",
    "The chairman brought coffee to the first session. The lad isn't bad. But when he makes a mistake nobody shouts at him, and everybody knows why.",
  ],
  "nephew.2.B.out": [
    "Dosyayı teşekkürle geri yolladın. Başkan seninle aynı asansöre binmedi, merdiveni seçti. Oyuncular duydu, hoşlarına gitti.",
    "You sent the folder back with thanks. The chairman took the stairs rather than share a lift with you. The players heard, and they liked it.",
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
  "ultras.2.title": ["Çitte yirmi beş iş tulumu", "Twenty-five overalls on the fence"],
  "ultras.2.body.1": [
    "{club} taraftarı antrenman sahasının çitine yirmi beş iş tulumu asmış, hepsi kirli. Yanında bir grup bekliyor: “Bizimkiler eve böyle dönüyor. Sizin formalar?”",
    "{club} supporters have hung twenty-five work overalls on the training-ground fence, every one of them dirty. A group is waiting beside them: “This is how ours come home. How about your shirts?”",
  ],
  "ultras.2.A.out": [
    "Tulumların arasında yarım saat konuştun. Birini sana verdiler, üstüne de oldu. Oyuncular pencereden izledi.",
    "You talked for half an hour among the overalls. They gave you one to keep, and it even fitted. The players watched from the windows.",
  ],
  "ultras.2.B.out": [
    "Taraftar konuştu, oyuncular ayakkabılarına baktı, sonunda eller sıkıldı. Dönüşte takımdan kimse senin yanında yürümedi.",
    "The fans talked, the players studied their boots, and it ended in handshakes. On the way back none of them walked beside you.",
  ],
  "ultras.2.C.out": [
    "Güvenlik tulumları topladı, idman sakin geçti. Akşam stadın kapısında yenisi asılıydı. Sırtında senin adın yazıyor.",
    "Security took the overalls down and training was quiet. By evening a new one hung on the stadium gate, with your name on the back.",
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
  "rival.2.title": ["{rival} hocası seni taklit etti", "The {rival} manager mimics you"],
  "rival.2.body.1": [
    "{rival} hocası dün gece televizyonda seni taklit etti: kollar havada, gözler saatte. Stüdyo kahkahadan kırıldı. Kapındaki muhabirlerin tek sorusu var: benzemiş mi?",
    "Last night on television the {rival} manager did an impression of you: arms in the air, eyes on the watch. The studio roared. The reporters at your door have one question: was it a good likeness?",
  ],
  "rival.2.A.out": [
    "“{manager}: Sahada konuşuruz.” Gazeteler cümleyi bastı, yanına da iki fotoğrafı koydu: sen ve taklidin. Gerisi sahaya kaldı.",
    "“{manager}: We'll do our talking on the pitch.” The papers printed the line between two pictures, you and the impression. The rest is up to the pitch.",
  ],
  "rival.2.B.out": [
    "“Ona saygı duyuyorum, taklidi de fena değildi,” dedin. Gazeteler bayıldı. Tribün senden de bir taklit bekliyordu.",
    "“I respect him, and it wasn't a bad impression,” you said. The papers loved it. The stands were hoping for one of him in return.",
  ],
  "charity.title": ["Çocuk hastanesinden davet", "An invitation from the children's hospital"],
  "charity.body.1": [
    "Şehrin çocuk hastanesi, takımı bekliyor, koridorlara {club} bayrakları asılmış bile. Hafta yoğun; uygun olan tek gün, maçtan bir gün öncesi.",
    "The city's children's hospital has invited the squad; the {club} flags are already up in the corridors. It's a crowded week, and the only day that works is the day before a game.",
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
  "charity.2.title": ["Huzurevinden çay daveti", "An invitation to tea at the retirement home"],
  "charity.2.body.1": [
    "Şehrin huzurevi, takımı çaya çağırıyor. Karşılama heyeti {club} maçlarını senden uzun süredir izliyor, ilk on bir için de bir listesi var. Uygun tek gün, maçtan bir gün öncesi.",
    "The city's retirement home has invited the squad to tea. The welcoming committee have been watching {club} for longer than you have, and they've drawn up a starting eleven. The only day that works is the day before a game.",
  ],
  "charity.2.A.out": [
    "Çay üç saat sürdü, oyuncular tavlada tek el alamadı. Dönüş otobüsünde herkes aynı anda konuşuyordu. Görüntüler bütün kanallarda.",
    "Tea took three hours, and the players didn't win a single game of cards. On the bus home they were all talking at once. The pictures were on every channel.",
  ],
  "charity.2.B.out": [
    "Kamera yoktu. Kaptan iki dilim kek yedi, sana da çok eski bir ofsayt anlatıldı. Birinin torunu fotoğrafı paylaştı, gerisini şehir halletti.",
    "No cameras. The captain ate two slices of cake, and you were told about a very old offside. Somebody's grandson posted a picture, and the town did the rest.",
  ],
  "charity.2.C.out": [
    "Huzurevi yeni tarihi takvime yazdı. Bir köşe yazarı da kendi köşesine yazdı: “Doksan yaşında insanın acelesi olmaz, değil mi?”",
    "The home wrote the new date in its calendar. One columnist wrote something as well: “At ninety, what's another few months?”",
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
  "agent.2.title": ["Tanımadığın bir numara", "A number you don't know"],
  "agent.2.body.1": [
    "Gece bir mesaj: “Çalışmanızı hayranlıkla izliyoruz. Yarın akşam yemeği?” İki dakika sonra menajerin aradı: “Büyük kulüp. Ben olsam ütülü gömlek giyerim.”",
    "A message in the night: “We admire your work. Dinner tomorrow?” Two minutes later your agent rang: “It's a big club. I'd wear an ironed shirt.”",
  ],
  "agent.2.A.out": [
    "Yemek güzeldi, adın artık listelerinde. Dönüşte radyoda seni gören bir dinleyici konuşuyordu. {club} yönetimi de radyo dinliyor.",
    "Dinner was good and your name is on their list. On the drive home a caller on the radio described your tie. The {club} board listens to the radio too.",
  ],
  "agent.2.B.out": [
    "“Gömlek dolapta kalsın,” dedin. Sabah başkan kahveni kendi eliyle getirdi. Kimin anlattığı belli değil, sevindiği belli.",
    "“Leave the shirt in the wardrobe,” you said. Next morning the chairman brought your coffee in person. Nobody knows who talked, but somebody was pleased.",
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
    "Sen cümleyi bitirmeden {player} çantasını toplamıştı. Ligdeki sıradaki maçın sonuna kadar yok, ama dönünce yalnız ayakları değil, aklı da burada olacak.",
    "{player} was packed before you had finished the sentence. He's away until after the next league game, but when he's back his head will be where his feet are.",
  ],
  "family.C.label": ["“Profesyonelsin, işine odaklan”", "“You're a professional, focus on your job”"],
  "family.C.out": [
    "{player} başını salladı, çıktı. Aynı akşam menajeri radyodaydı, söz dönüp dolaşıp gelecek transfer dönemine geldi.",
    "{player} nodded and left. That evening his agent was on the radio, and the talk drifted, as if by chance, to the next transfer window.",
  ],
  "family.2.title": ["{player} evini özlüyor", "{player} is homesick"],
  "family.2.body.1": [
    "Hocam, {player} bu aralar idmandan hep en son çıkıyor. Çalışkanlıktan değil: ailesi buraya alışamayıp döndü, evde bekleyen yok. Dün malzemeciyle akşam yemeği yemiş.",
    "Boss, {player} is always the last to leave training these days. It isn't hard work: his family couldn't settle and went back, and nobody is waiting at home. Last night he had dinner with the kit man.",
  ],
  "family.2.A.out": [
    "Kulüp ev buldu, okul buldu, bahçeye salıncak bile kurdu. Ailesi döndü; {player} bugün idmandan ilk çıkan adamdı.",
    "The club found a house, a school and even a swing for the garden. His family are back, and today {player} was the first out of the gate.",
  ],
  "family.2.B.out": [
    "{player} çoktan yola çıktı, ligdeki sıradaki maçtan sonra dönecek. Malzemeci akşam yemeğini tek başına yedi.",
    "{player} is already on his way; he'll be back after the next league game. The kit man had dinner on his own.",
  ],
  "family.2.C.out": [
    "“Tamam hocam,” dedi {player}, idman boyunca da başka bir şey demedi. Öğlen menajeri aradı. Telefon uzun sürdü.",
    "“Yes, boss,” said {player}, and nothing else all session. At lunch his agent rang. It was a long call.",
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
  "interview.2.title": ["Canlı yayında bir koltuk", "An armchair on live television"],
  "interview.2.body.1": [
    "Ülkenin en çok izlenen spor programı seninle canlı yayında röportaj istiyor: bir saat, bir koltuk, arkada da kale boyunda çocukluk fotoğrafın.",
    "The country's most-watched sports show wants an interview with you, live: one hour, one armchair, and behind it a childhood photo of you the size of a goal.",
  ],
  "interview.2.A.out": [
    "İzlenme rekoru kırıldı. Telefonun gece yarısına kadar susmadı; en çok da fotoğraftaki saç kesimini sordular.",
    "Record ratings. Your phone rang until midnight, mostly about the haircut in the photo.",
  ],
  "interview.2.B.out": [
    "Kanal bir saat boyunca boş koltuğu gösterdi. Sen o saatte antrenman sahasındaydın, oyuncular da bunu gördü.",
    "They filmed the empty armchair for a whole hour. You spent it on the training pitch, and the players noticed.",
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
  "referee.2.title": ["Kahvede tuzluk, biberlik ve hakem", "The referee and the salt pots"],
  "referee.2.body.1": [
    "Kahvelerde son maç tuzluk ve biberlikle yeniden oynanıyor, hakem her seferinde yanlış düdük çalıyor. Basın senin hükmünü bekliyor. Federasyon da.",
    "In the cafés they are replaying your last game with salt and pepper pots, and the referee gets it wrong every time. The press are waiting for your verdict. So is the federation.",
  ],
  "referee.2.A.out": [
    "Taraftar sözünü pankarta yazdı. Federasyon da mektuba yazdı, altına para cezasının tutarını ekleyerek.",
    "The fans put your words on a banner. The federation put them in a letter, just above the amount of the fine.",
  ],
  "referee.2.B.out": [
    "Gazeteler sözünü örnek gösterdi, federasyon da memnun. Kahvelerde ise bağıracak bir isim bekliyorlardı.",
    "The papers held you up as an example, and the federation is happy. In the cafés they would rather have had somebody to shout at.",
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
  "advert.2.title": ["Kameraya çorba içer misin?", "Would you eat soup on camera?"],
  "advert.2.body.1": [
    "Bir hazır çorba markası hafta ortasında seninle reklam çekmek istiyor: yarım gün, bir önlük, tek cümle: “Devre arasına yetişir.” Kulübe de pay düşüyor.",
    "An instant soup company wants you for an advert in midweek: half a day, one apron, one line: “Ready before half-time is over.” The club gets a share.",
  ],
  "advert.2.A.out": [
    "Reklam tuttu. Ertesi gün taktik toplantısında sandalyende bir kâse çorba vardı. Üstlenen çıkmadı.",
    "The advert is a hit. At the next team talk there was a bowl of soup on your chair. Nobody has owned up.",
  ],
  "advert.2.B.out": [
    "Önlüğü başka bir hoca giydi. Söylenene göre çorbanın altını da tutturmuş.",
    "The apron went to another manager, who is said to have burnt the soup.",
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
  "youth.2.title": ["{player} kapıyı çalıyor", "{player} is knocking on the door"],
  "youth.2.body.1": [
    "Hocam, bu hafta çift kalede {player} hangi takımdaysa o takım kazandı. Büyükler artık onu kendi tarafına istiyor. Bence hazır. Soru şu: kimin yerine?",
    "Boss, whichever side {player} was on in practice this week won. The senior players have started asking for him when we pick teams. I think he's ready. The question is whose place he takes.",
  ],
  "youth.2.A.out": [
    "{player} teşekkür etti, heyecandan yanlış soyunma odasına girdi. Tribün gençlere bayılır. Ne zaman oynayacağı sana kaldı.",
    "{player} said thank you and walked into the wrong dressing room. The fans love a lad of their own. When he plays is up to you.",
  ],
  "youth.2.B.out": [
    "{player} artık A takımla çalışıyor, bağcıklarını şimdiden dört kez bağladı. Büyükler sıralamayı doğru buldu.",
    "{player} trains with the first team now and has already tied his laces four times. The senior players think that's the right order of things.",
  ],
  "night.C.relapse.title": ["{player} yine gece hayatında", "{player} out on the town again"],
  "night.C.relapse.body": [
    "Yine uzun bir gece, yine bir fotoğraf. Soyunma odası {player} için yeni bir lakap buldu: hocanın gözdesi.",
    "Another late night, another photograph. The dressing room has a new nickname for {player}: the manager's pet.",
  ],
  "night.C.faith.title": ["{player} güvenine karşılık verdi", "{player} repays your faith"],
  "night.C.faith.body": [
    "Bu aralar idmana ilk gelen de son çıkan da {player}. Malzemeci anahtarları ona bırakmayı düşünüyor.",
    "First in and last out at training these days: {player}. The kit man is thinking of giving him the keys.",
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
    "Dünkü çift kalede {player} topu kaptırdı, dönüşü gol oldu. Büyüklerden biri herkesin duyacağı kadar mırıldandı: “Daha erken.”",
    "In yesterday's practice match {player} lost the ball and it ended up in the net. One of the senior players muttered it just loud enough: “Too soon.”",
  ],
  "family.C.always.title": ["{player} menajeriyle görüştü", "{player} has met his agent"],
  "family.C.always.body": [
    "Şehrin dışında sakin bir lokanta, iki saat, iki kahve. {player} gelecek sezonu düşünüyor, menajeri kulüpleri yoklamaya başladı bile.",
    "A quiet restaurant out of town, two hours, two coffees. {player} is thinking about next season, and his agent has already started ringing round.",
  ],
};

/** Each event can be told as either of two stories, which have the same answers. */
export const storyKey = ({ id, story }: { id: string; story?: 2 }): string => (story ? `${id}.${story}` : id);

/**
 * Looks at the table's own entries only, so a name that every object inherits, such as "toString",
 * is not mistaken for a text. Two callers depend on it: a letter leaves out the second paragraph
 * where there is none ("night.body.2" exists, "nephew.body.2" does not), and an episode switches
 * to ".body.none" only where that wording has been written.
 */
export const hasDilemmaText = (key: string): boolean => Object.hasOwn(texts, key);

/** Whoever's name is not known any more is "the player". */
export function dilemmaText(key: string, values: TextValues = {}): DualTextMarker {
  const known: TextValues = { player: dualText("oyuncu", "the player"), ...values };
  // An entry is a pair in the fixed order Turkish, English, spread into the first two arguments;
  // swapping the two in the table would swap the languages on screen. An unknown key has no pair
  // to spread and throws a TypeError, so optional texts must be checked with hasDilemmaText first.
  // Placeholders can carry a grammatical case, as in {player:gen} or {club:abl}, so a changed
  // sentence has to keep the form that its Turkish suffix needs.
  const text = dualWith(...texts[key]!, known);
  return values["player"] === undefined ? mapDualText(text, capitaliseSentences) : text;
}

const capitaliseSentences = (text: string, language: UiLanguage): string =>
  text.replace(/(?<=^|[.!?] )\p{Ll}/gu, (letter) => letter.toLocaleUpperCase(languageTag(language)));
