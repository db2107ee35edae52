import type { MatchState, Pair, TeamNumber } from "../../engine/match_state.ts";
import { safeColour } from "../../markup/markup.ts";
import { colourDistance, hexToRgb } from "../../model/colours.ts";
import { colours } from "../../styles/colours.ts";

type Sides = Pick<MatchState, "teams">;

/** Under this distance two bars, or two names underlined, look alike. */
const lookAlike = 90;
const strangeColour = "#f2c94c";

/** The colour by which a side is known in bars, charts and legends. */
export const teamDisplayColour = (sides: Sides, team: TeamNumber): string => displayColours(sides)[team];

/**
 * Whoever plays in a colour keeps it, the home side first. Where the other one looks like it, it takes the next: two
 * light sides, or a dark kit whose second colour is what the opponents wear.
 */
export function displayColours({ teams }: Sides): Pair<string> {
  const [home, away] = teams;
  const keeps = isDark(safeColour(home.color)) && !isDark(safeColour(away.color)) ? 1 : 0;
  const [first, second] = keeps === 0 ? [home, away] : [away, home];
  const [kept = colours.darkKit] = shownColours(first);
  const choices = [...shownColours(second), colours.darkKit, strangeColour];
  const other = choices.find((colour) => colourDistance(kept, colour) >= lookAlike) ?? strangeColour;
  return keeps === 0 ? [kept, other] : [other, kept];
}

/** The kit's colours that a dark ground does not swallow. */
const shownColours = ({ color, color2 }: { color: string; color2: string }): string[] =>
  [color, color2].map(safeColour).filter((colour) => !isDark(colour));

function isDark(colour: string): boolean {
  const [r, g, b] = hexToRgb(colour);
  return (0.299 * r + 0.587 * g + 0.114 * b) / 255 < 0.2;
}
