import { beforeAll, expect, test } from "vitest";
import { buildPart } from "./build_part.ts";
import { openGame, useBrowser } from "./game.ts";
import type { Before, Fault, Operation, Reachable } from "./saves_app.ts";

type Memory = typeof import("./saves_app.ts");
declare const memory: Memory;

useBrowser();

let code: string;

beforeAll(async () => {
  code = await buildPart("tests/browser/saves_app.ts", "memory");
});

interface Outcome {
  call: number;
  result: boolean | "killed";
  struck: boolean;
  after: Reachable;
}

/** One run for each call of the storage. Every life of the app is a frame of its own: taken away, it is dead. */
async function strikeEveryCall(
  operation: Operation,
  kind: Fault["kind"],
  before: Before,
): Promise<Outcome[]> {
  // Any page of the game's address will do
  const page = await openGame("privacy.html", { expectErrors: true });
  const outcomes = await page.evaluate(
    async ([operation, kind, before, code]) => {
      const live = async <T>(use: (memory: Memory) => Promise<T>) => {
        const frame = document.createElement("iframe");
        frame.srcdoc = `<script>${code}</script>`;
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
        const played = await live((memory) => memory.play(operation, { kind, call }, before));
        outcomes.push({ call, ...played, after: await live((memory) => memory.look()) });
        if (!played.struck) return outcomes;
      }
    },
    [operation, kind, before, code] as const,
  );
  await page.context().close();
  return outcomes;
}

/** What was promised to the player against what he finds after a restart. */
const expected: Record<Operation, { done: Partial<Reachable>; gone?: string }> = {
  save: { done: { live: "Ada, later" } },
  backUp: { done: { live: "Ada, later" } },
  begin: { done: { live: "Eda", saved: ["Ada", "Bora", "Cem"] } },
  restore: { done: { live: "Bora", saved: ["Ada", "Cem"] } },
  remove: { done: { live: "Ada", saved: ["Cem"] }, gone: "Bora" },
  load: { done: { live: "Eda", saved: ["Bora", "Cem"] }, gone: "Ada" },
};

function wrongs(operation: Operation, { result, struck, after: { live, saved } }: Outcome): string[] {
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
    ...(struck || result === true ? [] : ["refused without a reason"]),
    ...(asPromised ? [] : ["reported as done, but it is not"]),
  ];
}

const strikes: [Fault["kind"], Before][] = [
  ["fail", "database"],
  ["fail", "settings"],
  ["fail", "refused"],
  ["full", "database"],
  ["full", "refused"],
  ["blind", "database"],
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
        return outcomes.flatMap((outcome) =>
          wrongs(operation, outcome).map(
            (wrong) => `${kind}, ${before}: ${wrong}: ${JSON.stringify(outcome)}`,
          ),
        );
      }),
    );
    expect(found.flat()).toEqual([]);
  },
  120_000,
);

test("what the player did last is stored, though the page is gone at once", async () => {
  const page = await openGame("privacy.html");
  const found: (string | null)[] = [];
  for (let i = 0; i < 5; i++) {
    await page.addScriptTag({ content: code });
    await Promise.all([page.waitForEvent("load"), page.evaluate(() => void memory.changeAndReload())]);
    await page.addScriptTag({ content: code });
    found.push((await page.evaluate(() => memory.look())).live);
  }
  expect(found).toEqual(Array(5).fill("Ada, later"));
});
