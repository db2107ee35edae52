/*
 * Turns a press topic and the facts around it into the sentences a reporter says, in Turkish and
 * English. A question carries only its topic, the position of its wording in that topic's list and
 * the values to fill in, so the sentence is put together anew on each call. The context first has
 * to be narrowed to the positions whose claims hold; one of these then serves as the question's
 * wording, and the text is looked up by it. The title of the room depends on the topic alone.
 */
import { placesIn } from "../../career/wordings.ts";
import { capitalised } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { PressTopic } from "../records.ts";
import { clearGap, type PressContext } from "./context.ts";
import type { PressQuestion } from "./records.ts";

/* Turkish, English. */

type Words = readonly [turkish: string, english: string];

/** What a conference is about. */
const roomTitles: Readonly<Record<PressTopic, Words>> = {
  derbywin: ["Derbi zaferinin ardından", "After the derby win"],
  derbyloss: ["Derbi yenilgisinin ardından: hesap soruluyor", "After the derby defeat: questions to answer"],
  rout: ["Farklı galibiyetin ardından", "After the big win"],
  thrash: ["Ağır yenilginin ardından", "After the heavy defeat"],
  upset: ["Sürpriz yenilginin ardından", "After the shock defeat"],
  derby: ["Derbi öncesi gazeteciler bekliyor", "Reporters are waiting before the derby"],
  big: ["Büyük maç öncesi salon dolu", "A packed room before the big game"],
  streak: ["Kötü seri: koltuk soruları", "Bad run: questions about your job"],
  wantaway: ["Ayrılmak isteyen oyuncu soruluyor", "Questions about the player who wants out"],
  broken: ["Tutulmayan söz konuşuluyor", "The broken promise is the talk"],
  window: ["Transfer dönemi: takviye soruluyor", "Transfer window: questions about signings"],
  target: ["Sezonun hedefi soruluyor", "Questions about the season's target"],
  top: ["Zirvedeki takımın hocası konuşacak", "The leaders' manager is speaking"],
  behind: ["Hedefin gerisinde: gidişat soruluyor", "Behind target: questions about the season so far"],
  ahead: ["Beklentinin üstünde: hedef soruluyor", "Above expectations: questions about the target"],
  table: ["Ligdeki gidişat soruluyor", "Questions about the league position"],
  fav: ["Maç öncesi açıklama", "Pre-match press conference"],
  under: ["Maç öncesi açıklama", "Pre-match press conference"],
  routine: ["Maç öncesi açıklama", "Pre-match press conference"],
};

/**
 * The order within a topic matters: a question refers to its wording by position, counted from
 * zero, and fittingWordings names positions as bare numbers. Inserting or moving an entry makes
 * both point at other sentences, so a new one belongs at the end. There it joins the choice
 * wherever the whole or filtered list is returned, but not where the positions are written out, as
 * for target. Wordings of one topic may need different values: in table the first needs round and
 * place, the second only place. The part after a colon asks for an inflected or ordinal form.
 */
const wordings: Readonly<Record<PressTopic, readonly Words[]>> = {
  derbywin: [
    ["{score:lik} derbi galibiyeti neyi değiştirir?", "You won the derby {score}. What does that change?"],
    [
      "{opp:acc} {score} yendiniz, taraftar sizi dinliyor. Ne söylersiniz?",
      "You've beaten {opp} {score} and the fans are listening. What do you tell them?",
    ],
  ],
  derbyloss: [
    [
      "Derbiyi {score} kaybettiniz, tribün cevap bekliyor. Ne diyeceksiniz?",
      "A derby lost, {score}, and the fans want answers. What do you say to them?",
    ],
    ["{opp} karşısında {score}. Sahada ne oldu?", "{score} against {opp}. What happened out there?"],
  ],
  rout: [
    [
      "{opp:acc} {score} yendiniz. Bu takıma on üzerinden kaç verirsiniz?",
      "You beat {opp} {score}. Marks out of ten for this team?",
    ],
    [
      "{score:lik} galibiyet. Bu takımın sınırı nerede?",
      "When a team wins {score}, you have to ask: where are its limits?",
    ],
    [
      "{opp} karşısında {score}. Gülümsemeniz için bu yeter mi?",
      "{score} against {opp}. Is that enough to make you smile?",
    ],
    [
      "{score:lik} galibiyette şikâyet edecek bir şey bulabildiniz mi?",
      "You won {score}. Did you find anything to complain about?",
    ],
    [
      "{opp:acc} {score} yendiniz. Taraftar hayal kuruyor, siz de kuruyor musunuz?",
      "You beat {opp} {score}. The fans are dreaming. Are you?",
    ],
  ],
  thrash: [
    [
      "{opp} karşısında ağır bir yenilgi, {score}. Sorumlusu kim?",
      "A heavy defeat against {opp}, {score}. Who is responsible?",
    ],
    ["{score}… Bunu nasıl açıklıyorsunuz?", "{score}… How do you explain that?"],
    [
      "{opp} karşısında {score}. Bu maç nerede koptu?",
      "{score} against {opp}. Where did it get away from you?",
    ],
    [
      "{score:lik} yenilgiden sonra taraftara bir açıklama borcunuz var mı?",
      "You lost {score}. Do you owe the fans an explanation?",
    ],
    [
      "{opp} karşısında {score}. Maçı bir daha izleyebildiniz mi?",
      "{score} against {opp}. Could you bear to watch it again?",
    ],
  ],
  upset: [
    [
      "{opp:dat} yenilmenizi kimse beklemiyordu. Ne oldu?",
      "Nobody saw a defeat against {opp} coming. What happened?",
    ],
    [
      "Favori sizdiniz, kazanan {opp}. Nasıl oldu?",
      "You were the favourites, {opp} were the winners. How did that happen?",
    ],
    [
      "Hiçbirimiz {opp} kazanır dememiştik. Onların bildiği, bizim bilmediğimiz neydi?",
      "Not one of us had {opp} to win. What did they know that we didn't?",
    ],
  ],
  derby: [
    [
      "{opp} cephesi kendini favori görüyor. Cevabınız?",
      "The {opp} camp call themselves favourites. Your answer?",
    ],
    [
      "Sırada {opp} derbisi var, herkes sizi konuşuyor. Ne vaat ediyorsunuz?",
      "It's the derby with {opp} next, and everyone is talking about you. What do you promise?",
    ],
  ],
  big: [
    [
      "Sırada {occasion} var, rakip {opp}. Takım hazır mı?",
      "Next up: {occasion}, against {opp}. Is the team ready?",
    ],
    [
      "{occasion} kapıda, karşınızda {opp}. Uyuyabiliyor musunuz?",
      "{occasion}, with {opp} waiting. Are you sleeping well?",
    ],
    [
      "Salonda boş sandalye yok, sebebi {occasion}. {opp} karşısında ne izleyeceğiz?",
      "Not a seat left in here, and the reason is {occasion}. What will we see against {opp}?",
    ],
    [
      "{occasion}, rakip {opp}. Oyuncularınıza ilk cümleniz ne olacak?",
      "{occasion}, against {opp}. What's the first thing you'll tell your players?",
    ],
  ],
  streak: [
    [
      "Üst üste {n} yenilgi. Koltuğunuz sallanıyor mu?",
      "That's {n} defeats in a row. Is your job under threat?",
    ],
    [
      "Son {n} maçın hepsini kaybettiniz. Bu seri nasıl biter?",
      "You've lost all of your last {n} games. How does this run end?",
    ],
    [
      "Art arda {n} yenilgi aldınız. Oyuncularınız size hâlâ inanıyor mu?",
      "{n} defeats in a row. Do your players still believe in you?",
    ],
    [
      "Üst üste {n} yenilgiden sonra ne değişmeli: takım mı, hoca mı?",
      "After {n} defeats in a row, what has to change: the team or the manager?",
    ],
    [
      "{n} maçtır kaybediyorsunuz. Sıradaki {opp} maçı kader maçı mı?",
      "You've lost {n} in a row. Does the game with {opp} decide your future?",
    ],
  ],
  fav: [
    [
      "{opp} karşısında favorisiniz. Rehavet tehlikesi var mı?",
      "You're favourites against {opp}. Is complacency a danger?",
    ],
    [
      "Kâğıt üstünde {opp:acc} yenmiş sayılıyorsunuz. Kâğıda inanır mısınız?",
      "On paper you've already beaten {opp}. Do you trust paper?",
    ],
    [
      "{opp} maçında herkes sizi önde görüyor. Baskı mı, keyif mi?",
      "Everybody puts you ahead of {opp}. Is that pressure or pleasure?",
    ],
    [
      "{opp} maçı için herkes size galibiyet yazıyor. Kolay maç mı?",
      "Everyone has you down to beat {opp}. An easy game?",
    ],
    [
      "Taraftar {opp} maçında galibiyeti değil, farkı konuşuyor. Siz?",
      "The fans aren't asking if you'll beat {opp}, only by how many. And you?",
    ],
  ],
  under: [
    ["{opp} karşısında şansınızı nasıl görüyorsunuz?", "How do you rate your chances against {opp}?"],
    [
      "{opp} karşısında size şans tanıyan pek yok. Siz tanıyor musunuz?",
      "Hardly anyone gives you a chance against {opp}. Do you?",
    ],
    [
      "{opp} maçının favorisi siz değilsiniz. Rahatlatıyor mu, kızdırıyor mu?",
      "You're not the favourites against {opp}. A relief or an insult?",
    ],
    ["{opp:acc} nasıl yenersiniz?", "How do you beat {opp}?"],
  ],
  routine: [
    ["Takım {opp} maçına nasıl geliyor?", "How is the team before the game with {opp}?"],
    [
      "{opp} maçı için tek cümle alalım hocam, başlık lazım.",
      "One sentence on the game with {opp}, please. We need a headline.",
    ],
    [
      "{opp} ile aranızda pek fark yok. Terazi hangi yana eğilir?",
      "There's little between you and {opp}. Which way will it tip?",
    ],
    [
      "Bu hafta {opp} için özel bir şey çalıştınız mı?",
      "Have you worked on anything special for {opp} this week?",
    ],
  ],
  wantaway: [
    [
      "{player} ayrılmak istediğini söylüyor. Satacak mısınız?",
      "{player} says he wants to leave. Will you sell him?",
    ],
    [
      "Herkes aynı şeyi konuşuyor: {player} gitmek istiyor. Kalacak mı?",
      "It's all anyone talks about: {player} wants to go. Is he staying?",
    ],
    [
      "{player} ayrılmak istiyor. Kapı açık mı, kapalı mı?",
      "{player} wants to leave. Is the door open or shut?",
    ],
    ["{player} için bu formada yolun sonu mu?", "Is this the end of the road here for {player}?"],
    [
      "{player} mutsuz, bunu artık herkes biliyor. Planınız ne?",
      "{player} is unhappy, and it's no secret any more. What's your plan?",
    ],
  ],
  broken: [
    [
      "{player:dat} verdiğiniz sözü tutmadığınız söyleniyor. Ne diyorsunuz?",
      "People say you broke your promise to {player}. What do you say?",
    ],
    [
      "Soyunma odasında {player:dat} verilip tutulmayan bir söz konuşuluyor. Doğru mu?",
      "There's talk in the dressing room of a broken promise to {player}. Is it true?",
    ],
  ],
  window: [
    ["Transfer dönemi açık. Takviye gelecek mi?", "The transfer window is open. Are reinforcements coming?"],
    [
      "Transfer dönemi açık, taraftar isim bekliyor. Bir isim var mı?",
      "The window is open and the fans want a name. Do you have one?",
    ],
    [
      "Transfer dönemi kapandığında bu kadro aynı kadro mu olacak?",
      "When the window shuts, will this still be the same squad?",
    ],
    [
      "Transfer dönemi açık. Alışveriş listeniz uzun mu?",
      "The window is open. How long is your shopping list?",
    ],
  ],
  target: [
    ["Sezonun başındayız. Hedefiniz ne?", "The season is young. What's your target?"],
    [
      "Sezonun ortasındayız, {place:th} sıradasınız. Hedef ne?",
      "It's the middle of the season and you're {place:th}. What's the target now?",
    ],
  ],
  top: [
    [
      "Ligin zirvesindesiniz. Bu takım şampiyon olur mu?",
      "You're top of the league. Will this side be champions?",
    ],
    [
      "Lidersiniz, sırada {round}. hafta var. Şampiyonluk sözü verir misiniz?",
      "Week {round} is next and you lead the table. Will you promise the title?",
    ],
  ],
  behind: [
    [
      "{place:th} sıradasınız, yönetim şampiyonluk bekliyor. Endişelenmiyor musunuz?",
      "You're {place:th} and the board want the title. Doesn't that worry you?",
    ],
    [
      "{place:th} sıradasınız, yönetimin hedefi {target}. Endişelenmiyor musunuz?",
      "You're {place:th} and the board's target is {target}. Doesn't that worry you?",
    ],
    [
      "Hedefin {below} sıra gerisindesiniz. Yönetim sabreder mi?",
      "The target is {below} places above you. Will the board be patient?",
    ],
    [
      "{place:th} sıradasınız, hedef {below} sıra yukarıda. Yetişir misiniz?",
      "You're {place:th} and the target is {below} places up. Will you get there?",
    ],
    [
      "Puan tablosu yönetimin planına pek benzemiyor. Neresi tutmadı?",
      "The table doesn't look much like the board's plan. What went wrong?",
    ],
    [
      "{place:th} sıra kimsenin planında yoktu. Hesabı kim verecek?",
      "{place:th} place was in nobody's plan. Who answers for it?",
    ],
  ],
  ahead: [
    [
      "{place:th} sıradasınız, yönetimin istediğinden yukarıda. Hedef büyüdü mü?",
      "You're {place:th}, higher than the board asked for. Has the target grown?",
    ],
    [
      "{place:th} sırayı size kimse yazmamıştı. Bu iş nereye kadar gider?",
      "Nobody had you down for {place:th} place. How far can this go?",
    ],
    [
      "Yönetimin hedefi {target}, siz {place:th} sıradasınız. Çıta yükselir mi?",
      "The board's target is {target} and you're {place:th}. Will they raise the bar?",
    ],
    [
      "{place:th} sıra: güzel bir sürpriz mi, bu takımın gerçeği mi?",
      "{place:th} place: a nice surprise, or what this team really is?",
    ],
  ],
  table: [
    [
      "{round}. haftaya {place:th} sırada giriyorsunuz. Gidişattan memnun musunuz?",
      "You go into week {round} in {place:th} place. Are you happy with how it's going?",
    ],
    [
      "Tablo sizi {place:th} sırada gösteriyor. Yeriniz orası mı?",
      "The table has you {place:th}. Is that where you belong?",
    ],
    ["{place:th} sıradan manzara nasıl?", "How's the view from {place:th} place?"],
    [
      "{round}. hafta geldi, yeriniz {place:th} sıra. Bu tabloyu duvara asar mısınız?",
      "Week {round} is here and you're {place:th}. Would you frame that table?",
    ],
  ],
};

/** Which of a topic's wordings are true now. */
export function fittingWordings(topic: PressTopic, context: PressContext): number[] {
  // Each check names its own topic, so their order among themselves doesn't matter, and each
  // leaves at least one position to choose from. For fav, the last two wordings speak of an easy
  // game and of the margin, so they need a clear gap, no run of defeats and no last match that
  // ended without a win. After a 1-1 draw only 0, 1 and 2 are left, and with isEven just 0, the
  // one wording that merely calls him the favourite. A missing last result rules nothing out by
  // itself.
  const { round, goal, streak, last, edge, isEven, pos, before } = context;
  // All positions of the topic, for the checks that filter and for topics without a condition.
  // Behind loses exactly one of its first two wordings: with goal 1 it keeps 0, 2, 3, 4 and 5,
  // with goal 4 it keeps 1 to 5, so the board is never said to want the title when it asks for
  // less. Ahead loses 1 and 3, which call the place unexpected, if last season's was as good or
  // better: before 4 and pos 5 give 0 and 2, before 9 and pos 5 give all four. An undefined before
  // also gives all four.
  const places = placesIn(wordings[topic]);
  // on paper he is the favourite even without a win or by a little, but nobody speaks of an easy game
  if (topic === "fav" && (edge < clearGap || streak > 0 || (last && last.gf <= last.ga))) {
    // nor that everybody sees it so, where the table has them side by side
    return isEven ? [0] : [0, 1, 2];
  }
  // Position 1 says that hardly anyone gives the team a chance, which is too strong for a smaller
  // gap, so 0, 2 and 3 remain. An edge of exactly -clearGap counts as clear and keeps all four,
  // just as exactly clearGap does for a favourite.
  if (topic === "under" && edge > -clearGap) return places.filter((place) => place !== 1);
  // The first derby wording has the opponents calling themselves favourites, which doesn't fit
  // when the manager's own side is clearly stronger. With a smaller edge, or a negative one, this
  // check is passed over and both wordings come back from the last return.
  if (topic === "derby" && edge >= clearGap) return [1];
  // Position 2 says that there is little between the two sides, so it needs isEven. Without it 0,
  // 1 and 3 remain; with it the last return gives all four.
  if (topic === "routine" && !isEven) return places.filter((place) => place !== 2);
  // The first wording says that the season is young, the second that it is at its middle. This
  // relies on buildSeasonQuestion, which picks the topic only up to round 3 or at half of the
  // rounds, rounded: with 34 rounds that is round 17, which gives position 1 here. The 3 has to
  // stay the same in both places, or an early question would speak of the middle of the season.
  if (topic === "target") return [round <= 3 ? 0 : 1];
  // last season's place surprises nobody
  if (topic === "ahead" && before !== undefined && before <= pos) return [0, 2];
  // the first is for a board that wants the title, the second for every other
  return topic === "behind" ? places.filter((place) => place !== (goal === 1 ? 1 : 0)) : places;
}

/**
 * The pair is spread into the Turkish and the English argument, so the order within Words matters.
 * The first letter is raised only after the values are in, because some wordings begin with one,
 * such as an occasion. For streak with wording 0 and n 4 the English text is "That's 4 defeats in
 * a row. Is your job under threat?". The position isn't checked: one outside the topic's list
 * finds no pair, and the spread throws.
 */
export const questionText = ({ topic, wording, values }: PressQuestion): string =>
  capitalised(translateWith(...wordings[topic][wording]!, values));

/**
 * Uses neither the wording nor the values, so a title can't hold placeholders: nothing here would
 * fill them. Topics may share a title, as fav, under and routine do, so it can't serve to tell
 * topics apart.
 */
export const getPressRoomTitle = ({ topic }: PressQuestion): string => translate(...roomTitles[topic]);
