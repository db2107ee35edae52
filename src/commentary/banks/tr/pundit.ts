export const pundit = {
  /** what a side is after, while this is not the last match */
  AIM_SOON: {
    title: ["{tm} şampiyonluk yarışında. Artık kötü bir günün telafisi yok."],
    promotion: ["{tm} üst lige çıkmak istiyor, sezon da bitmek üzere."],
    survival: ["{tm} ligde kalmak için oynuyor, sezon da bitmek üzere. Her puan altın."],
  },
  BUSY_GK: [
    "{who} {n} kurtarış yaptı. Boş durmadı.",
    "{n} kurtarış oldu. {who} daha sakin bir gün isterdi.",
    "{n} kurtarış. {who:gen} eldivenleri parasını çıkarıyor.",
    "{who} {n} top kurtardı, işim yoktu diyemez.",
  ],
  CARDS: [
    "{who} sarı kartlı, her müdahaleden önce düşünmek zorunda.",
    "Sarı kart sayısı {n}. Hakemin <kalemine iş düştü|defteri doluyor>.",
  ],
  /** of a man who has to defend */
  CARDS_DUEL: ["{who:gen} kartı var. Ben rakip hoca olsam hep onun üstüne oynarım."],
  /** of a man who plays on a flank */
  CARDS_FLANK: ["{who:gen} kartı var. Ben rakip hoca olsam o taraftan gelirim."],
  /** in the first hour */
  CARDS_EARLY: ["Hakem her şeye göz yummuyor, iki takım da bunu biliyor."],
  /** while the last one is still an early one */
  CARDS_FIRST: ["Erken sarı kart gören, ayağını koymadan iki kez düşünür."],
  /** of a referee who has shown a few by then */
  CARDS_MANY: [
    "Hakem kartı cebinde saklamıyor. Ayakta kalmak en iyisi.",
    "Ben bu hakemle şansımı zorlamazdım.",
  ],
  /** of a side with several, and eleven men */
  CARDS_FULL: ["{tm} kartlara dikkat etmeli. Eksik kalırlarsa iş çok zorlaşır."],
  CORNERS: [
    "{tm} {n} korner kullandı, rakibi {m}. Duran toplara dikkat.",
    "{tm} kornerlerde {n}-{m} önde. İlk topa iyi çıkarsa buradan gol bulur.",
  ],
  CREATOR: [
    "{who} arkadaşlarına {n} şut hazırladı. <Arkadaşları ona bir kahve borçlu|Top ona gelince oyun hareketleniyor>.",
    "{n} şutta son pas {who:abl} geldi. <Hep o pası arıyor|Topu nereye atacağını biliyor>.",
  ],
  CROSSES: [
    "{tm} {n} orta yaptı. İyi bir tanesi yeter.",
    "Orta sayısı {n}. {tm} için yol <kanatlardan|kenardan> geçiyor.",
    "{tm} {n} kez ortaladı. Ben arka direğe bir adam koyardım.",
  ],
  DEFENCE: [
    "{tm} rakibinden {n} top fazla kazandı, mücadelesi yerinde.",
    "{tm} topu kaybedince herkes geri almak için çalışıyor.",
    "{tm} ikili mücadelelerde önde. Bu iş yürek ister.",
  ],
  /** of a side that is well ahead in it */
  DEFENCE_CLEAR: ["Kazanılan toplarda {tm} {n} farkla önde. Bunun için çok koşmak lazım."],
  /** of a side that is told to press */
  DEFENCE_PRESS: ["{tm} topun peşini bırakmıyor, rakibinden {n} top fazla kazandı."],
  /** of a side that has conceded nothing */
  DEFENCE_TIGHT: [
    "{tm} <derli toplu|disiplinli> savunuyor, {opp} boşluk bulmakta zorlanıyor.",
    "{tm:loc} savunmayla orta saha birbirine yakın. Topu bu yüzden çabuk kazanıyorlar.",
  ],
  DRY: {
    poss: [
      "Top ayaklarında ama pozisyon az. {tm} ileride daha cesur olmalı.",
      "Yüzde {pct} topla oynama var, gol yok. {tm} net pozisyon bulmakta zorlanıyor.",
      "{tm} topu <iyi çeviriyor|güzel dolaştırıyor> ama ceza sahasına koşan az.",
      "Topa sahip olmak yetmiyor. {tm:dat} son pas lazım.",
    ],
    shots: [
      "{n} şut var, gol yok. {tm} son vuruşu daha bulamadı.",
      "{tm} {n} kez vurdu, gol gelmedi. Böyle devam ederse gelir.",
    ],
    /** while nobody has scored */
    shotsAll: ["{tm:abl} {n} şut, {opp:abl} {m}. Hiçbiri gol olmadı."],
    cross: [
      "{n} orta var, gol yok. {opp} bunlarla başa çıkıyor, {tm} ortadan da denemeli.",
      "{tm} {n} orta yaptı ama gol yok. Bir de yerden çevirmeyi denesinler.",
    ],
    corner: [
      "{n} korner, gol yok. {tm} <birini kısa kullanabilir|başka bir şey denemeli>.",
      "{tm} {n} kornerden gol çıkaramadı. İyi bir orta bunu değiştirir.",
    ],
  },
  FIRST_GOAL: [
    "{who} bu sezon ligde siftah yaptı.",
    "{who:gen} bu sezon ligdeki ilk golü, iyi moral olacak.",
    "{who} ligde ilk golünü attı. Her oyuncu o ilk golü bekler.",
    "{who:gen} bu sezon ligde golü yoktu, artık var. Üstünden bir yük kalktı.",
  ],
  FOULED: [
    "{who:dat} {n} faul yapıldı. <Epey darbe aldı|Yarın bunu hisseder>.",
    "{who} {n} kez faulle durduruldu, her seferinde ayağa kalktı.",
  ],
  FOULER: [
    "{who} {n} faul yaptı, kartı yok. <Şansını zorluyor|Bir sonraki sarı olabilir>.",
    "{who} {n} faul yaptı. Kulübeden biri onu uyarsın.",
  ],
  HALF: ["Bence ilk yarıda {tm} daha iyiydi.", "{tm} daha tehlikeliydi. {opp} buna bir çare bulmalı."],
  /** of a side that is not ahead */
  HALF_SCORE: ["Skora bakmadan söylüyorum, {tm} oyunda bir adım öndeydi."],
  /** of opponents who are not ahead */
  HALF_ANSWER: [
    "{tm} daha tehlikeliydi. {opp} ikinci yarıda daha fazlasını ister.",
    "{opp} soyunma odasında birkaç şeyi düzeltmeli.",
  ],
  /** where neither side made more of it */
  HALF_EVEN: [
    "İki takım da birbirine üstünlük kuramadı. İkinci yarıda <küçük bir hata|bir duran top> yeter.",
    "Terazi dengede. Kim önce cesaret ederse maç onun olur.",
  ],
  /** of a side that was far better, and is well ahead */
  HALF_FAR: [
    "{tm} bundan iyi bir ilk yarı oynayamazdı.",
    "İlk yarıda {tm} açık ara daha etkiliydi. {opp} ikinci yarıda çok daha iyi oynamalı.",
  ],
  /** while there is something to play for */
  HALF_OPENS: ["İkinci yarıyı merak ediyorum. <Yorgunluk gelince alan çıkar|Kulübe fark yaratabilir>."],
  /** chances even, but one side leads */
  HALF_TAKEN: ["Pozisyonlar birbirine yakındı, önde olan {tm}."],
  /** where the ball was shared as well */
  HALF_TAKEN_EVEN: ["Oyunda fark yok, skorda var. {opp} bunu biliyor."],
  OFFSIDES: [
    "{tm} {n} kez ofsayta düştü. <Koşular erken başlıyor|Pas daha erken gelmeli>.",
    "{tm} {n} kez ofsaytta kaldı. {opp} buna itiraz etmez.",
  ],
  ON_TARGET: [
    "{tm:abl} {n} şutta {m} isabet. <Daha iyisini yapabilirler|Kale arkasındaki fotoğrafçılar dikkat etsin>.",
    "{tm} {n} kez denedi, isabet {m}. <Kaleciyi çalıştırmak lazım|Önce kaleyi bulmak lazım>.",
  ],
  ON_TARGET_GOOD: [
    "{tm} {n} şut attı, {m} isabet var. İyi bir oran bu.",
    "{tm:gen} {n} şutundan {m} tanesi kaleyi buldu. Çoğu takım buna razı olur.",
  ],
  /** of shots that the keeper has had to save */
  ON_TARGET_SAVED: ["{tm} {n} şut attı, {m} isabet var. Kaleciyi iyi çalıştırdılar."],
  /** before a figure, before an opinion */
  OPEN: {
    fact: ["Notlarıma baktım,", "Bir not düşeyim:", "Dikkatimi çeken şu:", "Şuna dikkat:"],
    opinion: ["Bakın,", "Söylemeden geçmeyeyim,", "Şimdi bakın,", "Şöyle söyleyeyim:", "Bir şey söyleyeyim,"],
  },
  PASSER: [
    "{n} pasın {m} tanesi yerini buldu. {who} <topu iyi kullanıyor|topu kolay kaybetmiyor>.",
    "{who:gen} {n} pasından {m} tanesi isabetli. Takım ona güveniyor.",
  ],
  /** of the man with the most passes of the match */
  PASSER_MOST: ["{who} {n} pas denedi, {m} tanesi isabetli. Top hep ondan geçiyor."],
  PASS_ACC: [
    "Pas isabeti {tm:loc} yüzde {pct}, {opp:loc} yüzde {m}. <Arada fark var|Top {tm:loc} daha rahat>.",
    "{tm} yüzde {pct}, {opp} yüzde {m} pas isabetiyle oynuyor. <Fark büyük|Sahada da görülüyor>.",
  ],
  /** of a side that has more of the ball as well */
  PASS_KEEP: [
    "Paslarda yüzde {pct} ile yüzde {m}. {tm} topu saklıyor, {opp} <çabuk kaybediyor|hemen geri veriyor>.",
  ],
  POSS: [
    "{tm} topu dolaştırıyor, {opp} daha çok koşuyor. Kovalamak yorar.",
    "{opp} şu ana kadar topu daha az gördü, her hücumu iyi kullanmalı.",
  ],
  /** of opponents who hardly have the ball */
  POSS_ALONE: ["{opp} topu kazanınca <çabuk kaybediyor|uzun süre tutamıyor>, top yine {tm:dat} geliyor."],
  /** of opponents who sit back and are not behind */
  POSS_PLAN: [
    "{tm} yüzde {pct} topla oynuyor. {opp} bundan rahatsız görünmüyor.",
    "{opp} topu bırakmış, alanı kapatıyor. Bu da bir plan.",
  ],
  /** of a side that is not behind */
  POSS_CONTROL: ["Yüzde {pct} topla oynama. Tempoyu {tm} belirliyor."],
  QUIET: [
    "{who} bugün <çok az top aldı|oyunun dışında kaldı>. {opp} savunması onunla pek uğraşmadı.",
    "{who:dat} top gelmiyor. <Biraz geriye gelip almalı|Yanına bir arkadaş lazım>.",
  ],
  /** when there is hardly time to draw up plans */
  RED_LATE: [
    "Soyunma odasına giden yol şimdi çok uzun, herkes de ona bakıyor.",
    "Maçın sonunda sakin kalmak lazım. O hareketine çok üzülecek.",
  ],
  RED_TALK: ["Bu karttan sonra iki hoca da planını yenileyecek."],
  /** against eleven */
  RED_TALK_SHORT: [
    "{tm} şimdi birbirine yakın oynamalı. İlk beş dakika çok önemli.",
    "{opp} oyunu kanatlara açmalı. Koşturdukça boşluk çıkar.",
    "Eksik kalan takım <bazen daha iyi savunur|bazen daha çok koşar>. {tm} buna tutunacak.",
    "{tm} topu alınca acele etmemeli, ayakta tutup dinlenmeli.",
  ],
  SEASON_GOALS: [
    "{who:gen} bu sezon ligde {n} golü var.",
    "{who:gen} ligdeki {n}. golü bu, onu da deftere yazdı.",
    "{who:gen} ligde {n} golü oldu, bu da ona güven verir.",
    "{who} ligde {n} gol attı, her birini hatırlar.",
    "{who} ligdeki gol sayısını {n} yaptı.",
    "{who} bu sezon ligde {n} gol attı, daha fazlasını ister.",
  ],
  SECOND_HALF: [
    "İlk dakikalarda {tm} nasıl oynayacak, ona bakıyorum. Devrede ne konuşulduğu orada belli olur.",
    "İkinci yarının ilk beş dakikasında uyanık olacaksın.",
    "Bakalım hocalar devrede yerleşimi değiştirdi mi.",
  ],
  SHOOTER: [
    "{who} {n} şut attı. <Aklı hep kalede|Denemeyi seviyor>.",
    "{who} {n} kez vurdu. <Kimsenin vur demesini beklemiyor|Vurmaktan çekinmiyor>.",
    "Vurmayan atamaz. {who:abl} {n} şut geldi.",
  ],
  SHOTS: ["{tm} şutlarda {n}-{m} önde. Daha çok deniyor."],
  /** of a side that is well ahead in them */
  SHOTS_CLEAR: ["{tm} {n} şut attı, {opp} {m}. <Daha çok deneyen belli|Şut atmak bedava>."],
  SHOTS_CLOSE: ["Bir yanda {n} şut, öbür yanda {m}. Arada fark yok denecek kadar az."],
  SHOTS_NONE: [
    "{opp} daha şut atamadı. <{tm} savunması iyi çalışıyor|{tm} kaleye yaklaştırmıyor>.",
    "{tm} {n} şut attı, {opp} hiç. <{opp} ileride top tutamıyor|{opp} bir yolunu bulmalı>.",
  ],
  STAR: [
    "Bugün sahada {who:abl} iyisi yok.",
    "Maçın adamı için benim oyum şimdilik {who}.",
    "{who} <bugün çok iyi|bugün farkını gösteriyor>. Gözünüzü ayırmayın.",
    "Bugün {who:abl} öğrenecek çok şey var.",
    "{who} bugün iyi gününde.",
  ],
  /** who is often on the ball */
  STAR_SOUGHT: ["Arkadaşları sıkışınca topu {who:dat} veriyor. Takım kimin iyi olduğunu bilir."],
  STATE: {
    /** goalless, with hardly a shot */
    careful: ["İki takım da şu sıralar fazla risk almıyor.", "Kimse ilk hatayı yapan olmak istemiyor."],
    level: [
      "Bu skorda her hata çift yazılır.",
      "Eşitliği çoğu zaman küçük bir hata bozar.",
      "Dengeyi <bir duran top|tek bir iyi pas> bozabilir.",
      "Maç hâlâ açık, bir gol çok şeyi değiştirir.",
    ],
    lead: [
      "{tm} önde, acele etmesine gerek yok.",
      "{tm} skoru aldı, şimdi topu tutmalı. Kolay savunma böyle olur.",
      "Öne geçen takım kendiliğinden geri çekilir. {tm} buna dikkat etmeli.",
      "Rakip gelmek zorunda, {tm} arkada alan bulacak.",
    ],
    leadNext: ["{tm} <skora mı yatacak, üstüne mi gidecek|skoru mu koruyacak, gol mü arayacak>, göreceğiz."],
    trail: [
      "{tm} geride, artık daha çok adamla hücum etmeli.",
      "{tm} sabırlı olmalı. Acele eden takım topu kaybeder.",
      "{tm:dat} <ceza sahasında adam|ikinci toplar> lazım.",
      "{tm} risk alacak ama arkasını da düşünmeli.",
      "{tm} bir gol bulursa stadın havası değişir.",
    ],
    late: [
      "Kulübenin değeri bu dakikalarda belli olur.",
      "Bu bölümde basit oynayacaksın, kaybettiğin her top bir koşu daha demek.",
      "Hangi hocaya sorsanız, maçın en uzun dakikaları bunlar.",
      "Artık dikkat önemli. Bir an saate bakarsın, adamın kaçar.",
    ],
    /** nobody can turn it round any more */
    over: [
      "Maçın sonucu belli. Ben şimdi kim geri koşuyor, ona bakıyorum.",
      "Bundan sonra önemli olan, maçı sakatlanmadan bitirmek.",
      "Gol yemekten kim nefret ediyor, böyle dakikalarda anlaşılır.",
    ],
    /** while the season is long */
    overSoon: ["Sonuç belli ama ilk on bir için oynayanlar var."],
    early: [
      "Sonuç çıkarmak için daha erken.",
      "<Kim topu istiyor|Orta sahada kim öne çıkacak>, ona bakıyorum.",
      "Savunmaların ilk paslarına bakıyorum. Heyecan orada belli olur.",
      "Oyun daha oturmadı, herkes yerini arıyor.",
    ],
  },
  STORY: {
    derby: [
      "Derbide kâğıt üstündeki güce bakılmaz.",
      "Derbide ilk müdahale <hep sert olur|çok şey anlatır>. Hakemin işi zor.",
      "Bu maç bir hafta önce berberde başlar.",
      "Derbiyi kazananın keyfi bütün sezon sürer.",
    ],
    townDerby: ["İki takımın taraftarı aynı iş yerinde çalışıyor. Kaybeden bir ay boyunca kahve ısmarlar."],
    top: ["Ligin iki iyi takımı karşı karşıya. Ben güzel bir maç bekliyorum."],
    /** of two that can still change places */
    topClose: ["{tm} ligde {n}, {opp} {m}. Yukarısı için önemli bir maç."],
    /** of two that are both after the same prize */
    topRace: [
      "İki takımın da gözü yukarıda. Kazanan çok şey kazanır.",
      "Şampiyonluk yarışı <böyle maçlarda|bu puanlarla> belli olur.",
    ],
    bottom: [
      "{tm} ligde {n}, her puana ihtiyacı var.",
      "Aşağılarda oynamak zordur, {tm} ilk dakikaları hatasız geçmeli.",
      "Alt sıralarda <oyuna değil puana|önce puana> bakılır. {tm} bunu biliyor.",
      "Ligde kalmak isteyen takım böyle maçları kazanmalı.",
    ],
    gap: [
      "{tm} puan tablosunda rakibinin {n} puan önünde. <Sahada bunun yeri yok|Sahada sıfır sıfır başlıyorlar>.",
      "Tabloya göre {tm} {n} puan önde. Ama tablo sahaya çıkmıyor.",
      "Aralarında {n} puan var. Bunun ilk yarıda unutulduğunu çok gördüm.",
    ],
    /** of a gap that can still close */
    gapClose: [
      "İki takım arasında {n} puan var. {opp} farkı kapatmak istiyor.",
      "{opp} bugün kazanırsa {n} puanlık fark azalır. Bunun için buradalar.",
    ],
    /** in the last rounds, of a side that can still win the league */
    title: ["{tm} kulübesinde bugün bir kulak öbür statlarda. Şampiyonluk yarışı böyledir."],
    promotion: ["{tm} üst ligin kokusunu aldı. Şimdi eller ayaklar titremeyecek."],
    survival: ["{tm} soyunma odasında bu hafta rahat uyuyan yoktur. Düşmemek için oynuyorlar."],
    /** of a side for which this match can settle it */
    winTitle: [
      "{tm} bugün kazanırsa şampiyon. Bu kadar basit, bu kadar zor.",
      "Şampanyalar soğutuldu. {tm:dat} bir galibiyet yetiyor.",
    ],
    winUp: ["{tm} bugün kazanırsa üst ligde. Böyle bir gün bütün sezon beklenir."],
    winSafe: ["{tm} bugün kazanırsa ligde kalıyor. Sonra rahat bir uyku."],
    loseDown: [
      "{tm} bugün kaybederse ligden düşüyor. Böyle günde bacaklar ağırlaşır.",
      "{tm} bugün kaybetmemeli, yoksa küme düşüyor. Bir puan umudu yaşatır.",
    ],
    /** in the last round */
    loseDownLast: ["{tm} bugün kaybederse küme düşüyor. Bundan ağır maç olmaz."],
    won: [
      "{tm} istediğini çoktan aldı. Bugün keyfine oynuyor.",
      "{tm} işini bitirdi, bayram sürüyor. Bakalım bacaklar buna ne diyecek.",
    ],
    lost: ["{tm} küme düştü bile. Bugün gururu için oynuyor."],
    pointTitle: ["{tm} bugün bir puan alırsa şampiyon."],
    pointUp: ["{tm} bugün bir puan alırsa üst ligde."],
    pointSafe: ["{tm} bugün bir puan alırsa ligde kalıyor."],
    mustWin: ["{tm} bugün kazanmak zorunda. Beraberlik bile küme düşürüyor."],
    formGood: [
      "{tm:gen} son karnesi {form}. Kendine güvenen bir takım.",
      "{tm} formda geliyor: {form}.",
      "Son karne: {form}. {tm} kazanmaya alıştı.",
    ],
    formBad: [
      "{tm} zor günler geçiriyor: {form}.",
      "{tm:gen} son karnesi {form}. Bir galibiyet çok şeyi değiştirir.",
      "Son karne: {form}. {tm} bugün bunu tersine çevirmek istiyor.",
    ],
    cup: ["Kupada lig sıralamasına bakılmaz.", "Kupa sürprizi sever, kimse favori değildir."],
    /** of a tie in one match */
    cupOnce: ["Kaybeden eleniyor, yarını yok bu işin."],
    semi: [
      "Yarı finalde kaybedeni kimse hatırlamaz.",
      "Finale bu kadar yaklaşınca bacaklar ağırlaşır. Sakin kalan gider.",
    ],
    euro: [
      "Avrupa gecesi başka olur.",
      "Lig aşamasında <her puan|her gol> sıralamayı değiştiriyor.",
      "Buradaki sonuçlar ülke puanına da yazılıyor.",
    ],
    /** while it is still in reach */
    euroTarget: ["İlk sekiz doğrudan son on altıya kalıyor. Hedef orası."],
    /** where nobody has said so yet */
    firstOfTwo: ["Bu ilk maç, daha rövanşı var.", "Yüz seksen dakikalık bir eşleşme bu, daha ilk maçtayız."],
    /** of any tie over two */
    legFirst: ["Tur bu gece kazanılmaz ama kaybedilebilir.", "İlk maçta iyi bir skor, rövanşın yarısıdır."],
    legSecond: [
      "İlk maçın skoru hâlâ geçerli, önemli olan toplam skor.",
      "Rövanşta ne zaman risk alacağını bileceksin.",
      "Toplamda eşitlik olursa uzatma var, sonra penaltılar.",
    ],
    /** of the side that won it */
    firstLeg: [
      "İlk maçı {tm} {sc} kazanmıştı. {opp} bu gece gol aramak zorunda.",
      "{opp} ilk maçta {sc} yenildi. Bu gece {tm} savunmasını aşmaları lazım.",
    ],
    firstLegLevel: [
      "İlk maç {sc} bitmişti, tur hâlâ ortada.",
      "İlk maçta skor {sc} idi. Her şey bu geceye kaldı.",
    ],
    conti: [
      "Grupta dört takım var, ilk ikisi devam ediyor.",
      "Bu kupada deplasman <uzun yol|yorgunluk> demek. İçeride kazanmak lazım.",
      "Grupta kaybedilen puanın telafisi zor.",
      "Grupta averaj da önemli, önde olan takım durmamalı.",
    ],
    contiFirst: [
      "İlk maçta gol yememek çok önemli.",
      "Ev sahibi fark ister, konuk umudunu rövanşa taşımak ister.",
    ],
    contiSecond: [
      "Bu gece takımlardan biri kupaya veda edecek.",
      "İlk maçta ne olduysa oldu, iş burada bitecek.",
      "Toplam skoru aklından çıkarmadan oynayacaksın.",
    ],
    contiSingle: [
      "Tek maç, tarafsız saha. <Ev sahibi avantajı yok|Seyirci avantajı yok>.",
      "Kaybeden bu gece eve dönüyor.",
      "Rövanşı yok, her şey bugün.",
    ],
    final: [
      "Finalin telafisi yok. <Doksan dakika|Gerekirse yüz yirmi dakika> her şeyini vereceksin.",
      "Kupa tünelin ağzında duruyordu. Yanından geçersin, dokunmazsın. Uğursuzluktur.",
      "Finaller oynanmaz, kazanılır. On yıl sonra kimse sana güzel oynadın mı diye sormaz.",
    ],
  },
  SUBS: [
    "{who} diri girdi, ilk dakikalarda bunu kullanmalı.",
    "{who} nereye geçti, ona bakıyorum. Hocanın planı orada.",
    "{oth} artık dinlenebilir, koşma sırası {who:loc}.",
    "{tm} için zamanında bir değişiklik.",
    "Sonradan giren oyuncu için ilk pas önemlidir. {who} basit oynasın.",
    "Rakip şimdi {who:dat} alışmak zorunda.",
  ],
  TACKLER: [
    "{who} {n} top kazandı, takımı için çok değerli.",
    "{n} kez topu geri kazandı {who}. <Her takıma böyle biri lazım|Arkadaşlarını rahatlatıyor>.",
    "{who} {n} kez topu söküp aldı. Buna beste yapılmaz ama yapılmalı.",
    "{n} top kazandı {who}. Ona karşı oynamak zor iş.",
    "{who} her yerden çıkıyor, {n} top kazandı.",
  ],
  /** who has not scored */
  TACKLER_UNSEEN: ["Maç özetine girmez ama {who} {n} top kazandı."],
  TACTIC: [
    "{tm:gen} savunmasıyla orta sahası arasındaki mesafeye bakıyorum. Düzenli takım oradan anlaşılır.",
    "{tm} topu kaybedince <ilk beş saniyeyi|kimin koştuğunu> izliyorum. Çok şey anlatır.",
  ],
  /** with full-backs, and told to attack */
  TACTIC_BACKS: ["{tm:loc} bekler ileri çıkıyor. Arkaları {opp} için fırsat."],
  /** only of two plans that do */
  TACTIC_DIFFER: ["{tm} ile {opp} farklı planlarla oynuyor. Bakalım hangisi tutacak."],
  /** while there is long to go */
  TACTIC_EARLY: ["{f} dizilişinde orta saha çok koşar. {tm} bunu doksan dakika yapabilecek mi?"],
  /** of a style that has a name */
  TACTIC_PLAN: ["{tm:gen} planı belli: {st}."],
  /** of a side that is told to press */
  TACTIC_PRESS: ["{tm} pres yapacaksa birlikte çıkmalı, yoksa {opp} aradan geçer."],
  /** of eleven men */
  TACTIC_SHAPE: ["{tm} {f} oynuyor, en azından kâğıt üstünde."],
  XG: ["İyi pozisyonların çoğu {tm:gen}.", "{tm} pozisyona daha kolay giriyor."],
  XG_FAIR: [
    "{tm} <iyi pozisyonlara girdi|pozisyonlarını buldu> ve öne geçti. Skor hak edilmiş.",
    "{tm} önde ve bunu hak etti.",
  ],
  /** of shots that mostly come from far out */
  XG_FAR: ["İyi pozisyonlar {tm:gen}. {opp} daha çok uzaktan deniyor."],
  /** of the side that leads */
  XG_FAR_AHEAD: ["{tm} <yakından|iyi yerlerden> vuruyor, {opp} <uzaktan|zor yerlerden>. Fark burada."],
  /** of a side without a goal */
  XG_DRY: ["Bu pozisyonlarla {tm} çoktan gol bulmalıydı."],
  /** of one that has scored */
  XG_MORE: ["Bu pozisyonlarla {tm} daha çok gol atmalıydı."],
  XG_UNDER: [
    "{tm} son vuruşlarda biraz daha iyi olsa skor başka olurdu.",
    "{tm} pozisyona giriyor, bitiremiyor. Böyle maçlarda pişman olursun.",
  ],
};
