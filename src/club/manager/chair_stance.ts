/*
 * Works out the chairman's side of a contract talk: his first offer, how far he gives way and how
 * many rounds he bears. managerJobOffer sets the manager's reputation against the club's and adds
 * honours and a little seeded luck; makeJobOffer finds the target for a career start and passes it
 * on. Nothing is stored, so the caller has to keep the result.
 */
import { budgetStep, roundBudget, roundWage } from "../../career/money/steps.ts";
import { computeStartTarget, type PyramidDescription } from "../../career/pyramid/start_targets.ts";
import type { TargetLadder } from "../../competitions/leagues/targets.ts";
import { clamp } from "../../model/clamp.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId, Money } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { clubFinanceProfile, clubMoneyScale } from "../../world_data/people/club_finances.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import type { ChairStance, ManagerTerms, PromotionRule } from "./records.ts";

export interface StanceExtras {
  /** what the manager has won, as job offers count it */
  honours?: number;
  /** the least transfer budget of a summer, and wage budget, to reckon with */
  usual?: Money | undefined;
  wages?: Money;
}

/** What a club's chairman offers a manager, and how far he will go. */
export function managerJobOffer(
  club: ClubId,
  reputation: number,
  target: number,
  seed: number,
  ladder?: TargetLadder,
  lower?: PromotionRule,
  { honours: won = 0, usual: leastUsual = 0, wages: leastWages = 0 }: StanceExtras = {},
): ChairStance {
  const { transfer, wages } = clubFinanceProfile(club);
  const clubsReputation = clubReputation(club);
  // Positive when the manager is a bigger name than the club.
  const fame = reputation - clubsReputation;
  const honours = clamp(won, 0, 6);
  const small = Math.min(1, clubMoneyScale(club));
  // Between -0.5 and 0.5, fixed by seed and club; it shifts the slack by 0.03 at most.
  const luck = new SeededRandom((seed ^ Math.imul(hashString(club), 0x9e3779b1)) >>> 0).next() - 0.5;
  // The floor matters because managerDealGap divides by this value.
  const usual = Math.max(0.5 * small, transfer, leastUsual);
  // A fame of 20 with two honours gives 1.5 * 1.3 = 1.95; a fame of -20 without any stops at 0.7.
  const worth = (1 + clamp(fame / 40, -0.3, 0.6)) * (1 + 0.15 * honours);
  const offer: ManagerTerms = {
    wage: roundWage(Math.max(0.15 * small, 0.035 * Math.max(wages, leastWages) * worth)),
    years: honours >= 3 ? 4 : honours >= 1 || fame >= 10 ? 3 : fame < -15 ? 1 : 2,
    budget: roundBudget(0.8 * usual, budgetStep(usual)),
    release: honours >= 1 ? 1 : 0.5,
    ambition: 0,
  };
  // From 0.06 at a fame of -10 or less to 0.46 at 30 or more, before honours and luck; a fame of
  // 10 gives 0.26.
  const slack = 0.06 + 0.4 * clamp((fame + 10) / 40, 0, 1) + 0.05 * honours + 0.06 * luck;
  // Ladder and lower rule are copied, so the stance doesn't share them with the caller; when
  // missing, their keys are left out.
  return {
    offer,
    slack: Math.round(slack * 1000) / 1000,
    patience: (clubsReputation >= 70 ? 2 : 3) + (honours >= 2 ? 1 : 0),
    target,
    usual,
    proven: fame >= 0 || honours >= 1,
    ...(ladder && { ladder: [...ladder] }),
    ...(lower && { lower: { ...lower } }),
    club,
  };
}

/** The same for a manager who begins his career there; without a description, in Turkey. */
export function makeJobOffer(
  club: ClubId,
  seed: number,
  description: PyramidDescription | undefined,
  reputation: number,
): ChairStance {
  const { target, ladder, lower } = computeStartTarget(club, description);
  // No extras are passed, so a beginner counts as having no honours.
  return managerJobOffer(club, reputation, target, seed, ladder, lower);
}
