import type { Career } from "../career.ts";

/** One line of a conductor's list: a few lines that call the owner of the rule. "end" leaves out the steps behind it. */
export type Step<Run> = (career: Career, run: Run) => "end" | void;

export function runSteps<Run>(steps: readonly Step<Run>[], career: Career, run: Run): void {
  for (const step of steps) if (step(career, run) === "end") return;
}
