/*
 * Holds the sentences about transfers, coaches, boards and players, and turns a key from this
 * table into one finished sentence. Under a key stands a list of pairs, Turkish first and English
 * second, which say much the same with different jokes. The tellers of the people stories choose
 * the keys and supply the values; tellPeople then picks one pair by number and hands it to
 * translateWith. A name in a Turkish sentence can carry a mark after a colon for the case it needs
 * there, as in {from:abl} {club:dat}, where the English has plain {from} and {club}. {place:th} is
 * used in both languages.
 */
import { type TextValues, translateWith, type Wordings } from "../../../i18n/translate_with.ts";

/** Transfers, coaches, boards and players, in Turkish and English. */
export const peopleTexts = {
  "transfer.title": [
    ["{who:dat} yeni forma: {club}", "New shirt for {who}: {club}"],
    ["{club}, {who:acc} kadrosuna kattı", "{club} bring in {who}"],
    ["{from:abl} {club:dat}: {who}", "From {from} to {club}: {who}"],
    ["{club} aradığını buldu: {who}", "{club} get their man: {who}"],
    ["{who} artık {club} oyuncusu", "{who} now belongs to {club}"],
  ],
  "transfer.title.dear": [
    ["{fee}: {who:gen} etiketi", "{fee}: the price of {who}"],
    ["{club}, {who} için {fee} ödedi", "{club} pay {fee} for {who}"],
    ["{club} kasayı açtı: {who}, {fee}", "{club} get the chequebook out: {who}, {fee}"],
    ["{who} ucuza gitmedi: {fee}", "{who} does not come cheap: {fee}"],
  ],
  "transfer.title.loan": [
    ["{who} kiralık olarak {club:loc}", "{who} joins {club} on loan"],
    ["{club}, {who:acc} kiraladı", "{club} borrow {who}"],
    ["Geçici adres {club}: {who} kiralık", "A temporary home at {club}: {who} on loan"],
  ],
  "transfer.title.free": [
    ["{club} serbest oyuncu {who:acc} aldı", "{club} sign free agent {who}"],
    ["{who} artık kulüpsüz değil: {club}", "{who} has a club again: {club}"],
    ["Telefon çaldı, {who} açtı: {club}", "The phone rang and {who} answered: {club}"],
  ],
  "transfer.text": [
    [
      "İmzalar atıldı: {who}, {fee} karşılığında {from:abl} {club:dat} geçti.",
      "The ink is dry: {who} moves from {from} to {club} for {fee}.",
    ],
    [
      "El sıkışıldı: {who}, {fee} karşılığında {from:abl} {club:dat} geçti.",
      "Hands have been shaken: {who} moves from {from} to {club} for {fee}.",
    ],
    [
      "{from} ile {club} {fee} üzerinden anlaştı: {who} yeni kulübünde.",
      "{from} and {club} have settled on {fee}: {who} has a new club.",
    ],
    [
      "{from} {fee} aldı, {club} {who:acc}. İki taraf da kârlı çıktığını söylüyor.",
      "{from} get {fee}, {club} get {who}. Both say they had the better of the deal.",
    ],
    [
      "{club} {who} için {from} ile {fee} üzerinden anlaştı. Forması çoktan basıldı.",
      "{club} have agreed {fee} with {from} for {who}. His shirt has already been printed.",
    ],
    [
      "{who}, {from} soyunma odasına veda etti: {club} {fee} ödüyor.",
      "{who} says goodbye to the {from} dressing room: {club} are paying {fee}.",
    ],
  ],
  "transfer.text.clause": [
    [
      "{club}, {who:gen} sözleşmesindeki {fee} serbest kalma bedelini ödedi. {from:dat} soran olmadı.",
      "{club} have paid the {fee} release clause in the contract of {who}. Nobody had to ask {from}.",
    ],
  ],
  "transfer.text.no-fee": [
    ["{who}, {from:abl} {club:dat} bonservissiz geçti.", "{who} moves from {from} to {club} without a fee."],
    [
      "{who}, {from:abl} {club:dat} gitti, kasadan kuruş çıkmadı.",
      "{who} goes from {from} to {club}, and not a penny changes hands.",
    ],
    [
      "{who} artık {club} oyuncusu. {from:dat} bir teşekkür kaldı.",
      "{who} now plays for {club}. All that {from} get is a thank-you.",
    ],
    [
      "{club} kapıyı açtı, bonservis sormadı: {who} {from:abl} geldi.",
      "{club} opened the door, nobody asked for a fee: {who} comes from {from}.",
    ],
  ],
  "transfer.text.free": [
    [
      "{club}, serbest oyuncu {who} ile anlaştı. Masanın karşısında pazarlık edecek kulüp yoktu.",
      "{club} have agreed terms with free agent {who}. There was no club across the table to haggle with.",
    ],
    [
      "{who} kulüpsüzdü, artık değil: {club} ile imzaladı.",
      "{who} had no club. Now he has signed for {club}.",
    ],
    [
      "{who} için bekleyiş bitti: dolapta artık {club} forması asılı.",
      "The waiting is over for {who}: the shirt on his hook says {club}.",
    ],
    [
      "{club}, serbest oyuncu {who} ile el sıkıştı. Bonservis yok, bir imza yetti.",
      "{club} have shaken hands with free agent {who}. No fee, a signature was enough.",
    ],
    [
      "{who} dün kulüpsüzdü. Bugün {club} ile antrenmanda.",
      "Yesterday {who} had no club. Today he trains with {club}.",
    ],
  ],
  "transfer.text.loan": [
    ["{who}, {from:abl} {club:dat} kiralık gitti.", "{who} has moved from {from} to {club} on loan."],
    ["{from}, {who:acc} bir süreliğine {club:dat} bıraktı.", "{from} have lent {who} to {club}."],
    [
      "{who} kiralık olarak {club:loc}. {from:loc} dolabı duruyor.",
      "{who} is on loan at {club}. {from} are keeping his locker free.",
    ],
    [
      "{club} aradığı takviyeyi {from:loc} buldu: {who}, kiralık.",
      "{club} have found help at {from}: {who}, on loan.",
    ],
  ],
  "transfer.then.loan-fee": [["Kiralama bedeli {fee}.", "The loan fee is {fee}."]],
  "transfer.then.loan": [
    ["Yeni takımından beklediği basit: oynamak.", "What he wants from his new team is simple: to play."],
    [
      "Yeni takımından beklediği basit: çok dakika, az kulübe.",
      "What he wants from his new team is simple: more grass, less bench.",
    ],
    ["Bavulda kramponlar en üstte.", "His boots are at the very top of the suitcase."],
    ["Ödünç oyuncunun tek kuralı var: her dakikayı kullan.", "A man on loan has one rule: use every minute."],
    [
      "Sözleşmesi bir kulüpte, forması ötekinde.",
      "His contract belongs to one club, his shirt to the other.",
    ],
  ],
  "transfer.text2.rumour": [
    [
      "Okurlarımız şaşırmadı, ilk burada okudular.",
      "Regular readers will not be surprised: it was in this paper first.",
    ],
  ],

  "digest.title": [
    ["Küçük puntoyla transferler: {n}", "Transfers in the small print: {n}"],
    ["{who} ve diğerleri: kim nereye gitti?", "{who} and the others: who went where?"],
    [
      "Pazarın geri kalanı: {who} {club:dat}, gerisi içeride",
      "The rest of the market: {who} to {club}, and more inside",
    ],
  ],
  "digest.text": [["Ayrıca yer değiştiren: {list}.", "Also on the move: {list}."]],
  "digest.text.more": [
    ["Ayrıca yer değiştiren: {list} ve {more} isim daha.", "Also on the move: {list} and {more} more."],
  ],

  "rumour.title": [
    ["Duyduk ki {buyer}, {who:acc} istiyor", "They say {buyer} want {who}"],
    ["{buyer:gen} gözü {who:loc}", "{buyer} have their eye on {who}"],
    ["{who} ile {buyer}: duman var, ateş yok", "{who} and {buyer}: smoke, no fire yet"],
    ["{buyer}, {who} için kapıyı yokladı", "{buyer} come knocking for {who}"],
    ["Kulislerde bir ad: {who}. Soran {buyer}", "Whispers in the corridors: {buyer} are asking about {who}"],
  ],
  "rumour.text": [
    [
      "Kulağımıza geldi: {buyer}, {club} oyuncusu {who} için harekete geçti. Pazarlık {fee} civarında başlar.",
      "Word reaches us that {buyer} have made a move for {who} of {club}. Talks would start at around {fee}.",
    ],
    [
      "Kuşlar söyledi: {buyer}, {club} oyuncusu {who} için harekete geçti. Pazarlık {fee} civarında başlar.",
      "A little bird says that {buyer} have made a move for {who} of {club}. Talks would start at around {fee}.",
    ],
    [
      "Menajerlerin telefonu susmuyor: {buyer}, {club} oyuncusu {who} için arıyor. Pazarlık {fee} civarında başlar.",
      "The agents' phones won't stop ringing: {buyer} are asking about {who} of {club}. Talks would start at around {fee}.",
    ],
    [
      "{buyer} gözlemcisi {club} tribününde artık yabancı değil. Defterinde {who} yazıyor, yanında da {fee}.",
      "A scout from {buyer} is no longer a stranger in the stands of {club}. His notebook says {who} and, beside the name, {fee}.",
    ],
  ],
  "rumour.text2.own": [
    [
      "Son sözü yönetim ve teknik heyet söyleyecek.",
      "The last word belongs to the board and the coaching staff.",
    ],
    [
      "Oyuncuya sorduk. Gülümsedi, sıradaki maçı anlattı.",
      "We asked the player. He smiled and talked about the next game.",
    ],
    [
      "Gerçekten teklif gelirse ilk kulüp öğrenir, biz değil.",
      "If a bid really does come, the club will know before we do.",
    ],
  ],
  "rumour.text2.other": [
    [
      "Kulüpten resmî açıklama yok. Yalanlama da yok.",
      "No official word from the club so far. No denial either.",
    ],
    [
      "Menajerinin masaya oturmaya hazır olduğu söyleniyor.",
      "His agent, they say, is ready to sit down and listen.",
    ],
    [
      "Belki bir şey çıkar, belki çıkmaz. Söylemesi bizden.",
      "Something may come of it, or nothing. We only pass it on.",
    ],
    ["İki kulübü de aradık. Telefonu açan olmadı.", "We rang both clubs. Nobody picked up."],
    [
      "Dedikodunun ömrü kısa olur. Bakalım bu ne kadar yaşayacak.",
      "Rumours don't live long. Let's see how this one does.",
    ],
    [
      "Taraftar forumlarında imza çoktan atıldı. Gerçek hayatta kalem daha masada.",
      "On the fans' forums he has already signed. In real life the pen is still on the table.",
    ],
  ],

  "abroad-move.title": [
    ["Çok konuşulacak transfer: {who}, {club}", "A move to talk about: {who} to {club}"],
    ["{who}, {club} ile imzaladı", "{who} signs for {club}"],
    ["{who:gen} yeni adresi {club}", "A new address for {who}: {club}"],
    ["{from} vedalaştı: {who} {club:dat} gidiyor", "{from} say goodbye: {who} is off to {club}"],
  ],
  "abroad-move.text": [
    [
      "{who} {age} yaşında ve yeni bir soyunma odasında: {from:abl} {club:dat} geçti.",
      "{who} is {age} and has a new dressing room to get to know: he has moved from {from} to {club}.",
    ],
    [
      "{from:abl} {club:dat}: {who} {age} yaşında bavul topladı.",
      "From {from} to {club}: {who} has packed his bags at {age}.",
    ],
    [
      "{who} ({age}) {from} formasını katladı, {club} formasını giydi.",
      "{who}, {age}, has folded his {from} shirt and put on the one from {club}.",
    ],
    [
      "{from} {who:acc} özleyecek, {club} tanıyacak. Yaşı {age}.",
      "{from} will miss {who}, {club} will get to know him. He is {age}.",
    ],
    [
      "{age} yaşındaki {who}, {from:abl} sonra şansını {club:loc} deniyor.",
      "At {age}, {who} leaves {from} to try his luck at {club}.",
    ],
  ],

  "coach.title.appointed": [
    ["{club:gen} yeni hocası {next}", "{club} name {next} as manager"],
    ["{next}, {club:gen} başına geçti", "{next} takes charge at {club}"],
    ["{club} kararını verdi: {next}", "{club} make up their minds: it's {next}"],
    ["Taktik tahtası artık {next:loc}: {club}", "{next} gets the tactics board at {club}"],
  ],
  "coach.title.left": [
    ["{who}, {club:dat} veda etti", "{who} says goodbye to {club}"],
    ["{club:loc} {who} dönemi kapandı", "A chapter closes at {club}: {who} is gone"],
    ["{who} {club:loc} odasını topladı", "{who} clears the desk at {club}"],
  ],
  "coach.title.sacked": [
    ["{club}, {who:acc} gönderdi", "{club} sack {who}"],
    ["Yollar ayrıldı: {club} ve {who}", "Parting of the ways: {club} and {who}"],
    ["Kıyamet koptu, {who} gitti: {club}", "Uproar at {club}: {who} is out"],
    ["{club:loc} fatura {who:dat} kesildi", "{who} pays the price at {club}"],
    ["Kapı gösterildi: {club}, {who} ile devam etmiyor", "Shown the door: {club} part with {who}"],
  ],
  "coach.text.appointed": [
    [
      "{club} teknik direktörlüğe {next:acc} getirdi. Takım, taktik tahtası ve bütün şehrin fikirleri artık ona emanet.",
      "{club} have appointed {next} as manager. With the job come the team, the tactics board and the opinions of a whole town.",
    ],
    [
      "{next} artık {club} teknik direktörü. Kapıdaki isim değişti, beklentiler aynı.",
      "{next} is the new {club} manager. The name on the door has changed, the expectations have not.",
    ],
    [
      "{club} {next} ile anlaştı. Önce ilk idman, hemen ardından ilk şikâyet.",
      "{next} is the new {club} manager. First comes the first training session, then the first complaint.",
    ],
    [
      "{club:loc} takım {next:dat} emanet. Şehirdeki herkes ilk on biri çoktan kurdu, sıra hocada.",
      "{next} takes over the team at {club}. Everybody in town has already picked the first eleven; now it's the manager's turn.",
    ],
    [
      "{club:loc} hocanın sandalyesine {next} oturdu. Rahat sandalyedir, maç günleri hariç.",
      "{next} takes the manager's chair at {club}. A comfortable chair, except on matchdays.",
    ],
  ],
  "coach.text.left": [
    ["{who} artık {club:loc} görevde değil.", "{who} has left the job at {club}."],
    ["{who} ile {club} artık ayrı yollarda.", "{who} and {club} are going their separate ways."],
    ["{who}, {club:loc} son antrenmanını yaptırdı.", "{who} has taken the last training session at {club}."],
    ["{who}, {club} tesislerinin anahtarını bıraktı.", "{who} has handed in the keys at {club}."],
  ],
  "coach.text.sacked": [
    [
      "{club} yönetimi teknik direktör {who} ile yollarını ayırdı.",
      "The {club} board has parted company with manager {who}.",
    ],
    [
      "{club} yönetimi toplandı, {who} görevden alındı.",
      "The {club} board met, and {who} is no longer manager.",
    ],
    [
      "{club:loc} kısa bir toplantı, uzun bir sessizlik: {who} ile devam edilmiyor.",
      "A short meeting and a long silence at {club}: {who} has been dismissed.",
    ],
    [
      "{who} sabah idmanı planlamıştı. {club} yönetiminin planı başkaydı.",
      "{who} had plans for training. The {club} board had other plans.",
    ],
    [
      "{who} kulüpten son kez çıktı. {club} otoparkında bir yer boşaldı.",
      "{who} has left the ground for the last time. There is a space free in the {club} car park.",
    ],
  ],
  "coach.then.after": [["{next}, görevi {who:abl} devralıyor.", "{next} takes over from {who}."]],
  "coach.then.place": [
    ["Geriye {place:th} sıradaki bir takım kaldı.", "Left behind: a team in {place:th} place."],
    ["Yeni gelene miras: {place:th} sıra.", "The inheritance: {place:th} place."],
    ["Tablo o gün {place:th} sırayı gösteriyordu.", "On that day the table said {place:th}."],
    ["Takım {place:th} sıradaydı.", "The team were {place:th} at the time."],
  ],
  "coach.then.next": [
    ["Yeni teknik direktör {next}.", "The new manager is {next}."],
    ["Anahtarlar {next:loc}.", "The keys go to {next}."],
    ["Yerine {next} geldi.", "{next} takes over."],
    ["Düdük artık {next:loc}.", "From now on {next} has the whistle."],
  ],
  "coach.then.assistant": [
    ["Takım şimdilik yardımcı antrenöre emanet.", "For now the assistant takes training."],
  ],

  "hotseat.title": [
    ["{who:gen} koltuğu sallanıyor", "The hot seat gets hotter for {who}"],
    ["{club:loc} sabır azalıyor", "Patience is wearing thin at {club}"],
    ["Yönetim katında ışıklar sönmüyor: {club}", "Boardroom lights stay on late at {club}"],
    ["{who} için her maç sınav", "Every game is a test for {who}"],
    ["{who} ile {club}: nereye kadar?", "{who} and {club}: how much longer?"],
  ],
  "hotseat.text": [
    ["{club:gen} gidişatı yönetimi düşündürüyor.", "The form of {club} worries the board."],
    [
      "{club} yönetimi son maçlardan sonra pek konuşmuyor. Bu iyiye işaret değil.",
      "The {club} board have gone quiet after the last few games. That is seldom a good sign.",
    ],
    [
      "{club} yönetimi bu sezondan daha fazlasını bekliyordu.",
      "The {club} board had expected more from this season.",
    ],
  ],
  "hotseat.text.place": [
    [
      "{place:th} sıradaki {club:gen} gidişatı yönetimi düşündürüyor.",
      "The form of {club}, in {place:th} place, worries the board.",
    ],
    [
      "{club} {place:th} sırada, yönetim kurulu da bu ara sık toplanıyor.",
      "{club} are {place:th}, and the board has been meeting rather often.",
    ],
    [
      "{place:th} sıra, {club} yönetiminin aklındaki yer değildi.",
      "{place:th} place is not what the {club} board had in mind.",
    ],
    [
      "{club} yönetimi {place:th} sıraya bakıyor, beğenmiyor.",
      "The {club} board sees {place:th} place and doesn't like it.",
    ],
  ],
  "hotseat.then": [
    [
      "Otoparktan yemekhaneye tek soru var: {who} ne kadar kalır?",
      "From the car park to the canteen there is one question: how long will {who} stay?",
    ],
    [
      "{who} için bir sonraki maç, bir öncekinden daha önemli.",
      "For {who} the next game matters more than the last one.",
    ],
    [
      "{who} için “tam destek” açıklaması yapılmadı. Eskiler bunu iyiye yorar.",
      "Nobody has announced full support for {who} yet. Old hands take that as a good sign.",
    ],
    [
      "{who} idmanda sakindi. Etrafındakiler o kadar değil.",
      "{who} looked calm at training. The others looked less so.",
    ],
    ["{who} artık maçtan maça yaşıyor.", "{who} is living from game to game."],
  ],

  "unrest.title.fallen": [
    ["Krizdeki favori: {club}", "A favourite in crisis: {club}"],
    ["{club:loc} bütün ışıklar kırmızı", "Red lights everywhere at {club}"],
    [
      "Ligde {n} maç, sıfır galibiyet, bin soru: {club}",
      "{n} league games, no win, a thousand questions: {club}",
    ],
  ],
  "unrest.title.low": [
    ["{club} tribününde isyan", "Revolt in the stands at {club}"],
    ["Taraftarın sabrı taştı: {club}", "{club} supporters have had enough"],
    ["{n} yenilgi {club} tribününe yetti", "{n} defeats are enough for the {club} fans"],
  ],
  "unrest.text.fallen": [
    [
      "Ligde {n} maçtır galibiyet yok, yer {place:th} sıra: {club} bu sezona başka planlarla girmişti. Taraftar yönetimden cevap bekliyor.",
      "{n} league games without a win, {place:th} place: {club} had other plans for this season. The fans want answers from the board.",
    ],
    [
      "{club} {place:th} sırada, son {n} lig maçında galibiyet yok. Tribün artık skora değil, şeref tribününe bakıyor.",
      "{club} are {place:th}, with no win in {n} league games. The fans no longer watch the scoreboard. They watch the directors' box.",
    ],
    [
      "{club} {n} lig maçıdır kazanamıyor, yeri {place:th} sıra. Taraftar eskiden yeni forvet isterdi, şimdi yeni yönetim istiyor.",
      "{club} have gone {n} league games without a win and lie {place:th}. The fans used to ask for a new striker. Now they ask for a new board.",
    ],
    [
      "Sezon başında {club} için zirve konuşuluyordu. Şimdi {place:th} sıradalar ve ligde {n} maçtır kazanamıyorlar. Tribün hesabı yönetime soruyor.",
      "When the season began, the talk at {club} was of the top. Now they are {place:th}, without a win in {n} league games, and the fans blame the board.",
    ],
  ],
  "unrest.text.low": [
    [
      "Üst üste {n} yenilgi ve {place:th} sıra, {club} taraftarına yetti. Maçtan sonra tribün yönetimi istifaya çağırdı.",
      "{n} defeats in a row and {place:th} place were enough for the supporters of {club}. After the game they called on the board to resign.",
    ],
    [
      "{place:th} sıra ve üst üste {n} yenilgi: {club} tribünü maçtan sonra dağılmadı, yönetime seslendi.",
      "{place:th} place and {n} defeats in a row: after the game nobody left the {club} stands. They had a word for the board.",
    ],
    [
      "{club} yine kaybetti: üst üste {n} yenilgi, {place:th} sıra. Son düdükte takım değil, yönetim yuhalandı.",
      "{club} lost again: {n} defeats in a row, {place:th} place. At the final whistle the boos were not for the team but for the board.",
    ],
    [
      "Üst üste {n} yenilgi, {place:th} sıra: {club} taraftarı maçtan sonra kapıda bekledi. Yönetim arka kapıyı kullandı.",
      "{n} defeats in a row, {place:th} place: the {club} fans waited at the gate after the game. The board used the back door.",
    ],
    [
      "{club} {place:th} sırada ve {n} maçtır kaybediyor. Son düdükte tribün sırtını sahaya, yüzünü protokole döndü.",
      "{club} are {place:th} and have lost {n} in a row. At the final whistle the fans turned their backs on the pitch and faced the directors' seats.",
    ],
    [
      "{club} tribününde beyaz mendiller: {n} yenilgi ve {place:th} sıra. Mendiller takıma değil, yönetime sallandı.",
      "White handkerchiefs in the {club} stands: {n} defeats running and {place:th} place. They were waved at the board, not at the team.",
    ],
  ],

  "board.title.high": [
    ["{who:dat} tam destek", "Full backing for {who}"],
    ["Rüzgâr {club:gen} arkasında", "{club} have the wind in their sails"],
    ["{who} ile yönetim arasında hava açık", "Clear skies between {who} and the board"],
    ["Başkanlık katında keyifler yerinde: {club}", "All smiles in the {club} boardroom"],
  ],
  "board.title.low": [
    ["Yönetim saatine bakıyor", "The board is looking at its watch"],
    ["{club:loc} gözler {who:loc}", "At {club} all eyes are on {who}"],
    ["{who} için kritik haftalar", "Decisive weeks for {who}"],
    ["{club} başkanı bu ara az konuşuyor", "The {club} chairman has gone quiet"],
  ],
  "board.text.high": [
    [
      "Böyle bir serinin ardından başkanın teknik direktör {who} için tek cümlesi var: aynen devam.",
      "After a run like this the chairman has two words for manager {who}: carry on.",
    ],
    [
      "Yönetim kurulu bu hafta teknik direktör {who} adını hiç anmadı. O katta bundan büyük iltifat yok.",
      "The board did not even discuss manager {who} this week. Up there, that counts as the highest praise.",
    ],
    [
      "Teknik direktör {who} sorulunca başkan yalnızca gülümsedi ve son sonuçları gösterdi.",
      "Asked about manager {who}, the chairman only smiled and pointed at the results.",
    ],
  ],
  "board.text.low": [
    [
      "Kulübe yakın kaynaklara göre yönetim gidişattan memnun değil. Önümüzdeki maçlar teknik direktör {who} için belirleyici olacak.",
      "People close to the club say the board does not like where this is going. A lot hangs on the next few games for manager {who}.",
    ],
    [
      "Yönetim kurulunun bu haftaki ilk gündemi son sonuçlardı. Teknik direktör {who} için artık her puan önemli.",
      "Recent results came first on the board's agenda this week. From here on every point counts for manager {who}.",
    ],
    [
      "Başkana teknik direktör {who} soruldu, o havadan sudan konuştu. Kulüpte herkes sıradaki sonucu bekliyor.",
      "Asked about manager {who}, the chairman talked about the weather. Everyone at the club is waiting for the next result.",
    ],
  ],

  "unhappy.title": [
    ["{who} oynamak istiyor", "{who} wants to play"],
    ["Telefonda {who:gen} menajeri var", "On the phone: the agent of {who}"],
    ["{who} kulübeyi ezberledi", "{who} knows the bench by heart"],
  ],
  "unhappy.text": [
    [
      "Bu sezon oynadığı maç sayısı: {n}. {who} için az, diyor menajeri. Bir şey değişmezse gitmek isteyebilir.",
      "Appearances this season: {n}. Not enough for {who}, says his agent. If nothing changes, he may ask to leave.",
    ],
    [
      "{who} antrenmana ilk gelen, maç günü tribünden izleyen. Oynadığı maç sayısı: {n}. Menajeri sabırlarının bitmek üzere olduğunu söylüyor.",
      "{who} is first at training and watches on matchday. Appearances so far: {n}. His agent says their patience is running out.",
    ],
  ],
  "wantaway.title": [
    ["{who} gitmek istiyor", "{who} wants out"],
    ["Bir ayağı kapıda: {who}", "One foot out of the door: {who}"],
  ],
  "wantaway.text": [
    [
      "{club:gen} yıldızı {who} böyle bir sezon hayal etmemişti. Transfer döneminde ayrılmak istediği konuşuluyor.",
      "This is not the season that {who}, the star of {club}, had in mind. The talk is that he wants a move in the transfer window.",
    ],
    [
      "{who} için {club} formasıyla hayaller ve lig tablosu uyuşmuyor. Yakınları, ayrılmaya sıcak baktığını söylüyor.",
      "What {who} dreamed of at {club} and what the table says do not match. People close to him say he would not mind a move.",
    ],
  ],

  "injury.title": [
    ["{club:dat} kötü haber: {who} sakat", "Bad news for {club}: {who} is injured"],
    ["{who} {n} hafta yok", "{who} out for {n} weeks"],
    ["{club}, {who:acc} bekleyecek: {n} hafta", "{club} face a wait for {who}: {n} weeks"],
    ["{who} sahadan sağlık odasına", "{who} swaps the pitch for the treatment table"],
  ],
  "injury.text": [["{club} oyuncusu {who} sakatlandı.", "{who} of {club} is injured."]],
  "injury.text.named": [
    ["{club} oyuncusu {who} sakatlandı ({injury}).", "{who} of {club} is injured ({injury})."],
    [
      "{club} doktorunun yeni hastası {who}: {injury}.",
      "The {club} doctor has a new patient: {who} ({injury}).",
    ],
    [
      "{who} ({club}) sağlık ekibine emanet: {injury}.",
      "{who} of {club} is in the hands of the medical team: {injury}.",
    ],
    ["{club} kadrosundan bir isim eksildi: {who} ({injury}).", "{club} are a man short: {who} ({injury})."],
  ],
  "injury.then": [
    [
      "Dönüşü yaklaşık {n} hafta sonra bekleniyor. Geçmiş olsun.",
      "He is expected to be out for about {n} weeks. Get well soon.",
    ],
    [
      "Yaklaşık {n} hafta yok. Takım arkadaşları onu tribünde görecek.",
      "He will be out for about {n} weeks. His team-mates will know where to find him: in the stand.",
    ],
    [
      "Önünde yaklaşık {n} hafta var; fizyoterapistler programı şimdiden duvara astı.",
      "He has about {n} weeks ahead of him, and the physios have already pinned up the plan.",
    ],
    [
      "Doktorların hesabı yaklaşık {n} hafta. Oyuncunun hesabı, her zamanki gibi, daha kısa.",
      "The doctors say about {n} weeks. The player, as players do, says fewer.",
    ],
    [
      "Yaklaşık {n} hafta evde. Kanepeyle tanışmak için bol vakit var.",
      "About {n} weeks at home: he and his sofa will get to know each other.",
    ],
    [
      "Topla yeniden buluşması yaklaşık {n} haftayı bulur.",
      "It will be about {n} weeks before he kicks a ball again.",
    ],
  ],
} as const;

/**
 * The wordings of a key don't use the same placeholders, so the values must cover the whole list
 * and not just the sentence one has in mind: "board.title.low" has a wording with no placeholder,
 * one with {club} and {who}, one with {who} and one with {club}. The compiler checks the key but
 * not this. A new wording should therefore keep to the values its teller already passes; {place}
 * in an injury title, for example, would have nothing to fill it. Adding or moving wordings also
 * changes which one a given number picks.
 */
export function tellPeople(text: keyof typeof peopleTexts, values: TextValues, number: number): string {
  // A key such as "transfer.text.clause" has a tuple of one pair, "coach.title.sacked" one of
  // five. Wordings is the common type that lets the next line index and spread them alike; the
  // annotation does nothing at run time.
  const wordings: Wordings = peopleTexts[text];
  // Numbers beyond the end of the list start again from its beginning: 13 with the five wordings
  // of "coach.title.sacked" gives index 3, the one about paying the price. The number must be
  // whole and zero or more, and a key must keep at least one wording, or the index finds no pair
  // and the spread throws. Spreading the pair fills the Turkish and the English argument by
  // position, so a pair written the other way round would still compile and show readers the wrong
  // language.
  return translateWith(...wordings[number % wordings.length]!, values);
}
