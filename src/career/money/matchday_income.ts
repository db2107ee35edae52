import { clubFinancesFromLeague } from "../../competitions/club_money.ts";
import { dualFromFunction } from "../../i18n/dual_builders.ts";
import { dualText } from "../../i18n/markers.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clamp } from "../../model/clamp.ts";
import { clubLevelDelta, clubLevelOrDefault } from "../../model/club_registry.ts";
import type { ClubId, Money, Week } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import type { FinanceProfile, Nation } from "../../world_data/people/records.ts";
import type { Career } from "../career.ts";
import type { LeagueTier } from "../pyramid/records.ts";
import { findGroupOfClub, getMyLeagueGroup } from "../pyramid/tiers.ts";
import { perRoundShare, postLedgerEntry } from "./accounts.ts";
import type { ClubAccounts } from "./records.ts";

/** What a league round brings and costs; tickets only at home. */
export function postMatchdayIncome(
  accounts: ClubAccounts,
  club: ClubId,
  round: Week,
  gate: { crowd: number } | undefined,
  yearlyWages: Money,
  rounds = 34,
  tvFactor = 1,
  yearlySponsorship = clubFinanceProfile(club).sponsor,
): void {
  const profile = clubFinanceProfile(club);
  const share = perRoundShare(rounds);
  // who has no television money of his own gets that of a season of 34 rounds
  const tv = (tvFactor * usualTvMoney(profile)) / (profile.tv === undefined ? 34 : rounds);
  if (gate) postTicketIncome(accounts, club, round, gate.crowd);
  postLedgerEntry(accounts, { round, text: dualText("Yayın geliri", "TV income"), amount: tv }, "yayin");
  const sponsorship = {
    round,
    text: dualText("Sponsorluk", "Sponsorship"),
    amount: yearlySponsorship * share,
  };
  postLedgerEntry(accounts, sponsorship, "sponsor");
  postLedgerEntry(
    accounts,
    { round, text: dualText("Maaşlar", "Wages"), amount: -yearlyWages * share },
    "maas",
  );
}

export function postTicketIncome(accounts: ClubAccounts, club: ClubId, round: Week, crowd: number): void {
  const text = dualFromFunction(() =>
    translateWith("Bilet · {crowd} seyirci", "Tickets · {crowd} fans", { crowd: formatNumber(crowd) }),
  );
  postLedgerEntry(
    accounts,
    { round, text, amount: (crowd * clubFinanceProfile(club).ticket) / 1e6 },
    "bilet",
  );
  accounts.crowd = crowd;
}

/** Of a season in the tier where the club began. */
export function usualTvMoney({ tv, fans }: Pick<FinanceProfile, "tv" | "fans">): Money {
  return tv ?? 5 + 0.7 * fans;
}

/** What a club's television money is multiplied by in the tier that it plays in now. */
export function computeTierMoneyFactor(career: Career, club = career.club): number {
  const { world } = career;
  const league = findGroupOfClub(career, club) ?? getMyLeagueGroup(career);
  if (!world.nation) return league.tier === 2 ? 0.3 : 1;
  const steps = startTier(world.nation, club) - league.tier;
  if (steps === 0) return 1;
  const now = tvMoneyIn(league, club) / usualTvMoney(clubFinanceProfile(club));
  // after one step its name still counts for something; later it gets what its new rivals get
  return Math.abs(steps) === 1 ? Math.max(now, nameFactor(club, steps)) : now;
}

function startTier({ start }: Nation, club: ClubId): number {
  if (start.lower.includes(club)) return 2;
  return start.deep?.find(({ clubs }) => clubs.includes(club))?.tier ?? 1;
}

/** Fades as the club's level follows it up or down. */
function nameFactor(club: ClubId, step: number): number {
  const caughtUp = clamp((step * clubLevelDelta(club)) / 2, 0, 1);
  return step > 0 ? 2 - caughtUp : 0.5 + 0.5 * caughtUp;
}

function tvMoneyIn({ tier, clubs }: Pick<LeagueTier, "tier" | "clubs">, club: ClubId): Money {
  const levelled = clubs.map((id) => ({ id, level: clubLevelOrDefault(id) }));
  const own = { id: club, level: clubLevelOrDefault(club) };
  return clubFinancesFromLeague(own, [{ tier, clubs: levelled }]).tv ?? 0;
}
