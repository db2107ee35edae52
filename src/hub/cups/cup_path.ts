/*
 * Lists the games that our club has played in the national cup and in the super cup, as HTML rows.
 * Both renderers pick out the ties that are ours, pass each game through runLeg, and return ""
 * when no game gives a row, so that a caller can put its own text there. The national cup's list
 * ends with rows for what lies ahead, worded by cupStatusLine.
 */
import type { Career } from "../../career/career.ts";
import { orientScore } from "../../career/pyramid/form.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { cupEventOfStage, isNeutralCupVenue, nextCupRound } from "../../competitions/cups/cup_rounds.ts";
import { cupRoundNames } from "../../competitions/cups/round_names.ts";
import type { CupTie } from "../../competitions/records.ts";
import { venueLetter } from "../../i18n/labels.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate, translateSame } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { type TrophyKind, trophySvg } from "../../markup/trophies.ts";
import { clubLabel } from "../frame/crests.ts";
import { cupStatusLine } from "./cup_status.ts";

/** Our way through the national cup, and where it leads; "" when we were never in it. */
export function renderCupPath(career: Career): string {
  const { cup, club } = career;
  const rounds = cup.rounds.flatMap(({ stage, ties }) => {
    const tie = ties.find((drawn) => isOurs(career, drawn));
    return tie ? [{ stage, tie }] : [];
  });
  // A tie whose event is "sf1" is stored once but played twice, so it becomes two rows; any other
  // tie gives one.
  const legs = rounds.flatMap(({ stage, tie }) => {
    const name = cupRoundNames[stage];
    const ev = cupEventOfStage(cup, stage);
    if (ev !== "sf1") return [runLeg(career, tie, name, !isNeutralCupVenue(ev, cup))];
    // The first leg is passed on without winner, extra time and shoot-out, since those belong to
    // the tie as a whole. A semi-final of 2-1 and 0-1 with penalties thus shows a plain 2-1, and
    // only the second row gets its colour and the "p".
    return [
      runLeg(
        career,
        { ...tie, winner: undefined, extra: undefined, pens: undefined },
        translate("Yarı final 1", "Semi-final, 1st leg"),
      ),
      secondLeg(career, tie),
    ];
  });
  const last = rounds.at(-1);
  // Unplayed games give "" as their row, so a club whose only tie has no score yet leaves here as
  // well.
  if (!last || !legs.join("")) return "";
  const isOut = last.tie.winner !== undefined && last.tie.winner !== club;
  // As long as the last tie has no winner its own stage is still ahead; once it is won, the
  // following one is.
  const next = last.tie.winner ? nextCupRound(cup, last.stage) : last.stage;
  // When the final is next, the status line already speaks of it, so the trophy goes beside that
  // line and the separate row for the final is dropped.
  const isFinalNext = !isOut && next === "final";
  const final = `<b class="soft">${translate("Final", "Final")}</b>`;
  return `<ol class="run">${legs.join("")}
    ${runAhead(`<b>${escapeHtml(cupStatusLine(career))}</b>`, isFinalNext && "kupa")}${isOut || isFinalNext ? "" : runAhead(final, "kupa")}
  </ol>`;
}

/** What is still to come; the final beside its cup. */
export const runAhead = (text: string, cup: TrophyKind | false): string =>
  `<li class="ahead"><span>${text}</span>${cup ? trophySvg(cup) : ""}</li>`;

/**
 * The second leg's score is stored with that leg's home side first, so the clubs change places to
 * match it. With a tie at home to goztepe and second [1, 0], goztepe becomes the home side and we
 * read 0-1.
 */
function secondLeg(career: Career, { home, away, second, ...tie }: CupTie): string {
  return runLeg(
    career,
    { ...tie, home: away, away: home, score: second },
    translate("Yarı final 2", "Semi-final, 2nd leg"),
  );
}

/** Ours in the super cup. */
export function renderSuperCupPath(career: Career): string {
  // Without a super cup both parts are missing, no row results and the caller gets "".
  const { semis = [], final } = career.superCup ?? {};
  const semi = semis.find((tie) => isOurs(career, tie));
  const rows = [
    semi ? runLeg(career, semi, translate("Yarı final", "Semi-final"), false) : "",
    final && isOurs(career, final) ? runLeg(career, final, translate("Final", "Final"), false) : "",
  ].join("");
  return rows && `<ol class="run">${rows}</ol>`;
}

/** One game as we saw it; nothing before it is played. */
export function runLeg({ club }: Career, tie: CupTie, label: DualTextMarker, hasVenue = true): string {
  const { home, away, score, winner, pens, extra } = tie;
  if (!score) return "";
  const isHome = home === club;
  const opponent = isHome ? away : home;
  const venue = hasVenue ? `${venueLetter(isHome)} ` : "";
  // Penalties take precedence: a tie with both extra time and a shoot-out shows only the "p".
  const ending = pens ? ` ${translateSame("p")}` : extra ? ` ${translate("u", "aet")}` : "";
  const look = winner === undefined ? "" : winner === club ? ` class="good"` : ` class="bad"`;
  return `<li><span class="club">${clubLabel(opponent)}<small>${escapeHtml(label)}</small></span><b${look}>${venue}${joinScore(...orientScore(score, isHome))}${ending}</b></li>`;
}
