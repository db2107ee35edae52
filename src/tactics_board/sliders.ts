/*
 * Gives the tactic sliders their words: a title, a label for each end and a phrase for the value
 * between them. The labels from sliderTexts are what sliderWording expects as low and high, as the
 * slider preview in taps.ts passes them. Two lists split the sliders between the phases with and
 * without the ball.
 */
import { lowerCase } from "../i18n/labels.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import type { TacticSliders } from "../model/tactics.ts";

export type SliderKey = keyof TacticSliders;

export const attackPhaseSliders: readonly SliderKey[] = ["mentality", "width", "tempo", "directness"];
export const defencePhaseSliders: readonly SliderKey[] = ["pressing", "line"];

export interface SliderTexts {
  title: string;
  low: string;
  high: string;
}

export function sliderTexts(key: SliderKey): SliderTexts {
  // There is no default, so under strict checks a key added to TacticSliders fails to compile
  // until it has its texts here.
  switch (key) {
    case "mentality":
      return {
        title: translate("Mentalite", "Mentality"),
        low: translate("Temkinli", "Cautious"),
        high: translate("Hücumcu", "Attacking||mentality"),
      };
    case "pressing":
      return {
        title: translate("Pres", "Pressing"),
        low: translate("Geride bekle", "Passive"),
        high: translate("Önde bas", "High press"),
      };
    case "line":
      return {
        title: translate("Savunma hattı", "Defensive line"),
        low: translate("Derin", "Deep"),
        high: translate("Yüksek", "High"),
      };
    case "width":
      return {
        title: translate("Genişlik", "Width"),
        low: translate("Dar", "Narrow"),
        high: translate("Geniş", "Wide"),
      };
    case "tempo":
      return {
        title: translate("Tempo", "Tempo"),
        low: translate("Sakin", "Patient"),
        high: translate("Hızlı", "Quick"),
      };
    case "directness":
      return {
        title: translate("Pas oyunu", "Passing"),
        low: translate("Kısa", "Short||passing"),
        high: translate("Direkt", "Direct"),
      };
  }
}

/** A slider's value in words. */
export function sliderWording(value: number, low: string, high: string): string {
  // The ends are tested first, so the wider tests below see just what is left. For Deep and High,
  // 0.2 reads Deep, 0.3 fairly deep, 0.4 to 0.6 balanced, 0.7 fairly high and 0.8 High.
  if (value <= 0.2) return low;
  if (value >= 0.8) return high;
  if (value < 0.4) return fairly(lowerCase(low));
  if (value > 0.6) return fairly(lowerCase(high));
  return translate("dengeli", "balanced");
}

const fairly = (word: string): string => translateWith("biraz {word}", "fairly {word}", { word });
