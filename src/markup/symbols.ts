/** Puts a sheet of SVG symbols into the page, where every `use` finds them. */
export function addSymbols(name: string, svg: string): void {
  const id = `symbols-${name}`;
  if (document.getElementById(id)) return;
  document.body.insertAdjacentHTML("beforeend", svg);
  document.body.lastElementChild!.id = id;
}
