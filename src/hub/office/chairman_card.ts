/*
 * Draws the chairman's card and, when ownElection finds an election, a second card beneath it.
 * That second card shows the candidates until there are votes, and the result from then on. The
 * candidate backed during this visit is only handed through to the candidate list, which is drawn
 * elsewhere.
 */
import type { Career } from "../../career/career.ts";
import { chairmanTraitLabels, chairmanVowLabels, getChairman } from "../../club/board/chairman.ts";
import { ownElection } from "../../club/board/elections.ts";
import type { ChairmanVow } from "../../club/records.ts";
import { firstYearOfSeason, seasonLabel, upperCase } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { renderCandidates, renderVotes, whatBackingMeans } from "./election.ts";

/** Who pays, what he has promised, and who would like his chair. */
export function renderChairman(career: Career, freshlyBacked?: number): string {
  const { name, since, until, trait, terms, vows } = getChairman(career, career.club);
  // The number of the term is shown from the second one on.
  const term =
    terms > 1
      ? translateWith("{terms}. dönemi", "term {terms}", { terms })
      : translate("ilk dönemi", "first term");
  const from = translateWith("{since:abl} beri", "since {since}", { since: firstYearOfSeason(since) });
  const end = translateWith("dönemi {season} sonunda bitiyor", "term ends after {season}", {
    season: seasonLabel(until),
  });
  // Without vows the list is left out altogether.
  const promises = vows.length ? `<ul>${vows.map(vowItem).join("")}</ul>` : "";
  return `<section class="chairman card paper">
    <h2 class="heading ruled">${translate("Başkan", "Chairman")} <small>${from} · ${term}</small></h2>
    <i class="seal" aria-hidden="true">${escapeHtml(nameInitials(name))}</i>
    <p><b class="name">${escapeHtml(name)}</b><br><span class="small soft">${escapeHtml(chairmanTraitLabels[trait])} · ${end}</span></p>
    ${promises}
  </section>${renderElection(career, freshlyBacked)}`;
}

/**
 * Takes the first letter of at most two words, so "Ada Su Can" gives "AS". The filter drops the
 * empty pieces left by double spaces, which have no first letter and would break the assertion.
 * Spreading the word keeps a character whole even when it takes two code units.
 */
const nameInitials = (name: string): string =>
  name
    .split(" ")
    .filter(Boolean)
    .slice(0, 2)
    .map((word) => upperCase([...word][0]!))
    .join("");

/**
 * A kept vow is tested first, so it would win if both flags were set; with neither set the vow is
 * still ongoing.
 */
function vowItem({ vow, kept, broken }: ChairmanVow): string {
  const state = kept
    ? `<b class="good">${translate("tuttu", "kept")}</b>`
    : broken
      ? `<b class="bad">${translate("tutmadı", "broken")}</b>`
      : `<span class="soft">${translate("sürüyor", "ongoing")}</span>`;
  return `<li><span>${escapeHtml(chairmanVowLabels[vow])}</span>${state}</li>`;
}

function renderElection(career: Career, freshlyBacked?: number): string {
  const election = ownElection(career);
  // Outside election time only the chairman's card remains.
  if (!election) return "";
  if (election.votes) {
    return `<section class="election card paper"><h2 class="heading ruled">${translate("Genel kurul sonucu", "Election result")}</h2>${renderVotes(election)}</section>`;
  }
  return `<section class="election card paper">
    <h2 class="heading ruled">${translate("Seçimli genel kurul", "Election")} <small>${translate("ligin bitiminde", "at the end of the league")}</small></h2>
    ${renderCandidates(election, freshlyBacked)}
    <p class="small soft">${whatBackingMeans(career, election)}</p>
  </section>`;
}
