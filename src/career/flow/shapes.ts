/**
 * Tests what a stored value is made of. What a record need not have is taken out of it when it fails, so that the rest
 * can stay; so is whatever nobody knows.
 */
export interface Shape<T> {
  (value: unknown): value is T;
  /** Never there: it makes a type error of a value that the type allows and the shape doesn't. */
  readonly misses?: (value: T) => void;
}

/** Letters. Far above any text that the game writes: only a file made by hand has longer ones. */
const longestText = 100_000;

export const text: Shape<string> = (value): value is string =>
  typeof value === "string" && value.length <= longestText;
export const number: Shape<number> = (value): value is number => Number.isFinite(value);
export const whole: Shape<number> = (value): value is number => Number.isInteger(value);
export const flag: Shape<boolean> = (value) => typeof value === "boolean";
export const yes: Shape<true> = (value) => value === true;

/** What passes has to pass the test too. */
export const such =
  <T>(shape: Shape<T>, test: (value: T) => boolean): Shape<T> =>
  (value): value is T =>
    shape(value) && test(value);

export const count = such(whole, (value) => value >= 0);

export const matching =
  <T extends string = string>(pattern: RegExp): Shape<T> =>
  (value): value is T =>
    typeof value === "string" && pattern.test(value);

export const oneOf = <const T>(...values: readonly T[]): Shape<T> => {
  const allowed = new Set<unknown>(values);
  return (value): value is T => allowed.has(value);
};

export const within = (from: number, to: number): Shape<number> =>
  such(number, (value) => value >= from && value <= to);

/** The first that fits. */
export const either =
  <A, B>(one: Shape<A>, other: Shape<B>): Shape<A | B> =>
  (value): value is A | B =>
    one(value) || other(value);

export const orNull = <T>(shape: Shape<T>): Shape<T | null> => either(oneOf(null), shape);

export const list =
  <T>(item: Shape<T>, least = 0): Shape<T[]> =>
  (value): value is T[] =>
    Array.isArray(value) && value.length >= least && value.every(item);

/** Keeps those that pass. */
export const listOfFitting =
  <T>(item: Shape<T>): Shape<T[]> =>
  (value): value is T[] => {
    if (!Array.isArray(value)) return false;
    const fitting = value.filter(item);
    value.splice(0, value.length, ...fitting);
    return true;
  };

export const tuple =
  <T extends readonly unknown[]>(...items: { readonly [I in keyof T]: Shape<T[I]> }): Shape<T> =>
  (value): value is T =>
    Array.isArray(value) && value.length === items.length && items.every((item, i) => item(value[i]));

type MapOf<K extends string, T> = string extends K ? Record<K, T> : Partial<Record<K, T>>;

/** Any keys that pass, one kind of value; keeps those that pass. */
export const mapOf =
  <T, K extends string = string>(item: Shape<T>, key?: Shape<K>): Shape<MapOf<K, T>> =>
  (value): value is MapOf<K, T> => {
    if (!isRecord(value)) return false;
    for (const [name, content] of Object.entries(value)) {
      if (name === "__proto__" || (key && !key(name)) || !item(content)) delete value[name];
    }
    return true;
  };

/** Every value has to pass. */
export const mapOfAll =
  <T>(item: Shape<T>, key: Shape<string> = text): Shape<Record<string, T>> =>
  (value): value is Record<string, T> =>
    isRecord(value) && Object.entries(value).every(([name, content]) => key(name) && item(content));

/** How each field of a record is checked, when it is there. */
export type Fields<T> = { readonly [K in keyof T]-?: Shape<Exclude<T[K], undefined>> };

type OptionalKeys<T> = { [K in keyof T]-?: Partial<Pick<T, K>> extends Pick<T, K> ? K : never }[keyof T];
type Needed<T, Late> = { readonly [K in Exclude<keyof T, OptionalKeys<T> | Late>]: Shape<T[K]> };
type Spare<T, Late> = {
  readonly [K in keyof T as K extends OptionalKeys<T> | Late ? K : never]-?: Shape<Exclude<T[K], undefined>>;
};
type Parts = Readonly<Record<string, Shape<unknown>>>;

/**
 * Keeps only the named parts: those that each such record has, then those that it may have. Its type comes from where it
 * stands, or is written, so that no field can be forgotten here. `Late` are those that older saves lack.
 */
export const record =
  <T extends object, Late extends keyof T = never>(
    needed: Needed<NoInfer<T>, Late>,
    ...[optional]: [OptionalKeys<T> | Late] extends [never] ? [] : [optional: Spare<NoInfer<T>, Late>]
  ): Shape<T> =>
  (value): value is T =>
    hasParts(value, needed as Parts, (optional ?? {}) as Parts);

function hasParts(value: unknown, needed: Parts, optional: Parts): boolean {
  if (!isRecord(value)) return false;
  if (!Object.entries(needed).every(([name, part]) => Object.hasOwn(value, name) && part(value[name]))) {
    return false;
  }
  for (const name of Object.keys(value)) {
    if (Object.hasOwn(needed, name)) continue;
    if (!Object.hasOwn(optional, name) || !optional[name]!(value[name])) delete value[name];
  }
  return true;
}

/** The same for each of these fields. */
export const each = <K extends string, T>(names: readonly K[], shape: Shape<T>): Record<K, Shape<T>> =>
  Object.fromEntries(names.map((name) => [name, shape])) as Record<K, Shape<T>>;

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}
