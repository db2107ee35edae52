/*
 * Settles the consequences of earlier answers and then, by a seeded draw, may post one new letter
 * that asks the manager for a decision. maybePostDilemma is the way in: it clears due echoes
 * first, then filters the events by week, by what has happened this season and by mood, and tries
 * a few until one has somebody to be about. All memory sits on the career: echoes still to come,
 * the events lived this season, the story told last, and the inbox itself, where an unanswered
 * letter holds back the next. The random seeds are built from season and week, so an unchanged
 * career repeats its outcome.
 */
import { type Career, getSeasonSeed, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getNextEventDay } from "../../career/next_game.ts";
import { getRoundDay } from "../../career/pyramid/dates.ts";
import {
  getRecentForm,
  getRecentLeagueForm,
  listRecentResults,
  resultOf,
} from "../../career/pyramid/form.ts";
import { isSeasonOver } from "../../career/pyramid/league_format.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
import { findOwnPlayer } from "../../career/whereabouts.ts";
import { rememberWording } from "../../career/wordings.ts";
import { hasNewCoach } from "../../club/manager/job_market.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { averageRating } from "../../world_data/people/player_status.ts";
import type { DilemmaEcho } from "../records.ts";
import { applyDilemmaEffect, toHundredths } from "./answers.ts";
import { type DilemmaEvent, dilemmaEvents } from "./events.ts";
import { dilemmaFollowUps, episodes } from "./follow_ups.ts";
import { type DilemmaSubject, dilemmaTextContext, findDilemmaSubject } from "./subjects.ts";
import { dilemmaText, hasDilemmaText, storyKey } from "./texts.ts";

/**
 * Doubles as the earliest week of an event that sets no min of its own.
 */
const firstWeek = 3;
/**
 * Chance per week, drawn after the checks on job, season and waiting letters have passed.
 */
const chanceOfDilemma = 0.18;
/**
 * Limits how many events are tried in a week when those drawn have nobody to be about; after that
 * the week stays quiet.
 */
const mostAttempts = 4;
/**
 * Counted from the day of the given week's round to the next event; a gap of exactly 8 days still
 * counts as busy.
 */
const daysOfBusyWeek = 8;
/** Weeks for which an unanswered letter keeps the next one away. */
const weeksToAnswer = 3;

/** After a week: old answers come back, and something new may want one. */
export function maybePostDilemma(career: Career, week: Week): void {
  // The press forgets: standing shrinks by 4% a week towards zero, from either side, so 5 becomes
  // 4.8. A missing or zero value is left alone.
  if (career.media) career.media = toHundredths(career.media * 0.96);
  // Has to come before the early returns below, because echoes must also be cleared for a manager
  // without a job and played after the last round of a season.
  resolveDilemmaEchoes(career, week);
  if (isUnemployed(career) || isSeasonOver(career) || week < firstWeek) return;
  // A letter is waiting as long as no answer has been picked. In week 10 one from week 7 still
  // blocks, while one from week 6 has lapsed and does not.
  const isWaiting = career.inbox.some(
    ({ dilemma, round }) => dilemma && dilemma.pick === undefined && round >= week - weeksToAnswer,
  );
  if (isWaiting) return;
  // XOR gives a signed 32-bit number, and the shift by zero makes it unsigned. The offset and
  // multiplier differ from those in playEpisode, so the two draws of one week do not share a seed.
  const random = new SeededRandom((getSeasonSeed(career) ^ Math.imul(week + 101, 0x7feb352d)) >>> 0);
  if (random.next() >= chanceOfDilemma) return;
  // The list of events that have happened starts afresh with each season, which is what lets an
  // event return a year later.
  if (career.lived?.season !== career.season) career.lived = { season: career.season, ids: [] };
  // This is the career's own array, not a copy: pushing to it below is what records the event.
  const { ids } = career.lived;
  const admired = isAsGoodAsAsked(career);
  const [last] = listRecentResults(career, career.club, 1);
  // Before the first game there is no result, and a team below its target then counts as sour too.
  const sour = !admired && (!last || resultOf(career.club, last) !== "G");
  // For a team below its target, 0-1 and 1-1 are both sour and close, while 0-2 is sour only. A
  // team on target is admired and neither of the others; busy is independent of all three.
  const moods = {
    sour,
    close: sour && (!last || Math.abs(last.score[0] - last.score[1]) < 2),
    admired,
    busy: getNextEventDay(career) - getRoundDay(career, week) <= daysOfBusyWeek,
  };
  // nobody laughs at the luck of a team that has none
  const hasNoLuck = !admired || getRecentForm(career, 2).every((letter) => letter === "M");
  // A stored 1 means that the second rival story was told last, so the first one, with its joke
  // about luck, would be next. It is held back unless the team is on target and has not lost both
  // of its last two games. The extra id goes into a copy, so the event is not recorded as lived
  // and can still come later in the season.
  const lived = hasNoLuck && career.said?.["dilemma.rival"] === 1 ? [...ids, "rival"] : ids;
  // filter returns a new array, so the splicing below does not touch the shared list of events.
  const candidates = dilemmaEvents.filter(
    ({ id, min = firstWeek, mood }) => min <= week && !lived.includes(id) && (!mood || moods[mood]),
  );
  for (let left = mostAttempts; left > 0 && candidates.length > 0; left--) {
    // Taking the event out of the list keeps it from being drawn twice in one week. With 7
    // candidates a draw of 0.5 gives index 3.
    const [event] = candidates.splice(Math.floor(random.next() * candidates.length), 1);
    const subject = findDilemmaSubject(career, event!.need);
    // An event without a subject costs one attempt but is not marked as lived, so it stays open
    // for later weeks.
    if (!subject) continue;
    ids.push(event!.id);
    postDilemma(career, week, event!, subject);
    return;
  }
}

/**
 * Position 1 is the top, so smaller is better: third place with a target of 4 is as good as asked,
 * fifth is not.
 */
const isAsGoodAsAsked = (career: Career): boolean => getLeaguePosition(career) <= career.goal.target;

function postDilemma(career: Career, week: Week, { id, from }: DilemmaEvent, subject: DilemmaSubject): void {
  const context = dilemmaTextContext(career, subject);
  // takeSecondStory also records its choice, so it must run exactly once per letter. When it
  // returns false the spread adds nothing and the letter has no story field, which stands for the
  // first story.
  const dilemma = { id, ...subject, ...(takeSecondStory(career, id) && { story: 2 as const }) };
  const key = storyKey(dilemma);
  // The second paragraph is optional. Missing keys are filtered out here because dilemmaText
  // throws on a key that it doesn't have.
  const paragraphs = [`${key}.body.1`, `${key}.body.2`].filter(hasDilemmaText);
  const body = paragraphs.map((paragraph) => dilemmaText(paragraph, context));
  // The dilemma travels with the letter: its id, subject and story are needed again when the
  // answers are listed, and its unset pick marks it as waiting.
  pushInbox(career, week, from, dilemmaText(`${key}.title`, context), body, { dilemma });
}

/** The two stories of an event take turns. Older careers know only the first, so the second begins. */
function takeSecondStory(career: Career, id: string): boolean {
  // Nothing stored yet: the second story is told and 1 is remembered. Next time the 1 leads to the
  // first story and 0 is remembered, and the 0 leads to the second again.
  const text = `dilemma.${id}`;
  const isSecond = career.said?.[text] !== 1;
  rememberWording(career, text, isSecond ? 1 : 0);
  return isSecond;
}

function resolveDilemmaEchoes(career: Career, week: Week): void {
  const { echoes, season } = career;
  if (!echoes) return;
  // Echoes of another season are dropped here without being played.
  const ofSeason = echoes.filter((echo) => echo.season === season);
  // the injured are not in training, where most of it happens
  const isWaiting = ({ due, player }: DilemmaEcho): boolean =>
    due > week || (player !== undefined && career.status[player]?.inj !== undefined);
  // An echo whose player is injured stays in the list beyond its due week and is played in the
  // first week in which he is fit.
  const waiting = ofSeason.filter(isWaiting);
  // The list is cut down before anything is played, so that an echo is told once. An empty list is
  // removed altogether rather than kept as an empty array.
  if (waiting.length) career.echoes = waiting;
  else delete career.echoes;
  // Without a job, the echoes that were due are lost, as they have already left the list.
  if (isUnemployed(career)) return;
  const due = ofSeason.filter((echo) => !isWaiting(echo));
  // whoever has left the club is no longer the manager's trouble
  for (const echo of due) {
    // An echo about nobody in particular is played in any case; one about a player needs him to be
    // still at the club.
    if (echo.player === undefined || findOwnPlayer(career, echo.player)) playEpisode(career, week, echo);
  }
}

function playEpisode(career: Career, week: Week, echo: DilemmaEcho): void {
  const { id, pick, player } = echo;
  // The hash of the id keeps two echoes of the same week from getting the same draw.
  const seed = getSeasonSeed(career) ^ Math.imul(week + 31, 0x2c1b3c6d) ^ hashString(id);
  const form = getRecentLeagueForm(career, 3);
  const status = player === undefined ? undefined : career.status[player];
  // Each follow-up belongs to one answer of one event, so both parts have to match.
  const plan = dilemmaFollowUps.find((other) => other.id === id && other.pick === pick);
  // The argument is evaluated only if a plan was found, so plan.after can be read inside it. Due
  // minus after leads back to the week of the answer: due 11 and after 3 give week 8, and only
  // games from then on count. A missing player gives zeros and an undefined morale, for which the
  // follow-ups have defaults.
  const key = plan?.tell({
    won: form.filter((letter) => letter === "G").length,
    lost: form.filter((letter) => letter === "M").length,
    answer: answerOnThePitch(career, echo.rival, echo.due - plan.after),
    morale: status?.morale,
    games: status?.apps ?? 0,
    rating: status?.form[0] ?? 0,
    average: status ? averageRating(status) : 0,
    u: new SeededRandom(seed >>> 0).next(),
  });
  // Nothing came of the answer: no effect and no letter, and the echo is already gone.
  if (!key) return;
  applyDilemmaEffect(career, episodes[key], echo);
  // The rival's name is left out of the context when his club no longer has the coach who spoke,
  // so that the text does not put the words on his successor.
  const { rival, ...others } = echo;
  const context = dilemmaTextContext(career, isLedAsBefore(career, rival) ? echo : others);
  // With no rival to name, a text that has a wording without him uses it. Episodes that never
  // mention a rival have no such variant and keep their plain body.
  const body = context["rival"] === undefined && hasDilemmaText(`${key}.body.none`) ? ".body.none" : ".body";
  pushInbox(career, week, "basin", dilemmaText(`${key}.title`, context), [dilemmaText(key + body, context)]);
}

/** How the last game against that club ended, if there has been one since that week. */
function answerOnThePitch(career: Career, club: ClubId | undefined, since: Week): "won" | "lost" | undefined {
  // Looks through at most 20 results. An echo without a rival passes an undefined club, which
  // matches no game.
  const game = listRecentResults(career, career.club, 20).find(
    ({ when, home, away }) => when >= since && (home === club || away === club),
  );
  const letter = game && resultOf(career.club, game);
  // A draw, or no game at all, counts as neither, so it stands in the way of neither rival
  // episode.
  return letter === "G" ? "won" : letter === "M" ? "lost" : undefined;
}

/** Whoever spoke of the manager may have lost his job since. */
function isLedAsBefore(career: Career, club: ClubId | undefined): boolean {
  // False for an echo without a rival, for a club without a coach, for a caretaker and for a newly
  // appointed man. The club is known to be defined by the time hasNewCoach is asked.
  const coach = club === undefined ? undefined : career.world.coaches[club];
  return coach !== undefined && !coach.interim && !hasNewCoach(career, club!);
}
