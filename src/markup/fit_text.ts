/** Shrinks labels until they fit their boxes, in steps of half a pixel down to `minimum`. */
export function fitTextToWidth(elements: Iterable<HTMLElement>, minimum: number, wrap = false): void {
  const labels = [...elements];
  for (const { style, classList } of labels) {
    if (style.length > 0) {
      style.fontSize = "";
      style.letterSpacing = "";
    }
    if (classList.contains("fit-wrap")) classList.remove("fit-wrap");
  }
  const tooLong = shrinkTo(minimum, labels);
  if (!wrap) return;
  const single = tooLong.filter((label) => !/\s/.test(label.textContent.trim()));
  for (const label of tooLong) {
    if (single.includes(label)) label.style.letterSpacing = "0";
    else label.classList.add("fit-wrap");
  }
  for (const label of shrinkTo(minimum - 2, single)) {
    if (breaksAnywhere.test(label.textContent)) label.classList.add("fit-wrap");
  }
}

/** Japanese and Korean, whose long names have no blanks. */
const breaksAnywhere = /[\u3040-\u30ff\u4e00-\u9fff\uac00-\ud7a3]/;

/**
 * Those that are too long even then. All are measured before any of them changes: the browser lays out the page anew
 * for whoever measures after a change.
 */
function shrinkTo(least: number, labels: readonly HTMLElement[]): HTMLElement[] {
  const tooLong: HTMLElement[] = [];
  let rest = labels.map((label) => {
    const style = getComputedStyle(label);
    return { label, style, size: Number.parseFloat(style.fontSize) };
  });
  while (rest.length > 0) {
    const needs = rest.map(({ label, style }) => needOf(label, style));
    rest = rest.filter((each, i) => {
      const need = needs[i]!;
      if (need <= 1) return false;
      if (each.size <= least) {
        tooLong.push(each.label);
        return false;
      }
      // sizes that are surely too large are left out
      const steps = Math.min(2 * (each.size - least), 2 * (each.size - each.size / need));
      each.size -= Math.max(1, Math.floor(steps)) / 2;
      each.label.style.fontSize = `${each.size}px`;
      return true;
    });
  }
  return tooLong;
}

/** One for all: as long as a range lives, it slows every change of the page. */
let contents: Range | undefined;

/** Of its box's width, and of its lines where they are counted; above 1 the text does not fit. */
function needOf(element: HTMLElement, style: CSSStyleDeclaration): number {
  contents ??= document.createRange();
  contents.selectNodeContents(element);
  const padding = Number.parseFloat(style.paddingLeft) + Number.parseFloat(style.paddingRight);
  const room = element.getBoundingClientRect().width - padding;
  const { width } = contents.getBoundingClientRect();
  if (width > room + 0.05) return room > 0 ? width / room : Infinity;
  const { scrollWidth, clientWidth, scrollHeight, clientHeight } = element;
  if (scrollWidth > clientWidth) return scrollWidth / Math.max(1, clientWidth);
  // half a line more than it shows; a little smaller, and the words may break elsewhere
  const line = clientHeight / Number.parseInt(style.webkitLineClamp, 10);
  return scrollHeight > clientHeight + line / 2 ? 1.01 : 1;
}
