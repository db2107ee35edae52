/*
 * Runs the tests of src and tools in Node, with 30 seconds for each.
 */
import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    include: ["src/**/*.test.ts", "tools/**/*.test.ts"],
    environment: "node",
    globalSetup: "tools/lib/test_setup.mjs",
    testTimeout: 30_000,
  },
});
