import { beforeAll, expect, inject, test } from "vitest";
import { buildPart } from "./build_part.ts";
import { openGame, useBrowser } from "./game.ts";
import type { Before, Fault, Memory, Operation, Reachable } from "./saves_app.ts";

useBrowser();

let code: string;

beforeAll(async () => {
  code = await buildPart("tests/browser/saves_app.ts", "memory");
});

interface Outcome {
  call: number;
  result: boolean | "killed";
  after: Reachable;
}

/** One run for each call of the storage. Every life of the app is a frame of its own: taken away, it is dead. */
async function strikeEveryCall(
  operation: Operation,
  kind: Fault["kind"],
  before: Before,
): Promise<Outcome[]> {
  const page = await openGame("favicon.svg", { expectErrors: true });
  await page.route("**/memory.js", (route) => route.fulfill({ contentType: "text/javascript", body: code }));
  await page.route("**/memory", (route) =>
    route.fulfill({
      contentType: "text/html",
      body: '<body><script src="memory.js"></script>',
    }),
  );
  await page.goto(`${inject("address")}memory`);
  const outcomes = await page.evaluate(
    async ([operation, kind, before]) => {
      const live = async <T>(use: (memory: Memory) => Promise<T>) => {
        const frame = document.createElement("iframe");
        frame.src = "memory";
        document.body.append(frame);
        await new Promise((resolve) => {
          frame.onload = resolve;
        });
        const result = await use((frame.contentWindow as unknown as { memory: Memory }).memory);
        frame.remove();
        return result;
      };
      const outcomes: Outcome[] = [];
      for (let call = 1; ; call++) {
        const result = await live((memory) => memory.play(operation, { kind, call }, before));
        if (result === null) return outcomes;
        outcomes.push({ call, result, after: await live((memory) => memory.look()) });
      }
    },
    [operation, kind, before] as const,
  );
  await page.context().close();
  return outcomes;
}

/** What was promised to the player against what he finds after a restart. */
const expected: Record<Operation, { done: Partial<Reachable>; gone?: string }> = {
  save: { done: { live: "Ada, later" } },
  begin: { done: { live: "Eda", saved: ["Ada", "Bora", "Cem"] } },
  restore: { done: { live: "Bora", saved: ["Ada", "Cem"] } },
  remove: { done: { live: "Ada", saved: ["Cem"] }, gone: "Bora" },
  load: { done: { live: "Eda", saved: ["Bora", "Cem"] }, gone: "Ada" },
};

function wrongs(operation: Operation, result: boolean | "killed", { live, saved }: Reachable): string[] {
  const { done, gone } = expected[operation];
  const found = [live, ...saved].map((manager) => manager?.split(",")[0]);
  const lost = ["Ada", "Bora", "Cem"].filter((manager) => manager !== gone && !found.includes(manager));
  const replaced = gone && !found.includes(gone) && result === false;
  const asPromised =
    result !== true || (live === done.live && (done.saved ?? []).every((manager) => saved.includes(manager)));
  return [
    ...lost.map((manager) => `${manager} is lost`),
    ...(saved.includes(null) ? ["a card opens nothing"] : []),
    ...(replaced ? [`refused, yet ${gone} is gone`] : []),
    ...(asPromised ? [] : ["reported as done, but it is not"]),
  ];
}

const strikes: [Fault["kind"], Before][] = [
  ["fail", "database"],
  ["fail", "settings"],
  ["fail", "refused"],
  ["full", "database"],
  ["full", "refused"],
  ["lost", "database"],
  ["landed", "database"],
  ["landed", "settings"],
];

test.each(Object.keys(expected) as Operation[])(
  "%s: whatever call of the storage fails, or is the app's last, no career is lost",
  async (operation) => {
    const found = await Promise.all(
      strikes.map(async ([kind, before]) => {
        const outcomes = await strikeEveryCall(operation, kind, before);
        expect(outcomes.length).toBeGreaterThan(5);
        return outcomes.flatMap(({ call, result, after }) =>
          wrongs(operation, result, after).map(
            (wrong) => `${kind} ${call}, ${before}: ${wrong} (${result}, ${JSON.stringify(after)})`,
          ),
        );
      }),
    );
    expect(found.flat()).toEqual([]);
  },
  120_000,
);
