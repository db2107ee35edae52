/** What the device around the page can do. Every refusal is a result; nothing throws or rejects. */
export interface NativeBridge {
  platformName(): "web" | "android" | "ios";
  /** the phone's, not a browser's */
  onBackButton(pressed: () => void): void;
  exitApp(): void;
  /** writes a file for sharing; its address, or null */
  writeCacheFile(name: string, base64: string): Promise<string | null>;
  canShare(): boolean;
  /** false: there is no share sheet, or the user closed it */
  share(content: ShareContent): Promise<boolean>;
  copyText(text: string): Promise<boolean>;
  /** null: cancelled */
  promptText(message: string, preset: string): Promise<string | null>;
  vibrate(milliseconds: number): void;
  /** false: the device has no review dialog of its own */
  requestReview(): Promise<boolean>;
  openAddress(address: string): void;
}

export interface ShareContent {
  title?: string;
  text?: string;
  /** addresses of cache files */
  files?: string[];
  /** heading of the share sheet, where it has one */
  dialogTitle?: string;
}

/** Whether the operation went through. */
export async function settled(operation: () => Promise<unknown> | undefined): Promise<boolean> {
  try {
    await operation();
    return true;
  } catch {
    return false;
  }
}
