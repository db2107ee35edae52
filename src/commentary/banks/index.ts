import { currentLanguage } from "../../i18n/language.ts";
import { A as enA } from "./en/a.ts";
import { B as enB } from "./en/b.ts";
import { C as enC } from "./en/c.ts";
import { G as enG } from "./en/g.ts";
import { P as enP } from "./en/p.ts";
import { PARTS as enParts } from "./en/parts.ts";
import { S as enS } from "./en/s.ts";
import { A as trA } from "./tr/a.ts";
import { B as trB } from "./tr/b.ts";
import { C as trC } from "./tr/c.ts";
import { G as trG } from "./tr/g.ts";
import { P as trP } from "./tr/p.ts";
import { PARTS as trParts } from "./tr/parts.ts";
import { S as trS } from "./tr/s.ts";

/** A bank with the keys of another, whatever its wording. */
type LikeBank<B> = {
  readonly [K in keyof B]: B[K] extends readonly string[] ? readonly string[] : LikeBank<B[K]>;
};

export interface CommentaryBankGroup {
  /** the pundit's analysis */
  A: LikeBank<typeof trA>;
  /** the two voices together, and the commentator's frame */
  B: LikeBank<typeof trB>;
  /** chances and saves */
  C: LikeBank<typeof trC>;
  /** goals */
  G: LikeBank<typeof trG>;
  /** open play */
  P: LikeBank<typeof trP>;
  /** set pieces, fouls, cards, substitutions */
  S: LikeBank<typeof trS>;
  /** fragments that templates of the others insert */
  PARTS: LikeBank<typeof trParts>;
}

export const commentaryBanksTr: CommentaryBankGroup = {
  A: trA,
  B: trB,
  C: trC,
  G: trG,
  P: trP,
  S: trS,
  PARTS: trParts,
};
export const commentaryBanksEn: CommentaryBankGroup = {
  A: enA,
  B: enB,
  C: enC,
  G: enG,
  P: enP,
  S: enS,
  PARTS: enParts,
};

/** The English lines also serve the languages that translate them. */
export function commentaryBanksFor(): CommentaryBankGroup {
  return currentLanguage() === "tr" ? commentaryBanksTr : commentaryBanksEn;
}
