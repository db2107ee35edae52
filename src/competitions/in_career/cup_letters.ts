/*
 * Writes the cup letters that reach the manager's inbox from "tff": one before the season on which
 * cups the club enters, and one after a draw that involves the club. Each text is a Turkish and
 * English pair built from shared values, so both languages carry the same facts. Dates that are
 * not passed in come from the computed cup calendar, and the wording is chosen by weekday, by
 * league round and by whether the tie has two legs. Apart from the inbox, the one thing used up
 * here is the wording picked for the favourites' advice.
 */
import type { Career } from "../../career/career.ts";
import { computeCupCalendar } from "../../career/cups/cup_calendar.ts";
import { getCupName, getSuperCupName } from "../../career/cups/own_games.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getMyRoundDay, getRoundDay } from "../../career/pyramid/dates.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getClubLeagueName } from "../../career/pyramid/league_names.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { getClubTier, getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import { placesIn, takeWording } from "../../career/wordings.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { Wordings } from "../../i18n/translate_with.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { Week } from "../../model/ids.ts";
import { formatDayInWords } from "../calendar/day_texts.ts";
import { type Day, weekdayOfDay } from "../calendar/days.ts";
import { cupEntryRound, cupEventOfStage, cupStageOfEvent, isNeutralCupVenue } from "../cups/cup_rounds.ts";
import { cupRoundFromPhrases, cupRoundInText, cupRoundNames } from "../cups/round_names.ts";
import type { CupEventCode, CupTie } from "../records.ts";

/** With its weekday. */
export const cupDateText = (day: Day): DualTextMarker => dualFromFunction(() => formatDayInWords(day, true));

/**
 * Expects a tie of the manager's club: when that club is not at home, the home side is taken for
 * the opponent without a further check.
 */
const opponentOf = ({ club }: Career, { home, away }: CupTie): DualTextMarker =>
  getClubName(home === club ? away : home);

/** The federation tells against whom the manager's club has been drawn. */
export function postCupDrawNews(
  career: Career,
  ev: CupEventCode,
  ties: readonly CupTie[],
  week: Week,
  day: Day,
): void {
  // No letter goes out when the club is not in this draw, or when the event belongs to the super
  // cup, which has no cup stage.
  const tie = ties.find((drawn) => isOurs(career, drawn));
  const stage = cupStageOfEvent(ev);
  if (!tie || !stage) return;
  const values = {
    cup: getCupName(career),
    round: cupRoundNames[stage],
    roundInText: cupRoundInText(stage),
    opponent: opponentOf(career, tie),
  };
  // The final's texts in `announceFinal` say either that the league is over or that it pauses that
  // weekend. Neither holds for a weekday final during the league: with 34 rounds, a Wednesday
  // final in week 30 gets the plain text for a single tie, and one in week 34 or on a Saturday
  // gets `announceFinal`.
  if (stage === "final") {
    pushInbox(career, week, "tff", dualWith("{cup} finali", "{cup} final", values), [
      dualWith("Finalde rakibimiz {opponent}.", "Our opponents in the final: {opponent}.", values),
      week < getLeagueRounds(career) && !isWeekend(day)
        ? announceTie(career, ev, tie, day)
        : announceFinal(career, week, day),
    ]);
    return;
  }
  const opponent = tie.home === career.club ? tie.away : tie.home;
  // A higher tier number means a lower league: a tier 1 club drawn against tier 2 is the
  // favourite. Equal tiers must not count, as one of the pieces of advice says that the opponents
  // play in a lower league.
  const isFavourite = getClubTier(career, opponent) > getClubTier(career, career.club);
  // The date passed in for "sf1" is that of the first leg, so this case needs a text that looks up
  // the second leg as well. The advice comes last and is left out altogether when the club is no
  // favourite.
  pushInbox(career, week, "tff", dualWith("Kupa kurası: {round}", "Cup draw: {round}", values), [
    dualWith(
      "{cup} {roundInText} kurası çekildi. Rakibimiz {opponent} ({league}).",
      "The {cup} {roundInText} draw has been made. We face {opponent} ({league}).",
      { ...values, league: getClubLeagueName(career, opponent) },
    ),
    ev === "sf1" ? announceTwoLegs(career, tie, day) : announceTie(career, ev, tie, day),
    ...(isFavourite ? [adviseFavourite(career, day)] : []),
  ]);
}

function announceFinal(career: Career, week: Week, day: Day): DualTextMarker {
  const date = cupDateText(day);
  return week >= getLeagueRounds(career)
    ? dualWith(
        "Maç {date}, ligin bitiminden sonra, tarafsız sahada; berabere biterse uzatma ve penaltılar.",
        "The final is on {date}, after the league ends, at a neutral venue; a draw means extra time and penalties.",
        { date },
      )
    : dualWith(
        "Maç {date}, tarafsız sahada; o hafta sonu lig oynanmıyor. Berabere biterse uzatma ve penaltılar.",
        "The final is on {date}, at a neutral venue; there is no league game that weekend. A draw means extra time and penalties.",
        { date },
      );
}

function announceTwoLegs(career: Career, tie: CupTie, day: Day): DualTextMarker {
  // The calendar must hold "sf2" whenever a draw for "sf1" is announced; the lookup has no
  // fallback.
  const second = computeCupCalendar(career).find(({ ev }) => ev === "sf2")!.day;
  return dualWith(
    "Yarı final iki maç: ilk maç {venue}, {first}; rövanş {second}. Toplam skorda eşitlik olursa rövanşta uzatma ve penaltılar.",
    "The semi-final is over two legs: the first {venue} on {first}, the second on {second}. If the aggregate is level, extra time and penalties in the second leg.",
    { venue: venueText(career, "sf1", tie), first: cupDateText(day), second: cupDateText(second) },
  );
}

const announceTie = (career: Career, ev: CupEventCode, tie: CupTie, day: Day): DualTextMarker =>
  dualWith(
    "Maç {venue}, {date}. Tek maç: berabere biterse uzatma ve penaltılar.",
    "The tie is {venue} on {date}. One game: a draw means extra time and penalties.",
    { venue: venueText(career, ev, tie), date: cupDateText(day) },
  );

/**
 * Neutrality is tested first because a tie names a home club even where nobody plays at home.
 */
function venueText({ cup, club }: Career, ev: CupEventCode, { home }: CupTie): DualTextMarker {
  if (isNeutralCupVenue(ev, cup)) return dualText("tarafsız sahada", "at a neutral venue");
  return home === club ? dualText("evimizde", "at home") : dualText("deplasmanda", "away");
}

function adviseFavourite(career: Career, day: Day): DualTextMarker {
  // the league may sit out the cup's weekend, or play in the middle of the week after it
  const isLeagueNear = getMyLeagueGroup(career).fixtures.some((game) => {
    // Counted from the cup tie to the club's league game. For a tie on day 150, a league game on
    // day 153 gives 3 and is near; one on day 155 gives 5 and is not, and one on day 150 or
    // earlier does not count.
    const daysLater = getMyRoundDay(career, game.round) - day;
    return isOurs(career, game) && daysLater > 0 && daysLater <= 4;
  });
  // Both lists draw on the same key, "cup.favourite", so a change of list between two draws does
  // not start the choice afresh. Entries at the same place open with the same sentence; keep the
  // two lists equally long and in the same order, or that sentence can come twice running.
  const wordings = isLeagueNear ? adviceBeforeLeague : advice;
  return dualText(...wordings[takeWording(career, "cup.favourite", placesIn(wordings))]!);
}

const advice: Wordings = [
  [
    "Kâğıt üstünde favoriyiz; ama kupada sürpriz eksik olmaz.",
    "We're favourites on paper, but the cup is full of shocks.",
  ],
  [
    "Rakip alt ligden, yine de hafife almayalım.",
    "They play in a lower league, but let's not take them lightly.",
  ],
];

const adviceBeforeLeague: Wordings = [
  [
    "Kâğıt üstünde favoriyiz; ama kupada sürpriz eksik olmaz. Rotasyon düşünebilirsin, birkaç gün sonra lig maçı var.",
    "We're favourites on paper, but the cup is full of shocks. You might rotate; there's a league game a few days later.",
  ],
  [
    "Rakip alt ligden, yine de hafife almayalım. Birkaç gün sonra lig maçı da var: birkaç oyuncuyu dinlendirebilirsin.",
    "They play in a lower league, but let's not take them lightly. With a league game a few days later, you could rest a few players.",
  ],
];

/** Before the season: in which cups the club plays, and from when. */
export function postCupsIntro(career: Career): void {
  // Either part is undefined when the club does not take part in that cup. With both gone no
  // letter is sent, rather than an empty one.
  const lines = [announceEntry(career), announceSuperCup(career)].filter((line) => line !== undefined);
  if (lines.length) pushInbox(career, 0, "tff", dualText("Kupalar", "Cups"), lines);
}

const dayOfEvent = (career: Career, event: CupEventCode): Day | undefined =>
  computeCupCalendar(career).find(({ ev }) => ev === event)?.day;

function announceEntry(career: Career): DualTextMarker | undefined {
  const stage = cupEntryRound(career.cup, career.club);
  const day = stage && dayOfEvent(career, cupEventOfStage(career.cup, stage));
  // Compared with undefined and not tested for truth, so that a day numbered 0 would still count.
  // A known day also implies a known stage, which the `stage!` below relies on.
  if (day === undefined) return undefined;
  const values = { cup: getCupName(career), from: cupRoundFromPhrases[stage!], date: cupDateText(day) };
  // Three cases: a midweek start warns of tired players at once; a weekend start warns of them if
  // a later round falls in midweek; otherwise the letter promises free league weekends.
  if (!isWeekend(day)) {
    return dualWith(
      "{cup:dat} {from} katılıyoruz; ilk maç {date}. Kupa maçları hafta ortasında: oynayanlar lig maçına yorgun çıkar.",
      "We enter the {cup} {from}; the first tie is on {date}. Cup games are midweek: those who play will be tired for the league game.",
      values,
    );
  }
  // Super cup events share this calendar but have no cup stage, so a midweek super cup does not
  // trigger the warning about later rounds.
  const isLaterMidweek = computeCupCalendar(career).some(
    (event) => event.day > day && cupStageOfEvent(event.ev) && !isWeekend(event.day),
  );
  return isLaterMidweek
    ? dualWith(
        "{cup:dat} {from} katılıyoruz; ilk maç {date}, o hafta sonu lig maçı yok. Sonraki turlarda hafta ortasında da oynanıyor: oynayanlar lig maçına yorgun çıkar.",
        "We enter the {cup} {from}; the first tie is on {date}, with no league game that weekend. Later rounds can be midweek: those who play will be tired for the league game.",
        values,
      )
    : dualWith(
        "{cup:dat} {from} katılıyoruz; ilk maç {date}. Kupanın turları hafta sonu oynanıyor: o hafta sonu lig maçı yok.",
        "We enter the {cup} {from}; the first tie is on {date}. The rounds are played at weekends: there is no league game that weekend.",
        values,
      );
}

/** Friday to Sunday. */
const isWeekend = (day: Day): boolean => [5, 6, 0].includes(weekdayOfDay(day));

function announceSuperCup(career: Career): DualTextMarker | undefined {
  const { superCup } = career;
  const isInIt = (tie: CupTie): boolean => isOurs(career, tie);
  // The semi-final takes precedence over the final, and the event whose day is looked up must
  // follow the same choice, or the letter would pair one game's opponent with the other's date.
  const semi = superCup?.semis.find(isInIt);
  const final = superCup?.final && isInIt(superCup.final) ? superCup.final : undefined;
  const tie = semi ?? final;
  const day = tie && dayOfEvent(career, semi ? "ssf" : "sfinal");
  if (day === undefined) return undefined;
  const values = { cup: getSuperCupName(career), opponent: opponentOf(career, tie!), date: cupDateText(day) };
  if (semi) {
    return dualWith(
      "{cup:loc} yarı finalde rakibimiz {opponent}: {date}, tarafsız sahada.",
      "In the {cup} semi-final we face {opponent}: on {date}, at a neutral venue.",
      values,
    );
  }
  // A super cup before the first league round is presented as the season's opener; one on or after
  // that day gets a text without that claim.
  return day < getRoundDay(career, 1)
    ? dualWith(
        "Sezon {cup:abl} açılıyor: rakibimiz {opponent}, {date}, tarafsız sahada, tek maç.",
        "The season opens with the {cup}: we face {opponent} on {date}, at a neutral venue, one game.",
        values,
      )
    : dualWith(
        "{cup:loc} rakibimiz {opponent}: {date}, tek maç.",
        "In the {cup} we face {opponent}: on {date}, one game.",
        values,
      );
}
