import { spawnSync } from "node:child_process";
import { existsSync, readdirSync, readFileSync, statSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";

export const root = fileURLToPath(new URL("../..", import.meta.url));

export const say = (text) => console.log(`> ${text}`);

/** Ends the program with one line that says what to do. */
export function stop(text) {
  console.error(`\n! ${text}`);
  process.exit(1);
}

/** Runs a command and hands its output through; a failure stops everything with the advice given. */
export function run(command, args, advice, options = {}) {
  const { status, error } = spawnSync(command, args, { cwd: root, stdio: "inherit", ...options });
  if (error || status !== 0) stop(advice);
}

export const isInstalled = (name) => existsSync(join(root, "node_modules", name));

/** Runs the command that an installed package brings. */
export function runTool(name, args, advice) {
  const folder = join(root, "node_modules", name);
  const { bin } = JSON.parse(readFileSync(join(folder, "package.json"), "utf8"));
  run(process.execPath, [join(folder, Object.values(bin)[0]), ...args], advice);
}

/** Newest change below the given files and folders; 0 when none exists. */
export function newest(...paths) {
  let time = 0;
  for (const path of paths) {
    const full = join(root, path);
    const facts = statSync(full, { throwIfNoEntry: false });
    if (!facts) continue;
    time = Math.max(time, facts.mtimeMs);
    if (facts.isDirectory())
      time = Math.max(time, newest(...readdirSync(full).map((name) => join(path, name))));
  }
  return time;
}

/** Whether a made file is missing or older than what it is made from. */
export function isStale(made, ...sources) {
  return !existsSync(join(root, made)) || statSync(join(root, made)).mtimeMs < newest(...sources);
}

/** What the project asks for; an older one may do for some of its commands, but not below the version given. */
export function needNode(oldest = "20.19") {
  const [running, needed] = [process.versions.node, oldest].map((version) => version.split(".").map(Number));
  if (running[0] > needed[0] || (running[0] === needed[0] && running[1] >= needed[1])) return;
  stop(`Node.js 22.12 or newer is needed; this is ${process.version}. Get it from nodejs.org.`);
}

/** Installs the packages named in package-lock.json, if that has not been done since it last changed. */
export function installPackages() {
  needNode();
  if (!isStale("node_modules/.package-lock.json", "package-lock.json")) return;
  say("Installing packages");
  runNpm(
    ["ci", "--loglevel=error"],
    "The packages could not be installed. Check the network connection and run the command again.",
  );
}

export function runNpm(args, advice) {
  const onWindows = process.platform === "win32";
  run(onWindows ? "npm.cmd" : "npm", [...args, "--no-audit", "--no-fund"], advice, { shell: onWindows });
}
