/*
 * Builds the pieces of text and markup that show a draw: the name of a pot, the code of a club's
 * country and the slip for one opponent. The slip takes its country code from the same function
 * that is exported for use on its own.
 */
import { countryOfForeignClubId } from "../../competitions/club_countries.ts";
import type { PhaseOpponent } from "../../competitions/europe/standing.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup } from "../../markup/markup.ts";
import type { ClubId } from "../../model/ids.ts";
import { knownClubCrest } from "../frame/crests.ts";

/**
 * Pots are counted from 0, so pot 0 reads "Pot 1".
 */
export const potLabel = (pot: number): string => translateWith("{n}. torba", "Pot {n}", { n: pot + 1 });

export const clubCountryCode = (club: ClubId): string => countryOfForeignClubId(club).toUpperCase();

/** Folded until the club is drawn. */
export function opponentSlip({ club, home, day }: PhaseOpponent, isDrawn: boolean): string {
  const [letter, venue] = home
    ? [translate("Ev", "H"), translate("evimizde", "at home")]
    : [translate("Dep", "A||away"), translate("deplasmanda", "away")];
  // Until the draw, the markup holds just the venue; club, country and matchday are absent, not
  // merely hidden.
  if (!isDrawn) return `<p class="slip" title="${venue}">${letter}</p>`;
  const matchday = translateWith("{n}. maç", "matchday {n}", { n: day });
  return `<p class="slip paper">${knownClubCrest("crest", club)}<span><span class="cut">${clubNameMarkup(club)}</span><small>${clubCountryCode(club)} · ${matchday}</small></span><b class="where" title="${venue}">${letter}</b></p>`;
}
