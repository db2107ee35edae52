/**
 * Brings an element to what new markup says and touches only what differs: little is laid out anew, a key keeps its
 * focus, a list its place, and what moves or fades does so by itself.
 */
export function redrawAs(element: Element, markup: string): void {
  const template = document.createElement("template");
  template.innerHTML = markup;
  become(element, template.content.firstElementChild!);
  // what the user did to a control stands in no markup
  for (const input of element.querySelectorAll("input")) {
    input.value = input.defaultValue;
    input.checked = input.defaultChecked;
  }
}

function become(element: Element, wanted: Element): void {
  if (element.isEqualNode(wanted)) return;
  for (const name of element.getAttributeNames()) {
    if (!wanted.hasAttribute(name)) element.removeAttribute(name);
  }
  for (const { name, value } of wanted.attributes) {
    if (element.getAttribute(name) !== value) element.setAttribute(name, value);
  }
  const present = [...element.childNodes];
  const coming = [...wanted.childNodes];
  coming.forEach((next, i) => {
    const node = present[i];
    if (!node) element.append(next);
    else if (node.nodeName !== next.nodeName) node.replaceWith(next);
    else if (node instanceof Element) become(node, next as Element);
    else if (node.nodeValue !== next.nodeValue) node.nodeValue = next.nodeValue;
  });
  for (const left of present.slice(coming.length)) left.remove();
}
