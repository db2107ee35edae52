import { onForeignWrite, readKey, writeKey } from "../platform/key_value.ts";

/**
 * Two windows of the game would write their careers over each other's, each from what it remembers. So the careers
 * belong to the one that was opened last.
 */
const holderKey = "marvane.page";

let ownMark = "";

/** `lost` is called once, as soon as another window has taken the careers. */
export function takeCareers(lost: () => void): void {
  const mark = Math.random().toString(36);
  ownMark = writeKey(holderKey, mark) ? mark : (readKey(holderKey) ?? mark);
  let told = false;
  onForeignWrite(() => {
    if (told || holdsCareers()) return;
    told = true;
    lost();
  });
}

/** Also where the device keeps no settings: then there is nothing to tell the windows apart. */
export const holdsCareers = (): boolean => (readKey(holderKey) ?? ownMark) === ownMark;
