/*
 * Puts the super cup into words and markup: a short line on who meets and when, and a view with
 * the trophy, any semi-finals and the final. Both start from career.superCup and cope with a
 * season that has none. Whether there are semi-finals decides the format, and the cup calendar
 * supplies the days. The drawing functions share one way of marking the beaten club.
 */
import type { Career } from "../../career/career.ts";
import { computeCupCalendar } from "../../career/cups/cup_calendar.ts";
import { getSuperCupName } from "../../career/cups/own_games.ts";
import { getRoundDay } from "../../career/pyramid/dates.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import type { CupTie } from "../../competitions/records.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import type { ClubId } from "../../model/ids.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { linkTo } from "../frame/links.ts";
import { cardKitVariables, clubChip } from "../home/match_sides.ts";
import { shortCupDate } from "./cup_status.ts";
import { endingNote } from "./cup_ties.ts";

/** Who meets in it, and when. */
export function superCupLine(career: Career): string {
  return career.superCup ? `<small>${escapeHtml(formatLine(career))}</small>` : "";
}

/**
 * Call it only when career.superCup is set; superCupLine checks that first. Semi-finals mean the
 * format with four clubs, whose text needs no date, so it returns before the calendar is searched.
 */
function formatLine(career: Career): string {
  if (career.superCup!.semis.length) {
    return translate(
      "Kupanın finalistleri ve onların dışında ligin en iyi ikisi · sezonun ortasında, tarafsız sahalarda",
      "The cup finalists and the league's two best besides them · mid-season, at neutral venues",
    );
  }
  const day = computeCupCalendar(career).find(({ ev }) => ev === "sfinal")?.day;
  const date = day === undefined ? "" : formatDay(day, currentLanguage(), true);
  // who has won both meets the next of the league
  if (career.superCup!.final?.home === career.cup.holder) {
    // The cup holder on the home side of the final is the sign that one club won both; with any
    // other home club the texts below apply.
    return translateWith(
      "Ligi ve kupayı kazanan takım ile lig ikincisi · {date}, tek maç",
      "League and cup winners against the league runners-up · {date}, one game",
      { date },
    );
  }
  // A final before the first league round is the season opener and is described without a date. If
  // round 1 were on day 10, day 5 would be the opener, but day 10 itself would already name its
  // date. An unknown day also takes the text without one.
  return day === undefined || day < getRoundDay(career, 1)
    ? translate(
        "Ligin şampiyonu ile kupanın şampiyonu · sezonun açılışında, tarafsız sahada",
        "League champions against cup winners · season opener, at a neutral venue",
      )
    : translateWith(
        "Ligin şampiyonu ile kupanın şampiyonu · {date}, tek maç",
        "League champions against cup winners · {date}, one game",
        { date },
      );
}

/** The trophy between its two semi-finals, the final under it. */
export function renderSuperCup(career: Career): string {
  const { superCup, season } = career;
  const name = getSuperCupName(career);
  if (!superCup) {
    const none = translateWith("Bu sezon {cup} yok.", "No {cup} this season.", { cup: name });
    return `<p class="empty">${escapeHtml(none)}</p>`;
  }
  // With no semi-finals both are undefined and print as nothing, so the trophy stands directly
  // above the final.
  const [first, second] = superCup.semis.map((tie) => semiFinal(career, tie));
  const trophy = `<figure class="prize">${trophySvg("super", { name, engraved: seasonLabel(season) })}</figure>`;
  return `<div class="opening scroll">${first ?? ""}${trophy}${second ?? ""}${renderFinal(career, superCup.final)}</div>`;
}

/**
 * As long as there is no winner neither club gets the class, so an open tie shows nobody as
 * beaten.
 */
const lost = ({ winner }: CupTie, club: ClubId): string => (winner && winner !== club ? " lost" : "");

function semiFinal(career: Career, tie: CupTie): string {
  const { home, away, score } = tie;
  // The dash stands in only for undefined, that is, before there is a score; 0 goals still print
  // as 0.
  const plate = (id: ClubId, goals = "–" as number | string): string => {
    const inner = `${knownClubCrest("crest", id)}<span class="cut">${clubNameMarkup(id)}</span><b>${goals}</b>`;
    return linkTo("pc", id, `plate${lost(tie, id)}`, inner, kitColourVariables(clubChip(id).colors));
  };
  // An empty ending note is filtered out, so the date isn't followed by a stray separator.
  const note = [escapeHtml(shortCupDate(career, "ssf")), endingNote(tie)].filter(Boolean).join(" · ");
  return `<div class="semi"><h2 class="label">${translate("Yarı final", "Semi-final")}</h2>${plate(home, score?.[0])}${plate(away, score?.[1])}<p class="small soft">${note}</p></div>`;
}

function renderFinal(career: Career, tie: CupTie | undefined): string {
  if (!tie) {
    return `<p class="soft">${translate("Final, yarı finallerin galipleri arasında.", "The final is between the semi-final winners.")}<br>${escapeHtml(shortCupDate(career, "sfinal"))}</p>`;
  }
  const { home, away, score } = tie;
  // Both kits go into one call here, unlike the semi-final plates, which are each coloured from
  // their own club alone.
  const [homeKit, awayKit] = cardKitVariables(clubChip(home).colors, clubChip(away).colors);
  const name = (id: ClubId): string => `<span class="cut">${clubNameMarkup(id)}</span>`;
  // The ending note comes before the date, and the date appears only while there is no score. A
  // final with a score but no ending note just says "Final".
  const note = [
    translate("Final", "Final"),
    endingNote(tie) || (score ? "" : escapeHtml(shortCupDate(career, "sfinal"))),
  ];
  return `<div class="duel">${linkTo("pc", home, `plate${lost(tie, home)}`, knownClubCrest("crest", home) + name(home), homeKit)}<b class="vs">${score ? joinScore(...score) : "–"}<small>${note.filter(Boolean).join(" · ")}</small></b>${linkTo("pc", away, `plate away${lost(tie, away)}`, name(away) + knownClubCrest("crest", away), awayKit)}</div>`;
}
