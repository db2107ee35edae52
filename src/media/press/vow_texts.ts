/*
 * Writes what a manager promised and how the paper reports the end of it. The promise is a
 * sentence chosen by topic, and the report quotes it inside a template chosen by kind and result,
 * by the turn of a cup tie, or from the second telling of a win. A vow must have its final state
 * before its outcome is written. Headline and sub come from separate calls, which need the same
 * turn and isToldAnew to tell one story.
 */
import { dualFromFunction } from "../../i18n/dual_builders.ts";
import { capitalised } from "../../i18n/labels.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { PressVow, PressVowKind, VowTopic } from "../records.ts";

/* Turkish, English. */

type Words = readonly [turkish: string, english: string];

/** The manager's own words, so that they can be quoted anywhere. */
const words: Readonly<Record<VowTopic, Words>> = {
  rout: ["Bu takım şampiyonluğa oynuyor", "This team is playing for the title"],
  derby: ["Bu derbiyi kazanacağız", "We'll win this derby"],
  big: ["Taraftarımıza tarihi bir galibiyet yaşatacağız", "We'll give our fans a win for the history books"],
  streak: ["Bu seriyi galibiyetle bitireceğiz", "We'll end this run with a win"],
  fav: ["Bu maçı kazanacağız", "We'll win this game"],
  under: ["{opp:acc} yeneceğiz", "We'll beat {opp}"],
  routine: ["Bu maçı almamız lazım, alacağız", "We have to win this one, and we will"],
  wantaway: ["{player} satılık değil", "{player} is not for sale"],
  window: ["Takviye geliyor", "Reinforcements are coming"],
  target: ["Hedefimiz şampiyonluk", "Our target is the title"],
  top: ["Bu takım şampiyon olacak", "This team will be champions"],
};

/** Without quotation marks. */
export const vowText = ({
  topic,
  oppName = "",
  name,
}: Pick<PressVow, "topic" | "oppName" | "name">): string =>
  capitalised(
    translateWith(...words[topic], {
      opp: oppName,
      player: name ?? translate("Oyuncu", "The player"),
    }),
  );

/**
 * The field names double as the values of the part parameter in writeVowOutcome, so a field added
 * here can be asked for there and has to be filled in every table of outcomes.
 */
interface Outcome {
  headline: Words;
  sub: Words;
}

/**
 * There is no entry for a lapsed vow, since settle announces only kept and broken ones. Templates
 * can use manager, opp, player and vow, the values that writeVowOutcome passes in.
 */
const outcomes: Readonly<Record<PressVowKind, Readonly<Record<"kept" | "broken", Outcome>>>> = {
  win: {
    kept: {
      headline: ["{manager} sözünü tuttu", "{manager} promised, and delivered"],
      sub: [
        "“{vow}” lafta kalmadı. {opp:acc} yendiler, taraftar hocasının arkasında.",
        "“{vow}” was no idle talk. His side beat {opp}, and the fans are behind their manager.",
      ],
    },
    broken: {
      headline: ["“{vow}” demişti…", "“{vow}”, the manager said…"],
      sub: [
        "İddialı söz basın salonunda kaldı. {opp:dat} karşı galibiyet gelmedi, taraftar cevap bekliyor.",
        "The bold words never left the press room. No win against {opp}, and the fans want answers.",
      ],
    },
  },
  keep: {
    kept: {
      headline: ["{player} kalıyor", "{player} stays"],
      sub: [
        "Transfer dönemi kapandı, oyuncu hâlâ burada. “{vow}” sözü tutuldu.",
        "The window has shut and he is still here. “{vow}” meant exactly that.",
      ],
    },
    broken: {
      headline: ["Hani satılık değildi!", "So much for “not for sale”!"],
      sub: [
        "{player} gitti. Taraftar hocanın sözünü unutmadı, öfkesi büyük.",
        "{player} has gone. The fans remember what the manager said, and they are angry.",
      ],
    },
  },
  title: {
    kept: {
      headline: ["“{vow}” demişti: şampiyonlar", "“{vow}”, the manager said: champions"],
      sub: ["Büyük laftı. Doğru çıktı.", "It was a bold thing to say. It was also true."],
    },
    broken: {
      headline: ["Şampiyonluk sözü tutulmadı", "Title promise broken"],
      sub: [
        "Sezon şampiyonluk gelmeden bitti. Geriye bir cümle kaldı: “{vow}”.",
        "The season ended without the title. One sentence is left over: “{vow}”.",
      ],
    },
  },
  sign: {
    kept: {
      headline: ["Söz verilen takviye geldi", "The promised help has arrived"],
      sub: [
        "Söz “{vow}” idi. Transfer dönemi kapandı, kadroya taze kan geldi.",
        "The promise was “{vow}”. The window has shut, and new blood has come in.",
      ],
    },
    broken: {
      headline: ["Söz verilen takviye gelmedi", "The promised signings never came"],
      sub: [
        "“{vow}” denmişti. Transfer dönemi kapandı, o günden sonra gelen olmadı. Taraftar kırgın.",
        "“{vow}”, the fans were told. The window has shut, nobody has come in since, and they feel let down.",
      ],
    },
  },
};

/** Many promise a win week after week: every second time the paper tells it so. */
const winToldAnew: Readonly<Record<"kept" | "broken", Outcome>> = {
  kept: {
    headline: [
      "Söz basın salonunda verildi, sahada tutuldu",
      "Promised in the press room, kept on the pitch",
    ],
    sub: [
      "“{vow}” cümlesi bugün o kadar da iddialı durmuyor: {opp:acc} yendiler.",
      "“{vow}” sounds a good deal less bold today: his side beat {opp}.",
    ],
  },
  broken: {
    headline: ["Söz büyüktü, galibiyet gelmedi", "Bold words, no win"],
    sub: [
      "Maçtan önceki cümle “{vow}” idi. {opp} maçından sonra tribün onu hocaya hatırlattı.",
      "“{vow}”, the manager had said. After the game with {opp} the fans hadn't forgotten.",
    ],
  },
};

/** A match that was not won took the club through, or one that was won did not. */
export type TieTurn = "through" | "out";

/**
 * Both turns belong to a kept win vow, as answerForResult accepts either the match or the tie. A
 * lost match with a won tie (-1 and 1) is "through", where the usual text would wrongly say that
 * the opponent was beaten; 1 and -1 is "out". The first headline is read from outcomes when the
 * module loads, so that table must stand above this one.
 */
const turns: Readonly<Record<TieTurn, Outcome>> = {
  through: {
    headline: outcomes.win.kept.headline,
    sub: [
      "“{vow}” lafta kalmadı. {opp:acc} geçtiler, taraftar hocasının arkasında.",
      "“{vow}” was no idle talk. They got past {opp}, and the fans are behind their manager.",
    ],
  },
  out: {
    headline: ["Söz tutuldu, tur gitti", "A promise kept, a tie lost"],
    sub: [
      "“{vow}” denmişti. {opp:acc} yendiler, tura yetmedi.",
      "“{vow}”, the manager had said. They did beat {opp}, and are out all the same.",
    ],
  },
};

/** How the paper tells what became of it. */
export function writeVowOutcome(
  vow: PressVow,
  manager: DualTextMarker,
  part: keyof Outcome,
  turn?: TieTurn,
  isToldAnew = false,
): DualTextMarker {
  const { kind, oppName: opp = "", name: player = "" } = vow;
  // Everything but "kept" is read as broken, an open or lapsed vow too, so callers have to hold
  // those back.
  const state = vow.state === "kept" ? "kept" : "broken";
  // The quoted vow is itself translated, so it is built inside the function together with the
  // sentence around it. Built outside, it would stay in one language whichever the report is in.
  return dualFromFunction(() => {
    // vowText fills its own placeholders first and the result goes in whole: for topic under and
    // the opponent Rovers, "We'll beat Rovers" becomes the quote, and opp fills the rest of the
    // report.
    const values = { manager, opp, player, vow: vowText(vow) };
    // A turn goes before isToldAnew, because neither telling of a plain win mentions the tie.
    if (turn) return capitalised(translateWith(...turns[turn][part], values));
    // The second telling isn't divided by kind, so isToldAnew may be set for win vows only, as
    // announce does; a title vow would otherwise be reported as a single match.
    return capitalised(
      isToldAnew
        ? translateWith(...winToldAnew[state][part], values)
        : translateWith(...outcomes[kind][state][part], values),
    );
  });
}
