/*
 * Draws the closing page of a season as markup: a poster of the league's champions, a panel on the
 * manager's own season and panels on the other leagues. renderChampions joins the three parts, and
 * each works out its rows from the career alone. A row that does not apply comes back as an empty
 * string and so disappears when the rows are joined. Several parts take career.close as present,
 * so the season has to be closed before the page is drawn.
 */
import type { Career } from "../../career/career.ts";
import { isUnemployed } from "../../career/career.ts";
import { cupWon, describeCupRun } from "../../career/cups/cup_run.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getDeepLeagueForClub, getLeagueName, getMyLeagueName } from "../../career/pyramid/league_names.ts";
import { getNextSeasonTier } from "../../career/pyramid/movement.ts";
import {
  getLowerLeagueTable,
  getMyLeagueTable,
  getTopLeagueTable,
  type LeagueTable,
} from "../../career/pyramid/tables.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { buildSeasonCloseSummary, listContinentalPlaces } from "../../career/season_summary.ts";
import { hasPlayedAbroad, hasPlayedInCup } from "../../club/manager/history.ts";
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { continentalProgress } from "../../competitions/cups/continental_cup.ts";
import { localiseCupRoundName } from "../../competitions/cups/round_names.ts";
import { europeanStageNames } from "../../competitions/europe/stage_names.ts";
import { europeanStatusOfClub } from "../../competitions/europe/standing.ts";
import {
  continentalStageText,
  findOwnContinentalCup,
} from "../../competitions/in_career/continental_letters.ts";
import { playoffLine } from "../../competitions/leagues/play_offs.ts";
import { isAheadByMeetings } from "../../competitions/leagues/tables.ts";
import { competitionName, nationalCupName, superCupName } from "../../i18n/competitions.ts";
import { midSentence, seasonLabel } from "../../i18n/labels.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { formatNumber, formatOrdinal } from "../../i18n/numbers.ts";
import { translate, translateSame } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { confettiMarkup } from "../../markup/confetti.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { type TrophyKind, trophySvg } from "../../markup/trophies.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { listEuropeanChampions } from "../../world_data/in_career/foreign_letters.ts";
import { clubCell, knownClubCrest } from "../frame/crests.ts";
import { renderHubPanel } from "../frame/panel.ts";
import { placeText, renderTierMovementLists } from "../matchday/tier_movement.ts";

/** The manager's club has won his league, and he is still there. */
export const isOwnTitle = (career: Career): boolean =>
  !isUnemployed(career) && getMyLeagueTable(career)[0]?.club === career.club;

/** The champions as a poster on the wall, our own season and the others' beside it. */
export function renderChampions(career: Career): string {
  return `<div class="finale">
    ${championPoster(career)}
    <div class="review scroll" tabindex="0" aria-label="${translate("Sezon", "The season")}">
      ${ownSeason(career)}${otherLeagues(career)}
    </div>
  </div>`;
}

/**
 * The table's first row is the champion, so the table needs at least one club. Whether the title
 * is ours changes the class, the confetti and the wording, while the figures are made the same way
 * for everybody.
 */
function championPoster(career: Career): string {
  const table = getMyLeagueTable(career);
  const champion = table[0]!;
  const isOurs = isOwnTitle(career);
  // A club that the registry does not find has no colours, and the poster then goes without its
  // style attribute.
  const { colors } = findClub(champion.club) ?? {};
  const league = `${getMyLeagueName(career)} ${seasonLabel(career.season)}`;
  const lights = isOurs ? translate("ŞAMPİYONUZ", "CHAMPIONS!") : translate("ŞAMPİYON", "CHAMPIONS");
  const we = `<b>${translate("Şampiyonuz", "We are champions")}</b>`;
  return `<article class="poster${isOurs ? " ours" : ""}"${colors ? ` style="${kitColourVariables(colors)}"` : ""}>
    ${isOurs ? confettiMarkup(20) : ""}
    <div class="top"><span class="label">${escapeHtml(league)}</span>${isOurs ? we : ""}<div class="led"><canvas data-lights="${lights}" role="img" aria-label="${lights}"></canvas></div></div>
    ${knownClubCrest("crest", champion.club)}
    <div><h2>${clubNameMarkup(champion.club)}</h2><p>${championFigures(table)}</p></div>
  </article>`;
}

/** "76 pts · 23 wins · goal difference +41": a line ends only after a dot. */
export function championFigures([champion, second]: LeagueTable): string {
  const { pts, w, gf, ga } = champion!;
  // The pattern takes a space only if no dot stands right before it, and makes it non-breaking. In
  // "76 pts · 23 wins" the spaces after 76, pts and 23 are bound, and the one after the dot stays
  // open for a line break.
  const figures = translateWith(
    "{pts} puan · {w} galibiyet · averaj {gd}",
    "{pts} pts · {w} {w:win|wins} · goal difference {gd}",
    { pts, w, gd: signed(gf - ga) },
  ).replace(/(?<!·) /g, "\u00a0");
  // The runner-up is named only when the meetings put the champion ahead. This part is added after
  // the spaces were bound, so a long club name can still wrap. In a table of one club there is no
  // second row to compare.
  return second && isAheadByMeetings(champion!, second)
    ? `${figures} · ${translateWith("{club} ile aralarındaki maçlarda üstün", "ahead on the games with {club}", { club: clubNameMarkup(second.club) })}`
    : figures;
}

/**
 * Only a gain gets a sign here: 60 scored and 19 let in give +41, level goals give a plain 0, and
 * a loss relies on formatNumber for its minus.
 */
const signed = (value: number): string => (value > 0 ? "+" : "") + formatNumber(value);

// ---- His own season ----

function ownSeason(career: Career): string {
  const { club, goal, history, season } = career;
  // Both season and club have to match, so a spell at another club in the same season does not
  // count. If several entries match, the last one is used.
  const his = history.filter((entry) => entry.season === season && entry.club === club).at(-1);
  // what the club did after he had gone is not his
  if (isUnemployed(career) && !his?.verdict) return brokenOffSeason(career, his);
  const table = getMyLeagueTable(career);
  const place = table.findIndex((row) => row.club === club);
  const target = translateWith("Hedef: {target}", "Target: {target}", { target: escapeHtml(goal.text) });
  // Tier 1 is the top, so the difference is positive on the way up: from tier 2 to tier 1 gives 1,
  // staying gives 0 and going down from 1 to 2 gives -1.
  const steps = getMyTier(career) - getNextSeasonTier(career, club);
  // Going up meets any target and going down meets none. For a club that stays, the place decides:
  // index 3 is 4th place, which meets a target of 4 and misses a target of 3.
  const isMet = steps > 0 || (steps === 0 && place + 1 <= goal.target);
  const verdict = isMet ? good(translate("tuttu", "met")) : bad(translate("tutmadı", "missed"));
  // who was to go up as champion, and does so behind another, has neither met his target nor missed it
  const isHalfMet = steps > 0 && goal.target === 1 && place > 0;
  // The order here is the order on the page. Parts without anything to tell give an empty string
  // or an empty list, so they need no test of their own here.
  const rows = [
    line(target, isHalfMet ? "" : verdict),
    ...ownPlayoffs(career),
    ownMovement(career),
    hasPlayedInCup(career) ? cupRunLine(career) : "",
    superCupLine(career),
    ...(hasPlayedAbroad(career) ? [europeanRunLine(career), continentalRunLine(career)] : []),
    isUnemployed(career) ? line(translate("Yönetim", "Board"), bad(wayOut(career))) : "",
  ];
  return seasonPanel(club, place + 1, table[place]?.pts ?? 0, rows);
}

/** The club as he left it. */
function brokenOffSeason(career: Career, his?: SeasonHistoryEntry): string {
  // Without a history entry both figures fall to 0, and a place of 0 makes seasonPanel leave out
  // the finish. The league rows are missing on purpose, since the table went on after he had left.
  return seasonPanel(career.club, his?.pos ?? 0, his?.pts ?? 0, [
    his?.cups?.includes("super") ? superCupLine(career) : "",
    line(translate("Yönetim", "Board"), bad(wayOut(career))),
  ]);
}

/**
 * The place counts from 1, which leaves 0 free to mean that there is no finish to show. The points
 * are then not shown either, as they stand in the same paragraph.
 */
function seasonPanel(club: ClubId, place: number, pts: number, rows: readonly string[]): string {
  const finish = place ? `<p class="finish">${formatOrdinal(place)}<small>${points(pts)}</small></p>` : "";
  return `<section class="panel mine">
    <h2 class="heading">${translate("Senin sezonun", "Your season")}</h2>
    <div>${clubCell(club)}${finish}</div>
    <div>${rows.join("")}</div>
  </section>`;
}

/** In a sentence's middle: how a manager without a club lost it. */
function wayOut({ quit, expired }: Career): string {
  // The order matters: a resignation is named even if the contract is marked as expired too, and
  // being sacked is what remains when neither is set.
  if (quit) return translate("istifa ettin", "you resigned");
  return expired
    ? translate("sözleşmen bitti", "your contract ended")
    : translate("görevden alındın", "you were sacked");
}

const points = (pts: number): string => translateWith("{pts} puan", "{pts} {pts:pt|pts}", { pts });

/**
 * Name and value go in as markup, without escaping. Callers therefore escape the names of leagues
 * and cups and the board's target themselves, while good and bad escape the text they are given.
 */
const line = (name: string, value: string): string => `<p class="row"><span>${name}</span>${value}</p>`;
const good = (text: string): string => `<b class="good">${escapeHtml(text)}</b>`;
const bad = (text: string): string => `<b class="bad">${escapeHtml(text)}</b>`;

/**
 * Compares the club's tier with the one it will play in next season. The row is named after the
 * league it is going to, not the one it leaves, and there is no row if the tier stays the same.
 */
function ownMovement(career: Career): string {
  const { club, close } = career;
  const tier = getMyTier(career);
  const next = getNextSeasonTier(career, club);
  if (next === tier) return "";
  const league = escapeHtml(getDeepLeagueForClub(career, club, next));
  if (next > tier) return line(league, bad(translate("düştük", "relegated")));
  // Only a club on its way up gets here. Promotion out of tier 2 is recorded in close.lower;
  // further down, the right group is the one whose promoted list holds the club.
  const ofTier = tier === 2 ? close!.lower : close!.deep?.find(({ promoted }) => promoted.includes(club));
  // Play-offs get the credit only if the club won a tie of the stage "Final". A club that went up
  // by its place alone has no such tie and is simply called promoted.
  const hasWonPlayoff = ofTier?.playoff.some(({ stage, winner }) => stage === "Final" && winner === club);
  const way = hasWonPlayoff
    ? translate("play-off'la yükseldik", "promoted via the play-offs")
    : translate("yükseldik", "promoted");
  return line(league, good(way));
}

/** Each tie that we have played for promotion, or against going down. */
function ownPlayoffs({ club, close }: Career): string[] {
  // Ties of the second tier come first and those of the deeper groups after them, so the club's
  // own ties can be picked from one flat list, whichever group they belong to.
  const ties = [close!.lower, ...(close!.deep ?? [])].flatMap(({ playoff }) => playoff);
  return ties
    .filter(({ home, away }) => home === club || away === club)
    .map(({ stage, home, away, score, winner }) => {
      // The colour follows the recorded winner and not the score, which is only a text here and is
      // printed as it stands, home side first.
      const result = winner === club ? good(score) : bad(score);
      // the home side stands on its side of the score
      const game = home === club ? `${result} ${clubNameMarkup(away)}` : `${clubNameMarkup(home)} ${result}`;
      return line(playoffLine({ stage }), `<span>${game}</span>`);
    });
}

function cupRunLine(career: Career): string {
  const run = describeCupRun(career, career.club);
  if (!run) return "";
  const name = escapeHtml(nationalCupName(getCareerCountry(career)));
  // Winners and beaten semi-finalists alike need the round's name for the middle of a line, so it
  // is worked out before the cases part.
  const reached = midSentence(resolveDualText(localiseCupRoundName(run)));
  if (run === cupWon) return line(name, won("kupa", reached));
  // A won cup has already returned above, so "Final" at this point can only mean that the final
  // was lost.
  const isFinalist = run === "Final";
  return line(name, `<b>${isFinalist ? translate("finalist", "runners-up") : escapeHtml(reached)}</b>`);
}

const won = (trophy: TrophyKind, text: string): string =>
  `<b class="good">${trophySvg(trophy)} ${escapeHtml(text)}</b>`;

function superCupLine(career: Career): string {
  const { trophies = [], season, club } = career;
  // Season, club and cup must all match, because the manager's trophies also hold those of other
  // seasons and clubs. One won elsewhere must not appear under this club.
  const isWon = trophies.some(
    (entry) => entry.season === season && entry.club === club && entry.cup === "super",
  );
  if (!isWon) return "";
  return line(escapeHtml(superCupName(getCareerCountry(career))), won("super", translate("kazandı", "won")));
}

function europeanRunLine({ euro, club }: Career): string {
  // Without a European season, or without a run for this club in it, the value is falsy and the
  // row is dropped.
  const run = euro && europeanStatusOfClub(euro, club);
  if (!run) return "";
  const { cup, stage, champion } = run;
  const name = escapeHtml(competitionName(cup));
  return line(
    name,
    champion ? won(cup, translate("şampiyon", "winners")) : `<b>${escapeHtml(europeanStageNames[stage])}</b>`,
  );
}

function continentalRunLine(career: Career): string {
  // The same pattern as the European row, for the cup of another continent: first the cup that the
  // club belongs to, then its progress in it. If either is missing, nothing is drawn.
  const cup = findOwnContinentalCup(career);
  const run = cup && continentalProgress(cup, career.club);
  if (!run) return "";
  const { stage, champion } = run;
  return line(
    escapeHtml(competitionName(cup.id)),
    champion
      ? won(cup.id, translate("şampiyon", "winners"))
      : `<b>${escapeHtml(continentalStageText(stage))}</b>`,
  );
}

// ---- Everybody else's ----

function otherLeagues(career: Career): string {
  const { close, club } = career;
  const row = (other: ClubId, note: string): string =>
    `<p class="row${other === club ? " me" : ""}">${clubCell(other)}<span class="small soft">${escapeHtml(note)}</span></p>`;
  // An empty list gives no panel at all, so a title never stands over nothing.
  const panel = (title: string, rows: readonly string[]): string =>
    rows.length ? renderHubPanel(title, rows.join("")) : "";

  const { champion, europe, relegated, promoted } = buildSeasonCloseSummary(career);
  // This is false in the two top tiers and otherwise the deep group whose table holds the club.
  // Below, it decides whether the page shows that group's movements or who went down from the top
  // league and who came up.
  const ownGroup =
    getMyTier(career) > 2 && close!.deep?.find(({ table }) => table.some((line) => line.club === club));
  // findIndex gives -1 for a club that is not in the table, so adding 1 turns that into 0, and the
  // first row into place 1.
  const placeInTop = (other: ClubId) =>
    getTopLeagueTable(career).findIndex((line) => line.club === other) + 1;
  // where the league's year ends in autumn, Europe's champions are last May's
  const endsWithEurope = !calendarYearLeague(getCareerCountry(career));
  // The top league's champions get a panel only when our club plays further down; in tier 1 the
  // poster has them already. The rest keeps a fixed order, from the places in the cups to the
  // relegated and promoted clubs, with Europe's champions last.
  return [
    getMyTier(career) > 1
      ? panel(
          translateWith("{league} şampiyonu", "{league} champions", { league: getLeagueName(career, 1) }),
          [row(champion, points(getTopLeagueTable(career)[0]!.pts))],
        )
      : "",
    ownGroup ? renderTierMovementLists(career, ownGroup, row) : "",
    panel(
      translate("Avrupa kupaları", "European places"),
      europe.map((entry) => row(entry.club, entry.cup)),
    ),
    panel(
      translate("Kıta kupası", "Continental cup"),
      listContinentalPlaces(career).map((entry) => row(entry.club, entry.cup)),
    ),
    ownGroup
      ? ""
      : panel(
          translate("Küme düşenler", "Relegated"),
          relegated.map((other) => row(other, placeText(placeInTop(other)) + lostBarrage(career, other))),
        ) +
        panel(
          promotedTitle(career),
          promoted.map((other, i) => row(other, wayUp(career, other, i))),
        ),
    endsWithEurope
      ? panel(
          translate("Avrupa'nın şampiyonları", "Champions across Europe"),
          listEuropeanChampions(career, career.season).map(({ club, league }) => row(club, league)),
        )
      : "",
  ].join("");
}

function lostBarrage({ close }: Career, club: ClubId): string {
  const tie = close!.lower.playoff.find(({ stage }) => stage === "Baraj");
  // The club has to be one of the two sides before the winner is compared. Otherwise every
  // relegated club that never played the tie would count as its loser.
  const hasLost = tie && [tie.home, tie.away].includes(club) && tie.winner !== club;
  return hasLost ? ` · ${translate("barajı kaybetti", "lost the play-off")}` : "";
}

/** Over the clubs that come up into the top league. */
export function promotedTitle(career: Career): string {
  // Where the world has a nation, the title does without the name of the second league; elsewhere
  // it is built from that name.
  if (career.world.nation) return translate("Yükselenler", "Promoted");
  return translateWith("{league:abl} çıkanlar", "Promoted from the {league}", {
    league: getLeagueName(career, 2),
  });
}

/**
 * The checks go from the last hurdle back to the first. A club can win the play-off final and then
 * the tie named "Baraj", and it is the latter that is told.
 */
function wayUp(career: Career, club: ClubId, index: number): string {
  const { playoff } = career.close!.lower;
  const final = playoff.find(({ stage }) => stage === "Final");
  const barrage = playoff.find(({ stage }) => stage === "Baraj");
  if (barrage?.winner === club) {
    return translate("barajı kazandı", "won the promotion/relegation play-off");
  }
  if (final?.winner === club) return translate("play-off'u kazandı", "won the play-off");
  // With a nation, a club that went up without a play-off win shows its place in the lower table.
  if (career.world.nation) {
    return placeText(getLowerLeagueTable(career).findIndex((line) => line.club === club) + 1);
  }
  // Here the position in the promoted list stands for the place: index 0 is the champion, 1 the
  // runner-up, and whoever follows came through the play-off.
  if (index === 0) return translate("şampiyon", "champions");
  return index === 1 ? translate("ikinci", "runners-up||league") : translateSame("play-off");
}
