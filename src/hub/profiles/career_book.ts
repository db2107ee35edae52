/*
 * Draws the chapters of the career story as pages side by side, and turns them by tap or wheel.
 * The listeners sit on the given root and look for the pages at each event, so a book drawn anew
 * under the same root works without attaching them again. Markup and listeners meet only in the
 * class names `mg-book` and `pages`, which have to change together.
 */
import "./career_book.css";
import type { Career } from "../../career/career.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { writeCareerBook } from "../../profiles/career_book/career_book.ts";

/** His story as a book that is turned sideways; each chapter begins on a new page. */
export function renderCareerBook(career: Career): string {
  const chapters = writeCareerBook(career);
  const pages = chapters.map(({ title, years, paras }, n) => {
    const time = years && `<span class="small soft">${years}</span>`;
    const text = paras.map((paragraph) => `<p>${escapeHtml(paragraph)}</p>`).join("");
    return `<article class="mg-chap"><header><span class="label">${chapterLabel(n, chapters.length)}</span><h2>${escapeHtml(title)}</h2>${time}</header>${text}</article>`;
  });
  return `<section class="mg-book paper"><div class="pages scroll" tabindex="0" lang="${currentLanguage()}" aria-label="${translate("Kariyer hikâyesi", "Career story")}">${pages.join("")}</div></section>`;
}

function chapterLabel(n: number, count: number): string {
  if (n === 0) return translate("Önsöz", "Prologue");
  // Four chapters are called prologue, chapter 1, chapter 2 and epilogue. Of two, the second is
  // chapter 1, as a book that short gets no epilogue.
  if (n === count - 1 && count > 2) return translate("Son söz", "Epilogue");
  return translateWith("{n}. bölüm", "Chapter {n}", { n });
}

/** A tap on the right page turns on, one on the left page back, and after the last comes the first again. */
export function turnBookPages(root: HTMLElement): () => void {
  const listeners = new AbortController();
  const pagesUnder = ({ target }: Event): HTMLElement | null =>
    (target as Element).closest(".mg-book > .pages");
  root.addEventListener(
    "click",
    (event) => {
      const pages = pagesUnder(event);
      if (!pages) return;
      const { left, width } = pages.getBoundingClientRect();
      // Scroll positions can be fractions of a pixel, so the last two pixels count as the end.
      const isAtEnd = pages.scrollLeft + pages.clientWidth >= pages.scrollWidth - 2;
      // The left third turns back and the rest turns on: in a book 900 pixels wide, a tap less
      // than 300 from its left edge goes back.
      if (event.clientX < left + width / 3) pages.scrollBy({ left: -pages.clientWidth, behavior: "smooth" });
      else if (isAtEnd) pages.scrollTo({ left: 0, behavior: "smooth" });
      else pages.scrollBy({ left: pages.clientWidth, behavior: "smooth" });
    },
    { signal: listeners.signal },
  );
  root.addEventListener(
    "wheel",
    (event) => {
      const pages = pagesUnder(event);
      // A wheel or touchpad that already moves sideways is left to the browser.
      if (!pages || event.deltaX) return;
      // Keeps the screen from scrolling down while the book moves sideways. It works only because
      // the listener is registered as not passive.
      event.preventDefault();
      pages.scrollBy({ left: event.deltaY });
    },
    { signal: listeners.signal, passive: false },
  );
  // Both listeners share one signal, so this removes them together.
  return () => listeners.abort();
}
