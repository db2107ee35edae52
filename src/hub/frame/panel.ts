import { escapeHtml } from "../../markup/markup.ts";
import { hasPage } from "../known_pages.ts";

/** It scrolls by itself. */
export function scrollPanel(title: string, markup: string, look = ""): string {
  const text = escapeHtml(title);
  return `<section class="panel flush scroll${look}" tabindex="0" aria-label="${text}"><h2 class="heading">${text}</h2>${markup}</section>`;
}

/** The target is a page, and after a slash one of its views: "league/table". */
export function renderHubPanel(title: string, markup: string, target?: string): string {
  const text = escapeHtml(title);
  const heading =
    target && hasPage(target.split("/")[0]!)
      ? `<button type="button" class="heading" data-go-sub="${target}">${text}</button>`
      : `<h2 class="heading">${text}</h2>`;
  return `<section class="panel">${heading}${markup}</section>`;
}
