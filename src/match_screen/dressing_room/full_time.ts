/*
 * Builds the screen shown after the match as one string of markup, without touching the DOM. The
 * card is put together from small helpers that read the engine's state and write nothing to it
 * themselves, so their order matters only for the layout. The tie line and the best player come
 * back as empty strings when there is nothing to tell, and so drop out of the template. The
 * scorer's markup is shared with the dressing room, which lists the goals so far in the same
 * words.
 */
import "./full_time.css";
import type { LeagueFates } from "../../commentary/composer_state.ts";
import { hasExtraTime, type minuteLabel } from "../../engine/match_clock.ts";
import type { MatchEvent, MatchState, TeamNumber } from "../../engine/match_state.ts";
import { who } from "../../engine/queries.ts";
import { bestRated, playerMatchRatings } from "../../engine/statistics.ts";
import { formatNumber, joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { clubCrestMarkup } from "../../markup/crest_drawing.ts";
import {
  clubNameMarkup,
  escapeHtml,
  kitColourVariables,
  lineMarkup,
  playerNameMarkup,
} from "../../markup/markup.ts";
import { nameAmong } from "../../model/match_team.ts";
import { teamNameMarkup } from "./lineup_board.ts";
import { hadShootout, matchMargins, postMatchVerdicts, standsMoodLine } from "./verdicts.ts";

/** The result, who made it, and what the assistant thinks of it. */
export function renderFullTimeCard(
  engine: MatchState,
  team: TeamNumber,
  minuteOf: typeof minuteLabel,
  fates?: LeagueFates,
): string {
  const { word, mark } = resultWord(engine, team);
  const verdicts = postMatchVerdicts(engine, team).map((line) => `<li>${lineMarkup(line)}</li>`);
  // The canvas is left empty and the buttons carry no handlers here. Their classes (ft-led,
  // ft-menu, ft-an, ft-new) are the only hooks they offer, so renaming one cuts it off from
  // whatever looks it up.
  return `<section class="ft">
    <div class="result">
      <header><b class="${mark}">${word}</b><span class="label">${translate("Maç sonu", "Full time")}</span></header>
      <div class="duel">${plate(engine, 0)}<canvas class="ft-led"></canvas>${plate(engine, 1)}</div>
      ${tieLine(engine)}
      <div class="scorers">${scorers(engine, 0, minuteOf)}${scorers(engine, 1, minuteOf)}</div>
      ${playerOfTheMatch(engine)}
    </div>
    <article class="ft-clip card paper clipboard">
      <h2 class="label">${translate("Yardımcı antrenör", "Assistant manager")}</h2>
      <ul class="hand">${verdicts.join("")}</ul>
      <p class="hand">${standsMoodLine(engine, team, fates)}</p>
    </article>
    <footer>
      <button type="button" class="key bare ft-menu">${translate("Ana menü", "Main menu")}</button>
      <button type="button" class="key ft-an">${translate("Maç analizi", "Match analysis")}</button>
      <button type="button" class="key gold ft-new">${translate("Yeni maç", "New match")}</button>
    </footer>
  </section>`;
}

/** A tie is won or lost whatever this match was. */
function resultWord(engine: MatchState, team: TeamNumber): { word: string; mark: "rw" | "rl" | "rd" } {
  const { winner, knockout } = engine;
  // A side that loses 0-1 today but won the first leg 3-0 has still gone through, so the winner of
  // the tie is asked before the goals. While winner is null, even a cup match falls through to the
  // plain result below.
  if (knockout && winner !== null) {
    if (winner === team) {
      const word = knockout.final
        ? translate("Kupa bizim", "The cup is ours")
        : translate("Turu geçtik", "Through");
      return { word, mark: "rw" };
    }
    const word = knockout.final
      ? translate("Final kaybedildi", "Final lost")
      : translate("Elendik", "Knocked out");
    return { word, mark: "rl" };
  }
  const { goals } = matchMargins(engine, team);
  if (goals > 0) return { word: translate("Galibiyet", "Win"), mark: "rw" };
  if (goals < 0) return { word: translate("Mağlubiyet", "Defeat"), mark: "rl" };
  return { word: translate("Beraberlik", "Draw"), mark: "rd" };
}

/**
 * Side 1 is mirrored: its crest follows the name, so that in the row the two names stand next to
 * the canvas and the crests at the ends.
 */
function plate({ teams }: MatchState, side: TeamNumber): string {
  const team = teams[side];
  const { club = "", color, color2 } = team;
  const crest = clubCrestMarkup("crest", club, color, color2);
  const name = teamNameMarkup(team);
  return (
    `<div class="plate${side === 0 ? "" : " away"}" style="${kitColourVariables([color, color2])}">` +
    `${side === 0 ? crest + name : name + crest}</div>`
  );
}

/** How a cup tie was settled, when not by this match's ninety minutes. */
function tieLine(engine: MatchState): string {
  const { knockout, score, pens } = engine;
  if (!knockout) return "";
  const { first } = knockout;
  // The last thing that settled the tie wins: a shoot-out hides the aggregate, and the aggregate
  // hides extra time. With 2-1 today and 0-1 in the first leg the sums are 2 and 2, both pairs
  // being indexed by this match's team numbers.
  const line = hadShootout(engine)
    ? `${translate("Penaltılar", "Penalties||shoot-out")} <b>${joinScore(...pens)}</b>`
    : first
      ? `${translate("Toplam", "Aggregate")} <b>${joinScore(score[0] + first[0], score[1] + first[1])}</b>`
      : hasExtraTime(engine)
        ? translate("Uzatmalarda", "After extra time")
        : "";
  // An empty line is returned as it is, so no empty paragraph is left in the card.
  return line && `<p class="tie">${line}</p>`;
}

function scorers(engine: MatchState, side: TeamNumber, minuteOf: typeof minuteLabel): string {
  // The event's team is the side the goal counts for, so an own goal is listed under the side that
  // gained by it.
  const goals = engine.events.filter(({ type, team }) => type === "goal" && team === side);
  const rows = goals.map(
    (goal) => `<li><span class="num">${minuteOf(engine, goal.t)}</span> ${scorerMarkup(engine, goal)}</li>`,
  );
  return `<ul>${rows.join("") || "<li>—</li>"}</ul>`;
}

export function scorerMarkup(engine: MatchState, { detail, team, player, other }: MatchEvent): string {
  const own = detail === "own";
  const scorer = who(engine, own ? other : player);
  // For an own goal the scorer is in `other` and plays for the opposite side: if the goal counts
  // for team 0, his name is looked up among the players of team 1. The wrong list would compare
  // him with men who are not his team-mates.
  const { players } = engine.teams[own ? 1 - team : team]!;
  const name = scorer ? playerNameMarkup(scorer, nameAmong(scorer, players)) : "";
  const how = own
    ? ` (${translate("k.k.", "o.g.")})`
    : detail === "penalty"
      ? ` (${translate("pen.", "pen.||goal")})`
      : "";
  return name + how;
}

function playerOfTheMatch(engine: MatchState): string {
  const best = bestRated(playerMatchRatings(engine));
  if (!best) return "";
  const { club = "", name, color, color2 } = engine.teams[best.team];
  // The rating carries its own name, which is escaped and used when the player can't be found by
  // id.
  const def = who(engine, best.id);
  return (
    `<p class="best" style="${kitColourVariables([color, color2])}"><i class="shirt">${best.number}</i>` +
    `<span><small class="cut">${translate("Maçın oyuncusu", "Player of the match")} · ${clubNameMarkup(club, name)}</small>` +
    `<b class="name">${def ? playerNameMarkup(def) : escapeHtml(best.name)}</b></span><b class="num">${formatNumber(best.rating, 1)}</b></p>`
  );
}
