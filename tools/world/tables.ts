/*
 * Reads tab-separated tables from the world folder and turns them into rows keyed by column name.
 * Each line carries its file and number from the first split on, so that a complaint can point at
 * it. Faulty rows are reported and left out, so a caller must look at the complaints before using
 * the rows.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";

/**
 * Resolved from this module's own place, so the working directory does not matter.
 */
export const sourceFolder = fileURLToPath(new URL("../../world", import.meta.url));

/** Takes down what is wrong in the sources; nothing is built until the list is empty. */
export type Complain = (place: string, reason: string) => void;

export interface TableRow<Column extends string> {
  /** file and line, for complaints */
  place: string;
  cells: Record<Column, string>;
}

export interface SourceLine {
  /** file and line, for complaints */
  place: string;
  text: string;
}

export function readLines(file: string): SourceLine[] {
  return splitLines(`world/${file}`, readFileSync(join(sourceFolder, file), "utf8"));
}

export function splitLines(file: string, text: string): SourceLine[] {
  // Lines are numbered before the empty ones go: the third line stays 3 even if the second is
  // empty.
  return text
    .split("\n")
    .map((line, i) => ({ place: `${file}:${i + 1}`, text: line }))
    .filter((line) => line.text !== "");
}

export function readTable<Column extends string>(
  file: string,
  columns: readonly Column[],
  complain: Complain,
): TableRow<Column>[] {
  return parseTable(readLines(file), columns, complain);
}

export function parseTable<Column extends string>(
  [head, ...lines]: readonly SourceLine[],
  columns: readonly Column[],
  complain: Complain,
): TableRow<Column>[] {
  // Names and order must both match, since cells are later assigned to columns by position.
  if (head?.text !== columns.join("\t")) {
    complain(
      head?.place ?? "an empty table",
      `the first line must be, with tabs between: ${columns.join(" ")}`,
    );
    return [];
  }
  const rows: TableRow<Column>[] = [];
  for (const { place, text } of lines) {
    const values = text.split("\t");
    if (values.length !== columns.length) {
      complain(place, `${values.length} cells where ${columns.length} are needed`);
    } else if (values.some((value) => value !== value.trim())) {
      complain(place, "a cell begins or ends with a blank");
    } else {
      const cells = Object.fromEntries(columns.map((column, i) => [column, values[i]!]));
      rows.push({ place, cells: cells as Record<Column, string> });
    }
  }
  return rows;
}
