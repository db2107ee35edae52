/*
 * Writes the manager a letter in which an agent offers a player from abroad. In an open transfer
 * window a seeded draw decides whether this week brings one; then the weakest line of the squad is
 * found, and a client of fitting age and ability is picked for it. The window is marked as used
 * once a client has been found, so a week without one leaves later weeks their chance. Letters in
 * the inbox keep the same player from being offered again.
 */
import { type Career, getSeasonSeed, isUnemployed } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { dualText } from "../i18n/markers.ts";
import { abilityOfLevel, rateMainRole } from "../model/ability.ts";
import { getClubName } from "../model/club_registry.ts";
import { type PositionGroup, positionGroups } from "../model/positions.ts";
import { SeededRandom } from "../model/random.ts";
import { currentTransferWindow } from "../transfers/windows.ts";
import { listSimPlayers } from "../world_data/living_world/market_abroad.ts";
import { lineOf, lineQuota } from "../world_data/people/lines.ts";
import { ageIn } from "../world_data/people/values.ts";
import { localPersonName } from "./person_name.ts";

/** Once a window, perhaps, an agent proposes somebody from abroad for the squad's weakest line. */
export function sendAgentPitch(career: Career): void {
  const { season, round, pitched, inbox } = career;
  const window = currentTransferWindow(career);
  // with the last week's match the window closes: nobody could act on the letter
  if (!window || window.left === 1 || isUnemployed(career)) return;
  // The season belongs to the key, so that a window ending in the same round next year counts as
  // new.
  const key = `${season}:${window.to}`;
  // The round is mixed in to give each week its own draw, while repeating the same week gives the
  // same result.
  const random = new SeededRandom(getSeasonSeed(career) ^ Math.imul(round + 3, 2654435761));
  // About 18 weeks in 100 pass the draw.
  if (pitched === key || random.next() > 0.18) return;
  const { line, level } = weakestLine(career);
  // Letters of other kinds add undefined, which matches no player's id.
  const offered = new Set(inbox.map(({ pitch }) => pitch));
  const clients = listSimPlayers({
    line,
    sort: "ovr",
    limit: 30,
    // Measured against the mean of the best eleven: at level 70 a client needs an ability from 68
    // to 78, both included.
    fits(player) {
      const age = ageIn(season, player);
      const ability = abilityOfLevel(player.ovr);
      return age >= 20 && age <= 29 && ability >= level - 2 && ability <= level + 8;
    },
  });
  // Taken out after the list was cut to 30, so earlier offers make the choice smaller and can
  // leave it empty.
  const client = random.pick(clients.filter(({ player }) => !offered.has(player.id)));
  if (!client) return;
  career.pitched = key;
  const { player, club } = client;
  const values = {
    player: player.name,
    agent: localPersonName(career, random),
    age: ageIn(season, player),
    club: getClubName(club),
  };
  const title = dualWith(
    "Temsilciden: {player} sizinle çalışmak istiyor",
    "From an agent: {player} wants to join you",
    values,
  );
  const body = [
    dualWith(
      "Hocam merhaba, ben {agent}. Müvekkilim {player} ({age} yaş, {club}) kulübünüzü yakından takip ediyor ve kariyerinin bir sonraki adımını sizde atmak istiyor.",
      "Good day, boss. I'm {agent}. My client {player} ({age}, {club}) follows your club closely and would like to take the next step of his career with you.",
      values,
    ),
    dualText(
      "Kadronuzda ona yer olduğunu düşünüyoruz. Kulübüyle konuşursanız oyuncu bu transfere sıcak bakar; şartları masada konuşuruz.",
      "We think there is room for him in your squad. If you talk to his club, the player will be keen; we can discuss terms at the table.",
    ),
  ];
  // The id stored as `pitch` is what later calls look for among the letters.
  pushInbox(career, round, "temsilci", title, body, { pitch: player.id });
}

/** The one whose starters fall shortest of the squad's best eleven; one that is short of men comes first. */
function weakestLine(career: Career): { line: PositionGroup; level: number } {
  // Best first, on which both the starters of a line and the best eleven rely.
  const players = getOwnSquad(career)
    .map((player) => ({ line: lineOf(player), ability: rateMainRole(player, career.season) }))
    .sort((a, b) => b.ability - a.ability);
  // Holds each line's mean ability, not a difference: the eleven's mean is the same for all, so
  // the lowest mean falls shortest. Lines with too few men get -Infinity, and among equals the
  // first in positionGroups is taken.
  const gaps = positionGroups.map((line) => {
    const starters = players.filter((player) => player.line === line).slice(0, lineQuota[line]);
    return starters.length < lineQuota[line] ? -Infinity : mean(starters);
  });
  // The eleven best whatever their positions, so the level need not come from a side that could
  // line up.
  return { line: positionGroups[gaps.indexOf(Math.min(...gaps))]!, level: mean(players.slice(0, 11)) };
}

/**
 * Dividing by at least 1 makes the mean of an empty list 0 instead of NaN.
 */
const mean = (players: readonly { ability: number }[]): number =>
  players.reduce((sum, { ability }) => sum + ability, 0) / Math.max(1, players.length);
