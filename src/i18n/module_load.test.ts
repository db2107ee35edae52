import { expect, test, vi } from "vitest";
import { setLanguage } from "./language.ts";

const asked = vi.hoisted((): string[] => []);

vi.mock("./dictionary/index.ts", async (original) => ({
  ...(await original<typeof import("./dictionary/index.ts")>()),
  translationDictionary(_: string, english: string) {
    asked.push(english);
  },
}));

test("no text is made while the modules load: its translation is not there yet", async () => {
  setLanguage("de");
  const programs = import.meta.glob(["../start_up.ts", "../*_program.ts"]);
  await Promise.all(Object.values(programs).map((load) => load()));
  expect(asked).toEqual([]);
});
