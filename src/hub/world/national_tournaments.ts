/*
 * Shows the last summer's national tournaments with their groups and knockout bracket, the winner
 * of the first one in a panel, and a table of past champions. The results of the summer hold the
 * games, while the lasting records in `tourneys` hold the top scorer, so the two are matched for
 * each tournament. Group tables are added up here from the games, and the bracket is put in order
 * from the final backwards. Our own countries are marked throughout.
 */
import type { Career } from "../../career/career.ts";
import { countryName } from "../../i18n/countries.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { tournamentName, winnerOf } from "../../world_data/rankings/tournaments.ts";
import type {
  KnockoutStage,
  SummerOfTournaments,
  TournamentGame,
  TournamentRecord,
} from "../../world_data/records.ts";
import { signed } from "../home/mini_table.ts";
import { groupName } from "./continental_summary.ts";
import { ownNations } from "./nations.ts";

type Result = SummerOfTournaments["results"][number];

/** The last summer's tournaments from group to final, and every champion since the career began. */
export function renderTournaments(career: Career): string {
  const { summer, tourneys = [] } = career;
  const own = ownNations(career);
  // Both keys are needed, since the same tournament comes back in other years. Where no record is
  // found, the functions below fall back to an empty one and leave the top scorer out.
  const recordOf = ({ id, year }: Result): TournamentRecord | undefined =>
    tourneys.find((record) => record.id === id && record.year === year);
  // The first result fills the panel and is also the one whose details start unfolded. Before any
  // summer has been played both are missing, and the champions' table stands alone.
  const [first] = summer?.results ?? [];
  const blocks = (summer?.results ?? []).map((result, i) =>
    renderTournament(result, recordOf(result), own, i === 0),
  );
  const title = summer && translateWith("{year} yazı", "Summer {year}", { year: summer.year });
  const ours = first ? renderWinner(first, recordOf(first)) : "";
  return `<div class="standing">
    <section class="ours panel scroll" tabindex="0" aria-label="${translate("Şampiyon", "Champion")}">${ours}</section>
    <div class="panel scroll" tabindex="0" aria-label="${translate("Turnuvalar", "Tournaments")}">
      ${title ? `<h2 class="heading">${title}</h2>${blocks.join("")}` : ""}
      <h2 class="heading">${translate("Şampiyonlar", "Champions||list")}</h2>
      ${renderChampions(tourneys, own)}
    </div>
  </div>`;
}

const titleOf = ({ id, year }: Pick<Result, "id" | "year">): string =>
  `${escapeHtml(tournamentName(id))} ${year}`;

/**
 * The hard space keeps the dot and the number on one line. Without a top scorer the text is empty,
 * which callers use to drop the whole label.
 */
const scorerOf = ({ boot }: Partial<TournamentRecord>): string =>
  boot ? `${escapeHtml(boot[0])} ·\u00a0${boot[2]}` : "";

function renderWinner(result: Result, record: Partial<TournamentRecord> = {}): string {
  const { champ } = result;
  const scorer = scorerOf(record);
  const boot = scorer
    ? `<p class="where boot"><small>${translate("Gol kralı", "Top scorer")}</small><b>${scorer}</b></p>`
    : "";
  return `<i class="pennant" aria-hidden="true">${flagMarkup(champ)}</i><p class="where"><small>${titleOf(result)}</small><b>${escapeHtml(countryName(champ))}</b><small>${translate("Şampiyon", "Champion")}</small></p>${boot}`;
}

function renderTournament(
  result: Result,
  record: Partial<TournamentRecord> = {},
  own: readonly string[],
  isOpen: boolean,
): string {
  const scorer = scorerOf(record);
  const about = [
    `${translate("Şampiyon", "Champion")} ${escapeHtml(countryName(result.champ))}`,
    ...(scorer ? [`${translate("Gol kralı", "Top scorer")} ${scorer}`] : []),
  ];
  const groups = result.groups.map((codes, i) => renderGroup(result, codes, i, own));
  return `<details${isOpen ? " open" : ""}><summary><b>${titleOf(result)}</b> <span class="soft">${about.join(" · ")}</span></summary>
    <div class="groups">${groups.join("")}</div>${renderBracket(result.games, own)}</details>`;
}

const teamLabel = (code: string): string =>
  `<span class="club">${flagMarkup(code)}<span>${escapeHtml(countryName(code))}</span></span>`;

/**
 * Adds up one group from its games. The rows stay in the order in which `codes` lists the teams;
 * the points worked out here do not sort them.
 */
function renderGroup(
  { games }: Result,
  codes: readonly string[],
  index: number,
  own: readonly string[],
): string {
  // Group games carry their group's index in `s`, such as `g0` for the first, so `index` must be
  // the group's place in `result.groups`.
  const played = games.filter(({ s }) => s === `g${index}`);
  const rows = codes.map((code) => {
    let difference = 0;
    let points = 0;
    // A team that wins 2–1, draws 0–0 and loses 1–3 ends with a difference of 1 + 0 − 2 = −1 and 3
    // + 1 + 0 = 4 points.
    for (const { a, b, g } of played) {
      if (a !== code && b !== code) continue;
      // The score is stored from the side of `a`, so it is turned round when the team is `b`.
      const lead = a === code ? g[0] - g[1] : g[1] - g[0];
      difference += lead;
      points += lead > 0 ? 3 : lead === 0 ? 1 : 0;
    }
    return `<tr${own.includes(code) ? ' class="me"' : ""}><td class="wide">${teamLabel(code)}</td><td class="num">${signed(difference)}</td><td class="num"><b>${points}</b></td></tr>`;
  });
  return `<table class="table"><thead><tr><th class="wide">${groupName(index)}</th><th class="num">${translate("Av", "GD")}</th><th class="num">P</th></tr></thead><tbody>${rows.join("")}</tbody></table>`;
}

const stageNames: Readonly<Record<KnockoutStage, string>> = makeTranslatedObject(
  { ko32: "Son 32", ko16: "Son 16", qf: "Çeyrek final", sf: "Yarı final", f: "Final" },
  { ko32: "Round of 32", ko16: "Round of 16", qf: "Quarter-finals", sf: "Semi-finals", f: "Final" },
);

/**
 * The bracket's columns follow the order of these keys. It has to run from the earliest stage to
 * the final, because `inTreeOrder` takes the last round as the root of the tree.
 */
const stages = Object.keys(stageNames) as (keyof typeof stageNames)[];

function renderBracket(games: readonly TournamentGame[], own: readonly string[]): string {
  // Stages without games are dropped before the ordering. A smaller tournament has no round of 32,
  // and an empty round would leave `inTreeOrder` looking for winners that are not there.
  const rounds = stages.map((stage) => ({ stage, ties: games.filter(({ s }) => s === stage) }));
  const columns = inTreeOrder(rounds.filter(({ ties }) => ties.length > 0)).map(
    ({ stage, ties }) =>
      `<ol data-stage="${stageNames[stage]}">${ties.map((tie) => renderTie(tie, own)).join("")}</ol>`,
  );
  return `<div class="bracket">${columns.join("")}</div>`;
}

interface Round {
  stage: keyof typeof stageNames;
  ties: readonly TournamentGame[];
}

/** From the final back, each tie stands beside those that its two teams came from. */
function inTreeOrder(rounds: readonly Round[]): Round[] {
  // Carries the teams of the round just handled, top to bottom, to the one before it. That is why
  // the rounds have to be walked in turn from the final.
  let teams: string[] | undefined;
  const ordered = [...rounds].reverse().map(({ stage, ties }) => {
    // If the final is A–B, the semi-finals stored as B–D, A–C become A–C, B–D, and the
    // quarter-finals are then sought by the winners A, C, B, D. This relies on each team of a
    // later round having won a tie in the round before it. The final has nothing to follow and
    // keeps its order.
    const inOrder = teams?.map((code) => ties.find((tie) => winnerOf(tie) === code)!) ?? ties;
    teams = inOrder.flatMap(({ a, b }) => [a, b]);
    return { stage, ties: inOrder };
  });
  return ordered.reverse();
}

function renderTie(tie: TournamentGame, own: readonly string[]): string {
  const { a, b, g, p } = tie;
  const winner = winnerOf(tie);
  const team = (code: string, side: 0 | 1): string => {
    const name = escapeHtml(countryName(code));
    const look = `${code === winner ? "won" : "out"}${own.includes(code) ? " me" : ""}`;
    // `p` is there when penalties settled the tie. Each side then shows its own kicks behind its
    // goals, as in 1 (4) against 1 (3), and the whole score goes into the tooltip.
    const kicks = p ? ` <small>(${p[side]})</small>` : "";
    return `<p class="${look}"><span class="club">${flagMarkup(code)}<abbr title="${name}">${code}</abbr><span>${name}</span></span><b>${g[side]}${kicks}</b></p>`;
  };
  const pens = p
    ? ` title="${translateWith("pen. {score}", "pens {score}", { score: joinScore(...p) })}"`
    : "";
  return `<li${pens}>${team(a, 0)}${team(b, 1)}</li>`;
}

function renderChampions(records: readonly TournamentRecord[], own: readonly string[]): string {
  const cell = (code: string): string =>
    `<td${own.includes(code) ? ' class="own"' : ""}>${teamLabel(code)}</td>`;
  // The last record stored comes out on top. The list is copied first because `reverse` would turn
  // round the career's own array.
  const rows = [...records].reverse().map(({ id, year, champ, second, final, pens }) => {
    // An asterisk marks a final decided on penalties; a record without a score gets a dash.
    const score = final ? `${joinScore(...final)}${pens ? "*" : ""}` : "–";
    return `<tr><td class="num">${year}</td><td class="wide c2"><span>${escapeHtml(tournamentName(id))}</span></td>${cell(champ)}${cell(second)}<td class="num">${score}</td></tr>`;
  });
  const head = (turkish: string, english: string, look = ""): string =>
    `<th${look && ` class="${look}"`}>${translate(turkish, english)}</th>`;
  return `<table class="table champions">
    <thead><tr>${head("Yıl", "Year")}${head("Turnuva", "Tournament", "wide c2")}${head("Şampiyon", "Champion")}${head("Finalist", "Runner-up")}${head("Final", "Final", "num")}</tr></thead>
    <tbody>${rows.join("")}</tbody>
  </table>`;
}
