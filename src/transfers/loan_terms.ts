/*
 * Holds the rules and wording that the talks about a loan and the loan itself have in common, so
 * that both judge by the same measure. Strength is compared in two ways, both by the rating in the
 * main role: against everyone at his own club to see if he can be spared, and within his line at
 * the borrower to see if he would play. The functions only read what they are given.
 */
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, makeDualTextObject, markMoney } from "../i18n/markers.ts";
import { rateMainRole } from "../model/ability.ts";
import { getClubName } from "../model/club_registry.ts";
import type { ClubId } from "../model/ids.ts";
import { lineOf, lineQuota } from "../world_data/people/lines.ts";
import type { CareerPlayer, World } from "../world_data/people/records.ts";
import { ageIn } from "../world_data/people/values.ts";
import type { LoanTerms } from "./records.ts";

/** Of the wage, what the borrower can pay. */
export const loanShareSteps = [0.25, 0.5, 0.75, 1] as const;

/**
 * These phrases are set into the sentence of `loanDealText`, so they have to read on from its
 * words.
 */
export const loanSpanLabels = makeDualTextObject<LoanTerms["span"]>(
  { half: "devre arasına kadar", season: "sezon sonuna kadar" },
  { half: "until mid-season", season: "until the end of the season" },
);

/** An option to buy is decided on when the season is over. */
export const loanSpan = ({ span, option }: Pick<LoanTerms, "span" | "option">): LoanTerms["span"] =>
  option > 0 ? "season" : span;

/** The oldest who still go out to learn. */
export const oldestYoungster = 21;

/** How many of his club are better. */
export function countBetterPlayers(world: World, club: ClubId, player: CareerPlayer): number {
  const rating = rateMainRole(player, world.season);
  // An unknown club counts as having no players, which gives 0.
  const players = world.clubs[club]?.players ?? [];
  // Only a strictly higher rating counts: beside men of 72, 70 and 68, a player of 70 has one
  // better.
  return players.filter((other) => other.id !== player.id && rateMainRole(other, world.season) > rating)
    .length;
}

/** Whether he would start, or nearly, if he is young. */
export function wouldPlayAtClub(
  players: readonly CareerPlayer[],
  player: CareerPlayer,
  season: number,
): boolean {
  const line = lineOf(player);
  const rating = rateMainRole(player, season);
  // Rivals are those of his own line only; a surplus of better men elsewhere in the squad doesn't
  // put him off. He is left out himself, in case he is already on the list.
  const ahead = players.filter(
    (other) => other.id !== player.id && lineOf(other) === line && rateMainRole(other, season) > rating,
  );
  // With a quota of 4 for his line he accepts up to three better men, and up to four if he is no
  // older than `oldestYoungster`.
  return ahead.length < lineQuota[line] + (ageIn(season, player) <= oldestYoungster ? 1 : 0);
}

/** A loan in a sentence. */
export function loanDealText(
  player: string,
  from: ClubId,
  to: ClubId,
  { span, share, fee, option }: LoanTerms,
): DualTextMarker {
  // The percentage is given twice, since the Turkish text needs the sign in front: 0.75 becomes 75
  // and "%75".
  const values = {
    player,
    from: getClubName(from),
    to: getClubName(to),
    span: loanSpanLabels[loanSpan({ span, option })],
    share: 100 * share,
    percent: `%${100 * share}`,
    fee: markMoney(fee),
    option: markMoney(option),
  };
  // The fee and the option get a sentence only if they are above zero; the first sentence is
  // always there.
  return [
    dualWith(
      "{to}, {player:acc} {from:abl} {span} kiraladı. Maaşının {percent:possacc} {to} ödeyecek.",
      "{to} have taken {player} on loan from {from} {span}. {to} will pay {share}% of his wages.",
      values,
    ),
    ...(fee > 0 ? [dualWith("Kiralama bedeli {fee}.", "Loan fee: {fee}.", values)] : []),
    ...(option > 0
      ? [
          dualWith(
            "Sözleşmede {option} satın alma opsiyonu var.",
            "The deal includes a {option} option to buy.",
            values,
          ),
        ]
      : []),
  ].join(" ");
}
