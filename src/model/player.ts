import type { Attributes } from "./attributes.ts";
import type { Foot } from "./match_team.ts";
import type { PositionCode, PositionGroup } from "./positions.ts";

/** A player of a squad, as world files and packs bring him. */
export interface Player {
  id: number | string;
  name: string;
  short?: string;
  no?: number;
  nat?: string;
  pos: PositionGroup;
  /** main position first */
  roles?: PositionCode[];
  /** 1 to 20 */
  ovr: number;
  born?: number;
  /** centimetres */
  height?: number;
  attrs?: Partial<Attributes>;
  foot?: Foot;
  weak?: number;
  /** potential, 1 to 200 */
  pa?: number;
}
