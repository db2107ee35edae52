export type BankKey = "A" | "B" | "C" | "G" | "P" | "S" | "PARTS";

/** Template texts of one situation. */
export type BankLeaf = readonly string[];
export type Bank = { readonly [key: string]: BankLeaf | { readonly [subKey: string]: BankLeaf } };
