/*
 * Writes the season as a newspaper page, all of it as one string of markup. It reads the tables
 * and cups from the career, and the awards, the team of the season and the clubs going up or down
 * from career.close, which must be filled before the page is rendered. The small functions below
 * each return a piece that may be empty, so the page holds together when there was no cup final or
 * no promotion. Names from the records pass through the markup helpers or escapeHtml on their way
 * in.
 */
import type { Career } from "../../career/career.ts";
import { getRoundDay } from "../../career/pyramid/dates.ts";
import { getCareerCountry, getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getMyLeagueName } from "../../career/pyramid/league_names.ts";
import { getMyLeagueTable, getTopLeagueTable } from "../../career/pyramid/tables.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { findPlayer } from "../../career/whereabouts.ts";
import { monthAndYear } from "../../competitions/calendar/day_texts.ts";
import { cupFinalResult } from "../../competitions/cups/cup_rounds.ts";
import { nationalCupName, superCupName } from "../../i18n/competitions.ts";
import { joinList, seasonLabel } from "../../i18n/labels.ts";
import { translate, translateSame } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables, playerNameMarkup } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { LeagueAward, TeamOfSeasonPlace } from "../../world_data/people/records.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { championFigures, promotedTitle } from "./champions.ts";
import { ownCupRunPhrase, renderCupFinalEar } from "./cup_finals.ts";

/** The season on the front page of a special edition. */
export function renderSeasonReview(career: Career): string {
  const country = getCareerCountry(career);
  const title = translate("Sezonun özeti", "Season review");
  const { awards } = career.close!;
  // The date in the folio is the day of the last league round, found by using the number of rounds
  // as the round's own number. Either cup may lack a final, and its ear is then rendered from
  // undefined.
  return `<article class="front newspaper card paper">
    <header class="masthead">
      <p class="ear">${renderCupFinalEar(nationalCupName(country), cupFinalResult(career.cup)?.tie)}</p>
      <b>${title}</b>
      <p class="ear">${renderCupFinalEar(superCupName(country), career.superCup?.final)}</p>
    </header>
    <p class="folio small"><span>${translate("Sezon sonu özel yayını", "End-of-season special")} · ${seasonLabel(career.season)}</span><span>${monthAndYear(getRoundDay(career, getLeagueRounds(career)))}</span></p>
    <section class="story scroll" tabindex="0" aria-label="${translate("Sezonun ödülleri", "Season awards")}">
      ${headline(career)}
      ${awards.list.map((award) => prize(career, award)).join("")}
      <p class="ours">${ownFinish(career)}</p>
    </section>
    <figure><figcaption class="label">${translate("Sezonun 11'i", "Team of the season")}</figcaption><ol class="eleven">${teamOfSeason(career, awards.xi)}</ol></figure>
    ${movementStrip(career)}
  </article>`;
}

function headline(career: Career): string {
  const table = getTopLeagueTable(career);
  const champion = table[0]!;
  // Several players can share this award: their names are joined, while the note is taken from the
  // first. Without a scorer the text below stays undefined and the line ends after the champion's
  // figures.
  const scorers = career.close!.awards.list.filter(({ id }) => id === "golkrali");
  const text = translateWith("Şampiyon {club}", "{club} are champions", {
    club: clubNameMarkup(champion.club),
  });
  const scored =
    scorers[0] &&
    translateWith(" · ligin gol kralı: {name} ({note})", " · the league's top scorer: {name} ({note})", {
      name: joinList(scorers.map(({ player, name }) => nameOf(career, player, name))),
      note: escapeHtml(scorers[0].note),
    });
  return `<h3 class="heading">${text}</h3><p class="deck small">${championFigures(table)}${scored ?? ""}</p>`;
}

/** In the language that it is written in, as long as we know the man. */
function nameOf({ world }: Career, id: PlayerId, name: string): string {
  // A player who can't be found in the world any more still gets his name, from a bare object that
  // holds nothing else.
  return playerNameMarkup(findPlayer(world, id)?.player ?? { name }, name);
}

/**
 * The empty element takes the crest's place when there is none, so that the paragraph keeps the
 * same number of children.
 */
const prize = (career: Career, { title, club, player, name, note }: LeagueAward): string =>
  `<p class="prize">${knownClubCrest("crest", club) || "<i></i>"}<b class="name">${nameOf(career, player, name)}</b><span class="small soft">${escapeHtml(note)}</span><span class="label">${escapeHtml(title)}</span></p>`;

function ownFinish(career: Career): string {
  const table = getMyLeagueTable(career);
  // The index counts from 0 and the place from 1: a club found at index 3 finished 4th.
  const place = table.findIndex((row) => row.club === career.club);
  const values = {
    club: clubNameMarkup(career.club),
    league: escapeHtml(getMyLeagueName(career)),
    place: place + 1,
    pts: table[place]?.pts ?? 0,
  };
  // In the top tier the sentence just says "the league"; below it the league is named, because the
  // headline above speaks of the top league's champion.
  const finish =
    getMyTier(career) === 1
      ? translateWith(
          "{club} ligi <b>{place}.</b> sırada bitirdi ({pts} puan)",
          "{club} finished <b>{place:th}</b> in the league ({pts} pts)",
          values,
        )
      : translateWith(
          "{club}, {league:acc} <b>{place}.</b> sırada bitirdi ({pts} puan)",
          "{club} finished <b>{place:th}</b> in {league} ({pts} pts)",
          values,
        );
  // The cup phrase may be empty, and then the finish stands alone. The full stop is added after
  // joining, so there is one in either case.
  const cup = escapeHtml(ownCupRunPhrase(career));
  return `${joinList(cup ? [finish, cup] : [finish])}.`;
}

/** In per cent of a pitch that lies across the page, our goal on the left. */
const spots: Readonly<Partial<Record<PositionCode | "DC2", readonly [left: number, top: number]>>> = {
  GK: [7, 50],
  DL: [31, 14],
  DC: [20, 36],
  DC2: [20, 64],
  DR: [31, 86],
  DM: [41, 50],
  MC: [57, 28],
  AMC: [59, 72],
  AML: [80, 15],
  ST: [88, 50],
  AMR: [80, 85],
};

function teamOfSeason(career: Career, eleven: readonly TeamOfSeasonPlace[]): string {
  // Both centre-backs carry the role "DC". The first in the list keeps the spot at 36 % from the
  // top, and a later one moves to "DC2" at 64 %; without this their shirts would cover each other.
  const firstCentreBack = eleven.findIndex(({ role }) => role === "DC");
  return eleven
    .map(({ role, player, name, club }, i) => {
      const isSecond = role === "DC" && i !== firstCentreBack;
      // A role that has no spot, such as ML, lands in the middle of the pitch.
      const [left, top] = spots[isSecond ? "DC2" : role] ?? [50, 50];
      const known = findClub(club);
      const kit = kitColourVariables(known?.colors ?? ["#333333", "#ffffff"]);
      return `<li style="--x:${left}%;--y:${top}%;${kit}"><i class="shirt"></i>${nameOf(career, player, name)}<small>${clubNameMarkup(club, known?.short)}</small></li>`;
    })
    .join("");
}

function movementStrip(career: Career): string {
  const { relegated, lower } = career.close!;
  if (relegated.length + lower.promoted.length === 0) return "";
  const viaPlayoff = lower.playoff.some(({ stage }) => stage === "Final");
  // The mark relies on the order of the promoted clubs: the one at index 2 is taken for the
  // play-off winner. Three clubs and a play-off with a "Final" give "A, B, C (play-off)"; without
  // that stage the third goes unmarked.
  const risen = lower.promoted.map(
    (club, i) => clubNameMarkup(club) + (i === 2 && viaPlayoff ? ` (${translateSame("play-off")})` : ""),
  );
  // A list without clubs drops its title too, so a season with relegation alone shows a single
  // span.
  const list = (title: string, clubs: readonly string[]): string =>
    clubs.length ? `<span><b>${escapeHtml(title)}</b> ${clubs.join(", ")}</span>` : "";
  // Passed to map directly, clubNameMarkup would receive the index as its second argument, where
  // teamOfSeason hands over the short name.
  const down = (club: ClubId): string => clubNameMarkup(club);
  return `<p class="strip small">${list(promotedTitle(career), risen)}${list(translate("Düşenler", "Relegated"), relegated.map(down))}</p>`;
}
