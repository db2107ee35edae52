// Usage: npm run phone -- android   (or ios, on a Mac)
// Makes the project of the phone app, or brings it up to date, ready for Android Studio or Xcode.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { addInfoTexts, infoTexts, usageTexts } from "./lib/ios_texts.mjs";
import { buildPage, makeFiles } from "./lib/made_files.mjs";
import { installPackages, isInstalled, needNode, root, runNpm, runTool, say, stop } from "./lib/steps.mjs";

const platform = process.argv[2];
if (platform !== "android" && platform !== "ios")
  stop("Which phone? npm run phone -- android   or   npm run phone -- ios");

needNode("22.12");
installPackages();
if (!isInstalled("@capacitor/cli") || !isInstalled(`@capacitor/${platform}`)) {
  say("Installing the app's build tools");
  const packages = ["@capacitor/cli@8", `@capacitor/${platform}@8`];
  runNpm(["install", "--no-save", ...packages], "The build tools could not be installed.");
}
makeFiles();
await buildPage();

if (!existsSync(join(root, platform)))
  runTool("@capacitor/cli", ["add", platform], "The app's project could not be made.");
runTool("@capacitor/cli", ["sync", platform], "The game could not be copied into the app's project.");
if (platform === "android") holdAndroidSideways();
else describeToIos();
say(`Ready. Open it with: npx cap open ${platform}`);

/** The game is played in landscape only. */
function holdAndroidSideways() {
  edit("android/app/src/main/AndroidManifest.xml", (text) =>
    text.includes("android:screenOrientation")
      ? text
      : text.replace("<activity", '<activity\n            android:screenOrientation="sensorLandscape"'),
  );
}

/** Landscape only, too; what somebody has written there himself stays. */
function describeToIos() {
  const facts = {
    // the store wants iPad apps to turn every way, unless they have the whole screen
    UIRequiresFullScreen: "<true/>",
    UIStatusBarHidden: "<true/>",
    // iOS ends an app whose file chooser opens the camera without these
    NSCameraUsageDescription: `<string>${usageTexts.en[0]}</string>`,
    NSMicrophoneUsageDescription: `<string>${usageTexts.en[1]}</string>`,
  };
  edit("ios/App/App/Info.plist", (text) => {
    const missing = Object.entries(facts).filter(([key]) => !text.includes(`<key>${key}</key>`));
    const lines = missing.map(([key, value]) => `\t<key>${key}</key>\n\t${value}\n`).join("");
    return text
      .replace(/\s*<string>UIInterfaceOrientationPortrait(UpsideDown)?<\/string>/g, "")
      .replace(/<\/dict>\s*<\/plist>/, `${lines}$&`);
  });
  for (const language of Object.keys(usageTexts)) {
    const folder = join(root, `ios/App/App/${language}.lproj`);
    const file = join(folder, "InfoPlist.strings");
    if (existsSync(file)) continue;
    mkdirSync(folder, { recursive: true });
    writeFileSync(file, infoTexts(language));
  }
  edit("ios/App/App.xcodeproj/project.pbxproj", addInfoTexts);
}

function edit(path, change) {
  const file = join(root, path);
  writeFileSync(file, change(readFileSync(file, "utf8")));
}
