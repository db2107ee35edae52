/*
 * Wraps the browser's text setters and methods so that marked text is resolved just before it
 * reaches the page. `installDualTextPatches` goes through the lists below, and each patch finds
 * its prototype by global name, keeps the original and calls it with the changed value. `asShown`
 * resolves and typesets; field values and attributes are only resolved.
 */
import { hasPage } from "./language.ts";
import { resolveIfMarked } from "./markers.ts";
import { typeset } from "./typography.ts";

declare global {
  var __dualDom: boolean | undefined;
}

/**
 * Each property is paired with the interface that defines it, since `patchSetter` looks at own
 * properties and not at inherited ones.
 */
const setters: readonly (readonly [kind: string, property: string])[] = [
  ["Element", "innerHTML"],
  ["Element", "outerHTML"],
  ["ShadowRoot", "innerHTML"],
  ["Node", "textContent"],
  ["Node", "nodeValue"],
  ["HTMLElement", "innerText"],
  ["HTMLElement", "title"],
  ["CharacterData", "data"],
  ["HTMLInputElement", "placeholder"],
  ["Document", "title"],
];
/** What the player writes stays as he wrote it. */
const fields = ["HTMLInputElement", "HTMLTextAreaElement"];

const childMethods = ["append", "prepend", "replaceChildren", "after", "before", "replaceWith"];
const drawingMethods = ["fillText", "strokeText", "measureText"];

/** Lets every text that reaches the page show in the current language and currency. */
export function installDualTextPatches(): void {
  // The flag is global, so a second call can't wrap the wrappers.
  if (!hasPage() || globalThis.__dualDom) return;
  globalThis.__dualDom = true;
  for (const [kind, property] of setters) patchSetter(kind, property, asShown);
  for (const kind of fields) patchSetter(kind, "value", resolveIfMarked);
  patchMethodArgs("Element", "insertAdjacentHTML", [1]);
  patchMethodArgs("Element", "insertAdjacentText", [1]);
  // Position 1 is the value. It is not typeset, because attributes also hold code such as `style`.
  patchMethodArgs("Element", "setAttribute", [1], resolveIfMarked);
  patchMethodArgs("Document", "createTextNode", [0]);
  patchMethodArgs("DocumentFragment", "append", "all");
  for (const method of childMethods) {
    patchMethodArgs("Element", method, "all");
    patchMethodArgs("CharacterData", method, "all");
  }
  for (const method of drawingMethods) {
    patchMethodArgs("CanvasRenderingContext2D", method, [0]);
    patchMethodArgs("OffscreenCanvasRenderingContext2D", method, [0]);
  }
  for (const dialog of ["alert", "confirm", "prompt"]) patchMethod(globalThis, dialog, "all");
}

const asShown: Change = (value) => {
  const text = resolveIfMarked(value);
  // Nodes and other values that aren't strings skip the typesetting.
  return typeof text === "string" ? typeset(text) : text;
};

type Change = (value: unknown) => unknown;

/**
 * Style sheets and scripts would be damaged by a changed comma.
 */
const isCode = ({ nodeName }: { nodeName?: string }): boolean =>
  nodeName === "STYLE" || nodeName === "SCRIPT";

function patchSetter(kind: string, property: string, change: Change): void {
  const prototype = prototypeOf(kind);
  const definition = prototype && Object.getOwnPropertyDescriptor(prototype, property);
  const set = definition?.set;
  // A property that is absent, has no setter or can't be redefined is left alone.
  if (!set || !definition.configurable) return;
  Object.defineProperty(prototype, property, {
    ...definition,
    // A plain function and not an arrow, so that `this` is the element being written to. The
    // getter is carried over from `definition`, so reading works as before.
    set(value: unknown) {
      set.call(this, isCode(this) ? value : change(value));
    },
  });
}

function patchMethodArgs(
  kind: string,
  method: string,
  positions: readonly number[] | "all",
  change = asShown,
): void {
  const prototype = prototypeOf(kind);
  if (prototype) patchMethod(prototype, method, positions, change);
}

function patchMethod(
  owner: object,
  method: string,
  positions: readonly number[] | "all",
  change = asShown,
): void {
  const methods = owner as Record<string, unknown>;
  const original = methods[method];
  if (typeof original !== "function") return;
  methods[method] = function (this: unknown, ...args: unknown[]) {
    // Goes by the arguments actually passed, so an omitted one is not filled in and the original
    // sees the same count.
    for (let i = 0; i < args.length; i++) {
      if (positions === "all" || positions.includes(i)) args[i] = change(args[i]);
    }
    return original.apply(this, args);
  };
}

/**
 * Gives `undefined` where the platform lacks the interface, and the patch is then skipped.
 */
function prototypeOf(kind: string): object | undefined {
  return (globalThis as unknown as Record<string, { prototype: object } | undefined>)[kind]?.prototype;
}
