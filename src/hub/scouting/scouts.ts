/*
 * Draws the scouts tab: a pass for each employed scout, then a list of those who can be hired.
 * Everything is read from career.scouting and from the pending release in the hub's scouting view,
 * and nothing is changed here. Select options and buttons carry ids in data attributes, which the
 * actions of the scouting page take apart, so the format of those values has to stay the same on
 * both sides. Free slots and the club's reputation decide whether hiring is offered.
 */
import type { Career } from "../../career/career.ts";
import { firstYearOfSeason } from "../../i18n/labels.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import type { Scout } from "../../transfers/records.ts";
import { scoutTasteNotes, scoutTasteTitles } from "../../transfers/scouting/judgement.ts";
import { getScoutRepRequired, weeksToReport } from "../../transfers/scouting/network.ts";
import { measureScoutAccuracy, proofsToKnowScout } from "../../transfers/scouting/reports.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { originMarkup } from "../frame/people.ts";
import type { HubState } from "../state.ts";
import { type KnownCountry, listCountries } from "./countries.ts";
import { scoutingView } from "./view.ts";

/** Every scout on his pass, and those who could be hired. */
export function renderScouts(career: Career, hub: HubState): string {
  const { scouts, slots, pool } = career.scouting!;
  const { leaving } = scoutingView(hub);
  const countries = listCountries(career);
  // At most one pass shows the release question, because the view holds a single scout id.
  const passes = scouts.map((scout) => renderPass(career, scout, countries, leaving === scout.id));
  // With 3 scouts in 3 slots there is no room: the hint about a full network appears and each hire
  // button below is disabled.
  const hasRoom = scouts.length < slots;
  const about = translateWith(
    "ağ {n}/{slots} · itibarın {rep}",
    "network {n}/{slots} · your reputation {rep}",
    { n: scouts.length, slots, rep: Math.round(career.rep) },
  );
  const nobody = translate(
    "Kulübün gözlemcisi yok: aşağıdan işe al.",
    "The club has no scouts: hire one below.",
  );
  const noneFree = translate(
    "Boşta gözlemci kalmadı; yazın yenileri çıkar.",
    "No scouts available; new ones appear in the summer.",
  );
  const full = translate(
    "Ağ dolu: yeni gözlemci için biriyle yollarını ayır. Kulüp büyüdükçe ağ büyür.",
    "The network is full: release someone to make room. It grows as the club grows.",
  );
  return `<div class="scroll" tabindex="0" aria-label="${translate("Gözlemciler", "Scouts")}">
    <div class="passes">${passes.join("") || `<p class="soft">${nobody}</p>`}</div>
    <section class="panel flush">
      <div class="hire"><h2 class="heading">${translate("Boştaki gözlemciler", "Available scouts")}</h2><span class="small soft">${about}</span></div>
      ${hasRoom ? "" : `<p class="hint small soft">${full}</p>`}
      ${pool.map((scout) => renderHireRow(career, scout, hasRoom)).join("") || `<p class="hint small soft">${noneFree}</p>`}
    </section>
  </div>`;
}

function renderPass(
  career: Career,
  scout: Scout,
  countries: readonly KnownCountry[],
  isLeaving: boolean,
): string {
  const { id, name, joined, ca, pa } = scout;
  const year = firstYearOfSeason(joined);
  // A scout who joined in the running season gets no "since" text; it starts to show the season
  // after.
  const since =
    joined < career.season ? translateWith(" · {year:abl} beri", " · since {year}", { year }) : "";
  return `<article class="scout-pass card paper"><header>${portrait(scout, career)}<span><b class="name">${escapeHtml(name)}</b> <b class="tag">${translate("Gözlemci", "Scout")}</b><br><small class="small soft">${originMarkup(career, scout)}${since}</small></span></header>
    ${eye(translate("Yetenek gözü", "Judging ability"), ca)}${eye(translate("Potansiyel gözü", "Judging potential"), pa)}
    <p class="small"><span class="soft">${translate("Huyu", "Leaning")}</span> ${describeLeaning(career, scout)}<br><span class="soft">${translate("Sicil", "Record")}</span> ${describeRecord(career, scout)}</p>
    <label class="task"><span class="small soft">${translate("Görevi", "Assignment")}</span>${renderJobs(scout, countries)}</label>
    <footer>${isLeaving ? confirmRelease(id) : `<p class="small">${describeWork(career, scout)}</p><button type="button" class="key small" data-sfirea="${id}">${translate("Yollarını ayır", "Release||staff")}</button>`}</footer></article>`;
}

/**
 * The face is drawn from the scout's id, so it is tied to him and not to his place in the list. If
 * the club is not found, the colours are simply undefined.
 */
const portrait = ({ id }: Scout, { club }: Career): string =>
  `<i class="face">${drawFacePortrait(id, findClub(club)?.colors)}</i>`;

const eye = (name: string, skill: number): string =>
  `<p class="eye"><span class="small">${name}</span><i class="pips" style="--value:${skill}"></i><b class="num">${skill}</b></p>`;

/**
 * The taste stays hidden until the scout is marked as known; until then a counter shows how far
 * his record has come. The count is capped at proofsToKnowScout, so further checked reports do not
 * push it past the goal. The 3 is written out in both texts, so a change of that constant has to
 * be made there too.
 */
function describeLeaning(career: Career, { id, taste, known }: Scout): string {
  if (known) return `<b>${escapeHtml(scoutTasteTitles[taste])}</b>: ${escapeHtml(scoutTasteNotes[taste])}`;
  const k = Math.min(measureScoutAccuracy(career, id).n, proofsToKnowScout);
  const when = translateWith("sicil dolunca çözülür ({k}/3)", "revealed once his record fills up ({k}/3)", {
    k,
  });
  return `<b>?</b> ${when}`;
}

function describeRecord(career: Career, { id }: Scout): string {
  const { n, ca, pa } = measureScoutAccuracy(career, id);
  // Without a checked report there is no average to show, so this case leaves before the figures
  // are formatted.
  if (n === 0) return translate("henüz ölçülmüş raporu yok", "no reports checked yet");
  const ability = translateWith(
    "{n} oyuncu · yetenekte ort. <b>{ca}</b>",
    "{n} {n:player|players} · avg on ability <b>{ca}</b>",
    { n, ca: signed(ca) },
  );
  // A record can have an ability figure and still lack one for potential; then only the first half
  // is shown.
  if (pa === undefined) return ability;
  return `${ability} · ${translate("potansiyelde", "on potential")} <b>${signed(pa)}</b>`;
}

/**
 * The sign is set by hand and the number formatted from its absolute value, so the typographic
 * minus appears and no second sign can come from formatNumber: -1.5 gives "−" before the formatted
 * 1.5. Zero gets no sign.
 */
const signed = (value: number): string =>
  `${value > 0 ? "+" : value < 0 ? "−" : ""}${formatNumber(Math.abs(value), 1)}`;

function renderJobs({ id, name, job }: Scout, countries: readonly KnownCountry[]): string {
  // Reduces the job to the same strings the options use, so that plain comparison finds the
  // selected one: a country id for a country job, "youth" for the youth job, and "" for none.
  const chosen = job?.kind === "country" ? job.country : (job?.kind ?? "");
  // The value joins scout and job, as in "7:youth" or "7:" for unassigned, because the page's sjob
  // action gets nothing but this string and splits it at the colon.
  const option = (value: string, label: string): string =>
    `<option value="${id}:${value}"${value === chosen ? " selected" : ""}>${escapeHtml(label)}</option>`;
  const label = translateWith("{name} görevi", "{name}, assignment", { name });
  const places = countries.map((country) => option(country.id, `${country.label} · ${country.known}`));
  return `<select class="field" data-sjob="${id}" aria-label="${escapeHtml(label)}">${option("", translate("Boşta", "Unassigned"))}${option("youth", translate("Genç yetenekler", "Young talent"))}${places.join("")}</select>`;
}

function describeWork(career: Career, { watch, job, prog }: Scout): string {
  // Watching a player comes before the standing job: a scout who has both shows the player and the
  // weeks left, not the progress of his next report.
  if (watch) {
    // A player who can no longer be found is replaced by the general word. The name is escaped
    // here because the finished text contains markup and is put into the pass as it is.
    const player = findAnyPlayer(career, watch.player)?.player.name ?? translate("oyuncu", "player");
    return translateWith(
      "İzliyor: <b>{player}</b> · raporu {weeks} haftada",
      "Watching: <b>{player}</b> · report in {weeks} wk",
      { player: escapeHtml(player), weeks: weeksToReport(career, watch) },
    );
  }
  if (!job) return translate("Boşta: görev ver", "Unassigned: give him a job");
  // Progress is a fraction with 1 as full: 0.45 fills 45% of the meter, and 1.3 is cut to 100% so
  // the bar cannot overflow.
  return `${translate("sıradaki rapor", "next report")}<i class="meter" style="--value:${Math.round(100 * Math.min(1, prog))}%"></i>`;
}

/**
 * Both answers go to the same action. Yes carries the scout's id; Cancel carries an empty string,
 * which only closes the question.
 */
const confirmRelease = (id: number): string =>
  `<p>${translate("Emin misin?", "Are you sure?")}</p><span class="answer"><button type="button" class="key small danger" data-sfire="${id}">${translate("Evet", "Yes")}</button> <button type="button" class="key small" data-sfire="">${translate("Vazgeç", "Cancel")}</button></span>`;

/**
 * Hiring needs a free slot and at least the reputation the scout asks for; an equal value is
 * enough. The requirement is printed in the row either way, so a disabled button can be
 * understood. The face is drawn without club colours, as he belongs to no club network yet.
 */
function renderHireRow(career: Career, scout: Scout, hasRoom: boolean): string {
  const { id, name, ca, pa } = scout;
  const wanted = getScoutRepRequired(scout);
  const skill = (label: string, value: number): string =>
    `<span class="small soft skill"><span>${label}</span><i class="pips" style="--value:${value}"></i><b class="num">${value}</b></span>`;
  const reputation = translateWith("itibar {r}", "reputation {r}", { r: wanted });
  return `<div class="row hire-row"><i class="face">${drawFacePortrait(id)}</i><span><b>${escapeHtml(name)}</b><br><small class="small soft">${originMarkup(career, scout)}</small></span>${skill(translate("Yetenek gözü", "Judging ability"), ca)}${skill(translate("Potansiyel gözü", "Judging potential"), pa)}<span class="small soft reputation">${reputation}</span><button type="button" class="key small" data-shire="${id}"${hasRoom && career.rep >= wanted ? "" : " disabled"}>${translate("İşe al", "Hire")}</button></div>`;
}
