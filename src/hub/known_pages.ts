/** The pages that the game has: nothing leads to one that it doesn't. */
const known = new Set<string>();

export function knowPages(names: Iterable<string>): void {
  for (const name of names) known.add(name);
}

/** A tab, a full screen, or something else that opens, such as "tactics". */
export const hasPage = (name: string): boolean => known.has(name);
