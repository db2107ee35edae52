import { translate } from "../i18n/translate.ts";
import { detectTacticPreset, type Tactics, tacticPresetName } from "../model/tactics.ts";

/** The formation, with the shape out of possession where that is another one. */
export function formationLabel({ formation, dshape }: Pick<Tactics, "formation" | "dshape">): string {
  return dshape && dshape !== formation ? `${formation} / ${dshape}` : formation;
}

export function tacticStyleName(tactics: Tactics): string {
  const preset = detectTacticPreset(tactics);
  return preset ? tacticPresetName(preset) : translate("özel taktik", "custom tactic");
}
