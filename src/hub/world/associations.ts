/*
 * Renders the ranking of Europe's associations: a table of all countries and a short summary of
 * the manager's own. The rows come from the career's ranks through associationTable, and the same
 * test for the own country marks its row and finds it for the summary. The link and the league
 * cell are exported for use outside this table.
 */
import type { Career } from "../../career/career.ts";
import { listPlayableCountries } from "../../career/followed_countries.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { flagMarkup } from "../../markup/flags.ts";
import type { CountryId } from "../../model/ids.ts";
import { type AssociationRow, associationTable } from "../../world_data/rankings/coefficients.ts";
import { topLeagueMarkup } from "./league_names.ts";
import { renderLongRows } from "./long_rows.ts";
import {
  placeInLights,
  rankMoveArrow,
  renderStanding,
  seasonCells,
  seasonChart,
  seasonHeads,
} from "./ranking_pieces.ts";
import type { WorldState } from "./world_state.ts";

/** The countries of Europe by what their clubs have won: it decides how many of them play there. */
export function renderAssociations(career: Career, state: WorldState): string {
  const { ranks } = career;
  const country = getCareerCountry(career);
  const ranking = associationTable(ranks);
  // Made into a set once, since every row asks whether its league is playable.
  const playable = new Set(listPlayableCountries(career));
  const isOurs = ({ id }: AssociationRow) => id === country;
  const rows = renderLongRows(state, "europe", ranking, isOurs, ({ id, s, total, rank, prev }) => {
    // The attribute brings its own leading space, as leagueLink's do, so that an empty string
    // leaves a plain tag.
    const look = id === country ? ' class="me"' : "";
    return `<tr${look}${leagueLink(career, id)}><td><b class="place">${rank}</b></td><td class="move num">${rankMoveArrow(prev, rank)}</td><td class="wide">${leagueCell(id, playable.has(id))}</td>${seasonCells(s)}<td class="num points">${formatNumber(total, 3)}</td></tr>`;
  });
  const caption = translate(
    "Avrupa ülke puanı · son beş sezon · Avrupa kupalarındaki kontenjanı belirler · lige dokun: puan durumu",
    "European association points · last five seasons · decides the European places · tap a league for its table",
  );
  const table = `<p class="caption">${caption}</p>
    <table class="table long seasons">
      <thead><tr><th>#</th><th></th><th class="wide">${translate("Lig", "League")}</th>${seasonHeads(ranks.season)}<th class="num">${translate("Puan", "Pts||ranking")}</th></tr></thead>
      ${rows}
    </table>`;
  // Undefined when the manager's country is not in the ranking; the summary is then an empty
  // string and the table stands alone.
  const own = ranking.find(isOurs);
  return renderStanding(
    own ? ownPlace(own, ranks.season, getMyTier(career)) : "",
    table,
    translate("Ligler", "Leagues"),
    "europe",
  );
}

/** They rank countries by their top leagues. */
function ownPlace({ rank, total, s }: AssociationRow, season: number, tier: number): string {
  // A manager in the first tier reads about his league. Further down it says country instead,
  // because the league ranked here is not the one he plays in.
  const place =
    tier === 1
      ? translateWith("Ligin {rank}.", "Your league is {rank:th}", { rank })
      : translateWith("Ülken {rank}.", "Your country is {rank:th}", { rank });
  const points = translateWith("{total} puan", "{total} pts", { total: formatNumber(total, 3) });
  return `${placeInLights(rank)}<p class="name">${place}<small>${points}</small></p>${seasonChart(s, season)}`;
}

/** A row's way to the league's table; the manager's own stands on its own page. */
export function leagueLink(career: Career, country: CountryId): string {
  // The own country is checked first, so its row leads to the league page whether or not it is
  // also listed among the countries abroad.
  if (country === getCareerCountry(career)) return ' tabindex="0" data-go-sub="league/table"';
  // Without data on leagues abroad this is undefined and the row gets no link. It also stays out
  // of the tab order, as the tabindex comes with the link.
  const isKnown = career.abroad?.countries.some(({ id }) => id === country);
  return isKnown ? ` tabindex="0" data-wl="${country}"` : "";
}

export function leagueCell(country: CountryId, isPlayable = false): string {
  const about = translate(
    "Oynanabilir lig: maç maç ayrıntılı, kulüpleri teklif verir",
    "Playable league: full match detail, its clubs make offers",
  );
  // The tag explains itself through its title; leagues that cannot be played get an empty string
  // here.
  const tag = isPlayable ? `<b class="tag" title="${about}">${translate("OYN", "PLAY")}</b>` : "";
  return `<span class="line">${flagMarkup(country)}${topLeagueMarkup(country)}${tag}</span>`;
}
