import { makeTranslatedObject } from "../i18n/translate.ts";

export type AttackingFormation = "4-4-2" | "4-3-3" | "4-2-3-1" | "3-5-2";
export type DefensiveShape = "4-4-2" | "4-1-4-1" | "4-4-1-1" | "5-3-2" | "5-4-1";
export type TacticPresetKey = "Tiki-taka" | "Gegenpress" | "Kontra" | "Otobüs" | "Kanat oyunu";

export const tacticSliders = ["mentality", "pressing", "line", "width", "tempo", "directness"] as const;

/** Each runs from 0 to 1. */
export type TacticSliders = Record<(typeof tacticSliders)[number], number>;

/** How a side plays. */
export interface Tactics extends TacticSliders {
  formation: AttackingFormation;
  /** the shape out of possession; absent: the attacking one */
  dshape?: DefensiveShape | undefined;
  /** a player-role id for each slot; null: chosen automatically */
  roles?: (string | null)[] | undefined;
}

/** Names its shape even when it has none, so that a preset laid over other tactics clears theirs. */
export interface TacticPreset extends TacticSliders {
  formation: AttackingFormation;
  dshape: DefensiveShape | undefined;
}

export const balancedSliders: Readonly<TacticSliders> = {
  mentality: 0.5,
  pressing: 0.5,
  line: 0.5,
  width: 0.5,
  tempo: 0.5,
  directness: 0.4,
};

export const tacticPresets: Readonly<Record<TacticPresetKey, Readonly<TacticPreset>>> = {
  "Tiki-taka": {
    formation: "4-3-3",
    dshape: "4-1-4-1",
    mentality: 0.6,
    pressing: 0.75,
    line: 0.65,
    width: 0.6,
    tempo: 0.55,
    directness: 0.2,
  },
  Gegenpress: {
    formation: "4-2-3-1",
    dshape: "4-4-2",
    mentality: 0.7,
    pressing: 0.95,
    line: 0.85,
    width: 0.5,
    tempo: 0.85,
    directness: 0.5,
  },
  Kontra: {
    formation: "4-4-2",
    dshape: undefined,
    mentality: 0.3,
    pressing: 0.3,
    line: 0.2,
    width: 0.45,
    tempo: 0.85,
    directness: 0.85,
  },
  Otobüs: {
    formation: "4-4-2",
    dshape: undefined,
    mentality: 0.05,
    pressing: 0.1,
    line: 0,
    width: 0.25,
    tempo: 0.45,
    directness: 0.75,
  },
  "Kanat oyunu": {
    formation: "4-4-2",
    dshape: undefined,
    mentality: 0.55,
    pressing: 0.5,
    line: 0.5,
    width: 0.95,
    tempo: 0.6,
    directness: 0.45,
  },
};

/** The order of the table, from which presets are also drawn. */
export const tacticPresetKeys = Object.keys(tacticPresets) as TacticPresetKey[];

/** The preset that the tactics are equal to; "Dengeli" for balanced sliders in any formation. */
export function detectTacticPreset(tactics: Tactics): TacticPresetKey | "Dengeli" | undefined {
  const preset = tacticPresetKeys.find((key) => {
    const { formation, dshape } = tacticPresets[key];
    return (
      formation === tactics.formation && dshape === tactics.dshape && sameSliders(tacticPresets[key], tactics)
    );
  });
  return preset ?? (sameSliders(balancedSliders, tactics) ? "Dengeli" : undefined);
}

function sameSliders(a: TacticSliders, b: TacticSliders): boolean {
  return tacticSliders.every((slider) => a[slider] === b[slider]);
}

export function presetKeyOrCustom(tactics: Tactics): string {
  return detectTacticPreset(tactics) ?? "özel taktik";
}

const presetNames: Readonly<Record<string, string>> = makeTranslatedObject(
  {
    Dengeli: "Dengeli",
    "Tiki-taka": "Tiki-taka",
    Gegenpress: "Gegenpress",
    "Kanat oyunu": "Kanat oyunu",
    Kontra: "Kontra",
    Otobüs: "Otobüs",
    "özel taktik": "özel taktik",
  },
  {
    Dengeli: "Balanced",
    "Tiki-taka": "Tiki-taka",
    Gegenpress: "Gegenpress",
    "Kanat oyunu": "Wing play",
    Kontra: "Counter-attack",
    Otobüs: "Park the bus",
    "özel taktik": "Custom",
  },
);

/** A key that nobody knows is shown as it is. */
export function tacticPresetName(key: string): string {
  return Object.hasOwn(presetNames, key) ? presetNames[key]! : key;
}
