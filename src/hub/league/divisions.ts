/*
 * Keeps which league the page shows and draws the chips that switch between leagues. The choice
 * lives in the hub's state as an id. Without one the manager's own league is looked up at each
 * call, so the page moves along when he changes league.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getLeagueName } from "../../career/pyramid/league_names.ts";
import type { LeagueTier } from "../../career/pyramid/records.ts";
import { getMyLeagueGroup, listLeagueTiers } from "../../career/pyramid/tiers.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { type HubState, ownState } from "../state.ts";

/** The league on show; absent, the page follows the manager's own. */
const shown = (hub: HubState): { id?: string } => ownState(hub, "division", () => ({}));

export function shownDivision(career: Career, hub: HubState): LeagueTier {
  const { id } = shown(hub);
  // An id that isn't among the career's tiers also ends at his own league.
  return listLeagueTiers(career).find((division) => division.id === id) ?? getMyLeagueGroup(career);
}

export function showDivision(career: Career, id: string, { hub }: { hub: HubState }): void {
  const state = shown(hub);
  // Choosing his own league removes the id; a stored one would hold the page there after he moves
  // to another.
  if (id === getMyLeagueGroup(career).id) delete state.id;
  else state.id = id;
}

export function renderDivisionSwitcher(career: Career, shownId: string): string {
  const tiers = listLeagueTiers(career);
  if (tiers.length < 2) return "";
  const own = getMyLeagueGroup(career).id;
  const language = namesLanguageOfCountry(getCareerCountry(career));
  const nameOf = (tier: number, id: string): string => resolveDualText(getLeagueName(career, tier, id));
  const chips = tiers.map(({ id, tier }) => {
    const name = escapeHtml(nameOf(tier, id));
    // Includes the league itself, so a tier with a single league gives a list of one, and its sign
    // is the bare tier number.
    const beside = tiers.filter((other) => other.tier === tier).map((other) => nameOf(tier, other.id));
    const sign = `${tier}${escapeHtml(firstDifference(nameOf(tier, id), beside))}`;
    const crest = id === own ? knownClubCrest("crest", career.club) : "";
    const inner = `${crest}<b>${sign}</b><span lang="${language}">${name}</span>`;
    return chipMarkup("div", id, id === shownId, inner, ` aria-label="${name}"`);
  });
  return `<div class="chips" role="group" aria-label="${translate("Ligler", "Leagues")}">${chips.join("")}</div>`;
}

/** The letter that tells one name from those beside it: N and S of the sixth leagues, North and South. */
function firstDifference(name: string, names: readonly string[]): string {
  if (names.length === 1) return "";
  // Finds the first place where some name differs: "League North" beside "League South" differs at
  // index 7 and gives "N", so tier 6 shows "6N". If no place differs, findIndex gives -1 and
  // charAt(-1) is "".
  const place = [...name].findIndex((letter, i) => names.some((other) => other.charAt(i) !== letter));
  return name.charAt(place);
}
