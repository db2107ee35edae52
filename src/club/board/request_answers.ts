/*
 * Builds the board's replies in Turkish and English for the decisions taken in requests.ts. Fixed
 * refusals sit in a table; replies with figures are built by functions that pick a wording and
 * fill in its named placeholders. Grants and approvals may be preceded by a sentence about the
 * chairman's promise, joined on by one shared helper. Nothing here reads or changes a career, so a
 * caller has to pass the figures it really acts on.
 */
import { dualFromFunction, dualNumber, dualWith } from "../../i18n/dual_builders.ts";
import { midSentence } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText, makeDualTextObject, markMoney } from "../../i18n/markers.ts";
import type { Money } from "../../model/ids.ts";
import type { ChairmanVowKind } from "../records.ts";
import { facilityLevelNames } from "../works.ts";
import { chairmanVowLabels } from "./chairman.ts";

/* What the board says to a manager who wants something. */

export const boardRefusals = makeDualTextObject(
  {
    debt: "Kulüp zaten borçlu hocam. Önce kasayı toparlayalım; satış yaparsan bütçen de büyür.",
    wagesTooHigh: "Gelirimiz bu maaş yükünü taşımaz. Maaş bütçesi gelirin dörtte üçünü geçemez.",
    wagesTooHighNow: "Maaş bütçemiz zaten gelirin dörtte üçünden fazla hocam. Üstüne bir şey koyamayız.",
    moneyAngry: "Bu sonuçlarla para istemek yakışık almaz. Önce sahada göster.",
    moneyCool: "Şu an buna sıcak bakmıyoruz. Sezonun gidişine bakalım.",
    moneyGone: "Kasada bu para yok hocam.",
    standAngry: "Şu sonuçlarla stat konuşmanın sırası değil.",
    standCool: "Stat projesini bir sonraki sezona bırakalım.",
    facilityBest: "Tesisimiz zaten dünya standartlarında.",
    facilityAngry: "Bu sonuçlarla tesis yatırımı konuşmayalım.",
    facilityCool: "Tesise şimdi para ayırmayalım; sezon sonunda yeniden bakalım.",
  },
  {
    debt: "The club is already in debt, boss. Let's fix the finances first; sell players and your budget grows.",
    wagesTooHigh:
      "Our income can't carry that wage bill. The wage budget can't exceed three quarters of income.",
    wagesTooHighNow:
      "The wage budget is more than three quarters of our income already, boss. We can't add to it.",
    moneyAngry: "Asking for money with these results isn't right. Show it on the pitch first.",
    moneyCool: "We're not keen right now. Let's see how the season goes.",
    moneyGone: "The club doesn't have that money, boss.",
    standAngry: "With these results it's not the time to talk about the stadium.",
    standCool: "Let's leave the stadium project until next season.",
    facilityBest: "Our facilities are already world class.",
    facilityAngry: "Let's not talk about facility investment with these results.",
    facilityCool: "Let's not put money into facilities now; we can look again at the end of the season.",
  },
);

/**
 * Puts the promise in front of the answer, with a space between. The result is one string holding
 * two markers, so whatever resolves it has to cope with more than one marker in a text.
 */
const afterPromise = (
  isPromised: boolean,
  promise: DualTextMarker,
  answer: DualTextMarker,
): DualTextMarker => (isPromised ? `${promise} ${answer}` : answer);

/**
 * `granted` is what the club really gives, not what was asked, and `isPart` must agree with it, as
 * it alone picks between the two wordings. Without a `promise` the answer stands by itself.
 */
export function moneyGranted(
  kind: "transfer" | "wages",
  granted: Money,
  isPart: boolean,
  promise: ChairmanVowKind | undefined,
): DualTextMarker {
  // `grants` is declared further down. That works because it is read when the function is called,
  // after the module has loaded.
  const [turkish, english] = grants[kind][isPart ? "part" : "full"];
  // Both sentences are built before the helper chooses, also when there is no promise. The
  // callback therefore has to give an empty text for an undefined promise instead of looking up a
  // label.
  return afterPromise(
    promise !== undefined,
    dualWith("Başkanımızın sözü vardı ({vow}).", "The chairman made a promise ({vow}).", {
      vow: dualFromFunction(() => (promise ? midSentence(chairmanVowLabels[promise]) : "")),
    }),
    dualWith(turkish, english, { amount: markMoney(granted) }),
  );
}

/**
 * Each pair is Turkish first, then English, the order in which `moneyGranted` takes it apart. `as
 * const` keeps the pairs as tuples of two, and both texts must use the placeholder {amount}.
 */
const grants = {
  transfer: {
    part: [
      "İstediğinin bir kısmını verebiliyoruz: transfer bütçesine {amount} ekledik.",
      "We can give you part of what you asked for: we have added {amount} to the transfer budget.",
    ],
    full: [
      "Tamam, istediğin kadar: transfer bütçesine {amount} ekledik.",
      "Fine, as much as you asked for: we have added {amount} to the transfer budget.",
    ],
  },
  wages: {
    part: [
      "İstediğinin bir kısmını verebiliyoruz: maaş bütçesine {amount} ekledik.",
      "We can give you part of what you asked for: we have added {amount} to the wage budget.",
    ],
    full: [
      "Tamam, istediğin kadar: maaş bütçesine {amount} ekledik.",
      "Fine, as much as you asked for: we have added {amount} to the wage budget.",
    ],
  },
} as const;

/**
 * `fill` is a share from 0 to 1 and `games` is the number of matches it is the mean of.
 */
export function standsNotFull(fill: number, games: number): DualTextMarker {
  // Shown as a whole percentage: fills of 0.95, 0.95 and 0.4 have a mean of 0.767, which reads as
  // 77.
  const percent = Math.round(100 * fill);
  // One game gets its own wording. This is also the case when no league fills exist yet and the
  // latest crowd stands in for them.
  return games === 1
    ? dualWith(
        "Stat dolmuyor hocam (son maçta %{percent}). Önce tribünü dolduralım, sonra büyütürüz.",
        "The stadium isn't full, boss ({percent}% at the last game). Let's fill the stands first, then expand.",
        { percent },
      )
    : dualWith(
        "Stat dolmuyor hocam (son maçlarda %{percent}). Önce tribünü dolduralım, sonra büyütürüz.",
        "The stadium isn't full, boss ({percent}% in recent games). Let's fill the stands first, then expand.",
        { percent },
      );
}

/**
 * Names the full price, although the check behind it also counts half a year's income beside the
 * balance.
 */
export const standTooDear = (cost: Money): DualTextMarker =>
  dualWith(
    "Yeni tribün {cost} tutuyor; kasamız ve gelirimiz bunu taşımaz.",
    "A new stand costs {cost}; our funds and income can't carry it.",
    { cost: markMoney(cost) },
  );

/**
 * Names no vow, unlike the sentence for money. A stand or an academy has just one kind of vow
 * speaking for it, while money can have several.
 */
const chairmansPromise = (): DualTextMarker =>
  dualText("Başkanımızın sözüydü.", "It was the chairman's promise.");

/**
 * `after` is the number of seasons until the stand opens, and `closed` the seats out of use until
 * then. Both wordings mention closed seats, so they do not suit a stand the chairman builds of his
 * own accord, which closes none and has its own text in promises.ts.
 */
export function standApproved(
  seats: number,
  cost: Money,
  { after, closed }: { after: number; closed: number },
  isPromised: boolean,
): DualTextMarker {
  const values = { seats: dualNumber(seats), cost: markMoney(cost), closed: dualNumber(closed) };
  // Any `after` other than 1 is worded as two seasons. A longer building time would need a text of
  // its own.
  return afterPromise(
    isPromised,
    chairmansPromise(),
    after === 1
      ? dualWith(
          "Yeni tribün için onay çıktı: {seats} koltuk, {cost}. İnşaat hemen başlıyor; gelecek sezon açılır. Bu sürede {closed} koltuk kapalı, bilet geliri düşer.",
          "The new stand is approved: {seats} seats, {cost}. Work starts now; it opens next season. Meanwhile {closed} seats are closed and ticket income drops.",
          values,
        )
      : dualWith(
          "Yeni tribün için onay çıktı: {seats} koltuk, {cost}. İnşaat hemen başlıyor; iki sezon sonra açılır. Bu sürede {closed} koltuk kapalı, bilet geliri düşer.",
          "The new stand is approved: {seats} seats, {cost}. Work starts now; it opens in two seasons. Meanwhile {closed} seats are closed and ticket income drops.",
          values,
        ),
  );
}

export function facilityTooDear(kind: "training" | "youth", price: Money): DualTextMarker {
  const cost = markMoney(price);
  // The kind called "youth" in the code is the academy in the English texts.
  return kind === "training"
    ? dualWith(
        "Antrenman tesisinin yeni hâli {cost} tutuyor; kasamız ve gelirimiz bunu taşımaz.",
        "Upgrading the training ground costs {cost}; our funds and income can't carry it.",
        { cost },
      )
    : dualWith(
        "Altyapı tesisinin yeni hâli {cost} tutuyor; kasamız ve gelirimiz bunu taşımaz.",
        "Upgrading the academy costs {cost}; our funds and income can't carry it.",
        { cost },
      );
}

/**
 * `level` is the level the facility will reach, not the one it has. Both wordings promise
 * completion before next season, which matches the `after` of 1 that requests.ts sets for
 * facilities.
 */
export function facilityApproved(
  kind: "training" | "youth",
  level: number,
  cost: Money,
  isPromised: boolean,
): DualTextMarker {
  // The index has to be a level that has a name. The caller refuses anything above the best level
  // before it gets here, and the `!` relies on that.
  const values = { level: dualFromFunction(() => facilityLevelNames[level]!), cost: markMoney(cost) };
  // For the training ground `isPromised` stays false when asked through requests.ts, since no vow
  // is listed there for it.
  return afterPromise(
    isPromised,
    chairmansPromise(),
    kind === "training"
      ? dualWith(
          "Antrenman tesisini yeniliyoruz, {level} bir tesis olacak: {cost}. Yeni sezondan önce tamamlanır.",
          "The training ground goes up to {level} level: {cost}. Completed before next season.",
          values,
        )
      : dualWith(
          "Altyapı tesisini yeniliyoruz, {level} bir tesis olacak: {cost}. Yeni sezondan önce tamamlanır.",
          "The academy goes up to {level} level: {cost}. Completed before next season.",
          values,
        ),
  );
}
