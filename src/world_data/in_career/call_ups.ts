/*
 * Gathers the players whom nations may pick, lets each nation play its games of a round and writes
 * the outcome back into the career. Candidates at home are read afresh from the career, while
 * those abroad come from a memo over the living world that is patched as players come and go. From
 * the squads chosen out of both, playForNations draws caps and goals, credits them and keeps the
 * round in intlLast. Only after that do the manager's own players gain morale and appear in a
 * letter, because the letter reads cap totals that have to be credited first.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { countryName } from "../../i18n/countries.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { abilityOfLevel, rateMainRole } from "../../model/ability.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import type { Week } from "../../model/ids.ts";
import { mainRole } from "../../model/positions.ts";
import type { SeededRandom } from "../../model/random.ts";
import { getSimWorld, worldMemo } from "../living_world/current.ts";
import type { CareerPlayer } from "../people/records.ts";
import { ageIn } from "../people/values.ts";
import {
  goalWeight,
  type NationalSquadEntry,
  nationalCapsAndGoals,
  nationalSquads,
} from "../rankings/national_squads.ts";
import type { LivingClub, SimPlayer } from "../records.ts";
import { creditCaps, getPlayerCaps } from "./international_caps.ts";
import { currentForeignSim } from "./world_in_step.ts";

/** More than any squad takes: whoever is not among them need not be looked at again. */
const reserve = 60;

/**
 * The first function scans every club once and keeps the reserve of each nation; the second
 * patches that same map from the lists of who came and who went. Arrivals go in without being
 * ranked against the others, which does no harm because playForNations chooses its squads from the
 * candidates anew.
 */
const bestAbroad = worldMemo(
  (world) => {
    const players: NationalSquadEntry[] = [];
    for (const club of world?.clubs.values() ?? []) {
      const usual = usualNation(club);
      for (const player of club.players) {
        // A player without a nationality of his own counts for the usual one of his club's
        // country; if that is unknown too, he is left out.
        const nat = player.nat ?? usual;
        if (nat) players.push(passport(player, nat));
      }
    }
    const best = [...nationalSquads(players, reserve).values()].flat();
    return new Map(best.map((player) => [player.id, player]));
  },
  (best, { came, went }) => {
    for (const { player, club } of came) {
      const nat = player.nat ?? usualNation(club);
      if (nat) best.set(player.lid, passport(player, nat));
    }
    for (const { player } of went) best.delete(player.lid);
  },
);

/**
 * The assertion needs a living world to be there. Both callers in bestAbroad hold a club of that
 * world when they ask.
 */
const usualNation = ({ country }: LivingClub): string | undefined =>
  getSimWorld()!.people.get(country)?.origins[0]?.nat;

/**
 * The id is the player's lid, the same key by which bestAbroad later sets and deletes entries, so
 * the two must stay alike.
 */
const passport = (player: SimPlayer, nat: string): NationalSquadEntry => ({
  id: player.lid,
  nat,
  a: abilityOfLevel(player.ovr),
  role: mainRole(player),
});

/** Whoever plays for a club and is fit: at home, and abroad once the living world stands. */
export function listNationalTeamCandidates(career: Career): NationalSquadEntry[] {
  const { world, season, status } = career;
  const ownNation = world.nation?.nat ?? "TUR";
  // A player without a status entry counts as fit; only a recorded injury keeps him out.
  const fit = Object.values(world.clubs).flatMap(({ players }) =>
    players.filter(({ id }) => !status[id]?.inj),
  );
  // Ability at home is rated from the player and the season, abroad it is derived from his overall
  // level; both end up in the same field, so the two groups can be compared in one list.
  const atHome = fit.map((player) => ({
    id: player.id,
    nat: player.nat ?? ownNation,
    a: rateMainRole(player, season),
    role: mainRole(player),
  }));
  return currentForeignSim(career) ? [...atHome, ...bestAbroad().values()] : atHome;
}

/**
 * Caps and goals are those of this round alone; the total over his career is looked up when the
 * letter is written.
 */
interface CalledUp {
  player: CareerPlayer;
  nat: string;
  caps: number;
  goals: number;
}

/** Every nation names its squad and plays so many games. Tells the manager who of his was there. */
export function playForNations(
  career: Career,
  round: Week,
  random: SeededRandom,
  games: number,
  when: DualTextMarker,
  ownWins = 0,
): void {
  const { season, ranks, natJob } = career;
  const squads = nationalSquads(listNationalTeamCandidates(career));
  const named: NonNullable<Career["intlLast"]>["squads"] = {};
  // Without a job the map stays empty: caps are still credited to everybody, but no morale changes
  // and no letter is sent.
  const ours = new Map(
    (isUnemployed(career) ? [] : getOwnSquad(career)).map((player) => [player.id, player]),
  );
  const back: CalledUp[] = [];
  for (const [nat, squad] of squads) {
    const tallies = nationalCapsAndGoals(squad, random, games);
    // This has to come before the tallies are stored and credited, since it changes them in place;
    // later, the added goals would be missing from both.
    if (nat === natJob?.nat) scoreForWins(squad, tallies, ownWins);
    // Only nations found in the rankings are kept for display, and a squad member who has no tally
    // is stored with 0 caps and 0 goals.
    if (ranks.nations[nat]) named[nat] = squad.map(({ id }) => [id, ...(tallies[id] ?? [0, 0])]);
    for (const { id } of squad) {
      const tally = tallies[id];
      if (!tally) continue;
      const [caps, goals] = tally;
      creditCaps(career, id, nat, caps, goals);
      const player = ours.get(id);
      if (player) back.push({ player, nat, caps, goals });
    }
  }
  career.intlLast = { season, round, squads: named };
  if (back.length) welcomeBack(career, round, back, when);
}

/** Nobody wins without a goal: what is missing falls to the likeliest scorer. */
function scoreForWins(
  squad: readonly NationalSquadEntry[],
  tallies: ReturnType<typeof nationalCapsAndGoals>,
  wins: number,
): void {
  // Only those with a tally can be given goals, so nobody scores without having been counted for
  // the round.
  const [scorer] = squad
    .filter(({ id }) => tallies[id])
    .sort((a, b) => goalWeight(b.role) - goalWeight(a.role));
  // With 3 wins and 1 goal in the tallies the scorer gets 2 more; with 4 goals the difference is
  // negative and nothing is added.
  const scored = Object.values(tallies).reduce((sum, [, goals]) => sum + goals, 0);
  if (scorer) tallies[scorer.id]![1] += Math.max(0, wins - scored);
}

function welcomeBack(career: Career, round: Week, back: readonly CalledUp[], when: DualTextMarker): void {
  const { status } = career;
  for (const { player } of back) {
    const theirs = status[player.id];
    // Morale ends at 1, so a player at 0.95 gains only 0.05.
    if (theirs) theirs.morale = Math.min(1, theirs.morale + 0.08);
  }
  pushInbox(career, round, "yardimci", dualText("Milli takımdan dönenler", "Back from international duty"), [
    when,
    ...back.map((called) => describeTrip(career, called)),
    back.length === 1
      ? dualText(
          "Lig arada durduğu için lig maçı kaçırmadı; sağlam döndü.",
          "The league paused for the break, so he hasn't missed a league game; he's back fit and well.",
        )
      : dualText(
          "Ligler arada durduğu için hiçbiri lig maçı kaçırmadı; gidenlerin hepsi sağlam döndü.",
          "The leagues paused for the break, so none of them missed a league game; all who went are back fit and well.",
        ),
  ]);
}

/**
 * Measured in the year of the world's data, not today: whoever was 19 then has his total told,
 * whoever was 20 never does.
 */
const oldestNewcomer = 19;

function describeTrip(career: Career, { player, nat, caps, goals }: CalledUp): DualTextMarker {
  const total = getPlayerCaps(career, player)!.a;
  const values = { name: player.name, nation: countryName(nat), caps, goals, total };
  // of who was grown when the career began nobody knows what he had won before
  if (ageIn(worldDataYear, player) > oldestNewcomer) {
    return goals
      ? dualWith(
          "{name} ({nation}): {caps} maç, {goals} gol.",
          "{name} ({nation}): {caps} {caps:game|games}, {goals} {goals:goal|goals}.",
          values,
        )
      : dualWith("{name} ({nation}): {caps} maç.", "{name} ({nation}): {caps} {caps:game|games}.", values);
  }
  return goals
    ? dualWith(
        "{name} ({nation}): {caps} maç, {goals} gol; toplam {total} milli maç.",
        "{name} ({nation}): {caps} {caps:game|games}, {goals} {goals:goal|goals}; {total} {total:cap|caps} in total.",
        values,
      )
    : dualWith(
        "{name} ({nation}): {caps} maç; toplam {total} milli maç.",
        "{name} ({nation}): {caps} {caps:game|games}; {total} {total:cap|caps} in total.",
        values,
      );
}
