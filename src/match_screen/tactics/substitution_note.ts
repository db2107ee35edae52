import type { MatchState, TeamNumber } from "../../engine/match_state.ts";
import { maxSubWindows, periodStart } from "../../engine/substitutions.ts";
import { translate } from "../../i18n/translate.ts";

/** When a change asked for now would be made; nothing while there is nothing to know. */
export function substitutionNote(engine: MatchState, team: TeamNumber, isPending: boolean): string {
  if (engine.so) {
    return translate("Seri penaltılarda oyuncu değiştirilemez.", "No substitutions during the shoot-out.");
  }
  if (areWindowsUsedUp(engine, team)) {
    return hasBreakAhead(engine)
      ? translate(
          "Oyunu durdurma hakların bitti: hakem bir sonraki araya kadar değişiklik yaptırmaz.",
          "You've used up your stoppages: the referee will turn down any change until the next break.",
        )
      : translate(
          "Oyunu durdurma hakların bitti: hakem artık değişiklik yaptırmaz.",
          "You've used up your stoppages: the referee will turn down any further change.",
        );
  }
  if (!isPending) return "";
  return translate(
    "Değişiklik top oyun dışına çıkınca yapılır.",
    "The substitution is made at the next stoppage.",
  );
}

/** A further change is dropped at the dead ball, unless it still joins the last ones. */
function areWindowsUsedUp(engine: MatchState, team: TeamNumber): boolean {
  const windows = engine.subWindows[team];
  const atBreak = engine.half > 1 && engine.t - periodStart(engine) < 5;
  const joinsLast = engine.setup !== null && engine.t - windows.at(-1)! <= 30;
  return windows.length >= maxSubWindows(engine) && !atBreak && !joinsLast;
}

const hasBreakAhead = ({ half, knockout }: MatchState): boolean =>
  half === 1 || half === 3 || (half === 2 && knockout !== null);
