/*
 * Closes a European event and turns it into money, board mood, reputation, trophies and letters
 * for the manager's club. Matchdays pay for the result, and the first and the eighth also settle
 * entering and leaving the league phase. A decided tie leads to goOn or goOut. Both look up the
 * club's status after the event has been closed, because only then does it tell where the club
 * plays next or that it is out.
 */
import type { Career } from "../../career/career.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { changeReputation } from "../../club/manager/reputation.ts";
import { competitionName, competitionShortName } from "../../i18n/competitions.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { TextValues } from "../../i18n/translate_with.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { Money } from "../../model/ids.ts";
import { europeanCalendar } from "../calendar/european_calendar.ts";
import { closeEuropeanEvent } from "../europe/close_event.ts";
import { type CoefficientOf, leaguePhaseTable } from "../europe/phase_table.ts";
import { euroFixtureScore, europeanFixturesForEvent, isQualifyingStage } from "../europe/season.ts";
import { europeanStageNames } from "../europe/stage_names.ts";
import {
  europeanStageHeadlines,
  europeanStageInPhrases,
  europeanStageToPhrases,
} from "../europe/stage_phrases.ts";
import { europeanStatusOfClub, isInDrawPots } from "../europe/standing.ts";
import type { EuropeanCupId, EuropeanFixture, EuropeanKnockoutStage, EuropeanStage } from "../records.ts";
import { tieScoreText } from "../score_texts.ts";
import { makeEuroStrength } from "./europe_strength.ts";
import { moveBoard, payPrize, writeAfterGame, writeLostFinal } from "./own_cup_game.ts";
import { addTrophy } from "./trophies.ts";

/**
 * Some of these are also names of stages. `Prize & EuropeanStage` picks that overlap, so one key
 * can serve both the prize list and the stage names.
 */
type Prize = "lp" | "win" | "draw" | "r16" | "qf" | "sf" | "final" | "champion";

/** In millions. */
const prizeMoney: Readonly<Record<EuropeanCupId, Readonly<Record<Prize, Money>>>> = {
  ucl: { lp: 18.62, win: 2.1, draw: 0.7, r16: 11, qf: 12.5, sf: 15, final: 18.5, champion: 6.5 },
  uel: { lp: 4.31, win: 0.45, draw: 0.15, r16: 1.75, qf: 2.5, sf: 3.5, final: 7, champion: 5 },
  uecl: { lp: 3.17, win: 0.4, draw: 0.13, r16: 0.8, qf: 1.3, sf: 2.5, final: 4, champion: 3 },
};

/** What reaching the next round is worth: its prize, the board's joy, the manager's name. */
const advances: Readonly<
  Record<
    Exclude<EuropeanKnockoutStage, "final">,
    readonly [next: Prize & EuropeanStage, joy: number, fame: number]
  >
> = {
  kpo: ["r16", 2, 0],
  r16: ["qf", 3, 1],
  qf: ["sf", 4, 2],
  sf: ["final", 5, 1],
};

/**
 * These come on top of what reaching the final has already brought.
 */
const titles: Readonly<Record<EuropeanCupId, readonly [joy: number, fame: number]>> = {
  ucl: [12, 15],
  uel: [8, 10],
  uecl: [6, 7],
};

/** Closes an event whose games are all played, with what it brings to the manager's club. */
export function applyEuropeanRoundResults(
  career: Career,
  event: number,
  coefficientOf: CoefficientOf,
  silent: boolean,
): void {
  const euro = career.euro!;
  const own = europeanFixturesForEvent(euro, event).find((game) => isOurs(career, game));
  // Has to come before the status is read, which would otherwise still show the club where it
  // stood before this event.
  closeEuropeanEvent(euro, event, coefficientOf);
  const status = europeanStatusOfClub(euro, career.club);
  // A silent event is closed all the same; it just brings the manager no money, mood or letters.
  if (silent || !status) return;
  const { leg, day } = europeanCalendar[event]!;
  if (day) {
    if (own) payForResult(career, own);
    const { phase } = euro.comps[status.cup];
    // A club can have a status in a cup without being in its league phase, and then the matchday
    // brings it nothing.
    if (!isInDrawPots(phase, career.club)) return;
    if (day === 1) enterPhase(career, status.cup);
    if (day === 8) {
      // The index starts at 0, so 1 is added: row 8 is place 9. A club missing from the table
      // would come out as place 0 and pass for a top-eight side, which the check of the draw pots
      // above rules out.
      const place = leaguePhaseTable(phase!, coefficientOf).findIndex((row) => row.club === career.club) + 1;
      leavePhase(career, status.cup, place);
    }
  } else if (leg !== 1 && own?.tie?.winner) {
    // Reached only with a winner and never after a first leg, so each tie is settled once.
    if (own.tie.winner === career.club) goOn(career, own);
    else goOut(career, own);
  }
}

function payForResult(career: Career, game: EuropeanFixture): void {
  const [home, away] = euroFixtureScore(game);
  // The lead is seen from the manager's club: a 1-2 away from home gives 2 - 1 = 1, a win, worth
  // 2.1 in the ucl. A negative lead pays nothing.
  const lead = game.home === career.club ? home - away : away - home;
  const values = { cup: competitionShortName(game.cup) };
  const prizes = prizeMoney[game.cup];
  if (lead > 0)
    payPrize(career, dualWith("{cup} · galibiyet primi", "{cup} · win bonus", values), prizes.win);
  if (lead === 0)
    payPrize(career, dualWith("{cup} · beraberlik primi", "{cup} · draw bonus", values), prizes.draw);
}

function enterPhase(career: Career, cup: EuropeanCupId): void {
  payForStage(career, cup, "lp");
  moveBoard(career, cup === "ucl" ? 4 : 2);
}

const payForStage = (career: Career, cup: EuropeanCupId, stage: Prize & EuropeanStage): void =>
  payPrize(career, `${competitionName(cup)} · ${europeanStageNames[stage]}`, prizeMoney[cup][stage]);

function leavePhase(career: Career, cup: EuropeanCupId, place: number): void {
  const values = { club: getClubName(career.club), cup: competitionName(cup), place };
  // The top eight skip the play-offs, so they get the r16 prize here. Places 9 to 24 get it only
  // by winning the play-off, through `advances`, so no club is paid twice for the same stage.
  if (place <= 8) {
    payForStage(career, cup, "r16");
    moveBoard(career, 3);
    writeAfterGame(
      career,
      "basin",
      dualText("Doğrudan son 16'da", "Straight into the last 16"),
      dualWith(
        "{club} {cup:gen} lig aşamasını {place}. sırada bitirdi ve play-off oynamadan son 16'ya kaldı.",
        "{club} finished {place:th} in the {cup} league phase and go straight into the last 16.",
        values,
      ),
    );
  } else if (place <= 24) {
    writeAfterGame(
      career,
      "basin",
      dualText("Eleme play-off'u", "Knockout play-offs"),
      dualWith(
        "{club} lig aşamasını {place}. sırada bitirdi. Son 16 için önce iki maçlı eleme play-off'u.",
        "{club} finished {place:th} in the league phase. A two-legged knockout play-off comes first, for a place in the last 16.",
        values,
      ),
    );
  } else {
    // Only this group costs goodwill with the board; a place in the play-offs leaves its mood
    // unchanged.
    moveBoard(career, -2);
    writeAfterGame(
      career,
      "basin",
      farewell(),
      dualWith(
        "{club} {cup:gen} lig aşamasını {place}. sırada bitirdi ve Avrupa'ya veda etti.",
        "{club} finished {place:th} in the {cup} league phase and are out of Europe.",
        values,
      ),
    );
  }
}

const farewell = (): DualTextMarker => dualText("Avrupa'ya veda", "Out of Europe");

function valuesOf({ club }: Career, { cup, tie }: EuropeanFixture): TextValues {
  // Works only for a game that belongs to a tie. The score keeps the tie's own order of home and
  // away, whichever side the manager's club is on.
  const { home, away } = tie!;
  return {
    score: `${getClubName(home)} ${tieScoreText(tie!)} ${getClubName(away)}`,
    club: getClubName(club),
    cup: competitionName(cup),
  };
}

function goOn(career: Career, game: EuropeanFixture): void {
  const { cup, stage } = game;
  if (stage === "final") {
    celebrate(career, game);
    return;
  }
  // of a qualifying round the next one is known from where the club waits now
  let next = europeanStatusOfClub(career.euro!, career.club)!.stage;
  // Qualifying rounds are not in `advances`: winning one pays no stage prize, and pleases the
  // board by 1 only when the league phase comes next.
  if (!isQualifyingStage(stage) && stage !== "lp") {
    // Winning a ucl quarter-final gives ["sf", 4, 2]: 15 million for reaching the semi-final, 4
    // for the board's mood and 2 for the reputation.
    const [reached, joy, fame] = advances[stage];
    next = reached;
    payForStage(career, cup, reached);
    moveBoard(career, joy);
    changeReputation(career, fame);
  } else if (next === "lp") moveBoard(career, 1);
  writeAfterGame(
    career,
    "basin",
    europeanStageHeadlines[next],
    dualWith("{score}. {club} {cup:loc} {to} yükseldi.", "{score}. {club} advance to {to} of the {cup}.", {
      ...valuesOf(career, game),
      to: europeanStageToPhrases[next],
    }),
  );
}

function celebrate(career: Career, game: EuropeanFixture): void {
  const { cup } = game;
  const values = valuesOf(career, game);
  const [joy, fame] = titles[cup];
  // Paid in addition to the prize for reaching the final, so a ucl winner gets 18.5 + 6.5 = 25
  // million from the two together.
  payPrize(career, dualWith("{cup} · şampiyonluk", "{cup} · winners", values), prizeMoney[cup].champion);
  moveBoard(career, joy);
  changeReputation(career, fame);
  addTrophy(career, cup);
  writeAfterGame(
    career,
    "yonetim",
    dualWith("{cup} bizim!", "The {cup} is ours!", values),
    dualWith(
      "{score}. {cup} müzemizde! Bu gece bütün Avrupa {club} adını konuşuyor; tebrikler hocam.",
      "{score}. The {cup} is in our museum! Tonight all of Europe is talking about {club}; congratulations, boss.",
      values,
    ),
  );
}

/** To lose against somebody much weaker hurts. */
const clearlyStronger = 0.4;

function goOut(career: Career, game: EuropeanFixture): void {
  const { cup, stage, tie } = game;
  const strengthOf = makeEuroStrength(career);
  // Only the margin counts: a club stronger by 0.5 suffers a shock, one stronger by 0.3 does not.
  // Losing to an equal or better side never is one.
  const isShock = strengthOf(career.club) - strengthOf(tie!.winner!) > clearlyStronger;
  const values = valuesOf(career, game);
  const now = europeanStatusOfClub(career.euro!, career.club)!;
  // Another cup in the status, and not out, means that the club has dropped into a lower cup. The
  // letter then speaks of going on, and a shock costs 2 instead of the 3 for leaving Europe in
  // qualifying.
  if (now.cup !== cup && !now.out) {
    if (isShock) moveBoard(career, -2);
    const lower = { ...values, lower: competitionName(now.cup), in: europeanStageInPhrases[now.stage] };
    writeAfterGame(
      career,
      "basin",
      dualWith("{lower:dat} devam", "On to the {lower}", lower),
      dualWith(
        "{score}. {club} {cup:abl} elendi; Avrupa yolculuğu {lower:loc} {in} sürüyor.",
        "{score}. {club} are out of the {cup}; the European journey continues {in} of the {lower}.",
        lower,
      ),
    );
    return;
  }
  // A lost final has its own letter and no shock penalty here, however weak the winner was.
  if (stage === "final") {
    writeLostFinal(career, values);
    return;
  }
  // Past the qualifiers even a shock costs nothing at this point.
  if (isShock && isQualifyingStage(stage)) moveBoard(career, -3);
  writeAfterGame(
    career,
    "basin",
    farewell(),
    dualWith("{score}. {club} {cup:dat} {in} veda etti.", "{score}. {club} went out of the {cup} {in}.", {
      ...values,
      in: europeanStageInPhrases[stage],
    }),
  );
}
