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

/** Two light sides, or two of one colour, would look alike: then one shows its other colour. */
export function displayColours({ teams: [home, away] }: Sides): Pair<string> {
  const [first, firstOther] = shownColours(home);
  const [second, secondOther] = shownColours(away);
  const choices: Pair<string>[] = [
    [first, second],
    [first, secondOther],
    [firstOther, second],
    [first, strangeColour],
  ];
  return choices.find(([a, b]) => colourDistance(a, b) >= lookAlike) ?? [first, second];
}

/** The kit's colours that a dark ground does not swallow, the first twice when it is the only one. */
function shownColours({ color, color2 }: { color: string; color2: string }): Pair<string> {
  const bright = [color, color2].map(safeColour).filter((colour) => !isDark(colour));
  const [first = colours.darkKit, second = first] = bright;
  return [first, second];
}

function isDark(colour: string): boolean {
  const [r, g, b] = hexToRgb(colour);
  return (0.299 * r + 0.587 * g + 0.114 * b) / 255 < 0.2;
}
