import { hashString } from "../model/hashes.ts";
import { readKey, writeKey } from "../platform/key_value.ts";

/** The templates drawn, as short marks, with the number of the draw; the latest last. */
export type HeardTemplates = Map<string, number>;

let draws = 0;

export function noteHeard(heard: HeardTemplates, template: string): void {
  const mark = markOf(template);
  heard.delete(mark);
  heard.set(mark, ++draws);
}

/** The number of its last draw, 0 for one that was never heard. */
export const lastHeard = (heard: HeardTemplates, template: string): number =>
  heard.get(markOf(template)) ?? 0;

const markOf = (template: string): string => hashString(template).toString(36);

const heardKey = "marvane.heard";

let heardLately: HeardTemplates | undefined;

/** Kept from match to match, so that the next one sounds new, whether it is seen or only heard. */
export function templatesHeardLately(): HeardTemplates {
  heardLately ??= new Map(
    readKey(heardKey)
      ?.match(/[0-9a-z]+/g)
      ?.map((mark) => [mark, ++draws]),
  );
  return heardLately;
}

/** A restart must not bring all the old lines back. */
export function storeHeardTemplates(heard: HeardTemplates): void {
  if (heard === heardLately) writeKey(heardKey, [...heard.keys()].join(" "));
}
