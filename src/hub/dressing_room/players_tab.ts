/*
 * Draws the players' tab: the trust panel beside a list with one row for each player in the
 * dressing room. The list is put in order of urgency, then each row gathers the mood, recent
 * matches, any wish or promise and a button to talk. Both the order and the rows read the same
 * minds from the people state, and a player without a mind still gets a row, with neutral values.
 */
import type { Career } from "../../career/career.ts";
import { positionAbbreviation } from "../../i18n/position_labels.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import { ensurePeople } from "../../media/dressing_room/people.ts";
import { shownSquadStatus } from "../../media/dressing_room/talk_view.ts";
import { getPlayerTalkTopic } from "../../media/dressing_room/talks.ts";
import { talkText } from "../../media/dressing_room/texts.ts";
import type { PlayerMind } from "../../media/records.ts";
import type { PlayerId } from "../../model/ids.ts";
import { squadRoleLabels } from "../../transfers/squad_roles.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { rowLink } from "../frame/links.ts";
import { listDressingRoom } from "./dressing_room.ts";
import { appearanceDots, moodIn, moodMark } from "./moods.ts";
import { renderTrustPanel } from "./trust_panel.ts";

/** Everybody's mood, and the way into the manager's office. */
export function renderDressingRoomPlayers(career: Career): string {
  const { minds } = ensurePeople(career);
  // Lower comes first, and the steps are wide enough that happiness, worth 0 to 200, can't lift
  // anyone past an ask or a wish to leave. At happiness 0, a player who asks scores 600, one who
  // is out 1100 and one with neither 1600. Equal scores go by shirt number.
  const players = listDressingRoom(career).sort(
    (a, b) => urgency(minds[a.id]) - urgency(minds[b.id]) || a.no - b.no,
  );
  return `<div class="two">${renderTrustPanel(career)}
    <section class="panel flush scroll" tabindex="0" aria-label="${translate("Oyuncular", "Players")}">${players.map((player) => row(career, player)).join("")}</section>
  </div>`;
}

/** Who has asked for something comes first, then who wants to leave, then the unhappy. */
const urgency = ({ ask, out, happy = 0 }: Partial<PlayerMind> = {}): number =>
  (ask ? 0 : 1000) + (out ? 0 : 500) + Math.round((happy + 1) * 100);

function row(career: Career, player: CareerPlayer): string {
  const { id, no, roles } = player;
  const people = ensurePeople(career);
  const mind = people.minds[id];
  // Relies on at least one entry in roles; the first is the one shown.
  const about = `${escapeHtml(squadRoleLabels[shownSquadStatus(career, player)])} · ${positionAbbreviation(roles[0]!)}`;
  // A shirt number of 0 leaves the shirt blank.
  return `<div class="row man${mind?.ask ? " asks" : ""}"><i class="shirt">${no || ""}</i><span class="who"${rowLink("pp", id)}><span class="cut">${playerNameMarkup(player)}</span><small>${about}</small></span>${moodMark(moodIn(people, id), mind)}${appearanceDots(mind)}${wishOf(career, id, mind)}${talkKey(career, id, mind)}</div>`;
}

/**
 * At most one note is shown: a current ask comes before an older open promise of whatever kind.
 * The people state is read straight from the career here and may be absent, which counts as no
 * promise.
 */
function wishOf({ people }: Career, id: PlayerId, mind?: PlayerMind): string {
  // his mood says it already
  if (mind?.ask?.kind === "leave") return "";
  if (mind?.ask) return `<b class="ask tape yellow">${talkText(`ask.${mind.ask.kind}`)}</b>`;
  const isPromised = people?.words.some(({ player, state }) => player === id && state === "open");
  return isPromised ? `<span class="ask soft">${translate("Söz verildi", "Promised")}</span>` : "";
}

/** Into the manager's office. */
export function talkKey(career: Career, id: PlayerId, mind?: PlayerMind): string {
  // A missing topic disables the button just as a refused one does; the label depends on the ask
  // alone.
  const isOpen = getPlayerTalkTopic(career, id)?.ok;
  const text = mind?.ask ? translate("Odana çağır", "Call to your office") : translate("Görüş", "Talk");
  return `<button type="button" class="key small" data-meet="${id}"${isOpen ? "" : " disabled"}>${text}</button>`;
}
