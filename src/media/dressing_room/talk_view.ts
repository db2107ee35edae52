import type { Career } from "../../career/career.ts";
import { getU19Ids } from "../../career/squad/match_teams.ts";
import { findLoan, getOwnSquad } from "../../career/whereabouts.ts";
import { rateMainRole } from "../../model/ability.ts";
import type { PlayerId } from "../../model/ids.ts";
import { expectedSquadRole } from "../../transfers/terms_talks.ts";
import type { CareerPlayer, SquadRole } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import type { PlayerMind } from "../records.ts";
import { toThousandths } from "./people.ts";

/** What decides how one of ours feels and answers. */
export interface TalkView {
  id: PlayerId;
  name: string;
  role: SquadRole;
  /** professionalism, 1 to 20 */
  prof: number;
  /** mean of his last ratings */
  form: number;
  age: number;
  /** another club's, on loan */
  isBorrowed: boolean;
}

/** Share of the games that a man of his role wants to play. */
export const expectedPlayShare: Readonly<Record<SquadRole, number>> = {
  yildiz: 0.78,
  ilk11: 0.62,
  rotasyon: 0.36,
  genc: 0.2,
  yedek: 0.12,
};

/** The role that he was promised, or what he takes himself for. */
export function getPlayerSquadStatus(career: Career, player: CareerPlayer): SquadRole {
  const { pledge } = career.contracts[player.id] ?? {};
  if (pledge) return pledge;
  const squad = getOwnSquad(career);
  const role = expectedSquadRole(player, squad, career.season);
  if (player.roles[0] !== "GK") return role;
  return role === "rotasyon" || (role === "ilk11" && hasBetterKeeper(career, player, squad)) ? "yedek" : role;
}

/** As good as the man in goal is not enough to be the first one. */
const hasBetterKeeper = (career: Career, player: CareerPlayer, squad: readonly CareerPlayer[]): boolean =>
  squad.some(
    (other) =>
      other.id !== player.id &&
      other.roles[0] === "GK" &&
      isRegular(career, other) &&
      rateMainRole(player, career.season) < rateMainRole(other, career.season) + clearlyBetter,
  );

const clearlyBetter = 3;

const gamesOfRegular = 5;

const gamesOfReserve = 8;

/**
 * As the screens call him: nobody is a backup who has started nearly every game of late, and nobody starts who has hardly
 * played, whatever he takes himself for.
 */
export function shownSquadStatus(career: Career, player: CareerPlayer): SquadRole {
  if (getU19Ids(career).has(player.id)) return "genc";
  const role = getPlayerSquadStatus(career, player);
  const { apps = [] } = career.people?.minds[player.id] ?? {};
  const isPledged = career.contracts[player.id]?.pledge !== undefined;
  if (role === "ilk11" && !isPledged && apps.length >= gamesOfReserve) {
    if (meanOf(apps) < expectedPlayShare.yedek) return "yedek";
    if (meanOf(apps) < expectedPlayShare.rotasyon) return "rotasyon";
  }
  // last season he was one of the others
  const wasHere = career.archive.p[player.id]?.some(
    ({ s, c }) => s === career.season - 1 && c === career.club,
  );
  const isOneOfTheOthers = apps.length < gamesOfReserve && wasHere && !isRegular(career, player);
  if (role === "ilk11" && !isPledged && isOneOfTheOthers) return "rotasyon";
  if (role !== "yildiz" && isRegular(career, player)) return "ilk11";
  const playsOften = apps.length >= gamesOfRegular && meanOf(apps) >= expectedPlayShare.rotasyon;
  return role === "yedek" && playsOften ? "rotasyon" : role;
}

/** Until enough games are played, the end of last season counts, unless he has sat out all that there were. */
function isRegular(career: Career, { id }: CareerPlayer): boolean {
  const mind = career.people?.minds[id];
  if (!mind || mind.apps.length >= gamesOfRegular) return mind !== undefined && startsMostGames(mind);
  return mind.starter === true && (mind.apps.length < 2 || mind.apps.some((share) => share > 0));
}

export const startsMostGames = ({ apps }: Pick<PlayerMind, "apps">): boolean =>
  apps.length >= gamesOfRegular && meanOf(apps) >= expectedPlayShare.ilk11;

export const meanOf = (values: readonly number[]): number =>
  values.length ? values.reduce((sum, value) => sum + value, 0) / values.length : 0;

export function buildTalkView(career: Career, player: CareerPlayer): TalkView {
  const { id, name, prof } = player;
  return {
    id,
    name,
    role: getPlayerSquadStatus(career, player),
    prof,
    form: meanOf(career.status[id]?.form ?? []) || 6.5,
    age: ageIn(career.season, player),
    isBorrowed: findLoan(career, id)?.to === career.club,
  };
}

/** What each earns beside what a man of his ability could earn here: the wage two places below his own. */
export function computeWageRatios({ contracts, season }: Career, squad: readonly CareerPlayer[]): number[] {
  const wageOf = ({ id }: CareerPlayer): number => contracts[id]?.wage ?? 0;
  const wages = squad.map(wageOf).sort((a, b) => b - a);
  const rated = squad.map((player) => ({ player, rating: rateMainRole(player, season) }));
  rated.sort((a, b) => b.rating - a.rating || a.player.id - b.player.id);
  const ranks = new Map(rated.map(({ player }, rank) => [player, rank]));
  return squad.map((player) => {
    const usual = wages[Math.min(squad.length - 1, ranks.get(player)! + 2)]!;
    const wage = wageOf(player);
    return wage > 0 && usual > 0 ? Math.min(2, toThousandths(wage / usual)) : 1;
  });
}
