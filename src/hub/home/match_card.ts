/*
 * Turns the description of a match into the markup of the large card and its keys. GameCard holds
 * what belongs to the match itself, and NextMatchCard adds the manager's situation: absentees, a
 * warning, the press, and whether the match is already open. renderNextMatchCard puts the card
 * together from small helpers, and parts with nothing to show come back as empty strings. Names,
 * notes and warnings are escaped on the way, while stars and form arrive as finished markup or are
 * made into it here.
 */
import type { ResultLetter } from "../../career/pyramid/form.ts";
import { lowerCase } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { type TrophyKind, trophySvg } from "../../markup/trophies.ts";
import type { ClubId } from "../../model/ids.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { formMarkup } from "../frame/form_letters.ts";
import { linkTo } from "../frame/links.ts";
import { hasPage } from "../known_pages.ts";
import { type ClubChip, cardKitVariables } from "./match_sides.ts";

export interface NextMatchSide extends ClubChip {
  /** its place */
  note?: string;
  /** markup */
  stars: string;
  /**
   * A side without one gets a dash. If neither has one, the whole row is left out.
   */
  style?: string;
  /** oldest first */
  form: readonly ResultLetter[];
}

/** A game, whatever it is played for. */
export interface GameCard {
  comp: string;
  /** of the names in it */
  lang?: string;
  place: string;
  derby: boolean;
  /** the cup that is played for, and the season on it */
  cup?: { kind: TrophyKind; season: string };
  leg?: string;
  home: NextMatchSide;
  away: NextMatchSide;
}

export interface NextMatchCard extends GameCard {
  me: ClubId;
  /**
   * Each entry is a finished text for one reason, names first and the reason in brackets, so the
   * card only joins them with commas.
   */
  missing: readonly string[];
  /** what the assistant has to say before all else */
  warning: string;
  /** what the press wants to talk about */
  press?: string;
  /** the match is open on the match screen */
  resume: boolean;
}

export function renderNextMatchCard(card: NextMatchCard): string {
  const { comp, lang, place, derby, cup, leg, home, away, press, resume } = card;
  // The two kits are settled together, because the away colours may have to give way to the home
  // ones.
  const [homeKit, awayKit] = cardKitVariables(home.colors, away.colors);
  const derbyTag = derby ? `<b class="tag warn">${translate("Derbi", "Derby")}</b>` : "";
  const middle = cup ? trophySvg(cup.kind, { engraved: cup.season }) : "VS";
  // An open match takes away the press strip, the fast forward key and, in playKeys, the radio.
  // The key that leads back to the match stays.
  return `<div class="week">
    <article class="hb-card scroll${cup ? ` for-${cup.kind}` : ""}">
      <header><span class="label"${lang ? ` lang="${lang}"` : ""}>${escapeHtml(comp)}</span>${derbyTag}<span class="label">${escapeHtml(place)}</span></header>
      <div class="duel">${sideMarkup(home, homeKit)}<b class="vs">${middle}</b>${sideMarkup(away, awayKit, true)}</div>
      ${leg ? `<p class="leg">${escapeHtml(leg)}</p>` : ""}
      ${comparison(card)}
      ${missingLine(card)}
      ${press && !resume ? pressStrip(press) : ""}
      ${playKeys(resume)}
    </article>
    ${resume || !hasPage("fast") ? "" : `<button type="button" class="key bare hb-fast" data-play="fast">${fastForwardText()}</button>`}
  </div>`;
}

function sideMarkup({ id, name, note }: NextMatchSide, kit: string, away = false): string {
  const crest = knownClubCrest("crest hb-bigcrest", id);
  const text = `<span><b>${clubNameMarkup(id, name)}</b>${note ? `<small>${escapeHtml(note)}</small>` : ""}</span>`;
  // The away side is mirrored: its crest follows the text, so that in the order of the markup the
  // two names stand towards the middle and the crests outside.
  return linkTo("pc", id, `plate${away ? " away" : ""}`, away ? text + crest : crest + text, kit);
}

function comparison({ home, away }: NextMatchCard): string {
  // Both values go in as markup. Stars and form already are, but a style is plain text, so the
  // helper below escapes it first.
  const row = (label: string, ours: string, theirs: string) =>
    `${ours}<span class="label">${label}</span>${theirs}`;
  const style = ({ style }: NextMatchSide) => `<span>${escapeHtml(style ?? "–")}</span>`;
  return `<div class="compare">
    ${row(translate("Güç", "Rating"), home.stars, away.stars)}
    ${home.style || away.style ? row(translate("Oyun", "Style"), style(home), style(away)) : ""}
    ${row(translate("Form", "Form"), formMarkup(home.form), formMarkup(away.form))}
  </div>`;
}

function missingLine({ missing, warning }: NextMatchCard): string {
  // An empty warning passes through && as itself, so alarm is a string in either case and can be
  // returned alone or put before the list of absentees.
  const alarm = warning && `<p class="alarm small bad"><b>${escapeHtml(warning)}</b></p>`;
  if (missing.length === 0) return alarm;
  return `${alarm}<p class="missing small"><span class="bad">${translate("Eksik", "Missing")}</span> <span class="soft">${escapeHtml(missing.join(", "))}</span></p>`;
}

function pressStrip(title: string): string {
  const name = translate("Basın toplantısı", "Press conference");
  // A topic that already speaks of the press conference stands alone, so the words don't appear
  // twice. Both texts are put in lower case first, so capitals make no difference.
  const isNamed = lowerCase(title).includes(lowerCase(name));
  const text = isNamed
    ? `<b>${escapeHtml(title)}</b>`
    : `<b>${name}</b><span class="soft cut">${escapeHtml(title)}</span>`;
  return `<div class="press"><b class="tag live">${translate("Canlı", "Live")}</b><span class="small">${text}</span><button type="button" class="key small" data-press>${translate("Salona gir", "Enter the room")}</button></div>`;
}

function playKeys(resume: boolean): string {
  // The play page decides on the whole footer: without it the radio key goes too, even where there
  // is a sim page.
  if (!hasPage("play")) return "";
  const label = resume ? translate("Maça dön", "Back to the match") : translate("Maça çık", "Play match");
  const radio =
    resume || !hasPage("sim")
      ? ""
      : `<button type="button" class="key lines hb-go" data-play="text"><b>${translate("Sonucu gör", "See result")}</b><small>${translate("radyodan dinle", "listen on the radio")}</small></button>`;
  // The class tells the stylesheet that the gold key has no neighbour, which is so while a match
  // is open or when there is no sim page.
  return `<footer${radio ? "" : ' class="alone"'}><button type="button" class="key gold hb-go" data-play="watch">${label}</button>${radio}</footer>`;
}

export const fastForwardText = (): string =>
  `<b>${translate("Hızlı ilerle", "Fast forward")}</b> <small>${translate("önemli bir olaya kadar", "until something important")}</small>`;
