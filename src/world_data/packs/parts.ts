// Strangers' files are read part by part. Each part gives back a sound copy, so that nothing nobody asked for comes along.

/** Undefined: the value is not what it should be. */
export type Part<T> = (value: unknown) => T | undefined;

/** Control characters, marks of markup, and marks that turn the text around them: no name has them. */
const foreignCharacters = /[\u0000-\u001f\u007f-\u009f<>\u202a-\u202e\u2066-\u2069]/;

/** May be empty. */
export const text =
  (longest: number): Part<string> =>
  (value) =>
    typeof value === "string" && value.length <= longest && !foreignCharacters.test(value)
      ? value
      : undefined;

export const name =
  (longest: number): Part<string> =>
  (value) =>
    text(longest)(value)?.trim() ? (value as string) : undefined;

/** Of several lines. */
export const story =
  (longest: number): Part<string> =>
  (value) =>
    typeof value === "string" && text(longest)(value.replace(/[\n\r\t]/g, " ")) !== undefined
      ? value
      : undefined;

export const matching =
  (pattern: RegExp): Part<string> =>
  (value) =>
    typeof value === "string" && pattern.test(value) ? value : undefined;

export const number =
  (from: number, to: number): Part<number> =>
  (value) =>
    typeof value === "number" && value >= from && value <= to ? value : undefined;

export const whole =
  (from: number, to: number): Part<number> =>
  (value) =>
    Number.isInteger(value) ? number(from, to)(value) : undefined;

export const oneOf =
  <T>(values: readonly T[]): Part<T> =>
  (value) =>
    values.includes(value as T) ? (value as T) : undefined;

/** Every item has to be sound. */
export const listOf =
  <T>(item: Part<T>, most: number, least = 0): Part<T[]> =>
  (value) => {
    if (!Array.isArray(value) || value.length > most || value.length < least) return undefined;
    const items = value.map(item);
    return items.includes(undefined) ? undefined : (items as T[]);
  };

type Parts<T> = { readonly [K in keyof T]-?: Part<NonNullable<T[K]>> };

/** All that is there has to be sound; what is null is not there. */
export const record =
  <T extends object>(parts: Parts<T>, ...needed: readonly (keyof T)[]): Part<T> =>
  (value) => {
    if (!isRecord(value)) return undefined;
    const copy: Partial<T> = {};
    for (const field of Object.keys(parts) as (keyof T & string)[]) {
      const given = ownValue(value, field);
      if (given === undefined) {
        if (needed.includes(field)) return undefined;
        continue;
      }
      const read = parts[field](given);
      if (read === undefined) return undefined;
      copy[field] = read;
    }
    return copy as T;
  };

export function isRecord(value: unknown): value is Readonly<Record<string, unknown>> {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}

/** Undefined also for null, which is how some programs write what they leave out. */
export const ownValue = (value: object, field: string): unknown =>
  Object.hasOwn(value, field) ? ((value as Record<string, unknown>)[field] ?? undefined) : undefined;

/** Built-in clubs, and with the country before them those of the world. */
export const clubIdPattern = /^[a-z0-9][a-z0-9.-]{0,63}$/;

/** How each field is read, and what it is called when it is wrong. One without a word for it is then left out. */
export type Fields<T> = {
  readonly [K in keyof T]-?: readonly [Part<NonNullable<T[K]>>, ((given: unknown) => string)?];
};

/** As `record`, but says what is wrong; an empty text counts as none. */
export function readFields<T extends object>(
  value: unknown,
  fields: Fields<T>,
  refuse: (fault: string, read: Partial<T>) => never,
  ...needed: readonly (keyof T)[]
): T {
  const source = isRecord(value) ? value : {};
  const copy: Partial<T> = {};
  for (const field of Object.keys(fields) as (keyof T & string)[]) {
    const given = ownValue(source, field);
    if (given === undefined && !needed.includes(field)) continue;
    const [part, faultOf] = fields[field];
    const read = part(given);
    if (read !== undefined) {
      if (read !== "") copy[field] = read;
    } else if (faultOf) refuse(faultOf(given), copy);
  }
  return copy as T;
}
