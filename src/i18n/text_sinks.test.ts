/*
 * Runs the patches against a small fake `Element` that records what reaches it, then compares the
 * whole record in order.
 */
import { afterEach, expect, test, vi } from "vitest";
import { withLanguage } from "./language.ts";
import { dualText, markMoney } from "./markers.ts";
import { installDualTextPatches } from "./text_sinks.ts";

afterEach(() => {
  vi.unstubAllGlobals();
});

test("texts are resolved on their way to the page, once, and all else passes unchanged", () => {
  const seen: unknown[] = [];
  class Element {
    constructor(readonly nodeName = "P") {}
    set innerHTML(markup: string) {
      seen.push(markup);
    }
    append(...children: unknown[]) {
      seen.push(...children);
      return children.length;
    }
    setAttribute(...args: unknown[]) {
      seen.push(...args);
    }
  }
  const original = Element.prototype.setAttribute;
  vi.stubGlobal("document", {});
  // Must stand before the install, which looks the class up by its global name.
  vi.stubGlobal("Element", Element);
  vi.stubGlobal("__dualDom", undefined);
  withLanguage("en", () => {
    installDualTextPatches();
    const wrapped = Element.prototype.setAttribute;
    installDualTextPatches();
    expect(wrapped).not.toBe(original);
    // A second install must not wrap the method again.
    expect(Element.prototype.setAttribute).toBe(wrapped);

    const goal = dualText("Gol", "Goal");
    const element = new Element();
    element.innerHTML = `<b>${goal}</b>`;
    expect(element.append(goal, element, markMoney(2))).toBe(3);
    // Only the value is resolved; the name arrives with its marks, as the record shows.
    element.setAttribute(goal, goal);
    // Japanese typesetting turns "A, B" into "A、B". The commas in the attribute and the style
    // sheet must survive, or the CSS would break.
    withLanguage("ja", () => {
      element.append("A, B");
      element.setAttribute("style", "color: red");
      new Element("STYLE").innerHTML = "p { color: var(--ink), red }";
    });
  });
  expect(seen).toEqual([
    "<b>Goal</b>",
    "Goal",
    expect.any(Element),
    "€2M",
    "\u0001Gol\u0002Goal\u0003",
    "Goal",
    "A、B",
    "style",
    "color: red",
    "p { color: var(--ink), red }",
  ]);
});
