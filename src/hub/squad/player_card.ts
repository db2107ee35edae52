/*
 * Builds the card of a single player as markup. It first finds the player and his club, then makes
 * one ability estimate that the ability block, the attributes, the talent tag, the veil and the
 * scout's stamp share, so that they can't contradict each other. What the manager may do depends
 * on the hub in the options: without it the keys and orders are left out. The other functions
 * write the pieces, with a dash, a shorter line or nothing where a figure is missing.
 */
import "./player_card.css";
import type { Career } from "../../career/career.ts";
import { findLoan, freeAgentClubId } from "../../career/whereabouts.ts";
import { countryName } from "../../i18n/countries.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables, playerNameMarkup } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { Kit } from "../../model/kits.ts";
import { shortName } from "../../model/match_team.ts";
import type { PositionCode } from "../../model/positions.ts";
import { rangeText } from "../../model/potential.ts";
import {
  type AbilityEstimate,
  attributeRange,
  estimateAbilityOfPlayer,
} from "../../transfers/scouting/estimate.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { isSimPlayerId } from "../../world_data/living_world/sim_ids.ts";
import { averageRating, newPlayerStatus } from "../../world_data/people/player_status.ts";
import type { CareerPlayer, PlayerStatus } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { ageText } from "../frame/people.ts";
import { seasonAbroad } from "../profiles/career_table.ts";
import type { HubState } from "../state.ts";
import { fogVeil, renderAbilityBlock, scoutStamp, stamp, talentTag } from "./ability_view.ts";
import { loanLine, ordersForOwnPlayer, playerKeys, valueLine } from "./player_contract.ts";
import {
  type AttributeGroup,
  attributeGrade,
  attributeGroupsOf,
  moraleWord,
  positionNames,
} from "./player_tables.ts";

/**
 * The title and the back key's action go into the markup unescaped, so they have to come from code
 * and not from names or input. The back label is escaped.
 */
export interface PlayerCardOptions {
  /** Where the manager can act on him. Without it the card is only read. */
  hub?: HubState;
  /** the key that closes it: its data attribute without "data-" */
  back?: { action: string; label: string };
  /** markup in the place of the caption */
  title?: string;
}

/** Nothing for an id that nobody has. */
export function renderPlayerCard(career: Career, id: PlayerId, options: PlayerCardOptions = {}): string {
  const place = findAnyPlayer(career, id);
  if (!place) return "";
  const { player, club } = place;
  const isOwn = club === career.club;
  const seen = estimateAbilityOfPlayer(career, player, club);
  // A player without a record gets a fresh status for this rendering; it isn't written back to the
  // career.
  const status = career.status[id] ?? newPlayerStatus();
  const veil = fogVeil(seen);
  const caption = translate("Oyuncu kartı", "Player card");
  const title = options.title ?? `<h2 class="heading">${caption}</h2>`;
  // The first role decides which groups are listed, so a player needs at least one.
  const lists = attributeGroupsOf(player.roles[0]!).map((group) =>
    attributeList(career, player, seen, group),
  );
  // Taking the last group out leaves the others to be joined in the template. This one shares a
  // column with the scout's stamp, so the pop has to come before the lists are written.
  const physical = lists.pop();
  // A player of ours with a loan on record gets no orders, though he still counts as our own for
  // the character and the stamps.
  const isWithUs = isOwn && !findLoan(career, id);
  return `<article class="profile player-card card paper${veil.classes}" style="${kitColourVariables(kitOf(club))}${veil.style}">
    ${identity(career, player, club, seen, statusStamp(career, id, status, isOwn), options)}
    <section class="what">
      <div class="index">${title}<span class="label">${clubMarkup(club)} · ${seasonLabel(career.season)}</span></div>
      <div class="sheet-of scroll" tabindex="0" aria-label="${caption}">
        <dl class="ability">${renderAbilityBlock(player, seen, isOwn)}</dl>
        <div class="attributes">${lists.join("")}<div>${physical}${scoutStamp(career, seen)}</div></div>
        ${valueLine(career, player, club)}
        ${loanLine(career, id)}
        ${isWithUs && options.hub ? ordersForOwnPlayer(career, player, options.hub) : ""}
        <p class="tail small">${isSimPlayerId(id) ? figuresAbroad(career, id, club) : `<span>${seasonFigures(status, club === career.club)}</span><span>${shapeLine(status)}</span>`}</p>
      </div>
    </section>
  </article>`;
}

/**
 * Used where the registry has no club for the id, so that the card's colour variables are set in
 * any case.
 */
const coloursWithoutClub: Kit = ["#4a4d47", "#d9d2bd"];

export const kitOf = (club: ClubId): Kit => findClub(club)?.colors ?? coloursWithoutClub;

/**
 * Free agents share an id that stands for no club, so it is caught before a club's name is looked
 * up.
 */
export const clubMarkup = (club: ClubId): string =>
  club === freeAgentClubId ? translate("Serbest oyuncu", "Free agent") : clubNameMarkup(club);

function identity(
  career: Career,
  player: CareerPlayer,
  club: ClubId,
  seen: AbilityEstimate,
  state: string,
  { hub, back = { action: "prof-back", label: translate("Geri", "Back") } }: PlayerCardOptions,
): string {
  const { no, roles, nat, height } = player;
  const age = ageIn(career.season, player);
  // Height and talent tag can be missing. The falsy ones are filtered out before joining, or the
  // line would show separators with nothing between them.
  const about = [ageText(age), height && `${height}&nbsp;cm`, talentTag(seen, age)];
  // Two positions are spelled out and the rest counted: four roles give two names and "+2".
  const more = roles.length > 2 ? ` +${roles.length - 2}` : "";
  const positions = roles.slice(0, 2).map((role) => positionNames[role]);
  return `<section class="who">
    <b class="number">${club === freeAgentClubId ? "–" : no || "–"}</b>
    <button type="button" class="key bare" data-${back.action}>‹ ${escapeHtml(back.label)}</button>
    <h1>${nameInTwoLines(player)}</h1>
    <p>${positions.join(", ")}${more}</p>
    <p>${nat ? `${flagMarkup(nat)} <span class="country">${escapeHtml(countryName(nat))} · </span>` : ""}${about.filter(Boolean).join(" · ")}</p>
    ${state}
    ${hub ? playerKeys(career, player, club, hub) : ""}
    ${positionMap(roles)}
  </section>`;
}

/** The surname is the larger line. */
export function nameInTwoLines(player: Pick<CareerPlayer, "name" | "short" | "nat">): string {
  const { name } = player;
  const surname = shortName(player);
  // Splits only where the full name really ends with the short one: 13 characters ending in a
  // surname of 5 leave the first 8, trimmed. Otherwise, or when the surname is the whole name,
  // nothing is left as given name and the full name takes the larger line.
  const given = name.endsWith(surname) ? name.slice(0, name.length - surname.length).trim() : "";
  const largest = given ? surname : name;
  return `${given && playerNameMarkup(player, given)}<b>${playerNameMarkup(player, largest)}</b>`;
}

/** On a pitch 40 wide and 56 high, our goal at the bottom. */
const pitchPositionDots: Readonly<Record<PositionCode, readonly [x: number, y: number]>> = {
  GK: [20, 51],
  DC: [20, 43],
  DL: [6, 41],
  DR: [34, 41],
  DM: [20, 35],
  MC: [20, 28],
  ML: [6, 28],
  MR: [34, 28],
  AMC: [20, 20],
  AML: [7, 16],
  AMR: [33, 16],
  ST: [20, 8],
};

function positionMap(roles: readonly PositionCode[]): string {
  const dots = Object.entries(pitchPositionDots).map(([role, [x, y]]) => {
    const rank = roles.indexOf(role as PositionCode);
    // The place in the roles sets the look: the first role is large and solid, further ones are
    // smaller at 0.6, and positions he doesn't play (index -1) stay as faint dots.
    const [radius, opacity] = rank === 0 ? [3.4, 1] : [2.6, rank > 0 ? 0.6 : 0.22];
    return `<circle cx="${x}" cy="${y}" r="${radius}" opacity="${opacity}"/>`;
  });
  return `<svg class="positions" viewBox="0 0 40 56" role="img" aria-label="${translate("Mevkileri", "Positions")}"><path d="M1 1H39V55H1ZM1 28H39M11 1V8H29V1M11 55V48H29V55M15 28A5 5 0 1 0 25 28 5 5 0 1 0 15 28"/>${dots.join("")}</svg>`;
}

function attributeList(
  career: Career,
  { id, attrs }: CareerPlayer,
  seen: AbilityEstimate,
  { title, attributes }: AttributeGroup,
): string {
  const lines = attributes.map(([name, words]) => {
    // The range depends on the player and the attribute's hash, so that rendering the card again
    // shows the same figures. Random bounds would let a manager narrow down the true value by
    // reopening it.
    const range = attributeRange(career, seen, id, attributeKeyHash(name), attrs[name]);
    // The grade comes from the middle of the range shown, not from the true value, which its
    // colour would otherwise give away. A range from 12 to 15 has its middle at 13.5 and is graded
    // as 14.
    const grade = attributeGrade(Math.round((range[0] + range[1]) / 2));
    return `<div><dt>${translate(...words)}</dt><dd class="grade ${grade}">${rangeText(range)}</dd></div>`;
  });
  return `<dl><dt class="label">${translate(...title)}</dt>${lines.join("")}</dl>`;
}

/** Gives each attribute a blur of its own. */
export function attributeKeyHash(name: string): number {
  // The order of letters counts: "ab" gives 314 and then 9832, "ba" gives 315 and then 9862. The
  // remainder keeps results below 9973. Other constants here would change the keys and with them
  // the ranges that managers have already seen.
  let hash = 7;
  for (const character of name) hash = (hash * 31 + character.charCodeAt(0)) % 9973;
  return hash;
}

/** Empty for who is fit. */
export function injuryText({ status }: Career, id: PlayerId): string {
  // No record, no injury and 0 weeks all end in the empty text, on which statusStamp relies to go
  // on to its other cases.
  const n = status[id]?.inj?.weeks;
  return n ? translateWith("Sakat · {n}\u00a0maç", "Injured · {n}\u00a0{n:game|games}", { n }) : "";
}

/**
 * Shows one stamp at most, in order of weight: injury, leave, ban, then the manager's own lock. A
 * leave counts only while the ban lasts, and it hides the number of matches. Locks are shown for
 * our own players alone.
 */
function statusStamp(career: Career, id: PlayerId, { ban, leave }: PlayerStatus, isOwn: boolean): string {
  const { locks } = career;
  const injury = injuryText(career, id);
  if (injury) return stamp(injury);
  if (ban > 0 && leave) return stamp(translate("izinli", "on leave"));
  if (ban > 0)
    return stamp(translateWith("Cezalı · {n}\u00a0maç", "Banned · {n}\u00a0{n:game|games}", { n: ban }));
  if (!isOwn || !locks[id]) return "";
  return stamp(locks[id] === "xi" ? translate("İlk 11", "Starting XI") : translate("Kadro dışı", "Left out"));
}

/**
 * The average comes in as text, so that callers can put a dash where there is none.
 */
const seasonText = (apps: number, goals: number, assists: number, avg: string): string =>
  translateWith(
    "Sezon <b>{apps}</b> maç · <b>{goals}</b> gol · <b>{assists}</b> asist · ort. <b>{avg}</b>",
    "Season <b>{apps}</b> {apps:app|apps} · <b>{goals}</b> {goals:goal|goals} · <b>{assists}</b> {assists:assist|assists} · avg <b>{avg}</b>",
    { apps, goals, assists, avg },
  );

/** Of his shape nobody here knows anything. */
function figuresAbroad(career: Career, id: PlayerId, club: ClubId): string {
  // The figures are spread as matches, goals and assists, in that order. Without them the line
  // says that the league has no details.
  const figures = seasonAbroad(career, id, club);
  return `<span>${figures ? seasonText(...figures, "–") : translate("ayrıntısız lig", "no detailed stats")}</span>`;
}

/** Of cup games only ours are written down. */
function seasonFigures(status: PlayerStatus, isOurs: boolean): string {
  const { apps, goals, assists, cups, last } = status;
  // Before his first match there is nothing to average, so a dash stands there.
  const now = seasonText(apps, goals, assists, apps ? formatNumber(averageRating(status), 2) : "–");
  const before =
    last &&
    translateWith(
      " · geçen sezon <b>{apps}</b> maç, <b>{goals}</b> gol",
      " · last season <b>{apps}</b> {apps:app|apps}, <b>{goals}</b> {goals:goal|goals}",
      { apps: last.apps, goals: last.goals },
    );
  const inCups =
    isOurs &&
    cups &&
    translateWith(
      " · kupalarda <b>{apps}</b> maç, <b>{goals}</b> gol",
      " · in cups <b>{apps}</b> {apps:app|apps}, <b>{goals}</b> {goals:goal|goals}",
      cups,
    );
  // The two parts are empty in different ways: inCups can be false, which "??" would let through
  // into the text, while a missing last season is covered by "??".
  return now + (inCups || "") + (before ?? "");
}

/**
 * Condition is kept as a fraction, so 0.87 is shown as 87. Sendings-off follow the yellow cards as
 * "+1" and are left out at zero.
 */
function shapeLine({ cond, morale, ycards, reds }: PlayerStatus): string {
  const sentOff = reds > 0 ? ` <b class="bad">+${reds}</b>` : "";
  return `${translate("Kondisyon", "Condition")} <b>${Math.round(cond * 100)}</b> · ${translate("moral", "morale")} <b>${moraleWord(morale)}</b> · ${translate("kart", "cards")} <b>${ycards}</b>${sentOff}`;
}
