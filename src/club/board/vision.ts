import type { Career } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getClubStrength } from "../../career/pyramid/club_strength.ts";
import { getCareerCountry, hasRelegation, isUefaCountry } from "../../career/pyramid/league_format.ts";
import { getClubTier, getMyTier, listOwnDivisionClubs } from "../../career/pyramid/tiers.ts";
import { sortByValue } from "../../competitions/club_order.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { Money } from "../../model/ids.ts";
import type { ClubVision, VisionKind, VisionTarget } from "../records.ts";
import { addBoardBonus } from "./confidence.ts";
import { getClubCulture } from "./identity_review.ts";

/* What a board wants its club to reach in the years to come. */

/** League minutes of players up to 21 in a season. */
const youthMinutes = 1500;

interface ClubProspects {
  /** by strength, from 1 in its league */
  rank: number;
  /** clubs in the league */
  size: number;
  tier: number;
  /** what the club believes in, 0 to 1 */
  youth: number;
  stars: number;
}

export function newObjectives(season: number, prospects: ClubProspects): ClubVision {
  const { youth, stars } = prospects;
  return {
    since: season,
    items: [
      ...sportingTargets(season, prospects),
      ...(youth >= 0.5 ? [{ kind: "youth", by: season + 2 } as const] : []),
      ...(stars <= 0.4 ? [{ kind: "profit", by: season + 3 } as const] : []),
    ],
  };
}

function sportingTargets(season: number, { rank, size, tier }: ClubProspects): VisionTarget[] {
  const within = (kind: VisionKind, years: number): VisionTarget => ({ kind, by: season + years });
  const half = Math.ceil(size / 2);
  if (tier > 1) return [within("promote", 2), { ...within("top", 4), n: 1 }];
  if (rank <= 2) return [within("title", 2), within("euro", 1)];
  if (rank <= 6) return [within("euro", 2), within("title", 4)];
  return rank <= half
    ? [{ ...within("top", 2), n: half }, within("euro", 4)]
    : [within("stay", 1), { ...within("top", 4), n: half }];
}

/** A season of the manager's club, as its vision sees it. */
export interface SeasonOutcome {
  season: number;
  pos: number;
  tier: number;
  promoted: boolean;
  /** or last, where nobody goes down */
  relegated: boolean;
  /** it plays in Europe, or in the cup of its continent, next season */
  euro: boolean;
  /** -1 when nobody counts them */
  youthMins: number;
  balance: Money;
}

const isMet: Readonly<Record<VisionKind, (season: SeasonOutcome, n: number) => boolean>> = {
  title: ({ tier, pos }) => tier === 1 && pos === 1,
  euro: ({ euro }) => euro,
  top: ({ tier, pos }, n) => pos >= 1 && pos <= n && (n === 1 || tier === 1),
  promote: ({ promoted }) => promoted,
  stay: ({ relegated }) => !relegated,
  youth: ({ youthMins }) => youthMins >= youthMinutes,
  profit: ({ balance }) => balance >= 0,
};

/** Marks what the season has settled. */
export function checkObjectives(
  { items }: ClubVision,
  outcome: SeasonOutcome,
): { met: VisionTarget[]; missed: VisionTarget[] } {
  const { season } = outcome;
  const open = items.filter(({ done, failed }) => done === undefined && failed === undefined);
  // who stays up this year has not stayed up in the next
  const judged = open.filter(({ kind, by }) => kind !== "stay" || season >= by);
  const met = judged.filter(({ kind, n = 1 }) => isMet[kind](outcome, n));
  const isMissed = ({ kind, by }: VisionTarget): boolean =>
    season >= by || (kind === "stay" && outcome.relegated);
  const missed = open.filter((target) => !met.includes(target) && isMissed(target));
  for (const target of met) target.done = season;
  for (const target of missed) {
    target.failed = season;
    // whoever goes down early hasn't yet failed in the season after
    target.by = Math.min(target.by, season);
  }
  return { met, missed };
}

const isFinished = ({ items }: ClubVision): boolean =>
  items.every(({ done, failed }) => done !== undefined || failed !== undefined);

/** `reached` is the place that the club has just held. */
export function ensureClubVision(career: Career, reached = Infinity): ClubVision {
  const { club, season, deeds } = career;
  const clubs = listOwnDivisionClubs(career);
  const { youth, stars } = getClubCulture(career, club);
  const rank = sortByValue(clubs, (other) => getClubStrength(career, other)).indexOf(club) + 1;
  career.vision ??= newObjectives(season, {
    rank: Math.min(rank, reached),
    size: clubs.length,
    tier: getClubTier(career, club),
    // without deeds nobody counts the minutes
    youth: deeds ? youth : 0,
    stars,
  });
  return career.vision;
}

export function describeVisionTarget(
  career: Pick<Career, "world">,
  { kind, n = 1, by }: VisionTarget,
): DualTextMarker {
  const values = { season: seasonLabel(by), n };
  switch (kind) {
    case "title":
      return dualWith(
        "{season} sonuna kadar lig şampiyonluğu",
        "Win the league by the end of {season}",
        values,
      );
    case "euro":
      return isUefaCountry(getCareerCountry(career))
        ? dualWith(
            "{season} sonuna kadar Avrupa kupalarına katılma hakkı kazanmak",
            "Qualify for Europe by the end of {season}",
            values,
          )
        : dualWith(
            "{season} sonuna kadar kıta kupasına katılma hakkı kazanmak",
            "Qualify for the continental cup by the end of {season}",
            values,
          );
    case "top":
      return n === 1
        ? dualWith(
            "{season} sonuna kadar ligini birinci bitirmek",
            "Finish top of your division by the end of {season}",
            values,
          )
        : dualWith(
            "{season} sonuna kadar ilk {n} içinde bitirmek",
            "Finish in the top {n} by the end of {season}",
            values,
          );
    case "promote":
      return dualWith(
        "{season} sonuna kadar bir üst lige çıkmak",
        "Win promotion by the end of {season}",
        values,
      );
    case "stay":
      return hasRelegation(getCareerCountry(career))
        ? dualWith("{season} sezonunda ligde kalmak", "Avoid relegation in {season}", values)
        : dualWith(
            "{season} sezonunda alt sıralardan uzak durmak",
            "Stay off the bottom in {season}",
            values,
          );
    case "youth":
      return dualWith(
        "{season} sonuna kadar bir sezonda 21 yaş ve altına 1.500 dakika",
        "Give under-21s 1,500 league minutes in a season by {season}",
        values,
      );
    case "profit":
      return dualWith(
        "{season} sonuna kadar sezonu kasada artıyla kapatmak",
        "End a season in the black by {season}",
        values,
      );
  }
}

/** With the new season: `outcome` is what the manager made of the last one, if he ended it at this club. */
export function reviewClubVision(career: Career, outcome: SeasonOutcome | undefined): void {
  if (!outcome) delete career.vision;
  const { vision } = career;
  if (!vision || !outcome) {
    ensureClubVision(career);
    return;
  }
  const { met, missed } = checkObjectives(vision, outcome);
  // "top of your division" was meant for the one below; here it would be the country's title
  if (getMyTier(career) === 1) {
    vision.items = vision.items.filter(
      ({ n, done, failed }) => n !== 1 || done !== undefined || failed !== undefined,
    );
  }
  if (met.length || missed.length) addBoardBonus(career, 5 * met.length - 6 * missed.length);
  const describe = (target: VisionTarget) => ({ target: describeVisionTarget(career, target) });
  const lines = [
    ...met.map((target) => dualWith("Tuttu: {target}.", "Achieved: {target}.", describe(target))),
    ...missed.map((target) => dualWith("Tutmadı: {target}.", "Missed: {target}.", describe(target))),
  ];
  if (isFinished(vision)) {
    delete career.vision;
    // nobody asks for less than what he has just been given
    const isSameTier = outcome.tier === getMyTier(career);
    const { items } = ensureClubVision(career, met.length && isSameTier ? outcome.pos : undefined);
    // what has just been achieved isn't asked for again by the same day, or an earlier one
    for (const target of items) {
      const last = met.find(({ kind }) => kind === target.kind);
      if (last) target.by = Math.max(target.by, last.by + 1);
    }
    lines.push(
      dualText(
        "Plan tamamlandı; yönetim önümüzdeki yıllar için yeni planını yazdı:",
        "The plan has run its course; the board has drawn up a new one:",
      ),
      ...items.map((target) => `· ${describeVisionTarget(career, target)}`),
    );
  }
  if (!lines.length) return;
  const title = dualText("Kulübün vizyonu", "The club's vision");
  pushInbox(career, 0, "yonetim", title, lines, { plan: [...met, ...missed] });
}
