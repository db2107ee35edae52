/*
 * Composes the manager's own page: a pass with his face, honours and standing, and beside it one
 * of four parts chosen by tab. `renderManagerProfile` settles which part is shown, marks its tab
 * and calls only that part's renderer from `parts`. The pass is built by `renderPass` from helpers
 * that read the career and return markup or an empty string. Nothing is stored here: the chosen
 * part comes in as an argument, and the tabs carry their key in `data-mpart`.
 */
import "./manager_profile.css";
import { type Career, isUnemployed } from "../../career/career.ts";
import { backgroundPhrases } from "../../club/manager/background.ts";
import { coachLicences } from "../../club/manager/coach_licences.ts";
import { describeReputation } from "../../club/manager/reputation.ts";
import { formatIsoDate } from "../../competitions/calendar/day_texts.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { starsSvg } from "../../markup/stars.ts";
import { clamp } from "../../model/clamp.ts";
import { findClub } from "../../model/club_registry.ts";
import { nameHash31 } from "../../model/hashes.ts";
import { starsFromRating } from "../../world_data/rankings/coefficients.ts";
import { ageText } from "../frame/people.ts";
import { computeManagerAge } from "../manager_age.ts";
import type { HubState } from "../state.ts";
import { renderCareerBook } from "./career_book.ts";
import { renderCoachingCard } from "./coaching_card.ts";
import { renderManagerJobs } from "./manager_jobs.ts";
import { renderTrophyRoom } from "./trophy_room.ts";

/**
 * The keys, not the titles, identify the parts: they must be the same in both languages and are
 * what `data-mpart` carries.
 */
const partTitles = makeTranslatedObject(
  { gorev: "Görevleri", kupa: "Kupa odası", hikaye: "Kariyer hikâyesi", dosya: "Antrenörlük" },
  { gorev: "Jobs", kupa: "Trophy room", hikaye: "Career story", dosya: "Coaching" },
);

type Part = keyof typeof partTitles;

/**
 * Typed over all keys of the titles, so a new title without a renderer does not compile. The order
 * here is the order of the tabs.
 */
const parts: Readonly<Record<Part, (career: Career, hub: HubState) => string>> = {
  gorev: renderManagerJobs,
  kupa: renderTrophyRoom,
  hikaye: renderCareerBook,
  dosya: renderCoachingCard,
};

/** The manager's own pages: his pass, and beside it what he has made of it. */
export function renderManagerProfile(career: Career, hub: HubState, part = "gorev"): string {
  // An unknown key falls back to the jobs, so a stale or mistyped part still gives a page.
  // Comparing with the known keys also narrows the plain string to a `Part`.
  const shown = (Object.keys(parts) as Part[]).find((key) => key === part) ?? "gorev";
  const tabs = (Object.keys(parts) as Part[]).map(
    (key) =>
      `<button type="button" class="tab${key === shown ? " on" : ""}" role="tab" aria-selected="${key === shown}" data-mpart="${key}">${partTitles[key]}</button>`,
  );
  return `<div class="my-page">${renderPass(career)}
    <div class="me-part"><div class="tabs" role="tablist">${tabs.join("")}</div>${parts[shown](career, hub)}</div>
  </div>`;
}

function renderPass(career: Career): string {
  const { manager, club, started } = career;
  const name = escapeHtml(manager);
  // The face is derived from a hash of the name, so the same name starts from the same number at
  // each rendering. Colours are undefined when the club is not found.
  const face = drawFacePortrait(nameHash31(manager), findClub(club)?.colors, computeManagerAge(career));
  return `<aside class="me-pass card paper scroll" tabindex="0" aria-label="${name}">
    <header><i class="face">${face}</i><h1>${name}</h1><small>${translate("Antrenör lisansı", "Coaching licence")} · ${isUnemployed(career) ? translate("Kulüpsüz", "Without a club") : clubNameMarkup(club)}</small></header>
    ${whatHeWon(career)}
    <p>${whoHeIs(career)}</p>
    <p>${translate("Kariyere başladığı gün", "Career started")}: ${formatIsoDate(started)}</p>
    ${renderImageBars(career)}
  </aside>`;
}

/**
 * League titles come from the history and cups from the trophy list. With neither, the whole block
 * is left out; with one kind, only that figure appears.
 */
function whatHeWon({ history, trophies = [] }: Career): string {
  const titles = history.filter(({ champion }) => champion).length;
  const cups = trophies.length;
  if (titles + cups === 0) return "";
  // The word arrives already in singular or plural, so the number is not part of it.
  const figure = (count: number, word: string): string =>
    count > 0 ? `<span><b>${count}</b>${word}</span>` : "";
  return `<div class="won">${figure(titles, translateWith("şampiyonluk", "{n:title|titles}", { n: titles }))}${figure(cups, translateWith("kupa", "{n:cup|cups}", { n: cups }))}</div>`;
}

function whoHeIs(career: Career): string {
  const { coach, past } = career;
  const age = computeManagerAge(career);
  // Licence, age and background may be missing; such items are falsy and are dropped before
  // joining. Age is compared with undefined so that the test does not depend on its value.
  const texts = [
    translate("Teknik direktör", "Head coach"),
    coach && coachLicences[coach.licence].title,
    age !== undefined && ageText(age),
    past && backgroundPhrases[past],
  ];
  return texts.flatMap((text) => (text ? escapeHtml(text) : [])).join(" · ");
}

/** How the world, his players, the press and the stands see him. */
function renderImageBars({ rep, people, media = 0, press }: Career): string {
  // `share` is meant to run from 0 to 1. Only the width of the meter is clamped; colour and word
  // use the raw share, which is harmless as their outer steps are open-ended.
  const bar = (label: string, share: number): string => {
    const look = share > 0.55 ? "high" : share > 0.25 ? "mid" : "low";
    return `<div><span>${label}</span><b>${standingWord(share)}</b></div><i class="meter ${look}" style="--value:${Math.round(100 * clamp(share, 0, 1))}%"></i>`;
  };
  // The scales differ: trust is divided by 100, while press and fans run from -10 to 10 and are
  // shifted first. Press relations of 4 give 14 / 20 = 0.7, a high meter and "good". Missing
  // values all land on 0.5, which reads "neutral".
  return `<div class="image"><div><span>${translate("İtibar", "Reputation")}</span><b>${escapeHtml(describeReputation(rep))}</b></div>${starsSvg(starsFromRating(rep))}
    ${bar(translate("Soyunma odası", "Dressing room"), (people?.trust ?? 50) / 100)}
    ${bar(translate("Basınla ilişki", "Press relations"), (media + 10) / 20)}
    ${bar(translate("Taraftarla ilişki", "Fan relations"), ((press?.fans ?? 0) + 10) / 20)}
  </div>`;
}

/**
 * The steps at 0.55 and 0.25 are those of the meter's colour and have to move together with them.
 * The middle colour covers two words: 0.5 is "neutral", 0.3 "strained". All comparisons are
 * strict, so exactly 0.25 is "poor".
 */
function standingWord(share: number): string {
  if (share > 0.75) return translate("çok iyi", "excellent");
  if (share > 0.55) return translate("iyi", "good||relations");
  if (share > 0.42) return translate("dengeli", "neutral");
  return share > 0.25 ? translate("gergin", "strained") : translate("kötü", "poor||relations");
}
