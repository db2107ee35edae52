/*
 * Turns a manager's file into the markup of the first screen: the application form on one side and
 * the coaching report on the other. Nothing is changed here. Each control carries a data attribute
 * whose name and value the actions of the new career page read, and those go through changeFile,
 * which settles the file before it is drawn again. The number of free points is computed once and
 * handed down, so the header, the report and the plus keys agree.
 */
import "./manager_file.css";
import { backgroundNotes, backgroundTexts, managerBackgrounds } from "../../club/manager/background.ts";
import { coachSkillIds, coachSkillNames, coachSkillNotes } from "../../club/manager/coach_card.ts";
import { coachLicences, licenceOrder, pickLicenceForAge } from "../../club/manager/coach_licences.ts";
import type { Background, CoachSkill } from "../../club/manager/records.ts";
import { describeReputation } from "../../club/manager/reputation.ts";
import { monthName } from "../../competitions/calendar/day_texts.ts";
import { countryName } from "../../i18n/countries.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { ageText } from "../frame/people.ts";
import { mainMenuBackButton } from "../frame/screen_header.ts";
import {
  computeDraftAge,
  computeStartReputation,
  fileNumber,
  longestManagerName,
  type ManagerFile,
  oldestBirthYear,
  pointsLeft,
  youngestBirthYear,
} from "./manager_file.ts";
import {
  difficultyLabels,
  difficultyNotes,
  managerPhoto,
  playingStyleLabel,
  playingStyleOptions,
  reputationPips,
} from "./manager_labels.ts";

/** An application to fill in, and the report that comes of it. */
export function renderManagerFile(file: ManagerFile): string {
  // Zero counts as done in both places that test this number for truth, the state line here and
  // the label in the report.
  const left = pointsLeft(file);
  // Free points are mentioned before a missing name, and a name of blanks alone counts as missing.
  // Neither holds him back: the key to continue is never disabled.
  const state = left
    ? translateWith(
        "{n} puan boşta: dağıtmadan da devam edebilirsin.",
        "{n} {n:point|points} free: you can carry on without spending them.",
        { n: left },
      )
    : file.name.trim()
      ? translate("Dosya hazır.", "The file is ready.")
      : translate(
          "Bir tek adın eksik: sözleşmeye de yazabilirsin.",
          "Only your name is missing: you can write it on the contract too.",
        );
  return `<div class="screen new-career manager-file">
    <header>
      ${mainMenuBackButton()}<h1>${translate("Hoca dosyası", "Manager file")}</h1><span class="hint small soft">${translate("Antrenör lisansı başvurusu", "Coaching licence application")}</span>
      <p class="state small soft" role="status">${state}</p>
      <button type="button" class="key gold" data-file-done>${translate("Devam", "Continue")} ›</button>
    </header>
    <div class="papers">${applicationForm(file)}${coachingReport(file, left)}</div>
  </div>`;
}

function applicationForm(file: ManagerFile): string {
  // Without a style, the undefined entry of playingStyleOptions equals it and its chip is lit.
  // That chip sends an empty value, which the dstyle action takes as the order to delete the
  // style.
  const { name, nat, fav, style, past, level } = file;
  const title = translate("Antrenör lisansı başvuru formu", "Coaching licence application");
  // Follows from past and licence alone, so the other fields of the form leave this line as it is.
  const reputation = computeStartReputation(file);
  return `<form class="application card paper scroll" tabindex="0" aria-label="${title}">
    <h2 class="heading ruled">${title} <small>${translate("Dosya no.", "File no.")} ${fileNumber(file)}</small></h2>
    <div class="person">
      ${managerPhoto(name, computeDraftAge(file))}
      <label><span class="label">${translate("Ad soyad", "Full name")}</span><input class="field hand" data-manager-name value="${escapeHtml(name)}" placeholder="${translate("Adını yaz", "Write your name")}" maxlength="${longestManagerName}" autocomplete="off" spellcheck="false"></label>
      ${birthDate(file)}
    </div>
    <div class="pair">
      ${pickerKey(translate("Uyruk", "Nationality"), "nation", `${flagMarkup(nat)}<b>${nat}</b><span class="cut">${escapeHtml(countryName(nat))}</span>`)}
      ${pickerKey(translate("Tuttuğun takım", "Club you support"), "favourite", fav ? `${knownClubCrest("crest", fav)}<span class="cut">${clubNameMarkup(fav)}</span>` : translate("Yok", "None||club"))}
    </div>
    ${chipRow(
      translate("Oyun anlayışı", "Playing style"),
      playingStyleOptions.map((key) =>
        chipMarkup("dstyle", key ?? "", key === style, playingStyleLabel(key)),
      ),
    )}
    ${chipRow(
      translate("Futbol geçmişi", "Playing career"),
      (Object.keys(managerBackgrounds) as Background[]).map((key) =>
        chipMarkup("past", key, key === past, escapeHtml(backgroundTexts[key])),
      ),
    )}
    ${licenceRow(file)}
    ${chipRow(
      translate("Zorluk", "Difficulty"),
      (["kolay", "normal", "zor"] as const).map((key) =>
        chipMarkup("dlevel", key, key === level, difficultyLabels[key]),
      ),
      `<span class="small soft">${difficultyNotes[level]}</span>`,
    )}
    <p class="small"><span class="fame-line"><span class="label">${translate("İtibar", "Reputation")}</span>${reputationPips(reputation)}<b>${escapeHtml(describeReputation(reputation))}</b></span> <span class="soft">${escapeHtml(backgroundNotes[past])}</span></p>
  </form>`;
}

/**
 * The board name goes into career.board unchanged and so must be one of the keys of the boards
 * record. The inner part is put in as markup, so callers escape plain text such as country names
 * themselves.
 */
const pickerKey = (label: string, board: string, inner: string): string =>
  `<label><span class="label">${label}</span><button type="button" class="key small" data-open-board="${board}" aria-haspopup="dialog">${inner}</button></label>`;

/**
 * The label serves twice, as visible text and as the name of the group for screen readers. Chips
 * and note are inserted as they come, already marked up.
 */
const chipRow = (label: string, chips: readonly string[], note = ""): string =>
  `<div role="group" aria-label="${label}"><span class="label">${label}</span><div class="chips">${chips.join("")}${note}</div></div>`;

/**
 * Offers 31 days whatever the month. A day that the month lacks is pulled back by
 * settleManagerFile after the choice, so 31 with February 2004 becomes 29.
 */
function birthDate(file: ManagerFile): string {
  const select = (part: "day" | "month" | "year", label: string, values: readonly number[]) => {
    // Months count from 1 in the file but from 0 in monthName, so July is stored as 7 and asked
    // for as 6.
    const text = (value: number) => (part === "month" ? monthName(value - 1) : value);
    // Each option names its part as well as its number, for example "month:7", because one action
    // serves all three lists and splits the value at the colon.
    const options = values.map(
      (value) =>
        `<option value="${part}:${value}"${value === file[part] ? " selected" : ""}>${text(value)}</option>`,
    );
    return `<select class="field" data-born="${part}" aria-label="${label}">${options.join("")}</select>`;
  };
  // Both end years count: 2008 - 1950 + 1 = 59 entries. Taking n from 2009 turns 1 to 59 into 2008
  // down to 1950, the youngest first.
  const years = youngestBirthYear - oldestBirthYear + 1;
  return `<div class="born" role="group" aria-label="${translate("Doğum tarihi", "Date of birth")}">
    ${select("day", translate("Gün", "Day"), countTo(31))}
    ${select("month", translate("Ay", "Month"), countTo(12))}
    ${select(
      "year",
      translate("Yıl", "Year"),
      countTo(years).map((n) => youngestBirthYear + 1 - n),
    )}
    <span class="small soft">${ageText(computeDraftAge(file))}</span>
  </div>`;
}

/**
 * Counts from 1 and includes the last number: countTo(3) gives 1, 2, 3.
 */
const countTo = (last: number): number[] => Array.from({ length: last }, (_, i) => i + 1);

function licenceRow(file: ManagerFile): string {
  // The same limit that settleManagerFile enforces, here as a place in licenceOrder, so that a
  // chip is disabled just when its licence would be taken back.
  const highest = licenceOrder.indexOf(pickLicenceForAge(computeDraftAge(file)));
  const chips = licenceOrder.map((licence, i) => {
    const { short, pool, minAge } = coachLicences[licence];
    const isTooYoung = i > highest;
    // A licence out of reach shows the age it needs instead of its points, and the title gives the
    // reason in words.
    const line = isTooYoung
      ? translateWith("{age}+ yaş", "age {age}+", { age: minAge })
      : translateWith("+{n} puan", "+{n} {n:point|points}", { n: pool });
    const why = translateWith("{age} yaşından önce olmaz", "Not before age {age}", { age: minAge });
    return chipMarkup(
      "lic",
      licence,
      licence === file.licence,
      `${escapeHtml(short)}<small>${line}</small>`,
      isTooYoung ? ` disabled title="${why}"` : "",
    );
  });
  return `<div class="licences">${chipRow(translate("Antrenör lisansı", "Coaching licence"), chips)}</div>`;
}

/**
 * The key for an even spread only clears isSpreadByHand; the settling that follows then replaces
 * the skills with the initial ones for his licence and past.
 */
function coachingReport(file: ManagerFile, left: number): string {
  const points = left
    ? translateWith("{n} puan boşta", "{n} {n:point|points} free", { n: left })
    : translate("Tamam", "Done");
  return `<section class="report card paper">
    <header class="ruled"><h2 class="heading">${translate("Antrenörlük karnesi", "Coaching report")}</h2><span class="small good">${points}</span><button type="button" class="key small" data-even>${translate("Dengeli dağıt", "Spread evenly")}</button></header>
    <div class="scroll" tabindex="0" aria-label="${translate("Antrenörlük karnesi", "Coaching report")}">
      <ol>${coachSkillIds.map((skill) => skillRow(skill, file.skills[skill], left)).join("")}</ol>
      <p class="small soft">${translate(
        "Ne yaparsan onda ustalaşırsın: sezon boyu yaptıkların bu karneyi geliştirir.",
        "You master what you do: what you do through the season improves this report.",
      )}</p>
    </div>
  </section>`;
}

/**
 * The keys stop where changeSkill does: minus at 1, plus at 20 or when no point is left. If its
 * limits change, these must change with them.
 */
function skillRow(skill: CoachSkill, value: number, left: number): string {
  const name = escapeHtml(coachSkillNames[skill]);
  // From 15 up is good and down from 5 is bad; 6 to 14 stay unmarked.
  const grade = value >= 15 ? " good" : value <= 5 ? " bad" : "";
  // The value joins skill and step, as in "goz:-1", and the sk action splits it at the colon.
  const key = (by: number, sign: string, label: string, isOff: boolean) =>
    `<button type="button" class="key small" data-sk="${skill}:${by}" aria-label="${label}"${isOff ? " disabled" : ""}>${sign}</button>`;
  return `<li><span><b>${name}</b><i class="pips" style="--value:${value};--base:7"></i></span><b class="num${grade}">${value}</b><span class="keys">${key(
    -1,
    "−",
    translateWith("{skill} azalt", "Lower {skill}", { skill: name }),
    value <= 1,
  )}${key(1, "+", translateWith("{skill} artır", "Raise {skill}", { skill: name }), value >= 20 || left <= 0)}</span><small>${escapeHtml(coachSkillNotes[skill])}</small></li>`;
}
