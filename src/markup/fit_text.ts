/** Shrinks labels until they fit their boxes, in steps of half a pixel down to `minimum`. */
export function fitTextToWidth(elements: Iterable<HTMLElement>, minimum: number, wrap = false): void {
  for (const element of elements) {
    if (element.style.length > 0) {
      element.style.fontSize = "";
      element.style.letterSpacing = "";
    }
    if (element.classList.contains("fit-wrap")) element.classList.remove("fit-wrap");
    const style = getComputedStyle(element);
    let size = Number.parseFloat(style.fontSize);
    const shrinkTo = (least: number) => {
      for (let need = needOf(element, style); size > least && need > 1; need = needOf(element, style)) {
        // each size costs a layout of the page, so those that are surely too large are left out
        const steps = Math.min(2 * (size - least), 2 * (size - size / need));
        size -= Math.max(1, Math.floor(steps)) / 2;
        element.style.fontSize = `${size}px`;
      }
    };

    shrinkTo(minimum);
    if (!wrap || needOf(element, style) <= 1) continue;
    if (/\s/.test(element.textContent.trim())) {
      element.classList.add("fit-wrap");
    } else {
      element.style.letterSpacing = "0";
      shrinkTo(minimum - 2);
    }
  }
}

/** One for all: as long as a range lives, it slows every change of the page. */
let contents: Range | undefined;

/** Of its box's width; above 1 the text does not fit. */
function needOf(element: HTMLElement, style: CSSStyleDeclaration): number {
  contents ??= document.createRange();
  contents.selectNodeContents(element);
  const padding = Number.parseFloat(style.paddingLeft) + Number.parseFloat(style.paddingRight);
  const room = element.getBoundingClientRect().width - padding;
  const { width } = contents.getBoundingClientRect();
  if (width > room + 0.05) return room > 0 ? width / room : Infinity;
  const { scrollWidth, clientWidth } = element;
  return scrollWidth > clientWidth ? scrollWidth / Math.max(1, clientWidth) : 1;
}
