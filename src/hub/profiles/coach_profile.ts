/*
 * Draws the profile of the head coach found under a club id: portrait, age, origin and his team's
 * style on one side, his managerial and playing careers on the other. The same id is looked up as
 * coach, as club and as squad, and these lookups can fail independently. Without a coach there is
 * only a short card; without a club or squad the profile still appears, with substitute colours or
 * without the style line.
 */
import type { Career } from "../../career/career.ts";
import { countryName, localizeBirthplace } from "../../i18n/countries.ts";
import { translate } from "../../i18n/translate.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import { nameHash31 } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Kit } from "../../model/kits.ts";
import { tacticPresetName } from "../../model/tactics.ts";
import { findCoach } from "../../profiles/coaches.ts";
import { defaultTacticsForStyle } from "../../world_data/people/play_styles.ts";
import type { CoachRecord } from "../../world_data/people/records.ts";
import { ageText } from "../frame/people.ts";
import { nameInTwoLines } from "../squad/player_card.ts";
import { pastRow } from "./career_table.ts";
import { squadOfClub } from "./club_squad.ts";
import { nameLink, pastClub } from "./links.ts";
import { backKey } from "./pieces.ts";

/**
 * Both the card and the portrait need a kit, so a coach without a club gets this pair.
 */
const coloursWithoutClub: Kit = ["#2b2f2d", "#c9b27a"];

/** The licence of another club's coach, or with "!3" of one without a club. */
export function renderCoachProfile(career: Career, id: ClubId): string {
  const coach = findCoach(career, id);
  if (!coach) {
    return `<div class="card paper empty">${backKey()}<p>${translate("Teknik direktör yok.", "No head coach.")}</p></div>`;
  }
  // An id that leads to a coach but to no registered club means that he is out of work: the kit
  // falls back and the heading says so instead of naming a club.
  const club = findClub(id);
  const kit = club?.colors ?? coloursWithoutClub;
  const managing = translate("Teknik direktörlük", "Managerial career");
  const playing = translate("Futbolculuk", "Playing career");
  // The portrait is drawn from a hash of the name and the kit, so no picture has to be stored with
  // the coach. Coaches who share a name also share that hash.
  return `<article class="profile coach card paper" style="${kitColourVariables(kit)}">
    <section class="who">
      ${backKey()}
      <i class="face">${drawFacePortrait(nameHash31(coach.name), kit)}</i>
      <h1>${nameInTwoLines(coach)}</h1>
      ${aboutCoach(career, coach)}
      ${playingStyle(career, id)}
    </section>
    <section class="what">
      <div class="index"><h2 class="heading">${translate("Antrenör lisansı", "Coaching licence")}</h2><span class="label">${club ? clubNameMarkup(id) : translate("Kulüpsüz", "Without a club")}</span></div>
      <div class="sheet-of side-by-side careers">
        <div class="licence scroll" tabindex="0" aria-label="${managing}"><h3 class="heading">${managing}</h3>${managerialCareer(career, coach)}</div>
        <div class="licence scroll" tabindex="0" aria-label="${playing}"><h3 class="heading">${playing} <small>${translate("lig maçları", "league games")}</small></h3>${playingCareer(career, coach)}${formerPlayer(coach)}</div>
      </div>
    </section>
  </article>`;
}

function aboutCoach({ season }: Career, { born, nat, place }: CoachRecord): string {
  const from = [
    nat && `${flagMarkup(nat)} ${escapeHtml(countryName(nat))}`,
    place && escapeHtml(localizeBirthplace(place)),
  ];
  // born is a year, so a season of 2025 and a birth year of 1970 give an age of 55. Unknown parts
  // are filtered out twice, first within the origin and then between the lines, so each remaining
  // line gets a paragraph of its own.
  const lines = [born && ageText(season - born), from.filter(Boolean).join(" · ")].filter(Boolean);
  return `<p>${lines.join("</p><p>") || "–"}</p>`;
}

function playingStyle(career: Career, id: ClubId): string {
  // The style belongs to the squad and not to the coach's record, so nothing is shown where the
  // squad or its style is unknown. The formation is the default for that style, not necessarily
  // the one last played.
  const style = squadOfClub(career, id)?.style;
  if (!style) return "";
  const { formation } = defaultTacticsForStyle(style);
  return `<p>${translate("Takımının oyunu", "His team's style")}: <b>${escapeHtml(tacticPresetName(style))}</b> · <span class="score">${formation}</span></p>`;
}

function formerPlayer({ former }: CoachRecord): string {
  if (!former) return "";
  // former can hold a club id or just a name. What the registry knows becomes a link; other text
  // is printed as it is, escaped.
  const club = findClub(former) ? nameLink("c", former, clubNameMarkup(former)) : escapeHtml(former);
  return `<p>${translate("Eski futbolcu · son kulübü", "Former player · last club")} ${club}</p>`;
}

/** Newest first, as the playing career is. */
function managerialCareer(career: Career, { career: stints = [] }: CoachRecord): string {
  if (stints.length === 0) {
    return `<p class="soft">${translate("Kariyer bilgisi yok.", "No career information.")}</p>`;
  }
  // The stints are copied first because reverse works in place and would otherwise turn the order
  // around inside the coach's record on each drawing. The stored order is oldest first.
  const rows = [...stints].reverse().map(({ y, c }) => {
    // pastClub returns a pair: the link attributes for the row and the markup for the club cell,
    // which is why the second is not escaped again.
    const [link, club] = pastClub(career, c);
    return `<tr${link}><td>${escapeHtml(y)}</td><td class="wide">${club}</td></tr>`;
  });
  return `<table class="table years"><tbody>${rows.join("")}</tbody></table>`;
}

function playingCareer(career: Career, { playing = [] }: CoachRecord): string {
  if (playing.length === 0) {
    return `<p class="soft">${translate("Futbol oynamadı ya da bilgi yok.", "Never played, or no information.")}</p>`;
  }
  // The copy again protects the record from reverse. pastRow has to supply four cells to match the
  // header below.
  const rows = [...playing].reverse().map((stint) => pastRow(career, stint, true));
  return `<table class="table years">
    <thead><tr><th>${translate("Yıllar", "Years")}</th><th class="wide">${translate("Kulüp", "Club")}</th><th class="num">${translate("Maç", "Apps")}</th><th class="num">${translate("Gol", "Gls")}</th></tr></thead>
    <tbody>${rows.join("")}</tbody>
  </table>`;
}
