/*
 * Turns the state of a career into two lines of text for the season report, with the parts joined
 * by dots. marketFigures sums up transfers, squad value and wages, and sets the manager's spending
 * beside that of the other clubs. figures tells how the season ended on the pitch, in the accounts
 * and in the boardroom. It reads the awards from the career's close, which is there once the
 * season is over.
 */
import type { Career } from "../../src/career/career.ts";
import { seasonRevenue } from "../../src/career/money/accounts.ts";
import { wageBill } from "../../src/career/money/wage_bill.ts";
import { getLeaguePosition, getTopLeagueTable } from "../../src/career/pyramid/tables.ts";
import { getMyTier } from "../../src/career/pyramid/tiers.ts";
import { getOwnSquad } from "../../src/career/whereabouts.ts";
import { topScorers } from "../../src/competitions/leagues/top_scorers.ts";
import { clubFinanceProfile } from "../../src/world_data/people/club_finances.ts";
import { squadWageBill } from "../../src/world_data/people/contracts.ts";
import { playerMarketValue } from "../../src/world_data/people/values.ts";

/** How the season's market went for the manager, and whether it stays sane for everybody. */
export function marketFigures(career: Career): string {
  const { world, contracts, transfers, club, season, fin } = career;
  const { moves } = transfers;
  // Adds up whatever list it is given, so fees paid for loans count as well.
  const feesOf = (list: typeof moves): number => list.reduce((sum, { fee }) => sum + fee, 0);
  const [bought, sold] = [moves.filter(({ to }) => to === club), moves.filter(({ from }) => from === club)];
  const squads = Object.values(world.clubs);
  // Wages as a share of the club's budget: 1 means the budget is spent exactly, 1.2 that the club
  // pays 20 % too much.
  const load = ({ id, players }: (typeof squads)[number]): number =>
    squadWageBill(contracts, players) / clubFinanceProfile(id).wages;
  // The manager's club is left out so that his own deals don't blur the picture of the others.
  // Rising order makes the first, middle and last entries the thriftiest, the median and the most
  // lavish club; of 17 loads the middle one has index 8.
  const loads = squads
    .filter(({ id }) => id !== club)
    .map(load)
    .sort((a, b) => a - b);
  const values = getOwnSquad(career).map((player) => playerMarketValue(player, season));
  const round = (amount: number): string => amount.toFixed(1);
  return [
    `in ${bought.length} for ${round(feesOf(bought))}, out ${sold.length} for ${round(feesOf(sold))}`,
    `squad of ${values.length} worth ${round(values.reduce((sum, value) => sum + value, 0))}`,
    `wages ${round(wageBill(career))} of ${round(fin.wageBudget)}, for transfers ${round(fin.transferBudget)}`,
    `${moves.length} moves in the country`,
    `clubs pay ${round(100 * loads[0]!)}, ${round(100 * loads[loads.length >> 1]!)}, ${round(100 * loads.at(-1)!)} % of their wage budgets`,
  ].join(" · ");
}

/** A line that shows whether it was football, and how the manager fared. */
export function figures(career: Career): string {
  const top = getTopLeagueTable(career);
  const [scorer] = topScorers(career.results, 1);
  const { club, board, fin, rep, close, sacked, expired, jobs = [], season, world } = career;
  const best = Math.max(
    ...Object.values(world.clubs).flatMap(({ players }) => players.map(({ ovr }) => ovr)),
  );
  // An expired contract is named before a dismissal if both are set. The dismissal is compared
  // with undefined, so a week 0 would still be reported.
  return [
    season,
    `${club.padEnd(12)} ${String(getLeaguePosition(career)).padStart(2)}. in tier ${getMyTier(career)}`,
    `target ${career.goal.target}`,
    `board ${Math.round(board.conf)}`,
    `reputation ${rep}`,
    `${fin.balance.toFixed(1)} million, ${seasonRevenue(fin, fin.year)!.toFixed(1)} earned`,
    expired ? "contract ended" : sacked === undefined ? "in office" : `dismissed in week ${sacked}`,
    `offers ${jobs.map((job) => job.club).join(" ") || "none"}`,
    `champion ${top[0]!.pts} points, last ${top.at(-1)!.pts}`,
    `${scorer?.goals} goals for the best scorer`,
    `best player ${best.toFixed(1)}`,
    `${close?.awards.list.length} awards`,
  ].join(" · ");
}
