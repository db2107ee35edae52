import type { Career } from "../../career/career.ts";
import { getU19Ids } from "../../career/squad/match_teams.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";

/** The boys have a dressing room of their own; who wants something comes all the same. */
export function listDressingRoom(career: Career): CareerPlayer[] {
  const { minds = {} } = career.people ?? {};
  const youth = getU19Ids(career);
  return getOwnSquad(career).filter(({ id }) => !youth.has(id) || minds[id]?.ask || minds[id]?.out);
}

/** Players who wait for an answer. */
export const openAskCount = (career: Career): number =>
  getOwnSquad(career).filter(({ id }) => career.people?.minds[id]?.ask).length;
