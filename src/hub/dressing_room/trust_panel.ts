/*
 * Draws the side panel on trust: a dial with its figure and wording, the chance that a new promise
 * is believed, the spread of moods, and the players the others listen to. Trust and moods come
 * from the people state, the leaders from the captain's group, and all of it is worked out afresh
 * at each drawing. The moods are counted into four groups, which supply the bar, its legend and
 * its spoken label from the same numbers.
 */
import type { Career } from "../../career/career.ts";
import { getCaptainId } from "../../career/squad/line_up.ts";
import { findOwnPlayer } from "../../career/whereabouts.ts";
import { formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { playerNameMarkup } from "../../markup/markup.ts";
import { listCaptainGroup } from "../../media/dressing_room/captain_group.ts";
import { ensurePeople } from "../../media/dressing_room/people.ts";
import { computePromiseBelief } from "../../media/dressing_room/replies.ts";
import { listDressingRoom } from "./dressing_room.ts";
import { type Mood, moodIn, trustDial, trustWords } from "./moods.ts";

/** What his word counts among the players, how they feel, and to whom they listen. */
export function renderTrustPanel(career: Career): string {
  // Rounded once, before anything uses it, so the dial, the figure, the words and the chance
  // agree: 54.6 is shown as 55 and worded as 55.
  const trust = Math.round(ensurePeople(career).trust);
  const title = translate("Sözüne güven", "Trust in your word");
  const belief = translateWith("yeni bir söze inanma ~{share}", "chance a new promise is believed ~{share}", {
    share: formatPercent(computePromiseBelief(trust)),
  });
  return `<aside class="trust panel scroll" tabindex="0" aria-label="${title}">
    ${trustDial(trust)}<b>${trust}</b>
    <p><b>${title}</b></p>
    <p class="small soft">${trustWords(trust)}</p>
    <p class="small soft">${belief}</p>
    ${renderMoodMix(career)}
    ${renderLeaders(career)}
  </aside>`;
}

/**
 * Several moods may share one group; count returns markup, with the number in bold.
 */
interface MoodGroup {
  moods: readonly Mood[];
  colour: string;
  count: (n: number) => string;
}

/**
 * Each of the six moods stands in exactly one group, so the four counts add up to the number of
 * players. The type doesn't check this: a new mood left out here would vanish from the bar and the
 * legend.
 */
const moodGroups: readonly MoodGroup[] = [
  {
    moods: ["delighted", "happy"],
    colour: "p3",
    count: (n) => translateWith("<b>{n}</b> mutlu", "<b>{n}</b> happy", { n }),
  },
  {
    moods: ["content"],
    colour: "p6",
    count: (n) => translateWith("<b>{n}</b> idare eder", "<b>{n}</b> content", { n }),
  },
  {
    moods: ["unsettled", "unhappy"],
    colour: "p1",
    count: (n) => translateWith("<b>{n}</b> huzursuz", "<b>{n}</b> unsettled", { n }),
  },
  {
    moods: ["leaving"],
    colour: "p5",
    count: (n) => translateWith("<b>{n}</b> gitmek istiyor", "<b>{n}</b> {n:wants|want} to leave", { n }),
  },
];

function renderMoodMix(career: Career): string {
  const people = ensurePeople(career);
  // Taken with the promises in view, so a player who has been promised his move counts as wanting
  // to leave, as he does in the list of players.
  const moods = listDressingRoom(career).map(({ id }) => moodIn(people, id));
  const groups = moodGroups.map(({ moods: ofGroup, colour, count }) => {
    const n = moods.filter((mood) => ofGroup.includes(mood)).length;
    return { n, colour, text: count(n) };
  });
  // A label can't hold markup, so the tags are taken out: "<b>3</b> happy" becomes "3 happy". The
  // match has to be the shortest one, or it would swallow the number between the tags.
  const label = groups.map(({ text }) => text.replace(/<.+?>/g, "")).join(", ");
  // An empty group gets no part in the bar, but the legend still names it with a 0.
  const parts = groups.map(({ n, colour }) => (n ? `<i class="${colour}" style="--value:${n}"></i>` : ""));
  const legend = groups.map(({ colour, text }) => `<span class="${colour}">${text}</span>`);
  return `<div class="mix" role="img" aria-label="${label}">${parts.join("")}</div><p class="legend">${legend.join("")}</p>`;
}

function renderLeaders(career: Career): string {
  const captain = getCaptainId(career);
  // An id that finds no player of the club is dropped, since flatMap flattens the empty list away;
  // the others keep the group's order.
  const leaders = listCaptainGroup(career).flatMap((id) => findOwnPlayer(career, id) ?? []);
  // Without leaders the heading and the warning go as well.
  if (!leaders.length) return "";
  const band = `<i title="${translate("kaptan", "captain")}">${translate("K", "C||captain")}</i>`;
  const names = leaders.map(
    (player) => `<li>${playerNameMarkup(player)}${player.id === captain ? band : ""}</li>`,
  );
  return `<h3 class="label">${translate("Sözü dinlenenler", "Dressing-room leaders")}</h3><ul>${names.join("")}</ul>
    <p class="small soft">${translate("Tutulmayan söz onlara da dokunur.", "A broken promise affects them too.")}</p>`;
}
