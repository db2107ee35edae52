const sessions = new WeakMap<object, Map<string, unknown>>();

/**
 * What can be worked out from a career and is asked for again and again: who plays where, tables, the league's format,
 * the days of its rounds. None of it is saved. Whoever changes what an entry was made from drops it with `forget`.
 */
function sessionOf(career: object): Map<string, unknown> {
  let session = sessions.get(career);
  if (!session) {
    session = new Map();
    sessions.set(career, session);
  }
  return session;
}

/** The remembered value, made at the first call. */
export function remembered<T>(career: object, name: string, make: () => T): T {
  const session = sessionOf(career);
  if (!session.has(name)) session.set(name, make());
  return session.get(name) as T;
}

interface Made {
  sources: readonly unknown[];
  value: unknown;
}

/** Remembered as long as everything it was made from is still the same: lists, records, their lengths. */
export function rememberedFrom<T>(
  career: object,
  name: string,
  sources: readonly unknown[],
  make: () => T,
): T {
  const session = sessionOf(career);
  const known = session.get(name) as Made | undefined;
  if (known?.sources.every((source, i) => source === sources[i])) return known.value as T;
  const value = make();
  session.set(name, { sources, value });
  return value;
}

export function forget(career: object, ...names: string[]): void {
  for (const name of names) sessionOf(career).delete(name);
}

/** For great changes: a new season, another club, another country. */
export function forgetAll(career: object): void {
  sessions.delete(career);
}
