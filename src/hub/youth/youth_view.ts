/*
 * Draws the youth page and handles its moves between the U19s and the first team. One table holds
 * the boys and, below them, the first-team players who are still young enough, both sorted by
 * ability and built by the same row function. The league and the affiliate panel stand beside it.
 * The buttons carry player ids to the actions, which change the career and report either a change
 * or the reason for a refusal.
 */
import "./youth.css";
import type { Career } from "../../career/career.ts";
import { getU19Ids } from "../../career/squad/match_teams.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import {
  addToU19,
  checkU19Add,
  listU19Players,
  mostU19Players,
  oldestU19Player,
  removeFromU19,
} from "../../club/u19.ts";
import { positionAbbreviation } from "../../i18n/position_labels.ts";
import { translate } from "../../i18n/translate.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { starsSvg } from "../../markup/stars.ts";
import { abilityStars, rateMainRole } from "../../model/ability.ts";
import { findClub } from "../../model/club_registry.ts";
import { estimateAbilityOfPlayer } from "../../transfers/scouting/estimate.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { rowLink } from "../frame/links.ts";
import type { Action } from "../page.ts";
import { potentialText } from "../squad/ability_view.ts";
import { squadNameCell } from "../squad/squad_table.ts";
import type { HubState } from "../state.ts";
import { affiliateActions, renderAffiliate } from "./affiliate.ts";
import { renderTeamTabs } from "./team_tabs.ts";
import { renderYouthLeague } from "./youth_league.ts";

/**
 * The affiliate panel is part of this page, so its actions are taken in here. An action of the
 * same name below would replace it.
 */
export const youthActions: Record<string, Action> = {
  ...affiliateActions,
  // Unlike the way down, promotion has no refusal to report.
  u19up(career, id) {
    removeFromU19(career, Number(id));
    return { changed: true };
  },
  // The rules are applied again on the press, although the button is drawn only for players who
  // pass them. An id that does not qualify is answered with the reason.
  u19down(career, id) {
    const refused = addToU19(career, Number(id));
    return refused === undefined ? { changed: true } : { refused };
  },
};

/** The boys, the men who are young enough to join them, and their league. */
export function renderYouth(career: Career, hub: HubState): string {
  const boys = byAbility(listU19Players(career));
  const title = translate("U19 kadrosu", "U19 squad");
  const note = translate(
    "U19'da oynayan genç haftada ~80 dakika süre bulur ve A takımın yedeğinde oturandan hızlı gelişir; A takımın maç kadrosuna ancak kaleci eksikse girer.",
    "A youngster in the U19s plays ~80 minutes a week and develops faster than one sitting on the first-team bench; U19 players are left out of first-team matchday squads unless a goalkeeper is missing.",
  );
  // The row about the academy boys appears with 1 to 10 players. With none the notice of the empty
  // squad takes its place, and from 11 on there is a full side.
  return `<div class="youth page">
    <div class="page-bar">${renderTeamTabs("u19")}<span class="label">${title} ${boys.length}/${mostU19Players}</span></div>
    <div class="pair">
      <div class="panel flush scroll" tabindex="0" aria-label="${title}">
        <p class="hint small soft">${note}</p>
        <table class="table"><thead>${tableHead()}</thead><tbody>${boys.map((boy) => boyRow(career, boy)).join("") || emptyRow()}${boys.length > 0 && boys.length < elevenPlayers ? schoolboysRow() : ""}${youngMen(career)}</tbody></table>
      </div>
      <aside class="scroll" tabindex="0" aria-label="${translate("U19 ligi", "U19 league")}">${renderYouthLeague(career)}${renderAffiliate(career, hub)}</aside>
    </div>
  </div>`;
}

/**
 * Sorts a copy, because sorting in place would reorder the list that the caller handed over. The
 * best come first.
 */
const byAbility = (players: readonly CareerPlayer[]): CareerPlayer[] =>
  [...players].sort((a, b) => rateMainRole(b) - rateMainRole(a));

/**
 * Must equal the number of cells in the head and in each player's row, or the rows that span the
 * table will not fit it.
 */
const columnCount = 8;
const elevenPlayers = 11;

const tableHead = (): string => `<tr>
  <th class="wide">${translate("Oyuncu", "Player")}</th><th class="c3">${translate("Mvk", "Pos")}</th><th class="num c3">${translate("Yaş", "Age")}</th>
  <th>${translate("Yetenek", "Ability")}</th><th class="num">${translate("Potansiyel", "Potential")}</th>
  <th class="num c2">${translate("M", "Apps")}</th><th class="num c2">${translate("G", "Gls")}</th><th></th>
</tr>`;

const emptyRow = (): string =>
  `<tr><td class="none" colspan="${columnCount}">${translate(
    "U19 kadrosu boş. Altyapıdan çıkanlar her yaz buraya gelir; A takımdaki gençleri de indirebilirsin.",
    "The U19 squad is empty. Academy graduates arrive here every summer; you can also send first-team youngsters down.",
  )}</td></tr>`;

/** Why so few can play a whole league. */
const schoolboysRow = (): string =>
  `<tr><td class="none" colspan="${columnCount}">${translate(
    "Takımın geri kalanı altyapının henüz sözleşmesi olmayan çocukları.",
    "The rest of the side are academy boys who aren't under contract yet.",
  )}</td></tr>`;

function boyRow(career: Career, boy: CareerPlayer): string {
  // A boy who has not played yet has no entry, and is shown with 0 matches and 0 goals.
  const [apps, goals] = career.u19?.stats[boy.id] ?? [0, 0];
  const key = `<button type="button" class="key small" data-u19up="${boy.id}">${translate("A takıma", "Promote")}</button>`;
  return playerRow(career, boy, [apps, goals], key);
}

/** Of the first team, whoever could play with the boys. */
function youngMen(career: Career): string {
  const youth = getU19Ids(career);
  // The own squad may include the U19s, so they are taken out or they would appear in both groups.
  // The age limit itself still counts as young enough.
  const men = getOwnSquad(career).filter(
    (player) => !youth.has(player.id) && ageIn(career.season, player) <= oldestU19Player,
  );
  // Without such players the heading is left out too.
  if (!men.length) return "";
  const title = translate("A takımdaki 19 yaş ve altı", "First-team players aged 19 or under");
  const rows = byAbility(men).map((player) => {
    const key = `<button type="button" class="key small" data-u19down="${player.id}">${translate("U19'a", "To U19")}</button>`;
    // Their matches and goals stay blank, since these columns count those of the U19s. A player
    // who may not go down, for instance because the U19 squad is full, keeps his row but gets no
    // button.
    return playerRow(career, player, ["", ""], checkU19Add(career, player.id) === undefined ? key : "");
  });
  return `<tr class="group"><th colspan="${columnCount}">${title}</th></tr>${rows.join("")}`;
}

/**
 * Shared by both groups, so that their cells stay in line under one head. Matches and goals may be
 * text as well as numbers to allow for blanks.
 */
function playerRow(
  career: Career,
  player: CareerPlayer,
  [apps, goals]: readonly [number | string, number | string],
  key: string,
): string {
  const { id, roles } = player;
  // Relies on each player having at least one role, the first of which gives the position.
  const position = escapeHtml(positionAbbreviation(roles[0]!));
  const age = ageIn(career.season, player);
  const face = drawFacePortrait(id, findClub(career.club)?.colors, age);
  // Potential is an estimate made for our club, while the stars are drawn from the rating of the
  // main role itself.
  const potential = escapeHtml(potentialText(estimateAbilityOfPlayer(career, player, career.club)));
  // The whole row links to the player, and the button in its last cell carries the move.
  return `<tr${rowLink("pp", id)}>
    <td class="wide"><span class="lad"><i class="face">${face}</i><b>${squadNameCell(player)}</b><small>${position} · ${age}</small></span></td><td class="c3">${position}</td><td class="num c3">${age}</td>
    <td>${starsSvg(abilityStars(rateMainRole(player)))}</td><td class="num">${potential}</td>
    <td class="num c2">${apps}</td><td class="num c2">${goals}</td><td>${key}</td>
  </tr>`;
}
