/** Shrinks labels until they fit their boxes, in steps of half a pixel down to `minimum`. */
export function fitTextToWidth(elements: Iterable<HTMLElement>, minimum: number, wrap = false): void {
  for (const element of elements) {
    element.style.fontSize = "";
    element.style.letterSpacing = "";
    element.classList.remove("fit-wrap");
    const style = getComputedStyle(element);
    let size = Number.parseFloat(style.fontSize);
    const shrinkTo = (least: number) => {
      while (size > least && overflows(element, style)) {
        size -= 0.5;
        element.style.fontSize = `${size}px`;
      }
    };

    shrinkTo(minimum);
    if (!wrap || !overflows(element, style)) continue;
    if (/\s/.test(element.textContent.trim())) {
      element.classList.add("fit-wrap");
    } else {
      element.style.letterSpacing = "0";
      shrinkTo(minimum - 2);
    }
  }
}

function overflows(element: HTMLElement, style: CSSStyleDeclaration): boolean {
  const contents = document.createRange();
  contents.selectNodeContents(element);
  const padding = Number.parseFloat(style.paddingLeft) + Number.parseFloat(style.paddingRight);
  const room = element.getBoundingClientRect().width - padding;
  return contents.getBoundingClientRect().width > room + 0.05 || element.scrollWidth > element.clientWidth;
}
