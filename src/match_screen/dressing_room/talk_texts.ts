/*
 * Puts the results of a team talk and the assistant's advice into words. A reaction is looked up
 * by kind, mood and phase in a table of small functions, and a sentence on one player who stood
 * out can be added to it. The reason for an advice depends on the match situation instead: one set
 * of texts serves before kick-off, another during the match. Both sets test the numbers of the
 * same context, and the order of those tests decides which fact is mentioned first. Nothing is
 * stored, and the texts are translated on each call.
 */
import { sentenceCase } from "../../commentary/sentences.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { favouriteGap, type TeamTalkContext, talkFavouriteAndNerves } from "./talk_effects.ts";
import type { TalkKind, TalkMood, TalkPhase } from "./talk_tables.ts";

/** How the room took a talk. */
export function teamTalkReaction(kind: TalkKind, mood: TalkMood, phase: TalkPhase): string {
  // Both lookups succeed for any kind and mood, as the two nested Records must be complete. The
  // phase goes to the entry found, which may ignore it.
  return reactions[kind][mood](phase);
}

/**
 * The entries are functions for two reasons: translate has to run at the time of the call, and
 * some texts fit only certain phases. An entry without a parameter holds one text for all three.
 */
const reactions: Record<TalkKind, Record<TalkMood, (phase: TalkPhase) => string>> = {
  calm: {
    up: () =>
      translate(
        "Oyuncular derin bir nefes aldı; kafalar maçta.",
        "The players took a deep breath. Their heads are in the game.",
      ),
    flat: () => translate("Dinlediler, başlarıyla onayladılar.", "They listened and nodded."),
    down: () =>
      translate(
        "Seni fazla rahat buldular; dikkatleri dağıldı.",
        "They found you too relaxed. Their minds have wandered.",
      ),
  },
  praise: {
    // Applause in the dressing room doesn't suit the break before extra time, so "et" gets a
    // huddle. "pre" and "half" share the other text.
    up: (phase) =>
      phase === "et"
        ? translate(
            "Oyuncular kol kola girip kenetlendi; kendilerine inanıyorlar.",
            "The huddle tightened, arms around each other. They believe.",
          )
        : translate(
            "Soyunma odasında alkış koptu; kendilerine inanıyorlar.",
            "The dressing room broke into applause. They believe.",
          ),
    flat: () =>
      translate("Hoşlarına gitti ama ateşlenmediler.", "They liked hearing it, but it lit no fire."),
    // That players think the match already won makes sense only before kick-off. Later the same
    // failure is told as praise that rang hollow.
    down: (phase) =>
      phase === "pre"
        ? translate(
            "Övgü rehavet getirdi; birkaçı maçı şimdiden kazandık sanıyor.",
            "The praise made them complacent. A few think it's already won.",
          )
        : translate(
            "Övgü yersiz kaçtı; birkaç oyuncu birbirine baktı.",
            "The praise rang hollow. A few players exchanged looks.",
          ),
  },
  warn: {
    // Not taking the opponents lightly is a matter for before kick-off; with the match under way
    // the danger is switching off.
    up: (phase) =>
      phase === "pre"
        ? translate(
            "Mesaj yerine ulaştı; kimse rakibi hafife almıyor.",
            "Message received. Nobody's taking them lightly.",
          )
        : translate(
            "Oyuncular başını salladı; kimse gevşemeyecek.",
            "The players nodded. Nobody's going to switch off.",
          ),
    flat: () =>
      translate(
        "Dinlediler; ne kadar ciddiye aldıklarını sahada göreceğiz.",
        "They listened. We'll see on the pitch how much went in.",
      ),
    // Before kick-off a bad warning makes the opponents look bigger. At half-time and before extra
    // time the players have already met them, so the text speaks of withdrawal instead.
    down: (phase) =>
      phase === "pre"
        ? translate(
            "Uyarı korkuya dönüştü; rakip gözlerinde büyüdü.",
            "The warning turned to fear. To them the opponents now look ten feet tall.",
          )
        : translate(
            "Uyarı yersiz kaçtı; oyuncular içine kapandı.",
            "The warning missed the mark. The players went into their shells.",
          ),
  },
  demand: {
    up: () =>
      translate(
        "Kaptan ayağa kalkıp takımı ateşledi; herkes hazır.",
        "The captain got up and rallied them. Everyone's ready.",
      ),
    // The text names the stretch of play that comes next, so all three phases differ: the pitch in
    // general, extra time, or the second half.
    flat: (phase) =>
      phase === "pre"
        ? translate("Mesaj alındı; gerisini sahada göreceğiz.", "Message received. We'll see on the pitch.")
        : phase === "et"
          ? translate(
              "Mesaj alındı; gerisini uzatmalarda göreceğiz.",
              "Message received. We'll see in extra time.",
            )
          : translate(
              "Mesaj alındı; gerisini ikinci yarıda göreceğiz.",
              "Message received. We'll see in the second half.",
            ),
    down: () =>
      translate(
        "Beklenti baskıya dönüştü; en gençler gergin.",
        "The demand turned into pressure. The youngest look tense.",
      ),
  },
  angry: {
    up: () =>
      translate(
        "Kimse tek kelime etmedi ama gözlerinde ateş var.",
        "Nobody said a word, but there's fire in their eyes.",
      ),
    flat: () =>
      translate(
        "Sessizce dinlediler; nasıl karşıladıklarını kestirmek zor.",
        "They listened in silence. Hard to say how it landed.",
      ),
    down: () =>
      translate(
        "Sert sözler ters tepti; haksızlığa uğradıklarını düşünüyorlar.",
        "The harsh words backfired. They feel hard done by.",
      ),
  },
  freedom: {
    up: () =>
      translate(
        "Oyuncular gülümsedi; omuzlarından yük kalktı.",
        "The players smiled. The weight is off their shoulders.",
      ),
    flat: () => translate("Rahatladılar; gerisini skor söyler.", "They're relaxed. The result will tell."),
    down: () =>
      translate(
        "Ortalık fazla gevşedi; dikkatler dağıldı.",
        "They've gone too casual. The focus has dropped.",
      ),
  },
};

/**
 * A sentence on the player who took a talk quite differently from the others. What it says must also fit his own
 * mood: the best of a room in low spirits is not yet on fire.
 */
export function standoutLine(name: string, above: boolean, mood: TalkMood): string {
  // Blazing eyes need a mood of "up". Someone above the others who is himself "flat" or "down"
  // merely keeps his head up: with the room at -0.4 and him at -0.1 he took it best, but isn't
  // thrilled.
  if (above) return mood === "up" ? onFireLine(name) : headUpLine(name);
  // The mirror case: below the others and "down" means hit hard, while below them but "flat" or
  // even "up" means no more than quieter.
  return mood === "down" ? hitHardLine(name) : quietLine(name);
}

/**
 * The braces are filled by translateWith from the object passed along, so the key there must match
 * the placeholder in both languages.
 */
const onFireLine = (name: string): string =>
  translateWith("{name} ayağa fırladı, gözleri çakmak çakmak.", "{name} is on his feet, eyes blazing.", {
    name,
  });

const hitHardLine = (name: string): string =>
  translateWith(
    "{name} başını eğdi, sözler ona ağır geldi.",
    "{name} hangs his head. The words hit him hard.",
    { name },
  );

const headUpLine = (name: string): string =>
  translateWith("En dik duran {name}, başı hâlâ yukarıda.", "{name} took it best, his head is still up.", {
    name,
  });

const quietLine = (name: string): string =>
  translateWith("{name} ötekilere göre daha sessiz.", "{name} is quieter than the others.", { name });

/** Why the assistant recommends a talk. */
export function teamTalkAdviceReason(kind: TalkKind, context: TeamTalkContext): string {
  // The split is needed because diff means different things: before kick-off it is the lead from a
  // first leg, later it also holds the goals of this match. Extra time goes with half-time.
  return context.phase === "pre" ? reasonBeforeKickOff(kind, context) : reasonDuringMatch(kind, context);
}

/** Above that of any league game without an occasion. */
const heatOfBigGame = 0.4;

/**
 * No score or chances of this match exist yet, so the reasons rest on nerves, occasion, morale,
 * strength and a first leg. Each kind but "angry" has a fallback text that claims less, for when
 * its condition isn't met.
 */
function reasonBeforeKickOff(kind: TalkKind, context: TeamTalkContext): string {
  const { nerves } = talkFavouriteAndNerves(context);
  switch (kind) {
    case "calm":
      // Both conditions are needed, as the text claims both a big game and nervous players. With
      // nerves at 0.5 and heat at 0.37 the plain text is used.
      return nerves > 0.35 && context.heat > heatOfBigGame
        ? translate(
            "Büyük maç, çocuklar gergin; sakin bir konuşma iyi gelir.",
            "It's a big game and they're nervous. A calm word will help.",
          )
        : translate("Sakin kalırsak kendi oyunumuzu oynarız.", "If we stay calm we'll play our game.");
    case "praise":
      // Low morale is mentioned only below -0.15; at exactly -0.15 the neutral text is used.
      return context.morale < -0.15
        ? translate(
            "Moraller bozuk; onlara inandığını göster.",
            "Morale is low. Show them you believe in them.",
          )
        : translate("Güvenini hissetmeleri lazım.", "They need to feel your faith in them.");
    case "warn":
      // A lead from the first leg comes before strength on paper, since it is the more concrete
      // reason for complacency. Without one, strength must be above favouriteGap before the word
      // favourite is used; a smaller lead gets the text of being a shade better.
      return context.diff > 0
        ? translate(
            "İlk maçtan önde başlıyoruz; en büyük düşmanımız rehavet.",
            "We start ahead from the first leg. Complacency is our worst enemy.",
          )
        : context.strength > favouriteGap
          ? translate(
              "Kâğıt üstünde favori biziz; rehavete kapılmasınlar.",
              "We're favourites on paper. Don't let them get complacent.",
            )
          : translate(
              "Rakipten bir tık iyiyiz, o kadar; ciddiyeti bırakmasınlar.",
              "We're a shade better than them, no more. They must stay serious.",
            );
    case "demand":
      // Below zero here means that the first leg was lost. A single match has diff 0 and gets the
      // other text.
      return context.diff < 0
        ? translate(
            "İlk maçı çevirmemiz gerek; daha fazlasını iste.",
            "We have to overturn the first leg. Ask for more.",
          )
        : translate("Takım hazır; çıtayı yükselt.", "They're ready. Raise the bar.");
    case "angry":
      return translate(
        "Son maçlar kötü geçti; biraz sertlik onları silkeler.",
        "Recent games went badly. A few strong words will shake them up.",
      );
    case "freedom":
      // The same gap as for "warn", with the sign turned, so both sides are called favourites by
      // one measure. Exactly at the gap neither is.
      return context.strength < -favouriteGap
        ? translate(
            "Kâğıt üstünde favori rakip; bizimkilerin üstündeki baskıyı al.",
            "They're favourites on paper. Take the pressure off.",
          )
        : translate("Üstlerindeki baskıyı almak iyi gelebilir.", "Taking the pressure off could help.");
  }
}

/**
 * Used at half-time and before extra time, when score and chances can be named. As a first leg is
 * part of diff, "ahead" and "behind" refer to the tie there.
 */
function reasonDuringMatch(kind: TalkKind, context: TeamTalkContext): string {
  const { diff, xgDiff } = context;
  switch (kind) {
    case "calm":
      // The fallback is reached only when level or ahead, so its state is one of those two and
      // never "behind".
      return diff < 0
        ? translate(
            "Sadece bir gol; sakin kalırsak döneriz.",
            "It's only one goal. Stay calm and we'll come back.",
          )
        : calmReason(stateWord(diff));
    case "praise":
      // Clearly better chances are a reason in themselves, whatever the score. Otherwise praise is
      // justified by effort, and the sentence opens with the score.
      return xgDiff > 0.35
        ? translate(
            "İyi oynuyoruz; bunu senden duymak hoşlarına gider.",
            "We're playing well. They'll be glad to hear it from you.",
          )
        : praiseReason(stateWord(diff));
    case "warn":
      return translate(
        "Öndeyiz ama maç bitmedi; dikkatleri dağılmasın.",
        "We're ahead, but it isn't over. Keep them focused.",
      );
    case "demand":
      // Either being behind or having clearly worse chances shows that more is possible. Level
      // with xgDiff at 0, neither holds, and the text asks for a push to win.
      return diff < 0 || xgDiff < -0.35
        ? translate("Daha iyisini yapabilirler; iste onlardan.", "They can do more. Ask for it.")
        : translate("Bu maçı kazanabiliriz; biraz daha zorla.", "We can win this. Push them a bit harder.");
    case "angry":
      // from the clear outsiders nobody expects more
      return xgDiff < -0.35 && talkFavouriteAndNerves(context).fav >= -0.3
        ? translate(
            "Bu oyun kabul edilemez; sesini yükseltmenin zamanı.",
            "This performance is unacceptable. Time to raise your voice.",
          )
        : translate(
            "Gerideyiz, bunu kabullenmesinler; sesini yükseltmenin zamanı.",
            "We're behind, and they mustn't settle for that. Time to raise your voice.",
          );
    case "freedom":
      // For clear outsiders the strength of the opponents is the reason; for others it is the gap
      // in the score.
      return talkFavouriteAndNerves(context).fav < -0.3
        ? translate(
            "Rakip güçlü, kaybedecek bir şeyimiz yok; rahat oynasınlar.",
            "Strong opponents, nothing to lose. Let the lads play freely.",
          )
        : translate("Fark açıldı; üstlerindeki baskıyı al.", "The gap has grown. Take the pressure off.");
  }
}

/**
 * Gives a clause in small letters, as calmReason puts it in the middle of a sentence. Zero is the
 * level score.
 */
function stateWord(diff: number): string {
  if (diff > 0) {
    return translate("öndeyiz", "we're ahead");
  }
  if (diff < 0) {
    return translate("gerideyiz", "we're behind");
  }
  return translate("skor eşit", "it's level");
}

const calmReason = (state: string): string =>
  translateWith(
    "Hocam, {state}; sakin kalırsak ipler elimizde olur.",
    "Boss, {state}: stay calm and we keep control.",
    { state },
  );

/**
 * Here the state opens the sentence, so sentenceCase has to raise its first letter: "we're ahead"
 * becomes "We're ahead".
 */
const praiseReason = (state: string): string =>
  sentenceCase(
    translateWith(
      "{state}; emeklerinin görüldüğünü bilmek istiyorlar.",
      "{state}: they want their effort recognised.",
      { state },
    ),
  );
