import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { delimiter, join } from "node:path";

const browsers = {
  chromium: {
    names: ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"],
    usualPlaces: [
      "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
      "/Applications/Chromium.app/Contents/MacOS/Chromium",
      "C:/Program Files/Google/Chrome/Application/chrome.exe",
    ],
    setting: "CHROMIUM",
    debianPackage: "chromium",
  },
  firefox: {
    names: ["firefox", "firefox-esr"],
    usualPlaces: [
      "/Applications/Firefox.app/Contents/MacOS/firefox",
      "C:/Program Files/Mozilla Firefox/firefox.exe",
    ],
    setting: "FIREFOX",
    debianPackage: "firefox-esr",
  },
};

/** The path of a browser of this kind: the setting with its name, one on the PATH, or one in its usual place. */
export function findBrowser(kind = "chromium") {
  const { names, usualPlaces, setting } = browsers[kind];
  if (process.env[setting]) return process.env[setting];
  const onPath = (process.env.PATH ?? "")
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)));
  return [...onPath, ...usualPlaces].find((path) => existsSync(path));
}

/** Whether this machine has Debian's packages, and we the right to install them. */
export const canInstallBrowsers = () =>
  process.getuid?.() === 0 && spawnSync("apt-get", ["--version"]).status === 0;

/** Installs a browser from the system's packages; true when that worked. */
export function installBrowser(kind) {
  const quiet = { stdio: "ignore", env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" } };
  spawnSync("apt-get", ["update"], quiet);
  const install = ["install", "-y", "--no-install-recommends", browsers[kind].debianPackage];
  return spawnSync("apt-get", install, quiet).status === 0;
}
