import type { Money } from "../../model/ids.ts";
import type { CupRoundKey } from "../records.ts";

/** For winning a tie of the round. */
export const cupPrizeMoney: Readonly<Record<CupRoundKey, Money>> = {
  q: 0.01,
  r1: 0.02,
  r2: 0.03,
  r3: 0.04,
  r4: 0.06,
  r5: 0.1,
  r16: 0.18,
  qf: 0.3,
  sf: 0.55,
  final: 2.2,
};

/** For taking part in the super cup, and for winning it. */
export const superCupMoney: Readonly<Record<"play" | "win", Money>> = { play: 0.25, win: 0.75 };

/** How much of a crowd a round draws. */
export const cupRoundWeight: Readonly<Record<CupRoundKey, number>> = {
  q: 0.3,
  r1: 0.35,
  r2: 0.4,
  r3: 0.45,
  r4: 0.5,
  r5: 0.6,
  r16: 0.7,
  qf: 0.85,
  sf: 1,
  final: 1,
};
