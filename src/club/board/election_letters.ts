/*
 * Builds the inbox letters about chairman elections: the announcement at the manager's own club,
 * the report of its result, and the news from other clubs in his league. Each builder gathers
 * bilingual text markers into a list of paragraphs and hands it to pushInbox, the one place where
 * the career is changed here. The announcement needs no more than the candidates, whereas the
 * report reads votes and winner and so must come after the election has been run. Votes, winner
 * and backed all refer to candidates by index, so the order of that list has to stay the same
 * between the two letters.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getMyLeagueClubs } from "../../career/pyramid/tiers.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { midSentence } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import type { Chairman, ChairmanElection, ChairmanVowKind, ElectionCandidate } from "../records.ts";
import { chairmanVowLabels } from "./chairman.ts";

/**
 * The labels are joined inside the callback, so they are looked up when dualFromFunction runs it
 * and no single language is fixed beforehand.
 */
const describeVows = (vows: readonly ChairmanVowKind[]): DualTextMarker =>
  dualFromFunction(() => vows.map((vow) => midSentence(chairmanVowLabels[vow])).join(", "));

/** What he promises besides the new manager that he wants. */
export const vowsBesideCoach = ({ vows, coach }: ElectionCandidate): ChairmanVowKind[] =>
  vows.filter((vow) => vow !== "coach" || coach !== "change");

/**
 * Turns a share from 0 to 1 into whole percent. Each share is rounded by itself, so a list need
 * not add up to 100: 0.336, 0.336 and 0.328 become 34, 34 and 33.
 */
const percent = (share: number): number => Math.round(100 * share);

/**
 * openClubElection calls this as soon as it has stored the candidates; no votes exist yet. The
 * current chairman's terms value picks the opening sentence: 1 has a wording without a number, any
 * other value is inserted as the term.
 */
export function announceElection(
  career: Career,
  week: Week,
  { name, terms }: Chairman,
  { candidates }: ChairmanElection,
): void {
  // One candidate who wants a new manager is enough for the warning. The note on an expiring
  // contract hangs on the same flag, so neither appears when all candidates would keep the
  // manager.
  const isRisky = candidates.some(({ coach }) => coach === "change");
  const values = { name, term: terms };
  pushInbox(
    career,
    week,
    "yonetim",
    dualText("Seçimli genel kurul", "Election at the general assembly"),
    [
      terms === 1
        ? dualWith(
            "Hocam, başkanımız {name} dönemini bu sezonun sonunda tamamlıyor; seçimli genel kurul ligin bitiminde.",
            "Boss, our chairman {name} completes his term at the end of this season; the election is held when the league ends.",
            values,
          )
        : dualWith(
            "Hocam, başkanımız {name} {term}. dönemini bu sezonun sonunda tamamlıyor; seçimli genel kurul ligin bitiminde.",
            "Boss, our chairman {name} completes his {term:th} term at the end of this season; the election is held when the league ends.",
            values,
          ),
      ...candidates.map(describeCandidate),
      dualText(
        "Tarafsız kalabilir ya da bir adayı açıkça destekleyebilirsin (Yönetim ve kasa sekmesi). Desteklediğin kazanırsa yönetimin güveni artar; kaybederse kazanan bunu unutmaz.",
        "You can stay neutral or openly back a candidate (Board & funds tab). If your candidate wins, the board's confidence rises; if he loses, the winner won't forget.",
      ),
      ...(isRisky
        ? [
            dualText(
              "Yeni hoca isteyen aday kazanırsa görevin tehlikede: onu desteklediysen, hedefini tuttuysan ya da yönetimin güveni 75'in üstündeyse kalırsın.",
              "If the candidate who wants a new manager wins, your job is at risk: you stay if you backed him, hit your target, or board confidence is above 75.",
            ),
            ...contractCaveat(career),
          ]
        : []),
    ],
    { tag: "election" },
  );
}

/** Whoever wins: the election decides about no contract that ends before it. */
export const contractCaveat = ({ deal, season }: Pick<Career, "deal" | "season">): DualTextMarker[] =>
  deal && deal.until <= season
    ? [
        dualText(
          "Sözleşmen bu sezon bitiyor; yenisine yönetim ayrıca karar verecek.",
          "Your contract ends this season; the board will decide on a new one separately.",
        ),
      ]
    : [];

/**
 * Gives one line for each candidate. The name of the sitting chairman is marked as such, and the
 * wish for a new manager gets a clause of its own.
 */
function describeCandidate(candidate: ElectionCandidate): DualTextMarker {
  const { name, coach, incumbent } = candidate;
  const who = incumbent ? dualWith("{name} (başkan)", "{name} (chairman)", { name }) : name;
  // The coach vow is left out for a candidate with coach "change", because the sentence below
  // already says it. With vows title and coach, the list then holds title alone.
  const what = describeVows(vowsBesideCoach(candidate));
  return coach === "change"
    ? dualWith("{who}: {what}; yeni teknik direktör istiyor.", "{who}: {what}; wants a new manager.", {
        who,
        what,
      })
    : `${who}: ${what}.`;
}

/** What the new chairman has to say, also of the manager if it is settled that he stays. */
export function reportElection(
  career: Career,
  week: Week,
  election: ChairmanElection,
  isKept: boolean,
): void {
  const { candidates, votes, winner, backed } = election;
  // The assertions hold only after runElection's result has been merged into the election, as
  // settleOwnElection does before it calls this.
  const { name, vows, incumbent, coach } = candidates[winner!]!;
  // Here the vows are listed in full, including the one about the coach, unlike in the
  // announcement.
  const values = { name, vows: describeVows(vows) };
  // Pairs votes with candidates by position, so both lists must have the same order and length.
  // translateWith yields the plain text of one entry, and the callback around it lets the whole
  // list be made anew per language.
  const list = dualFromFunction(() =>
    candidates
      .map((candidate, i) =>
        translateWith("{name} %{percent}", "{name} {percent}%", {
          name: candidate.name,
          percent: percent(votes![i]!),
        }),
      )
      .join(", "),
  );
  const title = incumbent
    ? dualWith("{name} yeniden başkan", "{name} re-elected chairman", values)
    : dualWith("Yeni başkan: {name}", "New chairman: {name}", values);
  // The last two paragraphs depend on the manager. He is addressed if he backed somebody or is
  // sure to stay, so a neutral manager whose future is open reads nothing about himself. The
  // reason for keeping him follows only if the winner had wanted another manager.
  pushInbox(
    career,
    week,
    "yonetim",
    title,
    [
      dualWith("Genel kurulda oylar: {list}.", "The vote: {list}.", { list }),
      incumbent
        ? dualWith(
            "{name} bir dönem daha görevde. Vaatleri: {vows}.",
            "{name} serves another term. His promises: {vows}.",
            values,
          )
        : dualWith(
            "{name} kulübümüzün yeni başkanı. Vaatleri: {vows}.",
            "{name} is our new chairman. His promises: {vows}.",
            values,
          ),
      ...(backed !== undefined || isKept ? [thankManager(election)] : []),
      ...(coach === "change" && isKept ? [explainWhyKept(backed === winner)] : []),
    ],
    { tag: "elected" },
  );
}

function thankManager({ candidates, winner, backed }: ChairmanElection): DualTextMarker {
  // Compared with undefined because 0 is a valid index: whoever backed the first candidate is not
  // neutral. The caller lets a neutral manager get here only with isKept, so the promise to work
  // with him is not sent to one who is dismissed.
  if (backed === undefined) {
    return dualText(
      "Seçim boyunca tarafsız kaldın; yeni yönetim seninle çalışmaya hazır.",
      "You stayed neutral throughout; the new board is ready to work with you.",
    );
  }
  // Backing the loser gets its sentence even if the manager has to go, since the caller asks only
  // whether he backed anybody.
  return backed === winner
    ? dualText(
        "Seçimdeki desteğin için teşekkür ederiz hocam.",
        "Thank you for your support in the election, boss.",
      )
    : dualWith(
        "{name} adına verdiğin destek yönetimde konuşuldu; başkan bunu unutmayacak.",
        "Your support for {name} has been noted in the boardroom; the chairman won't forget it.",
        { name: candidates[backed]!.name },
      );
}

/**
 * The second text serves a manager who did not back the winner and stays for his season or for the
 * board's confidence.
 */
const explainWhyKept = (isBacker: boolean): DualTextMarker =>
  isBacker
    ? dualText(
        "Başkanımız seçimde yeni bir teknik direktör istemişti; desteğin için seninle devam ediyor.",
        "Our chairman wanted a new manager during the campaign; thanks to your support, he is keeping you.",
      )
    : dualText(
        "Başkanımız seçimde yeni bir teknik direktör istemişti; sezonun sonucu ortada, seninle devam ediyoruz.",
        "Our chairman wanted a new manager during the campaign; the season's results speak for themselves, so we carry on with you.",
      );

/** A club that has a new chairman. */
export interface ChairmanChange {
  /**
   * The club where a new chairman was elected; a re-elected one produces no entry.
   */
  club: ClubId;
  /**
   * The elected chairman, not the one he replaces.
   */
  name: string;
  /** of the vote */
  share: number;
  /** the coach has to go */
  wantsChange: boolean;
}

/** Of the manager's league. */
export function reportOtherElections(career: Career, week: Week, changes: readonly ChairmanChange[]): void {
  // Changes arrive from the whole pyramid, but the letter is limited to clubs of the manager's
  // league. If none of them has a new chairman, no letter is sent.
  const rivals = getMyLeagueClubs(career);
  const ofRivals = changes.filter(({ club }) => rivals.includes(club));
  if (!ofRivals.length) return;
  // Without a job the manager has no club of his own to set apart, so that heading does not speak
  // of "other" clubs. The number n also selects singular or plural in the English text.
  pushInbox(career, week, "basin", dualText("Genel kurul sonuçları", "Election results"), [
    isUnemployed(career)
      ? dualWith(
          "Ligde {n} kulübün yeni başkanı seçildi:",
          "New {n:chairman|chairmen} at {n} {n:club|clubs} in the league:",
          { n: ofRivals.length },
        )
      : dualWith(
          "Ligin diğer kulüplerinde başkanlık seçimi yapıldı:",
          "New {n:chairman|chairmen} at {n} other {n:club|clubs} in the league:",
          { n: ofRivals.length },
        ),
    ...ofRivals.map(describeChange),
  ]);
}

function describeChange({ club, name, share, wantsChange }: ChairmanChange): DualTextMarker {
  // The share is that of the winner alone; 0.52 is printed as 52.
  const values = { club: getClubName(club), name, percent: percent(share) };
  // The flag is set only where the coach has in fact been dismissed, so a winner's mere wish for a
  // change does not announce a departure.
  return wantsChange
    ? dualWith(
        "{club}: {name} (oyların %{percent:poss}); teknik direktörle yollar ayrılıyor.",
        "{club}: {name} ({percent}% of the vote); the manager is on his way out.",
        values,
      )
    : dualWith(
        "{club}: {name} (oyların %{percent:poss}).",
        "{club}: {name} ({percent}% of the vote).",
        values,
      );
}
