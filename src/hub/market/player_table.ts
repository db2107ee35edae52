/*
 * Turns the market filter into the HTML of the player list. The search hands over rows that are
 * already filtered, sorted and capped; the table writes only as many of them as the filter says
 * are drawn. Each row gathers its cells from the career and from the search row, in the same order
 * as the column heads. When nothing was found, a sentence chosen from the filter takes the place
 * of the list, unless the world abroad is still being prepared.
 */
import type { Career } from "../../career/career.ts";
import { freeAgentClubId } from "../../career/whereabouts.ts";
import { formatMoney, formatShortMoney } from "../../i18n/money.ts";
import { positionAbbreviation } from "../../i18n/position_labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import { estimatedStarsSvg } from "../../markup/stars.ts";
import { abilityStars } from "../../model/ability.ts";
import type { ClubId } from "../../model/ids.ts";
import type { TransferTalk } from "../../transfers/records.ts";
import { estimateAbilityOfPlayer } from "../../transfers/scouting/estimate.ts";
import { findTransferTalk } from "../../transfers/talks.ts";
import { getSimWorld } from "../../world_data/living_world/current.ts";
import { simClubCountry } from "../../world_data/living_world/people_abroad.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { clubLabel } from "../frame/crests.ts";
import { sortableHeaderCell } from "../squad/sorting.ts";
import { squadNameCell } from "../squad/squad_table.ts";
import { type MarketRow, searchMarketPlayers } from "./search.ts";
import type { MarketColumn, MarketFilter } from "./view.ts";

/** The players who pass; a tap on one opens his page. */
export function renderPlayerTable(career: Career, filter: MarketFilter): string {
  const { line, scope, sort, fits, country, drawn } = filter;
  const found = searchMarketPlayers(career, filter);
  const rows = found.slice(0, drawn).map((row) => playerRow(career, row));
  // Players abroad come from the simulated world. Until it exists, a list that should include them
  // shows a waiting note, and an empty result is not reported as "nobody found". Home lists and
  // free agents do not depend on it.
  const isWaiting = scope !== "home" && line !== "free" && !getSimWorld();
  const head = (key: MarketColumn, label: string, classes = ""): string =>
    sortableHeaderCell("mcol", key, label, sort, classes);
  const heads = [
    head("name", translate("Oyuncu", "Player"), "name"),
    head("club", translate("Kulüp", "Club"), "at"),
    head("pos", translate("Mvk", "Pos"), "pos"),
    head("age", translate("Yaş", "Age"), "num"),
    head("ovr", translate("Yetenek", "Ability")),
    head("value", translate("Değer", "Value"), "num"),
  ];
  // Stands below the table only while found rows are still undrawn: 45 found with 20 drawn leaves
  // it in, 45 with 60 drawn does not.
  const rest = found.length > rows.length ? '<i class="rest"></i>' : "";
  // Joins whatever selects and orders the list, but neither the drawn count nor the scroll
  // position, so drawing more rows of the same list keeps this value unchanged.
  const view = [line, fits, scope, country, sort.key, sort.direction].join(" ");
  return `<div class="panel flush scroll" tabindex="0" aria-label="${translate("Oyuncular", "Players")}" data-view="${view}">
    ${isWaiting ? `<p class="waits">${translate("Dünyanın kadroları hazırlanıyor…", "Preparing squads around the world…")}</p>` : ""}
    <table class="table"><thead><tr>${heads.join("")}</tr></thead><tbody>${rows.join("")}</tbody></table>
    ${rows.length || isWaiting ? rest : `<p class="empty">${nobodyFound(career, filter)}</p>`}
  </div>`;
}

/**
 * Free agents are counted among the players at home, so "free" together with "europe" can never
 * find anybody; that case is explained first. After it the budget switch is the likeliest remedy
 * to name, then the plain sentence.
 */
function nobodyFound({ fin }: Career, { line, scope, fits }: MarketFilter): string {
  if (line === "free" && scope === "europe") {
    return translate(
      'Serbest oyuncular "Yurt dışı"nda çıkmaz: "Hepsi"ni seç.',
      'Free agents aren\'t listed under "Abroad": choose "All".',
    );
  }
  return fits
    ? translateWith(
        'Transfer bütçene ({budget}) uyan oyuncu yok: "Bütçeme uygun"u kapat ya da serbest oyunculara bak.',
        'No players fit your transfer budget ({budget}): switch off "Within budget" or look at free agents.',
        { budget: formatMoney(fin.transferBudget) },
      )
    : translate("Bu süzgece uyan oyuncu yok.", "No players match this filter.");
}

/** Letters that find room on the smallest phone. */
const longestName = 20;

function playerRow(career: Career, row: MarketRow): string {
  const { player, club, value } = row;
  // Players come in two record shapes. The one with a `lid` is known by that id, and the same id
  // has to serve for finding the talks and for the row's data attribute.
  const id = "lid" in player ? player.lid : player.id;
  const tags = talkStatusTags(findTransferTalk(career, id));
  // A name of 20 letters still gets the full markup; 21 letters, or any tag beside it, switches to
  // the squad table's name cell.
  const isLong = tags !== "" || player.name.length > longestName;
  const name = isLong ? squadNameCell(player) : playerNameMarkup(player);
  return `<tr data-market="${id}" tabindex="0"><td class="name">${name}${tags}</td><td class="at">${clubCell(career, club)}</td><td class="pos">${positionAbbreviation(player.roles[0]!)}</td><td class="num">${ageIn(career.season, player)}</td><td>${abilityCell(career, row)}</td><td class="num">${formatShortMoney(value)}</td></tr>`;
}

/** How far our talks about him are. */
export function talkStatusTags(talk?: TransferTalk): string {
  // "signed" is itself a way to end, so it must be ruled out before the test on `end` below, or a
  // signed player would be tagged as over.
  if (!talk || talk.end === "signed") return "";
  const tag = (look: string, text: string): string => `<b class="tag ${look}">${text}</b>`;
  if (talk.end) return tag("soft", translate("bitti", "over"));
  // An agreed fee or stated demands put the talks at the table; before that they are at the fax
  // stage. The rival tag can only join a running talk, since ended ones have returned above.
  const isAtTable = talk.agreed || talk.want;
  const stage = isAtTable ? translate("masada", "talks") : translate("faks", "fax");
  return tag("warn", stage) + (talk.rival ? tag("bad", translate("rakip", "rival")) : "");
}

function clubCell({ world }: Career, club: ClubId): string {
  if (club === freeAgentClubId) return translate("serbest", "free");
  const name = clubLabel(club);
  // Clubs of the career's own world get no flag. For others the country is looked up, and without
  // one the name stands alone.
  const country = world.clubs[club] ? undefined : simClubCountry(club);
  return country
    ? `${name} ${flagMarkup(country)}<span class="nation">${escapeHtml(country.toUpperCase())}</span>`
    : name;
}

function abilityCell(career: Career, { player, club, seen }: MarketRow): string {
  // Rows from abroad bring the estimate made during the search. Home rows have none, so it is made
  // here, for drawn rows only; the cast holds because those rows are built from CareerPlayer
  // records.
  const { level, caLo, caHi } = seen ?? estimateAbilityOfPlayer(career, player as CareerPlayer, club);
  const stars = estimatedStarsSvg(abilityStars(caLo), abilityStars(caHi));
  return level === "report"
    ? `<span class="reported" title="${translate("gözlemci raporundan", "from a scout's report")}">${stars}</span>`
    : stars;
}
