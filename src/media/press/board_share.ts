import type { Career } from "../../career/career.ts";
import { clamp } from "../../model/clamp.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { toThousandths } from "../dressing_room/people.ts";
import { applyEffectBundle, type EffectBundle } from "../effects.ts";
import { ensurePress } from "./state.ts";

/** The board listens to results: words move it by so many points a season at most, either way. */
const mostPerSeason = 15;

/** What is left of an answer's effect on the board. */
export function boardHears({ press, club }: Pick<Career, "press" | "club">, points = 0): number {
  const { patience } = clubFinanceProfile(club);
  const so = press?.board ?? 0;
  return toThousandths((clamp(so + points / patience, -mostPerSeason, mostPerSeason) - so) * patience);
}

/** What is said in public goes through here. */
export function applyPublicEffects(career: Career, fx: EffectBundle, rival?: ClubId): void {
  const press = ensurePress(career);
  const board = boardHears(career, fx.board);
  press.board = toThousandths((press.board ?? 0) + board / clubFinanceProfile(career.club).patience);
  applyEffectBundle(career, { ...fx, board }, rival);
}
