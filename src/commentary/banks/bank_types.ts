/**
 * Names the commentary banks and fixes the readonly shape their template lists must have.
 */
export type BankKey = "pundit" | "booth" | "chances" | "goals" | "play" | "stoppages" | "fragments";

/** Template texts of one situation. */
export type BankLeaf = readonly string[];
/**
 * An entry is either a flat list, such as ASK in booth, or one further level of named lists, such
 * as ASK_ON with its poss and shots; a third level does not fit.
 */
export type Bank = { readonly [key: string]: BankLeaf | { readonly [subKey: string]: BankLeaf } };
