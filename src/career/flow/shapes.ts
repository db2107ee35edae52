/**
 * Tests what a stored value is made of. What a record need not have is taken out of it when it fails, so that the rest
 * can stay; so is whatever nobody knows.
 */
export type Shape = (value: unknown) => boolean;

export const text: Shape = (value) => typeof value === "string";
export const number: Shape = Number.isFinite;
export const whole: Shape = Number.isInteger;
export const count: Shape = (value) => whole(value) && (value as number) >= 0;
export const flag: Shape = (value) => typeof value === "boolean";
export const yes: Shape = (value) => value === true;

export const matching =
  (pattern: RegExp): Shape =>
  (value) =>
    typeof value === "string" && pattern.test(value);

export const oneOf = (...values: readonly unknown[]): Shape => {
  const allowed = new Set(values);
  return (value) => allowed.has(value);
};

export const within =
  (from: number, to: number): Shape =>
  (value) =>
    number(value) && (value as number) >= from && (value as number) <= to;

export const list =
  (item: Shape, least = 0): Shape =>
  (value) =>
    Array.isArray(value) && value.length >= least && value.every(item);

/** Keeps those that pass. */
export const listOfFitting =
  (item: Shape): Shape =>
  (value) => {
    if (!Array.isArray(value)) return false;
    const fitting = value.filter(item);
    value.splice(0, value.length, ...fitting);
    return true;
  };

export const tuple =
  (...items: readonly Shape[]): Shape =>
  (value) =>
    Array.isArray(value) && value.length === items.length && items.every((item, i) => item(value[i]));

/** Any keys that pass, one kind of value; keeps those that pass. */
export const mapOf =
  (item: Shape, key: Shape = text): Shape =>
  (value) => {
    if (!isRecord(value)) return false;
    for (const [name, content] of Object.entries(value)) {
      if (name === "__proto__" || !key(name) || !item(content)) delete value[name];
    }
    return true;
  };

/** Every value has to pass. */
export const mapOfAll =
  (item: Shape, key: Shape = text): Shape =>
  (value) =>
    isRecord(value) && Object.entries(value).every(([name, content]) => key(name) && item(content));

/** Keeps only the named parts. */
export const record =
  (parts: Readonly<Record<string, Shape>>, optional: Readonly<Record<string, Shape>> = {}): Shape =>
  (value) => {
    if (!isRecord(value)) return false;
    for (const name of Object.keys(value)) {
      if (Object.hasOwn(parts, name)) continue;
      if (!Object.hasOwn(optional, name) || !optional[name]!(value[name])) delete value[name];
    }
    return Object.entries(parts).every(([name, part]) => Object.hasOwn(value, name) && part(value[name]));
  };

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}
