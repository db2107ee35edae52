/*
 * Builds the fact list on a club's first page, in one version for clubs of the career's own
 * country and another for clubs abroad. Both collect pairs of label and markup from the small
 * helpers below and hand them to renderFacts, with a falsy entry where a fact does not apply. The
 * home version works out place and cup run from the career itself, while the foreign one reads
 * them from the ForeignLeagueInfo it is given. Because the values are markup, plain names have to
 * be escaped before they go into a pair.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { describeCupRun } from "../../career/cups/cup_run.ts";
import type { SponsorDeal } from "../../career/money/records.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getClubLeagueName } from "../../career/pyramid/league_names.ts";
import { computeGroupTable } from "../../career/pyramid/tables.ts";
import { findGroupOfClub } from "../../career/pyramid/tiers.ts";
import { getChairman } from "../../club/board/chairman.ts";
import { getStaffQuality, staffRoleNames, staffRoles } from "../../club/staff.ts";
import { localiseCupRoundName } from "../../competitions/cups/round_names.ts";
import { europeanStageNames } from "../../competitions/europe/stage_names.ts";
import { europeanStatusOfClub } from "../../competitions/europe/standing.ts";
import type { EuropeanClubStatus } from "../../competitions/records.ts";
import { cityName } from "../../i18n/city_names.ts";
import { competitionName, nationalCupName } from "../../i18n/competitions.ts";
import { midSentence } from "../../i18n/labels.ts";
import { formatMoney } from "../../i18n/money.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml, playerNameMarkup, safeColour } from "../../markup/markup.ts";
import { clubProfile } from "../../model/club_profile.ts";
import type { BuiltInClub } from "../../model/club_registry.ts";
import type { ClubId, Money } from "../../model/ids.ts";
import { clubFileOf, type ForeignLeagueInfo } from "../../profiles/club_abroad.ts";
import { findCoach } from "../../profiles/coaches.ts";
import { clubValueRanks } from "../../world_data/in_career/club_values.ts";
import { isWorldReady } from "../../world_data/in_career/world_in_step.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { namesLanguageOfCountry, profileCountryName } from "../../world_data/world_queries.ts";
import { type Fact, renderFacts } from "../frame/facts.ts";
import { jobSeatNote } from "./job_seat.ts";
import { nameLink } from "./links.ts";
import { cityOfClub, inLanguage } from "./pieces.ts";

/**
 * Place 0 stands for no place and yields nothing, so callers can append the result to the league
 * name without a check.
 */
const placeText = (place: number): string =>
  place > 0 ? ` · ${translateWith("{n}. sırada", "{n:th}", { n: place })}` : "";

/** Of a club in the career's own country. */
export function renderClubOverview(career: Career, club: BuiltInClub): string {
  const { id } = club;
  const group = findGroupOfClub(career, id);
  // The place stays 0 until the group has a result, as a table without matches ranks nobody. For a
  // club missing from the table findIndex gives -1, which the + 1 also turns into 0; index 3
  // becomes place 4.
  const place = group?.results.length ? computeGroupTable(group).findIndex((row) => row.club === id) + 1 : 0;
  const profile = clubProfile(id);
  const file = clubFileOf(id);
  // With neither a built-in profile nor a nation in the career's world the stadium entry is left
  // out altogether, even if the club file names a ground.
  const isKnown = profile !== undefined || career.world.nation !== undefined;
  const league = inLanguage(namesLanguageOfCountry(getCareerCountry(career)), getClubLeagueName(career, id));
  // getChairman receives a career with its own copy of chairs, so an entry set there during the
  // lookup does not reach the real career. The copy is shallow: a change made inside an existing
  // entry would still be shared.
  const chairs = { ...career.chairs };
  // Only the career's own club passes its sponsor deals and its actual budget; another club gets a
  // stadium without a sponsor and an estimated budget. A club without a league group loses the
  // chairman, budget, staff and cup entries and shows a dash as coach, though the job seat note is
  // still appended.
  return renderFacts(
    [
      founded(profile?.founded ?? file?.founded),
      [translate("Şehir", "City"), escapeHtml(cityName(club.city)) || "–"],
      isKnown && stadium(id, profile?.stadium ?? file?.stadium, id === career.club ? career.fin.deals : []),
      colours(club),
      // reading a profile puts nobody into office
      group && chairman(getChairman({ ...career, chairs }, id).name),
      [
        translate("Teknik direktör", "Head coach"),
        (group ? coachOf(career, id) : "–") + jobSeatNote(career, id),
      ],
      [translate("Lig", "League"), league + placeText(place)],
      ...valueFacts(career, id),
      group && (id === career.club ? ownBudget(career) : budget(id)),
      group && backroom(career, id),
      group && [
        translate("Kupa", "Cup"),
        escapeHtml(localiseCupRoundName(describeCupRun(career, id))) || "–",
      ],
    ],
    " about",
  );
}

/** Of a club abroad. */
export function renderClubFacts(career: Career, club: BuiltInClub, abroad: ForeignLeagueInfo): string {
  const { id } = club;
  const { country, title, lang, place } = abroad;
  // Abroad the club file comes first for the founding year and the built-in profile second, the
  // reverse of the order used at home.
  const file = clubFileOf(id);
  const europe = career.euro && europeanStatusOfClub(career.euro, id);
  return renderFacts(
    [
      [translate("Ülke", "Country"), escapeHtml(profileCountryName(country))],
      founded(file?.founded ?? clubProfile(id)?.founded),
      [translate("Şehir", "City"), cityOfClub(club, country) || "–"],
      stadium(id, file?.stadium),
      colours(club),
      file?.president !== undefined && chairman(file.president),
      [translate("Teknik direktör", "Head coach"), coachOf(career, id)],
      [translate("Lig", "League"), inLanguage(lang, title) + placeText(place)],
      [translate("Kupa", "Cup"), `${escapeHtml(nationalCupName(country))}: ${clubCupRunText(abroad, id)}`],
      ...valueFacts(career, id),
      europe && [translate("Avrupa", "Europe"), escapeHtml(euroRunText(europe))],
      budget(id),
      backroom(career, id),
    ],
    " about",
  );
}

/**
 * An unknown year shows as a dash, so the entry itself stays in the list.
 */
const founded = (year: number | undefined): Fact => [translate("Kuruluş", "Founded"), String(year ?? "–")];

function stadium(id: ClubId, name = "", deals: readonly SponsorDeal[] = []): Fact {
  const { capacity } = clubFinanceProfile(id);
  const seats = translateWith("{n} kişi", "{n} capacity", { n: formatNumber(capacity) });
  const sold = deals.find(({ slot }) => slot === "stadium");
  const sign = sold && `${sold.brand} Arena`;
  // With a stadium deal the brand leads and the club's own name follows in brackets, as in "Brand
  // Arena (Old Ground)". If the own name is unknown the sponsored one stands alone, and without a
  // deal the own name is used unchanged. The filter below drops an empty part so that no separator
  // is left hanging beside the capacity.
  const names = sign && name ? `${sign} (${name})` : (sign ?? name);
  return [translate("Stat", "Stadium"), [escapeHtml(names), seats].filter(Boolean).join(" · ")];
}

/**
 * The colours land in a style attribute, so each one passes through safeColour first.
 */
const colours = ({ colors }: BuiltInClub): Fact => [
  translate("Renkler", "Colours"),
  `<span class="colours">${colors.map((colour) => `<i style="background:${safeColour(colour)}"></i>`).join("")}</span>`,
];

const chairman = (name: string): Fact => [translate("Başkan", "Chairman"), escapeHtml(name)];

function coachOf(career: Career, id: ClubId): string {
  // The career's manager stands in for the coach only while he has the job. When he is unemployed,
  // career.club may still match, so the second test sends that club through findCoach like any
  // other. The nat key is left out when the career has none, rather than being set to undefined.
  if (id === career.club && !isUnemployed(career)) {
    const name = playerNameMarkup({ name: career.manager, ...(career.nat && { nat: career.nat }) });
    return `${nameLink("t", id, name)} <small>(${translate("sen", "you")})</small>`;
  }
  const coach = findCoach(career, id);
  return coach ? nameLink("t", id, playerNameMarkup(coach)) : "–";
}

/** How good those are who work behind the coach. */
function backroom(career: Career, id: ClubId): Fact {
  const skills = getStaffQuality(career, id);
  // values keeps the order of staffRoles, so the position of the best value also finds its role,
  // and on a tie the earlier role is named. Three roles with 12, 15 and 15 would give an average
  // of 14 and name the second one.
  const values = staffRoles.map((role) => skills[role]);
  const best = Math.max(...values);
  const text = translateWith(
    "ortalama {mean} · en güçlüsü {role} ({best})",
    "average {mean} · strongest: {role} ({best})",
    {
      mean: formatNumber(values.reduce((sum, skill) => sum + skill, 0) / values.length, 1),
      role: midSentence(staffRoleNames[staffRoles[values.indexOf(best)]!]),
      best,
    },
  );
  return [translate("Antrenör ekibi", "Coaching staff"), escapeHtml(text)];
}

/** What the squad is worth and the club earns, with its places in the world once that is known. */
function valueFacts(career: Career, id: ClubId): Fact[] {
  const { rows, value, rev } = clubValueRanks(career);
  const money = rows.get(id);
  // A club that is missing from the rows, or whose value is 0, gets neither the value nor the
  // income line; callers spread the result, so an empty array adds nothing.
  if (!money?.value) return [];
  // The place is added only when the rank exists and isWorldReady agrees; until then the amount
  // stands alone.
  const rankText = (rank: number | undefined): string =>
    rank && isWorldReady(career)
      ? ` <small>· ${translateWith("dünyada {rank}.", "{rank:th} in the world", { rank })}</small>`
      : "";
  return [
    [translate("Piyasa değeri", "Squad value"), formatMoney(money.value) + rankText(value.get(id))],
    [
      `${translate("Düzenli gelir", "Regular income")} <small>${translate("(tahmini)", "(estimate)")}</small>`,
      formatMoney(money.revenue.total) + rankText(rev.get(id)),
    ],
  ];
}

/**
 * These figures come from the club's finance profile and not from the career's books, which is why
 * the label marks them as an estimate. ownBudget reads the career's own numbers and goes without
 * the mark.
 */
function budget(id: ClubId): Fact {
  const { wages, transfer } = clubFinanceProfile(id);
  const estimate = `<small>${translate("(tahmini)", "(estimate)")}</small>`;
  return [`${translate("Bütçe", "Budget")} ${estimate}`, budgetText(wages, transfer)];
}

/** Nobody has to estimate his own. */
const ownBudget = ({ fin }: Career): Fact => [
  translate("Bütçe", "Budget"),
  budgetText(fin.wageBudget, fin.transferBudget),
];

const budgetText = (wages: Money, transfer: Money): string =>
  translateWith("maaş {wages}/yıl · transfer {transfer}", "wages {wages}/yr · transfers {transfer}", {
    wages: formatMoney(wages),
    transfer: formatMoney(transfer),
  });

/** This season's, of a club abroad; markup. */
export function clubCupRunText({ cup }: ForeignLeagueInfo, id: ClubId): string {
  if (!cup) return "–";
  const { final, alive, played } = cup;
  // Once there is a final, the alive list is no longer consulted. The winner must be tested first,
  // because he is also the home or away side and would otherwise be reported as the loser. Clubs
  // that were not in the final fall through to the last line.
  if (final) {
    if (final.winner === id) return translate("şampiyon", "winners");
    if (final.home === id || final.away === id) return translate("finalde kaybetti", "lost in the final");
  } else if (alive.includes(id)) {
    // With 8 clubs alive after at least one round the text is "last 8". Before any round the same
    // list only means that the club has yet to start.
    return played > 0
      ? translateWith("son {n:loc}", "last {n}", { n: alive.length })
      : translate("ilk turu bekliyor", "awaiting the first round");
  }
  // A club that is not alive counts as knocked out only if a round or the final has been played;
  // before that it simply has no cup run, hence the dash.
  return final || played > 0 ? translate("elendi", "knocked out") : "–";
}

/**
 * Returns plain text, unlike clubCupRunText, so the caller has to escape it. A champion is shown
 * as the winner whatever stage is recorded, and the mark for being knocked out is held back for
 * him even if out is set.
 */
export function euroRunText({ cup, stage, champion, out }: EuropeanClubStatus): string {
  const reached = champion ? translate("şampiyon", "winners") : europeanStageNames[stage];
  return `${competitionName(cup)} · ${reached}${out && !champion ? ` (${translate("elendi", "out||of a cup")})` : ""}`;
}
