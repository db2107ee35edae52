import { shootoutStartTime } from "../engine/match_clock.ts";
import type { MatchState, TeamNumber } from "../engine/match_state.ts";
import { maxSubWindows, periodStart } from "../engine/substitutions.ts";
import { translate } from "../i18n/translate.ts";
import { tacticsScreenState as state } from "./screen_state.ts";
import type { TacticsView } from "./view.ts";

/** When a change would be made; nothing while none is on the way. */
export function substitutionNote(view: TacticsView): string {
  const { engine, options, pending } = view;
  if (pending.size === 0 && state.selectedOutPlayerId === null) return "";
  if (isShootoutOn(view)) {
    return translate("Seri penaltılarda oyuncu değiştirilemez.", "No substitutions during the shoot-out.");
  }
  if (areWindowsUsedUp(engine, options.team)) {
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
  if (pending.size === 0) return "";
  return translate(
    "Değişiklik top oyun dışına çıkınca yapılır.",
    "The substitution is made at the next stoppage.",
  );
}

/** Why the engine, which is ahead of the screen, refused a change; what has happened there stays untold. */
export function refusalText({ pending }: TacticsView, leavingId: number): string {
  return pending.has(leavingId)
    ? translate("Bu oyuncu zaten çıkıyor.", "He is already coming off.")
    : translate(
        "Bu değişiklik için geç kaldın: oyun ilerledi.",
        "Too late for this change: play has moved on.",
      );
}

/** Asked of the screen's time: the engine may be at the penalties already. */
export const isShootoutOn = ({ engine, at }: TacticsView): boolean => shootoutStartTime(engine) <= at;

/** A further change is dropped at the dead ball, unless it still joins the last ones. */
function areWindowsUsedUp(engine: MatchState, team: TeamNumber): boolean {
  const windows = engine.subWindows[team];
  const atBreak = engine.half > 1 && engine.t - periodStart(engine) < 5;
  const joinsLast = engine.setup !== null && engine.t - windows.at(-1)! <= 30;
  return windows.length >= maxSubWindows(engine) && !atBreak && !joinsLast;
}

const hasBreakAhead = ({ half, knockout }: MatchState): boolean =>
  half === 1 || half === 3 || (half === 2 && knockout !== null);
