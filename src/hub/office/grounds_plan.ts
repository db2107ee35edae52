/*
 * Draws the club's stadium, training ground and academy as inline SVG, with handwritten lines
 * below each. Finished parts come from getClubWorks and running ones from listBuilds, so a drawing
 * and its texts rest on the same career data and nothing is stored here. The stadium grows by
 * tiers in proportion to the seats added, while the other two show one small drawing for each
 * level. The drawings are hidden from screen readers, so what they show has to be told by the
 * texts too.
 */
import type { Career } from "../../career/career.ts";
import { investmentLabels } from "../../club/board/requests.ts";
import { bestFacility, getClubWorks } from "../../club/facilities.ts";
import type { WorksBuild } from "../../club/records.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { buildText, listBuilds, siteText } from "./board_asks.ts";

/* The architect's drawing of what the club has, with what is being built in red. */

const pitch =
  '<path class="grass" d="M76 62H224V144H76Z"/><path d="M150 62V144M76 85H94V121H76M224 85H206V121H224M136 103A14 14 0 1 0 164 103 14 14 0 1 0 136 103"/>';
/**
 * Below, above, left and right of the pitch, the same order as the upper tiers. These four are
 * drawn for every club, whatever its size.
 */
const stands = [
  "M76 151H224L226 160H74Z",
  "M74 46H226L224 55H76Z",
  "M58 57 68 62V144L58 149Z",
  "M242 57 232 62V144L242 149Z",
];
/** In the order in which a ground grows. */
const upperTiers = [
  "M73 163H227L232 182H68Z",
  "M68 24H232L227 43H73Z",
  "M36 46 55 55.5V150.5L36 160Z",
  "M264 46 245 55.5V150.5L264 160Z",
];

/**
 * In user space the lines stay 6 units apart whatever the size of the shape. The id holds for the
 * whole HTML document, so it must stay unique on the page.
 */
const hatching =
  '<defs><pattern id="works-hatch" width="6" height="6" patternUnits="userSpaceOnUse" patternTransform="rotate(45)"><path d="M0 0V6"/></pattern></defs>';

export function renderGroundsPlan(career: Career): string {
  const title = translate("Kulübün tesis planı", "Plan of the grounds");
  return `<figure class="plan card paper" aria-label="${title}">
    <div>${siteTitle(translate("Stadyum", "Stadium"))}${stadiumSvg(career)}${siteTexts(career, "stadium")}</div>
    <div>${siteTitle(investmentLabels.training)}${levelsSvg(career, "training", trainingPitch)}${siteTexts(career, "training")}</div>
    <div>${siteTitle(investmentLabels.youth)}${levelsSvg(career, "youth", academyHouse)}${siteTexts(career, "youth")}</div>
  </figure>`;
}

const siteTitle = (text: string): string => `<h2 class="label">${escapeHtml(text)}</h2>`;

function siteTexts(career: Career, kind: WorksBuild["kind"]): string {
  const builds = listBuilds(career, kind).map(
    (build) => `<p class="hand red">${escapeHtml(buildText(build))}</p>`,
  );
  return `<p class="hand">${escapeHtml(siteText(career, kind))}</p>${builds.join("")}`;
}

/** Every stand that has been added is a tier over the old ones. */
function stadiumSvg(career: Career): string {
  const { seats = 0 } = getClubWorks(career, career.club);
  const { capacity } = clubFinanceProfile(career.club);
  // Several builds at once still give one red tier; siteTexts writes a line for each of them.
  const isBuilding = listBuilds(career, "stadium").length > 0;
  // While something is being built one tier is held back, so that `upperTiers[tiers]` below still
  // finds a path: at most 3 are finished, and index 3 is the last.
  const most = upperTiers.length - (isBuilding ? 1 : 0);
  // One tier for each eighth of the capacity, rounded. With a capacity of 20,000, 5,000 added
  // seats give 2 tiers; 1,000 would round to 0, but the lower bound of 1 keeps any addition
  // visible.
  const tiers = seats > 0 ? clamp(Math.round((8 * seats) / capacity), 1, most) : 0;
  const built = [...stands, ...upperTiers.slice(0, tiers)].map((d) => `<path class="built" d="${d}"/>`);
  const works = isBuilding ? `<path class="works" d="${upperTiers[tiers]}"/>` : "";
  return `<svg viewBox="34 22 232 162" aria-hidden="true">${hatching}${pitch}${built.join("")}${works}</svg>`;
}

const trainingPitch = "M2 3h22v28H2ZM2 17h22";
const academyHouse = "M3 31V14L13 6 23 14V31Z";

/** One drawing for each level that a club can reach. */
function levelsSvg(career: Career, kind: "training" | "youth", drawing: string): string {
  const level = getClubWorks(career, career.club)[kind];
  // `add` is the level a build leads to, not a number of steps. Without builds `next` equals
  // `level` and nothing is drawn as works.
  const next = Math.max(level, ...listBuilds(career, kind).map(({ add }) => add));
  const parts = Array.from({ length: bestFacility }, (_, i) => {
    // At level 2 with a build to 3, drawings 0 and 1 are finished, 2 is under way and the rest
    // come later.
    const look = i < level ? (kind === "training" ? "grass" : "built") : i < next ? "works" : "later";
    return `<path class="${look}" transform="translate(${27 * i})" d="${drawing}"/>`;
  });
  // Drawings stand 27 units apart, so the fifth starts at 108 and the width of 134 has room for no
  // more; a higher bestFacility needs a wider box.
  return `<svg class="levels" viewBox="0 0 134 34" aria-hidden="true">${parts.join("")}</svg>`;
}
