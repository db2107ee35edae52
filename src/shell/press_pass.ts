/*
 * Writes the accreditation card of the home screen as an HTML string. `accreditationCard` chooses
 * between a career's pass and a visitor's, while `matchPass` serves a single quick match; all of
 * them end in `passMarkup`, which draws the common frame around a body. Nothing is kept between
 * calls: words are looked up in the present language each time, and face and barcode are derived
 * from names, so the same input gives the same card.
 */
import { currentLanguage } from "../i18n/language.ts";
import { isInPresentLanguage } from "../i18n/markers.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { clubCrestMarkup } from "../markup/crest_drawing.ts";
import { drawFacePortrait } from "../markup/face_portrait.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../markup/markup.ts";
import { starsMarkup } from "../markup/stars.ts";
import { abilityOfLevel, abilityStars } from "../model/ability.ts";
import type { BuiltInClub } from "../model/club_registry.ts";
import { nameHash31 } from "../model/hashes.ts";
import type { CareerSummary, NextMatch } from "./career_port.ts";
import { careerSeason } from "./career_season.ts";

// The card that hangs on the home screen: the manager's, a visitor's, or one for a single match.

const firstSeason = "2026-27";

/** Null: a visitor who may begin a career. The pass has the screen's gold key, unless a match is waiting. */
export function accreditationCard(summary: CareerSummary | null, isMainKey = true): string {
  // Both passes send the user to the same place, "career"; only the label differs.
  const key = (label: string) =>
    `<button type="button" class="key${isMainKey ? " gold" : ""}" data-go="career">${label}</button>`;
  return summary
    ? careerPass(summary, key(translate("Devam et", "Continue")))
    : visitorPass(key(translate("Yeni kariyer", "New career")));
}

/**
 * The face is drawn from the hash of the manager's name, so it stays the same from club to club,
 * while the barcode also takes in the club and changes with a move. The hash gets the raw name,
 * the markup the escaped one. Without a number of teams the line about the next match is left out,
 * as `figures` leaves out its own details.
 */
function careerPass(summary: CareerSummary, key: string): string {
  const { age, club, clubName, colors, manager, stars } = summary;
  return passMarkup(
    careerSeason(summary),
    true,
    kitColourVariables(colors),
    `<div class="holder">
      <i class="photo">${drawFacePortrait(nameHash31(manager), colors, age)}<i class="hologram"></i></i>
      <div>
        <span class="small soft">${headCoach()}</span>
        <strong>${escapeHtml(manager)}</strong>
        <span class="of">${clubNameMarkup(club, clubName)}</span>
        ${starsMarkup(stars)}
      </div>
      <div>${clubCrestMarkup("crest", club, ...colors)}${barcodeSvg(nameHash31(manager + club))}</div>
    </div>
    <dl class="figures">${figures(summary)}</dl>
    ${summary.teams ? `<p class="next"><span class="small soft">${translate("Sıradaki", "Next up")}</span>${nextUp(summary)}</p>` : ""}
    ${key}`,
  );
}

const visitorPass = (key: string): string =>
  vacantPass(
    translate(
      "Dünyanın 62 ülkesi · her lig kendi kuralıyla",
      "62 countries · every league with its own rules",
    ),
    `<p class="invitation">${translate(
      "Bir kulüp seç, sözleşmeni imzala: kariyerin bu kartla başlar.",
      "Pick a club, sign your contract: your career starts with this pass.",
    )}</p>
    ${key}`,
  );

/**
 * The pass without a holder: its zones stay unlit, and the strap takes the page's own colours
 * instead of a club's. Both `line` and `body` go in as markup, unescaped.
 */
function vacantPass(line: string, body: string): string {
  return passMarkup(
    firstSeason,
    false,
    "--c:var(--felt);--c2:var(--floodlit)",
    `<div class="holder vacant">
      <i class="photo">${silhouette}</i>
      <div>
        <span class="small soft">${headCoach()}</span>
        <strong>${translate("Koltuk boş", "Position vacant")}</strong>
        <span>${line}</span>
      </div>
    </div>${body}`,
  );
}

/** For a game without careers: the side of the next quick match, once there is one. */
export function matchPass(club: BuiltInClub | undefined): string {
  // Before a club is known the card still has to fill its place, so it falls back to the vacant
  // form, with a note where the visitor's pass has a key.
  if (!club) {
    return vacantPass(
      translate("Dünyanın 62 ülkesi seni bekliyor", "62 countries are waiting for you"),
      note(translate("Takımını seç, sahaya çık.", "Pick your team and take the field.")),
    );
  }
  // There is no manager to hash here, so the barcode comes from the club's id alone and the photo
  // is the plain silhouette.
  const { id, name, colors, level } = club;
  return passMarkup(
    firstSeason,
    true,
    kitColourVariables(colors),
    `<div class="holder">
      <i class="photo">${silhouette}</i>
      <div>
        <span class="small soft">${headCoach()}</span>
        <strong>${translate("Bir maçlık", "For one match")}</strong>
        <span class="of">${clubNameMarkup(id, name)}</span>
        ${starsMarkup(abilityStars(abilityOfLevel(level)))}
      </div>
      <div>${clubCrestMarkup("crest", id, ...colors)}${barcodeSvg(nameHash31(id))}</div>
    </div>${note(translate("Bugün takım senin.", "Today the team is yours."))}`,
  );
}

const note = (text: string): string => `<p class="note hand">${text}</p>`;

/**
 * Puts its arguments into the markup as they are, so callers escape names before they pass a body.
 * `access` lights the zone numbers; the label read aloud is the same either way.
 */
function passMarkup(season: string, access: boolean, kit: string, body: string): string {
  const zones = translate(
    "Erişim: saha, teknik alan, soyunma odası, basın",
    "Access: pitch, technical area, dressing room, press",
  );
  return `<article class="pass card paper" style="${kit}">
    <i class="strap"></i><i class="clip"></i>
    <header>
      <b class="label">${translate("Akreditasyon", "Accreditation")}</b><span class="small">${season}</span>
      <span class="zones${access ? " lit" : ""}" role="img" aria-label="${zones}"><i>1</i><i>2</i><i>3</i><i>4</i></span>
    </header>
    ${body}
  </article>`;
}

/**
 * A function and not a constant, so that the words follow a change of language.
 */
const headCoach = (): string => translate("Teknik direktör", "Head coach");

const silhouette =
  '<svg viewBox="0 0 28 32" aria-hidden="true"><path d="M0 0H28V32H0Z" fill="#c9c6b8"/>' +
  '<path d="M1.5 32C2 25 7 22.4 11.2 21.8V19C9 17.6 8 15 8 12.4 8 8 10.6 5.4 14 5.4S20 8 20 12.4C20 15 19 17.6 16.8 19V21.8C21 22.4 26 25 26.5 32Z" fill="#a19e90"/></svg>';

function figures(summary: CareerSummary): string {
  const { league, pos, teams, conf } = summary;
  const season = `<div>${seasonFigure(summary)}</div>`;
  // A career from an old save tells no more until it has been opened
  if (!teams) return season;
  // The league's name comes from the career and is escaped. A place of 0 or none is shown as a
  // dash, since there is no table to stand in.
  return (
    season +
    `<div><dt>${escapeHtml(league)}</dt><dd>${pos ? placeText(pos, teams) : "–"}</dd></div>` +
    `<div><dt>${translate("Güven", "Board||confidence")}</dt><dd>${confidenceText(conf)}</dd></div>`
  );
}

/**
 * The `th` form turns the number into the language's ordinal: place 3 of 18 becomes "3rd" with a
 * small "of 18" in English, "3e" in French.
 */
const placeText = (place: number, teams: number): string =>
  translateWith("{place:th} <small>/{teams}</small>", "{place:th} <small>of {teams}</small>", {
    place,
    teams,
  });

/**
 * The order of the checks matters: a sacked manager's season may be over too, and the lost job is
 * what the card must tell. The week's number is shown only when neither holds.
 */
function seasonFigure({ sacked, over, round }: CareerSummary): string {
  const finished = `<dd>${translate("bitti", "over")}</dd>`;
  if (sacked) return `<dt>${translate("Görev", "Job")}</dt>${finished}`;
  if (over) return `<dt>${translate("Sezon", "Season")}</dt>${finished}`;
  return `<dt>${translate("Hafta", "Week")}</dt><dd>${round}</dd>`;
}

/**
 * Turkish puts the sign first, and Spanish, French and German set a space before it. That space is
 * a non-breaking one, so the sign can't slip to the next line alone.
 */
export function confidenceText(percent: number): string {
  switch (currentLanguage()) {
    case "tr":
      return `%${percent}`;
    case "es":
    case "fr":
    case "de":
      return `${percent}\u00a0%`;
    default:
      return `${percent}%`;
  }
}

/**
 * A waiting match goes before everything else, even for a manager marked as sacked or a season
 * marked as over.
 */
function nextUp({ next, sacked, over }: CareerSummary): string {
  if (next) return nextMatch(next);
  const quiet = sacked
    ? translate("Yeni bir kulüp", "A new club")
    : over
      ? translate("Sezon kapandı: yeni sezon seni bekliyor", "Season over: the new season awaits")
      : translate("Bu hafta maç yok", "No match this week");
  return `<span>${quiet}</span>`;
}

/**
 * An event's own name is shown only if it exists in the present language; otherwise the kind of
 * competition stands in, so that no foreign words appear on the card.
 */
function nextMatch({ opp, oppName, colors, home, comp, big }: NextMatch): string {
  const venue = home ? translate("iç saha", "home") : translate("deplasman", "away");
  return (
    `<span class="club">${clubCrestMarkup("crest", opp, ...colors)}<span>${clubNameMarkup(opp, oppName)}</span>` +
    `<small>${venue} · ${big && isInPresentLanguage(big) ? escapeHtml(big) : competitionKindWord(comp)}</small></span>`
  );
}

/**
 * The default takes in "avrupa" along with whatever other kind isn't named above it.
 */
export function competitionKindWord(kind: NextMatch["comp"]): string {
  switch (kind) {
    case "lig":
      return translate("lig", "league");
    case "kupa":
      return translate("kupa", "cup");
    case "kita":
      return translate("kıta kupası", "continental cup");
    default:
      return translate("Avrupa", "Europe");
  }
}

/** Reads as nothing, but always the same for the same seed. */
export function barcodeSvg(seed: number): string {
  // Seeds 0 and 1 give the same bars.
  let state = seed || 1;
  let bars = "";
  // Each round moves on by the width and a gap of one unit, 2 to 4 in all, so the 96 units take
  // between 24 and 48 rounds.
  for (let x = 0; x < 96; ) {
    // `Math.imul` keeps the low 32 bits exact, where a plain product would outgrow a double's
    // precision; the shift by 0 makes the sum unsigned again. Seed 1 gives 1103527590, whose upper
    // half is 16838: the remainder by 3 is 2, so the width is 3.
    state = (Math.imul(state, 1103515245) + 12345) >>> 0;
    const width = 1 + ((state >>> 16) % 3);
    // One bit of the state decides between a bar and an empty stretch of the same width. For seed
    // 1 it is set, so a bar of 3 begins at 0 and the next round starts at 4.
    if (state & 512) bars += `M${x} 0h${width}v16h-${width}z`;
    x += width + 1;
  }
  return `<svg class="barcode" viewBox="0 0 96 16" preserveAspectRatio="none" aria-hidden="true"><path d="${bars}"/></svg>`;
}
