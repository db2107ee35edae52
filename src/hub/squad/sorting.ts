import { languageTag } from "../../i18n/language.ts";

/** By which column a table is sorted; 1 is ascending. */
export interface SortState<Key extends string = string> {
  key: Key;
  direction: 1 | -1;
}

/** After a tap on a column's head. With `allowNone` the third tap on it leads back to the table's own grouping. */
export function nextSortState<Key extends string>(
  current: SortState<Key> | undefined,
  key: Key,
  usual: SortState["direction"],
  allowNone = false,
): SortState<Key> | undefined {
  if (current?.key !== key) return { key, direction: usual };
  if (allowNone && current.direction !== usual) return undefined;
  return { key, direction: current.direction === 1 ? -1 : 1 };
}

export function makeSortComparator<Row>(
  sortValue: (row: Row) => number | string,
  direction: SortState["direction"],
): (a: Row, b: Row) => number {
  const { compare } = new Intl.Collator(languageTag(), { sensitivity: "base" });
  return (a, b) => {
    const [left, right] = [sortValue(a), sortValue(b)];
    const isNumeric = typeof left === "number" && typeof right === "number";
    return direction * (isNumeric ? left - right : compare(String(left), String(right)));
  };
}

/** `action` is the data attribute that the page listens to, without "data-". */
export function sortableHeaderCell(
  action: string,
  key: string,
  label: string,
  current: SortState | undefined,
  classes = "",
  title = "",
): string {
  const isSorted = current?.key === key;
  const sort = isSorted ? (current.direction === 1 ? "ascending" : "descending") : "none";
  return `<th class="${classes}" aria-sort="${sort}"><button type="button" data-${action}="${key}"${title && ` title="${title}"`}>${label}</button></th>`;
}
