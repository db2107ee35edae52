/*
 * Draws the chairman's office, where a manager negotiates his own contract, and supplies the
 * actions behind its keys. The desk holds the talk with its past offers and the form now being
 * filled in; a summary boils these down to an open, abandoned or agreed talk, and the parts of the
 * screen follow that. Keys on the form write straight into the desk's terms. Proposing, signing,
 * going back and finishing are handed to the hosting page, so the talk itself is not advanced
 * here.
 */
import "./contract_desk.css";
import { budgetStep, roundBudget, roundWage, wageStep } from "../../career/money/steps.ts";
import { hasRelegation } from "../../career/pyramid/league_format.ts";
import { targetForAmbition } from "../../career/pyramid/targets.ts";
import { boardMoodWord } from "../../club/board/confidence.ts";
import { dealMood, dealYearOptions, releaseShareOptions } from "../../club/manager/chair_answers.ts";
import type { ChairStance, ContractTalk, ManagerTerms } from "../../club/manager/records.ts";
import { formatMoney, formatShortMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import { findClub } from "../../model/club_registry.ts";
import type { Money } from "../../model/ids.ts";
import { countryOfClubId } from "../../world_data/world_queries.ts";
import { homeCountry } from "../../world_data/world_store.ts";
import { drawAgentClock, drawBoardBarometer } from "../desk/instruments.ts";
import type { Action, HubPort, Outcome } from "../page.ts";

/* The desk on which a manager talks his own contract over, at whatever club and for whatever reason. */

/** One talk, and the form that lies before the manager. */
export interface ChairmansDesk {
  /**
   * The last offer in it, with the chairman's reply, largely decides what the screen shows.
   */
  talk: ContractTalk;
  /**
   * With "start" the manager merely agrees here: there is no key for signing the first offer, and
   * no name under the contract.
   */
  kind: "start" | ContractTalk["kind"];
  /** on the form */
  terms: ManagerTerms;
  /** they are signed; for a manager who begins his career, agreed */
  done?: boolean;
  /** his name, where he signs here */
  manager?: string;
  /** what the contract is for, or when */
  occasion: string;
  /** of the usual budget, what this career's boards give */
  share?: number;
  /** what he got for this season's transfers, at the club that keeps him */
  granted?: Money;
}

/** The talk goes on where it was left. */
export function formOfTalk({ offers, chair }: ContractTalk): ManagerTerms {
  // Taken in this order: the terms in the chairman's last reply, the terms last proposed, his
  // opening offer. They are copied because the form is edited in place, which would otherwise
  // alter the record of the talk.
  const last = offers.at(-1);
  return { ...(last?.reply.terms ?? last?.terms ?? chair.offer) };
}

// ---- What stands ----

export interface ContractTalkSummary {
  /**
   * Present once the terms are signed or the chairman has accepted the last offer; its presence
   * closes the form.
   */
  agreed?: ManagerTerms;
  /** the chairman has broken off */
  walked: boolean;
  /** of the board, 0 to 100: about what the manager has on his form, */
  mood: number;
  /** and about what lies on the table; nothing when the talk is over */
  set?: number;
  /** offers that it still waits for */
  left: number;
  /**
   * What the form has to show: the agreed terms, the first offer after a walk-out, or the
   * manager's own entries while the talk is open.
   */
  form: ManagerTerms;
}

/** The mood of a board that has left the table is no better. */
const walkedMood = 8;

/**
 * Tests the states in a fixed order. Agreement comes before the walk-out, so a manager who signs
 * the first offer after the chairman has left counts as agreed and not as abandoned.
 */
export function summariseContractTalk({ talk, terms, done }: ChairmansDesk): ContractTalkSummary {
  const { chair, offers, spent, end } = talk;
  const last = offers.at(-1);
  // With done set, the form is taken for the contract, so the host must have put the signed terms
  // there by then.
  const agreed = done ? terms : last?.reply.kind === "accept" ? last.terms : undefined;
  if (agreed) return { agreed, walked: false, mood: chairmanMoodScore(chair, agreed), left: 0, form: agreed };
  if (end === "walked") {
    // The limit only lowers: a mood of 30 is shown as 8, while one of 3 stays at 3.
    const mood = Math.min(walkedMood, chairmanMoodScore(chair, last?.terms ?? chair.offer));
    return { walked: true, mood, left: 0, form: chair.offer };
  }
  // In an open talk the mood follows every change on the form, while set stays with the chairman's
  // last terms, or with his opening offer if his reply held none. The offers left stop at 0 even
  // if more has been spent than his patience allows.
  return {
    walked: false,
    mood: chairmanMoodScore(chair, terms),
    set: chairmanMoodScore(chair, last?.reply.terms ?? chair.offer),
    left: Math.max(0, chair.patience - spent),
    form: terms,
  };
}

/**
 * Stretches dealMood to the scale of the barometer: −1 becomes 0, 0 becomes 50 and 0.4 becomes 70.
 * The result stays within 0 to 100 only as long as dealMood stays between −1 and 1.
 */
const chairmanMoodScore = (chair: ChairStance, terms: ManagerTerms): number =>
  50 + 50 * dealMood(terms, chair);

// ---- The screen ----

export function renderChairmansOffice(desk: ChairmansDesk): string {
  const { talk, kind, occasion } = desk;
  const { club } = talk;
  // Worked out once and shared by the parts below, so that barometer, clock, note, form and keys
  // agree about the state.
  const summary = summariseContractTalk(desk);
  const name = clubNameMarkup(club);
  // A club that is not found has no colours, and the screen then goes without the style attribute.
  const colors = findClub(club)?.colors;
  const purpose =
    kind === "renew"
      ? translate("sözleşmeni uzat", "extend your contract")
      : translate("sözleşmeni konuş", "discuss your contract");
  // An agreed or abandoned talk gets the closed form, which has no steppers or chips, so its terms
  // can no longer be changed from the screen. The signature appears only with an agreement.
  return `<div class="screen chairmans-office"${colors ? ` style="${kitColourVariables(colors)}"` : ""}>
    <header>
      <button type="button" class="key bare" data-jback aria-label="${translate("Geri", "Back")}">‹</button>
      <h1>${translate("Başkanın odası", "Chairman's office")}</h1>
      <span class="small soft cut">${name} · ${purpose}</span>
    </header>
    <div class="desk">
      <div class="instruments">${barometer(desk, summary)}${clock(desk, summary)}${chairmansNote(desk, summary)}</div>
      <form class="contract letter card paper">
        <p class="place small soft"><span class="cut">${name} · ${translate("başkanlık makamı", "chairman's office")}</span><span>${escapeHtml(occasion)}</span></p>
        <h2 class="heading ruled"><span class="cut">${translate("Teknik direktör sözleşmesi", "Head coach contract")} · ${name}</span></h2>
        ${summary.agreed || summary.walked ? closedForm(summary.form, talk.chair) : openForm(summary.form, desk)}
        ${summary.agreed ? signature(desk) : ""}
        <p class="small soft">${hint(desk)}</p>
        <footer>${keys(desk, summary)}</footer>
      </form>
    </div>
  </div>`;
}

/** One for each talk, so that the hands go on from where they stood. */
const keyOf = ({ kind, talk }: ChairmansDesk, name: string): string => `${name} ${kind} ${talk.club}`;

/**
 * Once the talk is over set is undefined, and the barometer has just the mood to show.
 */
function barometer(desk: ChairmansDesk, { mood, set }: ContractTalkSummary): string {
  const word = boardMoodWord(mood);
  const name = translateWith("Yönetimin havası: {word}", "Board mood: {word}", { word });
  return drawBoardBarometer(mood, set, name, word, keyOf(desk, "mood"));
}

function clock(desk: ChairmansDesk, { agreed, left }: ContractTalkSummary): string {
  const name = left
    ? translateWith(
        "Yönetimin saati: {n} teklif daha bekler",
        "Board clock: waits for {n} more {n:offer|offers}",
        { n: left },
      )
    : translate("Yönetimin saati: vakit doldu", "Board clock: time up");
  // Agreement has to be tested first: the offers left are 0 then too, and the caption would
  // otherwise say that time is up.
  const caption = agreed
    ? translate("Anlaşıldı", "Agreed")
    : left
      ? translateWith("Vakit · {n} teklif", "Time · {n} {n:offer|offers}", { n: left })
      : translate("Vakit doldu", "Time up");
  // The hand shows the share of patience that remains, so 1 offer left of 2 gives 0.5. The
  // patience must be above 0, because 0 / 0 would give NaN.
  return drawAgentClock(left / desk.talk.chair.patience, name, caption, keyOf(desk, "time"));
}

/** Drawn new with every answer, so that it catches the eye. */
function chairmansNote({ talk, kind, done }: ChairmansDesk, { agreed, walked }: ContractTalkSummary): string {
  const { offers, end } = talk;
  const last = offers.at(-1)?.reply;
  // The text is escaped but the extra part is not, so extra may hold only markup built here. The
  // data-part value changes with each offer and again on signing, which tells one note from the
  // next. The opening note is not marked fresh.
  const says = (text: string, extra = "") =>
    `<article class="note card paper" data-part="${offers.length}${done ? " signed" : ""}">
      <h2 class="label">${translate("Başkanın notu", "Chairman's note")}</h2>
      <p class="hand${last || done ? " fresh" : ""}">${escapeHtml(text)}</p>${extra}
    </article>`;

  // He has signed without the chairman accepting his last offer, so he took the first offer or a
  // counter. After an acceptance the chairman's own reply serves as the note instead. The warning
  // is added if the chairman had already walked out.
  if (agreed && last?.kind !== "accept" && kind !== "start") {
    // The text begins with a space because it is joined straight onto the congratulations.
    const warning = translate(" Bu masayı unutmayacağız.", " We won't forget this table.");
    return says(
      translate("Hayırlı olsun hocam.", "Congratulations, boss.") + (end === "walked" ? warning : ""),
    );
  }
  // What comes with a reply depends on the state: a walk-out brings the warning about signing the
  // first offer, and a counter still open brings a key for taking it. A counter already taken
  // loses that key.
  if (last) {
    if (walked) return says(last.text, `<p class="small bad">${warnOfHardBargain(kind)}</p>`);
    if (last.kind !== "counter" || agreed) return says(last.text);
    const label =
      kind === "start"
        ? translate("Bu şartlarla anlaş", "Agree on these terms")
        : translate("Bu şartlarla imzala", "Sign on these terms");
    return says(last.text, `<button type="button" class="key small" data-jsign="counter">${label}</button>`);
  }
  return says(
    kind === "renew"
      ? translate(
          "Hocam, seninle devam etmek istiyoruz. Şartlarımızı forma yazdım; istediğin bir şey varsa konuşalım.",
          "Boss, we want to carry on with you. Our terms are on the form; if you want anything, let's talk.",
        )
      : translate(
          "Hocam, hoş geldin. Şartlarımızı forma yazdım; istediğin bir şey varsa konuşalım.",
          "Welcome, boss. Our terms are on the form; if you want anything, let's talk.",
        ),
  );
}

const warnOfHardBargain = (kind: ChairmansDesk["kind"]): string =>
  kind === "renew"
    ? translate(
        "İlk teklifi imzalarsan yönetim kurulu bu pazarlığı unutmaz: güven düşer.",
        "Sign the first offer and the board won't forget this haggling: confidence drops.",
      )
    : translate(
        "İlk teklifi imzalarsan yönetim kurulu bu pazarlığı unutmaz: güven düşük başlar.",
        "Sign the first offer and the board won't forget this haggling: confidence starts low.",
      );

// ---- The five terms ----

const termNames = (): Record<keyof ManagerTerms, string> => ({
  wage: translate("Yıllık maaş", "Annual wage"),
  years: translate("Süre", "Length"),
  budget: translate("Bütçe sözü", "Budget pledge"),
  release: translate("Tazminat", "Compensation"),
  ambition: translate("Hedef", "Target"),
});

/**
 * The steppers send a direction, −1 or 1, while the chips send the chosen value itself. The
 * actions further down read the number accordingly, so a term that changes its control needs its
 * action changed too.
 */
function openForm({ wage, years, budget, release, ambition }: ManagerTerms, desk: ChairmansDesk): string {
  const { chair } = desk.talk;
  const names = termNames();
  // Name, text and note go into the markup as they are, so callers must pass text that needs no
  // escaping.
  const stepper = (name: string, action: string, text: string, note = "") =>
    `<div role="group" aria-label="${name}"><span class="label">${name}</span>${note}<br><span class="stepper">
      <button type="button" class="key" data-${action}="-1" aria-label="${translate("azalt", "decrease")}">−</button>
      <output>${text}</output>
      <button type="button" class="key" data-${action}="1" aria-label="${translate("artır", "increase")}">+</button>
    </span></div>`;
  // A chip is marked by strict equality, so the form has to hold exactly one of the listed values
  // for any chip to appear chosen.
  const chips = <T extends number>(
    name: string,
    action: string,
    values: readonly T[],
    chosen: T,
    label: (value: T) => string,
    classes = "",
  ) =>
    `<div class="${classes}" role="group" aria-label="${name}"><span class="label">${name}</span><div class="chips">${values
      .map((value) => chipMarkup(action, value, value === chosen, label(value)))
      .join("")}</div></div>`;
  return `<div class="terms scroll" tabindex="0" aria-label="${translate("Şartlar", "Terms")}">
    ${stepper(names.wage, "jwage", formatShortMoney(wage))}
    ${chips(names.years, "jyears", dealYearOptions, years, yearsLabel)}
    ${stepper(names.budget, "jbudget", budgetLabel(budget), ` <small class="soft">${usualBudget(desk)}</small>`)}
    ${chips(names.release, "jrelease", releaseShareOptions, release, shareWord)}
    ${chips(names.ambition, "jamb", ambitionOptions(chair), ambition, (value) => ambitionLabel(value, chair), "whole")}
  </div>`;
}

/**
 * Without a share the chairman's usual budget counts in full; a share of 0.8 of a usual 5 gives 4.
 */
const usualOf = ({ talk, share = 1 }: ChairmansDesk): string => formatMoney(share * talk.chair.usual);

function usualBudget(desk: ChairmansDesk): string {
  const { granted } = desk;
  // A granted budget of 0 is treated like none, and the usual one is shown in its place.
  return granted
    ? translateWith("bu sezon ~{budget}", "this season ~{budget}", { budget: formatMoney(granted) })
    : translateWith("olağanı ~{usual}", "usually ~{usual}", { usual: usualOf(desk) });
}

function closedForm({ wage, years, budget, release, ambition }: ManagerTerms, chair: ChairStance): string {
  const names = termNames();
  // The Record type makes the compiler demand a value for each term, so a new term cannot be
  // forgotten here. The order of the rows comes from termNames.
  const values: Record<keyof ManagerTerms, string> = {
    wage: formatMoney(wage),
    years: yearsLabel(years),
    budget: budgetLabel(budget),
    release: shareWord(release),
    ambition: ambitionLabel(ambition, chair),
  };
  const rows = (Object.keys(names) as (keyof ManagerTerms)[]).map(
    (term) => `<div><dt class="label">${names[term]}</dt><dd>${values[term]}</dd></div>`,
  );
  return `<dl class="facts">${rows.join("")}</dl>`;
}

const yearsLabel = (n: number): string => translateWith("{n} yıl", "{n} {n:yr|yrs}", { n });

/**
 * A pledge of 0 is no pledge, so it is put into words.
 */
const budgetLabel = (budget: number): string =>
  budget > 0 ? formatShortMoney(budget) : translate("yok", "none");

/** Of the wages still to come. */
function shareWord(share: ManagerTerms["release"]): string {
  // Anything other than 0 and 1 reads as half, so another share among the options would need its
  // own word here.
  if (share === 0) return translate("Yok", "None");
  return share === 1 ? translate("Tamamı", "Full||wages") : translate("Yarısı", "Half");
}

/** What would not move the target is no option. */
function ambitionOptions(chair: ChairStance): ManagerTerms["ambition"][] {
  // Compares the places that the ambitions lead to. With the target at 1 on the ladder 1, 4, 9,
  // 15, the higher ambition changes nothing and is dropped. The neutral 0 is kept without a
  // comparison, so there is at least one choice.
  const place = (ambition: number) => targetForAmbition(chair.target, ambition, chair.ladder);
  return ([-1, 0, 1] as const).filter((ambition) => ambition === 0 || place(ambition) !== place(0));
}

/**
 * Where the club's country is not found, the home country decides whether there is relegation to
 * speak of.
 */
const ambitionLabel = (ambition: number, { target, ladder, lower, club }: ChairStance): string =>
  targetLabel(
    targetForAmbition(target, ambition, ladder),
    ladder,
    lower,
    hasRelegation(countryOfClubId(club) ?? homeCountry),
  );

/** The last step of a top league's ladder asks for no more than to stay in it. */
const survivalPlace = 15;

/**
 * The order of the tests matters. First place is the title in any league. With 2 clubs going up
 * and play-offs down to 7, place 2 reads as promotion, 7 as play-off and 10 as top 10. Survival is
 * named only where lower is not given and the league has relegation, from the last rung of the
 * ladder on, or from 15 without a ladder.
 */
export function targetLabel(
  position: number,
  ladder: ChairStance["ladder"],
  lower: ChairStance["lower"],
  canGoDown = true,
): string {
  if (position === 1) return translate("Şampiyonluk", "Title");
  if (lower) {
    if (position <= lower.up) return translate("Çıkış", "Promotion");
    if (lower.playoff && position <= lower.playoff) return translate("Play-off", "Play-off");
  } else if (canGoDown && position >= (ladder?.at(-1) ?? survivalPlace)) {
    return translate("Ligde kalmak", "Survival");
  }
  return translateWith("İlk {n}", "Top {n}", { n: position });
}

// ---- Below them ----

function signature({ kind, manager }: ChairmansDesk): string {
  // For a career that begins here the terms are agreed but not signed, so the stamp differs and a
  // name is left out even if one was given.
  const isSigned = kind !== "start";
  const name = isSigned && manager ? `<span class="hand cut">${escapeHtml(manager)}</span>` : "";
  const stamp = isSigned ? translate("İmzalandı", "Signed") : translate("Anlaşıldı", "Agreed");
  return `<p class="signature">${name}<b class="stamp">${stamp}</b></p>`;
}

function hint(desk: ChairmansDesk): string {
  const { talk, granted } = desk;
  // How to read the barometer is explained until the first offer has been made; after that the
  // line tells about the budget and where the wage comes from.
  if (talk.offers.length === 0) {
    return translate(
      "Barometre yönetimin havası: ibre dikse başkan sınırda, sağındaysa imzalar.",
      "The barometer is the board's mood: needle upright, the chairman is on the fence; to the right, he signs.",
    );
  }
  return granted
    ? translateWith(
        "Bu sezonun bütçesi ~{budget} · maaşın kulübün kasasından çıkar",
        "This season's budget ~{budget} · your wage comes out of the club's funds",
        { budget: formatMoney(granted) },
      )
    : translateWith(
        "Olağan yaz bütçesi ~{usual} · maaşın kulübün kasasından çıkar",
        "Usual summer budget ~{usual} · your wage comes out of the club's funds",
        { usual: usualOf(desk) },
      );
}

/**
 * One key is gold in each state, the one that leads on: continuing after an agreement, making an
 * offer in an open talk, and after a walk-out signing the first offer, or going back for a career
 * that begins.
 */
function keys({ kind }: ChairmansDesk, { agreed, walked }: ContractTalkSummary): string {
  // The action is written into the tag as raw attribute text, which is how the key for the first
  // offer carries its value along.
  const key = (action: string, label: string, isMain = false) =>
    `<button type="button" class="key${isMain ? " gold" : ""}" data-${action}>${label}</button>`;
  const toContract = translate("Sözleşmeye dön", "Back to contract");
  if (agreed) return key("jdone", kind === "start" ? toContract : translate("Devam", "Continue"), true);
  const first = translate("İlk teklifi imzala", "Sign first offer");
  return [
    key("jback", kind === "start" ? toContract : translate("Geri", "Back"), walked && kind === "start"),
    kind === "start" ? "" : key('jsign="offer"', first, walked),
    walked ? "" : key("jpropose", translate("Teklifi sun", "Make offer"), true),
  ].join("");
}

// ---- What the manager does ----

/** What the desk leaves to the page that shows it. */
export interface OfficeDeskHandlers<Of> {
  /** The form's terms go to the chairman. */
  propose(of: Of, go: HubPort): Outcome | void;
  /** Of the chairman's: his last word, or his first offer. */
  sign(of: Of, terms: ManagerTerms, go: HubPort): Outcome | void;
  /**
   * Leaves the desk by the arrow in the header, or by the key in the footer as long as nothing is
   * agreed.
   */
  back(of: Of, go: HubPort): Outcome | void;
  /** After all is signed or agreed. */
  done(of: Of, go: HubPort): Outcome | void;
}

/**
 * Of is whatever the host's actions work on. The deskOf function must return the desk that the
 * host keeps, not a copy, because the form's changes are written into its terms and would be lost
 * with a copy.
 */
export function chairmansDeskActions<Of>(
  deskOf: (of: Of, go: HubPort) => ChairmansDesk,
  host: OfficeDeskHandlers<Of>,
): Record<string, Action<Of>> {
  // Makes an action from a function that returns only the terms it alters; the others stay as they
  // are. The value comes from a data attribute as text, hence the conversion to a number.
  const change =
    (write: (terms: ManagerTerms, value: number, chair: ChairStance) => Partial<ManagerTerms>): Action<Of> =>
    (of, value, go) => {
      const { terms, talk } = deskOf(of, go);
      Object.assign(terms, write(terms, Number(value), talk.chair));
    };
  return {
    jwage: change(({ wage }, direction) => ({ wage: nextWage(wage, direction) })),
    jyears: change((_, years) => ({ years })),
    jbudget: change(({ budget }, direction, { usual }) => ({ budget: nextBudget(budget, direction, usual) })),
    jrelease: change((_, release) => ({ release: release as ManagerTerms["release"] })),
    jamb: change((_, ambition) => ({ ambition: ambition as ManagerTerms["ambition"] })),
    jpropose: (of, _, go) => host.propose(of, go),
    jsign: (of, which, go) => {
      const { chair, offers } = deskOf(of, go).talk;
      // Anything but "counter" means the chairman's first offer.
      const terms = which === "counter" ? offers.at(-1)?.reply.terms : chair.offer;
      // The host gets a copy, so that later changes to the signed terms cannot reach the
      // chairman's offer or his reply. If the last reply held no terms, nothing is signed and the
      // result is undefined.
      return terms && host.sign(of, { ...terms }, go);
    },
    jback: (of, _, go) => host.back(of, go),
    jdone: (of, _, go) => host.done(of, go),
  };
}

/** Where the steps change, the way down takes the finer ones. */
export function nextWage(wage: number, direction: number): number {
  // On the way down the step is looked up just below the wage, so one lying exactly on a boundary
  // takes the step of the range beneath. From 2 that is 0.05, down to 1.95, and from there the
  // same 0.05 leads back to 2.
  return roundWage(wage + direction * wageStep(direction < 0 ? wage - 1e-9 : wage));
}

/** What a chairman can pledge, in usual budgets. */
const widestPledge = 3;

export function nextBudget(budget: number, direction: number, usual: number): number {
  const step = budgetStep(usual);
  // Counts in whole steps: a budget between two steps is first brought to the nearest one and then
  // moved. The limits are applied afterwards, so going down from 0 stays at 0, and with a usual
  // budget of 5 going up from 15 stays at 15.
  return roundBudget(clamp((Math.round(budget / step) + direction) * step, 0, widestPledge * usual), step);
}
