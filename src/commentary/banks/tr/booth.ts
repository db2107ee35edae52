/**
 * Holds the Turkish wording for the exchanges between commentator and pundit and for the
 * commentator's frame, as plain data grouped by match situation. Names, scores and minutes stand
 * in braces, and a tag after a colon, as in {tm:abl}, marks the Turkish case the name needs there,
 * so a suffix typed by hand would not fit every team. Angle brackets hold alternatives split by
 * bars: the first home line in ATMOS has three, then two, giving six wordings. HT, FT and FT_POINT
 * lines carry no closing punctuation, unlike full sentences elsewhere. CommentaryBanks takes its
 * keys from the Turkish banks, so renaming one here reaches other languages.
 */
export const booth = {
  AGAINST_RUN: ["Bastıran {opp}, atan {tm}!", "Oyunun gidişine ters bir gol. {opp} oyuncuları şaşkın."],
  /** of a side's first goal */
  AGAINST_RUN_ONCE: ["{tm} aradığı golü buldu."],
  ASK: [
    "Ne dersiniz hocam?",
    "Hocam, sizin gözünüze ne çarpıyor?",
    "Şu ana kadar ne gördünüz hocam?",
    "Sizden dinleyelim hocam.",
    "Siz nasıl görüyorsunuz hocam?",
    "Söz sizde hocam.",
    "Sahada ne görüyorsunuz?",
    "Yorumunuzu alalım hocam.",
  ],
  ASK_ON: {
    poss: ["Top daha çok {tm:loc} hocam, buna ne dersiniz?", "Hocam, topa sahip olma için ne dersiniz?"],
    shots: ["{tm} daha çok şut atıyor hocam, gol yakın mı?", "Şutlarda durum nedir hocam?"],
    target: ["Hocam, şutların isabeti nasıl?"],
    xg: ["Gol pozisyonlarını nasıl buluyorsunuz hocam?", "Hocam, pozisyonların kalitesine ne dersiniz?"],
    pass: ["Hocam, paslarda bir fark var mı?", "Topla hangi takım daha rahat hocam?"],
    cross: ["{tm:gen} kanat oyununu nasıl buluyorsunuz hocam?"],
    corner: ["Kornerler çoğaldı hocam, ne dersiniz?", "Hocam, kornerlerden bir şey çıkar mı?"],
    star: ["Hocam, sizce sahanın en iyisi kim?", "Bugün kimi beğeniyorsunuz hocam?"],
    player: ["Hocam, hangi oyuncuyu konuşalım?", "Siz bu maçta kimi izliyorsunuz hocam?"],
    gk: ["Hocam, kaleciler için ne dersiniz?", "Kalecilere iş düşüyor hocam, nasıl buluyorsunuz?"],
    cards: ["Hocam, faullere ve kartlara ne dersiniz?"],
    tactic: ["Hocam, taktik olarak ne görüyorsunuz?"],
    state: [
      "Hocam, maçın bu bölümü için ne dersiniz?",
      "Gidişat nasıl hocam?",
      "Hocam, maçı nasıl görüyorsunuz?",
    ],
  },
  /** before he speaks of how they mean to play */
  ASK_PLANS: ["Takımların oyununda neye dikkat ediyorsunuz hocam?"],
  ATMOS: {
    home: [
      "{h} taraftarı <ayakta|hiç susmuyor|marş söylüyor>, ses <sahaya iniyor|müthiş>.",
      "Kale arkası <zıplıyor|bayrak sallıyor|şarkı söylüyor>, {h} <taraftarının sesi gür|tribünü canlı>.",
      "Davullar <çalıyor|hızlandı>, {h} tribünü <alkışla eşlik ediyor|takımını çağırıyor>.",
      "{h} tribünü takımına <destek veriyor|sahip çıkıyor|inanıyor>.",
      "Tribünler <canlı|coşkulu|gürültülü>, {h} taraftarı takımını ateşliyor.",
    ],
    away: [
      "{a} taraftarı <sesini duyuruyor|coşkulu|susmuyor>.",
      "{a} tribününden <tezahürat|şarkılar> geliyor.",
      "{a} taraftarının sesi sahaya iniyor.",
    ],
    homeTrail: [
      "{h} tribününde <homurtu|sabırsızlık|huzursuzluk> var.",
      "{h} taraftarı <daha fazlasını|gol|cevap> bekliyor, <ıslıklar başladı|ses azaldı>.",
      "{h} tribünü <gol diye bağırıyor|takımını ateşlemeye çalışıyor>.",
    ],
    homeLead: [
      "{h} tribününde <şarkılar var|keyifler yerinde|atkılar havada>.",
      "{h} taraftarı <şarkı söylüyor|her pası alkışlıyor|keyifli>, takımları önde.",
    ],
    /** of more than one goal */
    homeSafe: ["{h} tribünü <rahat|mutlu>, skor istedikleri gibi."],
    awayLead: [
      "Şimdi {a} tribünü <daha gür|şarkı söylüyor>, {h} taraftarı <sessiz|sadece izliyor>.",
      "{a} taraftarı <keyifli|bayram ediyor>, {h} tribünü <düşünceli|sustu>.",
    ],
    derby: [
      "Derbide gürültü <hiç dinmiyor|çok yüksek>, <düdük zor duyuluyor|kulaklar çınlıyor>.",
      "İki tribün birbirine <laf yetiştiriyor|şarkıyla cevap veriyor>.",
      "Tribünler bu maçı sahadakiler kadar <yaşıyor|oynuyor>.",
    ],
    neutral: [
      "Tribünler ikiye bölünmüş, <iki renk var|bir yan coşkulu, öbür yan daha coşkulu>.",
      "Tarafsız sahada <büyük maç havası|çok güzel bir hava> var.",
    ],
    late: [
      "Tribünde <oturan kalmadı|herkes ayakta>, <gözler saatte|heyecan dorukta>.",
      "Bütün stat <ayakta|nefesini tuttu>.",
    ],
  },
  /** the last word on what was at stake */
  END: {
    champion: ["{tm} şampiyon! Bu gece kimse erken yatmaz!", "İşte bu kadar! Ligin şampiyonu {tm}!"],
    up: ["{tm} üst ligde! Üstü açık otobüsü hazırlayın!", "Başardılar! {tm} üst lige çıktı!"],
    safe: [
      "{tm} ligde kaldı! Duyduğunuz ses, rahat bir nefes.",
      "Korku bitti. {tm} gelecek sezon da bu ligde.",
    ],
    down: ["{tm} küme düştü. Çimden kalkamayanlar var.", "{tm} için bu ligde yol bitti. Küme düştüler."],
    waits: ["{tm} şimdi öbür statlardan gelecek haberi bekliyor."],
    ahead: ["{tm} artık {opp:gen} {pts} önünde."],
    /** of a side that has not won */
    stillAhead: ["{tm} hâlâ {opp:gen} {pts} önünde."],
    level: ["{tm} ile {opp} artık aynı puanda."],
    lastDay: [
      "Bu, ligde sezonun son düdüğüydü.",
      "Ligde perde kapandı. Bu sezonu birlikte izledik, teşekkürler.",
    ],
    firstWin: ["{tm} lige üç puanla başladı.", "İlk haftadan üç puan. {tm} lige iyi girdi."],
    firstDraw: ["İki takım da lige bir puanla başladı."],
    legAhead: ["{tm} rövanşa önde gidiyor.", "İlk maç {tm:gen}, son söz rövanşın."],
    legLevel: ["Her şey rövanşa kaldı.", "İlk maçta kazanan yok. Karar rövanşın."],
    toFinal: ["{tm} finalde!", "{tm} finale gidiyor! Bir maç kaldı, o da kupa için!"],
  },
  FT: {
    draw0: ["Gol yok, kazanan da yok", "İki kaleci de gol yemedi", "Golsüz bir maç"],
    draw: [
      "Kazanan yok",
      "Yenişemediler",
      "İki takım da sahadan beraberlikle ayrılıyor",
      "Attılar, yediler, ortada buluştular",
    ],
    drawLate: ["{tm} pes etmedi, eşitliği son dakikalarda buldu", "{tm} için gol geç geldi ama geldi"],
    /** of a side that was two down, or more */
    drawBack: ["{n} farktan döndü {tm}, hepsini geri aldı"],
    thriller: ["Bol gollü, unutulmayacak bir maç", "Bilet parası helal olsun", "Bu maça doyum olmadı"],
    win: [
      "{tm} kazandı",
      "Kazanan {tm}",
      "{tm} istediği sonucu aldı",
      "Soyunma odasında müziği bugün {tm} seçecek",
    ],
    big: ["{tm} bugün kimseye acımadı", "{tm} rahat bir galibiyet aldı"],
    /** of a big win that the chances bear out */
    farBetter: ["{tm} çok üstündü, skor da bunu gösteriyor"],
    comeback: ["{tm} geriden gelip kazandı", "{tm} geriye düştü, maçı çevirdi"],
    /** of a side that was two down, or still behind after the break */
    farBack: ["Geri dönüş {tm:abl}"],
    late: [
      "{tm} maçı son dakikalarda kazandı",
      "{tm} bekledi, kazandıran golü sonunda buldu",
      "Son sözü {tm} söyledi",
    ],
    derby: ["Derbi {tm:gen}", "{tm} taraftarı yarın işe herkesten erken gider"],
    townDerby: ["Derbiyi {tm} kazandı, şehir bu akşam onların"],
  },
  /** where a draw is worth something */
  FT_POINT: {
    drawLate: ["{tm} sonlarda bir puanı kurtardı"],
    drawBack: ["{tm} {n} farkla gerideydi, yine de puanı aldı"],
  },
  GK_AGAIN: [
    "{gk} kurtarışlarına bir yenisini ekledi.",
    "{tm} <deniyor|vuruyor>, {gk} kurtarıyor.",
    "Bu {n}. kurtarışı!",
  ],
  /** of one who has not been beaten */
  GK_AGAIN_CLEAN: ["{tm} {gk:acc} hâlâ geçemedi."],
  HT: {
    big: ["{tm} için rüya gibi bir devre", "{tm} soyunma odasına farklı önde gidiyor"],
    level0: ["Gol yok", "Kilidi henüz kimse açamadı", "Golsüz bir kırk beş dakika"],
    level: ["Eşitlikle soyunma odasına", "Şimdilik kazanan yok", "Skor dengede, her şey ikinci yarıya kaldı"],
    lead: [
      "{tm} devreyi önde kapattı",
      "Devreye önde giren {tm}",
      "{tm} <önde|avantajlı>, ama önümüzde bir yarı daha var",
      "{tm} soyunma odasına mutlu gidiyor",
    ],
  },
  MAN_UP: [
    "Bir kişi fazla oynamanın faydası! {opp} yetişemedi.",
    "{tm} fazla adamı iyi kullandı.",
    "{opp} eksik oynuyor, boşluk çıktı, {tm} affetmedi.",
  ],
  MISS_AGAIN: ["Biraz daha <isabet|sakinlik> lazım.", "Bugün {n}. isabetsiz vuruşu bu."],
  /** of one who has not scored */
  MISS_AGAIN_DRY: ["<{n}. isabetsiz vuruşu|{n} kez dışarı vurdu>, {who} hâlâ golünü bekliyor."],
  PREDICT: [
    "Bundan sonra gol gelirse {tm:abl} gelir.",
    "{opp} zor dayanıyor. Böyle giderse {tm:abl} gol gelir.",
    "{tm} <çok bastırıyor|üst üste geliyor>. Her an atabilir.",
    "{opp} rakibine çok şut attırıyor. Sıradaki golü onlar yer.",
    "Ben {tm:abl} gol bekliyorum.",
    "{tm:abl} birazdan gol gelir, bunu buraya yazın.",
  ],
  PREDICT_HIT: [
    "Hocam, söylediniz, oldu!",
    "Daha demin {tm} dediniz hocam, gol geldi!",
    "Hocam, sizde bu maçın kaseti mi var?",
    "Yarın hava nasıl olacak hocam, onu da söyleyin!",
    "Hocam, golü {tm} attı, tahmin sizin!",
  ],
  PREDICT_HIT_Y: [
    "Geliyordu, {tm} çok bastırdı.",
    "Tutmayan on tahminimi kimse hatırlamasın yeter.",
    "{tm} gole daha yakındı, <sonunda attı|golünü de buldu>.",
    "Gol havadaydı, sürpriz değil.",
  ],
  PREDICT_MISS: [
    "Hocam, siz {tm} dediniz, gol {opp:abl} geldi!",
    "Gol dediniz hocam, geldi de. Ama öbür kalede!",
    "Golü {tm:abl} bekliyorduk hocam, atan {opp} oldu.",
  ],
  PREDICT_MISS_Y: [
    "Futbol bu, her hafta beni bir kere mahcup eder.",
    "Yüklenen {tm} oldu ama {opp} <affetmedi|anını buldu>.",
    "Baskı {tm:abl} geliyordu ama gol {opp:gen}. Olur böyle şeyler.",
  ],
  PRESSURE: [
    "Bu gol geliyordu!",
    "{tm} bastırdı, bastırdı, golü buldu.",
    "{tm} dakikalardır kaledeydi, sonunda oldu.",
    "{tm} baskının karşılığını aldı.",
  ],
  PUNISH: [
    "Atamayana atarlar!",
    "Az önce {opp} kaçırdı, şimdi {tm} attı.",
    "{opp} kaçırdığı golü arayacak.",
    "{opp} atabilirdi... Gol öbür kalede.",
  ],
  /** to a figure, to an opinion, to a forecast */
  REACT: {
    fact: [
      "Güzel tespit.",
      "Önemli bir ayrıntı.",
      "Bunu unutmayalım hocam.",
      "Orası öyle hocam.",
      "Dersinize iyi çalışmışsınız hocam.",
      "Buna itirazım yok hocam.",
    ],
    opinion: [
      "Haklısınız hocam.",
      "Katılıyorum.",
      "Doğru söylüyorsunuz.",
      "Evet hocam, ben de öyle düşünüyorum.",
      "Hakkınız var hocam.",
    ],
    forecast: ["Bakalım, göreceğiz.", "Emin değilim, bekleyelim.", "Yazdım hocam, unutmam."],
  },
  SUPERSUB: [
    "{who} gireli {n} dakika oldu, golünü attı!",
    "Hoca oyuna aldı, {who} golü attı!",
    "{who} kulübeden geldi ve attı!",
    "Kulübeden tabelaya! {who} girdi ve attı.",
  ],
  TACTIC_PAID: [
    "{tm:abl} önce hamle geldi, sonra gol.",
    "Kenardan talimat geldi, ardından gol de geldi.",
    "{tm} kulübesi bundan fazlasını isteyemezdi.",
  ],
  TIME: {
    goalless: [
      "Dakika {min}, {h}-{a} maçında henüz gol yok.",
      "Dakika {min}, skor <0-0|hâlâ 0-0>.",
      "Ekran başına yeni geçenler için: {h}-{a}, dakika {min}, <gol yok|skor 0-0>.",
      "{h} 0, {a} 0. <Dakika {min}|{min}. dakikadayız>.",
      "{min}. dakikadayız, gol sesi yok.",
    ],
    level: ["Dakika {min}: {h} {sh}, {a} {sa}.", "Dakikalar {min:acc} gösteriyor: {h} {sh}-{sa} {a}."],
    lead: [
      "Dakika {min}, {tm} {sc} önde.",
      "{h} {sh}, {a} {sa}. {opp} <beraberlik golünü|eşitliği> istiyor, dakika {min}.",
      "{min}. dakikadayız, {tm} bir farkla önde.",
      "{tm} {sc} önde, dakika {min}. {opp} <bir gol arıyor|bir gol istiyor>.",
    ],
    big: [
      "Dakika {min}, {tm} {sc} önde. {opp} için <zor|uzun> bir maç.",
      "{h} {sh}, {a} {sa}. {tm} <rahat|birkaç adım> önde, dakika {min}.",
    ],
    late: [
      "Normal sürenin son {left} dakikası: {h} {sh}, {a} {sa}.",
      "Dakika {min}, {h} {sh}-{sa} {a}. <Sona yaklaşıyoruz|Uzatma dakikaları da var>.",
      "Normal sürede {left} dakika kaldı, {h} {sh}-{sa} {a}. <Son bölümdeyiz|Sona geliyoruz>.",
      "Doksana {left} dakika var. {h} {sh}, {a} {sa}.",
    ],
    half: [
      "Yarım saat geride kaldı: {h} {sh}, {a} {sa}.",
      "Otuz dakika oldu, <skor|tabelada> {h} {sh}-{sa} {a}.",
    ],
    hour: [
      "Bir saat geride kaldı: {h} {sh}, {a} {sa}.",
      "Altmış dakika oldu, <skor|tabelada> {h} {sh}-{sa} {a}.",
    ],
    /** in a second leg, over both */
    tieLead: [
      "Dakika {min}, {tm} toplamda {sc} önde.",
      "Bu gece {h} {sh}-{sa} {a}, iki maçın toplamında {tm} {sc} önde.",
      "Dakika {min}. Turda eşitlik için {opp:dat} {n} gol lazım.",
      "{min}. dakikadayız. Toplam skor {sc}, önde olan {tm}.",
    ],
    tieLevel: [
      "Dakika {min}, toplam skor {sc}.",
      "Bu gece {h} {sh}, {a} {sa}. Turda eşitlik var.",
      "{min}. dakikadayız, iki maçın toplamında fark yok.",
    ],
  },
  /** while it can still be needed */
  TIME_CUSHION: ["{min}. dakikadayız, {tm} {sc} önde. Bu fark az değil."],
  /** of a score that has stood for a while */
  TIME_STILL: {
    level: ["{h} {sh}-{sa} {a}, dakika {min}. <Eşitlik sürüyor|Maç ortada>."],
    lead: ["{tm} {min}. dakikada tek farklı üstünlüğünü koruyor."],
  },
};
