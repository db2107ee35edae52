import type { MatchState, Pair, TeamNumber } from "../../engine/match_state.ts";
import { safeColour } from "../../markup/markup.ts";
import { colourDistance, hexToRgb } from "../../model/colours.ts";
import { colours } from "../../styles/colours.ts";

type Sides = Pick<MatchState, "teams">;

/** Under this distance two bars, or two names underlined, look alike. */
const lookAlike = 90;
const strangeColour = "#f2c94c";

/** A side's kit colour in bars, charts and legends; dark kits, which a dark ground would swallow, are light grey. */
export const teamDisplayColour = (sides: Sides, team: TeamNumber): string => displayColours(sides)[team];

/** A navy kit against a white one would give two light sides: then one shows its second colour. */
export function displayColours({ teams: [home, away] }: Sides): Pair<string> {
  const kits: Pair<string> = [onDarkGround(home.color), onDarkGround(away.color)];
  const seconds: Pair<string>[] = [
    [kits[0], safeColour(away.color2)],
    [safeColour(home.color2), kits[1]],
  ];
  // the side that does not show its kit's colour anyway gives way first
  if (isDark(safeColour(home.color))) seconds.reverse();
  const choices = [kits, ...seconds, [kits[0], strangeColour] satisfies Pair<string>];
  return choices.find(([a, b]) => !isDark(a) && !isDark(b) && colourDistance(a, b) >= lookAlike) ?? kits;
}

function onDarkGround(kitColour: string): string {
  const colour = safeColour(kitColour);
  return isDark(colour) ? colours.darkKit : colour;
}

function isDark(colour: string): boolean {
  const [r, g, b] = hexToRgb(colour);
  return (0.299 * r + 0.587 * g + 0.114 * b) / 255 < 0.2;
}
