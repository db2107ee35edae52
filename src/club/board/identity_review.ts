/*
 * Applies the rules of club identity to a running career. It measures the manager's season from
 * minutes, transfers, tactics and league position, lets the board judge it with a letter and a
 * change of confidence, and later turns the same metrics into the club's character for the new
 * season. The measured metrics are left in career.close for the step between the seasons. Cultures
 * are stored per club in career.cultures, and a club without an entry gets its default worked out
 * on demand. The rest of the code puts remarks and changes into both languages.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
import { targetVerdict } from "../../career/pyramid/targets.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { midSentence } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText, makeDualTextObject } from "../../i18n/markers.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { isBigClub } from "../../world_data/derbies.ts";
import { clubFinanceProfile, clubMoneyScale } from "../../world_data/people/club_finances.ts";
import { clubPlayStyle } from "../../world_data/people/play_styles.ts";
import { newPlayerStatus } from "../../world_data/people/player_status.ts";
import type { PlayerStatus } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import type { ClubCulture, CulturePlay, IdentityMetrics } from "../records.ts";
import { addBoardBonus } from "./confidence.ts";
import {
  buysStars,
  type CultureDrift,
  cultureFromTactics,
  culturePlayLabels,
  defaultClubCulture,
  driftCulture,
  type IdentityRemark,
  playedLabels,
  reviewCulture,
  sellsStars,
  trustsExperience,
  trustsYouth,
} from "./identity.ts";

export function getClubCulture(
  { cultures, world }: Pick<Career, "cultures" | "world">,
  club: ClubId,
): ClubCulture {
  // The style in the game world goes before the one from the club data. It matters only for the
  // default, since a stored culture is returned as it is.
  const style = world.clubs[club]?.style ?? clubPlayStyle(club);
  return cultures?.[club] ?? defaultClubCulture(club, style, clubLevelOrDefault(club), isBigClub(club));
}

/**
 * Inclusive: a player aged 23 in the season still counts as young.
 */
const oldestYoungster = 23;

/** The manager's season so far. */
export function measureClubIdentity(career: Career): IdentityMetrics {
  const { club, season, status, transfers, fin, goal, tactics } = career;
  // Covers players who are in the squad now. Minutes played elsewhere are taken off by share of
  // appearances: 1800 minutes in 20 appearances, 5 of them for a former club, count as 1350.
  const minutes = getOwnSquad(career).map((player) => ({
    mins: minutesForUs(status[player.id]),
    isYoung: ageIn(season, player) <= oldestYoungster,
  }));
  const sumOf = (players: typeof minutes): number => players.reduce((sum, { mins }) => sum + mins, 0);
  const all = sumOf(minutes);
  // The transfer budget granted by the board comes first, the club's usual one if there is none.
  // The fee that makes a star follows from it and always lies between 40 and 50 percent: with a
  // budget of 10, a money scale of 3 gives 5, a scale of 2.2 gives 4.4 and a scale of 1 gives 4.
  const budget = fin.boardTransfer ?? clubFinanceProfile(club).transfer;
  // whoever costs half of all there was is a star, however small the sum
  const feeOfStar = Math.max(Math.min(2 * clubMoneyScale(club), 0.5 * budget), 0.4 * budget);
  // Loans do not count, whatever their fee. The same limit is used for players who come and who
  // go.
  const stars = transfers.moves.filter(({ loan, fee }) => !loan && fee >= feeOfStar);
  // With no minutes at all the share is 0, which avoids dividing by zero; 9000 of 30000 minutes
  // give 0.3. The value grew is 0 here, and with that driftCulture leaves the taste for stars
  // alone.
  return {
    youthShare: all && Math.round((100 * sumOf(minutes.filter(({ isYoung }) => isYoung))) / all) / 100,
    starsIn: stars.filter(({ to }) => to === club).length,
    starsOut: stars.filter(({ from }) => from === club).length,
    play: cultureFromTactics(tactics),
    met: targetVerdict(getLeaguePosition(career), goal.target) === "met",
    grew: 0,
  };
}

/** At the season's end the board asks whether it was a season of this club. */
export function reviewClubIdentity(career: Career, week: Week): void {
  if (isUnemployed(career)) return;
  const metrics = measureClubIdentity(career);
  // Stored before the early return below, so the metrics are there for the new season even if the
  // board has nothing to say. career.close must exist by now.
  career.close!.identity = metrics;
  const culture = getClubCulture(career, career.club);
  const { score, good, bad } = reviewCulture(culture, metrics);
  if (!good.length && !bad.length) return;
  // A score of 0.4 gives 2 points of confidence and -0.6 takes 3. A score of 0.05, from ownStyle
  // and tooYoung together, rounds to 0: the letter is sent, but confidence stays.
  const bonus = Math.round(5 * score);
  if (bonus) addBoardBonus(career, bonus);
  // The remarks are worded inside the callback, like the other lists that depend on the language.
  const describe = (remarks: readonly IdentityRemark[]): DualTextMarker =>
    dualFromFunction(() => remarks.map((remark) => describeRemark(remark, culture.play, metrics)).join(", "));
  pushInbox(career, week, "yonetim", dualText("Kulübün kimliği", "The club's identity"), [
    describeClub(culture, metrics),
    ...(good.length ? [dualWith("Beğenilenler: {list}.", "Praised: {list}.", { list: describe(good) })] : []),
    ...(bad.length
      ? [dualWith("Konuşulanlar: {list}.", "Questioned: {list}.", { list: describe(bad) })]
      : []),
  ]);
}

/** Without what he has played this season for other clubs. */
const minutesForUs = ({ mins, apps, before }: PlayerStatus = newPlayerStatus()): number =>
  apps ? mins * (1 - (before?.apps ?? 0) / apps) : 0;

const playLabel = (play: CulturePlay): DualTextMarker =>
  dualFromFunction(() => midSentence(culturePlayLabels[play]));

/**
 * Faith and appetite are fragments that have to fit the sentence in both languages: adjectives
 * before the noun in Turkish, verbs after "a club that" in English. A change to the sentence means
 * changing them too.
 */
function describeClub(culture: ClubCulture, metrics: IdentityMetrics): DualTextMarker {
  return dualWith(
    "Hocam, yönetim kurulu sezonu kulübün kimliğiyle de tarttı: oyunumuz {play}; {faith}, {appetite} bir kulübüz.",
    "Boss, the board also weighed the season against the club's identity: {play}; a club that {faith} and {appetite}.",
    { play: playLabel(culture.play), faith: faithIn(culture), appetite: appetiteOf(culture, metrics) },
  );
}

/**
 * The two tests cannot both hold, as their limits lie apart; whatever falls between them is called
 * balanced.
 */
function faithIn(culture: ClubCulture): DualTextMarker {
  if (trustsYouth(culture)) return dualText("gençlere güvenen", "trusts youth");
  return trustsExperience(culture)
    ? dualText("tecrübeye güvenen", "trusts experience")
    : dualText("gençle tecrübeyi dengeleyen", "balances youth and experience");
}

function appetiteOf(culture: ClubCulture, { starsIn }: IdentityMetrics): DualTextMarker {
  // A club that likes stars is described by what happened: it "buys" them if one came this season,
  // otherwise it still "expects" them.
  if (buysStars(culture)) {
    return starsIn ? dualText("yıldız alan", "buys stars") : dualText("yıldız bekleyen", "expects stars");
  }
  return sellsStars(culture)
    ? dualText("yetiştirip satan", "develops and sells")
    : dualText("ölçülü harcayan", "spends with care");
}

function describeRemark(
  remark: IdentityRemark,
  play: CulturePlay,
  { starsIn, starsOut }: IdentityMetrics,
): DualTextMarker {
  const values = { play: playLabel(play) };
  // Uses the label for what was played, not the one for what the club stands for. For counter this
  // leaves out the solid defence, which the season may not have shown.
  if (remark === "ownStyle") {
    return dualWith(
      "takım kulübün kendi futbolunu oynuyor ({play})",
      "the team plays the club's own football ({play})",
      {
        play: dualFromFunction(() => midSentence(playedLabels[play])),
      },
    );
  }
  // Only these two remarks have a plural wording; with exactly one star the singular text at the
  // end is used.
  if (remark === "boughtStar" && starsIn > 1) return textsOfMany.boughtStar;
  if (remark === "lostStar" && starsOut > 1) return textsOfMany.lostStar;
  // otherStyle needs the club's play inserted, so like ownStyle it has no entry in remarkTexts and
  // must be caught before the lookup.
  return remark === "otherStyle"
    ? dualWith(
        "kulübün oyunu {play}; son haftalarda bambaşka oynattın",
        "the club plays {play}; of late you have played something else entirely",
        values,
      )
    : remarkTexts[remark];
}

const remarkTexts = makeDualTextObject(
  {
    playedYouth: "gençlere forma verdin",
    forgotYouth: "gençler toplam sürenin küçük bir kısmını aldı",
    tooYoung: "büyük maçlarda tecrübesiz kadroyla oynadın",
    boughtStar: "büyük bir transfer yaptın",
    lostStar: "büyük bir satış yaptın, büyük transfer yapmadın",
    soldWell: "bir oyuncumuzu iyi paraya sattık",
    overspent: "bu kulübün bütçesini yıldızlara harcadın",
  },
  {
    playedYouth: "you gave youngsters a chance",
    forgotYouth: "youngsters had only a small share of the minutes",
    tooYoung: "you played an inexperienced side in the big games",
    boughtStar: "you made a big signing",
    lostStar: "after a big sale there was no big signing",
    soldWell: "we sold a player for good money",
    overspent: "you spent this club's budget on stars",
  },
);

/**
 * The keys repeat those of remarkTexts; describeRemark picks this set when more than one star came
 * or went.
 */
const textsOfMany = makeDualTextObject(
  {
    boughtStar: "büyük transferler yaptın",
    lostStar: "büyük satışlar yaptın, büyük transfer yapmadın",
  },
  {
    boughtStar: "you made big signings",
    lostStar: "after big sales there was no big signing",
  },
);

/** A new season begins with what the last one has made of the club. Gives what its chairman says of it. */
export function driftClubIdentity(career: Career, metrics: IdentityMetrics): DualTextMarker[] {
  const { club } = career;
  // Big clubs keep their character: nothing is stored and there is no news.
  if (isBigClub(club)) return [];
  const before = getClubCulture(career, club);
  const { culture, changed } = driftCulture(before, metrics);
  // Stored even when nothing has changed, because the culture also carries the count of strained
  // seasons. The map is created with the first entry.
  (career.cultures ??= {})[club] = culture;
  // Both states are passed on, since the text about youth depends on the direction of the change.
  return changed.map((kind) => driftNews[kind](culture, before, metrics.grew));
}

const driftNews: Readonly<
  Record<
    CultureDrift["changed"][number],
    (now: ClubCulture, before: ClubCulture, grew: IdentityMetrics["grew"]) => DualTextMarker
  >
> = {
  // This entry is used only when grew is not 0, so anything that is not growth means the club has
  // shrunk.
  stars: (_, __, grew) =>
    grew > 0
      ? dualText(
          "Kulüp büyüdü; taraftar artık yıldız transferi bekliyor.",
          "The club has grown; the fans now expect star signings.",
        )
      : dualText(
          "Kulüp küçüldü; uzun vadede yıldız almak yerine yetiştirip satmak zorunda.",
          "The club has shrunk; in the long run it must develop and sell rather than buy stars.",
        ),
  // Called only after the value has moved by a step, so "not higher" can be read as lower.
  youth: (now, before) =>
    now.youth > before.youth
      ? dualText(
          "Gençlere güven arttı: altyapıdan gelenler forma bekliyor.",
          "Faith in youth has grown: academy graduates expect to play.",
        )
      : dualText(
          "Gençlere güven azaldı: iki sezondur çok az oynuyorlar.",
          "Faith in youth has faded: they have played very little for two seasons.",
        ),
  // Names the new style. It is taken over only from a season that met its target, which is why the
  // text can speak of success.
  play: ({ play }) =>
    dualWith(
      "Kulüp artık {play} ile anılıyor: senin oyunun başarı getirdi.",
      "The club is now known for {play}: your football brought success.",
      { play: playLabel(play) },
    ),
};
