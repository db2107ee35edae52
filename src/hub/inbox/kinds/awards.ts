/*
 * Turns a jury letter into a ballot with its keys, or into a key to the ceremony. The letter holds
 * just the season; candidates and picks lie in `career.worldVote`, and voting counts as closed
 * once `worldAwards` has an entry for that season. Each pick goes through `wvote` to
 * castAwardVote, and the next render reads the new picks to offer the place that follows. A ballot
 * that is no longer kept leaves the letter's own text, with a note if the awards are given.
 */
import type { Career } from "../../../career/career.ts";
import { castAwardVote } from "../../../club/ballot.ts";
import type { AwardEntry } from "../../../club/records.ts";
import { seasonLabel } from "../../../i18n/labels.ts";
import { translate } from "../../../i18n/translate.ts";
import { translateWith } from "../../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml, playerNameMarkup } from "../../../markup/markup.ts";
import { knownClubCrest } from "../../frame/crests.ts";
import { linkTo } from "../../frame/links.ts";
import { ageText } from "../../frame/people.ts";
import { canWatchGala, openGala } from "../../gala/gala_page.ts";
import { listAwardFigures } from "../../gala/scenes.ts";
import { type LetterKind, letterText } from "../letter_kind.ts";
import { senderName } from "../senders.ts";

/** From the jury of the year's awards: a ballot to fill in, or the night itself. */
export const awardsLetter: LetterKind = {
  // The sender alone decides; whether there is a ballot or a gala in the letter is settled in
  // `look`.
  isOf: ({ from }) => from === "gece",
  look(career, letter) {
    const { ballot, gala } = letter;
    // Built even when there is no gala, but used only behind the check below. As that check is
    // spread last, this key would replace the ballot's keys if a letter had both.
    const watch = `<button type="button" class="key gold" data-gala="${gala}">${translate("Töreni izle", "Watch the ceremony")}</button>`;
    return {
      name: senderName(letter),
      role: translate("Jüri sekreterliği", "Jury secretariat"),
      signature: translate(
        "Dünya Futbol Gecesi · jüri sekreterliği",
        "World Football Night · jury secretariat",
      ),
      ...(ballot !== undefined && {
        text: letterText(career, letter) + renderBallot(career, ballot),
        keys: ballotKeys(career, ballot),
        ...(!ballotOf(career, ballot) && isVotingClosed(career, ballot) && { note: votingIsOver() }),
      }),
      ...(gala !== undefined && canWatchGala(career, gala) && { keys: watch }),
    };
  },
  actions: {
    wvote(career, player) {
      // The reset key sends an empty text, which becomes undefined here; a candidate's key is
      // passed on as it is.
      castAwardVote(career, player || undefined);
      return { changed: true };
    },
    gala: (_, season, { hub }) => openGala(hub, Number(season)),
  },
};

const mostPicks = 3;

/**
 * The career keeps one ballot at a time, so a letter from another season finds none.
 */
const ballotOf = ({ worldVote }: Career, season: number): Career["worldVote"] =>
  worldVote?.season === season ? worldVote : undefined;

const isVotingClosed = ({ worldAwards = [] }: Career, season: number): boolean =>
  worldAwards.some((awards) => awards.season === season);

/**
 * Stands only where the ballot is gone. While it is still there, a tag among the keys tells of the
 * close.
 */
const votingIsOver = (): string =>
  translate(
    "Oylama bitti; sonuçlar Dünya Futbol Gecesi'nde.",
    "Voting has closed; the results come at World Football Night.",
  );

function renderBallot(career: Career, season: number): string {
  const ballot = ballotOf(career, season);
  if (!ballot) return "";
  const { list, picks } = ballot;
  // The place that the next tap would fill: after one pick it is 2, after three picks or once
  // voting has closed it is 0, which takes the pick buttons from the rows.
  const next = isVotingClosed(career, season) || picks.length >= mostPicks ? 0 : picks.length + 1;
  // A candidate not picked has index -1 and so rank 0; the first pick has rank 1.
  const rows = list.map((entry) => candidateRow(entry, picks.indexOf(entry.key) + 1, next));
  return `<section class="enclosed ballot">
    <h3 class="heading">${translate("Oy pusulası", "Ballot")} <small>${translate("Yılın oyuncusu", "Player of the year")} · ${seasonLabel(season)}</small></h3>
    <ol>${rows.join("")}</ol>
  </section>`;
}

/** `rank` is his place on the ballot, `next` the one that is still free; 0: none. */
function candidateRow(entry: AwardEntry, rank: number, next: number): string {
  const { key, name, nat, club, age } = entry;
  const about = [clubNameMarkup(club), ageText(age), ...listAwardFigures(entry)].join(" · ");
  const who = `<b>${playerNameMarkup({ name, ...(nat && { nat }) })}</b><small>${about}</small>`;
  // A button needs a free place and a candidate without a rank, so nobody can be picked twice from
  // here.
  const pick =
    next && !rank
      ? `<button type="button" class="key small" data-wvote="${escapeHtml(key)}">${translateWith("{place}. sıraya", "Rank {place:th}", { place: next })}</button>`
      : "";
  return `<li${rank ? ' class="picked"' : ""}><b class="box hand">${rank || ""}</b>${knownClubCrest("crest", club)}${linkTo("pc", club, "who", who)}${pick}</li>`;
}

function ballotKeys(career: Career, season: number): string {
  const picked = ballotOf(career, season)?.picks.length;
  // Undefined means no ballot for this season, which differs from a ballot with 0 picks.
  if (picked === undefined) return "";
  const tag = (text: string): string => `<b class="tag good">${text}</b>`;
  // Must come before the check for 0 picks, or a closed ballot left blank would not say that
  // voting is over.
  if (isVotingClosed(career, season)) return tag(translate("Oylama bitti", "Voting closed"));
  if (picked === 0) return "";
  // With three picks the tag stands beside the reset key, so a full ballot can still be emptied
  // until the close.
  const cast = picked >= mostPicks ? tag(translate("Oyunu kullandın", "Your vote is cast")) : "";
  return `${cast}<button type="button" class="key small" data-wvote="">${translate("Pusulayı sıfırla", "Reset the ballot")}</button>`;
}
