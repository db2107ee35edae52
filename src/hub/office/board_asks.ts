/*
 * Draws the panel in which the manager asks the board for investments, and handles his presses.
 * The size he picks is kept per kind in the hub state: asksize writes it, and stepOf reads it both
 * for the marked chip and for the request, so what is sent is what was shown. Once askBoard has
 * left a request in the career, the row shows the answer instead of the controls. The small line
 * under each name is put together from the budgets or from siteText, listBuilds and buildText.
 */
import type { Career } from "../../career/career.ts";
import {
  askBoard,
  findBoardRequest,
  investmentKinds,
  investmentLabels,
  investmentSteps,
  moneyAsked,
} from "../../club/board/requests.ts";
import { bestFacility, getClubWorks } from "../../club/facilities.ts";
import type { BoardRequest, BoardRequestKind, WorksBuild } from "../../club/records.ts";
import { facilityLevelNames } from "../../club/works.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { formatMoney } from "../../i18n/money.ts";
import { formatNumber, formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import type { Action } from "../page.ts";
import { type HubState, ownState } from "../state.ts";

/** How much he is about to ask for. */
const chosenSteps = (hub: HubState): Partial<Record<BoardRequestKind, number>> =>
  ownState(hub, "board asks", () => ({}));

function stepOf(hub: HubState, kind: BoardRequestKind): number {
  // The second step is the default, and a kind with one step uses that one: steps 0.1, 0.2, 0.3
  // give 0.2, while a lone 0.1 gives 0.1.
  const [least, usual = least!] = investmentSteps[kind];
  return chosenSteps(hub)[kind] ?? usual;
}

export const askActions: Record<string, Action> = {
  asksize(_, value, { hub }) {
    // The value is what askRow put on the chip, such as "wages:0.2". The step has to become a
    // number again, because askRow compares it with === to mark the chosen chip.
    const [kind, step] = value.split(":") as [BoardRequestKind, string];
    chosenSteps(hub)[kind] = Number(step);
  },
  ask(career, value, { hub }) {
    const kind = value as BoardRequestKind;
    // Takes the picked size, or the default if he never touched the chips. An answer that carries
    // refused is passed on as it is; any other reports a changed career.
    const answer = askBoard(career, kind, stepOf(hub, kind));
    return "refused" in answer ? { refused: answer.refused } : { changed: true };
  },
};

/** Money, a stand, better grounds: each can be asked for once a season. */
export function renderBoardAsks(career: Career, hub: HubState): string {
  return `<section class="panel">
    <h2 class="heading">${translate("Yönetimden iste", "Ask the board")} <small>${translate("sezonda bir kez", "once a season")}</small></h2>
    ${investmentKinds.map((kind) => askRow(career, hub, kind)).join("")}
  </section>`;
}

function askRow(career: Career, hub: HubState, kind: BoardRequestKind): string {
  // While a request is found, the row has neither sizes nor button, so the same thing can't be
  // asked for again from here.
  const asked = findBoardRequest(career, kind);
  const what = `<span><b>${escapeHtml(investmentLabels[kind])}</b><small>${askStatusLine(career, kind)}</small></span>`;
  if (asked) {
    return `<div class="row ask">${what}${answerTag(asked)}<p>${escapeHtml(asked.text)}</p></div>`;
  }
  const steps = investmentSteps[kind];
  // money as a sum: it is no share of the budget beside it once the manager has moved some from one to the other
  const sizeOf = (step: number): string =>
    kind === "transfer" || kind === "wages"
      ? formatMoney(moneyAsked(career, kind, step))
      : formatPercent(step);
  // Before he has picked anything, stepOf gives the default, so one chip is marked from the start.
  const chips = steps.map((step) =>
    chipMarkup("asksize", `${kind}:${step}`, step === stepOf(hub, kind), `+${sizeOf(step)}`),
  );
  // A single step leaves nothing to choose, so the chips are dropped and the button asks for that
  // step.
  const sizes = steps.length > 1 ? `<span class="chips">${chips.join("")}</span>` : "";
  return `<div class="row ask">${what}${sizes}<button type="button" class="key small" data-ask="${kind}">${translate("İste", "Ask")}</button></div>`;
}

function answerTag({ ok, part }: BoardRequest): string {
  // Refusal is tested first, so part matters only for a request that was granted.
  if (!ok) return `<b class="tag bad">${translate("ret", "refused")}</b>`;
  const text = part ? translate("kısmen", "partly") : translate("kabul", "granted");
  return `<b class="tag good">${text}</b>`;
}

/** What the club has of it today, and what is being built. */
function askStatusLine(career: Career, kind: BoardRequestKind): string {
  const { transferBudget, wageBudget } = career.fin;
  if (kind === "transfer") {
    return translateWith("şu an {budget}", "now {budget}", { budget: formatMoney(transferBudget) });
  }
  if (kind === "wages") {
    return translateWith("şu an {budget} / yıl", "now {budget} / yr", { budget: formatMoney(wageBudget) });
  }
  // Both money kinds have returned above, so kind is a building site here. A site with two builds
  // under way gives three pieces joined by dots.
  return [siteText(career, kind), ...listBuilds(career, kind).map(buildText)].join(" · ");
}

/**
 * No works, no entry for the club or no builds in it all end in an empty list, so callers can map
 * over the result directly.
 */
export const listBuilds = ({ works, club }: Career, kind: WorksBuild["kind"]): WorksBuild[] =>
  works?.[club]?.build?.filter((build) => build.kind === kind) ?? [];

/** "31,200 capacity"; "good · 3/5" */
export function siteText(career: Career, kind: WorksBuild["kind"]): string {
  if (kind === "stadium") {
    const seats = formatNumber(clubFinanceProfile(career.club).capacity);
    return translateWith("{seats} kişilik", "{seats} capacity", { seats });
  }
  // The level is both the index of its name and the figure shown: level 3 takes the name at index
  // 3 and prints 3 before the slash.
  const level = getClubWorks(career, career.club)[kind];
  // The non-breaking space keeps the dot and the figure together on one line.
  return `${facilityLevelNames[level]} ·\u00a0${level}/${bestFacility}`;
}

/**
 * add has two meanings: for a stadium the number of seats that come on top, for other sites the
 * level they will reach. So 5000 reads as +5,000 seats, while 4 is looked up as the level name at
 * index 4.
 */
export function buildText({ kind, add, ready }: WorksBuild): string {
  const season = seasonLabel(ready);
  return kind === "stadium"
    ? translateWith("+{seats} koltuk {season} başında", "+{seats} seats from the start of {season}", {
        seats: formatNumber(add),
        season,
      })
    : translateWith("{season} başında {level}", "{level} from the start of {season}", {
        level: facilityLevelNames[add]!,
        season,
      });
}
