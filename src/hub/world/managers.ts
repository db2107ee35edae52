/*
 * Draws the ranking of head coaches, for the whole world or for one nationality, with the career's
 * own place in a panel beside it. The ranking is worked out in full, cut down to its top and the
 * surroundings of our own entry, and then handed to the long list, which writes the rows as they
 * are scrolled to. The panel takes its numbers from the full ranking, so the cut does not change
 * the place or the count shown there.
 */
import type { Career } from "../../career/career.ts";
import { rememberedFrom } from "../../career/session.ts";
import { countryName } from "../../i18n/countries.ts";
import { formatNumber, formatOrdinal } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubShortLabel } from "../../markup/crest_drawing.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import { starsSvg } from "../../markup/stars.ts";
import { findClub, getClubName } from "../../model/club_registry.ts";
import { nameHash31 } from "../../model/hashes.ts";
import {
  coachWorldRanking,
  collectCoachReputations,
  type RankedCoach,
} from "../../world_data/in_career/coach_ranking.ts";
import { currentForeignSim } from "../../world_data/in_career/world_in_step.ts";
import { starsFromRating } from "../../world_data/rankings/coefficients.ts";
import { loadedCoaches } from "../../world_data/world_store.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { linkTo, rowLink } from "../frame/links.ts";
import { computeManagerAge } from "../manager_age.ts";
import { renderLongRows } from "./long_rows.ts";
import {
  countryCodeBadge,
  cutRankingList,
  placeInLights,
  rankingGapRow,
  renderStanding,
} from "./ranking_pieces.ts";
import type { WorldState } from "./world_state.ts";

/** Every head coach that the world knows by name; `nationality` keeps those of one country. */
export function renderManagerRanking(career: Career, state: WorldState, nationality?: string): string {
  const { season, round, club, rep } = career;
  // The world's ranking and a country's are remembered under the same name, so the nationality has
  // to be among the sources to tell them apart. Whatever else the ranking comes to depend on
  // belongs here as well.
  const sources = [loadedCoaches(), currentForeignSim(career), season, round, club, rep, nationality];
  const ranking = rememberedFrom(career, "coach ranking", sources, () =>
    coachWorldRanking(collectCoachReputations(career), nationality),
  );
  // This index counts in the full ranking. It is no use after the cut, where index 249 becomes 104
  // (100 rows, the gap, three neighbours), so the long list looks for our entry again. Without an
  // entry of ours it is -1: the cut keeps the top rows and the panel stays empty.
  const own = ranking.findIndex(({ me }) => me);
  const rows = renderLongRows(
    state,
    `managers ${nationality ?? ""}`,
    cutRankingList(ranking, own),
    (entry) => entry !== "gap" && entry.me,
    (entry) =>
      entry === "gap" ? rankingGapRow(nationality ? 5 : 4) : coachRow(entry, nationality !== undefined),
  );
  // The extra column for the world rank appears in a country's list alone. It makes five columns
  // out of four, and the gap row and `coachRow` have to agree with that.
  const world = nationality ? `<th class="num">${translate("Dünya", "World")}</th>` : "";
  const table = `<table class="table long">
    <thead><tr><th>#</th>${world}<th class="wide">${translate("Hoca", "Manager")}</th><th class="c2 team">${translate("Kulüp", "Club")}</th><th>${translate("İtibar", "Reputation")}</th></tr></thead>
    ${rows}
  </table>`;
  const title = translate("Hocalar", "Managers");
  return renderStanding(
    ownPlace(career, ranking[own], ranking.length, nationality),
    table,
    title,
    nationality ?? "",
  );
}

function coachRow({ name, nat, club, rep, me, rank, world }: RankedCoach, withWorld: boolean): string {
  const place = withWorld ? `<td class="num">${formatOrdinal(world)}</td>` : "";
  const clubName = escapeHtml(getClubName(club));
  return `<tr${me ? ' class="me"' : ""}${rowLink("pt", club)}><td><b class="place">${rank}</b></td>${place}<td class="wide"><span class="line"><span class="name cut">${playerNameMarkup({ name, nat })}</span>${nat && countryCodeBadge(nat)}</span></td><td class="c2 team"><span class="club">${knownClubCrest("crest", club)}<span title="${clubName}">${escapeHtml(clubShortLabel(club))}</span></span></td><td>${starsSvg(starsFromRating(rep))}</td></tr>`;
}

/**
 * `rank` counts within the list on show and `world` among all coaches. A country's list gives
 * both, while the world's list names the number of coaches in place of the second. The texts are
 * escaped where they enter the markup, after the country's name has been filled in.
 */
function ownPlace(career: Career, own: RankedCoach | undefined, count: number, nationality?: string): string {
  if (!own) return "";
  const { name, club, rep, rank, world } = own;
  const values = { rank, world, country: nationality ? countryName(nationality) : "" };
  const [place, note] = nationality
    ? [
        translateWith("{country} hocaları arasında {rank}.", "{rank:th} among {country} managers", values),
        translateWith("dünyada {world}.", "{world:th} in the world", values),
      ]
    : [
        translateWith("Dünyada {rank}.", "{rank:th} in the world", values),
        translateWith("{count} teknik direktör", "{count} coaches", { count: formatNumber(count) }),
      ];
  // The face is drawn from a hash of the name, so the same name brings the same number on every
  // redraw. The age is the career's own, which fits because this panel is drawn for our entry
  // alone.
  const face = drawFacePortrait(nameHash31(name), findClub(club)?.colors, computeManagerAge(career));
  const who = `<i class="face">${face}</i><span>${escapeHtml(name)}${starsSvg(starsFromRating(rep))}</span>`;
  return `${placeInLights(rank)}<p class="name">${escapeHtml(place)}<small>${escapeHtml(note)}</small></p>${linkTo("pt", club, "who", who)}`;
}
