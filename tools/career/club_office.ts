/*
 * Does the manager's office work in a career that nobody watches, and later looks for
 * contradictions in the club's affairs. goToOffice changes the career in place and is meant to be
 * called before each week is played, as it picks its tasks by round and by what is still
 * undecided. brokenClub returns one sentence for each broken rule, headed by the club, so an empty
 * list means that all is in order.
 */
import { type Career, isUnemployed } from "../../src/career/career.ts";
import { getU19Ids } from "../../src/career/squad/match_teams.ts";
import { getOwnSquad } from "../../src/career/whereabouts.ts";
import { listAffiliateCandidates, signAffiliate } from "../../src/club/affiliate.ts";
import { castAwardVote } from "../../src/club/ballot.ts";
import { getChairman } from "../../src/club/board/chairman.ts";
import { backElectionCandidate } from "../../src/club/board/elections.ts";
import { askBoard, investmentKinds, investmentSteps } from "../../src/club/board/requests.ts";
import { hireStaff } from "../../src/club/staff.ts";
import { mostU19Players, oldestU19Player } from "../../src/club/u19.ts";
import { ageIn } from "../../src/world_data/people/values.ts";

/** What a busy manager does in his office between two matches. */
export function goToOffice(career: Career): void {
  if (isUnemployed(career)) return;
  const { round, election, worldVote, staff = [], staffPool = [] } = career;
  if (round === 2) {
    for (const { id, role, skill } of staffPool) {
      // Hires for a role that nobody fills, or whose holders are all more than 2 points weaker. A
      // candidate of 14 is passed over if a 12 holds the post, but hired over an 11.
      if (staff.every((member) => member.role !== role || member.skill < skill - 2)) hireStaff(career, id);
    }
    const [partner] = listAffiliateCandidates(career);
    if (partner) signAffiliate(career, partner);
  }
  if (round === 12) for (const kind of investmentKinds) askBoard(career, kind, investmentSteps[kind][0]!);
  if (election && election.winner === undefined) backElectionCandidate(career, 0);
  // Votes only while no pick has been made, so later weeks don't vote again.
  if (worldVote?.picks.length === 0) for (const { key } of worldVote.list) castAwardVote(career, key);
}

/** Whatever cannot be right about the club's own affairs. */
export function brokenClub(career: Career): string[] {
  const { club, season, staff = [], staffClub, u19, vision, works = {} } = career;
  const youth = getU19Ids(career);
  const tooOld = getOwnSquad(career).filter(
    (player) => youth.has(player.id) && ageIn(season, player) > oldestU19Player,
  );
  // A set drops duplicates, so fewer roles than members means that two people share a post.
  const roles = new Set(staff.map(({ role }) => role));
  // Work still under build must be ready in a later season than this one.
  const isLate = Object.values(works).some(({ build = [] }) => build.some(({ ready }) => ready <= season));
  const rules: [isBroken: boolean, what: string][] = [
    [staffClub !== club || roles.size < staff.length, "the staff is not the club's"],
    [u19?.season !== season || youth.size > mostU19Players, "the youth team is not this season's"],
    [tooOld.length > 0, `${tooOld.length} men play with the boys`],
    [!vision?.items.length, "the club has no plans"],
    [getChairman(career, club).until < season, "the chairman's term is over"],
    [isLate, "works should be finished"],
  ];
  return rules.flatMap(([isBroken, what]) => (isBroken ? [`${club}: ${what}`] : []));
}
