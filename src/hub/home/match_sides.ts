import { translate } from "../../i18n/translate.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { kitColourVariables } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { type Kit, resolveKitClash } from "../../model/kits.ts";

/** A club as cards, lists and tables show it. */
export interface ClubChip {
  id: ClubId;
  name: string;
  colors: Kit;
}

export function clubChip(id: ClubId): ClubChip {
  const club = findClub(id);
  return { id, name: club?.name ?? id, colors: club?.colors ?? ["#333333", "#eeeeee"] };
}

/** Null for a neutral one. */
export function venueName(home: boolean | null): string {
  if (home === null) return translate("Tarafsız saha", "Neutral venue");
  return home ? translate("İç saha", "Home") : translate("Deplasman", "Away");
}

/** The styles of two plates that face each other: the away side changes when its colours are too close. */
export function cardKitVariables(home: Kit, away: Kit): [home: string, away: string] {
  const kits = resolveKitClash(home, away);
  return [kitColourVariables(kits.home), kitColourVariables(kits.away)];
}

/** Pixels. */
export const smallestName = 12;

export function fitCardClubNames(root: HTMLElement): void {
  fitTextToWidth(root.querySelectorAll<HTMLElement>(".duel .plate b"), smallestName, true);
}
