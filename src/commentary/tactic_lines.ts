import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { roleLibrary } from "../engine/role_library.ts";
import { midSentence } from "../i18n/labels.ts";
import { translateWith } from "../i18n/translate_with.ts";
import {
  balancedSliders,
  presetKeyOrCustom,
  type TacticPresetKey,
  type Tactics,
  tacticPresetName,
  tacticPresets,
} from "../model/tactics.ts";
import { type Composer, countEvents, teamName, tieMargin } from "./composer_state.ts";

/** Goals behind beyond which nobody believes that a side still goes for the match. */
export const mostToChase = 3;

const managerChanges = { "ai-attack": "attack", "ai-allin": "allIn", "ai-defend": "defend" } as const;

/** The name of the preset a side plays by; empty for tactics of its own, and for a balance that says nothing. */
export function namedStyle(tactics: Tactics): string {
  const key = presetKeyOrCustom(tactics);
  return key === "özel taktik" || key === "Dengeli" ? "" : tacticPresetName(key);
}

/**
 * Follows a change from its label, because the engine's own tactics are already those of a later moment.
 * A moved slider is known only to have left its preset.
 */
export function followTactics(tactics: Tactics, { detail = "" }: MatchEvent): void {
  const [kind, value] = detail.split(":");
  if (kind === "role") return;
  if (kind === "preset") Object.assign(tactics, tacticPresets[value as TacticPresetKey] ?? balancedSliders);
  else if (kind === "formation") tactics.formation = value as Tactics["formation"];
  else if (kind === "dshape") tactics.dshape = value === "same" ? undefined : (value as Tactics["dshape"]);
  else tactics.mentality = tactics.pressing = Number.NaN;
}

/** Whether the bench has told the side to attack. */
export const isSentForward = (c: Composer, team: TeamNumber, t: number): boolean =>
  countEvents(
    c,
    t,
    (e) => e.type === "tactic" && e.team === team && /^(ai-a|mentality:\+)/.test(e.detail ?? ""),
  ) > 0;

/** A slider that goes further the same way is no news. */
function isOneMoreStep(c: Composer, { t, team, detail }: MatchEvent, slider: string): boolean {
  const moves = c.engine.events.filter(
    (e) => e.type === "tactic" && e.team === team && e.t < t && e.detail?.startsWith(slider),
  );
  return moves.at(-1)?.detail === detail;
}

/** Tells a change of tactics by its label: "preset:Kontra", "line:+", "role:winger:Can" ... */
export function tacticalChangeLine(c: Composer, change: MatchEvent): string {
  const { team, detail = "" } = change;
  const { picker } = c;
  const { incidents } = c.banks;
  const tm = teamName(c, team);
  const [kind = "", value = "", extra = ""] = detail.split(":");

  if (kind in managerChanges) {
    if (tieMargin(c, team) < -mostToChase) return "";
    const list = managerChanges[kind as keyof typeof managerChanges];
    return picker.pick(incidents[list], { tm });
  }
  if (kind in balancedSliders) {
    if (isOneMoreStep(c, change, `${kind}:`)) return "";
    const list = `${kind}${value === "+" ? "+" : "-"}` as keyof typeof incidents;
    return picker.pick(incidents[list], { tm });
  }
  switch (kind) {
    case "preset":
      return translateWith(
        "{tm} teknik direktörü oyun planını değiştirdi: {plan}.",
        "The {tm} manager changes the game plan: {plan}.",
        { tm, plan: tacticPresetName(value) },
      );
    case "formation":
      return translateWith("{tm} dizilişini {f} olarak değiştirdi.", "{tm} switch to a {f}.", {
        tm,
        f: value,
      });
    case "role": {
      const role = Object.values(roleLibrary).find(({ id }) => id === value);
      if (!role || !extra) return picker.pick(incidents.roles, { tm });
      return picker.pick(incidents.role, { tm, who: extra, role: midSentence(role.name) });
    }
    case "dshape":
      if (value === "same") return picker.pick(incidents.sameShape, { tm });
      return value.startsWith("5")
        ? picker.pick(incidents.backFive, { tm, f: value })
        : picker.pick(incidents.shape, { tm, f: value });
    default:
      return translateWith(
        "{tm} kenardan yeni talimatlar verdi.",
        "{tm} give new instructions from the touchline.",
        { tm },
      );
  }
}
