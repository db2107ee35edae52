/*
 * Renders what a day of a domestic cup brought, and the banner for a cup that was won. The ties of
 * the event are first reshaped by gameOf into single games with the home side of that day in
 * front, and everything after that reads scores in this order. Our own game becomes a full-time
 * card, the others a sorted score list, and the path from cup_path.ts closes the page. Events
 * without a cup stage belong to the super cup, and that test decides titles, path and banner
 * throughout.
 */
import type { Career } from "../../career/career.ts";
import { cupStageTies, getCupName, getSuperCupName } from "../../career/cups/own_games.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { getClubTier } from "../../career/pyramid/tiers.ts";
import { cupStageOfEvent, isNeutralCupVenue } from "../../competitions/cups/cup_rounds.ts";
import { cupRoundNames } from "../../competitions/cups/round_names.ts";
import type { CupEventCode, CupTie, GoalEntry, Score } from "../../competitions/records.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate, translateSame } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import type { ClubId } from "../../model/ids.ts";
import { scrollPanel } from "../frame/panel.ts";
import { attendanceText, renderHubFullTimeCard } from "../home/full_time_card.ts";
import { clubChip } from "../home/match_sides.ts";
import { renderScoreList, type ScoreListRow } from "../home/score_list.ts";
import { renderChampionBanner } from "./champion_banner.ts";
import { cupMatchLine } from "./cup_card.ts";
import { renderCupPath, renderSuperCupPath } from "./cup_path.ts";
import { cupStatusLine } from "./cup_status.ts";

/** One game of a tie, its home side first. */
interface CupGameResult {
  /**
   * As stored, in the order of the first leg; for a second leg its home and away are the reverse
   * of the two below.
   */
  tie: CupTie;
  home: ClubId;
  away: ClubId;
  /**
   * In the order of this game's home and away, not of the tie's.
   */
  score: Score;
  /** of both legs */
  total?: Score;
}

function gameOf(tie: CupTie, ev: CupEventCode): CupGameResult {
  // A missing score is read as 0-0, so the result has a score in either case.
  const { home, away, score = [0, 0], second = [0, 0] } = tie;
  if (ev !== "sf2") return { tie, home, away, score };
  // Each side's goals at home are added to its goals away, with the second leg's home side first.
  // For score [2, 1] and second [1, 0] that is [1 + 1, 0 + 2], so 2-2 on aggregate.
  const total: Score = [second[0] + score[1], second[1] + score[0]];
  return { tie, home: away, away: home, score: second, total };
}

/** Whether the manager's club has just won the cup that the event belongs to. */
export const hasWonCup = (career: Career, ev: CupEventCode): boolean =>
  (ev === "final" || ev === "sfinal") && cupStageTies(career, ev)[0]?.winner === career.club;

/** What a day of a domestic cup brought: our game, the others, and our way so far. */
export function renderCupMatchday(career: Career, ev: CupEventCode, goals: readonly GoalEntry[]): string {
  const games = cupStageTies(career, ev).map((tie) => gameOf(tie, ev));
  const own = games.find(({ tie }) => isOurs(career, tie));
  // Compared by identity, which works because own is one of the objects in games. Without a tie of
  // ours own is undefined and the list keeps them all.
  const others = games.filter((game) => game !== own);
  const path = cupStageOfEvent(ev) ? renderCupPath(career) : renderSuperCupPath(career);
  return `<div class="evening">
    ${own ? ownGameCard(career, ev, own, goals) : ""}
    ${others.length ? scrollPanel(othersTitle(ev, others.length), renderScoreList(rowsOf(career, others)) + superFinalLine(career, ev)) : ""}
    ${scrollPanel(pathTitle(career, ev), path || noPath(career, ev), " way")}
  </div>`;
}

function ownGameCard(
  career: Career,
  ev: CupEventCode,
  game: CupGameResult,
  goals: readonly GoalEntry[],
): string {
  // The attendance is asked for game.home, the host of this very leg; after "sf2" that is the club
  // which the tie stores as away.
  return renderHubFullTimeCard(career, {
    comp: cupMatchLine(career, ev),
    note: endingOf(ev, game),
    extra: attendanceText(career, game.home, isNeutralCupVenue(ev, career.cup)),
    game,
    goals,
  });
}

function endingOf(ev: CupEventCode, { tie, total }: CupGameResult): string {
  const { pens, extra } = tie;
  // The aggregate comes first and exists only for "sf2". The shoot-out needs no turning here,
  // because in a tie over two legs it is stored with the second leg's home side first, just like
  // this game: pens [4, 5] reads 4-5 beside a score of 1-0.
  const parts = [
    ...(total ? [`${translate("Toplam", "Aggregate")} ${joinScore(...total)}`] : []),
    ...(pens
      ? [`${translate("Penaltılar", "Penalties||shoot-out")} ${joinScore(...pens)}`]
      : extra
        ? [translate("Uzatmalarda", "After extra time")]
        : []),
  ];
  // Only a game with neither aggregate, penalties nor extra time gets the plain wording, and a
  // first leg is kept apart from a finished tie.
  if (parts.length) return parts.join(" · ");
  return ev === "sf1" ? translate("İlk maç", "First leg") : translate("Maç sonu", "Full time");
}

function othersTitle(ev: CupEventCode, count: number): string {
  const stage = cupStageOfEvent(ev);
  // A single other tie in the semi-final round can be named outright. When neither semi-final is
  // ours the count is 2, and the title falls through to the round's name.
  if (!stage || (stage === "sf" && count === 1)) return translate("Öbür yarı final", "The other semi-final");
  return translateWith("{round} · öbür maçlar", "{round} · other ties", {
    round: resolveDualText(cupRoundNames[stage]),
  });
}

/** Upsets first, then the games of the top league's clubs. */
function rowsOf(career: Career, games: readonly CupGameResult[]): ScoreListRow[] {
  // The lower number comes first: 0 for an upset, 1 if either club plays in tier 1, 2 for the
  // rest. An upset of a tier 1 club therefore counts as 0, not 1.
  const rankOf = (game: CupGameResult): number => {
    if (isUpset(career, game)) return 0;
    return [game.home, game.away].some((club) => getClubTier(career, club) === 1) ? 1 : 2;
  };
  // Sorted as a copy, since sort works in place and the given list is readonly. Games of equal
  // rank keep the order of the draw, because sort is stable.
  return [...games]
    .sort((a, b) => rankOf(a) - rankOf(b))
    .map((game): ScoreListRow => {
      const { home, away, score, tie, total } = game;
      const note = [
        ...(total ? [`${translate("toplam", "agg.")} ${joinScore(...total)}`] : []),
        ...(tie.pens
          ? [`${translateSame("pen.")} ${joinScore(...tie.pens)}`]
          : tie.extra
            ? [translate("uzt.", "aet")]
            : []),
      ];
      // The optional keys are spread in only when there is something to say, so a row without a
      // note has no such key instead of an empty one. Spreading undefined or 0 adds nothing.
      return {
        home: clubChip(home),
        away: clubChip(away),
        score,
        ...(tie.winner && { winner: tie.winner }),
        ...(note.length && { note: note.join(" · ") }),
        ...(isUpset(career, game) && { flag: translate("Sürpriz", "Upset") }),
      };
    });
}

/**
 * Tiers count downwards from 1, so the higher number is the weaker league: a winner from tier 2
 * over a club from tier 1 gives 2 > 1. Clubs of the same tier make no upset, and neither does a
 * tie without a winner, such as one after its first leg.
 */
function isUpset(career: Career, { tie: { home, away, winner } }: CupGameResult): boolean {
  if (!winner) return false;
  return getClubTier(career, winner) > getClubTier(career, winner === home ? away : home);
}

function superFinalLine({ superCup }: Career, ev: CupEventCode): string {
  const final = superCup?.final;
  // Only the day of the super cup's semi-finals announces the final, and only when its two clubs
  // are known.
  if (ev !== "ssf" || !final) return "";
  const clubs = `${clubNameMarkup(final.home)} – ${clubNameMarkup(final.away)}`;
  return `<p class="small soft then">${translate("Final", "Final")}: ${clubs} · ${translate("tarafsız sahada", "at a neutral venue")}</p>`;
}

function pathTitle(career: Career, ev: CupEventCode): string {
  if (cupStageOfEvent(ev)) return translate("Kupa yolu", "Cup run");
  return translateWith("{cup} yolu", "{cup} run", { cup: resolveDualText(getSuperCupName(career)) });
}

function noPath(career: Career, ev: CupEventCode): string {
  // The status line speaks of the national cup alone, so it is left out for the super cup. The
  // space in front parts it from the sentence before.
  const status = cupStageOfEvent(ev) ? ` ${cupStatusLine(career)}` : "";
  return `<p class="empty">${translate("Bu turda yoktuk.", "We weren't in this round.")}${escapeHtml(status)}</p>`;
}

/** For a cup that has just been won. */
export function renderCupTriumph(career: Career, ev: CupEventCode): string {
  const { club, season } = career;
  const isSuperCup = !cupStageOfEvent(ev);
  // The event must be one whose first tie is a final with a score, as the assertions below take
  // both for granted. hasWonCup tests the same first tie.
  const [final] = cupStageTies(career, ev);
  return renderChampionBanner({
    kind: isSuperCup ? "super" : "kupa",
    name: isSuperCup ? getSuperCupName(career) : getCupName(career),
    season: seasonLabel(season),
    club,
    final: { ...final!, score: final!.score! },
  });
}
