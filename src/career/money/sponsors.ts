/*
 * Covers the sponsors of the manager's club from the yearly fee to the bonuses and the board's
 * letter. The deals live in fin.deals, and income, bonuses and the closing line of the letter are
 * read from there. Bonuses need the season's close and its final tables, so they are paid after
 * the close is set and before the tables make way for a new season. The letter gets the signed
 * deals as an argument but the total from the career, so new deals must be stored before it is
 * written.
 */
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText, makeDualTextObject, markMoney } from "../../i18n/markers.ts";
import { findClub } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { Money, Week } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { type Career, isUnemployed } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { getCareerCountry, isUefaCountry } from "../pyramid/league_format.ts";
import { getLeaguePosition } from "../pyramid/tables.ts";
import { hasContinentalPlace } from "../season_summary.ts";
import { addFinanceEntry } from "./accounts.ts";
import type { SponsorDeal, SponsorSlot } from "./records.ts";
import {
  newSponsorDeals,
  type SponsorBonusKind,
  type SponsorRenewal,
  sponsorBonuses,
  sponsorSectorName,
  sponsorTotal,
} from "./sponsor_deals.ts";

export const sponsorSlotNames = makeDualTextObject<SponsorSlot>(
  {
    shirt: "Forma göğsü",
    kit: "Forma tedarikçisi",
    sleeve: "Forma kolu",
    stadium: "Stadın adı",
    training: "Antrenman tesisi",
  },
  {
    shirt: "Shirt sponsor",
    kit: "Kit supplier",
    sleeve: "Sleeve sponsor",
    stadium: "Stadium naming rights",
    training: "Training ground",
  },
);

/** A year. */
export function getSponsorIncome(
  { fin, club }: Pick<Career, "fin" | "club">,
  profile = clubFinanceProfile(club),
): Money {
  // A missing list and an empty one are treated alike: the club's profile then supplies the
  // figure, so a career without deals still has sponsor income.
  return fin.deals?.length ? sponsorTotal(fin.deals) : profile.sponsor;
}

/**
 * The deals are sized by the sponsor income in the club's profile. Mixing the club's hash into the
 * seed gives clubs of the same career different seeds, and the shift by 0 turns the signed result
 * of the XOR into an unsigned number: -1 would become 4294967295. A club that is not in the
 * registry counts as level 0.
 */
export function generateSponsorDeals({
  club,
  season,
  seed,
}: Pick<Career, "club" | "season" | "seed">): SponsorDeal[] {
  const level = findClub(club)?.level ?? 0;
  return newSponsorDeals(clubFinanceProfile(club).sponsor, level, season, (seed ^ hashString(club)) >>> 0);
}

/** What the finished season is worth to those who renew. */
export function seasonSponsorFactor({
  relegated,
  champion,
  verdict,
}: Pick<SeasonHistoryEntry, "relegated" | "champion" | "verdict">): number {
  // The order decides: relegation outweighs everything, and a title outweighs the board's verdict,
  // so a champion judged "far" still gets 1.2 and not 0.92.
  if (relegated) return 0.85;
  if (champion) return 1.2;
  // A season without a verdict counts as "close" and leaves the value unchanged.
  return { met: 1.08, close: 1, missed: 0.97, far: 0.92 }[verdict ?? "close"];
}

const bonusWords = makeDualTextObject<SponsorBonusKind>(
  { title: "şampiyonluk", euro: "Avrupa kupası", cup: "kupa" },
  { title: "league title", euro: "European place", cup: "cup" },
);

/**
 * Outside Europe the bonus keeps its kind "euro" and just the word shown to the player changes.
 */
const bonusWord = (career: Career, kind: SponsorBonusKind): DualTextMarker =>
  kind === "euro" && !isUefaCountry(getCareerCountry(career))
    ? dualText("kıta kupası", "continental place")
    : bonusWords[kind];

/** At the season's end. */
export function paySponsorBonuses(career: Career, round: Week): void {
  const { fin, close, club } = career;
  // Before the season is closed there is no cup result to judge, so nothing is booked, and the
  // same holds for a career without deals.
  if (!fin.deals || !close) return;
  // The title is read from the table as it stands at this moment, the cup from the close. If the
  // close has no cup, the winner is undefined and never equals the club.
  const bonuses = sponsorBonuses(fin.deals, {
    title: getLeaguePosition(career) === 1,
    euro: hasContinentalPlace(career),
    cup: close.cup?.winner === club,
  });
  // Each bonus becomes an entry of its own under "sponsor", so a club that wins league and cup can
  // see which brand paid for what.
  for (const { deal, kind, amount } of bonuses) {
    const text = dualWith("Sponsor primi · {brand}: {kind}", "Sponsor bonus · {brand}: {kind}", {
      brand: deal.brand,
      kind: bonusWord(career, kind),
    });
    addFinanceEntry(career, round, text, amount, "sponsor");
  }
}

/** The board's letter of the summer on deals that are new or were cut. */
export function announceSponsorDeals(
  career: Career,
  { signed, renewed, early }: Omit<SponsorRenewal, "deals">,
): void {
  // A summer without signed deals brings no letter, whatever the other lists hold.
  if (!signed.length || isUnemployed(career)) return;
  // Signed deals hold both sorts, and the cut flag splits them into the two blocks of the letter.
  const fresh = signed.filter(({ cut }) => !cut);
  const cut = signed.filter((deal) => deal.cut);
  // The title is chosen from the fresh deals alone, so cuts make the headline when nothing new was
  // signed. An empty block drops out with its opening sentence, while the income line closes the
  // letter in either case.
  pushInbox(career, 0, "yonetim", titleOfDeals(fresh, renewed), [
    ...(fresh.length
      ? [
          dualText("Hocam, pazarlık masasından döndük.", "Boss, we're back from the negotiating table."),
          ...fresh.map((deal) => describeNewDeal(deal, early.includes(deal))),
        ]
      : []),
    ...(cut.length
      ? [
          dualText(
            "Kötü sezon sponsorların da gözünden kaçmadı: sözleşmelerdeki performans maddeleri işletildi.",
            "The bad season didn't escape our sponsors: performance clauses in the contracts have been triggered.",
          ),
          ...cut.map(describeCutDeal),
        ]
      : []),
    describeIncome(career),
  ]);
}

function describeIncome(career: Career): DualTextMarker {
  const income = markMoney(getSponsorIncome(career));
  return isUefaCountry(getCareerCountry(career))
    ? dualWith(
        "Sponsorluk gelirimiz bu sezon {income}. Primler: şampiyonluk, Avrupa kupası ve kupa başarısı ayrıca ödenir.",
        "Our sponsorship income this season is {income}. Bonuses for the title, Europe and cup success are paid on top.",
        { income },
      )
    : dualWith(
        "Sponsorluk gelirimiz bu sezon {income}. Primler: şampiyonluk, kıta kupası ve kupa başarısı ayrıca ödenir.",
        "Our sponsorship income this season is {income}. Bonuses for the title, a continental place and cup success are paid on top.",
        { income },
      );
}

function titleOfDeals(
  [first, ...others]: readonly SponsorDeal[],
  renewed: readonly SponsorDeal[],
): DualTextMarker {
  // The caller has ruled out an empty signing list, so no fresh deal means that each signed one
  // was cut.
  if (!first) return dualText("Sponsorlar parayı kısıyor", "Sponsors are cutting their money");
  if (others.length) return dualText("Yeni sponsorluk anlaşmaları", "New sponsorship deals");
  const { brand } = first;
  // This compares object identity: the renewed list must hold the very object that was signed,
  // since a copy with equal fields would be announced as a new sponsor.
  return renewed.includes(first)
    ? dualWith("Sponsor sözleşmesi yenilendi: {brand}", "Sponsorship renewed: {brand}", { brand })
    : dualWith("Yeni sponsor: {brand}", "New sponsor: {brand}", { brand });
}

function describeNewDeal(
  { slot, brand, sector, value, until }: SponsorDeal,
  isEarly: boolean,
): DualTextMarker {
  const values = {
    slot: sponsorSlotNames[slot],
    brand,
    sector: sponsorSectorName(sector),
    value: markMoney(value),
    season: seasonLabel(until),
  };
  return isEarly
    ? dualWith(
        "{slot}: {brand} ({sector}), yıllık {value}, {season} sezonunun sonuna kadar. Kulüp eski anlaşmayı aşmıştı; süresi dolmadan yenisini yaptık.",
        "{slot}: {brand} ({sector}), {value} a year until the end of {season}. The club had outgrown the old deal, so this one replaces it early.",
        values,
      )
    : dualWith(
        "{slot}: {brand} ({sector}), yıllık {value}, {season} sezonunun sonuna kadar.",
        "{slot}: {brand} ({sector}), {value} a year until the end of {season}.",
        values,
      );
}

/**
 * The deal's value is printed as the fee that applies from now on, so it must already be the
 * reduced one.
 */
function describeCutDeal({ slot, brand, value }: SponsorDeal): DualTextMarker {
  return dualWith(
    "{slot}: {brand} performans maddesini işletti; yıllık bedel artık {value}.",
    "{slot}: {brand} triggered the performance clause; the annual fee drops to {value}.",
    { slot: sponsorSlotNames[slot], brand, value: markMoney(value) },
  );
}
