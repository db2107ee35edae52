// Usage: npm test [-- --unit]
import { readFileSync, rmSync } from "node:fs";
import { join } from "node:path";
import { canInstallBrowsers, findBrowser, installBrowser } from "./lib/browser.mjs";
import { buildPage, makeFiles } from "./lib/made_files.mjs";
import { installPackages, root, runTool, say, stop } from "./lib/steps.mjs";

const started = Date.now();
installPackages();

const unitOnly = process.argv.includes("--unit");
if (!unitOnly) {
  // Without Chromium the run ends here, while a missing Firefox only brings a message.
  if (!provideBrowser("chromium"))
    stop("The browser tests need Chromium or Chrome: install one, or name its path in the setting CHROMIUM.");
  if (!provideBrowser("firefox")) say("No Firefox here: the game is played in Chromium alone");
}

makeFiles();

say("Checking types");
runTool("typescript", ["--noEmit"], "The types do not fit; the first message above is the one to mend.");
say("Checking format, lint and import cycles");
runTool(
  "@biomejs/biome",
  ["check", "--error-on-warnings"],
  "Run 'npm run format'; what is left needs a hand.",
);

/**
 * Must stand above the first call of runTests, which adds to it: the function is hoisted, but the
 * variable cannot be used before this line.
 */
let passed = 0;
runTests("Running the unit tests", "vitest.config.ts");
if (!unitOnly) {
  await buildPage();
  runTests("Playing the game in a browser", "tests/browser/vitest.config.ts");
}
say(`Everything passed in ${Math.round((Date.now() - started) / 1000)} s`);
// The zero needs no counting, since runTool ends the program as soon as a test run fails.
console.log(`${passed} passed, 0 failed`);

function runTests(what, config) {
  say(what);
  const report = join(root, ".cache", "report.json");
  // Removes the report of the run before, so that its number of passed tests cannot be counted
  // again.
  rmSync(report, { force: true });
  runTool(
    "vitest",
    ["run", "--config", config, "--reporter=default", "--reporter=json", `--outputFile.json=${report}`],
    "A test failed; its name and reason stand above.",
  );
  passed += JSON.parse(readFileSync(report, "utf8")).numPassedTests;
}

function provideBrowser(kind) {
  if (findBrowser(kind)) return true;
  if (!canInstallBrowsers()) return false;
  say(`Installing ${kind} for the browser tests`);
  // Looks for the browser once more, so an installation counts only if the browser can then be
  // found.
  return installBrowser(kind) && findBrowser(kind) !== undefined;
}
