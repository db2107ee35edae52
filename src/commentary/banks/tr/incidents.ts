/** Injuries, blunders, freak goals, tactical changes, extra time and the shoot-out. */
export const incidents = {
  injury: [
    "{who} yerde kaldı, sağlık ekibi sahaya giriyor.",
    "{tm} için kötü haber: {who} kenara işaret etti.",
    "Oyun durdu, {who} acı içinde. {tm} kulübesi sedye istiyor.",
    "{who} devam edemeyecek gibi görünüyor. Sedye sahada.",
  ],
  injuryPlaysOn: [
    "{who} yerde kaldı, sağlık ekibi sahaya giriyor.",
    "{who} darbe aldı, zor kalktı ama sahada.",
    "Oyun durdu, {who} tedavi görüyor. Devam etmek istiyor.",
    "{who} topallıyor ama {tm} onu oyunda tutuyor.",
  ],
  punditInjury: [
    "Önce geçmiş olsun. Umarım ciddi bir şey yoktur.",
    "{tm} için plan değişti. Hoca yeniden düşünmek zorunda.",
    "{who} hemen kenara baktı, oyuncu kendini bilir.",
  ],
  punditInjuryPlaysOn: [
    "Önce geçmiş olsun. Umarım ciddi bir şey yoktur.",
    "{tm} kulübesinin gözü onda. İlk koşusunda belli olur.",
    "Sert bir darbeydi. Bakalım koştukça açılacak mı?",
  ],
  keeperGift: ["{gk} topu rakibe verdi", "{gk:gen} pası doğruca {tm:dat} gitti"],
  /** from the fourth on */
  manyGoals: ["{who} için {n}. gol!", "Yine {who}! Bugün {n} golü var!"],
  /** a free kick that the wall has stopped */
  wall: [
    "{who} vurdu, baraj görevini yaptı!",
    "{who} baraja takıldı!",
    "{who:gen} frikiği <barajdan döndü|barajda kaldı>.",
  ],
  /** right after another one */
  anotherCorner: ["{tm} bir korner daha kullanacak.", "{tm} ileride kalıyor. Bir korner daha."],
  /** a ball meant for somebody else, which nobody touched */
  strayGoal: [
    "{who} kale önüne gönderdi, kimse dokunamadı, top doğruca ağlarda, GOOOL!",
    "{who} arkadaşını arıyordu, ağları buldu, GOOOL!",
  ],
  punditStrayGoal: [
    "O top içeride birine atılmıştı. Kaleci bir dokunuş bekledi, o dokunuş gelmedi.",
    "Topu oraya gönderirsen bazen kimsenin dokunması gerekmez.",
  ],
  attack: [
    "{tm} artık öne çıkacak. Kenardan gelen işaret belli: hücum!",
    "{tm} hatlarını öne taşıyacak, gol arıyor.",
    "{tm} artık daha çok risk alacak, bekler de ileri çıkacak.",
    "{tm} teknik direktörü takımını ileri çağırıyor.",
  ],
  allIn: [
    "{tm} kulübesinden tek emir var artık: herkes ileri!",
    "{tm:loc} geride yalnız stoperler kalacak. Her şeyi göze aldılar!",
    "{tm} artık ne varsa ileri sürecek. Bakalım ne getirecek.",
  ],
  defend: [
    "{tm} geriye yaslanacak, skoru korumak istiyor.",
    "{tm} kulübesi ceza sahasının önünde boş alan istemiyor.",
    "{tm:loc} kimsenin acelesi yok artık.",
    "{tm} kararını verdi, bundan sonra tek gollük farkı koruyacak.",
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
  "pressing-": ["{tm} <presi azalttı|daha az basacak>, <biraz nefes alacaklar|oyuncular gücünü saklayacak>."],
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
  "directness+": [
    "{tm} <daha dik oynayacak|uzun toplara dönecek>, <adres ileri uç|top çabuk ileri gidecek>.",
  ],
  "directness-": ["{tm} <kısa pasa dönecek|topu yere indirecek>, <uzun top yok|oyunu geriden kuracak>."],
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
    "{who} köşeyi buldu. Gol!",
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
  /** before the next kick of the shoot-out */
  mustScore: ["{tm} atmak zorunda, kaçarsa her şey biter.", "Bu top girmezse {tm} için yol bitti."],
  toWin: ["{tm} atarsa iş tamam!", "Bu vuruş gol olursa kazanan {tm}!"],
  cupWon: [
    "{tm} kupanın sahibi! Birazdan kaptan kaldıracak!",
    "Kupa {tm:gen}! Sahada ağlayan koca koca adamlar var!",
    "Bu geceyi unutmayın, kupa {tm:gen}!",
  ],
};
