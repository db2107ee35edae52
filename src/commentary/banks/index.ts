import { currentLanguage } from "../../i18n/language.ts";
import type { banks as turkishBanks } from "./tr/index.ts";

/** A bank with the keys of another, whatever its wording. */
type LikeBank<B> = {
  readonly [K in keyof B]: B[K] extends readonly string[] ? readonly string[] : LikeBank<B[K]>;
};

/**
 * What the two voices say: `pundit` his analysis; `booth` the two together, and the commentator's frame; `play` open
 * play; `stoppages` set pieces, fouls, cards, substitutions; `fragments` what templates of the others insert.
 */
export type CommentaryBanks = LikeBank<typeof turkishBanks>;

const loaded = new Map<"tr" | "en", CommentaryBanks>();

/** The English lines also serve the languages that translate them. */
const spokenBank = () => (currentLanguage() === "tr" ? "tr" : "en");

/** To be waited for before the first commentary is made. */
export async function loadCommentaryBanks(): Promise<void> {
  const spoken = spokenBank();
  const { banks } = await (spoken === "tr" ? import("./tr/index.ts") : import("./en/index.ts"));
  loaded.set(spoken, banks);
}

export function commentaryBanksFor(): CommentaryBanks {
  return loaded.get(spokenBank())!;
}
