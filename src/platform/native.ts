import { type NativeBridge, settled } from "./native_bridge.ts";
import { after } from "./page.ts";

declare global {
  /** Put on the page before start, it takes the place of single operations: tests press the back button this way. */
  var __native: Partial<NativeBridge> | undefined;
}

const browserBridge: NativeBridge = {
  platformName: () => "web",
  onBackButton: () => undefined,
  exitApp: () => undefined,
  writeCacheFile: async () => null,
  canShare: () => typeof navigator.share === "function",
  share: ({ title, text }) => settled(() => navigator.share({ title, text })),
  copyText: async (text) =>
    (await settled(() => navigator.clipboard.writeText(text))) || copyThroughSelection(text),
  promptText: async (message, preset) => prompt(message, preset),
  vibrate: (milliseconds) => {
    // Refused with a console warning before the first touch
    if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(milliseconds);
  },
  requestReview: async () => false,
  openAddress: (address) => {
    if (/^https:\/\//.test(address)) open(address, "_blank", "noopener");
  },
};

export let native: NativeBridge = browserBridge;

/** Called once at start. Inside the phone app the bridge is loaded; a page in a browser never fetches it. */
export async function initNative(): Promise<void> {
  const shell = (globalThis as { Capacitor?: { isNativePlatform?: () => boolean } }).Capacitor;
  if (shell?.isNativePlatform?.()) {
    try {
      native = (await import("./native_app.ts")).appBridge;
    } catch {
      // The app still plays without its bridge
    }
  }
  if (globalThis.__native) native = { ...native, ...globalThis.__native };
}

/** For web views that refuse the clipboard interface. */
function copyThroughSelection(text: string): boolean {
  const field = document.createElement("textarea");
  field.value = text;
  field.style.cssText = "position:fixed;opacity:0";
  document.body.append(field);
  field.select();
  after(0, () => field.remove());
  try {
    return document.execCommand("copy");
  } catch {
    return false;
  }
}
