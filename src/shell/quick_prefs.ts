import { browserNation } from "../i18n/countries.ts";
import { type BuiltInClub, findClub } from "../model/club_registry.ts";
import { isColour } from "../model/colours.ts";
import { readSetting, writeSetting } from "../model/settings.ts";
import { leagueClubs, type PlayableCountry, playableCountries } from "../world_data/playable_countries.ts";

/** What is remembered from one quick match to the next. Other versions may have stored more. */
export interface QuickMatchPrefs extends Record<string, unknown> {
  /** the user's club */
  home?: string;
  /** its record, for a club that the next start doesn't know yet */
  homeClub?: BuiltInClub;
}

const prefsKey = "marvane.prefs.v1";

/** Nothing where the stored text is not what was written. */
export function readPrefs(): QuickMatchPrefs {
  let stored: unknown;
  try {
    stored = JSON.parse(readSetting(prefsKey) ?? "{}");
  } catch {
    return {};
  }
  if (typeof stored !== "object" || stored === null || Array.isArray(stored)) return {};
  const { home, homeClub, ...others } = stored as Record<string, unknown>;
  return {
    ...others,
    ...(typeof home === "string" && { home }),
    ...(isClub(homeClub) && { homeClub }),
  };
}

export function writePrefs(prefs: QuickMatchPrefs): void {
  writeSetting(prefsKey, JSON.stringify(prefs));
}

function isClub(value: unknown): value is BuiltInClub {
  const { id, name, short, city, colors, level } = Object(value);
  return (
    [id, name, short, city].every((text) => typeof text === "string") &&
    Number.isFinite(level) &&
    Array.isArray(colors) &&
    colors.length === 2 &&
    colors.every(isColour)
  );
}

/** The club that a quick match begins with. */
export const preferredHomeClub = (): BuiltInClub => chosenHomeClub() ?? defaultHomeClub();

/** The user's last one. */
export function chosenHomeClub(): BuiltInClub | undefined {
  const { home, homeClub } = readPrefs();
  return findClub(home) ?? (homeClub?.id === home ? homeClub : undefined);
}

/** The strongest club of the user's country, as far as the world is loaded. */
export function defaultHomeClub(): BuiltInClub {
  const [first, ...others] = leagueClubs(localeCountry().leagues[0]);
  return others.reduce((best, club) => (club.level > best.level ? club : best), first!);
}

/** The country of the user's device when it can be played, else the best one that can. */
export function localeCountry(): PlayableCountry {
  const countries = playableCountries();
  const nation = browserNation()?.toLowerCase();
  return countries.find(({ id }) => id === nation) ?? countries[0]!;
}
