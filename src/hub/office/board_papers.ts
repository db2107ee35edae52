/*
 * Writes the manager's contract and the facts about his club as HTML for the board page.
 * Everything is worked out from the career at the moment of rendering, and nothing is stored or
 * changed. Whether the club has played a league match decides if its present place may be used,
 * here for the prize money. Side notes, such as the compensation owed today, are left out when
 * there is nothing to tell.
 */
import type { Career } from "../../career/career.ts";
import { sumOf } from "../../career/money/accounts.ts";
import { computeLeaguePrize } from "../../career/money/league_prize.ts";
import { getClubLevelLabel } from "../../career/pyramid/club_levels.ts";
import { isSeasonOver } from "../../career/pyramid/league_format.ts";
import { getLeaguePosition, getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { releaseTermLabel } from "../../club/manager/chair_answers.ts";
import { compensationNow } from "../../club/manager/contract.ts";
import type { ManagerDeal } from "../../club/manager/records.ts";
import { levelMoneyBase } from "../../competitions/club_money.ts";
import { firstYearOfSeason, seasonLabel } from "../../i18n/labels.ts";
import { formatMoney } from "../../i18n/money.ts";
import { formatNumber, formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { baseClubLevel, clubLevelOrDefault } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { instalmentsDue } from "../../transfers/wage_room.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { fact } from "../frame/facts.ts";

/**
 * Looks at the club's own row, so matches between other clubs do not count.
 */
export const hasPlayed = (career: Career): boolean =>
  getMyLeagueTable(career).some(({ club, p }) => club === career.club && p > 0);

export function contractPaper(career: Career, { wage, until, budget, release }: ManagerDeal): string {
  // Compensation is asked for the round before the present one; the lower limit keeps round 0 from
  // becoming −1.
  const owed = compensationNow(career, Math.max(0, career.round - 1));
  const end = translateWith("{season} sonuna kadar", "until the end of {season}", {
    season: seasonLabel(until),
  });
  const today = translateWith("bugün {amount}", "today {amount}", { amount: formatMoney(owed) });
  // A budget of 0 means that nothing was promised, and the note about instalments then goes as
  // well.
  const promise =
    budget > 0
      ? translateWith("her sezon en az {budget}", "at least {budget} every season", {
          budget: formatMoney(budget),
        })
      : translate("yok", "none");
  // This opens the sheet on the board page, where the resignation still has to be confirmed. The
  // button is left out once the season is over.
  const resign = `<button type="button" class="key danger" data-quit>${translate("İstifa et", "Resign")}</button>`;
  return `<section class="card paper">
    <h2 class="heading ruled">${translate("Sözleşmen", "Your contract")} <small>${end}</small></h2>
    <dl class="facts lines">
      ${fact(translate("Ücret", "Wage"), translateWith("{wage} / yıl", "{wage} / yr", { wage: formatMoney(wage) }))}
      ${fact(translate("Bütçe sözü", "Budget promise"), promise, budget > 0 ? translate("transfer taksitleri dâhil", "transfer instalments included") : "")}
      ${fact(translate("Tazminat", "Compensation"), releaseTermLabel(release), owed > 0 ? today : "")}
      ${fact(translate("Kazancın", "Your earnings"), formatMoney(career.earned), translate("maaş ve tazminat", "wages and compensation"))}
    </dl>
    ${isSeasonOver(career) ? "" : resign}
  </section>`;
}

export function clubFacts(career: Career): string {
  const { club, fin } = career;
  const seats = translateWith("{n} kişilik", "{n} capacity", {
    n: formatNumber(clubFinanceProfile(club).capacity),
  });
  // Compared with undefined and not by truthiness, so that a crowd of 0 is still shown.
  const crowd =
    fin.crowd === undefined
      ? ""
      : translateWith("son maç {n}", "last match {n}", { n: formatNumber(fin.crowd) });
  // Once matches have been played, the amount is a forecast from the present place and tier and
  // moves with the table. Until then only the rule is told.
  const prize = hasPlayed(career)
    ? fact(
        translate("Derece ödülü", "Prize money"),
        formatMoney(computeLeaguePrize(career, getLeaguePosition(career), getMyTier(career))),
        translate("şu anki sırayla, sezon sonunda", "at the current position, paid at the end of the season"),
      )
    : fact(
        translate("Derece ödülü", "Prize money"),
        translate("sezon sonunda sıraya göre", "by final position, at the end of the season"),
      );
  return `<section class="panel">
    <h2 class="heading">${translate("Kulüp", "Club")} <small>${clubNameMarkup(club)}</small></h2>
    <dl class="facts lines">
      ${instalments(career)}
      ${fact(translate("Stadyum", "Stadium"), seats, crowd)}
      ${fact(translate("Büyüklük", "Stature"), escapeHtml(getClubLevelLabel(career, club).label), incomeSinceCareerBegan(club))}
      ${prize}
    </dl>
  </section>`;
}

/**
 * Shows the whole debt with its split by season beside it, or no row at all when nothing is owed.
 */
function instalments(career: Career): string {
  const owed = instalmentsDue(career);
  if (owed <= 0) return "";
  // The assertion relies on instalmentsDue being positive only when this list exists; the two have
  // to go on agreeing.
  const due = career.fin.due!;
  // The Set keeps each season once, and the comparison sorts by number, where the default sort
  // would compare as text.
  const summers = [...new Set(due.map(({ season }) => season))].sort((a, b) => a - b);
  // Entries of one season are joined: the empty array drops those of other seasons, so amounts of
  // 1 and 2 due in the same one show as 3.
  const parts = summers.map((summer) =>
    translateWith("{season} yazı {amount}", "summer {season} {amount}", {
      season: firstYearOfSeason(summer),
      amount: formatMoney(sumOf(due.flatMap(({ season, amount }) => (season === summer ? amount : [])))),
    }),
  );
  return fact(translate("Taksit borcu", "Instalments due"), formatMoney(owed), parts.join(" · "));
}

/** How far the club has grown, by what clubs of its size take in. */
function incomeSinceCareerBegan(club: ClubId): string {
  const level = clubLevelOrDefault(club);
  // A club without a base level is measured against its present one, which gives a change of 0.
  const base = baseClubLevel(club) ?? level;
  // A whole percentage: 12 against a base of 10 gives 20, and 8 against 10 gives −20. Less than
  // half a percent rounds to 0 and gets the general sentence.
  const change = Math.round(100 * (levelMoneyBase(level) / levelMoneyBase(base) - 1));
  if (change === 0) {
    return translate("başarıyla büyür, başarısızlıkla küçülür", "grows with success, shrinks with failure");
  }
  const percent = formatPercent(Math.abs(change) / 100);
  // The sign is set by hand below, because the percentage was formatted from the absolute value.
  const text = translate("gelir gücü kariyerin başına göre", "earning power since your career began");
  return `${text} <span class="${change > 0 ? "good" : "bad"}">${change > 0 ? "+" : "−"}${percent}</span>`;
}
