/*
 * Draws the world ranking of national teams, with the passport country's rank, points and change
 * in a panel beside it. Unlike the managers' list, this one goes uncut to the long list, which
 * writes more rows as it is scrolled. `ownNations` decides which rows are marked and which one
 * stays in sight, and the tournaments page uses it for its marks too.
 */
import type { Career } from "../../career/career.ts";
import { countryName } from "../../i18n/countries.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { type NationRankingRow, nationRankingTable } from "../../world_data/rankings/national_teams.ts";
import { renderLongRows } from "./long_rows.ts";
import { countryCodeBadge, placeInLights, rankMoveArrow, renderStanding } from "./ranking_pieces.ts";
import type { WorldState } from "./world_state.ts";

/**
 * A confederation without an entry here is shown by its code, so a new one does not break the
 * table.
 */
const confederationNames: Readonly<Record<string, string>> = makeTranslatedObject(
  {
    UEFA: "Avrupa",
    CONMEBOL: "G. Amerika",
    CONCACAF: "K. ve O. Amerika",
    CAF: "Afrika",
    AFC: "Asya",
    OFC: "Okyanusya",
  },
  {
    UEFA: "Europe",
    CONMEBOL: "S. America",
    CONCACAF: "N. & C. America",
    CAF: "Africa",
    AFC: "Asia",
    OFC: "Oceania",
  },
);

/** His passport's, and the one whose team he leads. */
export const ownNations = ({ nat, natJob }: Pick<Career, "nat" | "natJob">): string[] =>
  [natJob?.nat, nat].filter((code) => code !== undefined);

/** All national teams; those that have named a squad can be opened. */
export function renderNationRanking(career: Career, state: WorldState): string {
  const { ranks, nat, intlLast } = career;
  const ranking = nationRankingTable(ranks);
  const ours = ownNations(career);
  // The row kept in sight is that of the team he leads, or his passport's when he has no such job,
  // because `ownNations` puts the job first and drops what is undefined. If neither is known,
  // nothing matches and no row is pinned. Both countries are still marked as ours.
  const isLed = ({ code }: NationRankingRow) => code === ours[0];
  const rows = renderLongRows(state, "nations", ranking, isLed, ({ code, conf, pts, elo, prev, rank }) => {
    const look = ours.includes(code) ? ' class="me"' : "";
    // Only a country with a squad from the last international break gets the attribute that opens
    // it, and with it a place in the tab order. Before the first break no row has one.
    const link = intlLast?.squads[code] ? ` tabindex="0" data-wn="${code}"` : "";
    return `<tr${look}${link}><td><b class="place">${rank}</b></td><td class="move num">${rankMoveArrow(prev, rank)}</td><td class="wide"><span class="line">${countryCodeBadge(code)}<span class="nation-name cut">${escapeHtml(countryName(code))}</span></span></td><td class="small soft c2 region">${escapeHtml(confederationNames[conf] ?? conf)}</td><td class="num">${elo}</td><td class="num points">${formatNumber(pts, 2)}</td></tr>`;
  });
  const caption = translate(
    "Dünya sıralaması puanı · uluslararası dönemlerde değişir",
    "World ranking points · change in international windows",
  );
  const title = translate("Milli takımlar", "National teams");
  const table = `<p class="caption">${caption}</p>
    <table class="table long">
      <thead><tr><th>#</th><th></th><th class="wide">${translate("Milli takım", "National team")}</th><th class="c2">${translate("Bölge", "Region")}</th><th class="num">Elo</th><th class="num">${translate("Puan", "Pts||ranking")}</th></tr></thead>
      ${rows}
    </table>`;
  // The panel goes by the passport alone, so it can be about another country than the pinned row.
  // If that country is unknown or unranked, the text is empty and `renderStanding` leaves the
  // panel out.
  const own = ranking.find(({ code }) => code === nat);
  return renderStanding(own ? ownNation(own) : "", table, title, "nations");
}

/**
 * Takes the same ranking row that the table is written from, so the panel and the list agree on
 * rank, points and change.
 */
function ownNation({ code, rank, prev, pts, elo }: NationRankingRow): string {
  const name = translateWith("{country} {rank:th}", "{country} {rank:th}", {
    country: countryName(code),
    rank,
  });
  const points = translateWith("{points} puan", "{points} pts", { points: formatNumber(pts, 2) });
  return `${placeInLights(rank)}<p class="name">${flagMarkup(code)} ${escapeHtml(name)}<small>${points}</small></p>
    <dl class="facts"><div><dt>Elo</dt><dd>${elo}</dd></div><div><dt>${translate("Değişim", "Change||in rank")}</dt><dd>${rankMoveArrow(prev, rank)}</dd></div></dl>`;
}
