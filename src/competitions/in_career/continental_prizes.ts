/*
 * Turns a finished continental game into money, board mood, reputation, trophies and letters.
 * Group games pay by result and the last one settles whether the club goes on; a decided knockout
 * game leads to going out, going on or celebrating. Money for a stage is paid when the club
 * reaches it, not when it wins there. The tables and ties are read as they stand, so the whole
 * step has to be recorded before this runs.
 */
import type { Career } from "../../career/career.ts";
import { changeReputation } from "../../club/manager/reputation.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { TextValues } from "../../i18n/translate_with.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { foreignClubStrength } from "../../world_data/foreign_leagues/strength.ts";
import { continentalCupConfigs } from "../cups/continental_configs.ts";
import { continentalStageName, groupSteps } from "../cups/continental_cup.ts";
import { continentalGroupTable } from "../cups/continental_tables.ts";
import {
  europeanStageHeadlines,
  europeanStageInPhrases,
  europeanStageToPhrases,
} from "../europe/stage_phrases.ts";
import type {
  ContinentalCup,
  ContinentalFixture,
  ContinentalStage,
  ContinentalTie,
  Score,
} from "../records.ts";
import { continentalStageText } from "./continental_letters.ts";
import { moveBoard, payPrize, writeAfterGame, writeLostFinal } from "./own_cup_game.ts";
import { addTrophy } from "./trophies.ts";

/** What the manager's game brings, once its whole matchday is played. */
export function applyContinentalPrizes(
  career: Career,
  cup: ContinentalCup,
  game: ContinentalFixture,
  score: Readonly<Score>,
): void {
  // A game that is neither a group game nor marked `knockout` brings nothing here.
  if (game.group) rewardGroupGame(career, cup, game, score);
  else if (game.knockout) {
    // The tie must have its winner by now, because an undefined one would count as going out.
    if (game.tie!.winner !== career.club) goOut(career, cup, game);
    else if (game.ko!.stage === "final") celebrate(career, cup, game);
    else goOn(career, cup, game);
  }
}

const namesOf = ({ club }: Career, { id }: ContinentalCup) => ({
  club: getClubName(club),
  cup: competitionName(id),
});

/** Who reaches the first of the last rounds gets as much as for a quarter-final. */
function payForStage(career: Career, { id }: ContinentalCup, stage: ContinentalStage): void {
  // The table of prizes has no use for "r16" here, so that stage is looked up under "qf".
  const { prize } = continentalCupConfigs[id];
  payPrize(
    career,
    `${competitionName(id)} · ${continentalStageText(stage)}`,
    prize[stage === "r16" ? "qf" : stage],
  );
}

/** To lose against somebody much weaker hurts. */
const isClearlyWeaker = ({ abroad, club }: Career, other: ClubId): boolean =>
  foreignClubStrength(club, abroad!.season) - foreignClubStrength(other, abroad!.season) > 0.4;

function rewardGroupGame(
  career: Career,
  cup: ContinentalCup,
  { step, home }: ContinentalFixture,
  score: Readonly<Score>,
): void {
  const { prize } = continentalCupConfigs[cup.id];
  const names = namesOf(career, cup);
  // The group money is for taking part, so it comes with the first game whatever its result.
  if (step === 0) {
    payPrize(career, `${names.cup} · ${continentalStageText("group")}`, prize.group);
    moveBoard(career, 2);
  }
  // The score is home first, so it is turned round for an away game: a 1-2 away win gives (1 - 2)
  // * -1 = 1.
  const lead = (score[0] - score[1]) * (home === career.club ? 1 : -1);
  // A cup whose bonus is 0 or not set gets no entry in the books.
  if (lead > 0 && prize.win) {
    payPrize(career, dualWith("{cup} · galibiyet primi", "{cup} · win bonus", names), prize.win);
  }
  if (lead === 0 && prize.draw) {
    payPrize(career, dualWith("{cup} · beraberlik primi", "{cup} · draw bonus", names), prize.draw);
  }
  // Comes after the bonuses, so the last game is paid for before the group is settled.
  if (step === groupSteps - 1) leaveGroup(career, cup);
}

function leaveGroup(career: Career, cup: ContinentalCup): void {
  const group = cup.groups.find(({ clubs }) => clubs.includes(career.club))!;
  const table = continentalGroupTable(group);
  // Counted from 1, because the letters print the place as it is.
  const place = table.findIndex(({ club }) => club === career.club) + 1;
  // Round 0 is the first knockout round, which can be a different stage from cup to cup.
  const next = continentalStageName(cup, 0);
  const values = { ...namesOf(career, cup), place, to: europeanStageToPhrases[next] };
  if (place <= 2) {
    payForStage(career, cup, next);
    moveBoard(career, 2);
    writeAfterGame(
      career,
      "basin",
      dualWith("{cup}: gruptan çıktık", "{cup}: through the group", values),
      dualWith(
        "{club} grubu {place}. sırada bitirdi ve {to} kaldı.",
        "{club} finished {place:th} in the group and go through to {to}.",
        values,
      ),
    );
    return;
  }
  // The measure is the group winner, who is another club here, since only third place or lower
  // gets this far. The board minds only if that club is more than 0.4 weaker.
  if (isClearlyWeaker(career, table[0]!.club)) moveBoard(career, -2);
  writeAfterGame(
    career,
    "basin",
    dualWith("{cup}: gruba veda", "{cup}: out in the group", values),
    dualWith(
      "{club} grubu {place}. sırada bitirdi ve {cup:dat} veda etti.",
      "{club} finished {place:th} in the group and are out of the {cup}.",
      values,
    ),
  );
}

/**
 * Needs a game with a tie, so it serves the knockout letters only.
 */
const valuesOf = (career: Career, cup: ContinentalCup, { tie }: ContinentalFixture): TextValues => ({
  ...namesOf(career, cup),
  score: describeTie(tie!),
});

/** "A 1-1 B, 4-3 on penalties"; two legs with their aggregate, from the side of who was at home first. */
function describeTie({ home, away, a, b, extra, pens }: ContinentalTie): DualTextMarker {
  const [ours, theirs] = [getClubName(home), getClubName(away)];
  // With two legs the shootout is stored from the side of the second leg's host, so it is swapped
  // to match the club named first: [3, 4] becomes "4-3".
  const kicks = pens && (b ? [pens[1], pens[0]] : pens).join("-");
  const shootout = kicks && dualWith(", penaltılar {kicks}", ", {kicks} on penalties", { kicks });
  // No `b` means a one-off game. Extra time is mentioned only if no shootout followed it.
  if (!b) {
    const ending = shootout || (extra ? dualText(" (uzatmada)", " (after extra time)") : "");
    return `${ours} ${a!.join("-")} ${theirs}${ending}`;
  }
  const ending = shootout || (extra ? dualText(", uzatmada", ", after extra time") : "");
  // `b` is stored with the second leg's host first, so its numbers cross over. With `a` 2-1 and
  // `b` 0-1 the text shows "2-1, 1-0" and the aggregate 2 + 1 to 1 + 0, so 3-1.
  const total = `${dualText("toplam", "aggregate")} ${a![0] + b[1]}-${a![1] + b[0]}`;
  return `${ours} - ${theirs}: ${a!.join("-")}, ${b[1]}-${b[0]} (${total}${ending})`;
}

function celebrate(career: Career, cup: ContinentalCup, game: ContinentalFixture): void {
  const values = valuesOf(career, cup, game);
  const { prize, title } = continentalCupConfigs[cup.id];
  // Paid on top of the money for reaching the final, which came with the semi-final win.
  payPrize(career, dualWith("{cup} · şampiyonluk", "{cup} · winners", values), prize.champion);
  moveBoard(career, title.board);
  changeReputation(career, title.rep);
  addTrophy(career, cup.id);
  writeAfterGame(
    career,
    "yonetim",
    dualWith("{cup} bizim!", "The {cup} is ours!", values),
    dualWith(
      "{score}. {cup} müzemizde! Bu gece bütün kıta {club} adını konuşuyor; tebrikler hocam.",
      "{score}. The {cup} is in our museum! Tonight the whole continent is talking about {club}; congratulations, boss.",
      values,
    ),
  );
}

function goOn(career: Career, cup: ContinentalCup, game: ContinentalFixture): void {
  // There is a next round, because a won final goes to the celebration instead.
  const next = continentalStageName(cup, game.ko!.r + 1);
  payForStage(career, cup, next);
  // Reaching the final gives 4 with the board and 2 in reputation, an earlier stage 3 and 1.
  moveBoard(career, next === "final" ? 4 : 3);
  changeReputation(career, next === "final" ? 2 : 1);
  writeAfterGame(
    career,
    "basin",
    europeanStageHeadlines[next],
    dualWith("{score}. {club} {cup:loc} {to} yükseldi.", "{score}. {club} advance to {to} of the {cup}.", {
      ...valuesOf(career, cup, game),
      to: europeanStageToPhrases[next],
    }),
  );
}

function goOut(career: Career, cup: ContinentalCup, game: ContinentalFixture): void {
  const { stage } = game.ko!;
  const values = { ...valuesOf(career, cup, game), in: europeanStageInPhrases[stage] };
  // A lost final still adds to the reputation and has its own letter. The return also skips the
  // board's anger over a weaker opponent.
  if (stage === "final") {
    changeReputation(career, 1);
    writeLostFinal(career, values);
    return;
  }
  // Losing to an equal or stronger side costs nothing with the board at this point.
  if (isClearlyWeaker(career, game.tie!.winner!)) moveBoard(career, -2);
  writeAfterGame(
    career,
    "basin",
    dualWith("{cup}: veda", "{cup}: knocked out", values),
    dualWith(
      "{score}. {club} {cup:dat} {in} veda etti.",
      "{score}. {club} went out of the {cup} {in}.",
      values,
    ),
  );
}
