/*
 * Installs packages, makes the files and then builds the page.
 */
import { buildPage, makeFiles } from "./lib/made_files.mjs";
import { installPackages, say } from "./lib/steps.mjs";

installPackages();
makeFiles();
await buildPage();
say("The game is in dist/");
