/*
 * Renders the dressing room before the match, at half-time and before extra time, as one string of
 * markup. The phase decides the sheet, the notes, the words of the talks and the way out; the
 * shirts are drawn alike in all three. Whether a talk has been given decides the whiteboard: until
 * then one is recommended, afterwards all are locked. Pairs are indexed by team number, but
 * whatever is shown puts the coach's side first, so each helper turns the pair round for team 1.
 * Nothing is stored here, so a change in the state needs a new call.
 */
import "./room.css";
import { assistantAdvice, keeperAdvice } from "../../engine/advice.ts";
import { conditionLeft } from "../../engine/engine_attributes.ts";
import { minuteLabel } from "../../engine/match_clock.ts";
import type { EnginePlayer, MatchState, Pair, TeamMatchStats, TeamNumber } from "../../engine/match_state.ts";
import { otherTeam } from "../../engine/pitch.ts";
import { quoted } from "../../i18n/labels.ts";
import { formatNumber, formatPercent, joinScore, percentShare } from "../../i18n/numbers.ts";
import { positionAbbreviation } from "../../i18n/position_labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml, kitColourVariables, shortNameMarkup, sideNameMarkup } from "../../markup/markup.ts";
import type { Attributes } from "../../model/attributes.ts";
import type { PositionCode } from "../../model/positions.ts";
import { playersOnPitch } from "../../tactics_board/lineup.ts";
import { scorerMarkup } from "./full_time.ts";
import { favouriteGap } from "./talk_effects.ts";
import { type TalkKind, type TalkPhase, teamTalkKinds } from "./talk_tables.ts";
import { meanAttributeStrength, meanSquadMorale, type TeamTalkAdvice, type TeamTalkResult } from "./talks.ts";

/** The coach among his players: their shirts, the match sheet, and what he may tell them. */
export function renderDressingRoom(room: DressingRoom): string {
  const { engine, team, phase, stats, score, time, talk, result, advice, occasion } = room;
  const { color, color2 } = engine.teams[team];
  const before = phase === "pre";
  const sheet = before
    ? sheetBeforeMatch(engine, team, occasion)
    : sheetOfMatch(engine, team, stats, score, phase);
  // Each note goes into its list item unescaped, so whoever makes one must return finished markup.
  // The keeper's advice and `why` are plain text and are escaped in the template instead. Before
  // extra time the spent players come ahead of the other notes.
  const notes = before
    ? dangerBriefing(engine, team)
    : [...(phase === "et" ? spentPlayers(engine, team) : []), ...notesOnMatch(engine, team, time, advice)];
  // This is only a tooltip on the way out; the button itself is not disabled while no talk has
  // been given.
  const hint = talk ? "" : ` title="${translate("Önce takıma konuş", "Talk to the team first")}"`;
  return `<section class="dr${phase === "half" ? "" : ` ${phase}`}" style="${kitColourVariables([color, color2])}">
    <div class="rail">${shirtRail(engine, team, result)}</div>
    <article class="dr-clip card paper clipboard">${sheet}
      <h3 class="label">${translate("Yardımcı antrenör", "Assistant manager")}</h3>
      ${[...keeperAdvice(engine, team).map(({ text }) => text), advice.why].map((text) => `<p class="hand">${escapeHtml(text)}</p>`).join("")}
      <ul class="dr-notes hand">${notes.map((note) => `<li>${note}</li>`).join("")}</ul>
    </article>
    <article class="dr-board board white paper">${whiteboard(phase, talk, result, advice)}</article>
    <footer>
      <button type="button" class="key bare dr-menu">${translate("Ana menü", "Main menu")}</button>
      <button type="button" class="key dr-tac">${translate("Taktik", "Tactics")}</button>
      <button type="button" class="key gold dr-go"${hint}>${wayOut(phase)}</button>
    </footer>
  </section>`;
}

/**
 * Everything one rendering needs. `talk` and `result` are passed separately: the first locks the
 * buttons, the second colours the shirts and adds the reaction. `stats` and `score` are indexed by
 * team number, not by own and other.
 */
interface DressingRoom {
  engine: MatchState;
  /** the coach's side */
  team: TeamNumber;
  phase: TalkPhase;
  stats: Readonly<Pair<TeamMatchStats>>;
  score: Readonly<Pair<number>>;
  time: number;
  /** that he has given, and what it did */
  talk: string | null;
  result: TeamTalkResult | null;
  advice: TeamTalkAdvice;
  /** what the match is, where that is worth a line */
  occasion: string | null;
}

function wayOut(phase: TalkPhase): string {
  // There is no default on purpose of the type: with strict checks, a new phase without its own
  // label no longer compiles, because the function must return a string.
  switch (phase) {
    case "pre":
      return translate("Sahaya çık", "Take the field");
    case "half":
      return translate("İkinci yarıya çık", "Start second half");
    case "et":
      return translate("Uzatmalara çık", "Go to extra time");
  }
}

// ---- The shirts ----

function shirtRail(engine: MatchState, team: TeamNumber, result: TeamTalkResult | null): string {
  const { keeper: keeperColour } = engine.teams[team];
  // Before a talk there is no result, the map is empty, and no shirt gets a mood class.
  const moods = new Map(result?.players.map(({ id, mood }) => [id, mood]));
  return playersOnPitch(engine, team)
    .map((player, i) => {
      const { def, keeper } = player;
      // Rounded once, so that the figure printed and its grade can't disagree: 85.4 is shown as 85
      // and graded mid, though it is above 85 unrounded.
      const condition = Math.round(100 * conditionLeft(player));
      const mood = moods.get(def.id);
      // The keeper's own colour overrides the side's on his shirt alone. Without one he wears what
      // the others wear.
      const kit = keeper && keeperColour ? ` style="${kitColourVariables([keeperColour, "#141414"])}"` : "";
      const title = `${escapeHtml(def.name)} · ${translate("kondisyon", "condition")} ${condition}`;
      return (
        `<figure title="${title}" style="--i:${i}"><i class="shirt${mood ? ` m-${mood}` : ""}"${kit}>${def.number}</i>` +
        `<figcaption><i class="mark ${conditionGrade(condition)}"></i>${condition}</figcaption></figure>`
      );
    })
    .join("");
}

/**
 * Both limits belong to the lower grade: 85 is mid and 73 is low. The note on spent players uses
 * the same grades, so moving a limit also changes who is named there.
 */
const conditionGrade = (percent: number): string => (percent > 85 ? "high" : percent > 73 ? "mid" : "low");

// ---- The match sheet ----

type SheetRow = [own: string, label: string, other: string];

const sheetTable = (rows: readonly SheetRow[]): string =>
  `<table>${rows.map((cells) => `<tr>${cells.map((cell) => `<td>${cell}</td>`).join("")}</tr>`).join("")}</table>`;

function sheetBeforeMatch(engine: MatchState, team: TeamNumber, occasion: string | null): string {
  // The own side comes first, and every pair below is mapped from this one, which keeps the
  // columns in step. The casts are needed because map returns a plain array and forgets that there
  // are two.
  const sides = [team, otherTeam(team)] as const;
  const [own, other] = sides.map((side) => meanAttributeStrength(engine, side)) as Pair<number>;
  const [ownMorale, otherMorale] = sides.map((side) =>
    moraleWord(meanSquadMorale(engine, side)),
  ) as Pair<string>;
  const [ownShape, otherShape] = sides.map(
    (side) => engine.teams[side].tactics.formation || "–",
  ) as Pair<string>;
  // Presence is what counts, not goals: a first leg of 0-0 is still an array and gets its row.
  const first = engine.knockout?.first;
  const rows: SheetRow[] = [
    [
      formatNumber(own, 1),
      `${translate("Güç", "Strength||of a team")} (${favouriteWord(own - other)})`,
      formatNumber(other, 1),
    ],
    [ownMorale, translate("Moral", "Morale"), otherMorale],
    [ownShape, translate("Diziliş", "Shape"), otherShape],
  ];
  const [ownName, otherName] = sides.map((side) => sideNameMarkup(engine.teams[side])) as Pair<string>;
  // The names go on top as a row of their own with an empty label, since the table has no header.
  rows.unshift([ownName, "", otherName]);
  if (first) rows.push([String(first[sides[0]]), translate("İlk maç", "First leg"), String(first[sides[1]])]);
  const title = occasion ? `<b class="small soft">${escapeHtml(occasion)}</b>` : "";
  return `<div class="dr-title"><h2 class="heading">${translate("Maç öncesi", "Pre-match")}</h2>${title}</div>${sheetTable(rows)}`;
}

/**
 * The lead is own strength minus theirs, unrounded. With a gap of 0.6, a lead of 0.7 makes
 * favourites, -0.7 underdogs, and exactly 0.6 either way is even.
 */
const favouriteWord = (lead: number): string =>
  lead > favouriteGap
    ? translate("favoriyiz", "favourites")
    : lead < -favouriteGap
      ? translate("rakip favori", "underdogs")
      : translate("dengeli", "even");

/**
 * Checked from the top down, and a value on a limit falls to the word below it: 0.45 is good, 0.15
 * okay and -0.45 very low.
 */
function moraleWord(morale: number): string {
  if (morale > 0.45) return translate("Çok yüksek", "Superb");
  if (morale > 0.15) return translate("Yüksek", "Good");
  if (morale > -0.15) return translate("Normal", "Okay");
  if (morale > -0.45) return translate("Düşük", "Low");
  return translate("Çok düşük", "Very low");
}

function sheetOfMatch(
  engine: MatchState,
  team: TeamNumber,
  stats: Readonly<Pair<TeamMatchStats>>,
  score: Readonly<Pair<number>>,
  phase: TalkPhase,
): string {
  const { teams } = engine;
  const opponents = otherTeam(team);
  const own = stats[team];
  const other = stats[opponents];
  // Only the own share is worked out; theirs is the rest. With 57 the cells are made from 0.57 and
  // 0.43, so the two can't drift from 100% in the sum.
  const possession = percentShare(own.possession, other.possession);
  const name = (side: TeamNumber) => sideNameMarkup(teams[side]);
  const shots = ({ shots, onTarget }: TeamMatchStats) => `${shots} (${onTarget})`;
  // The sheet is not used before kick-off, so whatever isn't half-time is the break before extra
  // time.
  const heading =
    phase === "half" ? translate("İlk yarı", "First half") : translate("90 dakika", "90 minutes");
  return (
    `<h2 class="heading">${heading}</h2>` +
    `<p class="small soft">${name(team)} <b>${joinScore(score[team], score[opponents])}</b> ${name(opponents)}${tieScore(engine, team, score)}</p>` +
    goalsSoFar(engine, team) +
    sheetTable([
      [
        formatPercent(possession / 100),
        translate("Topa sahip olma", "Possession"),
        formatPercent(1 - possession / 100),
      ],
      [shots(own), translate("Şut (isabetli)", "Shots (on target)"), shots(other)],
      [formatNumber(own.xg, 1), translate("Gol beklentisi", "Expected goals"), formatNumber(other.xg, 1)],
    ])
  );
}

/** In a second leg that of both, the own side's goals first. */
function tieScore({ knockout }: MatchState, team: TeamNumber, score: Readonly<Pair<number>>): string {
  const first = knockout?.first;
  if (!first) return "";
  // Both legs are indexed by this match's team numbers. With 1-0 today and [0, 2] from the first
  // leg, team 1 has 0 + 2 = 2 and team 0 has 1 + 0 = 1, shown to team 1 as 2 and 1.
  const goals = (side: TeamNumber) => score[side] + first[side];
  const aggregate = joinScore(goals(team), goals(otherTeam(team)));
  return ` · ${translateWith("Toplam skor {aggregate}.", "{aggregate} on aggregate.", { aggregate })}`;
}

/** Each with the score after it, the own side's goals first. */
function goalsSoFar(engine: MatchState, team: TeamNumber): string {
  // A tally of its own, counted up goal by goal, so the events must be in the order of play. For
  // goals by team 0, 1 and 1, the coach of team 1 reads 0-1, 1-1 and 2-1.
  const score: Pair<number> = [0, 0];
  const goals = engine.events.flatMap((event) => {
    if (event.type !== "goal") return [];
    // Counted before the score is joined, as each goal shows the score it led to. Own goals need
    // no special case, since the event names the side they count for.
    score[event.team]++;
    const after = joinScore(score[team], score[otherTeam(team)]);
    // Non-breaking spaces tie the score to the scorer and the scorer to the minute.
    return `<b>${after}</b>\u00a0${scorerMarkup(engine, event)}\u00a0${minuteLabel(engine, event.t)}`;
  });
  return goals.length > 0 ? `<p class="small">${goals.join(" · ")}</p>` : "";
}

/** With these talks the assistant is content with his side, or with what it can still do. */
const contentTalks: readonly TalkKind[] = ["calm", "praise", "warn"];

/** That nothing needs changing he only says when he finds no fault with the players either. */
function notesOnMatch(engine: MatchState, team: TeamNumber, time: number, { id }: TeamTalkAdvice): string[] {
  // Urgent advice is left out whatever the talk. The rest stays if it has something to apply; a
  // mere remark stays only beside a content talk, so an angry assistant doesn't add that the spell
  // is even.
  return (
    assistantAdvice(engine, team, time)
      .filter(({ apply, urgent }) => !urgent && (apply || contentTalks.includes(id)))
      // whoever is praised or to stay calm isn't told to be bolder as well
      .filter(({ apply }) => (id !== "calm" && id !== "praise") || apply?.label !== "mentality:+")
      .map(({ text }) => escapeHtml(text))
  );
}

const mostSpent = 3;

/** One note at most, on those who can hardly run for another half an hour. */
function spentPlayers(engine: MatchState, team: TeamNumber): string[] {
  // Picked by the same rounded grade as the mark on the shirt, so 73.4 counts as low here too, but
  // sorted by the exact value, the most tired first. The sort works on the filtered copy and
  // leaves the players on the pitch in their order.
  const spent = playersOnPitch(engine, team)
    .filter((player) => !player.keeper && conditionGrade(Math.round(100 * conditionLeft(player))) === "low")
    .sort((a, b) => conditionLeft(a) - conditionLeft(b))
    .slice(0, mostSpent);
  if (spent.length === 0) return [];
  const names = spent.map(({ def }) => shortNameMarkup(def));
  return [`<b>${translate("Bacakları tükenenler:", "Out of legs:")}</b> ${names.join(", ")}`];
}

// ---- Whom to fear, and whom to run at ----

const attackingRoles: readonly PositionCode[] = ["ST", "AML", "AMR", "AMC", "ML", "MR"];
const defendingRoles: readonly PositionCode[] = ["DC", "DL", "DR"];

/** One note at most, on the opponents' best attacker and weakest defender. */
export function dangerBriefing(engine: MatchState, team: TeamNumber): string[] {
  // Only those still on the pitch are weighed, and by the role in their definition, so a defender
  // placed further forward still counts as a defender.
  const opponents = playersOnPitch(engine, otherTeam(team));
  const danger = mostOf(opponents, attackingRoles, (a) => a.finishing + a.dribbling + a.pace + a.offBall);
  // The sum is negated because mostOf looks for the highest: a defender with 40 in all gives -40
  // and beats one with 52, who gives -52.
  const weak = mostOf(opponents, defendingRoles, (a) => -(a.tackling + a.marking + a.positioning + a.pace));
  const parts = [danger && described(dangerLabel(), danger), weak && described(weakLinkLabel(), weak)];
  // A missing half is dropped before joining, so one alone has no separator, and with neither
  // there is no note at all.
  const note = parts.filter(Boolean).join(" · ");
  return note ? [note] : [];
}

/** The earliest of equals. */
function mostOf(
  players: readonly EnginePlayer[],
  roles: readonly PositionCode[],
  value: (attributes: Attributes) => number,
): EnginePlayer | undefined {
  // An equal value keeps the one found first. Starting from undefined means that a side with
  // nobody in these roles gives undefined, where reduce without a start value would throw.
  return players
    .filter(({ def }) => roles.includes(def.role))
    .reduce<EnginePlayer | undefined>(
      (most, player) => (most && value(most.def.attrs) >= value(player.def.attrs) ? most : player),
      undefined,
    );
}

const described = (label: string, { def }: EnginePlayer): string =>
  `<b>${label}</b> ${shortNameMarkup(def)} (${positionAbbreviation(def.role)})`;

/**
 * This label and the next are functions so that the language is asked at each call; a constant
 * would keep the one in force when the module was loaded.
 */
const dangerLabel = (): string => translate("Tehlike:", "Danger:");

const weakLinkLabel = (): string => translate("Zayıf halka:", "Weak link:");

// ---- The whiteboard ----

function whiteboard(
  phase: TalkPhase,
  talk: string | null,
  result: TeamTalkResult | null,
  advice: TeamTalkAdvice,
): string {
  const heading = talk
    ? translate("Takıma söylediğin", "What you told the team")
    : translate("Takıma ne diyeceksin?", "What will you tell the team?");
  const talks = teamTalkKinds.map(({ id, title, pre, half }) => {
    // Once a talk is given the advice no longer matters: the one given is on and the others are
    // off. Before that, only the recommended one is marked.
    const state = talk ? (id === talk ? " on" : " off") : id === advice.id ? " tip ringed" : "";
    return (
      `<button type="button" class="tk${state}" data-talk="${id}"${talk ? " disabled" : ""}>` +
      `<b>${title}</b><span class="hand">${quoted(phase === "pre" ? pre : half)}</span></button>`
    );
  });
  // The reaction depends on the result, not on the talk, so a talk without a result shows no
  // reaction.
  const reaction = result ? `<p class="dr-res hand m-${result.mood}">${escapeHtml(result.reaction)}</p>` : "";
  return `<h2 class="hand">${heading}</h2><div class="talks">${talks.join("")}</div>${reaction}`;
}
