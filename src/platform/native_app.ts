/*
 * Carries out the bridge's operations through Capacitor plugins. Plugin calls that can fail run
 * inside settled or a try block, so a rejection reaches the caller as false or null, or is dropped
 * where the operation returns nothing.
 */
import { App } from "@capacitor/app";
import { Clipboard } from "@capacitor/clipboard";
import { Capacitor } from "@capacitor/core";
import { Dialog } from "@capacitor/dialog";
import { Directory, Filesystem } from "@capacitor/filesystem";
import { Haptics } from "@capacitor/haptics";
import { Share } from "@capacitor/share";
import { type NativeBridge, settled } from "./native_bridge.ts";

/** The phone app's side of the bridge. Loaded only inside the app. */
export const appBridge: NativeBridge = {
  // Any platform other than iOS counts as Android.
  platformName: () => (Capacitor.getPlatform() === "ios" ? "ios" : "android"),
  // Registration is asynchronous, but the caller gets no promise and is not told of a failure.
  onBackButton: (pressed) => void settled(() => App.addListener("backButton", pressed)),
  exitApp: () => void settled(() => App.exitApp()),
  writeCacheFile: async (name, base64) => {
    try {
      // The plugin's uri is handed back, not the bare name, since sharing needs the file's full
      // address.
      return (await Filesystem.writeFile({ path: name, data: base64, directory: Directory.Cache })).uri;
    } catch {
      return null;
    }
  },
  canShare: () => true,
  share: (content) => settled(() => Share.share(content)),
  copyText: (text) => settled(() => Clipboard.write({ string: text })),
  promptText: async (message, preset) => {
    try {
      const { value, cancelled } = await Dialog.prompt({ message, inputText: preset });
      // Cancelling gives null, which keeps it distinct from a confirmed empty text.
      return cancelled ? null : value;
    } catch {
      return null;
    }
  },
  vibrate: (milliseconds) => void settled(() => Haptics.vibrate({ duration: milliseconds })),
  requestReview: async () => false,
  openAddress: (address) => {
    // The web view hands addresses outside the app to the phone's browser
    if (/^https:\/\//.test(address)) open(address, "_system");
  },
};
