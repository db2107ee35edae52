import { expect, test, vi } from "vitest";
import { setLanguage } from "./language.ts";

const asked = vi.hoisted((): string[] => []);

vi.mock("./dictionary/index.ts", async (original) => ({
  ...(await original<typeof import("./dictionary/index.ts")>()),
  translationDictionary(_: string, english: string) {
    asked.push(english);
  },
}));

const programs = import.meta.glob(["../start_up.ts", "../*_program.ts"]);

// one after another: together they are a long way for a busy machine
test.each(Object.keys(programs).reverse())(
  "no text is made while %s loads: its translation is not there yet",
  async (program) => {
    setLanguage("de");
    await programs[program]!();
    expect(asked).toEqual([]);
  },
);
