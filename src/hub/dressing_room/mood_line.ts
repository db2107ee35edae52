/*
 * Draws the line about a player's frame of mind for his card: squad status, mood, any wish, recent
 * games and whether a talk has to wait. Mood and wish come from the same people record, and a
 * player without an entry there simply shows no wish.
 */
import type { Career } from "../../career/career.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { ensurePeople } from "../../media/dressing_room/people.ts";
import { shownSquadStatus } from "../../media/dressing_room/talk_view.ts";
import { getPlayerTalkTopic } from "../../media/dressing_room/talks.ts";
import { talkText } from "../../media/dressing_room/texts.ts";
import { squadRoleLabels } from "../../transfers/squad_roles.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { appearanceDots, moodIn, moodText } from "./moods.ts";

/** On the card of one of ours. */
export function renderPlayerMoodLine(career: Career, player: CareerPlayer): string {
  const { id } = player;
  const people = ensurePeople(career);
  const mind = people.minds[id];
  const talk = getPlayerTalkTopic(career, id);
  const status = escapeHtml(squadRoleLabels[shownSquadStatus(career, player)]);
  const wish = mind?.ask ? ` · <b>${talkText(`ask.${mind.ask.kind}`)}</b>` : "";
  // Both having no topic and being free to talk leave this empty; the waiting time appears only
  // when there is a topic but it is too soon.
  const note =
    !talk || talk.ok
      ? ""
      : `<small>${translate("iki haftada bir görüşülür", "you can talk once every two weeks")}</small>`;
  return `<p class="tail"><span><b>${status}</b> · ${moodText(moodIn(people, id))}${wish}</span>${appearanceDots(mind, 6)}${note}</p>`;
}
