/*
 * Renders the celebration banner for a cup that has been won, with trophy, crest, club name and
 * one sentence about the final. The caller hands over the final with its home side first, and
 * howItWent retells it from the winner's side.
 */
import "./cup_results.css";
import type { Score } from "../../competitions/records.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { confettiMarkup } from "../../markup/confetti.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { type TrophyKind, trophySvg } from "../../markup/trophies.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { swapped } from "./cup_ties.ts";

export interface WonCup {
  kind: TrophyKind;
  name: string;
  season: string;
  club: ClubId;
  /** of what; "Winners" otherwise */
  title?: string;
  final: PlayedFinal;
}

/**
 * Extra time and penalties may be passed as undefined, so a caller can hand on a tie's fields as
 * they are.
 */
interface PlayedFinal {
  home: ClubId;
  away: ClubId;
  score: Readonly<Score>;
  extra?: boolean | undefined;
  pens?: Readonly<Score> | undefined;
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
      <p>${howItWent(final, club)}</p>
    </div>
  </div>`;
}

/** "Beat Goztepe 2-1 in the final · after extra time" */
function howItWent({ home, away, score, extra, pens }: PlayedFinal, club: ClubId): string {
  // The winner's goals come first: an away win by 1-2 reads 2-1. A club that is not the home side
  // is taken to be the away side, for the penalties too.
  const fromOurs = (pair: Readonly<Score>): string => joinScore(...(home === club ? pair : swapped(pair)));
  const beaten = translateWith("Finalde {opponent} {score}", "Beat {opponent} {score} in the final", {
    opponent: getClubName(home === club ? away : home),
    score: fromOurs(score),
  });
  // Penalties are checked first, so a shoot-out final does not also mention extra time.
  const ending = pens
    ? ` · ${translate("penaltılar", "penalties")} ${fromOurs(pens)}`
    : extra
      ? ` · ${translate("uzatmalarda", "after extra time")}`
      : "";
  return escapeHtml(beaten) + ending;
}
