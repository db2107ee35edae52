/*
 * Renders the club's sponsorship deals as a row of boards, each with its terms, its bonuses and an
 * emblem. The emblem is not stored anywhere: it is worked out from a hash of the brand name, which
 * picks a colour pair and a shape from two fixed lists. Amounts and seasons come straight from
 * career.fin.deals, and nothing is changed.
 */
import type { Career } from "../../career/career.ts";
import type { SponsorDeal } from "../../career/money/records.ts";
import { sponsorSectorName } from "../../career/money/sponsor_deals.ts";
import { getSponsorIncome, sponsorSlotNames } from "../../career/money/sponsors.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { formatMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { hashString } from "../../model/hashes.ts";
import { continentalCupLabel } from "./season_history.ts";

/** Sponsors stand where they have paid to stand: on boards along the grass. */
export function renderSponsorDeals(career: Career): string {
  const { deals = [] } = career.fin;
  // Without deals the whole section is left out, including the id that the sponsorship figure
  // scrolls to.
  if (!deals.length) return "";
  const income = translateWith("yıllık {income} · primler ayrıca", "{income} a year · bonuses on top", {
    income: formatMoney(getSponsorIncome(career)),
  });
  return `<section class="panel" id="money-sponsors">
    <h2 class="heading">${translate("Sponsorluk sözleşmeleri", "Sponsorship deals")} <small>${income}</small></h2>
    <div class="hoardings">${deals.map((deal) => hoarding(career, deal)).join("")}</div>
    <p class="small soft">${translate(
      "Biten sözleşme sezon arasında yenilenir: bedeli kulübün büyüklüğünden ve son sezonun başarısından. Kulüp sözleşmesinin çok üstüne büyürse sponsor erken masaya oturur.",
      "Expiring deals are renewed in the summer: the value comes from the club's stature and last season's success. If the club outgrows its deal, the sponsor comes back to the table early.",
    )}</p>
  </section>`;
}

function hoarding(career: Career, { slot, brand, sector, value, until, bonus }: SponsorDeal): string {
  // The deal covers its final season too, hence the + 1. In season 2026 a deal until 2028 has 3
  // seasons left, and one until 2026 has 1, which counts as ending this season.
  const left = until - career.season + 1;
  const rest =
    left <= 1
      ? `<small class="warn">${translate("bu sezon bitiyor", "ends this season")}</small>`
      : `<small>${translateWith("{n} sezon", "{n} {n:season|seasons}", { n: left })}</small>`;
  const end = translateWith("{season} sonu", "end of {season}", { season: seasonLabel(until) });
  // A bonus of 0 is shown as a dash instead of "+€0".
  const prize = (name: string, amount: number): string =>
    `<div><dt>${name}</dt><dd>${amount > 0 ? `+${formatMoney(amount)}` : "–"}</dd></div>`;
  const { ground, ink, shape } = sponsorEmblem(brand);
  // Slot, brand and sector are escaped as text. The shape has to go in raw because it is SVG
  // markup, which is possible as it comes from the fixed list below and not from the deal.
  return `<article class="hoarding"><span class="label">${escapeHtml(sponsorSlotNames[slot])}</span>
    <h3 style="--board:${ground};--board-ink:${ink}"><svg viewBox="0 0 24 24" aria-hidden="true">${shape}</svg><span>${escapeHtml(brand)}<small>${escapeHtml(sponsorSectorName(sector))}</small></span></h3>
    <dl class="facts lines"><div><dt>${translate("Yıllık", "Per year")}</dt><dd class="money">${formatMoney(value)}</dd></div><div><dt>${translate("Bitiş", "Ends")}</dt><dd>${end}${rest}</dd></div></dl>
    <dl class="facts">${prize(translate("Şampiyonluk", "Title"), bonus.title)}${prize(continentalCupLabel(career), bonus.euro)}${prize(translate("Kupa", "Cup"), bonus.cup)}</dl>
  </article>`;
}

/** Ground and ink. */
const emblemColours = [
  ["#0f3b66", "#7fc4ff"],
  ["#5c1420", "#ff9f7a"],
  ["#0e4a3a", "#7ff0c4"],
  ["#3b2a6b", "#c7b6ff"],
  ["#6b4a0e", "#ffd88a"],
  ["#1f2a33", "#e8eef2"],
] as const;

/**
 * Builds an outline shape from path data. As currentColor is used for the stroke, the emblem takes
 * on the text colour of the place where it stands.
 */
const line = (d: string): string =>
  `<path d="${d}" fill="none" stroke="currentColor" stroke-linecap="round" stroke-linejoin="round" stroke-width="2.3"/>`;

/**
 * Drawn for the 24 by 24 viewBox used on the boards. The number of entries must match the 6 in
 * sponsorEmblem, and changing their order gives existing brands another emblem.
 */
const emblemShapes = [
  '<circle cx="12" cy="12" r="6.5" fill="none" stroke="currentColor" stroke-width="2.4"/>',
  '<path d="M12 4.5 19.5 12 12 19.5 4.5 12Z" fill="currentColor"/>',
  line("M5 17.5 12 5 19 17.5Z"),
  line("M6 7H18M6 12H18M6 17H18"),
  line("M6 18V6L12 13 18 6V18"),
  '<circle cx="9" cy="12" r="4" fill="currentColor"/><circle cx="15.5" cy="12" r="4" fill="none" stroke="currentColor" stroke-width="2"/>',
] as const;

/** The same for a brand wherever it appears. */
export function sponsorEmblem(brand: string): { ground: string; ink: string; shape: string } {
  // The colour lookup needs a hash that is a whole number not below 0, since a negative remainder
  // would find no entry.
  const hash = hashString(brand);
  const [ground, ink] = emblemColours[hash % 6]!;
  // Dropping the lowest 8 bits lets the shape vary separately from the colours. A hash of 1000
  // picks colour index 4, as 1000 % 6 is 4, and shape index 3, as 1000 >>> 8 is 3. Together the
  // lists allow 36 combinations, so two brands can share one.
  return { ground, ink, shape: emblemShapes[(hash >>> 8) % 6]! };
}
