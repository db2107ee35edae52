import { readSetting, writeSetting } from "../model/settings.ts";
import { onPageHide, onVisibilityChange } from "../platform/page.ts";

const openFlagKey = "marvane.open";
const restartsKey = "marvane.restarts";

/** How often the app ended while the player looked at it: a crash, or a phone short of memory. */
export let restartCount = 0;

export function countAppRestarts(): void {
  restartCount = Number(readSetting(restartsKey)) || 0;
  if (readSetting(openFlagKey) === "1") writeSetting(restartsKey, String(++restartCount));
  const note = (open: boolean) => void writeSetting(openFlagKey, open ? "1" : "0");
  note(true);
  onVisibilityChange(note);
  onPageHide(() => note(false));
}
