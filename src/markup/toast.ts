import { after, cancelTimer, type Timer } from "../platform/page.ts";

/** Takes back what the toast tells. */
export interface ToastKey {
  label: string;
  act: () => void;
}

/** Milliseconds. */
const toastTime = 4200;
const toastTimeWithKey = 8000;

let toast: HTMLElement | null = null;
let leaving: Timer | undefined;

/** A short message over whatever is on the screen; the last one stands alone. */
export function showToast(text: string, key?: ToastKey): void {
  hideToast();
  toast = document.createElement("p");
  toast.className = "toast";
  toast.role = "status";
  const message = document.createElement("span");
  message.textContent = text;
  toast.append(message);
  if (key) {
    const button = document.createElement("button");
    button.type = "button";
    button.className = "key small";
    button.textContent = key.label;
    button.onclick = () => {
      hideToast();
      key.act();
    };
    toast.append(button);
  }
  document.body.append(toast);
  leaving = after(key ? toastTimeWithKey : toastTime, hideToast);
}

function hideToast(): void {
  cancelTimer(leaving);
  toast?.remove();
  toast = null;
}
