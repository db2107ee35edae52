/*
 * Runs the browser tests in up to four workers, with three minutes per test.
 */
import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    include: ["tests/browser/**/*.test.ts"],
    globalSetup: "tests/browser/serve.ts",
    // the machine may be busy
    testTimeout: 180_000,
    hookTimeout: 180_000,
    maxWorkers: 4,
  },
});
