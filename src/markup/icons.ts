/**
 * Turns names of menu entries, match views and message senders into image markup. Each lookup
 * finds an icon key in its own table, and the key then becomes a .webp address inside an `<img>`.
 * Different names may share a key: "club" and "kulup" both lead to "board".
 */
const menuIcons: ReadonlyMap<string, string> = new Map([
  ["home", "office"],
  ["inbox", "inbox"],
  ["news", "news"],
  ["squad", "squad"],
  ["room", "room"],
  ["tactics", "tactics"],
  ["transfer", "transfers"],
  ["scout", "scouts"],
  ["league", "fixtures"],
  ["cup", "cups"],
  ["world", "world"],
  ["club", "board"],
  ["finance", "finance"],
  ["honours", "honours"],
  ["me", "profile"],
  ["search", "database"],
]);

const matchViewIcons: ReadonlyMap<string, string> = new Map([
  ["saha", "pitch"],
  ["istatistik", "stats"],
  ["olaylar", "events"],
  ["anlatim", "commentary"],
  ["analiz", "analysis"],
]);

const senderIcons: ReadonlyMap<string, string> = new Map([
  ["yardimci", "training"],
  ["basin", "news"],
  ["saglik", "injury"],
  ["tff", "cup-domestic"],
  ["gozlemci", "scouts"],
  ["gece", "award-player"],
  ["kulup", "board"],
]);

export function iconPath(key: string): string {
  return `./icons/${key}.webp`;
}

/**
 * The alt text is empty, so the icon's meaning must be told beside it.
 */
export function iconImage(key: string, classes = "art-ico"): string {
  return `<img class="${classes}" src="${iconPath(key)}" alt="" draggable="false" decoding="async">`;
}

/**
 * Undefined for an entry without an icon, so callers must handle that.
 */
export function menuIcon(entry: string): string | undefined {
  const key = menuIcons.get(entry);
  return key && iconImage(key);
}

export function matchTabIcon(view: string): string | undefined {
  const key = matchViewIcons.get(view);
  return key && iconImage(key);
}

/**
 * Unlike the other lookups this one has a fallback: "yonetim" is in no table and gets "inbox".
 */
export function inboxSenderIcon(sender: string): string {
  return iconImage(senderIcons.get(sender) ?? "inbox");
}
