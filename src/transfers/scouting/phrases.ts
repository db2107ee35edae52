/*
 * Holds the Turkish and English phrases that a scout's report is put together from, and the rules
 * on which of them may stand together. A caller first asks for the places that are allowed, picks
 * one of them, and hands that number back to a text function, which translates the phrase. A place
 * is an index into one list, so it is good only for the same attribute or grade it was asked for.
 * Strengths and weaknesses are pieces that the caller builds into a sentence, while first words
 * are whole sentences and stand alone. The tables are constant and nothing here remembers what was
 * said.
 */
import { placesIn } from "../../career/wordings.ts";
import { translate } from "../../i18n/translate.ts";
import type { AttributeName } from "../../model/attributes.ts";
import type { ScoutGrade } from "../records.ts";

/* What scouts say of a player: pieces of sentences. Turkish, English. */

type Words = readonly [turkish: string, english: string];

/** Two of them join with a comma. */
const strengths: Readonly<Record<AttributeName, readonly Words[]>> = {
  passing: [
    ["pasları tertemiz", "passes with spotless accuracy"],
    ["kısa ve uzun pası çok iyi", "excellent short and long passing"],
  ],
  crossing: [
    ["ortasını savunma yerleşmeden kesiyor", "gets his cross in early"],
    ["ortalarına çok falso veriyor", "whips the ball in with real bend"],
  ],
  dribbling: [
    ["koşarken topu ayağından ayırmıyor", "keeps the ball close at full speed"],
    ["adam eksiltmeyi çok seviyor", "loves to take his man on"],
  ],
  finishing: [
    ["vurmadan önce köşesini seçiyor", "picks his corner before he shoots"],
    ["kale önünde çok az harcıyor", "wastes little in front of goal"],
  ],
  longShots: [
    ["otuz metreden kaleciyi terletiyor", "makes keepers sweat from thirty yards"],
    ["ceza sahası dışından çok sert vuruyor", "lets fly from outside the box"],
  ],
  firstTouch: [
    ["tek dokunuşla topu uyutuyor", "kills the ball with one touch"],
    ["sert pası çok yumuşak alıyor", "takes the sting out of a hard pass"],
  ],
  technique: [
    ["ayağının her yeriyle vurabiliyor", "can hit a ball with any part of his foot"],
    ["vuruş tekniği çok düzgün", "a clean striker of the ball"],
  ],
  heading: [
    ["kafayla topu istediği köşeye gönderiyor", "puts his headers where he wants them"],
    ["hava toplarına çok iştahlı çıkıyor", "attacks every high ball"],
  ],
  tackling: [
    ["yere yatmadan topu kapıyor", "wins the ball without going to ground"],
    ["müdahalelerinin zamanlaması çok yerinde", "times his tackles to the split second"],
    ["topu alıp ayakta kalıyor", "comes away with the ball and stays on his feet"],
    ["topu rakibin ayağından faulsüz alıyor", "takes the ball off a man's toe without a foul"],
    ["hamle için doğru anı bekliyor", "waits for his moment before he goes in"],
  ],
  marking: [
    ["forvete dönecek yer bırakmıyor", "gives a striker no room to turn"],
    ["adam takibinde çok inatçı", "follows his man to the corner flag"],
  ],
  decisions: [
    ["güzel olanı değil doğru olanı seçiyor", "does the simple thing when simple is right"],
    ["ne zaman bekleyeceğini çok iyi biliyor", "knows when to go and when to wait"],
  ],
  vision: [
    ["koşuyu daha başlamadan görüyor", "sees a run before it starts"],
    ["oyun görüşü çok geniş", "carries the whole pitch in his head"],
  ],
  composure: [
    ["hatadan sonra da topu istiyor", "shrugs off a mistake and wants the ball again"],
    ["maç gerilince çok sakin oynuyor", "stays calm when tempers rise"],
  ],
  anticipation: [
    ["rakibin niyetini erken okuyor", "reads the pass before it is played"],
    ["araya girmekte çok usta", "steps in front while others chase"],
  ],
  positioning: [
    ["topun geleceği yerde bekliyor", "already there when the ball arrives"],
    ["nerede duracağını çok iyi kestiriyor", "has a nose for the right spot"],
  ],
  offBall: [
    ["kimsenin tutmadığı boşluğa sızıyor", "drifts into space nobody is guarding"],
    ["topsuz koşuları çok akıllı", "moves cleverly without the ball"],
  ],
  workRate: [
    ["arkadaşının açığını da kapatıyor", "covers his team-mates' gaps as well as his own"],
    ["takım için çok koşuyor", "runs enough for two"],
  ],
  aggression: [
    ["ikili mücadeleye kazanmaya giriyor", "goes into every duel to win it"],
    ["varlığını rakibine çok hissettiriyor", "makes sure opponents know he is there"],
  ],
  pace: [
    ["çok hızlı", "very quick"],
    ["hızıyla savunmayı arkadan vuruyor", "uses his pace to get in behind"],
  ],
  acceleration: [
    ["ilk iki metrede öne geçiyor", "wins the first two yards of any race"],
    ["ilk metrelerde çok patlayıcı", "explosive from a standing start"],
  ],
  stamina: [
    ["depar attı mı hemen toparlanıyor", "recovers from a sprint in seconds"],
    ["yüksek tempoyu çok rahat kaldırıyor", "copes easily with a high tempo"],
  ],
  strength: [
    ["omuz omuza kolay devrilmiyor", "hard to push off the ball"],
    ["vücudunu çok akıllıca kullanıyor", "puts his body between man and ball"],
  ],
  jumping: [
    ["sıçrayınca herkesten geç iniyor", "still in the air when the others have landed"],
    ["yerden çok güçlü yükseliyor", "has a mighty leap"],
  ],
  agility: [
    ["göz açıp kapayana kadar yön değiştiriyor", "changes direction in a blink"],
    ["ayakları çok hafif", "light on his feet"],
  ],
  reflexes: [
    ["göremediği şutu bile çıkarıyor", "stops shots he can hardly have seen"],
    ["yakın mesafede elleri çok çabuk", "quick hands from close range"],
  ],
  handling: [
    ["tuttuğu topu sektirmiyor", "holds on to whatever he catches"],
    ["topu tutuşu çok güvenli", "never lets the ball squirm away"],
  ],
  oneOnOnes: [
    ["karşı karşıya kalınca erken yatmıyor", "makes the striker decide first"],
    ["açıyı çok iyi kapatıyor", "closes the angle when a man is through"],
  ],
  aerial: [
    ["yan topa çıkınca eli boş dönmüyor", "seldom comes for a cross in vain"],
    ["kale sahasına çok hâkim", "rules his six-yard box"],
  ],
  kicking: [
    ["atağı kendi degajıyla başlatıyor", "starts attacks with his own boot"],
    ["uzun vuruşları çok isabetli", "finds his man with the long kick"],
  ],
};

/** They follow on "but". */
const weaknesses: Readonly<Partial<Record<AttributeName, Words>>> = {
  passing: ["pasları ya kısa ya uzun düşüyor", "his passes fall short or run away"],
  crossing: ["ortaları pek adresini bulmuyor", "few of his crosses find a team-mate"],
  dribbling: ["topla sık sık çıkmaz sokağa giriyor", "he runs the ball into dead ends"],
  finishing: ["pozisyonu aceleye getirip harcıyor", "he snatches at his chances"],
  firstTouch: ["gelen topu önünden kaçırıyor", "the ball bounces off him when it should stick"],
  technique: ["işi süslemeye kalkınca topu kaptırıyor", "he comes unstuck when he tries something fancy"],
  heading: ["kafa vuruşu nereye gider belli olmuyor", "his headers could go anywhere"],
  tackling: ["müdahaleye erken dalıp geride kalıyor", "he dives in and is out of the play"],
  marking: ["duran toplarda adamını kaçırıyor", "he loses his man at set pieces"],
  decisions: ["kolay pas dururken zoru deniyor", "he forces the difficult ball when a simple one is on"],
  composure: ["üstüne gelinince topu aceleyle savuruyor", "he hurries the ball away when he is pressed"],
  positioning: ["sık sık bir adım yanlış yerde", "he is often one step out of place"],
  workRate: ["top kaybedilince yürüyerek dönüyor", "he walks back when the ball is lost"],
  pace: ["yavaş", "he is slow"],
  stamina: ["dayanıklılığı az, maçın sonunda düşüyor", "his stamina fades late on"],
  strength: ["ikili mücadelede eziliyor", "stronger men brush him aside"],
  agility: ["yere düştü mü geç kalkıyor", "he is slow to get up off the ground"],
  reflexes: ["yakından gelen şuta geç kalıyor", "he reacts late to shots from close in"],
  handling: ["topu sık sık elinden kaçırıyor", "he often spills the ball"],
  aerial: ["ortalarda çizgisinden çıkmıyor", "he won't leave his line for a cross"],
};

/** Strengths that a weakness would take back in the same sentence. */
const denied: Readonly<Partial<Record<AttributeName, readonly AttributeName[]>>> = {
  passing: ["technique"],
  dribbling: ["decisions", "vision"],
  finishing: ["composure"],
  firstTouch: ["dribbling"],
  technique: ["decisions"],
  tackling: ["decisions"],
  composure: ["decisions", "dribbling", "strength"],
  positioning: ["marking", "oneOnOnes", "aerial"],
  pace: ["acceleration", "agility"],
  strength: ["tackling"],
  handling: ["aerial"],
  aerial: ["positioning"],
};

/**
 * This phrase and the five below have names because they stand in two tables, firstWords and
 * unfitting. firstWordings compares them by identity, so both tables must hold the same constant.
 * A second array with the same text would not be recognised and the phrase would slip through.
 */
const notToday: Words = [
  "Bugünlük değil ama gözümüz üstünde olsun.",
  "Not one for today, but let's not lose him.",
];
/**
 * Left out for a grown player, for whom it cannot be too soon, and for one the scout goes on to
 * praise.
 */
const tooSoon: Words = ["İmza için erken, unutmak için fazla iyi.", "Too soon to sign, too good to forget."];
/**
 * Left out for a player with room to grow as well as for a praised one, since either says that
 * there is something more.
 */
const nothingMore: Words = [
  "Kadroya derinlik katar, fazlası değil.",
  "Adds depth to the squad, nothing more.",
];
/**
 * Unfitting only for a growing player. A praised one may still hear it, because it doesn't put a
 * limit on how good he is.
 */
const handy: Words = ["Sakatlar çoğalırsa işimize yarar.", "Handy if injuries pile up."];
/**
 * Supposes that two years will make him better, so a veteran or a finished player must not get it.
 */
const inTwoYears: Words = ["İki yıl sonra bir daha konuşalım.", "Let's talk about him again in two years."];
/**
 * Treated like nothingMore: it closes the matter, which neither growth nor praise later in the
 * report would bear out.
 */
const onlyReserve: Words = [
  "İyi bir yedek olur, sezonumuzu değiştirmez.",
  "A decent reserve; he won't change our season.",
];

/**
 * Each grade needs at least one phrase that stands in no list of unfitting, or firstWordings could
 * come back empty. For C that is the last one alone: a player who is growing and praised loses the
 * other four. B keeps four of its six in the worst case, and A and D lose none.
 */
const firstWords: Readonly<Record<ScoutGrade, readonly Words[]>> = {
  A: [
    ["Hocam, bunu kaçırmayalım.", "Boss, we can't miss this one."],
    ["Yarın bizde ilk on bire girer.", "He'd start for us tomorrow."],
    ["Sözleşmeyi hazırlayın, bu bizim adamımız.", "Get the contract ready; this is our man."],
    ["Ben ikna oldum hocam, sıra sizde.", "I'm convinced, boss. Your turn."],
    ["Başkası almadan biz alalım.", "Let's get him before somebody else does."],
    ["Defteri kapattım, aradığımız oyuncu bu.", "I've closed my notebook. He's the one."],
  ],
  B: [
    ["Yakından takip etmeye değer.", "Worth following closely."],
    ["Defterimde adının altını çizdim.", "I've underlined his name in my notebook."],
    notToday,
    ["Dosyası masamda açık kalsın.", "I'd keep his file open on my desk."],
    ["Bilet parasına değdi, bir daha giderim.", "Worth the price of the ticket. I'd go again."],
    tooSoon,
  ],
  C: [
    nothingMore,
    handy,
    onlyReserve,
    inTwoYears,
    ["Aklımızın bir köşesinde dursun.", "Worth keeping in mind."],
  ],
  D: [
    ["Açık konuşayım: bizim seviyemizde değil.", "To be honest, he's not at our level."],
    ["Raporumu yazdım, dosyasını kapattım.", "I've written my report and closed his file."],
    ["Formamızı üstünde göremiyorum hocam.", "I can't see him in our shirt, boss."],
  ],
};

/** First words that the rest of a report would take back. */
const unfitting = {
  grown: [notToday, tooSoon, inTwoYears],
  growing: [nothingMore, handy, onlyReserve],
  praised: [notToday, tooSoon, nothingMore, onlyReserve, inTwoYears],
} satisfies Record<string, readonly Words[]>;

/* A number tells which of several is said. */

export const strengthText = (name: AttributeName, which: number): string =>
  translate(...strengths[name][which]!);

/**
 * Tells whether a weakness can be named beside the given strengths. It needs a phrase in
 * weaknesses, which vision or longShots lack, must not be one of the strengths itself, and must
 * not deny one of them. Composure beside dribbling fails, as hurrying the ball away contradicts
 * taking a man on, but composure beside vision and passing is fine. An attribute without an entry
 * in denied is checked for the first two only. The parameter hides the table of the same name.
 */
export const canBeWeak = (name: AttributeName, strengths: readonly AttributeName[]): boolean =>
  weaknesses[name] !== undefined &&
  !strengths.some((strength) => strength === name || denied[name]?.includes(strength));

/**
 * Call it only with a name that canBeWeak has let through. For the others there is no entry, and
 * spreading undefined throws. No number is needed, as each weakness has a single phrase.
 */
export const weaknessText = (name: AttributeName): string => translate(...weaknesses[name]!);

/**
 * The place must come from firstWordings for the same grade: place 5 exists for A and B, but lies
 * beyond the end of the lists for C and D.
 */
export const firstWordsOn = (grade: ScoutGrade, which: number): string =>
  translate(...firstWords[grade][which]!);

/**
 * Gives all places of an attribute without any check, which is right for the first strength, as
 * nothing has been said yet that it could clash with. For the second one use matchingStrengths.
 */
export const strengthWordings = (name: AttributeName): number[] => placesIn(strengths[name]);

/** `player` is what the report goes on to call him. */
export function firstWordings(
  grade: ScoutGrade,
  player: Readonly<Record<keyof typeof unfitting, boolean>>,
): number[] {
  // The full list of the grade. The places returned refer to it, so it must not be narrowed before
  // they are counted.
  const words = firstWords[grade];
  // Collects the phrases to avoid from each flag that is set. Several flags may be set at once,
  // and a phrase that is then listed twice, such as notToday for grown and praised, does no harm.
  const left = (["grown", "growing", "praised"] as const).flatMap((what): readonly Words[] =>
    player[what] ? unfitting[what] : [],
  );
  // Filters the places and not the phrases, so the numbers still fit firstWordsOn. For a praised
  // player of grade B places 2 and 5 drop out and 0, 1, 3 and 4 stay with their old numbers.
  return placesIn(words).filter((place) => !left.includes(words[place]!));
}

/** The phrases for the second strength that go with the first one in Turkish, where both would soon sound alike. */
export function matchingStrengths(first: AttributeName, which: number, second: AttributeName): number[] {
  // Only the Turkish half is taken. The English one plays no part in the choice, though the place
  // chosen counts for both languages.
  const [said] = strengths[first][which]!;
  // Two phrases clash when they end in the same two words or when both contain "çok". After "kısa
  // ve uzun pası çok iyi" a second strength in dribbling can't be "adam eksiltmeyi çok seviyor",
  // so only its place 0 is left.
  const soundsAlike = ([turkish]: Words): boolean =>
    lastTwoWords(turkish) === lastTwoWords(said) || (hasVery(turkish) && hasVery(said));
  // To keep this from coming back empty, every attribute needs a phrase without "çok" whose last
  // two words differ from those of the other attributes. Mind this when phrases are added or
  // reworded.
  return strengthWordings(second).filter((place) => !soundsAlike(strengths[second][place]!));
}

/**
 * A phrase of two words, such as "çok hızlı", is compared whole, as slice(-2) then takes all there
 * is.
 */
const lastTwoWords = (text: string): string => text.split(" ").slice(-2).join(" ");
/**
 * Looks for the word by itself between spaces, so a longer word that merely contains it doesn't
 * count.
 */
const hasVery = (text: string): boolean => text.split(" ").includes("çok");
