import { capitalised } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { PressTopic } from "../records.ts";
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
  behind: ["Hedefin gerisinde: gidişat soruluyor", "Behind target: questions about the run"],
  ahead: ["Beklentinin üstünde: hedef soruluyor", "Above expectations: questions about the target"],
  table: ["Ligdeki gidişat soruluyor", "Questions about the league position"],
  fav: ["Maç öncesi açıklama", "Pre-match press conference"],
  under: ["Maç öncesi açıklama", "Pre-match press conference"],
  routine: ["Maç öncesi açıklama", "Pre-match press conference"],
};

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
  ],
  thrash: [
    [
      "{opp} karşısında ağır bir yenilgi, {score}. Sorumlusu kim?",
      "A heavy defeat against {opp}, {score}. Who is responsible?",
    ],
    ["{score}… Bunu nasıl açıklıyorsunuz?", "{score}… How do you explain that?"],
  ],
  upset: [
    [
      "{opp:dat} yenilmenizi kimse beklemiyordu. Ne oldu?",
      "Nobody saw a defeat against {opp} coming. What happened?",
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
  ],
  streak: [
    [
      "Üst üste {n} yenilgi. Koltuğunuz sallanıyor mu?",
      "That's {n} defeats in a row. Is your job under threat?",
    ],
    ["{n} maçtır kazanamıyorsunuz. Bu seri nasıl biter?", "No win in {n} games. How does this run end?"],
  ],
  fav: [
    [
      "{opp} karşısında favorisiniz. Rehavet tehlikesi var mı?",
      "You're favourites against {opp}. Is complacency a danger?",
    ],
  ],
  under: [["{opp} karşısında şansınızı nasıl görüyorsunuz?", "How do you rate your chances against {opp}?"]],
  routine: [["Takım {opp} maçına nasıl geliyor?", "How is the team before the game with {opp}?"]],
  wantaway: [
    [
      "{player} ayrılmak istediğini söylüyor. Satacak mısınız?",
      "{player} says he wants to leave. Will you sell him?",
    ],
    [
      "Herkes aynı şeyi konuşuyor: {player} gitmek istiyor. Kalacak mı?",
      "It's all anyone talks about: {player} has asked to go. Is he staying?",
    ],
  ],
  broken: [
    [
      "{player:dat} verdiğiniz sözü tutmadığınız söyleniyor. Ne diyorsunuz?",
      "People say you broke your promise to {player}. What do you say?",
    ],
  ],
  window: [
    ["Transfer dönemi açık. Takviye gelecek mi?", "The transfer window is open. Are reinforcements coming?"],
  ],
  target: [
    ["Sezonun başındayız. Hedefiniz ne?", "The season is young. What's your target?"],
    [
      "Sezonun yarısı geride kaldı, {place:th} sıradasınız. Hedef ne?",
      "Half the season is gone and you're {place:th}. What's the target now?",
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
      "{place:th} sıradasınız, yönetim ilk {goal:acc} bekliyor. Endişelenmiyor musunuz?",
      "You're {place:th} and the board want the top {goal}. Doesn't that worry you?",
    ],
    [
      "Hedefin {below} sıra gerisindesiniz. Yönetim sabreder mi?",
      "The target is {below} places above you. Will the board be patient?",
    ],
  ],
  ahead: [
    [
      "{place:th} sıradasınız, yönetimin istediğinden yukarıda. Hedef büyüdü mü?",
      "You're {place:th}, higher than the board asked for. Has the target grown?",
    ],
  ],
  table: [
    [
      "{round}. haftaya {place:th} sırada giriyorsunuz. Gidişattan memnun musunuz?",
      "You go into week {round} in {place:th} place. Are you happy with how it's going?",
    ],
  ],
};

export const countWordings = (topic: PressTopic): number => wordings[topic].length;

export const questionText = ({ topic, wording, values }: PressQuestion): string =>
  capitalised(translateWith(...wordings[topic][wording]!, values));

export const getPressRoomTitle = ({ topic }: PressQuestion): string => translate(...roomTitles[topic]);
