/*
 * Runs typeset over a table of a language, a plainly written text and the exact text expected from
 * it. typeset first adds the joins that are common to all languages, then punctuate mends articles
 * in German and Portuguese and applies the language's own rules in their order, and the join
 * within scores comes last. Each row is set twice, so it checks both the result and that a
 * finished text stays as it is.
 */
import { expect, test } from "vitest";
import type { UiLanguage } from "./language.ts";
import { typeset } from "./typography.ts";

test.each<[UiLanguage, string, string]>([
  ["en", "2026-27, 2026-07-08, 2-1: <b>A</b> (23)!", "2026-\u206027, 2026-07-08, 2-\u20601: <b>A</b> (23)!"],
  [
    "tr",
    "3,6 M €/yıl, 790 bin € · 12 bin kişi",
    "3,6\u00a0M\u00a0€/yıl, 790\u00a0bin\u00a0€\u00a0· 12 bin kişi",
  ],
  ["de", "Trainer: A, B (23)", "Trainer: A, B (23)"],
  [
    "de",
    "2-1, <b>10-9</b>, 4-3-3, 3-5-2 · 26-27, 12-5-3",
    "2:1, <b>10:9</b>, 4-3-3, 3-5-2\u00a0· 26-27, 12-5-3",
  ],
  ["de", "am 1. Juli 2026 3 Mio. €, 2026-27", "am 1.\u00a0Juli 2026 3\u00a0Mio.\u00a0€, 2026/27"],
  [
    "de",
    "Von SV Osterdeich zu <b>TSG Steinsberg</b>, bei 1. FC Humberg, gegen SpVgg Rednitz, für Maschsee 97, mit SG 2",
    "Vom SV Osterdeich zur <b>TSG Steinsberg</b>, beim 1. FC Humberg, gegen die SpVgg Rednitz, für Maschsee 97, mit der SG 2",
  ],
  [
    "de",
    '<i title="von SV A">an AC Koralpe</i>, zum SV A',
    '<i title="von SV A">an den AC Koralpe</i>, zum SV A',
  ],
  ["fr", "Objectif: gagner 2:1 ; « Oui ! »", "Objectif\u00a0: gagner 2:1\u202f; «\u00a0Oui\u202f!\u00a0»"],
  [
    "fr",
    "<b>Budget</b>: 5, A &amp; B; fini? (?)",
    "<b>Budget</b>\u00a0: 5, A &amp; B\u202f; fini\u202f? (?)",
  ],
  ["fr", "<b>Ali</b>; <b>Efe</b>! &amp; Can", "<b>Ali</b>\u202f; <b>Efe</b>\u202f! &amp; Can"],
  ["fr", '<i style="color: red; top: 0">!</i>', '<i style="color: red; top: 0">!</i>'],
  [
    "fr",
    "de <b>AS Couriot</b> à FC Thiou, pour Olympique Fourvière, le DC de RC Terrils",
    "de l'<b>AS Couriot</b> au FC Thiou, pour l'Olympique Fourvière, le DC du RC Terrils",
  ],
  ["fr", "un arrêt de <b>Ali</b>, que Efe, de U19", "un arrêt d'<b>Ali</b>, qu'Efe, de U19"],
  ["es", "Bursa y İzmir, Izmir y Bursa; 7 o <b>Ocho</b>", "Bursa e İzmir, Izmir y Bursa; 7 u <b>Ocho</b>"],
  ["es", "miércoles, 9 de dic (22–30 mar, 2 partidos)", "miércoles 9 de dic (22–30 mar, 2 partidos)"],
  ["it", "Roma e <b>Empoli</b> a Asti", "Roma ed <b>Empoli</b> ad Asti"],
  ["it", "A Aydın. Serie A Aydın, Roma e Asti", "Ad Aydın. Serie A Aydın, Roma e Asti"],
  ["it", "il 8 gennaio, al 11º posto, nel 2026, del 110", "l'8 gennaio, all'11º posto, nel 2026, del 110"],
  [
    "it",
    "dal 1 settembre, 1 settimana, 21 lug, mer 1 lug",
    "dal 1º settembre, 1 settimana, 21 lug, mer 1º lug",
  ],
  ["en", "better (2.1-0.9 xG)", "better (2.1-0.9\u00a0xG)"],
  ["es", "3,6 mil mill. € de 790 mil €", "3,6\u00a0mil\u00a0mill.\u00a0€ de 790\u00a0mil\u00a0€"],
  ["pt", "€ 92,9 mi/ano, 12 mil pessoas", "€\u00a092,9\u00a0mi/ano, 12 mil pessoas"],
  ["pl", "co najmniej 12 mln €, 790 tys. zł", "co najmniej 12\u00a0mln\u00a0€, 790\u00a0tys.\u00a0zł"],
  ["it", "3,6 mln €/anno, 120 mila euro", "3,6\u00a0mln\u00a0€/anno, 120\u00a0mila euro"],
  [
    "pt",
    "O <b>Lanterna</b> vence o Dicle; do Roma ao Juventus, no Romaria, pelo Real Cíes",
    "A <b>Lanterna</b> vence o Dicle; da Roma à Juventus, no Romaria, pelo Real Cíes",
  ],
  [
    "pt",
    "O Portugal perde do Alemanha, no Estados Unidos, ao Ilhas Faroé, no Israel, do Guiné-Bissau, o Brasil",
    "Portugal perde da Alemanha, nos Estados Unidos, às Ilhas Faroé, em Israel, da Guiné-Bissau, o Brasil",
  ],
  [
    "pt",
    "2-1, <b>10-9</b>, 4-3-3 · 2026-27, 1 de jul.",
    "2x1, <b>10x9</b>, 4-3-3\u00a0· 2026/27, 1º de jul.",
  ],
  ["pl", "2-1, 4-3-3 · 2026-27, 2026-07-08", "2:1, 4-3-3\u00a0· 2026/27, 2026-07-08"],
  [
    "pl",
    'A w <b class="a b">Rio</b> i o nas, U19 z A. Nowak',
    'A\u00a0w\u00a0<b class="a b">Rio</b> i\u00a0o\u00a0nas, U19 z\u00a0A. Nowak',
  ],
  ["ja", "目標: 優勝; 予算なし. <b>2.</b>", "目標：優勝／予算なし。<b>2.</b>"],
  ["ja", "勝った。 次は<b>Ada</b>, Efe (23) · 2:1", "勝った。次は<b>Ada</b>、Efe（23）\u00a0· 2:1"],
  ["ja", "Hello boss, Ada here: not a word; please", "Hello boss, Ada here: not a word; please"],
  ["ja", "11月9日, 約72%", "11\u2060月\u20609\u2060日、約\u206072%"],
  ["ja", "6 (1) · 名声 21 (地元)", "6 (1)\u00a0· 名声 21（地元）"],
  ["ja", "終わり。</b> <i>次", "終わり。</b><i>次"],
  ["ja", "<b>48,754</b> 人 · 選手 人気", "<b>48,754</b>人\u00a0· 選手 人気"],
  ["ja", "払います; 第12節, 2-1.", "払います。第\u206012\u2060節、2-\u20601。"],
  ["ja", "<style>a { top: calc(1px, 2px); }</style>", "<style>a { top: calc(1px, 2px); }</style>"],
  ["ko", "선수: Efe (23), 은(는)", "선수: Efe(23), 은(는)"],
  [
    "ko",
    "<b>48,754</b> 명, 31 <small>14 경기</small>, U19 경기",
    "<b>48,754</b>명, 31 <small>14경기</small>, U19 경기",
  ],
  ["ko", "왼쪽 발로, 왼쪽 발목, 계약 3년, 약 78%", "왼발로, 왼쪽 발목, 계약 3년, 약\u00a078%"],
])("%s: %s", (language, text, set) => {
  expect(typeset(text, language)).toBe(set);
  expect(typeset(set, language)).toBe(set);
});
