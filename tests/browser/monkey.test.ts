/*
 * Presses keys of a running career at random and fails as soon as the page shows a broken value or
 * a sign of trouble. The whole loop of press runs inside the page; the test starts it six times
 * with different seeds and lets the career skip ahead between them, so that other screens and
 * other times of the season come up. What press returns is empty when all went well, otherwise the
 * finding and the last steps before it.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { Career } from "../../src/career/career.ts";
import { openWithStored, useBrowser } from "./game.ts";
import { playableCareer } from "./stored_career.ts";

useBrowser();

/** What the page offers to tests. */
declare const __career: () => Career | null;
/**
 * Declared for the type checker alone: these functions exist in the page, so they may be called
 * only inside evaluate.
 */
declare const __careerSkip: (count: number) => void;

/** Presses whatever a finger could reach. Returns what nobody should ever read, and the way there. */
const press = (page: Page, seed: number, times: number): Promise<string[]> =>
  page.evaluate(
    async ([start, taps]) => {
      let state = start;
      const random = (): number => {
        // A simple generator whose row of numbers depends on the seed alone, so a part draws the
        // same numbers in each run. Seed 1 gives 48271 first, which is about 0.00002 after the
        // division. The seed must not be 0, because the state would stay 0 for good.
        state = (48271 * state) % 2147483647;
        return state / 2147483647;
      };
      const canBeReached = (key: HTMLElement): boolean => {
        const { x, y, width, height } = key.getBoundingClientRect();
        // Looks at what lies on top in the middle of the key. A key under a dialog finds the
        // dialog there, one outside the window finds null, and one without width isn't looked up;
        // contains then says no in all three cases.
        const top = width > 0 && document.elementFromPoint(x + width / 2, y + height / 2);
        return key.contains(top || null);
      };
      const pressed = new Map<string, number>();
      // Keys with the same data attributes count as one kind whatever their values, so a table
      // with twenty rows doesn't get twenty times the attention. The text serves where there are
      // no such attributes.
      const kindOf = ({ dataset, textContent }: HTMLElement): string =>
        Object.keys(dataset).join() || textContent.trim();
      const strange = /\b(undefined|NaN|Infinity)\b|\[object |\{\w+\}/;
      const way: string[] = [];
      for (let i = 0; i < taps; i++) {
        const keys = [...document.querySelectorAll<HTMLElement>("button:enabled, [data-pp], [data-pc]")]
          .filter((key) => !key.matches("[data-new-career], [data-back], [data-play=watch]"))
          .filter(canBeReached);
        // what has been pressed least comes first
        const fresh = (key: HTMLElement): number => random() / (1 + (pressed.get(kindOf(key)) ?? 0));
        // The values are drawn once per key before the sorting, since a comparison that drew anew
        // each time would have no consistent order. A kind pressed four times reaches 0.2 at most,
        // while a new one can come close to 1.
        const [chosen] = keys.map((key) => ({ key, value: fresh(key) })).sort((a, b) => b.value - a.value);
        if (chosen) {
          const kind = kindOf(chosen.key);
          pressed.set(kind, (pressed.get(kind) ?? 0) + 1);
          way.push(kind);
          chosen.key.click();
          // A golden key that is still there after the click is pressed again at once, like an
          // impatient double tap.
          if (chosen.key.isConnected && chosen.key.matches(".gold")) chosen.key.click();
        }
        // Lets the page finish what the click has set going before its text is read. With nothing
        // to press, it waits a little longer for something to appear.
        await new Promise((done) => setTimeout(done, chosen ? 0 : 50));
        const text = document.body.textContent;
        if (strange.test(text) || document.querySelector(".trouble, .crash")) {
          // Gives the strange word if there is one, otherwise the start of the page's text, and
          // then up to eight kinds of keys that led there.
          return [strange.exec(text)?.[0] ?? text.slice(0, 500), ...way.slice(-8)];
        }
      }
      return [];
    },
    [seed, times] as const,
  );

test("whatever is pressed, in whatever order, the career goes on", async () => {
  const page = await openWithStored({ "marvane.career.v1": playableCareer("Ada") });
  await page.click('[data-go="career"]');
  await page.waitForSelector(".hub");
  for (let part = 1; part <= 6; part++) {
    expect(await press(page, part, 50), `part ${part}`).toEqual([]);
    // Six skips of five ask for 30 rounds, so the limit of 20 below leaves some room and still
    // shows that the career has moved on.
    await page.evaluate(() => __careerSkip(5));
  }
  expect(await page.evaluate(() => __career()!.round)).toBeGreaterThan(20);
});
