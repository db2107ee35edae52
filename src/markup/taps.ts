import { runHeldKeys } from "./held_keys.ts";

/** Gets the text after `data-`, and the attribute's value; of a field its text, of a box "on" or nothing. */
export type TapAction = (name: string, value: string, element: HTMLElement) => void;

type Field = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

const fields = "input, select, textarea";
/** A tap on one of these means nothing else around it. */
const controls = `${fields}, button, a, label, summary, [role="dialog"], [role="alertdialog"]`;
const disabled = ':disabled, [aria-disabled="true"]';
/** These act when the user lets go, all others with every letter. */
const settled = "select, [type=range], [type=checkbox], [type=radio], [type=file]";

/**
 * The one listener of a screen. Every control names what it does in a data attribute: the nearest one that `isKnown`
 * counts. Enter and Space press what is no key but can have the focus; Enter leaves a field; a held key beside a sum
 * runs on. Returns the end of it.
 */
export function listenForTaps(
  root: HTMLElement,
  act: TapAction,
  isKnown: (name: string) => boolean,
): () => void {
  const listeners = new AbortController();
  const listen = <Type extends keyof HTMLElementEventMap>(
    type: Type,
    listener: (event: HTMLElementEventMap[Type]) => void,
  ) => root.addEventListener(type, listener, { signal: listeners.signal });

  const press = (target: Element): boolean => {
    for (let element: Element | null = target; element && element !== root; element = element.parentElement) {
      if (element.matches(disabled) || element.matches(fields)) return false;
      const name = knownName(element, isKnown);
      if (name !== undefined) {
        act(name, element.getAttribute(`data-${name}`)!, element as HTMLElement);
        return true;
      }
      if (element.matches(controls)) return false;
    }
    return false;
  };
  const change = (target: EventTarget | null, isSettled: boolean) => {
    const field = target as Field;
    if (field.matches(settled) !== isSettled || field.matches(disabled)) return;
    const name = knownName(field, isKnown);
    if (name !== undefined) act(name, textOf(field), field);
  };

  const hasRun = runHeldKeys(root, press, listeners.signal);
  // a press of the keyboard is no tap
  listen("click", ({ target, detail }) => void ((detail > 0 && hasRun()) || press(target as Element)));
  listen("input", ({ target }) => change(target, false));
  listen("change", ({ target }) => change(target, true));
  listen("submit", (event) => event.preventDefault());
  listen("keydown", (event) => {
    const element = event.target as HTMLElement;
    if (event.defaultPrevented || event.isComposing || event.repeat) return;
    if (event.key !== "Enter" && event.key !== " ") return;
    if (element.matches("input")) {
      if (event.key === "Enter") element.blur();
    } else if (!element.matches(controls) && knownName(element, isKnown) !== undefined) {
      event.preventDefault();
      press(element);
    }
  });
  return () => listeners.abort();
}

const knownName = (element: Element, isKnown: (name: string) => boolean): string | undefined =>
  element
    .getAttributeNames()
    .filter((name) => name.startsWith("data-"))
    .map((name) => name.slice("data-".length))
    .find(isKnown);

const textOf = (field: Field): string =>
  field instanceof HTMLInputElement && field.type === "checkbox" && !field.checked ? "" : field.value;
