/*
 * Turns a player's state into small marks for lists and cards. squadStatusBadge picks the one
 * thing that matters most for his next match, and squadStatusIcons takes that badge from its
 * caller, puts it ahead of the other marks and draws the first few as images. The order of the
 * checks and of the list is therefore the order of importance.
 */
import type { Career } from "../../career/career.ts";
import { getCaptainId } from "../../career/squad/line_up.ts";
import { findLoan } from "../../career/whereabouts.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { iconPath } from "../../markup/icons.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { PlayerId } from "../../model/ids.ts";
import { isContractExpiring } from "../../world_data/people/contracts.ts";
import type { PlayerStatus } from "../../world_data/people/records.ts";

export interface PlayerMark {
  /**
   * A name that iconPath turns into the image's address.
   */
  icon: string;
  text: string;
  /**
   * Left out of the icons; it is there for whoever shows the badge itself.
   */
  look?: "bad" | "warn";
}

/** What keeps him from playing, or soon may. */
export function squadStatusBadge({ inj, ban, leave, yellows, ycards }: PlayerStatus): PlayerMark | undefined {
  // An injury hides any ban, leave or bookings: five weeks out with a ban of 2 reads "injured ·
  // 5".
  if (inj) return { icon: "injured", text: `${translate("sakat", "injured")} · ${inj.weeks}`, look: "bad" };
  // Leave counts only while the ban runs, and it has to be asked before the plain ban, which would
  // otherwise claim him.
  if (ban > 0 && leave) return { icon: "calendar", text: translate("izinli", "on leave"), look: "bad" };
  if (ban > 0) return { icon: "suspended", text: `${translate("ceza", "banned")} · ${ban}`, look: "bad" };
  // Warns at exactly 3 and is silent at 4, while the number shown is ycards: 3 and 7 give "7
  // yellows".
  if (yellows === 3)
    return { icon: "yellow", text: translateWith("{n} sarı", "{n} yellows", { n: ycards }), look: "warn" };
  return undefined;
}

const mostIcons = 2;

export function squadStatusIcons(career: Career, id: PlayerId, badge: PlayerMark | undefined): string {
  const { contracts, season, transfers } = career;
  // In order of importance; marks that do not apply stay as false or undefined.
  const marks: (PlayerMark | false | undefined)[] = [
    badge,
    getCaptainId(career) === id && { icon: "captain", text: translate("kaptan", "captain") },
    findLoan(career, id) && { icon: "loan", text: translate("kiralık", "on loan") },
    transfers.listed?.includes(id) && {
      icon: "listed",
      text: translate("transfer listesinde", "transfer listed"),
    },
    isContractExpiring(contracts, id, season) && {
      icon: "expiring",
      text: translate("sözleşmesi bitiyor", "contract expiring"),
    },
  ];
  // The empty places go before the cut, so they use up no icon. An injured captain on the transfer
  // list shows the injury and the armband, and the listing falls away.
  return marks
    .flatMap((mark) => mark || [])
    .slice(0, mostIcons)
    .map(iconOf)
    .join("");
}

function iconOf({ icon, text }: PlayerMark): string {
  // Escaped because the text stands inside two attributes.
  const label = escapeHtml(text);
  return `<img class="art-ico" src="${iconPath(icon)}" alt="${label}" title="${label}" draggable="false">`;
}
