import { halfwayX } from "../../engine/constants.ts";
import type { Point } from "../../engine/match_state.ts";
import { clamp } from "../../model/clamp.ts";
import type { OfficialsOverride } from "../../stadium/officials.ts";
import type { MatchRun } from "../state.ts";
import type { PlayedMoment } from "./frame_queries.ts";
import type { StoppageBridge } from "./stoppage.ts";

const override: OfficialsOverride = {};

/** What the decision asks of referee and assistants while it is shown. */
export function officialsOverride({ activeStoppage, shown }: MatchRun): OfficialsOverride | null {
  const decision = activeStoppage?.decision;
  if (!decision || activeStoppage.elapsed > activeStoppage.hold) return null;
  if (!decision.refAt) {
    if (decision.spot) decision.refAt = refereeStandOff(shown, decision.spot, 3.2);
    else if (decision.card && decision.pos) decision.refAt = refereeStandOff(shown, decision.pos, 3);
  }
  override.ref = decision.refAt;
  override.flag =
    decision.kind === "offside" && decision.line !== undefined
      ? { side: decision.line < halfwayX ? 0 : 1, x: decision.line }
      : undefined;
  return override;
}

/** Toward the middle of the pitch, and aside where somebody stands in the way. */
export function refereeStandOff(
  { players }: Pick<PlayedMoment, "players">,
  spot: Point,
  distance: number,
): Point {
  const straight = Math.atan2(34 - spot.y, halfwayX - spot.x);
  let first: Point | null = null;
  for (let turn = 0; turn < 12; turn++) {
    const angle = straight + (turn % 2 ? 1 : -1) * Math.ceil(turn / 2) * (Math.PI / 6);
    const point = {
      x: clamp(spot.x + distance * Math.cos(angle), 0.5, 104.5),
      y: clamp(spot.y + distance * Math.sin(angle), 0.5, 67.5),
    };
    first ??= point;
    if (!players.some((player) => player && Math.hypot(player.x - point.x, player.y - point.y) < 1.5))
      return point;
  }
  return first!;
}

/** Match seconds by which the officials move while the gap is crossed. */
export const officialsSpeed = ({ gap, hold, move }: StoppageBridge): number =>
  Math.max(5, gap / (hold + move));
