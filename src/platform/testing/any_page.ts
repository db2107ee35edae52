/** Stands for the page, or a part of it, where there is none: takes whatever is done to it, and holds nothing. */
export const anyPage = new Proxy(() => undefined, {
  get(_, name) {
    if (name === Symbol.iterator) return () => [][Symbol.iterator]();
    return name === Symbol.toPrimitive ? () => "http://game/" : anyPage;
  },
  set: () => true,
  apply: () => anyPage,
}) as unknown as HTMLElement;
