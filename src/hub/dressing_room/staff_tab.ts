/*
 * Draws the coaching staff's tab: a summary line, a card for each role, filled or vacant, and the
 * list of coaches who could be hired. One set of skills by role, worked out for the club, feeds
 * the vacant cards and the comparison with candidates, so both measure against the same figures.
 * The buttons carry a role or an id in their data attributes, which the page's actions take up.
 * The question whether to release someone lives in the hub state, not in the career, and changes
 * the footer of one card.
 */
import type { Career } from "../../career/career.ts";
import type { StaffMember, StaffRole } from "../../club/records.ts";
import {
  getStaffQuality,
  isStaffOutOfReach,
  staffLevelForClub,
  staffRoleEffects,
  staffRoleNames,
  staffRoles,
} from "../../club/staff.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { formatMoney } from "../../i18n/money.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { iconImage } from "../../markup/icons.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import { originMarkup } from "../frame/people.ts";
import { signed } from "../home/mini_table.ts";
import { type HubState, ownState } from "../state.ts";
import { staffEffectText } from "./staff_effect_text.ts";

/** Whose release has to be confirmed. */
export const staffQuestion = (hub: HubState): { fire?: StaffRole } => ownState(hub, "staff", () => ({}));

/** The coaches' badges on the wall, and who could be hired. */
export function renderStaffTab(career: Career, hub: HubState): string {
  const { staff = [], staffPool = [] } = career;
  const skills = getStaffQuality(career, career.club);
  // Goes by the list of roles rather than by the staff, so the cards keep their order and a role
  // without a holder still gets one. The vacant card shows the skill the club has in that role
  // without a coach.
  const cards = staffRoles.map((role) => {
    const holder = staff.find((member) => member.role === role);
    // With no question open, fire is undefined and matches no role, so no card asks.
    return holder
      ? renderStaffCard(career, holder, staffQuestion(hub).fire === role)
      : renderVacancy(role, skills[role]);
  });
  // Sorted as a copy, because sort works in place and would reorder the career's own pool.
  // Candidates are grouped in the order of the roles, the most skilled first within each.
  const pool = [...staffPool].sort(
    (a, b) => staffRoles.indexOf(a.role) - staffRoles.indexOf(b.role) || b.skill - a.skill,
  );
  const about = translateWith(
    "itibarın {rep} · aynı görevdeki eskisi tazminatla ayrılır",
    "your reputation {rep} · the current holder leaves with a pay-off",
    { rep: Math.round(career.rep) },
  );
  const nobody = translate(
    "Aday kalmadı; yazın yenileri çıkar.",
    "No candidates left; new ones appear in the summer.",
  );
  return `<div class="staff scroll" tabindex="0" aria-label="${translate("Antrenör ekibi", "Coaching staff")}">
    <p class="sum">${summary(career)}</p>
    <div class="badges">${cards.join("")}</div>
    <section class="pool panel flush">
      <h2 class="heading">${translate("İşe alınabilecekler", "Available coaches")} <small>${about}</small></h2>
      ${pool.map((member) => renderStaffCandidate(career, member, skills[member.role])).join("") || `<p class="none soft">${nobody}</p>`}
    </section>
  </div>`;
}

function summary(career: Career): string {
  const { club, staff = [] } = career;
  const skills = Object.values(getStaffQuality(career, club));
  const average = skills.reduce((sum, skill) => sum + skill, 0) / skills.length;
  const wages = staff.reduce((sum, { wage }) => sum + wage, 0);
  return translateWith(
    "Ekibin ortalaması <b>{average}</b> · {verdict} · maaşlar yılda <b>{wages}</b> (maaş bütçesinden)",
    "Staff average <b>{average}</b> · {verdict} · wages <b>{wages}</b> a year (from the wage budget)",
    {
      average: formatNumber(average, 1),
      verdict: verdictOn(average - staffLevelForClub(clubLevelOrDefault(club))),
      wages: formatMoney(wages),
    },
  );
}

/**
 * Both bounds are inclusive: an average of 13 at a club of level 11.5 leads by 1.5 and counts as
 * above, while a lead of 1.4 is in line.
 */
function verdictOn(lead: number): string {
  if (lead >= 1.5) return translate("kulübün düzeyinin üstünde", "above the club's level");
  if (lead <= -1.5) return translate("kulübün düzeyinin altında", "below the club's level");
  return translate("kulübün düzeyinde", "in line with the club's level");
}

/**
 * The number for the drawing depends on the id alone, so the same id asks for the same face on a
 * card and in the list.
 */
const portrait = ({ id }: StaffMember): string => `<i class="face">${drawFacePortrait(id + 7000)}</i>`;

/**
 * Typed by role, so a new role without an icon fails to compile.
 */
const roleIcons: Readonly<Record<StaffRole, string>> = {
  hucum: "forward",
  savunma: "defender",
  kondisyon: "fitness",
  kaleci: "gk",
  altyapi: "academy",
  fizyo: "injury",
};

const pips = (skill: number): string =>
  `<i class="pips" style="--value:${skill}"></i> <b class="num">${skill}</b>`;

/**
 * The name is escaped here, while the origin and the portrait are put in as finished markup.
 */
function renderStaffCard(career: Career, holder: StaffMember, isLeaving: boolean): string {
  const { name, role, skill, until, wage } = holder;
  const terms = translateWith("{until} sonuna kadar · yılda {wage}", "until end of {until} · {wage} a year", {
    until: seasonLabel(until),
    wage: formatMoney(wage),
  });
  // The first button only opens the question. After that, "Yes" sends the role and "Cancel" an
  // empty value under the same attribute, which the action takes as a no.
  const foot = isLeaving
    ? `<b>${translate("Emin misin?", "Are you sure?")}</b><button type="button" class="key small danger" data-stfire="${role}">${translate("Evet", "Yes")}</button><button type="button" class="key small" data-stfire="">${translate("Vazgeç", "Cancel")}</button>`
    : `<button type="button" class="key small" data-stfirea="${role}">${translate("Yollarını ayır", "Release||staff")}</button>`;
  return `<article class="coach card paper">${portrait(holder)}<div><b class="name">${escapeHtml(name)}</b><br><span class="small soft">${originMarkup(career, holder)}</span></div>${workOf(role, skill)}<p><span class="soft">${translate("Sözleşme", "Contract")}</span> ${terms}</p><footer>${foot}</footer></article>`;
}

/**
 * Takes the same shape as a filled card, but the footer stays empty: there is nobody to release,
 * and hiring is done from the list below.
 */
const renderVacancy = (role: StaffRole, skill: number): string =>
  `<article class="coach card paper empty-post"><i class="post">${iconImage(roleIcons[role])}</i><div><b class="name">${translate("Görev boş", "Vacant")}</b><br><span class="small soft">${translate("iş yardımcılara kaldı", "assistants are covering")}</span></div>${workOf(role, skill)}<p><span class="soft">${translate("Not", "Note")}</span> ${staffRoleEffects[role]}</p><footer></footer></article>`;

/**
 * Common to filled and vacant cards, so the skill and its effect are worded alike on both.
 */
const workOf = (role: StaffRole, skill: number): string =>
  `<h3 class="label">${staffRoleNames[role]}</h3><p class="able"><span class="soft">${translate("Beceri", "Ability")}</span> ${pips(skill)}</p><p class="effect">${iconImage(roleIcons[role])}<span>${staffEffectText(role, skill)}</span></p>`;

function renderStaffCandidate(career: Career, candidate: StaffMember, held: number): string {
  const { id, name, role, skill, wage } = candidate;
  // Measured against the skill in that role now, with or without a holder: 14 against 11 shows a
  // lead of 3 in the good colour, and an equal skill gets no colour.
  const lead = skill - held;
  const look = lead > 0 ? ' class="good"' : lead < 0 ? ' class="bad"' : "";
  // A coach out of reach stays in the list with the reason beside his wage, and his button is
  // disabled.
  const isTooGood = isStaffOutOfReach(career, candidate);
  const price = translateWith("yılda {wage}", "{wage} a year", { wage: formatMoney(wage) });
  const why = isTooGood ? `<small>${translate("daha büyüğünü bekliyor", "wants a bigger job")}</small>` : "";
  // The id travels as text in the attribute and is turned back into a number by the hiring action.
  return `<div class="row">${portrait(candidate)}<span class="grow"><b class="cut">${escapeHtml(name)}</b><small>${staffRoleNames[role]} · ${originMarkup(career, candidate)}</small></span><span class="diff"><small class="soft">${translate("Beceri", "Ability")}</small><b${look}>${signed(lead)}</b></span>${pips(skill)}<span class="wage soft">${price}${why}</span><button type="button" class="key small" data-sthire="${id}"${isTooGood ? " disabled" : ""}>${translate("İşe al", "Hire")}</button></div>`;
}
