/*
 * Puts the kinds in the order in which a letter is tried against them. The order carries meaning:
 * nationalTeamOffer accepts a part of what federationLetter accepts, and would be hidden if it
 * came second. Senders whose letters need only a few fixed texts get their kind from a small
 * factory.
 */
import "./enclosures.css";
import type { InboxSender } from "../../career/records.ts";
import { translate } from "../../i18n/translate.ts";
import { agentLetter } from "./kinds/agent.ts";
import { assistantLetter } from "./kinds/assistant.ts";
import { awardsLetter } from "./kinds/awards.ts";
import { boardLetter } from "./kinds/board.ts";
import { clubLetter } from "./kinds/club.ts";
import { decisionLetter } from "./kinds/decision.ts";
import { europeanLetter } from "./kinds/europe.ts";
import { federationLetter, nationalTeamOffer } from "./kinds/federation.ts";
import { playerLetter } from "./kinds/player.ts";
import { scoutingLetter } from "./kinds/scouting.ts";
import type { LetterKind, LetterLook } from "./letter_kind.ts";
import { senderName } from "./senders.ts";

/** The first that a letter is of counts. */
export const letterKinds: readonly LetterKind[] = [
  decisionLetter,
  boardLetter,
  playerLetter,
  agentLetter,
  assistantLetter,
  scoutingLetter,
  clubLetter,
  plainLetter("saglik", () => ({
    role: translate("Rapor", "Report"),
    signature: translate("Kulüp doktoru", "Club doctor"),
    byHand: true,
  })),
  nationalTeamOffer,
  federationLetter,
  europeanLetter,
  plainLetter("kita", () => ({
    role: translate("Kulüp yarışmaları", "Club competitions"),
    signature: translate("Kulüp yarışmaları müdürlüğü", "Club competitions directorate"),
  })),
  awardsLetter,
  plainLetter("basin", () => ({ role: translate("Spor haberi", "Sports news"), signature: "" })),
];

/**
 * A function declaration, because the list above calls it while the module loads. look is a
 * function so that its texts are translated at each showing, not once at load.
 */
function plainLetter(sender: InboxSender, look: () => Omit<LetterLook, "name">): LetterKind {
  return {
    isOf: ({ from }) => from === sender,
    look: (_, letter) => ({ name: senderName(letter), ...look() }),
  };
}
