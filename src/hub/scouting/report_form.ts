/*
 * Draws one scout report as a typed sheet: head, the player's figures, the notes, the signature
 * and, at the foot, the keys for what to do next. The figures are those written in the report,
 * while the career is asked for what may have changed since, such as whether the player can still
 * be found and where he plays. Nothing is altered here; the keys carry the report's or the
 * player's id in data attributes.
 */
import type { Career } from "../../career/career.ts";
import { freeAgentClubId } from "../../career/whereabouts.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { formatMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ReportProof, ScoutReport } from "../../transfers/records.ts";
import { scoutVerdictLabels } from "../../transfers/scouting/judgement.ts";
import { findScout } from "../../transfers/scouting/network.ts";
import { reportedPotential } from "../../transfers/scouting/reported_potential.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { linkTo } from "../frame/links.ts";
import { weekInMyLeague, weekOfOtherSeason } from "../frame/week_label.ts";
import { hasPage } from "../known_pages.ts";
import { potentialText } from "../squad/ability_view.ts";
import { positionNames } from "../squad/player_tables.ts";

/** One report, as the scout has typed and signed it. */
export function renderReportForm(career: Career, report: ScoutReport): string {
  const { id, season, round } = report;
  const when =
    season === career.season
      ? `${seasonLabel(season)} · ${weekInMyLeague(career, round)}`
      : weekOfOtherSeason(career, season, { round });
  // Report 7 becomes 0007; a number of five digits stays whole.
  const number = String(id).padStart(4, "0");
  const reports = translate("Raporlar", "Reports");
  const title = translateWith("{player} raporu", "Report on {player}", { player: report.name });
  // The assistant's verdict is added only for a proof whose how is signed; a report with no proof,
  // or one of another kind, goes without it.
  return `<article class="report card paper" data-report="${id}">
    <header class="ruled"><button type="button" class="key bare back" data-sback>‹ ${reports}</button>${knownClubCrest("crest", career.club)}<span><b class="heading">${translate("Gözlemci raporu", "Scout report")}</b><br><small class="small soft">${clubNameMarkup(career.club)} · ${translate("gözlemci ağı", "scouting network")}</small></span><small>#${number}&ensp;<br>${escapeHtml(when)}</small></header>
    <div class="scroll" tabindex="0" aria-label="${escapeHtml(title)}" data-report="${id}">
      ${renderPerson(career, report)}
      <ol class="notes hand">${report.notes.map((note) => `<li>${escapeHtml(note)}</li>`).join("")}</ol>
      ${renderSignature(career, report)}
      ${report.proven?.how === "signed" ? renderProof(report.proven) : ""}
    </div>
    <footer>${renderKeys(career, report)}</footer>
  </article>`;
}

function renderPerson(career: Career, report: ScoutReport): string {
  const { player, name, club, born, role, value, ca, season } = report;
  // as old as the scout's notes make him
  const age = season - born;
  const [paLo, paHi] = reportedPotential(career, report, age);
  // Free agents have a club id of their own, which gets words in place of a crest and a name.
  const where =
    club === freeAgentClubId
      ? translate("serbest", "free agent")
      : `${knownClubCrest("crest", club)} ${clubNameMarkup(club)}`;
  // The facts go into the page as markup, because the club's may hold a crest, so plain text added
  // here must be escaped first.
  const facts = [
    [translate("Kulübü", "Club"), where],
    [translate("Yaşı", "Age"), String(age)],
    [translate("Mevkii", "Position"), positionNames[role]],
    [translate("Değeri", "Value"), `~${formatMoney(value)}`],
    [translate("Yetenek", "Ability"), `${ca} / 200`],
    [translate("Potansiyel", "Potential"), potentialText({ ca, paLo, paHi })],
  ].map(([term, fact]) => `<div><dt>${term}</dt><dd>${fact}</dd></div>`);
  const heading = `<h1>${escapeHtml(name)}</h1>`;
  // Only a player who can still be found gets a link; otherwise the name stands alone.
  const isKnown = findAnyPlayer(career, player) !== undefined;
  // The bar runs to 200, so half of each figure is its per cent: 130 now with a potential of 140
  // to 160 gives 65, 70 and 80.
  return `<div class="who"><i class="face">${drawFacePortrait(player, findClub(club)?.colors, age)}</i><dl><dt>${translate("Oyuncu", "Player")}</dt><dd>${isKnown ? linkTo("pp", player, "link", heading) : heading}</dd></dl>
    <dl class="facts">${facts.join("")}</dl></div>
    <i class="reach" style="--now:${ca / 2}%;--from:${paLo / 2}%;--to:${paHi / 2}%"></i>`;
}

/**
 * The name comes from the report itself, so the signature stays when the scout has gone; only his
 * two marks need him to be found.
 */
function renderSignature(career: Career, { scout: id, by, grade }: ScoutReport): string {
  const scout = findScout(career, id);
  const eyes = scout
    ? translateWith(
        "gözlemci · yetenek gözü {ca}, potansiyel gözü {pa}",
        "scout · judging ability {ca}, judging potential {pa}",
        { ca: scout.ca, pa: scout.pa },
      )
    : translate("artık kulüpte değil", "no longer at the club");
  return `<div class="signed"><span><b class="hand">${escapeHtml(by)}</b><br><small class="small soft">${eyes}</small></span><span class="stamp"><b>${grade}</b> ${escapeHtml(scoutVerdictLabels[grade])}</span></div>`;
}

function renderProof({ ca, pa }: ReportProof): string {
  const ability = describeError(ca);
  // Compared with undefined and not by truthiness, since an error of 0 is a proper verdict.
  const text =
    pa === undefined
      ? translateWith(
          "Yardımcı antrenörün ölçümü: rapor yetenekte {ability}.",
          "Your assistant's verdict: on ability the report was {ability}.",
          { ability },
        )
      : translateWith(
          "Yardımcı antrenörün ölçümü: rapor yetenekte {ability}, potansiyelde {potential}.",
          "Your assistant's verdict: on ability the report was {ability}, on potential {potential}.",
          { ability, potential: describeError(pa) },
        );
  return `<p class="small">${text}</p>`;
}

/**
 * The sign tells which way the scout erred: 3 reads 3 points optimistic, -1 reads 1 point
 * pessimistic.
 */
function describeError(points: number): string {
  if (points === 0) return translate("tam isabet", "spot on");
  const n = Math.abs(points);
  return points > 0
    ? translateWith("{n} puan iyimser", "{n} {n:point|points} optimistic", { n })
    : translateWith("{n} puan karamsar", "{n} {n:point|points} pessimistic", { n });
}

/** Nobody stops before. */
const firstRetirements = 33;

function renderKeys(career: Career, { id, player, keep, born }: ScoutReport): string {
  const key = (action: string, value: number, label: string): string =>
    `<button type="button" class="key small" data-${action}="${value}">${label}</button>`;
  const place = findAnyPlayer(career, player);
  // Made before the cases part, because all three endings below show it. It carries the report's
  // id, where the other keys carry the player's.
  const file = key(
    "skeep",
    id,
    keep ? translate("Dosyadan çıkar", "Remove from file") : translate("Dosyaya koy", "Add to file"),
  );
  if (!place) {
    // Counts to the career's present season, not to the report's: born 1993 makes 33 in 2026 and
    // reads Retired, born 1994 makes 32 and reads Without a club.
    const hasStopped = career.season - born >= firstRetirements;
    const why = hasStopped
      ? translate("Futbolu bıraktı", "Retired")
      : translate("Kulüpsüz", "Without a club");
    return `<span class="soft">${why}</span>${file}`;
  }
  const card = key("pp", player, translate("Oyuncu kartı", "Player card"));
  // For a player of our own the keys for an offer and for watching again are left out.
  if (place.club === career.club) {
    return `${card}<span class="soft">${translate("Kadromuzda", "In our squad")}</span>${file}`;
  }
  const offer = hasPage("transfer") ? key("sbid", player, translate("Teklif yap", "Make an offer")) : "";
  return card + offer + key("swatch", player, translate("Yeniden izlet", "Watch again")) + file;
}
