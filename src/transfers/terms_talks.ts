/*
 * Bargains with a player and his agent over wage, role, years, clause and fees. Opening a
 * negotiation fixes a demand: a base wage, expectations, patience and a first ask. Offers are then
 * turned into one yearly worth and divided by that base, and the ratio decides between acceptance,
 * a counter and a walk. Asks and counters run the same valuation backwards to find the wage that
 * reaches a target, so a change to the valuation moves both sides together. The caller keeps count
 * of the patience spent and passes it in.
 */
import { roundFeeToStep, roundWageUp, tiny } from "../career/money/steps.ts";
import { dualFromFunction, dualWith } from "../i18n/dual_builders.ts";
import { midSentence } from "../i18n/labels.ts";
import { type DualTextMarker, dualText, markMoney, resolveDualText } from "../i18n/markers.ts";
import { rateMainRole } from "../model/ability.ts";
import { clamp } from "../model/clamp.ts";
import type { ClubId, Money, PlayerId } from "../model/ids.ts";
import type { MarketView } from "../world_data/people/asking_prices.ts";
import { clubMoneyScale } from "../world_data/people/club_finances.ts";
import { contractYearsForAge, fairWage, freeAgentWage } from "../world_data/people/contracts.ts";
import { lineOf, lineQuota } from "../world_data/people/lines.ts";
import { findPlayer, freeAgentClubId, type PlayerPlace } from "../world_data/people/player_places.ts";
import type { CareerPlayer, SquadRole } from "../world_data/people/records.ts";
import { ageIn, clubReputation, playerMarketValue, roundFeeBySize } from "../world_data/people/values.ts";
import { talkRandom } from "./fee_talks.ts";
import type { NegotiationAnswer, PersonalTerms, TermsDemand } from "./records.ts";
import { squadRoleLabels, squadRoleRank } from "./squad_roles.ts";

/**
 * Up to this age he may expect the prospect's role, and being offered it pleases him.
 */
const oldestProspect = 21;

/** What he takes himself for, measured by those with whom he would play. */
export function expectedSquadRole(
  player: CareerPlayer,
  squad: readonly CareerPlayer[],
  season: number,
): SquadRole {
  const rating = rateMainRole(player, season);
  // He is left out by id, so the squad may already contain him. Equals don't count as better.
  const better = squad.filter((other) => other.id !== player.id && rateMainRole(other, season) > rating);
  if (rating >= 120 && better.length <= 1) return "yildiz";
  const line = lineOf(player);
  const ahead = better.filter((other) => lineOf(other) === line).length;
  // With a quota of 4, three better men in his line still make him a starter. With four or five he
  // is rotation, with six a backup, unless he is young enough to be a prospect.
  if (ahead < lineQuota[line]) return "ilk11";
  if (ageIn(season, player) <= oldestProspect) return "genc";
  return ahead < lineQuota[line] + 2 ? "rotasyon" : "yedek";
}

/** A year, in a league of that scale. */
export function baseWageDemand(
  { contracts, season, round, windows }: MarketView,
  { player, club }: PlayerPlace,
  scale: number,
): Money {
  if (club === freeAgentClubId) return freeAgentWage(player, season, round, windows, scale);
  // He wants at least a fifth more than he earns: on 1.0 with a fair wage of 1.1 he asks 1.2.
  // Without a contract the fair wage decides.
  return Math.max(1.2 * (contracts[player.id]?.wage ?? 0), fairWage(player, season, scale));
}

/** Going down costs more than going up saves. */
export function reputationWageFactor(from: ClubId, to: ClubId): number {
  if (from === freeAgentClubId) return 1;
  // From reputation 40 to 60 the factor is 0.94; from 60 to 40 it is 1.12.
  const climb = (clubReputation(to) - clubReputation(from)) / 100;
  return climb >= 0 ? 1 - 0.3 * climb : 1 - 0.6 * climb;
}

/** What he and his agent want from the buyer; `fee` is what the clubs have agreed on. */
export function openTermsNegotiation(
  view: MarketView,
  id: PlayerId,
  buyer: ClubId,
  fee: Money,
  rivalScore = 0,
): TermsDemand | undefined {
  const { world, season } = view;
  const place = findPlayer(world, id);
  if (!place) return undefined;
  const { player, club } = place;
  const isFree = club === freeAgentClubId;
  const value = playerMarketValue(player, season);
  const scale = clubMoneyScale(buyer);
  // All draws below share one stream, so their order matters: a new draw put between them would
  // change every later number of the demand.
  const random = talkRandom(view, `${id}:${buyer}:menajer`);
  const base =
    baseWageDemand(view, place, scale) * reputationWageFactor(club, buyer) * (0.97 + 0.06 * random.next());
  const years = contractYearsForAge(ageIn(season, player));
  const expect = expectedSquadRole(player, world.clubs[buyer]?.players ?? [], season);
  // For a fee of 10 and a base of 2 the middle is 0.7, and the draw spreads it from 0.56 to 0.84.
  // A free agent's agent starts from half the base instead, as there is no fee to share.
  const share = (isFree ? 0.5 * base : 0.05 * fee + 0.1 * base) * (0.8 + 0.4 * random.next());
  const agent = roundFeeBySize(Math.max(0.02 * scale, share));
  const greed = random.next();
  const ask: PersonalTerms = {
    wage: 0,
    years,
    sign: value >= 2 * scale ? roundFeeToStep(0.25 * base) : 0,
    role: expect,
    clause: greed > 0.55 && value >= scale ? roundFeeToStep(2.5 * value) : 0,
    agent,
  };
  // 3, 4 or 5 points.
  const patience = 3 + Math.floor(random.next() * 3);
  // Shifts his threshold by up to 0.03 either way.
  const noise = Math.round((random.next() - 0.5) * 0.06 * 1000) / 1000;
  const demand: TermsDemand = { ask, base, fee: agent, patience, expect, years, noise };
  // At least 1.08 times the base, above the highest threshold of 1.03, and 0.03 above a rival
  // where acceptance needs 0.01. So his own ask is enough for him. A rival at 1.2 makes the target
  // 1.23.
  const target = base * Math.max(1.08 + 0.06 * greed, rivalScore + 0.03);
  // The demand holds this same object, so the wage shows up there too. Rounding up keeps it from
  // falling short of the target.
  ask.wage = roundWageUp(wageForWorth(target, ask, demand, player, season));
  return demand;
}

/** What a year of these terms is worth to him. */
function termsWorth(terms: PersonalTerms, demand: TermsDemand, player: CareerPlayer, season: number): Money {
  const age = ageIn(season, player);
  const factor =
    1 +
    roleValue(terms.role, demand.expect, age) +
    clauseValue(terms.clause, playerMarketValue(player, season)) +
    yearsValue(terms.years, demand.years, age);
  // money in the hand is welcome, but nobody plays for a fee alone
  const signing = Math.min(terms.sign / clamp(terms.years, 1, 3), 0.5 * demand.base);
  return (terms.wage * factor + signing) * agentFeeFactor(terms.agent, demand.fee);
}

function roleValue(offered: SquadRole, expected: SquadRole, age: number): number {
  const steps = squadRoleRank[offered] - squadRoleRank[expected];
  // A starter offered a backup's place falls two steps, -0.3; a star's place gives him 0.08.
  // Prospect and rotation have equal rank, so between them just the bonus for the young counts.
  return (steps > 0 ? 0.08 : 0.15) * steps + (offered === "genc" && age <= oldestProspect ? 0.03 : 0);
}

/** The lower it is, the easier he gets away. */
function clauseValue(clause: Money, value: Money): number {
  if (clause === 0) return 0;
  // For a value of 10, a clause of 15 adds 0.07, 25 adds 0.04, 40 adds 0.02 and more adds nothing.
  // The floor prevents a division by zero.
  const ratio = clause / Math.max(0.05, value);
  if (ratio <= 1.5) return 0.07;
  if (ratio <= 2.5) return 0.04;
  return ratio <= 4 ? 0.02 : 0;
}

/** From thirty on a longer contract is a gift, before it a fetter. */
function yearsValue(offered: number, expected: number, age: number): number {
  const more = offered - expected;
  // With 3 years expected, a man of 31 gains 0.03 from a fourth and loses 0.06 with two. A man of
  // 24 loses in both directions: 0.02 for each extra year, 0.03 for each missing one.
  if (age >= 30) return (more > 0 ? 0.03 : 0.06) * more;
  return (more > 0 ? -0.02 : 0.03) * more;
}

function agentFeeFactor(offered: Money, expected: Money): number {
  if (expected <= 0) return 1;
  // Half the fee gives 0.94, none 0.88. Paying more than expected brings nothing beyond 1.03.
  return offered >= expected - tiny ? 1.03 : 1 - 0.12 * (1 - Math.max(0, offered / expected));
}

export const termsRatio = (
  terms: PersonalTerms,
  demand: TermsDemand,
  player: CareerPlayer,
  season: number,
): number => termsWorth(terms, demand, player, season) / demand.base;

/** The wage that makes these terms worth so much to him. */
function wageForWorth(
  target: Money,
  terms: PersonalTerms,
  demand: TermsDemand,
  player: CareerPlayer,
  season: number,
): Money {
  // Worth grows in a straight line with the wage, so its values at 0 and 1 give start and slope.
  // With 0.2 and 1.2, a target of 2.2 needs a wage of 2. This holds while no other part of the
  // valuation depends on the wage.
  const worthAt = (wage: Money): Money => termsWorth({ ...terms, wage }, demand, player, season);
  const without = worthAt(0);
  return Math.max(0.001, (target - without) / Math.max(1e-6, worthAt(1) - without));
}

/** Another club that talks to him. */
export interface RivalTerms {
  club: string;
  /** its package against his base */
  score: number;
}

function acceptThreshold({ noise }: TermsDemand, rival?: RivalTerms): number {
  // With noise 0.02, a rival at 1.05 raises the bar to 1.06, while one at 0.9 leaves it at 1.02.
  return Math.max(1 + noise, rival ? rival.score + 0.01 : 0);
}

export function answerTermsOffer(
  terms: PersonalTerms,
  demand: TermsDemand,
  spent: number,
  player: CareerPlayer,
  season: number,
  rival?: RivalTerms,
): NegotiationAnswer {
  const ratio = termsRatio(terms, demand, player, season);
  const threshold = acceptThreshold(demand, rival);
  // The small tolerance keeps rounding in the arithmetic from refusing an offer that just reaches
  // the bar.
  if (ratio >= threshold - tiny) {
    const text = dualText("Anlaştık. Oyuncumuz imzaya hazır.", "Agreed. Our player is ready to sign.");
    return { kind: "accept", text };
  }
  const cost = ratio < 0.8 ? 2 : 1;
  // The rival is named just when he beats the player's own bar.
  const better = rival && rival.score > 1 + demand.noise ? rival : undefined;
  // The cost of this offer counts already: with patience 3, the third mild refusal ends the talks.
  if (spent + cost >= demand.patience) return { kind: "walk", text: farewell(better) };

  const isUnderpaid = terms.agent < demand.fee - tiny;
  const isUnderrated = squadRoleRank[terms.role] < squadRoleRank[demand.expect] && demand.expect !== "yedek";
  // Years, signing money and clause stay as offered; he asks for a better role or fee where these
  // fall short, and lets the wage make up the rest.
  const counter: PersonalTerms = {
    ...terms,
    ...(isUnderpaid && { agent: demand.fee }),
    ...(isUnderrated && { role: demand.expect }),
  };
  // Aims 0.01 above the bar, so the same terms sent back are accepted.
  const needed = wageForWorth((threshold + 0.01) * demand.base, counter, demand, player, season);
  // Mending role and fee can make a lower wage sufficient, but he doesn't ask for less than was
  // offered.
  counter.wage = Math.max(terms.wage, roundWageUp(needed));
  const opening = better
    ? [dualWith("{club:da} oyuncumuzu istiyor.", "{club} want our player too.", { club: better.club })]
    : cost === 2
      ? [dualText("Bu teklif oyuncumuzu kırar.", "This offer would offend our player.")]
      : [];
  const text = [...opening, counterSentence(counter, isUnderpaid, isUnderrated)].join(" ");
  return { kind: "counter", text, terms: counter, cost };
}

function farewell(rival?: RivalTerms): DualTextMarker {
  return rival
    ? dualWith(
        "{club} daha iyi bir teklif yaptı. Vaktimiz doldu, kalkalım.",
        "{club} made a better offer. We're out of time; we're leaving.",
        { club: rival.club },
      )
    : dualText(
        "Vaktimiz doldu hocam. Başka kapılara bakacağız.",
        "We're out of time, boss. We'll look elsewhere.",
      );
}

/** As it reads within a sentence. */
export const roleInSentence = (role: SquadRole): DualTextMarker =>
  dualFromFunction(() => midSentence(resolveDualText(squadRoleLabels[role])));

function counterSentence(terms: PersonalTerms, withFee: boolean, withRole: boolean): DualTextMarker {
  const values = {
    wage: markMoney(terms.wage),
    fee: markMoney(terms.agent),
    role: roleInSentence(terms.role),
  };
  // The case with both must come first, or the fee alone would match and the role go unsaid.
  if (withFee && withRole) {
    return dualWith(
      "Yıllık {wage}, menajerlik ücreti {fee} ve {role} sözü olursa anlaşırız.",
      "We'll agree at {wage} a year, plus an agent fee of {fee} and a promise of {role} status.",
      values,
    );
  }
  if (withFee) {
    return dualWith(
      "Yıllık {wage}, menajerlik ücreti {fee} olursa anlaşırız.",
      "We'll agree at {wage} a year, plus an agent fee of {fee}.",
      values,
    );
  }
  return withRole
    ? dualWith(
        "Yıllık {wage}, {role} sözü olursa anlaşırız.",
        "We'll agree at {wage} a year, plus a promise of {role} status.",
        values,
      )
    : dualWith("Yıllık {wage} olursa anlaşırız.", "We'll agree at {wage} a year.", values);
}

/** From -1, an insult, to 1; 0 is a fair wage, or what the rival pays. */
export function termsMood(
  terms: PersonalTerms,
  demand: TermsDemand,
  player: CareerPlayer,
  season: number,
  rival?: Pick<RivalTerms, "score">,
): number {
  // A ratio of 0.85 gives -1 and 1.15 gives 1; against a rival at 1.1, 1.175 gives 0.5. The noise
  // is left out, so a mood of 0 doesn't promise acceptance.
  return clamp((termsRatio(terms, demand, player, season) - Math.max(1, rival?.score ?? 0)) / 0.15, -1, 1);
}
