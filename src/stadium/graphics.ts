/*
 * Decides how finely and how often the game is drawn. A stored choice wins; "auto" is turned into
 * a quality from the facts of the device, and the quality then sets the limits for pixel ratio and
 * frame rate. Choice and detected quality are remembered in the module, so asking again for every
 * drawing is cheap.
 */
import { translate } from "../i18n/translate.ts";
import { readSetting, writeSetting } from "../model/settings.ts";
import { type DeviceFacts, deviceFacts, devicePixelRatio } from "../platform/device.ts";

type GfxQuality = "high" | "mid" | "low";
export type GfxChoice = GfxQuality | "auto";

export const gfxChoices: readonly GfxChoice[] = ["auto", "high", "mid", "low"];

const settingKey = "marvane.gfx";

/**
 * The pixel ratio is a ceiling, not a target: at "mid" a screen of ratio 3 is drawn at 2, one of
 * ratio 1 stays at 1.
 */
const qualities: Record<GfxQuality, { pixelRatio: number; framesPerSecond: number }> = {
  high: { pixelRatio: 3, framesPerSecond: 120 },
  mid: { pixelRatio: 2, framesPerSecond: 60 },
  low: { pixelRatio: 1.5, framesPerSecond: 30 },
};

/** Gigabytes and processors taken for a browser that tells neither. */
const untold = 4;

/**
 * Null until first asked for; from then on the stored setting is not read again.
 */
let chosen: GfxChoice | null = null;
let detected: GfxQuality | null = null;

export function storedGfxQuality(): GfxChoice {
  if (!chosen) {
    const stored = readSetting(settingKey);
    // A stored value that is not among the choices counts as "auto".
    chosen = gfxChoices.find((choice) => choice === stored) ?? "auto";
  }
  return chosen;
}

export function setGfxQuality(quality: GfxChoice): void {
  writeSetting(settingKey, quality);
  chosen = quality;
  // Makes the next "auto" look at the device afresh.
  detected = null;
}

export function effectiveGfxQuality(): GfxQuality {
  const choice = storedGfxQuality();
  if (choice !== "auto") return choice;
  detected ??= qualityForDevice(deviceFacts());
  return detected;
}

export function qualityForDevice(facts: DeviceFacts | null): GfxQuality {
  if (!facts) return "high";
  // an iPad calls itself a desktop Mac
  if (/iPad|iPhone|iPod/.test(facts.agent) || (facts.platform === "MacIntel" && facts.touchPoints > 1)) {
    return "mid";
  }
  const memory = facts.memory ?? untold;
  const processors = facts.processors ?? untold;
  // The weaker of the two decides: 8 GB with 4 processors is "low", 6 GB with 8 is "mid". A
  // browser that hides its processors counts as having 4 and so gets "low" whatever its memory.
  if (memory <= 3 || processors <= 4) return "low";
  return memory <= 6 || processors <= 6 ? "mid" : "high";
}

/** Device pixels to a page pixel for the drawing canvases. */
export const renderPixelRatio = (): number =>
  Math.min(devicePixelRatio(), qualities[effectiveGfxQuality()].pixelRatio);

export const frameRateCap = (): number => qualities[effectiveGfxQuality()].framesPerSecond;

/** The choice and what it means for the phone. */
export function gfxQualityLabel(choice: GfxChoice): [label: string, hint: string] {
  switch (choice) {
    case "auto":
      return [
        translate("Otomatik", "Automatic"),
        translate("cihazına göre seçilir", "chosen for your device"),
      ];
    case "high":
      return [
        translate("Yüksek", "High"),
        translate("tam keskinlik, bütün efektler", "full sharpness, every effect"),
      ];
    case "mid":
      return [
        translate("Dengeli", "Balanced||picture quality"),
        translate("keskin ve akıcı", "sharp and smooth"),
      ];
    case "low":
      return [
        translate("Pil dostu", "Battery saver"),
        translate("daha az ısınır, pili az yer", "runs cooler, saves battery"),
      ];
  }
}
