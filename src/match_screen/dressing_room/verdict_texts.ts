/*
 * Holds the sentences of the assistant's match verdicts in Turkish and English, without deciding
 * when they are used. The callers choose a line and pass in names, counts and scores; numbers that
 * need formatting arrive as finished text. Lines on the shoot-out and on the chances are grouped
 * in two objects, the others are single functions. Only the two on late goals choose between texts
 * themselves, by the lead they are given.
 */
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";

/*
 * What the assistant writes about a match. Every line must hold for cup ties too: a match can be drawn or lost and
 * the tie still won.
 */

/** The score of the kicks as everywhere, the home side's first. */
export const shootoutLines = {
  // Needs at least two saves, as both texts count them in a way that suits several. A single one
  // has its own line below.
  heroKeeper: (name: string, saves: number, score: string): string =>
    translateWith(
      "Penaltıları bize {name} kazandırdı, {saves} kurtarış yaptı: {score}.",
      "{name} won us the shoot-out with {saves} saves: {score}.",
      { name, saves, score },
    ),

  // The Turkish text asks for another form of the name by {name:gen}, while the English uses it
  // plainly. Both are filled from the same value, so callers pass the bare name.
  oneSave: (name: string, score: string): string =>
    translateWith(
      "Penaltılarda {name:gen} kurtarışı bize yetti: {score}.",
      "A save by {name} won us the shoot-out: {score}.",
      { name, score },
    ),

  // Names nobody, so it also fits a shoot-out won without a save, or a side with no keeper to
  // name.
  keptNerve: (score: string): string =>
    translateWith(
      "Penaltılarda soğukkanlı kaldık: {score}.",
      "We kept our nerve in the shoot-out: {score}.",
      { score },
    ),

  // The one line for a lost shoot-out. It gives the score in the same order as the others, so the
  // larger number may stand on either side.
  lottery: (score: string): string =>
    translateWith(
      "Penaltılar piyango, bu kez bize çıkmadı: {score}.",
      "Penalties are a lottery, and this time it went against us: {score}.",
      { score },
    ),
};

/** On the chances of both sides; `xg` holds their expected goals, ours first. */
export const chancesLines = {
  // In all lines of this group the xG comes as one finished piece of text, such as "1.8–0.9", and
  // not as two numbers. The verdict therefore formats it once for whichever line is chosen.
  wonDeserved: (xg: string): string =>
    translateWith(
      "Galibiyeti hak ettik: daha iyi pozisyonlar bizdeydi (gol beklentisi {xg}).",
      "We deserved to win: the better chances were ours ({xg} xG).",
      { xg },
    ),

  // For a win with chances close to equal, where neither luck nor merit can be claimed.
  wonEven: (xg: string): string =>
    translateWith(
      "Pozisyonlar dengeliydi, farkı biz yarattık (gol beklentisi {xg}).",
      "The chances were even, and we made the difference ({xg} xG).",
      { xg },
    ),

  wonLucky: (xg: string): string =>
    translateWith(
      "Kazandık ama şanslıydık: daha net pozisyonlar onlarındı (gol beklentisi {xg}).",
      "We won, but we were lucky: the clearer chances were theirs ({xg} xG).",
      { xg },
    ),

  // Blames the finishing, which is fair only if our expected goals were clearly higher and we
  // still lost.
  lostFinishing: (xg: string): string =>
    translateWith(
      "Daha iyi pozisyonlar bizdeydi, bitiricilikte kaybettik (gol beklentisi {xg}).",
      "We had the better chances, but our finishing cost us ({xg} xG).",
      { xg },
    ),

  // Meant for narrow defeats; a heavy one with equal chances gets the line below.
  lostEven: (xg: string): string =>
    translateWith(
      "Pozisyonlar dengeliydi, maçı ayrıntılarda kaybettik (gol beklentisi {xg}).",
      "The chances were even, and we lost on the details ({xg} xG).",
      { xg },
    ),

  /** by so many that it wasn't the details */
  lostClearly: (xg: string): string =>
    translateWith(
      "Pozisyonlar dengeliydi ama onlar bulduğunu attı (gol beklentisi {xg}).",
      "The chances were even, but they took theirs ({xg} xG).",
      { xg },
    ),

  lostWorse: (xg: string): string =>
    translateWith(
      "Rakip daha iyiydi: daha net pozisyonlar onlarındı (gol beklentisi {xg}).",
      "They were better: the clearer chances were theirs ({xg} xG).",
      { xg },
    ),

  // Says nothing about the result, so it fits more than draws: it also serves a second leg whose
  // winner went out, and the other way round.
  drawnEven: (xg: string): string =>
    translateWith("Pozisyonlar dengeliydi (gol beklentisi {xg}).", "The chances were even ({xg} xG).", {
      xg,
    }),

  // The counterpart to the lines on a lucky draw: here the larger expected goals are ours.
  drawnBetter: (xg: string): string =>
    translateWith(
      "Beraberlikten fazlasını hak ettik: daha net pozisyonlar bizimdi (gol beklentisi {xg}).",
      "We deserved more than a draw: the clearer chances were ours ({xg} xG).",
      { xg },
    ),

  /** in a league: a cup tie gives no points */
  drawnPoint: (xg: string): string =>
    translateWith(
      "Bu puana razıyız: rakip daha tehlikeliydi (gol beklentisi {xg}).",
      "We'll take the point: they were more dangerous ({xg} xG).",
      { xg },
    ),

  /** after a clear lead */
  drawnThrownAway: (xg: string): string =>
    translateWith(
      "Galibiyet elimizdeydi, koruyamadık: rakip daha tehlikeliydi (gol beklentisi {xg}).",
      "We had the win in our hands and let it slip: they were more dangerous ({xg} xG).",
      { xg },
    ),

  // For a cup match, where no point can be welcomed.
  drawnFlattered: (xg: string): string =>
    translateWith(
      "Beraberlik bizim için iyi skordu: rakip daha tehlikeliydi (gol beklentisi {xg}).",
      "The draw flattered us: they were more dangerous ({xg} xG).",
      { xg },
    ),
};

/** The share stands ready in the manner of the language. */
export const hadTheBall = (share: string): string =>
  translateWith("Topla oynamada üstündük: {share}.", "We had {share} of the ball.", { share });

/**
 * The same share as in hadTheBall, still our own and not the opponents'. The Turkish and English
 * wording both say "only", so it must be a low one.
 */
export const lackedTheBall = (share: string): string =>
  translateWith(
    "Top daha çok rakipteydi; bizde yalnızca {share}.",
    "They had more of the ball; we had only {share}.",
    { share },
  );

/**
 * Speaks of several saves, so callers should pass a count well above one.
 */
export const keeperStoodOut = (name: string, saves: number): string =>
  translateWith(
    "Kalecimiz {name} öne çıktı: {saves} kurtarış.",
    "Our keeper {name} stood out with {saves} saves.",
    { name, saves },
  );

/** From two on. */
export const severalSentOff = (men: number): string =>
  translateWith(
    "{men} kırmızı kart gördük; eksik oynamak bizi çok yıprattı.",
    "{men} men sent off: playing short took a heavy toll.",
    { men },
  );

/**
 * Takes no number because the text itself says ten men; it holds for a single red card.
 */
export const oneSentOff = (): string =>
  translate(
    "Kırmızı karttan sonra on kişi kalmak işimizi zorlaştırdı.",
    "Going down to ten after the red card made it hard.",
  );

/** A late goal of ours, by how far ahead it left us at the end. */
export function ourLateGoal(lead: number): string {
  // The lead may include a first leg. A goal for 1-1 after a 1-0 win there gives a lead of 1, and
  // so counts as the winner although the match was drawn.
  if (lead > 0) return translate("Geç gelen golümüz maçı kazandırdı.", "Our late goal won it.");
  if (lead < 0) return translate("Geç gelen golümüz yetmedi.", "Our late goal wasn't enough.");
  // Zero remains: the goal brought us level.
  return translate("Geç gelen golümüz beraberliği getirdi.", "Our late goal earned the draw.");
}

/**
 * Conceding late only made us nervous if we were still ahead afterwards. At level or behind it
 * cost us something, and one text serves both.
 */
export function theirLateGoal(lead: number): string {
  return lead > 0
    ? translate("Sonlarda yediğimiz gol bizi gerdi.", "The late goal we conceded made it a nervy finish.")
    : translate("Sonlarda yediğimiz gol can yaktı.", "The late goal we conceded hurt.");
}
