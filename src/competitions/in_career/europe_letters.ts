/*
 * Writes the manager's letters about Europe: after a draw, on arriving between the two legs of a
 * tie, and when a European season begins. An event here is an index into europeanCalendar, from
 * which the stage and the date follow. The draw news goes through the cups and hands the club's
 * league phase or its tie to a writer of its own. The functions read career.euro without changing
 * it, so they have to be called while euro.next and the draws still stand as the letter should
 * describe them.
 */
import type { Career } from "../../career/career.ts";
import { mapEuroEventsToRounds } from "../../career/cups/event_dates.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getRoundDay } from "../../career/pyramid/dates.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { countryName } from "../../i18n/countries.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { europeanCalendar, europeanCupIds, europeanEventDay } from "../calendar/european_calendar.ts";
import { countryOfForeignClubId } from "../club_countries.ts";
import { europeanFixturesForEvent, roundsOfStage } from "../europe/season.ts";
import { euroPathLabel, europeanStageNames } from "../europe/stage_names.ts";
import { europeanStageFromPhrases } from "../europe/stage_phrases.ts";
import { europeanStatusOfClub, isInDrawPots } from "../europe/standing.ts";
import type { EuropeanCupId, EuropeanPath, EuropeanTie, LeaguePhase } from "../records.ts";
import { cupDateText } from "./cup_letters.ts";

export const clubCountryName = (club: ClubId): DualTextMarker => countryName(countryOfForeignClubId(club));

export const atHome = (): DualTextMarker => dualText("evimizde", "at home");
export const away = (): DualTextMarker => dualText("deplasmanda", "away");

/** " (champions path)", where a cup has several. */
function pathNote(path: EuropeanPath | undefined): DualTextMarker {
  // Without a label the empty value is passed on as it is, so no bare brackets appear. The leading
  // space belongs to the note, which is why the templates put {path} directly after a word.
  const label = euroPathLabel(path);
  return label && ` (${label})`;
}

/**
 * Needs a season in career.euro. The event is a calendar index, not a round of the league.
 */
const eventDate = ({ euro }: Career, event: number): DualTextMarker =>
  cupDateText(europeanEventDay(euro!.season, event));

/** Tells against whom the manager's club has been drawn. */
export function postEuropeanDrawNews(career: Career, event: number): void {
  const { stage } = europeanCalendar[event]!;
  for (const cup of europeanCupIds) {
    const comp = career.euro!.comps[cup];
    // The league phase is drawn once for all its matchdays and is kept in comp.phase, while the
    // knockout stages are lists of ties. The check of the draw pots also vouches for the phase
    // being there, hence the `!` behind it.
    if (stage === "lp") {
      if (isInDrawPots(comp.phase, career.club)) announcePhase(career, cup, comp.phase!);
      continue;
    }
    // One stage can have several rounds, one for each path, so the path is taken from the round in
    // which the club's tie is found.
    for (const { ties, path } of roundsOfStage(comp, stage)) {
      const tie = ties.find((drawn) => isOurs(career, drawn));
      if (tie) announceTie(career, cup, tie, event, path);
    }
  }
}

function announcePhase(career: Career, cup: EuropeanCupId, { days }: LeaguePhase): void {
  const { club, round } = career;
  // Matchday i + 1 is looked up at firstDay + i: the third one has i = 2 and the date of event
  // firstDay + 2. This holds only while the matchdays stand in the calendar in one unbroken row.
  const firstDay = europeanCalendar.findIndex(({ day }) => day === 1);
  const games = days.map((games, i) => {
    // The club must have a game on each matchday; a day without one would fail at the next line.
    const game = games.find((drawn) => isOurs(career, drawn))!;
    const opponent = game.home === club ? game.away : game.home;
    return dualWith(
      "{n}. maç, {date}: {opponent} ({country}) {venue}.",
      "Matchday {n}, {date}: {opponent} ({country}) {venue}.",
      {
        n: i + 1,
        date: eventDate(career, firstDay + i),
        opponent: getClubName(opponent),
        country: clubCountryName(opponent),
        venue: game.home === club ? atHome() : away(),
      },
    );
  });
  const name = { cup: competitionName(cup) };
  const title = dualWith("{cup}: lig aşamasının kurası", "{cup}: league phase draw", name);
  const body = [
    dualWith(
      "{cup:gen} lig aşamasında sekiz rakibimiz belli oldu: kulüpler katsayısına göre dört torbada, her torbadan ikişer rakip, biri evimizde biri deplasmanda.",
      "Our eight {cup} league phase opponents are set: clubs seeded in four pots by coefficient, two opponents from each pot, one at home and one away.",
      name,
    ),
    ...games,
    dualText(
      "İlk sekiz doğrudan son 16'ya, 9-24. sıradakiler eleme play-off'una; 25. ve aşağısı elenir.",
      "The top eight go straight to the last 16, 9th to 24th into the knockout play-offs; 25th and below are out.",
    ),
  ];
  pushInbox(career, round - 1, "uefa", title, body, { draw: cup });
}

/**
 * The event is that of the first leg, or of the final. The tie's home club is the host of the
 * first leg.
 */
function announceTie(
  career: Career,
  cup: EuropeanCupId,
  { home, away: visitor }: EuropeanTie,
  event: number,
  path: EuropeanPath | undefined,
): void {
  const { club, round } = career;
  const { stage } = europeanCalendar[event]!;
  const opponent = home === club ? visitor : home;
  const values = {
    cup: competitionName(cup),
    stage: europeanStageNames[stage],
    path: pathNote(path),
    opponent: getClubName(opponent),
    country: clubCountryName(opponent),
    date: eventDate(career, event),
  };
  // The final is a single game at a neutral venue, so it leaves before the venues and the date of
  // a second leg are worked out.
  if (stage === "final") {
    pushInbox(career, round - 1, "uefa", dualWith("{cup} finali", "{cup} final", values), [
      dualWith(
        "Finalde rakibimiz {opponent} ({country}). Maç {date}, tarafsız sahada; berabere biterse uzatma ve penaltılar.",
        "Our opponents in the final: {opponent} ({country}). It is played on {date} at a neutral venue; a draw means extra time and penalties.",
        values,
      ),
    ]);
    return;
  }
  // The venues swap between the legs: a club that is the tie's visitor gets away first and then
  // home. The second leg's date is read from the very next calendar entry, event + 1.
  const venues = home === club ? [atHome(), away()] : [away(), atHome()];
  pushInbox(career, round - 1, "uefa", dualWith("{cup}: {stage} kurası", "{cup}: {stage} draw", values), [
    dualWith(
      "{cup} {stage} kurası çekildi{path}. Rakibimiz {opponent} ({country}).",
      "The {cup} {stage} draw has been made{path}. We face {opponent} ({country}).",
      values,
    ),
    dualWith(
      "İlk maç {venue}, {date}; rövanş {secondVenue}, {secondDate}. Toplam skorda eşitlik olursa rövanşta uzatma ve penaltılar.",
      "First leg {venue}, {date}; second leg {secondVenue}, {secondDate}. If the aggregate is level, extra time and penalties in the second leg.",
      {
        venue: venues[0]!,
        date: values.date,
        secondVenue: venues[1]!,
        secondDate: eventDate(career, event + 1),
      },
    ),
  ]);
}

/** To a manager who comes between the two legs of a tie. */
export function postReturnLegNews(career: Career): void {
  const { euro, club, round } = career;
  // A next event equal to the calendar's length means that the season is over and no leg can be
  // left to play.
  if (!euro || euro.next >= europeanCalendar.length) return;
  const game = europeanFixturesForEvent(euro, euro.next, club).find(({ played }) => !played);
  // Only a second leg carries the first one's score in `first`; for other games there is nothing
  // to tell.
  if (!game?.first) return;
  // The letter shows the first leg, but `game` is the second, so the clubs and the goals are both
  // turned round. With first = [1, 2], the second leg's visitors were hosts then and are named
  // first with 2 goals, the others after them with 1. Turning only one of the two would credit the
  // goals to the wrong club. The venue is still that of the second leg.
  const values = {
    cup: competitionName(game.cup),
    stage: europeanStageNames[game.stage],
    home: getClubName(game.away),
    away: getClubName(game.home),
    score: dualFromFunction(() => joinScore(game.first![1], game.first![0])),
    date: eventDate(career, euro.next),
    venue: game.home === club ? atHome() : away(),
  };
  pushInbox(
    career,
    round - 1,
    "uefa",
    dualWith("{cup}: {stage} rövanşı", "{cup}: {stage}, second leg", values),
    [
      dualWith(
        "İlk maç sen gelmeden oynandı: {home} {score} {away}. Rövanş {venue}, {date}. Toplam skorda eşitlik olursa uzatma ve penaltılar.",
        "The first leg was played before you came: {home} {score} {away}. The second leg is {venue}, {date}. If the aggregate is level, there will be extra time and penalties.",
        values,
      ),
    ],
  );
}

/** When a European season begins: where the manager's club enters it. */
export function postEuropeIntro(career: Career): void {
  const { euro, club, round } = career;
  const status = euro && europeanStatusOfClub(euro, club);
  // A club that does not play in Europe has no status and gets no letter.
  if (!status) return;
  const { cup, stage, path } = status;
  // Finds the first event of the stage, so the date is that of the opening leg or of the first
  // matchday.
  const event = europeanCalendar.findIndex((evening) => evening.stage === stage);
  const values = {
    club: getClubName(club),
    cup: competitionName(cup),
    from: europeanStageFromPhrases[stage],
    path: pathNote(path),
    date: eventDate(career, event),
    // drawn once the last round before it has been played
    drawDate: cupDateText(getRoundDay(career, mapEuroEventsToRounds(career)[event]!)),
  };
  // A club already in the league phase is told the day of the draw as well; one that starts
  // earlier is told its path instead, if its cup has several.
  pushInbox(career, round - 1, "uefa", dualWith("Avrupa yolculuğu: {cup}", "Europe: {cup}", values), [
    stage === "lp"
      ? dualWith(
          "{club} bu sezon {cup:gen} lig aşamasında. Kurası {drawDate}; ilk maç {date}.",
          "{club} are in the {cup} league phase this season. The draw is on {drawDate}; the first game is on {date}.",
          values,
        )
      : dualWith(
          "{club} bu sezon {cup:loc} {from} başlıyor{path}; ilk maç {date}.",
          "{club} start {from} of the {cup} this season{path}; the first game is on {date}.",
          values,
        ),
    dualText(
      "Avrupa maçları hafta ortasında: oynayanlar lig maçına yorgun çıkar. Ödül parası ve katsayı puanı kulübün kasasına ve ülkenin sırasına yazılır.",
      "European games are midweek: those who play will be tired for the league game. Prize money and coefficient points go to the club's funds and the country's ranking.",
    ),
  ]);
}
