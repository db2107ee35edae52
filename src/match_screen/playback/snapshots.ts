import type { MatchEngine } from "../../engine/match_engine.ts";
import { moveMatchOfficials, newMatchOfficials } from "../../stadium/officials.ts";
import type { SceneSnapshot } from "../state.ts";
import { interpolateFrame, playerSlots, slotPosition } from "./frame_queries.ts";

/** Where everybody stands in a frame; the officials as if they had had a minute to get there. */
export function snapshotFrame(engine: MatchEngine, index: number): SceneSnapshot {
  const frame = engine.frames[index]!;
  const officials = newMatchOfficials();
  moveMatchOfficials(officials, interpolateFrame(engine, frame, null, 0), 60);
  return { players: Array.from({ length: playerSlots }, (_, slot) => slotPosition(frame, slot)), officials };
}
