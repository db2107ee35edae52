/*
 * Turns a chairman election into markup for the manager: who stands, how the votes fell, and what
 * taking a side can cost. The render functions read the election record and return strings, while
 * `elect` is the one that writes, through backElectionCandidate. A candidate's place in
 * `candidates` ties it together: data-elect carries it, `backed` and `winner` are compared with
 * it, and `votes` is read by it. Changing the order of the list for display alone would put stamps
 * and shares on the wrong people.
 */
import "./election.css";
import type { Career } from "../../career/career.ts";
import { chairmanTraitLabels, chairmanVowLabels } from "../../club/board/chairman.ts";
import { contractCaveat, vowsBesideCoach } from "../../club/board/election_letters.ts";
import { backElectionCandidate } from "../../club/board/elections.ts";
import type { ChairmanElection, ElectionCandidate } from "../../club/records.ts";
import { midSentence } from "../../i18n/labels.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { Action } from "../page.ts";

/**
 * Shares data-elect with the candidates' indexes, which start at 0, so it cannot be mistaken for
 * one of them.
 */
const neutral = -1;

export const elect: Action = (career, candidate) => {
  // The value comes from the markup as text: "2" backs the third candidate, "-1" becomes
  // undefined, which renderCandidates reads as neutral.
  backElectionCandidate(career, Number(candidate) === neutral ? undefined : Number(candidate));
  return { changed: true };
};

/** Who stands, and whom the manager backs; the stamp of the one `fresh` has just come down. */
export function renderCandidates({ candidates, backed }: ChairmanElection, fresh?: number): string {
  const rows = candidates.map((candidate, i) => {
    // When `fresh` is left out no index equals it, so a later redraw shows the stamp without the
    // extra class.
    const stamp = `<b class="stamp${fresh === i ? " fresh" : ""}" title="${translate("Destekliyorsun", "You back him")}">${translate("Destek", "Backed")}</b>`;
    const key = `<button type="button" class="key" data-elect="${i}">${translate("Destekle", "Support")}</button>`;
    return `<li${backed === i ? ' class="on"' : ""}><span>${describeCandidate(candidate)}</span>${backed === i ? stamp : key}</li>`;
  });
  // Compared with undefined because `backed` may be 0, the first candidate, which a plain truth
  // test would take for neutral.
  const isNeutral = backed === undefined;
  const stay = isNeutral
    ? translate("Tarafsızsın", "You're neutral")
    : translate("Tarafsız kal", "Stay neutral");
  return `<ol>${rows.join("")}</ol><button type="button" class="key small${isNeutral ? " on" : ""}" aria-pressed="${isNeutral}" data-elect="${neutral}">${stay}</button>`;
}

function describeCandidate(candidate: ElectionCandidate): string {
  const { name, trait, coach, incumbent } = candidate;
  const tag = incumbent ? ` <i class="tag">${translate("başkan", "chairman")}</i>` : "";
  const promises = vowsBesideCoach(candidate).map((vow) => midSentence(chairmanVowLabels[vow]));
  // The question of the coach gets its own bold mark after the other vows; a candidate with "keep"
  // shows nothing here.
  const change =
    coach === "change" ? ` · <b class="bad">${translate("yeni hoca istiyor", "wants a new coach")}</b>` : "";
  return `<b class="name">${escapeHtml(name)}</b>${tag}<br><span class="small soft">${escapeHtml(chairmanTraitLabels[trait])} · ${escapeHtml(promises.join(", "))}${change}</span>`;
}

/** How the members voted. */
export function renderVotes({ candidates, votes = [], winner }: ChairmanElection): string {
  const rows = candidates.map(({ name }, i) => {
    // Votes may be absent altogether or for one candidate; his share then counts as 0 and the row
    // is still drawn.
    const share = votes[i] ?? 0;
    // Shares run from 0 to 1. A share of 0.437 makes the meter 44% wide, while formatPercent
    // writes the figure beside it.
    return `<li${winner === i ? ' class="won"' : ""}><b class="name">${escapeHtml(name)}</b><i class="meter" style="--value:${Math.round(100 * share)}%"></i><b class="num">${formatPercent(share)}</b></li>`;
  });
  return `<ol class="tally">${rows.join("")}</ol>`;
}

/** What it means to take a side. */
export function whatBackingMeans(career: Career, { candidates }: ChairmanElection): string {
  const hint = translate(
    "Desteklediğin kazanırsa yönetimin güveni artar; kaybederse kazanan bunu unutmaz.",
    "If your candidate wins, the board's confidence rises; if he loses, the winner won't forget it.",
  );
  // With no candidate against the present coach the job is not at stake, so the warning and the
  // contract's caveat are left out.
  if (candidates.every(({ coach }) => coach === "keep")) return hint;
  const risk = translate(
    "Yeni hoca isteyen kazanırsa görevin tehlikede: onu desteklediysen, hedefini tuttuysan ya da yönetimin güveni 75'in üstündeyse kalırsın.",
    "If the candidate who wants a new coach wins, your job is at risk: you stay if you backed him, met your target, or the board's confidence is above 75.",
  );
  // contractCaveat gives a list, which may add nothing; its texts hold both languages and are
  // resolved here before joining.
  return [hint, risk, ...contractCaveat(career).map((text) => resolveDualText(text))].join(" ");
}
