/*
 * Runs the dressing room's week. Match lines become appearances, which go with wages, contracts
 * and listings into updatePeopleWeek; its report is then carried out as morale changes and inbox
 * letters. A match beside the weekly one updates appearances only. Letters from players share one
 * picker of wordings, which reads and updates what career.said and each mind remember, so their
 * order matters.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { isSeasonOver } from "../../career/pyramid/league_format.ts";
import type { PlayerMatchLine } from "../../career/squad/match_lines.ts";
import { getU19Ids } from "../../career/squad/match_teams.ts";
import { changeMorale } from "../../career/squad/morale.ts";
import { makeWeekKey } from "../../career/week_keys.ts";
import { findOwnPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import { rememberWording } from "../../career/wordings.ts";
import { hashString } from "../../model/hashes.ts";
import type { PlayerId, Week } from "../../model/ids.ts";
import { isLoanListed, isTransferListed } from "../../transfers/lists.ts";
import type { PlayerPromise, PlayerWish } from "../records.ts";
import { hitCaptainGroupMorale } from "./captain_group.ts";
import {
  type PeopleWeekInput,
  type PeopleWeekReport,
  updateMindAppearances,
  updatePeopleWeek,
} from "./moods.ts";
import { ensurePeople, getPlayerMind, isBenched } from "./people.ts";
import { hasBrokenWord, vowBookLine } from "./promises.ts";
import { buildTalkView, computeWageRatios } from "./talk_view.ts";
import { countTalkWordings, dualTalkText, type TalkText, takeTalkWording } from "./texts.ts";

type Appearance = Pick<PeopleWeekInput["players"][number], "id" | "fit" | "mins">;

/** Who of ours could have played, and how long he did. The boys have games of their own. */
function appearancesIn(
  career: Career,
  lines: readonly PlayerMatchLine[],
  available: ReadonlySet<PlayerId>,
): Appearance[] {
  const minutes = new Map(lines.map(({ id, mins }) => [id, mins]));
  const youth = getU19Ids(career);
  // Whoever has a match line counts as fit, even a boy or a man missing from the available ones.
  // Without a line he must be available and not a boy, and then counts as fit with 0 minutes.
  return getOwnSquad(career).map(({ id }) => ({
    id,
    fit: minutes.has(id) || (available.has(id) && !youth.has(id)),
    mins: minutes.get(id) ?? 0,
  }));
}

/** A match beside the weekly one; `available` could have played in it. */
export function recordTalkAppearances(
  career: Career,
  lines: readonly PlayerMatchLine[],
  available: ReadonlySet<PlayerId>,
): void {
  if (!isUnemployed(career)) {
    updateMindAppearances(ensurePeople(career), appearancesIn(career, lines, available));
  }
}

/** The dressing room's week, with the letters that come of it. The result is 1, 0 or -1; none without a league match. */
export function updatePlayerTalksWeekly(
  career: Career,
  week: Week,
  lines: readonly PlayerMatchLine[],
  available: ReadonlySet<PlayerId>,
  result?: number,
): void {
  if (isUnemployed(career)) return;
  const { season, inbox } = career;
  const people = ensurePeople(career);
  const squad = getOwnSquad(career);
  const wages = computeWageRatios(career, squad);
  // Without a league match nobody counts as available, so only those with a line are fit and no
  // one is taken to have sat out a game.
  const appearances = appearancesIn(career, lines, result === undefined ? new Set() : available);
  const key = makeWeekKey(season, week);
  // Wages and appearances are joined to the players by index, so both have to keep the order of
  // the squad.
  const report = updatePeopleWeek(people, {
    key,
    isLast: isSeasonOver(career),
    ...(result !== undefined && { result }),
    players: squad.map((player, i) => ({
      ...buildTalkView(career, player),
      ...appearances[i]!,
      left: seasonsLeft(career, player.id),
      wage: wages[i]!,
      isInjured: career.status[player.id]?.inj !== undefined,
      isUpForLoan: isLoanListed(career, player.id),
      isUpForSale: isTransferListed(career, player.id),
    })),
  });
  for (const [id, change] of report.morale) changeMorale(career, id, change);
  // An answer already given stays, as only an empty verdict becomes "expired". This comes before
  // the new letters below are sent, so it cannot touch them.
  for (const letter of inbox) {
    if (letter.meet !== undefined && report.ignored.includes(letter.meet)) letter.verdict ??= "expired";
  }
  if (report.ask) sendWish(career, week, report.ask);
  if (report.settled.length) sendVowBook(career, week, report.settled);
  for (const id of report.out) sendTransferRequest(career, week, id);
  // The exact match of the weeks left makes the reminder go out in a single week. A contract
  // promise made at key 14 and due at 20 is recalled at 18; one made at 16 for the same date is
  // not, being only two weeks old by then.
  for (const { kind, state, at, due, name } of people.words) {
    const isForgotten = state === "open" && due - key === weeksToRemind && key - at > weeksToRemind;
    if (kind === "contract" && isForgotten) remind(career, week, name);
  }
}

const weeksToRemind = 2;

/**
 * The id in meet ties the letter to the player: by it the weekly update finds ignored letters, and
 * wordingsFor the ones he has written before.
 */
function sendWish(career: Career, week: Week, { id, kind }: NonNullable<PeopleWeekReport["ask"]>): void {
  const values = { player: findOwnPlayer(career, id)!.name };
  const reason = reasonOf(career, id, kind);
  const parts = [`letter.${kind}.title`, reason, `letter.${kind}.body.2`] as const;
  const which = wordingsFor(career, id, parts, values);
  const [title, ...body] = parts.map((part, i) => dualTalkText(part, values, which[i]));
  pushInbox(career, week, "oyuncu", title!, body, { meet: id });
}

/** The letter's main sentence. */
function reasonOf(career: Career, id: PlayerId, kind: PlayerWish): TalkText {
  if (kind === "leave") return "letter.leave.body.1";
  if (kind === "minutes") {
    return `letter.minutes.${isBenched(getPlayerMind(ensurePeople(career), id)) ? "benched" : "seldom"}`;
  }
  // A broken word outranks a refusal, and both outrank the state of the contract itself.
  if (hasBrokenWord(ensurePeople(career), id, "contract")) return "letter.contract.broken";
  if (getPlayerMind(ensurePeople(career), id).refused) return "letter.contract.refused";
  return `letter.contract.${seasonsLeft(career, id) <= 1 ? "ending" : "cheap"}`;
}

/**
 * A missing contract counts as one season left, which makes the letter's reason "ending".
 */
const seasonsLeft = ({ contracts, season }: Career, id: PlayerId): number =>
  (contracts[id]?.until ?? season + 1) - season;

/**
 * Nobody writes what the last letter said, nor what he has written himself, nor what another man has written of late.
 */
function wordingsFor(
  career: Career,
  id: PlayerId,
  parts: readonly TalkText[],
  values: { player: string },
): number[] {
  const people = ensurePeople(career);
  const mind = getPlayerMind(people, id);
  const { wrote = noLetter } = mind;
  // Raised before drawing, since the number both varies the hash and serves as the date under
  // which the chosen text is remembered.
  people.letters = (people.letters ?? 0) + 1;
  const draw = (attempt: number): number[] =>
    parts.map((part, i) => {
      const text = memoryOf(part);
      const last = career.said?.[text];
      // Reads one digit of his last letter: from 120 the first part gives 0, the second 2 and the
      // third 1. The 9s of noLetter match no wording.
      const own = Math.floor(wrote / 10 ** i) % 10;
      const places = Array.from({ length: countTalkWordings(part) }, (_, place) => place);
      const others = places.filter((place) => place !== last);
      const fresh = others.filter((place) => place !== own);
      // His own last wording is avoided only while another one is left; the last one used by
      // anybody is always left out.
      const free = fresh.length ? fresh : others;
      // If the sole wording was also the last one, free is empty, the index is NaN and the
      // fallback 0 repeats it.
      return free[hashString(`${text}:${id}:${people.letters}:${attempt}`) % free.length] ?? 0;
    });
  // what stands below the title is as old as can be
  const bodyOf = (draft: readonly number[]): string =>
    `${memoryOf(parts.at(-2)!)}/${draft.slice(-2).join("/")}`;
  // what a man has to say counts more than how he ends; some of it stands among several reasons
  const sentenceOf = (draft: readonly number[], named = { player: "" }): string =>
    dualTalkText(parts.at(-2)!, named, draft.at(-2));
  // Hashed with the default name instead of his, so that the same sentence from two men shares one
  // memory. Counting parts from the end finds the main sentence with or without a title among
  // them.
  const reasonOf = (draft: readonly number[]): string => `letter.${hashString(sentenceOf(draft))}`;
  const hisOwn = new Set<string>(career.inbox.flatMap(({ meet, body }) => (meet === id ? body : [])));
  // The lowest sum wins. A sentence last used in letter 12 within a body last used in letter 9
  // gives 12009, one never used gives 0, and one still in the inbox from him gets a million on
  // top.
  const ageOf = (draft: readonly number[]): number =>
    (hisOwn.has(sentenceOf(draft, values)) ? 1e6 : 0) +
    1000 * (career.said?.[reasonOf(draft)] ?? 0) +
    (career.said?.[bodyOf(draft)] ?? 0);
  const drafts = Array.from({ length: mostDrafts }, (_, attempt) => draw(attempt));
  // On a tie the earlier draft stays, because only a strictly lower age replaces it.
  const chosen = drafts.reduce((oldest, draft) => (ageOf(draft) < ageOf(oldest) ? draft : oldest));
  // Remembered only after the choice, since both the draws and their ages read the same memory.
  for (const text of [reasonOf(chosen), bodyOf(chosen)]) rememberWording(career, text, people.letters);
  for (const [i, part] of parts.entries()) rememberWording(career, memoryOf(part), chosen[i]!);
  // Places 0, 2 and 1 are stored as 120, to be read back digit by digit for his next letter.
  mind.wrote = letterMark(chosen);
  return chosen;
}

const mostDrafts = 8;
/** No part of a letter has so many wordings. */
const noLetter = 999;

/** A digit for each part. */
const letterMark = (places: readonly number[]): number =>
  places.reduce((sum, place, i) => sum + place * 10 ** i, 0);

/** Of who never plays and of who seldom does some sentences are the same. */
const memoryOf = (part: TalkText): string => `letter.${part.replace(/benched$|seldom$/, "games")}`;

/** Of the trust: below it few believe what he says. */
const leastBelief = 55;

function sendVowBook(career: Career, week: Week, settled: readonly PlayerPromise[]): void {
  // Lapsed promises appear in neither list and so get no line in the book.
  const kept = settled.filter(({ state }) => state === "kept");
  const broken = settled.filter(({ state }) => state === "broken");
  const { trust } = ensurePeople(career);
  pushInbox(career, week, "yardimci", dualTalkText("book.title"), [
    ...[...kept, ...broken].map(vowBookLine),
    dualTalkText(broken.length ? "book.broken" : trust < leastBelief ? "book.kept.doubted" : "book.kept"),
  ]);
  // Once for the whole book, however many promises were broken.
  if (broken.length) hitCaptainGroupMorale(career);
}

/** After a summer: who made up his mind in it says so, as he would in any other week. */
export function tellWhoWantsOut(career: Career, before: ReadonlySet<PlayerId>): void {
  // The earlier set has to be taken before the summer's changes, or nobody would count as new.
  for (const id of playersWhoWantOut(career)) if (!before.has(id)) sendTransferRequest(career, 0, id);
}

/**
 * Reads the minds without getPlayerMind, so that asking creates no entries.
 */
export const playersWhoWantOut = (career: Career): Set<PlayerId> =>
  new Set(getOwnSquad(career).flatMap(({ id }) => (career.people?.minds[id]?.out ? [id] : [])));

function sendTransferRequest(career: Career, week: Week, id: PlayerId): void {
  const values = { player: findOwnPlayer(career, id)!.name };
  // The title is not among the drawn parts, so here the first digit of the mark belongs to the
  // main sentence.
  const parts = ["wantsout.body.1", "wantsout.body.2"] as const;
  const which = wordingsFor(career, id, parts, values);
  const body = parts.map((part, i) => dualTalkText(part, values, which[i]));
  pushInbox(career, week, "yardimci", dualTalkText("wantsout.title", values), body);
}

/** Before it is too late. */
function remind(career: Career, week: Week, player: string): void {
  const which = takeTalkWording(career, "reminder.body");
  pushInbox(career, week, "yardimci", dualTalkText("reminder.title", { player }), [
    dualTalkText("reminder.body", { player }, which),
  ]);
}
