import { hashString } from "../model/hashes.ts";
import { readKey, writeKey } from "../platform/key_value.ts";

/** The templates drawn, as short marks, the latest last. */
export type HeardTemplates = Set<string>;

export const templateMark = (template: string): string => hashString(template).toString(36);

const heardKey = "marvane.heard";

let heardLately: HeardTemplates | undefined;

/** Kept from match to match, so that the next one sounds new, whether it is seen or only heard. */
export function templatesHeardLately(): HeardTemplates {
  heardLately ??= new Set(readKey(heardKey)?.match(/[0-9a-z]+/g));
  return heardLately;
}

/** A restart must not bring all the old lines back. */
export function storeHeardTemplates(heard: HeardTemplates): void {
  if (heard === heardLately) writeKey(heardKey, [...heard].join(" "));
}
