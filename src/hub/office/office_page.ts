/*
 * Leads the manager through a contract talk with a chairman, for a renewal or for a new job.
 * openOffice puts a desk into the hub's state, and the page draws that desk and changes it until
 * the contract is signed. Accepted terms go straight from `propose` to `sign`; other replies stay
 * on the desk, where terms can still be signed by hand. The desk is marked done after the contract
 * has taken effect, which for a club abroad is later than the tap.
 */
import type { Career } from "../../career/career.ts";
import { canChangeClub } from "../../career/flow/change_club.ts";
import { isSeasonOver } from "../../career/pyramid/league_format.ts";
import { difficultyOf } from "../../club/board/difficulty.ts";
import { pledgedBudget } from "../../club/manager/contract.ts";
import {
  openContractTalk,
  signContractTalk,
  submitTermsToOffice,
} from "../../club/manager/contract_talks.ts";
import type { ContractTalk, ManagerTerms } from "../../club/manager/records.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import type { ClubId } from "../../model/ids.ts";
import { moveInstruments } from "../desk/instruments.ts";
import type { Action, HubPage, HubPort, Outcome } from "../page.ts";
import { type HubState, ownState } from "../state.ts";
import {
  type ChairmansDesk,
  chairmansDeskActions,
  formOfTalk,
  renderChairmansOffice,
} from "./contract_desk.ts";
import { moveToClub } from "./move_to_club.ts";

const office = (hub: HubState): { desk?: ChairmansDesk } => ownState(hub, "office", () => ({}));
/**
 * Counts on openOffice having run in this hub; before that there is no desk to draw or act on.
 */
const deskIn = (hub: HubState): ChairmansDesk => office(hub).desk!;

/** "renew:goztepe", "job:goztepe": to the chairman of a club that wants to talk. */
export const openOffice: Action = (career, value, { hub }) => {
  const [kind, club] = value.split(":") as [ContractTalk["kind"], ClubId];
  // Asked before the talk is opened, so a refusal leaves any earlier desk as it was. A renewal is
  // not held back by this.
  if (kind === "job" && !canChangeClub(career)) {
    return { refused: translate("Önce sezonun son maçını oyna.", "Play the season's last match first.") };
  }
  const talk = openContractTalk(career, club, kind);
  if (!talk) return undefined;
  const occasion =
    kind === "renew"
      ? `${translate("Sözleşme yenileme", "Contract renewal")} · ${seasonLabel(career.season)}`
      : translate("Teknik direktörlük teklifi", "Head coach offer");
  const { money: share } = difficultyOf(career);
  const desk: ChairmansDesk = {
    talk,
    kind,
    terms: formOfTalk(talk),
    share,
    manager: career.manager,
    occasion,
  };
  // The larger of what the board has granted and what the contract pledges: with 0.4 granted and
  // nothing pledged it is 0.4. A new job leaves the field unset.
  if (kind === "renew") desk.granted = Math.max(career.fin.boardTransfer ?? 0, pledgedBudget(career));
  office(hub).desk = desk;
  return { changed: true, open: { screen: "office" } };
};

/** The manager talks his own contract over, at his club or at the next. */
export const officePage: HubPage = {
  render: (_, hub) => renderChairmansOffice(deskIn(hub)),
  actions: chairmansDeskActions<Career>((_, { hub }) => deskIn(hub), {
    propose(career, go) {
      const { talk, terms } = deskIn(go.hub);
      const reply = submitTermsToOffice(talk, terms);
      // Signs a copy, so that the form's own object is not the one that goes into the contract.
      return reply?.kind === "accept" ? sign(career, { ...terms }, go) : { changed: true };
    },
    sign,
    back: leave,
    // In mid-season the newest letter is opened, which needs an inbox that is not empty. After the
    // last match it leads back to the hub.
    done: (career) =>
      isSeasonOver(career) ? leave() : { open: { tab: "inbox", open: career.inbox.at(-1)!.id } },
  }),
  live(root, { hub }) {
    moveInstruments(root, hub);
    return () => undefined;
  },
};

/** Whatever lies behind the office is on show again. */
function leave(): Outcome {
  return { open: { screen: "hub" } };
}

function sign(career: Career, terms: ManagerTerms, go: HubPort): Outcome {
  const desk = deskIn(go.hub);
  const { club, kind } = desk.talk;
  const signed = signContractTalk(career, club, kind, terms);
  // No signature, no change: the empty outcome asks for no save and the desk stays open.
  if (!signed) return {};
  // Keeps hold of this very desk, since for a club abroad it runs after the files have loaded.
  const seal = (): void => void Object.assign(desk, { terms, done: true });
  // A renewal is in force already, so it is sealed at once. For a new job moveToClub calls `seal`
  // when the move has succeeded; if it fails, the desk stays unsealed.
  if (kind === "renew") seal();
  else moveToClub(career, club, go, seal, signed);
  return { changed: true };
}
