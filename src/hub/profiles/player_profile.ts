/*
 * Shows a player as a card with two sides, or a short notice if he can no longer be found. The
 * front is handed to the squad's player card, which gets the side tabs as its title. The back is
 * put together here: who he is on one part, and his league career and details on the other. The
 * tabs only name the wanted side; the flip action in profile_page.ts stores it, and it comes back
 * as isBack.
 */
import "./player_profile.css";
import type { Career } from "../../career/career.ts";
import { freeAgentClubId } from "../../career/whereabouts.ts";
import { countryName } from "../../i18n/countries.ts";
import { translate } from "../../i18n/translate.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { estimatedStarsSvg } from "../../markup/stars.ts";
import { abilityStars } from "../../model/ability.ts";
import type { PlayerId } from "../../model/ids.ts";
import { estimateAbilityOfPlayer } from "../../transfers/scouting/estimate.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { ageText } from "../frame/people.ts";
import { clubMarkup, kitOf, nameInTwoLines, renderPlayerCard } from "../squad/player_card.ts";
import type { HubState } from "../state.ts";
import { renderCareerTable } from "./career_table.ts";
import { backKey } from "./pieces.ts";
import { renderPlayerDetails } from "./player_details.ts";

/** His card; on its back, where he has been and what else is known of him. */
export function renderPlayerProfile(career: Career, id: PlayerId, isBack: boolean, hub: HubState): string {
  // Entries in the stack hold only an id, so he may have left the world since his page was opened.
  // The notice keeps the back key, as there would be no other key on it to leave by.
  const found = findAnyPlayer(career, id);
  if (!found) {
    return `<div class="card paper empty">${backKey()}<p>${translate("Bu oyuncu artık oyunda yok (futbolu bıraktı).", "This player is no longer in the world (retired).")}</p></div>`;
  }
  // Both sides need the tabs, so they are made before the front returns early.
  const sides = sideTabs(isBack);
  if (!isBack) {
    return renderPlayerCard(career, id, { hub, title: sides });
  }
  const { player, club } = found;
  const { no, nat, height } = player;
  // The stars are drawn from the estimate's lower and upper bound, so an uncertain judgement stays
  // uncertain here too.
  const { caLo, caHi } = estimateAbilityOfPlayer(career, player, club);
  // A missing height leaves a falsy entry, which the filter below drops together with its
  // separating dot.
  const about = [ageText(ageIn(career.season, player)), height && `${height}&nbsp;cm`];
  const title = translate("Kariyer", "Career");
  const details = translate("Künye", "Details");
  // A free agent gets a dash for his number even if his record still holds one. A missing number
  // or 0 gives a dash as well. The colours come from the club where he is now.
  return `<article class="profile player-back card paper" style="${kitColourVariables(kitOf(club))}">
    <section class="who">
      <b class="number">${(club !== freeAgentClubId && no) || "–"}</b>
      ${backKey()}
      <h1>${nameInTwoLines(player)}</h1>
      <p>${about.filter(Boolean).join(" · ")}</p>
      ${nat ? `<p>${flagMarkup(nat)} ${escapeHtml(countryName(nat))}</p>` : ""}
      <p>${estimatedStarsSvg(abilityStars(caLo), abilityStars(caHi))}</p>
      ${knownClubCrest("crest", club)}
    </section>
    <section class="what">
      <div class="index">${sides}<span class="label">${clubMarkup(club)}</span></div>
      <div class="sheet-of side-by-side">
        <div class="scroll" tabindex="0" aria-label="${title}"><h2 class="heading">${title} <small>${translate("lig maçları", "league games")}</small></h2>${renderCareerTable(career, player, club)}</div>
        <div class="scroll" tabindex="0" aria-label="${details}"><h2 class="heading">${details}</h2>${renderPlayerDetails(career, player, club)}</div>
      </div>
    </section>
  </article>`;
}

/**
 * Exactly one tab is on. The class serves the looks and aria-selected tells the same to screen
 * readers, so both come from one flag.
 */
function sideTabs(isBack: boolean): string {
  const tab = (side: string, label: string, on: boolean): string =>
    `<button type="button" class="tab${on ? " on" : ""}" role="tab" aria-selected="${on}" data-flip="${side}">${label}</button>`;
  return `<div class="tabs" role="tablist">${tab("front", translate("Ön yüz", "Front"), !isBack)}${tab("back", translate("Arka yüz · kariyer", "Back · career"), isBack)}</div>`;
}
