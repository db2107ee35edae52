/*
 * Carries events from outside the talks over to the dressing room: a new contract, a departure, a
 * bid turned down, the end of a season. An event first settles the open promise that it decides,
 * and then changes the player's mood and wishes. Everything happens in place on career.people, and
 * without it an exit, a refused bid or a season's close changes nothing.
 */
import type { Career } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { currentWeekKey, makeWeekKey } from "../../career/week_keys.ts";
import { findOwnPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId, Money, PlayerId, WeekKey } from "../../model/ids.ts";
import { playerMarketValue } from "../../world_data/people/values.ts";
import type { PeopleState } from "../records.ts";
import { hitCaptainGroupMorale } from "./captain_group.ts";
import { changeHappiness, ensurePeople, getPlayerMind, toThousandths } from "./people.ts";
import { findOpenPromise, judgeStarts, settlePromise } from "./promises.ts";
import { getPlayerSquadStatus, startsMostGames } from "./talk_view.ts";
import { dualTalkText } from "./texts.ts";

/** For a year he asks for no other. */
export function rememberContract(career: Career, id: PlayerId): void {
  const mind = getPlayerMind(ensurePeople(career), id);
  mind.signed = currentWeekKey(career);
  delete mind.refused;
}

/** One of ours has left, sold, lent or released, or he has a new contract. */
export function settlePlayerExit(career: Career, id: PlayerId, how: "gone" | "lent" | "renewed"): void {
  const { people, season, round } = career;
  if (!people) return;
  // contracts are also signed when the last matchday is over
  const key = makeWeekKey(season, Math.min(round, getLeagueRounds(career)));
  // Signing fulfils a promised contract, and going, even on loan, fulfils a promise to let him
  // leave. This one is settled first, because the loop below lets everything still open lapse.
  const kept = findOpenPromise(people, id, how === "renewed" ? "contract" : "leave");
  if (kept) settlePromise(people, kept, "kept", key);
  if (how === "renewed") {
    rememberContract(career, id);
    stay(people, id, key);
    // Other promises outlive a new contract, so one of games stays open and is judged as before.
    return;
  }
  for (const promise of people.words) {
    if (promise.player === id && promise.state === "open") settlePromise(people, promise, "lapsed", key);
  }
  const mind = people.minds[id];
  if (how === "gone" || !mind) delete people.minds[id];
  else {
    // he comes back, and forgets nothing
    delete mind.ask;
    delete mind.out;
  }
}

/** Happiness that a new contract brings back at least. */
const leastAfterSigning = -0.2;

/** Who signs anew no longer wants to leave. */
function stay(people: PeopleState, id: PlayerId, key: WeekKey): void {
  const mind = getPlayerMind(people, id);
  const promise = findOpenPromise(people, id, "leave");
  if (promise) settlePromise(people, promise, "lapsed", key);
  if (mind.ask?.kind === "leave") delete mind.ask;
  else if (!mind.out) return;
  delete mind.out;
  mind.happy = Math.max(mind.happy, leastAfterSigning);
}

/**
 * For a player worth 10 million, bids below 8.5 million may be refused without any effect.
 */
const fairShareOfValue = 0.85;

/** A bid to buy one of ours was turned down, or lay there until the window closed. */
export function onPlayerOfferRefused(career: Career, id: PlayerId, bidder: ClubId, fee: Money): void {
  const { people, season, round, club } = career;
  const player = findOwnPlayer(career, id);
  if (!people || !player || fee < fairShareOfValue * playerMarketValue(player, season)) return;
  const promise = findOpenPromise(people, id, "leave");
  if (promise) {
    settlePromise(people, promise, "broken", currentWeekKey(career));
    const values = { player: player.name };
    pushInbox(career, round, "yardimci", dualTalkText("offerrefused.title", values), [
      dualTalkText("offerrefused.body.1", values),
      dualTalkText("offerrefused.body.2"),
    ]);
    hitCaptainGroupMorale(career);
    return;
  }
  // A club that isn't found counts as level 0. The bidder must be more than 0.3 above us, and only
  // regulars resent the missed step.
  const isStepUp = (findClub(bidder)?.level ?? 0) - (findClub(club)?.level ?? 0) > 0.3;
  const status = getPlayerSquadStatus(career, player);
  if (isStepUp && (status === "yildiz" || status === "ilk11")) {
    changeHappiness(getPlayerMind(people, id), -0.2);
  }
}

const promisesRemembered = 40;

/** Of the season that ends: what is still open is judged, and every mood calms down. */
export function closePeopleSeason(career: Career, season: number): void {
  const { people } = career;
  if (!people) return;
  settlePromisesAtSeasonEnd(people, makeWeekKey(season, getLeagueRounds(career)));
  const ours = new Set(getOwnSquad(career).map(({ id }) => id));
  // The keys of an object are strings, hence the conversion before the lookup among numeric ids.
  for (const id of Object.keys(people.minds)) if (!ours.has(Number(id))) delete people.minds[id];
  const open = people.words.filter(({ state, player }) => state === "open" && ours.has(player));
  // Taking the first 40 keeps the newest, since the list is held with the highest id first. The
  // sort below restores that order after open and settled ones have been joined.
  const settled = people.words.filter(({ state }) => state !== "open").slice(0, promisesRemembered);
  people.words = [...open, ...settled].sort((a, b) => b.id - a.id);
}

/**
 * Judges what can't wait for another season and resets each mind for the next one. Promises of
 * games are judged by the share of starts so far, and contracts fail if due by this key. A promise
 * to let someone leave stays open, as its date may lie in the new season.
 */
export function settlePromisesAtSeasonEnd(state: PeopleState, key: WeekKey): void {
  for (const promise of state.words) {
    if (promise.state !== "open") continue;
    const { kind, due } = promise;
    if (kind === "minutes") {
      settlePromise(state, promise, judgeStarts(promise), key);
    } else if (kind === "contract" && due <= key) {
      settlePromise(state, promise, "broken", key);
    }
  }
  for (const mind of Object.values(state.minds)) {
    mind.happy = toThousandths(mind.happy / 2);
    // This reads the appearances, so it has to come before they are emptied. The flag is what
    // remains of them over the summer.
    if (startsMostGames(mind)) mind.starter = true;
    else delete mind.starter;
    mind.apps = [];
    delete mind.ask;
    delete mind.cool;
    // Tested on the halved mood: from -0.5 he gets to -0.25 and stays, from -0.6 he gets to -0.3
    // and still wants to go.
    if (mind.happy > -0.3) delete mind.out;
  }
}
