import { after, now } from "../../platform/page.ts";

/** Long work in small steps: between two of them the page can draw. */
export type Steps<Result = void> = Generator<void, Result, void>;

/** Items of one step. */
const perStep = 20;

/** Does the work for each item, a few at a time. */
export function* inSteps<Item>(items: Iterable<Item>, work: (item: Item) => void): Steps {
  let count = 0;
  for (const item of items) {
    work(item);
    if (++count % perStep === 0) yield;
  }
}

/** To the end at once. */
export function runGenerator<Result>(steps: Steps<Result>): Result {
  for (;;) {
    const step = steps.next();
    if (step.done) return step.value;
  }
}

/** Milliseconds after which a slice ends. Its last step may take it to 12 on a slow phone. */
const sliceBudget = 8;

export async function runGeneratorSliced<Result>(
  steps: Steps<Result>,
  budget = sliceBudget,
): Promise<Result> {
  for (;;) {
    const end = now() + budget;
    do {
      const step = steps.next();
      if (step.done) return step.value;
    } while (now() < end);
    await new Promise<void>((resolve) => after(0, resolve));
  }
}
