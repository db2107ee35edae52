/*
 * Checks the markup helpers by comparing exact strings: escaping of text, colours and addresses,
 * language tags around names, and flag files found by country code. The names are read in Turkish
 * unless `withLanguage` sets another language for the call.
 */
import { expect, test } from "vitest";
import { withLanguage } from "../i18n/language.ts";
import { flagMarkup } from "./flags.ts";
import { clubNameMarkup, cssUrl, escapeHtml, kitColourVariables, playerNameMarkup } from "./markup.ts";

test("outside text cannot leave its place in the markup", () => {
  expect(escapeHtml(`<b a="1">&amp; 'x'`)).toBe("&lt;b a=&quot;1&quot;&gt;&amp;amp; &#39;x&#39;");
  // The marks of a text in two languages, in two names: what stands between them would vanish
  expect(`${escapeHtml("\u0001")}<b>${escapeHtml("\u0002\u0003x")}`).toBe("<b>x");
  // The second value is no colour and becomes mid grey, which still contrasts enough with #141414
  // to serve for the name as well.
  expect(kitColourVariables(["#141414", `red" onclick="x`])).toBe("--c:#141414;--c2:#808080;--ci:#808080");
  // Quotes and the line break become percent codes first; the ampersand is left for the HTML
  // escaping that follows.
  expect(cssUrl(`a'b");x:url(y)\n&c`)).toBe("url('a%27b%22);x:url(y)%0a&amp;c')");
});

test("names are tagged with the language they are written in", () => {
  expect(clubNameMarkup("besiktas")).toBe("Dolmabahçe SK");
  // else "İzmit" would lose its dot in capitals
  const abroad = withLanguage("de", () => clubNameMarkup("besiktas"));
  expect(abroad).toBe('<bdi lang="tr">Dolmabahçe SK</bdi>');
  expect(clubNameMarkup("aze.neftchi", "Xəzər & Co")).toBe('<bdi lang="az">Xəzər &amp; Co</bdi>');
  // With neither a name given nor a club found, the id itself is shown.
  expect(clubNameMarkup("eng.unknown")).toBe('<bdi lang="en">eng.unknown</bdi>');
  expect(playerNameMarkup({ name: "Efe Sarıkaya" })).toBe("Efe Sarıkaya");
  expect(playerNameMarkup({ name: "Nicolás Barragán", nat: "ARG" }, "Barragán")).toBe(
    '<bdi lang="en">Barragán</bdi>',
  );
});

test("flags are found by today's and by old codes", () => {
  const file = (code: string) => /flags\/(.+)\.svg/.exec(flagMarkup(code))?.[1];
  expect(["TUR", "tur", "ENG", "SPA", "NGR", "TAH"].map(file)).toEqual([
    "tr",
    "tr",
    "gb-eng",
    "es",
    "ng",
    "pf",
  ]);
  expect([flagMarkup("XXX"), flagMarkup("")]).toEqual(["", ""]);
});
