/*
 * Renders two kinds of club ranking, by European coefficient and by money. Both take the same
 * path: build the full ranking, find the own club in it, cut the list down, draw the rows and add
 * a summary of the own club. The cut list may hold the marker "gap" in place of a row, so each
 * reader tests for it before touching a field. The summary uses the full ranking and does not
 * depend on what the cut leaves.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry, isUefaCountry } from "../../career/pyramid/league_format.ts";
import { countryOfForeignClubId } from "../../competitions/club_countries.ts";
import { compareIds } from "../../competitions/club_order.ts";
import { formatMoney, formatShortMoney } from "../../i18n/money.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { type ClubMoneyRow, clubValueRanks } from "../../world_data/in_career/club_values.ts";
import { type ClubCoefficientRow, clubCoefficientTable } from "../../world_data/rankings/coefficients.ts";
import { clubLabel } from "../frame/crests.ts";
import { rowLink } from "../frame/links.ts";
import { renderLongRows } from "./long_rows.ts";
import {
  countryCodeBadge,
  cutRankingList,
  placeInLights,
  rankingGapRow,
  rankMoveArrow,
  renderStanding,
  seasonCells,
  seasonChart,
  seasonHeads,
} from "./ranking_pieces.ts";
import type { WorldState } from "./world_state.ts";

/**
 * A function, so that the translation is looked up at each render and not when the module loads.
 */
const title = (): string => translate("Kulüpler", "Clubs");

/** By what they have won in Europe. */
export function renderClubCoefficients(career: Career, state: WorldState): string {
  const { ranks, club } = career;
  const ranking = clubCoefficientTable(ranks);
  // This is -1 for a club without a place. Indexing the ranking with -1 then gives undefined,
  // which ownCoefficient takes as not ranked.
  const own = ranking.findIndex(({ id }) => id === club);
  // Clubs that the registry does not know are dropped after the cut. The others keep the rank that
  // their row carries, so numbers may be missing from the list, and the gap marker must pass the
  // filter.
  const shown = cutRankingList(ranking, own).filter((row) => row === "gap" || findClub(row.id));
  // The gap row is given 9 as its width: place, move, club, the five seasons and the coefficient.
  const rows = renderLongRows(
    state,
    "coefficients",
    shown,
    (row) => row !== "gap" && row.id === club,
    (row) => (row === "gap" ? rankingGapRow(9) : coefficientRow(row, row.id === club)),
  );
  const caption = translate(
    "Avrupa kulüp katsayısı · son beş sezon · ülke puanının %20'si taban · bu sezonun puanı sezon sonunda",
    "European club coefficient · last five seasons · 20% of the association's points as a floor · this season's points count at the end of the season",
  );
  const key = translate(
    "Ülke tabanı (kulübün kendi puanı daha az)",
    "Association floor (the club's own points are lower)",
  );
  // The first visible row that stands on its floor lends its coefficient to the legend as a
  // sample. If there is none, sample is undefined and the legend is left out, since nothing in the
  // table would need it.
  const [sample] = shown.flatMap((row) => (row !== "gap" && isOnFloor(row) ? row : []));
  const table = `<p class="caption">${caption}</p>
    <table class="table long seasons">
      <thead><tr><th>#</th><th></th><th class="wide">${translate("Kulüp", "Club")}</th>${seasonHeads(ranks.season)}<th class="num">${translate("Katsayı", "Coef.")}</th></tr></thead>
      ${rows}
    </table>
    ${sample ? `<p class="caption"><span class="floor">${formatNumber(sample.coef, 3)}</span> ${key}</p>` : ""}`;
  const isEuropean = isUefaCountry(getCareerCountry(career));
  return renderStanding(ownCoefficient(ranking[own], ranks.season, isEuropean), table, title(), "coef");
}

/**
 * Strictly less: own points of 3 under a floor of 4 are on the floor, while own points equal to
 * the floor still count as the club's own.
 */
const isOnFloor = ({ own, floor }: ClubCoefficientRow): boolean => own < floor;

function coefficientRow(row: ClubCoefficientRow, me: boolean): string {
  const { id, s, coef, rank, prev } = row;
  const points = formatNumber(coef, 3);
  // The figure is the coefficient in both cases; only its look and the tooltip tell whether it
  // comes from the association or from the club.
  const [about, figure] = isOnFloor(row)
    ? [translate("Ülke tabanı", "Association floor"), `<span class="floor">${points}</span>`]
    : [translate("Kendi puanı", "Own points"), points];
  return `<tr${me ? ' class="me"' : ""}${rowLink("pc", id)}><td><b class="place">${rank}</b></td><td class="move num">${rankMoveArrow(prev, rank)}</td>${clubCell(id, countryOfForeignClubId(id))}${seasonCells(s)}<td class="num points" title="${about}">${figure}</td></tr>`;
}

const clubCell = (club: ClubId, country: CountryId): string =>
  `<td class="wide"><span class="club">${clubLabel(club)}<small>${countryCodeBadge(country)}</small></span></td>`;

function ownCoefficient(own: ClubCoefficientRow | undefined, season: number, isEuropean: boolean): string {
  // There are two reasons for having no place: a European club without points in the period, or a
  // club from a country to which this ranking does not apply.
  if (!own) {
    const text = isEuropean
      ? translate(
          "Kulübün son beş sezonda Avrupa'da puan almadı: sıralamada yok.",
          "Your club hasn't scored European points in the last five seasons: not ranked.",
        )
      : translate("Bu sıralama Avrupa kulüplerinin.", "This ranking is for Europe's clubs.");
    return `<p class="name">${text}</p>`;
  }
  const { rank, coef, s } = own;
  const place = translateWith("Kulübün {rank}.", "Your club is {rank:th}", { rank });
  const note = translateWith("katsayı {coef}", "coefficient {coef}", { coef: formatNumber(coef, 3) });
  const floor = isOnFloor(own) ? translate(" (ülke tabanı)", " (association floor)") : "";
  return `${placeInLights(rank)}<p class="name">${place}<small>${note}${floor}</small></p>${seasonChart(s, season)}`;
}

/**
 * What renderClubMoney has to know about one way of ranking. There must be one more head than
 * cells, because the last column is filled from worth.
 */
interface MoneyMetric {
  caption(): string;
  /** by which they are ranked */
  worth(row: ClubMoneyRow): number;
  heads(): string[];
  /** all but the last head's, which is what they are ranked by */
  cells(row: ClubMoneyRow): string[];
  /** our own, in a sentence */
  own(amount: string): string;
}

/**
 * The keys also serve as the names under which the list and the standing are drawn.
 */
const metrics: Readonly<Record<"value" | "rev", MoneyMetric>> = {
  value: {
    caption: () =>
      translate(
        "Kadronun piyasa değeri · oyuncuların bugünkü değerlerinin toplamı",
        "Squad value · the sum of the players' current values",
      ),
    worth: ({ value }) => value,
    heads: () => [
      translate("Oyuncu", "Players"),
      translate("Ortalama", "Average"),
      translate("Değer", "Value"),
    ],
    // A club without players gets an average of 0 instead of a division by zero. A value of 30
    // million over 25 players gives 1.2 million.
    cells: ({ n, value }) => [String(n), formatMoney(n ? value / n : 0)],
    own: (amount) => translateWith("Kadronun değeri {amount}", "Squad value {amount}", { amount }),
  },
  rev: {
    caption: () =>
      translate(
        "Yıllık gelir · maç günü, yayın ve sponsorluk; kupa, ödül ve Avrupa gelirleri hariç",
        "Annual revenue · matchday, broadcasting and sponsorship; cup, prize and European income not included",
      ),
    worth: ({ revenue }) => revenue.total,
    heads: () => [
      translate("Maç günü", "Matchday"),
      translate("Yayın", "Broadcast"),
      translate("Sponsor", "Sponsor"),
      translate("Toplam", "Total"),
    ],
    // The total is left out here, as it is the worth that fills the last column.
    cells: ({ revenue: { gate, tv, sponsor } }) => [gate, tv, sponsor].map((amount) => formatMoney(amount)),
    own: (amount) => translateWith("Yıllık gelir {amount}", "Annual revenue {amount}", { amount }),
  },
};

/** All clubs of the world by what their squads are worth, or by what they earn. */
export function renderClubMoney(career: Career, state: WorldState, by: "value" | "rev"): string {
  // The functions are taken off their object, so an entry in metrics must not rely on "this".
  const { caption, worth, heads, cells, own: describeOwn } = metrics[by];
  // Unknown clubs are removed before the places are given out, so the numbers run without holes.
  // Equal worth is settled by id, which keeps the order the same at each render, and such clubs
  // get successive places, not a shared one. The rank goes on a copy of each row, leaving the rows
  // from clubValueRanks as they were.
  const ranking = [...clubValueRanks(career).rows.values()]
    .filter(({ id }) => findClub(id))
    .sort((a, b) => worth(b) - worth(a) || compareIds(a.id, b.id))
    .map((row, i) => ({ ...row, rank: i + 1 }));
  const own = ranking.findIndex(({ id }) => id === career.club);
  const titles = heads();
  const isOurs = (row: (typeof ranking)[number] | "gap") => row !== "gap" && row.id === career.club;
  const rows = renderLongRows(state, by, cutRankingList(ranking, own), isOurs, (row) => {
    // The heads cover only the figures, so place and club add two: 3 + 2 = 5 columns by value, 4 +
    // 2 = 6 by revenue.
    if (row === "gap") return rankingGapRow(titles.length + 2);
    const figures = cells(row).map((text) => `<td class="num c2">${text}</td>`);
    return `<tr${isOurs(row) ? ' class="me"' : ""}${rowLink("pc", row.id)}><td><b class="place">${row.rank}</b></td>${clubCell(row.id, row.country)}${figures.join("")}<td class="num points">${formatShortMoney(worth(row))}</td></tr>`;
  });
  // Every figure column but the last has the class c2, in the head as in the cells, so that a
  // style for that class always hits both together.
  const columns = titles.map(
    (text, i) => `<th class="num${i < titles.length - 1 ? " c2" : ""}">${text}</th>`,
  );
  const table = `<p class="caption">${caption()}</p>
    <table class="table long">
      <thead><tr><th>#</th><th class="wide">${translate("Kulüp", "Club")}</th>${columns.join("")}</tr></thead>
      ${rows}
    </table>`;
  // With own at -1 this is undefined, and the summary becomes an empty string.
  const ours = ranking[own];
  return renderStanding(
    ours ? ownMoney(describeOwn(formatMoney(worth(ours))), ours.rank, ranking.length) : "",
    table,
    title(),
    by,
  );
}

/**
 * The count is that of the whole ranking, not of the shortened list on show. The amount arrives as
 * a finished sentence and is escaped here.
 */
function ownMoney(amount: string, rank: number, count: number): string {
  const place = translateWith("dünyada {rank}. · {count} kulüp", "{rank:th} in the world · {count} clubs", {
    rank,
    count: formatNumber(count),
  });
  return `${placeInLights(rank)}<p class="name">${escapeHtml(amount)}<small>${place}</small></p>`;
}
