import { after } from "../platform/page.ts";

interface Screen {
  /** a finger or a mouse key is down on it */
  held: boolean;
  /** waits until it is up */
  next: (() => void) | null;
  /** what had the focus before a sheet came */
  opener: string;
}

const screens = new WeakMap<HTMLElement, Screen>();

/** Milliseconds: the tap that ends with the finger comes first. */
const tapTime = 60;

const writing = "textarea, input:not([type=range], [type=checkbox], [type=radio])";

/**
 * Brings a screen to what `html` says and touches only what differs: a key keeps its focus, a field in which someone
 * writes its text, a list its place, and what moves or fades does so by itself. A part whose `data-part` changed is
 * drawn new; a list whose data attributes changed starts at its top. While a finger is down the screen waits, and the
 * last drawing counts: what needs the new elements is done in `drawn`.
 */
export function redrawScreen(root: HTMLElement, html: string, drawn?: () => void): void {
  const screen = screenOf(root);
  screen.next = () => {
    draw(root, html, screen);
    drawn?.();
  };
  if (!screen.held) drawNext(screen);
}

function screenOf(root: HTMLElement): Screen {
  const known = screens.get(root);
  if (known) return known;
  const screen: Screen = { held: false, next: null, opener: "" };
  screens.set(root, screen);
  root.addEventListener("pointerdown", ({ button }) => {
    if (button !== 0) return;
    screen.held = true;
    const letGo = new AbortController();
    const release = () => {
      letGo.abort();
      screen.held = false;
      after(tapTime, () => screen.held || drawNext(screen));
    };
    for (const type of ["pointerup", "pointercancel"]) {
      addEventListener(type, release, { capture: true, signal: letGo.signal });
    }
  });
  return screen;
}

/** At once, although a finger is down: for a key whose tap does not count any more. */
export function drawUnderFinger(root: HTMLElement): void {
  const screen = screens.get(root);
  if (screen) drawNext(screen);
}

function drawNext(screen: Screen): void {
  const { next } = screen;
  screen.next = null;
  next?.();
}

function draw(root: HTMLElement, html: string, screen: Screen): void {
  const focus = focusIn(root);
  const lists = [...root.querySelectorAll(".scroll")]
    .filter(({ scrollTop, scrollLeft }) => scrollTop || scrollLeft)
    .map((list) => ({ list, key: dataKey(list) }));

  const template = document.createElement("template");
  template.innerHTML = html;
  becomeAll(root, template.content);

  for (const { list, key } of lists)
    if (dataKey(list) !== key) list.scrollTo({ top: 0, left: 0, behavior: "instant" });
  holdBehindSheet(root);
  leadFocus(root, focus, screen);
  resetControls(root, focus);
}

/** Brings one element to what its new markup says, at once. */
export function redrawAs(element: Element, markup: string): void {
  const template = document.createElement("template");
  template.innerHTML = markup;
  become(element, template.content.firstElementChild!);
  resetControls(element, null);
}

/** While a sheet lies over the screen, the keyboard stays in the sheet. */
function holdBehindSheet(screen: HTMLElement): void {
  for (const part of screen.querySelectorAll("[inert]")) part.removeAttribute("inert");
  let front: Element | null = topSheet(screen);
  for (; front && front !== screen; front = front.parentElement) {
    for (const part of front.parentElement!.children) part.toggleAttribute("inert", part !== front);
  }
}

/** Later ones lie over earlier ones. */
const topSheet = (screen: HTMLElement): HTMLElement | null =>
  [...screen.querySelectorAll<HTMLElement>(".sheet")].at(-1) ?? null;

interface Focus {
  key: string;
  /** what someone writes, and where */
  text?: string;
  caret: readonly [number | null, number | null];
}

function focusIn(root: HTMLElement): Focus | null {
  const element = document.activeElement;
  if (!element || !root.contains(element)) return null;
  const key = dataKey(element);
  if (!element.matches(writing)) return { key, caret: [null, null] };
  const { value, selectionStart, selectionEnd } = element as HTMLInputElement;
  return { key, text: value, caret: [selectionStart, selectionEnd] };
}

/** To the same control in its new place; into a sheet that comes, and back when it goes. */
function leadFocus(root: HTMLElement, focus: Focus | null, screen: Screen): void {
  const sheet = topSheet(root);
  const front = sheet ?? root;
  const isLost = () => !front.contains(document.activeElement);
  if (focus?.key && (isLost() || dataKey(document.activeElement!) !== focus.key)) {
    const control = withKey(front, focus.key);
    focusOn(control);
    if (control?.matches(writing) && focus.text !== undefined) {
      const field = control as HTMLInputElement;
      field.value = focus.text;
      if (focus.caret[0] !== null) field.setSelectionRange(...focus.caret);
    }
  }
  if (sheet) {
    if (!isLost()) return;
    screen.opener ||= focus?.key ?? "";
    focusOn(sheet.querySelector<HTMLElement>("[autofocus]") ?? sheet.querySelector("button:enabled"));
  } else if (screen.opener) {
    if (isLost()) focusOn(withKey(root, screen.opener));
    screen.opener = "";
  }
}

const focusOn = (element: HTMLElement | null | undefined): void => element?.focus({ preventScroll: true });

const withKey = (root: HTMLElement, key: string): HTMLElement | undefined =>
  [...root.querySelectorAll<HTMLElement>("button, a, input, select, textarea, [tabindex]")].find(
    (element) => dataKey(element) === key,
  );

/** What an element is for, whatever it shows; empty when no attribute tells. */
function dataKey(element: Element): string {
  const { dataset } = element as HTMLElement;
  return Object.keys(dataset).length > 0 ? JSON.stringify(dataset) : "";
}

// ---- From the old elements to the new ----

function become(element: Element, wanted: Element): void {
  if (element.isEqualNode(wanted)) return;
  const isKept = (name: string) => drawnByCode(element, name);
  for (const name of element.getAttributeNames()) {
    if (!wanted.hasAttribute(name) && !isKept(name)) element.removeAttribute(name);
  }
  for (const { name, value } of wanted.attributes) {
    if (element.getAttribute(name) !== value && !isKept(name)) element.setAttribute(name, value);
  }
  becomeAll(element, wanted);
}

/** A new size would wipe out a canvas; what the user opened stays open. */
const drawnByCode = ({ nodeName }: Element, name: string): boolean =>
  nodeName === "CANVAS"
    ? name === "width" || name === "height" || name === "style"
    : nodeName === "DETAILS" && name === "open";

/** What comes or goes in the middle leaves the rest of a list alone. */
function becomeAll(parent: Element, wanted: ParentNode): void {
  const present = [...parent.childNodes];
  const coming = [...wanted.childNodes];
  const shorter = Math.min(present.length, coming.length);
  let start = 0;
  while (start < shorter && isSame(present[start]!, coming[start]!)) start++;
  let end = 0;
  while (end < shorter - start && isSame(present.at(-1 - end)!, coming.at(-1 - end)!)) end++;

  const rest = present[present.length - end] ?? null;
  coming.forEach((next, i) => {
    const fromEnd = coming.length - i;
    const node =
      fromEnd <= end ? present[present.length - fromEnd] : i < present.length - end ? present[i] : undefined;
    if (!node) parent.insertBefore(next, rest);
    else if (!canBecome(node, next)) node.replaceWith(next);
    else if (node instanceof Element) become(node, next as Element);
    else if (node.nodeValue !== next.nodeValue) node.nodeValue = next.nodeValue;
  });
  for (const left of present.slice(coming.length - end, present.length - end)) left.remove();
}

const isSame = (node: ChildNode, next: ChildNode): boolean =>
  node.nodeName === next.nodeName &&
  (!(node instanceof Element) ||
    (node.classList[0] === (next as Element).classList[0] && dataKey(node) === dataKey(next as Element)));

const canBecome = (node: ChildNode, next: ChildNode): boolean =>
  node.nodeName === next.nodeName &&
  (!(node instanceof Element) ||
    node.getAttribute("data-part") === (next as Element).getAttribute("data-part"));

/** What the user did to a control stands in no markup; only what he is writing does not wait for it. */
function resetControls(root: Element, focus: Focus | null): void {
  const active = document.activeElement;
  const busy = active && focus?.text !== undefined && dataKey(active) === focus.key ? active : null;
  for (const field of root.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>("input, textarea")) {
    if (field === busy || field.type === "file") continue;
    if (field.matches("[type=checkbox], [type=radio]")) {
      const box = field as HTMLInputElement;
      box.checked = box.defaultChecked;
    } else if (field.value !== field.defaultValue) field.value = field.defaultValue;
  }
  for (const option of root.querySelectorAll("option")) {
    if (option.selected !== option.defaultSelected) option.selected = option.defaultSelected;
  }
}
