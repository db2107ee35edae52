/*
 * Puts an ability estimate into words and markup: figures or ranges, a talent tag, the boots, the
 * veil of fog and the stamp that says where the knowledge comes from. The functions take the same
 * estimate and keep nothing between calls, so a card agrees with itself as long as it passes one
 * estimate to all of them. Some return plain text and some finished markup, and cell and stamp are
 * where plain text gets escaped.
 */
import type { Career } from "../../career/career.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { preferredFoot, weakFootLabel, weakFootRating } from "../../model/feet.ts";
import { rangeText } from "../../model/potential.ts";
import { professionalismLabel } from "../../model/professionalism.ts";
import type { AbilityEstimate } from "../../transfers/scouting/estimate.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { weekInMyLeague } from "../frame/week_label.ts";

/**
 * Rounding comes before the range is written, so that bounds of 119.6 and 120.4 read as the one
 * figure 120.
 */
export const currentAbilityText = ({ caLo, caHi }: AbilityEstimate): string =>
  rangeText([Math.round(caLo), Math.round(caHi)]);

/** Potential that close to the ability has been reached. */
const nearPeak = 5;

/**
 * A range is never called a peak, however narrow: both bounds have to be equal. With an ability of
 * 120, an exact 124 counts as reached and 125 doesn't.
 */
export const isAtPeak = ({ ca, paLo, paHi }: Pick<AbilityEstimate, "ca" | "paLo" | "paHi">): boolean =>
  paLo === paHi && paLo - ca < nearPeak;

/** Nobody's potential lies below what he can do already. */
export function potentialText(
  seen: Pick<AbilityEstimate, "ca" | "paLo" | "paHi"> & { caLo?: number },
): string {
  const { caLo = 0, paLo, paHi } = seen;
  if (isAtPeak(seen)) return translate("tavanında", "at his ceiling");
  // The lower bound rises to the current ability but not past the upper one. With 110 to 130 and a
  // caLo of 118.4 it reads from 118 to 130; a caLo of 135 stops at 130. Callers that leave caLo
  // out keep paLo.
  return rangeText([Math.max(paLo, Math.min(Math.round(caLo), paHi)), paHi]);
}

/** Up to 23 years a player can be called a talent; plain text or "". */
export function talentTag({ ca, paLo, paHi }: AbilityEstimate, age: number): string {
  // Measured from the middle of the range: an ability of 100 and a potential from 110 to 120 leave
  // 15, which is "developing".
  const room = (paLo + paHi) / 2 - ca;
  if (age > 23 || room < 12) return "";
  return room >= 30 ? translate("büyük yetenek", "huge talent") : translate("gelişiyor", "developing");
}

/** The lines of a `dl`: how good he is and may become, his feet, and of our own players the character. */
export function renderAbilityBlock(player: CareerPlayer, seen: AbilityEstimate, isOwn: boolean): string {
  // The observer is named beside the ability only where it was judged: in a report, or in fog that
  // really leaves a range.
  const isJudged = seen.level === "report" || (seen.level === "fog" && seen.caLo !== seen.caHi);
  const character = cell(translate("Karakter", "Character"), professionalismLabel(player.prof));
  return [
    cell(translate("Yetenek", "Ability"), currentAbilityText(seen), isJudged ? seen.who : ""),
    cell(translate("Potansiyel", "Potential"), potentialText(seen), isAtPeak(seen) ? "" : seen.who),
    renderFootBlock(player),
    isOwn ? character : "",
  ].join("");
}

/**
 * Value and note are escaped here but the title isn't, so it has to be fit for markup already. An
 * empty note leaves out the small element.
 */
const cell = (title: string, value: string, note = ""): string =>
  `<div><dt>${title}</dt><dd>${escapeHtml(value)}${note && ` <small>${escapeHtml(note)}</small>`}</dd></div>`;

const sole =
  "M15.6 2.4C17.4.8 20.6.9 22 3.5 23.6 6.5 22.8 9.8 21.8 12.2 21 14.3 21.7 16.8 21.5 19.6 21.3 22.6 19.8 24.2 18 24.1 16 24 15.2 22.2 15.2 19.5 15.2 16.6 15.8 14.7 15.1 11.7 14.3 8.5 13.6 5 15.6 2.4Z";
const studs = [
  [17, 5],
  [20.6, 5.4],
  [16.8, 9],
  [20.6, 9.4],
  [17, 20.6],
  [19.8, 20.6],
]
  .map(([x, y]) => `<circle cx="${x}" cy="${y}" r=".9"/>`)
  .join("");

/** The soles of his boots: the weaker foot is the paler one. */
function renderFootBlock(player: CareerPlayer): string {
  const foot = preferredFoot(player);
  const rating = weakFootRating(player);
  const soleOf = (side: "L" | "R"): string => {
    const isWeak = foot !== "B" && foot !== side;
    // The weaker sole fades with its rating but never vanishes: 0 gives 0.16, 10 gives 0.58 and 20
    // gives 1.00. With "B" neither side counts as weak.
    return `<path d="${sole}"${isWeak ? ` fill-opacity="${(0.16 + (rating / 20) * 0.84).toFixed(2)}"` : ""}/>${studs}`;
  };
  const { label, words } = footTexts(foot, weakFootLabel(rating));
  // There is one drawing, for the right boot. The matrix turns x into 26 - x, so a stud at 17
  // stands at 9 on the left.
  return `<div title="${words}"><dt>${translate("Ayak", "Foot")}</dt><dd><svg class="soles" viewBox="0 0 26 25" aria-hidden="true"><g transform="matrix(-1 0 0 1 26 0)">${soleOf("L")}</g>${soleOf("R")}</svg>${label}</dd></div>`;
}

/**
 * The label carries markup and goes into the page as it is; the words are plain, since they stand
 * in a title attribute.
 */
function footTexts(foot: "L" | "R" | "B", weak: string): { label: string; words: string } {
  switch (foot) {
    case "B":
      return {
        label: translate("İki ayaklı", "Two-footed"),
        words: translate("iki ayağını da aynı iyi kullanır", "equally good with both feet"),
      };
    case "L":
      return {
        label: `${translate("Sol", "Left")} <small>${translate("sağı", "right||weaker foot")} ${weak}</small>`,
        words: translateWith("sol ayaklı, zayıf ayağı {weak}", "left-footed, weaker foot {weak}", { weak }),
      };
    case "R":
      return {
        label: `${translate("Sağ", "Right")} <small>${translate("solu", "left||weaker foot")} ${weak}</small>`,
        words: translateWith("sağ ayaklı, zayıf ayağı {weak}", "right-footed, weaker foot {weak}", { weak }),
      };
  }
}

/** Less is as good as known. */
const leastFog = 0.05;
/**
 * This border belongs to the deep side, whereas leastFog itself still belongs to the clear one.
 */
const deepFog = 0.6;

/** Classes and style of a card on which ability and attributes lie in fog. */
export function fogVeil({ level, fog }: AbilityEstimate): { classes: string; style: string } {
  if (level !== "fog" || fog <= leastFog) return { classes: "", style: "" };
  // The leading space and semicolon let the caller append both strings directly to a class list
  // and a style that are already begun.
  return { classes: fog >= deepFog ? " veiled deep" : " veiled", style: `;--fog:${fog.toFixed(2)}` };
}

/** Whose eyes have seen him, in the place of a stamp. */
export function scoutStamp(career: Career, { level, fog, report }: AbilityEstimate): string {
  // A report takes precedence over fog. Its round is told as a week only within the current
  // season; an older one shows the season instead.
  if (report) {
    const { by, season, round } = report;
    return stamp(`${by} · ${season === career.season ? weekInMyLeague(career, round) : seasonLabel(season)}`);
  }
  if (level !== "fog" || fog <= leastFog) return "";
  const known = Math.round(100 - fog * 100);
  return stamp(
    translateWith("Raporu yok · ülkeyi tanıma %{known}", "No report · country knowledge {known}%", { known }),
    " soft",
  );
}

/**
 * The look is added to the class name as it is and brings its own leading space.
 */
export const stamp = (text: string, look = ""): string => `<b class="stamp${look}">${escapeHtml(text)}</b>`;
