/*
 * Lays the offers to the manager on a desk as letters, one for each entry in career.jobs and in
 * that order. An offer is one of three kinds: a renewal by his own board, a club at home, or a
 * club abroad, known by its country. The kind decides the wording, the facts about the club and
 * the keys. The terms come from the contract talk if one has been opened, and otherwise from a
 * chair built for the purpose. The keys only carry data attributes; nothing is accepted or refused
 * here.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { placeOfLastSeason } from "../../career/club_history.ts";
import { newClubAccounts } from "../../career/money/accounts.ts";
import { leastWageBudget } from "../../career/money/budgets.ts";
import type { ClubAccounts } from "../../career/money/records.ts";
import { getLeagueName } from "../../career/pyramid/league_names.ts";
import { getNextSeasonTier } from "../../career/pyramid/movement.ts";
import { computeGroupTable } from "../../career/pyramid/tables.ts";
import { findGroupOfClub } from "../../career/pyramid/tiers.ts";
import { buildClubTeam } from "../../career/squad/match_teams.ts";
import { difficultyOf, payForContracts } from "../../club/board/difficulty.ts";
import { managerOfferLines } from "../../club/manager/chair_answers.ts";
import {
  buildJobTalkChair,
  buildRenewalTalkChair,
  findContractTalk,
} from "../../club/manager/contract_talks.ts";
import type { OfferAbroad } from "../../club/manager/offers_abroad.ts";
import type { JobOffer } from "../../club/manager/records.ts";
import { cityName } from "../../i18n/city_names.ts";
import { countryName } from "../../i18n/countries.ts";
import { formatMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { teamStarsMarkup } from "../../markup/stars.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { fact } from "../frame/facts.ts";
import { clubAbroadLine, offerAbroadTexts, reputationAbroad, startAbroad } from "./offer_abroad.ts";

/** The letters as they lie on the desk; as markup, the board's last one on their left and what else there is on their right. */
export function renderJobOffers(career: Career, lastLetter = "", others = ""): string {
  // A missing list counts as an empty one. The board's last letter and the other papers are laid
  // out in both cases, so the desk is never without them when they are given.
  const { jobs = [] } = career;
  if (jobs.length === 0) {
    const none = translate("Teklif gelmedi", "No offers");
    const text = translate(
      "Şimdilik kimse aramadı. Yeni bir kariyere başlayabilirsin.",
      "Nobody has called yet. You can start a new career.",
    );
    return `<h2 class="heading">${none}</h2><div class="desk scroll across" tabindex="0" aria-label="${none}">${lastLetter}<div class="panel empty"><p>${text}</p></div>${others}</div>`;
  }
  const title = offersTitle(jobs);
  return `<h2 class="heading">${title}</h2><div class="desk scroll across" tabindex="0" aria-label="${title}">${lastLetter}${jobs.map((offer) => renderJobOfferCard(career, offer)).join("")}${others}</div>`;
}

function offersTitle(jobs: readonly JobOffer[]): string {
  const n = jobs.length;
  // The heading about the desk needs at least one approach and no renewal. Two approaches give "2
  // offers on your desk"; with a renewal beside them it becomes "Job offers · 3".
  if (!jobs.some(({ poach }) => poach) || jobs.some(({ renew }) => renew)) {
    return `${translate("İş teklifleri", "Job offers")} · ${n}`;
  }
  return n > 1
    ? translateWith("Masanda {n} teklif var", "{n} offers on your desk", { n })
    : translate("Masanda bir teklif var", "An offer on your desk");
}

/**
 * The country alone marks an offer from abroad. As a type guard it also lets the code below hand
 * the offer to the functions that accept nothing else.
 */
const isAbroad = (offer: JobOffer): offer is OfferAbroad => offer.country !== undefined;

/** He can say no to all of them; his own board's offer he has to answer. */
export const canStay = (career: Career): boolean =>
  !isUnemployed(career) && !career.jobs?.some(({ renew }) => renew);

function renderJobOfferCard(career: Career, offer: JobOffer): string {
  const { club, renew } = offer;
  const { colors, city } = findClub(club) ?? {};
  const sender = renew
    ? translate("Yönetim kurulu", "The board")
    : [translate("Kulüp başkanlığı", "Chairman's office"), city && cityName(city)]
        .filter(Boolean)
        .join(" · ");
  const abroad = isAbroad(offer) ? offer : undefined;
  const { title, text } = abroad ? offerAbroadTexts(abroad) : offerTexts(career, offer);
  const flag = abroad ? `${flagMarkup(abroad.country)} ${escapeHtml(countryName(abroad.country))} · ` : "";
  // A renewal comes without facts about the club, since he already works there, but the terms
  // stand in every letter.
  return `<article class="offer letter card paper"${colors ? ` style="${kitColourVariables(colors)}"` : ""}>
    <header>${knownClubCrest("crest", club)}<span><b>${clubNameMarkup(club)}</b><span class="small soft">${flag}${escapeHtml(sender)}</span></span></header>
    <div class="scroll" tabindex="0" aria-label="${title}"><h2>${title}</h2><p>${text}</p><dl class="facts lines">${renew ? "" : clubFacts(career, offer)}${termsFact(career, offer)}</dl></div>
    ${offerKeys(career, offer)}
  </article>`;
}

function offerTexts(career: Career, { renew, poach }: JobOffer): { title: string; text: string } {
  // The renewal is handled before anything else, so the wording of an approach can never end up in
  // a letter from his own board.
  if (renew) {
    return {
      title: translate("Sözleşmeni uzatalım", "Let's extend your contract"),
      text: translate(
        "Sözleşmen bitiyor; yönetim kurulu seninle devam etmek istiyor.",
        "Your contract is running out; the board wants to carry on with you.",
      ),
    };
  }
  return {
    title: poach
      ? translate("Seni istiyoruz", "We want you")
      : translate("Teknik direktörlük teklifi", "Head coach offer"),
    text:
      poach && hasSucceeded(career)
        ? translate(
            "Geçen sezonki başarın dikkatimizi çekti; teknik direktörlüğümüzü sana teklif ediyoruz.",
            "Your success last season caught our eye. We are offering you the job of head coach.",
          )
        : translate(
            "Teknik direktörlüğümüzü sana teklif ediyoruz.",
            "We are offering you the job of head coach.",
          ),
  };
}

/** A club that has just lost its coach also asks a man who came last. */
function hasSucceeded({ history, season }: Career): boolean {
  // Only the latest entry counts, and only if it belongs to the present season, so an old title
  // does not earn the praise. A league title is enough, and so is a target that was met.
  const last = history.at(-1);
  return last?.season === season && (last.champion === true || last.verdict === "met");
}

function clubFacts(career: Career, offer: JobOffer): string {
  const { world, close } = career;
  const { club } = offer;
  // Abroad the budget is that of new accounts at his level of difficulty, with no squad's
  // contracts charged against it. The line about the start appears only if there is something to
  // say.
  if (isAbroad(offer)) {
    const start = startAbroad(career, offer);
    return (
      fact(translate("Kulüp", "Club"), clubAbroadLine(career, offer)) +
      budgetFact(newClubAccounts(club, difficultyOf(career).money)) +
      fact(translate("İtibarın", "Your reputation"), escapeHtml(reputationAbroad(career, offer))) +
      (start ? fact(translate("Başlangıç", "Start"), start) : "")
    );
  }
  const isOld = isGoingDown(career, club);
  // The floor under the wages applies only after the season has closed, in a world without a
  // nation, and to a club that is not going down. In any other case it is 0 and has no effect.
  const isNew = close !== undefined && world.nation === undefined && !isOld;
  // Stars need a squad to be rated, so a club without one in this world goes without them.
  const stars = world.clubs[club]
    ? ` · ${translate("kadro", "squad")} ${teamStarsMarkup(buildClubTeam(career, club))}`
    : "";
  return (
    fact(translate("Kulüp", "Club"), escapeHtml(leagueLine(career, club)) + stars) +
    budgetFact(firstAccounts(career, club), isNew ? difficultyOf(career).money * leastWageBudget : 0, isOld)
  );
}

/**
 * A larger tier number is a lower league: next season in 2 after playing in 1 makes this true. A
 * club without a group counts as Infinity, which no tier exceeds, so it is never going down.
 */
export const isGoingDown = (career: Career, club: ClubId): boolean =>
  getNextSeasonTier(career, club) > (findGroupOfClub(career, club)?.tier ?? Infinity);

/** What he would find on his first day. */
function firstAccounts(career: Career, club: ClubId): ClubAccounts {
  // The new club and its fresh accounts are set on a shallow copy, so the career keeps its own
  // club and money while the contracts are paid for. Everything else in the copy is still shared
  // with the career.
  const trial = { ...career, club, fin: newClubAccounts(club, difficultyOf(career).money) };
  if (career.world.clubs[club]) payForContracts(trial);
  return trial.fin;
}

/** The lower league will pay less than this. */
function budgetFact(
  { transferBudget, wageBudget }: Pick<ClubAccounts, "transferBudget" | "wageBudget">,
  leastWages = 0,
  isOld = false,
): string {
  const values = {
    transfer: formatMoney(transferBudget),
    wages: formatMoney(Math.max(leastWages, wageBudget)),
  };
  return fact(
    isOld ? translate("Eski bütçe", "Old budget") : translate("Bütçe", "Budget"),
    translateWith(
      "transfer {transfer} · maaş {wages} / yıl",
      "transfers {transfer} · wages {wages} / yr",
      values,
    ),
  );
}

/** Where it ended, or that it comes up. */
export function leagueLine(career: Career, club: ClubId): string {
  const { close } = career;
  // Promotion has to be looked up before the group, because the group still tells where the club
  // played this season and not where it is going.
  const outcomes = close ? [close.lower, ...(close.deep ?? [])] : [];
  if (outcomes.some(({ promoted }) => promoted.includes(club))) {
    return career.world.nation
      ? translate("lige yeni yükseldi", "just promoted")
      : translateWith("{league:dat} yeni çıktı", "just promoted to the {league}", {
          league: getLeagueName(career, 1),
        });
  }
  const group = findGroupOfClub(career, club);
  const league = getLeagueName(career, group?.tier ?? 1, group?.id);
  // Before the first result the table says nothing, so last season's place is given instead. A
  // place of 0 means that there is none, and the league's name stands alone.
  if (group?.results.length === 0) {
    const last = placeOfLastSeason(career, club);
    if (last === 0) return league;
    return translateWith("{league} · geçen sezon {place}.", "{league} · {place:th} last season", {
      league,
      place: last,
    });
  }
  // The place is counted within the club's own group. Without a group, or without a row in its
  // table, it becomes 0 and only the league is named.
  const place = group ? computeGroupTable(group).findIndex((row) => row.club === club) + 1 : 0;
  if (place === 0) return league;
  return isGoingDown(career, club)
    ? translateWith("{league} · {place}. sırada, küme düştü", "{league} · {place:th}, relegated", {
        league,
        place,
      })
    : translateWith("{league} · {place}. sırada", "{league} · {place:th}", { league, place });
}

/**
 * This word finds the talk and also goes into the key that opens it, so both must take it from
 * here to mean the same talk.
 */
const talkKind = ({ renew }: JobOffer) => (renew ? "renew" : "job");

function termsFact(career: Career, offer: JobOffer): string {
  // Once a talk is open, its chair holds the terms as they stand. Before that a chair is built as
  // for a first meeting, so the letter can name terms without a talk having begun.
  const talk = findContractTalk(career, offer.club, talkKind(offer));
  const chair =
    talk?.chair ?? (offer.renew ? buildRenewalTalkChair(career) : buildJobTalkChair(career, offer.club));
  return `<div class="terms"><dt>${translate("Şartlar", "Terms")}</dt><dd>${escapeHtml(managerOfferLines(chair.offer, chair))}</dd></div>`;
}

function offerKeys(career: Career, offer: JobOffer): string {
  const { club, renew } = offer;
  const talk = findContractTalk(career, club, talkKind(offer));
  // After the chairman has walked out there is no way back to the table, so that key goes.
  // Accepting or extending stays possible, and the note says on which terms.
  const hasWalked = talk?.end === "walked";
  // The table counts as visited only after at least one offer was made there; a talk that was
  // opened without one still reads as "Negotiate".
  const negotiate = talk?.offers.length
    ? translate("Masaya dön", "Back to the table")
    : translate("Pazarlık et", "Negotiate");
  const keys = [
    hasWalked ? "" : key("office", `${talkKind(offer)}:${club}`, negotiate),
    renew
      ? key("extend", "", translate("Uzat", "Extend"))
      : key("job", club, isAbroad(offer) ? moveLabel(offer) : translate("Kabul et", "Accept")),
  ];
  const note = hasWalked
    ? `<p class="small soft">${translate("Başkan masadan kalktı · ilk teklif ortada", "The chairman walked out · the first offer stands")}</p>`
    : "";
  // Only his own board needs a refusal. Letters from other clubs can be left unanswered, which is
  // the same rule that canStay applies.
  const refuse = renew
    ? `<button type="button" class="key bare" data-leave>${translate("Teşekkürler, ayrılıyorum", "Thanks, but I'm leaving")}</button>`
    : "";
  return `${note}<footer>${keys.join("")}</footer>${refuse}`;
}

const moveLabel = ({ country }: OfferAbroad): string =>
  escapeHtml(translateWith("{country:dat} git", "Move to {country}", { country: countryName(country) }));

/**
 * Value and label are put in as they come, so a label with a country's name is escaped by
 * moveLabel beforehand.
 */
const key = (action: string, value: string, label: string): string =>
  `<button type="button" class="key" data-${action}="${value}">${label}</button>`;
