/*
 * Writes the inbox letters about the draws of the manager's continental cup. A counter kept in the
 * career for each cup and edition remembers how far the news has been told, so the posting
 * function can be called again and again without repeating a letter. The group letter lists the
 * fixtures and prizes; a knockout letter gives the opponent and one or two dates, depending on how
 * the round is played.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { getContinentalMatchDay } from "../../career/cups/event_dates.ts";
import { pushInbox } from "../../career/inbox.ts";
import { calendarSeason } from "../../career/pyramid/dates.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import { continentalCupConfigs } from "../cups/continental_configs.ts";
import {
  continentalFixtures,
  continentalKnockoutSteps,
  continentalStageName,
  groupSteps,
  isInContinentalCup,
} from "../cups/continental_cup.ts";
import { cupRoundNames } from "../cups/round_names.ts";
import { europeanStageNames } from "../europe/stage_names.ts";
import type { ContinentalCup, ContinentalStage } from "../records.ts";
import { cupDateText } from "./cup_letters.ts";
import { atHome, away, clubCountryName } from "./europe_letters.ts";

/**
 * The group stage has no counterpart among the European stages, so it has its own text; the
 * knockout stages share the European names.
 */
export const continentalStageText = (stage: "group" | ContinentalStage): DualTextMarker =>
  stage === "group" ? dualText("grup aşaması", "group stage") : europeanStageNames[stage];

/** The cup of another continent in which the manager's club plays this season. */
export function findOwnContinentalCup({ abroad, club }: Career): ContinentalCup | undefined {
  return abroad?.conti?.find((cup) => isInContinentalCup(cup, club));
}

const dateOf = (career: Career, cup: ContinentalCup, step: number): DualTextMarker =>
  cupDateText(getContinentalMatchDay(career, cup, step));

/** Tells of each draw once. Who comes to a cup that is under way hears only of those to come. */
export function postContinentalDrawNews(career: Career): void {
  const cup = findOwnContinentalCup(career);
  if (!cup || isUnemployed(career)) return;
  const seen = (career.contiSeen ??= {});
  // The year is part of the key, so the next edition of the same cup starts with a fresh count.
  const key = `${cup.id}:${cup.year ?? calendarSeason(career)}`;
  if (seen[key] === undefined) {
    seen[key] = 0;
    if (cup.st === 0) announceGroup(career, cup);
  }
  // The count is the index of the next round to tell of. With 1 stored and two rounds in `ko`,
  // only index 1 is handled and 2 is stored. It also moves past a round without the manager's
  // club, for which no letter is written.
  for (; seen[key]! < cup.ko.length; seen[key]!++) announceRound(career, cup, seen[key]!);
}

function announceGroup(career: Career, cup: ContinentalCup): void {
  const { legs, prize } = continentalCupConfigs[cup.id];
  const name = { club: getClubName(career.club), cup: competitionName(cup.id) };
  // One line for each group step. The club must have a fixture in each of them, as the lookup does
  // not allow for a free matchday.
  const games = Array.from({ length: groupSteps }, (_, step) => {
    const game = continentalFixtures(cup, step).find((fixture) => isOurs(career, fixture))!;
    const isHome = game.home === career.club;
    const opponent = isHome ? game.away : game.home;
    return dualWith(
      "{n}. maç, {date}: {opponent} ({country}) {venue}.",
      "Matchday {n}, {date}: {opponent} ({country}) {venue}.",
      {
        n: step + 1,
        date: dateOf(career, cup, step),
        opponent: getClubName(opponent),
        country: clubCountryName(opponent),
        venue: isHome ? atHome() : away(),
      },
    );
  });
  // The title sum joins two payments that are made apart: `prize.final` on reaching the final and
  // `prize.champion` on winning it. With 2 and 4 the letter promises 6.
  const prizes = {
    group: markMoney(prize.group),
    win: markMoney(prize.win),
    title: markMoney(prize.champion + prize.final),
  };
  const title = dualWith("{cup}: grup kurası", "{cup}: group draw", name);
  const body = [
    dualWith(
      "{club} bu sezon {cup:loc}. Kura çekildi: dörtlü gruplarda çift devre oynanır, grubun ilk ikisi eleme turlarına kalır.",
      "{club} are in the {cup} this season. The draw has been made: groups of four, everyone plays everyone home and away, and the top two go through to the knockouts.",
      name,
    ),
    ...games,
    legs === 2
      ? dualText(
          "Çeyrek ve yarı final iki maç (rövanş grupta daha çok puan toplayanın evinde), final tarafsız sahada tek maç.",
          "Quarter-finals and semi-finals are two-legged (the side with more group points hosts the second leg); the final is a one-off at a neutral venue.",
        )
      : dualText(
          "Eleme turları ve final tek maç, tarafsız sahada; berabere biterse uzatma ve penaltılar.",
          "The knockout rounds and the final are one-off games at a neutral venue; a draw means extra time and penalties.",
        ),
    dualWith(
      "Ödül: grup aşaması {group}, her galibiyet {win}; şampiyona {title} daha.",
      "Prize money: {group} for the group stage, {win} per win; another {title} for the winners.",
      prizes,
    ),
  ];
  pushInbox(career, career.round - 1, "kita", title, body, { conti: cup.id });
}

function announceRound(career: Career, cup: ContinentalCup, round: number): void {
  // Rounds are drawn for the whole cup, so the manager's club may be missing from this one.
  const tie = cup.ko[round]!.find((drawn) => isOurs(career, drawn));
  if (!tie) return;
  const stage = continentalStageName(cup, round);
  const isHome = tie.home === career.club;
  const opponent = isHome ? tie.away : tie.home;
  // The knockout steps follow the group steps, and a round with two legs has two entries with the
  // same `r`. If `groupSteps` is 6 and the entries have `r` 0, 0, 1, 1, 2, round 1 sits at indexes
  // 2 and 3 and gives steps 8 and 9.
  const steps = continentalKnockoutSteps(cup).flatMap(({ r }, i) => (r === round ? [groupSteps + i] : []));
  // A round with one step leaves `secondDate` undefined, which decides below between the two kinds
  // of letter.
  const [date, secondDate] = steps.map((step) => dateOf(career, cup, step));
  // `Stage` comes from another table than `stage` because the Turkish text of the one-off letter
  // opens its sentence with it.
  const values = {
    cup: competitionName(cup.id),
    stage: continentalStageText(stage),
    Stage: cupRoundNames[stage],
    opponent: getClubName(opponent),
    country: clubCountryName(opponent),
    date: date!,
  };
  // Both kinds of letter share sender, round and cup link, so only the title and the paragraphs
  // are passed in.
  const write = (title: DualTextMarker, ...body: DualTextMarker[]): void =>
    void pushInbox(career, career.round - 1, "kita", title, body, { conti: cup.id });
  // A one-off game is at a neutral venue, so this letter does not say who is the home side.
  if (!secondDate) {
    write(
      dualWith("{cup}: {stage}", "{cup}: {stage}", values),
      dualWith(
        "{Stage} rakibimiz {opponent} ({country}). Maç {date}, tarafsız sahada; berabere biterse uzatma ve penaltılar.",
        "Our {stage} opponents: {opponent} ({country}). The game is on {date} at a neutral venue; a draw means extra time and penalties.",
        values,
      ),
    );
    return;
  }
  // The tie's home side hosts the first leg, so the venues swap for the second.
  const [venue, secondVenue] = isHome ? [atHome(), away()] : [away(), atHome()];
  write(
    dualWith("{cup}: {stage} kurası", "{cup}: {stage} draw", values),
    dualWith(
      "{cup} {stage} eşleşmeleri belli oldu. Rakibimiz {opponent} ({country}).",
      "The {cup} {stage} ties are set. We face {opponent} ({country}).",
      values,
    ),
    dualWith(
      "İlk maç {venue}, {date}; rövanş {secondVenue}, {secondDate}. Toplam skorda eşitlik olursa rövanşta uzatma ve penaltılar.",
      "First leg {venue} on {date}; second leg {secondVenue} on {secondDate}. If the aggregate is level, extra time and penalties in the second leg.",
      { venue, secondVenue, date: date!, secondDate },
    ),
  );
}
