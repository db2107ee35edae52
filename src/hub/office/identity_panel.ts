/*
 * Sets the club's culture against the manager's present season, then lists the targets of the
 * board's vision. Culture gives the fixed side, the style wanted and where each lamp stands;
 * measureClubIdentity gives the season's side, told in the small lines. renderIdentityPanel
 * fetches both once and hands them to helpers that return markup without changing the career. Some
 * of those lines hold tags of their own, so escaping is done where a text is made and not where it
 * is put in.
 */
import type { Career } from "../../career/career.ts";
import { culturePlayLabels } from "../../club/board/identity.ts";
import { getClubCulture, measureClubIdentity } from "../../club/board/identity_review.ts";
import { describeVisionTarget } from "../../club/board/vision.ts";
import type { ClubCulture, IdentityMetrics, VisionTarget } from "../../club/records.ts";
import { midSentence } from "../../i18n/labels.ts";
import { formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";

/** What kind of club it wants to be, how the season fits, and where it wants to get. */
export function renderIdentityPanel(career: Career): string {
  const culture = getClubCulture(career, career.club);
  const season = measureClubIdentity(career);
  // A career without a vision gets the panel with no target rows.
  const targets = career.vision?.items ?? [];
  // The lamps show the culture and do not move with the season: a youth share of 0.35 puts the
  // lamp at 35%, nearer to experience. `leaning` puts its texts in unescaped, because youthLine
  // hands it a <b>; a name or other outside text must be escaped before it goes there.
  return `<section class="panel identity">
    <h2 class="heading">${translate("Kimlik ve vizyon", "Identity & vision")} <small>${translate("yönetimin terazisi", "how the board judges you")}</small></h2>
    ${styleLine(culture, season)}
    ${leaning(translate("Gençler", "Youth"), culture.youth, [translate("tecrübe", "experience"), translate("gençler", "youth")], youthLine(career, season))}
    ${leaning(translate("Yıldızlar", "Stars"), culture.stars, [translate("yetiştirip satar", "develops and sells"), translate("yıldız alır", "buys stars")], starsLine(season))}
    ${targets.map((target) => targetRow(career, target)).join("")}
  </section>`;
}

function styleLine({ play }: ClubCulture, season: IdentityMetrics): string {
  // The manager's own style is named just when it differs from the one the club wants.
  const match =
    season.play === play
      ? translate("senin oyunun da bu", "your style matches")
      : translateWith("senin oyunun: {style}", "your style: {style}", {
          style: midSentence(culturePlayLabels[season.play]),
        });
  return `<p class="lean"><b>${translate("Oyun", "Style")}: ${escapeHtml(culturePlayLabels[play])}</b><small class="wide small soft">${escapeHtml(match)}</small></p>`;
}

/** A lamp on the line between two ways to run a club. */
const leaning = (
  title: string,
  share: number,
  [low, high]: readonly [string, string],
  line: string,
): string =>
  `<p class="lean"><b>${title}</b><i style="--value:${Math.round(100 * share)}%"></i><small class="small soft">${low}</small><small class="small soft">${high}</small><small class="wide small">${line}</small></p>`;

function youthLine({ round }: Career, { youthShare }: IdentityMetrics): string {
  // Before the first game a share of 0 says nothing about the manager, so a note stands in its
  // place. From round 2 on a share of 0 is shown as a real figure, and a share above 0 is shown
  // even in round 1.
  if (round <= 1 && youthShare === 0) {
    return translate(
      "23 yaş ve altının dakika payı ilk maçtan sonra",
      "share of minutes for U23s appears after the first game",
    );
  }
  return translateWith(
    "bu sezon 23 yaş ve altının dakika payı: <b>{share}</b>",
    "share of minutes for U23s this season: <b>{share}</b>",
    { share: formatPercent(youthShare) },
  );
}

function starsLine({ starsIn, starsOut }: IdentityMetrics): string {
  // A count of 0 gets words of its own. Otherwise the text picks the form by `n`: "1 big signing",
  // "2 big signings".
  const bought = starsIn
    ? translateWith("{n} büyük transfer", "{n} big {n:signing|signings}", { n: starsIn })
    : translate("büyük transfer yok", "no big signings");
  const sold = starsOut
    ? translateWith("{n} büyük satış", "{n} big {n:sale|sales}", { n: starsOut })
    : translate("büyük satış yok", "no big sales");
  return `${translate("bu sezon", "this season")} ${bought} · ${sold}`;
}

function targetRow(career: Career, target: VisionTarget): string {
  // Tested against undefined, so a stored 0 counts as settled too. `done` is asked first and wins
  // if both fields are set; with neither, the target is still open.
  const state =
    target.done !== undefined
      ? `<b class="good">${translate("tuttu", "achieved")}</b>`
      : target.failed !== undefined
        ? `<b class="bad">${translate("tutmadı", "missed")}</b>`
        : `<span class="soft">${translate("sürüyor", "ongoing")}</span>`;
  return `<p class="row"><span class="grow">${escapeHtml(describeVisionTarget(career, target))}</span>${state}</p>`;
}
