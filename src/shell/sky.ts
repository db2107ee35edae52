import { clamp } from "../model/clamp.ts";

/** The weather over the menu's stadium: 0 sunny glow, 1 clear, 2 clouds, 3 rain, 4 storm. */
export const skyState = { sky: 1 };

export function setSkyMood(mood: number): void {
  skyState.sky = clamp(mood, 0, 4);
}

/** The less the board believes in the manager (0 to 100), the darker. */
export const skyMoodForConfidence = (confidence: number): number =>
  confidence >= 80 ? 0 : confidence >= 60 ? 1 : confidence >= 40 ? 2 : confidence >= 20 ? 3 : 4;
