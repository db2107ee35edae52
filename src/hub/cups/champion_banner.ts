import "./cup_results.css";
import { translate } from "../../i18n/translate.ts";
import { confettiMarkup } from "../../markup/confetti.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { type TrophyKind, trophySvg } from "../../markup/trophies.ts";
import type { ClubId } from "../../model/ids.ts";
import { knownClubCrest } from "../frame/crests.ts";

export interface WonCup {
  kind: TrophyKind;
  name: string;
  season: string;
  club: ClubId;
  /** of what; "Winners" otherwise */
  title?: string;
  /** how the final went */
  final: string;
}

/** The whole screen is the manager's: he has won a cup. */
export function renderChampionBanner({ kind, name, season, club, title, final }: WonCup): string {
  return `<div class="banner">
    ${confettiMarkup(36)}
    ${trophySvg(kind, { name, engraved: season })}
    <div>
      ${knownClubCrest("crest", club)}
      <p class="label">${escapeHtml(name)} · ${season}</p>
      <h2>${clubNameMarkup(club)}</h2>
      <p class="won">${title ?? translate("Şampiyon", "Winners")}</p>
      <p>${final}</p>
    </div>
  </div>`;
}
