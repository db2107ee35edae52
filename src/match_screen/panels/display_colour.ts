import type { MatchState, TeamNumber } from "../../engine/match_state.ts";
import { hexToRgb } from "../../model/colours.ts";
import { safeColour } from "../../model/markup.ts";
import { colours } from "../../styles/colours.ts";

/** A side's kit colour in bars, charts and legends; dark kits, which a dark ground would swallow, are light grey. */
export function teamDisplayColour({ teams }: Pick<MatchState, "teams">, team: TeamNumber): string {
  const colour = safeColour(teams[team].color);
  const [r, g, b] = hexToRgb(colour);
  return (0.299 * r + 0.587 * g + 0.114 * b) / 255 < 0.2 ? colours.darkKit : colour;
}
