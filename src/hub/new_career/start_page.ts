/*
 * Renders the page on which a new career starts: the manager's file as one large button, beside a
 * card with clubs that offer him a job and a card with the strongest clubs of the country's first
 * league. renderStartPage gathers the leagues and offers, has each club drawn by envelope or
 * dreamClub, and lets way frame both cards alike. The functions return markup and handle no clicks
 * themselves. A press is told apart by its data attributes: data-open-file on the file, a bare
 * mode in data-mode on a card, and mode:club on a club inside it.
 */
import { backgroundNotes, backgroundTexts } from "../../club/manager/background.ts";
import { coachSkillIds, coachSkillNames } from "../../club/manager/coach_card.ts";
import { coachLicences } from "../../club/manager/coach_licences.ts";
import { describeReputation } from "../../club/manager/reputation.ts";
import { countryName } from "../../i18n/countries.ts";
import { capitalised } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { type BuiltInClub, getClubName } from "../../model/club_registry.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { ageText } from "../frame/people.ts";
import { mainMenuBackButton } from "../frame/screen_header.ts";
import { renderPickHeader } from "./country_bar.ts";
import { countryLeagues, strongestFirst } from "./country_leagues.ts";
import { clubStarsForPick, clubStyle, clubsOfferingJobs, goalText } from "./job_offers.ts";
import { clubsOnTheirWay } from "./loading_clubs.ts";
import { computeDraftAge, computeStartReputation, type ManagerFile } from "./manager_file.ts";
import { managerPhoto, playingStyleLabel, reputationPips } from "./manager_labels.ts";
import type { NewCareer } from "./new_career.ts";

/** The manager's file, and two ways into the game. */
export function renderStartPage(career: NewCareer): string {
  const leagues = countryLeagues(career.country);
  // With no offers, clubsOnTheirWay takes the place of the envelopes and the count under the card
  // reads 3.
  const offers = clubsOfferingJobs(career);
  // Taken from the first league alone. If the country has no leagues yet, the list is empty and
  // the dream card shows clubsOnTheirWay instead.
  const best = strongestFirst(leagues[0]?.clubs ?? []).slice(0, 3);
  // Counts the clubs of all the country's leagues, not just the three on show: leagues of 18 and
  // 20 give 38. A sum of 0 leaves the count text empty.
  const clubs = leagues.reduce((sum, league) => sum + league.clubs.length, 0);
  return `<div class="screen new-career">
    <header>
      ${mainMenuBackButton()}<h1>${translate("Kariyer", "Career")}</h1>
      <span class="hint soft small">${translate("Yeni teknik direktör", "New head coach")}</span>
      ${renderPickHeader(career)}
    </header>
    <div class="ways">
      ${dossier(career.file)}
      ${way(
        "zero",
        translate("Sıfırdan başla", "Start from scratch"),
        offers.length ? offers.map((club, i) => envelope(career, club, i)).join("") : clubsOnTheirWay(career),
        translate(
          "Seni isteyen kulüplerden birini seç. Yönetim arkanda; büyükler seni izliyor.",
          "Pick one of the clubs that want you. The board backs you; the big clubs are watching.",
        ),
        translateWith("{n} teklif", "{n} {n:offer|offers}", { n: offers.length || 3 }),
      )}
      ${way(
        "dream",
        translate("Hayalindeki kulüp", "Your dream club"),
        best.length ? best.map((club) => dreamClub(career, club)).join("") : clubsOnTheirWay(career),
        translate(
          "İstediğin kulübü seç. Büyük kulüp tanınmayan hocaya kısa sözleşme verir, sabrı az olur.",
          "Pick any club you like. A big club gives an unknown manager a short contract and little patience.",
        ),
        clubs ? translateWith("{n} kulüp", "{n} {n:club|clubs}", { n: clubs }) : "",
      )}
    </div>
  </div>`;
}

/**
 * A name made of spaces counts as none: trimmed it is empty, which adds the empty-name class and
 * lets the prompt to write a name take its place.
 */
function dossier(file: ManagerFile): string {
  const { name, nat, licence, past, style, fav, skills } = file;
  // Worked out from the file at each render, so the pips and the word beside them follow what he
  // changes there.
  const reputation = computeStartReputation(file);
  // The ids are copied first, because sort works in place and would reorder the shared list. Equal
  // skills keep the order of coachSkillIds: values 12, 15, 12, 9 show as 15, 12, 12, with the
  // earlier 12 ahead.
  const best = [...coachSkillIds].sort((a, b) => skills[b] - skills[a]).slice(0, 3);
  // Without a favourite club the spread adds no element, so the joined line gets no dangling
  // separator.
  const about = [
    escapeHtml(backgroundTexts[past]),
    playingStyleLabel(style),
    ...(fav ? [escapeHtml(translateWith("{club} taraftarı", "{club} fan", { club: getClubName(fav) }))] : []),
  ];
  return `<button type="button" class="dossier card paper" data-open-file>
    <span class="label">${translate("Hoca dosyası", "Manager file")}</span>
    <span class="person">${managerPhoto(name, computeDraftAge(file))}<span><b class="hand${name.trim() ? "" : " empty-name"}">${escapeHtml(name.trim()) || translate("Adını yaz", "Write your name")}</b><span class="small">${ageText(computeDraftAge(file))} · ${escapeHtml(countryName(nat))}<br>${escapeHtml(coachLicences[licence].title)}</span></span></span>
    <span class="small soft">${about.join(" · ")}</span>
    <span class="skills small">${best.map((skill) => `<b class="num">${skills[skill]}</b><span>${escapeHtml(coachSkillNames[skill])}</span>`).join("")}</span>
    <span class="small"><span class="fame-line">${reputationPips(reputation)}<span>${translate("İtibar", "Reputation")} <b>${escapeHtml(describeReputation(reputation))}</b></span></span><span class="note soft">${escapeHtml(backgroundNotes[past])}</span></span>
    <span class="open">${translate("Dosyayı aç", "Open the file")} ›</span>
  </button>`;
}

/**
 * The strings go into the markup as they come, so callers must pass text that is already escaped.
 * An empty count stays empty and gets no arrow, while "38 clubs" becomes "38 clubs ›". Role and
 * tabindex let the keyboard reach the article as a button.
 */
const way = (mode: NewCareer["mode"], title: string, clubs: string, text: string, count: string): string =>
  `<article class="way panel" role="button" tabindex="0" data-mode="${mode}">
    <h2 class="heading">${title}</h2>
    <div class="clubs">${clubs}</div>
    <p class="small soft">${text}</p>
    <b class="count">${count && `${count} ›`}</b>
  </article>`;

/** Degrees by which the letters lie askew. */
const turns = [-0.7, 0.5, -0.3];

/** A letter from a club that wants him; the crest is the stamp. */
function envelope({ country }: NewCareer, club: BuiltInClub, place: number): string {
  // place is the letter's index in the list and picks its tilt, so the second letter, place 1, is
  // turned by 0.5 degrees. turns holds three angles, hence place has to stay between 0 and 2.
  const { id, short, colors } = club;
  return `<div class="envelope card paper" data-mode="zero:${escapeHtml(id)}" style="${kitColourVariables(colors)};--turn:${turns[place]}deg">
    <span><b class="cut">${clubNameMarkup(id)}</b><small class="goal">${escapeHtml(capitalised(goalText(country, id)))}</small></span>
    ${stars(country, club)}<i class="stampmark">${knownClubCrest("crest", id)}<small>${escapeHtml(short)}</small></i>
  </div>`;
}

/** One of the great, in its colours under the floodlights. */
function dreamClub({ country }: NewCareer, club: BuiltInClub): string {
  // The dream: prefix keeps this pick apart from one of the same club made through a letter, which
  // starts with zero:.
  const { id, short, colors } = club;
  return `<div class="plate" data-mode="dream:${escapeHtml(id)}" style="${kitColourVariables(colors)}">
    <span class="who">${knownClubCrest("crest", id)}<small>${escapeHtml(short)}</small></span>
    <span><b class="cut">${clubNameMarkup(id)}</b><small class="goal">${escapeHtml(capitalised(goalText(country, id)))}</small></span>${stars(country, club)}
  </div>`;
}

/**
 * The stars depend on the formation of the club's style in that country, so both cards rate a club
 * in the same way.
 */
const stars = (country: string, club: BuiltInClub): string =>
  clubStarsForPick(club, clubStyle(country, club.id).formation);
