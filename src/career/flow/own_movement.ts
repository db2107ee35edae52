/*
 * Settles what a change of tier means for the manager at the season's end, and words the play-off
 * of a club that stays where it is. settleOwnMovement compares this season's tier with the next
 * and hands over to the relegation or the promotion branch. Each branch changes the board's
 * confidence first and writes its letter afterwards. The play-off results are read from
 * career.close without a check, so the season's closing must be stored there beforehand.
 */
import { addBoardBonus, forgivePlace } from "../../club/board/confidence.ts";
import { sackManager } from "../../club/manager/dismissal.ts";
import type { TargetVerdict } from "../../club/manager/records.ts";
import { playoffLine } from "../../competitions/leagues/play_offs.ts";
import { getTierRules } from "../../competitions/leagues/tier_rules.ts";
import type { PlayoffTie, PromotionOutcome } from "../../competitions/records.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { Week } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import type { Career } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { getCareerCountry, getLeagueFormat } from "../pyramid/league_format.ts";
import { getDeepLeagueForClub, getLeagueName } from "../pyramid/league_names.ts";
import { getNextSeasonTier } from "../pyramid/movement.ts";
import { isOurs } from "../pyramid/tier_weeks.ts";
import { getMyTier } from "../pyramid/tiers.ts";
import { isManagerKept } from "./season_offers.ts";

/** The least confidence that outlives a relegation. */
const leastAfterRelegation = 30;

/** What the board says to the club's going up or down, if it does. */
export function settleOwnMovement(career: Career, week: Week, place: number, verdict: TargetVerdict): void {
  const tier = getMyTier(career);
  const next = getNextSeasonTier(career, career.club);
  // Tiers are numbered from the top down: for a club in tier 2, a next tier of 3 is relegation and
  // 1 is promotion. When both are equal, neither branch runs and no letter goes out.
  if (next > tier) handleRelegation(career, week, place, verdict);
  if (next < tier) handlePromotion(career, week, place);
}

function handleRelegation(career: Career, week: Week, place: number, verdict: TargetVerdict): void {
  const { club, board } = career;
  // Taken before the bonus below, so that prev keeps the confidence from before the relegation.
  board.prev = board.conf;
  // Patience divides the loss: a patience of 2 makes it -4, one of 0.5 makes it -16.
  addBoardBonus(career, -8 / clubFinanceProfile(club).patience);
  // A confidence of exactly 30 still survives. Below it the function ends with the dismissal, so
  // the letter about the new season is not sent.
  if (board.conf < leastAfterRelegation) {
    sackManager(career, week, "relegated");
    return;
  }
  // getMyTier must still give the old tier here, since the league below is found by adding 1 to
  // it.
  const league = getDeepLeagueForClub(career, club, getMyTier(career) + 1);
  pushInbox(career, week, "yonetim", dualText("Küme düştük", "We have been relegated"), [
    dualWith(
      "Hocam, {club} sezonu {place}. sırada bitirdi ve {league} yolunu tuttu.",
      "Boss, {club} finished {place:th} and are heading down to the {league}.",
      { club: getClubName(club), place, league },
    ),
    // otherwise the next letter is about the end of his contract
    ...(isManagerKept(career, verdict) ? keptFaith() : []),
  ]);
}

const keptFaith = (): DualTextMarker[] => [
  dualText(
    "Yönetim kurulu toplandı ve sana güvenmeye devam etme kararı aldı. Hedefimiz belli: ilk sezonda geri dönmek.",
    "The board met and decided to keep faith in you. The goal is clear: come straight back up.",
  ),
  dualText(
    "Yeni sezona kadar kadroyu birlikte yeniden kuralım.",
    "Let's rebuild the squad together before the new season.",
  ),
];

/** Directly, as champions or not, or in the last of the play-off's matches. */
const promotionNews = {
  champion: [
    "Hocam, {club} şampiyon oldu ve doğrudan {league} biletini aldı. Şehir sokaklarda!",
    "Boss, {club} have won promotion to the {league} as champions. The whole city is out on the streets!",
  ],
  direct: [
    "Hocam, {club} {place}. sırayla doğrudan {league} biletini aldı. Şehir sokaklarda!",
    "Boss, {club} have won automatic promotion to the {league}, finishing {place:th}. The whole city is out on the streets!",
  ],
  barrage: [
    "Hocam, {club} baraj maçını kazanarak {league} biletini aldı. Şehir sokaklarda!",
    "Boss, {club} have won promotion to the {league} through the promotion/relegation play-off. The whole city is out on the streets!",
  ],
  playoff: [
    "Hocam, {club} play-off finalini kazanarak {league} biletini aldı. Şehir sokaklarda!",
    "Boss, {club} have won promotion to the {league} by winning the play-off final. The whole city is out on the streets!",
  ],
} as const;

function handlePromotion(career: Career, week: Week, place: number): void {
  const { club, world } = career;
  const tier = getMyTier(career);
  const league = getLeagueName(career, tier - 1);
  // Taken from the play-off of the whole tier. It tells a barrage from a final and is also the tie
  // quoted in the letter; it is undefined when the tier had no play-off.
  const last = playoffOfTier(career, tier).at(-1);
  const isDirect = place <= directPlaces(career, tier);
  const isBarrage = last?.stage === "Baraj";
  // With two direct places, first place gives "champion" and second "direct". A club in fifth
  // place goes by the last tie: "barrage" if its stage is "Baraj", otherwise "playoff".
  const way = isDirect ? (place === 1 ? "champion" : "direct") : isBarrage ? "barrage" : "playoff";
  const [turkish, english] = promotionNews[way];
  // A club can go up from a place below its target. The play-off tests expect the same confidence
  // after a promotion from fourth place, whether the target was 1 or 4.
  forgivePlace(career, place);
  addBoardBonus(career, 6 / clubFinanceProfile(club).patience);
  const title = world.nation
    ? dualText("Bir üst lige çıktık!", "We're going up!")
    : dualWith("{league:dat} çıktık!", "We're going up!", { league });
  pushInbox(career, week, "yonetim", title, [
    dualWith(turkish, english, { club: getClubName(club), place, league }),
    dualText(
      "Yönetim kurulu adına tebrik ederim. Yeni sezonda yayın geliri artıyor; hedefimizi sezon başlamadan konuşacağız.",
      "Congratulations on behalf of the board. TV income rises next season; we'll discuss our target before it starts.",
    ),
    ...(last && !isDirect ? [describeTie(last)] : []),
  ]);
}

function playoffOfTier({ close, club }: Career, tier: number): readonly PlayoffTie[] {
  // Inside this function the name hides the imported isOurs: here a club is looked up in a league
  // table, while describeOwnPlayoff uses the import on single ties.
  const isOurs = ({ table }: Pick<PromotionOutcome, "table">) => table.some((row) => row.club === club);
  const outcome = tier === 2 ? close!.lower : close!.deep?.find(isOurs);
  return outcome?.playoff ?? [];
}

function directPlaces(career: Career, tier: number): number {
  // The second tier takes its number from the league format, deeper ones from the country's tier
  // rules. Without such rules only the first place goes up directly.
  return tier === 2 ? getLeagueFormat(career).up : (getTierRules(getCareerCountry(career), tier)?.up ?? 1);
}

const describeTie = (tie: PlayoffTie): DualTextMarker =>
  dualWith("{stage}: {home} – {away} {score}.", "{stage}: {home} – {away} {score}.", {
    stage: dualFromFunction(() => playoffLine(tie)),
    home: getClubName(tie.home),
    away: getClubName(tie.away),
    score: tie.score,
  });

/** How the play-offs ended for a club that does not go up. */
export function describeOwnPlayoff(career: Career): DualTextMarker[] {
  const { lower, deep = [] } = career.close!;
  const ties = [lower, ...deep].flatMap(({ playoff }) => playoff);
  // The last match in the list counts as the club's final word, so the ties have to stand in the
  // order of their rounds.
  const last = ties.filter((tie) => isOurs(career, tie)).at(-1);
  if (!last) return [];
  // another letter tells what that means
  if (getNextSeasonTier(career, career.club) > getMyTier(career)) return [describeTie(last)];
  // Promotion is ruled out for this function, so a won last tie can only mean that the club has
  // defended its place.
  const verdict =
    last.winner === career.club
      ? dualText("Ligde kalıyoruz.", "We're staying up.")
      : dualText("Bir üst lig gelecek sezona kaldı.", "Promotion will have to wait another year.");
  return [`${describeTie(last)} ${verdict}`];
}
