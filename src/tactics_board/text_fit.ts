/** Shortens names, and the line on the opponents, where they do not fit. */
export function fitTexts(root: HTMLElement): void {
  const names = [...root.querySelectorAll<HTMLElement>("[data-abbr]")];
  const opponent = root.querySelector(".opponent");
  for (const name of names) write(name, name.title);
  opponent?.classList.remove("short");
  const long = names.filter(isTooLong);
  if (opponent && isTooLong(opponent)) opponent.classList.add("short");
  for (const name of long) write(name, name.dataset.abbr!);
  for (const name of long.filter(isTooLong)) write(name, name.dataset.short!);
}

const isTooLong = (element: Element): boolean => element.scrollWidth > element.clientWidth;

/** A foreign name stands in an element that tells its language. */
function write(name: HTMLElement, text: string): void {
  const element = name.firstElementChild ?? name;
  if (element.textContent !== text) element.textContent = text;
}
