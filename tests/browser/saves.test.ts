/*
 * Tries what a player can do with his careers against a storage that fails or cuts off at a chosen
 * call, then starts the app afresh and looks at what is still there. The app is built once into a
 * string of code; the main test evaluates it in throwaway frames on three pages, the later ones in
 * frames or whole pages of their own. Outcomes come back from the page as plain data, and are
 * turned into sentences that say what went wrong, so an empty list means success. The remaining
 * tests use two windows on one storage, two requests at once, and a page that leaves while it is
 * still writing.
 */
import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { buildPart } from "./build_part.ts";
import { openGame, useBrowser } from "./game.ts";
import type { Before, Fault, Operation, Played, Reachable } from "./saves_app.ts";

type Memory = typeof import("./saves_app.ts");
type Life = Window & { memory: Memory; frameElement: Element };
declare const memory: Memory;
declare global {
  var newLife: () => Life;
}

useBrowser();

let code: string;
let devices: Page[];

beforeAll(async () => {
  code = await buildPart("tests/browser/saves_app.ts", "memory");
  devices = await Promise.all([1, 2, 3].map(openDevice));
});

/** Every life of the app is a frame of its own: taken away, it is dead. */
async function openDevice(): Promise<Page> {
  // Any page of the game's address will do
  const page = await openGame("privacy.html", { expectErrors: true });
  // The function runs in the page and cannot see this file's variables, so the code goes along as
  // an argument.
  await page.evaluate((code) => {
    globalThis.newLife = () => {
      const frame = document.createElement("iframe");
      document.body.append(frame);
      // Called on the frame's window, eval runs the code in that frame's global scope. Each life
      // thus has its own module state and its own prototypes to patch, while the stored data is
      // shared with the other frames of the page.
      const life = frame.contentWindow as Life & { eval(code: string): void };
      life.eval(code);
      return life;
    };
  }, code);
  return page;
}

interface Outcome extends Played {
  fault: Fault | null;
  after: Reachable;
}

/** One run for each call of the storage, the last one first. */
function strikeEveryCall(
  device: Page,
  operation: Operation,
  kind: Fault["kind"],
  before: Before,
): Promise<Outcome[]> {
  return device.evaluate(
    async ([operation, kind, before]) => {
      // One run takes three lives: one fills the storage, one plays with the fault, and one looks.
      // Faults are patched into the second frame only, so the last look meets a storage that
      // works.
      const run = async (fault: Fault | null): Promise<Outcome> => {
        const live = async <T>(use: (memory: Memory) => Promise<T>): Promise<T> => {
          const life = newLife();
          const result = await use(life.memory);
          life.frameElement.remove();
          return result;
        };
        await live(({ prepare }) => prepare(before));
        const played = await live(({ play }) => play(operation, fault, before));
        return { fault, ...played, after: await live(({ look }) => look(before)) };
      };
      // The undisturbed run comes first because its count of calls says which calls can be struck.
      const outcomes = [await run(null)];
      // What ends before the player did anything ends alike whatever he meant to do
      const early = operation === "save" || operation === "begin";
      // With 4 calls at the start and 9 in all, "save" and "begin" are struck at calls 9 down to
      // 1, the other operations at 9 down to 4. The skipped calls belong to the start, which is
      // the same for all operations.
      const first = early ? 1 : outcomes[0]!.callsAtStart;
      for (let call = outcomes[0]!.calls; call >= first; call--) outcomes.push(await run({ kind, call }));
      return outcomes;
    },
    [operation, kind, before] as const,
  );
}

/** What was promised to the player against what he finds after a restart. */
const expected: Record<Operation, { done: Partial<Reachable>; gone?: string }> = {
  save: { done: { live: "Ada, later" } },
  backUp: { done: { live: "Ada, later" } },
  begin: { done: { live: "Eda", saved: ["Ada", "Bora", "Cem"] } },
  restore: { done: { live: "Bora", saved: ["Ada", "Cem"] } },
  remove: { done: { live: "Ada", saved: ["Cem"] }, gone: "Bora" },
  load: { done: { live: "Eda", saved: ["Ada", "Bora", "Cem"] } },
};

/**
 * Gives one sentence for each broken promise, and an empty list if all were kept.
 */
function wrongs(operation: Operation, { result, fault, after: { live, saved } }: Outcome): string[] {
  const { done, gone } = expected[operation];
  // Only the name before the comma counts here: "Ada, later" and "Ada" are both Ada, so falling
  // back to her older state is not a lost career.
  const found = [live, ...saved].map((manager) => manager?.split(",")[0]);
  const lost = ["Ada", "Bora", "Cem"].filter((manager) => manager !== gone && !found.includes(manager));
  // A mute device may have done what it was asked, and the player is told so
  const replaced = gone && !found.includes(gone) && result === false && fault?.kind !== "mute";
  // Only a reported success is held to its promise; false and "killed" pass. Here the live career
  // is compared in full: after a successful save "Ada" is wrong and "Ada, later" is right.
  const asPromised =
    result !== true || (live === done.live && (done.saved ?? []).every((manager) => saved.includes(manager)));
  return [
    ...lost.map((manager) => `${manager} is lost`),
    ...(saved.includes(null) ? ["a card opens nothing"] : []),
    ...(replaced ? [`refused, yet ${gone} is gone`] : []),
    ...(fault || result === true ? [] : ["refused without a reason"]),
    ...(asPromised ? [] : ["reported as done, but it is not"]),
  ];
}

const strikes: [Fault["kind"], Before][] = [
  ["fail", "database"],
  ["fail", "settings"],
  ["fail", "refused"],
  ["fail", "alone"],
  ["full", "refused"],
  ["full", "alone"],
  ["blind", "whole"],
  ["mute", "database"],
  ["hang", "database"],
  ["lost", "database"],
  ["landed", "database"],
  ["landed", "refused"],
];

test.each(Object.keys(expected) as Operation[])(
  "%s: whatever call of the storage fails, or is the app's last, no career is lost",
  async (operation) => {
    const found: string[] = [];
    const waiting = [...strikes];
    const strikeOn = async (device: Page) => {
      // The three pages empty one list. Nothing is awaited between taking a strike and holding it,
      // so no strike is run twice.
      for (let strike = waiting.pop(); strike; strike = waiting.pop()) {
        const outcomes = await strikeEveryCall(device, operation, ...strike);
        // A single outcome would be the undisturbed run alone, and the test would have struck
        // nothing.
        expect(outcomes.length).toBeGreaterThan(1);
        for (const outcome of outcomes) {
          const where = `${strike}: ${JSON.stringify(outcome)}`;
          found.push(...wrongs(operation, outcome).map((wrong) => `${wrong}: ${where}`));
        }
      }
    };
    await Promise.all(devices.map(strikeOn));
    expect(found).toEqual([]);
  },
  120_000,
);

test("a window that was opened later has the careers; the other one changes nothing any more", async () => {
  const page = await openDevice();
  const found = await page.evaluate(async () => {
    // Two frames of one page stand for two windows: separate memories, one storage.
    const [first, second] = [newLife().memory, newLife().memory];
    await first.prepare("database");
    await first.openWindow("database");
    await second.openWindow("database");
    const done = [await second.operations.restore("b")];
    for (const operation of ["restore", "begin", "remove", "load"] as const) {
      done.push(await first.operations[operation]());
    }
    // The result is not looked at, but the effect is: had this save gone through, the live career
    // would be "Ada, later" and not "Bora".
    await first.operations.save();
    return { done, ...(await newLife().memory.look("database")) };
  });
  expect(found).toEqual({ done: [true, false, false, false, false], live: "Bora", saved: ["Ada", "Cem"] });
});

test("a window that is too busy to hear of a later one destroys nothing when it saves", async () => {
  const first = await openGame("privacy.html");
  // A page of the same browser context shares the storage of the first one.
  const openBeside = async () => {
    const page = await first.context().newPage();
    await page.goto(first.url());
    await page.addScriptTag({ content: code });
    return page;
  };
  await first.addScriptTag({ content: code });
  const second = await openBeside();
  const open = async () => {
    await memory.openWindow("database");
    await memory.loadLiveCareer();
  };
  await first.evaluate(() => memory.prepare("database"));
  await first.evaluate(open);
  // This has to follow the opening: from here on the first window reads its settings from a copy
  // made before the second one opened.
  await first.evaluate(() => memory.beBusy());
  await second.evaluate(open);
  const early = await first.evaluate(async () => {
    // a shorter career needs fewer records
    memory.setSize(30_000);
    // The entries are evaluated in order, so wasTaken is asked after the save has ended.
    return [await memory.operations.save(), memory.wasTaken()];
  });
  const late = await second.evaluate(async () => [await memory.operations.save(), memory.wasTaken()]);
  // This page still has the default size, and a career counts only if its whole text matches.
  // Shorter pieces left by the first window would show up as null.
  const third = await openBeside();
  expect([early, late, await third.evaluate(() => memory.look("database"))]).toEqual([
    [false, true],
    [true, false],
    { live: "Ada, later", saved: ["Bora", "Cem"] },
  ]);
});

test("of two careers opened at once the first one comes", async () => {
  const page = await openDevice();
  const found = await page.evaluate(async () => {
    const { prepare, openWindow, operations } = newLife().memory;
    await prepare("database");
    await openWindow("database");
    const done = await Promise.all([operations.restore("b"), operations.restore("c")]);
    return { done, ...(await newLife().memory.look("database")) };
  });
  expect(found).toEqual({ done: [true, false], live: "Bora", saved: ["Ada", "Cem"] });
});

test.each(["closed", "reloaded"] as const)(
  "what the player did last is stored, though the page is %s at once",
  async (how) => {
    const page = await openGame("privacy.html");
    const found: (string | null)[] = [];
    // A new document has lost the script, so it is added after each load.
    const again = () => page.addScriptTag({ content: code });
    for (let i = 0; i < 3; i++) {
      await again();
      await page.evaluate(() => {
        // The size lives in the page's memory and is set again after each load; otherwise the
        // final look would compare with a shorter text and find null.
        memory.setSize(3e6);
        return memory.prepare("database");
      });
      await page.reload();
      await again();
      // Waiting for the load begins before the page is told to leave, so the event cannot be
      // missed.
      await Promise.all([
        page.waitForEvent("load"),
        page.evaluate((how) => {
          memory.setSize(3e6);
          // The promise is dropped on purpose: the page is gone before it could answer.
          void memory.changeAndLeave(how);
        }, how),
      ]);
      await again();
      found.push(
        await page.evaluate(async () => {
          memory.setSize(3e6);
          return (await memory.look("database")).live;
        }),
      );
    }
    expect(found).toEqual(Array(3).fill("Ada, later"));
  },
);
